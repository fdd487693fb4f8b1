import type { Point } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, flicker, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { FUSE_TIP, type Mood, paintFigure, paintMallet, paintPaws, paintStar } from './figures.ts';
import { OPENING, paintMeadow, paintMound, paintRim } from './meadow.ts';
import { RIPPLE_SECONDS, type Round } from './round.ts';
import { type Figure, HIT_SECONDS, type Hole, SIDE } from './rules.ts';

const MAX_SIDE = 480;
/** Pixels by which the meadow exceeds the canvas, so that a shake shows no edge. */
const BLEED = 16;
/** A mole taunts during its last seconds above ground. */
const TAUNT_SECONDS = 0.22;
const MALLET_SECONDS = 0.24;

export let grid: Grid;
/** The radius of a hole in pixels: the unit in which everything here is painted. */
let unit: number;
let meadow: Sprite;

export function layout(): void {
  grid = fitGrid(SIDE, SIDE, { margin: 14, above: 15, below: 15, maxCell: MAX_SIDE / SIDE });
  unit = 0.36 * grid.cell;
  meadow = E.sprite(E.W + 2 * BLEED, E.H + 2 * BLEED, (c, w, h) => paintMeadow(c, w, h, grid.y + BLEED, unit));
}

/** The centre of a hole's opening: below the middle of its cell, which leaves room for the figure. */
export function center(hole: number): Point {
  const [x, y] = middle(grid, hole);
  return [x, y + 0.12 * grid.cell];
}

/** A square sprite, painted in hole radii from its centre. */
function inUnits(paint: (c: Ctx) => void): Sprite {
  return E.sprite(2.8 * unit, 2.8 * unit, (c, side) => {
    c.translate(side / 2, side / 2);
    c.scale(unit, unit);
    paint(c);
  });
}

const PARTS = { mound: paintMound, rim: paintRim, mallet: paintMallet, star: paintStar };
const part = spriteCache((name: keyof typeof PARTS) => inUnits(PARTS[name]));
const body = spriteCache((figure: Figure, mood: Mood) => inUnits((c) => paintFigure(c, figure, mood)));
const paws = spriteCache((mole: 'mole' | 'gold') => inUnits((c) => paintPaws(c, mole)));

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, { field, ripples }: Round): void {
  meadow.draw(-BLEED, -BLEED);
  field.holes.forEach((hole, i) => {
    c.save();
    c.translate(...center(i));
    drawHole(c, hole);
    c.restore();
  });
  for (const { x, y, at } of ripples) {
    const progress = E.progress(at, RIPPLE_SECONDS);
    ring(c, x, y, lerp(16, 36, progress), `rgba(255,255,255,${1 - progress})`, 3);
  }
}

/** Draws a hole around the origin. */
function drawHole(c: Ctx, hole: Hole): void {
  const { state, figure, sinceHit } = hole;
  const height = state === 'hit' ? 1 : hole.height;
  part('mound').drawCentered(0, 0);
  if (height > 0) drawFigure(c, hole, height);
  part('rim').drawCentered(0, 0);
  if (figure === 'bomb') return;
  if (state === 'up' && height > 0.6) paws(figure).drawCentered(0, 0.3 * unit);
  if (state === 'hit' && sinceHit !== null) drawBlow(c, sinceHit);
}

function moodOf({ sinceHit, stay }: Hole): Mood {
  if (sinceHit !== null) return 'dazed';
  return stay < TAUNT_SECONDS ? 'taunt' : 'grin';
}

/** The figure's height as a share of its normal one: flattened by a blow, stretched while it shoots up, else breathing. */
function stretchOf({ state, sinceHit, height }: Hole): number {
  if (sinceHit !== null) return lerp(0.68, 0.92, ease.outBack(Math.min(1, sinceHit / HIT_SECONDS)));
  if (state === 'up' && height < 1) return 1 + 0.14 * Math.sin(Math.PI * height);
  return 1 + 0.02 * Math.sin(12 * E.clock);
}

function drawFigure(c: Ctx, hole: Hole, height: number): void {
  const y = (0.95 - 1.75 * height) * unit;
  const stretch = stretchOf(hole);
  if (hole.figure === 'gold') E.glow(0, Math.min(0, y), 1.3 * unit, '#FFD34D', 0.55 * height);
  c.save();
  // Visible above the ground, and inside the opening.
  c.beginPath();
  c.rect(-1.4 * unit, -3 * unit, 2.8 * unit, 3 * unit);
  c.ellipse(0, 0, OPENING.rx * unit, OPENING.ry * unit, 0, 0, Math.PI);
  c.clip();
  c.scale(1 / Math.sqrt(stretch), stretch);
  body(hole.figure, moodOf(hole)).drawCentered(0, y);
  if (hole.figure === 'bomb' && hole.sinceHit === null) drawSpark(c, FUSE_TIP[0] * unit, y + FUSE_TIP[1] * unit);
  c.restore();
}

function drawSpark(c: Ctx, x: number, y: number): void {
  const strength = lerp(0.6, 1, flicker());
  E.glow(x, y, 0.4 * unit * strength, '#FF8A2E', strength);
  disc(c, x, y, 0.08 * unit * strength, '#FFF6D0');
}

/** Stars circle the head, while the mallet rebounds from it and fades. */
function drawBlow(c: Ctx, seconds: number): void {
  for (let i = 0; i < 3; i++) {
    const turn = 11 * seconds + (2 * Math.PI * i) / 3;
    part('star').drawCentered(0.75 * unit * Math.cos(turn), (0.16 * Math.sin(turn) - 1.5) * unit);
  }
  const rebound = seconds / MALLET_SECONDS;
  if (rebound >= 1) return;
  c.globalAlpha = 1 - rebound ** 3;
  c.translate(1.3 * unit, -1.5 * unit); // the end of the handle
  c.rotate(0.9 * ease.outCubic(rebound));
  part('mallet').drawCentered(-1.3 * unit, 0.39 * unit);
}
