import type { IncomingHttpHeaders } from 'node:http';

/** Pages of other addresses that may ask: the development server's, and the app shell's own. */
const FRIENDS = ['http://localhost:5173', 'http://127.0.0.1:5173', 'https://localhost'];

/** Where the asking page comes from. Browsers name no origin when a page merely reads from its own. */
export function pageOf({ origin, host }: IncomingHttpHeaders): 'own' | 'friend' | 'stranger' | 'unnamed' {
  if (origin === undefined) return 'unnamed';
  if (URL.canParse(origin) && new URL(origin).host === host) return 'own';
  return FRIENDS.includes(origin) ? 'friend' : 'stranger';
}
