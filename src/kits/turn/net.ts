import type { Level, Seat } from '../../base/terms.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import type { TurnMatch } from '../../net/match.ts';
import type { TurnPosition } from '../../net/wire.ts';

// How a game by turns plays online. It moves on the screen at once and sends the move; the server checks it with the same
// rules, and its verdict ends the round. The game reads `st` and `you` in `init`, and pumps in `update`.

/** The match of this round; null: it is played on this device. The game names the types of its position and its moves. */
export const net = <S extends TurnPosition = TurnPosition, M = unknown>(): TurnMatch<S, M> | null =>
  E.online?.kind === 'turn' ? (E.online as TurnMatch<S, M>) : null;

/** The level of the server's AI in a ranked AI match. */
export const vsAi = (): Level | null => net()?.ai ?? null;
export const isMe = (seat: Seat): boolean => net()?.you === seat;

export function seatName(seat: Seat): string {
  if (isMe(seat)) return '나';
  return vsAi() ? 'AI' : net()?.opp.nick || '상대';
}

/** The row of the result that names the opponent. */
export function netStat(): StatRow {
  const ai = vsAi();
  return ai ? ['AI', lvName(ai)] : ['대결', '온라인'];
}

/**
 * Hands over what the server told since the last call, in order. `onMove`: the opponent moved; where the move does not fit,
 * rebuild the board from `st`. `onLoad`: rebuild it in any case. `onMine`: an own move was accepted.
 */
export function pump<S extends TurnPosition, M>(
  onMove: (seat: Seat, m: M, st: S) => void,
  onLoad: (st: S) => void,
  onMine?: (seat: Seat, m: M, st: S) => void,
): void {
  for (const event of net<S, M>()?.take() ?? []) {
    if (event.type === 'mv') (isMe(event.seat) ? onMine : onMove)?.(event.seat, event.m, event.st);
    if (event.type !== 'load') continue; // the engine ends the round
    onLoad(event.st);
    if (event.bad) E.banner('서버와 판을 다시 맞췄어요', 'info', 1400);
  }
}
