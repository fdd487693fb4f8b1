// The interface between the engine and its host: the real page (`page-stage.ts`) or the fake one of the tests.

import type { IconName } from '../ui/icon-names.ts';
import type { HudParts } from './e.ts';

/** In pixels of the page, relative to the canvas; `windowW` and `windowH` are the window's size. */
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
  /** In pixels of the page, relative to the canvas. */
  readonly x: number;
  readonly y: number;
  /** Relative to the window, for detecting the system's edge gestures. */
  readonly clientX: number;
  readonly clientY: number;
  /** The event's time stamp in monotonic milliseconds; on a busy page the handler runs later. */
  readonly time: number;
}

/** The events that a stage sends to the engine. */
export interface StageEvents {
  press(at: PointerAt, button: number): void;
  move(at: PointerAt): void;
  release(at: PointerAt): void;
  /** The system took the pointer away. */
  cancel(id: number): void;
  /** Returns true when a touch that starts here must not become the browser's swipe back. */
  bansSwipe(clientX: number): boolean;
  /** Returns true when the key's default action must be prevented. */
  key(name: string, repeat: boolean, time: number): boolean;
  keyUp(name: string): void;
  /** The window lost the focus, so held keys will get no `keyUp`. */
  blur(): void;
  resize(): void;
}

export interface Stage {
  readonly c: CanvasRenderingContext2D;
  /** Resizes the canvas's pixels to its element, then measures. */
  measure(): Measures;
  listen(events: StageEvents): void;
  nextFrame(draw: (at: number) => void): void;
  /** A new off-screen canvas of w × h device pixels. */
  layer(w: number, h: number): CanvasRenderingContext2D;
  /** `done` marks the right slot: a record was beaten. */
  hud(parts: HudParts, done?: boolean): void;
  /** Plays the animation of a rising score. */
  bump(): void;
  /** Null hides the banner. `inHud` places it over the HUD, where it covers nothing of the playfield. */
  banner(text: string | null, icon?: IconName, inHud?: boolean): void;
}
