import type { LevelId } from '../../base/terms.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { deepen, INFINITE, MATE, pickMove, type SearchOptions } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import { CK_KING, type CkBoard, type CkMove, type CkSide, ckApply, ckMoves, DARK_SQUARES } from './rules.ts';

// Alpha-beta search with iterative deepening. Scores are hundredths of a man for the side to move.

const CK_LV: PerLevel<SearchOptions> = {
  easy: { maxDepth: 2, ms: 200, noise: 120 },
  normal: { maxDepth: 6, ms: 500, noise: 16 },
  hard: { maxDepth: 14, ms: 1200, noise: 0 },
};
/** Captures are followed for this many plies beyond the depth. */
const CAPTURE_PLIES = 6;
const WORTH = { man: 100, king: 165, rowAdvanced: 4, backRow: 8, centre: 6 };

/** The side that `checkersAi` plays: the top one. */
const AI = -1;

const clock = searchClock(64);

/** The move for the AI's side; null if it has none. For the bottom side the board is turned, and the move turned back. */
export function checkersAiAs(b: CkBoard, lv: LevelId, side: CkSide = AI): CkMove | null {
  if (side === AI) return checkersAi(b, lv);
  const opposite = (square: number) => b.length - 1 - square;
  const turned = b.toReversed().map((piece) => -piece);
  const move = checkersAi(turned, lv);
  return move && { ...move, path: move.path.map(opposite), caps: move.caps.map(opposite) };
}

function checkersAi(b: CkBoard, lv: LevelId): CkMove | null {
  const moves = ckMoves(b, AI);
  if (moves.length === 1) return moves[0];
  const options = lvPick(CK_LV, lv);
  const score = (move: CkMove, depth: number, floor: number): number =>
    -ckNega(ckApply(b, move), -AI, depth - 1, -INFINITE, -floor);
  return pickMove(deepen({ clock, moves, score }, options).ranked, options.noise);
}

function ckNega(b: CkBoard, side: number, depth: number, alpha: number, beta: number): number {
  clock.tick();
  const moves = ckMoves(b, side);
  if (!moves.length) return -MATE - depth;
  if (depth <= -CAPTURE_PLIES || (depth <= 0 && !moves[0].caps.length)) return ckEval(b, side);
  let best = -INFINITE;
  for (const move of moves) {
    best = Math.max(best, -ckNega(ckApply(b, move), -side, depth - 1, -beta, -Math.max(alpha, best)));
    if (best >= beta) break;
  }
  return best;
}

function ckEval(b: CkBoard, side: number): number {
  let score = 0;
  for (const square of DARK_SQUARES) if (b[square]) score += Math.sign(b[square]) * worthOf(b[square], square);
  return score * side;
}

function worthOf(piece: number, square: number): number {
  const row = square >> 3;
  const column = square & 7;
  const centre = row >= 2 && row <= 5 && column >= 2 && column <= 5 ? WORTH.centre : 0;
  if (Math.abs(piece) === CK_KING) return WORTH.king + centre;
  const advanced = piece > 0 ? 7 - row : row;
  return WORTH.man + centre + (advanced ? WORTH.rowAdvanced * advanced : WORTH.backRow);
}
