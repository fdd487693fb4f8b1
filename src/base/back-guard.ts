import { currentPath } from './route.ts';
import { onPageReturn } from './store.ts';

const PAGE = 0;
const GUARD = 1;
/** If the page is still open this long after going back, no other page lay below it. Leaves time for a slow line. */
const NONE_BELOW_MS = 4000;

/**
 * Makes the browser's back button call `taken` first; the page is left only when it returns false. A guard entry is
 * pushed on top of the page's own history entry. A back press lands on the page's entry, known by its mark, and we go
 * forward to the guard again. Pushing a new guard would work only once: browsers skip entries made without a user
 * gesture.
 */
export function guardBack(taken: () => boolean): void {
  let state: 'off' | 'armed' | 'returning' | 'leaving' = 'off';

  const arm = () => {
    if (state === 'armed') return;
    // Keep the address, which start-up may not have read yet. Only after an attempt to leave can it be out of date.
    const address = state === 'leaving' ? currentPath() : null;
    state = 'armed';
    if (history.state?.qmBack === GUARD) return; // after a reload
    history.replaceState({ ...history.state, qmBack: PAGE }, '');
    history.pushState({ qmBack: GUARD }, '', address);
  };
  addEventListener('pointerup', arm, true); // a touch is a gesture only when the finger lifts
  addEventListener('keydown', arm, true);
  if (history.state?.qmBack === GUARD) arm(); // a reloaded page may have a round or a room open again before any gesture

  const ask = () => {
    state = 'armed';
    if (taken()) return;
    state = 'leaving';
    history.back();
  };
  addEventListener('popstate', () => {
    if (next) {
      location.replace(next);
      return;
    }
    const at = history.state?.qmBack;
    if (state === 'returning' || (state === 'armed' && at === GUARD)) return ask();
    if (at !== PAGE) return;
    if (state === 'leaving') history.back(); // skips the page's other entries; a no-op at the start of history
    if (state !== 'armed') return;
    state = 'returning';
    history.forward();
  });
}

let next: string | null = null;

/**
 * Replaces this page with `address`. Both of its history entries go, so a back press cannot return to it. With `isBelow`,
 * goes back to `address` instead: this page was opened from there.
 */
export function replacePage(address: string, isBelow = false): void {
  const alreadyLeaving = next !== null;
  next = address;
  if (alreadyLeaving) return;
  const isGuarded = history.state?.qmBack === GUARD;
  if (isBelow) {
    history.go(isGuarded ? -2 : -1);
    setTimeout(() => location.replace(address), NONE_BELOW_MS);
  } else if (isGuarded) history.back();
  else location.replace(address);
}
// The browser's forward button may lead to a page that was left this way, as it was.
onPageReturn(() => {
  if (next) location.reload();
});
