import { beforeEach, expect, test, vi } from 'vitest';
import { Stats } from '../../account/stats.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeStorage } from '../../testing/storage.ts';
import { PEERS } from './board.ts';
import sudoku from './game.ts';

vi.stubGlobal('Path2D', class {});
const phone = fakeStage();
let device: ReturnType<typeof fakeStorage>;

const begin = () => phone.start(sudoku, { level: 'easy', opts: { mode: 'daily' } });
const keys = (...names: string[]) => names.forEach(phone.key);
beforeEach(() => {
  device = fakeStorage();
  Stats.load('guest');
  begin();
});

/** Walks to a cell by arrow keys, from the middle. */
function go(cell: number): void {
  sudoku._s.sel = -1;
  for (let i = 0; i < (cell - 40 + 81) % 9; i++) phone.key('ArrowRight');
  while (sudoku._s.sel !== cell) phone.key('ArrowDown');
}
const empty = () => [...sudoku._s.grid.keys()].filter((i) => !sudoku._s.grid[i]);

test('arrow keys go round the edges', () => {
  const ends = [
    [9, 'ArrowLeft', 17],
    [4, 'ArrowUp', 76],
    [-1, 'ArrowRight', 41],
  ] as const;
  for (const [from, key, to] of ends) {
    sudoku._s.sel = from;
    phone.key(key);
    expect(sudoku._s.sel).toBe(to);
  }
});

test('a digit takes the notes that it makes impossible; one step back brings all of them again', () => {
  const { notes, grid } = sudoku._s;
  const cell = empty().find((i) => PEERS[i].filter((peer) => !grid[peer]).length > 1) ?? -1;
  const [a, b] = PEERS[cell].filter((i) => !grid[i]);
  phone.key('n');
  for (const i of [a, b, cell]) {
    go(i);
    keys('5', '6', '4', '4');
  }
  expect([notes[a], notes[b], notes[cell]]).toEqual([96, 96, 96]);
  keys('m', '5');
  expect([grid[cell], notes[a], notes[b], notes[cell]]).toEqual([5, 64, 64, 0]);
  phone.key('z');
  expect([grid[cell], notes[a], notes[b], notes[cell]]).toEqual([0, 96, 96, 96]);

  keys('5', '5');
  expect(grid[cell]).toBe(0);
  phone.key('z');
  expect(grid[cell]).toBe(5);
  phone.key('Backspace');
  expect(grid[cell]).toBe(0);
});

test('a given digit stays, and the player hears it', () => {
  const wrong = vi.spyOn(E.sfx, 'wrong');
  const { grid, undo } = sudoku._s;
  const before = [...grid];
  go(grid.findIndex(Boolean));
  keys('1', '2', '0');
  expect([grid, undo.length, wrong.mock.calls.length]).toEqual([before, 0, 2]);
});

test('every hint costs thirty seconds and says why; the next press on its words only closes it', () => {
  phone.key('h');
  phone.frame();
  const { hint, sel, solution } = sudoku._s;
  expect(phone.texts).toContain('힌트');
  expect(phone.hud).toMatchObject({ center: '0:30', right: '오늘의 문제 · 힌트 1' });
  const { x = 0, y = 0 } = hint?.panel ?? {};
  phone.tap(x + 5, y + 5);
  phone.frame();
  expect([phone.texts.includes('닫기 ✕'), sudoku._s.sel]).toEqual([false, sel]);
  phone.key('h');
  phone.frame();
  expect([phone.hud.center, sudoku._s.sel]).toEqual(['1:00', sel]);
  phone.key(String(solution[sel]));
  expect(sudoku._s.hint).toBeNull();
});

/** Solves all but the last cell, and answers that one. */
function almost(): number {
  const [last, ...rest] = empty();
  for (const i of rest) {
    go(i);
    phone.key(String(sudoku._s.solution[i]));
  }
  go(last);
  return last;
}

test('the last right digit ends the round, a wrong one does not', () => {
  const { solution } = sudoku._s;
  const last = almost();
  phone.key(String((solution[last] % 9) + 1));
  phone.wait(2);
  expect([phone.result, sudoku._s.over]).toEqual([null, false]);
  phone.key(String(solution[last]));
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ title: '완성!', proof: { sol: solution } });
});

test('a puzzle goes on where it was left, and ends at once if it was solved by then', () => {
  const last = almost();
  phone.wait(5);
  phone.key(String(sudoku._s.solution[last]));
  const { time } = sudoku._s;
  begin();
  expect(phone.hud.banner).toMatch(/^푸는 중이던/);
  expect(sudoku._s.time).toBeCloseTo(time, 1);
  phone.wait(1.2);
  expect(phone.result?.score).toBeCloseTo(time * 1000, -2);
});

test('progress that does not fit the puzzle is none', () => {
  const key = 'qm.pzprog.guest.sudoku.easy';
  go(empty()[0]);
  phone.key('1');
  const kept = JSON.parse(device.kept.get(key) ?? '');
  const given = sudoku._s.given.indexOf(true);
  for (const change of [{ grid: kept.grid.with(given, 0) }, { grid: [] }, { time: null }]) {
    device.kept.set(key, JSON.stringify({ ...kept, ...change }));
    begin();
    expect(sudoku._s.grid.filter(Boolean)).toHaveLength(sudoku._s.given.filter(Boolean).length);
  }
});
