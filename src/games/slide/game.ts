import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { type Board, beside, isSolved, pushed, SIZE, shuffled, solvedCount } from './rules.ts';

/** Seconds to look at the board before the clock starts. */
const READY = 3;
const SLIDE = 0.1;
/** Which neighbour of the blank each key slides into it. */
const KEYS: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowLeft: [1, 0],
  ArrowRight: [-1, 0],
  ArrowUp: [0, 1],
  ArrowDown: [0, -1],
};

/** Where a number was seen when it set off, in cells. */
interface Slide {
  readonly x: number;
  readonly y: number;
  readonly at: number;
}
interface Round {
  readonly n: number;
  board: Board;
  /** The last slide of each number. */
  readonly slides: Map<number, Slide>;
  moves: number;
  prep: number;
  time: number;
  solvedAt: number | null;
  /** The last press that moved nothing. */
  refused: { readonly cell: number; readonly at: number } | null;
}
let round: Round;

export default defineGame(about, {
  init() {
    const n = lvPick(SIZE, E.level);
    round = { n, board: shuffled(n), slides: new Map(), moves: 0, prep: READY, time: 0, solvedAt: null, refused: null };
    layout();
    hud();
  },

  update(dt) {
    if (round.prep > 0) countIn(dt);
    else if (round.solvedAt === null) round.time += dt;
    hud();
  },

  down(x, y) {
    const column = Math.floor((x - view.ox) / view.cell);
    const row = Math.floor((y - view.oy) / view.cell);
    if (Math.min(column, row) < 0 || Math.max(column, row) >= round.n) return;
    const cell = row * round.n + column;
    if (push(cell) || !isOpen()) return;
    round.refused = { cell, at: E.clock };
    E.sfx.wrong();
  },

  key(name) {
    const cell = KEYS[name] && beside(round.board.indexOf(0), KEYS[name], round.n);
    if (typeof cell === 'number') push(cell);
  },

  layout,
  draw,
  get _s() {
    return round;
  },
});

const isOpen = (): boolean => round.prep <= 0 && round.solvedAt === null;

function countIn(dt: number): void {
  const seconds = Math.ceil(round.prep);
  round.prep -= dt;
  if (round.prep <= 0) {
    E.sfx.goal();
    E.banner('시작!', 'bolt', 700);
  } else if (Math.ceil(round.prep) < seconds) {
    E.sfx.tap();
  }
}

/** Answers whether anything moved. */
function push(cell: number): boolean {
  const next = isOpen() && pushed(round.board, cell, round.n);
  if (!next) return false;
  round.board.forEach((number, i) => {
    if (number && next[i] !== number) round.slides.set(number, { ...seenAt(number, i), at: E.clock });
  });
  round.board = next;
  round.moves++;
  E.acted();
  E.sfx.tap();
  E.haptic('light');
  if (isSolved(next)) finish();
  hud();
  return true;
}

function finish(): void {
  const { n, moves, time } = round;
  const middle = (n * view.cell) / 2;
  round.solvedAt = E.clock;
  E.sfx.win();
  E.haptic('success');
  E.burst(view.ox + middle, view.oy + middle, '#FFC078', 30, 340);
  E.end(null, {
    score: Math.round(time * 1000),
    stats: [
      ['움직인 수', `${moves}수`],
      ['판', `${n}×${n}`],
    ],
  });
}

function hud(): void {
  const { prep, time, moves } = round;
  E.hud({ center: prep > 0 ? `준비 ${Math.ceil(prep)}` : time.toFixed(1), right: `${moves}수` });
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

interface Look {
  readonly face: readonly [top: string, bottom: string];
  readonly side: string;
  readonly rim: string;
  readonly digit: string;
}
const HOME: Look = { face: ['#FFC987', '#F08A2C'], side: '#A8480C', rim: '#FFF1DC', digit: '#4A1703' };
const AWAY: Look = { face: ['#553320', '#3B2012'], side: '#1F0E06', rim: '#8A6149', digit: '#FBE6D2' };

const FRAME = 10;
/** How thick a tile looks, in cells. */
const DEPTH = 0.05;
const view = { cell: 0, ox: 0, oy: 0 };
let tiles: Map<Look, CanvasImageSource>;
let well: CanvasImageSource;

function layout(): void {
  const { n } = round;
  const room = Math.min(E.W - 28, E.bottom - E.top - 90, 480);
  const cell = Math.floor(room / n); // whole pixels keep the edges crisp
  const side = cell * n;
  Object.assign(view, { cell, ox: Math.round((E.W - side) / 2), oy: Math.round((E.top + E.bottom - side) / 2) });
  tiles = new Map([HOME, AWAY].map((look) => [look, E.sprite(cell, cell, (c) => paintTile(c, cell, look))]));
  well = E.sprite(side + 2 * FRAME, side + 2 * FRAME, (c) => paintWell(c, side + 2 * FRAME));
}

function paintTile(c: CanvasRenderingContext2D, cell: number, look: Look): void {
  const gap = Math.max(3, 0.05 * cell);
  const size = cell - 2 * gap;
  const depth = DEPTH * cell;
  const face = c.createLinearGradient(0, gap, 0, gap + size);
  face.addColorStop(0, look.face[0]);
  face.addColorStop(1, look.face[1]);
  const plate = (y: number, h: number, fill: string | CanvasGradient) => {
    c.fillStyle = fill;
    c.beginPath();
    c.roundRect(gap, y, size, h, 0.16 * cell);
    c.fill();
  };
  plate(gap, size, look.side);
  plate(gap, size - depth, look.rim);
  plate(gap + 1.5, size - depth - 1.5, face);
}

function paintWell(c: CanvasRenderingContext2D, size: number): void {
  c.fillStyle = '#3A2214';
  c.beginPath();
  c.roundRect(0, 0, size, size, 18);
  c.fill();
  c.fillStyle = '#0D0603';
  c.beginPath();
  c.roundRect(0, 0, size, size - 1.5, 18);
  c.fill();
}

/** Where a number is seen just now, in cells. */
function seenAt(number: number, cell: number): { x: number; y: number } {
  const [x, y] = [cell % round.n, Math.floor(cell / round.n)];
  const from = round.slides.get(number);
  if (!from) return { x, y };
  const way = ease.outCubic(E.progress(from.at, SLIDE));
  return { x: lerp(from.x, x, way), y: lerp(from.y, y, way) };
}

function draw(c: CanvasRenderingContext2D): void {
  const side = view.cell * round.n + 2 * FRAME;
  c.drawImage(well, view.ox - FRAME, view.oy - FRAME, side, side);
  round.board.forEach((number, cell) => {
    if (number) drawTile(c, number, cell);
  });
  drawNote(view.oy + view.cell * round.n + 34);
}

function drawTile(c: CanvasRenderingContext2D, number: number, cell: number): void {
  const look = number === cell + 1 ? HOME : AWAY;
  const tile = tiles.get(look);
  const { x, y } = seenAt(number, cell);
  const half = view.cell / 2;
  c.save();
  c.translate(view.ox + (x + shaken(cell)) * view.cell + half, view.oy + y * view.cell + half);
  const joy = cheer(x + y);
  c.scale(1 + 0.07 * joy, 1 + 0.07 * joy);
  if (tile) c.drawImage(tile, -half, -half, view.cell, view.cell);
  if (joy) E.glow(0, 0, view.cell * 0.7, '#FFD9A0', 0.4 * joy);
  const size = view.cell * (round.n === 5 ? 0.36 : 0.4);
  E.text(String(number), 0, -0.5 * DEPTH * view.cell, size, look.digit, 900);
  c.restore();
}

/** A number that cannot move shakes its head: how far it is off its place, in cells. */
function shaken(cell: number): number {
  if (round.refused?.cell !== cell) return 0;
  const way = E.progress(round.refused.at, 0.3);
  return 0.05 * (1 - way) * Math.sin(4 * Math.PI * way);
}

/** Once solved, a wave runs through the board from the 1 to the last number: 0, up to 1 and back. */
function cheer(diagonal: number): number {
  if (round.solvedAt === null) return 0;
  return Math.sin(Math.PI * E.progress(round.solvedAt + SLIDE + 0.04 * diagonal, 0.3));
}

function drawNote(y: number): void {
  const { prep, solvedAt, board } = round;
  if (prep > 0) {
    const pulse = 0.6 + 0.4 * Math.sin(E.clock / 0.3);
    E.text(`${Math.ceil(prep)}초 뒤 시작 · 판을 살펴보세요`, E.W / 2, y, 15, `rgba(255,255,255,${pulse})`);
  } else if (solvedAt === null) {
    const home = `맞은 칸 ${solvedCount(board)} / ${board.length - 1}`;
    E.text(home, E.W / 2, y, 13.5, 'rgba(255,255,255,.6)');
  }
}
