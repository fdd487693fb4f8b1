// The surroundings of an outdoor space: hills, a ring of forest, grass and wild flowers. All of it comes from one seeded
// generator, so changing the order of the draws changes everybody's picture.

import {
  type BufferGeometry,
  CircleGeometry,
  Color,
  ConeGeometry,
  type Group,
  InstancedMesh,
  Object3D,
  SphereGeometry,
} from 'three';
import { type Rng, randInt, rng } from '../../../base/seed.ts';
import { fuse, group, place, placements } from '../batch.ts';
import { LEAF, M, mesh, scaled, turned } from '../kit.ts';
import { type TreeKind, treeModel } from './models.ts';
import { around, IN_FRONT, WHITE } from './parts.ts';
import { type Quality, type Spot, within } from './space.ts';

const DENSITY = {
  high: { trees: 26, blades: 2600, flowers: 260 },
  mid: { trees: 16, blades: 1200, flowers: 120 },
  low: { trees: 8, blades: 0, flowers: 0 },
} as const satisfies Record<Quality, unknown>;

const HILL_COLORS = ['#6aa847', '#5a983b', '#7cb955'];
const BLADE_COLORS = ['#5e9e35', '#77b548', '#4f8c2c', '#8cc457'];
const FLOWER_COLORS = [WHITE, '#ffe066', '#ff8fb1', '#b892ff', '#ff6b6b'];

/** How far the lawn reaches beyond a space: under the hills, and on into the fog. */
export const LAWN_REACH = 90;
/** The strip on both sides of the fence that belongs to the inside. */
const FENCE_MARGIN = 0.4;

interface Site {
  /** The fenced area, from the origin. */
  readonly W: number;
  readonly H: number;
  readonly far: boolean;
  readonly v: Rng;
  free(x: number, z: number): boolean;
}

/**
 * `free` says where grass may grow inside the fence. Without `far` there are no hills and no forest, and nothing grows
 * outside the fence.
 */
export function scenery(W: number, H: number, q: Quality, free: Site['free'], { far = true } = {}): Group {
  const site: Site = { W, H, far, free, v: rng(W * 7 + H) };
  const { trees, blades, flowers } = DENSITY[q];
  const all = group();
  if (far) all.add(hills(site), forest(site, trees));
  if (blades) all.add(grass(site, blades), wildFlowers(site, flowers));
  return all;
}

const fromCentre = ({ W, H }: Site, angle: number, distance: number): Spot => ({
  x: W / 2 + Math.cos(angle) * distance,
  z: H / 2 + Math.sin(angle) * distance,
});

const fencedIn = ({ W, H }: Site, { x, z }: Spot): boolean =>
  within([-FENCE_MARGIN, W + FENCE_MARGIN, -FENCE_MARGIN, H + FENCE_MARGIN], x, z);

function hills(site: Site): Group {
  const { v } = site;
  const dome = new SphereGeometry(1, 12, 6, 0, 2 * Math.PI, 0, Math.PI / 2);
  const all = around(16, (even) => even).map((even, i) => {
    const angle = even + 0.25 * v();
    const { x, z } = fromCentre(site, angle, 54 + 16 * v());
    const [height, width] = [2.5 + 5 * v(), 12 + 10 * v()];
    const hill = mesh(dome, LEAF(HILL_COLORS[i % HILL_COLORS.length]), x, -0.4, z);
    return turned(scaled(hill, width, height, width * 0.75), 0, angle, 0);
  });
  return fuse(...all);
}

function forest(site: Site, count: number): Group {
  const { W, H, v } = site;
  const trees = placements<TreeKind>();
  for (const even of around(count, (angle) => angle)) {
    const { x, z } = fromCentre(site, even + 0.3 * v(), Math.hypot(W, H) / 2 + 3.5 + 9 * v());
    const kind = v() < 0.75 ? 'tree' : v() < 0.5 ? 'cherry' : 'maple';
    const size = 1.7 + 1.1 * v();
    trees.add(kind, place(x, 0, z, 6 * v(), size));
  }
  // The sun's shadows do not reach this far, so a dark patch sets each tree on the ground.
  const shade = M('#000', { transparent: true, opacity: 0.2, depthWrite: false, ...IN_FRONT });
  return trees.build((kind) => treeModel(kind).add(turned(mesh(new CircleGeometry(0.4, 14), shade), -Math.PI / 2)));
}

/** An instanced mesh that is filled one copy at a time: pose `next`, then call `sow`. */
function meadow(shape: BufferGeometry, roughness: number, most: number, colors: readonly string[], v: Rng) {
  const copies = new InstancedMesh(shape, M(WHITE, { roughness }), most);
  const palette = colors.map((color) => new Color(color));
  const next = new Object3D();
  copies.count = 0;
  function sow(): void {
    next.updateMatrix();
    copies.setMatrixAt(copies.count, next.matrix);
    copies.setColorAt(copies.count++, palette[randInt(v, palette.length)]);
  }
  return { copies, next, sow };
}

/** A random spot for a tuft, or null where none may grow. Most tufts are tried inside the fence. */
function tuftSpot(site: Site): Spot | null {
  const { W, H, v } = site;
  if (!site.far || v() < 0.7) {
    const [x, z] = [W * v(), H * v()];
    return site.free(x, z) ? { x, z } : null;
  }
  const spot = { x: W / 2 + (v() - 0.5) * (W + 18), z: H / 2 + (v() - 0.5) * (H + 18) };
  return fencedIn(site, spot) ? null : spot;
}

function grass(site: Site, wanted: number): InstancedMesh {
  const { v } = site;
  const blade = new ConeGeometry(0.022, 0.2, 3).translate(0, 0.1, 0);
  const { copies, next, sow } = meadow(blade, 0.9, wanted, BLADE_COLORS, v);
  const spread = (range: number) => (v() - 0.5) * range;
  for (let attempt = 0; copies.count < wanted && attempt < 6 * wanted; attempt++) {
    const spot = tuftSpot(site);
    for (let i = 0; spot && i < 3 && copies.count < wanted; i++) {
      next.rotation.set(spread(0.6), 6.3 * v(), spread(0.6));
      next.scale.y = 0.6 + 0.8 * v();
      next.position.set(spot.x + spread(0.08), 0, spot.z + spread(0.08));
      sow();
    }
  }
  return copies;
}

function wildFlowers(site: Site, wanted: number): InstancedMesh {
  const { W, H, v } = site;
  const { copies, next, sow } = meadow(new SphereGeometry(0.035, 8, 6), 0.6, wanted, FLOWER_COLORS, v);
  const margin = site.far ? 5 : 0;
  next.scale.y = 0.7;
  for (let attempt = 0; copies.count < wanted && attempt < 8 * wanted; attempt++) {
    const [x, z] = [v() * (W + 2 * margin) - margin, v() * (H + 2 * margin) - margin];
    if (fencedIn(site, { x, z }) && !site.free(x, z)) continue;
    next.position.set(x, 0.07 + 0.06 * v(), z);
    sow();
  }
  return copies;
}
