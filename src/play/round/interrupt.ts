import { host } from '../../base/dom.ts';
import { onAppPause } from '../../base/native.ts';
import { E } from '../../engine/e.ts';
import { toast } from '../../ui/toast.ts';
import { state } from '../session/state.ts';
import { clearLive, markLive } from './abandoned.ts';
import { tellQuit } from './funnel.ts';
import { menuShown } from './menu.ts';
import { pause, resume } from './pause.ts';
import { declineRevive } from './revive.ts';
import { exit } from './round.ts';

// What comes between the player and the round: a back press, the phone's own gestures, the app in the background.

/** A back press this soon after a touch at the edge was a drag in the game. */
const JUST_NOW = 1500;

/** A back press never leaves the game layer by accident. */
export function back(): void {
  if (E.state === 'revive') declineRevive();
  else if (E.state === 'play') {
    if (E.edgeAt && performance.now() - E.edgeAt < JUST_NOW) hintEdge();
    pause();
  } else if (E.state === 'paused' && menuShown()) resume();
  else if (E.state === 'over') exit();
}

let hinted = false;
/** Once in a run of the app. */
export function hintEdge(): void {
  if (hinted) return;
  hinted = true;
  toast('화면 가장자리에서 끌면 휴대폰의 뒤로 가기 · 홈 동작이 돼요 · 조금 안쪽을 눌러 끌어 주세요', 4000);
}

export function watchPage(): void {
  // The app is told first that it is hidden: a round is paused by the time its quit is told.
  onAppPause(() => {
    markLive();
    if (E.state === 'play' && !state.playOnline) pause();
  });
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) tellQuit();
    else if (E.state === 'play' || E.state === 'paused') clearLive();
  });
  window.addEventListener('pagehide', () => tellQuit());

  host('stage').addEventListener('pointerdown', touched);
  window.addEventListener('keydown', touched);
}
function touched(): void {
  if (state.inPlay) state.touched = true;
}
