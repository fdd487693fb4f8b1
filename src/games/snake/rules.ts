import { DIRS, type Direction } from '../../base/geometry.ts';
import { patch, pick } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const COLS = 15;
export const ROWS = 26;
const CELLS = Array.from({ length: COLS * ROWS }, (_, cell) => cell);

/** Seconds per move: at the start, and at the fastest. */
export const LV: PerLevel<{ readonly step: number; readonly min: number }> = {
  easy: { step: 0.16, min: 0.09 },
  normal: { step: 0.13, min: 0.07 },
  hard: { step: 0.105, min: 0.055 },
};
const GOLD_CHANCE = 0.18;
/** Seconds that golden food stays. */
const GOLD_LIFE = 6;
const MAX_QUEUED_TURNS = 2;

/** Cells are numbered row by row from the top left. Food and snake never share one. */
export interface Field {
  /** Head first. */
  body: readonly number[];
  /** Where each part of the body was before the last move. */
  prev: readonly number[];
  dir: Direction;
  /** Queued turns; each move takes one. */
  queue: readonly Direction[];
  /** The direction chosen for a revived snake. The player's first turn replaces it if the way is free. */
  wayOut: Direction | null;
  food: number | null;
  gold: number | null;
  /** Seconds until the golden food is gone. */
  goldLeft: number;
}

export function freshField(): Field {
  const head = 13 * COLS + 5;
  const body = [head, head - 1, head - 2];
  const heading = { dir: DIRS.right, queue: [], wayOut: null };
  const field: Field = { body, prev: body, ...heading, food: null, gold: null, goldLeft: 0 };
  field.food = freeCell(field);
  return field;
}

/** A random cell without snake or food; null when there is none. */
function freeCell({ body, food, gold }: Field): number | null {
  const taken = new Set([...body, food, gold]);
  const left = CELLS.filter((cell) => !taken.has(cell));
  return left.length ? pick(left) : null;
}

const isOpposite = (a: Direction, b: Direction): boolean => a[0] === -b[0] && a[1] === -b[1];

/** Queues a turn. It is checked against the last queued one, so that two quick turns make a U-turn. */
export function turn(field: Field, dir: Direction): void {
  if (field.wayOut) {
    if (ahead(field, dir) !== null) field.queue = [];
    else if (!isOpposite(dir, field.dir)) return; // straight into the next crash
    field.wayOut = null;
  }
  const before = field.queue.at(-1) ?? field.dir;
  if (dir === before || isOpposite(dir, before) || field.queue.length === MAX_QUEUED_TURNS) return;
  field.queue = [...field.queue, dir];
}

/** The cell that the head would enter; null: it would crash. The tail leaves its cell in the same move. */
function ahead({ body }: Field, [dx, dy]: Direction): number | null {
  const [x, y] = [(body[0] % COLS) + dx, Math.floor(body[0] / COLS) + dy];
  const cell = y * COLS + x;
  const inside = x >= 0 && x < COLS && y >= 0 && y < ROWS;
  return inside && !body.slice(0, -1).includes(cell) ? cell : null;
}

type Move = 'crash' | 'food' | 'gold' | 'moved';

export function advance(field: Field): Move {
  const { body } = field;
  field.dir = field.queue[0] ?? field.dir;
  field.queue = field.queue.slice(1);
  field.prev = body;
  const head = ahead(field, field.dir);
  if (head === null) return 'crash';
  const eats = head === field.food ? 'food' : head === field.gold ? 'gold' : 'moved';
  if (eats === 'moved') {
    field.body = [head, ...body.slice(0, -1)];
  } else {
    field.body = [head, ...body];
    field.prev = [...body, body[body.length - 1]]; // the tail stays where it was
    field[eats] = null;
  }
  return eats;
}

/** Places new food after some was eaten. Returns false when the snake fills the board. */
export function placeFood(field: Field, eaten: 'food' | 'gold'): boolean {
  field.food ??= freeCell(field);
  if (field.body.length === CELLS.length) return false;
  if (eaten === 'food' && field.gold === null && Math.random() < GOLD_CHANCE) {
    field.gold = freeCell(field);
    field.goldLeft = GOLD_LIFE;
  }
  return true;
}

/** Removes golden food when its time is up. If it held the last free cell, the red food appears there. */
export function ageGold(field: Field, dt: number): void {
  if (field.gold === null) return;
  field.goldLeft -= dt;
  if (field.goldLeft > 0) return;
  field.gold = null;
  field.food ??= freeCell(field);
}

/** Turns a crashed snake somewhere safe, back to front if its head is boxed in. */
export function rescue(field: Field): void {
  const safe = () => Object.values(DIRS).filter((dir) => ahead(field, dir) !== null);
  if (!safe().length) field.body = [...field.body].reverse();
  const safeDirs = safe();
  const wayOut = safeDirs.find((dir) => !isOpposite(dir, field.dir)) ?? safeDirs[0];
  // `turn` refuses the way back by `dir`, so `dir` stays as the body lies, and the way out is queued.
  patch(field, { dir: facing(field), queue: [], prev: field.body });
  if (!wayOut) return;
  turn(field, wayOut);
  field.wayOut = wayOut;
}

/** The direction from the neck to the head. */
function facing({ body: [head, neck], dir }: Field): Direction {
  return Object.values(DIRS).find(([dx, dy]) => head === neck + dy * COLS + dx) ?? dir;
}
