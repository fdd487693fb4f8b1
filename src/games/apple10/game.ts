import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { paintApple, paintPanel } from './paint.ts';
import { APPLE, applesIn, type Board, findMove, freshBoard, hasMove, type Rect, sumOf } from './rules.ts';

type Cell = readonly [row: number, column: number];
interface Drag {
  /** The finger that owns it. */
  readonly id: number;
  readonly from: Cell;
  to: Cell;
}
/** A rectangle that was let go without making ten. */
interface Miss {
  readonly rect: Rect;
  readonly at: number;
}
interface Pop {
  readonly cell: number;
  /** What stood there; 0 while the apple stays, in the practice. */
  readonly digit: number;
  readonly at: number;
}
interface Round {
  board: Board;
  /** Seconds of the whole round, and those left. */
  readonly time: number;
  left: number;
  /** Seconds of practice so far; null once the clock runs. */
  practice: number | null;
  drag: Drag | null;
  groups: number;
  hint: Rect | null;
  /** Seconds of play before the first clear. */
  wait: number;
  pops: readonly Pop[];
  miss: Miss | null;
}
let round: Round;

export default defineGame(about, {
  init() {
    const time = lvPick(APPLE.time, E.level);
    const board = freshBoard(E.rand);
    const newcomer = E.best === null;
    round = {
      board,
      time,
      left: time,
      practice: newcomer ? 0 : null,
      hint: newcomer ? findMove(board) : null,
      drag: null,
      groups: 0,
      wait: 0,
      pops: [],
      miss: null,
    };
    layout();
  },

  update(dt) {
    if (round.practice === null) play(dt);
    else practise(round.practice, dt);
  },

  down(x, y, id) {
    if (!round.drag) round.drag = { id, from: cellOf(x, y), to: cellOf(x, y) };
  },
  move(x, y, _dx, _dy, id) {
    if (round.drag?.id === id) round.drag.to = cellOf(x, y);
  },
  up(x, y, id) {
    if (round.drag?.id !== id) return;
    const rect = rectOf({ ...round.drag, to: cellOf(x, y) });
    round.drag = null;
    release(rect);
  },
  cancel(id) {
    if (id === undefined || round.drag?.id === id) round.drag = null;
  },

  layout,
  draw,
  get _s() {
    return round;
  },
});

// ── the clock ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A first round begins with a look at how it goes: the clock waits, and the board stays whole. */
function practise(before: number, dt: number): void {
  const seconds = before + dt;
  round.practice = seconds;
  E.hud({ bar: 1, barColor: '#3DDC97', right: '연습' });
  if (before < 6 && seconds >= 6)
    E.banner('연습 먼저! 빛나는 네모처럼 합이 10인 사과를 묶어 보세요 · 그동안 시간은 안 흘러요', 'bolt', 3600);
  if (seconds > APPLE.practiceMax) endPractice(false);
}

function endPractice(ok: boolean): void {
  Object.assign(round, { practice: null, hint: null, wait: 0 });
  if (!ok) {
    E.banner('이제 시간이 흐르기 시작해요', 'clock', 2200);
    return;
  }
  E.banner('좋아요! 이렇게 묶으면 지워져요 · 이제 진짜 시작!', 'sparkle', 2200);
  E.sfx.goal();
  E.haptic('success');
}

function play(dt: number): void {
  round.left -= dt;
  if (!round.groups && !round.hint) giveHint(dt);
  const { left, time } = round;
  E.hud({ bar: left / time, barColor: left < 15 ? '#FF5A79' : '#FF8A5C', right: `${secondsLeft()}초` });
  if (left > 0) return;
  E.sfx.lose();
  finish('시간 종료');
}

function giveHint(dt: number): void {
  round.wait += dt;
  if (round.wait < APPLE.hintAt) return;
  round.hint = findMove(round.board);
  E.banner('합이 10이 되는 사과를 네모로 묶어 보세요', 'bolt', 3000);
}

const secondsLeft = (): number => Math.max(0, Math.ceil(round.left));

function finish(title: string): void {
  round.drag = null;
  E.end(null, {
    title,
    delay: 1,
    stats: [
      ['지운 사과', `${round.board.filter((digit) => !digit).length}개`],
      ['묶은 횟수', `${round.groups}번`],
      ['남은 시간', `${secondsLeft()}초`],
    ],
  });
}

// ── tying apples together ────────────────────────────────────────────────────────────────────────────────────────────

/** The cell under a point; outside the board the nearest one. */
const cellOf = (x: number, y: number): Cell => [
  clamp(Math.floor((y - view.oy) / view.cell), 0, APPLE.rows - 1),
  clamp(Math.floor((x - view.ox) / view.cell), 0, APPLE.cols - 1),
];
const rectOf = ({ from: [r0, c0], to: [r1, c1] }: Drag): Rect => [
  Math.min(r0, r1),
  Math.min(c0, c1),
  Math.max(r0, r1),
  Math.max(c0, c1),
];

function release(rect: Rect): void {
  const cells = applesIn(round.board, rect);
  if (sumOf(round.board, cells) !== APPLE.sum) {
    if (cells.length < 2) return;
    round.miss = { rect, at: E.clock };
    E.sfx.tick();
  } else if (round.practice === null) {
    clear(cells, rect);
  } else {
    pop(cells, () => 0);
    E.acted();
    endPractice(true);
  }
}

function clear(cells: readonly number[], rect: Rect): void {
  const { board } = round;
  pop(cells, (cell) => board[cell]);
  round.board = board.map((digit, cell) => (cells.includes(cell) ? 0 : digit));
  round.groups++;
  round.hint = null;
  for (const cell of cells) E.burst(...middleOf(cell), '#FF4D5E', 5, 160, 3);
  const { x, y, w } = boxOf(rect);
  E.add(cells.length, x + w / 2, y - 8, GOLD);
  E.sfx.note(60 + 2 * Math.min(cells.length, 12), 0.12, 0.16);
  E.haptic('light');
  if (!hasMove(round.board)) finish('더 이상 10을 만들 수 없어요');
}

function pop(cells: readonly number[], digit: (cell: number) => number): void {
  const running = round.pops.filter(({ at }) => E.progress(at, POP) < 1);
  round.pops = [...running, ...cells.map((cell) => ({ cell, digit: digit(cell), at: E.clock }))];
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

const GOLD = '#FFD35C';
const POP = 0.3;
const MISS = 0.32;

interface Mood {
  readonly apple: string;
  readonly line: string;
  readonly fill: string;
  readonly label: string;
}
const RED = '#FF4D5E';
const UNDER: Mood = { apple: '#FF7A86', line: 'rgba(255,255,255,.7)', fill: 'rgba(255,255,255,.08)', label: '#fff' };
const TEN: Mood = { apple: '#3DDC97', line: '#3DDC97', fill: 'rgba(61,220,151,.2)', label: '#3DDC97' };
const OVER: Mood = { apple: '#FF8A9A', line: '#FF5A79', fill: 'rgba(255,255,255,.08)', label: '#FF5A79' };
const moodOf = (sum: number): Mood => (sum === APPLE.sum ? TEN : sum > APPLE.sum ? OVER : UNDER);

const view = { cell: 0, ox: 0, oy: 0 };
/** By colour, then by digit. */
let apples: Map<string, readonly CanvasImageSource[]>;
let panel: CanvasImageSource;

function layout(): void {
  const { cols, rows } = APPLE;
  const cell = Math.floor(Math.min((E.W - 20) / cols, (E.bottom - E.top - 36) / rows, 46));
  const ox = Math.round((E.W - cols * cell) / 2);
  const oy = Math.round((E.top + E.bottom - rows * cell) / 2);
  Object.assign(view, { cell, ox, oy });
  const inAllDigits = (color: string) =>
    Array.from({ length: 10 }, (_, digit) => E.sprite(cell, cell, (c) => paintApple(c, cell, color, digit)));
  apples = new Map([RED, UNDER.apple, TEN.apple, OVER.apple].map((color) => [color, inAllDigits(color)]));
  const [w, h] = [cols * cell + 12, rows * cell + 12];
  panel = E.sprite(w, h, (c) => paintPanel(c, w, h));
}

const middleOf = (cell: number): [x: number, y: number] => [
  view.ox + ((cell % APPLE.cols) + 0.5) * view.cell,
  view.oy + (Math.floor(cell / APPLE.cols) + 0.5) * view.cell,
];
const boxOf = ([top, left, bottom, right]: Rect) => ({
  x: view.ox + left * view.cell,
  y: view.oy + top * view.cell,
  w: (right - left + 1) * view.cell,
  h: (bottom - top + 1) * view.cell,
});

function draw(c: CanvasRenderingContext2D): void {
  const { board, drag, hint, pops, miss } = round;
  const { cell, ox, oy } = view;
  c.drawImage(panel, ox - 6, oy - 6, APPLE.cols * cell + 12, APPLE.rows * cell + 12);
  const rect = drag && rectOf(drag);
  const tied = rect ? applesIn(board, rect) : [];
  const mood = moodOf(sumOf(board, tied));
  board.forEach((digit, i) => {
    if (digit && !tied.includes(i)) drawApple(c, i, digit, RED, risen(i));
  });
  if (rect) drawRect(c, rect, mood);
  for (const i of tied) drawApple(c, i, board[i], mood.apple, 1.06);
  for (const each of pops) drawPop(c, each);
  if (miss && !rect) drawMiss(c, miss);
  if (rect) drawSum(rect, sumOf(board, tied), mood);
  else if (hint) drawHint(c, hint);
}

/** At the start the apples grow row by row. */
const risen = (cell: number): number => {
  const way = E.progress(0.01 * Math.floor(cell / APPLE.cols), 0.2);
  return way * (2 - way);
};

function drawApple(c: CanvasRenderingContext2D, cell: number, digit: number, color: string, scale: number): void {
  const image = apples.get(color)?.[digit];
  const [x, y] = middleOf(cell);
  const size = view.cell * scale;
  if (image) c.drawImage(image, x - size / 2, y - size / 2, size, size);
}

function drawRect(c: CanvasRenderingContext2D, rect: Rect, mood: Mood): void {
  const { x, y, w, h } = boxOf(rect);
  E.rr(x, y, w, h, 8);
  c.fillStyle = mood.fill;
  c.fill();
  c.strokeStyle = mood.line;
  c.lineWidth = 2.5;
  c.stroke();
}

/** Above the rectangle, where the finger does not hide it. */
function drawSum(rect: Rect, sum: number, mood: Mood): void {
  const { x, y, w, h } = boxOf(rect);
  const at = y < view.oy + 30 ? y + h + 14 : y - 14;
  E.rr(x + w / 2 - 18, at - 12, 36, 24, 12);
  E.c.fillStyle = '#1C0A12';
  E.c.fill();
  E.c.strokeStyle = mood.line;
  E.c.lineWidth = 1.5;
  E.c.stroke();
  E.text(String(sum), x + w / 2, at + 1, 18, mood.label, 900);
}

/** The board shakes its head at a rectangle that was no ten, and shows once more what it came to. */
function drawMiss(c: CanvasRenderingContext2D, { rect, at }: Miss): void {
  const way = E.progress(at, MISS);
  if (way === 1) return;
  const sum = sumOf(round.board, applesIn(round.board, rect));
  c.save();
  c.translate(5 * (1 - way) * Math.sin(way * 6 * Math.PI), 0);
  c.globalAlpha = 1 - way ** 2;
  drawRect(c, rect, moodOf(sum));
  drawSum(rect, sum, moodOf(sum));
  c.restore();
}

function drawPop(c: CanvasRenderingContext2D, { cell, digit, at }: Pop): void {
  const way = E.progress(at, POP);
  if (way === 1) return;
  c.globalAlpha = 1 - way;
  if (digit) drawApple(c, cell, digit, TEN.apple, 1.06 + 0.4 * way);
  c.beginPath();
  c.arc(...middleOf(cell), (0.3 + 0.3 * way) * view.cell, 0, 2 * Math.PI);
  c.strokeStyle = GOLD;
  c.lineWidth = 3;
  c.stroke();
  c.globalAlpha = 1;
}

function drawHint(c: CanvasRenderingContext2D, rect: Rect): void {
  const { x, y, w, h } = boxOf(rect);
  E.rr(x, y, w, h, 8);
  c.globalAlpha = Math.max(0, 0.45 + 0.45 * Math.sin(6 * E.clock));
  c.setLineDash([7, 5]);
  c.strokeStyle = TEN.line;
  c.lineWidth = 3;
  c.stroke();
  c.setLineDash([]);
  c.globalAlpha = 1;
}
