// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { randInt, rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { reversiAiAs } from './ai.ts';
import game from './game.ts';
import { view } from './picture.ts';
import { type RvBoard, type RvState, reversi, rvApply, rvCount, rvMoves, rvStart } from './rules.ts';

// The endgame test freezes `performance.now`; this gives later tests the real clock back.
afterEach(() => vi.restoreAllMocks());

/** A position from its first rows: x is black, o is white. Black is to move. */
const position = (...rows: string[]): RvState => ({
  ...reversi.init(),
  b: [...rows.join('').padEnd(64, '.')].map((cell) => '.xo'.indexOf(cell)),
});
/** Black plays 2, white must pass, and black ends the game on 18. */
const withPass = () => position('xo......', '........', 'xo......');

/**
 * Counts the lines of play of exactly `depth` moves. A side without a move adds 0, since passes
 * are not followed, so this suits only depths that no pass can reach.
 */
function perft(b: RvBoard, color: number, depth: number): number {
  if (!depth) return 1;
  return rvMoves(b, color).reduce((sum, move) => sum + perft(rvApply(b, move, color), 3 - color, depth - 1), 0);
}

test('the move counts from the start are the published ones', () => {
  expect([1, 2, 3, 4, 5, 6, 7].map((depth) => perft(rvStart(), 1, depth))).toEqual([4, 12, 56, 244, 1396, 8200, 55092]);
});

test('a run does not wrap around the edge, and one that reaches the edge is not enclosed', () => {
  // If runs wrapped, black on 5 would enclose 6 and 7 against 8, and black on 25 would enclose 24
  // against 23.
  expect(rvMoves(position('......oo', 'x.......', '.......x', 'o.......').b, 1)).toEqual([]);
});

test('equal counts are a draw, also with cells left', () => {
  const state = position('xo......', '........', '........', '.....ooo');
  // Flips cell 1, which leaves three discs each and no legal move for either side.
  reversi.play(state, 0, 2);
  expect(state.over).toEqual({ winner: null, why: 'count', count: [3, 3] });
});

/** The final lead of `color` under best play, by plain minimax. */
function solve(b: RvBoard, color: number, passed = false): number {
  // A lead for one side is the same lead against the other, hence the minus. `passed` falls back
  // to false after a move, so only two passes in a row end the game.
  const leads = rvMoves(b, color).map((move) => -solve(rvApply(b, move, color), 3 - color));
  if (leads.length) return Math.max(...leads);
  return passed ? rvCount(b, color) - rvCount(b, 3 - color) : -solve(b, 3 - color, true);
}

test.each([1, 2, 3, 4, 5, 6])('the hard AI plays endgame %i perfectly, with either colour', (seed) => {
  // With time standing still, the search cannot run out of it before the end of the game.
  vi.spyOn(performance, 'now').mockReturnValue(0);
  const [state, random] = [reversi.init(), rng(seed)];
  // Of 60 empty cells 7 remain for even seeds and 6 for odd ones, both within the 10 from which
  // the hard AI solves.
  while (state.moves < 53 + (seed % 2)) {
    const moves = rvMoves(state.b, state.turn + 1);
    reversi.play(state, state.turn, moves[randInt(random, moves.length)].i);
  }
  const color = state.turn + 1;
  const move = reversiAiAs(state.b, 'hard', color);
  // Compares the leads rather than the cells, as several moves can be equally good.
  expect(move && -solve(rvApply(state.b, move, color), 3 - color)).toBe(solve(state.b, color));
});

const phone = fakeStage();
const tap = (cell: number) => phone.tap(...middle(view, cell));

test('a side without a move is passed over, and the game ends when neither has one', () => {
  phone.start(game, { p2: true });
  patch(game._s, { pos: withPass() });
  // Cell 3 has no white neighbour, so this tap must change nothing.
  tap(3);
  tap(2);
  expect(phone.hud).toMatchObject({ banner: '백이 둘 곳이 없어 차례를 넘겨요', center: '4 : 1', right: '흑 차례' });
  tap(18);
  phone.wait(1.4);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '흑 승리!' });
  expect(phone.result?.stats.slice(0, 3).flat()).toEqual(['흑', '6개', '백', '0개', '모서리', '1/4']);
});

test('the AI moves again when the player has to pass', () => {
  phone.start(game, { level: 'easy', opts: { first: 'ai' } });
  // Black can play 2 or 18, and white has to pass after either, so the AI's choice does not
  // matter.
  patch(game._s, { pos: withPass() });
  phone.wait(0.7);
  expect(phone.hud).toMatchObject({ label: '나 ⚪️ : ⚫️ AI', banner: '둘 곳이 없어 차례를 넘겨요', right: 'AI 차례' });
  phone.wait(2.5);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '패배' });
});

test("online, the move after the opponent's pass waits for the server's answer to the first", () => {
  const server = fakeTurnServer(reversi, { st: withPass() });
  phone.start(game, { online: server.match });
  tap(2);
  // Black has the turn again on the local board, but the first move is unconfirmed, so this tap
  // must send nothing.
  tap(18);
  expect([server.sent, phone.hud.banner]).toEqual([[2], '하늘고래님이 둘 곳이 없어 넘겼어요']);
  server.confirm();
  phone.wait(0.5);
  tap(18);
  expect(server.sent).toEqual([2, 18]);
});
