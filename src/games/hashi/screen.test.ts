import { expect, test, vi } from 'vitest';
import { dailyPuzzle } from '../../testing/puzzle.ts';
import hashi from './game.ts';
import { pos } from './picture.ts';

// 2 . 3 . 1    The islands are numbered in reading order.
// . . . . .
// 1 . . . 1    The way from island 3 to 4 crosses that from 1 to 5.
// . . . . .
// . . 2 . 2
vi.mock('./make.ts', async (original) => {
  const { parseBoard } = await original<typeof import('./make.ts')>();
  const board = parseBoard(5, 5, '0,0,2;2,0,3;4,0,1;0,2,1;4,2,1;2,4,2;4,4,2');
  return { generate: () => ({ ...board, solution: [1, 1, 1, 1, 0, 0, 1, 1] }) };
});

const { phone, round, reopen } = dailyPuzzle(hashi, 'easy');
const at = (island: number) => pos(round().puzzle.islands[island]);
const tap = (...islands: number[]) => {
  for (const island of islands) phone.tap(...at(island));
};
/** Drags between pairs of islands: "01 12" goes from 0 to 1, then from 1 to 2. */
function join(pairs: string): void {
  for (const [a, b] of pairs.split(' ')) phone.drag(at(Number(a)), at(Number(b)));
}

test('two taps or a drag add a bridge, a third bridge removes all, and a press on a bridge removes one', () => {
  const counts = [
    () => tap(0, 1),
    () => join('10'),
    () => phone.tap(...pos({ x: 1, y: 0 })),
    () => join('01'),
    () => tap(1, 0),
  ].map((act) => {
    act();
    return round().cur[0];
  });
  expect(counts).toEqual([1, 2, 1, 2, 0]);
});

test('a tap on an island that is no neighbour selects it, and a drag into open water clears the selection', () => {
  tap(0, 5);
  expect(round().sel).toBe(5);
  phone.drag(at(5), pos({ x: 0, y: 4 }));
  expect(round()).toMatchObject({ sel: -1, undo: [] });
});

test('a crossing bridge is refused with a reason', () => {
  join('15 34');
  expect([round().undo.length, phone.hud.banner]).toEqual([1, '다른 다리와 엇갈려서 놓을 수 없어요']);
});

test('met numbers are not enough while the islands form several groups', () => {
  join('01 01 12 34 56 56');
  expect([round().over, phone.hud.banner]).toEqual([false, '숫자는 다 맞았지만 섬들이 하나로 이어지지 않았어요']);
});

test('removing a surplus bridge can solve a resumed puzzle', () => {
  join('01 01 03 12 15 64 65');
  reopen();
  phone.tap(...pos({ x: 1, y: 0 }));
  phone.wait(1.2);
  expect(phone.result?.proof?.sol).toEqual(round().puzzle.solution);
});
