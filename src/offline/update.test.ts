// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { APP_BUILD } from '../base/app.ts';
import { fakeStorage } from '../testing/storage.ts';

/**
 * The code follows from the version, 1 * 10000 + 3 * 100 + 31 = 10331, and a file where the two
 * disagree is rejected below.
 */
const FILE = { version: '1.3.31', code: 10331, file: '/download/morasol.apk' };
const HOUR = 3_600_000;
const answer = vi.fn<typeof fetch>();
let installed: unknown;

/** A freshly started app, with build 10330 inside. */
async function start() {
  // Drops all module state but leaves `localStorage`, so a second call within a test acts as a
  // restart. Both imports then share one new instance of `update.ts`.
  vi.resetModules();
  const update = await import('./update.ts');
  const { initUpdateGate } = await import('./update-gate.ts');
  return { ...update, initUpdateGate };
}

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 9, 27) });
  localStorage.clear();
  document.body.replaceChildren();
  installed = { version: '1.3.30', build: '10330' };
  // Stubbed before `start`, so the modules already find the shell when they load.
  vi.stubGlobal('MorasolShell', { native: true, plugins: { Lifecycle: { info: async () => installed } } });
  vi.stubGlobal('fetch', answer);
  // Builds a new response for each call, since a body can be read only once.
  answer.mockReset().mockImplementation(async () => Response.json(FILE));
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a version file counts whole or not at all', async () => {
  const { readMeta } = await start();
  // Blank and non-text notes drop out, and three remain at most, so 'd' is lost. Trimming comes
  // before the cut to 80: the other way round, the leading space would leave 79 characters.
  const notes = ['', ` ${'가'.repeat(90)} `, 7, 'b', 'c', 'd'];
  expect(readMeta({ ...FILE, packageId: 'com.morasol.app', releaseNotes: notes, minSdk: 33, bytes: 9 })).toEqual({
    version: '1.3.31',
    code: 10331,
    notes: ['가'.repeat(80), 'b', 'c'],
    minSdk: 33,
    bytes: 9,
    minOnlineBuild: 0,
  });
  // Beyond the two non-files, each entry breaks one rule: code 10332 does not match 1.3.31, the
  // version has two parts, the package is another, the download is on another host.
  const bad = [
    null,
    [],
    { ...FILE, code: 10332 },
    { ...FILE, version: '1.3', code: 0 },
    { ...FILE, packageId: 'com.other.app' },
    { ...FILE, file: 'https://other.test/download/' },
  ];
  expect(bad.filter(readMeta)).toEqual([]);
});

test('the English app has the English notes, or none', async () => {
  localStorage.setItem('qm.lang', 'en');
  const { readMeta } = await start();
  const file = { ...FILE, releaseNotes: ['더 빨라요'] };
  expect([readMeta(file)?.notes, readMeta({ ...file, releaseNotesEn: ['Faster'] })?.notes]).toEqual([[], ['Faster']]);
});

test('the Android version gives the API level', async () => {
  const { deviceSdk } = await start();
  // From 13 up the level is the version plus 20. Before that, minor versions can matter: 7 gives
  // 24, but 7.1.2 gives 25.
  const levels = { '5.1': 23, 7: 24, '7.1.2': 25, 8: 26, '8.1.0': 27, 9: 28, 12: 31, 13: 33, 16: 36, 18: 38 };
  const read = Object.keys(levels).map((version) => [version, deviceSdk(`Mozilla (Linux; Android ${version}; K)`)]);
  expect(Object.fromEntries(read)).toEqual(levels);
  expect(deviceSdk('Mozilla/5.0 (X11; Linux x86_64)')).toBe(0);
});

test('one request serves every caller, and the next one waits', async () => {
  const { checkUpdate, updateState } = await start();
  // The second call joins the request under way, even with `force`.
  const both = await Promise.all([checkUpdate(), checkUpdate({ force: true })]);
  expect(both.map((found) => found?.code)).toEqual([10331, 10331]);
  vi.advanceTimersByTime(6 * HOUR - 1);
  await checkUpdate();
  expect(answer).toHaveBeenCalledTimes(1);

  // Completes the six hours, so a second request goes out. Its failure keeps the build found
  // earlier, and the status stays 'new'.
  vi.advanceTimersByTime(1);
  answer.mockRejectedValue(new TypeError('offline'));
  expect((await checkUpdate())?.code).toBe(10331);
  expect([answer.mock.calls.length, updateState().status]).toEqual([2, 'new']);
});

test('a failed check rests for a minute and is never taken for the newest version', async () => {
  const { checkUpdate, updateState } = await start();
  // Never answers and fails only on abort, so the check can end only through its own timeout.
  answer.mockImplementation(
    (_, request) => new Promise((_, fail) => request?.signal?.addEventListener('abort', () => fail(new Error('late')))),
  );
  const checked = checkUpdate();
  vi.advanceTimersByTime(5000);
  await checked;
  expect(updateState().status).toBe('error');
  // Makes 59,999 ms since the check began, one short of the minute.
  vi.advanceTimersByTime(54_999);
  await checkUpdate();
  expect(answer).toHaveBeenCalledTimes(1);
  answer.mockImplementation(async () => Response.json({ ...FILE, version: '1.3.30', code: 10330 }));
  await checkUpdate({ force: true });
  expect(updateState().status).toBe('latest');
});

test("a shell whose `info` throws counts as having the page's own version", async () => {
  // Throws at once instead of returning a rejected promise, so a `catch` on the result alone would
  // miss it.
  const info = () => {
    throw new Error('no such method');
  };
  vi.stubGlobal('MorasolShell', { native: true, plugins: { Lifecycle: { info } } });
  const { checkUpdate, updateState } = await start();
  await checkUpdate();
  expect(updateState()).toMatchObject({ build: APP_BUILD, inFlight: undefined });
});

test.each([
  [10330, false],
  [10331, true],
])(
  'a new build is first seen once; with minOnlineBuild %i, online play needs it: %s',
  async (minOnlineBuild, needs) => {
    answer.mockImplementation(async () => Response.json({ ...FILE, minOnlineBuild }));
    const { checkUpdate, firstSeen, onlineNeedsUpdate } = await start();
    expect([firstSeen(), onlineNeedsUpdate()]).toEqual([false, false]);
    await checkUpdate();
    // The first `firstSeen` call uses up the news, so the order in this array matters.
    expect([firstSeen(), firstSeen(), onlineNeedsUpdate()]).toEqual([true, false, needs]);
  },
);

test('a browser asks for nothing', async () => {
  vi.stubGlobal('MorasolShell', undefined);
  const { checkUpdate } = await start();
  expect(await checkUpdate({ force: true })).toBeUndefined();
  expect(answer).not.toHaveBeenCalled();
});

test.each([
  ['after a restart', /^$/],
  ['with storage full', /./],
])('an answered question about a build stays away for a day, %s', async (_, full) => {
  fakeStorage().full = full;
  let app = await start();
  expect(app.popupDue()).toBe(false);
  await app.checkUpdate();
  expect(app.popupDue()).toBe(true);
  app.snooze();
  // With storage full the answer lives only in memory, and a restart would lose it. Otherwise the
  // restart proves that it was stored.
  if (!full.test('a key')) {
    app = await start();
    await app.checkUpdate();
  }
  vi.advanceTimersByTime(24 * HOUR - 1);
  expect(app.popupDue()).toBe(false);
  vi.advanceTimersByTime(1);
  expect(app.popupDue()).toBe(true);
});

test('the lock shows while a newer build is known that fits this device', async () => {
  const { checkUpdate, initUpdateGate } = await start();
  const locked = () => document.querySelector('#updGate p')?.textContent;
  initUpdateGate();
  // Joins the check that the gate has just started.
  await checkUpdate();
  // The version ends in 1, read 일, and its final consonant calls for 이 instead of 가.
  expect(locked()).toBe('새 버전 v1.3.31이 나왔어요');

  // Removes the lock by hand, so only the `online` event can have brought it back.
  document.body.replaceChildren();
  dispatchEvent(new Event('online'));
  expect(locked()).toBeDefined();

  answer.mockRejectedValue(new TypeError('offline'));
  await checkUpdate({ force: true });
  expect(locked()).toBeDefined();

  // Android 12 is API level 31, below the required 33, so the lock must go: this device could not
  // install the build.
  vi.stubGlobal('navigator', { userAgent: 'Linux; Android 12' });
  answer.mockImplementation(async () => Response.json({ ...FILE, minSdk: 33 }));
  await checkUpdate({ force: true });
  expect(locked()).toBeUndefined();
});
