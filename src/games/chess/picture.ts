import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Sprite, spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, linear, plate, radial, ring } from '../../kits/draw.ts';
import { fillSquare, fitGrid, type Grid, middle, squareAt } from '../../kits/grid.ts';
import { drawCursor, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { type ChessMove, inCheck, kingSq, rookTrip } from './core.ts';
import { paintPiece } from './pieces.ts';
import { MOVE_SECONDS, type Round } from './round.ts';

// Lays out and draws the chess board.

const LIGHT = '#E6D0AB';
const DARK = '#A47449';
const TARGET = '#06402FD9';
const FRAME = 5;
const TILE_GAP = 8;
const NAMES = ['', '폰', '나이트', '비숍', '룩', '퀸', '킹'];

export let view: Grid;
let board: Sprite;
let danger: Sprite;
const pieceSprite = spriteCache((piece: number) =>
  E.sprite(view.cell, view.cell, (c, cell) => paintPiece(c, piece, cell)),
);

export function layout({ own }: Round): void {
  view = fitGrid(8, 8, { margin: 8, above: 56, below: 64, maxCell: 70, flip: own === 1 });
  const { w, h, cell } = view;
  board = E.sprite(w + 2 * FRAME, h + 2 * FRAME, paintBoard);
  danger = E.sprite(cell, cell, (c) => {
    c.fillStyle = radial(c, [cell / 2, cell / 2], 0.72 * cell, [0.2, '#F0162B'], [1, '#F0162B33']);
    c.fillRect(0, 0, cell, cell);
  });
}

function paintBoard(c: Ctx, w: number, h: number): void {
  const { cell, flip, w: side } = view;
  plate(c, 0, 0, w, h, FRAME + 2, '#6B4A30');
  plate(c, 1.5, 1.5, w - 3, h - 3, FRAME + 0.5, '#2E1D12');
  c.translate(FRAME, FRAME);
  c.textBaseline = 'alphabetic';
  c.font = `700 ${Math.max(9, 0.2 * cell)}px sans-serif`;
  for (let at = 0; at < 64; at++) {
    const [column, row] = [at % 8, at >> 3];
    const [ground, ink] = (column + row) % 2 ? [DARK, LIGHT] : [LIGHT, DARK];
    c.fillStyle = ground;
    c.fillRect(column * cell, row * cell, cell, cell);
    c.fillStyle = ink;
    c.textAlign = 'left';
    if (column === 0) c.fillText(String(flip ? row + 1 : 8 - row), 2.5, row * cell + 0.22 * cell);
    c.textAlign = 'right';
    if (row === 7) c.fillText('abcdefgh'[flip ? 7 - column : column], (column + 1) * cell - 2.5, side - 3.5);
  }
  c.fillStyle = linear(c, [0, 0], [side, side], '#FFFFFF1F', '#FFFFFF00', '#2A12001F');
  c.fillRect(0, 0, side, side);
}

export function draw(c: Ctx, round: Round): void {
  board.draw(view.x - FRAME, view.y - FRAME);
  drawMarks(c, round);
  drawPieces(c, round);
  drawTargets(c, round);
  if (!round.promo.length) drawCursor(c, round, view);
  drawTaken(c, round);
  drawStatus(round, status(round), view.y + board.h + 46, round.thinking ? '#B4B8D6' : '#fff');
  if (round.promo.length) drawPromo(c, round);
}

function status({ pos, msg, own }: Round): string {
  return pos.over ? msg : turnLine(pos.turn, own, about.seatNames);
}

// ── square highlights ────────────────────────────────────────────────────────────────────────────────────────────────

function drawMarks(c: Ctx, { pos, sel, pinnedAt }: Round): void {
  const { st, last } = pos;
  if (last) {
    fillSquare(c, view, last.from, '#FFD84A5C');
    fillSquare(c, view, last.to, '#FFD84A8C');
  }
  if (sel >= 0) fillSquare(c, view, sel, '#4C9DFFA6');
  c.globalAlpha = inCheck(st) ? 1 : 1 - E.progress(pinnedAt, 0.6);
  danger.drawCentered(...middle(view, kingSq(st.b, st.turn)));
  c.globalAlpha = 1;
}

function drawTargets(c: Ctx, { legal }: Round): void {
  for (const { to, cap } of legal) {
    const [x, y] = middle(view, to);
    if (cap) ring(c, x, y, 0.43 * view.cell, TARGET, 0.08 * view.cell);
    else disc(c, x, y, 0.15 * view.cell, TARGET);
  }
}

// ── pieces ───────────────────────────────────────────────────────────────────────────────────────────────────────────

function drawPiece(piece: number, x: number, y: number, size = view.cell): void {
  pieceSprite(piece).drawCentered(x, y, size / view.cell);
}

function drawPieces(c: Ctx, round: Round): void {
  const { st, last, over } = round.pos;
  const way = ease.outCubic(E.progress(round.movedAt, MOVE_SECONDS));
  const trips = way < 1 && last ? [[last.from, last.to], ...(last.castle ? [rookTrip(last)] : [])] : [];
  const fallen = over?.why === 'mate' ? kingSq(st.b, st.turn) : -1;
  for (const [square, piece] of st.b.entries()) {
    if (!piece || square === fallen || trips.some(([, to]) => to === square)) continue;
    const [x, y] = middle(view, square);
    drawPiece(piece, x + shakeOf(round, square), y);
  }
  if (trips.length && last?.cap) {
    c.globalAlpha = 1 - way;
    drawPiece(last.cap, ...middle(view, last.ep ? last.to - 8 * st.turn : last.to));
    c.globalAlpha = 1;
  }
  for (const [from, to] of trips) drawMoving(st.b[to], from, to, way);
  if (fallen >= 0) drawFallen(c, st.b[fallen], ...middle(view, fallen), round.movedAt + MOVE_SECONDS);
}

function drawMoving(piece: number, from: number, to: number, way: number): void {
  const [[x0, y0], [x1, y1]] = [middle(view, from), middle(view, to)];
  drawPiece(piece, lerp(x0, x1, way), lerp(y0, y1, way));
}

/** The mated king tips over at its base, towards the middle of the board. */
function drawFallen(c: Ctx, king: number, x: number, y: number, since: number): void {
  const foot = 0.42 * view.cell;
  const way = E.progress(since, 0.4);
  c.save();
  c.translate(x, y + foot);
  c.rotate((x < E.W / 2 ? 1.4 : -1.4) * way * way);
  drawPiece(king, 0, -foot);
  c.restore();
}

/** The opponent's captures above the board, the player's below it. */
function drawTaken(c: Ctx, { taken: bySeat, own }: Round): void {
  const size = 0.58 * view.cell;
  const step = view.cell / 3;
  for (const [seat, y] of [
    [1 - own, view.y - FRAME - 0.38 * view.cell],
    [own, view.y + view.h + FRAME + 0.38 * view.cell],
  ] as const) {
    const taken = bySeat[seat];
    if (!taken.length) continue;
    plate(c, view.x, y - size / 2 - 1, (taken.length - 1) * step + size + 8, size + 2, 8, '#E6D0AB73');
    for (const [i, piece] of taken.entries()) drawPiece(piece, view.x + 4 + size / 2 + i * step, y, size);
  }
}

// ── promotion ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Left edge, top edge and size of each tile. */
function promoRects(): readonly (readonly [x: number, y: number, size: number])[] {
  const size = 1.1 * view.cell;
  const left = E.W / 2 - 2 * size - 1.5 * TILE_GAP;
  const top = view.y + 4 * view.cell - size / 2;
  return [0, 1, 2, 3].map((i) => [left + i * (size + TILE_GAP), top, size]);
}

/** The square under the first promotion tile, where the keyboard cursor starts. */
export const firstTile = (): number => squareAt(view, E.W / 2 - 1.5 * view.cell, view.y + 4.5 * view.cell);

/** The promotion under a press. */
export function promoAt({ promo }: Round, x: number, y: number): ChessMove | undefined {
  const tile = promoRects().findIndex(
    ([left, top, size]) => x >= left && x < left + size && y >= top && y < top + size,
  );
  return promo[tile];
}

function drawPromo(c: Ctx, round: Round): void {
  const { promo, pos, cursor } = round;
  const reached = cursor >= 0 && promoAt(round, ...middle(view, cursor));
  c.fillStyle = '#0D0804B8';
  c.fillRect(view.x, view.y, view.w, view.h);
  const rects = promoRects();
  E.text('무엇으로 승진할까요?', E.W / 2, rects[0][1] - 26, 17);
  for (const [i, [x, y, size]] of rects.entries()) {
    const code = promo[i].promo ?? 0;
    plate(c, x, y, size, size, 12, reached === promo[i] ? '#FFD84A' : '#F3E4C8');
    drawPiece(code * pos.st.turn, x + size / 2, y + size / 2);
    E.text(NAMES[code], x + size / 2, y + size + 16, 13.5);
  }
}
