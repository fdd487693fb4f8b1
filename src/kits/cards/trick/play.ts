// The course of a hand from the first lead to its result: the waits, the AI's turns and the player's taps.

import type { Outcome } from '../../../base/terms.ts';
import { trAs } from '../../../base/tr.ts';
import { patch } from '../../../base/util.ts';
import { E, type StatRow } from '../../../engine/e.ts';
import { lvName } from '../../../engine/levels.ts';
import { inRect } from '../../buttons.ts';
import { playEndSound } from '../../end-sound.ts';
import type { PlayingCard } from '../deck.ts';
import { handAt } from './layout.ts';
import { glideCards, startAtSeat } from './motion.ts';
import { resultButton } from './panel.ts';
import { awaitsPlayer, type TrickRound } from './round.ts';
import { bestEntry, type Cards, ME, putCard, SEATS, type SuitRoles, takeTrick } from './rules.ts';

/** One game's rules and actions. */
export interface TrickGame {
  legal(p: number): Cards;
  /** The sentence for a card that the player may not play. */
  whyNot(): string;
  aiPlay(p: number): PlayingCard;
  /** Plays a legal card for the seat to act, by way of `playCard`. */
  play(card: PlayingCard): void;
  /** Gives a full trick to its winner, by way of `collectTrick`. */
  endTrick(): void;
  /** Adds the hand's points to the totals. */
  endHand(): void;
  /** Whether the totals end the game. */
  decided(): boolean;
  newHand(): void;
  finishGame(): void;
}

export const MUST_FOLLOW_SUIT = '같은 무늬가 있으면 그 무늬를 내야 해요';

/** Seconds. */
const WAIT = { afterCard: 0.55, afterLastCard: 0.95, afterTrick: 0.6 };

/** Runs one frame. The game itself acts in the phases before the first lead. */
export function updateTable(game: TrickGame, round: TrickRound, dt: number): void {
  glideCards(round, dt);
  if (round.t > 0) round.t -= dt;
  else if (round.phase === 'trick') finishTrick(game, round);
  else if (round.phase === 'play' && round.turn !== ME) game.play(game.aiPlay(round.turn));
}

function finishTrick(game: TrickGame, round: TrickRound): void {
  game.endTrick();
  if (round.hands[ME].length) return;
  patch(round, { phase: 'result', resultAt: E.clock });
  game.endHand();
}

/** Handles a press on the player's hand during play, or on the result's button. */
export function pressTable(game: TrickGame, round: TrickRound, x: number, y: number): void {
  const card = handAt(round.rects, x, y);
  if (card && awaitsPlayer(round, 'play')) tapCard(game, round, card);
  else if (round.phase === 'result' && inRect(resultButton(round.seats), x, y)) leaveResult(game, round);
}

function tapCard(game: TrickGame, round: TrickRound, card: PlayingCard): void {
  if (game.legal(ME).includes(card)) {
    round.fresh = [];
    E.haptic('light');
    game.play(card);
  } else {
    patch(round, { msg: game.whyNot(), refused: { card, at: E.clock } });
    E.sfx.wrong();
    E.haptic('error');
  }
}

/** For the hook `settle`: once the player has no card left, plays the hand out and ends the game if that decides it. */
export function settleTable(game: TrickGame, round: TrickRound): void {
  if (round.hands[ME].length) return;
  const before = structuredClone(round);
  while (round.phase === 'play') game.play(game.aiPlay(round.turn));
  if (round.phase === 'trick') finishTrick(game, round);
  if (game.decided()) game.finishGame();
  else patch(round, before); // the game goes on, and the player has yet to see the last trick
}

function leaveResult(game: TrickGame, round: TrickRound): void {
  E.sfx.ui();
  if (game.decided()) {
    game.finishGame();
  } else {
    round.handNo++;
    game.newHand();
  }
}

// ── steps for a game's actions ───────────────────────────────────────────────────────────────────────────────────────

/** Plays a card for the seat to act. Returns whether it broke the guarded suit. */
export function playCard(round: TrickRound, card: PlayingCard, roles: SuitRoles): boolean {
  const wasBroken = round.broken;
  if (round.turn !== ME) startAtSeat(round, card, round.turn);
  putCard(round, card, roles);
  patch(round, { msg: '', t: WAIT.afterCard });
  if (round.trick.length === SEATS.length) {
    patch(round, { phase: 'trick', t: WAIT.afterLastCard, winning: bestEntry(round.trick, roles.trump).card });
  }
  return round.broken && !wasBroken;
}

/** Sends the full trick to its winner, who leads next. Returns that seat. */
export function collectTrick(round: TrickRound, roles: SuitRoles): number {
  const cards = round.trick.map(({ card }) => card);
  const winner = takeTrick(round, roles);
  patch(round, { phase: 'play', t: WAIT.afterTrick, old: { cards, to: winner, fade: 0 } });
  return winner;
}

/** Ends the round. `scoreRow` is the first row of the result. */
export function endGame({ handNo }: TrickRound, outcome: Outcome, title: string, scoreRow: StatRow): void {
  playEndSound(outcome);
  const hands = trAs(`${handNo + 1}판`, `카드 ${handNo + 1}판`);
  E.end(outcome, { title, delay: 0.2, stats: [scoreRow, ['판 수', hands], ['AI', lvName(E.level)]] });
}
