/*
 * Runs a round of dots and boxes on the screen: against AIs, for two at one device, or online. All
 * handlers share the module's `round`, which `init` replaces and the others change in place. A
 * press or an AI's choice goes through `drawLine` to the table, and comes back as an event whose
 * state `showNext` displays and whose line it animates. Locally that happens within the same call;
 * online, `update` takes the events one at a time, with a rest after each line. `finishIfOver`
 * then settles the outcome and closes the round.
 */
import type { Outcome } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvName } from '../../engine/levels.ts';
import { playEndSound } from '../../kits/end-sound.ts';
import { middle } from '../../kits/grid.ts';
import { nameOf, teamLabel, turnLabel } from '../../kits/party/seats.ts';
import {
  act,
  BROKEN_OFF,
  collectEvents,
  endBrokenOff,
  finalResult,
  hasTurn,
  isAiTurn,
  newTable,
  nextEvent,
  party,
} from '../../kits/party/table.ts';
import { arrowDirection } from '../../kits/steer.ts';
import { isConfirm } from '../../kits/turn/controls.ts';
import about from './about.ts';
import { dotsAi } from './ai.ts';
import { lineBeside } from './cursor.ts';
import { dots } from './party.ts';
import { draw, layout, lineAt, view } from './picture.ts';
import { boxCount, boxesOf, col, type Drawn, type Round, SIDES } from './round.ts';
import { type DotsState, dotsNew, dotsSide } from './rules.ts';

/**
 * Modes that are not listed get two seats.
 */
const SEATS: Readonly<Partial<Record<string, number>>> = { three: 3, four: 4, team: 4 };
/** With more events waiting, the screen jumps to the newest state. */
const MAX_QUEUED = 6;
/** Seconds of rest: at the start, after any line of a local round, and online after the player's and another's line. */
const REST = { start: 0.4, local: 0.5, own: 0.05, other: 0.32 };

/**
 * Unset until `init` has run, which has to come before any other handler.
 */
let round: Round;

export default defineGame(about, {
  init() {
    // Two at one device overrides the chosen mode: 'duo' is not in `SEATS`, so it gives two seats
    // and no teams.
    const mode = E.p2 ? 'duo' : E.opts.mode;
    round = {
      ...newTable(dotsNew(SEATS[mode] ?? 2, mode === 'team')),
      p2Names: ['파랑', '분홍'],
      drawnAt: new Map(),
      filledAt: new Map(),
      restUntil: REST.start,
      hover: -1,
      cursor: -1,
      refusedAt: -1,
      msg: '',
    };
    const { g } = round;
    // Sets the grid `view`, which finding the line under a press and placing the effects depend
    // on.
    layout(round);
    if (g.n > 2) E.hud({ label: g.tm ? teamLabel(about.name) : `${about.name} · ${g.n}인` });
    show(g);
  },

  update() {
    if (round.over) return;
    const newest = collectEvents(round, MAX_QUEUED);
    // A jump shows the state without animating the lines that were skipped.
    if (newest) show(newest);
    // The rest holds back AI lines, queued events and the result alike. The result is looked for
    // only when the queue is empty, so the last lines are seen first.
    if (E.clock < round.restUntil) return;
    if (isAiTurn(round)) drawLine(dotsAi(round.g, round.g.n > 2 ? 'normal' : E.level)?.l ?? -1);
    else if (round.evq.length) showNext();
    else finishIfOver();
  },

  down(x, y) {
    round.cursor = -1;
    press(lineAt(round.g, x, y));
  },
  move(x, y) {
    // While the server is asked, the line that was sent stays marked.
    if (!round.waiting) round.hover = hasTurn(round) ? lineAt(round.g, x, y) : -1;
  },
  key(name) {
    const { g, cursor } = round;
    if (arrowDirection(name)) round.cursor = cursor < 0 ? Math.max(0, g.last) : lineBeside(g.B, cursor, name);
    else if (isConfirm(name) && cursor >= 0) press(cursor);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),

  partyScore: (st, seat) => boxesOf(st as DotsState, seat),
  partyLine: (st, seat) => `${(st as DotsState).tm ? '팀 ' : ''}칸 ${boxesOf(st as DotsState, seat)}개`,
  // A getter, because `init` puts a new object into `round`.
  get _s() {
    return round;
  },
});

/** Handles a press on a line, or beside all free ones (-1). */
function press(l: number): void {
  // For -1 the lookup gives undefined, which is not >= 0. On the player's turn a press beside the
  // lines therefore isn't refused: it goes on to `drawLine`, which ignores it.
  if (!hasTurn(round) || round.g.ln[l] >= 0) round.refusedAt = E.clock;
  else {
    // Has to precede `drawLine`: a local round clears the mark again in `show`, while online it
    // stays until a state arrives.
    round.hover = l;
    drawLine(l);
  }
}

/** Draws a line for the seat to move. A local round shows it at once; online it comes back as an event. */
function drawLine(l: number): void {
  if (l < 0) return;
  act(round, dots, { a: 'line', l });
  if (party()) return;
  showNext();
  // Checked at once, since `update` would get to it only after the rest that the line has just
  // set.
  finishIfOver();
}

// ── events ───────────────────────────────────────────────────────────────────────────────────────────────────────────

function showNext(): void {
  const event = nextEvent(round);
  if (!event) return;
  show(event.st);
  if (event.type === 'ev') animateLine(event.seat, event);
}

/** Puts a state on the screen. */
function show(g: DotsState): void {
  const { me } = round;
  patch(round, { g, hover: -1 });
  const mine = boxesOf(g, me);
  // Seats alternate between the teams, so the next seat is always an opponent: for seat 3 it is (3
  // + 1) % 4 = 0.
  E.hud({
    center: g.tm || E.p2 ? `${mine} : ${boxesOf(g, (me + 1) % g.n)}` : boxCount(mine),
    right: g.over ? '끝' : turnLabel(round),
  });
}

function animateLine(seat: number, { l, got = [] }: Drawn): void {
  const { g, me, drawnAt, filledAt } = round;
  const isLocal = seat === me || E.p2;
  drawnAt.set(l, E.clock);
  for (const box of got) filledAt.set(box, E.clock);
  // Online, the player's own line hardly delays the queue, while those of others are spaced out to
  // be followed one by one.
  round.restUntil = E.clock + (!party() ? REST.local : isLocal ? REST.own : REST.other);
  if (got.length) {
    // A line that closes two boxes gets one burst, at the first of them, and the popup "+2".
    const [x, y] = middle(view, got[0]);
    E.burst(x, y, col(g, seat), 14);
    E.popup(`+${got.length}`, x, y, col(g, seat), 18);
    E.sfx.score();
    E.haptic(isLocal ? 'medium' : 'light');
  } else {
    E.sfx.tap();
    if (isLocal) E.haptic('light');
  }
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function finishIfOver(): void {
  const result = finalResult(round);
  if (!result) return;
  const { winner } = result;
  // A player who was away at the end has not been sent the last lines.
  show(party<DotsState>()?.st ?? round.g);
  // From here on `update` returns at once, so the ending runs a single time.
  round.over = true;
  // null means that the game was broken off, unlike -1, which is a tie.
  if (winner === null) {
    round.msg = BROKEN_OFF;
    endBrokenOff(['칸', `${boxesOf(round.g, round.me)}개`]);
    return;
  }
  const outcome = outcomeOf(round, winner);
  round.msg = titleOf(round, winner, outcome);
  playEndSound(outcome);
  // Boxes record sides, not seats, so the winning seat has to be converted.
  if (outcome === 'win') celebrate(dotsSide(round.g, winner));
  E.end(outcome, { delay: 1.4, title: round.msg, stats: statsOf(round) });
}

function celebrate(side: number): void {
  for (const [box, owner] of round.g.box.entries()) if (owner === side) E.burst(...middle(view, box), SIDES[side], 5);
}

/** `winner` is -1 for a tie. */
function outcomeOf({ g, me }: Round, winner: number): Outcome {
  // In a tie, only a player who shares the top score gets a draw: 10, 10, 5 is a draw for seat 0,
  // but 5, 10, 10 is a loss. Two sides can't tie on 25 boxes.
  if (winner < 0) return boxesOf(g, me) === Math.max(...g.sc) ? 'draw' : 'loss';
  // With two at one device, either seat's victory counts as a win.
  return E.p2 || dotsSide(g, winner) === dotsSide(g, me) ? 'win' : 'loss';
}

function titleOf(table: Round, winner: number, outcome: Outcome): string {
  const { tm, sc } = table.g;
  if (E.p2) return `${winner < 0 ? '무승부' : `${nameOf(table, winner)} 승리!`} (${sc[0]} : ${sc[1]})`;
  if (tm) return { win: '우리 팀 승리!', draw: '무승부', loss: '상대 팀 승리' }[outcome];
  // A tie between others has no single winner to name.
  const loss = winner < 0 ? '패배' : `${nameOf(table, winner)} 승리`;
  return { win: '승리!', draw: '공동 1등 · 무승부', loss }[outcome];
}

function statsOf({ g, me }: Round): StatRow[] {
  const mine = `${boxesOf(g, me)}개`;
  if (!g.tm) return [['내 칸', mine], ['1등 칸', `${Math.max(...g.sc)}개`], modeRow(g.n)];
  return [
    ['방식', '팀전 2:2'],
    ['우리 팀 칸', mine],
    ['상대 팀 칸', `${boxesOf(g, (me + 1) % g.n)}개`],
  ];
}

/**
 * The level appears only in a two-seat round against the AI, because with more seats `update` has
 * the AIs play at normal.
 */
function modeRow(seats: number): StatRow {
  if (party()) return ['대결', `온라인 ${seats}명`];
  if (E.p2) return ['모드', '둘이 하기'];
  return seats > 2 ? ['인원', `${seats}인`] : ['AI', lvName(E.level)];
}
