// The banner zones of the web ad network. A static page needs only a hidden `<div data-adsterra="guide">` and a call of
// `initAdsterra`: this file imports nothing of the app above `base`, and its holders need no style sheet.

import { ADSTERRA, type Banner } from '../base/config.ts';
import { DEPLOYMENT } from '../base/deployment.ts';
import { $, isRendered } from '../base/dom.ts';
import { within } from './wait.ts';
import { adsterraOn } from './web-switches.ts';

declare global {
  /** A zone's script reads its options from here when it runs. */
  var atOptions: { key: string; format: 'iframe'; height: number; width: number; params: object } | undefined;
}

const { banners, native } = ADSTERRA;
/** The guide place gets a banner only in windows narrower than this. */
const PHONE_WIDTH = 500;
/** How long a zone's script may hold up the next one. */
const TURN_MS = 3000;

const isOn = (unit: Banner): boolean => unit.enabled && unit.key !== '';
const fits = (unit: Banner): boolean => isOn(unit) && innerWidth >= (unit.minWidth ?? 0);

/** Shows `host` with home's banner in it. Returns false if there is none for this page and window. */
export function homeAd(host: HTMLElement): boolean {
  const isWide = innerWidth >= banners.home.minWidth;
  const unit = isWide ? banners.home : banners.mobile;
  if (!adsterraOn() || !fits(unit)) return false;
  mount(host, unit, isWide ? placeInTurn : place);
  return true;
}

let started = false;
/** Starts the zones that stay for the life of the page. */
export function initAdsterra(): void {
  if (started || !adsterraOn()) return;
  started = true;
  startNative();
  const guide = $('[data-adsterra="guide"]');
  if (guide && innerWidth < PHONE_WIDTH && fits(banners.mobile)) mount(guide, banners.mobile, place);
  startRightRail();
  const tabbar = $('#tabbar');
  if (tabbar && fits(banners.railLeft)) mount(childOf(tabbar, 'sideAd'), banners.railLeft, placeInTurn);
}

function startNative(): void {
  const host = $('[data-adsterra="native"]');
  if (!native.enabled || !native.url || !host) return;
  childOf(host, `container-${native.key}`);
  host.append(networkScript(native.url, true));
}

/** Centres the rail in the margin to the right of home's content, and hides it while that is too narrow. */
function startRightRail(): void {
  const { rail } = banners;
  const [main, home] = [$('#app > main'), $('#screen-home')];
  if (!main || !home || !isOn(rail)) return;
  const box = childOf(main, 'pcRail');
  const fit = () => {
    const content = home.firstElementChild ?? home;
    const gap = document.documentElement.clientWidth - content.getBoundingClientRect().right;
    // With `rail-on` the margin belongs to the rail of the display ad service.
    box.hidden = !fits(rail) || !isRendered(content) || gap < rail.minGap || main.closest('.rail-on') !== null;
    if (box.hidden) return;
    box.style.right = `${Math.max(0, Math.round((gap - rail.width) / 2))}px`;
    mount(box, rail, placeInTurn);
  };
  fit();
  // Unlike the window's resize event, this also fires on the return to home, which cannot be measured while hidden.
  new ResizeObserver(fit).observe(home);
}

/** Returns the element with that id in `parent`, which gets it appended if need be. */
function childOf(parent: HTMLElement, id: string): HTMLElement {
  const child = $(`#${id}`, parent) ?? parent.appendChild(document.createElement('div'));
  child.id = id;
  return child;
}

/** Shows `host`, and replaces its content with the unit's zone unless it holds that already. */
function mount(host: HTMLElement, unit: Banner, placeZone: (holder: HTMLElement, unit: Banner) => unknown): void {
  host.hidden = false;
  const id = `ad-slot-${unit.key}`;
  if ($(`#${id}`, host)) return;
  const holder = document.createElement('div');
  holder.id = id;
  holder.style.cssText = `width:${unit.width}px;height:${unit.height}px;max-width:100%;margin:0 auto;overflow:hidden`;
  host.replaceChildren(holder);
  placeZone(holder, unit);
}

/** Adds the zone's script, which builds its frame in the holder. Resolves when the script has run or failed. */
function place(holder: HTMLElement, { key, width, height }: Banner): Promise<unknown> {
  globalThis.atOptions = { key, format: 'iframe', height, width, params: {} };
  const script = networkScript(`${DEPLOYMENT.zoneOrigin}/22/${key}`, false);
  return new Promise((done) => {
    script.addEventListener('load', done);
    script.addEventListener('error', done);
    holder.append(script);
  });
}

let queue: Promise<unknown> = Promise.resolve();
/** All zones of a page share `atOptions`, so each waits for the script of the one before. */
function placeInTurn(holder: HTMLElement, unit: Banner): void {
  queue = queue.then(() => holder.isConnected && within(TURN_MS, place(holder, unit), null));
}

function networkScript(src: string, async: boolean): HTMLScriptElement {
  const script = document.createElement('script');
  script.async = async;
  script.dataset.cfasync = 'false';
  script.src = src;
  return script;
}
