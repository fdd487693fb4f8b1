import { clamp, ease, lerp, rand, shuffle } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Ctx, view } from './view.ts';

// Four half-round sticks: thrown up from the mat, tumbling, and down again on the face that the throw asks for.

/** Seconds from the top of the throw to the mat. The result has to be known by then; until it is, the sticks stay up. */
const FALL = 0.26;

/** How one stick comes to lie: its place from the left, its tilt, and how wildly it flies. */
export interface Lie {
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
  /** When the sticks began to fall, and to what throw. */
  fall: { readonly at: number; readonly r: number } | null;
}

/** Chance decides where they go, not on which face they land. */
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

/** Lets the sticks fall as soon as it is time and the throw is known. True once they lie. */
export function hasFallen(toss: Toss, r: number | null): boolean {
  if (!toss.fall && r !== null && E.clock >= toss.at + toss.seconds - FALL) toss.fall = { at: E.clock, r };
  return toss.fall !== null && E.clock >= toss.fall.at + FALL;
}

/** The marked stick is the first. Alone it sends a piece back, so a single step is shown by another one. */
const isFlat = (r: number, stick: number): boolean => (r === -1 ? stick === 0 : r < 5 && stick >= 4 - r);

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

const size = { w: 0, h: 0 };
/** Room for the name of the throw. */
const RIGHT = 30;
let straw: CanvasImageSource;
/** Round side, flat side, and the flat side of the marked stick. */
let faces: readonly CanvasImageSource[];

export function paintSticks(): void {
  const h = clamp(0.74 * view.mat.h, 44, 112);
  Object.assign(size, { w: 0.235 * h, h });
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

/** Painted on 24 × 102. */
function plate(c: Ctx, inset: number, ...tones: readonly string[]): void {
  const wood = c.createLinearGradient(inset, 0, 24 - inset, 0);
  for (const [i, tone] of tones.entries()) wood.addColorStop(i / (tones.length - 1), tone);
  c.fillStyle = wood;
  c.beginPath();
  c.roundRect(inset, inset, 24 - 2 * inset, 102 - 2 * inset, 10 - inset);
  c.fill();
}
function paintRound(c: Ctx): void {
  plate(c, 0, '#2B1206', '#7A3D17', '#A65A26', '#6B3212', '#241004');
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
  plate(c, 0, '#B98344', '#8E5B27');
  plate(c, 2, '#FFF0CF', '#F6DCA8', '#EBC684');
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
  c.fillStyle = '#E0352B';
  c.beginPath();
  c.arc(12, 51, 5.5, 0, 2 * Math.PI);
  c.fill();
}

export const drawMat = (c: Ctx): void => c.drawImage(straw, view.mat.x, view.mat.y, view.mat.w, view.mat.h);

/** They fly or lie. Before the first throw they are a bundle. */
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
/** The next turn on which the stick lies as it should, at least half a turn on. */
function restAt(roll: number, flat: boolean): number {
  const side = flat ? 0 : Math.PI;
  return side + 2 * Math.PI * Math.ceil((roll + Math.PI - side) / (2 * Math.PI));
}

function drawStick(c: Ctx, stick: number, { x, y, turn, roll, lift }: Pose): void {
  const { mat } = view;
  const [px, py] = [mat.x + mat.w / 2 + RIGHT + x * size.w, mat.y + mat.h / 2 + y * size.h];
  const up = 1 + 0.28 * lift;
  c.save();
  c.translate(px + 3 + 14 * lift, py + 4 + 16 * lift);
  c.rotate(turn);
  c.fillStyle = `rgba(0,0,0,${0.42 - 0.2 * lift})`;
  E.rr(-size.w / 2, -size.h / 2, size.w, size.h, size.w / 2);
  c.fill();
  c.restore();

  c.save();
  c.translate(px, py - lift * size.h);
  c.rotate(turn);
  const edge = Math.cos(roll);
  c.scale(up * Math.max(0.5, Math.abs(edge)), up);
  c.drawImage(faces[edge < 0 ? 0 : stick ? 1 : 2], -size.w / 2, -size.h / 2, size.w, size.h);
  c.restore();
}
