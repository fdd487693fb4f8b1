import { host } from '../base/dom.ts';
import { onAppPause, onAppResume } from '../base/native.ts';

let hideTimer = 0;
/** The last toast, as a new object each time, so that `lastingToast` knows its own. */
let shown = { ms: 0 };

/** Shows a short status line. A second toast replaces the first and stays its full time. */
export function toast(msg: string, ms = 1900): void {
  const el = host('toast');
  el.textContent = msg;
  el.classList.add('show');
  shown = { ms };
  startTimer();
}

/** A toast's time does not run while the page is hidden, and begins anew on return. */
function startTimer(): void {
  clearTimeout(hideTimer);
  if (!document.hidden) hideTimer = window.setTimeout(() => host('toast').classList.remove('show'), shown.ms);
}
onAppPause(startTimer);
onAppResume(startTimer);

/** The longest time for which a lasting toast shows. */
const LASTING_MS = 60_000;

/** Shows a toast until the returned function is called. That function leaves a later toast alone. */
export function lastingToast(msg: string): () => void {
  toast(msg, LASTING_MS);
  const mine = shown;
  return () => {
    if (mine === shown) host('toast').classList.remove('show');
  };
}
