/*
 * Lays out and paints the janggi screen. `layout` fits the grid, prepares the board and places the
 * buttons; it has to run before `draw`, which reads the `view`, `drawBoard` and `panelY` that it
 * sets. `draw` then paints the board and either the arranging screen or the play screen from the
 * current round. Game rules are asked from core.ts and board.ts, while the state of the pass
 * button and the looks of the arranging buttons are written back into the round on the way.
 */
import { ease, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { buttonRow, drawButtons } from '../../kits/buttons.ts';
import { type Ctx, disc, line, outline, radial, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { hasTurn, isMoving, mayMove } from '../../kits/turn/board.ts';
import { drawCursor, drawFocus, shakeOf } from '../../kits/turn/controls.ts';
import { net } from '../../kits/turn/net.ts';
import { turnLine, whoPlays } from '../../kits/turn/screen.ts';
import { paintLines, SLAB_DEPTH, slab } from '../../kits/turn/stones.ts';
import about from './about.ts';
import { CHO, COLUMNS, HAN, inCheck, kingSq, PALACE_CENTRES, palDiag, ROWS } from './board.ts';
import { canPass, placeSetup, score } from './core.ts';
import { INK, LIGHT_INK, pieceSprite, radiusOf } from './pieces.ts';
import { MOVE_SECONDS, type Round } from './round.ts';

const BOARD = ['#DDA95F', '#B97C38'] as const;
const LINE = 'rgba(58,28,6,.78)';
const MUTED = '#CDB99C';
/**
 * This colour and the two below need the six-digit form, because two digits of opacity are
 * appended to them, as in `${LAST_MOVE}66`.
 */
const LAST_MOVE = '#FFF3B0';
const SELECTED = '#1667E0';
const CAPTURE = '#E5202C';
const MAX_STEP = 62;
const BUTTON_HEIGHT = 44;

/**
 * game.ts turns taps into points with this same grid, so what is drawn and what is hit agree.
 */
export let view: Grid;
let drawBoard: () => void;
/** The top of the texts and buttons under the board. */
let panelY: number;

export function layout({ own, setups, confirm, pass }: Round): void {
  // The space below has to hold the rim, the slab's depth and the panel, whose confirm button ends
  // 26 + 44 + 9 + 44 = 123 under `panelY`. Seat 1, Han, sees the board turned round.
  view = fitGrid(COLUMNS, ROWS, { margin: 12, above: 36, below: 150, maxCell: MAX_STEP, flip: own === 1 });
  const rim = Math.round(0.12 * view.cell);
  const face = { x: view.x - rim, y: view.y - rim, w: view.w + 2 * rim, h: view.h + 2 * rim };
  // `paintPaths` reads `view`, so the grid has to be assigned before this.
  drawBoard = slab(face, { board: BOARD }, paintPaths);
  panelY = face.y + face.h + SLAB_DEPTH + 10;

  const centred = (w: number, y: number) => ({ x: (E.W - w) / 2, y, w, h: BUTTON_HEIGHT });
  const row = buttonRow(centred(Math.min(354, E.W - 20), panelY + 26), setups.length, 6);
  // The buttons are changed in place, not replaced: game.ts recognises a pressed button by
  // identity.
  for (const [i, button] of setups.entries()) patch(button, row[i]);
  patch(confirm, centred(176, panelY + 26 + BUTTON_HEIGHT + 9));
  patch(pass, { x: E.W / 2 + 52, y: panelY + 4, w: 96, h: BUTTON_HEIGHT });
}

function paintPaths(c: Ctx): void {
  paintLines(c, view, LINE);
  for (const centre of PALACE_CENTRES) {
    for (const [corner] of palDiag[centre]) line(c, middle(view, centre), middle(view, corner), LINE, 1);
  }
}

export function draw(c: Ctx, round: Round): void {
  drawBoard();
  if (round.pos.st.phase === 'setup') drawSetup(c, round);
  else drawPlay(c, round);
}

const drawPiece = (piece: number, x: number, y: number, scale = 1): void =>
  pieceSprite(piece, view.cell).drawCentered(x, y, scale);

function drawText(text: string, x: number, y: number, size: number, color: string, maxWidth = E.W - 24): void {
  E.text(text, x, y, size, color, 800, 'center', 'middle', maxWidth);
}

// ── arranging ────────────────────────────────────────────────────────────────────────────────────────────────────────

function drawSetup(c: Ctx, round: Round): void {
  const { pos, own, pick, setups, confirm } = round;
  const { b, turn } = pos.st;
  // `placeSetup` writes into the array it is given. Without the copy, the arrangement being
  // previewed would end up in the game's own board.
  const shown = [...b];
  if (hasTurn(round)) placeSetup(shown, turn, pick);
  shown.forEach((piece, point) => {
    // Looks at the real board, not the copy, so the previewed horses and elephants are the ones
    // drawn faintly.
    c.globalAlpha = b[point] ? 1 : 0.6;
    if (piece) drawPiece(piece, ...middle(view, point));
  });
  c.globalAlpha = 1;

  const x = E.W / 2 + shakeOf(round, -1);
  if (!hasTurn(round)) {
    drawText(`${whoPlays(pos.turn, own, about.seatNames)} 상차림 중…`, x, panelY + 26, 17, MUTED);
    return;
  }
  const prompt = turn === HAN ? '상차림을 고르세요 (한이 먼저)' : '상차림을 고르세요 (초가 나중)';
  drawText(E.p2 ? `${about.seatNames[pos.turn]} ${prompt}` : prompt, x, panelY + 9, 15, '#fff');
  for (const [i, button] of setups.entries()) patch(button, { on: i === pick, look: { color: INK[turn], size: 15 } });
  confirm.look = { primary: true, color: LIGHT_INK[turn], size: 16 };
  drawButtons(c, [...setups, confirm]);
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function drawPlay(c: Ctx, round: Round): void {
  drawScores(round);
  // The order makes the layers: marks lie under the pieces, targets over them, so that the ring
  // round a piece to be captured is not hidden.
  drawMarks(c, round);
  drawPieces(c, round);
  drawTargets(c, round);
  if (!round.onButton) drawCursor(c, round, view);
  drawPanel(c, round);
}

function drawScores({ pos: { st } }: Round): void {
  const { cho, han } = score(st.b);
  // The 0.12 repeats the rim from `layout`, so the scores stand clear of the board's edge.
  const y = view.y - 0.12 * view.cell - 16;
  E.text(`초 ${cho}점`, view.x, y, 16, LIGHT_INK[CHO], 800, 'left');
  E.text(`${st.moves}수`, E.W / 2, y, 14, MUTED, 700);
  E.text(`한 ${han}점`, view.x + view.w, y, 16, LIGHT_INK[HAN], 800, 'right');
}

const halo = spriteCache((color: string) =>
  E.sprite(2 * view.cell, 2 * view.cell, (c, size) => {
    const r = size / 2;
    // Full colour up to 45% of the radius, about 40% opacity at 70%, and nothing at the edge, so
    // the square sprite shows no corners.
    disc(c, r, r, r, radial(c, [r, r], r, [0.45, color], [0.7, `${color}66`], [1, `${color}00`]));
  }),
);

/** A ring of this radius clears the piece's corners. */
const ringRadius = (piece: number): number => Math.max(0.5 * view.cell, radiusOf(piece, view.cell) + 0.15 * view.cell);

/** What lies under the pieces: the last move, a check, and the open file of a bikjang. */
function drawMarks(c: Ctx, { last, pos: { st } }: Round): void {
  const { cell } = view;
  if (last) {
    disc(c, ...middle(view, last.from), 0.2 * cell, `${LAST_MOVE}66`);
    outline(c, LAST_MOVE, 2.5);
    const r = ringRadius(st.b[last.to]);
    // At scale 1 the halo's radius is one cell, so this makes it 1.4 times the ring's. With r at
    // half a cell the scale is 0.7.
    halo(LAST_MOVE).drawCentered(...middle(view, last.to), (1.4 * r) / cell);
    ring(c, ...middle(view, last.to), r, '#FFFFFF', 2.5);
  }
  // A pass that ends the game by bikjang also clears `st.bik`, so the reason for the end is needed
  // to keep the line on the final board.
  if (st.bik || st.over?.why === 'bik') {
    c.setLineDash([7, 6]);
    line(c, middle(view, kingSq(st.b, CHO)), middle(view, kingSq(st.b, HAN)), CAPTURE, 3);
    c.setLineDash([]);
  }
  if (inCheck(st.b, st.turn)) {
    halo(CAPTURE).drawCentered(...middle(view, kingSq(st.b, st.turn)), 0.95 + 0.05 * Math.sin(6 * E.clock));
  }
}

function drawPieces(c: Ctx, round: Round): void {
  const { pos, last, sel, movedAt } = round;
  const { b } = pos.st;
  // The board already holds the position after the move. While the piece travels, its target point
  // is left out of the loop and the piece is drawn separately at the end.
  const moving = isMoving(round) ? last : null;
  b.forEach((piece, point) => {
    if (piece && point !== sel && point !== moving?.to) drawPiece(piece, ...middle(view, point));
  });
  // Drawn after the others, as the selected piece is enlarged and may overlap its neighbours.
  if (sel >= 0) {
    const [x, y] = middle(view, sel);
    disc(c, x, y, ringRadius(b[sel]) + 1, `${SELECTED}55`);
    outline(c, SELECTED, 3);
    drawPiece(b[sel], x + shakeOf(round, sel), y - 1, 1.08);
  }
  if (!moving) return;
  const progress = E.progress(movedAt, MOVE_SECONDS);
  const way = ease.outCubic(progress);
  const [[x0, y0], [x1, y1]] = [middle(view, moving.from), middle(view, moving.to)];
  // The captured piece fades as the mover nears. Halfway through the time, `outCubic` gives 0.875,
  // so it is down to 0.125 opacity while the mover is at its largest, 1.18. The opacity must be
  // back at 1 before the mover is drawn.
  c.globalAlpha = 1 - way;
  if (moving.cap) drawPiece(moving.cap, x1, y1);
  c.globalAlpha = 1;
  drawPiece(b[moving.to], lerp(x0, x1, way), lerp(y0, y1, way), 1 + 0.18 * Math.sin(Math.PI * progress));
}

function drawTargets(c: Ctx, { legal }: Round): void {
  for (const { to, cap } of legal) {
    const at = middle(view, to);
    // A capture's dot is translucent and ringed, so that the piece under it can still be read.
    if (cap) ring(c, ...at, ringRadius(cap), CAPTURE, 3);
    disc(c, ...at, (cap ? 0.2 : 0.14) * view.cell, cap ? `${CAPTURE}66` : SELECTED);
    if (!cap) outline(c, '#FFFFFFCC', 1.5);
  }
}

function drawPanel(c: Ctx, round: Round): void {
  const { pos, pass } = round;
  const y = pass.y + pass.h / 2;
  // Shown while the other side's move is still travelling, too, so that the status line does not jump.
  const offersPass = hasTurn(round) && canPass(pos.st);
  // Makes room for the pass button. Centred 48 to the left and at most 184 wide, the text ends at
  // 44 right of the middle, and the button starts at 52. Without the button, the undefined width
  // falls back to the default of `drawText`.
  const x = E.W / 2 + shakeOf(round, -1) - (offersPass ? 48 : 0);
  drawText(status(round), x, y, 17, hasTurn(round) || pos.over ? '#fff' : MUTED, offersPass ? 184 : undefined);
  // During an animation the button can be visible yet disabled: it is hidden by whether a pass is
  // on offer, but disabled by whether the player may act now.
  patch(pass, { hidden: !offersPass, disabled: !mayMove(round) });
  drawButtons(c, [pass]);
  if (round.onButton && offersPass) drawFocus(c, pass);
  if (pos.st.bik && !pos.over) {
    drawText('빅장! 궁이 마주 보고 있어요 · 그대로 두면 점수로 승패', E.W / 2, y + 42, 13, '#FFC857');
  }
}

function status({ pos, own, msg, thinking }: Round): string {
  // `msg` is empty until `result` fills it, so from then on the outcome takes the place of any
  // turn line.
  if (msg) return msg;
  if (net() || E.p2) return turnLine(pos.turn, own, about.seatNames);
  if (pos.turn === own) return `내 차례 (${about.seatNames[own]})`;
  return thinking ? 'AI가 생각 중…' : 'AI 차례';
}
