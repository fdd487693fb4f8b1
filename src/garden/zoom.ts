import { pressed } from '../base/dom.ts';
import type { Point } from '../base/geometry.ts';
import { clamp, dist, patch } from '../base/util.ts';

// Zooms and pans the 2D garden by pinch, drag, double tap, wheel and buttons.

/** The picture's scale, and its translation in pixels of the box. */
export interface GardenZoom {
  s: number;
  x: number;
  y: number;
}
export const unzoomed = (): GardenZoom => ({ s: 1, x: 0, y: 0 });

/** A pointer that moves further than this many pixels drags, and no longer taps. */
const DRAG_FROM = 8;
const DOUBLE_TAP_MS = 300;
const DOUBLE_TAP_SCALE = 2.5;
/** Above this scale a double tap zooms out. */
const ZOOMED_IN = 1.2;
const WHEEL_STEP = 1.15;
const BUTTON_STEP = 1.5;

/** The pointers' midpoint and the distance between them, which is 0 for a single pointer. */
interface Grip {
  readonly at: Point;
  readonly span: number;
}

/** Each box's present listeners. */
const attached = new WeakMap<Element, AbortController>();

/** Makes `inner` zoomable inside `box`, replacing earlier listeners on that box. Changes `zoom` in place. */
export function zoomable(box: HTMLElement, inner: HTMLElement, n: number, zoom: GardenZoom): void {
  const maxScale = 1.5 + n / 4;
  const pointers = new Map<number, Point>();
  /** The grip and the zoom when the number of pointers last changed. */
  let start: { grip: Grip; zoom: GardenZoom } | undefined;
  let moved = false;
  let lastTap = -Infinity;

  function apply({ s, x, y }: GardenZoom): void {
    const within = (offset: number, size: number) => clamp(offset, size * (1 - s), 0);
    patch(zoom, s > 1 ? { s, x: within(x, box.clientWidth), y: within(y, box.clientHeight) } : unzoomed());
    inner.style.transform = `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.s})`;
    box.classList.toggle('zoomed', zoom.s > 1.01);
  }

  /** Sets the scale so that what `base` shows at `from` comes to lie at `to`. */
  function zoomTo(scale: number, from: Point, to = from, base = zoom): void {
    const s = clamp(scale, 1, maxScale);
    const ratio = s / base.s;
    apply({ s, x: to[0] - (from[0] - base.x) * ratio, y: to[1] - (from[1] - base.y) * ratio });
  }

  function placeOf(e: MouseEvent): Point {
    const { left, top } = box.getBoundingClientRect();
    return [e.clientX - left, e.clientY - top];
  }

  function regrip(): void {
    start = pointers.size ? { grip: gripOf(pointers), zoom: { ...zoom } } : undefined;
  }

  function release(e: PointerEvent): void {
    if (!pointers.delete(e.pointerId)) return;
    regrip();
    if (pointers.size || moved || e.type !== 'pointerup') return;
    const isSecond = e.timeStamp - lastTap < DOUBLE_TAP_MS;
    lastTap = isSecond ? -Infinity : e.timeStamp;
    if (isSecond) zoomTo(zoom.s > ZOOMED_IN ? 1 : DOUBLE_TAP_SCALE, placeOf(e));
  }

  const listen = listenerFor(box, inner);
  listen('pointerdown', (e) => {
    if (pressed(e, 'data-zoom')) return;
    if (e.isPrimary) pointers.clear(); // a mouse may have been released outside the box
    pointers.set(e.pointerId, placeOf(e));
    moved = pointers.size > 1;
    regrip();
  });
  listen('pointermove', (e) => {
    if (!start || !pointers.has(e.pointerId) || !e.buttons) return;
    pointers.set(e.pointerId, placeOf(e));
    const { at, span } = gripOf(pointers);
    moved ||= dist(...start.grip.at, ...at) > DRAG_FROM;
    if (!moved) return;
    box.setPointerCapture(e.pointerId); // not before: a tap's click must reach its tile
    zoomTo(start.zoom.s * (start.grip.span ? span / start.grip.span : 1), start.grip.at, at, start.zoom);
  });
  listen('pointerup', release);
  listen('pointercancel', release);
  listen('click', (e) => {
    const button = pressed(e, 'data-zoom');
    if (button || moved) e.stopPropagation();
    moved = false;
    if (button) zoomTo(zoom.s * BUTTON_STEP ** Number(button.value), [box.clientWidth / 2, box.clientHeight / 2]);
  });
  listen('wheel', (e) => {
    e.preventDefault();
    zoomTo(zoom.s * WHEEL_STEP ** -Math.sign(e.deltaY), placeOf(e));
  });
  apply(zoom);
}

function gripOf(pointers: ReadonlyMap<number, Point>): Grip {
  const [a, b = a] = pointers.values();
  return { at: [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2], span: dist(...a, ...b) };
}

/** Returns a function that adds capturing listeners to `box`. They do nothing once a miniature has replaced `inner`. */
function listenerFor(box: HTMLElement, inner: HTMLElement) {
  attached.get(box)?.abort();
  const listeners = new AbortController();
  attached.set(box, listeners);
  return <K extends keyof HTMLElementEventMap>(type: K, handle: (e: HTMLElementEventMap[K]) => void) =>
    box.addEventListener(
      type,
      (e) => {
        if (inner.parentNode === box) handle(e);
      },
      { capture: true, passive: false, signal: listeners.signal },
    );
}
