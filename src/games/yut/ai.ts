/*
 * Picks the AI's next action by scoring moves one step ahead. A due throw is taken at once;
 * otherwise yutAi rates the options of the waiting throws with worthOf, which weighs progress,
 * captures, shortcuts and stacking against the chance of being caught from yutDanger. The state is
 * only read, and the caller applies the action.
 */
import type { Rng } from '../../base/seed.ts';
import { YUT_HOME, YUT_OUT, type YutOption, type YutState, yutOptions, yutRem, yutSide, yutSteps } from './rules.ts';

export type YutAction =
  { readonly a: 'throw' } | { readonly a: 'move'; readonly ri: number; readonly from: number; readonly alt: boolean };

/** Chance of one throw to give 1 to 5 steps. */
const CHANCE = [3 / 16, 6 / 16, 4 / 16, 1 / 16, 1 / 16];
/** Stations where a shortcut begins. */
const GOOD = [5, 10, 23];
const ALL_STEPS = yutRem(YUT_HOME);

/** The AI's action for the seat to act, or null if there is none. */
export function yutAi(state: YutState, rnd: Rng = Math.random): YutAction | null {
  if (state.over) return null;
  if (state.bonus) return { a: 'throw' };
  let best: YutAction | null = null;
  let most = Number.NEGATIVE_INFINITY;
  for (const [ri, r] of state.pend.entries()) {
    for (const option of yutOptions(state, state.turn, r)) {
      // The random part stays below 3, so it varies play between nearly equal moves but can't
      // outweigh a shortcut's 14.
      const value = worthOf(state, option) + 3 * rnd();
      if (value <= most) continue;
      most = value;
      best = { a: 'move', ri, from: option.from, alt: option.alt ?? false };
    }
  }
  return best;
}

function worthOf(state: YutState, { from, dest, pieces }: YutOption): number {
  const n = pieces.length;
  if (dest === YUT_OUT) return 1000 * n;
  const side = yutSide(state, state.turn);
  const there = state.pc.map((pieces) => pieces.filter(({ at }) => at === dest).length);
  const caught = there.reduce((sum, count, i) => sum + (i === side ? 0 : count), 0);
  const travelled = (station: number) => ALL_STEPS - yutRem(station);
  // One piece 5 steps along with a 6/16 chance of being hit gives 0.375 × 1 × (12 + 20) = 12.
  const risk = (station: number) => yutDanger(state, side, station) * n * (12 + 4 * travelled(station));

  let value = 4 * n * (travelled(dest) - travelled(from));
  value += caught * (70 + 3 * travelled(dest));
  if (GOOD.includes(dest)) value += 14;
  if (there[side]) value += 10;
  // Leaving a threatened station earns back 0.8 of its risk, so escaping counts a little less than
  // not walking into the same danger.
  return value - risk(dest) + 0.8 * risk(from);
}

/** The chance that an opposing piece lands on the station with its next throw. */
function yutDanger(state: YutState, side: number, station: number): number {
  if (station === YUT_HOME || station === YUT_OUT) return 0;
  let safe = 1;
  for (const [other, pieces] of state.pc.entries()) {
    if (other === side) continue;
    // Pieces stacked on one station move together, so the Set counts them as one threat.
    for (const start of new Set(pieces.map(({ at }) => at))) {
      // Multiplies the odds of being missed: threats of 6/16 and 4/16 give 1 - 0.625 × 0.75 =
      // 0.53.
      for (const [i, chance] of CHANCE.entries()) if (yutSteps(start, i + 1).at(-1) === station) safe *= 1 - chance;
    }
  }
  return 1 - safe;
}
