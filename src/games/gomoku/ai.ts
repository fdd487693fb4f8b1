import type { LevelId, Seat } from '../../base/terms.ts';
import { pick } from '../../base/util.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { anyBestMove, INFINITE, MATE } from '../../kits/turn/search.ts';
import { searchClock } from '../../kits/turn/search-clock.ts';
import {
  type Candidate,
  FIVE,
  type Field,
  fieldOf,
  gmCands,
  gmEval,
  mayPlay,
  nearCells,
  withStone,
} from './evaluate.ts';
import { BLACK, CENTRE, type Color, firstAllowed, otherColor, type Stones, WHITE, xyOf } from './renju.ts';
import { type GomokuMove, type GomokuState, gmColor, gmOpenOk, gmSymEq, type Offer } from './rules.ts';

/** A level that scores single moves. */
interface Scoring {
  /** The chance of playing one of the candidates in places 2 to `range`. */
  readonly miss: number;
  readonly range: number;
  /** The weights of a cell's value for the AI and for its opponent. */
  readonly atk: number;
  readonly def: number;
  /** Looks at the opponent's best reply. */
  readonly look: boolean;
  /** Blocks an open three at once. */
  readonly alert: boolean;
}
interface Limits {
  readonly maxDepth: number;
  readonly ms: number;
}

const GM_LV: PerLevel<Scoring | Limits> = {
  easy: { miss: 0.4, range: 5, atk: 1, def: 0.7, look: false, alert: false },
  normal: { miss: 0.05, range: 2, atk: 1.1, def: 1, look: true, alert: true },
  hard: { maxDepth: 8, ms: 700 },
};
/** The value of a cell that makes a straight four. */
const STRAIGHT_FOUR = 32_000;
/** Candidates tried at the root of the search, with three or more plies to go, and with fewer. */
const WIDTH = { root: 12, deep: 9, shallow: 7 };
/** Candidates whose reply is looked at, and the reply's weight. */
const LOOK = { width: 6, weight: 0.4 };
/** The lead from which the AI takes black. */
const SWAP_EDGE = 40;

const clock = searchClock(64);

/** The first item with the highest score. */
function bestOf<T>(items: readonly T[], score: (item: T) => number): T {
  const scores = items.map(score);
  return items[scores.indexOf(Math.max(...scores))];
}

/** Returns the cell for a stone of the colour `ai`; -1 if it has none. */
export function gomokuAi(board: Stones, lv: LevelId, ai: Color = WHITE): number {
  if (!board.some(Boolean)) return CENTRE;
  const field = fieldOf(board);
  const candidates = gmCands(field, ai, WIDTH.root);
  if (!candidates.length) return firstAllowed(field.b, ai);
  const forced = candidates.find(({ at }) => at >= FIVE) ?? candidates.find(({ df }) => df >= FIVE);
  if (forced) return forced.cell;
  const level = lvPick(GM_LV, lv);
  return 'ms' in level ? gmSearch(field, ai, candidates, level) : scoredMove(field, ai, level);
}

function scoredMove(field: Field, ai: Color, { miss, range, atk, def, look, alert }: Scoring): number {
  const score = ({ cell, at, df }: Candidate) => {
    const [[x, y], [centre]] = [xyOf(cell), xyOf(CENTRE)];
    return atk * at + def * df - 0.5 * (Math.abs(x - centre) + Math.abs(y - centre));
  };
  const bestReply = () => Math.max(0, ...nearCells(field, otherColor(ai)).map(({ at }) => at));
  const ranked = nearCells(field, ai)
    .filter((candidate) => mayPlay(field, candidate, ai))
    .sort((a, b) => score(b) - score(a));

  if (alert && ranked[0].df >= STRAIGHT_FOUR) return ranked[0].cell;
  if (ranked.length > range && Math.random() < miss) return pick(ranked.slice(1, range)).cell;
  if (!look) return ranked[0].cell;
  const afterReply = (each: Candidate) => score(each) - LOOK.weight * withStone(field, each.cell, ai, bestReply);
  return bestOf(ranked.slice(0, LOOK.width), afterReply).cell;
}

function gmSearch(field: Field, ai: Color, candidates: readonly Candidate[], limits: Limits): number {
  const moves = candidates.map(({ cell }) => cell);
  const score = (cell: number, depth: number, floor: number) =>
    withStone(field, cell, ai, () => -gmNega(field, depth - 1, -INFINITE, -floor, otherColor(ai)));
  return anyBestMove({ clock, moves, score }, limits) ?? moves[0];
}

/** Negamax with alpha-beta cut-offs. A five scores higher the sooner it comes. */
function gmNega(field: Field, depth: number, alpha: number, beta: number, color: Color): number {
  clock.tick();
  const candidates = gmCands(field, color, depth >= 3 ? WIDTH.deep : WIDTH.shallow);
  if (!candidates.length) return 0;
  if (candidates.some(({ at }) => at >= FIVE)) return MATE + depth;
  const blocks = candidates.filter(({ df }) => df >= FIVE);
  if (blocks.length > 1) return -(MATE + depth - 1);
  if (depth <= 0) return color === WHITE ? gmEval(field) : -gmEval(field);

  let best = -INFINITE;
  const reply = () => -gmNega(field, depth - 1, -beta, -Math.max(alpha, best), otherColor(color));
  for (const { cell } of blocks.length ? blocks : candidates) {
    best = Math.max(best, withStone(field, cell, color, reply));
    if (best >= beta) break;
  }
  return best;
}

// ── the swap opening ─────────────────────────────────────────────────────────────────────────────────────────────────

const blackAttack = (field: Field): number => gmCands(field, BLACK, 1)[0]?.at ?? 0;

function wantsBlack(field: Field, lv: LevelId): boolean {
  return lv === 'easy' ? Math.random() < 0.5 : 0.3 * blackAttack(field) - gmEval(field) > SWAP_EDGE;
}

/** Black's best point, and the next that differs from it by more than a symmetry. */
function offer(field: Field): Offer {
  const { b } = field;
  const [first, ...rest] = [...gmCands(field, BLACK, 16).map(({ cell }) => cell), ...b.keys()].filter(
    (cell) => !b[cell],
  );
  return [first, rest.find((cell) => !gmSymEq(b, first, cell)) ?? -1];
}

const weakerForBlack = (field: Field, offered: Offer): number =>
  bestOf(offered, (cell) => withStone(field, cell, BLACK, () => gmEval(field) - 0.5 * blackAttack(field)));

/** Returns the action of the state's phase for the AI in `seat`. */
export function gomokuAct(st: GomokuState, lv: LevelId, seat: Seat): GomokuMove {
  const { b, phase, stones, five } = st;
  if (phase === 'open') return pick([...b.keys()].filter((cell) => gmOpenOk(b, stones, cell)));
  if (phase === 'swap') return wantsBlack(fieldOf(b), lv) ? 'swap' : 'keep';
  if (phase === 'five') return offer(fieldOf(b));
  return five ? weakerForBlack(fieldOf(b), five) : gomokuAi(b, lv, gmColor(st, seat));
}
