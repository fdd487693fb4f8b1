import { Auth } from '../account/auth.ts';
import { keepRef, refFromUrl } from '../account/referral.ts';
import { Stats } from '../account/stats.ts';
import { AUTH_MODE } from '../base/auth-mode.ts';
import { $$, nextTask } from '../base/dom.ts';
import { initNative, isWeb, onBack } from '../base/native.ts';
import { playIdFromUrl } from '../base/route.ts';
import { dailyToday } from '../catalogue/daily.ts';
import { byId } from '../catalogue/index.ts';
import { loadGame } from '../catalogue/load.ts';
import { lowerOf } from '../engine/levels.ts';
import { initPWA, setUpdateGuard } from '../offline/pwa.ts';
import { initUpdate } from '../offline/update.ts';
import { initUpdateGate } from '../offline/update-gate.ts';
import { preloadPlay } from '../play/gate.ts';
import { renderHome } from '../screens/home/home.ts';
import { Presence } from '../social/presence.ts';
import { audioReady, unlockAudio } from '../ui/audio.ts';
import { Wallet } from '../wallet/wallet.ts';
import { followAccount } from './account.ts';
import { shellBack } from './back.ts';
import { followNews } from './events.ts';
import { actOnAddress, followLinks } from './links.ts';
import { isCovered } from './notify.ts';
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
  document.addEventListener('contextmenu', (e) => hasMenu(e.target) || e.preventDefault());
  initNative();
  Stats.setLowerBetter((game, level) => lowerOf(byId(game), level));
  setUpdateGuard(() => !isCovered() && Wallet.gardenState() !== 'saving');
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

/** Android shows "paste" and "copy" only if the event passes. A selection stays when something else is pressed. */
const hasMenu = (target: EventTarget | null): boolean =>
  target instanceof Element &&
  (target.matches('input:not([type=checkbox]), .brag-preview img') ||
    Boolean(getSelection()?.containsNode(target, true)));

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

/**
 * Settles when every style sheet has arrived or is 8 seconds late. One that failed is fetched again (lost-files.js); only
 * without the two that style home and all layers does the app not start.
 */
function stylesSettled(): Promise<unknown> {
  const isLost = (link: HTMLLinkElement) => link.dataset.css === 'lost';
  // A link's inline handlers switch its media to "all" on load and on error, which may both be long past.
  const isPending = (link: HTMLLinkElement) => link.media === 'print' || isLost(link);
  const arrived = $$<HTMLLinkElement>('link[data-css]')
    .filter(isPending)
    .map(
      (link) =>
        new Promise<void>((done) => {
          const check = () => isPending(link) || done();
          link.addEventListener('load', check);
          link.addEventListener('error', check);
          setTimeout(() => isLost(link) || done(), 8000);
        }),
    );
  return Promise.all(arrived);
}
