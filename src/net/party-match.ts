/*
 * Turns the server's party messages into state that a game can read at any time, and the game's
 * calls into messages. Board actions update the position and queue an event, while real-time
 * snapshots go into a buffer that is sampled slightly in the past. A return to the match reloads
 * the position and restarts the buffer. Whoever owns the match must pass it each server message
 * through `onMessage`.
 */
import { type Arrived, LOST, type PartyMatch, type PartyMatchEvent, type Writable } from './match.ts';
import { Net } from './net.ts';
import { sendTimes } from './send-times.ts';
import { addSnapshot, sampleAt } from './snaps.ts';
import type { Clock, NetMessage, PartySnapshot, PartyStart } from './wire.ts';

const MAX_SNAPSHOTS = 20;
/** How far the picture runs behind the server. */
const DELAY_MS = 90;
/** A hidden page takes no effect events, and must not play minutes of them when it is shown again. */
const MAX_EFFECTS = 200;

/** The client's side of a party round: actions for the board games, input and snapshots for the real-time ones. */
export function createPartyMatch(start: PartyStart): PartyMatch {
  const snaps: Arrived<PartySnapshot>[] = [];
  const events: PartyMatchEvent<unknown, object>[] = [];
  const sentAt = sendTimes();
  // In ms on the `performance.now()` scale, while `left` is read in seconds: with a deadline of
  // 17000, at 5000 it gives 12. Past the deadline it stays 0.
  let deadline = 0;

  function clock({ left, at }: Clock): void {
    // A message without a numeric `left` keeps the running deadline.
    if (typeof left === 'number') deadline = sentAt(at) + left;
  }

  const match: Writable<PartyMatch> = {
    kind: 'party',
    game: start.game,
    code: start.code,
    you: start.you,
    players: start.players,
    time: start.time,
    rk: start.rk,
    id: start.rk,
    st: start.st,
    n: start.n,
    snaps,
    rtEv: [],
    result: null,
    lost: false,

    get left() {
      return Math.max(0, deadline - performance.now()) / 1000;
    },
    get rtt() {
      return Net.rtt;
    },
    input: (fields) => Net.send({ ...fields, t: 'pin' }),
    // `t` and `n` follow the spread, so a game's field of the same name cannot replace them.
    act: (action) => Net.send({ ...action, t: 'pact', n: match.n }),
    sample: (delay = DELAY_MS) => sampleAt(snaps, delay),
    take: () => events.splice(0),
    leave: () => Net.send({ t: 'pleave' }),

    onMessage(msg) {
      switch (msg.t) {
        case 'ps':
          addSnapshot(snaps, msg, MAX_SNAPSHOTS);
          // Keeps the newest: 190 waiting and 30 new ones drop the oldest 20.
          match.rtEv = [...match.rtEv, ...(msg.ev ?? [])].slice(-MAX_EFFECTS);
          break;
        case 'pev':
          match.st = msg.st;
          match.n = msg.n;
          clock(msg);
          events.push({ ...msg, type: 'ev' });
          break;
        case 'presume':
          match.lost = false;
          match.rk = msg.rk ?? match.rk;
          // Emptied in place, because `match.snaps` and `sample` hold this same array.
          snaps.length = 0;
          load(msg);
          break;
        case 'psync':
          load(msg);
          break;
        case 'pplayers':
          match.players = msg.players;
          break;
        case 'pend':
          match.st = msg.st;
          match.players = msg.players;
          match.result = msg;
          match.lost = false;
          break;
        case 'resume-fail':
          match.result = LOST;
          match.lost = false;
          break;
        case 'closed':
          // A socket that closes after the result is no loss.
          match.lost = !match.result;
      }
    },
  };

  function load(msg: Extract<NetMessage, { t: 'psync' | 'presume' }>): void {
    match.st = msg.st;
    match.n = msg.n;
    match.players = msg.players;
    clock(msg);
    events.push({ type: 'load', st: msg.st });
  }

  // Starts the first turn's clock; until then `left` would read 0.
  clock(start);
  return match;
}
