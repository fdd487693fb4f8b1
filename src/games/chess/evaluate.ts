import { B, type ChessState, K, N, P, Q, R } from './core.ts';

// The published Simplified Evaluation Function: what a piece is worth and where it stands well, in hundredths
// of a pawn. The tables are seen from white, rank 8 first.

/** By piece code. */
export const VALUE = [0, 100, 320, 330, 500, 900, 20000];
/** With at most this much material besides pawns and kings, the king's end-game table applies. */
const ENDGAME = 2600;

/** Four numbers a row are files a to d, and the other half mirrors them. */
const table = (rows: string): number[] =>
  rows
    .trim()
    .split('\n')
    .map((row) => row.trim().split(/ +/).map(Number))
    .flatMap((row) => (row.length === 4 ? [...row, ...row.toReversed()] : row));

const PLACE: Readonly<Record<number, readonly number[]>> = {
  [P]: table(`
      0   0   0   0
     50  50  50  50
     10  10  20  30
      5   5  10  25
      0   0   0  20
      5  -5 -10   0
      5  10  10 -20
      0   0   0   0`),
  [N]: table(`
    -50 -40 -30 -30
    -40 -20   0   0
    -30   0  10  15
    -30   5  15  20
    -30   0  15  20
    -30   5  10  15
    -40 -20   0   5
    -50 -40 -30 -30`),
  [B]: table(`
    -20 -10 -10 -10
    -10   0   0   0
    -10   0   5  10
    -10   5   5  10
    -10   0  10  10
    -10  10  10  10
    -10   5   0   0
    -20 -10 -10 -10`),
  [R]: table(`
      0   0   0   0
      5  10  10  10
     -5   0   0   0
     -5   0   0   0
     -5   0   0   0
     -5   0   0   0
     -5   0   0   0
      0   0   0   5`),
  [Q]: table(`
    -20 -10 -10  -5
    -10   0   0   0
    -10   0   5   5
     -5   0   5   5
      0   0   5   5   5   5   0  -5
    -10   5   5   5   5   5   0 -10
    -10   0   5   0   0   0   0 -10
    -20 -10 -10  -5`),
  [K]: table(`
    -30 -40 -40 -50
    -30 -40 -40 -50
    -30 -40 -40 -50
    -30 -40 -40 -50
    -20 -30 -30 -40
    -10 -20 -20 -20
     20  20   0   0
     20  30  10   0`),
};
const KING_LATE = table(`
    -50 -40 -30 -20
    -30 -20 -10   0
    -30 -10  20  30
    -30 -10  30  40
    -30 -10  30  40
    -30 -10  20  30
    -30 -30   0   0
    -50 -30 -30 -30`);

/** What a piece adds on each square, white's kinds first, then black's mirrored and negated. */
const worth = (kind: number, place: readonly number[], side: number): number[] =>
  place.map((_, square) => side * (VALUE[kind] + place[side === 1 ? square : square ^ 56]));
const KINDS = [P, N, B, R, Q, K];
const WORTH = [
  ...KINDS.toReversed().map((kind) => worth(kind, PLACE[kind], -1)),
  [],
  ...KINDS.map((kind) => worth(kind, PLACE[kind], 1)),
];

/** The score for the side to move. */
export function evaluate({ b, turn }: ChessState): number {
  let score = 0;
  let pieces = 0;
  let kings = 0;
  for (let square = 0; square < 64; square++) {
    const piece = b[square];
    if (!piece) continue;
    score += WORTH[piece + K][square];
    const kind = piece < 0 ? -piece : piece;
    if (kind === K) kings += late(piece, square);
    else if (kind !== P) pieces += VALUE[kind];
  }
  return turn * (pieces > ENDGAME ? score : score + kings);
}

/** The difference between the king's end-game and middle-game value on a square. */
const late = (king: number, square: number): number => {
  const seen = king > 0 ? square : square ^ 56;
  return Math.sign(king) * (KING_LATE[seen] - PLACE[K][seen]);
};
