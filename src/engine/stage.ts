import type { IconName } from '../ui/icon-names.ts';
import type { HudParts } from './e.ts';

/** Layout pixels; all but the window's are measured from the canvas. */
export interface Measures {
  readonly w: number;
  readonly h: number;
  readonly dpr: number;
  readonly hudBottom: number;
  readonly safeTop: number;
  readonly safeBottom: number;
  readonly windowW: number;
  readonly windowH: number;
  readonly font: string;
  /** The player asked the system for less motion. */
  readonly reducedMotion: boolean;
}

export interface PointerAt {
  readonly id: number;
  readonly x: number;
  readonly y: number;
  /** In the window, whose edges belong to the phone. */
  readonly clientX: number;
  readonly clientY: number;
  /** When it happened, in monotonic milliseconds: a busy page hears of it later. */
  readonly time: number;
}

/** What a stage tells the engine. */
export interface StageEvents {
  press(at: PointerAt, button: number): void;
  move(at: PointerAt): void;
  release(at: PointerAt): void;
  /** The system took the pointer away. */
  cancel(id: number): void;
  /** Answers true when the page must not act on the key itself. */
  key(name: string, repeat: boolean, time: number): boolean;
  keyUp(name: string): void;
  /** The window lost the keyboard: releases will not be told. */
  blur(): void;
  resize(): void;
}

/** All that the engine wants of a page. */
export interface Stage {
  readonly c: CanvasRenderingContext2D;
  /** Fits the canvas to its place first. */
  measure(): Measures;
  listen(events: StageEvents): void;
  nextFrame(draw: (at: number) => void): void;
  /** A canvas of its own, to paint a sprite on. */
  layer(w: number, h: number): CanvasRenderingContext2D;
  /** `done` marks the right slot: a record was beaten. */
  hud(parts: HudParts, done?: boolean): void;
  /** The score rose. */
  bump(): void;
  /** `read`: the player reads it while looking at the game, so it hides nothing of that. */
  banner(text: string | null, icon?: IconName, read?: boolean): void;
}
