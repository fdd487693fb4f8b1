// Lets four hard AIs play hands of hearts, to see who ends up with the queen of spades and what a good pass is worth.

import { rng, shuffled } from '../../src/base/seed.ts';
import { AI_LV, aiPass, aiPlay } from '../../src/games/hearts/ai.ts';
import {
  firstLeader,
  handScores,
  isQueenOfSpades,
  moonShooter,
  PASS_SIZE,
  passCards,
  passDirection,
  ROLES,
  trickPoints,
} from '../../src/games/hearts/rules.ts';
import { deck, SPADE } from '../../src/kits/cards/deck.ts';
import {
  type Cards,
  type Deal,
  hi,
  ME,
  ofSuit,
  putCard,
  SEATS,
  sortHand,
  takeTrick,
} from '../../src/kits/cards/trick/rules.ts';
import { mean, shareOf, upTo } from './stats.ts';

/**
 * Every hand follows from its seed: the seed shuffles the deck, picks the passing direction and
 * feeds the random pass, so all ways of passing are compared on the same deals. Seat ME tries each
 * way in turn while the other seats pass as the AI does, and the hard AI then plays all four
 * seats. A further run with the AI's pass in every seat gives the figures on the queen of spades
 * and on moon shots.
 */
const HANDS = 20_000;
const HAND_SIZE = 13;

type Pass = (hand: Cards, seed: number) => Cards;

const byRank = (hand: Cards): Cards => hand.toSorted((a, b) => hi(a.r) - hi(b.r));
const PASSES: Record<string, Pass> = {
  lowest: (hand) => byRank(hand).slice(0, PASS_SIZE),
  // Adding HANDS keeps these seeds, 20001 to 40000, apart from the seeds 1 to 20000 that shuffle
  // the decks.
  random: (hand, seed) => shuffled(rng(HANDS + seed), hand).slice(0, PASS_SIZE),
  highest: (hand) => byRank(hand).slice(-PASS_SIZE),
  dangerous: aiPass,
};

/** The hands after passing left, right or across. Seat 0 passes by `pass`, the others as the AI does. */
function passedHands(seed: number, pass: Pass): Deal['hands'] {
  const cards = shuffled(rng(seed), deck());
  const hands = SEATS.map((p) => sortHand(cards.slice(HAND_SIZE * p, HAND_SIZE * (p + 1))));
  // All gifts are chosen from the hands as dealt, before any card changes seats.
  const gifts = hands.map((hand, p) => (p === ME ? pass(hand, seed) : aiPass(hand)));
  const direction = passDirection(seed % 3);
  return direction ? passCards(hands, gifts, direction) : hands;
}

function play(seed: number, pass: Pass) {
  const deal: Deal = { hands: passedHands(seed, pass), trick: [], played: [], turn: 0, broken: false };
  // The holder is whoever has the queen after the pass, and the spade count, which includes the
  // queen, is taken before play empties the hand.
  const holder = deal.hands.findIndex((hand) => hand.some(isQueenOfSpades));
  const holdersSpades = ofSuit(deal.hands[holder], SPADE).length;
  const points = SEATS.map(() => 0);
  let holderTookQueen = false;
  deal.turn = firstLeader(deal);
  while (deal.hands[ME].length) {
    for (const _ of SEATS) putCard(deal, aiPlay(deal, deal.turn, AI_LV.hard), ROLES);
    // Both values are read while the four cards still lie in the trick, so this must come before
    // takeTrick.
    const [penalty, hasQueen] = [trickPoints(deal), deal.trick.some(({ card }) => isQueenOfSpades(card))];
    const winner = takeTrick(deal, ROLES);
    points[winner] += penalty;
    if (hasQueen) holderTookQueen = winner === holder;
  }
  return { holdersSpades, holderTookQueen, points };
}

const playAll = (pass: Pass) => upTo(HANDS).map((seed) => play(seed, pass));

console.table(
  Object.entries(PASSES).map(([name, pass]) => ({
    name,
    points: mean(playAll(pass).map(({ points }) => handScores(points)[ME])).toFixed(1),
  })),
);

const played = playAll(aiPass);
console.table(
  upTo(6).map((spades) => {
    // The last row also gathers longer holdings: a hand with eight spades is counted under 6.
    const hands = played.filter(({ holdersSpades }) => Math.min(holdersSpades, 6) === spades);
    return { spades, hands: hands.length, tookOwnQueen: shareOf(hands, ({ holderTookQueen }) => holderTookQueen) };
  }),
);
console.log(`Moon shots ${shareOf(played, ({ points }) => moonShooter(points) >= 0)}`);
