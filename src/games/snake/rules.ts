import { pick } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const COLS = 15;
export const ROWS = 26;
const CELLS = Array.from({ length: COLS * ROWS }, (_, cell) => cell);

/** Seconds a move: at the start, and at the fastest. */
export const LV: PerLevel<{ readonly step: number; readonly min: number }> = {
  easy: { step: 0.16, min: 0.09 },
  normal: { step: 0.13, min: 0.07 },
  hard: { step: 0.105, min: 0.055 },
};
const GOLD_CHANCE = 0.18;
const GOLD_LIFE = 6;
const MOST_TURNS = 2;

export type Way = readonly [dx: number, dy: number];
export const DIRS = { up: [0, -1], down: [0, 1], left: [-1, 0], right: [1, 0] } as const satisfies Record<string, Way>;

/** Cells are numbered row by row from the top left. Food and snake never share one. */
export interface Field {
  /** Head first. */
  body: readonly number[];
  /** Where each part of the body was before the last move. */
  prev: readonly number[];
  way: Way;
  /** Turns to come, one a move. */
  queue: readonly Way[];
  food: number | null;
  gold: number | null;
  /** Seconds until the golden food is gone. */
  goldLeft: number;
}

export function freshField(): Field {
  const head = 13 * COLS + 5;
  const body = [head, head - 1, head - 2];
  const field: Field = { body, prev: body, way: DIRS.right, queue: [], food: null, gold: null, goldLeft: 0 };
  field.food = free(field);
  return field;
}

/** Any cell without snake and food, each as likely as the others. */
function free({ body, food, gold }: Field): number | null {
  const taken = new Set([...body, food, gold]);
  const left = CELLS.filter((cell) => !taken.has(cell));
  return left.length ? pick(left) : null;
}

const isOpposite = (a: Way, b: Way): boolean => a[0] === -b[0] && a[1] === -b[1];

/** A turn is judged against the one before it, so that two quick ones make a U. */
export function turn(field: Field, way: Way): void {
  const before = field.queue.at(-1) ?? field.way;
  if (way === before || isOpposite(way, before) || field.queue.length === MOST_TURNS) return;
  field.queue = [...field.queue, way];
}

/** The cell that the head would enter; null: it would crash. The tail leaves its cell in the same move. */
function ahead({ body }: Field, [dx, dy]: Way): number | null {
  const [x, y] = [(body[0] % COLS) + dx, Math.floor(body[0] / COLS) + dy];
  const cell = y * COLS + x;
  const inside = x >= 0 && x < COLS && y >= 0 && y < ROWS;
  return inside && !body.slice(0, -1).includes(cell) ? cell : null;
}

export type Move = 'crash' | 'food' | 'gold' | 'on';

export function advance(field: Field): Move {
  const { body } = field;
  field.way = field.queue[0] ?? field.way;
  field.queue = field.queue.slice(1);
  field.prev = body;
  const head = ahead(field, field.way);
  if (head === null) return 'crash';
  const eats = head === field.food ? 'food' : head === field.gold ? 'gold' : 'on';
  if (eats === 'on') {
    field.body = [head, ...body.slice(0, -1)];
  } else {
    field.body = [head, ...body];
    field.prev = [...body, body[body.length - 1]]; // the tail stays where it was
    field[eats] = null;
  }
  return eats;
}

/** New food after a meal. False: the snake fills the board. */
export function serve(field: Field, eaten: 'food' | 'gold'): boolean {
  field.food ??= free(field);
  if (field.body.length === CELLS.length) return false;
  if (eaten === 'food' && field.gold === null && Math.random() < GOLD_CHANCE) {
    field.gold = free(field);
    field.goldLeft = GOLD_LIFE;
  }
  return true;
}

/** Golden food does not wait. On a board that is all but full the red food takes its cell. */
export function ageGold(field: Field, dt: number): void {
  if (field.gold === null) return;
  field.goldLeft -= dt;
  if (field.goldLeft > 0) return;
  field.gold = null;
  field.food ??= free(field);
}

/** Turns a crashed snake somewhere safe, back to front if its head is boxed in. */
export function rescue(field: Field): void {
  const safe = () => Object.values(DIRS).filter((way) => ahead(field, way) !== null);
  if (!safe().length) field.body = [...field.body].reverse();
  const ways = safe();
  field.way = ways.find((way) => !isOpposite(way, field.way)) ?? ways[0] ?? field.way;
  field.queue = [];
  field.prev = field.body;
}
