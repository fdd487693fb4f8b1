import { once } from 'node:events';
import { WebSocket } from 'ws';
import { APP_BUILD, PROTOCOL } from '../../src/base/app.ts';
import { patch } from '../../src/base/util.ts';
import { aiMove } from '../../src/catalogue/tables/ai.ts';
import { PARTY } from '../../src/catalogue/tables/party.ts';
import type { PartyState } from '../../src/kits/party/rules.ts';
import type { TurnState } from '../../src/kits/turn/rules.ts';
import type { ClientMessage, HockeySnapshot, ServerMessage } from '../../src/net/wire.ts';
import { STARTER } from '../../src/wallet/items/index.ts';
import { worn } from '../wallet/inventory.ts';

// A scripted player that talks to the server as the page does, for tests and for trying things by hand.
//
//   const url = 'http://localhost:8799';
//   const bot = await connectBot(url, { nick: '지우' }); // as a member: connectBot(url, await signUp(url, '지우'))
//   bot.send({ t: 'queue', game: 'tictactoe', stake: 0, opt: {} });
//   console.log(await bot.play());

type Received<T extends ServerMessage['t']> = Extract<ServerMessage, { t: T }>;
export interface Identity {
  readonly nick?: string;
  /** A member's session token. */
  readonly tok?: string;
  /** The page that the bot stands for. Its next socket replaces the last. */
  readonly page?: string;
}
/** A valid body for POST /signup. */
export const signupForm = (nick: string) => ({
  agree: true,
  nick,
  email: `${nick}@example.com`,
  password: 'secret123',
  dev: 'device-of-tests',
  garden: STARTER.garden,
  cos: worn({}, {}),
});
export async function signUp(url: string, nick: string): Promise<Identity> {
  const res = await fetch(`${url}/api/signup`, { method: 'POST', body: JSON.stringify(signupForm(nick)) });
  const { token, m } = (await res.json()) as { token?: string; m?: string };
  if (!token) throw new Error(m);
  return { tok: token };
}

/** The match as the bot last saw it. */
interface MatchView {
  game: string;
  you: number;
  rk?: string;
  /** Null before the start, and from the bot's move until the server's reply. */
  st: (TurnState | PartyState) | null;
  n: number;
}

export async function connectBot(
  url: string,
  who: Identity = {},
  match: MatchView = { game: '', you: 0, st: null, n: 0 },
) {
  const ws = new WebSocket(`${url.replace('http', 'ws')}/rt`);
  const arrived: ServerMessage[] = [];
  let wake = () => {};
  ws.on('message', (data) => {
    arrived.push(JSON.parse(String(data)));
    wake();
  });
  ws.on('close', () => wake());
  await once(ws, 'open');

  /** Resolves to the next message, or to null once the socket is closed. */
  async function next(): Promise<ServerMessage | null> {
    while (!arrived.length && ws.readyState === ws.OPEN) await new Promise<void>((done) => (wake = done));
    const message = arrived.shift() ?? null;
    if (message) patch(match, changesIn(message));
    return message;
  }
  /** Resolves to the next message of one of these types and skips all others. */
  async function waitFor<T extends ServerMessage['t']>(...types: T[]): Promise<Received<T>> {
    for (let message = await next(); message; message = await next()) {
      if (types.some((t) => t === message?.t)) return message as Received<T>;
    }
    throw new Error(`The socket was closed before ${types.join(' or ')} came`);
  }
  function send(...messages: ClientMessage[]): void {
    for (const message of messages) ws.send(JSON.stringify(message));
  }

  /** Plays until the match ends and returns the end message; returns null if it stops after `moves` moves. */
  async function play(moves = Number.POSITIVE_INFINITY): Promise<Received<'end' | 'pend'> | null> {
    for (let left = moves; ; ) {
      const { st, you } = match;
      if (st && !st.over && st.turn === you) {
        if (left-- <= 0) return null;
        send(nextMove(match));
        match.st = null;
      }
      const message = await next();
      if (!message) throw new Error('The socket was closed in the middle of the match');
      if (message.t === 'end' || message.t === 'pend') return message;
      if (message.t === 's' && 'p' in message) send(steer(message));
    }
  }

  const { nick = '친구', tok, page } = who;
  send({ t: 'hello', v: PROTOCOL, build: APP_BUILD, nick, cos: {}, tok, page, rk: match.rk });
  const reply = await waitFor('me', 'err');
  if (reply?.t === 'err') throw new Error(reply.m);
  return {
    send,
    next,
    waitFor,
    play,
    /** Resolves once the server has read all that this bot has sent, its answers to the server's pings included. */
    async settle(): Promise<void> {
      ws.ping();
      await once(ws, 'pong');
    },
    /** Drops the connection without a close frame. */
    async drop(): Promise<void> {
      ws.terminate();
      await once(ws, 'close');
    },
    /** Stops reading from the socket, as a stalled or hostile client does. */
    stopReading: () => ws.pause(),
    /** Opens another socket with the match's rejoin key. */
    rejoin: (as = who) => connectBot(url, as, match),
  };
}
export type Bot = Awaited<ReturnType<typeof connectBot>>;

function changesIn(message: ServerMessage): Partial<MatchView> {
  const changes: Partial<MatchView> = {};
  if (message.t === 'start' || message.t === 'pstart') patch(changes, { game: message.game, you: message.you });
  if ('rk' in message) changes.rk = String(message.rk);
  if ('st' in message) changes.st = message.st as MatchView['st'];
  if ('n' in message && typeof message.n === 'number') changes.n = message.n;
  else if (changes.st && 'moves' in changes.st) changes.n = changes.st.moves;
  return changes;
}

function nextMove({ game, st, n }: MatchView): ClientMessage {
  const party = PARTY[game];
  if (party) return { ...party.ai(st as PartyState), t: 'pact', n };
  return { t: 'mv', m: aiMove(game, st as TurnState, 'easy'), n };
}

/** Hits at every puck in its own half and never guards the goal, so that a match ends quickly. */
function steer({ p: [x, y] }: HockeySnapshot): ClientMessage {
  const [toX, toY] = y < 500 ? [80 + 9 * Math.random(), 900] : [x, y + (Math.random() < 0.5 ? 90 : -20)];
  return { t: 'in', x: toX / 600, y: toY / 1000 };
}
