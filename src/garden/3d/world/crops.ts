// The plants of the farm, each standing on the origin.

import { type Group, type Object3D, SphereGeometry } from 'three';
import { group } from '../batch.ts';
import { ball, type Colour, cone, cyl, ico, LEAF, M, mesh, moved, SIDES, scaled, turned } from '../kit.ts';
import { around, pole } from './parts.ts';

const GREEN = '#6fb84a';
const DARK_GREEN = '#3f8f3a';
const STALK = '#6d8b3a';
const GOLD = '#e3be52';

type Offset = readonly [dx: number, dz: number];
/**
 * Pairs every step along x with every step along z, so `[-0.2, 0.2]` gives four offsets and the
 * rice's three steps give nine.
 */
const square = (steps: readonly number[]): Offset[] => steps.flatMap((dx) => steps.map((dz): Offset => [dx, dz]));

/**
 * The parts are functions because the farm disposes its crops and builds them again when its
 * signature changes, so `plant` needs new objects on each call.
 */
interface CropModel {
  /** Where the plants of one bed stand, from its centre. Default: four in a square. */
  readonly spots?: readonly Offset[];
  leaves(ripe: boolean): Object3D[];
  /**
   * Left out for lettuce, which therefore has the same shape ripe as growing and differs only in
   * the scale that the farm gives it.
   */
  fruit?(): Object3D[];
}

/** A blade that leans from its foot. */
function blade(h: number, color: Colour, x: number, z: number, tiltX: number, tiltZ: number): Object3D {
  // The cylinder is raised by half its height inside a group, so the group's origin is the foot.
  // Turning the cylinder itself would swing it about its middle and lift the foot off its spot.
  const upright = cyl(0.007, 0.012, h, color, 0, h / 2, 0, 5);
  return turned(moved(group(upright), x, 0, z), tiltX, 0, tiltZ);
}

/**
 * The half turn about x points the tip down, while y stays the middle of the cone. The carrot,
 * 0.13 high at y = 0.02, thus reaches from 0.045 below the soil to 0.085 above it.
 */
const downwardCone = (r: number, h: number, color: Colour, roughness: number, x: number, y: number, z: number) =>
  turned(cone(r, h, M(color, { roughness }), x, y, z), Math.PI, 0, 0);

const tomato = (x: number, y: number, z: number) => ball(0.042, M('#e53935', { roughness: 0.35 }), x, y, z, 12, 10);
const strawberry = (x: number, z: number) => downwardCone(0.032, 0.06, '#ff3b5c', 0.4, x, 0.05, z);

/** A sphere with ten grooves from pole to pole. */
function ribbed(r: number): SphereGeometry {
  const sphere = new SphereGeometry(r, 40, 14);
  const { position } = sphere.attributes;
  for (let i = 0; i < position.count; i++) {
    const [x, z] = [position.getX(i), position.getZ(i)];
    // The absolute sine of five times the angle peaks ten times a turn, which scales the radius
    // between 0.92 and 1. With 40 segments the vertices are 9° apart, so each groove (0°, 36°) and
    // each crest (18°) falls on a vertex; another segment count could blunt them.
    const bulge = 0.92 + 0.08 * Math.abs(Math.sin(5 * Math.atan2(z, x)));
    position.setX(i, x * bulge).setZ(i, z * bulge);
  }
  // The sphere's own normals would still shade it as smooth, so they are computed again after the
  // vertices have moved.
  sphere.computeVertexNormals();
  return sphere;
}

const MODELS: Readonly<Record<string, CropModel | undefined>> = {
  lettuce: {
    leaves: () => [
      ico(0.12, '#a5d46a', 0, 0.09, 0),
      ico(0.09, '#7fbf4f', 0.06, 0.07, 0.04),
      ico(0.09, '#7fbf4f', -0.06, 0.07, -0.03),
    ],
  },
  carrot: {
    leaves: () => [-1, 0, 1].map((side) => blade(0.2, GREEN, side * 0.02, 0, 0, -side * 0.35)),
    fruit: () => [downwardCone(0.045, 0.13, '#ff8a1f', 0.7, 0, 0.02, 0)],
  },
  potato: {
    leaves: () => [ico(0.13, DARK_GREEN, 0, 0.11, 0), ico(0.09, GREEN, 0.06, 0.2, 0.04)],
    fruit: () => [ball(0.045, '#b98a55', 0.13, 0.03, 0.06, 10, 8), ball(0.04, '#b98a55', -0.11, 0.03, -0.07, 10, 8)],
  },
  tomato: {
    spots: SIDES.map((side) => [side * 0.2, 0]),
    leaves: () => [
      pole(0.012, 0.44, '#a1887f', 0.07),
      pole(0.012, 0.12, STALK),
      ico(0.11, GREEN, 0, 0.2, 0),
      ico(0.085, DARK_GREEN, 0.02, 0.32, 0.02),
    ],
    fruit: () => [tomato(0.08, 0.19, 0.07), tomato(-0.07, 0.25, 0.06), tomato(0.03, 0.14, -0.09)],
  },
  rice: {
    spots: square([-0.26, 0, 0.26]),
    leaves: (ripe) =>
      around(6, (a) => {
        const [x, z] = [Math.cos(a), Math.sin(a)];
        // The tilts lean each blade outward from the middle. At a = 0 the foot is at x = 0.02 and
        // the tip at about 0.02 + 0.34 · sin 0.22 = 0.09, which is where the grains hang.
        return blade(0.34, ripe ? GOLD : '#8dc45a', x * 0.02, z * 0.02, z * 0.22, -x * 0.22);
      }),
    fruit: () =>
      around(3, (a) => scaled(ball(0.025, GOLD, 0.09 * Math.cos(a), 0.31, 0.09 * Math.sin(a), 8, 6), 1, 2.2, 1)),
  },
  strawberry: {
    leaves: () => [
      ico(0.075, DARK_GREEN, 0.05, 0.06, 0.03),
      ico(0.075, DARK_GREEN, -0.05, 0.06, 0.04),
      ico(0.075, DARK_GREEN, 0, 0.06, -0.05),
    ],
    fruit: () => [strawberry(0.125, 0.06), strawberry(-0.115, 0.09), strawberry(0.02, -0.135)],
  },
  pumpkin: {
    spots: [[0, 0]],
    leaves: () => [ico(0.1, GREEN, -0.2, 0.07, -0.15), ico(0.08, DARK_GREEN, 0.2, 0.06, -0.18)],
    // Flattened to 0.72, the body reaches 0.137 above and below its centre at 0.13, so it sinks
    // slightly into the soil. Its top at 0.267 covers the stalk's lower end at 0.255.
    fruit: () => [
      scaled(mesh(ribbed(0.19), M('#f57c00', { roughness: 0.55 }), 0, 0.13, 0.02), 1, 0.72, 1),
      cyl(0.016, 0.022, 0.07, STALK, 0, 0.29, 0.02, 6),
    ],
  },
};

export const spotsOf = (crop: string): readonly Offset[] => MODELS[crop]?.spots ?? square([-0.2, 0.2]);

/** A plant at full size, with its fruit when it is ripe. Empty for a crop without a model. */
export function plant(crop: string, ripe: boolean): Group {
  const model = MODELS[crop];
  // An unripe plant yields `false` here and a crop without fruit `undefined`; neither can be
  // spread, hence the empty array.
  return group(...(model?.leaves(ripe) ?? []), ...((ripe && model?.fruit?.()) || []));
}

/** What every crop looks like at first. */
export const seedling = (): Group =>
  group(
    cyl(0.006, 0.008, 0.06, GREEN, 0, 0.005, 0, 5),
    turned(scaled(ball(0.035, LEAF(GREEN), -0.025, 0.03, 0, 8, 6), 1, 0.35, 1.6), 0, 0.6, 0),
    turned(scaled(ball(0.035, LEAF(GREEN), 0.025, 0.035, 0, 8, 6), 1, 0.35, 1.6), 0, -0.6, 0),
  );
