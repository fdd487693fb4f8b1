import type { RawData, WebSocket } from 'ws';

const PING_MS = 2500;
/** A third of the shortest time for a move: whoever drops has to lose his connection before he loses on time. */
const DEAD_MS = 10_000;

/** Hidden pages send their own pings late, so the protocol's tell who is gone. */
export function dropWhenSilent(ws: WebSocket): void {
  let heard = performance.now();
  ws.on('pong', () => {
    heard = performance.now();
  });
  const pulse = setInterval(() => {
    if (performance.now() - heard > DEAD_MS) ws.terminate();
    else ws.ping();
  }, PING_MS);
  ws.on('close', () => clearInterval(pulse));
}

/** Says when more has come within a second than may. */
export function rateLimit(most: number): () => boolean {
  let second = 0;
  let n = 0;
  return () => {
    const now = Math.floor(performance.now() / 1000);
    if (now !== second) n = 0;
    second = now;
    return ++n > most;
  };
}

/** A JSON object, or null. */
export function parse(data: RawData): { readonly t?: unknown } | null {
  try {
    const message: unknown = JSON.parse(String(data));
    return typeof message === 'object' ? message : null;
  } catch {
    return null;
  }
}
