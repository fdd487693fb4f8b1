// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { middle } from '../../kits/grid.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { checkersAiAs } from './ai.ts';
import game from './game.ts';
import { view } from './picture.ts';
import { type CkBoard, type CkState, checkers, ckApply, ckMoves, ckStart } from './rules.ts';

// Gives `performance.now` back its real behaviour after the AI test has frozen it.
afterEach(() => vi.restoreAllMocks());

/** A position from its pieces by square. Red is to move. */
const position = (pieces: Record<number, number>): CkState => ({
  ...checkers.init(),
  b: Array.from({ length: 64 }, (_, square) => pieces[square] ?? 0),
});
/**
 * Moves for whichever side is to move, and changes `state` in place.
 */
const play = (state: CkState, ...path: number[]) => checkers.play(state, state.turn, { path });

/**
 * Counts the lines of play that are exactly `depth` plies long. A line that ends earlier adds
 * nothing, since a side without moves sums to 0. A whole chain of jumps is one move.
 */
function perft(b: CkBoard, side: number, depth: number): number {
  if (!depth) return 1;
  return ckMoves(b, side).reduce((sum, move) => sum + perft(ckApply(b, move), -side, depth - 1), 0);
}

test('the move counts from the start are the published ones', () => {
  const counts = [1, 2, 3, 4, 5, 6, 7].map((depth) => perft(ckStart(), 1, depth));
  expect(counts).toEqual([7, 49, 302, 1469, 7361, 36768, 179740]);
});

test('a man that is crowned stops, though a king could jump on', () => {
  // The man jumps from 17 over 10 to 3 on the last row. From there a king could take 12 and land
  // on 21, but the path ends at 3.
  expect(ckMoves(position({ 17: 1, 10: -1, 12: -1 }).b, 1)).toEqual([{ path: [17, 3], caps: [10], crown: true }]);
});

test('a king jumps a loop back to its own square, taking each piece once', () => {
  const state = position({ 51: 2, 42: -1, 26: -1, 28: -1, 44: -1 });
  // The two moves are the same loop in either direction. Both need the king's own starting square
  // to count as empty for the last landing.
  expect(ckMoves(state.b, 1)).toHaveLength(2);
  play(state, 51, 33, 19, 37, 51);
  expect(state).toMatchObject({ b: position({ 51: 2 }).b, over: { winner: 0, why: 'nomove' } });
});

test.each([
  ['a step while a capture exists', [55, 46]],
  ['a capture that stops short', [51, 33]],
  ['squares given as text', ['51', '33', '19']],
  ['a path that is no list', { 0: 51, 1: 33, 2: 19, length: 3 }],
])('%s is refused', (_, path) => {
  const state = position({ 51: 1, 55: 1, 42: -1, 26: -1 });
  // A copy is needed because `play` works in place: comparing the state with itself would prove
  // nothing.
  const before = structuredClone(state);
  expect([checkers.play(state, 0, { path }), state]).toEqual([false, before]);
});

test('a side whose pieces are all blocked loses', () => {
  // White's man on 40 can only go down to the right, where 49 is taken and 58, behind it, is too.
  // So white loses with a piece still on the board.
  const state = position({ 40: -1, 49: 1, 58: 1, 55: 1 });
  play(state, 55, 46);
  expect(state.over).toEqual({ winner: 0, why: 'nomove' });
});

test('the third occurrence of a position draws', () => {
  const state = position({ 56: 2, 7: -2 });
  const squares = [56, 7, 49, 14];
  // The kings step out and back, so the position repeats every four plies. The one after ply 1
  // returns after 5 and 9, which makes the draw fall on move 9. The limit of 20 lets a missing
  // draw fail the test instead of looping forever.
  for (let ply = 0; !state.over && ply < 20; ply++) play(state, squares[ply % 4], squares[(ply + 2) % 4]);
  expect(state).toMatchObject({ moves: 9, over: { winner: null, why: 'repeat' } });
});

// The king's move brings the count to 80, which draws; a man's move sets it back to 0.
test.each([
  ["a king's move", [56, 49], { quiet: 80, over: { winner: null, why: 'quiet' } }],
  ["a man's move", [55, 46], { quiet: 0, over: null }],
])('%s after 79 quiet plies', (_, path, expected) => {
  const state = { ...position({ 56: 2, 55: 1, 7: -2 }), quiet: 79 };
  play(state, ...path);
  expect(state).toMatchObject(expected);
});

test.each([1, -1] as const)('the AI of side %i gives a man to take two', (side) => {
  // Time stands still, so a slow machine cannot cut the search short by this clock.
  vi.spyOn(performance, 'now').mockReturnValue(0);
  const red = position({ 37: 1, 42: 1, 46: 1, 49: 1, 55: 1, 19: -1, 21: -1 }).b;
  // Turns the board and swaps the sides: square 37 becomes 63 - 37 = 26. Writing `0 - piece` keeps
  // empty squares at 0 rather than -0.
  const b = side === 1 ? red : red.toReversed().map((piece) => 0 - piece);
  // After 37 to 28 white has to take. If 19 lands on 37, the man on 46 jumps back over 37 and 21;
  // if 21 lands on 35, the man on 42 jumps over 35 and 19.
  expect(checkersAiAs(b, 'normal', side)?.path).toEqual(side === 1 ? [37, 28] : [26, 35]);
});

const phone = fakeStage();
const tap = (...squares: number[]) => {
  // The square's place is looked up at each tap, because the board is turned when white sits at
  // the bottom.
  for (const square of squares) phone.tap(...middle(view, square));
};

test('a piece that cannot capture is refused; of two ways to one square, the one with more captures is sent', () => {
  // The king reaches 24 by way of 42: directly, or around the loop.
  const server = fakeTurnServer(checkers, {
    st: position({ 60: 2, 56: 1, 51: -1, 33: -1, 53: -1, 37: -1, 35: -1, 1: -1 }),
  });
  phone.start(game, { online: server.match });
  tap(56);
  expect(phone.hud.banner).toBe('잡을 수 있는 말이 있으면 꼭 잡아야 해요');
  tap(60, 24);
  // The loop takes four pieces, on 53, 37, 35 and 33, while the direct way takes only those on 51
  // and 33.
  expect(server.sent).toEqual([{ path: [60, 46, 28, 42, 24] }]);
});

test('an earlier landing square plays the only way through it, and keeps the selection where the way forks', () => {
  const server = fakeTurnServer(checkers, { st: position({ 51: 1, 42: -1, 26: -1, 44: -1, 28: -1, 30: -1 }) });
  phone.start(game, { online: server.match });
  // From 37 the man can go on to 19 or to 23, so nothing is sent yet. By way of 33 the only end is
  // 19.
  tap(51, 37);
  expect([server.sent, phone.hud.banner]).toEqual([[], '길이 갈려요. 마지막에 도착할 칸을 누르세요']);
  tap(33);
  expect(server.sent).toEqual([{ path: [51, 33, 19] }]);
});

test('white sits at the bottom, is crowned, and wins by taking the last piece', () => {
  const server = fakeTurnServer(checkers, { you: 1, st: { ...position({ 42: -1, 51: 1 }), turn: 1 } });
  phone.start(game, { online: server.match });
  expect(middle(view, 0)[1]).toBeGreaterThan(middle(view, 63)[1]);
  // The man jumps over 51 onto the last row, so one move both crowns it and takes red's last
  // piece.
  tap(42, 60);
  expect(phone.hud.banner).toBe('내 말이 킹이 됐어요!');
  server.confirm();
  phone.wait(1.6);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리!' });
});
