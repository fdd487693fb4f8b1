// The panel that explains a hint, and the text shown while a puzzle is being made.

import type { Box } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { outline, plate } from '../draw.ts';

const BLUE = '#5B7BFF';
/** Marks what a hint points at. */
export const GOLD = '#FFD34D';
/** Marks mistakes. */
export const RED = '#FF5A79';

export function loading(c: CanvasRenderingContext2D): void {
  c.globalAlpha = 0.55 + 0.35 * Math.sin(E.clock / 0.26);
  E.text('문제를 만드는 중…', E.W / 2, (E.top + E.bottom) / 2, 16, '#C9D1E6');
  c.globalAlpha = 1;
}

// ── the hint panel ───────────────────────────────────────────────────────────────────────────────────────────────────

/** The font sizes that the panel chooses from. */
const SIZES = [14.5, 13, 11.5];
/** Line height as a multiple of the font size. */
const LINE = 21 / 14.5;
/** Pixels above the first line and below the last. */
const HEAD = 54;
const FOOT = 18;

/** Breaks a text into lines at spaces, and inside a word only when the word is wider than a line. */
function wrap(text: string, maxW: number, size: number): string[] {
  const { c } = E;
  c.font = font(size, 600);
  const fits = (line: string) => c.measureText(line).width <= maxW;
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(' ')) {
    if (line && fits(`${line} ${word}`)) {
      line = `${line} ${word}`;
      continue;
    }
    if (line) lines.push(line);
    line = '';
    for (const letter of word) {
      if (line && !fits(line + letter)) {
        lines.push(line);
        line = '';
      }
      line += letter;
    }
  }
  return line ? [...lines, line] : lines;
}

/** The first letter of a sentence: at the start, also behind an opening remark in brackets, or after a full stop. */
const SENTENCE_START = /(?<=^|^\([^)]*\) |[.!?] )[a-z]/g;

/** A hint in the page's language. An English sentence may begin with a phrase that is written in lower case. */
export const hintText = (text: string): string => E.tr(text).replace(SENTENCE_START, (letter) => letter.toUpperCase());

interface WrappedText {
  readonly size: number;
  readonly lines: readonly string[];
  /** The height of a panel with these lines. */
  readonly h: number;
}

let last: { readonly text: string; readonly w: number; readonly bySize: readonly WrappedText[] } | undefined;
/** Translates a text and wraps it in every size. The last result is cached, because the panel is drawn on every frame. */
function wrapInAllSizes(text: string, w: number): readonly WrappedText[] {
  if (last?.text === text && last.w === w) return last.bySize;
  const translated = hintText(text).replaceAll(' · ', '\u00a0· '); // a separator dot never starts a line
  const bySize = SIZES.map((size) => {
    const lines = wrap(translated, w, size);
    return { size, lines, h: HEAD + LINE * size * lines.length + FOOT };
  });
  last = { text, w, bySize };
  return bySize;
}

/** Prefers a place that keeps `avoid` visible, then a large font, then the bottom of the playfield. */
function place(bySize: readonly WrappedText[], avoid?: Box): { wrapped: WrappedText; y: number } {
  const atBottom = bySize.map((wrapped) => ({ wrapped, y: E.bottom - 4 - wrapped.h }));
  const fitting = atBottom.filter(({ y }) => y >= E.top - 4);
  const clear = fitting
    .flatMap((low) => [low, { ...low, y: E.top }])
    .find(({ wrapped, y }) => !avoid || y >= avoid.y + avoid.h || y + wrapped.h <= avoid.y);
  return clear ?? fitting[0] ?? atBottom[atBottom.length - 1];
}

/** Draws the panel, if possible without covering the box `avoid`. Returns the panel's box. */
export function panel(
  c: CanvasRenderingContext2D,
  title: string,
  text: string,
  { color = BLUE, avoid }: { readonly color?: string; readonly avoid?: Box } = {},
): Box {
  const w = Math.min(E.W - 24, 560);
  const x = (E.W - w) / 2;
  const { wrapped, y } = place(wrapInAllSizes(text, w - 32), avoid);
  const { h } = wrapped;

  plate(c, x, y, w, h, 18, '#0E1228');
  E.rr(x + 1, y + 1, w - 2, h - 2, 17);
  outline(c, color, 2);
  E.text(title, x + 16, y + 26, 15, color, 900, 'left', 'middle', w - 96);
  E.text('닫기 ✕', x + w - 16, y + 26, 13, 'rgba(255,255,255,.55)', 700, 'right');
  wrapped.lines.forEach((line, n) => {
    E.text(line, x + 16, y + HEAD + LINE * wrapped.size * (n + 0.5), wrapped.size, '#D5DBEE', 600, 'left');
  });
  return { x, y, w, h };
}
