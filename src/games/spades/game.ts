/*
 * Connects the rules, the AI and the picture of spades to the shared trick-game table. A hand is
 * dealt, bid and played, then scored into `round`, until the score decides the game. This code
 * handles the bidding itself and leaves dealing and the play of tricks to the shared table, which
 * gets the `spades` object with the steps that differ by game. All of it works on the one `round`
 * that `init` creates.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { inRect } from '../../kits/buttons.ts';
import type { PlayingCard } from '../../kits/cards/deck.ts';
import {
  awaitsPlayer,
  collectTrick,
  endGame,
  ME,
  MUST_FOLLOW_SUIT,
  newTable,
  playCard,
  pressTable,
  refitTable,
  seatAfter,
  settleTable,
  startDealing,
  type TrickGame,
  updateTable,
} from '../../kits/cards/trick/index.ts';
import about from './about.ts';
import { AI_LV, aiBid, aiPlay } from './ai.ts';
import { bidRects, draw } from './picture.ts';
import { freshHand, type Round } from './round.ts';
import { decided, GOAL, legal, ROLES, scoreHand, TEAMS, teamOf, US, winnerIsUs } from './rules.ts';

/** Seconds. */
const WAIT = { afterBid: 0.5, beforeLead: 0.8 };

let round: Round;

const skill = () => lvPick(AI_LV, E.level);

const spades: TrickGame = {
  legal: (p) => legal(round, p),
  aiPlay: (p) => aiPlay(round, p, skill()),
  // An empty trick has no suit to follow, so a refused lead is explained by unbroken spades.
  whyNot: () => (round.trick.length ? MUST_FOLLOW_SUIT : '스페이드는 깨지기 전에는 먼저 낼 수 없어요'),
  decided: () => decided(round.score),
  play,
  endTrick,
  endHand,
  newHand,
  finishGame,
};

export default defineGame(about, {
  init() {
    // Empty results, so that the display and the first scoring find a bag count for both teams.
    const last = TEAMS.map(() => ({ add: 0, note: [], bags: 0 }));
    round = { ...newTable(), ...freshHand(0), score: [0, 0], last };
    startHand();
  },
  update(dt) {
    const { phase, turn, t, hands } = round;
    // The other seats bid one at a time, each after the pause that the previous bid set.
    if (phase === 'bid' && turn !== ME && t <= 0) bidDone(aiBid(hands[turn], skill()));
    updateTable(spades, round, dt);
  },
  down(x, y) {
    if (awaitsPlayer(round, 'bid')) pressBid(x, y);
    else pressTable(spades, round, x, y);
  },
  layout: () => refitTable(round),
  settle: () => settleTable(spades, round),
  draw: (c) => draw(c, round),

  ...spades,
  get _s() {
    return round;
  },
});

function newHand(): void {
  patch(round, freshHand(round.handNo));
  startHand();
}

function startHand(): void {
  startDealing(round);
  hud();
}

const scoreText = (): string => round.score.join(' : ');
const hud = (): void => E.hud({ center: scoreText(), right: `가방 ${round.last[US].bags} · ${GOAL}점` });

// ── bidding ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function pressBid(x: number, y: number): void {
  // The squares are in order from nil up, so the index is the bid. A press between or outside them
  // gives -1 and does nothing.
  const bid = bidRects(round.seats).findIndex((square) => inRect(square, x, y));
  if (bid >= 0) bidDone(bid);
}

/** Records the bid of the seat to act. After the fourth, the turn is back at the first bidder, who leads. */
function bidDone(bid: number): void {
  round.bids[round.turn] = bid;
  patch(round, { turn: seatAfter(round.turn), t: WAIT.afterBid });
  // Looks for null, not for a falsy value, because a bid of 0 is a real bid. The longer pause
  // replaces the one set just above.
  if (!round.bids.includes(null)) patch(round, { phase: 'play', t: WAIT.beforeLead });
  E.sfx.tap();
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function play(card: PlayingCard): void {
  // Read before `playCard` changes the table. The banner is only for spades broken while
  // following.
  const isLead = round.trick.length === 0;
  const broke = playCard(round, card, ROLES);
  if (broke && !isLead) E.banner('스페이드가 깨졌어요!', 'bolt', 1000);
  E.sfx.flip();
}

function endTrick(): void {
  const winner = collectTrick(round, ROLES);
  round.tricks[winner]++;
  if (teamOf(winner) === US) E.sfx.point();
  else E.sfx.move();
}

// ── scoring ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function endHand(): void {
  // Each team's bags from the hand before go into its new result, so `last` must not be replaced
  // until both are worked out.
  const last = TEAMS.map((team) => scoreHand(round, team, round.last[team].bags));
  // A score of [120, 80] with 52 and -40 to add becomes [172, 40].
  patch(round, { last, score: round.score.map((total, team) => total + last[team].add) });
  hud();
}

function finishGame(): void {
  const won = winnerIsUs(round.score);
  endGame(round, won ? 'win' : 'loss', won ? '우리 팀 승리!' : '상대 팀 승리', ['점수', scoreText()]);
}
