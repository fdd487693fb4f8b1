import { host, isForIme, isRendered } from '../../base/dom.ts';
import { is3DOpen } from '../../garden/gate.ts';
import { sfx } from '../../ui/audio.ts';
import { sheet } from '../../ui/sheet.ts';
import { firstCard, renderGrid } from './grid.ts';
import { open } from './open.ts';
import { state } from './state.ts';

// Keys for the search box of wide windows: "/" focuses it, Enter opens the first result, Escape clears it.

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
  window.addEventListener('keydown', onKey, true); // capture: before Escape counts as a back press
}

function onKey(e: KeyboardEvent): void {
  const act = Object.hasOwn(ACTS, e.key) ? ACTS[e.key] : undefined;
  if (!act || isForIme(e) || covered()) return;
  const box = document.getElementById('homeFind');
  if (box instanceof HTMLInputElement && isRendered(box)) act(e, box, e.target === box);
}

const covered = () => sheet.isOpen() || !host('game').hidden || !host('dialog').hidden || is3DOpen();
