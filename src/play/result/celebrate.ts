/*
 * Builds the purely decorative markup laid over a winning or record result: one set of falling
 * pieces, or five bursts of rays for fireworks. Random positions and timings go into inline
 * styles, so two calls rarely look alike, while the motion itself is left to the stylesheet.
 */
import { html, type Markup } from '../../base/html.ts';
import { rand } from '../../base/util.ts';
import type { celeOf } from '../../wallet/cosmetics.ts';

const PARTY_COLORS = ['#FFCB57', '#FF6FB5', '#43D9FF', '#3DDC97', '#8A6CFF'];
const PINKS = ['#FF6FB5', '#FF5A79', '#FF9EC7'];
const PIECES = 36;
const RAYS = 12;

/** The confetti or fireworks over the result of a new best or a win. */
export function celebrate(kind: ReturnType<typeof celeOf>): Markup {
  return html`<div class="cele ${kind}" aria-hidden="true">${kind === 'fireworks' ? bursts() : falling(kind)}</div>`;
}

function falling(kind: string): Markup[] {
  // A kind missing from this table gets the party colours. With the single gold colour, `i % 1` is
  // 0 for each piece.
  const colors = { hearts: PINKS, gold: ['#FFCB57'] }[kind] ?? PARTY_COLORS;
  return Array.from({ length: PIECES }, (_, i) => {
    const place = `left:${rand(0, 100).toFixed(1)}%;--c:${colors[i % colors.length]}`;
    const time = `animation-delay:${rand(0, 0.6).toFixed(2)}s;animation-duration:${rand(1.6, 2.6).toFixed(2)}s`;
    return html`<i style="${place};${time}"></i>`;
  });
}

const bursts = (): Markup[] =>
  PARTY_COLORS.map((color, i) => {
    // Twelve rays stand 30 degrees apart: 0, 30, 60, up to 330.
    const rays = Array.from({ length: RAYS }, (_, ray) => html`<i style="rotate:${(ray * 360) / RAYS}deg"></i>`);
    const place = `left:${rand(12, 88).toFixed(1)}%;top:${rand(10, 50).toFixed(1)}%`;
    return html`<b style="${place};--c:${color};--at:${(i * 0.32).toFixed(2)}s">${rays}</b>`;
  });
