// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { DAY } from '../base/util.ts';
import { answers, fakeService, LIME, MINT, open, requests, signIn } from '../testing/account.ts';
import { APP_AD_SETTINGS, fakeAdPlugin } from '../testing/ad-plugin.ts';

// The ads of the Android shell, against a fake plugin and a fake server.

const MINUTE = 60_000;
/**
 * Answers both the ticket request and the status polls. As `ads` is 1 in both, no view counts as
 * confirmed until a test replaces the status answer.
 */
const START = { ok: true, tok: 'ticket', ads: 1, cap: 5, each: 20, boosts: 0, boostCap: 2 };
const never = () => new Promise<never>(() => {});
const fails = () => Promise.reject(new Error('no fill'));
/**
 * The async variant lets promise callbacks run between timers, which chains such as "sleep, ask,
 * sleep" need to advance.
 */
const pass = vi.advanceTimersByTimeAsync;

fakeService();
let plugin: ReturnType<typeof fakeAdPlugin>;
type Method = keyof typeof plugin.methods;
beforeEach(() => {
  plugin = fakeAdPlugin();
  answers['POST /ads/start'] = () => START;
  answers['GET /ads/status'] = () => START;
  // Exactly one day ago is enough to be past the first day, as `isDue` blocks only while less than
  // `DAY` has gone by.
  localStorage.setItem('qm.installAt', String(Date.now() - DAY));
});
afterEach(() => vi.useRealTimers());

async function startShell({ settings = APP_AD_SETTINGS as Record<string, string>, testId = '' } = {}) {
  // Stubbed before the client loads, because `CHANNELS` is computed once, when its module is
  // evaluated.
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value);
  const Auth = await open('shell');
  await signIn(Auth, MINT, { token: 't1' });
  Object.assign(MorasolShell?.plugins ?? {}, { AdMob: plugin.methods, AdTest: { deviceId: () => ({ id: testId }) } });
  // The clock is faked before ads.ts is imported, so that the start time which pacing.ts takes on
  // loading and the later checks use the same clock.
  vi.useFakeTimers();
  return { Auth, ...(await import('./ads.ts')) };
}

/** Runs the clock until `work` has settled. Returns its value and the milliseconds that it took. */
async function timed<T>(work: Promise<T>): Promise<[T, number]> {
  const begun = Date.now();
  // The time is noted at the moment of settling, since the clock below runs its full 3 minutes
  // regardless. That exceeds the longest wait tested, 130 seconds.
  const settled = work.then((value): [T, number] => [value, Date.now() - begun]);
  await pass(3 * MINUTE);
  return settled;
}

test('without settings the plugin is left alone, and the revive is free', async () => {
  const { Ads } = await startShell({ settings: {} });
  expect([Ads.available, await Ads.prepareRevive(), (await Ads.rewarded()).ok]).toEqual([false, false, false]);
  expect(await Ads.revive()).toEqual({ ok: true, ad: false });
  expect(plugin.methods.initialize).not.toHaveBeenCalled();
});

test.each([
  ['0A'.repeat(16), ['0A'.repeat(16)]],
  ['0a'.repeat(16), []],
])('the plugin is initialised once; the test id %s gives the devices %j', async (testId, testDevices) => {
  // Only 32 digits or capitals A to F pass as a device id, so the lower-case one is dropped. The
  // second revive reuses the stored promise of the first initialisation.
  const { Ads } = await startShell({ testId });
  await Ads.revive();
  await Ads.revive();
  expect(plugin.methods.initialize.mock.calls).toEqual([[{ test: true, testDevices }]]);
});

describe('a rewarded ad', () => {
  test('carries its ticket, pays when the count rises, and is shown once for two presses', async () => {
    const { Ads } = await startShell();
    // The polls come at 1000, 2000 and 3000 ms, so a count that rises at 2500 is seen by the
    // third. Left are 5 - 2 = 3 views.
    setTimeout(() => (answers['GET /ads/status'] = () => ({ ...START, ads: 2 })), 2500);
    const [first, second] = [Ads.rewarded(), Ads.rewarded()];
    expect(await timed(first)).toEqual([{ ok: true, got: 20, left: 3 }, 3000]);
    expect(await second).toEqual({ ok: false, got: 0, msg: '' });
    expect(plugin.methods.prepareRewarded.mock.calls).toEqual([
      [{ unit: APP_AD_SETTINGS.VITE_AD_REWARDED, test: true, verification: { userId: MINT.id, customData: 'ticket' } }],
    ]);
    // Credited points make `rewarded` refresh the account, which is the last request.
    expect(requests.at(-1)?.route).toBe('GET /me');
  });

  test('for the farm ends with the new end of automatic farming', async () => {
    const { Ads } = await startShell();
    answers['GET /farm'] = () => ({ boosts: 1, auto: { until: 77 } });
    // The ticket reply said 0 boosts, so the farm's 1 confirms the view. `got` stays 0, as this
    // kind pays in time.
    expect((await timed(Ads.rewarded('farm')))[0]).toEqual({ ok: true, got: 0, until: 77 });
    expect(requests.find(({ route }) => route === 'POST /ads/start')?.body).toEqual({ kind: 'farm' });
  });

  // A video that never closes still counts as shown, because the server may confirm it later: 120
  // seconds for the show and 10 polls of 1 second give 130,000 ms. Only then is the quiet time
  // stored.
  test.each<[Method, () => Promise<never>, ok: boolean, msg: string, ms: number]>([
    ['initialize', never, false, '광고를 준비하지 못했어요', 5000],
    ['prepareRewarded', never, false, '광고를 불러오지 못했어요', 15_000],
    ['showRewarded', fails, false, '광고를 불러오지 못했어요', 0],
    ['showRewarded', never, true, '포인트가 곧 들어와요', 130_000],
  ])('survives a bad %s (%o)', async (method, behaviour, ok, msg, ms) => {
    const { Ads } = await startShell();
    plugin.methods[method].mockImplementation(behaviour);
    expect(await timed(Ads.rewarded())).toEqual([{ ok, got: 0, msg: expect.stringContaining(msg) }, ms]);
    expect(localStorage.getItem('qm.ads.rewardedAt') !== null).toBe(ok);
  });

  test.each([
    ['pts', 'cap', '오늘 볼 수 있는 광고를 다 봤어요 (하루 5번)'],
    ['farm', 'cap', '오늘 자동 농사 광고를 다 봤어요 (하루 2번)'],
    ['farm', 'full', '자동 농사는 지금부터 최대 8시간까지 쌓을 수 있어요'],
  ] as const)('for %s is not shown when the server says "%s"', async (kind, why, msg) => {
    const { Ads } = await startShell();
    answers['POST /ads/start'] = () => ({ ...START, ok: false, why });
    expect(await Ads.rewarded(kind)).toEqual({ ok: false, got: 0, msg });
    expect(plugin.methods.showRewarded).not.toHaveBeenCalled();
  });

  test('tells the next account nothing', async () => {
    const { Ads, Auth } = await startShell();
    // The account changes while a poll is under way, and the reply even reports a risen count.
    // `confirmation` checks the login again after each answer and so drops the result.
    answers['GET /ads/status'] = () => signIn(Auth, LIME, { token: 't2' }).then(() => ({ ...START, ads: 2 }));
    expect((await timed(Ads.rewarded()))[0]).toEqual({ ok: false, got: 0, msg: '' });
  });
});

// Each step has its own limit. Unlike a rewarded ad, a revive video that has not closed in time
// counts as no ad.
test.each<[Method, number]>([
  ['initialize', 3000],
  ['prepareRewarded', 8000],
  ['showRewarded', 120_000],
])('a revive goes on without an ad when %s hangs', async (method, ms) => {
  const { Ads } = await startShell();
  plugin.methods[method].mockImplementation(never);
  expect(await timed(Ads.revive())).toEqual([{ ok: true, ad: false }, ms]);
});

describe('an interstitial', () => {
  type Ads = Awaited<ReturnType<typeof startShell>>['Ads'];

  /** Shows and leaves `count` results. Returns a character for each: "x" with an ad, "." without. */
  async function leave(Ads: Ads, count: number): Promise<string> {
    let marks = '';
    for (let i = 0; i < count; i++) {
      // Cleared for each result, so that a mark tells of this leave alone.
      plugin.methods.showInterstitial.mockClear();
      Ads.preload();
      const left = Ads.maybeInterstitial();
      // As long as `maybeInterstitial` waits for a load, so a hanging one is given up here. An ad
      // that did start is then closed by the event. Each result thus takes 1.5 seconds of the
      // clock.
      await pass(1500);
      plugin.emit('interstitialDismissed');
      await left;
      marks += plugin.methods.showInterstitial.mock.calls.length ? 'x' : '.';
    }
    return marks;
  }

  // Leaves go on counting while a time rule blocks: the 5 early ones make the sixth due as soon as
  // the 3 minutes are over. An ad sets the count back to 0, hence "...x" once the gap has passed.
  test('waits for the first 3 minutes, for 4 results, for 5 minutes, and for 30 after a revive ad', async () => {
    const { Ads } = await startShell();
    expect(await leave(Ads, 5)).toBe('.....');
    await pass(3 * MINUTE);
    expect(await leave(Ads, 6)).toBe('x.....');
    await pass(5 * MINUTE);
    expect(await leave(Ads, 1)).toBe('x');
    await pass(5 * MINUTE);
    expect(await leave(Ads, 4)).toBe('...x');
    await Ads.revive();
    await pass(29 * MINUTE);
    expect(await leave(Ads, 4)).toBe('....');
    await pass(MINUTE);
    expect(await leave(Ads, 1)).toBe('x');
  });

  test('does not show on the first day', async () => {
    // With no stored time, pacing.ts takes its own loading as the installation.
    localStorage.removeItem('qm.installAt');
    const { Ads } = await startShell();
    await pass(DAY - MINUTE);
    expect(await leave(Ads, 4)).toBe('....');
    await pass(MINUTE);
    expect(await leave(Ads, 1)).toBe('x');
  });

  /** Starts the shell, and plays until the next leave is due for an ad. */
  async function due(): Promise<Ads> {
    const { Ads } = await startShell();
    await pass(3 * MINUTE);
    // Three leaves are one short of the four needed, so the next `preload` loads an ad and the
    // next leave shows it.
    await leave(Ads, 3);
    return Ads;
  }

  test('that is not loaded in time is skipped, and the next result loads a new one', async () => {
    const Ads = await due();
    plugin.methods.prepareInterstitial.mockImplementationOnce(never);
    // The skipped ad neither resets the count nor stays in `loaded`, so the second leave is still
    // due and gets a fresh load.
    expect(await leave(Ads, 2)).toBe('.x');
  });

  test('does not follow a rewarded ad that still waits for its confirmation', async () => {
    const Ads = await due();
    // Not awaited: the status never rises, so the polls last 10 seconds and the leave falls among
    // them.
    void Ads.rewarded();
    expect(await leave(Ads, 1)).toBe('.');
  });

  // A show that started without a close event waits out the whole limit, one that never starts
  // only 10 seconds. If `on` yields no handles, no close can be reported, so the wait ends at
  // once.
  test.each<[string, Method, () => Promise<unknown>, number]>([
    ['never closes', 'showInterstitial', async () => {}, 120_000],
    ['never starts', 'showInterstitial', never, 10_000],
    ['fails', 'showInterstitial', fails, 0],
    ['reports no events', 'on', async () => {}, 0],
  ])('that %s frees the result, and leaves no listener', async (_, method, behaviour, ms) => {
    const Ads = await due();
    plugin.methods[method].mockImplementation(behaviour);
    Ads.preload();
    expect(await timed(Ads.maybeInterstitial())).toEqual([undefined, ms]);
    expect(plugin.listeners.size).toBe(0);
  });

  test('is not shown when its subscriptions answer after the wait has ended', async () => {
    const Ads = await due();
    const remove = vi.fn();
    // The handles arrive 1 second after the 120-second limit. By then the result is free, so
    // showing the ad would cover whatever came next; both handles must still be removed.
    plugin.methods.on.mockImplementation(() => new Promise((done) => setTimeout(done, 121_000, { remove })));
    Ads.preload();
    await timed(Ads.maybeInterstitial());
    expect([remove.mock.calls.length, plugin.methods.showInterstitial.mock.calls.length]).toEqual([2, 0]);
  });
});
