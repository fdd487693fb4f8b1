import type { Level } from '../base/terms.ts';
import type { MatchOptions } from '../net/wire.ts';
import type { GameData } from './data.ts';

/**
 * The code half of a game: what the engine calls. Positions are layout pixels of the canvas, times are seconds.
 * `down`, `move`, `up` and `key` come only during play.
 */
export interface GameHooks {
  /** Builds the whole round afresh and lays it out. `E.level`, `E.opts` and `E.rand` are set, the state is not "play" yet. */
  init(): void;
  /** Every frame of play, before drawing; `dt` is 0 to 0.05. */
  update(dt: number): void;
  /** Every frame, also paused, while the round ends and behind the result. What is merely seen goes by `E.clock`. */
  draw(c: CanvasRenderingContext2D): void;
  /** The canvas changed its size during a round. `init` calls it itself. */
  layout?(): void;
  down?(x: number, y: number, id: number): void;
  move?(x: number, y: number, dx: number, dy: number, id: number): void;
  up?(x: number, y: number, id: number): void;
  /** Drop what a press began, never commit it. Without an id: every press. Comes in any state. */
  cancel?(id?: number): void;
  key?(name: string): void;
  /** Play goes on after a pause. */
  resume?(): void;
  /** Play goes on after a lost round: stand somewhere safe. Its presence alone offers one revive a round. */
  revive?(): void;
  /** What the sheet's choices make of an online match, and a room's label for it. */
  onlineOpt?(level: Level, opts: Readonly<Record<string, string>>): MatchOptions;
  onlineOptLabel?(opt: MatchOptions): string;
  /** A seat's figure and line on the result of a party, higher first. */
  partyScore?(st: unknown, seat: number): number;
  partyLine?(st: unknown, seat: number): string;
}

/** A game as the catalogue lists it: its code may not have been fetched yet. */
export type GameDef = GameData & Partial<GameHooks>;
export type LoadedGame = GameData & GameHooks;

/**
 * Lays a game's hooks on the very object that the catalogue lists, getters alive. So whoever holds the object from
 * before has the code from now on, and `E.game === about` holds.
 */
export function defineGame<A extends GameData, H extends GameHooks>(about: A, hooks: H & ThisType<A & H>): A & H {
  Object.defineProperties(about, Object.getOwnPropertyDescriptors(hooks));
  return about as A & H;
}
