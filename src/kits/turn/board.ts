import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { net, pump, serverPosition } from './net.ts';
import type { TurnOver, TurnRules, TurnState } from './rules.ts';
import { type BoardResult, endBoard, ownSeat } from './screen.ts';

// Runs a round of a two-player board game: against the app's AI, for two on one device, or online. A game spreads
// `newBoard` into its round, calls `updateBoard` every frame and `playOwn` on a press, and draws `pos`.
//
// A move changes `pos` at once, and the picture follows by `E.progress(movedAt, …)`. `E.clock` keeps running after the
// round has ended, so the deciding move is animated to its end like any other.

/** What a game supplies. `S` is the state of its rules, `M` a move as its rules accept it. */
export interface BoardGame<S extends TurnState, M> {
  readonly rules: TurnRules<S>;
  /**
   * Called after anybody's move was applied to `pos`: play its sounds and start its animation. Returns the seconds for
   * which the next move must wait.
   */
  moved(move: PlayedMove<S, M>): number;
  /** Called when those seconds have passed, as when a disc lands. With this hook, the round does not end before it. */
  landed?(): void;
  /** Called after the server has replaced `pos`: clear selections and animations. */
  loaded(): void;
  /** Called once, when a move has ended the game. */
  result(over: TurnOver): BoardResult;
  /** Seconds before the AI starts: when it opens the game, and after a move has been shown. */
  readonly aiDelay: readonly [opening: number, reply: number];
  /** Finds the AI's move, at once or in a worker, and passes it to `play`. */
  think(request: AiRequest<M>): void;
}
export interface PlayedMove<S, M> {
  readonly seat: Seat;
  readonly m: M;
  /** Made by a person at this device. */
  readonly local: boolean;
  /** The position before the move. */
  readonly before: S;
}
interface AiRequest<M> {
  /** False once the round is over or replaced. Pass it to the worker client. */
  wanted(): boolean;
  /** Returns false if the rules refuse the move: pass a fallback then, or `think` is called again after the delay. */
  play(m: M): boolean;
}

/** The part of a round that the kit keeps. Fields that end in "At" are times of `E.clock`. */
export interface Board<S extends TurnState = TurnState, M = unknown> {
  readonly game: BoardGame<S, M>;
  /** The position. Online it is replaced by the server's after every move, so keep screen state out of it. */
  pos: S;
  /** The player's seat; 0 with two players on one device. */
  readonly own: Seat;
  /** When the last move was made, and when its animation ends. */
  movedAt: number;
  settledAt: number;
  /** `landed` is still to be called for the last move. */
  landing: boolean;
  /** The earliest time at which the AI starts. */
  aiAt: number;
  thinking: boolean;
  /** The square of the keyboard cursor; -1 while it is hidden. */
  cursor: number;
  /** The last refused press. `square` is -1 for a press out of turn. */
  refused: { readonly square: number; readonly at: number };
}

const LONG_AGO = Number.NEGATIVE_INFINITY;
/** Counts rounds. An AI request notes it, and its answer is dropped if it has changed. */
let roundCount = 0;

/** For `init`. `start` is the opening position of a local round; online the server's position is taken instead. */
export function newBoard<S extends TurnState, M>(game: BoardGame<S, M>, start = game.rules.init()): Board<S, M> {
  roundCount++;
  return {
    game,
    pos: serverPosition<S>() ?? start,
    own: ownSeat(),
    movedAt: LONG_AGO,
    settledAt: LONG_AGO,
    landing: false,
    aiAt: E.clock + game.aiDelay[0],
    thinking: false,
    cursor: -1,
    refused: { square: -1, at: LONG_AGO },
  };
}

const isRunning = ({ over, counting }: TurnState): boolean => !over && !counting;

/** True while the last move is being animated. */
export const isMoving = ({ settledAt }: Board): boolean => E.clock < settledAt;

/** True on the turn of a person at this device. Online, every earlier move must be confirmed and shown first. */
export function hasTurn({ pos, own }: Board): boolean {
  const match = net();
  if (!isRunning(pos)) return false;
  return match ? match.myTurn && !match.evs.length && pos.turn === own : E.p2 || pos.turn === own;
}

export const mayMove = (board: Board): boolean => hasTurn(board) && !isMoving(board);

/** Plays the move of the person at this device, and sends it online. Returns false if it is illegal or out of turn. */
export function playOwn<S extends TurnState, M>(board: Board<S, M>, m: M): boolean {
  if (!hasTurn(board) || !play(board, board.pos.turn, m)) return false;
  net()?.move(m);
  return true;
}

/** For `update`: shows the online opponent's moves one by one, and starts the AI when it is due. */
export function updateBoard<S extends TurnState, M>(board: Board<S, M>): void {
  const { pos, own, thinking, aiAt } = board;
  if (!isMoving(board)) land(board);
  if (net()) followMatch(board);
  else if (!E.p2 && isRunning(pos) && pos.turn !== own && !thinking && E.clock >= aiAt) startAi(board);
}

/** Reports the end if `pos` is over. Moves do this by themselves; call it after ending the game otherwise, as by counting. */
export function finishBoard({ game, pos: { over }, own }: Board): void {
  if (over) endBoard(own, over.winner, game.result(over));
}

function play<S extends TurnState, M>(board: Board<S, M>, seat: Seat, m: M): boolean {
  const { game, pos, own } = board;
  land(board);
  const before = structuredClone(pos);
  if (!game.rules.play(pos, seat, m)) return false;
  board.movedAt = E.clock;
  board.settledAt = E.clock + game.moved({ seat, m, before, local: seat === own || (E.p2 && !net()) });
  board.aiAt = board.settledAt + game.aiDelay[1];
  if (game.landed) board.landing = true;
  else finishBoard(board);
  return true;
}

/** Ends the wait for the last move to land, and with it a game that this move has decided. */
export function land(board: Board): void {
  if (!board.landing) return;
  board.landing = false;
  board.game.landed?.();
  finishBoard(board);
}

function followMatch<S extends TurnState, M>(board: Board<S, M>): void {
  const load = (st: S) => {
    board.pos = st;
    board.movedAt = board.settledAt = LONG_AGO;
    board.landing = false;
    board.game.loaded();
  };
  const confirm = (_seat: Seat, _m: M, st: S) => {
    board.pos = st;
  };
  const follow = (seat: Seat, m: M, st: S) => (play(board, seat, m) ? confirm(seat, m, st) : load(st));
  pump(follow, load, confirm, () => isMoving(board));
  if (net()?.result) land(board); // the engine ends the round in this frame
}

function startAi<S extends TurnState, M>(board: Board<S, M>): void {
  const [round, game] = [roundCount, E.game];
  board.thinking = true;
  board.game.think({
    wanted: () => round === roundCount && E.game === game && isRunning(board.pos),
    play(m) {
      board.thinking = false;
      board.aiAt = E.clock + board.game.aiDelay[1];
      return play(board, board.pos.turn, m);
    },
  });
}
