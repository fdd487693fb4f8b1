// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { Auth } from '../../account/auth.ts';
import { player } from '../../account/player.ts';
import { Stats } from '../../account/stats.ts';
import { Ads } from '../../ads/ads.ts';
import { deferred } from '../../ads/wait.ts';
import type { Outcome } from '../../base/terms.ts';
import { dailyOf } from '../../catalogue/daily.ts';
import { E } from '../../engine/e.ts';
import { Api } from '../../net/api.ts';
import { createPartyMatch } from '../../net/party-match.ts';
import { createMatch } from '../../net/realtime-match.ts';
import { createTurnMatch } from '../../net/turn-match.ts';
import { Daily, keep } from '../../ranking/daily.ts';
import { Rank } from '../../ranking/rank.ts';
import type { Submitted } from '../../ranking/submit.ts';
import { bareGame } from '../../testing/games.ts';
import { fakeStage } from '../../testing/stage.ts';
import { sheet } from '../../ui/sheet.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { enter } from '../round/round.ts';
import { state } from '../session/state.ts';

// The real page supplies the elements that the result code looks up. Script and link tags are cut,
// each to the end of its line, so that the test document loads nothing of its own.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const { showResult } = await import('./result.ts'); // needs #result at import
const at = (selector: string) => document.querySelector(`#result ${selector}`) as HTMLElement;
/**
 * Runs of white space become one blank, so expectations do not depend on how the templates are
 * indented. A missing element throws here, as the cast in `at` hides a null.
 */
const says = (selector: string) => at(selector).textContent?.replace(/\s+/g, ' ').trim();

vi.stubGlobal('fetch', () => new Promise(() => {})); // requests never finish
let phone: ReturnType<typeof fakeStage>;
/**
 * Resolves the promise of the latest `Rank.submit`. Each submission replaces it, so a test that
 * needs an earlier one must keep it first.
 */
let answer: (told: Submitted) => void;

beforeEach(() => {
  vi.useFakeTimers();
  // Storage has to be emptied before `Stats.load` below, or an earlier test's best score could
  // decide whether a result is a new best.
  localStorage.clear();
  phone = fakeStage();
  E.onEnd = showResult;
  vi.spyOn(Rank, 'startTicket').mockReturnValue();
  vi.spyOn(Rank, 'submit').mockImplementation(() => new Promise((told) => (answer = told)));
  player.user = { id: 'umint01', email: '', nick: '민트', points: 0, guest: false, admin: false };
  Stats.load('umint01');
});

/** Plays a round to its end: a match with its outcome, or a game with its score. */
function finish(how: Outcome | number | null): void {
  const outcome = typeof how === 'string' ? how : null;
  // The progress box towards the ranking appears only for a versus game, so a result with an
  // outcome is played in hearts and one with a score in snake.
  enter(bareGame(outcome ? 'hearts' : 'snake'), 0, 0);
  end(outcome, typeof how === 'number' ? how : null);
}
function end(outcome: Outcome | null, score: number | null, note?: string): void {
  // Lets the round run for a while before it ends; the second wait, 0.2, is longer than the end's
  // delay of 0.1, so the result is up when this returns.
  phone.wait(2);
  E.end(outcome, { final: true, delay: 0.1, score, note });
  phone.wait(0.2);
}

const reply = (from: number | null, to: number | null, got = 3) => ({
  before: { rank: from, total: 9 },
  after: { rank: to, total: 9 },
  pts: { got, bal: 503 },
});
const refused: Submitted = { rejected: true, msg: '너무 빨라요' };

// In the first row, going from place 5 to 2 gives ▲3, and place 2 of 9 is 22.2 percent, shown as
// 23. No earlier place gives NEW. With 4 matches of the 10 needed, 6 remain. A null answer means
// the record waits on the device.
test.each<[what: string, how: Outcome | number | null, told: Submitted, rank: RegExp, points: string]>([
  ['placed', 9, reply(5, 2), /보통 랭킹 2위9명 중 · 상위 23% ▲3$/, '+3P'],
  ['enough points for today', 9, reply(null, 1, 0), /1위.* NEW$/, '오늘 게임 포인트를 다 받았어요'],
  ['too few matches yet', 'win', { ...reply(null, null), n: 4, min: 10 }, /등록까지 6판/, '+3P'],
  ['kept for later', 9, null, /^기록을 보내지 못했어요/, '포인트는 연결되면 들어와요'],
  ['refused', 9, refused, /반영되지 않았어요너무 빨라요$/, '기록 없음'],
  ['without a score', null, { skip: true }, /^$/, '기록 없음'],
])('a result tells what became of its record: %s', async (_, how, told, rank, points) => {
  finish(how);
  answer(told);
  // Advancing by 0 ms moves no clock but lets the promise callbacks run, which fill in the rank
  // and the points.
  await vi.advanceTimersByTimeAsync(0);
  expect(says('[data-rank]')).toMatch(rank);
  expect(says('[data-pts]')).toBe(points);
});

test('a result shows the note that the game has added', () => {
  enter(bareGame('snake'), 0, 0);
  end(null, null, '연습은 기록하지 않아요');
  expect(says('.res')).toContain('연습은 기록하지 않아요');
});

test('a reply that arrives after the next round has ended only adds its trophy to the inventory', async () => {
  const got = vi.spyOn(Wallet, 'gotItem').mockReturnValue();
  finish(9);
  // Must be saved before the next round ends, since that round's submission overwrites `answer`.
  const late = answer;
  at('[data-r="again"]').click();
  await vi.advanceTimersByTimeAsync(0);
  end(null, 7);
  late({ ...reply(null, 1), trophy: true });
  await vi.advanceTimersByTimeAsync(1000);
  // The second round's own answer never arrives, so its points still show the waiting sign; the
  // first round's 3 points must not appear there.
  expect([says('[data-pts]'), got.mock.calls]).toEqual(['…', [['gd_trophy']]]);
});

test('practice in place of a ranked match is followed by practice, also when the connection is back', async () => {
  enter(bareGame('chess'), 0, 0, { practice: true });
  end('win', null);
  at('[data-r="again"]').click();
  await vi.advanceTimersByTimeAsync(0);
  expect([E.state, state.playPractice, sheet.isOpen()]).toEqual(['play', true, false]);
});

test('a new best is celebrated, and its score counts up', async () => {
  // Gives the game an earlier best of 8, so that 1234 is an improvement and not merely a first
  // score.
  Stats.record('snake', { outcome: null, score: 8, duration: 9, level: 'normal' });
  finish(1234);
  // The number starts at 0 and rises with the timers, so it is read once before they advance and
  // once after 800 ms.
  expect([says('h2'), says('[data-score]')]).toEqual(['최고 기록 경신!', '0점']);
  expect(document.querySelectorAll('#result .cele > i').length).toBe(36);
  await vi.advanceTimersByTimeAsync(800);
  expect(says('[data-score]')).toBe('1,234점');
});

test('a daily challenge that the server no longer takes says so, and can still be shared', async () => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('{"error":"bad"}', { status: 400 }));
  const share = vi.fn(async () => {});
  vi.stubGlobal('navigator', { share });
  // `official` makes this the day's first play, so the score is really sent and meets the 400
  // reply.
  state.dly = { ...dailyOf('2026-10-28'), official: true };
  finish(9);
  await vi.advanceTimersByTimeAsync(0);
  expect(says('[data-rank]')).toContain('오늘의 한판 #2 · 9점날이 지나서 순위에 오르지 못했어요 · 새 판이 나왔어요');
  at('[data-r="dshare"]').click();
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ title: '모라솔 오늘의 한판 #2' }));
});

test("practice on the day's board tells the place that the first play has by now, and leads to the day's places", async () => {
  const today = Daily.today();
  // The stored place is 3 of 5, while the server's reply below says 4 of 8. The texts expected
  // later can therefore come only from the fresh reply.
  keep(today.date, { game: today.game, score: 9, dv: 't', at: 0, rank: 3, total: 5, rankedAt: 0 });
  vi.spyOn(Api, 'get').mockResolvedValue({ dv: 't', total: 8, at: { rank: 4 }, top: [] });
  state.dly = { ...today, official: false };
  finish(7);
  // Focus is set before the reply arrives, to show that updating the box does not take it from the
  // button.
  at('[data-r="dshare"]').focus();
  await vi.advanceTimersByTimeAsync(0);
  expect(says('[data-rank]')).toContain('첫 판 9점 · 8명 중 4위');
  expect(document.activeElement).toBe(at('[data-r="dshare"]'));
  const share = vi.fn(async () => {});
  vi.stubGlobal('navigator', { share });
  // Moves the clock ten minutes on without firing timers; the shared text must still carry the
  // newer place.
  vi.setSystemTime(Date.now() + 600_000);
  at('[data-r="dshare"]').click();
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ text: expect.stringContaining('8명 중 4위') }));
  at('[data-r="rank"]').click();
  await vi.advanceTimersByTimeAsync(1000);
  expect(document.querySelector('.daily-sheet')?.textContent).toContain('8명 중 4위');
  // The tests share one document, so an open sheet would carry over into the next one.
  sheet.close(true);
});

test('leaving a result waits for the interstitial, and ignores presses meanwhile', async () => {
  const ad = deferred<void>();
  // Spying again on a method returns the existing spy, so the calls of earlier tests are cleared
  // before counting.
  const pacing = vi.spyOn(Ads, 'maybeInterstitial').mockClear().mockReturnValueOnce(ad.promise);
  finish(9);
  for (const action of ['again', 'home']) at(`[data-r="${action}"]`).click();
  await vi.advanceTimersByTimeAsync(5000);
  // While the ad is pending the result stays up, and the second press asks for no further ad.
  expect([E.state, pacing.mock.calls.length]).toEqual(['over', 1]);
  ad.resolve();
  await vi.advanceTimersByTimeAsync(0);
  // The state is 'play' because the first press, "again", is carried out; "home" would have led to
  // 'idle'.
  expect(E.state).toBe('play');
});

test('no interstitial follows a match with people', async () => {
  const pacing = vi.spyOn(Ads, 'maybeInterstitial').mockClear();
  const start = { you: 0, opp: { nick: '도토리', cos: {} }, left: 0, rk: '', time: 60, turn: 0 } as const;
  // The start message names no `ai`, so this is a match between people.
  const online = createTurnMatch({ ...start, t: 'start', kind: 'turn', game: 'chess', st: { moves: 0 } });
  enter(bareGame('chess'), 0, 0, { online });
  // The match has to receive its end before the round ends, so that its result is there when the
  // panel is shown.
  online.onMessage({ t: 'end', r: 'win', why: 'resign' });
  end('win', null);
  at('[data-r="home"]').click();
  await vi.advanceTimersByTimeAsync(0);
  expect([E.state, pacing.mock.calls.length]).toEqual(['idle', 0]);
});

test('a guest is told the place of the score, which equal ones do not push down', async () => {
  player.user = { id: 'guest', email: '', nick: '', points: 0, guest: true, admin: false };
  // One score, 12, is higher than the guest's 9, and the equal 9 does not count against it: place
  // 2.
  const top = [12, 9, 7].map((v, i) => ({ uid: `u${i}`, nick: '도토리', cos: {}, v, rank: i + 1 }));
  vi.spyOn(Rank, 'board').mockResolvedValue({ top, total: 3, me: null, paid: false, week: 'cur', ends: 0 });
  finish(9);
  await vi.advanceTimersByTimeAsync(0);
  expect(says('[data-rank]')).toContain('이번 주 2위');
});

test('equal players of a party share a place', () => {
  const players = ['민트', '라임', '도토리', '밤톨'].map((nick) => ({ nick, cos: {} }));
  const start = { code: '1234', game: 'dots', you: 0, time: 30, rk: '', n: 0, left: 0, players };
  const online = createPartyMatch({ ...start, t: 'pstart', st: [] });
  enter({ ...bareGame('dots'), partyScore: (st, seat) => (st as number[])[seat] }, 0, 0, { online });
  // Seats 1 and 3 have 4 points, seat 2 has 2 and seat 0 has 1. Sorted, that reads 4, 4, 2, 1, and
  // as the tie takes up two places, the next player is third.
  online.onMessage({ t: 'pend', st: [1, 4, 2, 4], players, winner: null });
  end('draw', null);
  expect([...document.querySelectorAll('.party-places i')].map((place) => place.textContent)).toEqual([...'1134']);
});

test('after a lost line the balance is fetched again, as the server may return the stake', async () => {
  const refresh = vi.spyOn(Auth, 'refresh').mockResolvedValue(null);
  const arena = { w: 600, h: 1000, pw: 156, ph: 20, br: 13, py0: 930, py1: 70 };
  const opp = { nick: '도토리', cos: {} };
  const online = createMatch({ t: 'start', game: 'pong', you: 0, opp, arena, stake: 100 });
  enter(bareGame('pong'), 0, 0, { online });
  // The line closes with no end message, so the fate of the stake of 100 is unknown to the app.
  online.onMessage({ t: 'closed' });
  end('loss', null);
  // The refresh may come some time after the result, so the clock runs 16 seconds before the calls
  // are counted.
  await vi.advanceTimersByTimeAsync(16_000);
  expect(refresh).toHaveBeenCalledOnce();
});
