import { Ads } from '../../ads/ads.ts';
import { host, pressed } from '../../base/dom.ts';
import { hasLevels, isVersus } from '../../catalogue/index.ts';
import { loadGame } from '../../catalogue/load.ts';
import { E } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import { InputDev } from '../../engine/inputdev.ts';
import { Net } from '../../net/net.ts';
import { Daily } from '../../ranking/daily.ts';
import { showSignup } from '../../signin/gate.ts';
import { Presence } from '../../social/presence.ts';
import { sfx } from '../../ui/audio.ts';
import { openMatching } from '../online/matching.ts';
import { openParty } from '../online/party.ts';
import { startPartyNext } from '../online/party-next.ts';
import { syncRematch } from '../online/router.ts';
import { begin, exit } from '../round/round.ts';
import { gameOpts } from '../session/choices.ts';
import { above, state } from '../session/state.ts';
import { openDaily, shareDaily } from '../sheet/daily.ts';
import { goRank } from '../sheet/mini-board.ts';
import { adPoints } from './ad-offer.ts';
import { brag } from './brag.ts';
import { rankedMatch } from './record.ts';

// Handles the buttons of every result panel.

/** The game layer needs this long to close before it can open again. */
const REOPEN_AFTER_MS = 450;

/** The actions before which an interstitial may show. A match with people never gets one. */
const PACED = new Set(['again', 'home', 'rank', 'next', 'daily']);

/** What the buttons of all result panels do, by their `data-r`. */
const ACTIONS: Readonly<Partial<Record<string, (g: GameDef, id: string) => void>>> = {
  brag: () => void brag(),
  adpts: () => void adPoints(),
  dshare: () => state.dly && void shareDaily(state.dly),

  again(g) {
    const ai = rankedMatch()?.ai;
    if (ai) {
      exit();
      openMatching(g, { ai, opt: gameOpts(g) });
      return;
    }
    Presence.ev('again', g.id);
    begin();
  },
  home: () => exit(),
  next: (_, id) => leaveFor(id, () => above.openGame(id, { auto: true })),
  daily: (_, id) => leaveFor(id, openDaily),
  rank(g) {
    // The week's board has no rounds of the daily challenge.
    if (state.dly && Daily.mine()) {
      leaveFor(g.id, openDaily);
      return;
    }
    const level = hasLevels(g) ? E.level : undefined;
    exit();
    goRank(g.id, level, isVersus(g) ? undefined : InputDev.now());
  },
  signup() {
    exit();
    showSignup();
  },

  rematch() {
    const { rm } = state;
    if (rm.sent || rm.gone) return;
    rm.sent = true;
    Net.send({ t: 'rematch' });
    syncRematch();
  },
  requeue(g) {
    exit();
    openMatching(g, { quick: true, ...state.onMode });
  },
  'party-room'(g) {
    if (startPartyNext()) return;
    exit({ keepNet: true });
    openParty(g, { back: true });
  },
  'party-leave'() {
    Net.send({ t: 'pleave' });
    exit();
  },
};

/** Closes the layer, loads the next game's code meanwhile, then calls `open`. */
function leaveFor(id: string, open: () => void): void {
  loadGame(id).catch(() => {}); // a failure is reported when the game opens
  exit();
  setTimeout(open, REOPEN_AFTER_MS);
}

/** Resolves to false if the result was closed during the ad. */
async function waitForInterstitial(): Promise<boolean> {
  const round = state.playSeq;
  state.leavingResult = true;
  await Ads.maybeInterstitial();
  state.leavingResult = false;
  return E.state === 'over' && round === state.playSeq;
}

host('result').addEventListener('click', async (e) => {
  const press = pressed(e, 'data-r');
  const act = press && ACTIONS[press.value];
  if (!act || !state.game || E.state !== 'over' || state.leavingResult) return;
  sfx.ui();
  const withPeople = E.online && !rankedMatch();
  if (PACED.has(press.value) && !withPeople && !(await waitForInterstitial())) return;
  act(state.game, press.el.dataset.id ?? '');
});
