// The panel that explains a hint, and the text shown while a puzzle is being made.

import { E } from '../../engine/e.ts';
import { type Box, font, outline, plate } from '../draw.ts';

const BLUE = '#5B7BFF';
/** Marks what a hint points at. */
export const GOLD = '#FFD34D';
/** Marks mistakes. */
export const RED = '#FF5A79';

export function loading(c: CanvasRenderingContext2D, text = '문제를 만드는 중…'): void {
  c.globalAlpha = 0.55 + 0.35 * Math.sin(E.clock / 0.26);
  E.text(text, E.W / 2, (E.top + E.bottom) / 2, 16, '#C9D1E6');
  c.globalAlpha = 1;
}

// ── the hint panel ───────────────────────────────────────────────────────────────────────────────────────────────────

/** Font sizes to try, in order, until the text fits the playfield. */
const SIZES = [14.5, 13, 11.5];
/** Line height as a multiple of the font size. */
const LINE = 21 / 14.5;
/** Pixels above the first line and below the last. */
const HEAD = 54;
const FOOT = 18;

/** Breaks a text into lines at spaces, and inside a word only when the word is wider than a line. */
export function wrap(text: string, maxW: number, size: number, weight = 600): string[] {
  const { c } = E;
  c.font = font(size, weight);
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

interface WrappedText {
  readonly text: string;
  readonly w: number;
  readonly maxHeight: number;
  readonly size: number;
  readonly lines: readonly string[];
}
const heightOf = ({ lines, size }: WrappedText): number => HEAD + LINE * size * lines.length + FOOT;

let last: WrappedText = { text: '', w: 0, maxHeight: 0, size: 0, lines: [] };
/** Translates and wraps a text. The last result is cached, because the panel is drawn on every frame. */
function wrapToFit(text: string, w: number, maxHeight: number): WrappedText {
  if (last.text === text && last.w === w && last.maxHeight === maxHeight) return last;
  const translated = E.tr(text)
    .replace(/(^|[.!?)]\s+)([a-z])/g, (_, before, letter) => before + letter.toUpperCase())
    .replaceAll(' · ', '\u00a0· '); // a separator dot never starts a line
  for (const size of SIZES) {
    last = { text, w, maxHeight, size, lines: wrap(translated, w, size) };
    if (heightOf(last) <= maxHeight) break;
  }
  return last;
}

/**
 * Draws the panel at the bottom of the playfield, or at the top when only that keeps the box `avoid` visible. Returns the
 * panel's box.
 */
export function panel(
  c: CanvasRenderingContext2D,
  title: string,
  text: string,
  { color = BLUE, avoid }: { readonly color?: string; readonly avoid?: Box } = {},
): Box {
  const w = Math.min(E.W - 24, 560);
  const wrapped = wrapToFit(text, w - 32, E.bottom - E.top);
  const h = heightOf(wrapped);
  const x = (E.W - w) / 2;
  const low = E.bottom - 4 - h;
  const y = avoid && avoid.y + avoid.h > low && avoid.y > E.top + h ? E.top : low;

  plate(c, x, y, w, h, 18, 'rgba(14,18,40,.97)');
  E.rr(x + 1, y + 1, w - 2, h - 2, 17);
  outline(c, color, 2);
  E.text(title, x + 16, y + 26, 15, color, 900, 'left');
  E.text('닫기 ✕', x + w - 16, y + 26, 13, 'rgba(255,255,255,.55)', 700, 'right');
  wrapped.lines.forEach((line, n) => {
    E.text(line, x + 16, y + HEAD + LINE * wrapped.size * (n + 0.5), wrapped.size, '#D5DBEE', 600, 'left');
  });
  return { x, y, w, h };
}
