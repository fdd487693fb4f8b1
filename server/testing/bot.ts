import { once } from 'node:events';
import { WebSocket } from 'ws';
import { APP_BUILD, PROTOCOL } from '../../src/base/app.ts';
import { aiMove } from '../../src/catalogue/tables/ai.ts';
import { PARTY, type PartyState } from '../../src/catalogue/tables/party.ts';
import type { TurnState } from '../../src/catalogue/tables/turn.ts';
import type { ClientMessage, HockeySnapshot, ServerMessage } from '../../src/net/wire.ts';
import { STARTER } from '../../src/wallet/items/index.ts';
import { worn } from '../wallet/inventory.ts';

// Somebody to play with: speaks to the server as the page does, for tests and for trying things out.
//
//   const url = 'http://localhost:8799';
//   const ann = await friend(url, { nick: '지우' }); // or, with an account: friend(url, await member(url, '지우'))
//   ann.say({ t: 'queue', game: 'tictactoe', stake: 0, opt: {} });
//   console.log(await ann.play());

type Heard<T extends ServerMessage['t']> = Extract<ServerMessage, { t: T }>;
export interface Who {
  readonly nick?: string;
  /** The token of a member's login. */
  readonly tok?: string;
}
/** What somebody fills in to join. */
export const newcomer = (nick: string) => ({
  agree: true,
  nick,
  email: `${nick}@example.com`,
  password: 'secret123',
  dev: 'device-of-tests',
  garden: STARTER.garden,
  cos: worn({}, {}),
});
export async function member(url: string, nick: string): Promise<Who> {
  const res = await fetch(`${url}/api/signup`, { method: 'POST', body: JSON.stringify(newcomer(nick)) });
  const { token, m } = (await res.json()) as { token?: string; m?: string };
  if (!token) throw new Error(m);
  return { tok: token };
}

/** The match as the friend last heard of it. */
interface Match {
  game: string;
  you: number;
  rk?: string;
  /** Null while nothing is to be done about it. */
  st: (TurnState | PartyState) | null;
  n: number;
}

export async function friend(url: string, who: Who = {}, match: Match = { game: '', you: 0, st: null, n: 0 }) {
  const ws = new WebSocket(`${url.replace('http', 'ws')}/rt`);
  const arrived: ServerMessage[] = [];
  let wake = () => {};
  ws.on('message', (data) => {
    arrived.push(JSON.parse(String(data)));
    wake();
  });
  ws.on('close', () => wake());
  await once(ws, 'open');

  /** The next message, whatever it is; null when the socket is closed. */
  async function next(): Promise<ServerMessage | null> {
    while (!arrived.length && ws.readyState === ws.OPEN) await new Promise<void>((done) => (wake = done));
    const message = arrived.shift() ?? null;
    if (message) Object.assign(match, newsOf(message));
    return message;
  }
  /** The next message of one of these types; what comes before it is passed over. */
  async function hear<T extends ServerMessage['t']>(...types: T[]): Promise<Heard<T>> {
    for (let message = await next(); message; message = await next()) {
      if (types.some((t) => t === message?.t)) return message as Heard<T>;
    }
    throw new Error(`The socket was closed before ${types.join(' or ')} came`);
  }
  function say(...messages: ClientMessage[]): void {
    for (const message of messages) ws.send(JSON.stringify(message));
  }

  /** Plays to the end of the match, which it answers; or only so many moves. */
  async function play(moves = Number.POSITIVE_INFINITY): Promise<Heard<'end' | 'pend'> | null> {
    for (let left = moves; ; ) {
      const { st, you } = match;
      if (st && !st.over && st.turn === you) {
        if (left-- <= 0) return null;
        say(answerTo(match));
        match.st = null;
      }
      const message = await next();
      if (!message) throw new Error('The socket was closed in the middle of the match');
      if (message.t === 'end' || message.t === 'pend') return message;
      if (message.t === 's' && 'p' in message) say(steer(message));
    }
  }

  say({ t: 'hello', v: PROTOCOL, build: APP_BUILD, nick: who.nick ?? '친구', cos: {}, tok: who.tok, rk: match.rk });
  const reply = await hear('me', 'err');
  if (reply?.t === 'err') throw new Error(reply.m);
  return {
    say,
    next,
    hear,
    play,
    /** Loses the connection without a word. */
    async drop(): Promise<void> {
      ws.terminate();
      await once(ws, 'close');
    },
    /** On another socket, with the key of the match. */
    back: () => friend(url, who, match),
  };
}
export type Friend = Awaited<ReturnType<typeof friend>>;

function newsOf(message: ServerMessage): Partial<Match> {
  const news: Partial<Match> = {};
  if (message.t === 'start' || message.t === 'pstart') Object.assign(news, { game: message.game, you: message.you });
  if ('rk' in message) news.rk = String(message.rk);
  if ('st' in message) news.st = message.st as Match['st'];
  if ('n' in message && typeof message.n === 'number') news.n = message.n;
  else if (news.st && 'moves' in news.st) news.n = news.st.moves;
  return news;
}

function answerTo({ game, st, n }: Match): ClientMessage {
  const party = PARTY[game];
  if (party) return { ...party.ai(st as PartyState), t: 'pact', n };
  return { t: 'mv', m: aiMove(game, st as TurnState, 'easy'), n };
}

/** Goes up and down at every puck that comes over, and never keeps the goal: five are soon scored. */
function steer({ p: [x, y] }: HockeySnapshot): ClientMessage {
  const [toX, toY] = y < 500 ? [80 + 9 * Math.random(), 900] : [x, y + (Math.random() < 0.5 ? 90 : -20)];
  return { t: 'in', x: toX / 600, y: toY / 1000 };
}
