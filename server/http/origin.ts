import type { IncomingHttpHeaders } from 'node:http';

/** Pages of other addresses that may ask: the development server's, and the app shell's own. */
const ALLOWED_ORIGINS = ['http://localhost:5173', 'http://127.0.0.1:5173', 'https://localhost'];

/** Where the asking page comes from. Browsers name no origin when a page merely reads from its own. */
export function originKind({ origin, host }: IncomingHttpHeaders): 'own' | 'allowed' | 'foreign' | 'none' {
  if (origin === undefined) return 'none';
  if (URL.canParse(origin) && new URL(origin).host === host) return 'own';
  return ALLOWED_ORIGINS.includes(origin) ? 'allowed' : 'foreign';
}
