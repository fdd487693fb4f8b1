// What the garden, the house and the water park have in common: the record of a space, its walk grid, and the context
// through which a builder reaches the view. x runs to the right and z towards the front yard, in metres. A facing `ry`
// of 0 looks along +z.

import type { Curve, Group, Material, Mesh, Object3D, Texture, Vector3 } from 'three';
import type { GardenLayout } from '../../../base/terms.ts';
import type { FarmState } from '../../../net/routes.ts';
import type { Pair } from '../../../wallet/items/item.ts';
import type { TextureSet } from '../kit.ts';

export const BLOCKED = 0;
const WALK = 1;
export const SWIM = 2;

/** Cells of one metre. Cell (x, z) covers x to x + 1 and z to z + 1. Everything outside the grid counts as blocked. */
export interface WalkGrid {
  readonly W: number;
  readonly H: number;
  /** The code of cell (x, z) is at index z * W + x. */
  readonly walk: Uint8Array;
  /** Writes a code into a rectangle of cells, both corners included. Skips cells outside the grid. */
  set(x0: number, z0: number, x1: number, z1: number, code: number): void;
}

export function grid(W: number, H: number): WalkGrid {
  const walk = new Uint8Array(W * H).fill(WALK);
  const set: WalkGrid['set'] = (x0, z0, x1, z1, code) => {
    for (let z = Math.max(z0, 0); z <= Math.min(z1, H - 1); z++) {
      for (let x = Math.max(x0, 0); x <= Math.min(x1, W - 1); x++) walk[z * W + x] = code;
    }
  };
  return { W, H, walk, set };
}

export type SpaceId = 'garden' | 'house' | 'water';
export type Quality = 'high' | 'mid' | 'low';

/** A point on the ground. */
export interface Spot {
  readonly x: number;
  readonly z: number;
}
/** A rectangle on the ground, edges included. */
export type Area = readonly [x0: number, x1: number, z0: number, z1: number];
export const within = ([x0, x1, z0, z1]: Area, x: number, z: number): boolean =>
  x >= x0 && x <= x1 && z >= z0 && z <= z1;

interface Spawn extends Spot {
  readonly ry: number;
}
/** `y` is the seat's height. The player stands up at `out`. */
export interface Seat extends Spawn {
  readonly y: number;
  readonly out: Spot;
}
/** The place of the sleeper's feet, and the height of the body. */
export interface Bed extends Spot {
  readonly y: number;
  readonly out: Spot;
}

/** Offers an action within `r` metres. Read `z` and `label` every frame: they follow the farm. */
export interface SpaceTrigger extends Spot {
  readonly r: number;
  label(): string;
  act(): void;
}
export const trigger = (x: number, z: number, r: number, text: string, act: () => void): SpaceTrigger => ({
  x,
  z,
  r,
  label: () => text,
  act,
});

/** A picture card that hovers around the height `y`, with the phase `k`. */
export interface Bob {
  readonly o: Object3D;
  readonly y: number;
  readonly k: number;
}
/** A texture whose offset grows by `x` and `y` each second. */
export interface Flow {
  readonly t: Texture;
  readonly x: number;
  readonly y: number;
}
export type Wall = Mesh<Mesh['geometry'], Material>;

export interface GardenSpace extends WalkGrid {
  readonly id: SpaceId;
  readonly name: string;
  readonly root: Group;
  /** These turn see-through, with their children, while they hide the player. All their materials are transparent. */
  readonly fade: readonly Wall[];
  readonly trig: readonly SpaceTrigger[];
  readonly bob: readonly Bob[];
  readonly flows: readonly Flow[];
  /** Called every frame with the step and the view's clock, in seconds. */
  readonly upd: readonly ((dt: number, t: number) => void)[];
  /** Called when the space is left. */
  readonly off?: () => void;
  /** Outdoors there is a sky; indoors a plain background. */
  readonly outdoor: boolean;
  /** The top of the sky and its horizon. Indoors the first is the background. */
  readonly sky: Pair;
  readonly center: Vector3;
  /** The distance from which the opening camera flight starts. */
  readonly viewDist: number;
  /** Where the player arrives, by the `from` of `go`. */
  readonly spawns: Readonly<Record<string, Spawn>>;
}

/** What the 3D garden reads of the farm. Without `on` it shows the farm of one moment. */
export interface FarmReader {
  data(): FarmState | null;
  /** The server's time in milliseconds. */
  now(): number;
  on?(listener: () => void): () => void;
}

/** What triggers ask the view to do. */
export interface SpaceActions {
  go(id: SpaceId, from: string): void;
  shop(itemId: string): void;
  sit(seat: Seat): void;
  lie(bed: Bed): void;
  ride(slide: Curve<Vector3>): void;
  farmPanel(): void;
  farmHarvest(): void;
}

export interface SpaceContext extends SpaceActions {
  readonly garden?: GardenLayout | null;
  readonly groundId?: string;
  /** The kinds of facilities that are built. */
  readonly fac: readonly string[];
  /** The shared texture of a sprite's picture. */
  tex(art: string): Texture;
  readonly tx: TextureSet;
  readonly aniso: number;
  /** Sets the density of the scenery. Default: 'mid'. */
  readonly q?: Quality;
  /** The miniature has no land outside the fence, and nothing that only serves a walker. */
  readonly mini?: boolean;
  /** Absent for guests and in a visited garden. */
  readonly farm?: FarmReader | null;
}
