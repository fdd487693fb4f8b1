import type { Point } from '../../base/geometry.ts';
import { ease, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawButtons } from '../../kits/buttons.ts';
import { type Ctx, linear, outline, polygon, ring } from '../../kits/draw.ts';
import { hasTurn } from '../../kits/turn/board.ts';
import { drawFocus, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { drawLandingStone, drawStone, LANDING_SEC, type Shades, slab, stonePainter } from '../../kits/turn/stones.ts';
import { BLUE, RED } from './core.ts';
import { CORNER, center, fitBoard, hexagon, MARGIN, place, rhombus, view } from './layout.ts';
import { maySwap, type Round, status } from './round.ts';

const MAPLE: Shades = ['#F3DCAC', '#DDB878'];
const STONES: Readonly<Record<number, Shades>> = { [RED]: ['#FF7A70', '#B0141F'], [BLUE]: ['#7C9BFF', '#1D2FB0'] };
/** By seat: the paint of its edges, and its colour on the dark ground. */
const EDGE_PAINT = ['#D5303AEB', '#3350D8EB'] as const;
export const TINTS = ['#FF9A9A', '#A3B2FF'] as const;
/** Rows and columns from the outer cells' centres to where the paint of the edges ends. */
const PAINTED = 0.92;
/** Seconds in which the winning chain is traced. */
const CHAIN_SEC = 0.55;
const BUTTON = { w: 136, h: 48 };

let drawBoard: () => void;

const stoneRadius = (): number => 0.74 * view.R;

export function layout({ pos, swapBtn }: Round): void {
  fitBoard(pos.st.n);
  const corners = rhombus(MARGIN);
  const [[left, top], , [right, bottom]] = corners;
  const face = { x: left, y: top, w: right - left, h: bottom - top };
  const trace = (c: Ctx) => traceRounded(c, corners, CORNER * view.R);
  drawBoard = slab(face, { board: MAPLE, trace }, (c) => {
    paintEdges(c);
    paintCells(c);
  });
  // In the corner that the rhombus leaves free.
  patch(swapBtn, { ...BUTTON, x: Math.max(8, Math.min(left, E.W / 2 - 150)), y: view.bottom - BUTTON.h + 6 });
}

/** Sets the path of a polygon with rounded corners. */
function traceRounded(c: Ctx, corners: readonly Point[], radius: number): void {
  const [[x0, y0], [x1, y1]] = [corners[0], corners[corners.length - 1]];
  c.beginPath();
  c.moveTo((x0 + x1) / 2, (y0 + y1) / 2);
  for (const [i, corner] of corners.entries()) c.arcTo(...corner, ...corners[(i + 1) % corners.length], radius);
  c.closePath();
}

const allCells = (): number[] => [...Array(view.n ** 2).keys()];

/** Paints each side of the rhombus in its owner's colour, up to the cells. */
function paintEdges(c: Ctx): void {
  const corners = rhombus(PAINTED);
  const middle = place((view.n - 1) / 2, (view.n - 1) / 2);
  c.save();
  traceRounded(c, corners, (CORNER - 0.27) * view.R);
  for (const cell of allCells()) {
    const [first, ...rest] = hexagon(cell);
    c.moveTo(...first);
    for (const corner of rest) c.lineTo(...corner);
  }
  c.clip('evenodd');
  for (const [i, corner] of corners.entries()) polygon(c, [middle, corner, corners[(i + 1) % 4]], EDGE_PAINT[i % 2]);
  c.restore();
}

/** Each cell is a shallow recess: its upper walls lie in shadow, its lower ones in the light. */
function paintCells(c: Ctx): void {
  const { R } = view;
  c.lineJoin = 'round';
  for (const cell of allCells()) {
    const [x, y] = center(cell);
    const slope = (...colors: string[]) => linear(c, [x - R / 2, y - R], [x + R / 2, y + R], ...colors);
    polygon(c, hexagon(cell, 0.92 * R), slope('#7A440E29', '#7A440E05'));
    outline(c, slope('#5A300A59', '#FFFFFF14', '#FFFFFFB3'), 0.09 * R);
  }
  for (const cell of allCells()) {
    polygon(c, hexagon(cell), '#00000000');
    outline(c, '#7B5426', Math.max(1, 0.05 * R));
  }
}

export function draw(c: Ctx, round: Round): void {
  const { pos, pick, swapBtn } = round;
  drawBoard();
  if (pick >= 0 && hasTurn(round)) {
    polygon(c, hexagon(pick), '#FFFFFF8C');
    outline(c, '#FFFFFF', 2);
    drawStone(c, center(pick), 0.9 * stoneRadius(), STONES[pos.st.turn], { alpha: 0.55 });
  }
  const chain = tracedChain(round);
  drawChainGlow(c, round, chain);
  drawStones(c, round);
  drawChain(c, chain);
  drawStatus(round, status(round), view.bottom + 31, TINTS[pos.turn]);
  if (maySwap(round)) drawButtons(c, [swapBtn]);
  if (round.onButton) drawFocus(c, swapBtn);
  else if (round.cursor >= 0 && !pos.over) drawCursor(c, round.cursor);
}

/** White with a dark edge, which shows on pale wood and on stones alike. */
function drawCursor(c: Ctx, cell: number): void {
  polygon(c, hexagon(cell), '#00000000');
  outline(c, '#3A1E04', 5);
  outline(c, '#FFFFFF', 2.5);
}

function drawStones(c: Ctx, round: Round): void {
  const { b, last, win } = round.pos.st;
  const r = stoneRadius();
  const [red, blue] = [stonePainter(r, STONES[RED]), stonePainter(r, STONES[BLUE])];
  const shaken = (cell: number) => [center(cell)[0] + shakeOf(round, cell), center(cell)[1]] as const;
  b.forEach((color, cell) => {
    if (color && cell !== last) (color === RED ? red : blue)(...shaken(cell));
  });
  if (last < 0) return;
  drawLandingStone(c, shaken(last), r, STONES[b[last]], round.movedAt);
  if (!win && E.progress(round.movedAt, LANDING_SEC) > 0.6)
    ring(c, ...shaken(last), 0.3 * view.R, '#fff', 0.12 * view.R);
}

/** The part of the winning chain that has been traced so far. */
function tracedChain({ pos, movedAt }: Round): readonly number[] {
  const path = pos.st.win?.path ?? [];
  return path.slice(0, Math.ceil(path.length * ease.outCubic(E.progress(movedAt + LANDING_SEC, CHAIN_SEC))));
}

function drawChainGlow(c: Ctx, { pos }: Round, chain: readonly number[]): void {
  const pulse = 0.5 + 0.5 * Math.sin(7 * E.clock);
  for (const cell of chain) E.glow(...center(cell), 1.6 * view.R, '#FFFFFF', lerp(0.08, 0.35, pulse));
  for (const cell of chain) {
    polygon(c, hexagon(cell), '#FFFFFFCC');
    outline(c, EDGE_PAINT[pos.turn], 1.5);
  }
}

function drawChain(c: Ctx, chain: readonly number[]): void {
  if (!chain.length) return;
  c.beginPath();
  for (const cell of chain) c.lineTo(...center(cell));
  c.lineCap = c.lineJoin = 'round';
  outline(c, '#FFFFFF4D', 0.5 * view.R);
  outline(c, '#FFFFFF', 0.2 * view.R);
}
