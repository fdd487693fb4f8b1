import { REALTIME_PARTY } from '../../../src/catalogue/tables/party.ts';
import type { PartyEnd } from '../../../src/net/wire.ts';
import type { Hall } from '../hall/hall.ts';
import { type Round, type RoundSetup, roundSeats, type Seat } from './round.ts';

const SNAPSHOT_MS = 50;
/** Short enough that no shot passes through a fence or a unit within one step. */
const MAX_STEP_MS = 17;
/** After a longer stall of the server the game skips the rest, instead of playing it all without the players. */
const MAX_CATCH_UP_MS = 500;
/** The AI plays for a person who has not acted for this long. */
const AWAY_MS = 20_000;

/** Runs one round of a party game in real time: the server plays the game, and clients send only their input. */
export function realtimeRound(hall: Hall, setup: RoundSetup): Round {
  const { game, code, newRejoinKey } = setup;
  const rules = REALTIME_PARTY[game];
  if (!rules) throw new Error(`${game} is no real-time party game`);
  const play = rules.start(setup.picks);
  const { seats, players, updateSeat } = roundSeats(setup);
  const time = hall.timers(() => round.abort('error'));
  const lengthMs = 1000 * rules.time;
  let playedUntil = time.now();
  /** By seat. */
  const actedAt = seats.map(() => playedUntil);
  let end: Omit<PartyEnd, 'st'> | null = null;

  /** `n` and `left` mean something only in games by turns; here the clock travels in the snapshots. */
  const position = (i: number) => ({ players: players(), rk: newRejoinKey(i), st: play.view(i), n: 0, left: lengthMs });

  /** Plays the game up to this moment. It also runs before each input, which thus counts from its arrival. */
  function catchUp(): void {
    const now = time.now();
    const elapsed = Math.min(now - playedUntil, MAX_CATCH_UP_MS);
    const steps = Math.ceil(elapsed / MAX_STEP_MS);
    playedUntil = now;
    for (let i = 0; i < steps && !play.over; i++) play.step(elapsed / steps / 1000);
  }
  function changeSeat(i: number, change: Partial<Seat>): void {
    const seat = seats[i];
    updateSeat(seat, change);
    play.setAi(i, !seat.player || seat.afk);
  }
  function tick(): void {
    if (setup.isDeserted()) {
      playedUntil = time.now();
      return;
    }
    catchUp();
    const snapshots = play.takeSnapshots();
    for (const [i, { player, afk }] of seats.entries()) {
      player?.send(snapshots[i]);
      if (player && !afk && playedUntil - actedAt[i] > AWAY_MS) changeSeat(i, { afk: true });
    }
    if (play.over) finish(play.over.winner);
  }
  function finish(winner: number | null, why?: string): void {
    if (end) return;
    time.stopAll();
    end = { t: 'pend', players: players(), winner, why };
    for (const [i, { player }] of seats.entries()) player?.send({ ...end, st: play.view(i) });
    setup.ended();
  }

  const round: Round = {
    start(you, player = seats[you].player) {
      player?.send({ t: 'pstart', code, game, you, time: rules.time, ...position(you) });
    },
    receive(player, message) {
      const i = seats.findIndex((seat) => seat.player === player);
      if (end || i < 0 || message.t !== 'pin') return;
      catchUp();
      if (!play.input(i, message)) return;
      actedAt[i] = playedUntil;
      if (seats[i].afk) changeSeat(i, { afk: false });
    },
    removePlayer(player, gone) {
      const i = seats.findIndex((seat) => seat.player === player);
      if (!end && i >= 0) changeSeat(i, { player: null, gone, afk: false });
    },
    rejoin(i, player) {
      if (end) return player.send({ ...end, st: play.view(i) });
      actedAt[i] = time.now();
      changeSeat(i, { player, gone: false, afk: false });
      player.send({ t: 'presume', ...position(i) });
    },
    abort: (why) => finish(null, why),
  };

  time.every(SNAPSHOT_MS, tick);
  for (const [seat, { player }] of seats.entries()) {
    play.setAi(seat, !player);
    round.start(seat);
  }
  return round;
}
