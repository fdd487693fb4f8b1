// The state of a stacker round, and where its floors are on the canvas.

import { E } from '../../engine/e.ts';
import { BH, type Block, type Tower } from './rules.ts';

/** A piece that was cut off a floor, or a block that missed. */
export interface Fall extends Block {
  readonly floor: number;
  /** In rad/s. */
  readonly spin: number;
  /** `E.clock` when it began to fall. */
  readonly at: number;
}

export interface Round {
  readonly tower: Tower;
  /** The hue of the tower's foot, in degrees. */
  readonly hue: number;
  readonly falls: Fall[];
  /** How far the camera has risen, in pixels. */
  cam: number;
  /** `E.clock` at the last drop that stayed on the tower. */
  placedAt: number;
  /** The monotonic clock at the last `update`, in milliseconds. */
  lastAt: number | null;
}

/** In px/s². */
const GRAVITY = 1500;

/** The y of a floor's top edge, with the camera risen by `cam`. Floor 0 is the pedestal. */
export const floorTop = (floor: number, cam: number): number => E.bottom - 110 - floor * BH + cam;

/** The y of a falling piece's top edge. It follows `E.clock`, so the block that ends the round is seen to fall. */
export const fallTop = ({ floor, at }: Fall, cam: number): number =>
  floorTop(floor, cam) + 0.5 * GRAVITY * (E.clock - at) ** 2;
