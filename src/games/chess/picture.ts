import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { headshake } from '../../kits/draw.ts';
import { type Grid, middle, squareAt } from '../../kits/grid.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { type ChessMove, inCheck, kingSq, rookTrip } from './core.ts';
import { paintPiece } from './pieces.ts';
import { lost, MOVING, type Round, travelled } from './round.ts';
import { sideOf } from './rules.ts';

const LIGHT = '#E6D0AB';
const DARK = '#A47449';
const FRAME = 5;
const TILE_GAP = 8;
const NAMES = ['', '폰', '나이트', '비숍', '룩', '퀸', '킹'];

export let view: Grid;
let board: CanvasImageSource;
let danger: CanvasImageSource;
let pieces: ReadonlyMap<number, CanvasImageSource>;

export function layout({ own }: Round): void {
  const room = Math.min(E.W - 16, E.bottom - E.top - 120, 560);
  const cell = Math.floor(room / 8);
  const side = 8 * cell;
  const [x, y] = [Math.round((E.W - side) / 2), Math.round((E.top + E.bottom - side) / 2 + 4)];
  view = { x, y, w: side, h: side, cell, columns: 8, rows: 8, flip: own === 1 };
  board = E.sprite(side + 2 * FRAME, side + 2 * FRAME, (c) => paintBoard(c, cell, own === 1));
  danger = E.sprite(cell, cell, (c) => {
    const red = c.createRadialGradient(cell / 2, cell / 2, 0, cell / 2, cell / 2, 0.72 * cell);
    red.addColorStop(0.2, '#F0162B');
    red.addColorStop(1, '#F0162B33');
    c.fillStyle = red;
    c.fillRect(0, 0, cell, cell);
  });
  const codes = [1, 2, 3, 4, 5, 6].flatMap((code) => [code, -code]);
  pieces = new Map(codes.map((piece) => [piece, E.sprite(cell, cell, (c) => paintPiece(c, piece, cell))]));
}

function paintBoard(c: CanvasRenderingContext2D, cell: number, flip: boolean): void {
  const side = 8 * cell;
  for (const [inset, color] of [
    [0, '#6B4A30'],
    [1.5, '#2E1D12'],
  ] as const) {
    c.fillStyle = color;
    c.beginPath();
    c.roundRect(inset, inset, side + 2 * (FRAME - inset), side + 2 * (FRAME - inset), FRAME + 2 - inset);
    c.fill();
  }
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
  const light = c.createLinearGradient(0, 0, side, side);
  light.addColorStop(0, '#FFFFFF1F');
  light.addColorStop(0.5, '#FFFFFF00');
  light.addColorStop(1, '#2A12001F');
  c.fillStyle = light;
  c.fillRect(0, 0, side, side);
}

export function draw(c: CanvasRenderingContext2D, round: Round): void {
  const side = 8 * view.cell + 2 * FRAME;
  c.drawImage(board, view.x - FRAME, view.y - FRAME, side, side);
  drawMarks(c, round);
  drawPieces(c, round);
  drawTargets(c, round);
  if (round.cursor >= 0 && !round.promo.length) drawCursor(c, round.cursor);
  drawTaken(c, round);
  const { refused } = round;
  const aside = refused.square < 0 ? headshake(refused.at) : 0;
  E.text(status(round), E.W / 2 + aside, view.y + side + 38, 17, round.thinking ? '#B4B8D6' : '#fff', 800);
  if (round.promo.length) drawPromo(c, round);
}

function status({ over, msg, turn, own }: Round): string {
  return over ? msg : turnLine(turn, own, about.seatNames);
}

// ── light on the squares ─────────────────────────────────────────────────────────────────────────────────────────────

function tint(c: CanvasRenderingContext2D, square: number, color: string): void {
  const [x, y] = middle(view, square);
  c.fillStyle = color;
  c.fillRect(x - view.cell / 2, y - view.cell / 2, view.cell, view.cell);
}

function drawMarks(c: CanvasRenderingContext2D, { st, last, sel, refused }: Round): void {
  if (last) {
    tint(c, last.from, '#FFD84A5C');
    tint(c, last.to, '#FFD84A8C');
  }
  if (sel >= 0) tint(c, sel, '#4C9DFFA6');
  const guards = refused.king ? 1 - E.progress(refused.at, 0.6) : 0;
  c.globalAlpha = inCheck(st) ? 1 : guards;
  const [x, y] = middle(view, kingSq(st.b, st.turn));
  c.drawImage(danger, x - view.cell / 2, y - view.cell / 2, view.cell, view.cell);
  c.globalAlpha = 1;
}

function drawTargets(c: CanvasRenderingContext2D, { legal }: Round): void {
  for (const { to, cap } of legal) {
    const [x, y] = middle(view, to);
    c.beginPath();
    c.arc(x, y, (cap ? 0.43 : 0.15) * view.cell, 0, 2 * Math.PI);
    c.lineWidth = 0.08 * view.cell;
    c.strokeStyle = c.fillStyle = '#1E8F6AD9';
    if (cap) c.stroke();
    else c.fill();
  }
}

function drawCursor(c: CanvasRenderingContext2D, square: number): void {
  const [x, y] = middle(view, square);
  const side = view.cell - 4;
  c.strokeStyle = '#fff';
  c.lineWidth = 4;
  E.rr(x - side / 2, y - side / 2, side, side, 6);
  c.stroke();
}

// ── pieces ───────────────────────────────────────────────────────────────────────────────────────────────────────────

function drawPiece(c: CanvasRenderingContext2D, piece: number, x: number, y: number, size = view.cell): void {
  const image = pieces.get(piece);
  if (image) c.drawImage(image, x - size / 2, y - size / 2, size, size);
}

function drawPieces(c: CanvasRenderingContext2D, round: Round): void {
  const { st, last, over, refused } = round;
  const way = ease.outCubic(travelled(round));
  const trips = way < 1 && last ? [[last.from, last.to], ...(last.castle ? [rookTrip(last)] : [])] : [];
  const fallen = over?.why === 'mate' ? kingSq(st.b, st.turn) : -1;
  for (const [square, piece] of st.b.entries()) {
    if (!piece || square === fallen || trips.some(([, to]) => to === square)) continue;
    const [x, y] = middle(view, square);
    drawPiece(c, piece, x + (refused.square === square ? headshake(refused.at) : 0), y);
  }
  if (trips.length && last?.cap) {
    c.globalAlpha = 1 - way;
    drawPiece(c, last.cap, ...middle(view, last.ep ? last.to - 8 * st.turn : last.to));
    c.globalAlpha = 1;
  }
  for (const [from, to] of trips) drawOnWay(c, st.b[to], from, to, way);
  if (fallen >= 0) drawFallen(c, st.b[fallen], ...middle(view, fallen), round.movedAt + MOVING);
}

function drawOnWay(c: CanvasRenderingContext2D, piece: number, from: number, to: number, way: number): void {
  const [[x0, y0], [x1, y1]] = [middle(view, from), middle(view, to)];
  drawPiece(c, piece, lerp(x0, x1, way), lerp(y0, y1, way));
}

/** The mated king tips over his foot, towards the middle of the board. */
function drawFallen(c: CanvasRenderingContext2D, king: number, x: number, y: number, since: number): void {
  const foot = 0.42 * view.cell;
  const way = E.progress(since, 0.4);
  c.save();
  c.translate(x, y + foot);
  c.rotate((x < E.W / 2 ? 1.4 : -1.4) * way * way);
  drawPiece(c, king, 0, -foot);
  c.restore();
}

/** Above the board what the far side has taken, below it what the near side has. */
function drawTaken(c: CanvasRenderingContext2D, { st, own }: Round): void {
  const size = 0.58 * view.cell;
  const step = view.cell / 3;
  for (const [side, y] of [
    [sideOf(own), view.y - FRAME - 0.38 * view.cell],
    [sideOf(1 - own), view.y + 8 * view.cell + FRAME + 0.38 * view.cell],
  ] as const) {
    const taken = lost(st.b, side);
    if (!taken.length) continue;
    c.fillStyle = '#E6D0AB73';
    E.rr(view.x, y - size / 2 - 1, (taken.length - 1) * step + size + 8, size + 2, 8);
    c.fill();
    for (const [i, piece] of taken.entries()) drawPiece(c, piece, view.x + 4 + size / 2 + i * step, y, size);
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

/** The square in whose middle the first tile lies. */
export const firstTile = (): number => squareAt(view, E.W / 2 - 1.5 * view.cell, view.y + 4.5 * view.cell);

/** The promotion under a press. */
export function promoAt({ promo }: Round, x: number, y: number): ChessMove | undefined {
  const tile = promoRects().findIndex(
    ([left, top, size]) => x >= left && x < left + size && y >= top && y < top + size,
  );
  return promo[tile];
}

function drawPromo(c: CanvasRenderingContext2D, round: Round): void {
  const { promo, st, cursor } = round;
  const reached = cursor >= 0 && promoAt(round, ...middle(view, cursor));
  const side = 8 * view.cell;
  c.fillStyle = '#0D0804B8';
  c.fillRect(view.x, view.y, side, side);
  const rects = promoRects();
  E.text('무엇으로 승진할까요?', E.W / 2, rects[0][1] - 26, 17);
  for (const [i, [x, y, size]] of rects.entries()) {
    const code = promo[i].promo ?? 0;
    c.fillStyle = reached === promo[i] ? '#FFD84A' : '#F3E4C8';
    E.rr(x, y, size, size, 12);
    c.fill();
    drawPiece(c, code * st.turn, x + size / 2, y + size / 2);
    E.text(NAMES[code], x + size / 2, y + size + 16, 13.5);
  }
}
