// The rules that keep interstitials rare. The numbers are in `ADS`.

import { ADS } from '../base/config.ts';
import { storage } from '../base/store.ts';
import { DAY, patch } from '../base/util.ts';

const INSTALL_KEY = 'qm.installAt';
const REWARDED_KEY = 'qm.ads.rewardedAt';

const storedTime = (key: string): number => Number(storage.read(key, 0)) || 0;

const bootAt = Date.now();
const installAt = storedTime(INSTALL_KEY) || bootAt;
if (installAt === bootAt) storage.write(INSTALL_KEY, bootAt);

/** `games` counts the results left since the last interstitial. */
const since = { games: 0, lastShown: 0 };

export const countLeave = (): void => void since.games++;
export const noteInterstitial = (at: number): void => patch(since, { games: 0, lastShown: at });
/** Starts the quiet time after a rewarded or a revive ad. It is stored, so it holds for other tabs and runs too. */
export const noteRewarded = (): void => void storage.write(REWARDED_KEY, Date.now());

/** Whether an interstitial may show at `now`, after `comingLeaves` more results have been left. */
export const isDue = (now: number, comingLeaves = 0): boolean =>
  since.games + comingLeaves >= ADS.everyGames &&
  now - since.lastShown >= ADS.gapMs &&
  now - bootAt >= ADS.graceMs &&
  !(ADS.firstDayFree && now - installAt < DAY) &&
  now - storedTime(REWARDED_KEY) >= ADS.rewardedQuietMs;
