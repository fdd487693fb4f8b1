// `E`: the state and the tools that the engine offers to games.

import type { Content } from '../base/html.ts';
import { haptic } from '../base/native.ts';
import type { Level, Outcome } from '../base/terms.ts';
import type { Match } from '../net/match.ts';
import type { PuzzleProof } from '../net/routes.ts';
import { sfx } from '../ui/audio.ts';
import type { IconName } from '../ui/icon-names.ts';
import { burst, clearPopups, flash, popup, shake } from './effects.ts';
import { end, giveUp, reviveNow } from './end.ts';
import type { LoadedGame } from './game.ts';
import { banner, hud } from './hud.ts';
import { glow, progress, rr, text } from './paint.ts';
import { runtime } from './runtime.ts';
import { acted, add, setScore } from './score.ts';
import { type Painter, type Sprite, sprite } from './sprite.ts';

export type StatRow = readonly [label: string, value: string];
/** A record that the game has already put into the outbox. */
export interface QueuedRecord {
  readonly rid: string;
  readonly at: number;
}

/** How a game reports the end of its round. */
export interface EndOptions {
  /** The result shows the first three. */
  readonly stats?: readonly StatRow[];
  /** A sentence below the stats of a solo round. */
  readonly note?: string;
  readonly title?: string;
  /** Seconds of ending before the result, 0.7 when absent. */
  readonly delay?: number;
  /** Absent: the score so far; null: the round made no record. */
  readonly score?: number | null;
  /** The round reached its natural end, so no revive is offered. */
  readonly final?: boolean;
  /** This end is the server's verdict on a turn match. */
  readonly net?: boolean;
  readonly proof?: PuzzleProof;
  readonly rec?: QueuedRecord;
}
export interface RoundResult {
  readonly outcome: Outcome | null;
  readonly score: number | null;
  readonly stats: readonly StatRow[];
  readonly note?: string;
  readonly title?: string;
  readonly duration: number;
  readonly proof?: PuzzleProof;
  readonly rec?: QueuedRecord;
}
export type HeldEnd = readonly [outcome: Outcome | null, options: EndOptions];

/** The HUD above the playfield. A part left out stays as it is; null hides it. */
export interface HudParts {
  readonly label?: string;
  readonly center?: string;
  readonly right?: Content | null;
  /** 0 to 1. */
  readonly bar?: number | null;
  readonly barColor?: string;
  readonly lives?: readonly [left: number, max: number] | null;
}
/** The particle style that the player has equipped; purely cosmetic. */
export interface ParticleLook {
  readonly shape: 'circle' | 'square' | 'star' | 'heart' | 'petal';
  readonly rainbow?: boolean;
}
export interface Touch {
  readonly x: number;
  readonly y: number;
  /** The press began near a screen edge, where the system has its own gestures. */
  readonly edge: boolean;
}

/** The state of the current round. Lengths are layout pixels: pixels of the page, unless a small window scales the frame. */
export interface EngineState {
  /** The context being drawn on: the main canvas, or a sprite's while its painter runs. */
  readonly c: CanvasRenderingContext2D;
  readonly W: number;
  readonly H: number;
  /** Device pixels per layout pixel. */
  readonly dpr: number;
  /** The playfield: below the HUD, above the safe area, and never smaller than `MIN_PLAYFIELD`. */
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
  /** The round continues saved progress, so it gets no opening banners. The game sets it. */
  resumed: boolean;
  /** Seconds of play: the time for rules and records, and the result's duration. A game may set it. */
  t: number;
  /**
   * Seconds since the round began, for animations. It stops only during a pause, so the last move's animation runs to
   * its end. Store it when an animation starts, and pass that to `progress` while drawing.
   */
  readonly clock: number;

  readonly level: Level;
  /** The AI's strength in a practice round; null: the default strength of `level`. */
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
  /** Held keys by name; letters in lower case. */
  readonly keys: Readonly<Record<string, boolean | undefined>>;
  /** Mouse button of the last press: 0 left, 2 right. */
  readonly button: number;
  /** When a press last began near a screen edge, in monotonic milliseconds. */
  readonly edgeAt: number;
  /** The time stamp of the last pointer or key press, in monotonic milliseconds; a busy page handles it later. */
  readonly inputAt: number;

  // For the play screen.
  onEnd: ((result: RoundResult) => void) | null;
  /** Offers the revive; the play screen then calls `reviveNow` or `giveUp`. */
  onRevive: (() => void) | null;
  onActed: (() => void) | null;
  /** An end has arrived during a pause. */
  onHeld: (() => void) | null;
  /** The system cancelled a press that began at a screen edge. */
  onEdgeGesture: (() => void) | null;
  /** Translates a text. Needed only where a game breaks the text into lines itself. */
  tr: (text: string) => string;
  /** While true the HUD's score text is left alone. A game may set it. */
  _hideScore: boolean;
  /** An end that arrived during a pause; it is applied on resume. */
  readonly _pausedEnd: HeldEnd | null;
  readonly _result: RoundResult | null;
}

interface EngineTools {
  readonly sfx: typeof sfx;
  readonly haptic: typeof haptic;
  /** The progress, 0 to 1, of an animation that started when `clock` was `since` and lasts `seconds`. */
  progress(since: number, seconds: number): number;
  /**
   * Paints a picture once, for whatever has gradients, shadows or many strokes. Make it in `layout`, or on demand with
   * `spriteCache`. Inside `paint`, `rr`, `text`, `glow` and other sprites draw on the new sprite.
   */
  sprite(w: number, h: number, paint: Painter): Sprite;
  glow(x: number, y: number, r: number, color: string, alpha?: number): void;
  burst(x: number, y: number, color: string, n?: number, speed?: number, size?: number): void;
  popup(text: string, x: number, y: number, color?: string, size?: number): void;
  /** Removes the popups within `radius` of a point, so that a new one there stays legible. */
  clearPopups(x: number, y: number, radius: number): void;
  shake(mag?: number): void;
  flash(color?: string, a?: number): void;
  /** Begins a path with one rounded rectangle; the caller fills or strokes it. */
  rr(x: number, y: number, w: number, h: number, r: number): void;
  /** Draws one line of text, condensed if it is wider than `maxWidth`. Pass nicknames through `playerName`. */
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
  /** Adds to the score; with a position, "+n" rises from there. */
  add(n: number, x?: number, y?: number, color?: string): void;
  /** Writes only what changed: cheap enough for every frame. */
  hud(parts: HudParts): void;
  /** Shown for 1800 ms by default. With the icon "info" or "lock", or from 2000 ms on, it does not cover the playfield. */
  banner(text: string, icon?: IconName, ms?: number): void;
  /** Reports a valid action of the player; only the round's first one counts. */
  acted(): void;
  /** Ends the round. Only the first call counts. Score games pass null. */
  end(outcome: Outcome | null, options?: EndOptions): void;

  // For the play screen.
  reviveNow(): void;
  giveUp(): void;
}

/**
 * The one engine object, shared by the games and the play screen. Importing it has no side effects: the play screen
 * mounts it on the page, and tests mount it on a fake stage.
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
  clearPopups,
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
