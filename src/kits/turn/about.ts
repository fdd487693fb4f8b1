// The catalogue data that several board games share.

/** For `keys`: the keyboard moves a cursor over the board. */
export const CURSOR_KEYS = [
  ['방향키', '자리 고르기'],
  ['Space · Enter', '누르기'],
] as const;
