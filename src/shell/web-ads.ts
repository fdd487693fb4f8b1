// Starts the web ads that belong to the app's frame. Loaded only on a page that may show ads.

import { webAdsWarm } from '../ads/web-script.ts';
import { RAIL_WINDOW } from '../ads/web-switches.ts';
import { webRail } from '../ads/web-units.ts';
import { initAdsterra } from '../ads/zones.ts';
import { host } from '../base/dom.ts';
import { appShown, currentTab, onTabSwitch } from './tabs.ts';

const wide = matchMedia(RAIL_WINDOW);
wide.addEventListener('change', appRail);
onTabSwitch(appRail);

export function startWebAds(): void {
  webAdsWarm();
  appRail();
  initAdsterra();
}

let rail: HTMLElement | null = null;
/** Inserts the rail at the right edge, once per page. It waits for home, the only tab on which it is visible. */
function appRail(): void {
  if (rail || !appShown() || !wide.matches || currentTab() !== 'home') return;
  const app = host('app');
  rail = webRail(app, { onEmpty: () => app.classList.remove('rail-on') });
  if (rail) app.classList.add('rail-on');
}
