import type { Box } from '../../base/geometry.ts';
import type { Rng } from '../../base/seed.ts';
import { clamp } from '../../base/util.ts';

/** Eleven kinds of fruit, the smallest first. Lists are indexed by kind; radii are fractions of the box's width. */
export const WM = {
  names: ['블루베리', '방울토마토', '자두', '귤', '레몬', '키위', '망고', '석류', '코코넛', '호박', '수박'],
  r: [0.04, 0.053, 0.07, 0.083, 0.103, 0.127, 0.147, 0.17, 0.197, 0.227, 0.267],
  /** Points for making a fruit by a merge. */
  pts: [0, 1, 3, 6, 10, 15, 21, 28, 36, 45, 55],
  /** Points for two watermelons that meet. */
  bonus: 100,
  /** How many of the smallest kinds can be dropped. */
  drop: 5,
  /** Seconds of overflow that end the round. */
  overT: 2,
  /** A new fruit may lie above the line for so many seconds. */
  grace: 1,
  /** Seconds between two drops. */
  cooldown: 0.5,
} as const;
export const WATERMELON = WM.names.length - 1;

/** The probability with which each kind is dropped. */
const DROP_W = [0.3, 0.27, 0.2, 0.14, 0.09];

/** One draw for each fruit: with one seed everybody drops the same fruits in the same order. */
export function nextKind(rand: Rng): number {
  let u = rand();
  for (let kind = 0; kind < WM.drop - 1; kind++) {
    if (u < DROP_W[kind]) return kind;
    u -= DROP_W[kind];
  }
  return WM.drop - 1;
}

interface Playfield {
  readonly W: number;
  readonly top: number;
  readonly bottom: number;
}
/** The box stands at the bottom of the playfield, with room above it for the fruit being aimed. */
export function boxIn({ W, top, bottom }: Playfield): Box {
  const room = bottom - top;
  const w = Math.min(W - 24, 440, (room - 120) / 1.35);
  const h = 1.35 * w;
  return { x: (W - w) / 2, y: top + Math.max(96, room - h - 10), w, h };
}
export const radius = (kind: number, box: Box): number => WM.r[kind] * box.w;
/** The y of the danger line. */
export const lineOf = (box: Box): number => box.y + 0.12 * box.h;

/** The x of the fruit being aimed, kept clear of the walls. */
export function hangsAt(aim: number, kind: number, box: Box): number {
  const r = radius(kind, box);
  return clamp(box.x + aim * box.w, box.x + r, box.x + box.w - r);
}
