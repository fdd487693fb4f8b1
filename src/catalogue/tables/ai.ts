import type { LevelId } from '../../base/terms.ts';
import { chessAi } from '../../games/chess/ai.ts';
import { type ChessTurn, chessPayload } from '../../games/chess/rules.ts';
import { goAi } from '../../games/go/ai.ts';
import type { GoTurn } from '../../games/go/rules.ts';
import { janggiAi } from '../../games/janggi/ai.ts';
import type { JanggiTurn } from '../../games/janggi/rules.ts';
import { tttAi } from '../../games/tictactoe/ai.ts';
import type { TttState } from '../../games/tictactoe/rules.ts';
import type { TurnState } from '../../kits/turn/rules.ts';

interface Ai {
  /** Returns a move for the side to move, in the form that the game's rules accept. */
  move(state: TurnState, lv: LevelId): unknown;
}

/** The AIs that the server runs in ranked AI matches, by game id. The page imports each game's AI directly. */
const AI: Readonly<Partial<Record<string, Ai>>> = {
  chess: { move: ({ st }: ChessTurn, lv) => chessPayload(chessAi(st, lv)) },
  go: { move: ({ g }: GoTurn, lv) => goAi(g, lv) },
  janggi: { move: ({ st }: JanggiTurn, lv) => janggiAi(st, lv) },
  tictactoe: { move: ({ q, turn }: TttState, lv) => tttAi(q[turn], q[1 - turn], lv) },
};
export const AI_GAMES: readonly string[] = Object.keys(AI);

/** Blocks the thread for up to the level's time budget: 3 seconds in go. */
export const aiMove = (game: string, state: TurnState, lv: LevelId): unknown => AI[game]?.move(state, lv) ?? null;
