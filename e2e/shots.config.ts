// Screenshots of every screen and game, saved in shots/. One of them: npm run shots -- -g 'round-chess$' --project=phone
import { defineConfig } from '@playwright/test';
import base, { gameServer, PORT } from '../playwright.config.ts';

const SIZES = { small: [360, 640], phone: [390, 844], tablet: [820, 1180], desk: [1440, 900] } as const;

/** Rounds are played on the app's source, where the bench's bots can import the engine and the game. */
const SOURCE_PORT = PORT + 1;
export const SOURCE_ORIGIN = `http://localhost:${SOURCE_PORT}`;

export default defineConfig({
  ...base,
  testDir: '.',
  testMatch: 'shots.ts',
  use: { ...base.use, trace: 'off' },
  projects: Object.entries(SIZES).map(([name, [width, height]]) => ({
    name,
    use: { viewport: { width, height }, hasTouch: true, deviceScaleFactor: name === 'desk' ? 1 : 2 },
  })),
  webServer: [gameServer, { ...gameServer, command: `npx vite --port ${SOURCE_PORT}`, port: SOURCE_PORT }],
});
