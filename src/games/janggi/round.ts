import type { CanvasButton } from '../../kits/buttons.ts';
import type { Board } from '../../kits/turn/board.ts';
import type { JanggiMove } from './board.ts';
import type { JanggiAction } from './core.ts';
import type { JanggiTurn } from './rules.ts';

export interface Round extends Board<JanggiTurn, JanggiAction> {
  /** The selected point, or -1, and the moves of its piece. */
  sel: number;
  legal: readonly JanggiMove[];
  /** The arrangement that is highlighted while the player chooses. */
  pick: number;
  /** The last move, for its marks. A pass leaves it standing. */
  last: JanggiMove | null;
  /** The title of the result, once the round is over. */
  msg: string;
  /** One button for each of `SETUPS`. */
  readonly setups: readonly CanvasButton[];
  readonly confirm: CanvasButton;
  readonly pass: CanvasButton;
  /** The keyboard focus is on the pass button. */
  onButton: boolean;
}

export const MOVE_SECONDS = 0.2;
