import type { Seat } from '../../base/terms.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import { playEndSound } from '../end-sound.ts';
import { net, netStat, seatName, vsAi } from './net.ts';

// The texts and the ending that two-player board games share, in each mode: against the AI, two on one device, online.

/** The names of the sides by seat, such as the colours. */
type Sides = readonly [string, string];

/** The player's seat: the match's online, 1 when the option `first` lets the AI open, else 0. */
export const ownSeat = (): Seat => net()?.you ?? (!E.p2 && E.opts.first === 'ai' ? 1 : 0);

/** True in a round against the app's own AI. */
export const vsLocalAi = (): boolean => !net() && !E.p2;

/** True against the app's AI or, in a ranked match, the server's. The player may then hold either side. */
export const vsAnyAi = (): boolean => vsLocalAi() || vsAi() !== null;

/** For the HUD's right slot. */
export function modeName(): string {
  if (net()) return '온라인';
  return E.p2 ? '둘이 하기' : lvName(E.level);
}

/** The HUD label against an AI, with the side that opens first. */
export const aiLabel = (own: Seat, [first, second]: Sides): string =>
  own === 0 ? `나(${first}) vs AI(${second})` : `AI(${first}) vs 나(${second})`;

/** Who plays a seat: the player, the AI, the opponent's nickname, or the side's name with two on one device. */
export function whoPlays(seat: Seat, own: Seat, sides: Sides): string {
  if (net()) return seatName(seat);
  if (E.p2) return sides[seat];
  return seat === own ? '나' : 'AI';
}

/** The status line while the game runs. */
export function turnLine(turn: Seat, own: Seat, sides: Sides): string {
  const side = sides[turn];
  if (net()) return turn === own ? `내 차례 (${side})` : `${seatName(turn)}님 차례…`;
  if (E.p2) return `${side} 차례`;
  return turn === own ? `당신 차례 (${side})` : 'AI가 생각 중…';
}

/** The usual title of the result. */
export function endTitle(winner: Seat | null, own: Seat, sides: Sides): string {
  if (winner === null) return '무승부';
  if (E.p2) return `${sides[winner]} 승리!`;
  return winner === own ? '승리!' : '패배';
}

export interface BoardResult {
  readonly title: string;
  /** Seconds for which the final position is shown. */
  readonly delay: number;
  /** A row that names the opponent is appended. The result shows the first three. */
  readonly rows: readonly StatRow[];
  /** With two on one device, either side's win is reported as "win". Otherwise the outcome is seat 0's. */
  readonly eitherWins?: boolean;
}

/** Plays the end sound and ends the round. Online the server decides the outcome; title, rows and delay still apply. */
export function endBoard(own: Seat, winner: Seat | null, { title, delay, rows, eitherWins }: BoardResult): void {
  const won = winner === own || (E.p2 && eitherWins);
  const outcome = winner === null ? 'draw' : won ? 'win' : 'loss';
  playEndSound(outcome);
  E.end(outcome, { title, delay, stats: [...rows, opponentRow()] });
}

function opponentRow(): StatRow {
  if (net()) return netStat();
  return E.p2 ? ['모드', '둘이 하기'] : ['AI', lvName(E.level)];
}
