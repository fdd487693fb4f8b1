// Getting about on a space's walk grid: single steps, and paths to a tapped cell.

import { BLOCKED, type Spot, type WalkGrid } from '../world/space.ts';

/** Half the side of the square that the player takes up, in metres. */
const HALF_WIDTH = 0.24;

const isInside = ({ W, H }: WalkGrid, x: number, z: number) => x >= 0 && x < W && z >= 0 && z < H;
const indexOf = ({ W }: WalkGrid, { x, z }: Spot) => Math.floor(z) * W + Math.floor(x);

/** The walk code under a point. */
export const cell = (grid: WalkGrid, x: number, z: number): number =>
  isInside(grid, x, z) ? grid.walk[indexOf(grid, { x, z })] : BLOCKED;

const allCorners = (x: number, z: number, holds: (x: number, z: number) => boolean) =>
  [-HALF_WIDTH, HALF_WIDTH].every((dx) => holds(x + dx, z - HALF_WIDTH) && holds(x + dx, z + HALF_WIDTH));

const free = (grid: WalkGrid, x: number, z: number) => allCorners(x, z, (...at) => cell(grid, ...at) !== BLOCKED);

/** Where a step ends. Its two parts are tried one after the other, so the player slides along walls. */
export function tryMove(grid: WalkGrid, from: Spot, dx: number, dz: number): Spot {
  // The farm can grow over the player, who may then walk out of the beds in any direction.
  const isWalledIn = !free(grid, from.x, from.z);
  const allows = (x: number, z: number) =>
    isWalledIn ? allCorners(x, z, (...at) => isInside(grid, ...at)) : free(grid, x, z);
  const x = allows(from.x + dx, from.z) ? from.x + dx : from.x;
  return { x, z: allows(x, from.z + dz) ? from.z + dz : from.z };
}

const NEIGHBOURS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** The cell centres along a shortest way to the cell under `to`, without the starting cell. Null when there is none. */
export function findPath(grid: WalkGrid, from: Spot, to: Spot): Spot[] | null {
  if (cell(grid, to.x, to.z) === BLOCKED) return null;
  const centreOf = (index: number): Spot => ({ x: (index % grid.W) + 0.5, z: Math.floor(index / grid.W) + 0.5 });
  const [start, target] = [indexOf(grid, from), indexOf(grid, to)];

  // A map is iterated in the order of insertion, so it is the queue of the breadth-first search too.
  const cameFrom = new Map([[start, start]]);
  for (const here of cameFrom.keys()) {
    if (here === target) break;
    const { x, z } = centreOf(here);
    const isWalledIn = grid.walk[here] === BLOCKED;
    for (const [dx, dz] of NEIGHBOURS) {
      if (!isInside(grid, x + dx, z + dz)) continue;
      const next = here + dz * grid.W + dx;
      if (!cameFrom.has(next) && (isWalledIn || grid.walk[next] !== BLOCKED)) cameFrom.set(next, here);
    }
  }
  if (!cameFrom.has(target)) return null;

  const path: Spot[] = [];
  for (let at = target; at !== start; at = cameFrom.get(at) ?? start) path.unshift(centreOf(at));
  return path;
}
