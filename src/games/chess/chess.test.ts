/*
 * Tests the chess code in three parts: the move generator against known counts, the endings
 * through the `chess` rules, and the search on small positions. Positions are given as FEN and
 * moves as short texts, which `square` and `move` turn into board indices. `make` and `chess.play`
 * change the state they are given, so a test that expects no trace compares with a `clone` taken
 * beforehand.
 */
import { expect, test } from 'vitest';
import { type ChessMove, type ChessState, clone, initial, insufficient, make, moves, posKey, unmake } from './core.ts';
import { fromFEN, perft } from './fen.ts';
import { type ChessTurn, chess, findMove } from './rules.ts';
import { search } from './search.ts';

/**
 * Ranks count from the bottom but rows from the top: "e3" gives 4 + 8 * (8 - 3) = 44. Characters
 * after the second are ignored, so `move` can pass its whole text.
 */
const square = (name: string): number => 'abcdefgh'.indexOf(name[0]) + 8 * (8 - Number(name[1]));
/** "e2e4", with the piece's code behind a promotion. */
const move = (text: string) => ({
  from: square(text),
  to: square(text.slice(2)),
  promo: Number(text[4] ?? 0),
});

// ── the move generator ───────────────────────────────────────────────────────────────────────────────────────────────

const KIWIPETE = 'r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R w KQkq - 0 1';
/** The published counts. Together these positions hold every special rule. */
test.each([
  ['the start', 'rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1', [20, 400, 8902]],
  ['castling and pins', KIWIPETE, [48, 2039, 97862]],
  ['en passant that opens a rank', '8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8 w - - 0 1', [14, 191, 2812, 43238]],
  ['promotions', 'r3k2r/Pppp1ppp/1b3nbN/nP6/BBP1P3/q4N2/Pp1P2PP/R2Q1RK1 w kq - 0 1', [6, 264, 9467]],
  ['promotion with check', 'rnbq1k1r/pp1Pbppp/2p5/8/2B5/8/PPP1NnPP/RNBQK2R w KQ - 1 8', [44, 1486, 62379]],
])('perft: %s', (_, fen, counts) => {
  // All depths share this position, so `perft` has to leave it as it was or the next count goes
  // wrong.
  const st = fromFEN(fen);
  expect(counts.map((__, i) => perft(st, i + 1))).toEqual(counts);
});

test('a move taken back leaves no trace', () => {
  const st = fromFEN(KIWIPETE);
  // `make` writes into the board array itself; a second reference to it would change along and
  // prove nothing.
  const before = clone(st);
  for (const one of moves(st)) {
    const undo = make(st, one);
    unmake(st, one, undo);
    expect(st).toEqual(before);
  }
});

test.each([
  ['can be taken', '4k3/8/8/8/3p4/8/4P3/4K3', 'e2e4', square('e3')],
  ['no pawn stands beside', '4k3/8/8/8/8/8/4P3/4K3', 'e2e4', -1],
  ['taking it would open the rank to the king', '6K1/8/8/8/k3p2R/8/3P4/8', 'd2d4', -1],
])('a double step in the key of a position: %s', (_, fen, text, ep) => {
  const st = fromFEN(`${fen} w - - 0 1`);
  make(st, findMove(st, move(text)) as ChessMove);
  // `make` notes the passed square after every double step, but the key keeps it only if a legal
  // capture there exists: 44 in the first case, -1 in the other two.
  expect(posKey(st).split('|').at(-1)).toBe(String(ep));
});

test.each([
  ['4k3/8/8/8/8/8/8/4K3', true],
  ['4k3/8/8/8/8/8/8/4KN2', true],
  ['4k3/8/8/8/8/8/8/3NKN2', false],
  ['4kb2/8/8/8/8/8/8/2B1K3', true], // both on dark squares
  ['2b1k3/8/8/8/8/8/8/2B1K3', false],
  ['4k3/8/8/8/8/8/7P/4K3', false],
])('too little to mate: %s %s', (fen, dead) => {
  // Bishops alone are dead only on one shade: c1 (58) and f8 (5) both give 1, while c8 (2) gives
  // 0.
  expect(insufficient(fromFEN(`${fen} w - - 0 1`).b)).toBe(dead);
});

// ── how a game ends ──────────────────────────────────────────────────────────────────────────────────────────────────

const from = (fen: string): ChessTurn => {
  const st: ChessState = fromFEN(fen);
  // Side 1 becomes seat 0 and side -1 seat 1. The loaded position is entered in `keys` as having
  // occurred once.
  return { ...chess.init(), st, turn: st.turn === 1 ? 0 : 1, keys: { [posKey(st)]: 1 } };
};
/**
 * Four half-moves that bring both knights home. Played twice, they produce the starting position
 * for the third time, counting the start itself.
 */
const SHUFFLE = ['g1f3', 'g8f6', 'f3g1', 'f6g8'];

test.each<[why: string, fen: string | null, texts: string[], winner: 0 | 1 | null]>([
  ['mate', null, ['f2f3', 'e7e5', 'g2g4', 'd8h4'], 1],
  ['mate', '7k/8/6K1/8/8/8/8/R7 w - - 99 80', ['a1a8'], 0], // before the fifty moves
  ['stalemate', '7k/8/6K1/8/8/8/8/5Q2 w - - 0 1', ['f1f7'], null],
  ['material', '7k/8/8/8/8/8/6p1/7K w - - 0 1', ['h1g2'], null],
  ['repeat', null, [...SHUFFLE, ...SHUFFLE], null],
  ['fifty', '7k/8/8/8/8/8/R7/7K w - - 99 80', ['a2a3'], null],
])('%s', (why, fen, texts, winner) => {
  const state = fen ? from(fen) : chess.init();
  for (const text of texts) {
    // Checked before each move, so the game has to end with the last one and not sooner.
    expect(state.over).toBeNull();
    expect(chess.play(state, state.turn, move(text))).toBe(true);
  }
  expect(state.over).toEqual({ winner, why });
});

test('a pawn on its last step has to say what it becomes', () => {
  const play = (text: string) => chess.play(from('7k/P7/8/8/8/8/8/7K w - - 0 1'), 0, move(text));
  // Refused are a missing piece, a king (6) and a pawn (1); a queen (5) and a knight (2) are
  // accepted. Each try gets a fresh position.
  expect(['a7a8', 'a7a86', 'a7a81', 'a7a85', 'a7a82'].map(play)).toEqual([false, false, false, true, true]);
});

// ── the search ───────────────────────────────────────────────────────────────────────────────────────────────────────

test('the search finds a mate in two and leaves the position alone', () => {
  const st = fromFEN('kbK5/pp6/1P6/8/8/8/8/R7 w - - 0 1');
  const before = clone(st);
  // Mate in two is three half-moves, within the depth of 4, and the generous time keeps a slow
  // machine from cutting the search short.
  expect(search(st, { maxDepth: 4, ms: 60_000, noise: 0 })).toMatchObject({ from: square('a1'), to: square('a6') });
  expect(st).toEqual(before);
});

test('without time it answers its first thought, and nothing where there is no move', () => {
  const capture = '4k3/8/8/3q4/4P3/8/8/R3K3 w - - 0 1';
  for (const limit of [
    { maxDepth: 0, ms: 100 },
    { maxDepth: 9, ms: -1 },
  ]) {
    // One limit allows no depth, the other has run out before it starts. Taking the queen must
    // still come first, whatever the noise.
    expect(search(fromFEN(capture), { ...limit, noise: 500 })).toMatchObject({ to: square('d5') });
  }
  // Black is stalemated here, so there is no move to return.
  expect(search(fromFEN('7k/5Q2/6K1/8/8/8/8/8 b - - 0 1'), { maxDepth: 2, ms: 100, noise: 0 })).toBeNull();
  expect(search(initial(), { maxDepth: 2, ms: 60_000, noise: 180 })).not.toBeNull();
});
