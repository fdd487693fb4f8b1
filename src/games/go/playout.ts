// Random games to the end of the board (playouts), thousands of which decide each move of the AI. Their speed is the AI's
// strength, so they run on one scratch board in module state and allocate nothing per move.

import { areaOf, type Board, EMPTY, type GoState, offset, PASS, SIDES } from './core.ts';

const MAX_POINTS = 19 * 19;
/** Stands for every neighbour beyond the edge, so that each point has four. The scratch board holds `EDGE` there. */
const OFF_BOARD = MAX_POINTS;
const EDGE = 3;
/** `BOTH - color` is the other colour. */
const BOTH = 3;
const NO_POINT = -1;
/** The chance that a playout answers an atari at the last move. */
const URGENT_CHANCE = 0.85;
const LONE_ESCAPE_CHANCE = 0.5;
/** Random points tried before the empty ones are listed. */
const PROBES = 20;
const MAX_STAMP = 2_000_000_000;
// biome-ignore format: one line
const CORNERS = [[-1, -1], [-1, 1], [1, -1], [1, 1]] as const;

const board = new Uint8Array(MAX_POINTS + 1);
board[OFF_BOARD] = EDGE;
/** Four entries a point, for the size loaded last. */
const sides = new Int16Array(4 * MAX_POINTS);
const corners = new Int16Array(4 * MAX_POINTS);
/** A point is marked while it holds the current stamp, so a new walk needs no clearing. */
const marks = new Int32Array(MAX_POINTS + 1);
const stack = new Int16Array(MAX_POINTS);
const untried = new Int16Array(MAX_POINTS);
const scratch = {
  n: 0,
  turn: 0,
  last: PASS,
  /** The point that the side to move may not retake at once. */
  ko: NO_POINT,
  /** The running playout avoids self-atari. */
  careful: false,
  stamp: 0,
  /** The liberty that `libs2` found, when it found exactly one. */
  LIB: NO_POINT,
};

/** Copies a position onto the scratch board. */
export function load({ n, b, turn, last }: GoState): void {
  if (scratch.n !== n) {
    for (let i = 0; i < 4 * n * n; i++) {
      sides[i] = offset(n, i >> 2, SIDES[i & 3][0], SIDES[i & 3][1]) ?? OFF_BOARD;
      corners[i] = offset(n, i >> 2, CORNERS[i & 3][0], CORNERS[i & 3][1]) ?? OFF_BOARD;
    }
  }
  board.set(b);
  scratch.n = n;
  scratch.turn = turn;
  scratch.last = last;
  scratch.ko = NO_POINT;
}

/** Counts the liberties of the group on a point, and stops at `enough`. */
function libs2(point: number, enough = 2): number {
  if (++scratch.stamp > MAX_STAMP) {
    marks.fill(0);
    scratch.stamp = 1;
  }
  const { stamp } = scratch;
  const color = board[point];
  let found = 0;
  let size = 1;
  stack[0] = point;
  marks[point] = stamp;
  while (size) {
    const first = 4 * stack[--size];
    for (let i = first; i < first + 4; i++) {
      const next = sides[i];
      if (marks[next] === stamp) continue;
      marks[next] = stamp;
      if (board[next] === color) stack[size++] = next;
      else if (board[next] === EMPTY) {
        scratch.LIB = next;
        if (++found === enough) return found;
      }
    }
  }
  return found;
}

function touches(point: number, value: number): boolean {
  const i = 4 * point;
  return (
    board[sides[i]] === value ||
    board[sides[i + 1]] === value ||
    board[sides[i + 2]] === value ||
    board[sides[i + 3]] === value
  );
}
const breathes = (point: number): boolean => touches(point, EMPTY) || libs2(point, 1) > 0;
const lonely = (point: number): boolean => !touches(point, board[point]);

/** Empties the group on a point and returns its size. */
function removeGroup(point: number): number {
  const color = board[point];
  let size = 1;
  stack[0] = point;
  board[point] = EMPTY;
  for (let done = 0; done < size; done++) {
    for (let i = 4 * stack[done]; i < 4 * stack[done] + 4; i++) {
      if (board[sides[i]] !== color) continue;
      board[sides[i]] = EMPTY;
      stack[size++] = sides[i];
    }
  }
  return size;
}

/** Whether an empty point of the scratch board is an eye of the side to move, and no false one. */
export function isEye(point: number): boolean {
  const enemy = BOTH - scratch.turn;
  const first = 4 * point;
  for (let i = first; i < first + 4; i++) if (board[sides[i]] === EMPTY || board[sides[i]] === enemy) return false;
  let enemies = 0;
  let edge = 0;
  for (let i = first; i < first + 4; i++) {
    if (board[corners[i]] === enemy) enemies++;
    else if (board[corners[i]] === EDGE) edge = 1;
  }
  return enemies + edge < 2;
}

/** Plays a stone on the scratch board; returns false for an occupied point, a suicide or a simple ko. */
export function fastPlay(point: number): boolean {
  if (board[point] !== EMPTY || point === scratch.ko) return false;
  const enemy = BOTH - scratch.turn;
  let captured = 0;
  let capturedAt = NO_POINT;
  board[point] = scratch.turn;
  for (let i = 4 * point; i < 4 * point + 4; i++) {
    if (board[sides[i]] !== enemy || breathes(sides[i])) continue;
    capturedAt = sides[i];
    captured += removeGroup(capturedAt);
  }
  if (!captured && !breathes(point)) {
    board[point] = EMPTY;
    return false;
  }
  scratch.ko = captured === 1 && lonely(point) && libs2(point) === 1 ? capturedAt : NO_POINT;
  scratch.turn = enemy;
  scratch.last = point;
  return true;
}

/** Captures a group that is in atari at the last move, or else runs with an own one. Returns whether it moved. */
function playUrgent(): boolean {
  const { last, turn } = scratch;
  let escapeTo = NO_POINT;
  for (let i = -1; i < 4; i++) {
    const point = i < 0 ? last : sides[4 * last + i];
    if (board[point] === EMPTY || board[point] === EDGE || libs2(point) !== 1) continue;
    if (board[point] !== turn) return fastPlay(scratch.LIB);
    if (!lonely(point) || Math.random() < LONE_ESCAPE_CHANCE) escapeTo = scratch.LIB;
  }
  return escapeTo !== NO_POINT && fastPlay(escapeTo);
}

/** Whether a stone on an empty point would capture nothing and leave its own group with one liberty. */
function isSelfAtari(point: number): boolean {
  const enemy = BOTH - scratch.turn;
  board[point] = scratch.turn;
  let inAtari = libs2(point) === 1;
  for (let i = 4 * point; inAtari && i < 4 * point + 4; i++) inAtari = board[sides[i]] !== enemy || breathes(sides[i]);
  board[point] = EMPTY;
  return inAtari;
}

const isWorthTrying = (point: number): boolean =>
  board[point] === EMPTY && !isEye(point) && !(scratch.careful && isSelfAtari(point));

/** Plays any legal point that is no own eye, each as likely as the next. Returns false when there is none. */
function playRandom(): boolean {
  const points = scratch.n * scratch.n;
  for (let probe = 0; probe < PROBES; probe++) {
    const point = (Math.random() * points) | 0;
    if (isWorthTrying(point) && fastPlay(point)) return true;
  }
  let left = 0;
  for (let point = 0; point < points; point++) if (isWorthTrying(point)) untried[left++] = point;
  while (left) {
    const i = (Math.random() * left) | 0;
    if (fastPlay(untried[i])) return true;
    untried[i] = untried[--left];
  }
  return false;
}

/**
 * Plays the scratch board out, to two passes or 2 × n × n moves, and returns the owner of each point. A `careful`
 * playout avoids self-atari: it leaves a seki standing, but never kills a group by a sacrifice.
 */
export function playout(careful = false): Board {
  const { n } = scratch;
  scratch.careful = careful;
  let passes = 0;
  for (let move = 0; move < 2 * n * n && passes < 2; move++) {
    if ((scratch.last !== PASS && Math.random() < URGENT_CHANCE && playUrgent()) || playRandom()) {
      passes = 0;
      continue;
    }
    passes++;
    scratch.turn = BOTH - scratch.turn;
    scratch.last = PASS;
    scratch.ko = NO_POINT;
  }
  return areaOf(board, n);
}
