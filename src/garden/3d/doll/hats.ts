// The doll's hats, in head coordinates: the origin is the centre of the head, whose radius is 0.27.

import { CylinderGeometry, DoubleSide, ExtrudeGeometry, Group, type Object3D, Shape, Vector2 } from 'three';
import { TAU } from '../../../base/geometry.ts';
import type { Look } from '../../../wallet/look.ts';
import { fuse } from '../batch.ts';
import { ball, box, cone, cyl, M, mesh, SIDES, scaled, turned } from '../kit.ts';
import { type Colours, coloursOf, spherePart } from './parts.ts';

type Hat = Look['hat'];

/**
 * The upper half of a sphere, whose radius leaves 0.045 around the head.
 */
const dome = () => spherePart(0.315, 28, 14, [0, Math.PI / 2]);

/**
 * Ten corners, 36 degrees apart from the top, alternate between `r` and `r / 2`, which gives five
 * points. The extrusion runs from z = 0 towards +z, so the origin lies in the back face.
 */
function starShape(r: number): ExtrudeGeometry {
  const corners = Array.from({ length: 10 }, (_, i) =>
    new Vector2(Math.sin((TAU * i) / 10), Math.cos((TAU * i) / 10)).multiplyScalar(i % 2 ? r / 2 : r),
  );
  return new ExtrudeGeometry(new Shape(corners), { depth: 0.012, bevelEnabled: false });
}

const HATS: Record<Hat['kind'], (colours: Colours) => Object3D[]> = {
  none: () => [],
  cap: ({ c1, c2 }) => [
    scaled(mesh(dome(), c1, 0, 0.07, 0), 1, 0.85, 1),
    scaled(cyl(0.2, 0.2, 0.025, c1, 0, 0.07, 0.27, 24), 1.1, 1, 0.8),
    ball(0.03, c2, 0, 0.34, 0, 8, 6),
    turned(box(0.1, 0.06, 0.012, c2, 0, 0.19, 0.28), -0.53),
  ],
  beanie({ c1, c2 }) {
    const trim = M(c2, { roughness: 1 });
    return [
      scaled(mesh(dome(), M(c1, { roughness: 1 }), 0, 0.06, 0), 1, 0.95, 1),
      cyl(0.32, 0.32, 0.08, trim, 0, 0.07, 0, 28),
      ball(0.075, trim, 0, 0.38, 0, 12, 10),
    ];
  },
  straw({ c1, c2 }) {
    const straw = M(c1, { roughness: 0.95 });
    return [
      cyl(0.5, 0.5, 0.025, straw, 0, 0.15, 0, 32),
      cyl(0.23, 0.26, 0.2, straw, 0, 0.25, 0, 24),
      cyl(0.265, 0.265, 0.045, c2, 0, 0.19, 0, 24),
    ];
  },
  crown({ c1, c2 }) {
    // The band is a tube without lids, so its inside shows only with `DoubleSide`. It ends at
    // 0.355 and the cones start at 0.345, which leaves no gap.
    const gold = M(c1, { metalness: 0.9, roughness: 0.22, side: DoubleSide });
    const jewel = M(c2, { metalness: 0.3, roughness: 0.2 });
    const points = Array.from({ length: 5 }).flatMap((_, i) => {
      const [x, z] = [Math.sin((TAU * i) / 5), Math.cos((TAU * i) / 5)];
      return [cone(0.045, 0.11, gold, 0.19 * x, 0.4, 0.19 * z, 6), ball(0.025, jewel, 0.2 * x, 0.3, 0.2 * z, 8, 6)];
    });
    return [mesh(new CylinderGeometry(0.19, 0.2, 0.11, 24, 1, true), gold, 0, 0.3, 0), fuse(...points)];
  },
  wizard({ c1, c2 }) {
    // The star lies on the cone's slope. The cone runs from y = 0.18 to 0.8, so at 0.39 its radius
    // is 0.27 * 0.41 / 0.62 = 0.179, and its side leans by atan(0.27 / 0.62) = 0.41. A change to
    // the cone must change these numbers too.
    const star = mesh(starShape(0.065), M(c2, { emissive: c2, emissiveIntensity: 0.5 }), 0, 0.39, 0.178);
    const parts = [
      cone(0.27, 0.62, c1, 0, 0.49, 0, 24),
      cyl(0.44, 0.44, 0.025, c1, 0, 0.18, 0, 32),
      turned(star, -0.41),
    ];
    // The group turns about the centre of the head, so the hat tips back as one piece.
    return [turned(new Group().add(...parts), -0.18)];
  },
  catears: ({ c1, c2 }) =>
    SIDES.flatMap((s) =>
      [cone(0.09, 0.16, c1, 0.16 * s, 0.3, 0, 4), cone(0.05, 0.1, c2, 0.155 * s, 0.29, 0.03, 4)].map((part) =>
        turned(part, 0, Math.PI / 4, -0.35 * s),
      ),
    ),
  ribbon({ c1 }) {
    const silk = M(c1);
    // The quarter turn points the cone's tip at the knot: centred at 0.06 and 0.13 long, it
    // reaches 0.005 past the middle.
    const loop = (s: number) =>
      turned(scaled(cone(0.07, 0.13, silk, 0.06 * s, 0, 0, 12), 1, 1, 0.6), 0, 0, (s * Math.PI) / 2);
    const bow = new Group().add(...SIDES.map(loop), ball(0.035, silk, 0, 0, 0, 12, 8));
    bow.position.set(0.16, 0.28, 0.1);
    return [turned(bow, -0.3, 0, -0.55)];
  },
};

/** Curls stand this far off the head, and would bury a small hat. */
const CURL_HEIGHT = 0.075;

export function hatMeshes(hat: Hat, hairStyle: string): Object3D[] {
  const parts = HATS[hat.kind](coloursOf(hat));
  // Adds to the height that a part already has: a crown's band goes from 0.3 to 0.375.
  if (hairStyle === 'curly' && !coversCrown(hat)) for (const part of parts) part.position.y += CURL_HEIGHT;
  return parts;
}

/**
 * A kind that is not listed here is lifted by curls.
 */
export const coversCrown = (hat: Hat): boolean => ['cap', 'beanie', 'straw', 'wizard'].includes(hat.kind);
