/*
 * Draws the board and animates its changes. `layout` must run first, because it sets the shared
 * `grid` from which all positions and sprite sizes are taken. `draw` then paints in layers: walls,
 * floors, the pressed cell, marks, and last the hinted cell. Nothing here changes the round: the
 * animations are worked out on each call from the time and place of its last change.
 */
import type { Box } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, type Fill, linear, outline, plate, radial } from '../../kits/draw.ts';
import { type Grid, middle, squareAt, squareBox } from '../../kits/grid.ts';
import {
  cellDistance,
  cheer,
  drawBacking,
  fitBoard,
  GOLD,
  outlineCell,
  RED,
  type ToolBoxes,
  waveHeight,
  waveProgress,
} from '../../kits/puzzle/index.ts';
import type { Round } from './round.ts';
import { BULB, DOT, geometryOf, WALL } from './rules.ts';

/** A white cell's colours in its middle and at its edge. */
const FLOORS = {
  dark: ['#414B6E', '#38415F'],
  lit: ['#FFF1BE', '#F5C552'],
  solved: ['#F6FFD9', '#AEDF82'],
} as const;
const NUMBER_INK = { short: '#F2F4FF', met: '#5BE39B', over: RED };
const DOT_INK = { dark: '#C9D1E6', lit: '#8A6418' };
/**
 * `bad` is used for the bulbs that `isRed` picks out.
 */
const BULB_LOOKS = {
  good: { glow: '#FFFFFF', glass: ['#FFFDE8', '#FFD93B', '#FFA412'], rim: '#9A5400' },
  bad: { glow: RED, glass: ['#FFE1E6', '#FF6B86', '#E02850'], rim: '#8A0F2B' },
} as const;

/** Seconds that light takes from one cell to the next, and that a cell takes to light up or darken. */
const LIGHT = { delay: 0.018, fade: 0.12 };

let grid: Grid;

export function layout({ puzzle }: Round): ToolBoxes {
  const fit = fitBoard(puzzle.w, puzzle.h, { maxWidth: 560, maxCell: 64 });
  grid = fit.grid;
  return fit.tools;
}

export const cellAt = (x: number, y: number): number => squareAt(grid, x, y);
export const cellBox = (cell: number): Box => squareBox(grid, cell);
export const cheerAt = (cell: number): void => cheer(...middle(grid, cell), GOLD, '#fff');

export function draw(c: Ctx, round: Round): void {
  const { puzzle, cur, hint, press } = round;
  const { whites, walls } = geometryOf(puzzle);
  drawBacking(c, grid, '#12131F');
  // A wall without a number gets an ink too, but its sprite writes no text.
  for (const wall of walls) wallSprite(puzzle.cells[wall], numberInk(wall, round)).drawCentered(...middle(grid, wall));
  for (const cell of whites) drawFloor(c, cell, round);
  if (press) {
    const { x, y, w, h } = cellBox(press.cell);
    plate(c, x + 1.5, y + 1.5, w - 3, h - 3, 6, 'rgba(255,255,255,.25)');
  }
  for (const cell of whites) {
    if (cur[cell] === BULB) drawBulb(cell, round);
    else if (cur[cell] === DOT && !round.over) drawDot(c, cell, round);
  }
  // Only hints that lead to a bulb have a `cell`. Those about mistakes show up in the colour of
  // the marks instead.
  if (hint && 'cell' in hint) drawHintedCell(c, hint.cell);
}

function numberInk(wall: number, { status }: Round): string {
  if (status.over.has(wall)) return NUMBER_INK.over;
  return status.short.has(wall) ? NUMBER_INK.short : NUMBER_INK.met;
}

/** Light spreads from the changed cell, and so does the colour of a solved board. */
function drawFloor(c: Ctx, cell: number, { status, change, over }: Round): void {
  // The delay grows with the distance from the change. A cell at distance 5 starts to fade after 5
  // × 0.018 = 0.09 seconds and is done at 0.21.
  const distance = cellDistance(grid.columns, cell, change.cell);
  const arrived = E.progress(change.at + LIGHT.delay * distance, LIGHT.fade);
  // Where the light is the same before and after the change, both ends are equal and the cell
  // doesn't flicker.
  const light = lerp(change.litBefore[cell], status.lit[cell], arrived);
  const layer = (floor: keyof typeof FLOORS, alpha: number) => {
    c.globalAlpha = alpha;
    floorSprite(floor).drawCentered(...middle(grid, cell));
  };
  // The lit floor is laid over the dark one with `light` as its opacity, so the dark one can be
  // skipped only at full light.
  if (light < 1) layer('dark', 1);
  if (light > 0) layer('lit', light);
  if (over) layer('solved', waveProgress(change.at, distance));
  // The context is shared with whatever is drawn next, so the opacity must be put back.
  c.globalAlpha = 1;
}

/** A hint about wrong bulbs counts the red ones, so meanwhile a right bulb stays yellow even in a clash. */
export const isRed = (cell: number, { status, hint }: Round): boolean =>
  hint?.kind === 'wrong' ? hint.cells.includes(cell) : status.clash.has(cell);

function drawBulb(cell: number, round: Round): void {
  const { change, over } = round;
  // Only the bulb on the changed cell grows in, from 0.4 of its size. `outBack` takes it a little
  // past full size before it settles.
  const grown = cell === change.cell ? lerp(0.4, 1, ease.outBack(E.progress(change.at, 0.2))) : 1;
  const swell = over ? 0.3 * waveHeight(change.at, cellDistance(grid.columns, cell, change.cell)) : 0;
  bulbSprite(isRed(cell, round) ? 'bad' : 'good').drawCentered(...middle(grid, cell), grown + swell);
}

function drawDot(c: Ctx, cell: number, { status, hint }: Round): void {
  // The radius is 8% of a cell but at least 2.5: a cell of 64 gives 5.12, while one of 30 would
  // give 2.4 and is raised.
  const radius = Math.max(2.5, 0.08 * grid.cell);
  if (hint?.kind === 'wrongDot' && hint.cells.includes(cell)) disc(c, ...middle(grid, cell), 1.6 * radius, RED);
  else disc(c, ...middle(grid, cell), radius, status.lit[cell] ? DOT_INK.lit : DOT_INK.dark);
}

/** A pulsing bulb sets the gold outline apart from the lit cells around it. */
function drawHintedCell(c: Ctx, cell: number): void {
  outlineCell(c, cellBox(cell), GOLD);
  // The opacity swings between 0.35 and 0.65, about once every 1.26 seconds.
  c.globalAlpha = 0.5 + 0.15 * Math.sin(E.clock / 0.2);
  bulbSprite('good').drawCentered(...middle(grid, cell), 0.85);
  c.globalAlpha = 1;
}

// ── sprites ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const paintSquare = (c: Ctx, side: number, fill: Fill): void => plate(c, 1.5, 1.5, side - 3, side - 3, 6, fill);

const floorSprite = spriteCache((floor: keyof typeof FLOORS) =>
  E.sprite(grid.cell, grid.cell, (c, side) =>
    paintSquare(c, side, radial(c, [side / 2, side / 2], 0.8 * side, ...FLOORS[floor])),
  ),
);

const wallSprite = spriteCache((n: number, ink: string) =>
  E.sprite(grid.cell, grid.cell, (c, side) => {
    paintSquare(c, side, linear(c, [0, 0], [0, side], '#161826', '#05060C'));
    outline(c, 'rgba(255,255,255,.14)', 1);
    if (n !== WALL) E.text(String(n), side / 2, side / 2 + 1, 0.5 * side, ink, 900);
  }),
);

/**
 * The sprite is larger than a cell because the glow is. Its radius is 2 × 0.27 = 0.54 of a cell,
 * and with the shift of 0.09 upwards it reaches 0.63, just inside the sprite's half side of 0.65.
 */
const bulbSprite = spriteCache((look: keyof typeof BULB_LOOKS) =>
  E.sprite(1.3 * grid.cell, 1.3 * grid.cell, (c, side) => {
    const { glow, glass, rim } = BULB_LOOKS[look];
    // From here on the unit is the glass's radius, and the origin its centre.
    c.translate(side / 2, side / 2 - 0.09 * grid.cell);
    c.scale(0.27 * grid.cell, 0.27 * grid.cell);
    disc(c, 0, 0, 2, radial(c, [0, 0], 2, [0.4, withAlpha(glow, 0.9)], [1, withAlpha(glow, 0)]));

    // The base is painted before the glass, whose lower edge at 1.18 covers the top of the base at
    // 1.05.
    plate(c, -0.22, 1.5, 0.44, 0.3, 0.14, '#3A4058');
    plate(c, -0.42, 1.05, 0.84, 0.58, 0.14, linear(c, [-0.42, 0], [0.42, 0], '#6B7490', '#D5DBEE', '#59617C'));
    outline(c, '#3A4058', 0.09);

    c.beginPath();
    // The arc runs over the top from lower left to lower right and ends near (0.77, 0.64). The
    // curves lead down to the neck and back up to the arc's start, which closes the shape.
    c.arc(0, 0, 1, 0.78 * Math.PI, 0.22 * Math.PI);
    c.quadraticCurveTo(0.48, 0.95, 0.45, 1.18);
    c.lineTo(-0.45, 1.18);
    c.quadraticCurveTo(-0.48, 0.95, -0.77, 0.64);
    c.fillStyle = radial(c, [-0.1, -0.1], 1.25, ...glass);
    c.fill();
    outline(c, rim, 0.11);

    c.lineCap = c.lineJoin = 'round';
    c.beginPath();
    // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
    for (const [x, y] of FILAMENT) c.lineTo(x, y);
    outline(c, withAlpha(rim, 0.6), 0.09);
    c.beginPath();
    // With y pointing down, these angles put the white highlight at the upper left of the glass.
    c.arc(0, 0, 0.7, 1.1 * Math.PI, 1.4 * Math.PI);
    outline(c, '#fff', 0.16);
  }),
);

// biome-ignore format: one path
const FILAMENT = [[-0.14, 1.1], [-0.32, 0.12], [-0.11, 0.3], [0, 0.1], [0.11, 0.3], [0.32, 0.12], [0.14, 1.1]];
