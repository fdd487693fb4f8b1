import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { headshake } from '../../kits/draw.ts';
import { col, hint, mayMove, mine, nameOf, optionsNow, party, type Round, SIDES } from './round.ts';
import { YUT_HOME, YUT_NAMES, YUT_OUT, yutSide } from './rules.ts';
import { drawMat, drawSticks } from './sticks.ts';
import { type Box, type Ctx, chipsOf, view } from './view.ts';

// Everything but the board: who plays, what was thrown, and what the player can do.

const INK = '#2A1206';
const LAST_QUARTER = '#FF5A5A';

/** Never in the middle of "(AI)". */
const cut = (name: string, most: number): string =>
  [...name]
    .slice(0, most)
    .join('')
    .replace(/ *\([^)]*$/, '');

// ── who plays ────────────────────────────────────────────────────────────────────────────────────────────────────────

export function drawPanels(c: Ctx, round: Round): void {
  const { g } = round;
  const sides = g.pc.length;
  const gap = 6;
  const { x, y, w, h } = view.panel;
  const wide = (w - gap * (sides - 1)) / sides;
  for (const side of g.pc.keys()) {
    const box = { x: x + side * (wide + gap), y, w: wide, h };
    const acts = yutSide(g, g.turn) === side && !g.over;
    drawPanel(c, box, SIDES[side], acts);
    if (g.tm) teamPanel(c, round, box, side);
    else seatPanel(c, round, box, side);
    if (acts) drawTime(c, box, SIDES[side], g.turn);
  }
}

function drawPanel(c: Ctx, { x, y, w, h }: Box, color: string, acts: boolean): void {
  c.fillStyle = acts ? `${color}30` : 'rgba(255,255,255,.07)';
  E.rr(x, y, w, h, 14);
  c.fill();
  if (!acts) return;
  c.strokeStyle = color;
  c.lineWidth = 2.5;
  E.rr(x + 1.25, y + 1.25, w - 2.5, h - 2.5, 12.75);
  c.stroke();
}

function seatPanel(c: Ctx, round: Round, box: Box, seat: number): void {
  const { x, y, w } = box;
  const away = awayOf(seat);
  c.globalAlpha = away ? 0.5 : 1;
  E.text(cut(nameOf(round, seat), 8), x + w / 2, y + 18, 14, SIDES[seat], 900, 'center', 'middle', w - 14);
  c.globalAlpha = 1;
  drawDots(c, round, seat, x + w / 2, y + (away ? 33 : 38));
  if (away) E.text(away, x + w / 2, y + 47, 11, '#FFD9A0', 700, 'center', 'middle', w - 6);
}

function teamPanel(c: Ctx, round: Round, box: Box, side: number): void {
  const { g, me } = round;
  const { x, y, w } = box;
  const seats = [side, side + 2];
  for (const [i, seat] of seats.entries()) {
    const acts = seat === g.turn && !g.over;
    c.globalAlpha = acts ? 1 : awayOf(seat) ? 0.45 : 0.7;
    const name = `${acts ? '▶ ' : ''}${cut(nameOf(round, seat), 7)}`;
    E.text(name, x + w * (0.27 + 0.46 * i), y + 18, 13.5, SIDES[side], 900, 'center', 'middle', 0.46 * w - 8);
  }
  c.globalAlpha = 1;
  const own = side === yutSide(g, me);
  E.text(own ? '우리 팀' : '상대 팀', x + 0.27 * w, y + 39, 12.5, '#fff', 700);
  drawDots(c, round, side, x + 0.73 * w, y + 39);
}

/** Why somebody's seat is played by the computer for now. */
function awayOf(seat: number): string {
  const { gone, afk, ai } = party()?.players[seat] ?? {};
  if (ai || !(gone || afk)) return '';
  return gone ? '연결 끊김 · AI가 둠' : '자리 비움 · AI가 둠';
}

/** A dot for every piece: white when it is out, faint while it is on its way. */
function drawDots(c: Ctx, { g }: Round, side: number, x: number, y: number): void {
  for (const [i, { at }] of g.pc[side].toSorted((a, b) => rank(b.at) - rank(a.at)).entries()) {
    c.fillStyle = at === YUT_OUT ? '#fff' : SIDES[side];
    c.globalAlpha = [0.55, 0.2, 1][rank(at)];
    c.beginPath();
    c.arc(x + (i - (g.P - 1) / 2) * 14, y, 5, 0, 2 * Math.PI);
    c.fill();
  }
  c.globalAlpha = 1;
}
const rank = (at: number): number => (at === YUT_OUT ? 2 : at === YUT_HOME ? 0 : 1);

/** People's time only: the computer needs next to none. */
function drawTime(c: Ctx, { x, y, w, h }: Box, color: string, seat: number): void {
  const match = party();
  const { ai, gone } = match?.players[seat] ?? {};
  if (!match || match.result || ai || gone) return;
  const share = Math.min(1, match.left / match.time);
  c.fillStyle = share < 0.25 ? LAST_QUARTER : color;
  E.rr(x + 10, y + h - 7, (w - 20) * share, 3.5, 1.75);
  c.fill();
}

// ── the throws ───────────────────────────────────────────────────────────────────────────────────────────────────────

const NOTICE = 1.8;

export function drawThrows(c: Ctx, round: Round): void {
  const { g, toss, sticks } = round;
  const { x, y, w, h } = view.mat;
  const color = col(g, g.turn);
  drawMat(c);
  E.rr(x, y, w, h, 18);
  c.strokeStyle = g.over ? 'rgba(255,255,255,.15)' : `${color}99`;
  c.lineWidth = 1.5;
  c.stroke();
  if (sticks && !toss) drawName(round, sticks);
  drawChips(c, round);
  drawNotice(round);
  drawSticks(c, toss, sticks);
}

/** The name of the throw, and whose it was. */
function drawName(round: Round, { r, seat, at }: NonNullable<Round['sticks']>): void {
  const { mat } = view;
  const size = clamp(0.3 * mat.h, 22, 42);
  const pop = 1 + 0.5 * (1 - E.progress(at, 0.22)) ** 2;
  const [x, y] = [mat.x + 56, mat.y + mat.h / 2];
  E.text(YUT_NAMES[r], x, y + 0.24 * size, (r < 0 ? 0.8 : 1) * size * pop, '#fff', 900);
  E.text(cut(nameOf(round, seat), 8), x, y - 0.66 * size, 13, col(round.g, seat), 800, 'center', 'middle', 90);
}

function drawChips(c: Ctx, round: Round): void {
  const { g, ri } = round;
  if (g.over) return;
  const can = mayMove(round);
  for (const [i, { x, y, w, h }] of chipsOf(g.pend.length).entries()) {
    const chosen = can && i === ri;
    c.fillStyle = chosen ? col(g, g.turn) : 'rgba(255,255,255,.14)';
    E.rr(x, y, w, h, 12);
    c.fill();
    E.text(YUT_NAMES[g.pend[i]], x + w / 2, y + h / 2 + 1, 17, chosen ? INK : '#fff', 900);
  }
}

/** What became of a throw that was of no use. */
function drawNotice({ g, notice }: Round): void {
  if (!notice || g.pend.length || E.progress(notice.at, NOTICE) === 1) return;
  E.text(notice.text, E.W / 2, view.chipY + 17, 14, '#FFD9A0', 700, 'center', 'middle', E.W - 24);
}

// ── under the thumb ──────────────────────────────────────────────────────────────────────────────────────────────────

export function drawControls(c: Ctx, round: Round): void {
  const { g, me, sel } = round;
  const { x, y, w, h } = view.tray;
  const color = col(g, me);
  const waiting = g.pc[yutSide(g, me)].filter(({ at }) => at === YUT_HOME).length;
  const canEnter = mayMove(round) && optionsNow(round).some(({ from }) => from === YUT_HOME);
  const chosen = canEnter && sel?.from === YUT_HOME;
  c.fillStyle = chosen ? `${color}66` : canEnter ? 'rgba(255,255,255,.2)' : 'rgba(255,255,255,.07)';
  E.rr(x, y, w, h, 14);
  c.fill();
  if (canEnter) {
    c.strokeStyle = chosen ? '#fff' : color;
    c.lineWidth = 2;
    E.rr(x + 1, y + 1, w - 2, h - 2, 13);
    c.stroke();
  }
  c.globalAlpha = canEnter ? 1 : 0.65;
  E.text(`새 말 ${waiting}개`, x + w / 2, y + (waiting ? 17 : h / 2), 13.5, '#fff', 800);
  c.fillStyle = color;
  for (let i = 0; i < waiting; i++) {
    c.beginPath();
    c.arc(x + w / 2 + (i - (waiting - 1) / 2) * 15, y + 34, 5, 0, 2 * Math.PI);
    c.fill();
  }
  c.globalAlpha = 1;
  if (mine(round) && g.bonus) drawThrowButton(c, round, color, g.pend.length ? '한 번 더 던지기' : '윷 던지기');
  else drawHint(round);
}

function drawThrowButton(c: Ctx, { refusedAt }: Round, color: string, label: string): void {
  const { y, w, h } = view.btn;
  const x = view.btn.x + headshake(refusedAt);
  const swell = 3 + 2 * Math.sin(E.clock / 0.25);
  c.fillStyle = `${color}40`;
  E.rr(x - swell, y - swell, w + 2 * swell, h + 2 * swell, 16 + swell);
  c.fill();
  c.fillStyle = color;
  E.rr(x, y, w, h, 16);
  c.fill();
  c.fillStyle = 'rgba(255,255,255,.28)';
  E.rr(x + 3, y + 2.5, w - 6, 0.42 * h, 13);
  c.fill();
  E.text(label, x + w / 2, y + h / 2 + 1, 18, INK, 900);
}

function drawHint(round: Round): void {
  const { g, over, refusedAt } = round;
  const { x, y, w, h } = view.btn;
  const color = over ? '#fff' : col(g, g.turn);
  E.text(hint(round), x + w / 2 + headshake(refusedAt), y + h / 2, 16, color, 800, 'center', 'middle', w);
}
