// Small helpers for writing a model as one expression.

import { type MeshStandardMaterialParameters, type Object3D, Vector2 } from 'three';
import { TAU } from '../../../base/geometry.ts';
import { fuse } from '../batch.ts';
import {
  box,
  type Colour,
  cyl,
  M,
  materialsOf,
  SIDES,
  type Surface,
  type TextureName,
  type TextureSet,
} from '../kit.ts';
import type { Wall } from './space.ts';

export const WOOD = '#b07a4a';
export const STONE = '#cfc8b8';
export const WHITE = '#ffffff';

export function shadowless<T extends Object3D>(part: T): T {
  part.userData.noShadow = true;
  return part;
}

/** For a wall that stands in for its trim where the camera's rays would slip between the parts. */
export const UNSEEN = () => M(WHITE, { visible: false });

/** Prepares a wall for a space's `fade`. The `trim` stays where it is in the space, and turns see-through with the wall. */
export function fading(wall: Wall, ...trim: Object3D[]): Wall {
  wall.attach(fuse(...trim)).traverse((part) => {
    for (const material of materialsOf(part)) material.transparent = true;
  });
  return wall;
}

/** `count` parts at even angles around a circle. */
export const around = <T>(count: number, make: (angle: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => make((i / count) * TAU));

/** A part at each corner of a rectangle around the origin. */
export const corners = <T>(halfW: number, halfD: number, make: (x: number, z: number) => T): T[] =>
  SIDES.flatMap((sx) => SIDES.map((sz) => make(sx * halfW, sz * halfD)));

/** A square post that stands on the ground. */
export const post = (side: number, h: number, surface: Surface, x = 0, z = 0) =>
  box(side, h, side, surface, x, h / 2, z);

/** A round pole that stands on the ground. */
export const pole = (r: number, h: number, surface: Surface, x = 0, z = 0) => cyl(r, r, h, surface, x, h / 2, z, 10);

/** A material that shows a painted texture in its own colours. */
export const painted = (
  tx: TextureSet,
  name: TextureName,
  repeatX = 1,
  repeatY = 1,
  options?: MeshStandardMaterialParameters,
) => M(WHITE, { map: tx.get(name, repeatX, repeatY), ...options });

/** Grass for a surface of that size in metres. */
export const lawn = (tx: TextureSet, w: number, d: number) => M('#86bf55', { map: tx.get('grass', w / 2, d / 2) });

/** Wins the depth test against a surface that lies just behind. */
export const IN_FRONT = { polygonOffset: true, polygonOffsetFactor: -1, polygonOffsetUnits: -1 } as const;

/** Glossy water. The options give its `map`, and its `normalMap`, which is applied at `strength`. */
export const rippled = (color: Colour, strength: number, options: MeshStandardMaterialParameters) =>
  M(color, { roughness: 0.04, metalness: 0.05, normalScale: new Vector2(strength, strength), ...options });
