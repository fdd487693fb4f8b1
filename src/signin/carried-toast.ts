import { $ } from '../base/dom.ts';
import { fields } from '../base/store.ts';
import { toast } from '../ui/toast.ts';

// Carries toasts across a page change: in a browser, signing in or out leaves the page at once. They travel in session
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
  const save = () => {
    try {
      sessionStorage.setItem(KEY, JSON.stringify({ at: Date.now(), now: $('.toast.show')?.textContent, next }));
    } catch {}
  };
  addEventListener('pagehide', save, { once: true });
}

/** Shows the toasts that the previous page saved. */
export function showCarriedToasts(): void {
  const { at, now, next: later } = fields(takeSaved());
  if (typeof at !== 'number' || Date.now() - at >= MAX_AGE_MS) return;
  if (typeof now === 'string') toast(now, 3400);
  if (typeof later === 'string') toastNext(later);
}

function takeSaved(): unknown {
  try {
    const text = sessionStorage.getItem(KEY);
    sessionStorage.removeItem(KEY);
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}
