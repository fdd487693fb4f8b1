/*
 * Checks how one press on a picture is split between turning and tapping. Each table row gets its
 * own event target and angles, so no press carries over into the next row. The events fire as
 * down, move, up, click, because the tap is judged on release but reported by the click.
 */
import { expect, test, vi } from 'vitest';
import { turnable } from './turning.ts';

/** Presses, moves by (dx, dy), and lets go `ms` later. */
function gesture(dx: number, dy: number, ms: number, drag: boolean) {
  const canvas = Object.assign(new EventTarget(), { setPointerCapture: vi.fn() });
  const [angles, onTap] = [{ yaw: 0, pitch: 0.6 }, vi.fn()];
  turnable(canvas as unknown as HTMLElement, angles, () => {}, { onTap, drag }, new AbortController().signal);
  const fire = (type: string, clientX: number, clientY: number, value: number) => {
    const event = Object.assign(new Event(type), { pointerId: 1, button: 0, clientX, clientY });
    // An event's `timeStamp` has only a getter, so plain assignment would throw.
    canvas.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value }));
  };
  fire('pointerdown', 0, 0, 0);
  fire('pointermove', dx, dy, 1);
  fire('pointerup', dx, dy, ms);
  fire('click', dx, dy, ms);
  return { ...angles, taps: onTap.mock.calls.length };
}

// Seven pixels across give a yaw of -0.009 * 7 = -0.063.
test.each([
  ['a trembling press is only a tap', 5, 0, 100, true, 0, 0.6, 1],
  ['7 pixels turn a little and still tap', 7, 0, 100, true, -0.063, 0.6, 1],
  ['8 pixels are no tap', 8, 0, 100, true, -0.072, 0.6, 0],
  ['a long press is no tap', 0, 0, 450, true, 0, 0.6, 0],
  ['the view never goes under the island', 0, -900, 100, true, 0, 0.3, 0],
  ['the view never tips over the top', 0, 900, 100, true, 0, 1.25, 0],
  ['without dragging nothing turns, but taps count', 7, 0, 100, false, 0, 0.6, 1],
])('%s', (_, dx, dy, ms, drag, yaw, pitch, taps) => {
  expect(gesture(dx, dy, ms, drag)).toEqual({ yaw: expect.closeTo(yaw), pitch: expect.closeTo(pitch), taps });
});
