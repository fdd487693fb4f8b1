import { createHash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, posix } from 'node:path';
import { gzipSync } from 'node:zlib';
import { securityHeadersOf } from './headers.ts';

export const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.xml': 'application/xml; charset=utf-8',
  '.svg': 'image/svg+xml; charset=utf-8',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.apk': 'application/vnd.android.package-archive',
};

/** The paths that serve the app page: the root and each game's address. */
const APP_PAGE = /^\/(play\/[a-z0-9]{2,20}\/?)?$/;

function headersOf(path: string): Record<string, string> {
  // The build writes a hash of the content into these names.
  if (path.startsWith('/assets/')) return { 'cache-control': 'public, max-age=31536000, immutable' };
  // A garden visit's address holds the invitation, so it must not leak as a referrer.
  if (path.startsWith('/visit')) return { 'cache-control': 'no-store', 'referrer-policy': 'no-referrer' };
  if (path.startsWith('/admin')) return { 'cache-control': 'no-store' };
  // The Android shell checks for updates from an origin of its own.
  if (path === '/download/version.json') return { 'cache-control': 'no-store', 'access-control-allow-origin': '*' };
  return { 'cache-control': 'no-cache' };
}

interface CachedFile {
  readonly version: string;
  readonly type: string;
  readonly etag: string;
  readonly body: Buffer;
  readonly zipped: Buffer | null;
}

/** Serves the built client. A file is read and compressed once, and again after a new build. */
export function files(folder: string) {
  const cache = new Map<string, CachedFile>();

  function load(path: string): CachedFile | null {
    const file = join(folder, path);
    try {
      const { mtimeMs, size } = statSync(file);
      const version = `${mtimeMs} ${size}`;
      const known = cache.get(file);
      if (known?.version === version) return known;
      const body = readFileSync(file);
      const type = TYPES[extname(file)] ?? 'application/octet-stream';
      const etag = `W/"${createHash('sha256').update(body).digest('base64url')}"`;
      const fresh = { version, type, etag, body, zipped: type.includes('charset') ? gzipSync(body) : null };
      cache.set(file, fresh);
      return fresh;
    } catch {
      return null; // no such file, or a folder
    }
  }

  return (req: IncomingMessage, res: ServerResponse, url: URL): void => {
    const path = pathOf(url);
    const file = path && (load(path) ?? load(`${path}/index.html`));
    for (const [name, value] of Object.entries(securityHeadersOf(path ?? ''))) res.setHeader(name, value);
    if (!file || !/^(GET|HEAD)$/.test(req.method ?? '')) {
      res.writeHead(404, { 'content-type': TYPES['.txt'], 'cache-control': 'no-cache' }).end('찾는 페이지가 없어요\n');
      return;
    }
    const zip = file.zipped && /\bgzip\b/.test(req.headers['accept-encoding'] ?? '');
    const headers = { ...headersOf(path), etag: file.etag, vary: 'accept-encoding' };
    if (req.headers['if-none-match']?.includes(file.etag)) {
      res.writeHead(304, headers).end();
      return;
    }
    const body = zip ? file.zipped : file.body;
    res.writeHead(200, {
      ...headers,
      'content-type': file.type,
      'content-length': body.length,
      ...(zip && { 'content-encoding': 'gzip' }),
    });
    res.end(req.method === 'HEAD' ? undefined : body);
  };
}

/** Returns the path inside the served folder, or null if it is malformed. No encoding of ".." escapes the folder. */
function pathOf(url: URL): string | null {
  if (APP_PAGE.test(url.pathname)) return '/index.html';
  try {
    const path = posix.normalize(decodeURIComponent(url.pathname));
    return /[\\\0]/.test(path) ? null : path;
  } catch {
    return null;
  }
}
