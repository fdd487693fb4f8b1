import { APP_BUILD } from '../base/app.ts';
import { RT } from '../base/config.ts';
import { emit } from '../base/events.ts';
import { SecureScreen } from '../base/secure-screen.ts';
import { parseJson } from '../base/util.ts';
import { Api } from './api.ts';
import { Conn } from './conn.ts';
import { randomId } from './ids.ts';
import type { ClientMessage, NetMessage, Person, ServerMessage } from './wire.ts';

type Balance = Extract<ServerMessage, { t: 'me' }>;
/** The player named in the `hello` message. `rk` is the key for rejoining a match after a lost connection. */
interface Hello extends Person {
  readonly rk?: string;
  /** Sent if the page has no token. An empty one makes the server ignore the login cookie. */
  readonly tok?: string;
}

const OPEN_TIMEOUT_MS = 7000;
const PING_INTERVAL_MS = 2000;
/** After this many unanswered pings the socket counts as lost: one that has no network can stay open for minutes. */
const MAX_UNANSWERED = 5;

/** Identifies this run of the page to the server. A copy of the tab gets another one. */
export const PAGE = randomId('p');

let socket: WebSocket | null = null;
let opening: Promise<void> | null = null;
let pinging: ReturnType<typeof setInterval> | undefined;
/** Pings sent since the last message from the server. */
let pings = 0;
let handler: ((msg: NetMessage) => void) | null = null;
/** The token sent in `hello`. Balances from this socket belong to that login, not to a later one. */
let helloToken: string | null = null;
let rtt: number | null = null;
let me: Balance | null = null;

/** The page's one socket to the game server. It never reconnects by itself; sends are dropped while it is closed. */
export const Net = {
  /** Smoothed round trip in ms. */
  get rtt(): number | null {
    return rtt;
  },
  get ready(): boolean {
    return socket?.readyState === WebSocket.OPEN;
  },
  /** The last `me` message: this player's balance. */
  get me(): Balance | null {
    return me;
  },

  /**
   * Opens the socket, or waits for the attempt under way. Rejects with "timeout", "connect", "closed" or "replaced".
   */
  async connect(hello: Hello): Promise<void> {
    if (Net.ready) return;
    if (!opening) {
      drop(); // an old socket may still be closing
      socket = new WebSocket(RT.url);
      opening = opened(socket, hello);
    }
    return opening;
  },
  send(msg: ClientMessage): void {
    if (Net.ready) socket?.send(JSON.stringify(msg));
  },
  /** Replaces the message handler. The handler also gets one "closed" message when an open socket is lost. */
  handle(fn: (msg: NetMessage) => void): void {
    handler = fn;
  },
  chat(line: { readonly q: number } | { readonly x: string }): void {
    Net.send({ t: 'chat', ...line });
  },
  close(): void {
    handler = null;
    drop();
    rtt = null;
  },
};

function opened(ws: WebSocket, { nick, cos, rk, tok }: Hello): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = (why: string) => {
      clearTimeout(limit);
      if (ws === socket) drop();
      else shut(ws);
      reject(new Error(why));
    };
    const limit = setTimeout(() => fail('timeout'), OPEN_TIMEOUT_MS);
    ws.onerror = () => fail('connect');
    ws.onclose = () => fail('closed');
    ws.onopen = () => {
      if (ws !== socket) return fail('replaced');
      clearTimeout(limit);
      opening = null;
      ws.onerror = null;
      ws.onclose = lose;
      ws.onmessage = (frame) => receive(frame.data);
      SecureScreen.online(true);
      Conn.ok();
      helloToken = Api.token;
      // JSON leaves out what is undefined.
      const login = { tok: helloToken ?? tok, rk };
      Net.send({ t: 'hello', v: RT.version, build: APP_BUILD, page: PAGE, nick, cos, ...login });
      pings = 0;
      ping();
      pinging = setInterval(ping, PING_INTERVAL_MS);
      resolve();
    };
  });
}

function ping(): void {
  if (pings++ === MAX_UNANSWERED) lose();
  else Net.send({ t: 'ping', c: performance.now() });
}

function lose(): void {
  drop();
  emit('qm:chat', { t: 'closed' });
  handler?.({ t: 'closed' });
}

/** Closes the current socket in any state, and ignores its remaining events. */
function drop(): void {
  SecureScreen.online(false);
  clearInterval(pinging);
  if (socket) shut(socket);
  socket = null;
  opening = null;
}

function shut(ws: WebSocket): void {
  ws.onclose = ws.onerror = ws.onmessage = null;
  ws.close();
}

function receive(frame: string): void {
  pings = 0;
  const msg = parseJson(frame) as ServerMessage | null;
  switch (msg?.t) {
    case 'pong':
      addRttSample(performance.now() - msg.c);
      break;
    case 'chat':
    case 'chatno':
      emit('qm:chat', msg);
      break;
    case 'me':
      me = msg;
      if (msg.points !== undefined && Api.token === helloToken) emit('qm:netpoints', msg.points);
      handler?.(msg);
      break;
    default:
      if (msg) handler?.(msg);
  }
}

function addRttSample(sample: number): void {
  rtt = rtt === null ? sample : rtt * 0.7 + sample * 0.3;
}
