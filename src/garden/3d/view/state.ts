// The state of the walkable view: the player, the camera and the input that is held.

import type { Curve, Vector3 } from 'three';
import { storage } from '../../../base/store.ts';
import type { Pose } from '../doll/pose.ts';
import type { Bed, Quality, Seat, Spot } from '../world/space.ts';
import { startingQuality } from './quality.ts';

/** Third person or first person. */
type ViewMode = '3p' | '1p';
export const VIEW_KEY = 'qm.g3d.view';

export interface ViewState {
  view: ViewMode;
  q: Quality;

  /** The camera's turn about the vertical axis. At 0 it looks along -z. */
  yaw: number;
  /** Third person: the camera's angle above the head, and its distance in metres. */
  pitch: number;
  dist: number;
  /** First person: the angle above the horizon. */
  look: number;
  /** The part of the opening flight that is still to come, from 1 to 0. */
  intro: number;

  pos: Spot;
  /** The height of the doll's origin, without a jump's. */
  baseY: number;
  /** The player's facing. At 0 it is +z. */
  ry: number;
  st: Pose;
  /** The cell centres that are still to be walked to. */
  path: Spot[];
  /** The seat or bed in use. */
  seat: Seat | Bed | null;
  /** A jump's height above the ground, and its speed upwards. */
  jy: number;
  vy: number;
  /** The slide while riding it, and the part of it that is behind, from 0 to 1. */
  curve: Curve<Vector3> | null;
  rideT: number;

  /** The held keys, in lower case. */
  readonly keys: Set<string>;
  /** The pad's deflection to the right and upwards, each from -1 to 1. */
  joy: { readonly x: number; readonly y: number };
  /** A change of space or a harvest is under way. */
  busy: boolean;
  /** The view's clock in seconds. It stops while the page is hidden. */
  t: number;
}

/** The state before the first space is entered, which sets the player's and the camera's place. */
export const newState = (): ViewState => ({
  view: storage.read<unknown>(VIEW_KEY, null) === '1p' ? '1p' : '3p',
  q: startingQuality(),
  yaw: 0,
  pitch: 0,
  dist: 0,
  look: 0,
  intro: 1,
  pos: { x: 0, z: 0 },
  baseY: 0,
  ry: 0,
  st: 'walk',
  path: [],
  seat: null,
  jy: 0,
  vy: 0,
  curve: null,
  rideT: 0,
  keys: new Set(),
  joy: { x: 0, y: 0 },
  busy: false,
  t: 0,
});

/** The first-person gaze at rest: slightly downwards. */
export const LEVEL_LOOK = -0.05;
