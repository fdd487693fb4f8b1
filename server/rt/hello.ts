import type { IncomingHttpHeaders } from 'node:http';
import * as v from 'valibot';
import { validate } from '../../src/account/validate.ts';
import { PROTOCOL } from '../../src/base/app.ts';
import { GUEST_NICK } from '../../src/base/tr.ts';
import type { ClientMessage, Person } from '../../src/net/wire.ts';
import type { Db } from '../base/db.ts';
import { type Fields, parseFields } from '../http/endpoint.ts';
import { cosmetics, text } from '../http/fields.ts';
import { sessionOf } from '../http/sessions.ts';
import { ownedBy, worn } from '../wallet/inventory.ts';
import { TEXT } from './hall/texts.ts';

const HELLO: Fields<Omit<Extract<ClientMessage, { t: 'hello' }>, 't'>> = {
  v: v.literal(PROTOCOL),
  build: v.number(),
  nick: text,
  cos: v.partial(cosmetics),
  tok: v.optional(text),
  rk: v.optional(text),
  page: v.optional(text),
};

/** Who opened a socket. `rk` is the key of a match to rejoin. */
interface Hello extends Person {
  readonly account: string | null;
  readonly session: string | null;
  readonly rk?: string;
  readonly page?: string;
}

/** Reads a socket's first message. Returns the sender's identity, or the text of a refusal. */
export function readHello(db: Db, headers: IncomingHttpHeaders, message: unknown, now: number): Hello | string {
  const hello = parseFields(HELLO, message);
  if (!hello) return TEXT.version;
  const { tok, rk, page } = hello;
  const { account = null, id: session = null } = sessionOf(db, headers, now, tok) ?? {};
  if (tok && !account) return TEXT.login;

  const { avatar, frame, name } = worn(hello.cos, account ? ownedBy(db, account) : {});
  const cos = { avatar, frame, name };
  return { account, session, nick: nickOf(db, account, hello.nick) ?? '익명', cos, rk, page };
}

/** A member's nickname is the stored one. A guest's is the one sent, if it is the usual one or a valid one. */
function nickOf(db: Db, account: string | null, sent: string): string | undefined {
  if (account) return db.one<{ nick: string }>('select nick from accounts where id = ?', account)?.nick;
  return sent === GUEST_NICK || !validate.nick(sent) ? sent.trim() : undefined;
}
