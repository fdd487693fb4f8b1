/*
 * Plays the real game on a fake stage with fake storage: the tests press keys, tap and let time
 * pass, then compare the round, the painted texts or the result. A fresh daily puzzle is begun
 * before each test, so cells are looked up in the current grid and never fixed in advance. Calling
 * `begin` again within a test keeps the storage and so exercises resuming.
 */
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
/**
 * Reads the current round afresh, since `begin` may have replaced the one a test held before.
 */
function round() {
  if (!sudoku._s) throw new Error('the puzzle has not arrived');
  return sudoku._s;
}
beforeEach(() => {
  // New storage has to be in place before `begin`, or the progress of the previous test would be
  // resumed.
  device = fakeStorage();
  Stats.load('guest');
  begin();
});

/** Walks to a cell by arrow keys, from the middle. */
function go(cell: number): void {
  // Without a selection the first arrow starts from cell 40. For cell 0, (0 - 40 + 81) % 9 = 5
  // steps right wrap from column 4 to column 0; then at most nine steps down reach the row. Cell
  // 40 itself takes a full turn down.
  round().sel = -1;
  for (let i = 0; i < (cell - 40 + 81) % 9; i++) phone.key('ArrowRight');
  while (round().sel !== cell) phone.key('ArrowDown');
}
const empty = () => [...round().grid.keys()].filter((i) => !round().grid[i]);

test('arrow keys go round the edges', () => {
  const ends = [
    [9, 'ArrowLeft', 17],
    [4, 'ArrowUp', 76],
    [-1, 'ArrowRight', 41],
  ] as const;
  for (const [from, key, to] of ends) {
    round().sel = from;
    phone.key(key);
    expect(round().sel).toBe(to);
  }
});

test('a digit takes the notes that it makes impossible; one step back brings all of them again', () => {
  const { notes, grid } = round();
  // Two empty peers are needed to show that one digit clears notes in several cells.
  const cell = empty().find((i) => PEERS[i].filter((peer) => !grid[peer]).length > 1) ?? -1;
  const [a, b] = PEERS[cell].filter((i) => !grid[i]);
  phone.key('n');
  for (const i of [a, b, cell]) {
    go(i);
    // The second 4 takes back the first, leaving bits 5 and 6: 32 + 64 = 96.
    keys('5', '6', '4', '4');
  }
  expect([notes[a], notes[b], notes[cell]]).toEqual([96, 96, 96]);
  // Leaves memo mode, so the 5 is written as a digit: both peers drop from 96 to 64, and the cell
  // loses its own notes.
  keys('m', '5');
  expect([grid[cell], notes[a], notes[b], notes[cell]]).toEqual([5, 64, 64, 0]);
  phone.key('z');
  expect([grid[cell], notes[a], notes[b], notes[cell]]).toEqual([0, 96, 96, 96]);

  // Repeating a digit empties the cell as an edit of its own, so one step back returns the 5.
  keys('5', '5');
  expect(grid[cell]).toBe(0);
  phone.key('z');
  expect(grid[cell]).toBe(5);
  phone.key('Backspace');
  expect(grid[cell]).toBe(0);
});

test('a given digit stays, and the player hears it', () => {
  const wrong = vi.spyOn(E.sfx, 'wrong');
  const { grid, undo } = round();
  const before = [...grid];
  go(grid.findIndex(Boolean));
  // The 1 and the 2 are refused aloud; 0 erases, which does nothing to a given cell and stays
  // silent. Hence two sounds and no undo entry.
  keys('1', '2', '0');
  expect([grid, undo.length, wrong.mock.calls.length]).toEqual([before, 0, 2]);
});

test('every hint costs thirty seconds and says why; the next press on its words only closes it', () => {
  phone.key('h');
  phone.frame();
  const { sel, solution } = round();
  expect(phone.texts).toContain('힌트');
  expect(phone.hud).toMatchObject({ center: '0:30', right: '오늘의 문제 · 힌트 1' });
  phone.tap(20, E.bottom - 80); // inside the panel, over the button of the digit 1
  phone.frame();
  expect([phone.texts.includes('닫기 ✕'), round().grid[sel]]).toEqual([false, 0]);
  phone.key('h');
  phone.frame();
  expect([phone.hud.center, round().sel]).toEqual(['1:00', sel]);
  phone.key(String(solution[sel]));
  expect(round().hint).toBeNull();
});

/** Solves all but the last cell, and returns that one. */
function almost(): number {
  const [last, ...rest] = empty();
  for (const i of rest) {
    go(i);
    phone.key(String(round().solution[i]));
  }
  go(last);
  return last;
}

test('the last right digit ends the round, a wrong one does not', () => {
  const { solution } = round();
  const last = almost();
  // Picks another valid digit: 4 becomes 5, and 9 wraps to 1.
  phone.key(String((solution[last] % 9) + 1));
  phone.wait(2);
  expect([phone.result, round().over]).toEqual([null, false]);
  phone.key(String(solution[last]));
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ title: '완성!', proof: { sol: solution } });
});

test('digits and notes are resumed', () => {
  const [first, second] = empty();
  go(first);
  // The digit goes in before memo mode is switched on, so the 2 that follows becomes a note.
  keys('1', 'n');
  go(second);
  phone.key('2');
  begin();
  expect([round().grid[first], round().notes[second]]).toEqual([1, 1 << 2]);
});

test('progress that does not fit the puzzle is none', () => {
  const key = 'qm.pzprog.guest.sudoku.easy';
  go(empty()[0]);
  phone.key('1');
  const kept = JSON.parse(device.kept.get(key) ?? '');
  const given = round().given.indexOf(true);
  // Each change is applied to the intact copy, so one defect at a time must be enough to discard
  // the progress, including the entered 1.
  for (const change of [{ grid: kept.grid.with(given, 0) }, { grid: [] }, { time: null }]) {
    device.kept.set(key, JSON.stringify({ ...kept, ...change }));
    begin();
    expect(round().grid.filter(Boolean)).toHaveLength(round().given.filter(Boolean).length);
  }
});
