/*
 * Checks what a puzzle session stores, and when a finished puzzle counts as a record or as
 * practice. A stub game takes a session on `init`, and the tests call `save`, `finish` and
 * `makePuzzle` on it directly, without a runner or a board. `open` replaces the shared `sess`, so
 * a test that needs an earlier round keeps its session in a variable. The storage lasts through a
 * test, which lets one test play several rounds, players and days on the same device.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Stats } from '../../account/stats.ts';
import type { LoadedGame } from '../../engine/game.ts';
import about from '../../games/sudoku/about.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeStorage } from '../../testing/storage.ts';
import { finish, hud, makePuzzle, type PuzzleSession, session } from './index.ts';
import { setPuzzleRecords } from './records.ts';
import { pzDateOk } from './seeds.ts';

/**
 * Noon in Korean time, so 12 hours later is the first instant of the next puzzle day.
 */
const NOON = Date.parse('2026-10-27T12:00+09:00');
const HOUR = 3_600_000;
const phone = fakeStage();
const bound = vi.fn();
const queue = vi.fn();
setPuzzleRecords({ begin: bound, queue });

let device: ReturnType<typeof fakeStorage>;
beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
  // Also drops the return values that a test gave to `queue`, which is installed only once for the
  // whole file.
  vi.resetAllMocks();
  device = fakeStorage();
  Stats.load('guest');
});
afterEach(() => vi.useRealTimers());

let sess: PuzzleSession;
const game: LoadedGame = {
  ...about,
  init() {
    sess = session('sudoku');
  },
  // The HUD adds the hints to the clock: 95.4 + 2 × 30 = 155.4 seconds, shown as 2:35.
  update: () => hud(sess, 95.4, 2),
  draw() {},
};
/** Opens a round and returns its session. */
function open(mode = 'daily'): PuzzleSession {
  phone.start(game, { level: 'easy', opts: { mode } });
  return sess;
}
/**
 * The default is looked up at each call, so it is the session opened last. The result is read
 * after a wait because it does not appear at once.
 */
const solve = (s = sess) => {
  finish(s, { time: 95.4, hints: 2, sol: [1, 2], stats: [['난이도', '쉬움']] });
  phone.wait(1.2);
  return phone.result;
};
/**
 * Gives null for a key that is not stored.
 */
const stored = (key: string) => JSON.parse(device.kept.get(key) ?? 'null');

// The score is 155,400 ms with the hints included, while the time in the stats is the 1:35 really
// played. A guest's record never reaches the queue.
test('a guest solves the day’s puzzle once; for another player it is still open', () => {
  const first = open();
  expect(phone.hud).toMatchObject({ center: '2:35', right: '오늘의 문제 · 힌트 2' });
  first.save({ grid: [1] });
  expect(solve()).toMatchObject({
    score: 155_400,
    title: '완성!',
    proof: { date: '2026-10-27', sol: [1, 2], v: 1 },
    rec: undefined,
    stats: [
      ['시간', '1:35'],
      ['힌트', '2번 (+60초)'],
      ['난이도', '쉬움'],
    ],
  });
  expect([queue.mock.calls.length, stored('qm.pzprog.guest.sudoku.easy')]).toEqual([0, null]);

  // The same puzzle can be played again, but now as practice, whose saves are not kept.
  expect(open()).toMatchObject({ ranked: false, label: '오늘의 문제 · 연습', seed: first.seed });
  sess.save({ grid: [1] });
  expect([sess.load(), solve()?.title]).toEqual([null, '완성! · 연습']);
  expect(phone.result).toMatchObject({ score: null, proof: undefined });
  expect([phone.result?.stats[2], phone.result?.note]).toEqual([['난이도', '쉬움'], '오늘의 문제는 이미 기록했어요']);

  // The mark that a puzzle is solved belongs to one player, so another account on this device
  // still finds it open.
  Stats.load('uabcdef');
  expect(open().ranked).toBe(true);
  Stats.load('guest');
  vi.setSystemTime(NOON + 12 * HOUR);
  expect(open()).toMatchObject({ ranked: true, date: '2026-10-28' });
});

test('a member’s record is kept before anything else; without room for it the puzzle stays open', () => {
  Stats.load('uabcdef');
  open().save({ grid: [1] });
  expect(bound).toHaveBeenCalledWith(sess);
  // Null means that the record could not be stored. The score is still shown, but the progress
  // must survive so that the player can finish again later.
  queue.mockReturnValue(null);
  expect(solve()).toMatchObject({ score: 155_400, proof: { sol: [1, 2] }, rec: undefined });
  expect(phone.result?.note).toContain('저장 공간이 부족해요');

  expect(open().load()).toMatchObject({ grid: [1] });
  const rec = { rid: 'r', at: 1 };
  // Looks at the storage from inside the call: the progress must still be there while the record
  // is being queued. Cleared earlier, it would be lost if queueing failed.
  queue.mockImplementation(() => {
    expect(sess.load()).toMatchObject({ grid: [1] });
    return rec;
  });
  expect(solve()?.rec).toEqual(rec);
  expect(queue).toHaveBeenLastCalledWith(sess, 155_400, { date: '2026-10-27', sol: [1, 2], v: 1 });
  expect([open().already, stored('qm.pzprog.uabcdef.sudoku.easy')]).toEqual([true, null]);
});

test('practice leaves nothing on the device', () => {
  open('random').save({ grid: [1] });
  makePuzzle(sess, 'sudoku', (seed) => ({ seed }), vi.fn());
  expect(solve()?.note).toBe('연습은 기록하지 않아요');
  expect([...device.kept.keys()]).toEqual([]);
});

describe('midnight', () => {
  test('brings a new puzzle; the old one can be finished, and touches nothing of the new day', () => {
    const old = open();
    old.save({ grid: [1] });
    vi.setSystemTime(NOON + 12 * HOUR);
    expect(open()).toMatchObject({ date: '2026-10-28' });
    expect([sess.load(), sess.seed === old.seed]).toEqual([null, false]);
    sess.save({ grid: [2] });
    // Both days share one storage key, so a late save from the old round must not overwrite the
    // new day's board.
    old.save({ grid: [1, 1] });
    expect(sess.load()).toMatchObject({ grid: [2] });

    // Finished at midnight with 155 seconds recorded, so it was begun before its day ended and
    // still counts.
    expect(solve(old)).toMatchObject({ score: 155_400, proof: { date: '2026-10-27' } });
    expect(open().load()).toMatchObject({ grid: [2] });
    solve();
    // Marking the old puzzle as done again must not displace the mark of the new one.
    old.markDone();
    expect(open().already).toBe(true);
  });

  test('an old puzzle that was left for hours ends as practice', () => {
    const old = open();
    // Two in the morning. Less the recorded 155 seconds, the start seems to lie after one o'clock,
    // where the allowance for pauses ends.
    vi.setSystemTime(NOON + 14 * HOUR);
    expect(solve(old)?.note).toBe('날짜가 지난 문제라 연습으로 마무리했어요');
    expect(queue).not.toHaveBeenCalled();
  });

  // At 01:30, 50 minutes of play give a start at 00:40, within the hour's allowance, but 10
  // minutes give 01:20, which is too late. In the last row the start would pass, and the limit of
  // two days refuses it.
  test.each([
    ['in the first minutes, with twenty hints', '2026-10-27T00:04', 604_000, true],
    ['in the last second', '2026-10-27T23:59:59', 1000, true],
    ['begun before midnight', '2026-10-28T01:30', 3_000_000, true],
    ['begun the next day', '2026-10-28T01:30', 600_000, false],
    ['before its day', '2026-10-26T23:59', 1000, false],
    ['after days of play', '2026-10-30T00:00', 90 * HOUR, false],
  ])('a puzzle finished %s', (_, at, ms, ok) => {
    expect(pzDateOk('2026-10-27', Date.parse(`${at}+09:00`), ms)).toBe(ok);
  });
});

test('the day’s puzzle is made once a device, and never handed to a later round', () => {
  const make = vi.fn((seed: number) => ({ seed }));
  const ready = vi.fn();
  makePuzzle(open(), 'sudoku', make, ready);
  makePuzzle(open(), 'sudoku', make, ready);
  expect([make.mock.calls.length, ready.mock.calls]).toEqual([1, [[{ seed: sess.seed }], [{ seed: sess.seed }]]]);

  // An entry with another id counts as a different puzzle, so it is made again and replaced.
  device.kept.set('qm.pzcache.sudoku.easy', JSON.stringify({ ...stored('qm.pzcache.sudoku.easy'), pid: 1 }));
  makePuzzle(sess, 'sudoku', make, ready);
  expect([make.mock.calls.length, stored('qm.pzcache.sudoku.easy').pid]).toEqual([2, sess.pid]);

  const left = sess;
  makePuzzle(open('random'), 'sudoku', make, ready);
  // Without the cache the puzzle would have to be made anew, and even then the round that was left
  // must not receive it.
  device.kept.clear();
  ready.mockClear();
  makePuzzle(left, 'sudoku', make, ready);
  expect(ready).not.toHaveBeenCalled();
});
