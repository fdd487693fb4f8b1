// Connects the buttons, keys and pointers of the walkable view to what they do.

import { pressed } from '../../../base/dom.ts';
import { keyName } from '../../../base/keys.ts';
import { storage } from '../../../base/store.ts';
import { emote } from '../doll/pose.ts';
import { resetCamera } from './camera.ts';
import { EMOTES, type Press } from './overlay.ts';
import { jump } from './player.ts';
import { followLook, followPad } from './pointers.ts';
import type { View } from './view.ts';

const HINT_KEY = 'qm.g3d.hint';

const PRESSES: Record<Press, (view: View, el: HTMLElement, e: MouseEvent) => void> = {
  back: (view) => view.back(),
  quality: (view) => view.switchQuality(),
  view: (view) => view.switchView(),
  reset: ({ state, space }) => resetCamera(state, space),
  act: (view) => view.offer()?.act(),
  closePanel: (view) => view.closePanel(),
  // A pointer has jumped already when it went down. Only a click from the keyboard has no press.
  jump: ({ state }, _, e) => e.detail === 0 && jump(state),
  emotes({ ui }) {
    ui.emotes.hidden = !ui.emotes.hidden;
  },
  emote({ ui, doll }, el) {
    emote(doll, el.textContent);
    ui.emotes.hidden = true;
  },
  hint: hideHint,
};

function hideHint({ ui }: View): void {
  ui.hint.hidden = true;
  storage.write(HINT_KEY, 1);
}

function onClick(view: View, e: MouseEvent): void {
  const hit = pressed(e, 'data-press');
  if (!hit) return;
  if (e.detail > 0) view.ui.root.focus(); // or the next key would draw a focus ring round the button
  PRESSES[hit.value as Press](view, hit.el, e);
}

/** Escape has no entry here: it arrives as a back press. */
function onKeyDown(view: View, e: KeyboardEvent): void {
  if (e.ctrlKey || e.metaKey || e.altKey) return; // the browser's shortcuts
  const key = keyName(e).toLowerCase();
  if (key === 'enter' || key === ' ') {
    if (e.target instanceof Element && e.target.matches('button, input')) return; // the key presses it
    if (!view.ui.hint.hidden) hideHint(view);
  }
  const acts = (key === 'e' || key === 'enter') && view.ui.panel.hidden;
  if (acts || key === ' ' || key === 'escape' || key.startsWith('arrow')) e.preventDefault();
  view.state.keys.add(key);
  if (e.repeat) return;

  const emoji = EMOTES[Number(key) - 1];
  if (acts) view.offer()?.act();
  else if (key === ' ') jump(view.state);
  else if (key === 'v') view.switchView();
  else if (emoji) emote(view.doll, emoji);
}

/** Listens until `signal` is aborted. */
export function followControls(view: View, signal: AbortSignal): void {
  const { ui, state } = view;
  ui.hint.hidden = storage.read(HINT_KEY, null) !== null;
  ui.root.addEventListener('click', (e) => onClick(view, e), { signal });
  // A second finger gives no click, and the first may be on the pad.
  ui.jump.addEventListener('pointerdown', () => jump(state), { signal });
  followPad(ui.pad, state, signal);
  followLook(ui.canvas, state, (x, y) => view.tapAt(x, y), signal);

  window.addEventListener('keydown', (e) => onKeyDown(view, e), { signal });
  window.addEventListener('keyup', (e) => state.keys.delete(keyName(e).toLowerCase()), { signal });
  window.addEventListener('blur', () => state.keys.clear(), { signal });
  window.addEventListener('resize', () => view.resize(), { signal });
}
