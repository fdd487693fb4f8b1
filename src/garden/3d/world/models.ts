// The decorations as low-poly models. Each is at most 1 m wide, stands on the origin and faces +z.

import { CapsuleGeometry, DoubleSide, type Group, type Object3D, TorusGeometry } from 'three';
import { group } from '../batch.ts';
import {
  ball,
  box,
  type Colour,
  cone,
  cyl,
  gable,
  ico,
  LEAF,
  M,
  mesh,
  moved,
  SIDES,
  scaled,
  type TextureSet,
  turned,
} from '../kit.ts';
import { around, corners, painted, post, STONE, shadowless, WOOD } from './parts.ts';

const QUARTER = Math.PI / 2;

const stem = (h: number) => cyl(0.018, 0.024, h, '#4e8a2c', 0, h / 2, 0, 6);

/**
 * The right leaf sits 0.04 higher than the left, so the pair looks less mirrored. The tilt follows
 * the sign of `side`, which raises the outer end of both leaves.
 */
const leafPair = (y: number, color = '#6cc24a') =>
  SIDES.map((side) => {
    const leaf = ball(0.08, LEAF(color), side * 0.07, side < 0 ? y : y + 0.04, 0, 6, 4);
    return turned(scaled(leaf, 1.4, 0.4, 0.8), 0, 0, side * 0.5);
  });

/** A ball with few segments, for parts of a few centimetres. */
const bead = (r: number, color: Colour, x: number, y: number, z: number) =>
  ball(r, M(color, { roughness: 0.6 }), x, y, z, 10, 6);

/**
 * `treeModel` unpacks each palette by position, as the low, top and side crown ball.
 */
const CROWNS = {
  tree: ['#3f9a3c', '#4caf50', '#57b85a'],
  cherry: ['#ff9ec4', '#ffb6d3', '#f78fb8'],
  maple: ['#e8642e', '#f08a3c', '#d9532a'],
} as const;
export type TreeKind = keyof typeof CROWNS;

/**
 * The crown overlaps the trunk: the low ball is centred at 0.97 with radius 0.42, so it starts
 * near 0.55, below the trunk's top at 0.75. Each call builds a new group, to which the forest adds
 * its shade patch.
 */
export function treeModel(kind: TreeKind): Group {
  const [low, top, side] = CROWNS[kind];
  const trunk = 0.75;
  return group(
    cyl(0.08, 0.12, trunk, '#7a5232', 0, trunk / 2, 0, 8),
    ico(0.42, low, 0, trunk + 0.22, 0),
    ico(0.32, top, 0.14, trunk + 0.52, 0.05),
    ico(0.26, side, -0.17, trunk + 0.42, -0.1),
  );
}

/**
 * The petals lie in the upright xy plane, each turned by its own angle so that its long axis
 * points outwards. They span 0.05 to 0.23 from the middle, and the seed disc of radius 0.1 covers
 * their inner ends. The last turn tips the face upwards.
 */
function sunflowerHead(): Group {
  const petals = around(14, (a) => {
    const petal = bead(0.06, '#ffc928', 0.14 * Math.cos(a), 0.14 * Math.sin(a), 0);
    return turned(scaled(petal, 1.5, 0.6, 0.3), 0, 0, a);
  });
  const seeds = turned(cyl(0.1, 0.1, 0.05, '#6b3f1d'), QUARTER, 0, 0);
  return turned(moved(group(...petals, seeds), 0, 0.88, 0.03), -0.35, 0, 0);
}

/**
 * `length` is only the straight part, so the 0.48 trunk with radius 0.11 is 0.7 tall. A positive
 * `tilt` leans the top towards -x, so an arm on the left needs a positive one.
 */
const cactusLimb = (r: number, length: number, x: number, y: number, tilt = 0) =>
  turned(mesh(new CapsuleGeometry(r, length, 4, 10), '#4caf50', x, y), 0, 0, tilt);

/**
 * `y` is the middle of the disc, so the water's surface lies 0.02 above it.
 */
const waterDisc = (T: TextureSet, r: number, y: number, color: Colour, roughness: number, metalness = 0) =>
  shadowless(cyl(r, r, 0.04, M(color, { map: T.get('water'), roughness, metalness }), 0, y, 0, 24));

/**
 * Recipes are functions, so nothing is built until `deco3D` asks for that model.
 */
type Parts = (T: TextureSet) => Object3D[];

/** Models that look right from any side, so the garden turns each copy differently. */
const ROUND: Readonly<Record<string, Parts>> = {
  sprout: () => [stem(0.16), ...leafPair(0.17, '#7ccf4a')],
  flower: () => [
    stem(0.44),
    ...leafPair(0.18),
    ...around(6, (a) => scaled(bead(0.06, '#ff5a79', 0.075 * Math.cos(a), 0.46, 0.075 * Math.sin(a)), 1, 0.5, 1)),
    bead(0.045, '#ffd23f', 0, 0.47, 0),
  ],
  sunflower: () => [stem(0.86), ...leafPair(0.3, '#5fae3c'), ...leafPair(0.55, '#5fae3c'), sunflowerHead()],
  // The berries are placed by hand on the leaf balls: the first is 0.29 from the centre of the 0.3
  // ball. Resizing a ball can bury them or leave them floating.
  bush: () => [
    ico(0.3, '#4fa83f', 0, 0.26, 0),
    ico(0.22, '#5cbc4a', -0.22, 0.2, 0.08),
    ico(0.2, '#47993a', 0.22, 0.18, -0.05),
    bead(0.035, '#e53950', 0.1, 0.42, 0.22),
    bead(0.035, '#e53950', -0.15, 0.3, 0.25),
    bead(0.035, '#e53950', 0.24, 0.26, 0.15),
  ],
  cactus: () => [
    cyl(0.17, 0.13, 0.2, '#c96a3f', 0, 0.1),
    cyl(0.145, 0.145, 0.02, '#5b3f2e', 0, 0.2),
    cactusLimb(0.11, 0.48, 0, 0.44),
    cactusLimb(0.06, 0.16, -0.15, 0.55, 0.9),
    cactusLimb(0.06, 0.14, 0.15, 0.62, -0.9),
  ],
  tree: () => [treeModel('tree')],
  cherry: () => [treeModel('cherry')],
  maple: () => [treeModel('maple')],
  rock: () => [scaled(ico(0.24, '#9a9a9a', 0, 0.12, 0, 0), 1.25, 0.65, 1), ico(0.13, '#b2b2b2', 0.22, 0.07, 0.12, 0)],
  // The stones reach in to 0.36, which hides the rim of the water at 0.4.
  pond: (T) => [
    waterDisc(T, 0.4, 0.03, '#4fb7e8', 0.12, 0.1),
    ...around(9, (a) => ico(0.08, '#a9a49a', 0.44 * Math.cos(a), 0.04, 0.44 * Math.sin(a), 0)),
    scaled(ball(0.06, LEAF('#5cbc4a'), 0.12, 0.06, -0.05, 8, 4), 1.4, 0.2, 1.2),
  ],
  // The basin is solid up to 0.18, so the water must end above that, here at 0.195, to be seen.
  fountain: (T) => [
    cyl(0.42, 0.46, 0.18, STONE, 0, 0.09, 0, 24),
    waterDisc(T, 0.36, 0.175, '#5ec3ef', 0.1),
    cyl(0.07, 0.09, 0.42, STONE, 0, 0.38),
    cyl(0.2, 0.12, 0.08, STONE, 0, 0.62),
    ball(0.08, M('#bde9fb', { roughness: 0.05, transparent: true, opacity: 0.85 }), 0, 0.72),
  ],
};

/** Models with a front. */
const FACING: Readonly<Record<string, Parts>> = {
  fence: () => [
    ...SIDES.flatMap((side) => [post(0.08, 0.56, WOOD, side * 0.42), box(0.1, 0.06, 0.1, WOOD, side * 0.42, 0.58)]),
    ...[0.2, 0.42].map((y) => box(0.92, 0.06, 0.05, WOOD, 0, y)),
  ],
  // The rear legs ignore the corner's z of -0.12 and stand at -0.17, so that they rise behind the
  // back and still touch it.
  bench: () => [
    box(0.86, 0.06, 0.32, WOOD, 0, 0.4),
    box(0.86, 0.3, 0.05, WOOD, 0, 0.62, -0.14),
    // The rear legs run on to carry the back.
    ...corners(0.38, 0.12, (x, z) =>
      z < 0 ? post(0.05, 0.72, '#4a3b2f', x, -0.17) : post(0.05, 0.4, '#4a3b2f', x, z),
    ),
  ],
  // A four-sided cone has its corners on the axes, so an eighth of a turn lines its edges up with
  // the lantern box.
  lamp: () => [
    cyl(0.035, 0.05, 1.1, '#3b3b3b', 0, 0.55, 0, 10),
    box(0.17, 0.21, 0.17, M('#fff2b0', { emissive: '#ffcf6b', emissiveIntensity: 1.1 }), 0, 1.2),
    turned(cone(0.15, 0.12, LEAF('#2f2f2f'), 0, 1.36, 0, 4), 0, Math.PI / 4, 0),
  ],
  // The lying cylinder is centred on the box's top at 0.82 and is as wide as the box, so only its
  // upper half shows, as a rounded lid.
  mailbox: () => [
    post(0.07, 0.72, WOOD),
    box(0.22, 0.12, 0.34, '#e53935', 0, 0.76),
    turned(cyl(0.11, 0.11, 0.34, '#e53935', 0, 0.82), QUARTER, 0, 0),
    box(0.025, 0.14, 0.025, '#ffca28', 0.12, 0.88, 0.06),
  ],
  tent: () => [
    moved(gable(0.9, 0.8, 0.72, M('#f4a261', { side: DoubleSide })), 0, 0.01, 0),
    post(0.02, 0.6, '#8d6e63', 0, 0.41),
    moved(gable(0.3, 0.02, 0.45, '#5c3d2e'), 0, 0.01, 0.4),
  ],
  // The wall's front is at z = 0.35. The door and window are centred at 0.36, so their faces stand
  // clear of it and do not flicker.
  cabin: (T) => [
    box(0.8, 0.55, 0.7, M('#c99a63', { map: T.get('wood') }), 0, 0.275),
    moved(gable(0.95, 0.85, 0.42, painted(T, 'roof')), 0, 0.55, 0),
    box(0.2, 0.32, 0.02, '#7a4b2a', 0, 0.16, 0.36),
    box(0.18, 0.16, 0.02, M('#9fd3f0', { roughness: 0.15 }), 0.24, 0.32, 0.36),
  ],
  trophy() {
    const gold = M('#ffcc33', { metalness: 0.85, roughness: 0.25 });
    return [
      post(0.22, 0.16, '#3b3b3b'),
      cyl(0.05, 0.08, 0.06, gold, 0, 0.19),
      cyl(0.13, 0.06, 0.22, gold, 0, 0.33),
      ...SIDES.map((side) => mesh(new TorusGeometry(0.05, 0.014, 6, 14), gold, side * 0.13, 0.36)),
    ];
  },
};

/**
 * A name in both tables would take its model from `FACING`, yet still count as round in `ROTATE`.
 * Keep the keys distinct.
 */
const MODELS = new Map(Object.entries({ ...ROUND, ...FACING }));

/** The art keys whose look does not depend on their direction. */
export const ROTATE: ReadonlySet<string> = new Set(Object.keys(ROUND));

/** The model of a decoration. Null for animals and insects, which are shown as picture cards. */
export function deco3D(art: string, T: TextureSet): Group | null {
  // A `Map` finds only its own keys, whereas a plain object would also answer to inherited names
  // such as `constructor`.
  const parts = MODELS.get(art);
  return parts ? group(...parts(T)) : null;
}
