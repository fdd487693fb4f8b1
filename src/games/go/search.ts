// What playouts tell about a position: who owns each point, which stones are dead, and which move wins most often (flat
// Monte Carlo with UCB1 at the root).

import { shuffle } from '../../base/util.ts';
import {
  BLACK,
  type Board,
  type Color,
  EMPTY,
  type GoState,
  group,
  KOMI,
  legal,
  offset,
  PASS,
  score,
  WHITE,
} from './core.ts';
import { fastPlay, isEye, load, playout } from './playout.ts';

export interface Strength {
  readonly playouts: number;
  readonly ms: number;
}

/** A group is dead when its points belong to the other colour by more than this, on average. */
const DEAD_OWNERSHIP = 0.3;
/**
 * A stone left in a roomy territory survives about half of all playouts, as does a seki. Careful playouts tell them
 * apart: in these a living group owns its points by at least this.
 */
const ALIVE_OWNERSHIP = 0.2;
/** While stones cover less than this share of the board, no territory is closed and a weak stone may still live. */
const OPEN_BOARD = 0.2;
/** A board on which more than this share of the points belongs to nobody is not finished. */
const UNSETTLED_BOARD = 0.1;
/** Playouts that sort out settled points before the search. They are not counted against its budget. */
const SURVEY_RUNS = 80;
const SURE_OWNERSHIP = 0.85;
const LOST_OWNERSHIP = 0.9;
/** Shares of the board's points: after so many moves lost points are left alone, and a hopeless game is given up. */
const MIDDLE_GAME = 0.3;
const END_GAME = 0.6;
const HOPELESS_WIN_RATE = 0.05;
/** The opening points are candidates while fewer stones than this are on the board. */
const OPENING_STONES = 6;
const EXPLORATION = 1.1;

/** +1 for black, -1 for white, 0 for nobody. */
const signOf = (owner: number): number => (owner === BLACK ? 1 : owner === WHITE ? -1 : 0);

/** Per point, the mean of `signOf` its owner over playouts. The thresholds above rely on the 32-bit rounding. */
export function ownership(g: GoState, runs = 200, careful = false): Float32Array {
  const sums = new Float32Array(g.n * g.n);
  for (let run = 0; run < runs; run++) {
    load(g);
    const owners = playout(careful);
    for (let point = 0; point < sums.length; point++) sums[point] += signOf(owners[point]);
  }
  return sums.map((sum) => sum / runs);
}

/** The stones of the groups that own their points by less than `least`, on average. */
function stonesBelow(g: GoState, owned: Float32Array, least: number): number[] {
  const judged = new Set<number>();
  const weak: number[] = [];
  g.b.forEach((color, point) => {
    if (color === EMPTY || judged.has(point)) return;
    const { stones } = group(g.b, g.n, point);
    const mean = stones.reduce((sum, stone) => sum + owned[stone], 0) / stones.length;
    for (const stone of stones) judged.add(stone);
    if (mean * signOf(color) < least) weak.push(...stones);
  });
  return weak;
}

const stonesOn = ({ b }: GoState): number => b.filter((color) => color !== EMPTY).length;
const isOpen = (g: GoState): boolean => stonesOn(g) < OPEN_BOARD * g.b.length;

export function guessDead(g: GoState, runs = 400): Set<number> {
  const dead = stonesBelow(g, ownership(g, runs), -DEAD_OWNERSHIP);
  return new Set(isOpen(g) ? dead : [...dead, ...stonesBelow(g, ownership(g, runs, true), ALIVE_OWNERSHIP)]);
}

/**
 * Whether the side to move, after a pass, leads on a finished board once these stones are dead. An opponent who passes
 * earlier may have slipped. Each further pass makes that less likely, so less of the board has to be settled.
 */
export function winsByPassing(g: GoState, dead: ReadonlySet<number>): boolean {
  const { winner, terr } = score(g, dead);
  const neutral = g.b.length - (stonesOn(g) - dead.size) - terr[BLACK] - terr[WHITE];
  const passes = Math.max(1, g.moves - stonesOn(g) - g.caps[BLACK] - g.caps[WHITE]);
  return winner === g.turn && !isOpen(g) && neutral <= passes * UNSETTLED_BOARD * g.b.length;
}

/** Counts by area, which agrees with territory on a board that is played to the end. */
function winnerOf(owners: Board): Color {
  let lead = -KOMI;
  for (let point = 0; point < owners.length; point++) lead += signOf(owners[point]);
  return lead > 0 ? BLACK : WHITE;
}

/** The nine star points and the eight 3-4 points. */
function openingPoints(n: number): number[] {
  const stars = [3, (n - 1) / 2, n - 4];
  const thirds = [2, n - 3];
  const fourths = [3, n - 4];
  const cross = (rows: number[], columns: number[]) => rows.flatMap((row) => columns.map((column) => row * n + column));
  return [...cross(stars, stars), ...cross(thirds, fourths), ...cross(fourths, thirds)];
}

/** The points within two lines of a stone, and the opening points early on. */
function focus({ n, b }: GoState): Set<number | null> {
  const stones = b.flatMap((color, point) => (color === EMPTY ? [] : [point]));
  const points = new Set<number | null>(stones.length < OPENING_STONES ? openingPoints(n) : []);
  const reach = [-2, -1, 0, 1, 2];
  for (const stone of stones) {
    for (const rows of reach) for (const columns of reach) points.add(offset(n, stone, rows, columns));
  }
  return points;
}

/** The points worth searching: legal, no own eye, not settled and, on the larger boards, in focus. */
export function candidates(g: GoState): number[] {
  const owned = ownership(g, SURVEY_RUNS);
  const isSettled = (point: number) => {
    const own = owned[point] * signOf(g.turn);
    return own > SURE_OWNERSHIP || (own < -LOST_OWNERSHIP && g.moves > MIDDLE_GAME * g.b.length);
  };
  load(g);
  const open = [...g.b.keys()].filter((point) => legal(g, point) && !isEye(point) && !isSettled(point));
  if (g.n <= 9) return open;
  const near = focus(g);
  const focused = open.filter((point) => near.has(point));
  return focused.length ? focused : open;
}

interface Trial {
  readonly point: number;
  visits: number;
  wins: number;
}

/** UCB1: the trial whose win rate could be highest. Untried ones come first. */
function mostPromising(trials: readonly Trial[], total: number): Trial {
  const log = Math.log(total + 1);
  let best = trials[0];
  let bestValue = -1;
  for (const trial of trials) {
    const { visits, wins } = trial;
    if (!visits) return trial;
    const value = wins / visits + EXPLORATION * Math.sqrt(log / visits);
    if (value <= bestValue) continue;
    best = trial;
    bestValue = value;
  }
  return best;
}

/** The move for the side to move: a legal point, or `PASS` when none is useful or the game is hopeless. */
export function think(g: GoState, { playouts, ms }: Strength): number {
  // Shuffled, because a weak level has about one playout for each candidate: in point order, ties would go to the top edge.
  const trials = shuffle(candidates(g)).map((point): Trial => ({ point, visits: 0, wins: 0 }));
  if (!trials.length) return PASS;
  const deadline = performance.now() + ms;
  for (let total = 0; total < playouts && performance.now() < deadline; total++) {
    const trial = mostPromising(trials, total);
    load(g);
    fastPlay(trial.point);
    trial.visits++;
    if (winnerOf(playout()) === g.turn) trial.wins++;
  }
  const best = trials.reduce((a, b) => ((b.visits - a.visits || b.wins - a.wins) > 0 ? b : a));
  const hopeless = best.wins < HOPELESS_WIN_RATE * best.visits && g.moves > END_GAME * g.b.length;
  return hopeless ? PASS : best.point;
}
