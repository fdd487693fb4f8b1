// The two countdowns of a game against the clock: the seconds before the start, and the time left.

import { E, type HudParts } from '../engine/e.ts';

const URGENT = '#FF5A79';

/** Runs the count-in for one frame and returns its seconds left. It ticks every second and announces the start. */
export function countIn(seconds: number, dt: number): number {
  const left = Math.max(0, seconds - dt);
  if (left === 0) {
    E.sfx.goal();
    E.banner('시작!', 'bolt', 700);
  } else if (Math.ceil(left) < Math.ceil(seconds)) {
    E.sfx.tap();
  }
  return left;
}

export interface TimeLimit {
  readonly seconds: number;
  /** With fewer seconds left, the bar turns red. */
  readonly urgentBelow: number;
  readonly color: string;
}

/** The HUD's bar for the seconds left, for a game that fills the other slots itself. */
export const timeBar = (left: number, { seconds, urgentBelow, color }: TimeLimit): HudParts => ({
  bar: left / seconds,
  barColor: left < urgentBelow ? URGENT : color,
});

/** Shows the time left in the HUD: as the bar, and in whole seconds on the right. */
export function showTimeLeft(left: number, limit: TimeLimit): void {
  const shown = Math.max(0, left);
  E.hud({ ...timeBar(shown, limit), right: `${Math.ceil(shown)}초` });
}
