// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import type { Level } from '../../base/terms.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { gomokuAct, gomokuAi } from './ai.ts';
import game from './game.ts';
import { view } from './picture.ts';
import { BLACK, CELLS, CENTRE, cellOf, fiveAt, GM_N, gmForbidden, WHITE, xyOf } from './renju.ts';
import { type GomokuMove, gomoku } from './rules.ts';

/**
 * Kept before any test replaces it, so that the real generator can be put back.
 */
const { random } = Math;
beforeEach(() => {
  Math.random = rng(7);
});
// `restoreAllMocks` undoes spies, not a plain assignment, so `Math.random` has to be put back by
// hand.
afterEach(() => {
  Math.random = random;
  vi.restoreAllMocks();
});

/** A board from rows that start at (3, 3): X is black, O white, and * the empty cell in question. */
function diagram(rows: string) {
  const b: number[] = Array(CELLS).fill(0);
  let cell = -1;
  for (const [y, row] of rows.split(' ').entries()) {
    // A mark's place in '.XO' gives 0, 1 or 2, which match `EMPTY`, `BLACK` and `WHITE`. The `*`
    // cell keeps its 0, and a short row leaves the rest of its line empty.
    for (const [x, mark] of [...row].entries()) {
      if (mark === '*') cell = cellOf([x + 3, y + 3]);
      else b[cellOf([x + 3, y + 3])] = '.XO'.indexOf(mark);
    }
  }
  return { b, cell };
}

// The last column is the expected ban, '' for an allowed move. In the overline case black holds x
// = 3, 7 and 8, and 11, and plays 6: a straight four on 5 to 8 needs 4 as one end, which joins 3
// into six, and one on 6 to 9 needs 10, which joins 11. In the forbidden-point case the straight
// four needs (5, 3), but the column below it makes a second four there, so that point is itself a
// 4-4.
test.each([
  ['two open threes', '*XX X X', '33'],
  ['one of them broken', '*.XX X X', '33'],
  ['a three closed at one end is not open', '*XXO X X', ''],
  ['nor is one without room for a straight four', 'O.*XX.O ..X ..X', ''],
  ['nor one whose straight four would be an overline', 'X..*XX..X ...X ...X', ''],
  ['nor one whose only straight four is on a forbidden point', '*X.X X.X X.X ..X', ''],
  ['a four and a three', '*XXX X X', ''],
  ['two fours', '*XXXO X X X O', '44'],
  ['two fours in one line', 'X.X*X.X', '44'],
  ['an overline', 'XX*XXX', '6'],
  ['a five beats an overline', 'XX*XXX ..X ..X ..X ..X', ''],
])('%s', (_, rows, ban) => {
  const { b, cell } = diagram(rows);
  expect(gmForbidden(b, cell)).toBe(ban);
  // The check puts trial stones on the very board it is given, so each must have been taken off
  // again.
  expect(b).toEqual(diagram(rows).b);
});

// `fiveAt` counts the stone at the given point without reading the cell, so the empty `*` serves
// as one. In the last check cells 12 to 16 are neighbours in the array, but 15 begins the next
// row, so the run is only 3 long.
test('six in a row win for white only, and no run wraps around the edge', () => {
  expect(fiveAt(diagram('OO*OOO').b, 5, 3, WHITE)?.map(([x]) => x)).toEqual([5, 6, 7, 8, 4, 3]);
  expect(fiveAt(diagram('XX*XXX').b, 5, 3, BLACK)).toBeNull();
  expect(fiveAt(Array(CELLS).fill(0).fill(WHITE, 13, 17), 12, 0, WHITE)).toBeNull();
});

test('a board on which black has only a forbidden point left is a draw', () => {
  const b = Array.from({ length: CELLS }, (_, cell) => xyOf(cell)).map(([x, y]): number => (((x >> 1) + y) % 2) + 1);
  // Leaves cell 2 as the only gap besides the centre. A black stone there would join x = 0 to 5
  // into six, so once white fills the centre, black has no allowed point.
  b.splice(0, 7, BLACK, BLACK, 0, BLACK, BLACK, BLACK, WHITE);
  const state = { ...gomoku.init(), b: b.with(CENTRE, 0), turn: 1 as const };
  gomoku.play(state, 1, CENTRE);
  expect(state.over).toEqual({ winner: null, why: 'full' });
});

/** Four stones down the middle column, so that left and right mirror each other. */
const COLUMN = [CENTRE, CENTRE - GM_N, CENTRE + GM_N, CENTRE + 2 * GM_N];

test('the swap opening, with what each phase refuses', () => {
  const state = gomoku.init({ rule: 'swap' });
  // Cells 111 and 113 flank the centre, and 114 and 115 lie two and three columns to its right. So
  // 114 is too far for the second stone and 115 for the third. The pair 111 and 113 is refused
  // because the column of stones maps one onto the other. After 'swap' seat 1 is black, which is
  // why seat 0 places the fourth stone.
  const steps: [seat: 0 | 1, refused: unknown[], accepted: GomokuMove][] = [
    [0, [113, '112', 'swap'], COLUMN[0]],
    [0, [CENTRE, 114], COLUMN[1]],
    [0, [115, -1], COLUMN[2]],
    [1, [0, ['swap']], 'swap'],
    [0, [CENTRE, CELLS, 'length'], COLUMN[3]],
    [1, [113, [113], [113, 113], [111, 113], [113, CENTRE], [113, '114'], Array(2), [113, 114, 115]], [113, 114]],
    [0, [111, [113]], 114],
  ];
  for (const [seat, refused, accepted] of steps) {
    // Taken anew for each step, because an accepted move changes `state` in place while a refused
    // one must leave no trace.
    const before = structuredClone(state);
    for (const m of refused) expect(gomoku.play(state, seat, m), JSON.stringify(m)).toBe(false);
    expect(state).toEqual(before);
    expect(gomoku.play(state, seat, accepted)).toBe(true);
  }
  expect(state).toMatchObject({ phase: 'play', black: 1, turn: 0, stones: 5, moves: 7, five: null });
  expect([...COLUMN, 114].map((cell) => state.b[cell])).toEqual([BLACK, WHITE, BLACK, WHITE, BLACK]);
});

// ── the computer ─────────────────────────────────────────────────────────────────────────────────────────────────────

test.each<Level>(['easy', 'normal', 'hard'])('"%s" takes its five, else blocks a real one', (level) => {
  // In the first two boards XX.XXX is a decoy: black's stone in the gap would make six, which does
  // not win. The third board offers both a five for white and a block, and the five must come
  // first.
  for (const rows of ['XX.XXX . . XOOOO*', 'XX.XXX . . OXXXX*', 'OXXXX. . . XOOOO*']) {
    const { b, cell } = diagram(rows);
    expect(gomokuAi(b, level, WHITE)).toBe(cell);
  }
});

// White's four runs down x = 6 from y = 4 to 7 and can be completed only at (6, 8). Black's stone
// there would join x = 4 to 9 into six, so the block is a forbidden move.
test('black does not block a five with an overline', () => {
  const { b, cell } = diagram('...X ...O ...O ...O ...O OXX*XXXO');
  expect(gomokuAi(b, 'normal', BLACK)).not.toBe(cell);
});

test('the search finds a win by a four and a three', () => {
  // A clock that stands still keeps a time limit read from it from running out on a slow machine.
  vi.spyOn(performance, 'now').mockReturnValue(0);
  const { b, cell } = diagram('OXXX* ....X ....X . . O.O..O');
  expect(gomokuAi(b, 'hard', BLACK)).toBe(cell);
});

// The levels change seats from game to game. A refused move fails the test at once, which also
// keeps the loop from running forever.
test('easy and normal play whole games under the swap rule, and never a refused move', () => {
  for (let i = 0; i < 6; i++) {
    const state = gomoku.init({ rule: 'swap' });
    while (!state.over) {
      const move = gomokuAct(state, state.turn === i % 2 ? 'easy' : 'normal', state.turn);
      expect(gomoku.play(state, state.turn, move)).toBe(true);
    }
  }
});

// ── the screen ───────────────────────────────────────────────────────────────────────────────────────────────────────

const phone = fakeStage();
const tap = (cell: number) => phone.tap(...middle(view, cell));
/**
 * Each cell is tapped twice: the first tap previews the stone and the second places it.
 */
const place = (...cells: number[]) => cells.flatMap((cell) => [cell, cell]).forEach(tap);
/**
 * One pixel inside the button's corner, read at the time of the press because the layout sets the
 * positions.
 */
const pressButton = (i: number) => phone.tap(game._s.btns[i].x + 1, game._s.btns[i].y + 1);

test('the AI opens when asked to, and the player is white', () => {
  phone.start(game, { level: 'easy', opts: { rule: 'renju', first: 'ai' } });
  phone.wait(0.6);
  expect([game._s.pos.b[CENTRE], phone.hud.label, phone.hud.right]).toEqual([BLACK, '나(백) vs AI', '1수']);
});

// Black's 113 and 114 lie to the right of the centre, 127 and 142 below it, so the centre would
// make two open threes. The refused stone leaves the count at 8 and the turn with black, who plays
// 200; white's 4 then completes cells 0 to 4.
test('two players: a forbidden point is marked and explained, and white wins', () => {
  phone.start(game, { p2: true });
  place(113, 0, 114, 1, 127, 2, 142, 3);
  expect(game._s.ban).toEqual([CENTRE]);
  place(CENTRE);
  expect([game._s.pos.stones, phone.hud.banner]).toEqual([8, '금수예요 · 흑은 3-3을 둘 수 없어요']);
  place(200, 4);
  phone.wait(1.5);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '백 승리!' });
});

test('online: the swap opening from the side that takes black', () => {
  const server = fakeTurnServer(gomoku, { you: 1, st: gomoku.init({ rule: 'swap' }) });
  phone.start(game, { online: server.match });
  for (const cell of COLUMN.slice(0, 3)) server.play(cell);
  phone.wait(1);
  pressButton(0);
  expect(phone.hud.banner).toBe('흑을 가져왔어요 — 색이 바뀌었어요');
  server.confirm();
  server.play(COLUMN[3]);
  phone.wait(1);
  // 111 mirrors 113 and is refused, which leaves the choice as it was. The later tap on 114 pushes
  // out 115, the oldest, so 113 and 114 are sent.
  for (const cell of [115, 113, 111]) tap(cell);
  expect([game._s.sel, phone.hud.banner]).toEqual([[115, 113], '판 모양으로 대칭인 두 곳은 함께 낼 수 없어요']);
  tap(114);
  pressButton(2);
  expect([server.sent, phone.hud.label]).toEqual([['swap', [113, 114]], '나(흑) vs 상대']);
});

// By keys one Enter places a stone, without a preview. The last line's first Enter submits the
// offer, and its second picks 110.
test('two play the whole swap opening by keys', () => {
  phone.start(game, { p2: true, opts: { rule: 'swap' } });
  const keys = (names: string) => {
    for (const name of names.split(' ')) phone.key(name === 'Enter' ? name : `Arrow${name}`);
  };
  keys('Up Enter Up Enter Left Enter');
  keys('Left Right Enter');
  expect(phone.hud.banner).toBe('그대로 백으로 해요');
  keys('Left Enter');
  keys('Down Enter Right Enter');
  expect(game._s.sel).toEqual([110, 111]);
  keys('Enter Left Enter');
  expect(game._s.pos).toMatchObject({ phase: 'play', swapped: false, stones: 5, last: 110 });
});
