// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { connect4AiAs } from './ai.ts';
import game from './game.ts';
import { view } from './picture.ts';
import { type C4State, connect4 } from './rules.ts';

// A clock or random source left frozen by the AI test would carry over into the tests after it.
afterEach(() => vi.restoreAllMocks());

/** The position after drops into these columns, counted from 0. */
function after(columns: string): C4State {
  const state = connect4.init();
  // `play` changes the state it is given and reports whether the move was legal, so a mistyped
  // column fails here rather than in a later check.
  for (const column of columns) expect(connect4.play(state, state.turn, Number(column))).toBe(true);
  return state;
}

test('the numbers of positions and of wins after each ply are the published ones', () => {
  let positions = [connect4.init()];
  const counts = Array.from({ length: 7 }, () => {
    // Keyed by the cells, so a position reached by different orders of moves counts once: three
    // plies have 343 sequences but only 238 positions.
    const reached = new Map<string, C4State>();
    for (const state of positions) {
      for (let column = 0; column < 7; column++) {
        // The cells need a copy of their own, or the seven tries would all drop into one shared
        // board.
        const next = { ...state, b: [...state.b] };
        if (connect4.play(next, next.turn, column)) reached.set(next.b.join(''), next);
      }
    }
    positions = [...reached.values()];
    return positions.length;
  });
  expect(counts).toEqual([7, 49, 238, 1120, 4263, 16422, 54859]);
  // Yellow's fourth disc is the seventh ply, so no game can end sooner and no finished position
  // was expanded above.
  expect(positions.filter(({ over }) => over)).toHaveLength(728);
});

// Cells count row by row from the top, seven to a row. The rising diagonal starts at 35, the
// bottom left, and each step up and right subtracts 6: 29, 23, 17.
test.each([
  ['a rising diagonal', '01122323363', { winner: 0, why: 'four', cells: [17, 23, 29, 35] }],
  ['a falling diagonal', '65544343303', { winner: 0, why: 'four', cells: [17, 25, 33, 41] }],
  ['a full board', '010101101010232323323232454545545454666666', { winner: null, why: 'full' }],
])('%s ends the game', (_, columns, over) => {
  expect(after(columns).over).toEqual(over);
});

test('the disc that fills the board and makes four wins', () => {
  // Only the top left cell is empty, with three yellow discs beside it. The last disc thus meets
  // both endings, and the four must take precedence over the full board.
  const state = { ...connect4.init(), b: [0, 1, 1, 1, ...Array(38).fill(2)] };
  connect4.play(state, 0, 0);
  expect(state.over).toMatchObject({ winner: 0, why: 'four' });
});

test.each([
  ['takes its own four before it blocks', '060606', [0]],
  ['blocks as yellow', '061646', [6]],
  ['blocks as pink', '01010', [0]],
  ['stops an open three before it is made', '223', [1, 4]],
])('the AI %s', (_, columns, good) => {
  // With time standing still, the search should be bounded by its depth and not by the speed of
  // the machine.
  vi.spyOn(performance, 'now').mockReturnValue(0);
  // 0.5 is above the 0.18 chance of a shallow search and the zero chance of a random column at
  // this level, so the AI searches its full depth.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const { b, turn } = after(columns);
  // Turns count from 0 but colours from 1.
  expect(good).toContain(connect4AiAs(b, 'normal', turn + 1));
});

const phone = fakeStage();
/**
 * An index below 7 is a cell of the top row, so it also names a column.
 */
const column = (index: number) => middle(view, index);

test('only a press that began on the turn and was not cancelled drops a disc, where it is released', () => {
  phone.start(game, { p2: true });
  phone.press(...column(0));
  pauseGame();
  resumeGame();
  phone.release(...column(0));
  // Released beside the board, so no column is chosen.
  phone.drag(column(0), [2, E.H / 2]);
  expect(game._s.pos.moves).toBe(0);

  phone.drag(column(0), column(4));
  phone.press(...column(1)); // while the disc falls
  phone.wait(1);
  phone.release(...column(1));
  // Cell 39 is 5 × 7 + 4, the bottom of column 4, where the drag ended. The count stays at 1
  // because the second press began before the turn did.
  expect(game._s.pos).toMatchObject({ moves: 1, last: 39 });
  expect(phone.texts).toContain('분홍 차례 · 줄을 탭하세요');
});

test('the AI opens as yellow after a moment', () => {
  phone.start(game, { level: 'easy', opts: { first: 'ai' } });
  phone.wait(0.5);
  expect([phone.hud.label, game._s.pos.moves]).toEqual(['나(분홍) vs AI', 0]);
  phone.wait(1);
  expect(phone.texts).toContain('떨어뜨릴 줄을 탭하세요 (분홍)');
});

test('online, a verdict that overtakes the last disc waits for it to fall and for the four to be seen', () => {
  // Yellow already has three in column 0, and the player, as pink, moves next.
  const server = fakeTurnServer(connect4, { you: 1, st: after('01010') });
  phone.start(game, { online: server.match });
  phone.key('7');
  expect(server.sent).toEqual([6]);
  server.confirm();
  // Yellow's winning reply arrives while the player's own disc is still falling, so both drops
  // must be shown before the result.
  server.play(0);
  phone.wait(1.6);
  expect(phone.result).toBeNull();
  expect(phone.texts).toContain('하늘고래님이 4개를 이었어요');
  phone.wait(0.5);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '패배' });
  expect(phone.result?.stats.flat()).toEqual(['수', '7수', '선공', '하늘고래', '대결', '온라인']);
});
