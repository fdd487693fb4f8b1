import { $ } from '../base/dom.ts';
import { fields, storage } from '../base/store.ts';
import { toast } from '../ui/toast.ts';

// Signing in or out in a browser leaves the page at once. What the player is being told then, and what was to follow, is
// said on the next page.

const KEY = 'qm.words';
/** A page that came no sooner has nothing to do with it any more. */
const KEPT_MS = 20_000;

let next: string | undefined;

/** Says something when what is being said now has been read. */
export function sayNext(text: string, ms = 3600, wait = 2600): void {
  next = text;
  setTimeout(() => {
    next = undefined;
    toast(text, ms);
  }, wait);
}

/** To be called when the page is about to be left. */
export function takeWordsAlong(): void {
  const keep = () => storage.write(KEY, { at: Date.now(), now: $('.toast.show')?.textContent, next });
  addEventListener('pagehide', keep, { once: true });
}

export function sayWhatWasLeft(): void {
  const { at, now, next: later } = fields(storage.read(KEY, null));
  storage.remove(KEY);
  if (!(Date.now() - Number(at) < KEPT_MS)) return;
  if (typeof now === 'string') toast(now, 3400);
  if (typeof later === 'string') sayNext(later);
}
