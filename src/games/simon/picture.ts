import { type Point, TAU } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten, mix, withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, linear, outline, radial, ring } from '../../kits/draw.ts';
import { PADS, type Round } from './round.ts';

export const RED = '#FF5A79';
const LILAC = '#C9B2FF';
const CASE = '#101226';

const CAPTIONS: Readonly<Record<Round['phase'], readonly [text: string, color: string]>> = {
  wait: ['준비', 'rgba(255,255,255,.6)'],
  show: ['잘 보세요', 'rgba(255,255,255,.6)'],
  input: ['따라 하세요', LILAC],
  fail: ['틀렸어요', RED],
};

/** Pixels of the case around the pads. */
const RIM = 12;
/** The gap between two pads, in outer radii. */
const SPACING = 0.06;
/** The radius of a pad's corners, in pixels. */
const CORNER = 9;
/** Seconds in which the swell of a lit pad fades. */
const SWELL = 1 / 3;
const MAX_DOTS = 20;

export let center: Point;
/** The radii of the ring of pads. */
let outer: number;
let inner: number;

export function layout(): void {
  outer = Math.min(E.W - 40, E.bottom - E.top - 60, 440) / 2;
  inner = 0.42 * outer;
  center = [E.W / 2, (E.top + E.bottom) / 2 - 10];
}

/** The pad of each sector, clockwise from 12 o'clock. Four pads are numbered row by row. */
const sectors = (n: number): readonly number[] => (n === 4 ? [1, 3, 2, 0] : [0, 1, 2, 3, 4, 5]);

/** The pad under a point, with some slack at both edges of the ring. */
export function padAt(n: number, x: number, y: number): number | null {
  const [dx, dy] = [x - center[0], y - center[1]];
  const distance = Math.hypot(dx, dy);
  if (distance < 0.8 * inner || distance > 1.1 * outer) return null;
  const turns = (Math.atan2(dx, -dy) / TAU + 1) % 1;
  return sectors(n)[Math.floor(turns * n)];
}

/** The canvas angles at which a pad's sector begins and ends. */
function arc(n: number, pad: number): readonly [from: number, to: number] {
  const from = (sectors(n).indexOf(pad) / n - 0.25) * TAU;
  return [from, from + TAU / n];
}

const casing = spriteCache(() => E.sprite(2 * (outer + RIM), 2 * (outer + RIM), paintCase));

function paintCase(c: Ctx, size: number): void {
  const r = size / 2;
  disc(c, r, r, r, linear(c, [0, 0], [0, size], '#4A4685', '#1B1B3A'));
  disc(c, r, r, r - 2, linear(c, [0, 0], [0, size], '#1F2044', '#15162E'));
  disc(c, r, r, outer + 5, CASE);
  const hub = 0.86 * inner;
  disc(c, r, r, hub, linear(c, [0, r - hub], [0, r + hub], '#262852', '#14152D'));
  outline(c, 'rgba(255,255,255,.14)', 1.5);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { pace, lit, phase, seq, position } = round;
  const shining = lit && E.clock < lit.until ? lit.pad : null;
  c.save();
  c.translate(...center);
  c.lineJoin = 'round';
  casing().drawCentered(0, 0);
  // Under the pads: on top of them the glow would bleach the lit one and tint its neighbours.
  if (shining !== null) E.glow(...padMiddle(pace.n, shining), 0.9 * outer, PADS[shining].color, 0.55);
  for (let pad = 0; pad < pace.n; pad++) drawPad(c, round, pad, pad === shining);
  if (phase === 'fail') markRightPad(c, round, seq[position]);
  drawHub(c, round);
  if (phase === 'input' && seq.length <= MAX_DOTS) drawDots(c, round);
  c.restore();
}

function padMiddle(n: number, pad: number): Point {
  const [from, to] = arc(n, pad);
  return [0.7 * outer * Math.cos((from + to) / 2), 0.7 * outer * Math.sin((from + to) / 2)];
}

/** Traces a pad `CORNER` pixels inside its edge; a round stroke then gives it its size and its corners. */
function tracePad(c: Ctx, n: number, pad: number, grown: number): void {
  const [from, to] = arc(n, pad);
  const [far, near] = [outer + grown - CORNER, inner + CORNER];
  const trim = (radius: number) => Math.asin(((SPACING * outer) / 2 + CORNER) / radius);
  c.beginPath();
  c.arc(0, 0, far, from + trim(far), to - trim(far));
  c.arc(0, 0, near, to - trim(near), from + trim(near), true);
  c.closePath();
}

function drawPad(c: Ctx, { pace, litAt }: Round, pad: number, isLit: boolean): void {
  const { color } = PADS[pad];
  const swell = 1 - E.progress(litAt.get(pad) ?? -SWELL, SWELL);
  const dim = mix(CASE, color, 0.34 + 0.24 * swell);
  const [core, body, edge] = isLit
    ? [lighten(color, 0.62), color, lighten(color, 0.75)]
    : [mix(dim, color, 0.18), darken(dim, 0.14), mix(dim, color, 0.55)];
  tracePad(c, pace.n, pad, 4 * swell);
  outline(c, edge, 2 * CORNER);
  c.fillStyle = radial(c, padMiddle(pace.n, pad), 0.55 * outer, core, body);
  c.fill();
  outline(c, c.fillStyle, 2 * CORNER - 3);
}

/** After a wrong press, a ring pulses on the pad that was next. */
function markRightPad(c: Ctx, { pace, phaseAt }: Round, pad: number): void {
  const at = padMiddle(pace.n, pad);
  const pulse = ((E.clock - phaseAt) / 0.45) % 1;
  disc(c, ...at, 0.06 * outer, '#fff');
  ring(c, ...at, outer * (0.08 + 0.12 * pulse), withAlpha('#FFFFFF', 1 - pulse), 3);
}

function drawHub(c: Ctx, { seq, phase, phaseAt }: Round): void {
  const [caption, color] = CAPTIONS[phase];
  if (phase === 'input' || phase === 'fail') ring(c, 0, 0, 0.86 * inner, color, 2.5);
  const bump = phase === 'show' ? 0.2 * Math.sin(Math.PI * E.progress(phaseAt, 0.25)) : 0;
  c.save();
  c.translate(0, -8);
  c.scale(1 + bump, 1 + bump);
  E.text(String(Math.max(1, seq.length)), 0, 0, 0.62 * inner, '#fff', 900);
  c.restore();
  E.text(caption, 0, 0.42 * inner, 13, color, 800, 'center', 'middle', 1.25 * inner);
}

/** One dot for each pad of the sequence, bright once it has been pressed back. */
function drawDots(c: Ctx, { seq, position }: Round): void {
  const size = Math.min(10, (1.6 * outer) / seq.length - 3);
  for (const i of seq.keys()) {
    const x = (i - (seq.length - 1) / 2) * (size + 3);
    disc(c, x, outer + 34, size / 2, i < position ? LILAC : 'rgba(255,255,255,.18)');
  }
}
