/*
 * Plays the round on one `state` that the game's rules change in place, one action at a time. An
 * action comes from the player whose turn it is, through `receive`, or from a search in the thread
 * pool once the turn timer has run out. Both pass through `act`, which counts the action in `n`,
 * restarts the timer and broadcasts the event. A result and an abort both end in `finish`, which
 * takes effect once.
 */
import { PARTY } from '../../../src/catalogue/tables/party.ts';
import type { PartyEnd } from '../../../src/net/wire.ts';
import type { Hall } from '../hall/hall.ts';
import { type Round, type RoundSetup, roundSeats } from './round.ts';

/** The time for one action: for a player, for a player marked `afk`, and for the AI. */
const TURN_MS = 30_000;
const AFK_TURN_MS = 5000;
const AI_TURN_MS = 1000;

/** Runs one round of a party game that is played by turns. */
export function turnRound(hall: Hall, setup: RoundSetup): Round {
  const { game, code, team, newRejoinKey } = setup;
  const rules = PARTY[game];
  if (!rules) throw new Error(`${game} is no party game`);
  const state = rules.init(setup.players.length, team);
  const { seats, players, broadcast, updateSeat } = roundSeats(setup);
  const time = hall.timers(() => round.abort('error'));
  const finished = new AbortController();
  let n = 0;
  let since = time.now();
  let deadline = 0;
  let cancelTimer = () => {};
  let end: PartyEnd | null = null;

  // `n` names the position, so that an action meant for an earlier one can be told apart. With a
  // deadline of 31000 and a clock of 1000.4, `at` is 1000 and `left` is 30000.
  function position() {
    const at = Math.round(time.now());
    return { st: state, n, left: Math.max(0, Math.round(deadline) - at), at };
  }

  /** When the timer runs out the AI acts for the seat. It counts from the last action, so rejoining gains no time. */
  function startTurnTimer(): void {
    cancelTimer();
    const { player, afk } = seats[state.turn];
    deadline = since + (player ? (afk ? AFK_TURN_MS : TURN_MS) : AI_TURN_MS);
    cancelTimer = time.after(Math.max(0, deadline - time.now()), () => {
      // With nobody connected, the same turn begins again with its full time, and no search is
      // started.
      if (setup.isDeserted()) return beginTurn();
      playForSeat(n).catch((error) => {
        // `finish` aborts a running search, so a failure after the end is expected and not logged.
        if (end) return;
        console.error(error);
        round.abort('error');
      });
    });
  }
  function beginTurn(): void {
    since = time.now();
    startTurnTimer();
  }
  async function playForSeat(at: number): Promise<void> {
    const action = await hall.threads.run('partyMove', { game, state }, finished.signal);
    if (end || n !== at) return; // the player acted while the AI searched
    const seat = seats[state.turn];
    if (seat.player && !seat.afk) updateSeat(seat, { afk: true });
    if (!action || !act(action)) throw new Error(`The AI of ${game} found no legal action`);
  }

  function act(action: Readonly<Record<string, unknown>>): boolean {
    const seat = state.turn;
    const event = rules?.act(state, action);
    if (!event) return false;
    n++;
    // Comes before the broadcast, as `position` reads the new deadline.
    beginTurn();
    broadcast({ ...event, t: 'pev', seat, ...position() });
    if (state.over) finish(state.over.winner);
    return true;
  }
  function finish(winner: number | null, why?: string): void {
    if (end) return;
    time.stopAll();
    finished.abort();
    end = { t: 'pend', st: state, players: players(), winner, why };
    broadcast(end);
    setup.ended();
  }

  const round: Round = {
    start(you, player = seats[you].player) {
      const about = { code, game, you, players: players(), time: TURN_MS / 1000, rk: newRejoinKey(you) };
      player?.send({ t: 'pstart', ...about, ...position() });
    },
    receive(player, message) {
      const seat = seats.find((one) => one.player === player);
      if (end || !seat || message.t !== 'pact') return;
      if (seat.afk) {
        // Even an outdated action lifts the mark. Three seconds into a 5 s turn, the player then
        // has 27 s left.
        updateSeat(seat, { afk: false });
        startTurnTimer();
      }
      if (seats[state.turn] === seat && message.n === n && act(message)) return;
      player.send({ t: 'psync', players: players(), ...position() });
    },
    removePlayer(player, gone) {
      const seat = seats.find((one) => one.player === player);
      if (end || !seat) return;
      updateSeat(seat, { player: null, gone, afk: false });
      // If the player leaves 12 s into their turn, the AI's 1 s is already over and it acts at
      // once.
      startTurnTimer();
    },
    rejoin(i, player) {
      if (end) return player.send(end);
      const seat = seats[i];
      updateSeat(seat, { player, gone: false, afk: false });
      startTurnTimer();
      player.send({ t: 'presume', rk: newRejoinKey(i), players: players(), ...position() });
    },
    abort: (why) => finish(null, why),
  };

  // Until this sets `deadline`, the start messages would report no time left.
  startTurnTimer();
  for (const seat of seats.keys()) round.start(seat);
  return round;
}
