import { host } from '../base/dom.ts';

let hideTimer = 0;

/** Shows a short status line. A second toast replaces the first and stays its full time. */
export function toast(msg: string, ms = 1900): void {
  const el = host('toast');
  el.textContent = msg;
  el.classList.add('show');
  clearTimeout(hideTimer);
  hideTimer = window.setTimeout(() => el.classList.remove('show'), ms);
}

/** The longest time for which a lasting toast shows. */
const LASTING_MS = 60_000;

/** Shows a toast until the returned function is called. That function leaves a later toast alone. */
export function lastingToast(msg: string): () => void {
  toast(msg, LASTING_MS);
  const mine = hideTimer;
  return () => {
    if (mine === hideTimer) host('toast').classList.remove('show');
  };
}
