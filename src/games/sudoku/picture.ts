import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { font } from '../../engine/paint.ts';
import { headshake } from '../../kits/draw.ts';
import { button, HINT_SEC, inRect, loading, panel, type Rect } from '../../kits/puzzle/index.ts';
import { boxOf, CELLS, colOf, conflicts, digitsOf, type Mask, PEERS, rowOf } from './board.ts';
import type { Round, Tool } from './round.ts';

const GOLD = '#FFD34D';
const RED = '#FF5A79';
const INK = { given: '#F2F4FF', own: '#7FA6FF', wrong: RED, note: '#A9B8E8' };
/** On the bright ground of the selected cell, which is where the player is looking. */
const INK_SELECTED = { ...INK, own: '#DCE7FF', wrong: '#FFC4CE' };
const GROUND = {
  boxes: ['#20264B', '#1C2142'],
  peer: '#2A3266',
  area: '#3B3A1E',
  removed: '#3A2E52',
  same: '#33407E',
  selected: '#3F5BC4',
};

const TOOLS: readonly Tool[] = ['undo', 'erase', 'memo', 'hint'];
const LOOKS: Readonly<Record<Tool, readonly [label: string, icon: string]>> = {
  undo: ['되돌리기', 'M9 4L4 9l5 5M4 9h10a5.5 5.5 0 0 1 0 11h-4'],
  erase: ['지우기', 'M20 20H9l-5-5a2 2 0 0 1 0-3l8-8a2 2 0 0 1 3 0l5 5a2 2 0 0 1 0 3l-8 8M8 8l8 8'],
  memo: ['메모', 'M4 20l1-5L16 4l4 4L9 19zM13 7l4 4'],
  hint: [`힌트 +${HINT_SEC}초`, 'M9 18h6M10 21h4M9 18c0-3-3-4-3-8a6 6 0 0 1 12 0c0 4-3 5-3 8'],
};
const DIGITS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

// ── where things are ─────────────────────────────────────────────────────────────────────────────────────────────────

let board = { x: 0, y: 0, cell: 0 };
let numbers: readonly Rect[] = [];
let tools: readonly Rect[] = [];
let icons: readonly string[] = [];

const GAP = 4;
/** `n` buttons of one height, so many side by side. */
function buttons(x: number, y: number, w: number, h: number, n: number): Rect[] {
  const each = (w - GAP * (n - 1)) / n;
  return Array.from({ length: n }, (_, i) => ({ x: x + i * (each + GAP), y, w: each, h }));
}

/** The board, the digits below it, then the tools. Height to spare makes larger buttons, with pictures. */
export function layout(): void {
  painted.clear();
  const w = Math.min(E.W - 16, 520);
  const room = E.bottom - E.top - 130;
  const side = Math.max(180, 9 * Math.floor(Math.min(w, room) / 9));
  const large = clamp((room - side) / 60, 0, 1);
  const left = (E.W - w) / 2;
  board = { x: Math.round((E.W - side) / 2), y: E.top + 4, cell: side / 9 };
  const pad = board.y + side + 12;
  const h = lerp(54, 70, large);
  numbers = buttons(left, pad, w, h, 9);
  tools = buttons(left, pad + h + 10, w, lerp(44, 64, large), 4);
  icons = large === 1 ? TOOLS.map((name) => LOOKS[name][1]) : [];
}

export function cellAt(x: number, y: number): number {
  const column = Math.floor((x - board.x) / board.cell);
  const line = Math.floor((y - board.y) / board.cell);
  return Math.min(column, line) >= 0 && Math.max(column, line) < 9 ? 9 * line + column : -1;
}
/** 0: none. */
export const numberAt = (x: number, y: number): number => 1 + numbers.findIndex((b) => inRect(b, x, y));
export const toolAt = (x: number, y: number): Tool | undefined => TOOLS[tools.findIndex((b) => inRect(b, x, y))];

const cornerOf = (i: number): [x: number, y: number] => [
  board.x + colOf(i) * board.cell,
  board.y + rowOf(i) * board.cell,
];

// ── drawing ──────────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: CanvasRenderingContext2D, round: Round): void {
  if (!round.ready) {
    loading(c);
    return;
  }
  drawBoard(c, round);
  drawDigits(c, round);
  drawMarks(c, round);
  drawPad(c, round);
  drawHint(c, round);
}

function drawBoard(c: CanvasRenderingContext2D, round: Round): void {
  const { x, y, cell } = board;
  const side = 9 * cell;
  E.rr(x - 4, y - 4, side + 8, side + 8, 12);
  c.fillStyle = '#0A0D20';
  c.fill();
  c.save();
  E.rr(x, y, side, side, 8);
  c.clip();
  for (const i of CELLS) {
    c.fillStyle = groundOf(i, round);
    c.fillRect(...cornerOf(i), cell, cell);
  }
  drawWave(c, round);
  for (const [color, width, steps] of LINES) {
    c.fillStyle = color;
    for (const n of steps) {
      c.fillRect(x + n * cell - width / 2, y, width, side);
      c.fillRect(x, y + n * cell - width / 2, side, width);
    }
  }
  c.restore();
  E.rr(x, y, side, side, 8);
  c.strokeStyle = THICK;
  c.lineWidth = 2;
  c.stroke();
}
const THICK = '#7484C9';
const LINES = [
  ['#39427A', 1, [1, 2, 4, 5, 7, 8]],
  [THICK, 2, [3, 6]],
] as const;

function groundOf(i: number, { sel, grid, hint }: Round): string {
  if (i === sel) return GROUND.selected;
  if (sel >= 0 && grid[sel] && grid[i] === grid[sel]) return GROUND.same;
  if (hint && 'pre' in hint.hint && hint.hint.pre.some(({ cells }) => cells.includes(i))) return GROUND.removed;
  if (hint?.area.includes(i)) return GROUND.area;
  if (sel >= 0 && PEERS[sel].includes(i)) return GROUND.peer;
  return GROUND.boxes[boxOf(i) % 2];
}

/** The light reaches each cell the later, the farther it is. */
function drawWave(c: CanvasRenderingContext2D, { wave }: Round): void {
  if (E.progress(wave.at, 1.2) === 1) return;
  c.fillStyle = '#9DB8FF';
  for (const i of wave.cells) {
    const way = Math.hypot(rowOf(i) - rowOf(wave.from), colOf(i) - colOf(wave.from));
    c.globalAlpha = 0.6 * Math.sin(Math.PI * E.progress(wave.at + 0.05 * way, 0.45));
    c.fillRect(...cornerOf(i), board.cell, board.cell);
  }
  c.globalAlpha = 1;
}

/** Sparks for the last digit. */
export function cheer(cell: number): void {
  const [x, y] = cornerOf(cell);
  for (const color of [GOLD, INK.own]) E.burst(x + board.cell / 2, y + board.cell / 2, color, 24, 380, 4);
}

function drawDigits(c: CanvasRenderingContext2D, round: Round): void {
  const { given, grid, notes, sel, refused } = round;
  const { cell } = board;
  const wrong = conflicts(grid);
  for (const i of CELLS) {
    const [x, y] = cornerOf(i);
    if (grid[i]) {
      const grown = cell * popped(i, round);
      const inset = (cell - grown) / 2;
      const aside = i === refused.cell ? headshake(refused.at) : 0;
      const ink = i === sel ? INK_SELECTED : INK;
      const color = wrong.has(i) ? ink.wrong : given[i] ? ink.given : ink.own;
      c.drawImage(digit(grid[i], color, given[i] ? 800 : 700), x + inset + aside, y + inset, grown, grown);
    } else if (notes[i]) {
      c.drawImage(noted(notes[i], INK.note), x, y, cell, cell);
      const same = notes[i] & (1 << grid[sel]);
      if (same) c.drawImage(noted(same, '#fff'), x, y, cell, cell);
    }
  }
}

/** Cells as they have been painted at this size: a board full of notes is hundreds of letters. */
const painted = new Map<string, CanvasImageSource>();
function paintedOnce(key: string, paint: (c: CanvasRenderingContext2D) => void): CanvasImageSource {
  const known = painted.get(key);
  if (known) return known;
  const made = E.sprite(board.cell, board.cell, (c) => {
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    paint(c);
  });
  painted.set(key, made);
  return made;
}

const digit = (d: number, color: string, weight: number): CanvasImageSource =>
  paintedOnce(`${d} ${color} ${weight}`, (c) => {
    c.font = font(0.58 * board.cell, weight);
    c.fillStyle = color;
    c.fillText(String(d), board.cell / 2, board.cell / 2 + 1);
  });

const noted = (mask: Mask, color: string): CanvasImageSource =>
  paintedOnce(`notes ${mask} ${color}`, (c) => {
    c.font = font(0.24 * board.cell, 700);
    c.fillStyle = color;
    for (const d of digitsOf(mask)) {
      const [column, line] = [((d - 1) % 3) - 1, Math.floor((d - 1) / 3) - 1];
      c.fillText(String(d), board.cell * (0.5 + 0.3 * column), board.cell * (0.5 + 0.3 * line) + 1);
    }
  });

const popped = (i: number, { written }: Round): number =>
  i === written.cell ? lerp(1.3, 1, ease.outCubic(E.progress(written.at, 0.18))) : 1;

function drawMarks(c: CanvasRenderingContext2D, { hint }: Round): void {
  if (!hint) return;
  const found = hint.hint;
  const marked = found.kind === 'wrong' ? found.cells : [found.i];
  c.strokeStyle = found.kind === 'wrong' ? RED : GOLD;
  c.lineWidth = 3;
  for (const i of marked) {
    const [x, y] = cornerOf(i);
    E.rr(x + 2, y + 2, board.cell - 4, board.cell - 4, 5);
    c.stroke();
  }
}

function drawPad(c: CanvasRenderingContext2D, { grid, memo, used }: Round): void {
  const shineOf = (button: number | Tool) => (button === used.button ? 1 - E.progress(used.at, 0.25) : 0);
  const color = memo ? '255,211,77' : '120,160,255';
  for (const d of DIGITS) {
    const { x, y, w, h } = numbers[d - 1];
    const left = 9 - grid.filter((digit) => digit === d).length;
    const ink = left > 0 ? (memo ? GOLD : '#fff') : 'rgba(255,255,255,.35)';
    E.rr(x, y, w, h, 12);
    c.fillStyle = `rgba(${color},${(left > 0 ? 0.16 : 0.06) + 0.2 * shineOf(d)})`;
    c.fill();
    E.text(String(d), x + w / 2, y + 0.4 * h, 28, ink);
    E.text(left > 0 ? String(left) : '✓', x + w / 2, y + 0.79 * h, 12, 'rgba(255,255,255,.65)', 700);
  }
  for (const [i, name] of TOOLS.entries()) {
    const on = name === 'memo' && memo;
    const look = {
      on,
      color: '#B8901E',
      size: 14,
      icon: icons[i],
      pressedAt: name === used.button ? used.at : undefined,
    };
    button(c, tools[i], on ? '메모 켬' : LOOKS[name][0], look);
  }
}

function drawHint(c: CanvasRenderingContext2D, { hint }: Round): void {
  if (!hint?.open) return;
  const found = hint.hint;
  const [title, color, i] =
    found.kind === 'wrong' ? ['틀린 숫자가 있어요', RED, found.cells[0]] : ['힌트', GOLD, found.i];
  const [x, y] = cornerOf(i);
  hint.panel = panel(c, title, hint.text, { color, about: { x, y, w: board.cell, h: board.cell } });
}
