// The three tracks: the road through their control points, a car's place on it, and what stands beside it.
// x grows to the east and y to the south, so a growing heading turns clockwise. Lateral offsets are positive to the
// driver's right.

import { type Point, TAU } from '../../base/geometry.ts';
import { dist, lerp } from '../../base/util.ts';
import { RACE, type TrackId } from './rules.ts';

/** The spacing of the centre line's points. */
export const STEP = 10;

interface TrackDef {
  readonly name: string;
  /** The road's width. */
  readonly w: number;
  readonly pads: readonly (readonly [shareOfLap: number, side: number])[];
  /** A closed loop in driving order; the first point is on the start line. */
  readonly pts: readonly Point[];
}

// biome-ignore format: a loop reads best as a run of points
export const TRACKS: Readonly<Record<TrackId, TrackDef>> = {
  park: {
    name: '공원 순환로',
    w: 132,
    pads: [[0.12, 0], [0.58, -0.4]],
    pts: [
      [0, 0], [520, -70], [1040, 0], [1360, 320], [1380, 820], [1140, 1180], [720, 1270], [320, 1140], [0, 1260],
      [-380, 1120], [-500, 720], [-380, 300],
    ],
  },
  harbor: {
    name: '항구 서킷',
    w: 112,
    pads: [[0.06, 0.3], [0.5, 0], [0.8, -0.3]],
    pts: [
      [0, 0], [620, -110], [1160, 80], [1320, 520], [1000, 800], [620, 760], [470, 1020], [720, 1320], [1140, 1400],
      [1180, 1800], [640, 1960], [0, 1860], [-340, 1480], [-170, 1100], [-430, 720], [-380, 260],
    ],
  },
  ridge: {
    name: '산등성이 코스',
    w: 96,
    pads: [[0.04, 0], [0.36, 0.3], [0.7, -0.3]],
    pts: [
      [0, 0], [460, -160], [900, -20], [1100, 360], [880, 700], [1040, 1010], [1420, 980], [1600, 1280], [1420, 1620],
      [990, 1600], [740, 1880], [260, 1980], [-220, 1800], [-200, 1380], [-540, 1140], [-620, 640], [-310, 290],
    ],
  },
};

/** A position and a heading. */
export interface Pose {
  readonly x: number;
  readonly y: number;
  readonly a: number;
}
/** A pose on the road: beside the centre line's point `i`, at the lateral offset `d`. */
export interface Spot extends Pose {
  readonly i: number;
  readonly d: number;
}

/** `n` points in driving order, each with its unit tangent. */
interface CentreLine {
  readonly n: number;
  readonly x: Float32Array;
  readonly y: Float32Array;
  readonly tx: Float32Array;
  readonly ty: Float32Array;
}
export interface Track extends CentreLine {
  readonly name: string;
  readonly w: number;
  /** The length of a lap. */
  readonly L: number;
  /** The curvature at each point in radians per unit, positive in right-hand bends. */
  readonly k: Float32Array;
  readonly pads: readonly Spot[];
}

/** The same angle within -π to π. */
export const wrapA = (a: number): number => a - TAU * Math.round(a / TAU);
/** The same index within a loop of `n`. */
const wrapIndex = (i: number, n: number): number => ((i % n) + n) % n;

export function spotAt(line: CentreLine, index: number, d = 0): Spot {
  const i = wrapIndex(index, line.n);
  const [tx, ty] = [line.tx[i], line.ty[i]];
  return { i, d, x: line.x[i] - ty * d, y: line.y[i] + tx * d, a: Math.atan2(ty, tx) };
}

// ── building ─────────────────────────────────────────────────────────────────────────────────────────────────────────

const SAMPLES_PER_SPAN = 40;

/** One coordinate of the uniform Catmull-Rom spline between `p1` and `p2`. */
const cr = (p0: number, p1: number, p2: number, p3: number, t: number): number =>
  0.5 * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t ** 2 + (3 * p1 - p0 - 3 * p2 + p3) * t ** 3);

function splineThrough(pts: readonly Point[]): Point[] {
  return pts.flatMap((_, i) => {
    const [a, b, c, d] = [-1, 0, 1, 2].map((offset) => pts[wrapIndex(i + offset, pts.length)]);
    return Array.from({ length: SAMPLES_PER_SPAN }, (_, sample): Point => {
      const t = sample / SAMPLES_PER_SPAN;
      return [cr(a[0], b[0], c[0], d[0], t), cr(a[1], b[1], c[1], d[1], t)];
    });
  });
}

/** Points `STEP` apart along a closed polyline. */
function spaceEvenly(loop: readonly Point[]): Point[] {
  const points: Point[] = [];
  let along = 0;
  for (const [i, from] of loop.entries()) {
    const to = loop[(i + 1) % loop.length];
    const length = dist(...from, ...to);
    for (; along < length; along += STEP) {
      points.push([lerp(from[0], to[0], along / length), lerp(from[1], to[1], along / length)]);
    }
    along -= length;
  }
  return points;
}

function centreLine(points: readonly Point[]): CentreLine {
  const n = points.length;
  const x = Float32Array.from(points, (point) => point[0]);
  const y = Float32Array.from(points, (point) => point[1]);
  const across = (values: Float32Array, i: number) => values[(i + 1) % n] - values[wrapIndex(i - 1, n)];
  const tangent = (values: Float32Array) =>
    values.map((_, i) => across(values, i) / (Math.hypot(across(x, i), across(y, i)) || 1));
  return { n, x, y, tx: tangent(x), ty: tangent(y) };
}

export function buildTrack({ name, w, pads, pts }: TrackDef): Track {
  const line = centreLine(spaceEvenly(splineThrough(pts)));
  return {
    ...line,
    name,
    w,
    L: line.n * STEP,
    k: line.x.map((_, i) => wrapA(spotAt(line, i + 2).a - spotAt(line, i - 2).a) / (4 * STEP)),
    pads: pads.map(([share, side]) => spotAt(line, Math.round(share * line.n), side * w * 0.3)),
  };
}

/** Start slot 0 to 3: two rows of two behind the line, the even slots on the left. */
export function gridSlot(track: Track, slot: number): Spot {
  const back = 50 + 70 * Math.floor(slot / 2);
  return spotAt(track, -Math.round(back / STEP), (slot % 2 ? 0.24 : -0.24) * track.w);
}

// ── a car's place on the road ────────────────────────────────────────────────────────────────────────────────────────

/** The search stays this many points around the last one, so a car never jumps to another stretch that passes close by. */
const SEARCH_WINDOW = 30;

/** The index of the centre line's point nearest to (x, y), among those around the point `last`. */
export function nearest(track: Track, x: number, y: number, last: number): number {
  let best = last;
  let least = Number.POSITIVE_INFINITY;
  for (let offset = -SEARCH_WINDOW; offset <= SEARCH_WINDOW; offset++) {
    const i = wrapIndex(last + offset, track.n);
    const squared = (track.x[i] - x) ** 2 + (track.y[i] - y) ** 2;
    if (squared < least) [best, least] = [i, squared];
  }
  return best;
}

/** A car's lateral offset `d` and its position `s` along the lap; `idx` is its nearest point. */
export function where(track: Track, { x, y, idx }: { x: number; y: number; idx: number }): { d: number; s: number } {
  const [dx, dy] = [x - track.x[idx], y - track.y[idx]];
  const [tx, ty] = [track.tx[idx], track.ty[idx]];
  return { d: dy * tx - dx * ty, s: idx * STEP + dx * tx + dy * ty };
}

// ── beside the road ──────────────────────────────────────────────────────────────────────────────────────────────────

/** A tyre stands beside every third point of the centre line. */
export const TIRE_EVERY = 3;

export interface Edges {
  /** The painted edge lines, with one spot for each point of the centre line. */
  readonly L: readonly Spot[];
  readonly R: readonly Spot[];
  readonly tires: readonly Spot[];
}

export function edges(track: Track): Edges {
  const lineAt = (d: number) => Array.from({ length: track.n }, (_, i) => spotAt(track, i, d));
  const paint = track.w / 2 - 5;
  const wall = track.w / 2 + RACE.wall + 12;
  // On the inside of a tight bend the tyre line would fold over itself.
  const hasTire = ({ i, d }: Spot) => i % TIRE_EVERY === 0 && 1 - track.k[i] * d >= 0.35;
  return { L: lineAt(-paint), R: lineAt(paint), tires: [...lineAt(-wall), ...lineAt(wall)].filter(hasTire) };
}

export interface Prop {
  readonly x: number;
  readonly y: number;
  readonly r: number;
  readonly kind: 'tree' | 'bush';
  /** 0 to 1: picks the palette. */
  readonly hue: number;
}
export interface Scenery {
  readonly list: readonly Prop[];
  /** The bounds of the centre line. */
  readonly box: readonly [minX: number, minY: number, maxX: number, maxY: number];
}

const SCENERY = { items: 170, tries: 900, margin: 500, farthest: 520 };

/** The product is rounded to a double before it is masked. `Math.imul` would not round, and would move every tree. */
function sceneryGenerator(): () => number {
  let state = 1234567;
  return () => {
    state = (state * 1103515245 + 12345) & 0x7fffffff;
    return state / 0x7fffffff;
  };
}

function distanceToRoad(track: Track, x: number, y: number): number {
  let least = Number.POSITIVE_INFINITY;
  for (let i = 0; i < track.n; i += 3) least = Math.min(least, (track.x[i] - x) ** 2 + (track.y[i] - y) ** 2);
  return Math.sqrt(least);
}

/** Trees and bushes beyond the tyre wall, the same in every round and on every device. */
export function props(track: Track): Scenery {
  const box = [Math.min(...track.x), Math.min(...track.y), Math.max(...track.x), Math.max(...track.y)] as const;
  const draw = sceneryGenerator();
  const drawBetween = (min: number, max: number) => lerp(min - SCENERY.margin, max + SCENERY.margin, draw());
  const closest = track.w / 2 + RACE.wall + 46;
  const list: Prop[] = [];
  for (let tries = 0; tries < SCENERY.tries && list.length < SCENERY.items; tries++) {
    const [x, y] = [drawBetween(box[0], box[2]), drawBetween(box[1], box[3])];
    const distance = distanceToRoad(track, x, y);
    if (distance < closest || distance > SCENERY.farthest) continue;
    list.push({ x, y, r: 18 + 22 * draw(), kind: draw() < 0.75 ? 'tree' : 'bush', hue: draw() });
  }
  return { list, box };
}
