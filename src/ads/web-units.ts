// The display units of the web ad service. Place one only where it is visible: the service measures its place.

import { WEB_ADS } from '../base/config.ts';
import { put } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { load, request } from './web-script.ts';
import { webAdsOn } from './web-switches.ts';

interface RailOptions {
  readonly w?: number;
  readonly h?: number;
  readonly onEmpty?: () => void;
}

/** Appends a unit of a fixed size. Returns its box, or null if the unit is switched off. */
export const webRail = (host: Element, { w = 300, h = 600, onEmpty }: RailOptions = {}): HTMLElement | null =>
  place(host, WEB_ADS.rail, html`style="width:${w}px;height:${h}px"`, onEmpty);

/** Appends a unit that adapts to the host's width. Returns its box, or null if the unit is switched off. */
export const webUnit = (host: Element, slot: string, onEmpty?: () => void): HTMLElement | null =>
  place(host, slot, html`data-ad-format="auto" data-full-width-responsive="true"`, onEmpty);

/** A box that gets no ad removes itself and calls `onEmpty`. */
function place(host: Element, slot: string, size: Markup, onEmpty?: () => void): HTMLElement | null {
  if (!webAdsOn() || !/^\d{6,20}$/.test(slot)) return null;
  const box = document.createElement('aside');
  box.className = 'ad-box';
  box.setAttribute('aria-label', '광고');
  put(
    box,
    html`<small>광고</small><ins class="adsbygoogle" data-ad-client="${WEB_ADS.client}" data-ad-slot="${slot}"
      ${size} ${WEB_ADS.test && html`data-adtest="on"`}></ins>`,
  );
  host.append(box);

  const observer = new MutationObserver(() => box.querySelector('[data-ad-status="unfilled"]') && giveUp());
  function giveUp(): void {
    observer.disconnect();
    box.remove();
    onEmpty?.();
  }
  observer.observe(box, { subtree: true, attributeFilter: ['data-ad-status'] });
  void load().then((isLoaded) => {
    // An empty request fills the page's next unit, so a box that has left the page meanwhile must not send one.
    if (box.isConnected && !(isLoaded && request({}))) giveUp();
  });
  return box;
}
