import type { Seat } from '../../../src/base/terms.ts';
import { REALTIME } from '../../../src/catalogue/tables/realtime.ts';
import { otherSeat } from '../../../src/kits/turn/rules.ts';
import { type Match, type MatchContext, SEATS, TOGETHER_MS } from './match.ts';

const TICKS_PER_SECOND = 30;
const COUNTDOWN_SECONDS = 3;
const MAX_IDLE_SECONDS = 45;
/** After this long without any input both lines are probably dead. The game then stands still, or chance would score. */
const MAX_SILENT_SECONDS = 1;

/** A real-time match: the server runs the physics, and clients send only the position of their mallet or paddle. */
export function realtimeMatch({ game, timers, send, end }: MatchContext): Match {
  const rules = REALTIME[game];
  if (!rules) throw new Error(`${game} is not played in real time`);
  const play = rules.start(COUNTDOWN_SECONDS);
  let now = 0; // seconds since the start
  /** When the latest input of either player came. None is expected before the countdown's end. */
  let heardAt = COUNTDOWN_SECONDS;
  /** The first player whose socket was lost. */
  let gone: Seat | null = null;
  let cancelLoss = () => {};
  /** Each seat's latest input. Clients repeat an unchanged position, so only a change counts as activity. */
  const inputs = SEATS.map(() => ({ x: 0, y: 0, since: 0, moved: false }));

  timers.every(1000 / TICKS_PER_SECOND, () => {
    now += 1 / TICKS_PER_SECOND;
    play.step(now - heardAt > MAX_SILENT_SECONDS ? 0 : 1 / TICKS_PER_SECOND);
    const cd = Math.max(0, Math.ceil(COUNTDOWN_SECONDS - now));
    for (const seat of SEATS) send(seat, { t: 's', ph: cd ? 'count' : 'play', cd, ...play.view(seat) });
    if (gone !== null) return;
    const idle = SEATS.filter((seat) => now - inputs[seat].since > MAX_IDLE_SECONDS);
    if (play.over) end(play.over);
    else if (idle.length === 2) end({ winner: null, why: 'idle', void: true });
    else if (idle.length) end({ winner: otherSeat(idle[0]), why: 'idle' });
  });

  return {
    start(seat) {
      if (gone === seat) {
        cancelLoss(); // the host of a room, whose socket was lost before the match began
        gone = null;
      }
      return { arena: rules.arena, win: rules.win };
    },
    receive(seat, message) {
      if (message.t !== 'in') return;
      const { x, y } = message;
      heardAt = Math.max(heardAt, now);
      if (x !== inputs[seat].x || y !== inputs[seat].y) inputs[seat] = { x, y, since: now, moved: true };
      play.put(seat, x, y);
    },
    drop(seat) {
      if (gone !== null) return end({ winner: null, why: 'left', void: true });
      gone = seat;
      cancelLoss = timers.after(TOGETHER_MS, () => end({ winner: otherSeat(seat), why: 'left' }));
    },
    moved: (seat) => inputs[seat].moved,
    final: (seat) => ({ sc: play.view(seat).sc, rally: play.rally }),
  };
}
