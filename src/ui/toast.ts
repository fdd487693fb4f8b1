import { host } from '../base/dom.ts';

let hiding = 0;

/** A short status line. A second one takes the place of the first and stays its full time. */
export function toast(msg: string, ms = 1900): void {
  const el = host('toast');
  el.textContent = msg;
  el.classList.add('show');
  clearTimeout(hiding);
  hiding = window.setTimeout(() => el.classList.remove('show'), ms);
}
