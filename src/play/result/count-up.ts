import { put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import type { Unit } from '../../base/terms.ts';
import { tr } from '../../base/tr.ts';
import { ease, fmtScore } from '../../base/util.ts';
import { measures } from '../../engine/runtime.ts';

const DURATION_MS = 700;

/** Animates a score from 0 to its value. */
export function countUp(el: HTMLElement, target: number, unit?: Unit): void {
  const from = performance.now();
  el.ariaLabel = fmtScore(target, unit);
  put(el, figure(target, unit));
  fit(el);
  const step = (now: number) => {
    const progress = Math.min(1, Math.max(0, (now - from) / DURATION_MS));
    put(el, figure(progress < 1 ? Math.round(target * ease.outCubic(progress)) : target, unit));
    if (progress === 1) el.classList.add('there');
    else if (el.isConnected) requestAnimationFrame(step);
  };
  step(measures.reducedMotion ? from + DURATION_MS : from); // reduced motion: show the final value at once
}

/** Shrinks a figure that is wider than the panel, which enlarged text can make it, instead of breaking it into two lines. */
function fit(el: HTMLElement): void {
  el.style.whiteSpace = 'nowrap';
  const share = el.clientWidth / el.scrollWidth;
  el.style.whiteSpace = '';
  if (share < 1) el.style.zoom = String(share * 0.98); // rounding must not break it either
}

/** Splits a formatted score into its number and a smaller unit. */
function figure(value: number, unit?: Unit): Markup {
  const [, number, of] = /^([\d.,:]*)(.*)$/.exec(tr(fmtScore(value, unit))) ?? [];
  return html`${number}<small>${of}</small>`;
}
