import type { LevelId } from '../../base/terms.ts';
import { pick } from '../../base/util.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { type Marks, TTT_LINES, TTT_MAX, tttEmpties, tttLine, tttPlaced } from './rules.ts';

interface Strength {
  /** Moves looked ahead. */
  readonly depth: number;
  /** The chance of playing a random cell, and of playing the second-best one. */
  readonly rand: number;
  readonly slip: number;
}
const TTT_LV: PerLevel<Strength | 'perfect'> = {
  easy: { depth: 2, rand: 0.3, slip: 0.3 },
  normal: { depth: 5, rand: 0, slip: 0.12 },
  hard: 'perfect',
};

/** Returns the AI's cell. `me` are the AI's marks. */
export function tttAi(me: Marks, op: Marks, lv: LevelId): number {
  const strength = lvPick(TTT_LV, lv);
  return strength === 'perfect' ? tttPerfect(me, op) : tttGuess(me, op, strength);
}

interface Choice {
  readonly cell: number;
  readonly score: number;
}
const ranked = (me: Marks, op: Marks, score: (cell: number) => number): Choice[] =>
  tttEmpties(me, op)
    .map((cell) => ({ cell, score: score(cell) }))
    .sort((a, b) => b.score - a.score);

// ── looking a few moves ahead ────────────────────────────────────────────────────────────────────────────────────────

function tttGuess(me: Marks, op: Marks, { depth, rand, slip }: Strength): number {
  if (Math.random() < rand) return pick(tttEmpties(me, op));
  const [best, second] = ranked(me, op, (cell) => {
    const placed = tttPlaced(me, cell);
    const score = tttLine(placed) ? 2000 : -tttSearch(op, placed, depth - 1, -9999, 9999);
    return score + Math.random() / 2;
  });
  const slips = best.score < 1000 && second?.score > -900 && Math.random() < slip;
  return (slips ? second : best).cell;
}

function tttSearch(me: Marks, op: Marks, depth: number, alpha: number, beta: number): number {
  if (!depth) return tttEval(me, op);
  let best = -9999;
  for (const cell of tttEmpties(me, op)) {
    const placed = tttPlaced(me, cell);
    const score = tttLine(placed) ? 1000 + depth : -tttSearch(op, placed, depth - 1, -beta, -Math.max(alpha, best));
    best = Math.max(best, score);
    if (best >= beta) break;
  }
  return best;
}

const CENTRE = 4;
function tttEval(me: Marks, op: Marks): number {
  const centre = me.includes(CENTRE) ? 3 : op.includes(CENTRE) ? -3 : 0;
  return 10 * threats(me, op) - 12 * threats(op, me) + centre;
}

/** Lines that one more mark completes. The mark that the next move removes does not count. */
function threats(me: Marks, op: Marks): number {
  const staying = me.length === TTT_MAX ? me.slice(1) : me;
  return TTT_LINES.filter((line) => {
    const open = line.filter((cell) => !staying.includes(cell));
    return open.length === 1 && !me.includes(open[0]) && !op.includes(open[0]);
  }).length;
}

// ── perfect play ─────────────────────────────────────────────────────────────────────────────────────────────────────

/**
 * The value of a position under perfect play, for the side to move: n wins in n moves, -n loses in n moves, and
 * 0 is an endless game.
 */
type Table = Int8Array;
/** Encodes marks as digits. Their order matters, because the oldest is removed next. */
const digits = (marks: Marks): number => marks.reduce((key, cell) => key * 10 + cell + 1, 0);
const tttKey = (me: number, op: number): number => me * 1000 + op;
const lookUp = (table: Table, me: Marks, op: Marks): number => table[tttKey(digits(me), digits(op))];

let tttTable: Table | undefined;
/** Building the table takes a moment: do it before the first hard move. */
export function tttWarm(): Table {
  return (tttTable ??= tttSolve());
}

/** One arrangement of a side's marks. A position is a pair of hands. */
interface Hand {
  readonly key: number;
  readonly count: number;
  /** A bit for each cell, and the one of the newest mark. */
  readonly cells: number;
  readonly newest: number;
  readonly won: boolean;
  /** The hands that one more mark leads to, and those that lead to this one. */
  readonly next: Hand[];
  readonly before: Hand[];
}

function tttHands(): Hand[] {
  const hands = new Map<number, Hand>();
  function add(marks: Marks): Hand {
    const key = digits(marks);
    const known = hands.get(key);
    if (known) return known;
    const cells = marks.reduce((bits, cell) => bits | (1 << cell), 0);
    const newest = 1 << (marks.at(-1) ?? 9);
    const hand = { key, count: marks.length, cells, newest, won: Boolean(tttLine(marks)), next: [], before: [] };
    hands.set(key, hand);
    for (const cell of tttEmpties(marks, [])) link(hand, add(tttPlaced(marks, cell)));
    return hand;
  }
  function link(hand: Hand, then: Hand): void {
    hand.next.push(then);
    then.before.push(hand);
  }
  add([]);
  return [...hands.values()];
}

/** Retrograde analysis: works back from the won positions, nearest first, so each position gets its shortest win. */
function tttSolve(): Table {
  const value = new Int8Array(1_000_000);
  const open = new Int8Array(1_000_000); // replies not yet known to lose
  const found: [me: Hand, op: Hand][] = [];
  const settle = (me: Hand, op: Hand, to: number) => {
    value[tttKey(me.key, op.key)] = to;
    found.push([me, op]);
  };

  const hands = tttHands().filter((hand) => !hand.won);
  for (const me of hands) {
    for (const op of hands) {
      if (me.cells & op.cells || (op.count !== me.count && op.count !== me.count + 1)) continue;
      const replies = me.next.filter((hand) => !(hand.newest & op.cells));
      if (replies.some((hand) => hand.won)) settle(me, op, 1);
      else open[tttKey(me.key, op.key)] = replies.length;
    }
  }

  for (const [me, op] of found) {
    const then = value[tttKey(me.key, op.key)];
    for (const earlier of op.before) {
      const key = tttKey(earlier.key, me.key);
      if (value[key] || !open[key]) continue;
      if (then < 0) settle(earlier, me, 1 - then);
      else if (!--open[key]) settle(earlier, me, -1 - then);
    }
  }
  return value;
}

const WIN = 100_000;
function tttPerfect(me: Marks, op: Marks): number {
  const table = tttWarm();
  const [best] = ranked(me, op, (cell) => {
    const placed = tttPlaced(me, cell);
    const score = tttLine(placed) ? 10 * WIN : tttOutlook(table, op, placed);
    return score + Math.random() / 1000;
  });
  return best.cell;
}

/** Rates a position with the opponent to move: prefers quick wins, then losses that are slow and hard to find. */
function tttOutlook(table: Table, op: Marks, me: Marks): number {
  const value = lookUp(table, op, me);
  if (!value) return 0;
  if (value < 0) return WIN + value;
  const winning = tttEmpties(op, me).filter((cell) => {
    const placed = tttPlaced(op, cell);
    return tttLine(placed) || lookUp(table, me, placed) < 0;
  });
  return value - WIN - 0.01 * winning.length;
}
