// Classifies a round as played by touch ("t") or on a PC ("p"). Solo games have a ranking for each class.

import type { Dev } from '../base/terms.ts';

export const DEV_NAME: Readonly<Record<Dev, string>> = { t: '휴대폰', p: 'PC' };

function matches(query: string): boolean {
  try {
    return matchMedia(query).matches;
  } catch {
    return false;
  }
}

/** The class of this device by its primary pointer, for use outside a round. */
export const deviceDev = (): Dev => (!matches('(pointer: coarse)') && matches('(pointer: fine)') ? 'p' : 't');

// Keys that are no game input, including a phone's volume and back buttons.
const NO_INPUT =
  /^(Escape|Shift|Control|Alt|Meta|Tab|CapsLock|Unidentified|Process|Dead|AudioVolumeUp|AudioVolumeDown|GoBack|F\d\d?)$/;

let seen = { pc: false, touch: false };
let counting = false;
let frozen: Dev | null = null;

function classNow(): Dev {
  if (seen.pc) return 'p';
  return seen.touch ? 't' : deviceDev();
}

function onPress(e: PointerEvent): void {
  if (!counting || !e.isTrusted) return;
  if (e.pointerType === 'mouse') seen.pc = true;
  else if (e.pointerType) seen.touch = true;
}
function onKey(e: KeyboardEvent): void {
  if (!counting || !e.isTrusted || e.isComposing || NO_INPUT.test(e.key)) return;
  // An on-screen keyboard sends keys too, so keys count only on a device that has a fine pointer.
  if (matches('(any-pointer: fine)')) seen.pc = true;
}

/** Watches the input from `begin` to `end`. One press of a mouse or a physical keyboard makes it a PC round. */
export const InputDev = {
  begin(): void {
    seen = { pc: false, touch: false };
    frozen = null;
    counting = true;
    // Adding the same listeners again has no effect.
    globalThis.window?.addEventListener('pointerdown', onPress, { capture: true, passive: true });
    globalThis.window?.addEventListener('keydown', onKey, { capture: true, passive: true });
  },
  end(): void {
    if (!counting) return;
    frozen = classNow();
    counting = false;
  },
  now: (): Dev => frozen ?? (counting ? classNow() : deviceDev()),
};
