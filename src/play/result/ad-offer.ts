// The ads of a result panel: the offer of points for a rewarded ad in the Android shell, and a display unit on the web.

import { ask, memberLogin } from '../../account/ask.ts';
import { Stats } from '../../account/stats.ts';
import { Ads } from '../../ads/ads.ts';
import { webUnit } from '../../ads/web-units.ts';
import { WEB_ADS } from '../../base/config.ts';
import { $, host, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { icon } from '../../ui/icons.ts';
import { watchAd } from '../../wallet/watch-ad.ts';

/** The very first result carries no display unit. */
const PLAYS_BEFORE_UNIT = 2;

export const adButton = (): Markup =>
  html`<button type="button" class="btn res-ad num" data-r="adpts" hidden></button>`;

/** Adds the ads to the panel that has just been shown. */
export function showResultAds(): void {
  Ads.preload();
  void showAdOffer();
  const panel = $('.res', host('result'));
  if (panel && Stats.totals().plays >= PLAYS_BEFORE_UNIT) webUnit(panel, WEB_ADS.result);
}

const findButton = () => $<HTMLButtonElement>('[data-r="adpts"]', host('result'));

/** Every panel has a button of its own, so a late reply cannot reach a later panel. */
async function showAdOffer(): Promise<void> {
  const [button, login] = [findButton(), memberLogin()];
  if (!button || !login || !Ads.available) return;
  const answer = await ask(login, 'GET /ads/status', {});
  if (!answer.ok || !answer.mine) return;
  const { ads, cap, each } = answer.reply;
  if (ads < cap) offer(button, `광고 보고 +${each}P (오늘 ${ads}/${cap})`);
}

function offer(button: HTMLButtonElement, label: string): void {
  put(button, html`${icon('play')}${label}`);
  button.hidden = false;
  button.disabled = false;
}

export async function adPoints(): Promise<void> {
  const button = findButton();
  if (!button) return;
  button.disabled = true;
  const { got, left } = await watchAd();
  if (!button.isConnected) return;
  if (got) addToPointsLine(got);
  if (left) offer(button, `광고 보고 포인트 더 받기 (남은 ${left}번)`);
  else button.hidden = true;
}

/** The gain has an element of its own, as the record's reply may still rewrite the start of the line. */
function addToPointsLine(got: number): void {
  const line = $('[data-pts]', host('result'));
  if (!line) return;
  const gain = document.createElement('span');
  gain.textContent = `${line.textContent && ' · '}광고 +${got}P`;
  line.append(gain);
  line.hidden = false;
}
