import type { IncomingHttpHeaders } from 'node:http';
import * as v from 'valibot';
import type { Reply, Route, Sent } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import type { Session } from './sessions.ts';

/** A schema for every field: one that disagrees with the shared type, or is forgotten, does not compile. */
export type Fields<T> = { readonly [K in keyof T]-?: v.GenericSchema<unknown, T[K]> };

/** What arrived, if it is what was agreed; fields that nobody knows are dropped. */
export function parseFields<T>(fields: Fields<T>, value: unknown): T | null {
  const { success, output } = v.safeParse(v.object(fields), value);
  return success ? (output as T) : null;
}

/** One request, as an endpoint sees it. */
export interface Call<R extends Route = Route> {
  readonly db: Db;
  readonly settings: Settings;
  readonly now: number;
  readonly headers: IncomingHttpHeaders;
  readonly sent: Sent<R>;
  /** Asked by a page of this very origin, which keeps its login in a cookie. */
  readonly ownPage: boolean;
  /** Gives the asking browser the login cookie, or takes it away. */
  setCookie(token: string | null): void;
}

type Returned<R extends Route> = Reply<R> | Promise<Reply<R>>;
interface ForMembers<R extends Route> {
  readonly who: 'members';
  readonly send: Fields<Sent<R>>;
  run(call: Call<R> & { readonly me: Session }): Returned<R>;
}
interface ForAnyone<R extends Route> {
  /** A login that died counts as none. */
  readonly who: 'anyone';
  readonly send: Fields<Sent<R>>;
  run(call: Call<R> & { readonly me: Session | null }): Returned<R>;
}
export type Endpoint<R extends Route = Route> = ForMembers<R> | ForAnyone<R>;
export type Endpoints = { readonly [R in Route]?: Endpoint<R> };
