// Fills home's ad slots. Loaded only on a page that may show ads. A slot without an ad stays hidden.

import { RAIL_WINDOW } from '../../ads/web-switches.ts';
import { webRail, webUnit } from '../../ads/web-units.ts';
import { homeAd } from '../../ads/zones.ts';
import { WEB_ADS } from '../../base/config.ts';
import { $, host, isRendered } from '../../base/dom.ts';

const DESK = '(min-width: 1024px)';
/** The left menu has room for a unit under its tabs. */
const TALL_DESK = `${DESK} and (min-height: 780px)`;

const matches = (query: string): boolean => matchMedia(query).matches;

/** Every render of home asks for new ads, unless home is hidden. */
export function fillAdSlots(): void {
  if (!isRendered(host('screen-home'))) return;
  if (matches(TALL_DESK)) addSideAd();
  const wantsRail = matches(DESK) && !matches(RAIL_WINDOW);
  refill('rail', (slot, onEmpty) => wantsRail && webRail(slot, { w: 300, h: 250, onEmpty }));
  refill('bottom', (slot, onEmpty) => homeAd(slot) || webUnit(slot, WEB_ADS.home, onEmpty));
}

/** Replaces a slot with an empty one, so that a late report of its old ad cannot touch the new one. */
function refill(name: string, place: (slot: HTMLElement, onEmpty: () => void) => boolean | Element | null): void {
  const old = $(`[data-home-ad="${name}"]`, host('screen-home'));
  if (!old) return;
  const slot = old.cloneNode() as HTMLElement;
  old.replaceWith(slot);
  slot.hidden = !place(slot, () => {
    slot.hidden = true;
  });
}

/** The holder stays even when nothing fills it: the banner network's left box uses it too. */
function addSideAd(): void {
  if ($('#sideAd')) return;
  const holder = host('tabbar').appendChild(document.createElement('div'));
  holder.id = 'sideAd';
  webRail(holder, { w: 200, h: 200 });
}
