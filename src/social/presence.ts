import { API } from '../base/config.ts';
import { emitter } from '../base/emitter.ts';
import { isNative, isWeb } from '../base/native.ts';
import { Api, deviceId, randomId } from '../net/api.ts';
import type { PresencePing } from '../net/routes.ts';
import { contentOf, sourceOf } from './source.ts';

export { contentOf, sourceOf } from './source.ts';

// Tells the server that this page is on screen, and how far a game got. The answer is how many pages are.

/** The steps of a game that are counted. */
type GameStep = 'open' | 'start' | 'valid' | 'valid2' | 'play30' | 'end' | 'again';
/** Where a round was left unfinished. */
type LeftAt = 'play' | 'pause' | 'revive' | 'exit' | 'restart';

const BEAT = 30_000;
const FRESH = 10_000;

// All of this is read before anything on the page edits the address.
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
  /** How many pages are on screen now, this one included; null until the server has told. */
  get online(): number | null {
    return online;
  },
  /** Called with every count that arrives. */
  on: counts.on,
  /** Asks for a fresh count, unless the last one is new. */
  refresh(): void {
    if (started && Date.now() - lastBeat > FRESH) beat();
  },
  /** A count that came another way. */
  set(n: number): void {
    if (n !== online) take(n);
  },

  ev(name: GameStep, game?: string): void {
    if (game) ask({ ...who, ev: name, game, src, cid, wd });
  },
  /** Goes out even while the page is closing. `inp`: the player did something in that round. */
  quit(game: string | undefined, stage: LeftAt, sec = 0, inp = false): void {
    if (!game) return;
    beacon({ ...who, ev: 'quit', game, stage, sec: Math.max(0, Math.round(sec)), inp: inp ? 1 : 0, src, wd });
  },

  start(): void {
    if (started) return;
    started = true;
    beat();
    setInterval(beat, BEAT);
    document.addEventListener('visibilitychange', () => (document.hidden ? leave() : beat()));
    addEventListener('pagehide', leave);
  },
};

function beat(): void {
  if (!document.hidden) ask({ ...who, src, wd });
}
const leave = (): void => beacon({ sid, bye: true });

function ask(ping: PresencePing): void {
  lastBeat = Date.now();
  // The next beat makes up for one that failed.
  Api.post('/presence', ping, { timeout: 6000 }).then(
    (reply) => take(reply?.online),
    () => {},
  );
}

function take(count: unknown): void {
  if (!Number.isInteger(count)) return;
  online = Math.max(1, Number(count));
  counts.emit(online);
}

function beacon(ping: PresencePing): void {
  const url = `${API.base}/presence`;
  const body = JSON.stringify(ping);
  const type = 'text/plain'; // any other would have to be asked for first, by a page that is going away
  try {
    if (navigator.sendBeacon(url, new Blob([body], { type }))) return;
  } catch {}
  fetch(url, { method: 'POST', body, headers: { 'content-type': type }, keepalive: true }).catch(() => {});
}
