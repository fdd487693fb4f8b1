/*
 * Tests FreeCell from the deal to the win, partly through the rules alone and partly by taps,
 * drags and keys on a fake stage. Most tests lay out a small position, act on it, let time pass
 * for automatic play, and read the piles, the move count or the banner. The solver and the replay
 * tool supply and check whole solutions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clears, dealtColumns, locate } from '../../../tools/freecell/replay.ts';
import { solve } from '../../../tools/freecell/solver.ts';
import { solitairePlayer, texts } from '../../testing/cards.ts';
import { fakeStage } from '../../testing/stage.ts';
import { HARD_DEALS } from './deals.ts';
import freecell from './game.ts';
import { bestMove, LAST_DEAL } from './rules.ts';

const phone = fakeStage();
/**
 * The table is passed as a function because `init` makes a new one at each start; a stored table
 * would be out of date.
 */
const { pile, read, lay, at, tap, drag } = solitairePlayer(phone, () => freecell._T);

/** Every column holds a card that nothing in these tests fits on. */
const FILLED = Object.fromEntries(Array.from({ length: 8 }, (_, i) => [`t${i}`, 'C13']));
const CELLS_TAKEN = { c0: 'H13', c1: 'H13', c2: 'H13', c3: 'H13' };

beforeEach(() => phone.start(freecell, { level: 'easy' }));
// Otherwise a fixed `Math.random` would also decide the deals of later tests.
afterEach(() => void vi.restoreAllMocks());

test('a number gives its deal', () => {
  const columns = dealtColumns(1);
  expect(texts(columns.map(([first]) => first))).toBe('D11 D2 H9 C11 D5 H7 C7 H5');
  expect(texts(columns[0])).toBe('D11 D13 S2 C4 S3 D6 S6');
});

test('the easy level draws again instead of dealing the unsolvable number', () => {
  // 11_981.5 falls in the middle of the share that gives 11_982, so rounding cannot turn it into a
  // neighbour. The second draw, 0, gives deal 1.
  vi.spyOn(Math, 'random')
    .mockReturnValueOnce(11_981.5 / LAST_DEAL)
    .mockReturnValueOnce(0);
  freecell.init();
  expect([phone.hud.right, read('t0'), freecell.kind('cell').length]).toEqual(['#1', 'D11 D13 S2 C4 S3 D6 S6', 4]);
});

test('the list of hard deals is whole, and the replay that vouches for it refuses a wrong solution', () => {
  // A repeated number counts once and one out of range is dropped, so either of them in the place
  // of a proper deal makes the size too small.
  expect(new Set(HARD_DEALS.filter((num) => num >= 1 && num <= LAST_DEAL)).size).toBe(1292);
  const [num] = HARD_DEALS;
  const moves = solve(dealtColumns(num), 3, 60_000) ?? [];
  // The same moves must fail with one cell, and also without their first move.
  expect([clears(num, 3, moves), clears(num, 1, moves), clears(num, 3, moves.slice(1))]).toEqual([true, false, false]);
});

test('a hard deal is played to its end by dragging', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  phone.start(freecell, { level: 'hard' });
  const moves = solve(dealtColumns(HARD_DEALS[0]), 3, 60_000) ?? [];
  for (const move of moves) {
    // Automatic play has to come to rest before the next drag, or the cards could move between
    // finding the piles and dropping. Its moves are not counted, so the total at the end is the
    // length of the solution.
    while (freecell.safeAuto()) phone.frame(0.05);
    const found = locate(freecell._T.piles, move);
    if (found) drag(found.from.id, found.to.id, found.idx);
  }
  phone.wait(8);
  expect(freecell.kind('cell')).toHaveLength(3);
  expect(phone.result?.stats.slice(1)).toEqual([
    ['이동', `${moves.length}번`],
    ['게임', `#${HARD_DEALS[0]}`],
  ]);
});

// Free cells plus one, doubled for each empty column that is not the destination: 4 + 1 = 5, 5 × 4
// = 20, and 5 × 2 = 10 into one of the two.
test.each([
  ['four cells', FILLED, 't0', 5],
  ['no cell', { ...FILLED, ...CELLS_TAKEN }, 't0', 1],
  ['four cells and two empty columns', { ...FILLED, t6: '', t7: '' }, 't0', 20],
  ['the same, into one of those columns', { ...FILLED, t6: '', t7: '' }, 't7', 10],
])('capacity with %s', (_, piles, to, most) => {
  lay(piles);
  expect(freecell.maxMove(pile(to))).toBe(most);
});

test.each([
  ['to a foundation before a column', { t0: 'S5', f2: 'S4', t1: 'H6' }, 't0', 'f2'],
  ['onto a card before a cell', { t0: 'S5', t4: 'H6' }, 't0', 't4'],
  ['to a cell before an empty column', { t0: 'D9 S5', c0: 'H13' }, 't0', 'c1'],
  ['from a cell to an empty column, not to another cell', { c0: 'S5', t0: 'D9' }, 'c0', 't1'],
  ['nowhere when it is a whole column and the cells are taken', { ...CELLS_TAKEN, t0: 'S5' }, 't0', 't0'],
  ['nowhere from a foundation', { f0: 'S5', t0: 'H6' }, 'f0', 'f0'],
])('a tap sends a card %s', (_, piles, from, to) => {
  lay(piles);
  tap(from);
  expect(read(to)).toMatch(/S5$/);
});

test('a run that is too long stays, and the banner names the limit', () => {
  // One free cell and no empty column let 1 + 1 = 2 cards move, one fewer than the run. S9 would
  // fit on D10, so only its length stops it.
  lay({ ...FILLED, ...CELLS_TAKEN, c0: '', t0: 'S9 H8 S7', t1: 'D10' });
  tap('t0', 0);
  expect(phone.hud.banner).toBe('지금은 2장까지만 한 번에 옮길 수 있어요');
  drag('t0', 't1', 0);
  expect([phone.hud.banner, read('t1'), freecell._s.moves]).toEqual([
    '빈칸이 부족해서 2장까지만 옮길 수 있어요',
    'D10',
    0,
  ]);
});

// A black two may still need a red three to lie on. C2 is in no pile here, so what holds H3 back
// is the height of the clubs foundation.
test.each([
  ['a two, whatever else is up', { f0: 'H1', t0: 'H2' }, ''],
  ['not a red three while a black two is in play', { f0: 'H1 H2', f1: 'S1 S2', f2: 'C1', t0: 'H3' }, 'H3'],
  ['a red three once both black twos are up', { f0: 'H1 H2', f1: 'S1 S2', f2: 'C1 C2', t0: 'H3' }, ''],
])('automatic play takes %s', (_, piles, left) => {
  lay(piles);
  phone.wait(1);
  expect([read('t0'), freecell._s.moves]).toEqual([left, 0]);
});

test('automatic play waits while a card is held, is undone with the move before it, and then waits for a move', () => {
  lay({ t0: 'S1', t1: 'D9' });
  phone.press(...at('t1'));
  phone.wait(1);
  expect(read('f0')).toBe('');
  // Released where it was pressed, the card counts as tapped and goes to a cell. That move lets
  // the ace go up shortly after.
  phone.release(...at('t1'));
  phone.wait(1);
  expect([read('c0'), read('f0')]).toEqual(['D9', 'S1']);
  phone.key('z');
  phone.wait(1);
  // The undo takes back the ace and the nine together, and counts as a move itself: 0 + 1. Its
  // long wait keeps the ace down until the next tap.
  expect([read('t0'), read('t1'), freecell._s.moves]).toEqual(['S1', 'D9', 1]);
  tap('t1');
  phone.wait(1);
  expect(read('f0')).toBe('S1');
});

// In the second row H6 could also go onto S7, but emptying a cell wins. In the last, S5 would only
// change one red six for another.
test.each([
  ['a foundation first', { c0: 'S5', t0: 'H6', t1: 'D1' }, 'D1 f0'],
  ['then a card out of its cell', { c0: 'S5', t0: 'H6', t1: 'S7' }, 'S5 t0'],
  ['then the longest run', { t0: 'D2 H6 S5', t1: 'S7' }, 'H6 S5 t1'],
  ['no part of a run, no cell, and no whole column to an empty one', { t0: 'H6 S5', t1: 'D6' }, undefined],
])('the hint: %s', (_, piles, expected) => {
  lay(piles);
  const move = bestMove(freecell._T.piles);
  expect(move && `${texts(move.cards)} ${move.to.id}`).toBe(expected);
});

test('without a move to propose, the hint advises to use a free cell, or to undo when all are taken', () => {
  // Only kings are left, and none of them fits on another, so there is no move to propose and the
  // cells alone decide the advice.
  lay({ ...FILLED, ...CELLS_TAKEN, c3: '' });
  phone.key('h');
  expect(phone.hud.banner).toBe('이어 붙일 곳이 없어요. 빈칸에 카드를 옮겨 길을 만들어 보세요');
  lay({ ...FILLED, ...CELLS_TAKEN });
  phone.key('h');
  expect(phone.hud.banner).toBe('빈칸이 꽉 찼어요. 되돌리기로 다른 길을 찾아 보세요');
});
