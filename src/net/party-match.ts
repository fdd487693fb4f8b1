import { type Arrived, type Held, LOST, type PartyMatch, type PartyNews } from './match.ts';
import { Net } from './net.ts';
import { keep, sampled } from './snaps.ts';
import type { NetMessage, PartySnapshot, PartyStart } from './wire.ts';

const KEPT = 20;
const BEHIND = 90;
/** A page in the background takes none, and must not play minutes of them at once when it is back. */
const EFFECTS_KEPT = 200;

export function createPartyMatch(start: PartyStart): PartyMatch {
  const snaps: Arrived<PartySnapshot>[] = [];
  let events: PartyNews<unknown, object>[] = [];
  let deadline = performance.now() + start.left;

  const match: Held<PartyMatch> = {
    kind: 'party',
    game: start.game,
    code: start.code,
    you: start.you,
    players: start.players,
    time: start.time,
    rk: start.rk,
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
    act: (action) => Net.send({ ...action, t: 'pact', n: match.n }),
    sample: (delay = BEHIND) => sampled(snaps, delay),
    take() {
      const taken = events;
      events = [];
      return taken;
    },
    leave: () => Net.send({ t: 'pleave' }),

    onMessage(msg) {
      switch (msg.t) {
        case 'ps':
          keep(snaps, msg, KEPT);
          match.rtEv = [...match.rtEv, ...(msg.ev ?? [])].slice(-EFFECTS_KEPT);
          break;
        case 'pev':
          match.st = msg.st;
          match.n = msg.n;
          deadline = performance.now() + msg.left;
          events.push({ ...msg, type: 'ev' });
          break;
        case 'presume':
          match.lost = false;
          match.rk = msg.rk ?? match.rk;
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
          match.lost = !match.result;
      }
    },
  };

  function load(msg: Extract<NetMessage, { t: 'psync' | 'presume' }>): void {
    match.st = msg.st;
    match.n = msg.n;
    match.players = msg.players;
    deadline = performance.now() + msg.left;
    events.push({ type: 'load', st: msg.st });
  }
  return match;
}
