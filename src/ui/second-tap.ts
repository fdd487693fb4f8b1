// Keeps the second tap of a double tap off whatever the first tap has uncovered.

/** The second tap of a double tap comes within this time. */
export const TAP_GUARD_MS = 400;

let lastClick: Event | undefined;
// Unit tests import this where there is no window.
globalThis.addEventListener?.('click', (e) => (lastClick = e), true);

/**
 * If a tap is being handled, covers the place of that tap for a moment. The rest of the screen stays live: a real-time
 * round may be running under the dialog that closes.
 */
export function guardSecondTap(): void {
  // An event's phase is 0 once it has been handled. A click that a key made has no detail.
  if (!(lastClick instanceof MouseEvent && lastClick.eventPhase && lastClick.detail)) return;
  const cover = document.createElement('div');
  cover.className = 'second-tap';
  cover.style.cssText = `left:${lastClick.clientX}px;top:${lastClick.clientY}px`;
  cover.onmousedown = (e) => e.preventDefault(); // keeps the focus where it is
  document.body.append(cover);
  setTimeout(() => cover.remove(), TAP_GUARD_MS);
}
