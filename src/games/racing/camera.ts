// The camera follows the player's car and turns with it, so that the screen's left and right are the car's.

import type { Point } from '../../base/geometry.ts';
import { lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Ctx } from '../../kits/draw.ts';
import { speedOf } from './car.ts';
import { type Camera, type Race, VIEW_WIDTH } from './round.ts';
import { RACE } from './rules.ts';
import { wrapA } from './track.ts';

/** Seconds of driving that the camera looks ahead. */
const LOOK_AHEAD = 0.18;
/** How much the view zooms out at top speed. */
const ZOOM_OUT = 0.12;
/** How fast the camera catches up, per second. */
const EASING = { position: 7, heading: 4.5, zoom: 3 };

export function moveCamera({ cam, me }: Race, dt: number): void {
  const share = (rate: number) => Math.min(1, rate * dt);
  const zoom = (E.W / VIEW_WIDTH) * (1 - ZOOM_OUT * Math.min(1, speedOf(me) / RACE.vmax));
  cam.x = lerp(cam.x, me.x + LOOK_AHEAD * me.vx, share(EASING.position));
  cam.y = lerp(cam.y, me.y + LOOK_AHEAD * me.vy, share(EASING.position));
  cam.a += wrapA(me.a - cam.a) * share(EASING.heading);
  cam.z = lerp(cam.z, zoom, share(EASING.zoom));
}

/** The screen point at which the camera's position is shown. */
const anchor = (): Point => [E.W / 2, lerp(E.top, E.bottom, 0.7)];

/** After this call the context draws in world units. */
export function enterWorld(c: Ctx, cam: Camera): void {
  c.translate(...anchor());
  c.rotate(-cam.a - Math.PI / 2);
  c.scale(cam.z, cam.z);
  c.translate(-cam.x, -cam.y);
}

/** Returns the mapping from world units to screen pixels for this frame. */
export function projection(cam: Camera): (x: number, y: number) => Point {
  const [anchorX, anchorY] = anchor();
  const [cos, sin] = [Math.cos(cam.a) * cam.z, Math.sin(cam.a) * cam.z];
  return (x, y) => {
    const [dx, dy] = [x - cam.x, y - cam.y];
    return [anchorX + dy * cos - dx * sin, anchorY - dx * cos - dy * sin];
  };
}

/** Whether anything within `reach` world units of a point can be on the screen. */
export type Sight = (x: number, y: number, reach: number) => boolean;

/** The screen shake moves the picture by up to this many pixels. */
const SHAKE_MARGIN = 6;

export function sightOf(cam: Camera): Sight {
  const project = projection(cam);
  return (x, y, reach) => {
    const [screenX, screenY] = project(x, y);
    const margin = reach * cam.z + SHAKE_MARGIN;
    return screenX > -margin && screenX < E.W + margin && screenY > -margin && screenY < E.H + margin;
  };
}
