// The bar above the playfield of an online turn match: both players, whose turn it is, and the move clock.

import { fmtClock } from '../base/util.ts';
import type { TurnMatch } from '../net/match.ts';
import { sfx } from '../ui/audio.ts';
import { playerName, sideName } from './names.ts';
import { rr, text } from './paint.ts';
import { runtime, turnMatch } from './runtime.ts';

const HEIGHT = 34;
const NAME_LETTERS = 7;
const SEATS = ['선', '후'] as const;

interface Pill {
  readonly name: string;
  readonly seat: string;
  readonly active: boolean;
  readonly right: string;
  readonly hurry?: boolean;
}

export function drawNetBar(c: CanvasRenderingContext2D): void {
  const match = turnMatch();
  const { game, W, netBarY: y } = runtime;
  if (!match || game?.mode !== 'versus') return;
  const w = (W - 36) / 2;
  const seats = game.seatNames ?? SEATS;
  const theirSeat = match.you === 0 ? 1 : 0;
  const mine = match.turn === match.you && !match.result;
  const theirs = match.turn !== match.you && !match.result;
  const left = Math.ceil(match.left);
  const clock = fmtClock(left);
  const hurry = match.left < 10;

  const own = match.waiting ? { right: '확인 중' } : { right: clock, hurry };
  drawPill(c, 12, y, w, { name: '나', seat: seats[match.you], active: mine, ...(mine ? own : { right: '대기' }) });
  drawPill(c, 24 + w, y, w, {
    name: match.ai ? 'AI' : playerName(match.opp.nick, NAME_LETTERS),
    seat: seats[theirSeat],
    active: theirs,
    ...theirState(match, theirs, { right: clock, hurry }),
  });
  if (mine && !match.waiting) beepCountdown(left);
  if (match.lost) drawLost(c, y + HEIGHT + 6);
}

function theirState(match: TurnMatch, active: boolean, clock: Pick<Pill, 'right' | 'hurry'>) {
  if (match.oppWait) return { right: `끊김 ${Math.max(0, Math.ceil((match.oppWait - performance.now()) / 1000))}` };
  if (!active) return { right: '대기' };
  return match.ai ? { right: '생각 중' } : clock;
}

function drawPill(c: CanvasRenderingContext2D, x: number, y: number, w: number, pill: Pill): void {
  const { name, seat, active, right, hurry } = pill;
  const middle = y + HEIGHT / 2;
  c.globalAlpha = active ? 1 : 0.55;
  c.fillStyle = active ? 'rgba(255,255,255,.14)' : 'rgba(255,255,255,.06)';
  rr(x, y, w, HEIGHT, 12);
  c.fill();
  if (active && runtime.game) {
    c.strokeStyle = runtime.game.color;
    c.lineWidth = 2;
    rr(x + 1, y + 1, w - 2, HEIGHT - 2, 11);
    c.stroke();
  }
  text(right, x + w - 12, middle, 13, active && hurry ? '#FF6B6B' : '#fff', 900, 'right');
  const room = w - 32 - c.measureText(right).width;
  text(`${name} · ${sideName(seat)}`, x + 12, middle, 12.5, '#fff', 800, 'left', 'middle', room);
  c.globalAlpha = 1;
}

function drawLost(c: CanvasRenderingContext2D, y: number): void {
  c.fillStyle = 'rgba(0,0,0,.55)';
  c.fillRect(0, y, runtime.W, 28);
  text('연결이 끊겼어요 · 다시 연결하는 중…', runtime.W / 2, y + 14, 12.5, '#FFE08A');
}

let lastBeep = 0;
/** Beeps once in each of the last five seconds of the player's own move. */
function beepCountdown(left: number): void {
  if (left === lastBeep) return;
  lastBeep = left;
  if (left >= 1 && left <= 5 && runtime.state === 'play') sfx.beep();
}
