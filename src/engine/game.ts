import type { MatchOptions } from '../net/wire.ts';
import type { GameData } from './data.ts';

/**
 * A game's code: the hooks that the engine calls. Positions are in layout pixels, times in seconds.
 * `down`, `move`, `up` and `key` come only during play.
 */
export interface GameHooks {
  /** Builds a new round and lays it out. `E.level`, `E.opts` and `E.rand` are set, the state is not "play" yet. */
  init(): void;
  /** Every frame of play, before drawing; `dt` is 0 to 0.05. */
  update(dt: number): void;
  /** Every frame, also paused, while the round ends and behind the result. Animations read `E.clock`. */
  draw(c: CanvasRenderingContext2D): void;
  /** The canvas was resized during a round. The engine does not call it at the start: `init` does. */
  layout?(): void;
  down?(x: number, y: number, id: number): void;
  move?(x: number, y: number, dx: number, dy: number, id: number): void;
  up?(x: number, y: number, id: number): void;
  /** Discard what a press began, without committing it; without an id, every press. Called in any state. */
  cancel?(id?: number): void;
  /** `name` is that of `KeyboardEvent.key`, with letters in lower case. */
  key?(name: string): void;
  /** Play continues after a pause. */
  resume?(): void;
  /** The player leaves a paused round, perhaps for good. If it is decided and only its end is not shown yet, end it now. */
  settle?(): void;
  /** Whether the round's progress is stored, so that a round that is left now can be resumed. */
  isSaved?(): boolean;
  /** For a restart while `isSaved`: empties the board of the round, which goes on. Other restarts begin a new round. */
  restart?(): void;
  /** Play continues after a loss: put the player somewhere safe. A game with this hook gets one revive per round. */
  revive?(): void;
  /** How a room's row names its match options (see `onlineOpt` in the game's data). */
  onlineOptLabel?(opt: MatchOptions): string;
  /** Tells the player's seat as a match begins, where `seatNames` alone says too little. */
  onlineSeat?(you: number, opt: MatchOptions): string;
  /** A seat's score (higher ranks first) and its line of text on the result of a party. */
  partyScore?(st: unknown, seat: number): number;
  partyLine?(st: unknown, seat: number): string;
}

/** A game as the catalogue lists it: its code may not have been fetched yet. */
export type GameDef = GameData & Partial<GameHooks>;
export type LoadedGame = GameData & GameHooks;

/**
 * Adds a game's hooks, getters included, to the same object that the catalogue lists. Earlier references to that object
 * thus get the code too, and `E.game === about` holds.
 */
export function defineGame<A extends GameData, H extends GameHooks>(about: A, hooks: H & ThisType<A & H>): A & H {
  Object.defineProperties(about, Object.getOwnPropertyDescriptors(hooks));
  return about as A & H;
}
