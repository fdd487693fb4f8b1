// The field's geometry, in field units with y downwards. It is symmetric under a half turn, so that every online player
// can see their own team at the bottom.

import type { Box, Point } from '../../base/geometry.ts';
import { clamp, dist } from '../../base/util.ts';

/** Team 0 starts at the bottom, team 1 at the top. */
export type Team = 0 | 1;
export interface Position {
  x: number;
  y: number;
}

export const WW = 560;
export const WH = 1000;
/** The flower zone. */
export const Z = { x: 280, y: 500, r: 92 } as const;
/** A unit's radius. */
export const UR = 17;

export const otherTeam = (team: Team): Team => (team ? 0 : 1);
export const distance = (a: Position, b: Position): number => dist(a.x, a.y, b.x, b.y);
export const angleTo = (from: Position, to: Position): number => Math.atan2(to.y - from.y, to.x - from.x);
/** The point that lies `length` away from `from` in the direction `ang`. */
export const ahead = (from: Position, ang: number, length: number): Position => ({
  x: from.x + length * Math.cos(ang),
  y: from.y + length * Math.sin(ang),
});
/** A point as `team` sees it: turned by half a turn for team 1. */
export const turned = (team: Team, x: number, y: number): Point => (team ? [WW - x, WH - y] : [x, y]);

/** Follows each box with its twin in the other half. */
const half = (boxes: readonly Box[]): readonly Box[] =>
  boxes.flatMap((box) => [box, { ...box, x: WW - box.x - box.w, y: WH - box.y - box.h }]);

/** Fences stop units, drops and jets. */
export const WALLS = half([
  { x: 70, y: 640, w: 120, h: 22 },
  { x: 370, y: 640, w: 120, h: 22 },
  { x: 130, y: 790, w: 22, h: 100 },
  { x: 408, y: 790, w: 22, h: 100 },
  { x: 240, y: 760, w: 80, h: 22 },
]);
/** Bushes hide units and stop nothing. */
export const BUSH = half([
  { x: 8, y: 470, w: 70, h: 120 },
  { x: 210, y: 835, w: 60, h: 46 },
  { x: 470, y: 700, w: 82, h: 70 },
]);

/** Team 0's spawn points, by slot. */
const SPAWN: readonly Point[] = [
  [170, 942],
  [280, 952],
  [390, 942],
];
export function spawnOf(team: Team, slot: number): Position {
  const [x, y] = turned(team, ...SPAWN[slot]);
  return { x, y };
}

const inR = ({ x, y }: Position, box: Box): boolean => x > box.x && x < box.x + box.w && y > box.y && y < box.y + box.h;
export const inBush = (at: Position): boolean => BUSH.some((bush) => inR(at, bush));
export const inFence = (at: Position): boolean => WALLS.some((wall) => inR(at, wall));
export const inField = ({ x, y }: Position): boolean => x >= 0 && y >= 0 && x <= WW && y <= WH;

/** Moves a unit's centre to where its body is inside the field and clear of every fence. */
export function keepClear(at: Position): void {
  at.x = clamp(at.x, UR, WW - UR);
  at.y = clamp(at.y, UR, WH - UR);
  for (const wall of WALLS) {
    const x = clamp(at.x, wall.x, wall.x + wall.w);
    const y = clamp(at.y, wall.y, wall.y + wall.h);
    const gap = dist(at.x, at.y, x, y);
    if (gap >= UR) continue;
    if (gap > 0.001) {
      at.x = x + ((at.x - x) * UR) / gap;
      at.y = y + ((at.y - y) * UR) / gap;
    } else leaveByNearestSide(at, wall);
  }
}

function leaveByNearestSide(at: Position, { x, y, w, h }: Box): void {
  const [left, right, top, bottom] = [at.x - x, x + w - at.x, at.y - y, y + h - at.y];
  const nearest = Math.min(left, right, top, bottom);
  if (nearest === left) at.x = x - UR;
  else if (nearest === right) at.x = x + w + UR;
  else at.y = nearest === top ? y - UR : y + h + UR;
}

/** True when the segment from `a` to `b` touches or crosses a fence (Liang-Barsky clipping). */
export function blocked(a: Position, b: Position): boolean {
  return WALLS.some(({ x, y, w, h }) => {
    const [enterX, leaveX] = span(a.x, b.x, x, x + w);
    const [enterY, leaveY] = span(a.y, b.y, y, y + h);
    return Math.max(0, enterX, enterY) <= Math.min(1, leaveX, leaveY);
  });
}

/** The fractions of the way from `from` to `to` between which the value lies in `lo`..`hi`. */
function span(from: number, to: number, lo: number, hi: number): readonly [enter: number, leave: number] {
  if (from === to) return from >= lo && from <= hi ? [0, 1] : [1, 0];
  const [atLo, atHi] = [(lo - from) / (to - from), (hi - from) / (to - from)];
  return [Math.min(atLo, atHi), Math.max(atLo, atHi)];
}
