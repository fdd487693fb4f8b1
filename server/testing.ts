/*
 * Gives tests a real server in a temporary folder and a client that calls its API over HTTP.
 * `serve` joins the two, and each folder handed out is remembered and deleted after the tests.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll } from 'vitest';
import type { Refusal, Reply, Route } from '../src/net/routes.ts';
import { STARTER } from '../src/wallet/items.ts';
import type { Settings } from './settings.ts';
import { start } from './start.ts';

const folders: string[] = [];
// Registered on import, so a test file that uses this module gets the cleanup without asking for
// it.
afterAll(() => {
  for (const folder of folders) rmSync(folder, { recursive: true, force: true });
});
export function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'morasol-unit-'));
  folders.push(folder);
  return folder;
}

/** Speaks HTTP to a server as clients do, and as they should not. */
export function asker(url: string) {
  return async <R extends Route>(route: R, send: unknown = {}, headers: Record<string, string> = {}) => {
    const [method, path] = route.split(' ');
    // `fetch` refuses a GET with a body, so `send` is ignored there. A string goes out unchanged,
    // which lets a test send broken JSON.
    const body = method === 'GET' ? undefined : typeof send === 'string' ? send : JSON.stringify(send);
    const res = await fetch(`${url}/api${path}`, { method, body, headers });
    return { status: res.status, headers: res.headers, body: (await res.json()) as Reply<R> & Partial<Refusal> };
  };
}

/** A server of its own on a free port. */
export async function serve(settings: Partial<Settings> = {}) {
  // The caller's settings come last, so a test can pass the same `data` again to restart on
  // existing rows.
  const server = await start({ port: 0, data: newFolder(), ...settings });
  const url = `http://localhost:${server.port}`;
  return { ...server, url, ask: asker(url) };
}

export const bearer = (token = ''): Record<string, string> => ({ authorization: `Bearer ${token}` });

/**
 * The email derives from `nick`, so two accounts in one test need different nicks.
 */
export const newcomer = (nick: string) => ({
  agree: true,
  nick,
  email: `${nick}@example.com`,
  password: 'secret123',
  dev: 'device-of-tests',
  garden: STARTER.garden,
  cos: {
    avatar: 'av_default',
    frame: 'fr_none',
    name: 'nm_default',
    ground: 'gr_grass',
    c_hair: 'c_hair_short',
    c_hcol: 'c_hcol_brown',
    c_top: 'c_top_tee',
    c_bottom: 'c_bottom_jeans',
    c_shoe: 'c_shoe_black',
    c_hat: 'c_hat_none',
    c_acc: 'c_acc_none',
  },
});
