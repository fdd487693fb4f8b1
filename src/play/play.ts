import { host } from '../base/dom.ts';
import { E } from '../engine/e.ts';
import { pageStage } from '../engine/page-stage.ts';
import { mountEngine } from '../engine/round.ts';
import { tr } from '../i18n/lang.ts';
import { setPuzzleRecords, setPuzzleWorker } from '../kits/puzzle/records.ts';
import { puzzleRecords } from '../ranking/puzzle-records.ts';
import { keepMatches, reconnect } from './online/rejoin.ts';
import { showResult } from './result/result.ts';
import { back, hintEdge, watchPage } from './round/interrupt.ts';
import { hideMenu } from './round/menu.ts';
import { pause } from './round/pause.ts';
import { askRevive } from './round/revive.ts';
import { watchDrawOffers } from './round/turn-menu.ts';
import { above, state } from './session/state.ts';
import { openGame } from './sheet/sheet.ts';

// The play screen as the gate sees it, and where its parts are put together.

export { openRoomLink } from './online/lobby.ts';
export { reopen } from './online/rejoin.ts';
export { settleAbandoned } from './round/abandoned.ts';
export { abortPlay, setOnExit } from './round/round.ts';
export { openDaily } from './sheet/daily.ts';
export { openGame };
export const playing = (): boolean => state.inPlay;

let mounted = false;
/** The page is fetched ahead while somebody looks around: measuring it has to wait until there is a game. */
function mount(): void {
  if (!mounted) mountEngine(pageStage());
  mounted = true;
}

Object.assign(above, { openGame, back, reconnect, mount } satisfies Partial<typeof above>);
Object.assign(E, {
  tr,
  onEdgeGesture: hintEdge,
  onRevive: askRevive,
  onEnd(result) {
    hideMenu(); // a turn match may end under its menu
    showResult(result);
  },
} satisfies Partial<typeof E>);
setPuzzleRecords(puzzleRecords);
setPuzzleWorker(() => new Worker(new URL('../catalogue/puzzle-worker.ts', import.meta.url), { type: 'module' }));
host('btnPause').addEventListener('click', pause);
watchPage();
keepMatches();
watchDrawOffers();
