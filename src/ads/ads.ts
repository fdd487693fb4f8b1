// The ads that fill the screen: rewarded, revive and interstitial. The Android shell shows them through its plugin. A
// browser shows the last two as game breaks, if those are switched on.

import { ADS } from '../base/config.ts';
import { countLeave, isDue, noteInterstitial, noteRewarded } from './pacing.ts';
import { hasPlugin, playVideo, pluginReady, prepareInterstitial, showInterstitial } from './plugin.ts';
import { canReward, isRewardedRunning, rewarded } from './rewarded.ts';
import { within } from './wait.ts';
import { type RewardOffer, webInterstitial, webRewardOffer } from './web-breaks.ts';
import { webH5On } from './web-switches.ts';

const REVIVE_READY_MS = 3000;
const REVIVE_PREPARE_MS = 8000;
/** An interstitial that is not ready this soon is skipped: it must never appear over the next game. */
const INTERSTITIAL_READY_MS = 1500;

/** The web ad for the open revive question. */
let webOffer: RewardOffer | null = null;
/** The loading of the next interstitial. */
let loaded: Promise<boolean> | null = null;
let showing = false;

export const Ads = {
  /** This device can show rewarded ads. */
  get available(): boolean {
    return canReward();
  },
  rewarded,

  /** Resolves to true if the revive question can offer an ad. */
  async prepareRevive(): Promise<boolean> {
    if (hasPlugin()) return ADS.revive !== '';
    webOffer = webH5On() ? webRewardOffer('revive') : null;
    return webOffer?.ready ?? false;
  },

  /** Shows the revive ad if the pressed button promised one. The revive goes on in any case; `ad` says if one showed. */
  async revive({ ad = true } = {}): Promise<{ ok: true; ad: boolean }> {
    const offer = webOffer;
    webOffer = null;
    return { ok: true, ad: ad && (await (hasPlugin() ? reviveInShell() : reviveOnWeb(offer))) };
  },

  /** Loads an interstitial if leaving the result now shown would be due for one. */
  preload(): void {
    if (hasPlugin() && ADS.interstitial && isDue(Date.now(), 1)) loaded ??= prepareInterstitial();
  },

  /** Counts the leaving of a result, and shows an interstitial if one is due. Resolves when it is over. Never rejects. */
  async maybeInterstitial(): Promise<void> {
    const now = Date.now();
    countLeave();
    // A rewarded ad starts its quiet time only after the polls, and the player may leave sooner.
    if (showing || isRewardedRunning() || !isDue(now)) return;
    showing = true;
    await (hasPlugin() ? interstitialInShell(now) : interstitialOnWeb(now));
    showing = false;
  },
};

async function reviveInShell(): Promise<boolean> {
  if (!(await within(REVIVE_READY_MS, pluginReady(), false))) return false;
  if ((await playVideo(ADS.revive, REVIVE_PREPARE_MS)) !== 'closed') return false;
  noteRewarded();
  return true;
}

/** Awaits nothing before `show`, which needs the player's press as its user gesture. */
async function reviveOnWeb(offer: RewardOffer | null): Promise<boolean> {
  if (!offer?.available) return false;
  if ((await offer.show()).viewed) noteRewarded();
  return true;
}

async function interstitialInShell(now: number): Promise<void> {
  if (!(await within(INTERSTITIAL_READY_MS, pluginReady(), false)) || !loaded) return;
  const isReady = await within(INTERSTITIAL_READY_MS, loaded, false);
  loaded = null;
  if (!isReady) return;
  noteInterstitial(now);
  await showInterstitial();
}

async function interstitialOnWeb(now: number): Promise<void> {
  if ((await webInterstitial('result')).shown) noteInterstitial(now);
}
