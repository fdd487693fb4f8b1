// The state of one race.

import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { lvPick } from '../../engine/levels.ts';
import { type Driver, newDriver } from './ai.ts';
import { type Car, newCar } from './car.ts';
import { RACE } from './rules.ts';
import { buildTrack, type Edges, edges, props, type Scenery, TRACKS, type Track } from './track.ts';

const COUNTDOWN = 3.4;
/** World units across the canvas at a standstill. */
export const VIEW_WIDTH = 470;

export interface Camera {
  /** The world point shown at the anchor, and the heading that points up the screen. */
  x: number;
  y: number;
  a: number;
  /** Pixels per world unit. */
  z: number;
}

export interface Particle {
  readonly kind: 'flame' | 'spark' | 'smoke' | 'dirt';
  readonly col: string;
  readonly r: number;
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** The age and the lifetime in seconds. */
  life: number;
  readonly max: number;
}

export interface Race {
  readonly track: Track;
  readonly edge: Edges;
  readonly props: Scenery;
  /** The player's car first. */
  readonly cars: readonly Car[];
  readonly me: Car;
  readonly drivers: readonly Driver[];
  /** The pressed pointers by id, each with its side of the canvas: -1 left, 1 right. */
  readonly ptr: Map<number, number>;

  /** Seconds of countdown left. */
  cd: number;
  /** The player's race time, which is the record. */
  time: number;
  /** The same, but running on after the player's finish. */
  clock: number;
  /** The player's completed laps in seconds, and the race time at which the current lap began. */
  readonly laps: number[];
  lapAt: number;
  /** The player has finished, or the time has run out. */
  done: boolean;
  /** The player's finishing place. */
  place: number | null;
  /** Seconds left between the finish and the result. */
  endT: number;

  readonly cam: Camera;
  readonly parts: Particle[];
  /** Skid marks as segments, the oldest first. */
  readonly skid: (readonly [from: Point, to: Point])[];
  /** Where the rear wheels of each skidding car were in the last frame. */
  readonly lastWheels: Map<Car, readonly Point[]>;
  /** Seconds until a bump is felt again. */
  bumpT: number;
  /** The message on screen, and the race time at which it appeared. */
  msg: { readonly t: string; readonly at: number } | null;
}

/** The player starts last, behind the three AI cars. */
export function newRace(): Race {
  const tuning = lvPick(RACE.lv, E.level);
  const track = buildTrack(TRACKS[tuning.track]);
  const me = newCar(track, 0, 3);
  const rivals = [1, 2, 3].map((k) => newCar(track, k, k - 1));
  return {
    track,
    edge: edges(track),
    props: props(track),
    cars: [me, ...rivals],
    me,
    drivers: rivals.map((car) => newDriver(track, car, tuning)),
    ptr: new Map(),
    cd: COUNTDOWN,
    time: 0,
    clock: 0,
    laps: [],
    lapAt: 0,
    done: false,
    place: null,
    endT: 0,
    cam: { x: me.x, y: me.y, a: me.a, z: E.W / VIEW_WIDTH },
    parts: [],
    skid: [],
    lastWheels: new Map(),
    bumpT: 0,
    msg: null,
  };
}

export function announce(race: Race, text: string): void {
  race.msg = { t: text, at: race.time };
}
