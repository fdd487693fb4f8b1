// The state of a bridges round, and the laying and removing of its bridges.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import type { PuzzleRound } from '../../kits/puzzle/index.ts';
import type { BridgesHint } from './hint.ts';
import type { BridgesData } from './make.ts';
import { blocked, MAX_BRIDGES, numbersMet } from './rules.ts';

export interface State {
  readonly puzzle: BridgesData;
  /** The player's bridges on each edge. */
  cur: number[];
  /** The selected island; -1 for none. */
  sel: number;
  /** The pointer that is down on an island, and where it went down. */
  press: { readonly id: number; readonly island: number; readonly from: Point } | null;
  readonly undo: (readonly [edge: number, before: number])[];

  // Animations, each with the `E.clock` of its start.
  /** The last bridge laid, which grows from the island `from`. */
  laid: { readonly edge: number; readonly from: number; readonly at: number };
  /** The edge on which a bridge was last refused. */
  refused: { readonly edge: number; readonly at: number };
  solvedAt: number;
}
export type Round = State & PuzzleRound<BridgesHint>;

export const start = (puzzle: BridgesData): State => ({
  puzzle,
  cur: puzzle.edges.map(() => 0),
  sel: -1,
  press: null,
  undo: [],
  laid: { edge: -1, from: 0, at: -1 },
  refused: { edge: -1, at: -1 },
  solvedAt: -1,
});

/** Adds a bridge to an edge of the island `from`. A third bridge removes all. */
export function addBridge(round: Round, edge: number, from: number): void {
  const { puzzle, cur } = round;
  if (blocked(puzzle, cur, edge)) {
    round.refused = { edge, at: E.clock };
    E.banner('다른 다리와 엇갈려서 놓을 수 없어요', 'info', 1400);
    E.sfx.wrong();
    return;
  }
  round.laid = { edge, from, at: E.clock };
  change(round, edge, (cur[edge] + 1) % (MAX_BRIDGES + 1));
}

export const removeBridge = (round: Round, edge: number): void => change(round, edge, round.cur[edge] - 1);

function change(round: Round, edge: number, count: number): void {
  const { puzzle, cur } = round;
  round.undo.push([edge, cur[edge]]);
  cur[edge] = count;
  round.hint = null;
  E.sfx.tap();
  E.haptic('light');
  round.commit();
  if (!round.over && numbersMet(puzzle, cur)) {
    E.banner('숫자는 다 맞았지만 섬들이 하나로 이어지지 않았어요', 'info', 2200);
  }
}

export function undo(round: Round): boolean {
  const last = round.undo.pop();
  if (!last) return false;
  const [edge, before] = last;
  round.cur[edge] = before;
  return true;
}
