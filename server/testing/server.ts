import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll } from 'vitest';
import type { Refusal, Reply, Route } from '../../src/net/routes.ts';
import type { Settings } from '../base/settings.ts';
import { start } from '../start.ts';

const folders: string[] = [];
afterAll(() => {
  // The driver closes a database some time after `close`, and Windows deletes no open file.
  if (process.platform === 'win32') return;
  for (const folder of folders) rmSync(folder, { recursive: true, force: true });
});
export function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'morasol-unit-'));
  folders.push(folder);
  return folder;
}

/** Returns a function that sends API requests. Bodies are untyped, so tests can send invalid ones. */
export function apiClient(url: string) {
  return async <R extends Route>(route: R, send: unknown = {}, headers: Record<string, string> = {}) => {
    const [method, path] = route.split(' ');
    const get = method === 'GET';
    const query = get ? `?${new URLSearchParams(send as Record<string, string>)}` : '';
    const body = get ? undefined : typeof send === 'string' ? send : JSON.stringify(send);
    const res = await fetch(`${url}/api${path}${query}`, { method, body, headers });
    return { status: res.status, headers: res.headers, body: (await res.json()) as Reply<R> & Partial<Refusal> };
  };
}

/** Starts a server with an empty database on a free port. */
export async function serve(settings: Partial<Settings> = {}) {
  // No threads: only the built server has the workers' script.
  const server = await start({ port: 0, data: newFolder(), threads: 0, ...settings });
  const url = `http://localhost:${server.port}`;
  return { ...server, url, request: apiClient(url) };
}

export const bearer = (token = ''): Record<string, string> => ({ authorization: `Bearer ${token}` });
