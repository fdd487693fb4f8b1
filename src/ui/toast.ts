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
