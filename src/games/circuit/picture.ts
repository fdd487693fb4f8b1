import type { Box, Point } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, headshake, linear, outline, plate, radial } from '../../kits/draw.ts';
import { type Grid, middle, squareAt, squareBox } from '../../kits/grid.ts';
import {
  cellDistance,
  cheer,
  drawBacking,
  fitBoard,
  GOLD,
  outlineCell,
  type ToolBoxes,
  waveHeight,
  waveProgress,
} from '../../kits/puzzle/index.ts';
import about from './about.ts';
import { LONG_PRESS_SEC, type Round, swingOf } from './round.ts';
import { D, degree, hubOf, L, R, SIDES, U } from './rules.ts';

/** A tile's colours at its top and its bottom. */
const PLATES = {
  plain: ['#1A2C48', '#14233B'],
  pressed: ['#27405F', '#203552'],
  locked: ['#354868', '#2C3D5A'],
} as const;
/** The colours of a line, of the streak along its middle, and of the lamp on an end tile. */
const WIRES = {
  dark: { line: '#566A8C', core: '#6C81A5', lamp: '#1B2940' },
  lit: { line: about.color, core: '#C9F3FF', lamp: '#FFFFFF' },
  solved: { line: '#62E8A0', core: '#DDFFEB', lamp: '#FFFFFF' },
  hinted: { line: GOLD, core: GOLD, lamp: GOLD },
} as const;
type Wire = keyof typeof WIRES;

const SIDE_STEPS = { [U]: [0, -1], [R]: [1, 0], [D]: [0, 1], [L]: [-1, 0] } as const;
/** Seconds of holding after which the ring of a long press shows, so that a tap does not flash it. */
const RING_AFTER_SEC = 0.1;

let grid: Grid;

export function layout({ puzzle }: Round): ToolBoxes {
  const fit = fitBoard(puzzle.w, puzzle.h, { maxWidth: 560, maxCell: 68 });
  grid = fit.grid;
  return fit.tools;
}

export const tileAt = (x: number, y: number): number => squareAt(grid, x, y);
export const tileBox = (tile: number): Box => squareBox(grid, tile);
const hub = (): number => hubOf(grid.columns, grid.rows);
export const cheerBoard = (): void => cheer(...middle(grid, hub()), GOLD, WIRES.solved.line);

export function draw(c: Ctx, round: Round): void {
  const { m, lock, hint, press, over } = round;
  drawBacking(c, grid, '#070F1D');
  for (const tile of m.keys()) plateSprite(plateOf(tile, round)).drawCentered(...middle(grid, tile));
  for (const tile of m.keys()) drawLines(c, tile, round);
  if (hint) {
    c.globalAlpha = 0.6 + 0.2 * Math.sin(E.clock / 0.2);
    wireSprite(hint.m, 'hinted').drawCentered(...middle(grid, hint.i));
    c.globalAlpha = 1;
    outlineCell(c, tileBox(hint.i), GOLD);
  }
  sourceSprite().drawCentered(...middle(grid, hub()));
  if (!over) for (const tile of lock) lockSprite().drawCentered(...middle(grid, tile));
  if (press && press.held > RING_AFTER_SEC) {
    const sweep = (2 * Math.PI * press.held) / LONG_PRESS_SEC;
    c.beginPath();
    c.arc(...middle(grid, press.tile), 0.42 * grid.cell, -Math.PI / 2, sweep - Math.PI / 2);
    outline(c, GOLD, 3);
  }
}

function plateOf(tile: number, { lock, press, over }: Round): keyof typeof PLATES {
  if (lock.has(tile) && !over) return 'locked';
  return tile === press?.tile ? 'pressed' : 'plain';
}

/** On a solved board, a wave from the power source turns the lines green. */
function drawLines(c: Ctx, tile: number, round: Round): void {
  const { m, lit, over, solvedAt, refused, hint } = round;
  const [x, y] = middle(grid, tile);
  const distance = 2 * cellDistance(grid.columns, tile, hub());
  const litWire = over && waveProgress(solvedAt, distance) > 0.4 ? 'solved' : 'lit';
  const shake = tile === refused.tile ? headshake(refused.at) : 0;
  c.globalAlpha = tile === hint?.i ? 0.4 : 1; // the hinted mask is drawn on top
  drawTurned(c, wireSprite(m[tile], lit.has(tile) ? litWire : 'dark'), [x + shake, y], swingOf(round, tile));
  c.globalAlpha = 1;
  const shine = over ? waveHeight(solvedAt, distance) : 0;
  if (shine > 0.01) E.glow(x, y, 0.6 * grid.cell, WIRES.solved.line, 0.45 * shine);
}

/** Tiles at rest, which are nearly all of them, skip the costly change of the transform. */
function drawTurned(c: Ctx, sprite: Sprite, center: Point, degrees: number): void {
  if (!degrees) {
    sprite.drawCentered(...center);
    return;
  }
  c.save();
  c.translate(...center);
  c.rotate((degrees * Math.PI) / 180);
  sprite.drawCentered(0, 0);
  c.restore();
}

// ── sprites ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A sprite of one tile, painted in a unit of one tile with the origin at its centre. */
const tileSprite = (paint: (c: Ctx) => void) =>
  E.sprite(grid.cell, grid.cell, (c, side) => {
    c.translate(side / 2, side / 2);
    c.scale(side, side);
    paint(c);
  });

const plateSprite = spriteCache((look: keyof typeof PLATES) =>
  E.sprite(grid.cell, grid.cell, (c, side) => {
    plate(c, 1.5, 1.5, side - 3, side - 3, 0.14 * side, linear(c, [0, 0], [0, side], ...PLATES[look]));
    outline(c, 'rgba(255,255,255,.06)', 1);
  }),
);

/** The lines end flush with the tile's sides, so that those of two joined tiles form one. */
const wireSprite = spriteCache((mask: number, wire: Wire) =>
  tileSprite((c) => {
    const { line, core, lamp } = WIRES[wire];
    const glows = wire === 'lit' || wire === 'solved';
    c.lineCap = 'round';
    c.beginPath();
    for (const side of SIDES.filter((each) => mask & each)) {
      const [dx, dy] = SIDE_STEPS[side];
      c.moveTo(0, 0);
      c.lineTo(dx, dy);
    }
    if (glows) for (const width of [0.42, 0.33, 0.25]) outline(c, withAlpha(line, 0.12), width);
    outline(c, line, 0.17);
    outline(c, core, 0.055);
    if (degree(mask) !== 1) return;
    if (glows) disc(c, 0, 0, 0.42, radial(c, [0, 0], 0.42, [0.4, withAlpha(line, 0.67)], [1, withAlpha(line, 0)]));
    disc(c, 0, 0, 0.17, lamp);
    outline(c, line, 0.08);
  }),
);

const BOLT = 'M.04 -.17L-.1 .025H-.01L-.04 .17L.1 -.03H.01Z';

const sourceSprite = spriteCache(() =>
  tileSprite((c) => {
    disc(c, 0, 0, 0.5, radial(c, [0, 0], 0.5, [0.45, withAlpha(GOLD, 0.6)], [1, withAlpha(GOLD, 0)]));
    disc(c, 0, 0, 0.26, linear(c, [0, -0.26], [0, 0.26], '#FFF0A8', '#FFB91F'));
    outline(c, '#FFF8DC', 0.025);
    c.fillStyle = '#5A3200';
    c.fill(new Path2D(BOLT));
  }),
);

/** A padlock in the tile's top right corner. */
const lockSprite = spriteCache(() =>
  tileSprite((c) => {
    c.translate(0.29, -0.28);
    E.rr(-0.055, -0.11, 0.11, 0.18, 0.055);
    outline(c, '#E6ECFA', 0.035);
    plate(c, -0.095, -0.02, 0.19, 0.14, 0.03, GOLD);
  }),
);
