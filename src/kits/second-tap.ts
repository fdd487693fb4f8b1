import { E } from '../engine/e.ts';

// Many people tap twice out of habit, 0.15 to 0.35 seconds apart. Where the second tap would do harm, a game ignores it.

let last: { readonly target: unknown; readonly at: number } = { target: null, at: Number.NEGATIVE_INFINITY };

/** Whether the last tap passed to this function hit the same target, less than `seconds` ago. */
export function isSecondTap(target: unknown, seconds = 0.4): boolean {
  // Every round begins with a new clock, which may be behind `at`.
  if (last.target === target && Math.abs(E.clock - last.at) < seconds) return true;
  last = { target, at: E.clock };
  return false;
}
