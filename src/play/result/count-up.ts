import { put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import type { Unit } from '../../base/terms.ts';
import { ease, fmtScore } from '../../base/util.ts';
import { measures } from '../../engine/runtime.ts';

const MS = 700;

/** Lets a score grow to its value, quickly at first. */
export function countUp(el: HTMLElement, target: number, unit?: Unit): void {
  const from = performance.now();
  el.ariaLabel = fmtScore(target, unit);
  const step = (now: number) => {
    const way = Math.min(1, Math.max(0, (now - from) / MS));
    put(el, figure(way < 1 ? Math.round(target * ease.outCubic(way)) : target, unit));
    if (way === 1) el.classList.add('there');
    else if (el.isConnected) requestAnimationFrame(step);
  };
  step(measures.reducedMotion ? from + MS : from); // who asked for less motion sees its end
}

/** The number large, its unit small. */
function figure(value: number, unit?: Unit): Markup {
  const [, number, of] = /^([\d.,:]*)(.*)$/.exec(fmtScore(value, unit)) ?? [];
  return html`${number}<small>${of}</small>`;
}
