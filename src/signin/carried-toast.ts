import { $ } from '../base/dom.ts';
import { fields, tabStorage } from '../base/store.ts';
import { toast } from '../ui/toast.ts';

// Carries toasts across a page change: in a browser, signing in or out leaves the page at once. They travel in the tab's
// storage, which has a quota of its own, because one of them is the warning that device storage is full.

const KEY = 'qm.words';
/** Older toasts are dropped: the page that finds them is not the one that they were meant for. */
const MAX_AGE_MS = 20_000;

let next: string | undefined;

/** Shows a toast for `ms` after `wait` milliseconds, when the current toast has been read. */
export function toastNext(text: string, ms = 3600, wait = 2600): void {
  next = text;
  setTimeout(() => {
    next = undefined;
    toast(text, ms);
  }, wait);
}

/** Saves the current and the waiting toast when this page unloads. */
export function carryToasts(): void {
  const save = () => tabStorage.write(KEY, { at: Date.now(), now: $('.toast.show')?.textContent, next });
  addEventListener('pagehide', save, { once: true });
}

/** Shows the toasts that the previous page saved. */
export function showCarriedToasts(): void {
  const { at, now, next: later } = fields(tabStorage.read(KEY, null));
  tabStorage.remove(KEY);
  if (typeof at !== 'number' || Date.now() - at >= MAX_AGE_MS) return;
  if (typeof now === 'string') toast(now, 3400);
  if (typeof later === 'string') toastNext(later);
}
