import type { Seat } from '../../base/terms.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import type { TurnPosition } from '../../net/wire.ts';
import { net, netStat, pump, seatName } from './net.ts';
import type { TurnState } from './rules.ts';

// What every board screen does alike, whoever plays: the app's AI, two players on one device, or people online.
//
// A move goes into the position at once, and the round ends with it. The picture follows by `E.clock`, which runs on while
// the round ends and behind the result: so note when a move was made, draw it by `E.progress`, and the deciding move is
// seen to its end like every other.

// ── who plays ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** The player's own seat. On one device it is the first: he sits at the lower edge. */
export const ownSeat = (): Seat => net()?.you ?? (!E.p2 && E.opts.first === 'ai' ? 1 : 0);

/** Whether the person at this device may move now. Online not before the server has confirmed his last move. */
export function mayMove(turn: Seat, own: Seat): boolean {
  const match = net();
  return match ? match.myTurn && turn === own : E.p2 || turn === own;
}
/** Whether the app's own AI has to move. */
export const aiToMove = (turn: Seat, own: Seat): boolean => !net() && !E.p2 && turn !== own;

/** For the HUD's right slot. */
export function modeName(): string {
  if (net()) return '온라인';
  return E.p2 ? '둘이 하기' : lvName(E.level);
}

/** The line under the board, for games whose sides have names. */
export function turnLine(turn: Seat, own: Seat, sides: readonly [string, string]): string {
  const side = sides[turn];
  if (net()) return turn === own ? `내 차례 (${side})` : `${seatName(turn)}님 차례…`;
  if (E.p2) return `${side} 차례`;
  return turn === own ? `당신 차례 (${side})` : 'AI가 생각 중…';
}

// ── online ───────────────────────────────────────────────────────────────────────────────────────────────────────────

/**
 * Call it in `update`. Plays the opponent's moves one by one, each when the last was seen (`busy`: it still moves). Once the
 * verdict is there nothing waits, or the round would end without its last move. `play` answers whether the move fits the
 * board; where it does not, the server's position is loaded.
 */
export function followMatch<S extends TurnPosition, M>(busy: boolean, play: (m: M) => boolean, load: (st: S) => void) {
  const match = net<S, M>();
  if (!match || (busy && !match.result)) return;
  pump<S, M>((_, m) => {
    if (!play(m)) load(match.st);
  }, load);
}

/** Puts the server's position, which stays the match's own, in place of the round's. */
export function loadPosition<S extends TurnState>(round: S, st: S): void {
  Object.assign(round, { over: null }, structuredClone(st));
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

interface BoardEnd {
  readonly own: Seat;
  readonly winner: Seat | null;
  readonly title: string;
  /** Seconds to look at the last move. */
  readonly delay: number;
  /** The result's first two rows; the third names the opponent. */
  readonly rows: readonly StatRow[];
}
/** Sounds and reports the end. Online the server has the last word, and takes title, rows and delay from here. */
export function endBoard({ own, winner, title, delay, rows }: BoardEnd): void {
  if (winner === null) E.sfx.draw();
  else if (winner === own || E.p2) {
    E.sfx.win();
    E.haptic('success');
  } else {
    E.sfx.lose();
    E.haptic('error');
  }
  const outcome = winner === null ? 'draw' : winner === own ? 'win' : 'loss';
  E.end(outcome, { title, delay, stats: [...rows, opponentRow()] });
}

function opponentRow(): StatRow {
  if (net()) return netStat();
  return E.p2 ? ['모드', '둘이 하기'] : ['AI', lvName(E.level)];
}
