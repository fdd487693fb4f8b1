import { PerspectiveCamera, Vector3 } from 'three';
import { expect, test, vi } from 'vitest';
import { patch } from '../../../base/util.ts';
import { box, M } from '../kit.ts';
import type { GardenSpace } from '../world/space.ts';
import { updateCamera } from './camera.ts';
import { startingQuality } from './quality.ts';
import { newState, type ViewState } from './state.ts';

vi.stubGlobal('matchMedia', () => ({ matches: true }));
vi.stubGlobal('navigator', {});

/** The camera of a player at the origin. It starts 5 m behind the head, at +z. */
function cameraOf(walls: Partial<GardenSpace>, changes: Partial<ViewState> = {}, tangent?: Vector3) {
  const [s, camera] = [newState(), new PerspectiveCamera()];
  patch(s, { intro: 0, dist: 5, ...changes });
  updateCamera(s, camera, { occ: [], fade: [], ...walls } as GardenSpace, 0.05, tangent);
  return camera;
}

function wallAt(z: number) {
  const wall = box(4, 4, 0.2, M('#fff', { transparent: true }), 0, 2, z + 0.1);
  wall.updateMatrixWorld();
  return wall;
}

test.each([
  [6, 5],
  [3, 2.75],
  [0.4, 2.2],
])('with a wall %d m behind the doll, the camera is %d m behind it', (wall, distance) => {
  expect(cameraOf({ occ: [wallAt(wall)] }).position.z).toBeCloseTo(distance);
});

test('a wall is see-through only while it hides the doll', () => {
  const wall = wallAt(2);
  wall.material.opacity = 0.5;
  const opacityWith = (changes: Partial<ViewState>) => cameraOf({ fade: [wall] }, changes) && wall.material.opacity;
  expect([{}, { yaw: Math.PI }, {}, { view: '1p' as const }].map(opacityWith)).toEqual([0.11, 0.5, 0.11, 0.5]);
});

test('on the slide the first person looks along it, but no more than 0.9 rad down', () => {
  const camera = cameraOf({}, { view: '1p', st: 'ride' }, new Vector3(0.1, -0.99, 0).normalize());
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
