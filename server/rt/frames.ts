// Limits on a single socket, so that no client can hold up the server or fill its memory.

import type { RawData, WebSocket } from 'ws';

const PING_MS = 2500;
/** A third of the shortest move time: a lost connection must be noticed before its player loses on time. */
const DEAD_MS = 10_000;
const MAX_BACKLOG_BYTES = 1_000_000;

/** Terminates a socket that stops answering protocol pings. The client's own pings are throttled in hidden tabs. */
export function dropWhenSilent(ws: WebSocket): void {
  let unanswered = 0;
  ws.on('pong', () => {
    unanswered = 0;
  });
  // Silence counts from the first unanswered ping: the line may have worked for a whole interval after the last pong.
  const heartbeat = setInterval(() => {
    if (unanswered++ * PING_MS >= DEAD_MS) ws.terminate();
    else ws.ping();
  }, PING_MS);
  ws.on('close', () => clearInterval(heartbeat));
}

/** Terminates a socket whose client does not read: its unsent frames would pile up in memory. */
export function dropIfBacklogged(ws: WebSocket): void {
  if (ws.bufferedAmount > MAX_BACKLOG_BYTES) ws.terminate();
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
