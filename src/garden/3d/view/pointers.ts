// Pointer input of the walkable view: the movement pad, and dragging, pinching and tapping on the picture.
// Each follows its own pointers, so that one thumb can walk while the other looks around.

import { isHistoryButton } from '../../../base/dom.ts';
import type { Point } from '../../../base/geometry.ts';
import { dist } from '../../../base/util.ts';
import { lookAround, zoom } from './camera.ts';
import { stand } from './player.ts';
import type { ViewState } from './state.ts';

/** The pad is fully deflected this many pixels from its centre. */
const PAD_RADIUS = 50;
/** A press that moves this far or lasts this long is no tap. */
const TAP_PIXELS = 8;
const TAP_MS = 300;

export function followPad(pad: HTMLElement, s: ViewState, signal: AbortSignal): void {
  let pointer: number | null = null;

  const deflect = (x: number, y: number) => {
    s.joy = { x, y };
    pad.style.setProperty('--x', String(x));
    pad.style.setProperty('--y', String(y));
  };
  const move = (e: PointerEvent) => {
    if (e.pointerId !== pointer) return;
    const { left, top, width, height } = pad.getBoundingClientRect();
    const [right, up] = [e.clientX - left - width / 2, top + height / 2 - e.clientY];
    const full = Math.max(PAD_RADIUS, Math.hypot(right, up));
    deflect(right / full, up / full);
  };
  const press = (e: PointerEvent) => {
    pointer = e.pointerId;
    pad.setPointerCapture(pointer);
    move(e);
    s.path = [];
    stand(s);
  };
  const release = (e: PointerEvent) => {
    if (e.pointerId !== pointer) return;
    pointer = null;
    deflect(0, 0);
  };

  pad.addEventListener('pointerdown', press, { signal });
  pad.addEventListener('pointermove', move, { signal });
  pad.addEventListener('pointerup', release, { signal });
  pad.addEventListener('pointercancel', release, { signal });
}

/** `tapAt` gets a tap's place in the picture: x to the right and y upwards, each from -1 to 1. */
export function followLook(
  canvas: HTMLElement,
  s: ViewState,
  tapAt: (x: number, y: number) => void,
  signal: AbortSignal,
): void {
  const down = new Map<number, Point>();
  /** The only pointer that is down, while it may still turn out to be a tap. */
  let tap: { readonly at: number; moved: number } | null = null;

  const spread = () => {
    const [a, b] = down.values();
    return dist(...a, ...b);
  };
  const press = (e: PointerEvent) => {
    if (isHistoryButton(e)) return;
    canvas.setPointerCapture(e.pointerId);
    down.set(e.pointerId, [e.clientX, e.clientY]);
    tap = down.size === 1 ? { at: e.timeStamp, moved: 0 } : null;
  };
  const move = (e: PointerEvent) => {
    const last = down.get(e.pointerId);
    if (!last) return;
    const spreadBefore = down.size === 2 ? spread() : 0;
    down.set(e.pointerId, [e.clientX, e.clientY]);
    if (down.size === 2) {
      if (spreadBefore && spread()) zoom(s, spreadBefore / spread());
      return;
    }
    const [dx, dy] = [e.clientX - last[0], e.clientY - last[1]];
    if (tap) tap.moved += Math.abs(dx) + Math.abs(dy);
    lookAround(s, dx, dy);
  };
  const forget = (e: PointerEvent) => {
    down.delete(e.pointerId);
    tap = null;
  };
  const release = (e: PointerEvent) => {
    if (tap && tap.moved < TAP_PIXELS && e.timeStamp - tap.at < TAP_MS) {
      tapAt((2 * e.offsetX) / canvas.clientWidth - 1, 1 - (2 * e.offsetY) / canvas.clientHeight);
    }
    forget(e);
  };
  const wheel = (e: WheelEvent) => {
    e.preventDefault();
    if (e.deltaY) zoom(s, e.deltaY > 0 ? 1.1 : 0.9);
  };

  canvas.addEventListener('pointerdown', press, { signal });
  canvas.addEventListener('pointermove', move, { signal });
  canvas.addEventListener('pointerup', release, { signal });
  canvas.addEventListener('pointercancel', forget, { signal });
  canvas.addEventListener('wheel', wheel, { signal, passive: false });
}
