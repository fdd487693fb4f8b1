import { html } from '../../base/html.ts';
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

/** Offers to continue a lost round. The engine asks for this once per round. */
export function askRevive(): void {
  const round = state.playSeq;
  setTimeout(() => {
    if (E.state === 'revive' && round === state.playSeq) ask(round);
  }, DELAY_MS);
}

function ask(round: number): void {
  showMenu(
    html`<h2>이어서 할까요?</h2>
      <p>판마다 한 번 이어서 할 수 있어요 · 점수와 시간은 그대로 이어져요</p>
      <button type="button" class="btn go" data-act="revive">${icon('play')}${isNative ? '이어하기' : '무료 이어하기'}</button>
      <button type="button" class="btn" data-act="end">그만하고 결과 보기 <b class="num" id="reviveLeft">${REVIVE_WAIT}</b></button>`,
    (what) => {
      if (E.state !== 'revive') return;
      sfx.ui();
      if (what === 'end') return declineRevive();
      hideMenu();
      E.reviveNow();
    },
  );
  sfx.ui();

  let left = REVIVE_WAIT;
  clearInterval(ticker);
  ticker = setInterval(() => {
    if (E.state !== 'revive' || round !== state.playSeq) return clearInterval(ticker);
    if (document.hidden) return;
    left--;
    const shown = document.getElementById('reviveLeft');
    if (shown) shown.textContent = String(left);
    if (left === 0) declineRevive();
  }, 1000);
}

export function declineRevive(): void {
  hideMenu();
  E.giveUp();
}
