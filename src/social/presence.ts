import { API } from '../base/config.ts';
import { emitter } from '../base/emitter.ts';
import { isNative, isWeb } from '../base/native.ts';
import { Api } from '../net/api.ts';
import { deviceId, randomId } from '../net/ids.ts';
import type { PresencePing } from '../net/routes.ts';
import { contentOf, sourceOf } from './source.ts';

// Reports to the server that this page is visible, and the usage steps of games. Each reply carries the number of
// visible pages.

/** The steps of a game that are counted. */
type GameStep = 'open' | 'start' | 'valid' | 'valid2' | 'play30' | 'end' | 'again';
/** Where a round was left unfinished. */
type LeftAt = 'play' | 'pause' | 'revive' | 'exit' | 'restart';

const BEAT_MS = 30_000;
const FRESH_MS = 10_000;

// Read at import, before the router rewrites the URL.
const sid = randomId('s');
const who = { sid, dev: deviceId(), plat: isNative ? 'app' : 'web' } as const;
const src = isNative ? 'app' : sourceOf();
const cid = isNative ? '' : contentOf();
const wd = isWeb && navigator.webdriver ? 1 : undefined;

const counts = emitter<number>();
let online: number | null = null;
let started = false;
let lastBeat = 0;

export const Presence = {
  /** How many pages are visible now, this one included. Null until the first reply. */
  get online(): number | null {
    return online;
  },
  /** Subscribes to every count that arrives. */
  on: counts.on,
  /** Requests a new count, unless the last request was recent. */
  refresh(): void {
    if (started && Date.now() - lastBeat > FRESH_MS) beat();
  },
  /** Takes a count that came in another reply. */
  set(n: number): void {
    if (n !== online) setCount(n);
  },

  ev(name: GameStep, game?: string): void {
    if (game) sendPing({ ...who, ev: name, game, src, cid, wd });
  },
  /** Reports an unfinished round, even while the page is closing. `inp`: the player gave input in that round. */
  quit(game: string | undefined, stage: LeftAt, sec = 0, inp = false): void {
    if (!game) return;
    beacon({ ...who, ev: 'quit', game, stage, sec: Math.max(0, Math.round(sec)), inp: inp ? 1 : 0, src, wd });
  },

  start(): void {
    if (started) return;
    started = true;
    beat();
    setInterval(beat, BEAT_MS);
    document.addEventListener('visibilitychange', () => (document.hidden ? leave() : beat()));
    addEventListener('pagehide', leave);
  },
};

function beat(): void {
  if (!document.hidden) sendPing({ ...who, src, wd });
}
const leave = (): void => beacon({ sid, bye: true });

function sendPing(ping: PresencePing): void {
  lastBeat = Date.now();
  // The next beat makes up for one that failed, or home does when it is drawn because the server is back.
  Api.post('/presence', ping).then(
    (reply) => setCount(reply?.online),
    () => {
      lastBeat = 0;
    },
  );
}

function setCount(count: unknown): void {
  if (!Number.isInteger(count)) return;
  online = Math.max(1, Number(count));
  counts.emit(online);
}

function beacon(ping: PresencePing): void {
  const url = `${API.base}/presence`;
  const body = JSON.stringify(ping);
  const type = 'text/plain'; // JSON would need a CORS preflight, which a closing page cannot wait for
  try {
    if (navigator.sendBeacon(url, new Blob([body], { type }))) return;
  } catch {}
  fetch(url, { method: 'POST', body, headers: { 'content-type': type }, keepalive: true }).catch(() => {});
}
