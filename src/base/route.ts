import { HOST } from './config.ts';

// Reads and writes the app's addresses: game pages, room links and challenge links.

/** A link to a game, perhaps into a room there. The codes are four digits. */
export interface RoomLink {
  readonly game: string;
  readonly room?: string;
  readonly party?: string;
  readonly pw?: string;
}
/** The challenger's board and the score to beat on it. */
export interface ChallengeLink {
  readonly game: string;
  readonly seed: number;
  readonly score: number;
  readonly lv?: string;
  readonly by: string;
}

const GAME = /^[a-z0-9]{2,20}$/;
const gameIn = (path: string): string | undefined => /^\/play\/([a-z0-9]{2,20})\/?$/.exec(path)?.[1];

/** The game id in an address; "daily" stands for today's challenge. */
export function playIdFromUrl(at: Pick<Location, 'pathname' | 'search'> = location): string | undefined {
  const id = gameIn(at.pathname) ?? new URLSearchParams(at.search).get('play') ?? '';
  return GAME.test(id) ? id : undefined;
}

let shown: string | undefined;
/** While a game is open the address bar names it, so that the address can be copied or reloaded. */
export function showGameUrl(id: string): void {
  if (globalThis.MorasolShell?.native || !GAME.test(id)) return;
  shown = id;
  rewrite(`/play/${id}`);
}
/** Resets the address to "/". With an id, only if the address shows that game. */
export function clearGameUrl(id?: string): void {
  if (globalThis.MorasolShell?.native || (id && id !== shown)) return;
  shown = undefined;
  rewrite('/');
}
function rewrite(path: string): void {
  if (location.pathname !== path || location.search) history.replaceState(history.state, '', path);
}

/** The address for a new history entry of this page. */
export function currentPath(): string {
  if (shown) return `/play/${shown}`;
  return location.pathname.startsWith('/play/') ? '/' : location.pathname + location.search;
}

/** Returns null for an invalid URL. (`URL.canParse` is missing from the oldest supported browsers.) */
export function urlOf(text: string, base?: string): URL | null {
  // Most visits have no referrer, which is looked up at start. An exception there makes V8 parse the whole script again.
  if (!text && !base) return null;
  try {
    return new URL(text, base);
  } catch {
    return null;
  }
}
const bare = (host: string) => host.replace(/^www\./, '');
/** The service's own host, or a developer's machine. */
export const isOurs = (host: string) => ['localhost', '127.0.0.1', bare(new URL(HOST).hostname)].includes(bare(host));

export function linkFrom(text: string): RoomLink | undefined {
  const url = urlOf(text);
  const game = url && isOurs(url.hostname) && gameIn(url.pathname);
  if (!game) return undefined;
  const given = new URLSearchParams(url.hash.slice(1));
  const code = (name: string) => /^\d{4}$/.exec(given.get(name) ?? '')?.[0];
  return { game, room: code('room'), party: code('party'), pw: code('pw') };
}

/** The address that `linkFrom` reads, without its host. */
export function roomAddress({ game, ...codes }: RoomLink): string {
  const given = Object.entries(codes).filter(([, code]) => code);
  return `/play/${game}#${new URLSearchParams(given)}`;
}

/** Parses a challenge link. The host is not checked, as callers pass the page's own address. */
export function challengeFrom(text: string): ChallengeLink | undefined {
  const url = urlOf(text);
  const game = url && gameIn(url.pathname);
  const [, seedText, score] = /^([0-9a-z]{1,7})\.(\d{1,9})$/.exec(url?.searchParams.get('ch') ?? '') ?? [];
  const seed = Number.parseInt(seedText, 36);
  if (!game || !(seed > 0 && seed < 2 ** 32)) return undefined;
  return {
    game,
    seed,
    score: Number(score),
    lv: /^[a-z]{2,10}$/.exec(url.searchParams.get('lv') ?? '')?.[0],
    by: (url.searchParams.get('by') ?? '')
      .replace(/[\p{Cc}<>"'&]/gu, '')
      .trim()
      .slice(0, 12),
  };
}

/** The query parameters that `challengeFrom` reads. Starts with "&", to be appended to a query. */
export function challengeQuery({ seed, score, lv, by }: Omit<ChallengeLink, 'game'>): string {
  const ch = `${(seed >>> 0).toString(36)}.${Math.max(0, Math.round(score))}`;
  return `&ch=${ch}${lv ? `&lv=${lv}` : ''}${by ? `&by=${encodeURIComponent(by.slice(0, 12))}` : ''}`;
}
