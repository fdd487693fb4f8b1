import type { LevelId } from '../../base/terms.ts';
import { backgammonAi } from '../../games/backgammon/ai.ts';
import { type BgState, sideOf } from '../../games/backgammon/rules.ts';
import { checkersAiAs } from '../../games/checkers/ai.ts';
import { type CkState, ckSide } from '../../games/checkers/rules.ts';
import { chessAi } from '../../games/chess/ai.ts';
import { type ChessTurn, chessPayload } from '../../games/chess/rules.ts';
import { connect4AiAs } from '../../games/connect4/ai.ts';
import type { C4State } from '../../games/connect4/rules.ts';
import { goAi } from '../../games/go/ai.ts';
import type { GoTurn } from '../../games/go/rules.ts';
import { gomokuAct } from '../../games/gomoku/ai.ts';
import type { GomokuState } from '../../games/gomoku/rules.ts';
import { hexAi } from '../../games/hex/ai.ts';
import type { HexTurn } from '../../games/hex/rules.ts';
import { janggiAi } from '../../games/janggi/ai.ts';
import type { JanggiTurn } from '../../games/janggi/rules.ts';
import { reversiAiAs } from '../../games/reversi/ai.ts';
import type { RvState } from '../../games/reversi/rules.ts';
import { tttAi } from '../../games/tictactoe/ai.ts';
import type { TttState } from '../../games/tictactoe/rules.ts';
import type { TurnState } from '../../kits/turn/rules.ts';

interface Ai {
  /** Returns a move for the side to move, in the form that the game's rules accept. */
  move(state: TurnState, lv: LevelId): unknown;
}

/** The AIs that the server runs in ranked AI matches, by game id. The page imports each game's AI directly. */
const AI: Readonly<Partial<Record<string, Ai>>> = {
  checkers: { move: ({ b, turn }: CkState, lv) => ({ path: checkersAiAs(b, lv, ckSide(turn))?.path }) },
  backgammon: { move: ({ b, left, turn }: BgState, lv) => ({ seq: backgammonAi(b, left, lv, sideOf(turn)) }) },
  chess: { move: ({ st }: ChessTurn, lv) => chessPayload(chessAi(st, lv)) },
  connect4: { move: ({ b, turn }: C4State, lv) => connect4AiAs(b, lv, turn + 1) },
  go: { move: ({ g }: GoTurn, lv) => goAi(g, lv) },
  gomoku: { move: (st: GomokuState, lv) => gomokuAct(st, lv, st.turn) },
  hex: { move: ({ st }: HexTurn, lv) => hexAi(st, lv) },
  janggi: { move: ({ st }: JanggiTurn, lv) => janggiAi(st, lv) },
  reversi: { move: ({ b, turn }: RvState, lv) => reversiAiAs(b, lv, turn + 1)?.i },
  tictactoe: { move: ({ q, turn }: TttState, lv) => tttAi(q[turn], q[1 - turn], lv) },
};
export const AI_GAMES: readonly string[] = Object.keys(AI);

/** Blocks the thread for up to the level's time budget: 3 seconds in go. */
export const aiMove = (game: string, state: TurnState, lv: LevelId): unknown => AI[game]?.move(state, lv) ?? null;
