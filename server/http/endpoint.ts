// What an endpoint is: who may call it, the schema of its request, and its handler, all typed by its route.

import type { IncomingHttpHeaders } from 'node:http';
import * as v from 'valibot';
import type { Reply, Route, Sent } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import type { Session } from './sessions.ts';

/** A schema for every field of `T`. A missing schema, or one that disagrees with the field's type, does not compile. */
export type Fields<T> = { readonly [K in keyof T]-?: v.GenericSchema<unknown, T[K]> };

/** Returns `value` without its unknown fields, or null if it fails the schemas. */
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
  /** True for a same-origin web page, which keeps its login in a cookie. */
  readonly ownPage: boolean;
  /** Sets the login cookies on the reply. */
  setCookie(token: string): void;
}

type Returned<R extends Route> = Reply<R> | Promise<Reply<R>>;
interface ForMembers<R extends Route> {
  readonly who: 'members';
  readonly send: Fields<Sent<R>>;
  run(call: Call<R> & { readonly me: Session }): Returned<R>;
}
interface ForAnyone<R extends Route> {
  /** `me` is null for a guest and for an expired session. */
  readonly who: 'anyone';
  readonly send: Fields<Sent<R>>;
  run(call: Call<R> & { readonly me: Session | null }): Returned<R>;
}
export type Endpoint<R extends Route = Route> = ForMembers<R> | ForAnyone<R>;
export type Endpoints = { readonly [R in Route]?: Endpoint<R> };
