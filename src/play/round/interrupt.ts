import { host } from '../../base/dom.ts';
import { onAppPause } from '../../base/native.ts';
import { onPageReturn } from '../../base/store.ts';
import { E } from '../../engine/e.ts';
import { advanceEnding } from '../../engine/end.ts';
import { dialog } from '../../ui/dialog.ts';
import { toast } from '../../ui/toast.ts';
import { state } from '../session/state.ts';
import { clearLive, holdLive, markLive } from './abandoned.ts';
import { settleRound } from './forfeit.ts';
import { reportQuit } from './funnel.ts';
import { leaveHowto, menuShown } from './menu.ts';
import { pause, resume } from './pause.ts';
import { declineRevive } from './revive.ts';
import { exit } from './round.ts';

// Handles what interrupts a round: a back press, the phone's edge gestures, the app going to the background.

/** A back press this soon after a touch at the screen's edge was probably meant as a drag in the game. */
const EDGE_DRAG_MS = 1500;

/** Handles a back press in the game layer. It closes what lies over the round; only a finished round is left by it. */
export function back(): void {
  if (E.state === 'revive') declineRevive();
  else if (menuShown()) leaveHowto() || resume();
  else if (E.state === 'play') {
    if (E.edgeAt && performance.now() - E.edgeAt < EDGE_DRAG_MS) hintEdge();
    pause();
  } else if (E.state === 'over') exit();
}

let hinted = false;
/** Explains the edge gesture, once per run of the app. */
export function hintEdge(): void {
  if (hinted) return;
  hinted = true;
  toast('화면 가장자리에서 끌면 휴대폰의 뒤로 가기 · 홈 동작이 돼요 · 조금 안쪽을 눌러 끌어 주세요', 4000);
}

/** Ends a round that is decided: a hidden page draws no more frames, and may never be shown again. */
function endHidden(): void {
  const ended = settleRound();
  if (ended) resume();
  if (E.state === 'ending') advanceEnding(Number.POSITIVE_INFINITY);
  if (ended && !host('dialog').hidden) sayItIsOver(); // after the result, which takes the focus
  markLive();
}

/** The dialog also replaces one about the round. */
const sayItIsOver = () => void dialog({ title: '판이 이미 끝났어요', cancel: '' });

export function watchPage(): void {
  // `onAppPause` fires before the listener below, so a round is already paused when its quit is reported.
  onAppPause(() => {
    if (!state.playOnline) pause();
    markLive(); // first, as a page that is being closed may not get through the rest
    endHidden();
  });
  // An end may come when the page is already hidden, as by a late AI move.
  E.onHeld = () => {
    if (document.hidden && clearLive()) endHidden();
  };
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) reportQuit();
    else if (!clearLive()) {
      // Another page has settled the round.
      exit();
      sayItIsOver();
    }
  });
  // The back/forward cache releases a page's locks.
  onPageReturn(() => {
    if (state.inPlay) holdLive(state.playOwner ?? undefined);
  });
  window.addEventListener('pagehide', () => reportQuit());

  host('stage').addEventListener('pointerdown', touched);
  window.addEventListener('keydown', touched);
}

function touched(): void {
  if (state.inPlay) state.touched = true;
}
