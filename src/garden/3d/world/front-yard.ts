// The buildings of the front yard: the house from outside, and the water park's entrance or its building site.

import { type Object3D, PlaneGeometry } from 'three';
import { group } from '../batch.ts';
import {
  ball,
  box,
  cone,
  cyl,
  gable,
  type LabelOptions,
  label,
  M,
  mesh,
  moved,
  plane,
  SIDES,
  type TextureSet,
  waterNormal,
} from '../kit.ts';
import { gate } from './gate.ts';
import { corners, fading, IN_FRONT, painted, pole, rippled, STONE, shadowless, WHITE, WOOD } from './parts.ts';
import { curveThrough, slideTrough } from './slide.ts';
import { type Flow, type SpaceContext, type SpaceTrigger, trigger, type Wall } from './space.ts';

interface Building {
  /** Meshes that never change, so the garden may fuse them. */
  readonly still: readonly Object3D[];
  /** Signs, and meshes that the view fades, tests or animates. */
  readonly live: readonly Object3D[];
  readonly fade: readonly Wall[];
  readonly flows: readonly Flow[];
  readonly door: SpaceTrigger;
}

/** The x of the house's middle, and of its door. */
export const HOUSE_X = 3.5;
const SITE_BOARD_WIDTH = 1.5;
const BOX_FLOWERS = ['#ff5a79', '#ffd23f', '#ff8fb1', '#9c6bff'];

/** A window with its flower box, on a wall at z = 0. */
const houseWindow = (x: number): Object3D[] => [
  box(1.02, 0.84, 0.06, WHITE, x, 1.35, 0.02),
  box(0.86, 0.68, 0.06, M('#9fd3f0', { roughness: 0.12, metalness: 0.25 }), x, 1.35, 0.035),
  box(0.04, 0.68, 0.02, WHITE, x, 1.35, 0.075),
  box(0.86, 0.04, 0.02, WHITE, x, 1.35, 0.075),
  box(1, 0.16, 0.2, WOOD, x, 0.86, 0.1),
  ...BOX_FLOWERS.map((color, i) => ball(0.06, color, x + (i - 1.5) * 0.22, 0.98, 0.13, 10, 6)),
];

const houseFront = (tx: TextureSet): Object3D[] => [
  box(1.08, 1.82, 0.06, WHITE, 0, 0.98, 0.02),
  box(0.88, 1.66, 0.08, M('#8d5a3b', { map: tx.get('wood') }), 0, 0.97, 0.03),
  ball(0.05, M('#ffcc33', { metalness: 0.8, roughness: 0.3 }), 0.32, 0.85, 0.09),
  ...SIDES.flatMap((side) => houseWindow(side * 1.65)),
];

/** The house, 5 m wide and 4 m deep, with its back wall at `back`. */
export function house(back: number, ctx: SpaceContext): Building {
  const { tx } = ctx;
  const [z, front] = [back + 2, back + 4];
  const walls = fading(
    box(5, 2.3, 4, painted(tx, 'plaster', 2.5, 1.2), HOUSE_X, 1.15, z),
    moved(group(...houseFront(tx)), HOUSE_X, 0, front),
    box(5.3, 0.16, 4.3, STONE, HOUSE_X, 0.08, z),
  );
  const roof = fading(
    moved(gable(5.8, 4.7, 1.6, painted(tx, 'roof')), HOUSE_X, 2.28, z),
    box(0.45, 1.1, 0.45, painted(tx, 'brick', 0.5, 1), 4.7, 3.3, z - 0.6),
  );
  walls.attach(roof);
  return {
    still: [],
    live: [walls],
    fade: [walls],
    flows: [],
    door: trigger(HOUSE_X, front + 0.7, 1.2, '🏠 집 들어가기', () => ctx.go('house', 'fromGarden')),
  };
}

/** A small model of the water park behind its gate. `x` is its middle. */
export function parkEntrance(x: number, back: number, ctx: SpaceContext): Building {
  const { tx } = ctx;
  const [map, normalMap] = [tx.get('water', 1.1, 0.8), waterNormal(2, 1.5)];
  const water = rippled('#3fb3ea', 0.45, { map, normalMap, roughness: 0.06, ...IN_FRONT });
  const pool = shadowless(plane(2.2, 1.6, water, x - 0.4, back + 1.4, 0.318));
  const bands = [0.8, 1.5, 2.18].map((y) => box(0.92, 0.08, 0.92, WHITE, x + 1.4, y, back + 0.6));
  const tower = fading(box(0.9, 2.2, 0.9, '#ff8a65', x + 1.4, 1.1, back + 0.6), ...bands);
  const curve = curveThrough([x + 1.4, 2.2, back + 1], [x + 0.9, 1.4, back + 1.6], [x + 0.2, 0.55, back + 1.5]);
  const slide = slideTrough(curve, 0.18, tx, 36);
  tower.attach(slide.trough); // so that both turn see-through together
  const entrance = gate(x, back + 3.2, 2.8, 2, label('🌊 워터파크', { size: 34, scale: 0.42 }));
  return {
    still: [
      box(4, 0.25, 3, painted(tx, 'stone', 2, 1.5), x, 0.12, back + 1.5),
      box(2.4, 0.06, 1.8, WHITE, x - 0.4, 0.27, back + 1.4),
    ],
    live: [pool, tower, entrance],
    fade: [tower, entrance],
    flows: [
      { t: map, x: 0.03, y: 0.02 },
      { t: normalMap, x: 0.05, y: 0.03 },
      ...[slide.tex, slide.nrm].map((t) => ({ t, x: 0, y: -1.2 })),
    ],
    door: trigger(x, back + 3.9, 1.3, '🌊 워터파크 들어가기', () => ctx.go('water', 'fromGarden')),
  };
}

/** Text for the site's board. Unlike a label it lies flat, and does not turn to the camera. */
function lettering(text: string, options: LabelOptions): Object3D {
  const { material, scale } = label(text, { ...options, bg: 'rgba(0,0,0,0)' });
  const paint = M(WHITE, { map: material.map, transparent: true, depthWrite: false, ...IN_FRONT });
  // English is wider than Korean, and is squeezed to fit.
  return shadowless(mesh(new PlaneGeometry(Math.min(scale.x, SITE_BOARD_WIDTH), scale.y), paint));
}

/** The roped-off ground where the water park can be built. `x` is its middle. */
export function buildingSite(x: number, back: number, ctx: SpaceContext): Building {
  const [halfW, halfD, rope] = [1.8, 1.3, '#e8d9b0'];
  const site = group(
    box(3.6, 0.05, 2.6, painted(ctx.tx, 'path', 3.6, 2.6), 0, 0.025),
    ...corners(halfW, halfD, (dx, dz) => cyl(0.05, 0.06, 0.6, WOOD, dx, 0.3, dz, 8)),
    ...corners(halfW, halfD, (dx, dz) => cone(0.08, 0.14, '#ff8a3d', dx, 0.67, dz)),
    ...SIDES.map((side) => box(2 * halfW, 0.03, 0.03, rope, 0, 0.5, side * halfD)),
    ...SIDES.map((side) => box(0.03, 0.03, 2 * halfD, rope, side * halfW, 0.5)),
  );
  const signZ = back + 2.9;
  const lines = [
    moved(lettering('🌊 워터파크 지을 곳', { size: 30, scale: 0.3 }), x, 1.44, signZ + 0.1),
    moved(lettering('상점에서 지을 수 있어요', { fg: '#6d4c41', size: 24, scale: 0.22 }), x, 1.22, signZ + 0.1),
  ];
  return {
    still: [
      moved(site, x, 0, back + 1.5),
      pole(0.05, 1.4, WOOD, x, signZ),
      box(SITE_BOARD_WIDTH + 0.08, 0.68, 0.04, '#6d4c41', x, 1.35, signZ + 0.06),
      box(SITE_BOARD_WIDTH, 0.6, 0.04, '#fff8e1', x, 1.35, signZ + 0.075),
    ],
    // A miniature shows no text.
    live: ctx.mini ? [] : lines,
    fade: [],
    flows: [],
    door: trigger(x, back + 3.9, 1.3, '🛒 워터파크 짓기 (상점)', () => ctx.shop('fac_waterpark')),
  };
}
