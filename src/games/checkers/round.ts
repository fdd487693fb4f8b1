import type { Seat } from '../../base/terms.ts';
import type { Board } from '../../kits/turn/board.ts';
import { CK_MEN, type CkBoard, type CkMove, type CkPayload, type CkState, ckSide } from './rules.ts';

/** Seat 0 is red. */
export interface Round extends Board<CkState, CkPayload> {
  /** The moves of the side to move. */
  legal: readonly CkMove[];
  /** The selected square, or -1. */
  sel: number;
  /** The board before the last move: what is drawn while that move is animated. */
  before: CkBoard;
  /** The status line once the game is over. */
  msg: string;
}

/** Seconds for a step, or for one jump of a capture. */
export const HOP_SECONDS = 0.16;

/** The moves of the selected piece. */
export const optionsOf = ({ legal, sel }: Round): CkMove[] => legal.filter(({ path }) => path[0] === sel);

export const mustCapture = ({ legal }: Round): boolean => legal.some(({ caps }) => caps.length);

/** The number of pieces that a seat has captured. */
export const takenBy = (b: CkBoard, seat: Seat): number =>
  CK_MEN - b.filter((piece) => piece * ckSide(seat) < 0).length;
