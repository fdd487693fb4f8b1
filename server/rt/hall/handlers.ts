import * as v from 'valibot';
import { CHAT_QUICK } from '../../../src/account/word-filter.ts';
import type { Stake } from '../../../src/net/wire.ts';
import { type Fields, read } from '../../http/endpoint.ts';
import { count, text } from '../../http/fields.ts';
import { type Player, quit, type Said } from './player.ts';
import type { Rooms } from './rooms.ts';
import { refuse } from './texts.ts';

type Type = Said['t'];
type Content<T extends Type> = Omit<Extract<Said, { t: T }>, 't'>;

const nothing = {};
const yes = v.boolean();
const side = v.picklist([0, 1]);
const pw = v.nullable(text);
const stake = v.picklist([0, 10, 50, 100, 300] satisfies Stake[]);
const opt = v.pipe(v.record(text, v.union([text, v.number()])), v.maxEntries(10));
/** Whatever is wrong with a move, its sender has to be answered: the board waits for it. */
const moveNumber = v.fallback(v.number(), -1);

/** What players may say after their greeting. */
const FIELDS: { readonly [T in Type]: Fields<Content<T>> } = {
  ping: { c: v.number() },
  chat: {
    q: v.optional(v.pipe(count, v.maxValue(CHAT_QUICK.length - 1))),
    x: v.optional(v.pipe(text, v.trim(), v.minLength(1), v.maxLength(40))),
  },

  lobby: { game: text },
  queue: { game: text, stake, opt },
  room: { game: text, pw, stake, opt },
  join: { id: text, pw },
  reclaim: { id: text, key: text },
  ai: { game: text, lv: v.picklist(['easy', 'normal', 'hard']), opt },
  away: { on: yes },
  cancel: nothing,

  in: { x: v.number(), y: v.number() },
  mv: { m: v.fallback(v.unknown(), null), n: moveNumber },
  resign: nothing,
  draw: nothing,
  leave: nothing,
  rematch: nothing,

  pmake: { game: text, max: count, pw },
  pjoin: { code: text, pw },
  pquick: { game: text },
  popt: { team: yes, fill: yes },
  pteam: { side },
  psides: { sides: v.array(side) },
  pshuffle: nothing,
  ppick: { v: text },
  pstart: nothing,
  pleave: nothing,
  // The game's own rules judge the rest of these.
  pact: { n: moveNumber },
  pin: nothing,
};

type Door = 'queue' | 'room' | 'join' | 'reclaim' | 'ai' | 'pmake' | 'pjoin' | 'pquick';
/** What leads into a wait, a match or a room. Each answers why the player can't come in, or null. */
export type Doors = { readonly [T in Door]: (player: Player, message: Extract<Said, { t: T }>) => string | null };

/** Does what a message asks for. One of an unknown type, or with a wrong field, is ignored. */
export function listen(rooms: Rooms, doors: Doors): (player: Player, message: { readonly t?: unknown }) => void {
  const fields = new Map<unknown, Fields<object>>(Object.entries(FIELDS));
  const ways = new Map<string, (player: Player, message: never) => string | null>(Object.entries(doors));

  function hear(player: Player, message: Said): void {
    if (message.t === 'ping') player.send({ t: 'pong', c: message.c });
    else if (message.t === 'lobby') rooms.watch(player, message.game);
    else if (message.t === 'cancel') quit(player, true);
    else if (message.t === 'leave' || message.t === 'pleave') quit(player);
    else {
      const way = ways.get(message.t);
      const refusal = way?.(player, message as never);
      if (refusal) refuse(player, refusal);
      if (!way) player.place?.hear(player, message);
    }
  }
  return (player, message) => {
    const known = fields.get(message.t);
    const content = known && read(known, message);
    if (content) hear(player, { ...message, ...content } as Said);
  };
}
