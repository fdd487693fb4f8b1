import { $, host, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import type { GameData } from '../../engine/data.ts';
import { E } from '../../engine/e.ts';
import { sfx } from '../../ui/audio.ts';
import { holdFocus } from '../../ui/focus.ts';
import { icon } from '../../ui/icons.ts';
import { guardSecondTap } from '../../ui/second-tap.ts';

// The overlay shown over a running round: pause menu, how-to, a turn match's menu or the revive question.

let releaseFocus = () => {};
/** Leads from the how-to back to its menu. Null while no how-to is shown. */
let closeHowto: (() => void) | null = null;

export const menuShown = (): boolean => !host('pause').hidden;

/** Shows a menu, replacing any other. `act` receives the `data-act` of a pressed button. */
export function showMenu(content: Markup, act: (what: string, button: HTMLButtonElement) => void): void {
  const el = host('pause');
  const focused = el.contains(document.activeElement) && document.activeElement?.getAttribute('data-act');
  leaveMenu();
  put(el, html`<div class="menu">${content}</div>`);
  $('h2', el)?.setAttribute('id', 'menuTitle'); // names the menu
  el.classList.toggle('through', E.state !== 'paused');
  el.hidden = false;
  el.onclick = (e) => {
    const press = pressed(e, 'data-act');
    if (press?.el instanceof HTMLButtonElement) act(press.value, press.el);
  };
  releaseFocus = holdFocus(el);
  if (focused) $(`[data-act="${focused}"]`, el)?.focus();
}

/** The action and reflex games in which a stray tap costs more than one that is ignored. */
const UNHURRIED: ReadonlySet<string> = new Set(['stack', 'colorfind', 'numbers', 'reaction']);

/** Keeps the second tap on what covered the round from making a move, unless the game needs every tap at once. */
export function guardMove(g: GameData | null): void {
  if ((g?.cat !== 'action' && g?.cat !== 'reflex') || UNHURRIED.has(g.id)) guardSecondTap();
}

export function hideMenu(): void {
  const el = host('pause');
  if (el.hidden) return;
  guardMove(E.game);
  el.hidden = true;
  el.onclick = null;
  leaveMenu();
}

/** Gives the focus back. The menu may still be seen, as in a closing layer. */
export function leaveMenu(): void {
  releaseFocus();
  releaseFocus = () => {};
  closeHowto = null;
}

export const howto = ({ howto: rows }: GameData): Markup =>
  html`<ul class="howto">${rows.map(([name, text]) => html`<li>${icon(name)}<span>${text}</span></li>`)}</ul>`;

/** Handles a back press on the how-to. Returns false if none is shown. */
export function leaveHowto(): boolean {
  const close = closeHowto;
  close?.();
  return close !== null;
}

/** Shows the how-to in place of a menu. Each may have a button where the other had the pressed one. */
export function showHowto(g: GameData, back: () => void): void {
  guardSecondTap();
  showMenu(
    html`<h2>게임 방법</h2>
      <p>${g.name}</p>
      ${howto(g)}
      <button type="button" class="btn go" data-act="back">${icon('back')}돌아가기</button>`,
    () => {
      sfx.ui();
      guardSecondTap();
      back();
    },
  );
  closeHowto = back;
}
