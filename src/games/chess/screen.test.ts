/*
 * Plays chess through the screen on a fake stage: taps, keys and waited time go in, and the
 * round's state, the drawn texts and the result are checked. The stage, the game and its view are
 * shared, so each test starts its own round before it touches anything. Squares are numbered from
 * a8 as 0 to h1 as 63.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fromFEN } from './fen.ts';
import game from './game.ts';
import { view } from './picture.ts';

// Node has no Path2D, and an empty class is enough for `new`. The stub is set only after the
// imports have run.
vi.stubGlobal('Path2D', class {});
afterEach(() => vi.useRealTimers());

const phone = fakeStage();
const tap = (...names: string[]) => {
  for (const name of names) {
    // 'a7' gives 0 + 8 * (8 - 7) = 8.
    phone.tap(...middle(view, 'abcdefgh'.indexOf(name[0]) + 8 * (8 - Number(name[1]))));
    phone.wait(0.25);
  }
};
function twoPlayers(fen: string): void {
  phone.start(game, { p2: true });
  // Must follow the start, which replaces the round. The turn is not patched, so the FEN has to
  // have White to move.
  patch(game._s.pos, { st: fromFEN(fen), keys: {} });
}

test('a pawn asks what it becomes; beside the tiles nothing happens', () => {
  twoPlayers('7k/P7/8/8/8/8/8/7K w - - 0 1');
  tap('a7', 'a8');
  expect(phone.texts).toContain('무엇으로 승진할까요?');
  tap('a2');
  phone.tap(E.W / 2 + 1.8 * view.cell, view.y + 4 * view.cell); // the last tile: knight
  phone.wait(0.25);
  expect([game._s.pos.st.b[0], game._s.pos.turn]).toEqual([2, 1]);
});

test('the keyboard plays, and chooses what a pawn becomes', () => {
  twoPlayers('8/P6k/8/8/8/8/8/K7 w - - 0 1');
  const keys = (...names: string[]) => {
    for (const name of names) phone.key(name === 'Enter' ? name : `Arrow${name}`);
  };
  // Seven presses make six steps, from a1 to a7; the next Up goes to a8.
  keys('Up', ...Array(6).fill('Up'), 'Enter', 'Up', 'Enter'); // the first arrow shows where the cursor is
  keys('Right', 'Enter');
  expect(game._s.pos.st.b[0]).toBe(4);
});

test('a promoted queen that is captured is listed as a queen', () => {
  twoPlayers('7r/P6k/8/8/8/8/8/K7 w - - 0 1');
  tap('a7', 'a8');
  phone.tap(E.W / 2 - 1.8 * view.cell, view.y + 4 * view.cell); // the first tile: queen
  phone.wait(0.25);
  tap('h8', 'a8');
  expect(game._s.taken).toEqual([[], [5]]);
});

test('the king falls after the mating move, and both are seen before the result', () => {
  twoPlayers('6k1/5ppp/8/8/8/8/5PPP/R5K1 w - - 0 30');
  tap('a1', 'a8');
  phone.wait(1.2);
  // The last tap already waited 0.25 seconds, so the result is still missing at 1.45 seconds and
  // there by 1.65.
  expect([phone.result, phone.texts.at(-1)]).toEqual([null, '체크메이트! 백 승리']);
  phone.wait(0.2);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '체크메이트! 백 승리' });
});

test('playing black: the computer opens, also without a worker, and my pieces are at the bottom', () => {
  vi.useFakeTimers();
  phone.start(game, { level: 'easy', opts: { first: 'ai' } });
  expect(phone.hud).toMatchObject({ label: 'AI(백) vs 나(흑)', right: '쉬움' });
  // Square 4 is e8 and square 60 is e1. A larger y is lower on the screen.
  expect(middle(view, 4)[1]).toBeGreaterThan(middle(view, 60)[1]);
  phone.frame();
  expect(phone.texts).toContain('AI가 생각 중…');
  vi.advanceTimersByTime(30);
  phone.frame();
  expect(game._s).toMatchObject({ pos: { moves: 1, turn: 1 }, thinking: false });
});

test('what the computer thought up for an earlier round is dropped', () => {
  vi.useFakeTimers();
  phone.start(game, { level: 'easy', opts: { first: 'ai' } });
  phone.frame();
  // The second round has to start before time advances, while the first answer is still pending.
  phone.start(game, { level: 'easy' });
  vi.advanceTimersByTime(1000);
  expect(game._s.pos.moves).toBe(0);
});
