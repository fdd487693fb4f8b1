import { host } from '../../base/dom.ts';
import { clamp } from '../../base/util.ts';
import { colorVars } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { markFocus } from '../../ui/focus.ts';
import { guardSecondTap } from '../../ui/second-tap.ts';
import { leaveMenu } from './menu.ts';

// Opens and closes the game layer, the full-screen element that holds the canvas, the HUD and the result.

/** A little longer than the closing transition in round.css. */
const CLOSING_MS = 420;
let hideTimer = 0;
let restoreFocus = () => {};

/** Opens the layer as a circle growing from (x, y) in the window, and makes the app below inert. */
export function openLayer(g: GameData, x: number, y: number): void {
  const el = host('game');
  clearTimeout(hideTimer);
  restoreFocus = markFocus();
  host('app').inert = true;
  el.classList.remove('open', 'done');
  el.style.cssText = colorVars(g);
  host('stage').ariaLabel = g.name;
  el.hidden = false;
  el.inert = false;
  el.tabIndex = -1;
  // Measure after all changes, so that the browser lays out the page only once.
  const box = el.getBoundingClientRect();
  el.style.setProperty('--ox', `${clamp(x - box.left, 0, box.width)}px`);
  el.style.setProperty('--oy', `${clamp(y - box.top, 0, box.height)}px`);
  el.ontransitionend = (e) => {
    if (e.target === el && el.classList.contains('open')) el.classList.add('done');
  };
  // Wait two frames: the layer must be painted with its new centre before the transition starts.
  requestAnimationFrame(() => requestAnimationFrame(() => el.classList.toggle('open', !el.inert)));
  focusLayer(el);
}

/**
 * Focuses the layer or its result, unless the player is writing in the chat: the line would be cut off. A field that is
 * still empty loses the focus only to a round, which needs the keys.
 */
export function focusLayer(el: HTMLElement): void {
  const field = `.chat form input${el === host('game') ? ':not(:placeholder-shown)' : ''}`;
  if (!document.activeElement?.matches(field)) el.focus({ preventScroll: true });
}

export function closeLayer(): void {
  const el = host('game');
  leaveMenu();
  guardSecondTap();
  el.classList.remove('done');
  void el.offsetWidth; // forces a layout, so that the transition starts from the full circle
  el.classList.remove('open');
  el.inert = true;
  hideTimer = window.setTimeout(() => {
    el.hidden = true;
    host('pause').hidden = true;
    host('result').hidden = true;
  }, CLOSING_MS);

  host('app').inert = false;
  restoreFocus();
}

/** Shows the HUD, or hides it for a result. */
export const showHud = (on: boolean): boolean => host('hud').classList.toggle('away', !on);
