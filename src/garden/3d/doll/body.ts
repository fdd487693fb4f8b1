// The doll's dressed body: trunk, arms and legs, in the doll's coordinates.

import { CylinderGeometry, DoubleSide, Group, type Material, type Mesh, type Object3D } from 'three';
import type { Look } from '../../../wallet/look.ts';
import { ball, box, cyl, M, mesh, SIDES, scaled, turned } from '../kit.ts';
import { type Colours, capsule, coloursOf, ringOf, shoulderStrap, spherePart, TORSO } from './parts.ts';
import { legTex, topTex } from './textures.ts';

const tube = (top: number, bottom: number, h: number, segments: number) =>
  new CylinderGeometry(top, bottom, h, segments, 1, true);

const topColours = (look: Look) => coloursOf(look.top, look.tee);

/** The patterned cloth of the top. */
const shirtOf = (look: Look) =>
  M('#fff', { map: topTex(look.top.kind, topColours(look)), roughness: look.top.kind === 'suit' ? 0.55 : 0.78 });

function bib(denim: string): Object3D[] {
  const brass = M('#ffd23f', { metalness: 0.7, roughness: 0.3 });
  return [
    mesh(new CylinderGeometry(0.21, 0.21, 0.24, 10, 1, true, -0.68, 1.36), denim, 0, 0.92, 0),
    ...SIDES.flatMap((s) => [shoulderStrap(0.1 * s, 0.8, denim), ball(0.02, brass, 0.1 * s, 1, 0.188, 8, 6)]),
  ];
}

function hips({ bottom }: Look): Object3D[] {
  const { c1 } = coloursOf(bottom);
  const cloth = M(c1);
  return [
    cyl(0.207, 0.2, 0.17, cloth, 0, 0.73, 0, 24),
    scaled(ball(0.2, cloth, 0, 0.645, 0, 24, 12), 1, 0.4, 1),
    ...(bottom.kind === 'overall' ? bib(c1) : []),
  ];
}

/** A skirt over the hips, which swings about the hip joints when the legs are raised. Null for any other bottom. */
export function skirtOf({ bottom }: Look): Object3D | null {
  if (bottom.kind !== 'skirt') return null;
  const cloth = M(coloursOf(bottom).c1, { roughness: 0.8 });
  return mesh(new CylinderGeometry(0.205, 0.33, 0.32, 24).translate(0, -0.02, 0), cloth, 0, 0.68, 0);
}

const collar = (color: string) =>
  SIDES.map((s) => turned(box(0.1, 0.06, 0.02, color, 0.06 * s, 1.25, 0.155), -0.7, 0.3 * s, 0.5 * s));

/** What a top has beyond its painted pattern. */
const TRIMMINGS: Partial<Record<Look['top']['kind'], (colours: Colours, look: Look) => Object3D[]>> = {
  hoodie({ c2 }, { hair }) {
    if (hair.style === 'long') return []; // the hair lies where the hood would
    const hood = spherePart(0.2, 18, 12, [0.35 * Math.PI, Math.PI]);
    return [turned(scaled(mesh(hood, M(c2, { side: DoubleSide }), 0, 1.28, -0.14), 1, 0.8, 0.85), 0.2)];
  },
  check: ({ c2 }) => collar(c2),
  suit: () => collar('#f5f5f5'),
  hanbok: ({ c2 }) => [
    box(0.05, 0.3, 0.015, c2, 0.05, 1, 0.2),
    turned(box(0.04, 0.26, 0.015, c2, 0.1, 1.02, 0.18), 0, 0.5),
    ball(0.035, c2, 0.07, 1.15, 0.195, 10, 8),
  ],
};

/** Torso, neck and hips, with the clothes on them. */
export const trunk = (look: Look, skin: Material): Object3D[] => [
  mesh(capsule(TORSO.r, TORSO.straight, 8, 24), shirtOf(look), 0, TORSO.y, 0),
  cyl(0.07, 0.075, 0.12, skin, 0, 1.3, 0, 12),
  ...hips(look),
  ...(TRIMMINGS[look.top.kind]?.(topColours(look), look) ?? []),
];

/** A pivot at a joint, with a capsule that hangs from it and the parts of a hand or foot at the capsule's end. */
function limb(r: number, length: number, material: Material, tipParts: readonly Object3D[]): Group {
  const tip = new Group().add(...tipParts);
  tip.position.y = -(length + 1.4 * r);
  return new Group().add(mesh(capsule(r, length), material, 0, -(length / 2 + 0.6 * r), 0), tip);
}

/** Shows only a quarter of the cloth's height on a small part, so that its pattern is as large as on the torso. */
function cutShort(part: Mesh): Mesh {
  const { uv } = part.geometry.attributes;
  for (let i = 0; i < uv.count; i++) uv.setY(i, 0.5 + uv.getY(i) / 4);
  return part;
}

const SHORT_SLEEVED = new Set(['tee', 'stripe', 'jersey']);
/** The tops whose pattern continues on the sleeves. */
const PATTERNED_SLEEVES = new Set(['stripe', 'knit', 'check']);

/** The arm on the side where x has the sign `side`. */
export function arm(look: Look, skin: Material, side: number): Group {
  const { kind } = look.top;
  const { c1, c2 } = topColours(look);
  const sleeve = PATTERNED_SLEEVES.has(kind) ? shirtOf(look) : M(c1, { roughness: 0.78 });
  const short = SHORT_SLEEVED.has(kind);

  const pivot = limb(0.068, 0.3, short ? skin : sleeve, [ball(0.072, skin, 0, 0, 0, 14, 10)]);
  pivot.add(cutShort(scaled(ball(0.09, sleeve, -0.02 * side, 0, 0), 1.2, 0.92, 1)));
  if (short) pivot.add(cutShort(mesh(tube(0.088, 0.0792, 0.15, 16), sleeve, 0, -0.075, 0)));
  if (kind === 'hanbok') pivot.add(cyl(0.08, 0.1, 0.12, c2, 0, -0.4, 0, 14));
  pivot.position.set(0.26 * side, 1.2, 0);
  return pivot;
}

function foot({ shoe }: Look, skin: Material): Object3D[] {
  const { c1, c2 } = coloursOf(shoe);
  const leather = M(c1, shoe.metal ? { metalness: 0.85, roughness: 0.25 } : { roughness: 0.6 });
  switch (shoe.kind) {
    case 'boots':
      return [
        cyl(0.1, 0.1, 0.24, leather, 0, 0.1, 0, 14),
        scaled(ball(0.1, leather, 0, -0.02, 0.04, 14, 10), 1, 0.7, 1.35),
      ];
    case 'sandal':
      return [
        scaled(ball(0.09, skin, 0, 0, 0.02, 12, 8), 1, 0.6, 1.3),
        box(0.16, 0.025, 0.24, leather, 0, -0.05, 0.03),
        scaled(mesh(ringOf(0.07, 0.016, Math.PI), leather, 0, -0.04, 0.09), 1, 1.1, 1.5),
      ];
    case 'sneaker':
      return [
        scaled(ball(0.098, leather, 0, 0, 0.02, 16, 10), 1, 0.66, 1.38),
        scaled(ball(0.1, M(c2, { roughness: 0.9 }), 0, -0.035, 0.02, 16, 8), 1.02, 0.3, 1.42),
      ];
  }
}

/** The leg on the side where x has the sign `side`. */
export function leg(look: Look, skin: Material, side: number): Group {
  const { kind } = look.bottom;
  const colours = coloursOf(look.bottom);
  const cloth = kind === 'track' ? M('#fff', { map: legTex(colours), roughness: 0.8 }) : M(colours.c1);
  const bare = kind === 'shorts' || kind === 'skirt';

  const pivot = limb(0.085, 0.36, bare ? skin : cloth, foot(look, skin));
  if (kind === 'shorts') pivot.add(cyl(0.105, 0.1, 0.17, cloth, 0, -0.06, 0, 14));
  pivot.position.set(0.1 * side, 0.68, 0);
  return pivot;
}
