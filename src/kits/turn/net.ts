import type { Level, Seat } from '../../base/terms.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import { playerName } from '../../engine/names.ts';
import type { TurnMatch } from '../../net/match.ts';
import type { TurnPosition } from '../../net/wire.ts';

// The online side of a turn-based 1:1 game. The screen shows the player's move at once and sends it; the server checks it
// with the same rules, and the server's result ends the round.

/** The round's turn match, or null in a local round. `S` and `M` are the game's position and move. */
export const net = <S extends TurnPosition = TurnPosition, M = unknown>(): TurnMatch<S, M> | null =>
  E.online?.kind === 'turn' ? (E.online as TurnMatch<S, M>) : null;

/** The level of the server's AI in a ranked AI match. */
export const vsAi = (): Level | null => net()?.ai ?? null;
export const isMe = (seat: Seat): boolean => net()?.you === seat;

/** The name of a seat in an online match, ready to be drawn. */
export function seatName(seat: Seat): string {
  if (isMe(seat)) return '나';
  return vsAi() ? 'AI' : playerName(net()?.opp.nick ?? '') || '상대';
}

/** The result row that names the online opponent. */
export function netStat(): StatRow {
  const ai = vsAi();
  return ai ? ['AI', lvName(ai)] : ['대결', '온라인'];
}

/** For `init`: returns a copy of the server's position, and drops the queued events that led to it. Null in a local round. */
export function serverPosition<S extends TurnPosition>(): S | null {
  const match = net<S>();
  match?.take();
  return match && structuredClone(match.st);
}

type MoveHandler<S, M> = (seat: Seat, m: M, st: S) => void;

/**
 * For `update`: passes the match's events to the game, in order, each with its own copy of the position after it.
 *
 * - `onMove`: the opponent moved.
 * - `onLoad`: the position must be replaced, after a rejoin or a refused move.
 * - `onMine`: the server accepted the player's move.
 *
 * While `busy` returns true, the remaining events stay queued, so moves are animated one by one. Once the match has a
 * result, all are passed at once: the engine ends the round in this frame, and the last move must be on the board.
 */
export function pump<S extends TurnPosition, M>(
  onMove: MoveHandler<S, M>,
  onLoad: (st: S) => void,
  onMine?: MoveHandler<S, M>,
  busy: () => boolean = () => false,
): void {
  const match = net<S, M>();
  while (match && (match.result || !busy())) {
    const event = match.evs.shift();
    if (!event) return;
    const st = structuredClone(event.st);
    if (event.type === 'mv') (isMe(event.seat) ? onMine : onMove)?.(event.seat, event.m, st);
    if (event.type !== 'load') continue; // an "end" event is left to the engine
    onLoad(st);
    if (event.bad) E.banner('서버와 판을 다시 맞췄어요', 'info', 1400);
  }
}
