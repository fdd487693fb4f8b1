// Validates the messages of a socket and routes each to an entry handler or to the player's activity.

import * as v from 'valibot';
import { CHAT_QUICK } from '../../../src/account/word-filter.ts';
import type { Stake } from '../../../src/net/wire.ts';
import { type Fields, parseFields } from '../../http/endpoint.ts';
import { count, text } from '../../http/fields.ts';
import type { RoomDirectory } from './directory.ts';
import { type Player, type PlayerMessage, quit } from './player.ts';
import { sendError } from './texts.ts';

type Type = PlayerMessage['t'];
type Content<T extends Type> = Omit<Extract<PlayerMessage, { t: T }>, 't'>;

const noFields = {};
const flag = v.boolean();
const side = v.picklist([0, 1]);
const pw = v.nullable(text);
const stake = v.picklist([0, 10, 50, 100, 300] satisfies Stake[]);
const opt = v.pipe(v.record(text, v.union([text, v.number()])), v.maxEntries(10));
/** A malformed move must still reach the match: the client's board stays locked until it gets a reply. */
const moveNumber = v.fallback(v.number(), -1);

/** The schema of every client message after `hello`. */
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
  away: { on: flag },
  cancel: noFields,

  in: { x: v.number(), y: v.number() },
  mv: { m: v.fallback(v.unknown(), null), n: moveNumber },
  resign: noFields,
  draw: noFields,
  leave: noFields,
  rematch: noFields,

  pmake: { game: text, max: count, pw },
  pjoin: { code: text, pw, key: v.optional(text) },
  pquick: { game: text, max: v.optional(count) },
  popt: { team: flag, fill: flag },
  pteam: { side },
  psides: { sides: v.array(side) },
  pshuffle: noFields,
  ppick: { v: text },
  pstart: noFields,
  pleave: noFields,
  // The game's rules check the other fields of these two.
  pact: { n: moveNumber },
  pin: noFields,
};

type EntryType = 'queue' | 'room' | 'join' | 'reclaim' | 'ai' | 'pmake' | 'pjoin' | 'pquick';
/** The handlers of messages that enter a queue, room or match. Each returns the text of a refusal, or null. */
export type EntryHandlers = {
  readonly [T in EntryType]: (player: Player, message: Extract<PlayerMessage, { t: T }>) => string | null;
};

/** Returns the function that validates and routes a player's message. Unknown and invalid messages are ignored. */
export function messageRouter(
  rooms: RoomDirectory,
  entries: EntryHandlers,
): (player: Player, message: { readonly t?: unknown }) => void {
  const fieldsByType = new Map<unknown, Fields<object>>(Object.entries(FIELDS));
  const entryByType = new Map<string, (player: Player, message: never) => string | null>(Object.entries(entries));

  function receive(player: Player, message: PlayerMessage): void {
    if (message.t === 'ping') player.send({ t: 'pong', c: message.c });
    else if (message.t === 'lobby') rooms.watch(player, message.game);
    else if (message.t === 'cancel') quit(player, true);
    else if (message.t === 'leave' || message.t === 'pleave') quit(player);
    else {
      const entry = entryByType.get(message.t);
      const refusal = entry?.(player, message as never);
      if (refusal) sendError(player, refusal);
      if (!entry) player.activity?.receive(player, message);
    }
  }
  return (player, message) => {
    const known = fieldsByType.get(message.t);
    const content = known && parseFields(known, message);
    if (content) receive(player, { ...message, ...content } as PlayerMessage);
  };
}
