// The doll's accessories: those on the head in head coordinates, those on the body in the doll's.

import { CircleGeometry, DoubleSide, Group, type Material, type Object3D } from 'three';
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js';
import type { Look } from '../../../wallet/look.ts';
import { ball, box, cyl, M, mesh, SIDES, type Surface, scaled, turned } from '../kit.ts';
import { type Colours, coloursOf, ringOf, shoulderStrap } from './parts.ts';
import { scarfTex } from './textures.ts';

type Accessory = Look['acc'];
type Builders<Args extends unknown[] = []> = Partial<
  Record<Accessory['kind'], (colours: Colours, ...args: Args) => Object3D[]>
>;

/** Where the lenses sit: in front of the eyes. */
const LENS = { x: 0.072, y: -0.02, z: 0.27 };

/** The bridge of a pair of glasses, and the temples, which follow the head from the lenses to the ears. */
const bridgeAndTemples = (frame: Material): Object3D[] => [
  turned(cyl(0.007, 0.007, 0.04, frame, 0, -0.005, 0.278, 6), 0, 0, Math.PI / 2),
  ...[0, Math.PI - 1.12].map((start) =>
    turned(mesh(ringOf(0.28, 0.007, 1.12), frame, 0, -0.005, 0), Math.PI / 2, 0, start),
  ),
];

/** Sets a part of a pair of glasses before the eye on `side`, turned a little to follow the face. */
function beforeEye(part: Object3D, side: number): Object3D {
  part.position.set(LENS.x * side, LENS.y, LENS.z);
  return turned(part, 0, 0.24 * side);
}

const ON_HEAD: Builders<[covered: boolean]> = {
  glasses({ c1 }) {
    const frame = M(c1, { metalness: 0.4, roughness: 0.35 });
    const glass = M('#dff4ff', { transparent: true, opacity: 0.25, roughness: 0.05 });
    const rimAndLens = () => [mesh(ringOf(0.055, 0.008), frame), mesh(new CircleGeometry(0.05, 20), glass)];
    return [...SIDES.flatMap((s) => rimAndLens().map((part) => beforeEye(part, s))), ...bridgeAndTemples(frame)];
  },
  shades({ c1 }) {
    const dark = M(c1, { metalness: 0.5, roughness: 0.12 });
    const lens = () => mesh(new RoundedBoxGeometry(0.115, 0.085, 0.06, 3, 0.03).scale(1, 1, 0.3), dark);
    return [...SIDES.map((s) => beforeEye(lens(), s)), ...bridgeAndTemples(dark)];
  },
  headphones({ c1, c2 }, covered) {
    const cup = M(c2, { roughness: 0.4 });
    const cups = SIDES.map((s) => turned(cyl(0.085, 0.085, 0.07, cup, 0.29 * s, -0.02, 0, 20), 0, 0, Math.PI / 2));
    return covered ? cups : [...cups, mesh(ringOf(0.3, 0.022, Math.PI), c1, 0, 0.02, 0)];
  },
};

const pouch = (w: number, h: number, d: number, surface: Surface, y: number, z: number) =>
  mesh(new RoundedBoxGeometry(w, h, d, 3, 0.04), surface, 0, y, z);

const ON_BODY: Builders = {
  scarf(colours) {
    const wool = M('#fff', { map: scarfTex(colours), roughness: 1 });
    return [
      turned(mesh(ringOf(0.16, 0.055), wool, 0, 1.28, 0.01), Math.PI / 2),
      turned(box(0.26, 0.1, 0.04, wool, 0.09, 1.16, 0.19), -0.1, 0, Math.PI / 2),
    ];
  },
  backpack({ c1, c2 }) {
    const trim = M(c2);
    return [
      pouch(0.32, 0.36, 0.17, M(c1, { roughness: 0.7 }), 1, -0.26),
      pouch(0.335, 0.13, 0.185, trim, 1.13, -0.26),
      pouch(0.2, 0.12, 0.06, trim, 0.92, -0.35),
      ...SIDES.map((s) => shoulderStrap(0.12 * s, 0.87, c2)),
    ];
  },
  wings({ c1, c2 }) {
    const down = M(c1, { emissive: c2, emissiveIntensity: 0.25, roughness: 0.6, side: DoubleSide });
    return SIDES.map((s) => {
      const wing = new Group();
      wing.position.set(0.08 * s, 1.1, -0.18);
      for (let k = 0; k < 3; k++) {
        const feather = ball(0.16 - 0.03 * k, down, s * (0.16 + 0.1 * k), 0.05 - 0.07 * k, 0, 14, 10);
        wing.add(turned(scaled(feather, 1.7, 0.6, 0.18), 0, 0, s * (0.4 + 0.25 * k)));
      }
      return scaled(wing, 1.3, 1.3, 1.3);
    });
  },
};

/** `covered`: a hat covers the crown of the head. */
export const headAcc = (acc: Accessory, covered: boolean): Object3D[] =>
  ON_HEAD[acc.kind]?.(coloursOf(acc), covered) ?? [];

/** The parts of the wings are the two groups that flap, the one at -x first. */
export const bodyAcc = (acc: Accessory): Object3D[] => ON_BODY[acc.kind]?.(coloursOf(acc)) ?? [];
