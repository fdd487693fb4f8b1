/*
 * Plays the daily circuit puzzle through a simulated phone and checks the round after each
 * gesture. Presses aim at tile centres. A test that keeps `m` or `lock` across gestures relies on
 * the game changing them in place.
 */
import { expect, test } from 'vitest';
import { centerOf } from '../../testing/hands.ts';
import { dailyPuzzle } from '../../testing/puzzle.ts';
import circuit from './game.ts';
import { tileBox } from './picture.ts';
import { swingOf } from './round.ts';
import { rot, turnsTo } from './rules.ts';

const { phone, round, reopen } = dailyPuzzle(circuit, 'easy');
const at = (tile: number) => centerOf(tileBox(tile));
/**
 * A press of 0.35 seconds must still turn and one of 0.4 must already lock, so the limit lies
 * between the two.
 */
function hold(tile: number, seconds: number): void {
  phone.press(...at(tile));
  phone.wait(seconds);
  phone.release(...at(tile));
}

test('a short press turns a tile, a long one locks it against taps but not against undo', () => {
  const { m, lock, puzzle } = round();
  hold(0, 0.35);
  hold(0, 1);
  phone.tap(...at(0));
  expect([m[0], [...lock], phone.hud.banner]).toEqual([
    rot(puzzle.masks[0]),
    [0],
    '잠근 칸이에요 (길게 누르면 풀려요)',
  ]);
  phone.key('z');
  expect([m[0], round().turns]).toEqual([puzzle.masks[0], 0]);
});

test('a press that has slipped away neither turns nor locks, even when it comes back', () => {
  phone.press(...at(0));
  phone.move(...at(1));
  phone.move(...at(0));
  phone.wait(0.5);
  phone.release(...at(0));
  expect([round().turns, round().lock.size]).toEqual([0, 0]);
});

test('a hint unlocks its tile', () => {
  for (const tile of round().m.keys()) round().lock.add(tile);
  phone.key('h');
  expect([...round().m.keys()].filter((tile) => !round().lock.has(tile))).toEqual([round().hint?.i]);
});

test('turns and locks are resumed, unless a tile has another shape', () => {
  phone.tap(...at(0));
  hold(3, 0.4);
  const { m, puzzle } = round();
  reopen();
  expect(round()).toMatchObject({ m, turns: 1, lock: new Set([3]) });
  // Tile 0 is a corner with at most two lines, so 15 can't be a turn of it. The whole save is then
  // dropped, not just this tile.
  round().session.save({ m: m.with(0, 15), turns: 1 });
  reopen();
  expect(round()).toMatchObject({ m: puzzle.masks, turns: 0 });
});

test('the last tile is seen to turn, and the result holds the turns against the fewest', () => {
  const { masks, solution, par } = round().puzzle;
  // Lists a tile once per clockwise turn it needs: mask 1 with solution 4 is two turns away, so
  // its index appears twice.
  const taps = masks.flatMap((m, tile) => Array<number>(turnsTo(m, solution[tile])).fill(tile));
  for (const tile of taps) phone.tap(...at(tile));
  const last = taps[taps.length - 1];
  // The round is over at once, while the drawn tile still trails by at least a quarter turn.
  expect([round().over, swingOf(round(), last) <= -90]).toEqual([true, true]);
  phone.wait(1.2);
  expect(swingOf(round(), last)).toBe(0);
  expect(phone.result?.proof?.sol).toEqual(solution);
  expect(phone.result?.stats).toContainEqual(['회전', `${par}번 (최소 ${par}번)`]);
});
