// The water park: a pool to swim in, a tower with a slide, and loungers.

import { type Curve, type Object3D, Vector3 } from 'three';
import { fuse, group } from '../batch.ts';
import {
  box,
  cone,
  cyl,
  label,
  M,
  moved,
  plane,
  type Surface,
  shadows,
  type TextureSet,
  turned,
  waterNormal,
} from '../kit.ts';
import { gate } from './gate.ts';
import { corners, fading, lawn, painted, pole, post, rippled, shadowless, UNSEEN, WHITE } from './parts.ts';
import { LAWN_REACH, scenery } from './scenery.ts';
import { curveThrough, slideTrough } from './slide.ts';
import {
  type Area,
  BLOCKED,
  type GardenSpace,
  grid,
  type SpaceContext,
  SWIM,
  trigger,
  type Wall,
  within,
} from './space.ts';

const W = 16;
const H = 14;
const POOL: Area = [3, 12, 5, 11];
/** The pool with its coping. */
const BASIN: Area = [2.8, 12.2, 4.8, 11.2];
const POOL_FLOOR = -1.2;
const LOUNGER_ROWS = [6, 8, 10];
/** The tower's top: level with its last step, and just under the start of the slide. */
const DECK = 3.4;
const SLIDE_RADIUS = 0.42;

const SLIDE = curveThrough(
  [13.2, 4.1, 3.7],
  [12.3, 3.5, 5.2],
  [12.9, 2.4, 7.4],
  [11.6, 1.2, 9.4],
  [9.6, 0.2, 9.2],
  [8.6, -0.5, 8.6],
);

/** Four rectangles that cover `outer` and leave `hole` open, each by its size and centre. */
function frame([x0, x1, z0, z1]: Area, [left, right, back, front]: Area) {
  const pieces: Area[] = [
    [x0, x1, z0, back],
    [x0, x1, front, z1],
    [x0, left, back, front],
    [right, x1, back, front],
  ];
  return pieces.map(([a, b, c, d]) => ({ w: b - a, d: d - c, x: (a + b) / 2, z: (c + d) / 2 }));
}

const grounds = (tx: TextureSet): Object3D[] => [
  ...frame([0, W, 0, H], POOL).map(({ w, d, x, z }) => plane(w, d, painted(tx, 'stone', w / 2, d / 2), x, z)),
  ...frame([-LAWN_REACH, W + LAWN_REACH, -LAWN_REACH, H + LAWN_REACH], BASIN).map(({ w, d, x, z }) =>
    plane(w, d, lawn(tx, w, d), x, z, -0.01),
  ),
];

const basin = (tx: TextureSet): Object3D[] => [
  box(9, 0.1, 6, painted(tx, 'pool', 4.5, 3), 7.5, POOL_FLOOR - 0.05, 8),
  ...frame(BASIN, POOL).flatMap(({ w, d, x, z }) => [
    box(w, 0.12, d, WHITE, x, 0.06, z),
    box(w, 1.25, d, painted(tx, 'pool', Math.max(w, d) / 2, 1), x, -0.625, z),
  ]),
];

const [RISE, RUN] = [(DECK - 0.4) / 4, 0.6];
/** A beam that lies along the tower's steps. */
const sloping = (w: number, d: number, surface: Surface) =>
  turned(box(w, 4.3, d, surface, 12.55, 1.66, 3.33), -Math.atan2(RUN, RISE), 0, 0);

/** The tower's white bands, and the steps up its side on a sloping beam. */
const towerTrim = (): Object3D[] => [
  ...[0.55, 1.5, 2.45, DECK].map((y) => box(2.02, 0.12, 3.02, WHITE, 14, y, 2.5)),
  ...[0, 1, 2, 3, 4].map((i) => box(0.9, 0.12, 0.5, '#ffccbc', 12.55, 0.4 + i * RISE, 4.4 - i * RUN)),
  sloping(0.12, 0.12, WHITE),
];

/** A railing around the deck, open towards the steps and the slide. */
const railing = (): Object3D[] => [
  ...[1.05, 2.5, 3.95].map((z) => box(0.07, 0.8, 0.07, WHITE, 14.95, DECK + 0.4, z)),
  ...[1.05, 3.95].map((z) => box(0.07, 0.8, 0.07, WHITE, 14, DECK + 0.4, z)),
  box(0.07, 0.8, 0.07, WHITE, 13.05, DECK + 0.4, 1.05),
  ...[DECK + 0.42, DECK + 0.76].flatMap((y) => [
    box(1.9, 0.05, 0.05, WHITE, 14, y, 1.05),
    box(0.05, 0.05, 2.9, WHITE, 14.95, y, 2.5),
    box(0.95, 0.05, 0.05, WHITE, 14.475, y, 3.95),
  ]),
];

const slidePosts = (curve: Curve<Vector3>): Object3D[] =>
  [0.32, 0.55, 0.78].map((share) => {
    const { x, y, z } = curve.getPointAt(share);
    const [foot, top] = [within(BASIN, x, z) ? POOL_FLOOR : 0, y - SLIDE_RADIUS];
    return cyl(0.07, 0.07, top - foot, '#e0e0e0', x, (top + foot) / 2, z, 10);
  });

function lounger(row: number): Object3D {
  const parts = group(
    box(0.7, 0.12, 1.6, WHITE, 0, 0.3),
    box(0.7, 0.4, 0.12, WHITE, 0, 0.45, -0.75),
    ...corners(0.28, 0.65, (x, z) => post(0.07, 0.26, WHITE, x, z)),
  );
  return moved(parts, 1.5, 0, row + 0.5);
}

function parasol(row: number, i: number): Wall {
  const [x, z] = [0.6, row + 0.5];
  const shade = cone(0.95, 0.5, M(i === 1 ? '#4db6ac' : '#f06292', { roughness: 0.6 }), x, 2.3, z, 12);
  // Right before the camera even the pole would fill the picture.
  return fading(shade.attach(pole(0.1, 2.2, UNSEEN(), x, z)), pole(0.04, 2.2, '#9e9e9e', x, z));
}

export function buildWater(ctx: SpaceContext): GardenSpace {
  const { tx } = ctx;
  const cells = grid(W, H);
  cells.set(3, 5, 11, 10, SWIM);
  cells.set(13, 1, 14, 3, BLOCKED); // tower
  cells.set(12, 3, 12, 4, BLOCKED); // low steps
  // The slide, from where it is too low to pass under to where it dips into the water.
  cells.set(12, 7, 12, 8, BLOCKED);
  cells.set(9, 9, 12, 9, BLOCKED);
  for (const x of [9, 11]) cells.set(x, 8, x, 8, BLOCKED);
  for (const row of LOUNGER_ROWS) cells.set(1, row, 1, row, BLOCKED);

  const [map, normalMap] = [tx.get('water', 3, 2), waterNormal(4, 3)];
  const clear = { transparent: true, opacity: 0.7, depthWrite: false, metalness: 0.1 };
  const surface = shadowless(plane(9, 6, rippled('#2f9fd8', 0.6, { map, normalMap, ...clear }), 7.5, 8, -0.05));
  // After the slide, whose end lies under the surface.
  surface.renderOrder = 2;
  const block = box(2, DECK, 3, '#ff8a65', 14, DECK / 2, 2.5).attach(sloping(0.9, 0.4, UNSEEN()));
  const tower = fading(block, ...towerTrim(), ...railing());
  const slide = slideTrough(SLIDE, SLIDE_RADIUS, tx);
  const exit = gate(1.5, 12.5, 2.4, 2.2, label('🚪 정원으로', { size: 30, scale: 0.36 }));
  const fade = [tower, fading(slide.trough, ...slidePosts(SLIDE)), exit, ...LOUNGER_ROWS.map(parasol)];

  const root = group(fuse(...grounds(tx), ...basin(tx), ...LOUNGER_ROWS.map(lounger)), surface, ...fade);
  shadows(root);
  root.add(scenery(W, H, ctx.q ?? 'mid', () => false));

  return {
    id: 'water',
    name: '워터파크',
    ...cells,
    root,
    fade,
    trig: [
      trigger(12.5, 4.8, 1.1, '🛝 미끄럼틀 타기', () => ctx.ride(SLIDE)),
      trigger(1.5, 13.2, 1, '🚪 정원으로 나가기', () => ctx.go('garden', 'water')),
    ],
    bob: [],
    flows: [
      { t: map, x: 0.02, y: 0.012 },
      { t: normalMap, x: 0.04, y: 0.025 },
      ...[slide.tex, slide.nrm].map((t) => ({ t, x: 0, y: -1.4 })),
    ],
    upd: [],
    outdoor: true,
    sky: ['#7cc4f2', '#e3f4ff'],
    center: new Vector3(W / 2, 0, H / 2),
    viewDist: 18,
    spawns: { fromGarden: { x: 1.5, z: 12.3, ry: Math.PI } },
  };
}
