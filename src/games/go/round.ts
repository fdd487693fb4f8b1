import type { CanvasButton } from '../../kits/buttons.ts';
import type { Board } from '../../kits/turn/board.ts';
import type { Score } from './core.ts';
import type { GoTurn } from './rules.ts';

/** A finished board, counted with these stones as dead. */
export interface Count {
  readonly dead: ReadonlySet<number>;
  readonly result: Score;
  /** Per point, the colour whose territory it is. */
  readonly owners: Uint8Array;
  /** When, by `E.clock`, the first count of this round appeared. */
  readonly at: number;
}

export interface Round extends Board<GoTurn, number> {
  /** The previewed point, or -1. A second press on it places the stone. */
  pre: number;
  /** A finger is down and drags the preview. */
  aim: boolean;
  /** The points that the last move has emptied. */
  captured: readonly number[];
  /** Null until the dead stones are known. */
  count: Count | null;
  /** Replaces the status line while set. */
  msg: string;
  /** At most one of them shows at a time, in the same place. */
  readonly btns: readonly [pass: CanvasButton<'pass'>, done: CanvasButton<'done'>];
  /** The keyboard focus is on the button. */
  onButton: boolean;
}
