import { host } from '../base/dom.ts';
import { tr, trAs } from '../base/tr.ts';
import { dist, patch } from '../base/util.ts';
import { E } from '../engine/e.ts';
import { pageStage } from '../engine/page-stage.ts';
import { mountEngine } from '../engine/round.ts';
import { setPuzzleRecords, setPuzzleWorker } from '../kits/puzzle/records.ts';
import { puzzleRecords } from '../ranking/puzzle-records.ts';
import { DRAG_FROM } from '../ui/second-tap.ts';
import { keepPlace, reconnect, storePlace } from './online/rejoin.ts';
import { showResult } from './result/result.ts';
import { back, hintEdge, watchPage } from './round/interrupt.ts';
import { hideMenu } from './round/menu.ts';
import { pause } from './round/pause.ts';
import { askRevive } from './round/revive.ts';
import { watchDrawOffers } from './round/turn-menu.ts';
import { above, state } from './session/state.ts';
import { openGame, startByEnter } from './sheet/sheet.ts';

// The play screen's entry: exports what `gate.ts` calls, and wires the engine and the screen's parts together.

export { openRoomLink, reopenRoom } from './online/lobby.ts';
export { reopen } from './online/rejoin.ts';
export { settleAbandoned } from './round/abandoned.ts';
export { abortPlay, setOnExit } from './round/round.ts';
export { openDaily } from './sheet/daily.ts';
export { openGame };
export const playing = (): boolean => state.inPlay;

let mounted = false;
/** Mounts the engine at the first round, not at import: this module is preloaded, and mounting forces a layout. */
function mount(): void {
  if (!mounted) mountEngine(pageStage());
  mounted = true;
}

patch(above, { openGame, back, reconnect, storePlace, mount });
patch(E, {
  tr,
  onEdgeGesture: hintEdge,
  onRevive: askRevive,
  onEnd(result) {
    hideMenu(); // a turn match may end under its menu
    showResult(result);
    storePlace();
  },
});
setPuzzleRecords(puzzleRecords);
setPuzzleWorker(() => new Worker(new URL('../catalogue/puzzle-worker.ts', import.meta.url), { type: 'module' }));
host('btnPause').addEventListener('click', pause);
host('btnPause').setAttribute('aria-label', trAs('일시정지', '게임 일시정지'));
// Browsers send no click for a finger that comes down beside another, as beside a thumb that steers.
let second: PointerEvent | undefined;
window.addEventListener(
  'pointerdown',
  (e) => {
    if (!e.isPrimary) second = e;
  },
  true,
);
window.addEventListener('pointerup', ({ pointerId, clientX, clientY }) => {
  if (pointerId !== second?.pointerId || !state.inPlay) return;
  const button = document.elementFromPoint(clientX, clientY)?.closest('button:enabled');
  const isTap = dist(clientX, clientY, second.clientX, second.clientY) < DRAG_FROM;
  const tap = { clientX, clientY, detail: 1, bubbles: true, cancelable: true };
  if (isTap && button?.contains(second.target as Node)) button.dispatchEvent(new PointerEvent('click', tap));
});
host('sheetBody').addEventListener('keydown', startByEnter);
watchPage();
keepPlace();
watchDrawOffers();
