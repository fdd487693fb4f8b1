import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { defineConfig, devices } from '@playwright/test';
import { findBrowser } from './tools/browser.js';

const PORT = Number(process.env.E2E_PORT ?? 8798);

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  fullyParallel: true,
  // Games are drawn in software here: a few browsers at once, and patience.
  workers: 3,
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: 'list',
  use: {
    baseURL: `http://localhost:${PORT}`,
    launchOptions: { executablePath: findBrowser() },
    trace: 'retain-on-failure',
  },
  projects: [{ name: 'phone', use: devices['Pixel 7'] }],
  webServer: {
    command: 'node out/main.js',
    cwd: import.meta.dirname,
    port: PORT,
    env: { PORT: String(PORT), DATA: mkdtempSync(join(tmpdir(), 'morasol-')) },
  },
});
