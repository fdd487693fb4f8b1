import type { LevelId } from '../../base/terms.ts';
import { chessAi } from '../../games/chess/ai.ts';
import type { ChessTurn } from '../../games/chess/rules.ts';
import { goAi } from '../../games/go/ai.ts';
import type { GoTurn } from '../../games/go/rules.ts';
import { janggiAi } from '../../games/janggi/ai.ts';
import type { JanggiTurn } from '../../games/janggi/rules.ts';
import { tttAi } from '../../games/tictactoe/ai.ts';
import type { TttState } from '../../games/tictactoe/rules.ts';
import type { TurnState } from '../../kits/turn/rules.ts';

interface Ai {
  /** The move of the side to move, as the game's rules take it. */
  move(state: TurnState, lv: LevelId): unknown;
}
/** The server plays these in ranked AI matches. The page has each game's AI beside its screen and never needs this table. */
const AI: Readonly<Partial<Record<string, Ai>>> = {
  tictactoe: { move: ({ q, turn }: TttState, lv) => tttAi(q[turn], q[turn === 0 ? 1 : 0], lv) },
  chess: {
    move({ st }: ChessTurn, lv) {
      const best = chessAi(st, lv);
      return best && { from: best.from, to: best.to, promo: best.promo ?? 0 };
    },
  },
  go: { move: ({ g }: GoTurn, lv) => goAi(g, lv) },
  janggi: { move: ({ st }: JanggiTurn, lv) => janggiAi(st, lv) },
};
export const AI_GAMES: readonly string[] = Object.keys(AI);

/** Holds its thread for up to the level's budget: 3 seconds in go. */
export const aiMove = (game: string, state: TurnState, lv: LevelId): unknown => AI[game]?.move(state, lv) ?? null;
