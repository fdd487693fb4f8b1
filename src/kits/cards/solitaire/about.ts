// The catalogue data that the solitaires share.

export const SOLITAIRE = {
  cat: 'card',
  bg: '#0B2419',
  hideScore: true,
  customRight: true,
  noTint: true,
  levels: true,
  defaultLevel: 'easy',
} as const;

/** For a solitaire that is ranked by the time to clear the table. */
export const TIMED_SOLITAIRE = {
  ...SOLITAIRE,
  hudLabel: '시간',
  lowerBetter: true,
  unit: 'time',
  rankRule: '클리어 시간이 빠른 순',
} as const;
