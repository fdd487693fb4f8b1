/*
 * Runs the interstitial and the rewarded offer on fake timers, with the script, its queue and the
 * sound mocked. Each test that gets a request through plays the ad service itself, calling the
 * callbacks of that request. Time must pass first, since the request goes out only after the
 * mocked load resolves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { muteAll } from '../ui/audio.ts';
import { webInterstitial, webRewardOffer } from './web-breaks.ts';
import { load, request } from './web-script.ts';

vi.mock('../ui/audio.ts');
vi.mock('./web-script.ts');
vi.mock('./web-switches.ts', () => ({ webH5On: () => true }));

const pass = vi.advanceTimersByTimeAsync;
/** The callbacks of the break that was asked for last. */
const service = () => vi.mocked(request).mock.lastCall?.[0] as Record<string, (show?: () => void) => void>;
const isMuted = () => vi.mocked(muteAll).mock.lastCall?.[0];

beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(load).mockResolvedValue(true);
  vi.mocked(request).mockReturnValue(true);
});
afterEach(() => vi.useRealTimers());

test('a break that never ends gives the sound and the screen back after 2 minutes', async () => {
  const result = webInterstitial();
  await pass(0);
  service().beforeAd();
  await pass(119_000);
  expect(isMuted()).toBe(true);
  await pass(1000);
  expect([await result, isMuted()]).toEqual([{ shown: true }, false]);
});

test('a blocked script means no ad', async () => {
  vi.mocked(load).mockResolvedValue(false);
  expect([await webInterstitial(), await webRewardOffer().ready]).toEqual([{ shown: false }, false]);
});

// The offer expires after 2500 ms: at 2400 `beforeReward` still stores the ad, at 3000 it returns
// early.
test.each([
  [2400, true],
  [3000, false],
])('a rewarded ad that is ready after %i ms is used: %s', async (ms, isUsed) => {
  const offer = webRewardOffer();
  await pass(ms);
  service().beforeReward(() => {
    for (const step of ['beforeAd', 'adViewed', 'adBreakDone']) service()[step]();
  });
  // Runs past the expiry, which must not withdraw an ad that became ready before it.
  await pass(5000);
  expect([await offer.ready, await offer.show()]).toEqual([isUsed, { viewed: isUsed }]);
  if (isUsed) expect(isMuted()).toBe(false);
});
