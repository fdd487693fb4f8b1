// The gap runner's walls: their birth, their way down the canvas, and the ball's way through them. Lengths are in pixels.
// `tt` is the difficulty clock, in seconds.

import { clamp, keep, rand } from '../../base/util.ts';
import type { Resizable } from '../../kits/flight.ts';

/** The difficulty clock's head start in seconds, and its speed. */
export const LV = {
  easy: { t0: 0, k: 0.6 },
  normal: { t0: 0, k: 1 },
  hard: { t0: 15, k: 1.2 },
};

export const WALL_H = 22;
export const RADIUS = 12;
/** How far above the playfield a wall is born. */
export const BIRTH = 30;
/** The swing of a moving gap, in rad/s. */
const SWING = 1.8;
/** The least distance of a gap from the sides: at its birth, and later. */
const MARGIN = { birth: 14, later: 8 };
/** Successive gaps are this share of the width apart, if so many draws find such a place. */
const SIDESTEP = { share: 0.22, draws: 12 };

/** The canvas: its size, the top of its playfield, and the line on which the ball moves. */
export interface Lane {
  readonly w: number;
  readonly h: number;
  readonly top: number;
  readonly y: number;
}

export interface Wall {
  /** The top edge. */
  y: number;
  /** The gap's left edge and width. */
  gx: number;
  gw: number;
  /** The gap swings by `amp` to either side; `ph` is its phase. */
  readonly moving: boolean;
  ph: number;
  amp: number;
  passed: boolean;
}

export interface Run extends Resizable {
  lane: Lane;
  /** The ball's centre. */
  x: number;
  /** Oldest first. */
  readonly walls: Wall[];
  /** The centre of the newest gap at its birth. */
  lastGc: number | null;
}

/** The walls' speed in px/s. It has no limit. */
export const speed = (tt: number): number => 210 + 5.5 * tt;

export function moveBall(run: Run, pixels: number): void {
  run.x = clamp(run.x + pixels, RADIUS, run.lane.w - RADIUS);
}

export function spawnWall(run: Run, tt: number): void {
  const { lane, lastGc } = run;
  const gw = Math.max(5.2 * RADIUS, 0.44 * lane.w - 1.4 * tt);
  const place = () => rand(MARGIN.birth, lane.w - gw - MARGIN.birth);
  const isTooNear = (gx: number) => lastGc !== null && Math.abs(gx + gw / 2 - lastGc) < SIDESTEP.share * lane.w;
  let gx = place();
  for (let draws = 1; draws < SIDESTEP.draws && isTooNear(gx); draws++) gx = place();
  const moving = Math.random() < Math.min(0.6, (tt - 20) / 60);
  run.lastGc = gx + gw / 2;
  run.walls.push({ y: lane.top - BIRTH, gx, gw, moving, ph: rand(0, 6), amp: rand(30, 70), passed: false });
}

/** Moves the walls, and adds one when it is due. Returns true when the ball has just passed a wall. */
export function moveWalls(run: Run, tt: number, dt: number): boolean {
  const { lane, walls } = run;
  const newest = walls.at(-1);
  const spacing = Math.max(170, 250 - 1.2 * tt);
  if (!newest || newest.y > lane.top - BIRTH + spacing) spawnWall(run, tt);
  for (const wall of walls) {
    wall.y += speed(tt) * dt;
    if (!wall.moving) continue;
    wall.ph += SWING * dt;
    placeGap(wall, lane, wall.gx + Math.cos(wall.ph) * wall.amp * SWING * dt);
  }
  const cleared = walls.find(({ y, passed }) => !passed && y > lane.y + RADIUS);
  if (cleared) cleared.passed = true;
  keep(walls, ({ y }) => y < lane.h + 40);
  return Boolean(cleared);
}

function placeGap(wall: Wall, lane: Lane, gx: number): void {
  wall.gx = Math.max(MARGIN.later, Math.min(gx, lane.w - wall.gw - MARGIN.later));
}

/** A ball that only touches the edge of a gap crashes too. */
export function hitsWall({ lane, x, walls, inv }: Run): boolean {
  const isLevel = ({ y }: Wall) => lane.y + RADIUS > y && lane.y - RADIUS < y + WALL_H;
  const isInGap = ({ gx, gw }: Wall) => x - RADIUS > gx && x + RADIUS < gx + gw;
  return inv === 0 && walls.some((wall) => isLevel(wall) && !isInGap(wall));
}

/** Moves everything to the same relative places in another lane. Returns false if nothing had to move. */
export function refit(run: Run, lane: Lane): boolean {
  const old = run.lane;
  run.lane = lane;
  if (lane.w === old.w && lane.top === old.top && lane.y === old.y) return false;
  const [kx, ky] = [lane.w / old.w, (lane.y - lane.top) / (old.y - old.top)];
  moveBall(run, run.x * (kx - 1));
  if (run.lastGc !== null) run.lastGc *= kx;
  for (const wall of run.walls) {
    wall.y = lane.top + (wall.y - old.top) * ky;
    wall.amp *= kx;
    wall.gw = Math.max(3 * RADIUS, wall.gw * kx);
    placeGap(wall, lane, wall.gx * kx);
  }
  return true;
}
