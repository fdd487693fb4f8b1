// The build, the servers and the browser that sections share. Each starts when it is first asked for.

import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, devices, type Page } from '@playwright/test';
import { build, createServer, type Rollup } from 'vite';
import { findBrowser } from '../tools/browser.js';
import { openRound } from './in-page.ts';

/** The built app is served on this port, its source on the next. */
const PORT = Number(process.env.BENCH_PORT ?? 8795);
const PHONE = { ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, locale: 'ko-KR' };
/** As `npm run build:local`: in this mode Vite does not read `.env.production`. */
const LOCAL = { mode: 'loopback', logLevel: 'error' } as const;

const cleanUps: (() => unknown)[] = [];
export async function cleanUp(): Promise<void> {
  for (const undo of cleanUps.splice(0).reverse()) await undo();
}

function lazy<T>(start: () => Promise<T>): () => Promise<T> {
  let started: Promise<T> | undefined;
  return () => (started ??= start());
}

/** Builds the client into dist/ and returns its chunks and assets. */
export const builtFiles = lazy(async () => ((await build(LOCAL)) as Rollup.RollupOutput).output);

/** Starts the game server on an empty database, and returns the origin of the built app. */
export const builtApp = lazy(async () => {
  await builtFiles();
  await build({ ...LOCAL, configFile: 'server/vite.config.ts' });
  const data = mkdtempSync(join(tmpdir(), 'morasol-bench-'));
  const env = { ...process.env, PORT: String(PORT), DATA: data };
  const server = spawn('node', ['out/main.js'], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  cleanUps.push(
    () => rmSync(data, { recursive: true, force: true }),
    () => server.kill(),
  );
  await new Promise((ready, fail) => {
    server.stdout.once('data', ready);
    server.once('exit', () => fail(new Error(`The game server did not start on port ${PORT}`)));
  });
  return `http://localhost:${PORT}`;
});

/** Returns the origin of the app as source modules, where a page can import the engine. No game server stands behind it. */
export const sourceApp = lazy(async () => {
  const vite = await createServer({ logLevel: 'silent', server: { port: PORT + 1, hmr: false, watch: null } });
  await vite.listen();
  return `http://localhost:${PORT + 1}`;
});

const browser = lazy(async () => {
  const launched = await chromium.launch({ executablePath: findBrowser() });
  cleanUps.push(() => launched.close());
  return launched;
});

/** Hands `use` a blank page of phone size with empty storage and cache, and closes it afterwards. */
export async function onPhone<T>(use: (page: Page) => Promise<T>): Promise<T> {
  const context = await (await browser()).newContext(PHONE);
  try {
    return await use(await context.newPage());
  } finally {
    await context.close();
  }
}

/** Runs `measure` for each game, in a round of the source app on a page of its own. */
export async function inEachGame(games: readonly string[], measure: (page: Page, id: string) => Promise<void>) {
  const origin = await sourceApp();
  for (const id of games) {
    await onPhone(async (page) => {
      await openRound(page, origin, id);
      await measure(page, id);
    });
  }
}
