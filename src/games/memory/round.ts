// The deal and the state of a round. Every `at` is the `E.clock` at which an animation began.

import { shuffle } from '../../base/util.ts';
import type { PerLevel } from '../../engine/levels.ts';

export const COLS = 4;
/** `limit` is in seconds from the first card. */
export const LV: PerLevel<{ readonly pairs: number; readonly limit: number }> = {
  easy: { pairs: 6, limit: 60 },
  normal: { pairs: 8, limit: 60 },
  hard: { pairs: 12, limit: 90 },
};

export interface Card {
  /** The two cards of a pair share it; it is also the index of their symbol. */
  readonly value: number;
  open: boolean;
  /** The card's last turn: how far it was face up then (0 to 1), and when that was. */
  turn: { readonly from: number; readonly at: number };
  foundAt: number | null;
}

export interface Round {
  readonly pairs: number;
  readonly limit: number;
  /** Row by row from the top left. */
  readonly cards: readonly Card[];
  /** The one or two cards turned in the current try. */
  sel: Card[];
  /** Seconds until two different cards turn back; presses are ignored meanwhile. */
  lockT: number;
  /** The first card has been turned, and the seconds since. */
  started: boolean;
  time: number;
  tries: number;
  found: number;
  wonAt: number | null;
}

export function deal(pairs: number): Card[] {
  const values = Array.from({ length: 2 * pairs }, (_, i) => i % pairs);
  return shuffle(values).map((value) => ({ value, open: false, turn: { from: 0, at: 0 }, foundAt: null }));
}
