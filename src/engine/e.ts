import type { Content } from '../base/html.ts';
import type { haptic } from '../base/native.ts';
import type { Level, Outcome } from '../base/terms.ts';
import type { Match } from '../net/match.ts';
import type { PuzzleProof } from '../net/routes.ts';
import type { sfx } from '../ui/audio.ts';
import type { IconName } from '../ui/icon-names.ts';
import type { LoadedGame } from './game.ts';

export type StatRow = readonly [label: string, value: string];
/** A record that the game has queued itself. */
export interface QueuedRecord {
  readonly rid: string;
  readonly at: number;
}

/** How a game reports the end of its round. */
export interface EndOptions {
  /** The result shows the first three. */
  readonly stats?: readonly StatRow[];
  readonly title?: string;
  /** Seconds of ending before the result, 0.7 when absent. */
  readonly delay?: number;
  /** Absent: the score so far; null: the round made no record. */
  readonly score?: number | null;
  /** Played to its natural end: no revive. */
  readonly final?: boolean;
  /** The verdict of the server on a turn match. */
  readonly net?: boolean;
  readonly proof?: PuzzleProof;
  readonly rec?: QueuedRecord;
}
export interface RoundResult {
  readonly outcome: Outcome | null;
  readonly score: number | null;
  readonly stats: readonly StatRow[];
  readonly title?: string;
  readonly duration: number;
  readonly proof?: PuzzleProof;
  readonly rec?: QueuedRecord;
}

export interface HudParts {
  readonly label?: string;
  readonly center?: string;
  readonly right?: Content | null;
  /** 0 to 1; null hides it. */
  readonly bar?: number | null;
  readonly barColor?: string;
  readonly lives?: readonly [left: number, max: number];
}
/** The player's hit effect: looks only. */
export interface ParticleLook {
  readonly shape: 'circle' | 'square' | 'star' | 'heart' | 'petal';
  readonly rainbow?: boolean;
}
export interface Touch {
  readonly x: number;
  readonly y: number;
  readonly edge: boolean;
}

/**
 * The one runtime through which games, the play screen and the page meet. Lengths are layout pixels. Nothing happens
 * when it is imported: the play screen mounts it on the page, tests mount a stage of their own.
 */
export interface Engine {
  readonly c: CanvasRenderingContext2D;
  readonly W: number;
  readonly H: number;
  readonly dpr: number;
  /** The playfield: below the HUD, above the safe area. */
  readonly top: number;
  readonly bottom: number;
  readonly safeTop: number;
  readonly safeBottom: number;
  readonly netBarY: number;

  readonly game: LoadedGame | null;
  readonly state: 'idle' | 'play' | 'paused' | 'revive' | 'ending' | 'over';
  readonly score: number;
  readonly best: number | null;
  readonly beatBest: boolean;
  readonly revived: boolean;
  /** Seconds of play: rules and records go by it, and it becomes the result's duration. A game may set it. */
  t: number;
  /**
   * Seconds since the round began, for what is merely seen: it stands still only in a pause, so an animation that starts
   * with the last move is drawn to its end. Note it when something begins, and compute the progress while drawing.
   */
  readonly clock: number;

  readonly level: Level;
  /** The AI's strength in a practice round; null: the game's own at `level`. */
  readonly power: Level | null;
  readonly opts: Readonly<Record<string, string>>;
  readonly fx: ParticleLook;
  /** Two players on one device. */
  readonly p2: boolean;
  readonly online: Match | null;
  readonly seed: number;
  /** Reals in [0, 1) from `seed`, for boards that must be the same for everybody. */
  readonly rand: () => number;

  readonly touches: ReadonlyMap<number, Touch>;
  /** The first pointer pressed, followed until it is released. */
  readonly pointer: { readonly x: number; readonly y: number; readonly down: boolean; readonly id: number | null };
  readonly keys: Readonly<Record<string, boolean | undefined>>;
  /** Mouse button of the last press: 0 left, 2 right. */
  readonly button: number;
  readonly edgeAt: number;

  readonly sfx: typeof sfx;
  readonly haptic: typeof haptic;
  glow(x: number, y: number, r: number, color: string, alpha?: number): void;
  burst(x: number, y: number, color: string, n?: number, speed?: number, size?: number): void;
  popup(text: string, x: number, y: number, color?: string, size?: number): void;
  shake(mag?: number): void;
  flash(color?: string, a?: number): void;
  /** Begins a path with one rounded rectangle; the caller fills or strokes it. */
  rr(x: number, y: number, w: number, h: number, r: number): void;
  text(
    str: string,
    x: number,
    y: number,
    size?: number,
    color?: string,
    weight?: number,
    align?: CanvasTextAlign,
    base?: CanvasTextBaseline,
  ): void;

  setScore(v: number): void;
  /** Adds to the score; with a place, "+n" rises from there. */
  add(n: number, x?: number, y?: number, color?: string): void;
  /** Writes only the parts named, and only what changed: cheap enough for every frame. */
  hud(parts: HudParts): void;
  banner(text: string, icon?: IconName, ms?: number): void;
  /** The round's first valid action. */
  acted(): void;
  /** Ends the round. Only the first call counts. Score games pass null. */
  end(outcome: Outcome | null, options?: EndOptions): void;

  // For the play screen.
  reviveNow(): void;
  giveUp(): void;
  onEnd: ((result: RoundResult) => void) | null;
  /** Answered by `reviveNow` or `giveUp`. */
  onRevive: (() => void) | null;
  onActed: (() => void) | null;
  /** The system took a press that began at the edge of the screen. */
  onEdgeGesture: (() => void) | null;
  /** The text in the language of the page; games call it before they break a text into lines. */
  tr: ((text: string) => string) | null;
  /** While true the HUD's score text is left alone. A game may set it. */
  _hideScore: boolean;
  readonly _customRight: boolean;
  readonly _acted: boolean;
  /** An end that arrived while paused: the round is already over. */
  readonly _pausedEnd: readonly [Outcome | null, EndOptions] | null;
  readonly _result: RoundResult | null;
}
