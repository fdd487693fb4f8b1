import { chess } from '../../games/chess/rules.ts';
import { go } from '../../games/go/rules.ts';
import { janggi } from '../../games/janggi/rules.ts';
import { tictactoe } from '../../games/tictactoe/rules.ts';
import type { TurnRules } from '../../kits/turn/rules.ts';

export type { TurnOver, TurnRules, TurnState } from '../../kits/turn/rules.ts';

/** The rules of every turn-based 1:1 game, by game id. The server validates online moves with them. */
export const TURN: Readonly<Partial<Record<string, TurnRules>>> = {
  chess,
  go,
  janggi,
  tictactoe,
};
