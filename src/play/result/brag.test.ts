// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { player } from '../../account/player.ts';
import { Stats } from '../../account/stats.ts';
import { $ } from '../../base/dom.ts';
import { challengeFrom } from '../../base/route.ts';
import { dailyOf } from '../../catalogue/daily.ts';
import { E } from '../../engine/e.ts';
import { bareGame } from '../../testing/games.ts';
import { fakeStage } from '../../testing/stage.ts';
import { begin, enter } from '../round/round.ts';
import { state } from '../session/state.ts';

// The regex drops everything from a script or link tag to the end of its line, so the page's
// elements exist without its code or styles being loaded.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const { showResult } = await import('./result.ts'); // needs #result at import
const { addRank, duelCard } = await import('./brag.ts');
vi.stubGlobal('fetch', () => new Promise(() => {})); // requests never finish
// Vitest hoists this call above the imports, so the brag sheet gets the failing drawCard wherever
// the mock stands. The rejection is what produces the "못했어요" text awaited below.
vi.mock('../../social/brag-card.ts', () => ({ drawCard: () => Promise.reject(new Error('no canvas')) }));
// The key ends in the member's id and the value is JSON, hence the inner quotes. The same code is
// expected as `r` in the member's link, while the guest's link has none.
localStorage.setItem('qm.ref.mine.umint01', '"MNT2345"');

// `by` has three meanings: a nickname is expected in the challenge as it is, an empty string means
// a challenge without a name, and null means that the link carries no challenge at all.
test.each([
  { name: "a member's round", id: 'apple10', guest: false, daily: false, by: '민트' },
  { name: "a guest's round", id: 'apple10', guest: true, daily: false, by: '' },
  { name: 'the daily challenge', id: 'apple10', guest: false, daily: true, by: null },
  { name: 'a game without a seeded board', id: 'snake', guest: false, daily: false, by: null },
])('the link of $name, which can be copied even without a picture', async ({ id, guest, daily, by }) => {
  const phone = fakeStage();
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  player.user = { id: guest ? 'guest' : 'umint01', email: '', nick: '민트', points: 0, guest, admin: false };
  Stats.load(player.user.id);
  E.onEnd = showResult;
  state.dly = daily ? { ...dailyOf('2026-11-01'), official: false } : null;
  enter(bareGame(id), 0, 0);
  // The end is delayed by 0.1 s and the stage is then advanced by 0.2 s, so the result panel and
  // its brag button exist before the click.
  E.end(null, { final: true, delay: 0.1, score: 87 });
  phone.wait(0.2);

  // A preview left from the case before could already contain the awaited text, so the wait also
  // demands that this element has left the document.
  const earlier = $('.brag-preview');
  $('[data-r="brag"]')?.click();
  await vi.waitUntil(() => !earlier?.isConnected && $('.brag-preview')?.textContent?.includes('못했어요'), 20_000);
  $('[data-brag="copy"]')?.click();
  const link = copied.mock.lastCall?.[0] ?? '';
  expect(challengeFrom(link)).toEqual(by === null ? undefined : { game: id, seed: E.seed, score: 87, lv: E.level, by });
  const { searchParams } = new URL(link);
  expect([searchParams.get('r'), searchParams.get('lv')]).toEqual([guest ? null : 'MNT2345', E.level]);

  begin(); // as a rematch would
  await vi.waitUntil(() => !$('.brag-preview'), 20_000);
});

// The place after the round is 1 in each case. Without a new best, an unchanged place belongs to
// an earlier round and is left off; a new best or a move from 2 to 1 earns it. Hearts is ranked by
// win rate, so its place shows even when unchanged.
test.each([
  { game: 'snake', was: 1, best: false, rank: undefined },
  { game: 'snake', was: 1, best: true, rank: '이번 주 랭킹 1위' },
  { game: 'snake', was: 2, best: undefined, rank: '이번 주 랭킹 1위' },
  { game: 'hearts', was: 1, best: undefined, rank: '이번 주 승률 랭킹 1위' },
])('a card names the place that its round holds: $game, was $was, best $best', ({ game, was, best, rank }) => {
  const card = duelCard(bareGame(game), 'win', '도토리');
  addRank(card, { before: { rank: was, total: 9 }, after: { rank: 1, total: 9 }, best });
  expect(card.rank).toBe(rank);
});
