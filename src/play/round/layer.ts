import { host } from '../../base/dom.ts';
import { clamp } from '../../base/util.ts';
import { colorVars } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { hideMenu } from './menu.ts';

/** A little longer than the style sheet lets the circle shrink. */
const CLOSING_MS = 420;
let hiding = 0;
/** Where the keyboard was. */
let before: Element | null = null;

/** Grows out of a point of the window, over the app, which rests meanwhile. */
export function openLayer(g: GameData, x: number, y: number): void {
  const el = host('game');
  clearTimeout(hiding);
  before = document.activeElement;
  host('app').inert = true;
  el.classList.remove('open', 'done');
  el.style.cssText = colorVars(g);
  host('stage').ariaLabel = g.name;
  el.hidden = false;
  el.inert = false;
  el.tabIndex = -1;
  // Measured last: the browser lays out the page once.
  const box = el.getBoundingClientRect();
  el.style.setProperty('--ox', `${clamp(x - box.left, 0, box.width)}px`);
  el.style.setProperty('--oy', `${clamp(y - box.top, 0, box.height)}px`);
  el.ontransitionend = (e) => {
    if (e.target === el && el.classList.contains('open')) el.classList.add('done');
  };
  // The second frame: the layer has to be drawn with its centre before it can grow.
  requestAnimationFrame(() => requestAnimationFrame(() => el.classList.toggle('open', !el.inert)));
  el.focus({ preventScroll: true });
}

export function closeLayer(): void {
  const el = host('game');
  el.classList.remove('done');
  void el.offsetWidth; // the circle has to stand at its full size before it can shrink
  el.classList.remove('open');
  el.inert = true;
  hiding = window.setTimeout(() => {
    el.hidden = true;
    hideMenu();
    host('result').hidden = true;
  }, CLOSING_MS);

  host('app').inert = false;
  if (before instanceof HTMLElement) before.focus({ preventScroll: true });
}

/** The HUD leaves the stage to a result. */
export const showHud = (on: boolean): boolean => host('hud').classList.toggle('away', !on);
