/*
 * Checks what an online match sends and accepts: the half turn for team 1, the hiding of enemies,
 * and the handling of malformed or early input. Each test builds a fresh match, changes units
 * directly, then either runs fixed steps of the real rules or calls one rule, and compares the
 * messages or the state.
 */
import { expect, test } from 'vitest';
import { patch } from '../../base/util.ts';
import { applyInput, eventsFor, newOnline, setInput, snapshot } from './messages.ts';
import { damage, fire, special } from './rules.ts';
import { step } from './step.ts';

/** A match of six people. Seat 0 (team 0) and seat 3 (team 1) are squirrels, seat 5 is a rabbit. */
function match() {
  const g = newOnline([]);
  // A person's unit without held input stands still, so only what a test sets in motion changes.
  // Without cooldown, it can fire at once.
  for (const unit of g.units) patch(unit, { ai: false, cd: 0 });
  const run = (steps: number) => {
    for (let i = 0; i < steps; i++) step(g, 0.02, (unit, dt) => applyInput(g, unit, dt));
  };
  return { g, run, units: g.units };
}

test('team 1 steers, aims and sees the field turned by half a turn', () => {
  const { g, run, units } = match();
  patch(g, { zone: [10.04, 20.06] });
  patch(units[4], { x: 280, y: 500, charge: 0.5 });
  setInput(g, units[3], { x: 0, y: -1, f: 2, a: 0 });
  run(1);
  // Up in team 1's view is down on the real field: 58 + 150 × 0.02 = 61. The aim of 0 becomes π.
  expect([units[3].x, units[3].y, units[3].ang]).toEqual([390, 61, Math.PI]);

  const [ours, theirs] = [snapshot(g, 1), snapshot(g, 0)];
  // A point (x, y) turns into (560 - x, 1000 - y). The vertical velocity rounds to -0, which the
  // matcher tells apart from 0.
  expect(ours).toMatchObject({ z: [20.1, 10], o: 0, c: [1, 0], sh: [[1, 0, 0, 180, 939, 520, -0]] });
  expect(theirs).toMatchObject({ z: [10, 20.1], o: 1, c: [0, 1], sh: [[1, 0, 1, 380, 61, -520, 0]] });
  expect([ours.u[3], ours.u[4][5], theirs.u[4][5]]).toEqual([[3, 170, 939, 140, 0, 0], 0.5, 0]);
});

test('events are turned for team 1, and keep their seats', () => {
  const { g, units } = match();
  patch(units[5], { x: 170, y: 400, charge: 1 });
  units[0].hp = 30;
  special(g, units[5], { ang: Math.PI / 2 });
  expect(eventsFor(g.ev, 0)).toEqual(g.ev);
  // The hit reports the full 38, though only 30 hp were left. Entries that hold just seats pass
  // through unchanged.
  expect(eventsFor(g.ev, 1)).toEqual([
    ['b', 390, 600, 390, -20, 0.28, 0],
    ['h', 0, 5, 38],
    ['r', 390, 58, 0.5, 40, '#BFEFFF'],
    ['k', 0, 5],
    ['s', 5],
  ]);
});

test('a snapshot leaves out hidden and resting enemies, but not their shots', () => {
  const { g, units } = match();
  patch(units[3], { x: 40, y: 530 });
  fire(g, units[3], { ang: 0 });
  units[3].shotT = 1;
  damage(g, units[4], 999);
  const { u, sh } = snapshot(g, 0);
  // Team 1 still gets all six entries, since its own units are listed even when hidden or resting.
  expect([u.map(([seat]) => seat), sh.length, snapshot(g, 1).u.length]).toEqual([[0, 1, 2, 5], 1, 6]);
});

test('the last moment of a rest is still reported as a rest', () => {
  const { g, units } = match();
  units[0].dead = 0.04;
  expect(snapshot(g, 0).u[0][4]).toBe(0.1);
});

// Only a numeric `x` makes a message steer, so the text '1' also voids its `y`. The huge values
// are clamped to a diagonal and scaled to length 1, hence 150 × 0.02 = 3.
test.each([
  [{ x: 0, y: 0, f: 0, a: 1 }, false, 0],
  [{ x: Number.NaN, y: 'up', f: 3, a: {} }, false, 0],
  [{ x: '1', y: -1 }, false, 0],
  [{ x: 1e9, y: -1e9 }, true, 3],
  [{ sp: 1, sa: 'left' }, true, 0],
])('the input %j is an action: %s, and moves the unit by %i', (message, acts, moved) => {
  const { g, run, units } = match();
  expect(setInput(g, units[0], message)).toBe(acts);
  run(1);
  expect(Math.hypot(units[0].x - 170, units[0].y - 942)).toBeCloseTo(moved);
  expect(g.shots).toEqual([]);
});

// A tap is retried for 0.15 s, which outlasts the first cooldown but not the second.
test.each([
  [0.1, 1],
  [0.2, 0],
])('a tap with %f s of cooldown left fires %i shots', (cd, shots) => {
  const { g, run, units } = match();
  units[0].cd = cd;
  setInput(g, units[0], { tap: 1 });
  run(50);
  // `sid` is compared because `g.shots` may no longer hold a shot after this full second.
  expect(g.sid).toBe(shots);
});
