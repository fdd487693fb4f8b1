/*
 * Connects the bridges puzzle to the puzzle kit and turns pointer input into changes of the round.
 * A press on an island is only kept in `press`; its release decides between a drag, which lays a
 * bridge in that direction, and a tap, which selects or joins. A press elsewhere acts at once,
 * removing a bridge or clearing the selection. Bridges change through `addBridge` and
 * `removeBridge`, which record each change for undo.
 */
import type { Direction } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { definePuzzle, isIntList } from '../../kits/puzzle/index.ts';
import about from './about.ts';
import { type BridgesHint, explain, hint } from './hint.ts';
import { type BridgesData, generate } from './make.ts';
import { bridgeAt, cheerAt, dragDirection, draw, edgeBox, islandAt, layout } from './picture.ts';
import { addBridge, type Round, removeBridge, type State, start, undo } from './round.ts';
import { edgeBetween, isConnected, MAX_BRIDGES, numbersMet } from './rules.ts';

export default definePuzzle<BridgesData, State, BridgesHint>(about, {
  source: { kind: 'hashi', generate },
  start,
  progress: ({ cur }) => ({ cur }),
  restore(round, { cur }) {
    if (!isIntList(cur, round.cur.length, MAX_BRIDGES)) return false;
    round.cur = cur;
    return true;
  },
  isSolved: ({ puzzle, cur }) => numbersMet(puzzle, cur) && isConnected(puzzle, cur),
  complete(round) {
    const { islands } = round.puzzle;
    patch(round, { sel: -1, press: null, solvedAt: E.clock });
    // `laid.from` is 0 until a bridge is laid, so a resumed round that is solved by a removal
    // still has an island to cheer at.
    cheerAt(islands[round.laid.from]);
    return { sol: round.cur, stats: [['섬', `${islands.length}개`]] };
  },
  undo,
  hint({ puzzle, cur }) {
    const found = hint(puzzle, cur, puzzle.solution);
    const mistake = found?.kind === 'wrong' ? '정답보다 많은 다리가 있어요' : undefined;
    return found && { hint: found, text: explain(puzzle, found), mistake };
  },
  hintBox: (found, { puzzle }) => edgeBox(puzzle, found.kind === 'wrong' ? found.edges[0] : found.step.k),
  layout,
  draw,

  down(round, x, y, id) {
    const island = islandAt(round.puzzle, x, y);
    round.press = island < 0 ? null : { id, island, from: [x, y] };
    if (round.press) return;
    const edge = bridgeAt(round, x, y);
    if (edge >= 0) removeBridge(round, edge);
    else round.sel = -1;
  },
  up(round, x, y, id) {
    const { press } = round;
    if (press?.id !== id) return;
    round.press = null;
    const direction = dragDirection(press.from, [x, y]);
    if (direction) dragFrom(round, press.island, direction);
    else tapIsland(round, press.island);
  },
  cancel(round, id) {
    if (id === undefined || id === round.press?.id) round.press = null;
  },
});

function dragFrom(round: Round, island: number, [dx, dy]: Direction): void {
  const { edges, inc } = round.puzzle;
  const isHorizontal = dx !== 0;
  // An edge runs from its left or upper island `a` to `b`. A drag to the left sums to -1, so the
  // island must be the edge's `b`.
  const end = dx + dy > 0 ? 'a' : 'b';
  const edge = inc[island].find((k) => edges[k].h === isHorizontal && edges[k][end] === island);
  round.sel = -1;
  if (edge !== undefined) addBridge(round, edge, island);
}

/** Joins the island to the selected one if they are neighbours; otherwise selects or deselects it. */
function tapIsland(round: Round, island: number): void {
  const { puzzle, sel } = round;
  // With nothing selected `sel` is -1, where no edge ends, so none is found. The tapped island
  // goes first because it serves as an index.
  const edge = edgeBetween(puzzle, island, sel);
  if (edge === undefined) {
    round.sel = island === sel ? -1 : island;
    E.sfx.tap();
  } else {
    round.sel = -1;
    addBridge(round, edge, sel);
  }
}
