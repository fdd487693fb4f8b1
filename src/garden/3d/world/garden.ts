// The garden as a space: the board against the back fence, the farm to its right, and the front yard before both.

import { type Group, type Object3D, Vector3 } from 'three';
import { dataOf } from '../../../wallet/cosmetics.ts';
import { GARDEN_MIN } from '../../../wallet/items/index.ts';
import { fuse, group, place, repeat } from '../batch.ts';
import { box, cyl, moved, plane, scaled, shadows, type TextureSet } from '../kit.ts';
import { type BoardPlan, boardGround, decorations } from './board.ts';
import { type FarmPatch, farmPatch } from './farm-patch.ts';
import { buildingSite, HOUSE_X, house, parkEntrance } from './front-yard.ts';
import { treeModel } from './models.ts';
import { fading, lawn, painted, post, UNSEEN, WOOD } from './parts.ts';
import { LAWN_REACH, scenery } from './scenery.ts';
import {
  type Area,
  BLOCKED,
  type GardenSpace,
  grid,
  type SpaceContext,
  type SpaceTrigger,
  type WalkGrid,
  type Wall,
  within,
} from './space.ts';

const FARM_WIDTH = 4;

/** The fenced area is `W` by `H`. The front yard begins at z = `n`. */
interface Plan extends BoardPlan {
  readonly W: number;
  readonly H: number;
}

function planFor(n: number): Plan {
  const W = Math.max(n + 6, 14);
  return { n, W, H: n + 8, ox: Math.min(Math.floor((W - n) / 2), W - n - FARM_WIDTH) };
}

/** A post at every metre of the border, and two rails along each side. */
function fenceRing(W: number, H: number): Group {
  const places = [];
  for (let x = 0; x <= W; x++) places.push(place(x, 0, 0), place(x, 0, H));
  for (let z = 1; z < H; z++) places.push(place(0, 0, z), place(W, 0, z));
  const rails = [0.22, 0.46].flatMap((y) => [
    ...[0, H].map((z) => box(W, 0.06, 0.05, WOOD, W / 2, y, z)),
    ...[0, W].map((x) => box(0.05, 0.06, H, WOOD, x, y, H / 2)),
  ]);
  return group(repeat(post(0.1, 0.62, WOOD), places), fuse(...rails));
}

/** The main path and its branches to the house and the water park, at different heights so that overlaps do not flicker. */
function paths({ n, W }: Plan, tx: TextureSet): Object3D[] {
  const path = ([x0, x1, z0, z1]: Area, y: number) =>
    box(x1 - x0, 0.05, z1 - z0, painted(tx, 'path', x1 - x0, z1 - z0), (x0 + x1) / 2, y, (z0 + z1) / 2);
  return [
    path([W / 2 - 0.7, W / 2 + 0.7, n, n + 7], 0.02),
    path([2.75, W / 2 + 0.75, n + 5.05, n + 6.35], 0.03),
    path([W / 2 - 0.5, W - 3, n + 4.25, n + 5.55], 0.036),
  ];
}

/** Where no grass grows. */
const bareAreas = ({ n, ox, W }: Plan): Area[] => [
  [ox - 0.2, ox + n + 0.2, -0.2, n + 0.2], // board
  [W / 2 - 0.8, W / 2 + 0.8, n, n + 7.2], // main path
  [2.6, W / 2, n + 4.9, n + 6.5], // path to the house
  [W / 2, W - 2.6, n + 4.1, n + 5.7], // path to the water park
  [0.6, 6.4, n + 0.6, n + 5.6], // house
  [W - 5.6, W - 1.4, n + 0.8, n + 4.6], // water park
];

function yardTree(column: number, row: number, cells: WalkGrid): Wall {
  cells.set(column, row, column, row, BLOCKED);
  const [x, z] = [column + 0.5, row + 0.5];
  const tree = moved(scaled(treeModel('tree'), 1.25, 1.25, 1.25), x, 0, z);
  return fading(cyl(0.45, 0.45, 1.2, UNSEEN(), x, 1.35, z), tree);
}

function outerLawn({ W, H }: Plan, tx: TextureSet): Object3D {
  const [w, d] = [W + 2 * LAWN_REACH, H + 2 * LAWN_REACH];
  return plane(w, d, lawn(tx, w, d), W / 2, H / 2, -0.005);
}

/** Stands in front of the last row of beds, and offers the harvest while it would bring anything in. */
const farmTrigger = (x: number, farm: FarmPatch, ctx: SpaceContext): SpaceTrigger => ({
  x,
  get z() {
    return farm.depth() + 0.75;
  },
  r: 1.5,
  label() {
    const ready = farm.ready();
    return ready ? `🧺 거두기 (${ready}칸)` : '🌱 텃밭 돌보기';
  },
  act: () => (farm.ready() ? ctx.farmHarvest() : ctx.farmPanel()),
});

export function buildGarden(ctx: SpaceContext): GardenSpace {
  const { tx, mini = false } = ctx;
  const plan = planFor(ctx.garden?.n || GARDEN_MIN);
  const { n, W, H } = plan;
  const ground = dataOf('ground', ctx.groundId);
  const parkX = W - 3.5;

  const cells = grid(W, H);
  cells.set(1, n + 1, 5, n + 4, BLOCKED); // house
  cells.set(W - 5, n + 1, W - 2, n + 3, BLOCKED); // water park, built or not
  const board = decorations(plan, cells, ctx);
  const home = house(n + 1, ctx);
  const park = (ctx.fac.includes('waterpark') ? parkEntrance : buildingSite)(parkX, n + 1, ctx);
  const trees = [1, W - 2].map((column) => yardTree(column, n + 6, cells));
  const farm = ctx.farm ? farmPatch(ctx.farm, cells, { mini, x0: W - FARM_WIDTH }) : null;

  const root = group(boardGround(plan, ground, ctx.aniso), board.root, fenceRing(W, H), ...trees);
  root.add(fuse(...paths(plan, tx), ...home.still, ...park.still), ...home.live, ...park.live);
  if (farm) root.add(farm.root);
  if (!mini) root.add(outerLawn(plan, tx));
  shadows(root);

  const bare = farm ? [...bareAreas(plan), farm.bare()] : bareAreas(plan);
  const free = (x: number, z: number) => !bare.some((area) => within(area, x, z));
  root.add(scenery(W, H, ctx.q ?? 'mid', free, { far: !mini }));

  return {
    id: 'garden',
    name: '내 정원',
    ...cells,
    root,
    fade: [...home.fade, ...park.fade, ...trees],
    trig: [home.door, park.door, ...(farm && !mini ? [farmTrigger(W - 2, farm, ctx)] : [])],
    bob: board.bob,
    flows: park.flows,
    upd: farm ? [farm.upd] : [],
    off: farm?.off,
    outdoor: true,
    sky: ground.sky,
    center: new Vector3(W / 2, 0, H / 2),
    viewDist: Math.max(W, H) * 1.2,
    spawns: {
      start: { x: W / 2, z: n + 6.5, ry: Math.PI },
      house: { x: HOUSE_X, z: n + 6.4, ry: Math.PI },
      water: { x: parkX, z: n + 5.7, ry: Math.PI },
    },
  };
}
