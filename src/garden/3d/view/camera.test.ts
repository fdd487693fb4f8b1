/*
 * Runs the per-frame camera update without a renderer and reads back the wall's opacity or the
 * camera's gaze. Each call builds a new state and camera, while the fade of a wall is remembered
 * between calls. The last table checks the starting quality against stubbed browser globals.
 */
import { PerspectiveCamera, Vector3 } from 'three';
import { expect, test, vi } from 'vitest';
import { patch } from '../../../base/util.ts';
import { box, M } from '../kit.ts';
import type { GardenSpace, Wall } from '../world/space.ts';
import { updateCamera } from './camera.ts';
import { startingQuality } from './quality.ts';
import { newState, type ViewState } from './state.ts';

vi.stubGlobal('matchMedia', () => ({ matches: true }));
vi.stubGlobal('navigator', {});

/** The camera of a player at the origin, `seconds` after the last frame. It stands 5 m behind the head, at +z. */
function cameraOf(fade: readonly Wall[], changes: Partial<ViewState> = {}, seconds = 1, tangent?: Vector3) {
  const [s, camera] = [newState(), new PerspectiveCamera()];
  patch(s, { intro: 0, dist: 5, ...changes });
  updateCamera(s, camera, { fade } as unknown as GardenSpace, seconds, tangent);
  return camera;
}

test('a wall is see-through while it hides the doll, and hardly changes when it does so for one frame', () => {
  const wall = box(4, 4, 0.2, M('#fff', { transparent: true, opacity: 0.5 }), 0, 2, 2);
  // No renderer updates the matrices here, and the raycast would otherwise miss the wall's
  // position.
  wall.updateMatrixWorld();
  const opacityAfter = (seconds: number, changes: Partial<ViewState> = {}) =>
    cameraOf([wall], changes, seconds) && wall.material.opacity;
  // The order matters, as one wall serves all four calls. Its first call starts fully faded: 0.5 *
  // 0.1 = 0.05. The second restores it, so 1/60 s then fades it by only 1/15, to 0.47.
  expect(opacityAfter(1)).toBeCloseTo(0.05);
  expect(opacityAfter(1, { yaw: Math.PI })).toBe(0.5);
  expect(opacityAfter(1 / 60)).toBeGreaterThan(0.45);
  expect(opacityAfter(1, { view: '1p' })).toBe(0.5);
});

test('on the slide the first person looks along it, but no more than 0.9 rad down', () => {
  // This slope is about 1.47 rad down, so the limit of 0.9 applies.
  const camera = cameraOf([], { view: '1p', st: 'ride' }, 1, new Vector3(0.1, -0.99, 0).normalize());
  const gaze = camera.getWorldDirection(new Vector3()).toArray();
  expect(gaze).toEqual([Math.cos(0.9), -Math.sin(0.9), 0].map((part) => expect.closeTo(part)));
});

test.each([
  [{ hardwareConcurrency: 8, deviceMemory: 8 }, null, 'high'],
  [{ hardwareConcurrency: 8 }, null, 'mid'],
  [{}, '"ultra"', 'mid'],
  [{ hardwareConcurrency: 2 }, null, 'low'],
  [{ hardwareConcurrency: 2 }, '"high"', 'high'],
])('a phone that reports %j, with the stored quality %s, starts at %s', (device, stored, quality) => {
  vi.stubGlobal('navigator', device);
  vi.stubGlobal('localStorage', { getItem: () => stored });
  expect(startingQuality()).toBe(quality);
});
