import { Ads } from '../ads/ads.ts';
import type { RewardedResult } from '../ads/rewarded.ts';
import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { toast } from '../ui/toast.ts';

/** Shows a rewarded ad for points, and tells the player how it ended. */
export async function watchAd(): Promise<RewardedResult> {
  const result = await Ads.rewarded('pts');
  if (result.ok && result.got) {
    sfx.best();
    haptic('success');
    toast(`광고 보상 +${fmtNum(result.got)}P`);
  } else if (result.msg) toast(result.msg, 2400);
  return result;
}
