// Web ads in the breaks of a game. They pay nothing, because the server cannot verify a view in a browser.

import { muteAll } from '../ui/audio.ts';
import { deferred, SHOW_LIMIT_MS, within } from './wait.ts';
import { load, request } from './web-script.ts';
import { webH5On } from './web-switches.ts';

const SCRIPT_READY_MS = 3000;
const OFFER_READY_MS = 2500;

/** Asks for an interstitial. Resolves when the break is over, with or without an ad. */
export async function webInterstitial(name = 'result'): Promise<{ shown: boolean }> {
  if (!webH5On() || !(await within(SCRIPT_READY_MS, load(), false))) return { shown: false };
  const done = deferred<void>();
  let shown = false;
  const asked = request({
    type: 'next',
    name,
    beforeAd() {
      shown = true;
      muteAll(true);
    },
    afterAd: () => muteAll(false),
    adBreakDone: () => done.resolve(),
  });
  if (asked) await within(SHOW_LIMIT_MS, done.promise, null);
  muteAll(false);
  return { shown };
}

export interface RewardOffer {
  /** Resolves to true if an ad became ready in time. A later one is never used. */
  readonly ready: Promise<boolean>;
  readonly available: boolean;
  /** Call it from a user gesture. */
  show(): Promise<{ viewed: boolean }>;
}

/** Asks for a rewarded ad, which shows only when the player accepts the offer. */
export function webRewardOffer(name = 'revive'): RewardOffer {
  const ready = deferred<boolean>();
  const ended = deferred<void>();
  let showAd: (() => void) | null = null;
  let isExpired = false;
  let viewed = false;

  function expire(): void {
    isExpired = true;
    ready.resolve(false);
  }
  function end(): void {
    showAd = null;
    muteAll(false);
    expire();
    ended.resolve();
  }
  const rewardBreak = {
    type: 'reward',
    name,
    beforeReward(show: () => void) {
      if (isExpired) return;
      showAd = show;
      ready.resolve(true);
    },
    beforeAd: () => muteAll(true),
    afterAd: () => muteAll(false),
    adViewed() {
      viewed = true;
    },
    adDismissed() {},
    adBreakDone: end,
  };

  if (webH5On()) {
    setTimeout(expire, OFFER_READY_MS);
    void load().then((isLoaded) => (isLoaded && request(rewardBreak)) || end());
  } else end();

  return {
    ready: ready.promise,
    get available() {
      return showAd !== null;
    },
    async show() {
      if (!showAd) return { viewed: false };
      try {
        showAd();
        await within(SHOW_LIMIT_MS, ended.promise, null);
      } catch {} // a failing ad must not hold up the revive
      end();
      return { viewed };
    },
  };
}
