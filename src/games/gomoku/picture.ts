/*
 * Lays out and paints the gomoku screen on a canvas. `layout` must run first: it sets the shared
 * `view` grid, the board painter and the button positions that the rest reads. `draw` then paints
 * a frame from the round's state, from the board up through stones, offered points and previews to
 * the marks of the last move or the winning line, with the status text, buttons or players below.
 * Nothing here changes the game; animations are worked out from the clock and the time at which
 * each stone appeared.
 */
import type { Point } from '../../base/geometry.ts';
import { ease, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawButtons } from '../../kits/buttons.ts';
import { type Ctx, disc, line, outline, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { hasTurn } from '../../kits/turn/board.ts';
import { drawCursor, drawFocus, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { otherSeat } from '../../kits/turn/rules.ts';
import {
  BOWL_RADIUS,
  drawBowl,
  drawCrosshair,
  drawLandingStone,
  drawStone,
  LANDING_SEC,
  linedBoard,
  stonePainter,
} from '../../kits/turn/stones.ts';
import { BLACK, CENTRE, cellOf, GM_N, WHITE } from './renju.ts';
import { buttons, focusedButton, guide, isMine, nameOf, type Round } from './round.ts';
import { gmOpenOk, nextColor } from './rules.ts';

const MAX_SIDE = 560;
const STARS = [CENTRE, cellOf([3, 3]), cellOf([3, 11]), cellOf([11, 3]), cellOf([11, 11])];
const BUTTON_HEIGHT = 48;
/** Seconds in which the winning line is drawn. */
const STROKE_SEC = 0.35;
export const GOLD = '#FFD05A';
const RED = '#E22834';
const WARM = '#FFE2A8';

/**
 * Unset until `layout` runs and replaced each time it does, so read it when it is needed instead
 * of keeping a copy.
 */
export let view: Grid;
let drawBoard: () => void;

const stoneRadius = (): number => 0.47 * view.cell;
const shadesOf = ({ skin }: Round, color: number) => (color === BLACK ? skin.black : skin.white);

export function layout({ skin, btns: [swap, keep, offer] }: Round): void {
  // The space below holds the status line at 38 and the button row from 64 to 112, which fits in
  // the 128 reserved.
  view = fitGrid(GM_N, GM_N, { margin: 7, above: 12, below: 128, maxCell: Math.floor(MAX_SIDE / GM_N) });
  drawBoard = linedBoard(view, skin, STARS, { rim: 4 });
  const row = { y: view.y + view.h + 64, h: BUTTON_HEIGHT };
  // Two buttons with a gap of 12 between them and at least 12 at either side. At a width of 320
  // each is 142 wide; from 336 on they stay at 150.
  const w = Math.min(150, (E.W - 36) / 2);
  patch(swap, { ...row, x: E.W / 2 - 6 - w, w });
  patch(keep, { ...row, x: E.W / 2 + 6, w });
  patch(offer, { ...row, x: E.W / 2 - 90, w: 180 });
}

export function draw(c: Ctx, round: Round): void {
  const acting = hasTurn(round);
  drawBoard();
  if (acting && round.pos.phase === 'open') drawOpeningCells(c, round);
  if (acting && round.pre >= 0) drawCrosshair(c, view, round.pre);
  drawStones(c, round);
  drawOffer(c, round);
  if (acting) drawAim(c, round);
  if (round.pos.over) drawFive(c, round);
  else drawLastMove(c, round);
  drawStatus(round, guide(round), view.y + view.h + 38, acting ? WARM : '#fff');
  const shown = buttons(round);
  // Buttons and players share the same strip under the board, so only one of them is drawn.
  if (shown.length) drawButtons(c, shown);
  else drawPlayers(c, round);
  // Undefined as well when the focus is on a button that no longer shows, and then the board
  // cursor is drawn.
  const focused = focusedButton(round);
  if (focused) drawFocus(c, focused);
  else drawCursor(c, round, view, view.cell / 2);
}

function drawOpeningCells(c: Ctx, { pos: { b, stones } }: Round): void {
  // The discs pulse between 0.195 and 0.245 of a cell.
  const r = (0.22 + 0.025 * Math.sin(5 * E.clock)) * view.cell;
  for (const cell of b.keys()) {
    // The number of stones so far is also the index of the next opening stone, so the lit cells
    // are the ones that the rules accept.
    if (!gmOpenOk(b, stones, cell)) continue;
    disc(c, ...middle(view, cell), r, '#FFE680D9');
    outline(c, '#7A4A08B3', 1.2);
  }
}

function drawStones(c: Ctx, round: Round): void {
  const { pos, skin, placedAt } = round;
  const r = stoneRadius();
  const [black, white] = [stonePainter(r, skin.black, skin.glow), stonePainter(r, skin.white, skin.glow)];
  pos.b.forEach((color, cell) => {
    // The last stone is left for the end, so that it lands on top of its neighbours. The others
    // may still be growing if they appeared shortly before it.
    if (!color || cell === pos.last) return;
    const grown = lerp(0.6, 1, E.progress(placedAt[cell] ?? 0, LANDING_SEC));
    (color === BLACK ? black : white)(...middle(view, cell), grown);
  });
  if (pos.last < 0) return;
  drawLandingStone(c, middle(view, pos.last), r, shadesOf(round, pos.b[pos.last]), placedAt[pos.last] ?? 0, skin.glow);
}

function drawLastMove(c: Ctx, { pos: { last }, placedAt }: Round): void {
  // The dot waits until the landing is 60% through, so that it does not show before its stone is
  // nearly down.
  if (last < 0 || E.progress(placedAt[last] ?? 0, LANDING_SEC) < 0.6) return;
  disc(c, ...middle(view, last), 0.15 * view.cell, RED);
  outline(c, '#FFFFFFCC', 1);
}

/** The fifth-move points, offered or being chosen. */
function drawOffer(c: Ctx, { pos, sel, skin }: Round): void {
  // During "pick" the offered pair is shown, otherwise the points chosen so far. The numbers
  // follow the order in the list.
  for (const [i, cell] of (pos.five ?? sel).entries()) {
    const [x, y] = middle(view, cell);
    drawStone(c, [x, y], stoneRadius(), skin.black, { alpha: 0.7 });
    ring(c, x, y, stoneRadius(), GOLD, 1.5);
    E.text(String(i + 1), x, y + 0.5, 0.6 * view.cell, GOLD, 900);
  }
}

/** The forbidden points and the previewed stone. */
function drawAim(c: Ctx, round: Round): void {
  const { ban, pre, pos } = round;
  const arm = 0.2 * view.cell;
  c.lineCap = 'round';
  for (const cell of ban) {
    const [x, y] = middle(view, cell);
    const aside = x + shakeOf(round, cell);
    for (const slope of [1, -1]) line(c, [aside - arm, y - slope * arm], [aside + arm, y + slope * arm], RED, 2.5);
  }
  // The colour follows the stone count, not the seat: in "pick" white chooses, but with 4 stones
  // down the preview is black.
  if (pre >= 0) drawStone(c, middle(view, pre), stoneRadius(), shadesOf(round, nextColor(pos)), { alpha: 0.6 });
}

/** A line runs through the winning stones, and each lights up as it is reached. */
function drawFive(c: Ctx, round: Round): void {
  const { over, last } = round.pos;
  // The line starts once the last stone has landed. Until then `way` is 0 and nothing is drawn.
  const since = (round.placedAt[last] ?? 0) + LANDING_SEC;
  const way = ease.outCubic(E.progress(since, STROKE_SEC));
  if (!over?.cells || over.winner === null || !way) return;
  const color = isMine(round, over.winner) ? GOLD : '#FF4A55';
  const pulse = 0.5 + 0.5 * Math.sin(8 * (E.clock - since));
  // The run comes with the last placed stone first, for example x = 5, 6, 7, 8, 4, 3. Sorting by
  // cell number puts it in order from end to end in all four directions, so the first and last
  // centres are the ends of the line.
  const cells = over.cells.map(cellOf).sort((a, b) => a - b);
  const centres = cells.map((cell) => middle(view, cell));
  // `slice` drops the fraction, so a stone lights up when the tip reaches it. With five stones and
  // `way` at 0.5 the end is 3, and the tip is on the third stone.
  for (const [x, y] of centres.slice(0, 1 + way * (cells.length - 1))) {
    E.glow(x, y, 1.1 * view.cell, color, 0.08 + 0.17 * pulse);
    ring(c, x, y, stoneRadius() + pulse, '#3A1E04B3', 4.5);
    outline(c, color, 2.5);
  }
  const [from, to] = [centres[0], centres[cells.length - 1]];
  const tip: Point = [lerp(from[0], to[0], way), lerp(from[1], to[1], way)];
  c.lineCap = 'round';
  line(c, from, tip, '#3A1E04B3', 5.5);
  outline(c, color, 3.5);
}

/** Each colour's bowl and who plays it. The bowl of the next stone is lit, or the winner's. */
function drawPlayers(c: Ctx, round: Round): void {
  const { pos, btns } = round;
  const y = btns[0].y + BUTTON_HEIGHT / 2 + 2;
  const reach = Math.min(E.W / 2 - 20, 170) - BOWL_RADIUS;
  for (const color of [BLACK, WHITE] as const) {
    // Black's bowl is on the left and white's on the right whichever seat plays them, so a swap
    // moves the names and not the bowls.
    const [seat, outward] = color === BLACK ? [pos.black, -1] : [otherSeat(pos.black), 1];
    // In a draw the winner is null, which matches no seat, so neither bowl is lit.
    const lit = pos.over ? pos.over.winner === seat : nextColor(pos) === color;
    const x = E.W / 2 + outward * reach;
    drawBowl(c, [x, y], shadesOf(round, color), lit);
    if (pos.phase === 'open' || pos.phase === 'swap') continue; // the colours are nobody's yet
    const [ink, align] = [lit ? '#fff' : '#C9BCA4', color === BLACK ? 'left' : 'right'] as const;
    const gap = BOWL_RADIUS + 12;
    E.text(nameOf(round, seat), x - outward * gap, y, 15, ink, 800, align, 'middle', reach - gap - 6);
  }
}
