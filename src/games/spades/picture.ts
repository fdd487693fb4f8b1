/*
 * Draws the spades table and puts on top of it the bid squares while the player's bid is due, or
 * the result panel after a hand. The shared kit draws cards, seats and panel frame; this code
 * supplies the texts, the squares and the team rows. It keeps no state and reads everything from
 * `round`. `bidRects` also serves the press handling in the game, so what is seen and what is hit
 * stay the same.
 */
import type { Box } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { button } from '../../kits/buttons.ts';
import { SPADE } from '../../kits/cards/deck.ts';
import {
  awaitsPlayer,
  drawResultPanel,
  drawScoreRow,
  drawTable,
  FAINT,
  ME,
  NAMES,
  PINK,
  ROW_PADDING,
  type SeatLayout,
  SIDE_SEAT_INSET,
  YELLOW,
} from '../../kits/cards/trick/index.ts';
import { type Ctx, disc } from '../../kits/draw.ts';
import { estimate } from './ai.ts';
import type { Round } from './round.ts';
import { BAG_LIMIT, decided, legal, MAX_BID, NIL, partnerOf, TEAMS, US } from './rules.ts';

const TEAM_NAMES = ['우리 팀', '상대 팀'];
const GREEN = '#5BE6A5';

const bidLabel = (bid: number): string => (bid === NIL ? '닐' : String(bid));

export function draw(c: Ctx, round: Round): void {
  const name = (p: number) => (p === partnerOf(ME) ? `${NAMES[p]} (우리 팀)` : NAMES[p]);
  function status(p: number): string {
    const bid = round.bids[p];
    return bid === null ? '부르는 중…' : `${bidLabel(bid)} 부름 · ${round.tricks[p]}판`;
  }
  drawTable(c, round, { emblem: SPADE, brokenNote: '♠ 깨짐', name, status }, legal(round, ME));
  if (awaitsPlayer(round, 'bid')) drawBids(c, round);
  if (round.phase === 'result') drawResultPanel(c, round, decided(round.score), (room) => drawTeams(c, round, room));
}

// ── bidding ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const BIDS_PER_ROW = 5;
const BID_GAP = 6;

/** The squares of the bids, from nil up. */
export function bidRects({ cx, cy }: SeatLayout): Box[] {
  // The gap is added to the width because the last square in a row has none after it. At the full
  // step of 52 a row is 254 wide, and bid 7 lands in column 2 of row 1, at x = cx - 23 and y = cy
  // + 16.
  const step = Math.min(46 + BID_GAP, (E.W - 4 * SIDE_SEAT_INSET + BID_GAP) / BIDS_PER_ROW);
  const left = cx - (BIDS_PER_ROW * step - BID_GAP) / 2;
  return Array.from({ length: MAX_BID + 1 }, (_, bid) => ({
    x: left + (bid % BIDS_PER_ROW) * step,
    y: cy - 36 + Math.floor(bid / BIDS_PER_ROW) * step,
    w: step - BID_GAP,
    h: step - BID_GAP,
  }));
}

function drawBids(c: Ctx, { seats, hands }: Round): void {
  const { cx, cy } = seats;
  // The same estimate that the AI bids from, without its random error. It can round to 0, and then
  // the nil square is the highlighted one.
  const advice = Math.round(estimate(hands[ME]));
  const note = `추천 ${advice}판 · 0은 닐(한 판도 안 가져오기)`;
  E.text('몇 판을 가져올까요?', cx, cy - 74, 16, '#fff', 900, 'center', 'middle', E.W - 24);
  E.text(note, cx, cy - 52, 11.5, 'rgba(255,255,255,.8)', 700, 'center', 'middle', E.W - 24);
  for (const [bid, box] of bidRects(seats).entries()) {
    const look = bid === advice ? { primary: true, color: YELLOW } : { on: true, color: 'rgba(4,24,16,.55)' };
    button(c, box, bidLabel(bid), { ...look, size: 16 });
  }
}

// ── the result of a hand ─────────────────────────────────────────────────────────────────────────────────────────────

const ROW_GAP = 6;

function drawTeams(c: Ctx, { score, last }: Round, room: Box): void {
  // Adding one gap makes the rows fill the room exactly: a height of 200 gives a step of 103, so
  // two rows of 97 with 6 between them.
  const step = (room.h + ROW_GAP) / TEAMS.length;
  const [left, right] = [room.x + ROW_PADDING, room.x + room.w - ROW_PADDING];
  for (const team of TEAMS) {
    const { add, note, bags } = last[team];
    const y = room.y + team * step;
    const row = {
      name: TEAM_NAMES[team],
      mine: team === US,
      add,
      addColor: add < 0 ? PINK : GREEN,
      total: score[team],
    };
    drawScoreRow(c, { ...room, y, h: step - ROW_GAP }, row);
    E.text(note.join(' · '), left, y + 39, 11, FAINT, 700, 'left', 'middle', right - left);
    E.text(`가방 ${bags}/${BAG_LIMIT}`, right, y + 57, 11, FAINT, 700, 'right');
    // One dot for each bag up to the limit; with 3 bags the first three are pink.
    for (let i = 0; i < BAG_LIMIT; i++)
      disc(c, left + 4 + 11 * i, y + 57, 3.5, i < bags ? PINK : 'rgba(255,255,255,.14)');
  }
}
