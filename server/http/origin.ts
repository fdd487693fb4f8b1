import type { IncomingHttpHeaders } from 'node:http';

/** The other origins that may call the API: the development server and the Android shell. */
const ALLOWED_ORIGINS = ['http://localhost:5173', 'http://127.0.0.1:5173', 'https://localhost'];

/** Classifies a request's origin. Browsers send none with a same-origin GET. */
export function originKind({ origin, host }: IncomingHttpHeaders): 'own' | 'allowed' | 'foreign' | 'none' {
  if (origin === undefined) return 'none';
  if (URL.canParse(origin) && new URL(origin).host === host) return 'own';
  return ALLOWED_ORIGINS.includes(origin) ? 'allowed' : 'foreign';
}

const LOOPBACK = /^(::1$|(::ffff:)?127\.)/;

/**
 * The client's IP address. A proxy, on this machine or trusted by the setting, appends it to `X-Forwarded-For`. The
 * entries before the last, and the header of any other peer, are the client's own claim.
 */
export function clientAddress(peer: string, headers: IncomingHttpHeaders, trustProxy: boolean): string {
  if (!trustProxy && !LOOPBACK.test(peer)) return peer;
  return headers['x-forwarded-for']?.toString().split(',').at(-1)?.trim() || peer;
}
