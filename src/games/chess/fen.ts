// Positions in standard notation and the move count that checks the generator, for the tests and the bench.

import { type ChessState, make, moves, type Side, unmake } from './core.ts';

/** A position in Forsyth-Edwards Notation. */
export function fromFEN(fen: string): ChessState {
  const [placement, side, rights = '', ep = '-', half, full] = fen.split(' ');
  const rows = placement.replaceAll('/', '').replaceAll(/\d/g, (empty) => '.'.repeat(Number(empty)));
  const turn: Side = side === 'w' ? 1 : -1;
  return {
    b: [...rows].map((letter) => {
      const code = '.pnbrqk'.indexOf(letter.toLowerCase());
      return letter === letter.toLowerCase() ? -code || 0 : code;
    }),
    turn,
    castle: {
      wk: rights.includes('K'),
      wq: rights.includes('Q'),
      bk: rights.includes('k'),
      bq: rights.includes('q'),
    },
    ep: ep === '-' ? -1 : 'abcdefgh'.indexOf(ep[0]) + 8 * (8 - Number(ep[1])),
    half: Number(half) || 0,
    full: Number(full) || 1,
  };
}

/** Counts the sequences of legal moves of a length: the usual proof that a move generator is right. */
export function perft(st: ChessState, depth: number): number {
  if (!depth) return 1;
  const list = moves(st);
  if (depth === 1) return list.length;
  let leaves = 0;
  for (const move of list) {
    const undo = make(st, move);
    leaves += perft(st, depth - 1);
    unmake(st, move, undo);
  }
  return leaves;
}
