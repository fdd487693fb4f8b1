import { clamp, ease, lerp, patch, rand, shuffle } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, plate } from '../../kits/draw.ts';
import { view } from './view.ts';

// Animates the four half-round sticks: they fly up from the mat, tumble, and land on the faces of a given result.

/** Seconds from the top of the throw to the mat. The result has to be known by then; until it is, the sticks stay up. */
const FALL = 0.26;

/** How one stick lands and flies: its place from the left, its offset and tilt, and its rates of spin and roll. */
interface Lie {
  readonly slot: number;
  readonly y: number;
  readonly turn: number;
  readonly spin: number;
  readonly roll: number;
}
export interface Toss {
  readonly at: number;
  readonly seconds: number;
  readonly lies: readonly Lie[];
  /** When the sticks began to fall, and the result. */
  fall: { readonly at: number; readonly r: number } | null;
}

/** Random landing places. The faces depend only on the result. */
export const scattered = (): Lie[] =>
  shuffle([0, 1, 2, 3]).map((slot) => ({
    slot,
    y: rand(-1, 1),
    turn: rand(-0.3, 0.3),
    spin: rand(2, 6) * (Math.random() < 0.5 ? -1 : 1),
    roll: rand(16, 24),
  }));

export function throwUp(seconds: number): Toss {
  E.sfx.flip();
  return { at: E.clock, seconds, lies: scattered(), fall: null };
}

/** A throw that lies on the mat since `at`. */
export interface Thrown {
  readonly r: number;
  readonly lies: readonly Lie[];
  readonly at: number;
}

/** Starts the fall once it is due and the result `r` is known. Returns true once the sticks have landed. */
export function hasFallen(toss: Toss, r: number | null): boolean {
  if (!toss.fall && r !== null && E.clock >= toss.at + toss.seconds - FALL) toss.fall = { at: E.clock, r };
  return toss.fall !== null && E.clock >= toss.fall.at + FALL;
}

/** Stick 0 is the marked one. Flat on its own it means one step back, so a result of 1 uses another stick. */
const isFlat = (r: number, stick: number): boolean => (r === -1 ? stick === 0 : r < 5 && stick >= 4 - r);

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

const size = { w: 0, h: 0 };
/** The sticks lie this far right of the middle of a full-size mat, to leave room for the throw's name. */
const SHIFT = 30;
let straw: Sprite;
/** Round side, flat side, and the flat side of the marked stick. */
let faces: readonly Sprite[];

export function paintSticks(): void {
  const h = clamp(0.74 * view.mat.h, 36, 112);
  patch(size, { w: 0.235 * h, h });
  straw = E.sprite(view.mat.w, view.mat.h, paintStraw);
  faces = [paintRound, paintFlat, paintMarked].map((paint) =>
    E.sprite(size.w, h, (c) => {
      c.scale(size.w / 24, h / 102);
      paint(c);
    }),
  );
}

/** A mat, woven over and under. */
function paintStraw(c: Ctx): void {
  const { w, h } = view.mat;
  c.beginPath();
  c.roundRect(0, 0, w, h, 18);
  c.clip();
  c.fillStyle = '#33271A';
  c.fillRect(0, 0, w, h);
  for (let row = 0; 5 * row < h; row++) {
    for (let x = row % 2 ? -9 : 0; x < w; x += 18) {
      c.fillStyle = 'rgba(255,222,170,.07)';
      c.fillRect(x + 0.5, 5 * row + 0.5, 17, 4);
      c.fillStyle = 'rgba(0,0,0,.12)';
      c.fillRect(x + 15, 5 * row, 3, 5);
    }
  }
}

/** A stick's body, on a field of 24 × 102. */
function paintWood(c: Ctx, inset: number, ...tones: readonly string[]): void {
  const wood = linear(c, [inset, 0], [24 - inset, 0], ...tones);
  plate(c, inset, inset, 24 - 2 * inset, 102 - 2 * inset, 10 - inset, wood);
}
function paintRound(c: Ctx): void {
  paintWood(c, 0, '#2B1206', '#7A3D17', '#A65A26', '#6B3212', '#241004');
  c.strokeStyle = '#2A1104';
  c.lineWidth = 2.6;
  c.lineCap = 'round';
  c.beginPath();
  for (const y of [26, 51, 76]) {
    c.moveTo(7.5, y - 5.5);
    c.lineTo(16.5, y + 5.5);
    c.moveTo(16.5, y - 5.5);
    c.lineTo(7.5, y + 5.5);
  }
  c.stroke();
}
function paintFlat(c: Ctx): void {
  paintWood(c, 0, '#B98344', '#8E5B27');
  paintWood(c, 2, '#FFF0CF', '#F6DCA8', '#EBC684');
  c.strokeStyle = 'rgba(160,105,45,.28)';
  c.lineWidth = 1;
  c.beginPath();
  for (const x of [8, 13, 17]) {
    c.moveTo(x, 9);
    c.quadraticCurveTo(x + 2, 50, x - 1, 93);
  }
  c.stroke();
}
function paintMarked(c: Ctx): void {
  paintFlat(c);
  disc(c, 12, 51, 5.5, '#E0352B');
}

export const drawMat = (): void => straw.draw(view.mat.x, view.mat.y);

/** Draws the sticks in flight, as they landed, or as a bundle before the first throw. */
export function drawSticks(c: Ctx, flying: Toss | null, lying: Thrown | null): void {
  for (const stick of [0, 1, 2, 3]) {
    if (flying) drawStick(c, stick, inFlight(flying, stick));
    else if (lying) drawStick(c, stick, landed(lying, stick));
    else drawStick(c, stick, { x: bundled(stick), y: 0, turn: 0, roll: Math.PI, lift: 0 });
  }
}

/** `x` in widths of a stick, `y` and `lift` in heights; `roll` is 0 on the flat side. */
interface Pose {
  readonly x: number;
  readonly y: number;
  readonly turn: number;
  readonly roll: number;
  readonly lift: number;
}
const bundled = (stick: number): number => (stick - 1.5) * 0.86;
const spread = (slot: number): number => (slot - 1.5) * 1.75;

function landed({ r, lies, at }: Thrown, stick: number): Pose {
  const { slot, y, turn } = lies[stick];
  const bounce = 0.09 * Math.sin(Math.PI * E.progress(at, 0.16));
  return { x: spread(slot), y: 0.06 * y, turn, roll: isFlat(r, stick) ? 0 : Math.PI, lift: bounce };
}

function inFlight({ at, seconds, lies, fall }: Toss, stick: number): Pose {
  const { slot, y, turn, spin, roll } = lies[stick];
  const top = 1 - FALL / seconds;
  const since = E.clock - at;
  const falling = fall ? Math.min(1, (E.clock - fall.at) / FALL) : 0;
  const way = Math.min(since / seconds, top) + (1 - top) * falling;
  return {
    x: lerp(bundled(stick), spread(slot), ease.outCubic(way)),
    y: 0.06 * y * way,
    turn: turn + spin * (1 - way),
    roll: fall
      ? lerp(roll * (fall.at - at), restAt(roll * (fall.at - at), isFlat(fall.r, stick)), falling)
      : roll * since,
    lift: 4 * way * (1 - way) * (1.25 + 0.2 * y),
  };
}
/** The next roll angle, at least half a turn ahead, at which the stick shows the right face. */
function restAt(roll: number, flat: boolean): number {
  const side = flat ? 0 : Math.PI;
  return side + 2 * Math.PI * Math.ceil((roll + Math.PI - side) / (2 * Math.PI));
}

function drawStick(c: Ctx, stick: number, { x, y, turn, roll, lift }: Pose): void {
  const { mat } = view;
  const [px, py] = [mat.x + mat.w / 2 + (view.compact ? 0 : SHIFT) + x * size.w, mat.y + mat.h / 2 + y * size.h];
  const up = 1 + 0.28 * lift;
  c.save();
  c.translate(px + 3 + 14 * lift, py + 4 + 16 * lift);
  c.rotate(turn);
  plate(c, -size.w / 2, -size.h / 2, size.w, size.h, size.w / 2, `rgba(0,0,0,${0.42 - 0.2 * lift})`);
  c.restore();

  c.save();
  c.translate(px, py - lift * size.h);
  c.rotate(turn);
  const edge = Math.cos(roll);
  c.scale(up * Math.max(0.5, Math.abs(edge)), up);
  faces[edge < 0 ? 0 : stick ? 1 : 2].drawCentered(0, 0);
  c.restore();
}
