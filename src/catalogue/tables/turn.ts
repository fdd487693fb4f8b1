import { backgammon } from '../../games/backgammon/rules.ts';
import { checkers } from '../../games/checkers/rules.ts';
import { chess } from '../../games/chess/rules.ts';
import { connect4 } from '../../games/connect4/rules.ts';
import { go } from '../../games/go/rules.ts';
import { gomoku } from '../../games/gomoku/rules.ts';
import { hex } from '../../games/hex/rules.ts';
import { janggi } from '../../games/janggi/rules.ts';
import { reversi } from '../../games/reversi/rules.ts';
import { tictactoe } from '../../games/tictactoe/rules.ts';
import type { TurnRules } from '../../kits/turn/rules.ts';

/** The rules of every turn-based 1:1 game, by game id. The server validates online moves with them. */
export const TURN: Readonly<Partial<Record<string, TurnRules>>> = {
  checkers,
  backgammon,
  chess,
  connect4,
  go,
  gomoku,
  hex,
  janggi,
  reversi,
  tictactoe,
};
