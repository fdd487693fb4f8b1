/*
 * Checks Spades in two ways: scoring, bidding and card choice are called directly with small
 * made-up positions, while turns, refusals and the end of a game run through one fake stage shared
 * by the tests. A new hard game starts before each test, with `Math.random` seeded first and put
 * back afterwards. The last test plays whole games at each level and judges the cards against a
 * second statement of the rules, so its verdict does not rest on the game's own check.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { type PlayingCard, SPADE } from '../../kits/cards/deck.ts';
import { awaitsPlayer, type Cards, ME } from '../../kits/cards/trick/index.ts';
import { cards, text, texts } from '../../testing/cards.ts';
import { fakeStage } from '../../testing/stage.ts';
import { dealAt, playLikeTheAi, tapBox, tapCard } from '../../testing/tricks.ts';
import { AI_LV, aiBid, aiPlay, estimate } from './ai.ts';
import spades from './game.ts';
import { bidRects } from './picture.ts';
import { decided, scoreHand, US, winnerIsUs } from './rules.ts';

const phone = fakeStage();
const realRandom = Math.random;
/**
 * Read afresh on each call, because the games start only after this line has run.
 */
const round = () => spades._s;
/**
 * The rectangles are indexed by the bid itself, so index 0 is nil.
 */
const pressBid = (bid: number) => tapBox(phone, bidRects(round().seats)[bid]);

beforeEach(() => {
  Math.random = rng(1);
  phone.start(spades, { level: 'hard' });
});
afterEach(() => {
  Math.random = realRandom;
});

test('in the first hand the left seat bids and leads first; a bid counts only on the turn of the player', () => {
  // Seat 1 is the first to bid, so this press comes too early. If it counted, the first entry
  // below would be true.
  pressBid(5);
  phone.wait(2.5);
  // Compared with null, because a nil bid is 0 and would look like no bid in a truth test.
  expect(round().bids.map((bid) => bid !== null)).toEqual([false, true, true, true]);
  pressBid(0);
  phone.wait(1);
  expect([round().bids[ME], round().trick.map(({ p }) => p)]).toEqual([0, [1]]);
  expect(phone.texts).toContain('나 · 닐 부름 · 0판');
});

test.each([
  [{ hand: 'S5 D9' }, '스페이드는 깨지기 전에는 먼저 낼 수 없어요', null],
  [{ hand: 'S5 D9', trick: 'D5' }, '같은 무늬가 있으면 그 무늬를 내야 해요', null],
  [{ hand: 'S5 S9' }, '', null],
  [{ hand: 'S5 D9', trick: 'H5' }, '', '스페이드가 깨졌어요!'],
])('a tap on a spade in %o', (position, refusal, banner) => {
  patch(round(), { ...dealAt(position), phase: 'play', t: 0 });
  phone.frame();
  tapCard(phone, round(), round().hands[ME][0]);
  // An accepted spade leaves `msg` empty and sets `broken`, hence `!refusal`. With nothing but
  // spades in hand the lead is allowed and breaks them too, but no banner is expected.
  expect([round().msg, round().broken, phone.hud.banner]).toEqual([refusal, !refusal, banner]);
});

test.each([
  ['a contract made together', [3, 2], [1, 4], 0, 50, '성공 +50', 0],
  ['a failed contract', [3, 2], [3, 1], 4, -50, '실패 -50', 4],
  ['the tenth bag', [2, 2], [4, 5], 8, -55, '성공 +40 · 가방 +5 · 가방 10개 -100', 3],
  ['a failed nil, whose tricks do not help', [0, 4], [2, 3], 0, -138, '실패 -40 · 닐 실패 -100 · 가방 +2', 2],
  ['two nils', [0, 0], [0, 1], 0, 1, '닐 성공 +100 · 닐 실패 -100 · 가방 +1', 1],
  ['two bag penalties at once', [1, 1], [6, 7], 9, -169, '성공 +20 · 가방 +11 · 가방 20개 -200', 0],
])('scoring %s', (_, bids, tricks, carried, add, note, bags) => {
  // Team 0 holds seats 0 and 2, so the pairs go there; the fixed values of seats 1 and 3 must not
  // matter. The tenth bag: contract 4, made 9, so 8 + 5 = 13 bags, which gives 40 + 5 - 100 = -55
  // and carries 3.
  const score = scoreHand({ bids: [bids[0], 3, bids[1], 3], tricks: [tricks[0], 1, tricks[1], 1] }, US, carried);
  expect([score.add, score.note.join(' · '), score.bags]).toEqual([add, note, bags]);
});

test.each([
  [[499, -199], null],
  [[500, 480], true],
  [[520, 520], null],
  [[530, 560], false],
  [[-200, 120], false],
  [[-210, -210], null],
  [[-210, -250], true],
])('with totals of %o we have won: %s', (totals, won) => {
  // Both limits are inclusive, and equal totals play on even beyond them. `winnerIsUs` is asked
  // only about decided games.
  expect(decided(totals) ? winnerIsUs(totals) : null).toBe(won);
});

test('the last trick scores both teams, and the button ends the game', () => {
  // Twelve tricks are taken. The last goes to our team: contract 5 and made 6 add 51 to 460, while
  // the others make 7 of 8 and drop from 300 to 220.
  const tally = { bids: [3, 4, 2, 4], tricks: [3, 4, 2, 3], score: [460, 300] };
  patch(round(), { ...dealAt({ hand: 'S2' }), ...tally, phase: 'play' });
  spades.play(round().hands[ME][0]);
  phone.wait(4);
  expect([phone.hud.center, phone.hud.right, phone.result]).toEqual(['511 : 220', '가방 1 · 500점', null]);
  playLikeTheAi(phone, spades, round());
  phone.wait(0.3);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '우리 팀 승리!' });
});

test.each([
  ['S2 S3 S11 S1 H12 H13 H1 C13 D2 D3 D4 D5 D13', 1 + 0.4 + 0.7 + 2.3 + 0.7 + 0.6, 6, 6],
  ['S2 S3 H2 H3 H4 H5 C2 C3 C4 D2 D3 D4 D12', 0, 0, 1],
  ['S2 S11 H2 H3 H4 H5 C2 C3 C4 D2 D3 D4 D12', 0.4, 1, 1],
])('the hand %s is worth %d tricks', (hand, expected, bid, bidWithoutNil) => {
  expect(estimate(cards(hand))).toBeCloseTo(expected);
  // The hard skill may answer a worthless hand with nil, where the easy one is expected to bid 1.
  const bids = [AI_LV.hard, { ...AI_LV.easy, bidErr: 0 }].map((skill) => aiBid(cards(hand), skill));
  expect(bids).toEqual([bid, bidWithoutNil]);
});

test.each([
  ['leads a card that nothing can beat', { hand: 'H2 D13', earlier: 'D1' }, 3, 0, 'D13'],
  ['leads low without one', { hand: 'S2 H5 D13', broken: true }, 3, 0, 'H5'],
  ['wins as cheaply as it can', { hand: 'D2 D10 D1', trick: 'D9' }, 3, 0, 'D10'],
  ['trumps', { hand: 'S4 S9 H2', trick: 'D9' }, 3, 0, 'S4'],
  ["does not trump its partner's ace", { hand: 'S2 H7', trick: 'D1 D3' }, 3, 0, 'H7'],
  ["overtakes its partner's doubtful card", { hand: 'D2 D1', trick: 'D9 D3' }, 3, 0, 'D1'],
  ['avoids bags once the contract is made', { hand: 'D2 D1', trick: 'D9' }, 3, 5, 'D2'],
  ['sheds its highest loser for a nil', { hand: 'D2 D8 D1', trick: 'D9' }, 0, 0, 'D8'],
])('the hard AI %s', (_, position, bid, taken, expected) => {
  // The partner in seat 2 bids 2, so a bid of 3 makes a contract of 5, which five tricks taken
  // already fulfil. An ace is written as 1 but ranks above the king: D13 is unbeatable once D1 has
  // gone.
  const deal = { ...dealAt(position), bids: [bid, 3, 2, 3], tricks: [taken, 0, 0, 0] };
  expect(text(aiPlay(deal, ME, AI_LV.hard))).toBe(expected);
});

/** The rules once more, written as prohibitions and without the game's functions. */
function isForbidden(card: PlayingCard, hand: Cards, before: Cards): boolean {
  // `before` holds the cards of the whole hand so far, so the remainder by 4 is the number in the
  // current trick; 0 means that this card leads.
  const inTrick = before.length % 4;
  if (!hand.includes(card)) return true;
  if (!inTrick) return card.s === SPADE && before.every(({ s }) => s !== SPADE) && hand.some(({ s }) => s !== SPADE);
  // With six cards played, two are in the trick and the led one is at index 4.
  const led = before[before.length - inTrick].s;
  return card.s !== led && hand.some(({ s }) => s === led);
}

test.each(['easy', 'normal', 'hard'] as const)('four AIs at %s play whole games by the rules', (level) => {
  const faults: string[] = [];
  for (let game = 0; game < 20; game++) {
    phone.start(spades, { level });
    while (!spades.decided()) {
      while (round().phase !== 'result') {
        // Copied before the step, because the step may take a card out of the hand and add it to
        // `played`.
        const [hand, before] = [[...round().hands[round().turn]], [...round().played]];
        if (awaitsPlayer(round(), 'bid')) pressBid(aiBid(hand, AI_LV[level]));
        else if (awaitsPlayer(round(), 'play')) spades.play(spades.aiPlay(ME));
        else spades.update(1);
        // Undefined when the step played no card, as with a bid or a pause.
        const card = round().played.at(before.length);
        if (card && isForbidden(card, hand, before))
          faults.push(`${text(card)} of ${texts(hand)} after ${texts(before)}`);
      }
      expect(round().tricks.reduce((a, b) => a + b)).toBe(13);
      playLikeTheAi(phone, spades, round());
    }
  }
  // The faults are gathered as text, so a failure shows each card with its hand and the cards
  // before it.
  expect(faults).toEqual([]);
});
