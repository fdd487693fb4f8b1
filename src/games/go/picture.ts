import { ease, lerp, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { drawButtons } from '../../kits/buttons.ts';
import { type Ctx, outline, plate, ring } from '../../kits/draw.ts';
import { fitGrid, type Grid, middle } from '../../kits/grid.ts';
import { hasTurn } from '../../kits/turn/board.ts';
import { drawCursor, drawFocus, drawStatus, shakeOf } from '../../kits/turn/controls.ts';
import { turnLine } from '../../kits/turn/screen.ts';
import {
  BOWL_RADIUS,
  drawBowl,
  drawCrosshair,
  drawLandingStone,
  drawStone,
  LANDING_SEC,
  linedBoard,
  stonePainter,
  WOOD,
} from '../../kits/turn/stones.ts';
import about from './about.ts';
import { BLACK, type Color, KOMI, other, PASS, WHITE } from './core.ts';
import type { Count, Round } from './round.ts';

const MAX_SIDE = 560;
/** Pixels of wood around the grid. */
const RIM = 5;
const BUTTON = { w: 124, h: 48 };
const DEAD_ALPHA = 0.35;
const LIFT_SEC = 0.32;
/** Seconds in which the territory marks spread from the top of the board to its bottom. */
const COUNT_SEC = 0.7;
const MUTED = '#C9BCA4';

export let view: Grid;
let drawBoard: () => void;

const shadesOf = (color: number) => (color === BLACK ? WOOD.black : WOOD.white);
const stoneRadius = (): number => 0.47 * view.cell;

export function layout({ pos, btns }: Round): void {
  const { n } = pos.g;
  view = fitGrid(n, n, { margin: 10, above: 36, below: 112, maxCell: MAX_SIDE / n });
  drawBoard = linedBoard(view, WOOD, starPoints(n), { rim: RIM });
  for (const button of btns) patch(button, { ...BUTTON, x: (E.W - BUTTON.w) / 2, y: view.y + view.h + 32 });
}

function starPoints(n: number): number[] {
  const [near, centre] = [n === 9 ? 2 : 3, (n - 1) / 2];
  const lines = n === 19 ? [near, centre, n - 1 - near] : [near, n - 1 - near];
  return [...new Set([centre * n + centre, ...lines.flatMap((row) => lines.map((column) => row * n + column))])];
}

export function draw(c: Ctx, round: Round): void {
  const { pos, btns, count, onButton } = round;
  const { caps } = pos.g;
  drawBoard();
  drawStones(c, round);
  drawLastMove(c, round);
  if (count) drawTerritory(c, count);
  if (round.pre >= 0 && hasTurn(round)) drawPreview(c, round);
  if (!onButton) drawCursor(c, round, view, view.cell / 2);
  else if (btns.some(({ hidden }) => !hidden)) drawFocus(c, btns[0]);
  drawSide(c, round, BLACK);
  drawSide(c, round, WHITE);
  drawButtons(c, btns);
  E.text(`따낸 돌  흑 ${caps[BLACK]} · 백 ${caps[WHITE]}   덤 ${KOMI}`, E.W / 2, btns[0].y + 66, 13, MUTED, 700);
  drawStatus(round, status(round), view.y - RIM - 18, hasTurn(round) || count ? '#fff' : MUTED);
}

function status({ msg, pre, pos, own }: Round): string {
  return msg || (pre >= 0 ? '한 번 더 탭하면 착수' : turnLine(pos.turn, own, about.seatNames));
}

// ── on the board ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** All stones but the last, which `drawLastMove` draws on top. */
function drawStones(c: Ctx, { pos: { g }, count }: Round): void {
  const [black, white] = [stonePainter(stoneRadius(), WOOD.black), stonePainter(stoneRadius(), WOOD.white)];
  g.b.forEach((color, point) => {
    if (!color || point === g.last) return;
    if (count) c.globalAlpha = count.dead.has(point) ? DEAD_ALPHA : 1;
    (color === BLACK ? black : white)(...middle(view, point));
  });
  c.globalAlpha = 1;
}

function drawLastMove(c: Ctx, { pos: { g }, movedAt, captured }: Round): void {
  if (g.last === PASS) return;
  const r = stoneRadius();
  const lifted = E.progress(movedAt + LANDING_SEC / 2, LIFT_SEC);
  for (const point of lifted < 1 ? captured : []) {
    const [x, y] = middle(view, point);
    const rise = ease.outCubic(lifted);
    drawStone(c, [x, y - r * rise], r, shadesOf(g.turn), { alpha: 1 - lifted, scale: lerp(1, 1.25, rise) });
  }
  const at = middle(view, g.last);
  const mover = other(g.turn);
  drawLandingStone(c, at, r, shadesOf(mover), movedAt);
  if (E.progress(movedAt, LANDING_SEC) < 0.6) return;
  ring(c, ...at, 0.45 * r, mover === BLACK ? '#FFFFFF' : '#15161B', Math.max(1.8, 0.14 * r));
}

function drawPreview(c: Ctx, round: Round): void {
  const { pre, pos } = round;
  const [x, y] = middle(view, pre);
  if (pos.g.n > 9) drawCrosshair(c, view, pre);
  drawStone(c, [x + shakeOf(round, pre), y], stoneRadius(), shadesOf(pos.g.turn), { alpha: 0.55 });
}

function drawTerritory(c: Ctx, { owners, at }: Count): void {
  owners.forEach((owner, point) => {
    const grown = E.progress(at + (COUNT_SEC * point) / owners.length, 0.2);
    if (!owner || !grown) return;
    const side = 0.28 * view.cell * ease.outBack(grown);
    const [x, y] = middle(view, point);
    c.fillStyle = owner === BLACK ? '#101116' : '#FFFFFF';
    c.fillRect(x - side / 2, y - side / 2, side, side);
  });
}

// ── the bowls ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A side's bowl, beside the button. It is ringed on that side's turn, and carries the side's total after the count. */
function drawSide(c: Ctx, { pos, btns, count }: Round, color: Color): void {
  const x = E.W / 2 + (color === BLACK ? -1 : 1) * (BUTTON.w / 2 + 24 + BOWL_RADIUS);
  const y = btns[0].y + BUTTON.h / 2 + 2;
  const lit = count ? count.result.winner === color : !pos.counting && pos.g.turn === color;
  drawBowl(c, [x, y], shadesOf(color), lit);
  if (!count) return;
  plate(c, x - 25, y - 12, 50, 24, 12, color === BLACK ? '#101116' : '#FFFFFF');
  outline(c, '#8A7448', 1);
  const total = color === BLACK ? count.result.black : count.result.white;
  E.text(String(total), x, y + 1, 15, color === BLACK ? '#FFFFFF' : '#101116', 800, 'center', 'middle', 44);
}
