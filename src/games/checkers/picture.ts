/*
 * Everything drawn here is measured from `view`, the grid that `layout` fits to the screen, so
 * `layout` has to run before the first `draw`. Each frame `draw` works from the bottom up: board,
 * marks, pieces, targets, cursor, captured pieces and status line. While a move is animated, the
 * pieces come from `before` and the path of `pos.last`; otherwise they come from the current
 * position.
 */
import { lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, line, linear, outline, plate, ring } from '../../kits/draw.ts';
import { fillSquare, fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { isMoving, mayMove } from '../../kits/turn/board.ts';
import { drawCursor, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { type DiscColors, discShadow, discSprite, paintGroove } from '../../kits/turn/discs.ts';
import { otherSeat } from '../../kits/turn/rules.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import { SLAB_DEPTH, slab, WOOD } from '../../kits/turn/stones.ts';
import about from './about.ts';
import { HOP_SECONDS, mustCapture, optionsOf, type Round, takenBy } from './round.ts';
import { CK_KING, CK_MAN, type CkMove, ckSide, DARK_SQUARES, endOf } from './rules.ts';

// Lays out and draws the checkers board: one plank, with the frame and the dark squares stained.

const RED: DiscColors = ['#FF6B63', '#C01C28', '#86101B'];
const WHITE: DiscColors = ['#FFFFFF', '#D9D0BE', '#A2957E'];
const CROWN_ON_RED = ['#FFF2A0', '#FFC21F'] as const;
const CROWN_ON_WHITE = ['#F0B72E', '#B87A08'] as const;
/** The crown's outline, in radii of the piece. */
const CROWN = [
  [-0.36, 0.3],
  [-0.46, -0.24],
  [-0.2, -0.02],
  [0, -0.4],
  [0.2, -0.02],
  [0.46, -0.24],
  [0.36, 0.3],
] as const;
/**
 * Has to stay a six-digit colour, since `drawTargets` appends two digits of opacity to it.
 */
const TARGET = '#5CB0FF';
/** The frame's width in pixels, and a piece's radius in squares. */
const RIM = 8;
const RADIUS = 0.38;
/** Pixels: the height of a row of captured pieces. */
const TRAY = 30;

export let view: Grid;
let drawBoard: () => void;

/**
 * The piece code is the only argument: its sign picks the colours, its size man or king. The
 * radius is read from `view` when a sprite is built.
 */
const pieceSprite = spriteCache((piece: number) => {
  const r = RADIUS * view.cell;
  return discSprite(r, piece > 0 ? RED : WHITE, (c) => {
    paintGroove(c, 0.68 * r, 0.07 * r);
    if (Math.abs(piece) === CK_KING) paintCrown(c, r, piece > 0 ? CROWN_ON_RED : CROWN_ON_WHITE);
    else paintGroove(c, 0.4 * r, 0.05 * r);
  });
});

function paintCrown(c: Ctx, r: number, [lit, shaded]: readonly [string, string]): void {
  c.beginPath();
  // The first `lineTo` on an empty canvas path merely sets the starting point, so no `moveTo` is
  // needed.
  for (const [x, y] of CROWN) c.lineTo(1.1 * x * r, 1.1 * y * r);
  c.closePath();
  c.lineJoin = 'round';
  // Drawn before the fill, which then covers the inner half of the line.
  outline(c, '#4A1C0099', 0.12 * r);
  c.fillStyle = linear(c, [0, -0.4 * r], [0, 0.3 * r], lit, shaded);
  c.fill();
}

export function layout({ own }: Round): void {
  // The extra room above and below holds the rows of captured pieces, with the status line at the
  // bottom. Seat 1 starts at the top of the board array, so the grid is flipped to bring its
  // pieces to the near side.
  view = fitGrid(8, 8, { margin: RIM + 4, above: RIM + TRAY + 6, below: TRAY + 58, maxCell: 70, flip: own === 1 });
  const { x, y, w, h } = view;
  drawBoard = slab({ x: x - RIM, y: y - RIM, w: w + 2 * RIM, h: h + 2 * RIM }, WOOD, (c) => {
    E.rr(x - RIM, y - RIM, w + 2 * RIM, h + 2 * RIM + SLAB_DEPTH, 9);
    c.rect(x, y, w, h);
    c.fillStyle = '#421C08B8';
    // Under the even-odd rule the inner rectangle becomes a hole in the rounded one, so this stain
    // reaches the frame but not the squares.
    c.fill('evenodd');
    plate(c, x, y, w, h, 0, '#FFF3DC47');
    for (const square of DARK_SQUARES) fillSquare(c, view, square, '#3D1A08C9');
    E.rr(x - 1.5, y - 1.5, w + 3, h + 3, 1);
    outline(c, '#E9C27A8C', 1);
  });
}

export function draw(c: Ctx, round: Round): void {
  const { pos, own, msg } = round;
  const hopping = isMoving(round) ? pos.last : null;
  drawBoard();
  drawMarks(c, round);
  if (hopping) drawMove(c, round, hopping);
  else drawPieces(round);
  drawTargets(c, round);
  drawCursor(c, round, view);
  drawTaken(round);
  const status = pos.over ? msg : turnLine(pos.turn, own, about.seatNames);
  drawStatus(round, status, view.y + view.h + RIM + SLAB_DEPTH + TRAY + 20);
}

/** Marks the last move, the selected piece, or the pieces of which one must capture. */
function drawMarks(c: Ctx, round: Round): void {
  const { pos, sel, legal } = round;
  if (pos.last) {
    fillSquare(c, view, pos.last.path[0], '#FFD84A47');
    fillSquare(c, view, endOf(pos.last), '#FFD84A73');
  }
  if (sel >= 0) fillSquare(c, view, sel, '#4C9DFFB3');
  // A piece that cannot move may be selected, and the player must still see which ones can.
  if (!mayMove(round) || !mustCapture(round) || optionsOf(round).length) return;
  // A piece with several captures appears several times in `legal`; the set lets it glow once, not
  // brighter than the others.
  for (const square of new Set(legal.map(({ path }) => path[0]))) {
    // The strength swings between 0.6 and 1, about once in 1.26 seconds.
    E.glow(...middle(view, square), 0.7 * view.cell, '#FFD84A', 0.8 + 0.2 * Math.sin(5 * E.clock));
  }
}

function drawTargets(c: Ctx, round: Round): void {
  const { cell } = view;
  for (const move of optionsOf(round)) {
    const landings = move.path.slice(1).map((square) => middle(view, square));
    // Starts at 1, so a single step or jump gets only the large mark at its end. For [58, 44, 26]
    // the landings are 44 and 26: a small dot on 44, a line to 26 and the large mark there.
    for (let i = 1; i < landings.length; i++) {
      line(c, landings[i - 1], landings[i], `${TARGET}80`, 0.05 * cell);
      disc(c, ...landings[i - 1], 0.1 * cell, TARGET);
    }
    disc(c, ...middle(view, endOf(move)), 0.16 * cell, TARGET);
    ring(c, ...middle(view, endOf(move)), 0.25 * cell, `${TARGET}66`, 0.05 * cell);
  }
}

// ── pieces ───────────────────────────────────────────────────────────────────────────────────────────────────────────

/** `lift`: pixels above the board. */
function drawPiece(piece: number, x: number, y: number, scale = 1, lift = 0): void {
  // The shadow stays at `y` while the piece moves up by `lift`, which makes it seem to hover.
  discShadow(RADIUS * view.cell).drawCentered(x, y, scale);
  pieceSprite(piece).drawCentered(x, y - lift, scale);
}

function drawPieces(round: Round): void {
  for (const [square, piece] of round.pos.b.entries()) {
    if (!piece) continue;
    const [x, y] = middle(view, square);
    drawPiece(piece, x + shakeOf(round, square), y, 1, square === round.sel ? 0.06 * view.cell : 0);
  }
}

/** Draws the board from before the move, with the piece on its way. A captured piece fades as it is jumped. */
function drawMove(c: Ctx, { before, movedAt }: Round, { path, caps }: CkMove): void {
  for (const [square, piece] of before.entries()) {
    // The moving piece is left out here and drawn last, so that it passes over the others.
    if (!piece || square === path[0]) continue;
    const jump = caps.indexOf(square);
    // The position in `caps` is the number of the jump, so the second captured piece starts to
    // fade 0.16 seconds after the first. Squaring makes the fade start slowly.
    const gone = jump < 0 ? 0 : E.progress(movedAt + jump * HOP_SECONDS, HOP_SECONDS) ** 2;
    c.globalAlpha = 1 - gone;
    drawPiece(piece, ...middle(view, square), 1 - 0.4 * gone);
  }
  // Without this reset the moving piece would take on the opacity of whichever piece was drawn
  // last.
  c.globalAlpha = 1;
  // The cap keeps `path[hop + 1]` within the path: for three squares, 0.2 seconds gives hop 1, and
  // 0.32 seconds would give 2 but stays at 1.
  const hop = Math.min(Math.floor((E.clock - movedAt) / HOP_SECONDS), path.length - 2);
  // Fast at first, then slowing: halfway through its time a hop has covered three quarters of its
  // way.
  const way = 1 - (1 - E.progress(movedAt + hop * HOP_SECONDS, HOP_SECONDS)) ** 2;
  const [[x0, y0], [x1, y1]] = [middle(view, path[hop]), middle(view, path[hop + 1])];
  const height = caps.length ? Math.sin(Math.PI * way) : 0;
  // The piece code comes from the old board, so a man that reaches the far row gets its crown only
  // when the animation is over.
  drawPiece(before[path[0]], lerp(x0, x1, way), lerp(y0, y1, way), 1 + 0.12 * height, 0.25 * view.cell * height);
}

/** The opponent's captures above the board, the player's below it. */
function drawTaken({ pos, own }: Round): void {
  const size = 0.7 * TRAY;
  for (const [seat, y] of [
    [otherSeat(own), view.y - RIM - TRAY / 2 - 2],
    [own, view.y + view.h + RIM + SLAB_DEPTH + TRAY / 2 + 3],
  ] as const) {
    // Captured kings are shown as men too, because `takenBy` yields a mere count.
    const sprite = pieceSprite(-ckSide(seat) * CK_MAN);
    const taken = takenBy(pos.b, seat);
    for (let i = 0; i < taken; i++) {
      // Dividing by the sprite's diameter brings it to `size`, 21 pixels, whatever the size of the
      // squares.
      sprite.drawCentered(view.x + size * (0.4 + 1.1 * i), y, size / (2 * RADIUS * view.cell));
    }
  }
}
