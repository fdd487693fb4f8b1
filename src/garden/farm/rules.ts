// The farm's crops and limits, growth, automatic harvests and sales. The server judges with these rules and the client
// draws with them. All times are milliseconds on the server's clock.

import type { FarmPlot, FarmState } from '../../net/routes.ts';

export interface CropDef {
  readonly id: string;
  readonly name: string;
  readonly icon: string;
  /** The growing time in minutes. */
  readonly min: number;
  /** Points for one unit. */
  readonly price: number;
}

/** In the order of every list on screen. */
export const CROPS: readonly CropDef[] = [
  { id: 'lettuce', name: '상추', icon: '🥬', min: 10, price: 1 },
  { id: 'carrot', name: '당근', icon: '🥕', min: 30, price: 2 },
  { id: 'potato', name: '감자', icon: '🥔', min: 60, price: 3 },
  { id: 'tomato', name: '토마토', icon: '🍅', min: 120, price: 5 },
  { id: 'rice', name: '쌀', icon: '🌾', min: 240, price: 8 },
  { id: 'strawberry', name: '딸기', icon: '🍓', min: 360, price: 11 },
  { id: 'pumpkin', name: '호박', icon: '🎃', min: 480, price: 14 },
];

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;

export const FARM = {
  /** Plots of a new farm. */
  base: 2,
  /** Plots after every expansion. */
  max: 9,
  /** Points that sales may earn in a day. */
  dayCap: 40,
  /** Units of one crop that the storehouse holds. */
  storeMax: 200,
  /** Automatic farming that one ad view adds. */
  boostMs: 4 * HOUR,
  /** Ad views in a day. */
  boostCap: 2,
  /** Automatic farming ends at most this long after now. */
  aheadMax: 8 * HOUR,
} as const;

/** An empty plot has no crop. `planted` is the time of the last planting or replanting. */
interface Plot {
  readonly crop?: string | null;
  readonly planted?: number;
}

export const cropById = (id?: string | null): CropDef | null => CROPS.find((crop) => crop.id === id) ?? null;

/** 0 for an unknown crop. */
export const growMs = (id?: string | null): number => (cropById(id)?.min ?? 0) * MINUTE;

/** The time until the crop is ripe; 0 for a ripe crop and for an empty plot. */
export const leftMs = ({ crop, planted = 0 }: Plot, now: number): number =>
  crop ? Math.max(0, planted + growMs(crop) - now) : 0;

export const isReady = (plot: Plot, now: number): boolean => Boolean(plot.crop) && leftMs(plot, now) === 0;

/** How many of the ripe plots a harvest would take. Each gives one unit, and the storehouse holds `storeMax` of each crop. */
export function fitting(ripe: readonly FarmPlot[], state: FarmState | null): number {
  if (!state) return 0;
  const units = { ...state.store };
  return ripe.filter(({ crop }) => {
    units[crop] = (units[crop] ?? 0) + 1;
    return units[crop] <= state.storeMax;
  }).length;
}

/**
 * Harvests and replants a plot each time it ripens between `from` and `until`, up to `now`. Returns the units harvested
 * and the last replanting time. Running it again on that result harvests nothing twice.
 */
export function autoHarvest(
  { crop, planted = 0 }: Plot,
  from: number,
  until: number,
  now: number,
): { n: number; planted: number } {
  const cycle = growMs(crop);
  const start = Math.max(planted + cycle, from);
  const end = Math.min(now, until);
  if (!cycle || until <= from || start > end) return { n: 0, planted };
  const repeats = Math.floor((end - start) / cycle);
  return { n: 1 + repeats, planted: start + repeats * cycle };
}

/** How many of `have` units may be sold while `room` points remain under the day's cap. */
export const sellable = (price: number, have: number, room: number): number =>
  Math.max(0, Math.min(have, Math.floor(room / price)));
