import type { Seat } from '../../../src/base/terms.ts';
import { byId, isVersus } from '../../../src/catalogue/index.ts';
import { TURN } from '../../../src/catalogue/tables/turn.ts';
import { otherSeat } from '../../../src/kits/turn/rules.ts';
import { type Match, type MatchContext, SEATS, TOGETHER_MS } from './match.ts';
import { turnClock } from './turn-clock.ts';

/** Added to the first move's time: the client shows the opponent before the board. */
const OPENING_MS = 1500;
/** How long a dropped player may stay away from a person: at a time, and in the whole match. */
const MAX_AWAY_MS = 60_000;
const MAX_TOTAL_AWAY_MS = 180_000;
const MAX_AWAY_FROM_AI_MS = 300_000;

interface Absence {
  readonly since: number;
  readonly until: number;
  readonly cancel: () => void;
}

/** A match by turns. Every move is judged by the same rules that the client runs. */
export function turnMatch(context: MatchContext): Match {
  const { game, opt, ai, timers, isAi, send, newRejoinKey, findDead, end } = context;
  const rules = TURN[game];
  if (!rules) throw new Error(`${game} is not played by turns`);
  const state = rules.init(opt);
  if (rules.finish) state.defer = true; // counting takes too long for this thread
  const moved = new Set<Seat>();
  const absences = new Map<Seat, Absence>();
  const awayBudget = SEATS.map(() => (ai ? Number.POSITIVE_INFINITY : MAX_TOTAL_AWAY_MS));
  let offeredDraw: Seat | null = null;

  function timeOut(): void {
    // The AI runs out of time only on an overloaded server, and that must not count as the player's win.
    if (isAi(state.turn)) end({ winner: null, why: 'error', void: true });
    else end({ winner: otherSeat(state.turn), why: 'time' });
  }
  const clock = turnClock(timers, rules.time * 1000, timeOut);
  clock.restart(OPENING_MS);
  const isPaused = () => absences.size > 0 || Boolean(state.counting);
  const onClock = () => ({ left: clock.left, paused: isPaused(), at: Math.round(timers.now()) });
  const position = () => ({ st: state, turn: state.turn, ...onClock() });

  const move = (seat: Seat, m: unknown, n: number) => {
    if (n !== state.moves || !rules.play(state, seat, m)) {
      send(seat, { t: 'sync', ...position(), bad: true });
      return;
    }
    moved.add(seat);
    offeredDraw = null;
    clock.restart();
    if (isPaused()) clock.stop();
    for (const to of SEATS) send(to, { t: 'mv', seat, m, n: state.moves, ...position() });
    if (state.over) end(state.over);
    else if (state.counting) findDead(state, finishCount);
  };

  function finishCount(dead: readonly number[]): void {
    rules?.finish?.(state, dead);
    if (state.over) end(state.over);
  }

  const about = byId(game);
  const canDraw = about && isVersus(about) && about.draws && !ai;
  function draw(seat: Seat): void {
    if (!canDraw || offeredDraw === seat) return;
    if (offeredDraw === null) send(otherSeat(seat), { t: 'drawoffer' });
    else end({ winner: null, why: 'agree' });
    offeredDraw = seat;
  }

  /** Ends the match for a player who has not come back. If both lost their lines together and stayed away, it is void. */
  function giveUpOn(seat: Seat, since: number): void {
    const theirs = absences.get(otherSeat(seat));
    const together = theirs && Math.abs(theirs.since - since) < TOGETHER_MS;
    end(together ? { winner: null, why: 'left', void: true } : { winner: otherSeat(seat), why: 'left' });
  }

  /** Tells the opponent of `seat` whether that seat is connected. */
  function sendPresenceOf(seat: Seat): void {
    const absence = absences.get(seat);
    const sec = absence && Math.ceil((absence.until - timers.now()) / 1000);
    send(otherSeat(seat), sec === undefined ? { t: 'oppback', ...onClock() } : { t: 'oppwait', sec, ...onClock() });
  }

  return {
    start: (seat) => ({ kind: 'turn', ai, time: rules.time, rk: newRejoinKey(seat), ...position() }),
    receive(seat, message) {
      if (message.t === 'mv') move(seat, message.m, message.n);
      else if (message.t === 'draw') draw(seat);
      else if (message.t === 'resign') end({ winner: otherSeat(seat), why: 'resign' });
    },
    drop(seat) {
      const since = timers.now();
      const ms = Math.min(ai ? MAX_AWAY_FROM_AI_MS : MAX_AWAY_MS, awayBudget[seat]);
      const cancel = timers.after(ms, () => giveUpOn(seat, since));
      absences.set(seat, { since, until: since + ms, cancel });
      clock.stop();
      sendPresenceOf(seat);
    },
    rejoin(seat) {
      const absence = absences.get(seat);
      if (absence) {
        absence.cancel();
        absences.delete(seat);
        awayBudget[seat] -= timers.now() - absence.since;
      }
      if (!isPaused()) clock.start();
      send(seat, { t: 'resume', rk: newRejoinKey(seat), ...position() });
      // The opponent may have dropped or returned while this player was away.
      sendPresenceOf(otherSeat(seat));
      sendPresenceOf(seat);
      if (offeredDraw === otherSeat(seat)) send(seat, { t: 'drawoffer' });
    },
    moved: (seat) => moved.has(seat),
    final: () => ({ st: state, ...(state.over && { over: state.over }) }),
  };
}
