import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig, devices } from '@playwright/test';
import { findBrowser } from './tools/browser.js';

export const PORT = Number(process.env.E2E_PORT ?? 8797);

/** The server's data folder. Workers load this file again, and find the folder in their environment. */
process.env.E2E_DATA ??= mkdtempSync(join(tmpdir(), 'morasol-'));
export const DATA = process.env.E2E_DATA;

/** The built app, on an empty database. */
export const gameServer = {
  command: 'node out/main.js',
  cwd: import.meta.dirname,
  port: PORT,
  env: { PORT: String(PORT), DATA },
};

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  fullyParallel: true,
  // Without a GPU games are drawn in software, which needs few browsers at once and long timeouts.
  workers: 3,
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: 'list',
  use: {
    baseURL: `http://localhost:${PORT}`,
    locale: 'ko-KR', // any other language is offered the English edition
    launchOptions: { executablePath: findBrowser() },
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
  // Every input waits for a frame, so fewer pixels make a game quicker.
  projects: [{ name: 'phone', use: { ...devices['Pixel 7'], deviceScaleFactor: 1 } }],
  webServer: gameServer,
});
