import type { Box } from '../../base/geometry.ts';
import { tr, trAs } from '../../base/tr.ts';
import { E } from '../../engine/e.ts';
import { playerName } from '../../engine/names.ts';
import { type Ctx, outline, plate } from '../draw.ts';
import { party, type Table, type TableState } from './table.ts';

// Who sits at a party board game: the seats' names, and the row of panels above the board with the turn's time bar.

/** A side is a seat, or a team in team play. */
const sideOf = ({ tm }: TableState, seat: number): number => tm?.[seat] ?? seat;

/** A seat's name, ready to be drawn. A nickname is cut to `maxLetters`, a guest's numbered one is not. */
export function nameOf({ g, me, p2Names }: Table, seat: number, maxLetters = Number.POSITIVE_INFINITY): string {
  if (E.p2 && p2Names) return p2Names[seat];
  if (seat === me) return '나';
  const match = party();
  if (!match) return g.tm ? TEAM_AI_NAMES[seat] : `AI ${seat}`;
  const player = match.players[seat];
  if (!player) return trAs(`${seat + 1}번`, `${seat + 1}번 자리`);
  const isTaken = player.ai && !player.bot;
  const letters = [...player.nick].slice(0, maxLetters - (isTaken ? AI_SUFFIX_LETTERS : 0));
  const isNumbered = / \d+$/.test(player.nick); // "게스트 2": only the number tells guests apart
  return playerName(isNumbered ? player.nick : letters.join('')) + (isTaken ? AI_SUFFIX : '');
}
const TEAM_AI_NAMES = ['', '상대 AI 1', '팀원 AI', '상대 AI 2'];
/** Marks a person's seat that the AI has taken over. */
const AI_SUFFIX = ' (AI)';
/** How many letters of a nickname are about as wide. */
const AI_SUFFIX_LETTERS = 3;

/** For the HUD's right slot. */
export const turnLabel = (table: Table): string =>
  table.g.turn === table.me && !E.p2 ? '내 차례' : `${nameOf(table, table.g.turn)} 차례`;

/** The HUD label in team play. */
export const teamLabel = (gameName: string): string => `${gameName} · ${party() ? '온라인 ' : ''}팀전 2:2`;

/** The status line while the player has to wait for the server; else empty. */
export function serverNote({ waiting }: Table): string {
  if (party()?.lost) return '연결이 끊겼어요 · 다시 연결하는 중…';
  return waiting ? '서버 확인 중…' : '';
}

/** Why the AI is standing in for a person; empty if it is not, or has taken the seat for good. */
function awayNote(seat: number): string {
  const { gone, afk, ai } = party()?.players[seat] ?? {};
  if (ai || !(gone || afk)) return '';
  return gone ? '연결 끊김 · AI가 둠' : '자리 비움 · AI가 둠';
}

// ── the panels ───────────────────────────────────────────────────────────────────────────────────────────────────────

interface Panels {
  /** The whole row, 56 to 58 pixels high. */
  readonly box: Box;
  /** "#RRGGBB" by side. */
  readonly colors: readonly string[];
  /** Outside team play: the letters to which a nickname is cut, and what stands before the name of the seat to act. */
  readonly letters: number;
  readonly turnMark: '' | typeof TURN_MARK;
  /** Draws a side's score, about 14 pixels high, centred on (x, y). */
  score(side: number, x: number, y: number): void;
}

export const TURN_MARK = '▶ ';
const GAP = 6;
const TIME_WARNING = '#FF5A5A';

/** The box of a side's panel within the row. */
export function panelBox({ n, tm }: TableState, row: Box, side: number): Box {
  const count = tm ? 2 : n;
  const w = (row.w - GAP * (count - 1)) / count;
  return { ...row, x: row.x + side * (w + GAP), w };
}

export function drawPanels(c: Ctx, table: Table, panels: Panels): void {
  const { g } = table;
  for (let side = 0; side < (g.tm ? 2 : g.n); side++) {
    const box = panelBox(g, panels.box, side);
    const { x, y, w, h } = box;
    const color = panels.colors[side];
    const active = sideOf(g, g.turn) === side && !g.over;
    plate(c, x, y, w, h, 14, active ? `${color}30` : 'rgba(255,255,255,.07)');
    (g.tm ? drawTeam : drawSeat)(c, table, { ...panels, box }, side);
    if (!active) continue;
    E.rr(x + 1.25, y + 1.25, w - 2.5, h - 2.5, 12.75);
    outline(c, color, 2.5);
    drawTimeBar(c, box, color, g.turn);
  }
}

const isToAct = ({ turn, over }: TableState, seat: number): boolean => seat === turn && !over;

function drawSeat(c: Ctx, table: Table, panels: Panels, seat: number): void {
  const { box, colors, letters, turnMark, score } = panels;
  const { x, y, w } = box;
  const name = (isToAct(table.g, seat) ? turnMark : '') + tr(nameOf(table, seat, letters));
  const away = awayNote(seat);
  c.globalAlpha = away ? 0.5 : 1;
  E.text(name, x + w / 2, y + (away ? 11 : 18), away ? 12 : 14, colors[seat], 900, 'center', 'middle', w - 14);
  c.globalAlpha = 1;
  score(seat, x + w / 2, y + (away ? 27 : 38));
  if (away) E.text(away, x + w / 2, y + 43, 11, '#FFD9A0', 700, 'center', 'middle', w - 10);
}

function drawTeam(c: Ctx, table: Table, { box: { x, y, w }, colors, score }: Panels, side: number): void {
  const { g, me } = table;
  for (const [i, seat] of [side, side + 2].entries()) {
    const active = isToAct(g, seat);
    c.globalAlpha = active ? 1 : awayNote(seat) ? 0.45 : 0.7;
    const name = `${active ? TURN_MARK : ''}${tr(nameOf(table, seat, 7))}`;
    E.text(name, x + w * (0.27 + 0.46 * i), y + 18, 13.5, colors[side], 900, 'center', 'middle', 0.46 * w - 8);
  }
  c.globalAlpha = 1;
  E.text(side === sideOf(g, me) ? '우리 팀' : '상대 팀', x + 0.27 * w, y + 39, 12.5, '#fff', 700);
  score(side, x + 0.73 * w, y + 39);
}

/** The time left for the turn, online. Not drawn while the AI plays the seat, as the AI acts almost at once. */
function drawTimeBar(c: Ctx, { x, y, w, h }: Box, color: string, seat: number): void {
  const match = party();
  const { ai, gone } = match?.players[seat] ?? {};
  if (!match || match.result || ai || gone) return;
  const share = Math.min(1, match.left / match.time);
  plate(c, x + 10, y + h - 7, (w - 20) * share, 3.5, 1.75, share < 0.25 ? TIME_WARNING : color);
}
