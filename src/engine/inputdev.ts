import type { Dev } from '../base/terms.ts';

export const DEV_NAME: Readonly<Record<Dev, string>> = { t: '휴대폰', p: 'PC' };

function has(query: string): boolean {
  try {
    return matchMedia(query).matches;
  } catch {
    return false;
  }
}

/** The class of this device where no round is at hand. */
export const deviceDev = (): Dev => (!has('(pointer: coarse)') && has('(pointer: fine)') ? 'p' : 't');

// Keys that play no game, and what a phone's volume and back buttons send.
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
  // A phone's keyboard on glass sends keys too; only the lack of any fine pointer gives it away.
  if (has('(any-pointer: fine)')) seen.pc = true;
}

/**
 * Touch or PC, by what a round was really played with: one press of a mouse or a real keyboard makes it a PC round.
 * Solo games have a ranking for each.
 */
export const InputDev = {
  begin(): void {
    seen = { pc: false, touch: false };
    frozen = null;
    counting = true;
    // Adding them again changes nothing.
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
