import { currentPath } from './route.ts';

const PAGE = 0;
const GUARD = 1;

/**
 * Makes the browser's back button ask `taken` first. One entry lies on top of the page's own. Going back from it lands on
 * an entry that bears our mark, unlike a new fragment; we return to it at once and ask there. Pushing it anew would work
 * only once: browsers skip what was left by an entry made without a user gesture.
 */
export function guardBack(taken: () => boolean): void {
  let state: 'off' | 'armed' | 'returning' | 'leaving' = 'off';

  const arm = () => {
    if (state === 'armed') return;
    // The first touch may come before the start-up has read the address; only a page that was left has an old one.
    const address = state === 'leaving' ? currentPath() : null;
    state = 'armed';
    if (history.state?.qmBack === GUARD) return; // after a reload
    history.replaceState({ ...history.state, qmBack: PAGE }, '');
    history.pushState({ qmBack: GUARD }, '', address);
  };
  addEventListener('pointerup', arm, true); // a touch is a gesture only when the finger lifts
  addEventListener('keydown', arm, true);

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
    if (state === 'leaving') history.back(); // the page may have more than one entry; with nothing behind, it stays
    if (state !== 'armed') return;
    state = 'returning';
    history.forward();
  });
}

let next: string | null = null;

/** Opens another page of ours in this one's place: both entries of this one go, so no back press finds it again. */
export function replacePage(address: string): void {
  const onTheWay = next !== null;
  next = address;
  if (onTheWay) return;
  if (history.state?.qmBack === GUARD) history.back();
  else location.replace(address);
}
