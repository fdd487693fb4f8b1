/*
 * Plays Spider through a fake stage with taps, drags and keys on piles laid out as text, and reads
 * back the piles, the score line and the banners. An easy game starts before each test; `lay` then
 * sets the position, in which a minus marks a face-down card. The ranking of hints is tested
 * directly on the columns, without the stage's input.
 */
import { beforeEach, expect, test } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { solitairePlayer, texts } from '../../testing/cards.ts';
import { fakeStage } from '../../testing/stage.ts';
import spider from './game.ts';
import { bestMove } from './rules.ts';

const phone = fakeStage();
const { pile, read, lay, tap, drag } = solitairePlayer(phone, () => spider._T);

/**
 * Lacks only the ace, so an S1 on top completes the suit.
 */
const KING_TO_TWO = 'S13 S12 S11 S10 S9 S8 S7 S6 S5 S4 S3 S2';
/**
 * A king fits on no card and these columns take only a queen, so they offer no moves of their own.
 */
const FILLED = Object.fromEntries(Array.from({ length: 10 }, (_, i) => [`t${i}`, 'C13']));
const hud = () => [phone.hud.center, phone.hud.right];

beforeEach(() => phone.start(spider, { level: 'easy' }));

test.each([
  ['easy', [104, 0, 0, 0]],
  ['normal', [52, 52, 0, 0]],
  ['hard', [26, 26, 26, 26]],
] as const)('the deal at %s', (level, bySuit) => {
  phone.start(spider, { level });
  const sides = spider.tabs().map(({ cards }) => cards.map(({ up }) => (up ? 'A' : '-')).join(''));
  // Six cards in four columns and five in six make the 54 of the first deal.
  expect(sides).toEqual([...Array(4).fill('-----A'), ...Array(6).fill('----A')]);
  expect(bySuit.map((_, s) => spider._T.all().filter((card) => card.s === s).length)).toEqual(bySuit);
});

test('five deals empty the stock, also from a press on its leftmost back; a double tap deals once', () => {
  const { x, y } = pile('stock');
  // One round more than there are deals: the sixth finds the stock empty and must cost nothing.
  for (let i = 0; i < 6; i++) {
    // Within the 0.8 card widths that the fanned backs take up to the left of the stock.
    phone.tap(x - 0.7 * spider._T.cw, y + 10);
    phone.wait(0.3);
    phone.tap(x - 0.7 * spider._T.cw, y + 10);
    expect(pile('stock').cards).toHaveLength(Math.max(0, 40 - 10 * i));
    phone.wait(0.5);
  }
  expect([read('stock'), pile('t9').cards.length, hud()]).toEqual(['', 10, ['495', '완성 0/8']]);
  expect(phone.texts).toContain('나눔 끝');
});

test('a deal is refused, at no cost, while a column is empty', () => {
  // Exactly ten cards are on the table, enough to fill the columns, so the empty one blocks the
  // deal.
  lay({ ...FILLED, t4: '', t5: 'C13 C12', stock: '-S1 '.repeat(10) });
  phone.key(' ');
  expect([phone.hud.banner, read('t0'), spider._s.score]).toEqual(['빈 줄이 있으면 카드를 나눌 수 없어요', 'C13', 500]);
});

test('nine cards cannot fill the columns, so they do not block the deal', () => {
  lay({ ...FILLED, t4: '', stock: '-S1 '.repeat(10) });
  phone.key(' ');
  expect([read('t0'), read('t4'), read('stock')]).toEqual(['C13 S1', 'S1', '']);
});

test.each([
  ['to the longest run of its suit', { t0: 'S5', t1: 'H6', t2: 'H7 S6', t3: 'S7 S6' }, 't3'],
  ['to another suit before an empty column', { t0: 'D9 S5', t4: 'H6' }, 't4'],
  ['to an empty column', { t0: 'D9 S5' }, 't1'],
  ['nowhere when it is a whole column', { t0: 'S5' }, 't0'],
])('a tap sends a card %s', (_, piles, to) => {
  // The first row offers 2 for H6, 4.01 for the lone S6 and 4.02 for S7 S6. In the last, moving a
  // whole column to an empty one is worth 0, so the card stays.
  lay(piles);
  tap('t0');
  expect(read(to)).toMatch(/S5$/);
});

test('only a run of one suit is picked up, and it goes only on the next rank or an empty column', () => {
  lay({ t0: 'H7 S6 S5', t1: 'S8' });
  // Refused because H7 and S6 differ in suit. The next drag lifts a proper run, but a 6 does not
  // fit on an 8.
  drag('t0', 't1', 0);
  drag('t0', 't1', 1);
  expect([read('t1'), spider._s.score]).toEqual(['S8', 500]);
  drag('t0', 't2', 1);
  expect([read('t2'), spider._s.score]).toEqual(['S6 S5', 499]);
});

test('a completed suit leaves and uncovers a card; the undo takes back its points and costs one more', () => {
  lay({ t0: `-H4 ${KING_TO_TWO}`, t1: 'S1' });
  tap('t1');
  // 500 - 1 + 100 = 599. The undo must also turn H4 face down again.
  expect([read('t0'), pile('d0').cards.at(-1)?.r, hud()]).toEqual(['H4', 13, ['599', '완성 1/8']]);
  phone.key('z');
  expect([read('t0'), read('d0'), hud()]).toEqual([`-H4 ${KING_TO_TWO}`, '', ['498', '완성 0/8']]);
});

test('one deal can complete the last two suits; a score below zero is shown but recorded as zero', () => {
  lay({ ...FILLED, t2: KING_TO_TWO, t7: KING_TO_TWO, stock: '-S1 '.repeat(10) });
  // The deal costs 1 and completes two suits: -230 - 1 + 200 = -31.
  patch(spider._s, { done: 6, score: -230, moves: 1330 });
  expect(E.score).toBe(0);
  phone.key(' ');
  phone.wait(1.5);
  expect(phone.result).toMatchObject({ score: 0, title: '클리어!' });
  expect(phone.result?.stats.slice(0, 2)).toEqual([
    ['점수', '-31'],
    ['이동', '1331번'],
  ]);
});

test.each([
  ['its own suit before another', { t0: 'D9 H5', t1: 'D9 S5', t2: 'S6' }, 'S5 t2'],
  ['uncovering a card before emptying a column', { t0: 'H5', t1: '-D9 D5', t2: 'S6' }, 'D5 t2'],
  ['off a fitting card only to join its suit', { t0: 'H6 S5', t1: 'D6', t2: 'S6' }, 'S5 t2'],
  ['a part of a run, to make a longer one', { t0: 'H4 S3 S2', t1: 'S5 S4 S3' }, 'S2 t1'],
  ['no part of a run, to make one that is no longer', { t0: 'H5 S4 S3 S2', t1: 'H4 S3' }, undefined],
  ['nothing sideways', { t0: 'H6 S5', t1: 'D6', t2: 'C9 C8', t3: 'C9' }, undefined],
])('the hint: %s', (_, piles, expected) => {
  lay(piles);
  // In the second row, D5 is worth 2 + 3 for uncovering a card and H5 only 2 + 1 for emptying a
  // column. In the fourth, S2 makes a run of four out of one of two; in the fifth it would make
  // two out of three, which is worth nothing.
  const move = bestMove(spider.tabs());
  expect(move && `${texts(move.cards)} ${move.to.id}`).toBe(expected);
});

test('while cards can be dealt, the hint splits a run only to complete a suit', () => {
  const stock = '-S1 '.repeat(10);
  // The split would join four cards, worth 0.04, below the 0.13 of a full suit, so the hint is to
  // deal.
  lay({ ...FILLED, t0: 'H4 S3 S2', t1: 'S5 S4 S3', stock });
  phone.key('h');
  expect(phone.hud.banner).toBe('옮길 곳이 없어요. 카드를 나눠 보세요');
  // Eleven cards from king to 3 and the two from `t0` make thirteen, which reaches the limit.
  lay({ ...FILLED, t0: 'H4 S3 S2 S1', t1: KING_TO_TWO.replace(' S2', ''), stock });
  phone.key('h');
  // The hint marks the run to move and also the card it goes on, S3.
  expect(texts(spider._T.hint?.cards ?? [])).toBe('S2 S1 S3');
});

test('with an empty column the hint asks to fill it, and then to deal instead of taking the card back', () => {
  lay({ ...FILLED, t4: '', t5: 'C13 C12', stock: '-S1 '.repeat(10) });
  phone.key('h');
  expect(phone.hud.banner).toBe('빈 줄을 채우고 카드를 나눠 보세요');
  // This only fills the gap, so the request to deal stands. Otherwise the next hint would send C12
  // back to a king, a move worth 5 + 1.
  drag('t5', 't4');
  phone.key('h');
  expect(phone.hud.banner).toBe('옮길 곳이 없어요. 카드를 나눠 보세요');
});

test.each([300, 360, 1440])('the buttons stay clear of the completed suits and the stock at a width of %d', (width) => {
  phone.resize(width, 844);
  const [undo, hint] = spider._s.btns;
  // `d7` is the last of the eight completed piles and so reaches furthest right.
  expect(undo.x).toBeGreaterThan(pile('d7').x + spider._T.cw);
  expect(hint.x + hint.w).toBeLessThan(pile('stock').x - 0.8 * spider._T.cw);
});
