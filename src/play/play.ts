import { host } from '../base/dom.ts';
import { E } from '../engine/e.ts';
import { pageStage } from '../engine/page-stage.ts';
import { mountEngine } from '../engine/round.ts';
import { setPuzzleRecords } from '../games/puzzle-records.ts';
import { tr } from '../i18n/lang.ts';
import { puzzleRecords } from '../ranking/puzzle-records.ts';
import { back, hintEdge, watchPage } from './interrupt.ts';
import { hideMenu } from './menu.ts';
import { pause } from './pause.ts';
import { keepMatches, reconnect } from './rejoin.ts';
import { showResult } from './result.ts';
import { askRevive } from './revive.ts';
import { openGame } from './sheet.ts';
import { above, state } from './state.ts';
import { watchDrawOffers } from './turn-menu.ts';

// The play screen as the gate sees it, and where its parts are put together.

export { settleAbandoned } from './abandoned.ts';
export { openDaily } from './daily.ts';
export { openRoomLink } from './lobby.ts';
export { SEEDED } from './pieces.ts';
export { reopen } from './rejoin.ts';
export { abortPlay, setOnExit } from './round.ts';
export { openGame };
export const setOnSignUp = (fn: () => void): unknown => Object.assign(above, { signUp: fn });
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
host('btnPause').addEventListener('click', pause);
watchPage();
keepMatches();
watchDrawOffers();
