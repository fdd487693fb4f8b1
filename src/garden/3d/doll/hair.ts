// The doll's hair styles, in head coordinates: the origin is the centre of the head, whose radius is 0.27.

import { type BufferGeometry, DoubleSide, type MeshStandardMaterial, type Object3D } from 'three';
import { TAU } from '../../../base/geometry.ts';
import { clamp } from '../../../base/util.ts';
import { fuse } from '../batch.ts';
import { ball, cone, mesh, SIDES, scaled, turned } from '../kit.ts';
import { capsule, spherePart } from './parts.ts';

type Hair = MeshStandardMaterial;

/** The longitude of the middle of the face. */
const FACE = Math.PI / 2;

/** A piece of hair without thickness. It receives no shadows, which would stripe it. */
function sheet(geometry: BufferGeometry, hair: Hair, y = 0, z = 0) {
  const material = hair.clone();
  material.side = DoubleSide;
  const made = mesh(geometry, material, 0, y, z);
  made.userData.selfShadowOff = true;
  return made;
}

const hairCap = (hair: Hair) =>
  turned(mesh(spherePart(0.29, 32, 16, [0, 0.55 * Math.PI]), hair, 0, 0.02, -0.01), -0.42);

/** The fringe's radius, and the polar angles between which its hem bends into waves. */
const FRINGE = { r: 0.297, even: 1, hem: 1.2 };

function fringe(hair: Hair): Object3D {
  const { r, even, hem } = FRINGE;
  const geometry = spherePart(r, 48, 14, [0, hem], [FACE - 1.05, FACE + 1.05]);
  const { position } = geometry.attributes;
  for (let i = 0; i < position.count; i++) {
    const polar = Math.acos(clamp(position.getY(i) / r, -1, 1));
    if (polar < even) continue;
    const longitude = Math.atan2(position.getZ(i), -position.getX(i));
    const wave = 0.035 * Math.cos(9 * (longitude - FACE)) + 0.06 * Math.abs(longitude - FACE);
    const moved = polar + ((polar - even) / (hem - even)) * wave;
    const across = r * Math.sin(moved);
    position.setXYZ(i, -across * Math.cos(longitude), r * Math.cos(moved), across * Math.sin(longitude));
  }
  geometry.computeVertexNormals();
  const made = sheet(geometry, hair, 0.02, -0.01);
  // Wins over the cap where the two nearly touch.
  made.material.setValues({ polygonOffset: true, polygonOffsetFactor: -1, polygonOffsetUnits: -1 });
  return turned(made, 0.2); // forward, so that the hem hangs below the cap's edge
}

/** Hair that hangs around the head, open at the face, down to the polar angle `bottom`. */
const shell = (hair: Hair, bottom: number) =>
  sheet(spherePart(0.305, 40, 20, [0.18 * Math.PI, bottom], [FACE + 0.85, FACE - 0.85 + TAU]), hair);

function scatter(seed: number): number {
  const wide = Math.sin(91.7 * seed) * 4375.85;
  return wide - Math.floor(wide);
}

const CURLS = 46;

const curls = (hair: Hair, covered: boolean) =>
  Array.from({ length: CURLS }).flatMap((_, i) => {
    const [polar, around] = [0.15 + 1.25 * scatter(i), (i / CURLS) * TAU * 3.1];
    const [x, y, z] = [Math.sin(polar) * Math.cos(around), Math.cos(polar), Math.sin(polar) * Math.sin(around)];
    const overFace = z > 0.55 && y < 0.55;
    if (overFace || (covered && y > 0.3)) return [];
    return ball(0.075 + 0.03 * scatter(i + 9), hair, 0.29 * x, 0.29 * y + 0.02, 0.29 * z - 0.01, 10, 8);
  });

/** A row of curls along the hair line behind the ears, which stays in sight under a hat. */
const napeCurls = (hair: Hair) =>
  Array.from({ length: 9 }, (_, i) => {
    const around = 0.34 * (i - 4);
    const [x, back] = [Math.sin(around), Math.cos(around)];
    return ball(0.07 + 0.015 * scatter(i), hair, 0.265 * x, 0.03 - 0.09 * back, -0.255 * back - 0.01, 10, 8);
  });

const spikes = (hair: Hair) => [
  ...Array.from({ length: 9 }, (_, i) => {
    const [x, z] = [Math.cos((TAU * i) / 9), Math.sin((TAU * i) / 9)];
    return turned(cone(0.07, 0.2, hair, 0.17 * x, 0.27, 0.17 * z - 0.04, 8), 0.7 * z, 0, -0.7 * x);
  }),
  cone(0.08, 0.22, hair, 0, 0.36, -0.03, 8),
];

/** What each style has besides the cap and the fringe. */
const STYLES: Record<string, ((hair: Hair, covered: boolean) => Object3D[]) | undefined> = {
  bob: (hair) => [shell(hair, 0.78 * Math.PI)],
  long: (hair) => [
    shell(hair, 0.8 * Math.PI),
    scaled(mesh(capsule(0.2, 0.36, 6, 16), hair, 0, -0.36, -0.15), 1.12, 1, 0.42),
  ],
  pony: (hair) => [
    ball(0.05, '#ff6f91', 0, 0.02, -0.29, 10, 8),
    turned(mesh(capsule(0.075, 0.32), hair, 0, -0.18, -0.38), 0.35),
  ],
  twin: (hair) =>
    SIDES.flatMap((s) => [
      ball(0.045, '#ffd23f', 0.27 * s, 0.02, -0.06, 10, 8),
      turned(mesh(capsule(0.07, 0.3), hair, 0.32 * s, -0.2, -0.08), 0, 0, 0.18 * s),
    ]),
  bun: (hair, covered) => [covered ? ball(0.1, hair, 0, 0, -0.3, 14, 10) : ball(0.12, hair, 0, 0.27, -0.1, 18, 12)],
  curly: (hair, covered) => [fuse(...curls(hair, covered), ...napeCurls(hair))],
  spiky: (hair, covered) => (covered ? [] : spikes(hair)),
};

/** `covered`: a hat covers the crown, so hair that would poke through it is moved or left out. */
export const hairMeshes = (style: string, hair: Hair, covered: boolean): Object3D[] => [
  hairCap(hair),
  ...(style === 'curly' ? [] : [fringe(hair)]),
  ...(STYLES[style]?.(hair, covered) ?? []),
];
