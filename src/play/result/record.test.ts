// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }
import { beforeEach, describe, expect, test } from 'vitest';
import type { RoundResult } from '../../engine/e.ts';
import { answers, fakeService, MINT, open, requests, settled, signIn } from '../../testing/account.ts';

fakeService();

/**
 * The modules are imported after the app is open and signed in, and all together, so that the
 * state, runtime and statistics the tests touch are the ones `record` works with.
 */
async function load() {
  const app = await open('elsewhere');
  await signIn(app, MINT, { token: 'mint' });
  const modules = await Promise.all([
    import('./record.ts'),
    import('../session/state.ts'),
    import('../../engine/runtime.ts'),
    import('../../catalogue/index.ts'),
    import('../../account/stats.ts'),
  ]);
  const [{ record }, { state }, { runtime }, { byId }, { Stats }] = modules;
  return { record, state, runtime, byId, Stats };
}
let house: Awaited<ReturnType<typeof load>>;
beforeEach(async () => {
  answers['POST /record'] = () => ({ before: {}, after: { rank: 2, total: 9 } });
  house = await load();
});

const scored: RoundResult = { outcome: null, score: 50, stats: [], duration: 40 };
const won: RoundResult = { outcome: 'win', score: null, stats: [], duration: 40 };
const today = { date: '2026-10-27', no: 1, game: 'apple10', lv: 'normal', seed: 7 } as const;

/** Plays a round to its end. Returns what was stored locally, what was sent, and the record's answer. */
async function finish(id: string, result: RoundResult, kind: object = {}, online: object | null = null) {
  const { record, state, runtime, byId, Stats } = house;
  Object.assign(state, kind);
  Object.assign(runtime, { online });
  // Emptied just before the round, so `sent` lists only what this round caused.
  requests.length = 0;
  const game = byId(id);
  if (!game) throw new Error(id);
  const { answer, daily } = record(game, 'normal', result);
  // Both answers must settle before the requests are read. `daily` is undefined unless the round
  // has a daily challenge in the state.
  const told = await answer;
  await daily?.answer;
  await settled();
  const sent = requests.map(({ route }) => route).filter((route) => /record|daily/.test(route));
  return { plays: Stats.game(id).plays, sent, told };
}

/**
 * `rankedMatch` asks for both the kind 'turn' and an `ai`; lacking either, the round would go on
 * to the ordinary ranking.
 */
const match = (result: object) => ({ kind: 'turn', ai: 'normal', result });

// Columns: game, result, state flags, local plays, requests, answer. `playPractice` is also set in
// the rows for power, free and friendly, which shows that the more specific flag decides the
// answer. An empty `sent` has to match exactly, so it demands that nothing was sent.
test.each([
  ['a game alone', 'snake', scored, {}, 1, ['POST /record'], { after: { rank: 2 } }],
  ['a duel with the AI of the app', 'airhockey', won, {}, 1, ['POST /record'], { after: { rank: 2 } }],
  ['a weak opponent', 'go', won, { playPractice: true, playPower: 'easy' }, 0, [], { practice: 'power' }],
  ['a match that is not to count', 'chess', won, { playPractice: true, playFree: true }, 0, [], { practice: 'free' }],
  ['a team game', 'yut', won, { playPractice: true, playFriendly: '팀전' }, 0, [], { friendly: '팀전' }],
  ['practice in place of a ranked match', 'chess', won, { playPractice: true }, 1, [], { practice: 'other' }],
  ['somebody’s board', 'apple10', scored, { chal: { seed: 1, score: 9, by: '' } }, 1, [], { challenge: true }],
])('%s is recorded where it belongs', async (_, id, result, kind, plays, sent, told) => {
  expect(await finish(id, result, kind)).toMatchObject({ plays, sent, told });
});

// A pending win still counts as a local play, while a void, uncounted or unknown end adds none and
// is skipped. The server's `delta` of 3 comes back as `got`.
test.each([
  [
    'counted',
    { r: 'win', pts: { delta: 3, bal: 503, rank: { after: { rank: 4, total: 5 } } } },
    1,
    { pts: { got: 3 } },
  ],
  ['not paid yet', { r: 'win', pending: true }, 1, { pending: true }],
  ['halted', { r: 'void', why: 'server' }, 0, { skip: true }],
  ['not counted', { r: 'loss', counted: false }, 0, { skip: true }],
  ['lost from sight', { r: 'unknown', why: 'lost' }, 0, { skip: true }],
])('a ranked match against the server’s AI that was %s is not sent again', async (_, end, plays, told) => {
  // The local result is a win in every row, so the differing answers come from the match's own end
  // alone.
  expect(await finish('chess', won, {}, match(end))).toMatchObject({ plays, sent: [], told });
});

describe('the daily challenge', () => {
  // Spreading `today` gives the state its own copy, because `record` sets `official` to false on
  // it. Later rounds of the test reuse that changed object.
  const daily = (result: RoundResult, touched = true) =>
    finish('apple10', result, { dly: house.state.dly ?? { ...today, official: true }, touched });

  test('counts the first round that was really played', async () => {
    // No input and a score of 0 make the round idle, so it leaves the first play unused.
    expect((await daily({ ...scored, score: 0 }, false)).sent).toEqual([]);
    expect(house.state.dly?.official).toBe(true);
    // With input, a score of 0 counts: only a null score is kept from the daily ranking.
    expect(await daily({ ...scored, score: 0, duration: 2.4 })).toMatchObject({
      sent: ['POST /daily'],
      told: { challenge: true },
    });
    // The duration of 2.4 is sent as 3, a whole number rounded up.
    expect(requests.find(({ route }) => route === 'POST /daily')?.body).toMatchObject({ score: 0, dur: 3 });
    // The round before used up the first play, so even a better score is now practice and sends
    // nothing.
    expect((await daily(scored)).sent).toEqual([]);
  });
});
