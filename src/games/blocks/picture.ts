/*
 * Lays out the well, the side panel and the buttons, and paints the round from back to front in
 * every frame. `layout` has to run before anything is drawn, because it sets `grid` and `buttons`,
 * which the moves and the controls read too. Drawing leaves the round unchanged; the glass, the
 * bubbles and the creatures of the stack are kept in caches between frames.
 */
import type { Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { buttonRow, type CanvasButton, drawButtons } from '../../kits/buttons.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, line, linear, outline, plate, radial, ring } from '../../kits/draw.ts';
import type { Grid } from '../../kits/grid.ts';
import { COL, type Creature, creatureOf, creaturesIn, drawJelly, type Mood } from './jelly.ts';
import type { Action } from './moves.ts';
import { CLEAR_TIME, type Round } from './round.ts';
import { COLS, cellsOf, dropped, eyeCell, type Kind, newPiece, type Piece, ROWS, type Well } from './rules.ts';

/** The buttons from left to right. Their icons are paths, as phones turn some arrow characters into emoji. */
const BTNS: readonly (readonly [Action, icon: string])[] = [
  ['left', 'M17 4L5 12l12 8z'],
  ['right', 'M7 4l12 8-12 8z'],
  ['rot', 'M20.5 13a8.5 8.5 0 1 1-2.8-7.3L21 9M21 3.5V9h-5.5'],
  ['soft', 'M4 7l8 12 8-12z'],
  ['hard', 'M12 2v14M6 10.5l6 6 6-6M4 21h16'],
];

// Pixels: the band of the buttons, the panel right of the well, and the glass around the well.
const BUTTON_BAND = 64;
const PANEL = 72;
const GLASS = 8;

const PALE = '#CFC8FF';
const CAPTION = 'rgba(255,255,255,.6)';
const BUBBLES = 9;
/** Seconds that a piece wobbles after it has locked. */
const WOBBLE = 0.26;

export let grid: Grid;
export let buttons: readonly CanvasButton<Action>[];

export function layout(): void {
  const bandY = E.bottom - BUTTON_BAND;
  const height = bandY - E.top - 14;
  // The tighter of height and width decides, rounded down to whole pixels. With 600 pixels of
  // height and a width of 390, the limits are 30 and 27.8, so a cell is 27 and the well 270 by
  // 540.
  const cell = Math.floor(Math.min(height / ROWS, (E.W - 40 - PANEL) / COLS));
  const [w, h] = [COLS * cell, ROWS * cell];
  const [x, y] = [Math.round((E.W - w - PANEL) / 2), Math.round(E.top + (height - h) / 2) + GLASS / 2];
  grid = { x, y, w, h, cell, columns: COLS, rows: ROWS };

  const rowWidth = Math.min(E.W, 520) - 32;
  const row = buttonRow({ x: (E.W - rowWidth) / 2, y: bandY + 4, w: rowWidth, h: 56 }, BTNS.length);
  buttons = BTNS.map(([id, icon], i) => ({ id, label: '', ...row[i], look: { icon, on: true, color: '#23224A' } }));
}

/**
 * The sprite is larger than the well by the glass on each side, so `draw` places it that much up
 * and left, and the dots inside are shifted by the same amount.
 */
const jar = spriteCache(() => E.sprite(grid.w + 2 * GLASS, grid.h + 2 * GLASS, paintJar));
const bubble = spriteCache((r: number) => E.sprite(2 * r, 2 * r, (c) => paintBubble(c, r)));

function paintJar(c: Ctx, w: number, h: number): void {
  const radius = Math.min(24, grid.cell);
  plate(c, 1, 1, w - 2, h - 2, radius, linear(c, [0, 0], [0, h], '#11112E', '#1C1848'));
  outline(c, linear(c, [0, 0], [w, h], withAlpha(PALE, 0.5), withAlpha(PALE, 0.2), withAlpha(PALE, 0.4)), 2);
  c.lineCap = 'round';
  line(c, [5.5, 1.5 * radius], [5.5, 0.3 * h], linear(c, [0, 0], [0, 0.3 * h], '#FFFFFF44', '#FFFFFF00'), 2.5);
  for (let x = 1; x < COLS; x++) {
    for (let y = 1; y < ROWS; y++) disc(c, GLASS + x * grid.cell, GLASS + y * grid.cell, 1, withAlpha(PALE, 0.16));
  }
}

function paintBubble(c: Ctx, r: number): void {
  disc(c, r, r, r - 1, radial(c, [r, r], r, withAlpha(PALE, 0.03), [0.7, withAlpha(PALE, 0.06)], withAlpha(PALE, 0.2)));
  outline(c, withAlpha(PALE, 0.3), 1);
  c.beginPath();
  c.arc(r, r, 0.8 * r, 1.15 * Math.PI, 1.4 * Math.PI);
  c.lineCap = 'round';
  outline(c, 'rgba(255,255,255,.45)', 0.07 * r);
}

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  jar().draw(grid.x - GLASS, grid.y - GLASS);
  c.save();
  c.translate(grid.x, grid.y); // the well's functions draw from its top left
  drawRisingBubbles(c);
  drawDropTrail(c, round);
  if (round.piece) drawGuide(c, round.well, round.piece);
  drawStack(c, round);
  drawBursting(c, round);
  if (round.piece) drawFalling(round.piece);
  c.restore();
  drawPanel(c, round);
  drawButtons(c, buttons);
}

function drawRisingBubbles(c: Ctx): void {
  for (let i = 0; i < BUBBLES; i++) {
    // The fraction of the way up, taken from the clock alone, so no bubble needs stored state. A
    // rise takes 16, 19, 22 or 25 seconds, and the 0.37 spreads the starts. The sine below makes a
    // bubble invisible at both ends, which hides its jump from top to bottom.
    const risen = (E.clock / (16 + 3 * (i % 4)) + 0.37 * i) % 1;
    const x = ((i + 0.5) / BUBBLES) * grid.w + 4 * Math.sin(E.clock + 2 * i);
    c.globalAlpha = 0.6 * Math.sin(Math.PI * risen);
    bubble(8).drawCentered(x, grid.h * (1 - risen), 0.5 + 0.25 * (i % 3));
  }
  c.globalAlpha = 1;
}

/** The lowest cell of a piece in each of its columns. */
function underside(piece: Piece): Point[] {
  const cells = cellsOf(piece);
  // An S in its box has cells (1,0), (2,0), (0,1) and (1,1); (1,0) goes because (1,1) lies under
  // it, and three remain.
  return cells.filter(([x, y]) => !cells.some((other) => other[0] === x && other[1] > y));
}

/** Fills a band in each column of a landed piece, growing stronger over the last `rows` rows of its fall. */
function drawBands(c: Ctx, landed: Piece, rows: number, alpha: number): void {
  const { cell } = grid;
  const color = COL[landed.kind];
  for (const [x, y] of underside(landed)) {
    // A cell in row 19 after a fall of 5 rows gets a band from row 15 to 19.8. With a fall of 0
    // the top lies below the bottom, so the check that follows skips the band, as it does for
    // cells above the well.
    const [top, bottom] = [Math.max(0, y + 1 - rows) * cell, (y + 0.8) * cell];
    if (bottom <= top) continue;
    const fade = linear(c, [0, top], [0, bottom], withAlpha(color, 0.1 * alpha), withAlpha(color, alpha));
    plate(c, (x + 0.2) * cell, top, 0.6 * cell, bottom - top, 0.3 * cell, fade);
  }
}

/** Shows where the falling piece would land. */
function drawGuide(c: Ctx, well: Well, piece: Piece): void {
  const landed = dropped(well, piece);
  drawBands(c, landed, landed.y - piece.y, 0.22);
  const color = withAlpha(COL[piece.kind], 0.75);
  for (const [x, y] of cellsOf(landed)) {
    if (y >= 0) disc(c, (x + 0.5) * grid.cell, (y + 0.5) * grid.cell, 0.12 * grid.cell, color);
  }
}

function drawDropTrail(c: Ctx, { landed }: Round): void {
  const strength = landed ? 1 - E.progress(landed.at, WOBBLE) : 0;
  // The trail shortens as it fades: at half strength, a fall of 12 rows shows 6 rows at an alpha
  // of 0.35. A piece that locked by itself has `fell` 0 and leaves no trail.
  if (landed && strength) drawBands(c, landed.piece, landed.fell * strength, 0.7 * strength);
}

/** The creatures of the stack, grouped again only when the well has changed. */
const stacks = new WeakMap<Well, Map<number, Creature>>();

function drawStack(c: Ctx, { well, clearing, landed, over }: Round): void {
  // The well object is the key, so a changed well must be a new array; writing into the old one
  // would leave stale creatures on screen. Leaving out the bursting rows is cacheable too:
  // `clearing` is set in the same call that replaces the well, and reset together with the next
  // replacement.
  const creatures = stacks.get(well) ?? creaturesIn(well, clearing?.rows ?? []);
  stacks.set(well, creatures);
  for (const [id, creature] of creatures) {
    // The piece's number shifts the phase and picks a period of 4 to 8 seconds, so that the stack
    // doesn't blink in unison.
    const mood = over ? 'beaten' : moodAt(E.clock + 1.7 * id, 4 + (id % 5), 'awake');
    if (id === landed?.id) drawWobbling(c, creature, mood, E.progress(landed.at, WOBBLE));
    else drawJelly(creature, grid.cell, mood);
  }
}

/** A creature blinks at the end of every `period` seconds. */
const moodAt = (seconds: number, period: number, otherwise: Mood): Mood =>
  seconds % period > period - 0.15 ? 'blinking' : otherwise;

/** Squashes a creature against the ground and lets it spring back. */
function drawWobbling(c: Ctx, creature: Creature, mood: Mood, progress: number): void {
  // Zero at both ends, so the wobble starts and stops without a jump. At a quarter of the time it
  // is 0.225, wide and flat; at three quarters it is -0.075, slightly narrow and tall.
  const squash = 0.3 * (1 - progress) * Math.sin(2 * Math.PI * progress);
  const [x, y] = [(creature.x + creature.w / 2) * grid.cell, (creature.y + creature.h) * grid.cell];
  c.save();
  // Scaling around the middle of the bottom edge keeps the creature on the ground.
  c.translate(x, y);
  c.scale(1 + squash / creature.w, 1 - squash / Math.sqrt(creature.h));
  c.translate(-x, -y);
  drawJelly(creature, grid.cell, mood);
  c.restore();
}

/** Each cell of a full row shrinks inside a growing ring, like a bubble that bursts. */
function drawBursting(c: Ctx, { well, clearing }: Round): void {
  if (!clearing) return;
  const { cell } = grid;
  // Runs from 1 down to 0. The disc shrinks from 0.44 of a cell to nothing while the ring grows
  // from 0.42 to 0.7.
  const left = clearing.left / CLEAR_TIME;
  c.globalAlpha = left;
  for (const y of clearing.rows) {
    for (const [x, block] of well[y].entries()) {
      const at: Point = [(x + 0.5) * cell, (y + 0.5) * cell];
      if (block) disc(c, ...at, 0.44 * cell * left, COL[block.kind]);
      ring(c, ...at, cell * (0.7 - 0.28 * left), '#fff', 2);
    }
  }
  c.globalAlpha = 1;
}

function drawFalling(piece: Piece): void {
  const cells = cellsOf(piece);
  // The eye is chosen from all the cells before the hidden ones are dropped, so it doesn't jump as
  // a piece comes into view. `includes` compares identity, which works because both calls hand on
  // the same point arrays.
  const [visible, eye] = [cells.filter(([, y]) => y >= 0), eyeCell(cells)];
  // Without cells, the minimum and maximum in `creatureOf` would be infinite.
  if (!visible.length) return;
  const creature = creatureOf(piece.kind, visible, visible.includes(eye) ? eye : undefined);
  drawJelly(creature, grid.cell, moodAt(E.clock, 3.2, 'falling'));
}

function drawPanel(c: Ctx, { next, level }: Round): void {
  const [x, y] = [grid.x + grid.w + GLASS + PANEL / 2 + 2, grid.y];
  E.text('다음', x, y + 8, 13, CAPTION, 800, 'center', 'middle', PANEL - 8);
  drawUpcoming(c, next[0], [x, y + 56], 32, 1);
  drawUpcoming(c, next[1], [x, y + 120], 24, 0.6);
  drawUpcoming(c, next[2], [x, y + 176], 24, 0.6);
  E.text('레벨', x, y + 232, 13, CAPTION, 800, 'center', 'middle', PANEL - 8);
  E.text(String(level), x, y + 260, 28, '#fff', 900);
}

/** Draws a kind inside a bubble of radius `r`. */
function drawUpcoming(c: Ctx, kind: Kind, [x, y]: Point, r: number, alpha: number): void {
  const { shape } = newPiece(kind);
  const creature = creatureOf(kind, shape, eyeCell(shape));
  const cell = Math.round(r * (kind === 'I' ? 0.4 : 0.47));
  c.save();
  c.globalAlpha = alpha;
  bubble(r).drawCentered(x, y);
  c.translate(x - (creature.x + creature.w / 2) * cell, y - (creature.y + creature.h / 2) * cell);
  drawJelly(creature, cell, 'awake');
  c.restore();
}
