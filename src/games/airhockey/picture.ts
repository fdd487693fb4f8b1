/*
 * Turns the state in `round` into pictures and changes none of it. `paint` prepares three sprites,
 * kept in module variables, for the table, the puck and the mallets; `draw` places them in each
 * frame and adds what moves or fades: scores, waves, sparks, trail and glows. So `paint` must run
 * before the first `draw`, and again whenever the table's size changes. Later drawing covers
 * earlier, which puts the puck below the goals and the mallets on top.
 */
import { ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { drawTrail } from '../../kits/ball.ts';
import { type Ctx, disc, linear, outline, plate, ring } from '../../kits/draw.ts';
import { drawOnline, flipText } from '../../kits/realtime/screen.ts';
import { HIGH, LOW, online, type Round, SPARK } from './round.ts';

// Draws the air hockey table, the puck and the mallets.

const RIM = 12;
const GOALS = { high: '#FF5A79', low: '#00E0FF' } as const;
/** How far a mallet and its shadow reach, in radii. */
const REACH = 1.2;
/** Seconds in which the light of a goal crosses the table. */
const WAVE = 0.9;

let table: Sprite;
let puck: Sprite;
let mallets: { readonly low: Sprite; readonly high: Sprite };

export function paint(round: Round): void {
  const { l, r, t, b, pr, mr } = round;
  table = E.sprite(r - l + 2 * RIM, b - t + 2 * RIM, (c) => {
    // Shifts the origin so that `paintTable` can use the playfield's own coordinates: the corner
    // at `l`, `t` lands `RIM` pixels inside the sprite, which leaves room for the glowing edge.
    c.translate(RIM - l, RIM - t);
    paintTable(c, round);
  });
  const piece = (radius: number, draw: (c: Ctx) => void) =>
    E.sprite(2 * REACH * radius, 2 * REACH * radius, (c) => {
      // Scaling comes first, so the shift counts in radii. For a mallet of radius 30 the sprite is
      // 72 wide and its centre lies at 36.
      c.scale(radius, radius);
      c.translate(REACH, REACH);
      draw(c);
    });
  puck = piece(pr, paintPuck);
  mallets = {
    low: piece(mr, (c) => paintMallet(c, LOW, '#075A6E')),
    high: piece(mr, (c) => paintMallet(c, HIGH, '#8A1A36')),
  };
}

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

function paintTable(c: Ctx, { l, r, t, b, mid, cr, gw }: Round): void {
  const x = (l + r) / 2;
  // Only builds the path. It is called anew before the later outlines, because the drawing in
  // between replaces the current path.
  const edge = () => {
    c.beginPath();
    c.roundRect(l, t, r - l, b - t, cr);
  };
  edge();
  c.fillStyle = linear(c, [0, t], [0, b], '#0E2238', '#10283F', '#0E2238');
  c.fill();
  // Holes, shine, lines and the rails' shadow are clipped to the rounded table until `restore`.
  c.save();
  c.clip();
  paintShine(c, l, t, r - l);
  // The air holes.
  for (let row = 0; t + 13 * row < b; row++)
    for (let hole = l + (row % 2 ? 6 : 13); hole < r; hole += 13)
      disc(c, hole, t + 13 * row, 1.1, 'rgba(160,215,255,.06)');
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
    // Starts at the arc's first point; otherwise a stroke would join this circle to the previous
    // line.
    c.moveTo(x + radius, y);
    c.arc(x, y, radius, 0, 2 * Math.PI);
  }
  c.stroke();
  edge(); // the rails' shadow
  // The translucent strokes overlap, so the shadow is darkest at the edge. The clip hides their
  // outer halves: the widest one reaches 13 px inwards.
  for (const width of [26, 18, 10]) outline(c, 'rgba(0,0,0,.16)', width);
  c.restore();

  edge();
  outline(c, 'rgba(111,243,255,.16)', 9);
  outline(c, 'rgba(111,243,255,.55)', 3);
}

/** The reflections of the lamps in the surface. */
function paintShine(c: Ctx, x: number, y: number, w: number): void {
  c.fillStyle = 'rgba(190,230,255,.028)';
  // Start and thickness of the slanted bands, as shares of the table's width, so the pattern
  // scales with it. The left end of a band lies 0.6 widths lower than the right.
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

/** Both pieces are painted with a radius of 1. */
function paintPuck(c: Ctx): void {
  disc(c, 0.04, 0.17, 1, '#1B1B2E');
  disc(c, 0, 0.09, 1, '#9A6A12');
  disc(c, 0, 0, 1, linear(c, [0, -1], [0, 1], '#FFF0A6', '#FFE066', '#FFCB3D'));
  ring(c, 0, 0, 0.6, 'rgba(0,0,0,.25)', 0.11);
}

function paintMallet(c: Ctx, color: string, dark: string): void {
  disc(c, 0.03, 0.17, 1, 'rgba(0,0,0,.4)');
  disc(c, 0, 0.09, 1, dark);
  disc(c, 0, 0, 1, color);
  disc(c, 0, 0, 0.72, 'rgba(255,255,255,.3)');
  disc(c, 0, 0.07, 0.46, 'rgba(0,0,0,.22)');
  disc(c, 0, 0, 0.42, color);
  disc(c, -0.12, -0.14, 0.16, 'rgba(255,255,255,.55)');
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  const { l, t, b, me_, ai_, mr } = round;
  // Undoes the shift in `paint`, so the painted walls lie exactly on `l` and `t`.
  table.draw(l - RIM, t - RIM);
  drawScores(c, round);
  drawWave(c, round);
  for (const { x, y, color, at } of round.sparks) {
    const way = E.progress(at, SPARK);
    // A spark grows from 0.9 to 1.7 mallet radii while it fades from 0.8 to nothing.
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
    look.drawCentered(x, y);
  }
  if (online()) drawOnline(round, 'rgba(255,143,176,.75)');
  if (E.p2 && E.t < 3) drawPlayerLabels(c, round);
}

/** A goal, which flares when the puck goes in. `me`: the bottom side scores in it. */
function drawGoal(c: Ctx, { l, r, gw, goalAt }: Round, y: number, color: string, me: boolean): void {
  const x = (l + r) / 2;
  // Before the first goal `goalAt?.me` is undefined and matches neither side, so both goals stay
  // unlit. Afterwards just the goal that was hit flares.
  const flare = goalAt?.me === me ? 1 - E.progress(goalAt.at, 0.9) : 0;
  E.glow(x, y, gw * (0.6 + 0.9 * flare), color, 0.35 + 0.6 * flare);
  plate(c, x - gw / 2, y - 4, gw, 8, 4, flare ? '#fff' : color);
}

/** Rings of light that spread from a goal just scored. */
function drawWave(c: Ctx, { l, r, t, b, gw, goalAt }: Round): void {
  const way = goalAt ? E.progress(goalAt.at, WAVE) : 1;
  if (!goalAt || way === 1) return;
  c.save();
  c.beginPath();
  c.rect(l, t, r - l, b - t);
  c.clip();
  // The rings follow one another: a ring stays at half the goal's width until `way` passes its
  // `behind`. They start with an alpha of 0.5, 0.38 and 0.26.
  for (const behind of [0, 0.12, 0.24]) {
    const out = ease.outCubic(Math.max(0, way - behind));
    c.globalAlpha = 0.5 * (1 - way) * (1 - 2 * behind);
    // Relative to the table's height, so the wave spreads equally far on any screen.
    const radius = gw / 2 + out * (b - t) * 0.8;
    ring(c, (l + r) / 2, goalAt.me ? t : b, radius, goalAt.me ? LOW : HIGH, 14 * (1 - way) + 2);
  }
  c.restore();
}

function drawPuck(c: Ctx, { l, r, t, b, p, pr, trail, wait, done }: Round): void {
  if (done) return; // it is in the goal
  c.save();
  c.beginPath();
  c.rect(l - RIM, t, r - l + 2 * RIM, b - t); // it slides under the goal's bar
  c.clip();
  drawTrail(c, trail, pr, '#FFE58A', 0.3);
  // The puck pulses between invisible and full while the serve waits; a pulse takes 2π · 0.09,
  // about 0.57, on `E.clock`.
  const blink = wait > 0 ? 0.5 + 0.5 * Math.sin(E.clock / 0.09) : 1;
  E.glow(p.x, p.y, 2.6 * pr, '#FFD34D', 0.45 * blink);
  // Set after the trail, which keeps its own strength; `restore` resets it together with the clip.
  c.globalAlpha = blink;
  puck.drawCentered(p.x, p.y);
  c.restore();
}

/** A score that has just changed is drawn larger for a moment. */
function drawScores(c: Ctx, { r, mid, me, ai, goalAt }: Round): void {
  const x = r - 22;
  // Jumps to 62 for the side that scored and shrinks back to 28.
  const size = (low: boolean) => (goalAt?.me === low ? 28 + 34 * (1 - ease.outCubic(E.progress(goalAt.at, 0.6))) : 28);
  const high = `rgba(255,107,139,${E.p2 ? 0.6 : 0.5})`;
  // With two players the upper score is turned round for the one sitting opposite.
  if (E.p2) flipText(c, String(ai), x, mid - 30, size(false), high);
  else E.text(String(ai), x, mid - 30, size(false), high, 900);
  E.text(String(me), x, mid + 30, size(true), 'rgba(39,216,245,.5)', 900);
}

function drawPlayerLabels(c: Ctx, { l, r, t, b, mr }: Round): void {
  const x = (l + r) / 2;
  // A mallet starts 2.2 radii from its end line in local play and so reaches 3.2; at 3.75 the
  // label stays clear of it.
  E.text('1P · 아래 말렛', x, b - 3.75 * mr, 14, '#6FF3FF', 800);
  flipText(c, '2P · 위 말렛', x, t + 3.75 * mr, 14, '#FF8FB0');
}
