import { callShell, plugin } from './native.ts';

const STEP = 40;
const GAP_MS = 150;
const BAND = 200;

let cur: number | null = null;
let sentAt = 0;

/**
 * Keeps the system's back gesture away from both side edges around the finger's height: on phones with gesture
 * navigation a drag from the edge would move the whole screen.
 */
export const EdgeGuard = {
  /** Called on every frame; null switches the guard off. `force` skips the rate limit, for a new touch. */
  at(y: number | null, force = false): void {
    if (!plugin('GestureGuard')) return;
    if (y === null) {
      if (cur !== null) void callShell('GestureGuard', 'set', { on: false });
      cur = null;
      return;
    }
    const now = performance.now();
    if (cur !== null && (Math.abs(y - cur) < STEP || (!force && now - sentAt < GAP_MS))) return;
    cur = y;
    sentAt = now;
    void callShell('GestureGuard', 'set', { on: true, y: Math.round(y), h: BAND });
  },
};
