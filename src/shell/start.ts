import { Auth } from '../account/auth.ts';
import { keepRef, refFromUrl } from '../account/referral.ts';
import { Stats } from '../account/stats.ts';
import { AUTH_MODE } from '../base/auth-mode.ts';
import { $$, host, isRendered, nextTask } from '../base/dom.ts';
import { initNative, isWeb, onBack } from '../base/native.ts';
import { playIdFromUrl } from '../base/route.ts';
import { dailyToday } from '../catalogue/daily.ts';
import { byId, lowerOf } from '../catalogue/index.ts';
import { loadGame } from '../catalogue/load.ts';
import { is3DOpen } from '../garden/gate.ts';
import { initPWA, setUpdateGuard } from '../offline/pwa.ts';
import { initUpdate } from '../offline/update.ts';
import { initUpdateGate } from '../offline/update-gate.ts';
import { playing, preloadPlay } from '../play/gate.ts';
import { renderHome } from '../screens/home/home.ts';
import { Presence } from '../social/presence.ts';
import { audioReady, unlockAudio } from '../ui/audio.ts';
import { sheet } from '../ui/sheet.ts';
import { Wallet } from '../wallet/wallet.ts';
import { followAccount } from './account.ts';
import { shellBack } from './back.ts';
import { followNews } from './events.ts';
import { actOnAddress, followLinks } from './links.ts';
import { isAsking } from './notify.ts';
import { buildTabs } from './tabs.ts';

// Starts the app. The order of the steps matters: each may depend on those before it.

export function start(): void {
  const ref = refFromUrl(location.href);
  if (ref) keepRef(ref);

  buildTabs({
    home: () => renderHome,
    rank: () => import('../screens/rank/rank.ts').then((screen) => screen.renderRank),
    shop: () => import('../screens/shop/shop.ts').then((screen) => screen.renderShop),
    profile: () => import('../screens/profile/profile.ts').then((screen) => screen.renderProfile),
    settings: () => import('../screens/settings/settings.ts').then((screen) => screen.renderSettings),
  });
  followAccount();
  followNews();
  followLinks();
  onBack(shellBack); // registered first, so it is asked last
  unlockOnInput();
  document.addEventListener('contextmenu', (e) => e.preventDefault());
  initNative();
  Stats.setLowerBetter((game, level) => lowerOf(byId(game), level));
  setUpdateGuard(
    () =>
      !playing() &&
      !sheet.isOpen() &&
      !isAsking() &&
      !is3DOpen() &&
      !isRendered(host('dialog')) &&
      Wallet.gardenState() !== 'saving',
  );
  initPWA();
  Presence.start();
  initUpdateGate();
  initUpdate();
  fetchAhead();

  void stylesSettled().then(async () => {
    await nextTask();
    await Auth.restore({ autoGuest: isWeb && !AUTH_MODE, authScreen: AUTH_MODE });
    if (!AUTH_MODE) actOnAddress();
  });
}

/** Browsers allow sound only after a user gesture. */
function unlockOnInput(): void {
  const inputs = ['pointerdown', 'touchend', 'click', 'keydown'];
  const unlock = () => {
    unlockAudio();
    if (audioReady()) for (const input of inputs) removeEventListener(input, unlock, true);
  };
  for (const input of inputs) addEventListener(input, unlock, true);
}

/** Prefetches the play screen when the page is idle; at once, and with the game, if the address names a game. */
function fetchAhead(): void {
  const named = playIdFromUrl();
  const id = named === 'daily' ? dailyToday().game : named;
  if (byId(id)) {
    preloadPlay();
    loadGame(id ?? '').catch(() => {});
  }
  const whenIdle = () =>
    setTimeout(() => {
      if ('requestIdleCallback' in window) requestIdleCallback(preloadPlay, { timeout: 4000 });
      else setTimeout(preloadPlay, 1500);
    }, 1500);
  if (document.readyState === 'complete') whenIdle();
  else addEventListener('load', whenIdle, { once: true });
}

/** Settles when every style sheet has arrived or failed, at the latest after 8 seconds. */
function stylesSettled(): Promise<unknown> {
  // A link's inline handlers switch its media to "all" on load and on error, which may both be long past.
  const pending = $$<HTMLLinkElement>('link[data-css][media="print"]');
  const arrived = pending.map(
    (link) =>
      new Promise((done) => {
        link.addEventListener('load', done, { once: true });
        link.addEventListener('error', done, { once: true });
      }),
  );
  return Promise.race([Promise.all(arrived), new Promise((done) => setTimeout(done, 8000))]);
}
