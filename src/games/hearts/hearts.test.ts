/*
 * Tests hearts through a fake stage that taps and waits like a player, and through direct calls to
 * the rules and the AI. Most cases lay out a position with dealAt, where a card is written as suit
 * letter and rank, so S12 is the queen of spades and D1 the ace of diamonds. The last test lets
 * the AI play whole games and checks its cards against a second, independent statement of the
 * rules.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { CLUB, HEART, type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import { awaitsPlayer, type Deal, ME } from '../../kits/cards/trick/index.ts';
import { cards, text, texts } from '../../testing/cards.ts';
import { fakeStage } from '../../testing/stage.ts';
import { dealAt, playLikeTheAi, tapBox, tapCard } from '../../testing/tricks.ts';
import { AI_LV, aiPass, aiPlay } from './ai.ts';
import hearts from './game.ts';
import { passButton } from './picture.ts';
import { legal, standing } from './rules.ts';

const phone = fakeStage();
const realRandom = Math.random;
/**
 * A function, because starting the game replaces the round and a stored reference would go stale.
 */
const round = () => hearts._s;
const pressPass = () => tapBox(phone, passButton(round().seats));
/** A trick that has been played, so that the position is not in the first one. */
const earlier = 'C2 C3 C4 C5';

// Seeding comes before the start, so that whatever draws on Math.random from then on repeats from
// run to run.
beforeEach(() => {
  Math.random = rng(1);
  phone.start(hearts, { level: 'hard' });
});
// Math.random is global, so the real one has to be put back.
afterEach(() => {
  Math.random = realRandom;
});

// Columns: position, refused card, accepted card, message. The last row needs `earlier`, since
// without it the first-trick rule would answer instead of the one on unbroken hearts.
test.each([
  [{ hand: 'C2 C9 D5' }, 'C9', 'C2', '첫 판은 클로버 2로 시작해요'],
  [{ hand: 'C9 D5', trick: 'C2' }, 'D5', 'C9', '같은 무늬가 있으면 그 무늬를 내야 해요'],
  [{ hand: 'S12 H3 D5', trick: 'C2' }, 'S12', 'D5', '첫 판에는 하트나 스페이드 Q를 낼 수 없어요'],
  [{ hand: 'S12 H3', earlier }, 'H3', 'S12', '하트는 아직 먼저 낼 수 없어요 (하트가 깨지기 전)'],
])('in %o a tap on %s is refused, and %s is played', (position, refused, allowed, why) => {
  patch(round(), { ...dealAt(position), phase: 'play' });
  phone.frame();
  const tap = (name: string) => {
    for (const card of round().hands[ME]) if (text(card) === name) tapCard(phone, round(), card);
  };
  tap(refused);
  // The turn staying with the player shows that the refused card was not played.
  expect([round().turn, round().msg]).toEqual([ME, why]);
  tap(allowed);
  expect([round().turn, round().msg, round().broken]).toEqual([1, '', false]);
});

// The exceptions: a first trick with nothing harmless in hand, a lead from a hand of hearts alone,
// and a lead after hearts are broken.
test.each([
  [{ hand: 'S12 H3', trick: 'C2' }, 'S12 H3'],
  [{ hand: 'H3 H9', earlier }, 'H3 H9'],
  [{ hand: 'H3 D9', earlier, broken: true }, 'H3 D9'],
])('penalty cards are legal in %o', (position, expected) => {
  expect(texts(legal(dealAt(position), ME))).toBe(expected);
});

test.each([
  [0, 1, 3],
  [1, 3, 1],
  [2, 2, 2],
])('hand %d passes the last three picks to seat %d and gets those of seat %d', (handNo, to, from) => {
  round().handNo = handNo;
  // The gifts of the other seat are computed before the pass, because afterwards its hand is a
  // different one.
  const [mine, theirs] = [round().hands[ME], aiPass(round().hands[from])];
  // The second tap on card 1 takes it back, so only cards 0 and 2 are picked and the button must
  // not work yet.
  for (const i of [0, 1, 1, 2]) tapCard(phone, round(), mine[i]);
  pressPass();
  expect(round().phase).toBe('pass');
  // Cards 3 and 4 make four picks, which drops card 0 and leaves 2, 3 and 4; card 0 must therefore
  // stay in the hand.
  for (const i of [3, 4]) tapCard(phone, round(), mine[i]);
  pressPass();
  expect(round().hands[to]).toEqual(expect.arrayContaining(mine.slice(2, 5)));
  expect(round().hands[ME]).toEqual(expect.arrayContaining([mine[0], ...theirs]));
  expect([round().phase, round().fresh]).toEqual(['play', theirs]);
});

test('the fourth hand has no pass', () => {
  round().handNo = 3;
  hearts.newHand();
  expect([round().phase, phone.hud.right]).toEqual(['play', '4번째 판 · 100점에서 끝']);
});

test('a moon shot charges the others, and the game ends only with the button', () => {
  // The shot adds 26 to the other three: 70, 74 and 65 become 96, 100 and 91. Seat 2 reaches the
  // limit of 100, and the player's 90 is the lowest total.
  patch(round(), { ...dealAt({ hand: 'D1', earlier }), phase: 'play', pts: [26, 0, 0, 0], score: [90, 70, 74, 65] });
  hearts.play(round().hands[ME][0]);
  phone.wait(5);
  expect([round().score, phone.hud.banner, phone.result]).toEqual([[90, 96, 100, 91], '문 슛! 모두에게 26점', null]);
  expect(phone.texts).toContain('결과 보기');
  playLikeTheAi(phone, hearts, round());
  phone.wait(0.3);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '승리! 가장 낮은 점수' });
});

// Place is one more than the number of lower totals: 60 against 40 and 50 is third, while 40
// against another 40 shares first place.
test.each([
  [[40, 40, 60, 100], 1, 'draw'],
  [[60, 40, 60, 100], 2, 'loss'],
  [[60, 40, 50, 100], 3, 'loss'],
])('totals of %o give place %d', (totals, place, outcome) => {
  expect(standing(totals)).toEqual({ place, outcome });
});

// In the second hand five spades cut the queen's danger to 20. The two diamonds score 8 + 25 and 6
// + 25, and the nine of clubs comes just short with 18.
test.each([
  ['an unprotected queen with its high spades', 'S2 S12 S13 H2 H1 C3 C4 C5 C6 D3 D4 D5 D6', 'S12 S13 H1'],
  ['a short suit, and keeps a protected queen', 'S2 S3 S4 S5 S12 H2 H3 H4 C3 C4 C9 D3 D4', 'D4 D3 S12'],
])('the AI passes %s', (_, hand, expected) => {
  expect(texts(aiPass(cards(hand)))).toBe(expected);
});

// The hard level never plays at random, so each position has one answer. The two last-seat rows
// differ in one card: H2 on the table makes the trick cost a point, and the AI then wins with its
// lowest card.
test.each([
  ['fishes for the queen', { hand: 'S9 D2' }, 'S9'],
  ['does not fish while it holds the king', { hand: 'S9 S13 D5' }, 'D5'],
  ['leads a king of spades last', { hand: 'S13 D1' }, 'D1'],
  ['drops the queen under the ace', { hand: 'S2 S12 S13', trick: 'S1' }, 'S12'],
  ['ducks as high as it can', { hand: 'D2 D8 D13', trick: 'D9' }, 'D8'],
  ['wins a clean trick high when it is last', { hand: 'D10 D13', trick: 'D9 D2 D3' }, 'D13'],
  ['wins a trick with points low', { hand: 'D10 D13', trick: 'D9 H2 D3' }, 'D10'],
  ['discards the queen first', { hand: 'S12 H1', trick: 'D9' }, 'S12'],
  ['then a heart', { hand: 'S1 H2 H4', trick: 'D9' }, 'H4'],
  ['then a high spade while the queen is out', { hand: 'S13 C1', trick: 'D9' }, 'S13'],
  ['else its highest card', { hand: 'S13 C1', trick: 'D9 S12' }, 'C1'],
])('the hard AI %s', (_, position, expected) => {
  expect(text(aiPlay(dealAt({ ...position, earlier }), ME, AI_LV.hard))).toBe(expected);
});

/** The rules once more, written as prohibitions and without the game's functions. */
function isForbidden(card: PlayingCard, hand: readonly PlayingCard[], before: Deal['played']): boolean {
  const costs = ({ s, r }: PlayingCard) => s === HEART || (s === SPADE && r === 12);
  // Cards already in the current trick. After 6 cards it is 2, and the led card is before[4].
  const inTrick = before.length % 4;
  if (!hand.includes(card)) return true;
  if (!before.length) return card.s !== CLUB || card.r !== 2;
  if (!inTrick) return card.s === HEART && before.every(({ s }) => s !== HEART) && hand.some(({ s }) => s !== HEART);
  const led = before[before.length - inTrick].s;
  if (hand.some(({ s }) => s === led)) return card.s !== led;
  return before.length < 4 && costs(card) && !hand.every(costs);
}

test.each(['easy', 'normal', 'hard'] as const)('four AIs at %s play whole games by the rules', (level) => {
  const faults: string[] = [];
  for (let game = 0; game < 20; game++) {
    phone.start(hearts, { level });
    while (!hearts.decided()) {
      round().picked = aiPass(round().hands[ME]);
      pressPass();
      while (round().phase !== 'result') {
        // Copies, because the move below changes the hand and the list of played cards.
        const [hand, before] = [[...round().hands[round().turn]], [...round().played]];
        if (awaitsPlayer(round(), 'play')) hearts.play(hearts.aiPlay(ME));
        else hearts.update(1);
        // Undefined when the step played no card, as while the table is only moving on.
        const card = round().played.at(before.length);
        if (card && isForbidden(card, hand, before))
          faults.push(`${text(card)} of ${texts(hand)} after ${texts(before)}`);
      }
      // A full hand is 52 cards and 26 points: 13 hearts and 13 for the queen.
      expect([round().played.length, round().pts.reduce((a, b) => a + b)]).toEqual([52, 26]);
      playLikeTheAi(phone, hearts, round());
    }
  }
  expect(faults).toEqual([]);
});
