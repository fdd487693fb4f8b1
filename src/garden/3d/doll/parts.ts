// The shapes that the doll is made of, beyond the kit's. The doll faces +z, and its own left side is +x.

import { CapsuleGeometry, DoubleSide, type Object3D, PlaneGeometry, SphereGeometry, TorusGeometry } from 'three';
import { TAU } from '../../../base/geometry.ts';
import { clamp } from '../../../base/util.ts';
import { type Colour, M, mesh } from '../kit.ts';

/** The two colours of a worn item. */
export interface Colours {
  readonly c1: string;
  readonly c2: string;
}

/** An item's colours. `plain` stands in for a missing first colour. */
export const coloursOf = (item: Partial<Colours>, plain = '#ffffff'): Colours => ({
  c1: item.c1 ?? plain,
  c2: item.c2 ?? '#f2f2f2',
});

/** A ring in the xy plane, or its first `arc` radians from +x over +y. */
export const ringOf = (r: number, tube: number, arc = TAU) => new TorusGeometry(r, tube, 10, 28, arc);

type Range = readonly [from: number, to: number];

/** The part of a sphere within polar angles (from +y) and longitudes (π/2 faces +z). */
export function spherePart(r: number, around: number, down: number, polar: Range, longitude: Range = [0, TAU]) {
  return new SphereGeometry(r, around, down, longitude[0], longitude[1] - longitude[0], polar[0], polar[1] - polar[0]);
}

/**
 * An upright capsule to wrap cloth around: u starts at the front centre and passes +x first, and v is linear in height,
 * so that a pattern does not bunch on the rounded ends.
 */
export function capsule(r: number, straight: number, capSegments = 6, around = 14): CapsuleGeometry {
  const geometry = new CapsuleGeometry(r, straight, capSegments, around).rotateY(Math.PI / 2);
  const { position, uv } = geometry.attributes;
  for (let i = 0; i < uv.count; i++) uv.setY(i, position.getY(i) / (straight + 2 * r) + 0.5);
  return geometry;
}

/** The torso: a capsule whose straight part is centred at the height `y`. */
export const TORSO = { r: 0.2, straight: 0.3, y: 0.98 };

/** A strap at `x` that lies on the torso: up the chest from the height `from`, over the shoulder and down the back. */
export function shoulderStrap(x: number, from: number, color: Colour): Object3D {
  const steps = 14;
  const geometry = new PlaneGeometry(0.045, 1, 1, steps + 2).translate(x, 0, 0);
  const { position } = geometry.attributes;
  for (let i = 0; i < position.count; i++) {
    const row = Math.floor(i / 2);
    const isEnd = row === 0 || row === steps + 2;
    const angle = (Math.PI * clamp(row - 1, 0, steps)) / steps;
    const r = Math.sqrt((TORSO.r + 0.008) ** 2 - position.getX(i) ** 2);
    position.setY(i, isEnd ? from : TORSO.y + TORSO.straight / 2 + r * Math.sin(angle));
    position.setZ(i, -r * Math.cos(angle));
  }
  geometry.computeVertexNormals();
  return mesh(geometry, M(color, { side: DoubleSide }));
}
