import type { IncomingHttpHeaders, Server } from 'node:http';
import { type RawData, type WebSocket, WebSocketServer } from 'ws';
import type { ServerMessage } from '../../src/net/wire.ts';
import type { Db } from '../db.ts';
import { pageOf } from '../origin.ts';
import type { Settings } from '../settings.ts';
import { greet } from './greeting.ts';
import { connection, listen } from './handlers.ts';
import type { Player } from './player.ts';

const LARGEST = 16_384;
const SOCKETS_EACH = 5;
const PING_MS = 5000;
const DEAD_MS = 15_000;

/** The sockets at /rt: who comes in, who is still there, and whose message goes where. */
export function realtime(server: Server, db: Db, settings: Settings) {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST });
  const players = new Set<Player>(); // the longest connected first
  const hear = listen(connection);

  server.on('upgrade', (req, socket, head) => {
    socket.on('error', () => socket.destroy());
    if (/^\/rt(\?|$)/.test(req.url ?? '') && pageOf(req.headers) !== 'stranger') {
      sockets.handleUpgrade(req, socket, head, (ws) => open(ws, req.headers));
    } else {
      socket.end('HTTP/1.1 403 Forbidden\r\nconnection: close\r\n\r\n');
    }
  });

  function open(ws: WebSocket, headers: IncomingHttpHeaders): void {
    let player: Player | null = null;
    dropWhenSilent(ws);
    ws.on('error', () => ws.terminate()); // a frame that is broken or too large
    ws.on('message', (data) => {
      const message = parse(data);
      try {
        if (!message) ws.close();
        else if (player) hear(player, message);
        else if (message.t === 'hello') player = enter(ws, headers, message);
      } catch (error) {
        console.error(error); // and everybody else plays on
      }
    });
  }

  function enter(ws: WebSocket, headers: IncomingHttpHeaders, hello: object): Player | null {
    const send = (message: ServerMessage) => ws.send(JSON.stringify(message));
    const greeted = greet(db, headers, hello, settings.now());
    if (typeof greeted === 'string') {
      send({ t: 'err', m: greeted });
      ws.close();
      return null;
    }
    const { rk, ...who } = greeted;
    const player: Player = { ...who, send, close: () => ws.close() };
    players.add(player);
    ws.on('close', () => players.delete(player));
    if (who.account) {
      const own = [...players].filter(({ account }) => account === who.account);
      if (own.length > SOCKETS_EACH) own[0].close();
      tellBalance(who.account);
    } else {
      send({ t: 'me', login: false });
    }
    if (rk) send({ t: 'resume-fail' });
    return player;
  }

  /** Tells the account's players their balance if it is news to them. An account that was deleted has none. */
  function tellBalance(account: string): void {
    const own = [...players].filter((player) => player.account === account);
    if (!own.length) return;
    const points = db.one<{ points: number }>('select points from accounts where id = ?', account)?.points;
    for (const player of own) {
      if (points === undefined) player.close();
      else if (points !== player.points) player.send({ t: 'me', points, login: true });
      player.points = points;
    }
  }

  return {
    tellBalance,
    stop(): void {
      for (const ws of sockets.clients) ws.terminate();
    },
  };
}

/** Hidden pages send their own pings late, so the protocol's tell who is gone. */
function dropWhenSilent(ws: WebSocket): void {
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

/** A JSON object, or null. */
function parse(data: RawData): { readonly t?: unknown } | null {
  try {
    const message: unknown = JSON.parse(String(data));
    return typeof message === 'object' ? message : null;
  } catch {
    return null;
  }
}
