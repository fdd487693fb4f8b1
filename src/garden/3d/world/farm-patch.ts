// The farm in the 3D garden: beds in rows of three, a sign, and the crops at their stage of growth.

import type { Group, Object3D, Sprite } from 'three';
import { patch } from '../../../base/util.ts';
import type { FarmPlot } from '../../../net/routes.ts';
import { cropById, FARM, fitting, growMs } from '../../farm/rules.ts';
import { fuse, group, place, placements, repeat } from '../batch.ts';
import { box, dispose, label, moved, SIDES, shadows } from '../kit.ts';
import { plant, seedling, spotsOf } from './crops.ts';
import { pole } from './parts.ts';
import { type Area, BLOCKED, type FarmReader, type Spot, type WalkGrid } from './space.ts';

const COLUMNS = 3;
const PITCH = 1.05;
const SOIL_TOP = 0.14;
const SPARKLE_HEIGHT = 0.75;
/** Seconds between two looks at the crops' stages. */
const CHECK_INTERVAL = 2;

/** The centre of a plot's bed, in a strip that begins at `x0`. */
const bedAt = (slot: number, x0: number): Spot => ({
  x: x0 + 0.95 + (slot % COLUMNS) * PITCH,
  z: 0.9 + Math.floor(slot / COLUMNS) * PITCH,
});

/** The z of the last row's front edge. */
const farmDepth = (size: number): number => bedAt(Math.max(size - 1, 0), 0).z + 0.46;

const [SPROUT, GROWING, RIPE] = [0, 1, 2];

/** From 0 at planting to 1 when ripe. */
const growthOf = ({ crop, planted }: FarmPlot, now: number): number => Math.min((now - planted) / growMs(crop), 1);
const stageOf = (growth: number): number => (growth >= 1 ? RIPE : growth < 0.34 ? SPROUT : GROWING);

/** The plots that are drawn, with their growth and stage at this moment. */
function plotsOf(farm: FarmReader) {
  const { size = 0, plots = [] } = farm.data() ?? {};
  const now = farm.now();
  return plots
    .filter(({ slot, crop }) => slot < size && cropById(crop))
    .map((plot) => ({ ...plot, growth: growthOf(plot, now), stage: stageOf(growthOf(plot, now)) }));
}
type ShownPlot = ReturnType<typeof plotsOf>[number];

/** Changes when a picture of the farm has to be built again, but not as time passes within a stage. */
export function farmSig(farm?: FarmReader | null): string {
  if (!farm) return '';
  const state = farm.data();
  return state ? `${state.size}|${plotsOf(farm).map(({ slot, crop, stage }) => `${slot}${crop}${stage}`)}` : '-';
}

const bed = (): Group =>
  group(
    box(0.9, 0.12, 0.9, '#5b3f2e', 0, 0.06),
    ...[-0.27, 0, 0.27].map((z) => box(0.86, 0.035, 0.16, '#6e4b36', 0, 0.13, z)),
    ...SIDES.map((side) => box(0.98, 0.14, 0.05, '#a87447', 0, 0.07, side * 0.47)),
    ...SIDES.map((side) => box(0.05, 0.14, 0.9, '#a87447', side * 0.47, 0.07)),
  );

function beds(size: number, x0: number): Group {
  const centres = Array.from({ length: size }, (_, slot) => bedAt(slot, x0));
  const places = centres.map(({ x, z }) => place(x, 0, z));
  const [x, z] = [x0 + 3.55, farmDepth(size) + 0.3];
  const text = label(`🌱 텃밭 ${size}/${FARM.max}칸`, { size: 28, scale: 0.26 });
  return group(repeat(bed(), places), fuse(pole(0.04, 0.9, '#8d6e63', x, z)), moved(text, x, 1, z));
}

function crops(plots: readonly ShownPlot[], x0: number): Group {
  const [seedlings, growing, ripe] = [placements<null>(), placements<string>(), placements<string>()];
  for (const { slot, crop, stage, growth } of plots) {
    const { x, z } = bedAt(slot, x0);
    for (const [dx, dz] of spotsOf(crop)) {
      const turn = (slot * 7 + dx * 13 + dz * 17) % 6.28;
      const at = place(x + dx, SOIL_TOP, z + dz, turn, stage === GROWING ? 0.5 + 0.45 * growth : 1);
      if (stage === SPROUT) seedlings.add(null, at);
      else (stage === RIPE ? ripe : growing).add(crop, at);
    }
  }
  return group(
    seedlings.build(seedling),
    growing.build((crop) => plant(crop, false)),
    ripe.build((crop) => plant(crop, true)),
  );
}

interface Sparkle {
  readonly slot: number;
  readonly sprite: Sprite;
}

function sparkle(slot: number, x0: number): Sparkle {
  const { x, z } = bedAt(slot, x0);
  const sprite = label('✨', { size: 40, scale: 0.2, bg: 'rgba(0,0,0,0)' });
  // Unlike other labels it hides behind the player and the house.
  sprite.material.depthTest = true;
  return { slot, sprite: moved(sprite, x, SPARKLE_HEIGHT, z) };
}

/** Releases what `holder` shows and puts `parts` in its place. */
function refill(holder: Group, ...parts: Object3D[]): void {
  dispose(holder);
  holder.clear().add(...parts);
  shadows(holder);
}

export interface FarmPatch {
  readonly root: Group;
  /** Call every frame with the step and the view's clock, in seconds. */
  upd(dt: number, t: number): void;
  /** Ends the subscription to the farm. */
  off(): void;
  /** The number of ripe plots whose crop the storehouse has room for. */
  ready(): number;
  /** The z of the front edge of the beds. */
  depth(): number;
  /** The ground that the largest farm takes, so that an expansion finds no grass on its beds. */
  bare(): Area;
}

/** Builds the farm in the strip that begins at `x0`, blocks its cells, and keeps both up to date. */
export function farmPatch(farm: FarmReader, cells: WalkGrid, { mini = false, x0 = 0 } = {}): FarmPatch {
  const [bedHolder, cropHolder] = [group(), group()];
  const shown = { size: 0, signature: '', sparkles: [] as Sparkle[], sinceCheck: 0 };
  const ripePlots = () => plotsOf(farm).filter(({ stage }) => stage === RIPE);

  function refresh(): void {
    const signature = farmSig(farm);
    if (signature === shown.signature) return;
    const size = farm.data()?.size ?? FARM.base;
    if (size !== shown.size) {
      refill(bedHolder, beds(size, x0));
      cells.set(x0, 0, x0 + 3, Math.floor(farmDepth(size)), BLOCKED);
    }
    const sparkles = mini ? [] : ripePlots().map(({ slot }) => sparkle(slot, x0));
    refill(cropHolder, crops(plotsOf(farm), x0), ...sparkles.map(({ sprite }) => sprite));
    patch(shown, { size, signature, sparkles });
  }

  function upd(dt: number, t: number): void {
    shown.sinceCheck += dt;
    if (shown.sinceCheck > CHECK_INTERVAL) {
      shown.sinceCheck = 0;
      refresh();
    }
    for (const { slot, sprite } of shown.sparkles) sprite.position.y = SPARKLE_HEIGHT + 0.06 * Math.sin(2.4 * t + slot);
  }

  refresh();
  const unsubscribe = farm.on?.(refresh);
  return {
    root: group(bedHolder, cropHolder),
    upd,
    off: () => unsubscribe?.(),
    ready: () => fitting(ripePlots(), farm.data()),
    depth: () => farmDepth(shown.size),
    bare: () => [x0 + 0.3, x0 + 3.7, 0.3, farmDepth(FARM.max) + 0.2],
  };
}
