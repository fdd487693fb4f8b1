import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import type { Rect } from '../buttons.ts';

// What puzzle screens draw on the canvas alike: buttons, the panel that explains a hint, the word that a puzzle is made.

const BLUE = '#5B7BFF';

/** While a puzzle is being made. */
export function loading(c: CanvasRenderingContext2D, text = '문제를 만드는 중…'): void {
  c.globalAlpha = 0.55 + 0.35 * Math.sin(E.clock / 0.26);
  E.text(text, E.W / 2, (E.top + E.bottom) / 2, 16, '#C9D1E6');
  c.globalAlpha = 1;
}

// ── the hint panel ───────────────────────────────────────────────────────────────────────────────────────────────────

const SIZES = [14.5, 13, 11.5];
/** The height of a line, in letter sizes. */
const LINE = 21 / 14.5;
/** What lies above the lines, and below them. */
const HEAD = 54;
const FOOT = 18;

/** Breaks a text at its blanks, and within a word that is wider than a line. */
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

interface Words {
  readonly text: string;
  readonly w: number;
  readonly room: number;
  readonly size: number;
  readonly lines: readonly string[];
}
const heightOf = ({ lines, size }: Words): number => HEAD + LINE * size * lines.length + FOOT;

let words: Words = { text: '', w: 0, room: 0, size: 0, lines: [] };
/** The last text is translated and measured once, not on every frame. One that finds no room is written smaller. */
function wordsFor(text: string, w: number, room: number): Words {
  if (words.text === text && words.w === w && words.room === room) return words;
  const told = E.tr(text)
    .replace(/(^|[.!?)]\s+)([a-z])/g, (_, before, letter) => before + letter.toUpperCase())
    .replaceAll(' · ', '\u00a0· '); // no line begins with the dot of a list
  for (const size of SIZES) {
    words = { text, w, room, size, lines: wrap(told, w, size) };
    if (heightOf(words) <= room) break;
  }
  return words;
}

/**
 * Explains a hint at the lower edge; at the upper one, if only there it leaves the cell `about` in sight. Answers where it
 * stands: a press inside only closes it.
 */
export function panel(
  c: CanvasRenderingContext2D,
  title: string,
  text: string,
  { color = BLUE, about }: { readonly color?: string; readonly about?: Rect } = {},
): Rect {
  const w = Math.min(E.W - 24, 560);
  const told = wordsFor(text, w - 32, E.bottom - E.top);
  const h = heightOf(told);
  const x = (E.W - w) / 2;
  const low = E.bottom - 4 - h;
  const y = about && about.y + about.h > low && about.y > E.top + h ? E.top : low;

  E.rr(x, y, w, h, 18);
  c.fillStyle = 'rgba(14,18,40,.97)';
  c.fill();
  E.rr(x + 1, y + 1, w - 2, h - 2, 17);
  c.strokeStyle = color;
  c.lineWidth = 2;
  c.stroke();
  E.text(title, x + 16, y + 26, 15, color, 900, 'left');
  E.text('닫기 ✕', x + w - 16, y + 26, 13, 'rgba(255,255,255,.55)', 700, 'right');
  told.lines.forEach((line, n) => {
    E.text(line, x + 16, y + HEAD + LINE * told.size * (n + 0.5), told.size, '#D5DBEE', 600, 'left');
  });
  return { x, y, w, h };
}
