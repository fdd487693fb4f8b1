import { ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawOnline } from '../../kits/realtime/online.ts';
import { HIGH, LOW, online, type Point, type Round, SPARK } from './round.ts';

type Ctx = CanvasRenderingContext2D;

const RIM = 12;
const GOALS = { high: '#FF5A79', low: '#00E0FF' } as const;
/** How far a mallet and its shadow reach, in radii. */
const REACH = 1.2;
/** Seconds in which the light of a goal crosses the table. */
const WAVE = 0.9;

let table: CanvasImageSource;
let puck: CanvasImageSource;
let mallets: { readonly low: CanvasImageSource; readonly high: CanvasImageSource };

export function paint(round: Round): void {
  const { l, r, t, b, pr, mr } = round;
  table = E.sprite(r - l + 2 * RIM, b - t + 2 * RIM, (c) => {
    c.translate(RIM - l, RIM - t);
    paintTable(c, round);
  });
  const piece = (radius: number, draw: (c: Ctx) => void) =>
    E.sprite(2 * REACH * radius, 2 * REACH * radius, (c) => {
      c.scale(radius, radius);
      c.translate(REACH, REACH);
      draw(c);
    });
  puck = piece(pr, paintPuck);
  mallets = {
    low: piece(mr, (c) => mallet(c, LOW, '#075A6E')),
    high: piece(mr, (c) => mallet(c, HIGH, '#8A1A36')),
  };
}

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

function paintTable(c: Ctx, { l, r, t, b, mid, cr, gw }: Round): void {
  const x = (l + r) / 2;
  const ice = c.createLinearGradient(0, t, 0, b);
  ice.addColorStop(0, '#0E2238');
  ice.addColorStop(0.5, '#10283F');
  ice.addColorStop(1, '#0E2238');
  const edge = () => {
    c.beginPath();
    c.roundRect(l, t, r - l, b - t, cr);
  };
  edge();
  c.fillStyle = ice;
  c.fill();
  c.save();
  c.clip();
  paintShine(c, l, t, r - l);
  c.fillStyle = 'rgba(160,215,255,.06)'; // the holes that the air comes through
  for (let row = 0; t + 13 * row < b; row++)
    for (let hole = l + (row % 2 ? 6 : 13); hole < r; hole += 13) disc(c, hole, t + 13 * row, 1.1);
  c.strokeStyle = 'rgba(255,255,255,.14)';
  c.lineWidth = 2;
  c.beginPath();
  c.moveTo(l, mid);
  c.lineTo(r, mid);
  for (const [y, radius] of [
    [mid, 46],
    [t, 0.62 * gw],
    [b, 0.62 * gw],
  ]) {
    c.moveTo(x + radius, y);
    c.arc(x, y, radius, 0, 2 * Math.PI);
  }
  c.stroke();
  edge(); // the rails stand above the ice
  c.strokeStyle = 'rgba(0,0,0,.16)';
  for (const width of [26, 18, 10]) {
    c.lineWidth = width;
    c.stroke();
  }
  c.restore();

  edge();
  c.strokeStyle = 'rgba(111,243,255,.16)';
  c.lineWidth = 9;
  c.stroke();
  c.strokeStyle = 'rgba(111,243,255,.55)';
  c.lineWidth = 3;
  c.stroke();
}

/** The lamps over the table, in the polished ice. */
function paintShine(c: Ctx, x: number, y: number, w: number): void {
  c.fillStyle = 'rgba(190,230,255,.028)';
  for (const [from, width] of [
    [0.35, 0.4],
    [0.9, 0.12],
    [1.6, 0.55],
  ]) {
    const top = y + from * w;
    c.beginPath();
    c.moveTo(x, top + 0.6 * w);
    c.lineTo(x + w, top);
    c.lineTo(x + w, top + width * w);
    c.lineTo(x, top + (0.6 + width) * w);
    c.fill();
  }
}

function disc(c: Ctx, x: number, y: number, r: number): void {
  c.beginPath();
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fill();
}
const dot = (c: Ctx, color: string | CanvasGradient, r: number, x = 0, y = 0): void => {
  c.fillStyle = color;
  disc(c, x, y, r);
};

/** Both pieces are painted with a radius of 1. */
function paintPuck(c: Ctx): void {
  dot(c, '#1B1B2E', 1, 0.04, 0.17);
  dot(c, '#9A6A12', 1, 0, 0.09);
  const face = c.createLinearGradient(0, -1, 0, 1);
  face.addColorStop(0, '#FFF0A6');
  face.addColorStop(0.5, '#FFE066');
  face.addColorStop(1, '#FFCB3D');
  dot(c, face, 1);
  c.strokeStyle = 'rgba(0,0,0,.25)';
  c.lineWidth = 0.11;
  c.beginPath();
  c.arc(0, 0, 0.6, 0, 2 * Math.PI);
  c.stroke();
}

function mallet(c: Ctx, color: string, dark: string): void {
  dot(c, 'rgba(0,0,0,.4)', 1, 0.03, 0.17);
  dot(c, dark, 1, 0, 0.09);
  dot(c, color, 1);
  dot(c, 'rgba(255,255,255,.3)', 0.72);
  dot(c, 'rgba(0,0,0,.22)', 0.46, 0, 0.07);
  dot(c, color, 0.42);
  dot(c, 'rgba(255,255,255,.55)', 0.16, -0.12, -0.14);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { l, r, t, b, me_, ai_, mr } = round;
  c.drawImage(table, l - RIM, t - RIM, r - l + 2 * RIM, b - t + 2 * RIM);
  drawScores(c, round);
  drawWave(c, round);
  for (const { x, y, color, at } of round.sparks) {
    const way = E.progress(at, SPARK);
    if (way < 1) E.glow(x, y, mr * (0.9 + 0.8 * way), color, 0.8 * (1 - way));
  }
  drawPuck(c, round);
  drawGoal(c, round, t, GOALS.high, true);
  drawGoal(c, round, b, GOALS.low, false);
  for (const [{ x, y }, color, look] of [
    [ai_, HIGH, mallets.high],
    [me_, LOW, mallets.low],
  ] as const) {
    E.glow(x, y, 1.8 * mr, color, 0.35);
    drawPiece(c, look, { x, y }, mr);
  }
  if (online()) drawOnline(round, 'rgba(255,143,176,.75)');
  if (E.p2 && E.t < 3) drawHands(c, round);
}

function drawPiece(c: Ctx, look: CanvasImageSource, { x, y }: Point, r: number): void {
  const reach = REACH * r;
  c.drawImage(look, x - reach, y - reach, 2 * reach, 2 * reach);
}

/** It flares up when the puck goes in. `me`: who scores there. */
function drawGoal(c: Ctx, { l, r, gw, goalAt }: Round, y: number, color: string, me: boolean): void {
  const x = (l + r) / 2;
  const flare = goalAt?.me === me ? 1 - E.progress(goalAt.at, 0.9) : 0;
  E.glow(x, y, gw * (0.6 + 0.9 * flare), color, 0.35 + 0.6 * flare);
  c.fillStyle = flare ? '#fff' : color;
  E.rr(x - gw / 2, y - 4, gw, 8, 4);
  c.fill();
}

/** From a goal, light runs over the ice. */
function drawWave(c: Ctx, { l, r, t, b, gw, goalAt }: Round): void {
  const way = goalAt ? E.progress(goalAt.at, WAVE) : 1;
  if (!goalAt || way === 1) return;
  c.save();
  c.beginPath();
  c.rect(l, t, r - l, b - t);
  c.clip();
  c.strokeStyle = goalAt.me ? LOW : HIGH;
  for (const behind of [0, 0.12, 0.24]) {
    const out = ease.outCubic(Math.max(0, way - behind));
    c.globalAlpha = 0.5 * (1 - way) * (1 - 2 * behind);
    c.lineWidth = 14 * (1 - way) + 2;
    c.beginPath();
    c.arc((l + r) / 2, goalAt.me ? t : b, gw / 2 + out * (b - t) * 0.8, 0, 2 * Math.PI);
    c.stroke();
  }
  c.restore();
}

function drawPuck(c: Ctx, { l, r, t, b, p, pr, trail, wait, done }: Round): void {
  if (done) return; // it is in the goal
  c.save();
  c.beginPath();
  c.rect(l - RIM, t, r - l + 2 * RIM, b - t); // it slides under the goal's bar
  c.clip();
  drawTrail(c, trail, pr);
  const blink = wait > 0 ? 0.5 + 0.5 * Math.sin(E.clock / 0.09) : 1;
  E.glow(p.x, p.y, 2.6 * pr, '#FFD34D', 0.45 * blink);
  c.globalAlpha = blink;
  drawPiece(c, puck, p, pr);
  c.restore();
}

function drawTrail(c: Ctx, trail: readonly Point[], pr: number): void {
  c.fillStyle = '#FFE58A';
  for (const [i, { x, y }] of trail.entries()) {
    const age = i / trail.length;
    c.globalAlpha = 0.3 * age;
    disc(c, x, y, pr * age);
  }
}

/** A new goal comes up large. */
function drawScores(c: Ctx, { r, mid, me, ai, goalAt }: Round): void {
  const x = r - 22;
  const size = (low: boolean) => (goalAt?.me === low ? 28 + 34 * (1 - ease.outCubic(E.progress(goalAt.at, 0.6))) : 28);
  const high = `rgba(255,107,139,${E.p2 ? 0.6 : 0.5})`;
  if (E.p2) flipText(c, String(ai), x, mid - 30, size(false), high);
  else E.text(String(ai), x, mid - 30, size(false), high, 900);
  E.text(String(me), x, mid + 30, size(true), 'rgba(39,216,245,.5)', 900);
}

/** For whoever sits at the upper end. */
function flipText(c: Ctx, text: string, x: number, y: number, size: number, color: string): void {
  c.save();
  c.translate(x, y);
  c.rotate(Math.PI);
  E.text(text, 0, 0, size, color, 800);
  c.restore();
}

function drawHands(c: Ctx, { l, r, t, b, mr }: Round): void {
  const x = (l + r) / 2;
  E.text('1P · 아래 말렛', x, b - 3.75 * mr, 14, '#6FF3FF', 800);
  flipText(c, '2P · 위 말렛', x, t + 3.75 * mr, 14, '#FF8FB0');
}
