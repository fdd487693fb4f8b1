// Draws the pong court, the scores on it, the paddles and the ball.

import { ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { drawBall, drawTrail, recoil } from '../../kits/ball.ts';
import { darken, lighten, withAlpha } from '../../kits/color.ts';
import { type Ctx, line, linear, outline, plate, radial, ring } from '../../kits/draw.ts';
import { drawOnline, flipText } from '../../kits/realtime/screen.ts';
import { HIGH, LOW, online, type Round } from './round.ts';

const TEAL = '#2EC4B6';
const CORNER = 18;
/** Room around the court's sprite for the glow of its rim. */
const RIM = 8;
/** Seconds for which a wall's hit and a point are shown. */
const WALL_LIGHT = 0.3;
const POINT_LIGHT = 0.8;
/** Seconds for which two players are told their paddles. */
const LABEL_SECONDS = 3;

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

const court = spriteCache((w: number, h: number) =>
  E.sprite(w + 2 * RIM, h + 2 * RIM, (c) => {
    c.translate(RIM, RIM);
    paintFloor(c, w, h);
    paintNet(c, w, h / 2);
    const rim = (alpha: number) =>
      linear(c, [0, 0], [0, h], withAlpha(HIGH, alpha), withAlpha(TEAL, alpha), withAlpha(LOW, alpha));
    E.rr(0, 0, w, h, CORNER);
    outline(c, rim(0.12), 8);
    outline(c, rim(0.45), 2);
  }),
);

function paintFloor(c: Ctx, w: number, h: number): void {
  const SQUARES = 12;
  const side = w / SQUARES;
  const cover = (fill: string | CanvasGradient) => plate(c, 0, 0, w, h, CORNER, fill);
  cover('#06141C');
  cover(linear(c, [0, 0], [0, h], 'rgba(230,50,130,.17)', 'rgba(16,48,84,.35)', 'rgba(20,220,200,.14)'));
  cover(radial(c, [w / 2, h / 2], 0.55 * w, withAlpha(TEAL, 0.14), withAlpha(TEAL, 0)));
  c.save();
  c.clip();
  const grid = 'rgba(160,255,240,.035)';
  for (let i = 1; i < SQUARES; i++) line(c, [i * side, 0], [i * side, h], grid, 1);
  for (let y = (h / 2) % side; y < h; y += side) line(c, [0, y], [w, y], grid, 1);
  E.rr(0, 0, w, h, CORNER); // the rim's shadow
  for (const width of [30, 20, 10]) outline(c, 'rgba(0,0,0,.13)', width);
  c.restore();
}

function paintNet(c: Ctx, w: number, y: number): void {
  const [DASH, GAP] = [10, 12];
  const ink = withAlpha(TEAL, 0.5);
  plate(c, 12, y - 5, w - 24, 10, 5, withAlpha(TEAL, 0.1));
  ring(c, w / 2, y, 40, ink, 2);
  c.setLineDash([DASH, GAP]);
  c.lineDashOffset = DASH + GAP / 2; // both halves start with half a gap
  for (const x of [16, w - 16]) line(c, [w / 2, y], [x, y], ink, 2);
  c.setLineDash([]);
}

const paddle = spriteCache((color: string, w: number, h: number) =>
  E.sprite(w, h + 4, (c) => {
    plate(c, 0, 4, w, h, h / 2, 'rgba(0,0,0,.35)');
    plate(c, 0, 0, w, h, h / 2, linear(c, [0, 0], [0, h], lighten(color, 0.2), color, darken(color, 0.3)));
    plate(c, 6, 0.2 * h, w - 12, 0.2 * h, 2, 'rgba(255,255,255,.55)');
  }),
);

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { fl, fr, top, bot, ax, ay, px, py, hitAt, phase, cd } = round;
  const mid = (ay + py) / 2;
  const counting = online() && phase === 'count';
  court(fr - fl, bot - top).draw(fl - RIM, top - RIM);
  drawLights(c, round);
  if (!counting) drawScores(c, round, mid);
  if (E.p2 && E.t < LABEL_SECONDS) {
    E.text('1P · 아래 패들', E.W / 2, py - 38, 14, LOW, 800);
    flipText(c, '2P · 위 패들', E.W / 2, ay + 38, 14, HIGH);
  }
  drawPaddle(round, ax, ay - recoil(hitAt.ai), HIGH);
  drawPaddle(round, px, py + recoil(hitAt.me), LOW);
  if (!counting && !round.done) drawFlight(c, round); // the countdown's number stands in the ball's place
  if (online()) drawOnline({ t: top, mid, phase, cd }, 'rgba(255,143,163,.75)');
}

/** The wall that the ball has just hit lights up, and so does the end through which it has just left. */
function drawLights(c: Ctx, { fl, fr, top, bot, lastWall, lastPoint }: Round): void {
  const wall = lastWall ? 1 - E.progress(lastWall.at, WALL_LIGHT) : 0;
  if (lastWall && wall) E.glow(lastWall.x, lastWall.y, 56 - 24 * wall, TEAL, 0.7 * wall);
  const point = lastPoint ? 1 - E.progress(lastPoint.at, POINT_LIGHT) : 0;
  if (!lastPoint || !point) return;
  const [end, color] = lastPoint.me ? [top, TEAL] : [bot, '#FF2D6B'];
  const light = linear(c, [0, end], [0, (top + bot) / 2], withAlpha(color, 0.5 * point), withAlpha(color, 0));
  plate(c, fl, top, fr - fl, bot - top, CORNER, light);
}

/** A score that has just changed is drawn larger and brighter for a moment. */
function drawScores(c: Ctx, { me, ai, lastPoint }: Round, mid: number): void {
  const look = (low: boolean): [size: number, color: string] => {
    const fresh = lastPoint?.me === low ? 1 - ease.outCubic(E.progress(lastPoint.at, POINT_LIGHT)) : 0;
    return [64 + 28 * fresh, withAlpha(low ? LOW : HIGH, 0.22 + 0.7 * fresh)];
  };
  if (E.p2) flipText(c, String(ai), E.W / 2, mid - 74, ...look(false));
  else E.text(String(ai), E.W / 2, mid - 70, ...look(false), 900);
  E.text(String(me), E.W / 2, mid + 74, ...look(true), 900);
}

function drawPaddle({ pw, ph }: Round, x: number, y: number, color: string): void {
  E.glow(x, y, 0.7 * pw, color, 0.22);
  paddle(color, pw, ph).draw(x - pw / 2, y - ph / 2);
}

/** The ball blinks while it waits for the serve. */
function drawFlight(c: Ctx, { bx, by, br, trail, wait }: Round): void {
  drawTrail(c, trail, br, '#CFFFF8', 0.35);
  drawBall(c, bx, by, br, wait > 0 ? 0.5 + 0.5 * Math.sin(E.clock / 0.09) : 1);
}
