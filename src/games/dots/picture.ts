import type { Point } from '../../base/geometry.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, headshake, line, linear, outline, plate, radial } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { drawPanels, TURN_MARK } from '../../kits/party/seats.ts';
import { hasTurn } from '../../kits/party/table.ts';
import { SLAB_DEPTH, slab } from '../../kits/turn/stones.ts';
import { boxCount, col, type Round, SIDES, status } from './round.ts';
import { type DotsState, horizontals } from './rules.ts';

// Lays out and draws the board of dots, and finds the line under a press. The grid's squares are the boxes.

const LINE_SECONDS = 0.16;
const FILL_SECONDS = 0.3;
/** Pixels: the height of the seats' panels, and the board's border around the outer dots. */
const PANEL = 56;
const RIM = 17;
const SLATE = ['#1C2C68', '#101A48'] as const;
/** In cells: how far a line's touch area reaches, and the stretch on each side of its middle that counts as the middle. */
const REACH = 0.38;
const CORE = 0.3;
/** An offset across a line counts this much more than one along it. */
const ACROSS_WEIGHT = 1.6;

export let view: Grid;
let drawBoard: () => void;

export function layout({ g }: Round): void {
  view = fitGrid(g.B, g.B, { margin: 24, above: PANEL + RIM + 14, below: RIM + SLAB_DEPTH + 40, maxCell: 92 });
  const { x, y, w, h } = view;
  const face = { x: x - RIM, y: y - RIM, w: w + 2 * RIM, h: h + 2 * RIM };
  drawBoard = slab(face, { board: SLATE, grain: false }, (c) => {
    plate(c, face.x + 2, face.y + 2, face.w - 4, face.h - 4, 7, linear(c, [x, y], [x + w, y + h], ...SLATE));
    c.setLineDash([3, 5]);
    for (const l of g.ln.keys()) line(c, ...ends(l), '#FFFFFF2E', 2);
  });
}

/** A line's two dots: the left or upper one first. */
export function ends(l: number): [Point, Point] {
  const { x, y, cell, columns } = view;
  const dot = (column: number, row: number): Point => [x + column * cell, y + row * cell];
  const isVertical = l >= horizontals(columns);
  const [index, perRow] = isVertical ? [l - horizontals(columns), columns + 1] : [l, columns];
  const [column, row] = [index % perRow, Math.floor(index / perRow)];
  return [dot(column, row), isVertical ? dot(column, row + 1) : dot(column + 1, row)];
}

/** The free line nearest to a point; -1 if none is within reach. */
export function lineAt({ ln }: DotsState, x: number, y: number): number {
  let [nearest, least] = [-1, REACH * view.cell];
  for (const [l, seat] of ln.entries()) {
    const [[x0, y0], [x1, y1]] = ends(l);
    const [dx, dy] = [Math.abs(x - (x0 + x1) / 2), Math.abs(y - (y0 + y1) / 2)];
    const [along, across] = y0 === y1 ? [dx, dy] : [dy, dx];
    const distance = Math.hypot(Math.max(0, along - CORE * view.cell), ACROSS_WEIGHT * across);
    if (seat < 0 && distance < least) [nearest, least] = [l, distance];
  }
  return nearest;
}

const boxSprite = spriteCache((color: string) =>
  E.sprite(0.8 * view.cell, 0.8 * view.cell, (c, size) => {
    plate(c, 1, 1, size - 2, size - 2, 0.16 * size, linear(c, [0, 0], [size, size], `${color}B3`, `${color}66`));
    outline(c, linear(c, [0, 0], [0, size], '#FFFFFF59', [0.4, '#FFFFFF0D'], '#FFFFFF00'), 1.5);
  }),
);

/** All the dots, as pegs that stand above the lines. */
const dotsSprite = spriteCache(() =>
  E.sprite(view.w + 2 * RIM, view.h + 2 * RIM, (c) => {
    const r = Math.max(4, 0.07 * view.cell) + 1;
    for (let y = RIM; y <= RIM + view.h; y += view.cell) {
      for (let x = RIM; x <= RIM + view.w; x += view.cell) {
        disc(c, x, y + 1.5, r + 1, '#04081C99');
        disc(c, x, y, r, radial(c, [x - 0.3 * r, y - 0.4 * r], 1.5 * r, [0.3, '#FFFFFF'], '#A9B6E0'));
      }
    }
  }),
);

export function draw(c: Ctx, round: Round): void {
  const { g, over, refusedAt } = round;
  drawBoard();
  drawSeats(c, round);
  drawBoxes(c, round);
  drawLines(c, round);
  dotsSprite().draw(view.x - RIM, view.y - RIM);
  if (round.cursor >= 0 && !g.over) drawCursor(c, round.cursor);
  const color = over || hasTurn(round) ? '#fff' : '#B4B8D6';
  const y = view.y + view.h + RIM + SLAB_DEPTH + 22;
  E.text(status(round), E.W / 2 + headshake(refusedAt), y, g.over ? 18 : 16, color, 800, 'center', 'middle', E.W - 24);
}

function drawCursor(c: Ctx, l: number): void {
  const [[x0, y0], [x1, y1]] = ends(l);
  const r = 0.17 * view.cell;
  E.rr(x0 - r, y0 - r, x1 - x0 + 2 * r, y1 - y0 + 2 * r, r);
  outline(c, '#fff', 2.5);
}

/** The panels stand right above the board, and are as wide as it is where that leaves room for the names. */
function drawSeats(c: Ctx, round: Round): void {
  const w = Math.min(E.W - 14, Math.max(view.w + 2 * RIM, 360));
  drawPanels(c, round, {
    box: { x: (E.W - w) / 2, y: view.y - RIM - 10 - PANEL, w, h: PANEL },
    colors: SIDES,
    letters: 7,
    turnMark: TURN_MARK,
    score: (side, x, y) => E.text(boxCount(round.g.sc[side]), x, y, 16, '#fff', 900),
  });
}

/** Once the game is over, the boxes of the sides that lost fade. */
function drawBoxes(c: Ctx, { g, drawnAt, filledAt }: Round): void {
  const fade = E.progress((drawnAt.get(g.last) ?? -1) + FILL_SECONDS, FILL_SECONDS);
  for (const [box, side] of g.box.entries()) {
    if (side < 0) continue;
    c.globalAlpha = g.over && !g.over.sides.includes(side) ? 1 - 0.6 * fade : 1;
    boxSprite(SIDES[side]).drawCentered(
      ...middle(view, box),
      ease.outBack(E.progress(filledAt.get(box) ?? -1, FILL_SECONDS)),
    );
  }
  c.globalAlpha = 1;
}

function drawLines(c: Ctx, round: Round): void {
  const { g, hover, waiting } = round;
  const width = Math.max(4, 0.085 * view.cell);
  c.lineCap = 'round';
  if (g.ln[hover] === -1 && (waiting || E.pointer.down)) line(c, ...ends(hover), '#FFFFFF73', 0.8 * width);
  for (const [l, seat] of g.ln.entries()) {
    if (seat < 0) continue;
    const [[x0, y0], [x1, y1]] = ends(l);
    const half = ease.outCubic(E.progress(round.drawnAt.get(l) ?? -1, LINE_SECONDS)) / 2;
    const [from, to] = [0.5 - half, 0.5 + half].map((t): Point => [lerp(x0, x1, t), lerp(y0, y1, t)]);
    const color = col(g, seat);
    if (l !== g.last) line(c, from, to, color, width);
    else {
      line(c, from, to, `${color}40`, 3 * width);
      line(c, from, to, color, 1.5 * width);
      line(c, from, to, '#FFFFFFB3', 0.4 * width);
    }
  }
}
