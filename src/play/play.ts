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
import { reconnect } from './rejoin.ts';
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
export { abortPlay, setOnExit } from './round.ts';
export { openGame };
export const setOnSignUp = (fn: () => void): unknown => Object.assign(above, { signUp: fn });
export const playing = (): boolean => state.inPlay;

Object.assign(above, { openGame, back, reconnect } satisfies Partial<typeof above>);
Object.assign(E, {
  tr,
  onEdgeGesture: hintEdge,
  onRevive: askRevive,
  onEnd(result) {
    hideMenu(); // a turn match may end under its menu
    showResult(result);
  },
} satisfies Partial<typeof E>);
mountEngine(pageStage());
setPuzzleRecords(puzzleRecords);
host('btnPause').addEventListener('click', pause);
watchPage();
watchDrawOffers();
