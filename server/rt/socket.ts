import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { ServerMessage } from '../../src/net/wire.ts';
import type { Db } from '../base/db.ts';
import { rateLimit } from '../base/rate-limit.ts';
import type { Settings } from '../base/settings.ts';
import { clientAddress, originKind } from '../http/origin.ts';
import { sessionIds } from '../http/sessions.ts';
import type { ThreadPool } from '../jobs/threads.ts';
import { balance } from '../wallet/points.ts';
import { pairing } from './duel/pairing.ts';
import { ranked } from './duel/ranked.ts';
import { refundOpenStakes } from './duel/stakes.ts';
import { dropIfBacklogged, dropWhenSilent, parseFrame } from './frames.ts';
import { roomDirectory } from './hall/directory.ts';
import type { Hall } from './hall/hall.ts';
import { messageRouter } from './hall/handlers.ts';
import type { Player } from './hall/player.ts';
import { rejoinKeys } from './hall/rejoin-keys.ts';
import { matchTime } from './hall/timers.ts';
import { readHello } from './hello.ts';
import { parties } from './party/parties.ts';

const MAX_FRAME_BYTES = 4096;
const MAX_SOCKETS_PER_ACCOUNT = 5;
/** Far more than any client sends. */
const MAX_MESSAGES_PER_SECOND = 150;
/** After a stall, a line delivers all that it held at once: up to 12.5 s of input at 30 messages a second. */
const MAX_BURST = 500;
/** When the server stops, how long a socket gets to close cleanly. */
const CLOSE_TIMEOUT_MS = 1000;

/** Logs what `run` throws: one bad message must not stop the server. */
function guarded(run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(error);
  }
}

/** Serves the WebSocket at /rt: admits players, limits their traffic and passes their messages to the router. */
export function socketServer(server: Server, db: Db, settings: Settings, threads: ThreadPool) {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_FRAME_BYTES });
  const players = new Set<Player>(); // oldest socket first
  const time = matchTime(settings.speed);
  const ownTimers = time.timers(() => {});
  const hall: Hall = {
    db,
    settings,
    threads,
    players,
    sendBalance,
    timers: time.timers,
    rooms: roomDirectory(players, ownTimers),
    rejoinKeys: rejoinKeys(ownTimers),
  };
  const receive = messageRouter(hall.rooms, { ...pairing(hall), ...ranked(hall), ...parties(hall) });
  refundOpenStakes(db, settings.now());

  server.on('upgrade', (req, socket, head) => {
    socket.on('error', () => socket.destroy());
    if (/^\/rt(\?|$)/.test(req.url ?? '') && originKind(req.headers) !== 'foreign') {
      sockets.handleUpgrade(req, socket, head, (ws) => open(ws, req));
    } else {
      socket.end('HTTP/1.1 403 Forbidden\r\nconnection: close\r\n\r\n');
    }
  });

  function open(ws: WebSocket, req: IncomingMessage): void {
    let player: Player | null = null;
    const isOverLimit = rateLimit(MAX_MESSAGES_PER_SECOND * settings.speed, MAX_BURST * settings.speed);
    dropWhenSilent(ws);
    ws.on('error', () => ws.terminate()); // a malformed or oversized frame
    ws.on('ping', () => dropIfBacklogged(ws)); // `ws` queues a pong for each
    ws.on('message', (data) => {
      if (isOverLimit()) return ws.terminate();
      // A client can ignore our close frame and go on sending.
      if (ws.readyState !== ws.OPEN) return;
      const message = parseFrame(data);
      if (!message) return ws.close();
      guarded(() => {
        if (player) receive(player, message);
        else if (message.t === 'hello') player = admit(ws, req, message);
      });
    });
  }

  /** Makes a player of the socket that sent `hello`. Returns null when it is refused. */
  function admit(ws: WebSocket, req: IncomingMessage, message: object): Player | null {
    function send(reply: ServerMessage): void {
      ws.send(JSON.stringify(reply));
      dropIfBacklogged(ws);
    }
    let pings = 0;
    let answered = 0;
    ws.on('pong', (data) => {
      answered = Math.max(answered, Number(data)); // the heartbeat's pings are empty and count as 0
    });
    function receipt(): () => boolean {
      const ping = ++pings;
      ws.ping(String(ping));
      return () => answered >= ping;
    }
    function close(): void {
      ws.close();
      remove(player);
    }
    const hello = readHello(db, req.headers, message, settings.now());
    if (typeof hello === 'string') {
      send({ t: 'err', m: hello });
      ws.close();
      return null;
    }
    const { rk, ...identity } = hello;
    const address = clientAddress(req.socket.remoteAddress ?? '', req.headers, settings.trustProxy);
    const player: Player = { ...identity, address, watching: null, activity: null, send, receipt, close };
    players.add(player);
    ws.on('close', () => remove(player));

    if (player.account) sendBalance(player.account);
    else send({ t: 'me', login: false });
    if (rk && !hall.rejoinKeys.use(rk, player)) send({ t: 'resume-fail' });
    closeOlderOf(player);
    if (player.account) closeSurplus(player.account);
    return player;
  }

  function remove(player: Player): void {
    if (players.delete(player)) guarded(() => player.activity?.drop(player));
  }
  const playersOf = (account: string) => [...players].filter((player) => player.account === account);

  /** A page has one socket. When it opens another, the line of the old one is dead, even if that is not noticed yet. */
  function closeOlderOf(player: Player): void {
    if (!player.page) return;
    const older = [...players].filter((other) => other.page === player.page && other !== player);
    for (const other of older) if (!other.activity?.keepsSocket) other.close();
  }

  /** Prefers the oldest idle socket, so that one tab too many does not cost a match. */
  function closeSurplus(account: string): void {
    const own = playersOf(account);
    if (own.length > MAX_SOCKETS_PER_ACCOUNT) (own.find(({ activity }) => !activity) ?? own[0]).close();
  }

  function sendBalance(account: string): void {
    const own = playersOf(account);
    if (!own.length) return;
    const points = balance(db, account);
    for (const player of own) {
      if (points !== player.points) player.send({ t: 'me', points, login: true });
      player.points = points;
    }
  }

  return {
    /** Called after a request that may have changed the account: closes ended sessions' sockets, sends the balance. */
    syncAccount(account: string): void {
      const valid = new Set<string | null>(sessionIds(db, account));
      for (const player of playersOf(account)) if (!valid.has(player.session)) player.close();
      sendBalance(account);
    },
    /** Voids all running matches and closes the sockets. */
    stop(): void {
      for (const { activity } of players) activity?.abort('server');
      time.stop();
      for (const ws of sockets.clients) {
        ws.close(1001);
        setTimeout(() => ws.terminate(), CLOSE_TIMEOUT_MS).unref();
      }
    },
  };
}
