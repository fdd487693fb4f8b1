// The catalogue data that the trick-taking games share.

export const TRICK_GAME = {
  cat: 'card',
  mode: 'versus',
  bg: '#0A2B1F',
  hideScore: true,
  customRight: true,
  noTint: true,
  noScore: true,
  noP2: true,
} as const;
