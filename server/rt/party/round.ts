import { PARTY } from '../../../src/catalogue/tables/party.ts';
import type { PartyEnd, PartyPlayer, ServerMessage } from '../../../src/net/wire.ts';
import type { Hall } from '../hall/hall.ts';
import { type Player, personOf, type Said } from '../hall/player.ts';

/** How long a seat may take for an action: with a player, with one who let his time run out, with the computer. */
const TURN = 30_000;
const ABSENT = 5000;
const COMPUTER = 1000;

interface Seat {
  readonly who: Pick<PartyPlayer, 'nick' | 'cos' | 'bot'>;
  /** Null: the computer plays here. */
  player: Player | null;
  /** The player's own place is kept for him, */
  gone: boolean;
  /** or he let his time run out. */
  afk: boolean;
}
export interface Round {
  hear(player: Player, message: Said): void;
  /** The computer plays on for him. `gone`: he may be back. */
  lose(player: Player, gone: boolean): void;
  rejoin(seat: number, player: Player): void;
  halt(why: 'server' | 'error'): void;
}
export interface RoundSetup {
  readonly game: string;
  readonly code: string;
  readonly team: boolean;
  /** By seat; null for the computer's. */
  readonly players: readonly (Player | null)[];
  keyTo(seat: number): string;
  ended(): void;
}

/** A round of a party game by turns. */
export function partyRound(hall: Hall, setup: RoundSetup): Round {
  const { game, code, team, keyTo } = setup;
  const rules = PARTY[game];
  if (!rules) throw new Error(`${game} is no party game`);
  const state = rules.init(setup.players.length, team);
  const seats: Seat[] = setup.players.map((player, i) => ({
    who: player ? personOf(player) : { nick: `AI ${i + 1}`, cos: {}, bot: true },
    player,
    gone: false,
    afk: false,
  }));
  const time = hall.timers(() => round.halt('error'));
  let n = 0;
  let since = time.now();
  let deadline = 0;
  let callOff = () => {};
  let end: PartyEnd | null = null;

  const all = (message: ServerMessage) => {
    for (const { player } of seats) player?.send(message);
  };
  const players = (): PartyPlayer[] =>
    seats.map(({ who, player, gone, afk }) => ({ ...who, ai: !player && !gone, gone, afk }));
  const position = () => ({ st: state, n, left: Math.max(0, Math.round(deadline - time.now())) });

  /** For the seat to act; then the computer acts for it. Whoever comes and goes wins no time by it. */
  function wait(): void {
    callOff();
    const { player, afk } = seats[state.turn];
    deadline = since + (player ? (afk ? ABSENT : TURN) : COMPUTER);
    callOff = time.after(Math.max(0, deadline - time.now()), () => {
      standIn(n).catch((error) => {
        console.error(error);
        round.halt('error');
      });
    });
  }
  async function standIn(at: number): Promise<void> {
    const action = await hall.threads.ask('partyMove', { game, state });
    if (end || n !== at) return; // the player has acted after all
    const seat = seats[state.turn];
    if (seat.player && !seat.afk) mark(seat, { afk: true });
    if (!action || !act(action)) throw new Error(`The AI of ${game} does not know what to do`);
  }
  function mark(seat: Seat, change: Partial<Seat>): void {
    Object.assign(seat, change);
    all({ t: 'pplayers', players: players() });
  }

  function act(action: Readonly<Record<string, unknown>>): boolean {
    const seat = state.turn;
    const told = rules?.act(state, action);
    if (!told) return false;
    n++;
    since = time.now();
    wait();
    all({ ...told, t: 'pev', seat, ...position() });
    if (state.over) finish(state.over.winner);
    return true;
  }
  function finish(winner: number | null, why?: string): void {
    if (end) return;
    time.stopAll();
    end = { t: 'pend', st: state, players: players(), winner, why };
    all(end);
    setup.ended();
  }

  const round: Round = {
    hear(player, message) {
      const seat = seats.find((one) => one.player === player);
      if (end || !seat || message.t !== 'pact') return;
      if (seat.afk) {
        mark(seat, { afk: false });
        wait();
      }
      if (seats[state.turn] === seat && message.n === n && act(message)) return;
      player.send({ t: 'psync', players: players(), ...position() });
    },
    lose(player, gone) {
      const seat = seats.find((one) => one.player === player);
      if (end || !seat) return;
      mark(seat, { player: null, gone, afk: false });
      wait();
    },
    rejoin(i, player) {
      if (end) return player.send(end);
      const seat = seats[i];
      mark(seat, { player, gone: false, afk: false });
      wait();
      player.send({ t: 'presume', rk: keyTo(i), players: players(), ...position() });
    },
    halt: (why) => finish(null, why),
  };

  wait();
  for (const [you, { player }] of seats.entries()) {
    player?.send({
      t: 'pstart',
      code,
      game,
      you,
      players: players(),
      time: TURN / 1000,
      rk: keyTo(you),
      ...position(),
    });
  }
  return round;
}
