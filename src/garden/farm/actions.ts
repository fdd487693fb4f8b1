import { memberLogin } from '../../account/ask.ts';
import { Ads } from '../../ads/ads.ts';
import { isNative } from '../../base/native.ts';
import { Farm, type Toast } from './farm.ts';
import { type CropDef, growMs } from './rules.ts';
import { eul, harvestText, mins } from './texts.ts';

// The farm panel's actions. Each sends its requests and reports the outcome through `toast`.

/** Plants the slots one after the other, and stops at the first failure or change of login. */
export async function plant({ id, icon, name }: CropDef, slots: readonly number[], toast: Toast): Promise<void> {
  const at = memberLogin();
  let planted = 0;
  for (const slot of slots) {
    if (!(await Farm.act('POST /farm/plant', { slot, crop: id }, { at, toast }))) break;
    planted++;
  }
  if (planted) toast(`${icon} ${name}${eul(name)} ${planted}칸에 심었어요 · ${mins(growMs(id))} 뒤에 거둬요`);
}

export async function clear(slot: number, toast: Toast): Promise<void> {
  if (await Farm.act('POST /farm/clear', { slot }, { toast })) toast('뽑았어요');
}

/** Without a slot, every ripe plot. */
export async function harvest(slot: number | undefined, toast: Toast): Promise<void> {
  const reply = await Farm.act('POST /farm/harvest', { slot, again: true }, { toast });
  if (reply) toast(harvestText(reply));
}

/** Without a crop, every crop. */
export async function sell(crop: string | undefined, toast: Toast): Promise<void> {
  const reply = await Farm.act('POST /farm/sell', { crop }, { toast });
  if (!reply) return;
  const { pay, sold, cap } = reply;
  // A sale that pays nothing repeats an earlier one, whose reply was lost.
  toast(pay ? `+${pay}P 받았어요 (오늘 ${sold}/${cap}P)` : `이미 팔았어요 (오늘 ${sold}/${cap}P)`);
}

/** Automatic farming is paid with a rewarded ad, which needs the app's ad plugin. */
export async function boost(toast: Toast): Promise<void> {
  if (!Ads.available) {
    toast(
      isNative ? '광고 준비 중이에요 · 앱 업데이트에서 열려요' : '광고 보고 자동 농사는 안드로이드 앱에서 할 수 있어요',
    );
    return;
  }
  const { ok, msg } = await Ads.rewarded('farm');
  if (ok) await Farm.load();
  const text = msg ?? '🤖 자동 농사를 시작했어요';
  if (text) toast(text);
}
