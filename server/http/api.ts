/*
 * Turns a request under /api into the call of one endpoint, and the outcome into a JSON reply. The
 * returned handler settles the origin and preflight first; `handle` then reads the body, finds the
 * route and session, parses the fields and runs the endpoint. Any step can stop the request by
 * throwing a `Refused`, which the single catch turns into the reply. Nothing is written before the
 * outcome is known, so headers can still be added until then.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { parseJson } from '../../src/base/util.ts';
import type { Db } from '../base/db.ts';
import type { Settings } from '../base/settings.ts';
import { type Call, type Endpoint, type Endpoints, parseFields } from './endpoint.ts';
import { originKind } from './origin.ts';
import { Refused, refusal, refuse } from './refusal.ts';
import { loginCookies, sessionOf } from './sessions.ts';

const MAX_BODY_BYTES = 100_000;

/**
 * Returns the handler of all requests under /api. It calls `onAccountChange` after each successful POST of a member.
 */
export function api(db: Db, settings: Settings, endpoints: Endpoints, onAccountChange: (account: string) => void) {
  const byRoute = new Map<string, Endpoint>(Object.entries(endpoints));

  async function handle(req: IncomingMessage, url: URL, setCookie: Call['setCookie']): Promise<unknown> {
    // The body is read before the route is looked up, so that even an unknown route's body is
    // consumed before the refusal.
    const body = await bodyOf(req);
    // For example, a POST to `/api/garden/share` looks up `POST /garden/share`.
    const endpoint = byRoute.get(`${req.method} ${url.pathname.slice('/api'.length)}`) ?? refuse('missing');
    const now = settings.now();
    const me = sessionOf(db, req.headers, now);
    // Query values are all strings, so a number in a GET needs a schema that converts it, such as
    // `digits`.
    const sent = parseFields(
      endpoint.send,
      req.method === 'GET' ? Object.fromEntries(url.searchParams) : parseJson(body),
    );
    // A same-origin GET usually carries no origin, which makes this false there as well.
    const ownPage = originKind(req.headers) === 'own' && !req.headers['x-app-build'];
    const call = { db, settings, now, headers: req.headers, ownPage, setCookie };
    // `me` is checked before `sent`, so a guest with a malformed request to a members' route is
    // told to log in.
    const reply =
      endpoint.who === 'anyone'
        ? await endpoint.run({ ...call, me, sent: sent ?? refuse('bad') })
        : await endpoint.run({ ...call, me: me ?? refuse('login'), sent: sent ?? refuse('bad') });
    // `me` is the session the request came with, so a guest's sign-up does not count. A refused
    // request never gets here.
    if (me && req.method === 'POST') onAccountChange(me.account);
    return reply;
  }

  return async (req: IncomingMessage, res: ServerResponse, url: URL): Promise<void> => {
    const { origin = '' } = req.headers;
    const source = originKind(req.headers);
    res.setHeader('cache-control', 'no-store');
    res.setHeader('x-content-type-options', 'nosniff');
    res.setHeader('vary', 'origin');
    // Set before anything can be refused, so that the allowed origins can read error replies too.
    if (source === 'allowed') {
      res.setHeader('access-control-allow-origin', origin);
      res.setHeader('access-control-allow-credentials', 'true'); // beacons always send credentials
    }
    const send = (status: number, body: unknown) => {
      const json = JSON.stringify(body);
      res.writeHead(status, { 'content-type': 'application/json; charset=utf-8' }).end(json);
    };
    try {
      if (source === 'foreign') refuse('origin');
      if (req.method === 'OPTIONS') {
        res.setHeader('access-control-allow-methods', 'GET, POST');
        res.setHeader('access-control-allow-headers', 'authorization, content-type, x-app-build, x-app-version');
        res.setHeader('access-control-max-age', '600');
        res.writeHead(204).end();
        return;
      }
      // Held back until the endpoint has succeeded; if it throws after `setCookie`, no cookie is
      // sent.
      let cookies: string[] = [];
      const reply = await handle(req, url, (token) => {
        cookies = loginCookies(token, origin.startsWith('https:'));
      });
      if (cookies.length) res.setHeader('set-cookie', cookies);
      send(200, reply);
    } catch (error) {
      if (req.destroyed && !req.complete) return; // the client disconnected in mid-request
      // An unexpected error reaches the client only as the general `broken` text; its details go
      // to the log.
      const { status, body } = error instanceof Refused ? error : refusal('broken');
      if (status === 500) console.error(error);
      send(status, body);
    }
  };
}

/** Drains an oversized body before refusing it; otherwise the client would not get the reply. */
async function bodyOf(req: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of req) {
    size += part.length;
    // Once over the limit, parts are counted but no longer kept, so memory use stays bounded.
    if (size <= MAX_BODY_BYTES) parts.push(part);
  }
  return size <= MAX_BODY_BYTES ? Buffer.concat(parts).toString() : refuse('bad');
}
