/*
 * Draws the hearts table from the round without changing it. The shared table is drawn in each
 * phase, with the pass button on top while passing and the standings in the result panel after the
 * hand.
 */
import type { Box } from '../../base/geometry.ts';
import { button } from '../../kits/buttons.ts';
import { HEART } from '../../kits/cards/deck.ts';
import {
  drawResultPanel,
  drawScoreRow,
  drawTable,
  FAINT,
  ME,
  NAMES,
  PINK,
  SEATS,
  type SeatLayout,
  YELLOW,
} from '../../kits/cards/trick/index.ts';
import type { Ctx } from '../../kits/draw.ts';
import type { Round } from './round.ts';
import { decided, handScores, legal, PASS_SIZE, passDirection } from './rules.ts';

const PASS_BUTTON = { w: 200, h: 48 };
const ROW_GAP = 5;

/**
 * Also used for the hit test of a press, so the drawn button and the one that reacts cannot drift
 * apart.
 */
export function passButton({ cx, cy }: SeatLayout): Box {
  return { x: cx - PASS_BUTTON.w / 2, y: cy - PASS_BUTTON.h / 2, ...PASS_BUTTON };
}

export function draw(c: Ctx, round: Round): void {
  const { score, pts, phase } = round;
  // In the result the totals already include this hand's points.
  const status = (p: number) => (pts[p] && phase !== 'result' ? `${score[p]}점 (+${pts[p]})` : `${score[p]}점`);
  drawTable(c, round, { emblem: HEART, brokenNote: '♥ 깨짐', name: (p) => NAMES[p], status }, legal(round, ME));
  if (phase === 'pass') drawPassButton(c, round);
  if (phase === 'result') drawResultPanel(c, round, decided(score), (room) => drawStandings(c, round, room));
}

function drawPassButton(c: Ctx, { seats, handNo, picked }: Round): void {
  // The direction is null only in hands without a pass, which never enter this phase.
  const label = `${passDirection(handNo)?.name}으로 넘기기 (${picked.length}/${PASS_SIZE})`;
  const ready = picked.length === PASS_SIZE;
  button(
    c,
    passButton(seats),
    label,
    ready ? { primary: true, color: YELLOW } : { dim: true, on: true, color: '#0D3A28' },
  );
}

/** One row for each seat, from the lowest total down. */
function drawStandings(c: Ctx, { score, pts }: Round, room: Box): void {
  const add = handScores(pts);
  // Adding one gap to the height makes four rows and three gaps fill the room: a height of 195
  // gives steps of 50 and rows of 45.
  const step = (room.h + ROW_GAP) / SEATS.length;
  // toSorted leaves SEATS itself alone, and equal totals stay in seat order. `i` is the row, `p`
  // the seat.
  for (const [i, p] of SEATS.toSorted((a, b) => score[a] - score[b]).entries()) {
    const row = { name: NAMES[p], mine: p === ME, add: add[p], addColor: add[p] ? PINK : FAINT, total: score[p] };
    drawScoreRow(c, { ...room, y: room.y + i * step, h: step - ROW_GAP }, row);
  }
}
