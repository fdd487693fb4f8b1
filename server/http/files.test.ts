/*
 * Tests the file server over HTTP on a temporary folder, of which only `dist` is served. The tests
 * share that folder and the server, and some add files while it runs. The last one instead reads
 * the app's own `index.html`, relative to the working directory, so the tests must run from the
 * folder that holds it.
 */
import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { dirname, join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { newFolder, serve } from '../testing/server.ts';
import { SECURITY_HEADERS } from './headers.ts';

const root = newFolder();
function write(path: string, text: string): void {
  mkdirSync(dirname(join(root, path)), { recursive: true });
  writeFileSync(join(root, path), text);
}

let server: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  // Lies one level above the served folder, as the target of the escape attempts below.
  write('secret.txt', 'outside');
  for (const path of ['index.html', 'visit/index.html', 'sw.js', 'manifest.webmanifest', 'assets/start-B1.js']) {
    // Each file contains its own path, so a reply's body tells which file was served.
    write(`dist/${path}`, path);
  }
  server = await serve({ files: join(root, 'dist') });
});
afterAll(() => server.stop());

test.each([
  ['/', 'index.html', 'text/html; charset=utf-8', 'no-cache'],
  ['/play/g2048/?from=share', 'index.html', 'text/html; charset=utf-8', 'no-cache'],
  ['/visit', 'visit/index.html', 'text/html; charset=utf-8', 'no-store'],
  ['/sw.js', 'sw.js', 'text/javascript; charset=utf-8', 'no-cache'],
  ['/manifest.webmanifest?v=0123456789', 'manifest.webmanifest', 'application/manifest+json', 'no-cache'],
  [
    '/assets/start-B1.js',
    'assets/start-B1.js',
    'text/javascript; charset=utf-8',
    'public, max-age=31536000, immutable',
  ],
])('%s serves %s', async (path, text, type, cache) => {
  const res = await fetch(server.url + path);
  expect([res.status, await res.text()]).toEqual([200, text]);
  // The manifest's expected type lacks the charset that the server adds, so the type is matched as
  // a part.
  expect([res.headers.get('content-type'), res.headers.get('cache-control')]).toEqual([
    expect.stringContaining(type),
    cache,
  ]);
  // If the server sent no etag, the empty fallback would match nothing, and the 200 would fail the
  // test.
  const again = await fetch(server.url + path, { headers: { 'if-none-match': res.headers.get('etag') ?? '' } });
  expect(again.status).toBe(304);
});

test('the version file can be read from another origin', async () => {
  write('dist/download/version.json', '{}');
  const { headers } = await fetch(`${server.url}/download/version.json`, { headers: { origin: 'https://localhost' } });
  expect([headers.get('access-control-allow-origin'), headers.get('cache-control')]).toEqual(['*', 'no-store']);
});

test('a new build is served without a restart', async () => {
  write('dist/offline.json', 'old');
  expect(await (await fetch(`${server.url}/offline.json`)).text()).toBe('old');
  // The new text must differ in length. The cache compares modification time and size, and two
  // quick writes could share a time; 3 against 5 bytes still tells them apart.
  write('dist/offline.json', 'newer');
  expect(await (await fetch(`${server.url}/offline.json`)).text()).toBe('newer');
});

/** Requests the path exactly as written: `fetch` would normalise it. */
const statusOf = (path: string) =>
  new Promise<number | undefined>((resolve, reject) => {
    request({ port: server.port, path }, (res) => resolve(res.resume().statusCode))
      .on('error', reject)
      .end();
  });

test('no path escapes the folder, and a missing file is a 404', async () => {
  // `/..%2fsecret.txt`, for example, decodes to `/../secret.txt` and normalises to `/secret.txt`,
  // which `dist` does not have.
  const tricks = ['/../secret.txt', '/%2e%2e/secret.txt', '/..%2fsecret.txt', '/assets/..%2f..%2f..%2fsecret.txt'];
  // In order: a backslash, a NUL, an invalid UTF-8 escape, a file addressed as a folder, a folder
  // without an index, a game name under two characters, and an overlong file name.
  const odd = ['/..%5csecret.txt', '/%00', '/%ff', '/sw.js/', '/assets', '/play/x', `/${'a'.repeat(5000)}`];
  for (const path of [...tricks, ...odd, '/api/nothing', '/rt']) {
    // The path is compared along with the status so that a failure names it.
    expect([path, await statusOf(path)]).toEqual([path, 404]);
  }
});

test('the policy allows the inline handlers of the app page', () => {
  const handlers = readFileSync('index.html', 'utf8').matchAll(/ on\w+="([^"]+)"/g);
  const hashes = new Set([...handlers].map(([, code]) => createHash('sha256').update(code).digest('base64')));
  // Guards the loop below, which would pass without checking anything if the pattern found no
  // handlers.
  expect(hashes.size).toBeGreaterThan(0);
  for (const hash of hashes) expect(SECURITY_HEADERS['content-security-policy']).toContain(`'sha256-${hash}'`);
});
