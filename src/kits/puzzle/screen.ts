// The contract between the puzzle kit and one puzzle game.

import type { Box } from '../../base/geometry.ts';
import type { Solution } from './finish.ts';
import type { Maker } from './make.ts';
import type { PuzzleKind } from './seeds.ts';
import type { PuzzleSession, Saved } from './session.ts';
import type { ToolBoxes } from './tools.ts';

/** The kit's part of a round. It shares one record with the game's own state, and exists once the puzzle has arrived. */
export interface PuzzleRound<Hint> {
  readonly session: PuzzleSession;
  /** The puzzle is solved. */
  over: boolean;
  /** Seconds played, including those before a resume. */
  time: number;
  hints: number;
  /** The hint to highlight on the board. The game sets it to null when the board changes, which also closes the panel. */
  hint: Hint | null;
  /** Saves the progress. */
  save(): void;
  /** Call it after every finished move: reports a valid action, saves, and ends the round if the board is solved. */
  commit(): void;
}

/** A hint with the text of its panel. */
export interface Explanation<Hint> {
  readonly hint: Hint;
  readonly text: string;
  /** For a hint that points out a mistake: the panel's title, shown in red. */
  readonly mistake?: string;
}

/** What one puzzle game adds to the kit. `State` is its own round state, `Hint` the hint type of its solver. */
export interface PuzzleScreen<Puzzle, State, Hint, Round = State & PuzzleRound<Hint>> {
  /** A maker that runs in the worker, or a function for puzzles that are cheap enough to make on the page. */
  readonly source: { readonly kind: PuzzleKind; readonly generate: Maker<Puzzle> } | ((sess: PuzzleSession) => Puzzle);
  /** The state of an untouched board. */
  start(puzzle: Puzzle): State;
  /** The fields to save. The kit adds `time` and `hints`. */
  progress(round: Round): object;
  /** Takes over saved progress. Returns false, and changes nothing, when the progress does not fit the puzzle. */
  restore(round: Round, saved: Saved): boolean;
  isSolved(round: Round): boolean;
  /** Called once, when the board is solved: starts the game's own celebration and returns what the result needs. */
  complete(round: Round): Solution;
  /** Returns false when there is nothing to undo. The kit plays the sound and saves. */
  undo(round: Round): boolean;
  /** Returns null when there is nothing to say, which costs nothing. The kit counts the hint, shows it and saves. */
  hint(round: Round): Explanation<Hint> | null;
  /** The cell that a hint is about: the panel avoids covering it. */
  hintBox?(hint: Hint, round: Round): Box;
  /** Shown in the HUD after the session's label, such as "회전 3/12". */
  hudNote?(round: Round): string;

  /** Lays out the board and returns where undo and hint stand; see `fitBoard`. */
  layout(round: Round): ToolBoxes;
  /** The kit draws undo, hint and the panel on top. */
  draw(c: CanvasRenderingContext2D, round: Round): void;

  // The engine's hooks, called only while the puzzle is unsolved. Presses on the panel, undo and hint never get here.
  down(round: Round, x: number, y: number, id: number): void;
  move?(round: Round, x: number, y: number, id: number): void;
  up?(round: Round, x: number, y: number, id: number): void;
  cancel?(round: Round, id?: number): void;
  key?(round: Round, name: string): void;
  update?(round: Round, dt: number): void;
  /** The keys Z and H work the undo and hint buttons. */
  readonly toolKeys?: boolean;
  /** While this is true, as during a stroke, further presses are ignored. */
  isBusy?(round: Round): boolean;
}
