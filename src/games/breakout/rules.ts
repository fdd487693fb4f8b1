// Breakout's bricks, paddle and ball. Lengths are in pixels, and y grows downwards.

import type { Box } from '../../base/geometry.ts';
import { clamp, patch, pick, rand } from '../../base/util.ts';

interface Tuning {
  /** The ball's speed in px/s: at the start, more for each stage, more for each second of play, and at most. */
  readonly v0: number;
  readonly vl: number;
  readonly vt: number;
  readonly vmax: number;
  /** The factor of the paddle's width. */
  readonly pw: number;
}
export const LV = {
  easy: { v0: 360, vl: 35, vt: 1, vmax: 600, pw: 1.2 },
  normal: { v0: 430, vl: 45, vt: 1.5, vmax: 720, pw: 1 },
  hard: { v0: 500, vl: 55, vt: 2, vmax: 800, pw: 0.85 },
} satisfies Record<string, Tuning>;

export const RADIUS = 8;
export const PADDLE_H = 14;
const GRID = { columns: 8, margin: 12, gap: 6, brickH: 20, below: 24 };
/** The farthest that the ball moves between two collision tests. */
const SUB_STEP = 0.6 * RADIUS;
/** In radians from straight up: the most at a launch, and off the very end of the paddle. */
const LAUNCH_ANGLE = 0.35;
const END_ANGLE = 1.05;
/** Seconds without a brick's hit, after which a bounce bends the ball's path, and after which it aims at a brick. */
const IDLE = { bend: 6, aim: 15 };
/** The least vertical share of the speed after a nudge. */
const MIN_SLOPE = 0.35;

/** The canvas: its size, its ceiling, and the paddle's centre line and width. */
export interface Room {
  readonly w: number;
  readonly h: number;
  readonly top: number;
  readonly py: number;
  readonly pw: number;
}

export interface Brick {
  readonly row: number;
  readonly column: number;
  /** Hit points: left, and at the start. */
  hp: number;
  readonly max: number;
}

export interface Board {
  room: Room;
  /** The bricks standing, row by row. */
  bricks: Brick[];
  /** The paddle's centre. */
  px: number;
  /** The ball rests on the paddle. */
  stuck: boolean;
  /** The ball and its velocity. */
  bx: number;
  by: number;
  bvx: number;
  bvy: number;
  /** Seconds of flight since the ball last hit a brick. */
  idle: number;
}

/** What the ball has bounced off. */
type Bounce = 'wall' | 'paddle' | Brick;

export const speed = ({ v0, vl, vt, vmax }: Tuning, stage: number, seconds: number): number =>
  Math.min(vmax, v0 + (stage - 1) * vl + seconds * vt);

export function cellBox({ w: width, top }: Room, { row, column }: Brick): Box {
  const { columns, margin, gap, brickH, below } = GRID;
  const w = (width - 2 * margin - (columns - 1) * gap) / columns;
  return { x: margin + column * (w + gap), y: top + below + row * (brickH + gap), w, h: brickH };
}

/** The bricks of a stage, counted from 1. Later stages have more rows, tough rows on top, and diagonals of holes. */
export function build(stage: number): Brick[] {
  const bricks: Brick[] = [];
  for (let row = 0; row < Math.min(4 + stage, 8); row++) {
    const hp = row < Math.min(stage - 1, 3) ? 2 : 1;
    for (let column = 0; column < GRID.columns; column++) {
      const isHole = stage >= 3 && row > 0 && (row + column) % 5 === 0;
      if (!isHole) bricks.push({ row, column, hp, max: hp });
    }
  }
  return bricks;
}

export function newBoard(room: Room): Board {
  const board = { room, bricks: build(1), px: room.w / 2, stuck: true, bx: 0, by: 0, bvx: 0, bvy: 0, idle: 0 };
  attach(board);
  return board;
}

/** Puts the ball on the paddle. */
export function attach(board: Board): void {
  patch(board, { stuck: true, idle: 0, bvx: 0, bvy: 0, bx: board.px, by: board.room.py - PADDLE_H / 2 - RADIUS - 1 });
}

export function movePaddle(board: Board, pixels: number): void {
  const { w, pw } = board.room;
  board.px = clamp(board.px + pixels, pw / 2, w - pw / 2);
  if (board.stuck) attach(board);
}

export function launch(board: Board, v: number): void {
  board.stuck = false;
  head(board, rand(-LAUNCH_ANGLE, LAUNCH_ANGLE), v);
}

/** Sends the ball off at an angle from straight up; positive is to the right. */
function head(board: Board, angle: number, v: number): void {
  board.bvx = v * Math.sin(angle);
  board.bvy = -v * Math.cos(angle);
}
const heading = ({ bvx, bvy }: Board): number => Math.atan2(bvx, -bvy);

/** Moves the ball at the speed `v` and returns its bounces, in order. A brick without hit points has been removed. */
export function fly(board: Board, v: number, dt: number): Bounce[] {
  const bounces: Bounce[] = [];
  const steps = Math.ceil((v * dt) / SUB_STEP);
  head(board, heading(board), v);
  board.idle += dt;
  for (let i = 0; i < steps; i++) {
    board.bx += (board.bvx * dt) / steps;
    board.by += (board.bvy * dt) / steps;
    if (bounceOffWalls(board, v)) bounces.push('wall');
    if (bounceOffPaddle(board, v)) bounces.push('paddle');
    const brick = bounceOffBrick(board);
    if (brick) bounces.push(brick);
  }
  return bounces;
}

function bounceOffWalls(board: Board, v: number): boolean {
  const { bx, by, room } = board;
  patch(board, { bx: clamp(bx, RADIUS, room.w - RADIUS), by: Math.max(by, room.top + RADIUS) });
  if (board.bx === bx && board.by === by) return false;
  const pointInwards = () => {
    if (board.bx !== bx) board.bvx = Math.sign(board.bx - bx) * Math.abs(board.bvx);
    if (board.by !== by) board.bvy = Math.abs(board.bvy);
  };
  pointInwards();
  nudge(board, v);
  pointInwards();
  return true;
}

/** Turns a ball that has hit no brick for a while, so that it cannot stay in a loop or fly almost flat. */
function nudge(board: Board, v: number): void {
  const { idle, bricks } = board;
  if (idle <= IDLE.bend) return;
  if (idle > IDLE.aim && bricks.length) {
    const { x, y, w, h } = cellBox(board.room, pick(bricks));
    head(board, Math.atan2(x + w / 2 - board.bx, board.by - y - h / 2) + rand(-0.06, 0.06), v);
  } else {
    head(board, heading(board) + pick([-1, 1]) * Math.min(0.28, 0.06 + 0.03 * (idle - IDLE.bend)), v);
  }
  if (Math.abs(board.bvy) >= MIN_SLOPE * v) return;
  board.bvy = (Math.sign(board.bvy) || 1) * MIN_SLOPE * v;
  board.bvx = (Math.sign(board.bvx) || 1) * Math.sqrt(1 - MIN_SLOPE ** 2) * v;
}

/** The angle of the bounce depends only on where the ball meets the paddle. */
function bounceOffPaddle(board: Board, v: number): boolean {
  const { bx, by, bvy, px, room } = board;
  const face = room.py - PADDLE_H / 2;
  const isLevel = by + RADIUS > face && by < face + PADDLE_H;
  if (bvy <= 0 || !isLevel || Math.abs(bx - px) >= room.pw / 2 + RADIUS) return false;
  head(board, END_ANGLE * clamp((bx - px) / (room.pw / 2), -1, 1), v);
  board.by = face - RADIUS;
  return true;
}

const touches = ({ bx, by }: Board, { x, y, w, h }: Box): boolean =>
  (bx - clamp(bx, x, x + w)) ** 2 + (by - clamp(by, y, y + h)) ** 2 <= RADIUS ** 2;

/** Strikes the first brick that the ball touches. The ball bounces along the axis on which it has sunk in less. */
function bounceOffBrick(board: Board): Brick | undefined {
  const { room, bricks } = board;
  const brick = bricks.find((each) => touches(board, cellBox(room, each)));
  if (!brick) return undefined;
  const { x, y, w, h } = cellBox(room, brick);
  const [dx, dy] = [board.bx - x - w / 2, board.by - y - h / 2];
  if (w / 2 - Math.abs(dx) < h / 2 - Math.abs(dy)) board.bvx = (dx < 0 ? -1 : 1) * Math.abs(board.bvx);
  else board.bvy = (dy < 0 ? -1 : 1) * Math.abs(board.bvy);
  board.idle = 0;
  if (--brick.hp === 0) bricks.splice(bricks.indexOf(brick), 1);
  return { ...brick };
}

export const isLost = ({ by, room }: Board): boolean => by - RADIUS > room.h;

/** Moves the paddle and the ball to the same relative places in another room. A ball below the paddle stays lost. */
export function refit(board: Board, room: Room): void {
  const old = board.room;
  const [kx, ky] = [room.w / old.w, (room.py - room.top) / (old.py - old.top)];
  board.room = room;
  board.bx = clamp(board.bx * kx, RADIUS, room.w - RADIUS);
  board.by = Math.max(room.top + (board.by - old.top) * ky, room.top + RADIUS);
  movePaddle(board, board.px * (kx - 1));
}
