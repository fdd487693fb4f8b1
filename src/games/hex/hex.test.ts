// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { bridgeReply, hexAi } from './ai.ts';
import { BLUE, connected, create, type HexMove, type HexState, neighbors, play, RED } from './core.ts';
import game from './game.ts';
import { center } from './layout.ts';
import { hex } from './rules.ts';

/**
 * Plays the moves from an empty board, red first, and fails the test at the first illegal one.
 */
function played(n: number, ...moves: HexMove[]): HexState {
  const st = create(n);
  for (const move of moves) expect(play(st, move), String(move)).toBe(true);
  return st;
}

test('on a full board exactly one colour is connected, by a chain of its own stones from edge to edge', () => {
  const random = rng(3);
  for (let i = 0; i < 200; i++) {
    const b = create(7).b.map(() => (random() < 0.5 ? RED : BLUE));
    const [red, blue] = [connected(b, 7, RED), connected(b, 7, BLUE)];
    // Exactly one of the two must be null: both colours joined, or neither, would fail here.
    expect(red === null).toBe(blue !== null);
    const path = red ?? blue ?? [];
    const lines = path.map((cell) => (red ? Math.floor(cell / 7) : cell % 7));
    // The chain runs from the far edge back to the first, hence 6 before 0.
    expect([lines[0], lines.at(-1)]).toEqual([6, 0]);
    // `slice(1)` shifts the index by one, so `path[k]` is the cell before `cell` in the chain.
    expect(path.slice(1).every((cell, k) => b[cell] === b[path[0]] && neighbors(7, cell).includes(path[k]))).toBe(true);
  }
});

test("the swap mirrors red's stone, and only as the second move", () => {
  const st = played(7, 1, 'swap');
  // Cell 1 is row 0, column 1; its mirror image is row 1, column 0, which is cell 7.
  expect(st).toMatchObject({ b: create(7).b.with(7, BLUE), turn: RED, moves: 2, last: 7 });
  // Cell 8 lies on the diagonal and is its own mirror image, so the stone only changes colour.
  expect(played(7, 8, 'swap').b[8]).toBe(BLUE);
  // Refused with no stone to take, after a swap, and on blue's second turn.
  for (const other of [create(7), st, played(7, 1, 2, 3)]) expect(play(other, 'swap')).toBe(false);
});

// On the 9 × 9 board the opening is row 5, column 3: 5 × 9 + 3 = 48. Cell 30 is one row and one
// column from the centre, and 1 + 1 is within 9 / 3, so it is swapped.
test.each<[string, HexState, 'easy' | 'normal', HexMove]>([
  ['opens beside the centre', create(9), 'normal', 48],
  ['swaps a central stone', played(9, 30), 'normal', 'swap'],
  ['takes a win', played(3, 2, 3, 5, 4), 'easy', 7],
  ['blocks', played(3, 0, 4, 3), 'easy', 6],
])('the AI %s', (_, st, level, move) => {
  // `hexAi` tries stones and shuffles cells, which must happen on copies and leave the position as
  // it was.
  const before = structuredClone(st);
  expect([hexAi(st, level, rng(1)), st]).toEqual([move, before]);
});

test('the AI leaves an outer stone, and at the easy level any', () => {
  // Cell 20 is 2 + 2 from the centre, more than 3. Cell 40 is the centre itself, but the easy
  // level has no swap.
  expect([hexAi(played(9, 20), 'normal', rng(1)), hexAi(played(9, 40), 'easy', rng(1))]).not.toContain('swap');
});

// In the first case red's 40 and 50 share the gaps 41 and 49; blue enters 41, so 49 is left.
test.each([
  ['between two stones', [40, 0, 50, 41], 49],
  ['to the first edge', [13, 4], 5],
  ['to the far edge', [67, 76], 75],
  ["but not to the opponent's edge", [37, 36], -1],
])('a bridge is kept %s', (_, moves, reply) => {
  expect(bridgeReply(played(9, ...moves), RED)).toBe(reply);
});

test('the random fills beat a player that moves at random', () => {
  const [st, random] = [create(7), rng(5)];
  // Red may hit a taken cell; `play` then changes nothing and the loop draws again. It ends
  // because a full board has a winner.
  while (!st.win) play(st, st.turn === BLUE ? hexAi(st, 'easy', random) : Math.floor(49 * random()));
  expect(st.win.p).toBe(BLUE);
});

// ── the screen ───────────────────────────────────────────────────────────────────────────────────────────────────────

const phone = fakeStage();
/**
 * Works only once a game has started, as `center` reads the view that the layout sets.
 */
const tap = (cell: number) => phone.tap(...center(cell));

test('a stone takes two taps; a press that slides off or is cancelled is no tap', () => {
  phone.start(game, { level: 'normal' });
  tap(40);
  phone.drag(center(40), center(41));
  phone.press(...center(40));
  phone.cancel();
  phone.release(...center(40));
  expect([game._s.pick, game._s.pos.moves]).toEqual([40, 0]);
  tap(40);
  phone.wait(0.5);
  expect(phone.hud).toMatchObject({ banner: 'AI가 첫 돌을 가져갔어요 (자리 바꾸기)', right: '보통 · 9×9' });
});

test("online: the board is the server's, blue swaps, and red's chain ends the round", () => {
  const server = fakeTurnServer(hex, { you: 1, st: hex.init({ size: 7 }) });
  phone.start(game, { online: server.match, level: 'hard' });
  server.play(24);
  phone.wait(0.3);
  phone.tap(game._s.swapBtn.x + 1, game._s.swapBtn.y + 1);
  server.confirm();
  // Red goes down the first column and blue down the last, so blue's stones never join its edges.
  // Cell 42 then completes red's chain.
  for (let row = 0; row < 6; row++) {
    server.play(7 * row);
    phone.wait(0.4);
    tap(7 * row + 6);
    tap(7 * row + 6);
    server.confirm();
  }
  server.play(42);
  phone.wait(1.5);
  expect(phone.texts).toContain('하늘고래님이 두 변을 이었어요');
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '패배' });
});

test('keys place stones, refuse a taken cell, and reach the swap button only while it shows', () => {
  phone.start(game, { p2: true, level: 'easy' });
  const keys = (...names: string[]) => names.forEach(phone.key);
  const toBottom = Array(7).fill('ArrowDown');
  // The first arrow shows the cursor on the centre, 24, and the second moves it to 25. The first
  // Enter places the stone, the next one is refused.
  keys('ArrowUp', 'ArrowRight', 'Enter', 'Enter');
  expect(game._s.pos).toMatchObject({ moves: 1, last: 25 });
  keys(...toBottom, 'Enter');
  expect(game._s.pos.last).toBe('swap');
  // With the button gone the cursor stops in the bottom row, at 46.
  keys(...toBottom, 'Enter');
  expect(game._s.pos.last).toBe(46);
});
