import type { Seat } from '../../base/terms.ts';
import { ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { headshake } from '../../kits/draw.ts';
import { type Grid, middle, squareAt } from '../../kits/grid.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import { aiToMove, endBoard, followMatch, loadPosition, mayMove, modeName } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { tttAi, tttWarm } from './ai.ts';
import { TTT_CAP, TTT_MAX, type TttState, tictactoe, tttLine } from './rules.ts';

const AI_DELAY = 0.45;
const DRAWING = 0.22;
const FADING = 0.35;
const STROKE = 0.35;

/** Seat 0 plays X. What is noted as "at" is a moment of `E.clock`. */
interface Round extends TttState {
  readonly own: Seat;
  readonly first: Seat;
  /** When each cell got its mark. */
  readonly placedAt: number[];
  /** The mark that the last move took off the board. */
  gone: { readonly cell: number; readonly seat: Seat; readonly at: number } | null;
  /** The last press that could do nothing: on a cell that is taken, or -1 for out of turn. */
  refused: { readonly cell: number; readonly at: number };
  /** When the AI moves, in seconds of play. */
  aiAt: number;
}
let round: Round;
/** Two players take turns in opening. */
let opener: Seat = 1;
const other = (seat: Seat): Seat => (seat === 0 ? 1 : 0);

export default defineGame(about, {
  init() {
    if (E.p2) opener = other(opener);
    const first = E.p2 ? opener : 0;
    round = {
      ...tictactoe.init(),
      turn: first,
      first,
      own: net()?.you ?? 0,
      placedAt: Array(9).fill(-1),
      gone: null,
      refused: { cell: -1, at: -1 },
      aiAt: 0,
    };
    const match = net<TttState>();
    if (match) netLoad(match.st);
    layout();
    E.hud({ right: E.p2 ? `${first + 1}P 먼저` : modeName() });
    if (E.p2) E.banner(`${first + 1}P가 먼저 둬요`, 'flag', 1300);
  },

  update() {
    followMatch(false, place, netLoad);
    const { turn, own, over, q, aiAt } = round;
    if (E.level === 'hard' && !net() && !E.p2 && E.t > 0.06) tttWarm(); // the first frame is out by now
    if (!over && aiToMove(turn, own) && E.t >= aiAt) place(tttAi(q[turn], q[own], E.level));
  },

  down(x, y) {
    const cell = squareAt(view, x, y);
    if (cell < 0 || (mayAct() && choose(cell))) return;
    round.refused = { cell: mayAct() ? cell : -1, at: E.clock };
    if (!mayAct()) return;
    E.sfx.wrong();
    E.haptic('error');
  },

  key(name) {
    if (/^[1-9]$/.test(name) && mayAct()) choose(Number(name) - 1);
  },

  layout,
  draw,
  get _s() {
    return round;
  },
});

const mayAct = (): boolean => !round.over && mayMove(round.turn, round.own);

/** The move of the person at this device. */
function choose(cell: number): boolean {
  const placed = place(cell);
  if (placed) net()?.move(cell);
  return placed;
}

/** Anybody's move. */
function place(cell: number): boolean {
  const seat = round.turn;
  const [oldest] = round.q[seat];
  const full = round.q[seat].length === TTT_MAX;
  if (!tictactoe.play(round, seat, cell)) return false;
  round.placedAt[cell] = E.clock;
  round.gone = full ? { cell: oldest, seat, at: E.clock } : null;
  round.aiAt = E.t + AI_DELAY;
  if (full) E.sfx.flip();
  if (E.p2 || seat === round.own) {
    E.sfx.tap();
    E.haptic('light');
  } else E.sfx.move();
  if (round.over) finish(round.over.winner);
  return true;
}

function netLoad(st: TttState): void {
  loadPosition(round, st);
  round.placedAt.fill(-1);
  round.gone = null;
}

function finish(winner: Seat | null): void {
  const { own, moves, first } = round;
  endBoard({
    own,
    winner,
    delay: winner === null ? 1 : 1.3,
    title: endTitle(winner),
    rows: [
      ['수', `${moves}수`],
      ['선공', nameOf(first)],
    ],
  });
  if (winner === null || (winner !== own && !E.p2)) return;
  for (const cell of tttLine(round.q[winner]) ?? []) E.burst(...middle(view, cell), COLOR[winner], 12, 240);
}

function endTitle(winner: Seat | null): string {
  if (winner === null) return `${TTT_CAP}수 동안 승부가 안 나서 무승부`;
  if (E.p2) return `${winner + 1}P 승리!`;
  return winner === round.own ? '승리!' : '패배';
}

// ── words ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const SIGN = about.seatNames;

function nameOf(seat: Seat): string {
  if (net()) return seatName(seat);
  if (E.p2) return `${seat + 1}P`;
  return seat === round.own ? '나' : 'AI';
}

function status(): string {
  const { over, turn, own } = round;
  if (over) return verdict(over.winner);
  if (E.p2) return `${turn + 1}P 차례 (${SIGN[turn]})`;
  if (turn === own) return `${net() ? '내' : '당신'} 차례 (${SIGN[turn]})`;
  return net() ? `${seatName(turn)} 차례…` : 'AI가 생각 중…';
}

function verdict(winner: Seat | null): string {
  if (winner === null) return `${TTT_CAP}수 · 무승부`;
  if (E.p2) return `${winner + 1}P 승리!`;
  return winner === round.own ? '이겼어요!' : `${nameOf(winner)} 승리`;
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

const COLOR = ['#43D9FF', '#FF7DBB'] as const;
const INK = [
  ['#A6F0FF', '#43D9FF', '#1BA6E6'],
  ['#FFC4E0', '#FF7DBB', '#EA4A97'],
] as const;
const SHADE = ['#0C5F8C', '#8F2260'] as const;
const FRAME = 12;

let view: Grid;
let board: CanvasImageSource;
let marks: readonly CanvasImageSource[];

function layout(): void {
  const room = Math.min(E.W - 48, E.bottom - E.top - 150, 400);
  const cell = Math.floor(room / 3);
  const side = 3 * cell;
  const [x, y] = [Math.round((E.W - side) / 2), Math.round((E.top + E.bottom - side) / 2 - 10)];
  view = { x, y, w: side, h: side, cell, columns: 3, rows: 3 };
  board = E.sprite(side + 2 * FRAME, side + 2 * FRAME + 6, (c) => paintBoard(c, cell));
  marks = ([0, 1] as const).map((seat) =>
    E.sprite(cell, cell, (c) => {
      c.translate(cell / 2, cell / 2);
      paintMark(c, seat, 1);
    }),
  );
}

/** A slab with nine wells, lit from above. */
function paintBoard(c: CanvasRenderingContext2D, cell: number): void {
  const side = 3 * cell + 2 * FRAME;
  const plate = (x: number, y: number, size: number, r: number, ...colors: string[]) => {
    const fill = c.createLinearGradient(0, y, 0, y + size);
    for (const [i, color] of colors.entries()) fill.addColorStop(i / Math.max(1, colors.length - 1), color);
    c.fillStyle = fill;
    c.beginPath();
    c.roundRect(x, y, size, size, r);
    c.fill();
  };
  plate(0, 6, side, 30, '#0A1230');
  plate(0, 0, side, 30, '#4A6BC8', '#2A418F');
  plate(1.5, 1.5, side - 3, 28.5, '#263A80', '#1B2A62');
  for (let i = 0; i < 9; i++) {
    const [x, y] = [FRAME + (i % 3) * cell + 4, FRAME + Math.floor(i / 3) * cell + 4];
    plate(x, y + 1.5, cell - 8, 20, '#3D58AC');
    plate(x, y, cell - 8, 20, '#0B1232', '#142052');
  }
  paintGrid(c, cell);
}

/** Light in the seams between the wells. */
function paintGrid(c: CanvasRenderingContext2D, cell: number): void {
  const [from, to] = [FRAME + 8, FRAME + 3 * cell - 8];
  c.lineCap = 'round';
  c.beginPath();
  for (const seam of [FRAME + cell, FRAME + 2 * cell]) {
    c.moveTo(seam, from);
    c.lineTo(seam, to);
    c.moveTo(from, seam);
    c.lineTo(to, seam);
  }
  for (const [width, ink] of [
    [16, '#6FA0FF1C'],
    [8, '#6FA0FF48'],
    [2, '#8FB2FF'],
  ] as const) {
    c.lineWidth = width;
    c.strokeStyle = ink;
    c.stroke();
  }
}

function draw(c: CanvasRenderingContext2D): void {
  const side = 3 * view.cell + 2 * FRAME;
  c.drawImage(board, view.x - FRAME, view.y - FRAME, side, side + 6);
  drawMarks(c);
  drawStroke(c);
  for (const seat of [0, 1] as const) drawSide(c, seat);
  const below = view.y + 3 * view.cell + FRAME;
  const aside = round.refused.cell < 0 ? headshake(round.refused.at) : 0;
  E.text(status(), E.W / 2 + aside, below + 34, 17, round.over ? '#fff' : COLOR[round.turn], 800);
  if (!mayAct() || round.q[round.turn].length < TTT_MAX) return;
  E.text('깜빡이는 표시는 이번에 두면 사라져요', E.W / 2, below + 60, 13.5, '#B4B8D6', 600);
}

function drawMarks(c: CanvasRenderingContext2D): void {
  const { q, over, turn, gone, refused, placedAt } = round;
  const line = over && tttLine(q[over.winner ?? turn]);
  for (const seat of [0, 1] as const) {
    for (const [age, cell] of q[seat].entries()) {
      const leaves = !over && seat === turn && age === 0 && q[seat].length === TTT_MAX;
      c.globalAlpha = leaves ? 0.55 + 0.25 * Math.cos(2 * Math.PI * E.clock) : line && !line.includes(cell) ? 0.3 : 1;
      const aside = refused.cell === cell ? headshake(refused.at) : 0;
      mark(c, seat, cell, ease.outCubic(E.progress(placedAt[cell], DRAWING)), aside);
    }
  }
  if (gone) {
    c.globalAlpha = 1 - E.progress(gone.at, FADING);
    if (c.globalAlpha) mark(c, gone.seat, gone.cell, 1, 0);
  }
  c.globalAlpha = 1;
}

function mark(c: CanvasRenderingContext2D, seat: Seat, cell: number, way: number, aside: number): void {
  const [x, y] = middle(view, cell);
  const half = view.cell / 2;
  if (way === 1) return void c.drawImage(marks[seat], x + aside - half, y - half, view.cell, view.cell);
  c.save();
  c.translate(x, y);
  paintMark(c, seat, way);
  c.restore();
}

function paintMark(c: CanvasRenderingContext2D, seat: Seat, way: number): void {
  const r = 0.26 * view.cell;
  const depth = 0.035 * view.cell;
  const face = c.createLinearGradient(0, -1.3 * r, 0, 1.3 * r);
  for (const [i, color] of INK[seat].entries()) face.addColorStop(i / 2, color);
  c.lineCap = 'round';
  c.lineWidth = 0.15 * view.cell;
  for (const [y, ink] of [
    [depth, SHADE[seat]],
    [0, face],
  ] as const) {
    c.strokeStyle = ink;
    trace(c, seat, y, r, way);
    c.stroke();
  }
}

/** As a hand draws it: the cross stroke by stroke, the ring from its top. */
function trace(c: CanvasRenderingContext2D, seat: Seat, y: number, r: number, way: number): void {
  c.beginPath();
  if (seat === 1) {
    c.arc(0, y, r, -Math.PI / 2, (2 * way - 0.5) * Math.PI);
    return;
  }
  const [one, two] = [2 * r * Math.min(1, 2 * way), 2 * r * (2 * way - 1)];
  c.moveTo(-r, y - r);
  c.lineTo(one - r, y + one - r);
  if (two <= 0) return;
  c.moveTo(r, y - r);
  c.lineTo(r - two, y + two - r);
}

/** Once the last mark stands, light runs through the winning line. */
function drawStroke(c: CanvasRenderingContext2D): void {
  const { over, q, last, placedAt } = round;
  const winner = over?.winner ?? null;
  const line = winner !== null && tttLine(q[winner]);
  const way = ease.outCubic(E.progress(placedAt[last] + DRAWING, STROKE));
  if (!line || !way) return;
  const color = COLOR[winner];
  for (const cell of line) E.glow(...middle(view, cell), 0.75 * view.cell, color, 0.35 * way);
  const [[x0, y0], [x1, y1]] = [middle(view, line[0]), middle(view, line[2])];
  const from = -0.16; // a little beyond the outer marks
  const to = lerp(from, 1 - from, way);
  c.lineCap = 'round';
  for (const [width, ink] of [
    [10, color],
    [4, '#FFFFFF'],
  ] as const) {
    c.lineWidth = width;
    c.strokeStyle = ink;
    c.beginPath();
    c.moveTo(lerp(x0, x1, from), lerp(y0, y1, from));
    c.lineTo(lerp(x0, x1, to), lerp(y0, y1, to));
    c.stroke();
  }
}

/** Who plays what, and how many of the three marks lie on the board. */
function drawSide(c: CanvasRenderingContext2D, seat: Seat): void {
  const { turn, over, q } = round;
  const x = E.W / 2 + (seat ? 1 : -1) * 0.82 * view.cell;
  const y = view.y - FRAME - 40;
  c.globalAlpha = over || seat === turn ? 1 : 0.55;
  E.text(`${nameOf(seat)} · ${SIGN[seat]}`, x, y, 15, '#fff', 800, 'center', 'middle', 1.5 * view.cell);
  c.fillStyle = COLOR[seat];
  for (let i = 0; i < TTT_MAX; i++) {
    c.globalAlpha = i < q[seat].length ? 1 : 0.2;
    c.beginPath();
    c.arc(x + 16 * (i - 1), y + 20, 4.5, 0, 2 * Math.PI);
    c.fill();
  }
  c.globalAlpha = 1;
}
