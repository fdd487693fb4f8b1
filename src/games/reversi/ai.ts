import type { LevelId } from '../../base/terms.ts';
import { pick } from '../../base/util.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { deepen, INFINITE, pickMove } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import { type RvBoard, type RvMove, rvApply, rvCount, rvMobility, rvMoves } from './rules.ts';

// Alpha-beta search with iterative deepening, to the end of the game once few cells are empty. Scores are for the side
// to move.

interface Strength {
  /** Plies searched after the AI's own move. */
  readonly depth: number;
  readonly ms: number;
  readonly noise: number;
  /** The chance of a random move. */
  readonly rand: number;
  /** From this many empty cells on, the search runs to the end and gets twice the time. */
  readonly solve: number;
}
const RV_LV: PerLevel<Strength> = {
  easy: { depth: 0, ms: 40, noise: 40, rand: 0.12, solve: 0 },
  normal: { depth: 3, ms: 150, noise: 6, rand: 0, solve: 6 },
  hard: { depth: 7, ms: 450, noise: 0, rand: 0, solve: 10 },
};
/** A pass uses a ply, so solving searches this many more plies than there are empty cells. */
const PASS_PLIES = 2;

const UPPER_HALF = [
  [100, -20, 10, 5, 5, 10, -20, 100],
  [-20, -50, -2, -2, -2, -2, -50, -20],
  [10, -2, -1, -1, -1, -1, -2, 10],
  [5, -2, -1, -1, -1, -1, -2, 5],
];
/** The worth of a disc on each cell. */
const RV_WT = [...UPPER_HALF, ...UPPER_HALF.toReversed()].flat();
const MOVE_WORTH = 4;
/** With fewer empty cells than this, the number of discs counts, and more with every move. */
const ENDGAME_EMPTIES = 17;
const FINAL_DISC_WORTH = 1000;

/** The colour that `reversiAi` plays. */
const AI = 2;

const clock = searchClock(128);

/** The move for the AI's colour, 1 or 2; null if it has none. */
export const reversiAiAs = (b: RvBoard, lv: LevelId, ai = AI): RvMove | null =>
  reversiAi(ai === AI ? b : b.map((color) => color && 3 - color), lv);

function reversiAi(b: RvBoard, lv: LevelId): RvMove | null {
  const level = lvPick(RV_LV, lv);
  const moves = rvMoves(b, AI);
  if (moves.length && Math.random() < level.rand) return pick(moves);

  const empties = rvCount(b, 0);
  const [plies, ms] = empties <= level.solve ? [empties + PASS_PLIES, 2 * level.ms] : [level.depth, level.ms];
  const score = (move: RvMove, depth: number, floor: number): number =>
    -rvSearch(rvApply(b, move, AI), 3 - AI, depth - 1, -INFINITE, -floor);
  const { ranked, depth } = deepen({ clock, moves, score }, { maxDepth: plies + 1, ms, noise: level.noise });
  return pickMove(ranked, depth ? level.noise : 0);
}

function rvSearch(b: RvBoard, color: number, depth: number, alpha: number, beta: number): number {
  clock.tick();
  if (depth === 0) return rvEval(b, color);
  const opponent = 3 - color;
  const moves = rvMoves(b, color);
  if (!moves.length) {
    if (rvMobility(b, opponent)) return -rvSearch(b, opponent, depth - 1, -beta, -alpha);
    return FINAL_DISC_WORTH * (rvCount(b, color) - rvCount(b, opponent));
  }
  let best = -INFINITE;
  for (const move of moves) {
    best = Math.max(best, -rvSearch(rvApply(b, move, color), opponent, depth - 1, -beta, -Math.max(alpha, best)));
    if (best >= beta) break;
  }
  return best;
}

function rvEval(b: RvBoard, color: number): number {
  let score = MOVE_WORTH * (rvMobility(b, color) - rvMobility(b, 3 - color));
  let lead = 0;
  let empties = 0;
  for (let cell = 0; cell < b.length; cell++) {
    if (!b[cell]) empties++;
    else {
      const sign = b[cell] === color ? 1 : -1;
      score += sign * RV_WT[cell];
      lead += sign;
    }
  }
  return score + 2 * Math.max(0, ENDGAME_EMPTIES - empties) * lead;
}
