// The doll's accessories: those on the head in head coordinates, those on the body in the doll's.

import { CircleGeometry, DoubleSide, Group, type Object3D } from 'three';
import type { Look } from '../../../wallet/look.ts';
import { ball, box, cyl, M, mesh } from '../kit.ts';
import { type Colours, coloursOf, ringOf, SIDES, scaled, turned } from './parts.ts';
import { scarfTex } from './textures.ts';

type Accessory = Look['acc'];
type Builders = Partial<Record<Accessory['kind'], (colours: Colours) => Object3D[]>>;

const ON_HEAD: Builders = {
  glasses({ c1 }) {
    const frame = M(c1, { metalness: 0.4, roughness: 0.35 });
    const glass = M('#dff4ff', { transparent: true, opacity: 0.25, roughness: 0.05 });
    return [
      ...SIDES.flatMap((s) => [
        mesh(ringOf(0.055, 0.009), frame, 0.085 * s, -0.01, 0.272),
        mesh(new CircleGeometry(0.05, 20), glass, 0.085 * s, -0.01, 0.271),
      ]),
      turned(cyl(0.007, 0.007, 0.06, frame, 0, 0, 0.275, 6), 0, 0, Math.PI / 2),
    ];
  },
  shades({ c1 }) {
    const dark = M(c1, { metalness: 0.5, roughness: 0.12 });
    return [
      ...SIDES.map((s) => box(0.115, 0.075, 0.02, dark, 0.085 * s, -0.01, 0.272)),
      box(0.06, 0.015, 0.015, dark, 0, 0.01, 0.275),
    ];
  },
  headphones({ c1, c2 }) {
    const cup = M(c2, { roughness: 0.4 });
    return [
      mesh(ringOf(0.3, 0.022, Math.PI), c1, 0, 0.02, 0),
      ...SIDES.map((s) => turned(cyl(0.085, 0.085, 0.07, cup, 0.29 * s, -0.02, 0, 20), 0, 0, Math.PI / 2)),
    ];
  },
};

const ON_BODY: Builders = {
  scarf(colours) {
    const wool = M('#fff', { map: scarfTex(colours), roughness: 1 });
    return [
      turned(mesh(ringOf(0.16, 0.055), wool, 0, 1.31, 0.01), Math.PI / 2),
      box(0.1, 0.26, 0.04, wool, 0.09, 1.16, 0.19),
    ];
  },
  backpack({ c1, c2 }) {
    const trim = M(c2);
    return [
      box(0.32, 0.36, 0.15, M(c1, { roughness: 0.7 }), 0, 1, -0.27),
      box(0.33, 0.12, 0.16, trim, 0, 1.13, -0.27),
      box(0.2, 0.12, 0.04, trim, 0, 0.9, -0.36),
      ...SIDES.map((s) => box(0.045, 0.42, 0.02, trim, 0.12 * s, 1.08, 0.2)),
    ];
  },
  wings({ c1, c2 }) {
    const down = M(c1, { emissive: c2, emissiveIntensity: 0.25, roughness: 0.6, side: DoubleSide });
    return SIDES.map((s) => {
      const wing = new Group();
      wing.position.set(0.08 * s, 1.1, -0.2);
      for (let k = 0; k < 3; k++) {
        const feather = ball(0.16 - 0.03 * k, down, s * (0.16 + 0.1 * k), 0.05 - 0.07 * k, 0, 14, 10);
        wing.add(turned(scaled(feather, 1.7, 0.6, 0.18), 0, 0, s * (0.4 + 0.25 * k)));
      }
      return wing;
    });
  },
};

export const headAcc = (acc: Accessory): Object3D[] => ON_HEAD[acc.kind]?.(coloursOf(acc)) ?? [];

/** The parts of the wings are the two groups that flap, the one at -x first. */
export const bodyAcc = (acc: Accessory): Object3D[] => ON_BODY[acc.kind]?.(coloursOf(acc)) ?? [];
