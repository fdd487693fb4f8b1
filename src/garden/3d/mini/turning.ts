// Turns a still picture by dragging, and tells a tap from a drag.

import { clamp } from '../../../base/util.ts';

/** The camera's angles around its target, in radians. */
export interface Angles {
  yaw: number;
  pitch: number;
}

export interface TurnOptions {
  onTap?(): void;
  /** Dragging turns the picture. Default: true. */
  readonly drag?: boolean;
}

// Distances are the pixels that the pointer has travelled, across plus down.
const TURN_FROM = 6;
const TAP_BELOW = 8;
const TAP_MS = 450;

interface Press {
  readonly id: number;
  readonly at: number;
  readonly x: number;
  readonly y: number;
  readonly travelled: number;
}

/** Changes `angles` and calls `onTurn` as the pointer drags, until `signal` aborts. */
export function turnable(
  canvas: HTMLElement,
  angles: Angles,
  onTurn: () => void,
  { onTap, drag = true }: TurnOptions,
  signal: AbortSignal,
): void {
  let press: Press | null = null;
  let tapped = false;
  const on = (type: `pointer${'down' | 'move' | 'up' | 'cancel'}`, listener: (event: PointerEvent) => void) =>
    canvas.addEventListener(type, listener, { signal });

  on('pointerdown', ({ button, pointerId, timeStamp, clientX, clientY }) => {
    if (button) return;
    press = { id: pointerId, at: timeStamp, x: clientX, y: clientY, travelled: 0 };
    if (drag) canvas.setPointerCapture(pointerId);
  });
  on('pointermove', ({ pointerId, clientX, clientY }) => {
    if (press?.id !== pointerId) return;
    const [dx, dy] = [clientX - press.x, clientY - press.y];
    press = { ...press, x: clientX, y: clientY, travelled: press.travelled + Math.abs(dx) + Math.abs(dy) };
    if (!drag || press.travelled < TURN_FROM) return;
    angles.yaw -= 0.009 * dx;
    angles.pitch = clamp(angles.pitch + 0.004 * dy, 0.3, 1.25);
    onTurn();
  });
  on('pointerup', ({ pointerId, timeStamp }) => {
    tapped = press?.id === pointerId && press.travelled < TAP_BELOW && timeStamp - press.at < TAP_MS;
    press = null;
  });
  on('pointercancel', () => (press = null));
  // A finger's click follows its `pointerup`, and would press whatever `onTap` had put under the finger by then.
  canvas.addEventListener('click', () => tapped && onTap?.(), { signal });
}
