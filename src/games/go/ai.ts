import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { type GoState, PASS } from './core.ts';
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
export const PASS_TEST_RUNS = 300;
const DEFAULT_DEAD_RUNS = 240;

export function goAi(g: GoState, lv: LevelId): number {
  const isWon = g.passes === 1 && winsByPassing(g, guessDead(g, PASS_TEST_RUNS));
  return isWon ? PASS : think(g, lvPick(GO_LV, lv));
}

type GoRequest =
  | { readonly type: 'think'; readonly g: GoState; readonly o: Strength }
  | { readonly type: 'dead'; readonly g: GoState; readonly o: { readonly runs?: number } };
interface GoReply {
  readonly move?: number;
  readonly dead?: number[];
}

/** The worker's job, which the page does itself where the worker fails. */
export function answer({ type, g, o }: GoRequest): GoReply {
  return type === 'think' ? { move: think(g, o) } : { dead: [...guessDead(g, o.runs ?? DEFAULT_DEAD_RUNS)] };
}
