import { between, type Point } from '../base/geometry.ts';
import type { GardenLayout } from '../base/terms.ts';
import { dist, pick, rand } from '../base/util.ts';
import { artOf, cellsOf, tileXY } from './board.ts';

// How the animals and residents of the 2D garden move. No drawing: wander.ts shows them.

type Seconds = readonly [min: number, max: number];
interface Gait {
  /** In tiles per second. */
  readonly speed: number;
  readonly rest: Seconds;
  readonly hop?: true;
}

const WALK: Readonly<Record<string, Gait | undefined>> = {
  gcat: { speed: 0.7, rest: [2, 6] },
  puppy: { speed: 1.5, rest: [0.6, 2.5] },
  bunny: { speed: 1.1, rest: [1, 3], hop: true },
};
const FLY = new Set(['butterfly', 'firefly']);
const STROLL: Gait = { speed: 0.8, rest: [1.5, 4] };

/** Each resident moves in when the garden's side reaches `side`. */
export const RESIDENTS = [
  { side: 8, role: 'gardener' },
  { side: 10, role: 'neighbor' },
  { side: 12, role: 'kid' },
] as const;

export interface Mover {
  /** The cell that it starts on. */
  readonly home: number;
  readonly role?: (typeof RESIDENTS)[number]['role'];
  /** Where it is drawn, in units of the picture. */
  at: Point;
  mirrored: boolean;
  /** Moves on by `dt` seconds. */
  advance(dt: number): void;
}

/** The garden's walking and flying decorations, then its residents. */
export function moversOf({ n, tiles }: GardenLayout): Mover[] {
  const cells = cellsOf(n);
  const artAt = (cell: number) => artOf(tiles[cell]);
  /** Cells with a fixed decoration, and those that a walker stands on or heads for. */
  const taken = new Set(cells.filter((cell) => tiles[cell] && !FLY.has(artAt(cell))));

  const movers = cells.flatMap((cell) => {
    const gait = WALK[artAt(cell)];
    if (gait) return walker(n, taken, cell, gait, rand(0.5, 2));
    return FLY.has(artAt(cell)) ? flyer(n, cell) : [];
  });
  for (const { side, role } of RESIDENTS) {
    const free = cells.filter((cell) => !tiles[cell] && !taken.has(cell));
    if (n < side || !free.length) break;
    const cell = pick(free);
    taken.add(cell);
    movers.push({ ...walker(n, taken, cell, STROLL, rand(1, 3)), role });
  }
  return movers;
}

function walker(n: number, taken: Set<number>, home: number, gait: Gait, firstRest: number): Mover {
  let [from, to] = [home, home];
  /** Of the step from `from` to `to`, 0 to 1. */
  let progress = 1;
  let rest = firstRest;

  function setOff(mover: Mover): void {
    const free = neighbours(n, to).filter((cell) => !taken.has(cell));
    rest = free.length ? rand(...gait.rest) : rand(1, 2);
    if (!free.length) return;
    [from, to, progress] = [to, pick(free), 0];
    taken.add(to);
    mover.mirrored = tileXY(n, to)[0] < tileXY(n, from)[0];
  }

  function step(mover: Mover, dt: number): void {
    progress = Math.min(1, progress + gait.speed * dt);
    if (progress === 1) taken.delete(from);
    const lift = gait.hop ? 8 * Math.sin(Math.PI * progress) : 1.6 * Math.abs(Math.sin(2 * Math.PI * progress));
    const [x, y] = between(tileXY(n, from), tileXY(n, to), progress);
    mover.at = [x, y - lift];
  }

  return {
    home,
    at: tileXY(n, home),
    mirrored: false,
    advance(dt) {
      if (progress < 1) return step(this, dt);
      rest -= dt;
      if (rest <= 0) setOff(this);
    },
  };
}

function flyer(n: number, home: number): Mover {
  const above = (cell: number, height: number): Point => [tileXY(n, cell)[0], tileXY(n, cell)[1] - height];
  let place = above(home, 20);
  let target = place;
  let phase = rand(0, 6);
  return {
    home,
    at: place,
    mirrored: false,
    advance(dt) {
      phase += dt;
      if (dist(...place, ...target) < 4) target = above(pick(cellsOf(n)), rand(18, 40));
      place = between(place, target, Math.min(1, 0.6 * dt));
      this.at = [place[0], place[1] + 4 * Math.sin(3 * phase)];
    },
  };
}

function neighbours(n: number, cell: number): number[] {
  const column = cell % n;
  const beside = [cell - n, cell + n, column > 0 ? cell - 1 : -1, column < n - 1 ? cell + 1 : -1];
  return beside.filter((other) => other >= 0 && other < n * n);
}
