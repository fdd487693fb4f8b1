/*
 * Checks how the player moves and changes pose, without drawing anything. A test puts a player
 * state on a small grid, holds keys or starts an action such as a jump or a ride, and lets `run`
 * pass the time in steps of 0.05 s through `updateMe`. It then compares position and pose. Each
 * test builds its own state, so their order does not matter.
 */
import { LineCurve3, Vector3 } from 'three';
import { expect, test, vi } from 'vitest';
import { patch } from '../../../base/util.ts';
import { BLOCKED, grid, SWIM, trigger, type WalkGrid } from '../world/space.ts';
import { jump, lie, nearTrigger, ride, sit, updateMe, walkTo } from './player.ts';
import { newState, type ViewState } from './state.ts';
import { findPath } from './walk.ts';

// `newState` picks a starting quality, which calls `matchMedia` when no level is stored. Without a
// match it is 'high', whatever the machine.
vi.stubGlobal('matchMedia', () => ({ matches: false }));

/** A grid from its picture: # is blocked and ~ is water. */
function gridOf(...rows: string[]): WalkGrid {
  const made = grid(rows[0].length, rows.length);
  // The index in the joined rows is z * width + x, so all rows need the same length.
  for (const [i, mark] of [...rows.join('')].entries()) if (mark !== '.') made.walk[i] = mark === '#' ? BLOCKED : SWIM;
  return made;
}

function playerAt(x: number, z: number, ...keys: string[]): ViewState {
  const s = { ...newState(), keys: new Set(keys) };
  patch(s, { pos: { x, z } });
  return s;
}

function run(s: ViewState, cells: WalkGrid, seconds: number): void {
  for (let i = 0; i < Math.round(seconds / 0.05); i++) updateMe(s, cells, 0.05);
}

/**
 * The second argument counts decimal digits: 0.6 allows a difference of 10^-0.6 / 2, about 0.126.
 * That just covers a walk, which ends within 0.12 of its last waypoint.
 */
const near = (x: number, z: number) => ({ x: expect.closeTo(x, 0.6), z: expect.closeTo(z, 0.6) });

// One second at 2.6 m/s from (5, 5) gives 5 - 2.6 = 2.4. The diagonal splits the same 2.6 over
// both axes.
test.each([
  ['forward is away from the camera', 0, ['w'], 5, 2.4],
  ['right is to the right of the picture', Math.PI / 2, ['arrowright'], 5, 2.4],
  ['a diagonal is no faster', 0, ['s', 'a'], 5 - 2.6 / Math.SQRT2, 5 + 2.6 / Math.SQRT2],
])('%s', (_, yaw, keys, x, z) => {
  const s = playerAt(5, 5, ...keys);
  s.yaw = yaw;
  run(s, grid(10, 10), 1);
  expect(s.pos).toEqual({ x: expect.closeTo(x), z: expect.closeTo(z) });
});

test('the player slides along a wall and stops at the edge of the grid', () => {
  const s = playerAt(0.5, 1.5, 'w', 'd');
  run(s, gridOf('####', '....'), 4);
  expect(s.pos).toEqual(near(3.7, 1.3));
});

test('a path goes round obstacles, prefers x to z, and does not exist to a blocked or enclosed cell', () => {
  const cells = gridOf('.#.#.', '...#.', '...#.');
  const way = (x: number, z: number) => findPath(cells, { x: 0.2, z: 0.9 }, { x, z })?.map((at) => `${at.x},${at.z}`);
  expect(way(2, 0)).toEqual(['0.5,1.5', '1.5,1.5', '2.5,1.5', '2.5,0.5']);
  expect(way(1, 2)).toEqual(['0.5,1.5', '1.5,1.5', '1.5,2.5']);
  // In turn: the player's own cell, which needs no steps, a blocked cell, one behind the wall, and
  // one outside the grid.
  expect([way(0.7, 0.1), way(1, 0), way(4, 0), way(-0.1, 0)]).toEqual([[], undefined, undefined, undefined]);
});

test.each(['keys', 'a tap'])('a player over whom the farm has grown gets out by %s, and not back in', (by) => {
  const cells = gridOf('###', '###', '###', '...', '...');
  const s = by === 'keys' ? playerAt(1.5, 1.1, 's') : playerAt(1.5, 1.1);
  if (by === 'a tap') expect(walkTo(s, cells, { x: 1.5, z: 4.5 })).toBe(true);
  run(s, cells, 2);
  expect(s.pos.z).toBeGreaterThan(4.3);
  s.keys.clear();
  s.keys.add('w');
  run(s, cells, 2);
  expect(s.pos).toEqual(near(1.5, 3.3));
});

test('a tap from the bed walks from the bedside, and one without a way leaves the sleeper lying', () => {
  const cells = gridOf('..##', '..##', '....');
  const s = playerAt(0, 0);
  lie(s, { x: 3, z: 1.9, y: 0.8, out: { x: 1.5, z: 0.5 } });
  // The sleeper's position, (3, 1.1), is in a blocked cell, so the path has to start from `out`.
  expect([walkTo(s, cells, { x: 2.5, z: 0.5 }), s.st]).toEqual([false, 'lie']);
  walkTo(s, cells, { x: 3.5, z: 2.5 });
  run(s, cells, 3);
  expect(s).toMatchObject({ st: 'walk', path: [], pos: near(3.5, 2.5) });
});

test('a jump rises about 0.8 m and lands, and is refused in the air, seated and in water', () => {
  const cells = gridOf('.~');
  const s = playerAt(0.5, 0.5);
  jump(s);
  run(s, cells, 0.35);
  expect([s.st, s.jy]).toEqual(['jump', expect.closeTo(0.75, 0.6)]);
  jump(s);
  // An accepted second jump would still be in the air after these 0.4 s.
  run(s, cells, 0.4);
  expect([s.st, s.jy]).toEqual(['walk', 0]);

  sit(s, { x: 0.5, z: 0.5, ry: 0, y: 0.49, out: { x: 1.5, z: 0.5 } });
  jump(s);
  expect(s.jy).toBe(0);
  // Seated, the offer is to stand up even without triggers. It puts the player at `out`, here the
  // water cell.
  nearTrigger(s, [])?.act();
  run(s, cells, 0.5);
  jump(s);
  expect(s).toMatchObject({ st: 'swim', jy: 0, baseY: -0.95 });
});

test('a ride ignores input and offers nothing, and ends in the pool', () => {
  const cells = grid(16, 14);
  cells.set(3, 5, 11, 10, SWIM);
  const s = playerAt(12, 4, 'w');
  ride(s, new LineCurve3(new Vector3(12, 4, 4), new Vector3(8, 0, 8)));
  run(s, cells, 1.6);
  expect([s.st, s.pos, nearTrigger(s, [trigger(10, 6, 9, '', () => {})])]).toEqual(['ride', near(10, 6), null]);
  // With 'w' still held, the player would swim away from the splashdown point in the steps after
  // the ride's 3.2 s.
  s.keys.clear();
  run(s, cells, 1.7);
  expect([s.st, s.pos]).toEqual(['swim', { x: 8.4, z: 8.4 }]);
});

// 'short' is nearest, but its distance of 1 is not below its reach of 1. Of the others, 2 beats 3.
test('the nearest trigger within its own reach is offered', () => {
  const triggers = [
    trigger(3, 0, 4, 'far', () => {}),
    trigger(2, 0, 4, 'near', () => {}),
    trigger(1, 0, 1, 'short', () => {}),
  ];
  expect(nearTrigger(playerAt(0, 0), triggers)?.label()).toBe('near');
});
