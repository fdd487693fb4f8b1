// The order of turns in a match that the server runs. The server rolls, and skips the turns that cannot move.

import type { Seat } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { isMe, net, pump, seatName } from '../../kits/turn/net.ts';
import type { Round } from './round.ts';
import { type BgMove, type BgState, sideOf } from './rules.ts';
import { endOwnTurn, giveDice, showQueuedStep, startTurn } from './turn.ts';

/** For `init`: takes the match's position, and says who starts if nobody has moved yet. */
export function netStart(round: Round, st: BgState): void {
  const { opening, turn, moves } = st;
  netLoad(round, st);
  if (moves) return;
  const roll = `주사위 ${seatName(0)} ${opening[0]} : ${opening[1]} ${seatName(1)}`;
  patch(round, { t: 1.4, msg: isMe(turn) ? `${roll} → 내가 먼저` : `${roll} → ${seatName(turn)}님이 먼저` });
}

export function netUpdate(round: Round): void {
  pump<BgState, BgMove>(
    (seat, m, st) => queueTurn(round, seat, m, st),
    (st) => netLoad(round, st),
    (_seat, _m, st) => round.phase === 'wait' && netTurn(round, st),
    () => round.t > 0 || round.aiQueue.length > 0,
  );
  if (net()?.result) playQueue(round); // the engine ends the round in this frame
  if (round.t > 0) return;
  if (round.phase === 'pass') endOwnTurn(round);
  else if (round.phase === 'aimove' && !showQueuedStep(round) && round.pendSt) netTurn(round, round.pendSt);
}

function playQueue(round: Round): void {
  while (round.aiQueue.length) showQueuedStep(round);
}

function netLoad(round: Round, st: BgState): void {
  patch(round, { b: st.b, flights: [], aiQueue: [], sel: null, pendSt: null });
  if (st.over) patch(round, { phase: 'over', msg: '' });
  else netTurn(round, st);
}

/** Opens the turn that the server has rolled for. */
function netTurn(round: Round, st: BgState): void {
  const { turn, dice, skipped = [] } = st;
  round.pendSt = null;
  E.sfx.flip();
  if (isMe(turn)) startTurn(round, round.side, dice);
  else {
    giveDice(round, sideOf(turn), dice);
    patch(round, { phase: 'opp', msg: '' });
  }
  const notices = skipped.map(
    ({ seat, dice: [a, b] }) =>
      `${seatName(seat)}${isMe(seat) ? '는' : '님은'} ${a}·${b}(으)로 움직일 수 없어 넘어갔어요`,
  );
  if (!notices.length) return;
  // The line and the banner each have room for one notice.
  round.msg = notices[0];
  E.banner(notices[notices.length - 1], 'info', 1800);
}

/** Starts to show the opponent's turn. If the last one was the opponent's too, announces the skipped turns. */
function queueTurn(round: Round, seat: Seat, { seq }: BgMove, st: BgState): void {
  playQueue(round);
  round.msg = '';
  if (round.pendSt) netTurn(round, round.pendSt);
  giveDice(round, sideOf(seat), round.dice);
  // The server's record of the turn, as the rules ignore whatever was sent after the last checker came off.
  patch(round, { phase: 'aimove', t: 0.25, aiQueue: [...(st.last?.seq ?? seq)], pendSt: st });
}
