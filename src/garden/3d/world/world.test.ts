/*
 * Builds the garden, the house and the water park through BUILD with a context of mock actions,
 * and checks the results without rendering. The walk grids are compared as text, the triggers are
 * fired and their calls read from the mocks, and the object tree is flattened to count meshes or
 * to cast rays. Farm tests drive a fake farm: changing its plots notifies the space, while moving
 * its clock does not, so the space has to notice ripening in its own update. Separate tests cover
 * fusing, the models and the scenery.
 */
import {
  Box3,
  InstancedMesh,
  Mesh,
  type Object3D,
  PerspectiveCamera,
  Raycaster,
  Sprite,
  Texture,
  Vector3,
} from 'three';
import { describe, expect, test, vi } from 'vitest';
import { emitter } from '../../../base/emitter.ts';
import { patch } from '../../../base/util.ts';
import type { FarmPlot, FarmState } from '../../../net/routes.ts';
import { stubCanvases } from '../../../testing/canvas.ts';
import { ITEMS } from '../../../wallet/items/index.ts';
import { CROPS, growMs } from '../../farm/rules.ts';
import { fuse, group } from '../batch.ts';
import { ball, box, dispose, M, makeTextures, materialsOf, turned } from '../kit.ts';
import { resetCamera, updateCamera } from '../view/camera.ts';
import { newState } from '../view/state.ts';
import { BUILD } from './build.ts';
import { farmSig } from './farm-patch.ts';
import { deco3D } from './models.ts';
import { scenery } from './scenery.ts';
import { BLOCKED, type GardenSpace, type SpaceContext, type Spot, SWIM } from './space.ts';

// The stubs are set while this module loads, before the first test runs. Imports are evaluated
// earlier still, so no imported module may need them at load time.
stubCanvases();
vi.stubGlobal('matchMedia', () => ({ matches: false }));
vi.stubGlobal('navigator', {});

const DECORATIONS = ITEMS.flatMap((item) => (item.slot === 'garden' ? [item] : []));

function context(more: Partial<SpaceContext> = {}) {
  const actions = { go: vi.fn(), shop: vi.fn(), sit: vi.fn(), lie: vi.fn(), ride: vi.fn() };
  const farmActions = { farmPanel: vi.fn(), farmHarvest: vi.fn() };
  // The defaults come first, so `more` can replace them. The mocks come last, so a test can rely
  // on finding a mock under each action.
  return { fac: [], tex: () => new Texture(), tx: makeTextures(1), aniso: 1, ...more, ...actions, ...farmActions };
}

/** A farm whose state and clock the test sets. */
function fakeFarm() {
  // `store` is copied into the state by `set`, so a test has to patch it before calling `set`.
  // `now` is read at each call and can move at any time without an event. Until the first `set`
  // the state is null.
  const changes = emitter<void>();
  const held = { state: null as FarmState | null, now: 0, store: {} };
  const set = (size: number, ...plots: Pick<FarmPlot, 'slot' | 'crop'>[]) => {
    // Planted at 0, a crop is as old as the clock reads: `held.now = growMs(crop)` is the moment
    // it ripens.
    const sown = plots.map((plot) => ({ ...plot, planted: 0, held: false }));
    held.state = { size, plots: sown, store: held.store, storeMax: 200 } as unknown as FarmState;
    // Emitted after the new state is in place, because listeners read it back through `data()`.
    changes.emit();
  };
  return { held, set, data: () => held.state, now: () => held.now, on: changes.on };
}

/**
 * Rounds down, as a cell covers x to x + 1: the slide's end at (8.6, 8.6) falls into cell (8, 8).
 * There is no bounds check, so an x beyond W would read a cell of the next row.
 */
const codeAt = ({ W, walk }: GardenSpace, { x, z }: Spot) => walk[Math.floor(z) * W + Math.floor(x)];

/**
 * Draws one string for each row of z, the back row first. The code itself picks the character: 0
 * is blocked '#', 1 is walkable '.', 2 is water '~'.
 */
const picture = ({ W, H, walk }: GardenSpace) =>
  Array.from({ length: H }, (_, z) => [...walk.subarray(z * W, (z + 1) * W)].map((code) => '#.~'[code]).join(''));

/**
 * Includes the root itself and leaves out plain groups. An InstancedMesh is a Mesh too, so it
 * counts as one part however many instances it draws.
 */
function partsOf(root: Object3D): Object3D[] {
  const parts: Object3D[] = [];
  root.traverse((part) => (part instanceof Mesh || part instanceof Sprite) && parts.push(part));
  return parts;
}

test('fused parts keep their places and colours, in one mesh for each finish', () => {
  const model = turned(group(box(1, 1, 1, '#f00', 2), box(1, 1, 1, '#00f', 0, 3)), 0, 1);
  model.add(ball(0.5, M('#0f0', { roughness: 0.1 })));
  const fused = fuse(model);
  // The model is measured after the fusing, so `fuse` must leave its source intact. The `true`
  // measures the vertices themselves; turned bounding boxes would come out too large.
  const [before, after] = [model, fused].map((each) => new Box3().setFromObject(each, true));
  // Neither distance can be negative, so a sum of zero means that both corners match.
  expect(after.min.distanceTo(before.min) + after.max.distanceTo(before.max)).toBeCloseTo(0);

  // The two boxes share a finish and differ only in colour, so they end up in one mesh with the
  // colours stored per vertex: red first, blue last. The ball's roughness of 0.1 puts it in a
  // second mesh.
  const [matt, ...others] = fused.children as Mesh[];
  const colours = [...matt.geometry.attributes.color.array];
  expect([colours.slice(0, 3), colours.slice(-3)].join(' ')).toBe('1,0,0 0,0,1');
  expect(others).toHaveLength(1);
});

test('every model stands on the ground inside its cell; only the animals have none', () => {
  const cards: string[] = [];
  for (const { data } of DECORATIONS) {
    const model = deco3D(data.art, makeTextures(1));
    if (!model) cards.push(data.art);
    // An art without a model gets an empty box at the origin, which passes both limits, so the
    // loop goes on and the list of cards is compared at the end. Half a cell is 0.5; the limit of
    // 0.53 lets a model overhang by up to three centimetres.
    const { min, max } = model ? new Box3().setFromObject(model, true) : new Box3(new Vector3(), new Vector3());
    expect(min.y, data.art).toBeLessThan(0.011);
    expect(Math.max(-min.x, -min.z, max.x, max.z), data.art).toBeLessThan(0.53);
  }
  expect(cards).toEqual(['butterfly', 'gcat', 'puppy', 'bunny', 'firefly']);
});

test('scenery is the same on every visit, grows only on free ground, and gives up where there is none', () => {
  // Element 12 of each 16-number matrix is the x of its translation, so this yields the x
  // positions of the instances, one list for each instanced mesh. With no free ground both meshes
  // still exist, with a count of 0.
  const sown = (free: (x: number) => boolean) =>
    partsOf(scenery(14, 14, 'mid', free, { far: false }))
      .filter((part) => part instanceof InstancedMesh)
      .map(({ instanceMatrix, count }) => Array.from({ length: count }, (_, i) => instanceMatrix.array[16 * i + 12]));
  const left = sown((x) => x < 7);
  expect(left.map((xs) => xs.length)).toEqual([1200, 120]);
  expect(Math.max(...left.flat())).toBeLessThan(7.05);
  expect(sown((x) => x < 7)).toEqual(left);
  expect(sown(() => false)).toEqual([[], []]);
});

describe('the garden', () => {
  test('blocks decorations, beds, buildings and trees, and skips tiles that it cannot draw', () => {
    // Tile i lies at column 4 + i % 6 and row floor(i / 6): 7 is cell (5, 1) and 35 is (9, 5). The
    // unknown item 8 and the ground 9 leave their cells walkable, and 36 is past the end of a
    // board of 36.
    const tiles = { 0: 'gd_rock', 7: 'gd_puppy', 8: 'gd_unknown', 9: 'gr_snow', 35: 'gd_firefly', 36: 'gd_rock' };
    const space = BUILD.garden(context({ garden: { n: 6, tiles }, farm: fakeFarm() }));
    expect(picture(space)).toEqual([
      '....#.....####',
      '.....#....####',
      '..............',
      '..............',
      '..............',
      '.........#....',
      '..............',
      '.#####...####.',
      '.#####...####.',
      '.#####...####.',
      '.#####........',
      '..............',
      '.#..........#.',
      '..............',
    ]);
    // The phase is the tile's index. The puppy on tile 7 blocks its cell but does not hover.
    expect(space.bob.map(({ k }) => k)).toEqual([35]);
  });

  // In these rows the depth is n + 8 and the width is n + 6, but at least 14. Without a farm there
  // are just two triggers, and their order has to match the spawns for the house and the water
  // park.
  test.each([
    [6, 14, 14],
    [8, 14, 16],
    [10, 16, 18],
    [12, 18, 20],
  ])('of side %i is %i by %i, and the way back is offered on arrival', (n, W, H) => {
    const space = BUILD.garden(context({ garden: { n, tiles: {} }, q: 'low' }));
    expect([space.W, space.H, space.trig.length]).toEqual([W, H, 2]);
    for (const spawn of Object.values(space.spawns)) expect(codeAt(space, spawn)).not.toBe(BLOCKED);
    for (const [i, { x, z }] of [space.spawns.house, space.spawns.water].entries()) {
      expect(Math.hypot(x - space.trig[i].x, z - space.trig[i].z)).toBeLessThan(space.trig[i].r);
    }
  });

  test('leads into the water park once it is built, and to the shop before', () => {
    const [site, built] = [context(), context({ fac: ['waterpark'] })];
    for (const ctx of [site, built]) BUILD.garden(ctx).trig[1].act();
    expect([site.shop.mock.calls, site.go.mock.calls]).toEqual([[['fac_waterpark']], []]);
    expect([built.shop.mock.calls, built.go.mock.calls]).toEqual([[], [['water', 'fromGarden']]]);
  });

  test('needs no more meshes for a full board than for one of each model', () => {
    const models = DECORATIONS.filter(({ data }) => deco3D(data.art, makeTextures(1)));
    const meshesFor = (count: number) => {
      // Repeats the models in turn until all 144 tiles of a 12 by 12 board are filled. Equal
      // counts show that copies of a model add no meshes.
      const tiles = Object.fromEntries(Array.from({ length: count }, (_, i) => [i, models[i % models.length].id]));
      return partsOf(BUILD.garden(context({ garden: { n: 12, tiles }, q: 'low' })).root).length;
    };
    expect(meshesFor(144)).toBe(meshesFor(models.length));
  });
});

describe('the farm', () => {
  test('follows an expansion and a ripening crop, until the space is left', () => {
    const farm = fakeFarm();
    const ctx = context({ farm });
    const space = BUILD.garden(ctx);
    const trigger = space.trig[2];
    // Sprites whose material ignores depth are left out of the count.
    const sparkles = () => partsOf(space.root).filter((part) => part instanceof Sprite && part.material.depthTest);
    expect(trigger.z).toBeCloseTo(2.11);

    // Only slot 0 can ripen here: slot 1 holds an unknown crop, and slot 7 lies outside a farm of
    // size 6. Hence one sparkle and a label for one plot later on.
    farm.set(6, { slot: 0, crop: 'lettuce' }, { slot: 1, crop: 'unknown' }, { slot: 7, crop: 'lettuce' });
    expect(trigger.z).toBeCloseTo(3.16);
    expect([2, 3].map((z) => codeAt(space, { x: 12, z }) === BLOCKED)).toEqual([true, false]);
    expect(trigger.label()).toBe('🌱 텃밭 돌보기');
    trigger.act();

    farm.held.now = growMs('lettuce');
    // The update gathers its steps before it looks at the crops again: nothing after 1.5 seconds,
    // a sparkle after 2.1.
    space.upd[0](1.5, 0);
    expect(sparkles()).toHaveLength(0);
    space.upd[0](0.6, 0);
    expect(sparkles()).toHaveLength(1);
    expect(trigger.label()).toBe('🧺 거두기 (1칸)');
    trigger.act();
    expect([ctx.farmPanel, ctx.farmHarvest].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);

    // Leaving must end the subscription: the next expansion no longer moves the trigger.
    space.off?.();
    farm.set(9);
    expect(trigger.z).toBeCloseTo(3.16);
  });

  test.each([
    [{ lettuce: 199 }, '🧺 거두기 (2칸)', 'farmHarvest'],
    [{ lettuce: 200, carrot: 200 }, '🌱 텃밭 돌보기', 'farmPanel'],
  ] as const)('offers only the harvest that has room beside %j', (store, label, action) => {
    const farm = fakeFarm();
    patch(farm.held, { store, now: growMs('carrot') });
    farm.set(4, ...['lettuce', 'lettuce', 'carrot'].map((crop, slot) => ({ slot, crop })));
    const ctx = context({ farm, q: 'low' });
    const trigger = BUILD.garden(ctx).trig[2];
    trigger.act();
    expect([trigger.label(), ctx[action].mock.calls.length]).toEqual([label, 1]);
  });

  test('has a signature that changes with a stage, and not within one', () => {
    const farm = fakeFarm();
    // Without a farm the signature is empty; a farm whose state has not arrived gives '-'.
    expect([farmSig(), farmSig(farm)]).toEqual(['', '-']);
    farm.set(4, { slot: 0, crop: 'rice' }, { slot: 2, crop: 'lettuce' });
    const after = (share: number) => farmSig({ ...farm, now: () => share * growMs('lettuce') });
    // The lettuce changes stage between 0.33 and 0.34 of its growing time, and again when ripe.
    // The rice grows so much longer that it stays at stage 0 throughout.
    expect([0, 0.33, 0.34, 0.99, 1].map(after)).toEqual([0, 0, 1, 1, 2].map((stage) => `4|0rice0,2lettuce${stage}`));
  });
});

test('in the house the furniture blocks its cells, and the player gets up onto free ones', () => {
  const ctx = context();
  const space = BUILD.house(ctx);
  expect(picture(space)).toEqual(['......##', '......##', '..####..', '........', '........', '#.......']);
  for (const trigger of space.trig) trigger.act();
  // Each call has one argument, so flattening leaves the list of seats and beds. The expected
  // three values also fix their number.
  const rests = [...ctx.sit.mock.calls, ...ctx.lie.mock.calls].flat();
  expect(rests.map(({ out }) => codeAt(space, out) === BLOCKED)).toEqual([false, false, false]);
  expect(ctx.go).toHaveBeenCalledWith('garden', 'house');
});

test('in the water park the low steps and the low slide block their cells, and the slide ends under water', () => {
  const ctx = context();
  const space = BUILD.water(ctx);
  space.trig[0].act();
  // Taken from the curve handed to `ride`, so this checks the path the player really follows.
  const end: Vector3 = ctx.ride.mock.calls[0][0].getPointAt(1);
  expect([codeAt(space, end), end.y < 0]).toEqual([SWIM, true]);
  // Rows 2 to 11. Cell (10, 8) stays open water between two blocked cells of the slide, and can be
  // entered from row 7 only.
  expect(picture(space).slice(2, 12)).toEqual([
    '.............##.',
    '............###.',
    '............#...',
    '...~~~~~~~~~....',
    '.#.~~~~~~~~~....',
    '...~~~~~~~~~#...',
    '.#.~~~~~~#~##...',
    '...~~~~~~####...',
    '.#.~~~~~~~~~....',
    '................',
  ]);
});

test.each([
  ['the door of the house', 'garden', 3.5, 11.4, Math.PI],
  ['the house and its roof', 'garden', 3.5, 6.5, 0],
  ['a tree of the front yard', 'garden', 12.5, 11.5, 0],
  ["the gate's sign", 'garden', 10.5, 6.6, 0],
  ["the entrance's tower and slide", 'garden', 11.9, 6.3, 0],
  ['a window', 'house', 2, 0.4, Math.PI],
  ['a corner of the room', 'house', 0.3, 0.3, -0.75 * Math.PI],
  ['the tower', 'water', 14, 0.7, 0],
  ["the tower's steps", 'water', 12.5, 5.3, Math.PI],
  ['the slide and its water', 'water', 12.5, 6.7, 0],
  ['a parasol', 'water', 2.5, 8.5, -Math.PI / 2],
] as const)('the camera sees the doll through %s', (_, id, x, z, yaw) => {
  const space = BUILD[id](context({ fac: ['waterpark'], q: 'low' }));
  const [s, camera] = [newState(), new PerspectiveCamera()];
  // The ray tests use world matrices, and no renderer is there to bring them up to date.
  space.root.updateMatrixWorld();
  resetCamera(s, space);
  // Patched after the reset, so that this position and yaw are the ones the camera update starts
  // from.
  patch(s, { intro: 0, pos: { x, z }, yaw });
  updateCamera(s, camera, space, 0);

  const meshes = partsOf(space.root).filter((part) => part instanceof Mesh);
  // Two rays run from the camera to points 0.15 either side of the doll, at a height of 1.3, and
  // stop there, so nothing behind it counts.
  const inTheWay = [-0.15, 0.15].flatMap((aside) => {
    const sight = new Vector3(x + aside, 1.3, z).sub(camera.position);
    const ray = new Raycaster(camera.position, sight.clone().normalize(), 0, sight.length());
    return ray.intersectObjects(meshes, false).flatMap(({ object }) => materialsOf(object));
  });
  // Comparing with a set of just `true` demands two things: each material hit is nearly
  // see-through, and there is at least one hit. A row whose view is clear fails, as it would prove
  // nothing.
  expect(new Set(inTheWay.map(({ transparent, opacity }) => transparent && opacity < 0.3))).toEqual(new Set([true]));
});

test.each(Object.entries(BUILD))('releasing the %s space leaves no texture behind', (_, build) => {
  const farm = fakeFarm();
  farm.set(9, ...CROPS.map(({ id }, slot) => ({ slot, crop: id })));
  const ctx = context({ fac: ['waterpark'], farm, q: 'low' });
  const { root } = build(ctx);
  // Makes sure that the build did clone textures; otherwise the zero after `dispose` would say
  // nothing.
  expect(ctx.tx.cloneCount()).toBeGreaterThan(0);
  dispose(root);
  expect(ctx.tx.cloneCount()).toBe(0);
});
