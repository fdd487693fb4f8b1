// The two countdowns of a game against the clock: the seconds before the start, and the time left.

import { E } from '../engine/e.ts';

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

/** Shows the time left in the HUD: as the bar, and in whole seconds on the right. */
export function showTimeLeft(left: number, { seconds, urgentBelow, color }: TimeLimit): void {
  const shown = Math.max(0, left);
  E.hud({ bar: shown / seconds, barColor: shown < urgentBelow ? URGENT : color, right: `${Math.ceil(shown)}초` });
}
