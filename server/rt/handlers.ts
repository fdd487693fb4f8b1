import * as v from 'valibot';
import type { ClientMessage } from '../../src/net/wire.ts';
import { type Fields, read } from '../endpoint.ts';
import type { Player } from './player.ts';

type Type = Exclude<ClientMessage['t'], 'hello'>;
type Content<T extends Type> = Omit<Extract<ClientMessage, { t: T }>, 't'>;
interface Handler<T extends Type = Type> {
  readonly fields: Fields<Content<T>>;
  run(player: Player, message: Content<T>): void;
}
/** What players may say after their greeting, by type. */
export type Handlers = { readonly [T in Type]?: Handler<T> };

export const connection: Handlers = {
  ping: {
    fields: { c: v.number() },
    run: (player, { c }) => player.send({ t: 'pong', c }),
  },
};

/** Does what a message asks for. One of an unknown type, or with a wrong field, is ignored. */
export function listen(handlers: Handlers): (player: Player, message: { readonly t?: unknown }) => void {
  const byType = new Map<unknown, Handler>(Object.entries(handlers));
  return (player, message) => {
    const handler = byType.get(message.t);
    const content = handler && read(handler.fields, message);
    if (content) handler.run(player, content);
  };
}
