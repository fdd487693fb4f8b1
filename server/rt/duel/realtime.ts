import { DUEL } from '../../../src/catalogue/tables/realtime.ts';
import { type Match, other, SEATS, type Table } from './match.ts';

const RATE = 30;
const COUNTDOWN = 3;
const IDLE = 45;

/** A match in real time: the server moves everything, and players only say where they hold their own piece. */
export function live({ game, timers, send, end }: Table): Match {
  const rules = DUEL[game];
  if (!rules) throw new Error(`${game} is not played in real time`);
  const play = rules.start(COUNTDOWN);
  let now = 0; // seconds
  /** Clients repeat where they are all the time: only a change shows that somebody is there. */
  const held = SEATS.map(() => ({ x: 0, y: 0, since: 0, moved: false }));

  timers.every(1000 / RATE, () => {
    now += 1 / RATE;
    play.step(1 / RATE);
    const cd = Math.max(0, Math.ceil(COUNTDOWN - now));
    for (const seat of SEATS) send(seat, { t: 's', ph: cd ? 'count' : 'play', cd, ...play.view(seat) });
    const idle = SEATS.filter((seat) => now - held[seat].since > IDLE);
    if (play.over) end(play.over);
    else if (idle.length === 2) end({ winner: null, why: 'idle', void: true });
    else if (idle.length) end({ winner: other(idle[0]), why: 'idle' });
  });

  return {
    start: () => ({ arena: rules.arena, win: rules.win }),
    hear(seat, message) {
      if (message.t !== 'in') return;
      const { x, y } = message;
      if (x !== held[seat].x || y !== held[seat].y) held[seat] = { x, y, since: now, moved: true };
      play.put(seat, x, y);
    },
    drop: (seat) => end({ winner: other(seat), why: 'left' }),
    moved: (seat) => held[seat].moved,
    final: (seat) => ({ sc: play.view(seat).sc }),
  };
}
