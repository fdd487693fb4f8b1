import type { CardPile, Table } from '../../kits/cards/index.ts';
import type { SolitaireButton } from '../../kits/cards/solitaire/index.ts';

export interface Round {
  /** The history keeps the number of completed suits beside the cards. */
  readonly table: Table<Pick<Round, 'done'>>;
  readonly columns: readonly CardPile[];
  /** One pile for each completed suit, filled from the first. */
  readonly completed: readonly CardPile[];
  readonly stock: CardPile;
  /** May fall below 0. `E.score` stays 0 until the end, because an unfinished game makes no record. */
  score: number;
  /** Moves, deals and undos. */
  moves: number;
  /** Completed suits. */
  done: number;
  won: boolean;
  /** A hint asked to fill the empty columns for a deal. Without this, the next one would take the filling back. */
  dealNext: boolean;
  /** The top of the bottom bar, which holds the completed suits, the buttons and the stock. */
  barY: number;
  btns: readonly SolitaireButton[];
}
