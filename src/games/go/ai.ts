import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { type GoState, other, PASS, score } from './core.ts';
import { guessDead, type Strength, think, winsByPassing } from './search.ts';

/** The ranked strength. The level is the board size, so only the time differs. */
export const GO_LV: PerLevel<Strength> = {
  easy: { playouts: 6000, ms: 1800 },
  normal: { playouts: 6000, ms: 2400 },
  hard: { playouts: 6000, ms: 3000 },
};
/** The weaker strengths of practice rounds, chosen apart from the board size. */
export const GO_POWER: Readonly<Record<'easy' | 'normal', Strength>> = {
  easy: { playouts: 150, ms: 500 },
  normal: { playouts: 800, ms: 1400 },
};
/** Playouts for the estimate with which the AI decides whether to answer a pass with a pass. */
const PASS_TEST_RUNS = 300;
/** Playouts for each of the estimates that confirm it. */
const PASS_CHECK_RUNS = 100;
const DEFAULT_DEAD_RUNS = 240;

/** Whether the AI should answer a pass with a pass, which ends the game. */
export function endsByPassing(g: GoState): boolean {
  if (g.passes !== 1 || !winsByPassing(g, guessDead(g, PASS_TEST_RUNS))) return false;
  // The count may take other stones for dead: estimates vary, and after the AI's pass the opponent is to move.
  const passed = { ...g, turn: other(g.turn) };
  const leads = () => score(g, guessDead(passed, PASS_CHECK_RUNS)).winner === g.turn;
  return leads() && leads() && leads();
}

const reply = (g: GoState, strength: Strength): number => (endsByPassing(g) ? PASS : think(g, strength));

export const goAi = (g: GoState, lv: LevelId): number => reply(g, lvPick(GO_LV, lv));

type GoRequest =
  | { readonly type: 'think'; readonly g: GoState; readonly o: Strength }
  | { readonly type: 'dead'; readonly g: GoState; readonly o: { readonly runs?: number } };
interface GoReply {
  readonly move?: number;
  readonly dead?: number[];
}

/** The worker's job, which the page does itself where the worker fails. */
export function answer({ type, g, o }: GoRequest): GoReply {
  return type === 'think' ? { move: reply(g, o) } : { dead: [...guessDead(g, o.runs ?? DEFAULT_DEAD_RUNS)] };
}
