// Limits on a single socket, so that no client can hold up the server or fill its memory.

import type { RawData, WebSocket } from 'ws';

const PING_MS = 2500;
/** A third of the shortest move time: a lost connection must be noticed before its player loses on time. */
const DEAD_MS = 10_000;
const MAX_BACKLOG_BYTES = 1_000_000;

/** Terminates a socket that stops answering protocol pings. The client's own pings are throttled in hidden tabs. */
export function dropWhenSilent(ws: WebSocket): void {
  let lastPong = performance.now();
  ws.on('pong', () => {
    lastPong = performance.now();
  });
  const heartbeat = setInterval(() => {
    if (performance.now() - lastPong > DEAD_MS) ws.terminate();
    else ws.ping();
  }, PING_MS);
  ws.on('close', () => clearInterval(heartbeat));
}

/** Terminates a socket whose client does not read: its unsent frames would pile up in memory. */
export function dropIfBacklogged(ws: WebSocket): void {
  if (ws.bufferedAmount > MAX_BACKLOG_BYTES) ws.terminate();
}

/** Returns a check that is true from the first message over the limit in each second. */
export function rateLimit(perSecond: number): () => boolean {
  let second = 0;
  let count = 0;
  return () => {
    const now = Math.floor(performance.now() / 1000);
    if (now !== second) count = 0;
    second = now;
    return ++count > perSecond;
  };
}

/** Returns null unless the frame holds a JSON object. */
export function parseFrame(data: RawData): { readonly t?: unknown } | null {
  try {
    const message: unknown = JSON.parse(String(data));
    return typeof message === 'object' ? message : null;
  } catch {
    return null;
  }
}
