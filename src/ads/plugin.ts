// The Android shell's ad plugin. This file is all that the client asks of it:
//
//   initialize({ test, testDevices })
//   prepareRewarded({ unit, test, verification? })   resolves when the video is loaded
//   showRewarded()                                   resolves when the video closes
//   prepareInterstitial({ unit, test })              resolves when the ad is loaded
//   showInterstitial()                               resolves when the ad starts
//   on(event, listener)                              resolves to a handle with `remove()`

import { ADS } from '../base/config.ts';
import { callShell, plugin } from '../base/native.ts';
import { fields } from '../base/store.ts';
import { muteAll } from '../ui/audio.ts';
import { CHANNELS } from './channels.ts';
import { deferred, SHOW_LIMIT_MS, TIMED_OUT, within } from './wait.ts';

const NAME = 'AdMob';
const TEST_ID_MS = 2000;
const SHOW_START_MS = 10_000;
/** The events that end an interstitial. */
const END_EVENTS = ['interstitialDismissed', 'interstitialFailed'];

/** What the ad service passes on to the game server when it confirms a view. */
interface Verification {
  readonly userId: string;
  readonly customData: string;
}

export const hasPlugin = (): boolean => CHANNELS.app && plugin(NAME) !== undefined;

/** Unlike `callShell`, rejects if the call fails or the plugin lacks the method. */
async function call(method: string, ...args: unknown[]): Promise<unknown> {
  const ads = plugin(NAME);
  if (!ads?.[method]) throw new Error(`The ad plugin has no ${method}`);
  return ads[method](...args);
}

const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );

let initialised: Promise<boolean> | undefined;
/** Initialises the plugin once per run. A failure is not retried. */
export async function pluginReady(): Promise<boolean> {
  if (!hasPlugin()) return false;
  initialised ??= succeeds(testDevices().then((ids) => call('initialize', { test: ADS.test, testDevices: ids })));
  return initialised;
}

async function testDevices(): Promise<string[]> {
  const { id } = fields(ADS.test && (await within(TEST_ID_MS, callShell('AdTest', 'deviceId'), null)));
  return typeof id === 'string' && /^[\dA-F]{32}$/.test(id) ? [id] : [];
}

/** Loads and shows a rewarded video. "unfinished": it was started, but had not closed within the limit. */
export async function playVideo(
  unit: string,
  prepareMs: number,
  verification?: Verification,
): Promise<'closed' | 'unfinished' | 'failed'> {
  const prepared = succeeds(call('prepareRewarded', { unit, test: ADS.test, verification }));
  if (!(await within(prepareMs, prepared, false))) return 'failed';
  muteAll(true);
  const closed = await within(SHOW_LIMIT_MS, succeeds(call('showRewarded')), TIMED_OUT);
  muteAll(false);
  if (closed === TIMED_OUT) return 'unfinished';
  return closed ? 'closed' : 'failed';
}

/** Resolves to true once an interstitial is loaded. */
export const prepareInterstitial = async (): Promise<boolean> =>
  (await pluginReady()) && succeeds(call('prepareInterstitial', { unit: ADS.interstitial, test: ADS.test }));

/** Shows the loaded interstitial. Resolves when it has closed or failed, or when the plugin stays silent too long. */
export async function showInterstitial(): Promise<void> {
  const ended = deferred<void>();
  const subscriptions = END_EVENTS.map((event) => call('on', event, () => ended.resolve()));
  let isOver = false;

  async function showAndWait(): Promise<void> {
    const handles = await Promise.all(subscriptions);
    if (isOver) return;
    const started = await within(SHOW_START_MS, succeeds(call('showInterstitial')), false);
    // Without a handle the plugin reports no events, so there is no close to wait for.
    if (started && handles.some(Boolean)) await ended.promise;
  }

  muteAll(true);
  await within(SHOW_LIMIT_MS, succeeds(showAndWait()), false);
  isOver = true;
  muteAll(false);
  // Not awaited: a subscription or a removal that hangs must not hold the result screen.
  for (const subscription of subscriptions) subscription.then(remove).catch(() => {});
}

const remove = (handle: unknown): unknown => (handle as { remove?(): unknown } | undefined)?.remove?.();
