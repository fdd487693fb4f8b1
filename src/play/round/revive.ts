import { Ads } from '../../ads/ads.ts';
import { $, $$, host, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { isNative } from '../../base/native.ts';
import { E } from '../../engine/e.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { state } from '../session/state.ts';
import { hideMenu, showMenu } from './menu.ts';

/** The delay before the question, so that the player sees the crash. */
const DELAY_MS = 650;
/** The question's countdown, in seconds. It stops while the page is hidden. */
const REVIVE_WAIT = 8;

let ticker: ReturnType<typeof setInterval> | undefined;

const isWaiting = (round: number): boolean => E.state === 'revive' && round === state.playSeq;

/** Offers to continue a lost round. The engine asks for this once per round. */
export function askRevive(): void {
  const round = state.playSeq;
  let hasAd = false;
  void Ads.prepareRevive().then((isReady) => {
    hasAd = isReady;
    if (isReady && isWaiting(round)) offerAdLate();
  });
  setTimeout(() => {
    if (isWaiting(round)) ask(round, hasAd);
  }, DELAY_MS);
}

function reviveLabel(hasAd: boolean): Markup {
  const free = isNative ? '이어하기' : '무료 이어하기';
  return html`${icon('play')}${hasAd ? '광고 보고 이어하기' : free}`;
}

/** A web ad may become ready when the question is already shown. */
function offerAdLate(): void {
  const button = $('[data-act="revive"]:not([disabled])', host('pause'));
  if (!button) return;
  button.toggleAttribute('data-ad', true);
  put(button, reviveLabel(true));
}

function ask(round: number, hasAd: boolean): void {
  showMenu(
    html`<h2>이어서 할까요?</h2>
      <p>${hasAd && '짧은 광고를 보면 '}판마다 한 번 이어서 할 수 있어요 · 점수와 시간은 그대로 이어져요</p>
      <button type="button" class="btn go" data-act="revive" ${hasAd && html`data-ad`}>${reviveLabel(hasAd)}</button>
      <button type="button" class="btn" data-act="end">그만하고 결과 보기 <b class="num" id="reviveLeft">${REVIVE_WAIT}</b></button>`,
    (what, button) => {
      if (E.state !== 'revive') return;
      sfx.ui();
      clearInterval(ticker);
      if (what === 'end') declineRevive();
      else void accept(round, button.hasAttribute('data-ad'));
    },
  );
  sfx.ui();
  countDown(round);
}

function countDown(round: number): void {
  let left = REVIVE_WAIT;
  clearInterval(ticker);
  ticker = setInterval(() => {
    if (!isWaiting(round)) return clearInterval(ticker);
    if (document.hidden) return;
    left--;
    const shown = document.getElementById('reviveLeft');
    if (shown) shown.textContent = String(left);
    if (left === 0) declineRevive();
  }, 1000);
}

/** The round goes on whether or not the ad could be shown. */
async function accept(round: number, ad: boolean): Promise<void> {
  for (const button of $$<HTMLButtonElement>('button', host('pause'))) button.disabled = true;
  await Ads.revive({ ad });
  if (!isWaiting(round)) return;
  hideMenu();
  E.reviveNow();
}

export function declineRevive(): void {
  hideMenu();
  E.giveUp();
}
