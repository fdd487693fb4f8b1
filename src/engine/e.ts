import type { Content } from '../base/html.ts';
import { haptic } from '../base/native.ts';
import type { Level, Outcome } from '../base/terms.ts';
import type { Match } from '../net/match.ts';
import type { PuzzleProof } from '../net/routes.ts';
import { sfx } from '../ui/audio.ts';
import type { IconName } from '../ui/icon-names.ts';
import { burst, flash, popup, shake } from './effects.ts';
import { end, giveUp, reviveNow } from './end.ts';
import type { LoadedGame } from './game.ts';
import { banner, hud } from './hud.ts';
import { glow, progress, rr, text } from './paint.ts';
import { runtime } from './runtime.ts';
import { acted, add, setScore } from './score.ts';
import { type Painter, type Sprite, sprite } from './sprite.ts';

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
export type HeldEnd = readonly [outcome: Outcome | null, options: EndOptions];

/** What stands above the canvas. A part left out stays as it is, null hides it. */
export interface HudParts {
  readonly label?: string;
  readonly center?: string;
  readonly right?: Content | null;
  /** 0 to 1. */
  readonly bar?: number | null;
  readonly barColor?: string;
  readonly lives?: readonly [left: number, max: number] | null;
}
/** The player's hit effect: looks only. */
export interface ParticleLook {
  readonly shape: 'circle' | 'square' | 'star' | 'heart' | 'petal';
  readonly rainbow?: boolean;
}
export interface Touch {
  readonly x: number;
  readonly y: number;
  /** The press began where the phone has gestures of its own. */
  readonly edge: boolean;
}

/** The round as it stands. Lengths are layout pixels. */
export interface EngineState {
  /** The context being drawn on: the main canvas, or a sprite's while its painter runs. */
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
   * with the last move is drawn to its end. Note it when something begins, and ask `progress` while drawing.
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
  /** When a press last began near a screen edge, in monotonic milliseconds. */
  readonly edgeAt: number;
  /** When the last press of a pointer or key happened, in monotonic milliseconds: a busy page hears of it later. */
  readonly inputAt: number;

  // For the play screen.
  onEnd: ((result: RoundResult) => void) | null;
  /** Answered by `reviveNow` or `giveUp`. */
  onRevive: (() => void) | null;
  onActed: (() => void) | null;
  /** The system took a press that began at the edge of the screen. */
  onEdgeGesture: (() => void) | null;
  /** The text in the language of the page: for texts that a game breaks into lines or measures itself. */
  tr: (text: string) => string;
  /** While true the HUD's score text is left alone. A game may set it. */
  _hideScore: boolean;
  /** An end that arrived while paused: the round is already over. */
  readonly _pausedEnd: HeldEnd | null;
  readonly _result: RoundResult | null;
}

/** What games call. */
export interface EngineTools {
  readonly sfx: typeof sfx;
  readonly haptic: typeof haptic;
  /** How far an animation of so many seconds has come that began when `clock` was `since`: 0 to 1. */
  progress(since: number, seconds: number): number;
  /**
   * Paints a picture once, for whatever has gradients, shadows or many strokes. Make it in `layout`, or on demand with
   * `spriteCache`. Inside `paint`, `rr`, `text`, `glow` and other sprites draw on the new sprite.
   */
  sprite(w: number, h: number, paint: Painter): Sprite;
  glow(x: number, y: number, r: number, color: string, alpha?: number): void;
  burst(x: number, y: number, color: string, n?: number, speed?: number, size?: number): void;
  popup(text: string, x: number, y: number, color?: string, size?: number): void;
  shake(mag?: number): void;
  flash(color?: string, a?: number): void;
  /** Begins a path with one rounded rectangle; the caller fills or strokes it. */
  rr(x: number, y: number, w: number, h: number, r: number): void;
  /** One line. With `maxWidth` its letters get narrower rather than run out of their place. */
  text(
    str: string,
    x: number,
    y: number,
    size?: number,
    color?: string,
    weight?: number,
    align?: CanvasTextAlign,
    base?: CanvasTextBaseline,
    maxWidth?: number,
  ): void;

  setScore(v: number): void;
  /** Adds to the score; with a place, "+n" rises from there. */
  add(n: number, x?: number, y?: number, color?: string): void;
  /** Writes only what changed: cheap enough for every frame. */
  hud(parts: HudParts): void;
  /** 1800 ms when none are given. What explains ("info", "lock") or stays 2 s is shown clear of the playfield. */
  banner(text: string, icon?: IconName, ms?: number): void;
  /** The round's first valid action. */
  acted(): void;
  /** Ends the round. Only the first call counts. Score games pass null. */
  end(outcome: Outcome | null, options?: EndOptions): void;

  // For the play screen.
  reviveNow(): void;
  giveUp(): void;
}

/**
 * The one runtime through which games, the play screen and the page meet. Nothing happens when it is imported: the play
 * screen mounts it on the page, tests mount a stage of their own.
 */
export type Engine = EngineState & EngineTools;
export const E: Engine = Object.assign(runtime, {
  sfx,
  haptic,
  progress,
  sprite,
  glow,
  burst,
  popup,
  shake,
  flash,
  rr,
  text,
  setScore,
  add,
  hud,
  banner,
  acted,
  end,
  reviveNow,
  giveUp,
} satisfies EngineTools);
