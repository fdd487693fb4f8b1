import { Auth } from '../account/auth.ts';
import { onAppEvent } from '../base/events.ts';
import { kstDate } from '../base/seed.ts';
import { sleep } from '../base/util.ts';
import { closed3D } from '../garden/gate.ts';
import { dropTabDemand, reportNotLoaded } from '../offline/demand.ts';
import { onSwUpdate } from '../offline/pwa.ts';
import { checkUpdate, onUpdate } from '../offline/update.ts';
import { playing, preloadPlay, setOnExit } from '../play/gate.ts';
import { forgetOwnRanks } from '../ranking/boards.ts';
import { Rank } from '../ranking/rank.ts';
import { selectRankGame } from '../screens/rank/choice.ts';
import { setShopTab } from '../screens/shop/choice.ts';
import { Presence } from '../social/presence.ts';
import { toast } from '../ui/toast.ts';
import { refreshWallet } from './account.ts';
import { isNoticeWaiting, notifyIn } from './notify.ts';
import { appShown, currentTab, go, onTabSwitch, redrawTab } from './tabs.ts';

/** Subscribes the shell to the app's events. Most of them redraw a tab or schedule a notice. */
export function followNews(): void {
  onTabSwitch(dropTabDemand);
  onTabSwitch(() => notifyIn(400));
  onAppEvent('qm:data', () => redrawTab());
  onAppEvent('qm:go', ({ tab, game, level, dev, shopTab, item }) => {
    if (tab === 'rank') selectRankGame(game, level, dev);
    if (shopTab) setShopTab(shopTab);
    go(tab, { force: true, push: true });
    if (item) void openShopItem(item);
  });
  setOnExit(() => {
    forgetOwnRanks(); // the server counts its own matches without a record
    redrawTab();
    notifyIn(600);
  });
  closed3D.on(() => notifyIn(600));
  onAppEvent('qm:daily', () => {
    refreshWallet();
    redrawTab('home', 'shop');
  });
  onAppEvent('qm:netpoints', (points) => Auth.setPoints(points));
  onAppEvent('qm:points', refreshWallet);
  onAppEvent('qm:toast', (text) => toast(text, 2600));
  onAppEvent('qm:notloaded', () => void reportNotLoaded({}));
  onAppEvent('qm:conn', ({ state }) => {
    redrawTab('home');
    if (state !== 'online') return;
    followReconnection();
    void checkUpdate();
    preloadPlay(); // it may have failed at start
  });
  onAppEvent('qm:outbox', () => {
    redrawTab('home');
    if (!playing() && !Rank.pending().n) redrawTab('rank', 'profile');
  });
  onAppEvent('qm:sheetclosed', () => {
    if (isNoticeWaiting()) notifyIn(250);
  });
  onAppEvent('qm:dialogclosed', () => notifyIn(600));
  onUpdate(() => {
    redrawTab('home', 'settings');
    notifyIn(300);
  });
  followOffline();
  followDay();
  followReturn();
}

const RECONNECTION_REDRAW_MS = 10_000;
let reconnectionTimer = 0;
let followedAt = 0;

/**
 * Redraws the ranking and the profile after a reconnection, at most once in `RECONNECTION_REDRAW_MS`: while one of
 * their requests keeps failing, each of the others counts as a reconnection.
 */
function followReconnection(): void {
  const wait = followedAt + RECONNECTION_REDRAW_MS - Date.now();
  clearTimeout(reconnectionTimer);
  reconnectionTimer = window.setTimeout(
    () => {
      if (playing()) return; // the tab is drawn when the round is left
      followedAt = Date.now();
      forgetOwnRanks(); // a request over the lost line may still be waiting
      redrawTab('rank', 'profile');
    },
    Math.max(0, wait),
  );
}

const RETURN_REDRAW_MS = 60_000;

/** Draws the tab again when the page is shown again, at most once a minute: boards, places and crops have changed. */
function followReturn(): void {
  let drawnAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) return;
    notifyIn(300);
    if (playing() || Date.now() - drawnAt < RETURN_REDRAW_MS) return;
    drawnAt = Date.now();
    redrawTab();
  });
}

/** In a page left open over midnight, "this week" may have become last week. Home follows the day by itself. */
function followDay(): void {
  let day = kstDate();
  Presence.on(() => {
    if (day === kstDate()) return;
    day = kstDate();
    redrawTab('rank', 'profile');
  });
}

/** Lets the sheet that led to the shop close first. */
const ITEM_DELAY_MS = 320;

async function openShopItem(id: string): Promise<void> {
  const loading = import('../screens/shop/shop.ts').catch(() => null); // the tab itself reports a failed load
  const [shop] = await Promise.all([loading, sleep(ITEM_DELAY_MS)]);
  if (appShown() && currentTab() === 'shop') shop?.openItem(id);
}

/** Redraws when the offline state changes, but not for each of the frequent progress reports. */
function followOffline(): void {
  let last = '';
  onSwUpdate(({ waiting, stale, failed, ready, progress }) => {
    const key = [waiting, stale, failed, ready, Boolean(progress)].join('|');
    if (key === last) return;
    last = key;
    redrawTab('home', 'settings');
  });
}
