/*
 * Paints the board and marks into sprites once per layout, then draws each frame from those and
 * the state of the round. `layout` has to run before `draw`, because it sets `view`, `board` and
 * `marks`, and `paintMark` takes its sizes from `view`. Nothing here changes the round: animations
 * are computed from the times stored in it. Functions that lower `globalAlpha` set it back to 1
 * for whatever is drawn next.
 */
import type { Seat } from '../../base/terms.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Sprite } from '../../engine/sprite.ts';
import { type Ctx, disc, line, linear, outline, plate } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { mayMove } from '../../kits/turn/board.ts';
import { drawCursor, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import about from './about.ts';
import { nameOf, type Round, status } from './round.ts';
import { TTT_MAX, tttLine } from './rules.ts';

// Lays out and draws the tic-tac-toe board.

/** Seconds for a mark to be drawn, for the oldest mark to fade, and for the winning line. */
const DRAWING = 0.22;
const FADING = 0.35;
const STROKE = 0.35;

export const COLOR = ['#43D9FF', '#FF7DBB'] as const;
/**
 * Gradient colours of a mark's face from top to bottom, by seat; `SHADE` colours the copy beneath
 * it.
 */
const INK = [
  ['#A6F0FF', '#43D9FF', '#1BA6E6'],
  ['#FFC4E0', '#FF7DBB', '#EA4A97'],
] as const;
const SHADE = ['#0C5F8C', '#8F2260'] as const;
const FRAME = 12;

export let view: Grid;
let board: Sprite;
let marks: readonly Sprite[];

export function layout(): void {
  view = fitGrid(3, 3, { margin: 24, above: 68, below: 84, maxCell: 133 });
  const { w, h, cell } = view;
  // The 6 extra pixels hold the dark slab that is painted 6 lower than the others.
  board = E.sprite(w + 2 * FRAME, h + 2 * FRAME + 6, (c) => paintBoard(c, cell));
  marks = ([0, 1] as const).map((seat) =>
    E.sprite(cell, cell, (c) => {
      // `paintMark` draws around the origin, so the origin moves to the middle of the sprite.
      c.translate(cell / 2, cell / 2);
      paintMark(c, seat, 1);
    }),
  );
}

/** A slab with nine wells, lit from above. */
function paintBoard(c: Ctx, cell: number): void {
  const side = 3 * cell + 2 * FRAME;
  const slab = (x: number, y: number, size: number, radius: number, ...colors: string[]) =>
    plate(c, x, y, size, size, radius, linear(c, [0, y], [0, y + size], ...colors));
  slab(0, 6, side, 30, '#0A1230');
  slab(0, 0, side, 30, '#4A6BC8', '#2A418F');
  slab(1.5, 1.5, side - 3, 28.5, '#263A80', '#1B2A62');
  for (let i = 0; i < 9; i++) {
    // Cell 5, for example, is column 2 of row 1. The inset of 4 on each side leaves a gap of 8
    // between wells for the grid lines.
    const [x, y] = [FRAME + (i % 3) * cell + 4, FRAME + Math.floor(i / 3) * cell + 4];
    slab(x, y + 1.5, cell - 8, 20, '#3D58AC');
    slab(x, y, cell - 8, 20, '#0B1232', '#142052');
  }
  paintGrid(c, cell);
}

/** Glowing lines between the wells. */
function paintGrid(c: Ctx, cell: number): void {
  const [from, to] = [FRAME + 8, FRAME + 3 * cell - 8];
  c.lineCap = 'round';
  c.beginPath();
  for (const seam of [FRAME + cell, FRAME + 2 * cell]) {
    c.moveTo(seam, from);
    c.lineTo(seam, to);
    c.moveTo(from, seam);
    c.lineTo(to, seam);
  }
  // The same path is stroked from wide and faint to narrow and solid; the bright core has to come
  // last to stay on top.
  outline(c, '#6FA0FF1C', 16);
  outline(c, '#6FA0FF48', 8);
  outline(c, '#8FB2FF', 2);
}

export function draw(c: Ctx, round: Round): void {
  board.draw(view.x - FRAME, view.y - FRAME);
  drawMarks(c, round);
  drawStroke(c, round);
  drawCursor(c, round, view, 20);
  for (const seat of [0, 1] as const) drawSide(c, round, seat);
  const below = view.y + view.h + FRAME;
  const { over, turn, q } = round.pos;
  drawStatus(round, status(round), below + 34, over ? '#fff' : COLOR[turn]);
  if (!mayMove(round) || q[turn].length < TTT_MAX) return;
  E.text('깜빡이는 표시는 이번에 두면 사라져요', E.W / 2, below + 60, 13.5, '#B4B8D6', 600);
}

function drawMarks(c: Ctx, round: Round): void {
  const { gone, placedAt } = round;
  const { q, over, turn } = round.pos;
  // After a draw there is no winner, and the side to move is looked up instead; if that gives no
  // line, no mark is dimmed.
  const cells = over && tttLine(q[over.winner ?? turn]);
  for (const seat of [0, 1] as const) {
    for (const [age, cell] of q[seat].entries()) {
      const leaves = !over && seat === turn && age === 0 && q[seat].length === TTT_MAX;
      // The mark about to vanish pulses between 0.3 and 0.8 opacity. Once a line has won, the
      // marks outside it are dimmed to 0.3.
      c.globalAlpha = leaves ? 0.55 + 0.25 * Math.cos(2 * Math.PI * E.clock) : cells && !cells.includes(cell) ? 0.3 : 1;
      mark(c, seat, cell, ease.outCubic(E.progress(placedAt[cell], DRAWING)), shakeOf(round, cell));
    }
  }
  // This mark has already left `q`, so the loop above cannot draw it.
  if (gone) {
    c.globalAlpha = 1 - E.progress(gone.at, FADING);
    if (c.globalAlpha) mark(c, gone.seat, gone.cell, 1, 0);
  }
  c.globalAlpha = 1;
}

function mark(c: Ctx, seat: Seat, cell: number, way: number, aside: number): void {
  const [x, y] = middle(view, cell);
  // A complete mark comes from its sprite; only one still being drawn is traced anew in each
  // frame.
  if (way === 1) return void marks[seat].drawCentered(x + aside, y);
  c.save();
  c.translate(x, y);
  paintMark(c, seat, way);
  c.restore();
}

function paintMark(c: Ctx, seat: Seat, way: number): void {
  const r = 0.26 * view.cell;
  const depth = 0.035 * view.cell;
  const face = linear(c, [0, -1.3 * r], [0, 1.3 * r], ...INK[seat]);
  c.lineCap = 'round';
  c.lineWidth = 0.15 * view.cell;
  // The shade is stroked first and slightly lower, so the face covers all but its lower edge.
  for (const [y, ink] of [
    [depth, SHADE[seat]],
    [0, face],
  ] as const) {
    c.strokeStyle = ink;
    trace(c, seat, y, r, way);
    c.stroke();
  }
}

/** Traces the first `way` (0 to 1) of a mark: the cross stroke by stroke, the ring from its top. */
function trace(c: Ctx, seat: Seat, y: number, r: number, way: number): void {
  c.beginPath();
  if (seat === 1) {
    // Starts at the top and runs clockwise: half way it has reached the bottom (0.5π), and at 1 it
    // ends at 1.5π, a full circle.
    c.arc(0, y, r, -Math.PI / 2, (2 * way - 0.5) * Math.PI);
    return;
  }
  // Each stroke takes half of the time. At 0.25 the first is half drawn and `two` is still
  // negative; at 0.75 the first is complete and the second half drawn.
  const [one, two] = [2 * r * Math.min(1, 2 * way), 2 * r * (2 * way - 1)];
  c.moveTo(-r, y - r);
  c.lineTo(one - r, y + one - r);
  if (two <= 0) return;
  c.moveTo(r, y - r);
  c.lineTo(r - two, y + two - r);
}

/** Draws the winning line, starting when the last mark is complete. */
function drawStroke(c: Ctx, { pos, placedAt }: Round): void {
  const { over, q, last } = pos;
  const winner = over?.winner ?? null;
  const cells = winner !== null && tttLine(q[winner]);
  const way = ease.outCubic(E.progress(placedAt[last] + DRAWING, STROKE));
  if (!cells || !way) return;
  const color = COLOR[winner];
  for (const cell of cells) E.glow(...middle(view, cell), 0.75 * view.cell, color, 0.35 * way);
  // Takes the first and third cells as the ends, so `tttLine` must list the cells in order along
  // the line.
  const [[x0, y0], [x1, y1]] = [middle(view, cells[0]), middle(view, cells[2])];
  const from = -0.16; // a little beyond the outer marks
  // Runs from -0.16 to 1.16, so the line ends as far beyond the last mark as it began before the
  // first; half way it is at 0.5, the middle cell.
  const to = lerp(from, 1 - from, way);
  const [start, end] = [from, to].map((t) => [lerp(x0, x1, t), lerp(y0, y1, t)] as const);
  c.lineCap = 'round';
  line(c, start, end, color, 10);
  line(c, start, end, '#FFFFFF', 4);
}

/** A player's name and sign, and a dot for each mark that the player has on the board. */
function drawSide(c: Ctx, round: Round, seat: Seat): void {
  const { turn, over, q } = round.pos;
  const x = E.W / 2 + (seat ? 1 : -1) * 0.82 * view.cell;
  const y = view.y - FRAME - 40;
  c.globalAlpha = over || seat === turn ? 1 : 0.55;
  E.text(
    `${nameOf(round, seat)} · ${about.seatNames[seat]}`,
    x,
    y,
    15,
    '#fff',
    800,
    'center',
    'middle',
    1.5 * view.cell,
  );
  for (let i = 0; i < TTT_MAX; i++) {
    c.globalAlpha = i < q[seat].length ? 1 : 0.2;
    // The offsets -16, 0 and 16 centre three dots under the name; another `TTT_MAX` would put them
    // off centre.
    disc(c, x + 16 * (i - 1), y + 20, 4.5, COLOR[seat]);
  }
  c.globalAlpha = 1;
}
