import type { Seat } from '../../../src/base/terms.ts';
import { patch } from '../../../src/base/util.ts';
import { REALTIME } from '../../../src/catalogue/tables/realtime.ts';
import { TURN } from '../../../src/catalogue/tables/turn.ts';
import { otherSeat } from '../../../src/kits/turn/rules.ts';
import type { MatchEnd, ServerMessage } from '../../../src/net/wire.ts';
import { chat } from '../hall/chat.ts';
import type { Hall } from '../hall/hall.ts';
import { type Activity, closeReplaced, type Player, personOf } from '../hall/player.ts';
import { sendError, TEXT } from '../hall/texts.ts';
import { type Match, type MatchContext, SEATS, type Terms, type Verdict } from './match.ts';
import { realtimeMatch } from './realtime.ts';
import { settle } from './settle.ts';
import { stakeRefusal, takeStakes } from './stakes.ts';
import { turnMatch } from './turns.ts';

/** A cancel this soon after the start crossed the start message: the match is void, not lost. */
const CANCEL_GRACE_MS = 3000;
/** The verdict on a match that began on a dead line. */
const UNSEEN: Verdict = { winner: null, why: 'left', void: true };

export const canDuel = (game: string): boolean => Object.hasOwn(TURN, game) || Object.hasOwn(REALTIME, game);

/**
 * Runs a 1:1 match from start to settlement, with its chat, rejoining and rematch. The moves are the `Match`'s job.
 * `roomKeys`: by seat, the key of the room in which its player waited.
 */
export function duel(
  hall: Hall,
  terms: Terms,
  players: readonly [Player, Player],
  roomKeys: readonly (string | undefined)[] = [],
): void {
  const { db, settings, rejoinKeys } = hall;
  const { game, stake, opt, ai } = terms;
  const accounts = players.map(({ account }) => account);
  const seated: (Player | null)[] = [...players];
  const time = hall.timers(() => activity.abort('error'));
  const began = time.now();
  const ended = new AbortController();
  const stakes = stake ? takeStakes(db, stake, accounts, settings.now()) : null;
  /** Each seat's `end` message, kept for a player who rejoins late. Null while the match runs. */
  let ends: readonly MatchEnd[] | null = null;
  let rematchAskedBy: Seat | null = null;
  /** By seat: whether the start has reached the player. */
  const isStartReceived = SEATS.map(() => (): boolean => false);
  const hasSeen = (seat: Seat) => match.moved(seat) || isStartReceived[seat]();

  const seatOf = (player: Player): Seat => (seated[0] === player ? 0 : 1);
  const send = (seat: Seat, message: ServerMessage) => seated[seat]?.send(message);
  const sendBalances = () => {
    for (const account of accounts) if (account) hall.sendBalance(account);
  };

  function end(given: Verdict): void {
    if (ends) return;
    const verdict = given.void || SEATS.every(hasSeen) ? given : UNSEEN;
    time.stopAll();
    ended.abort();
    const { winner, why } = verdict;
    const seconds = Math.max(1, Math.round((time.now() - began) / 1000));
    // A ranked AI match that is given up before the player's first move does not count.
    const gaveUp = ai && winner !== null && /^(left|resign)$/.test(why) && !match.moved(otherSeat(winner));
    const counted = !verdict.void && !gaveUp;
    const settled = settle(hall, { terms, accounts, stakes, winner, counted, seconds });
    ends = SEATS.map((seat) => {
      const r = verdict.void ? 'void' : winner === null ? 'draw' : winner === seat ? 'win' : 'loss';
      return { t: 'end', r, why, dur: seconds, ...match.final(seat), ...(gaveUp && { counted }), ...settled[seat] };
    });
    for (const seat of SEATS) send(seat, ends[seat]);
    for (const seat of SEATS) if (!seated[seat]) part(seat);
    sendBalances();
    rejoinKeys.forgetLater([...rejoins, ...lateStarts], seated.includes(null));
  }

  /** After the match both stay seated for chat and a rematch. This frees a seat and tells the other player. */
  function part(seat: Seat): void {
    seated[seat] = null;
    send(otherSeat(seat), { t: 'oppgone' });
  }

  function rematch(seat: Seat): void {
    const [a, b] = seated;
    if (!a || !b || ai || rematchAskedBy === seat) return;
    const [forA, forB] = [accounts, accounts.toReversed()].map((pair) => stakeRefusal(db, stake, pair, settings.now()));
    if (forA && forB) {
      sendError(a, forA);
      sendError(b, forB);
    } else if (rematchAskedBy === null) {
      rematchAskedBy = seat;
      send(otherSeat(seat), { t: 'rematch' });
    } else duel(hall, terms, [b, a]);
  }

  const rejoins = SEATS.map((seat) => (player: Player) => {
    if (ends) {
      player.send({ ...ends[seat], late: true });
      player.send({ t: 'oppgone' });
      player.points = undefined; // the stored `end` may hold a stale balance: force a fresh one
      return sendBalances();
    }
    takeSeat(seat, player);
    isStartReceived[seat] = () => true; // the rejoin key came with the start
    match.rejoin?.(seat);
  });
  function takeSeat(seat: Seat, player: Player): void {
    const before = seated[seat];
    if (before) closeReplaced(before);
    seated[seat] = player;
    player.activity = activity;
  }

  const sendStart = (seat: Seat) => {
    const opp = personOf(players[otherSeat(seat)]);
    send(seat, { t: 'start', game, you: seat, opp, stake, opt, ...match.start(seat) });
    isStartReceived[seat] = seated[seat]?.receipt() ?? isStartReceived[seat];
  };
  /** For a host who reclaims the room: the match began after the loss of the socket, but before it was noticed. */
  const lateStarts = SEATS.map((seat) => (player: Player) => {
    if (ends) return sendError(player, TEXT.closed);
    takeSeat(seat, player);
    sendStart(seat);
    match.rejoin?.(seat);
  });

  const activity: Activity = {
    /** When both players lose the network, neither has left first, whichever page opens a new socket sooner. */
    get keepsSocket() {
      return !ends && SEATS.every(hasSeen);
    },
    receive(player, message) {
      const seat = seatOf(player);
      if (message.t === 'chat') chat(player, message, ai ? [] : seated);
      else if (!ends) match.receive(seat, message);
      else if (message.t === 'rematch') rematch(seat);
    },
    leave(player, cancelled) {
      const seat = seatOf(player);
      const early = cancelled && !match.moved(seat) && time.now() - began < CANCEL_GRACE_MS;
      // In a match that cannot be rejoined, an opponent whose socket was lost has gone first.
      const winner = match.rejoin || seated[otherSeat(seat)] ? otherSeat(seat) : seat;
      end(early ? { winner: null, why: 'left', void: true } : { winner, why: 'left' });
      part(seat);
    },
    drop(player) {
      const seat = seatOf(player);
      seated[seat] = null;
      if (ends) part(seat);
      else if (hasSeen(seat) || roomKeys[seat]) match.drop(seat);
      else end(UNSEEN); // without a key the player cannot come back
    },
    abort: (why) => end({ winner: null, why, void: true }),
  };

  const context: MatchContext = {
    ...terms,
    timers: time,
    send,
    end,
    newRejoinKey: (seat) => rejoinKeys.issue(accounts[seat], rejoins[seat]),
    isAi: (seat) => ai !== undefined && accounts[seat] === null,
    findDead(state, take) {
      hall.threads
        .run('findDead', { game, state }, ended.signal)
        .then((dead) => ends ?? take(dead))
        .catch((error) => {
          if (ended.signal.aborted) return;
          console.error(error);
          activity.abort('error');
        });
    },
  };
  const match: Match = TURN[game] ? turnMatch(context) : realtimeMatch(context);
  for (const player of players) patch(player, { activity, watching: null });
  for (const seat of SEATS) {
    const key = roomKeys[seat];
    if (key) rejoinKeys.issue(accounts[seat], lateStarts[seat], key);
    sendStart(seat);
  }
  sendBalances();
}
