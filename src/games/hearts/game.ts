/*
 * Runs a game of hearts on top of the shared trick-table kit, which gets the rules as a table of
 * callbacks plus the current round. All state sits in one module variable that init replaces and
 * the other functions change in place. A hand starts in the passing phase or, when it has no pass,
 * goes straight to play. Finished tricks add to the hand's penalty points, and the end of the hand
 * turns those into totals.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { inRect } from '../../kits/buttons.ts';
import type { PlayingCard } from '../../kits/cards/deck.ts';
import {
  collectTrick,
  endGame,
  handAt,
  ledSuit,
  ME,
  MUST_FOLLOW_SUIT,
  NAMES,
  newTable,
  PINK,
  playCard,
  pressTable,
  refitTable,
  SEATS,
  settleTable,
  startAtSeat,
  startDealing,
  type TrickGame,
  updateTable,
} from '../../kits/cards/trick/index.ts';
import about from './about.ts';
import { AI_LV, aiPass, aiPlay } from './ai.ts';
import { draw, passButton } from './picture.ts';
import { freshHand, type Round } from './round.ts';
import {
  decided,
  firstLeader,
  giver,
  handScores,
  isFirstTrick,
  isQueenOfSpades,
  LIMIT,
  legal,
  moonShooter,
  PASS_SIZE,
  type PassDirection,
  passCards,
  passDirection,
  ROLES,
  standing,
  target,
  trickPoints,
} from './rules.ts';

const WAIT_BEFORE_LEAD = 0.9;
const TOP_SEAT = 2;

/**
 * Unset until init runs, so nothing here may read it at module load.
 */
let round: Round;

/**
 * The arrow functions read `round` when called, so they follow the new object that each init
 * creates.
 */
const hearts: TrickGame = {
  legal: (p) => legal(round, p),
  aiPlay: (p) => aiPlay(round, p, lvPick(AI_LV, E.level)),
  decided: () => decided(round.score),
  whyNot,
  play,
  endTrick,
  endHand,
  newHand,
  finishGame,
};

export default defineGame(about, {
  init() {
    // The totals are set here and not in freshHand, which is why they survive from hand to hand.
    round = { ...newTable(), ...freshHand(), score: SEATS.map(() => 0) };
    startHand();
  },
  update: (dt) => updateTable(hearts, round, dt),
  down(x, y) {
    if (round.phase === 'pass') pressWhilePassing(x, y);
    else pressTable(hearts, round, x, y);
  },
  layout: () => refitTable(round),
  settle: () => settleTable(hearts, round),
  draw: (c) => draw(c, round),

  ...hearts,
  // A getter, because a plain property would keep the value from module load, before init has run.
  get _s() {
    return round;
  },
});

function newHand(): void {
  patch(round, freshHand());
  startHand();
}

function startHand(): void {
  // Null for hands 3, 7 and so on, counted from 0; those skip the passing phase.
  const direction = passDirection(round.handNo);
  startDealing(round);
  if (direction) round.msg = `${direction.name} 사람에게 줄 카드 3장을 고르세요`;
  else startPlay();
  hud();
}

function hud(): void {
  E.hud({ center: String(round.score[ME]), right: `${round.handNo + 1}번째 판 · ${LIMIT}점에서 끝` });
}

// ── passing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function pressWhilePassing(x: number, y: number): void {
  const { rects, picked, seats, handNo } = round;
  // A card under the finger wins over the button, and the button does nothing until three cards
  // are picked.
  const card = handAt(rects, x, y);
  const direction = passDirection(handNo);
  if (card) togglePick(card);
  else if (direction && picked.length === PASS_SIZE && inRect(passButton(seats), x, y)) doPass(direction);
}

/** A fourth pick replaces the earliest one. */
function togglePick(card: PlayingCard): void {
  const { picked } = round;
  // With A, B, C picked, tapping D leaves B, C, D; tapping B again instead leaves A, C.
  round.picked = picked.includes(card) ? picked.filter((each) => each !== card) : [...picked, card].slice(-PASS_SIZE);
  E.sfx.tap();
}

function doPass(direction: PassDirection): void {
  // All gifts are chosen from the hands as they were before any card moves, so no seat can pass on
  // a card it has just received.
  const gifts = round.hands.map((hand, p) => (p === ME ? round.picked : aiPass(hand)));
  const from = giver(ME, direction);
  for (const card of gifts[from]) startAtSeat(round, card, from);
  patch(round, {
    hands: passCards(round.hands, gifts, direction),
    old: { cards: gifts[ME], to: target(ME, direction), fade: 0 },
    fresh: gifts[from],
    picked: [],
  });
  E.sfx.flip();
  // Must follow the exchange: the 2 of clubs may have changed hands, and its holder leads.
  startPlay();
}

// ── playing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function startPlay(): void {
  const turn = firstLeader(round);
  const msg = turn === ME ? '클로버 2로 시작하세요' : `${NAMES[turn]}이 클로버 2로 시작해요`;
  patch(round, { phase: 'play', turn, msg, t: WAIT_BEFORE_LEAD });
}

/**
 * Derives the reason from the position, not from the refused card. It holds only after a refusal:
 * a lead can fail on the 2 of clubs or on unbroken hearts, and a player without the led suit is
 * restricted only in the first trick.
 */
function whyNot(): string {
  const led = ledSuit(round);
  if (led === undefined) {
    return isFirstTrick(round) ? '첫 판은 클로버 2로 시작해요' : '하트는 아직 먼저 낼 수 없어요 (하트가 깨지기 전)';
  }
  const canFollow = round.hands[ME].some(({ s }) => s === led);
  return canFollow ? MUST_FOLLOW_SUIT : '첫 판에는 하트나 스페이드 Q를 낼 수 없어요';
}

function play(card: PlayingCard): void {
  const broke = playCard(round, card, ROLES);
  if (broke) E.banner('하트가 깨졌어요!', 'heart', 1000);
  if (isQueenOfSpades(card)) E.sfx.hit();
  else E.sfx.flip();
}

function endTrick(): void {
  // Counted before collectTrick, because trickPoints reads the cards still in the trick.
  const points = trickPoints(round);
  const winner = collectTrick(round, ROLES);
  if (!points) return;
  round.pts[winner] += points;
  // After the last trick the result panel opens, and a popup would float over its figures.
  if (round.hands[ME].length) showPenalty(winner, points);
  if (winner === ME) E.sfx.wrong();
  else E.sfx.point();
}

/** The popup rises, so at the top seat it starts below the name to stay clear of the HUD. */
function showPenalty(p: number, points: number): void {
  const { x, y } = round.seats.seat[p];
  E.popup(`+${points}`, x, y + (p === TOP_SEAT ? 80 : -16), PINK, 20);
}

// ── scoring ──────────────────────────────────────────────────────────────────────────────────────────────────────────

function endHand(): void {
  // `pts` stays as it is, since the result panel computes the same scores from it again. After a
  // moon shot [26, 0, 0, 0] adds [0, 26, 26, 26].
  const add = handScores(round.pts);
  const shooter = moonShooter(round.pts);
  if (shooter >= 0) E.banner(shooter === ME ? '문 슛! 모두에게 26점' : `${NAMES[shooter]}이 문 슛!`, 'crown', 1800);
  round.score = round.score.map((total, p) => total + add[p]);
  hud();
}

function finishGame(): void {
  const { place, outcome } = standing(round.score);
  const title = { win: '승리! 가장 낮은 점수', draw: '공동 1위', loss: `${place}등` }[outcome];
  endGame(round, outcome, title, ['내 점수', `${round.score[ME]}점`]);
}
