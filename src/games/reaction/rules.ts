/** Valid tries in one round. */
export const ROUNDS = 5;
/** A reaction faster than this, in ms, was a guess and counts as a false start. */
export const MIN_REACTION_MS = 90;
/** The range of seconds until green: at the start or after a false start, after a valid try, and after a pause. */
export const WAIT = { first: [1.4, 3.2], next: [1.4, 3.4], resumed: [1.2, 2.6] } as const;

/** The word for a time below so many ms. */
export const TIERS = [
  [200, '번개'],
  [250, '매우 빠름'],
  [300, '빠름'],
  [360, '보통'],
] as const;
export const tier = (ms: number): string => TIERS.find(([below]) => ms < below)?.[1] ?? '느긋함';

/** The record of a round, in whole ms. */
export const averageOf = (times: readonly number[]): number =>
  Math.round(times.reduce((sum, ms) => sum + ms, 0) / ROUNDS);
