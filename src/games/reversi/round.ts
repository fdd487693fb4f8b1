import { E } from '../../engine/e.ts';
import type { Board } from '../../kits/turn/board.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import type { RvState } from './rules.ts';

/** Seat 0 is black. */
export interface Round extends Board<RvState, number> {
  /** The cells that the side to move may play. */
  hints: readonly number[];
  /** By cell, the last animation of its disc: when it starts by `E.clock`, and whether the disc is new or flipped. */
  readonly flip: Map<number, { readonly at: number; readonly placed: boolean }>;
}

export const FLIP_SECONDS = 0.28;

/** By seat. */
export const COLOR_NAMES = ['흑', '백'] as const;
/** Emoji, each followed by U+FE0F so that it keeps its colour. In the text's light ink a filled circle reads as white. */
export const MARKS = ['⚫️', '⚪️'] as const;

/** The line under the board. */
export function status({ pos: { over, turn }, own }: Round): string {
  if (over) return '게임 종료';
  return E.p2 ? `${COLOR_NAMES[turn]} 차례 (${MARKS[turn]})` : turnLine(turn, own, MARKS);
}
