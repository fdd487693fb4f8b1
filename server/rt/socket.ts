import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import type { ServerMessage } from '../../src/net/wire.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import { originKind } from '../http/origin.ts';
import type { ThreadPool } from '../jobs/threads.ts';
import { lobby } from './duel/lobby.ts';
import { ranked } from './duel/ranked.ts';
import { refundOpenStakes } from './duel/stakes.ts';
import { dropWhenSilent, parse, rateLimit } from './frames.ts';
import { roomDirectory } from './hall/directory.ts';
import type { Hall } from './hall/hall.ts';
import { messageRouter } from './hall/handlers.ts';
import type { Player } from './hall/player.ts';
import { rejoinKeys } from './hall/rejoin-keys.ts';
import { matchTime } from './hall/timers.ts';
import { readHello } from './hello.ts';
import { parties } from './party/parties.ts';

const LARGEST = 4096;
const SOCKETS_EACH = 5;
/** Messages in a second: far more than any client sends. */
const MOST = 150;
const GOODBYE_MS = 1000;

/** The sockets at /rt: who comes in, who is still there, and whose message goes where. */
export function socketServer(server: Server, db: Db, settings: Settings, threads: ThreadPool) {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST });
  const players = new Set<Player>(); // the longest connected first
  const time = matchTime(settings.speed);
  const hall: Hall = {
    db,
    settings,
    threads,
    players,
    sendBalance,
    timers: time.timers,
    rooms: roomDirectory(players),
    rejoinKeys: rejoinKeys(time.timers(() => {})),
  };
  const receive = messageRouter(hall.rooms, { ...lobby(hall), ...ranked(hall), ...parties(hall) });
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
    /** What fails here is lost, and everybody plays on. */
    const guarded = (run: () => void) => {
      try {
        run();
      } catch (error) {
        console.error(error);
      }
    };
    const isOverLimit = rateLimit(MOST * settings.speed);
    dropWhenSilent(ws);
    ws.on('error', () => ws.terminate()); // a frame that is broken or too large
    ws.on('message', (data) => {
      if (isOverLimit()) return ws.terminate();
      const message = parse(data);
      if (!message) return ws.close();
      guarded(() => {
        if (player) receive(player, message);
        else if (message.t === 'hello') player = enter(ws, req, message);
      });
    });
    ws.on('close', () => {
      if (player) players.delete(player);
      guarded(() => player?.activity?.drop(player));
    });
  }

  function enter(ws: WebSocket, req: IncomingMessage, hello: object): Player | null {
    const send = (message: ServerMessage) => ws.send(JSON.stringify(message));
    const greeted = readHello(db, req.headers, hello, settings.now());
    if (typeof greeted === 'string') {
      send({ t: 'err', m: greeted });
      ws.close();
      return null;
    }
    const { rk, ...who } = greeted;
    const address = req.socket.remoteAddress ?? '';
    const player: Player = { ...who, address, watching: null, activity: null, send, close: () => ws.close() };
    players.add(player);
    if (who.account) {
      const own = [...players].filter(({ account }) => account === who.account);
      // A window too many costs nobody his match.
      if (own.length > SOCKETS_EACH) (own.find(({ activity }) => !activity) ?? own[0]).close();
      sendBalance(who.account);
    } else {
      send({ t: 'me', login: false });
    }
    if (rk && !hall.rejoinKeys.use(rk, player)) send({ t: 'resume-fail' });
    return player;
  }

  /** Tells the account's players their balance if it is news to them. An account that was deleted has none. */
  function sendBalance(account: string): void {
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
    sendBalance,
    /** Nobody wins or loses a match because the server stops. */
    stop(): void {
      for (const { activity } of players) activity?.abort('server');
      time.stop();
      for (const ws of sockets.clients) {
        ws.close(1001);
        setTimeout(() => ws.terminate(), GOODBYE_MS).unref();
      }
    },
  };
}
