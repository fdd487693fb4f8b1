import { host } from '../../base/dom.ts';
import { sfx } from '../../ui/audio.ts';
import { sheet } from '../../ui/sheet.ts';
import { firstCard, renderGrid } from './grid.ts';
import { open } from './open.ts';
import { state } from './state.ts';

// The search box of wide windows by keyboard: "/" goes to it, Enter opens the first game found, Escape empties it.

const ACTS: Readonly<Record<string, (e: KeyboardEvent, box: HTMLInputElement, inBox: boolean) => void>> = {
  '/'(e, box, inBox) {
    if (inBox || e.target instanceof HTMLInputElement || e.target instanceof HTMLTextAreaElement) return;
    e.preventDefault();
    box.focus();
    box.select();
  },
  Enter(e, _, inBox) {
    const id = inBox && firstCard();
    if (!id) return;
    e.preventDefault();
    sfx.ui();
    open(id);
  },
  Escape(e, box, inBox) {
    if (!inBox) return;
    e.stopPropagation();
    box.value = '';
    state.query = '';
    renderGrid(false);
    box.blur();
  },
};

export function followKeys(): void {
  window.addEventListener('keydown', onKey, true); // before the back stack hears of Escape
}

function onKey(e: KeyboardEvent): void {
  const act = Object.hasOwn(ACTS, e.key) ? ACTS[e.key] : undefined;
  if (!act || e.isComposing || covered()) return; // the Enter that ends a syllable is followed by one of its own
  const box = document.getElementById('homeFind');
  if (box instanceof HTMLInputElement && box.checkVisibility()) act(e, box, e.target === box);
}

const covered = () => sheet.isOpen() || !host('game').hidden || !host('dialog').hidden;
