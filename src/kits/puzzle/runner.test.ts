// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Stats } from '../../account/stats.ts';
import { initNative } from '../../base/native.ts';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import about from '../../games/sudoku/about.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeStorage } from '../../testing/storage.ts';
import { definePuzzle, fitBoard, panel } from './index.ts';
import { setPuzzleWorker } from './records.ts';

// The tests play rounds in this order: `begin` opens the day's puzzle, taps change it,
// `phone.wait` lets frames and saves happen, and a second `begin` reopens it from what `device`
// has kept.
initNative();
const phone = fakeStage();
const generate = vi.fn<() => { goal: number }>();
/**
 * Repeats the call that `layout` makes, so `tapTool` can find the buttons where the round has put
 * them.
 */
const fit = () => fitBoard(3, 3, { maxWidth: 560, maxCell: 64 });

/** The smallest puzzle: tap until the count reaches the goal. */
const game = definePuzzle<{ goal: number }, { goal: number; taps: number }, 'tap'>(about, {
  source: { kind: 'sudoku', generate },
  start: ({ goal }) => ({ goal, taps: 0 }),
  progress: ({ taps }) => ({ taps }),
  // Progress without a numeric `taps` is refused before the round is touched, as the kit's
  // contract demands.
  restore(round, { taps }) {
    if (typeof taps === 'number') round.taps = taps;
    return typeof taps === 'number';
  },
  isSolved: ({ taps, goal }) => taps === goal,
  complete: ({ taps }) => ({ sol: [taps] }),
  // At zero taps the first test fails and nothing changes. At 2 it returns true and leaves 1,
  // because the decrement yields the old value.
  undo: (round) => round.taps > 0 && round.taps-- > 0,
  // Null on an untouched board, so a hint asked for before the first tap is not counted.
  hint: ({ taps }) => (taps ? { hint: 'tap', text: '더 누르세요' } : null),
  hudNote: ({ taps, goal }) => `${taps}/${goal}`,
  layout: () => fit().tools,
  draw() {},
  down(round) {
    round.taps++;
    round.commit();
  },
});

let device: ReturnType<typeof fakeStorage>;
const begin = () => phone.start(game, { level: 'easy', opts: { mode: 'daily' } });
const tapBoard = () => phone.tap(E.W / 2, E.top + 20);
const tapTool = (id: 'undo' | 'hint') => phone.tap(fit().tools[id].x + 5, fit().tools[id].y + 5);

// The kit drops a worker after its first failure, so this one serves only the first test. The others use the page.
class WorkerWithoutPuzzles extends EventTarget {
  /**
   * Answers during the call itself with the request's id and no puzzle, which sends the kit to
   * making the puzzle on the page.
   */
  postMessage = ({ id }: { id: number }) => this.dispatchEvent(new MessageEvent('message', { data: { id } }));
  terminate() {}
}
setPuzzleWorker(() => new WorkerWithoutPuzzles() as unknown as Worker);

beforeEach(() => {
  device = fakeStorage();
  Stats.load('guest');
  // Every test starts with a goal of 3, also after one that has made `generate` throw.
  generate.mockReset().mockReturnValue({ goal: 3 });
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('when the worker replies without a puzzle, the page makes it', () => {
  begin();
  expect(game._s?.goal).toBe(3);
});

test('a move is the round’s first valid action, resuming is not', () => {
  begin();
  tapBoard();
  const onActed = vi.fn();
  // Set only after the first tap, so it counts nothing but what the resumed round reports. The
  // resumed board is checked for being solved on its first frame, by a path that skips `E.acted`.
  E.onActed = onActed;
  begin();
  phone.wait(0.1);
  expect([game._s?.taps, onActed.mock.calls.length]).toEqual([1, 0]);
  tapBoard();
  expect(onActed).toHaveBeenCalledOnce();
});

// The last two columns are the play time in the foreign save and the taps expected in the end.
// This round has played about 1 second, so a save at 9 seconds replaces its board and one at 0
// does not.
test.each([
  ['returns from the cache goes on with what a later page has saved', 'pageshow', 9, 2],
  ['is shown again goes on with what another tab saves at that moment', 'visibilitychange', 9, 2],
  ['is shown again keeps its board if that is the newer one', 'visibilitychange', 0, 1],
])('a puzzle that %s', (_, event, time, taps) => {
  vi.useFakeTimers();
  begin();
  phone.wait(1);
  tapBoard();
  pauseGame();
  const [[key, saved]] = [...device.kept].filter(([name]) => name.startsWith('qm.pzprog'));
  document.dispatchEvent(Object.assign(new Event(event, { bubbles: true }), { persisted: true }));
  // Written after the event has been dispatched, so a listener that read the storage at once would
  // still find the old progress.
  device.kept.set(key, JSON.stringify({ ...JSON.parse(saved), taps: 2, time }));
  vi.advanceTimersByTime(500);
  resumeGame();
  // Longer than the autosave interval of 3 seconds, so the storage then holds the board that is
  // really in play, not the one planted above.
  phone.wait(4);
  expect(JSON.parse(device.kept.get(key) ?? '').taps).toBe(taps);
});

test('when the page fails too, the round ends with a sentence and no record', () => {
  // Keeps the expected failure out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  generate.mockImplementation(() => {
    throw new Error('no puzzle');
  });
  begin();
  phone.wait(0.1);
  expect(phone.result).toMatchObject({ title: '문제를 만들지 못했어요', score: null, proof: undefined });
  // Neither the cache nor the progress may hold anything of a puzzle that was never made.
  expect([...device.kept.keys()]).toEqual([]);
});

// A number, an object without its field, and a well-formed puzzle with another goal. The last has
// the right shape, so a check of the shape alone would let it through.
test.each([5, {}, { goal: 4 }])('a cached puzzle damaged to %j is made again', (puzzle) => {
  const key = 'qm.pzcache.sudoku.easy';
  begin();
  device.kept.set(key, JSON.stringify({ ...JSON.parse(device.kept.get(key) ?? ''), puzzle }));
  begin();
  expect(game._s?.goal).toBe(3);
});

// The first hint finds no taps and is free. Two taps and an undo leave 1, and the second hint
// counts.
test('only a hint that says something costs time; the board, the clock and the hints are resumed', () => {
  begin();
  tapTool('hint');
  tapBoard();
  tapBoard();
  tapTool('undo');
  tapTool('hint');
  // Passes the autosave at 3 seconds. The saved time is therefore a little over 3, and with 30 for
  // the hint the clock resumes at 0:33.
  phone.wait(3.5);
  begin();
  expect(phone.hud).toMatchObject({ center: '0:33', right: '오늘의 문제 · 1/3 · 힌트 1' });
  expect(phone.hud.banner).toMatch(/^푸는 중이던/);
});

test('a double tap on the hint takes one, and leaves its explanation open; a later tap closes that', () => {
  begin();
  tapBoard();
  // Draws a frame first, because the panel shows only in what `draw` paints.
  const isExplained = () => {
    phone.frame();
    return phone.texts.includes('더 누르세요');
  };
  tapTool('hint');
  phone.wait(0.3);
  // The runner drops this press before it gets to closing the panel, so the count stays at 1 and
  // the text stays up.
  tapTool('hint');
  expect([game._s?.hints, isExplained()]).toEqual([1, true]);
  phone.wait(0.2);
  tapBoard();
  expect(isExplained()).toBe(false);
});

test('a restart empties the board, and keeps the clock and the hints for good', () => {
  begin();
  tapBoard();
  tapTool('hint');
  phone.wait(2.5);
  pauseGame();
  expect(game.isSaved?.()).toBe(true);
  game.restart?.();
  resumeGame();
  // The board is empty again, so undo has nothing to take back and must not revive the tap from
  // before the restart.
  tapTool('undo');
  // `restart` does not refresh the HUD itself; the next update does. The clock shows 2.5 seconds
  // plus 30 for the hint, cut to 0:32.
  phone.frame();
  const emptied = { center: '0:32', right: '오늘의 문제 · 0/3 · 힌트 1' };
  expect(phone.hud).toMatchObject(emptied);
  begin();
  expect(phone.hud).toMatchObject(emptied);
});

test('the hint panel leaves the hinted cell visible wherever it lies', () => {
  begin();
  // Moves a cell 40 pixels high down the playfield in steps of 20. Only its vertical extent
  // matters, since the panel is placed either wholly above or wholly below it.
  for (let y = E.top; y < E.bottom - 40; y += 20) {
    const box = panel(phone.context, '힌트', '아주 긴 설명 '.repeat(30), { avoid: { x: 0, y, w: 40, h: 40 } });
    expect(box.y >= y + 40 || box.y + box.h <= y, `cell at ${y}`).toBe(true);
  }
});

test('a solved puzzle takes no more input and leaves no progress', () => {
  begin();
  // The third tap solves the board, and the fourth comes before the result is shown.
  for (let i = 0; i < 4; i++) tapBoard();
  phone.wait(1.2);
  expect(phone.result?.proof?.sol).toEqual([3]);
  expect(device.kept.has('qm.pzprog.guest.sudoku.easy')).toBe(false);
});

test('a puzzle that another tab has solved meanwhile is practice', () => {
  begin();
  tapBoard();
  // Stands in for the other tab: the session learns in mid-round that its puzzle is done, so the
  // two taps that follow solve it without a score.
  game._s?.session.markDone();
  expect(game.isSaved?.()).toBe(false);
  tapBoard();
  tapBoard();
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ score: null, proof: undefined, note: '오늘의 문제는 이미 기록했어요' });
  expect(device.kept.has('qm.pzprog.guest.sudoku.easy')).toBe(false);
});

test('a board that was saved solved ends at once, with its saved time', () => {
  begin();
  // Saves a solved board directly, as it is left when its record could not be stored. The first
  // frame ends the round before adding to the clock, so the score is exactly (5 + 30) × 1000.
  game._s?.session.save({ taps: 3, time: 5, hints: 1 });
  begin();
  phone.wait(1.2);
  expect(phone.result?.score).toBe(35_000);
});
