import { defineConfig } from 'vitest/config';
import { offline } from './tools/vite/offline.ts';
import { PAGES, pages } from './tools/vite/pages.ts';

const GAME_SERVER = { target: `http://127.0.0.1:${process.env.PORT ?? 8799}`, ws: true };

export default defineConfig({
  plugins: [pages(), offline()],
  // A page on port 5173 calls the game server directly. On any other port it calls its own origin, and is passed on.
  server: { port: 5173, strictPort: true, proxy: { '/api/': GAME_SERVER, '^/rt$': GAME_SERVER } },
  build: {
    target: 'es2022',
    modulePreload: { polyfill: false },
    rolldownOptions: {
      input: PAGES,
      output: {
        // A game's chunk carries the game's id, not "game".
        chunkFileNames: ({ facadeModuleId }) =>
          `assets/${/games\/(\w+)\/game\.ts$/.exec(facadeModuleId ?? '')?.[1] ?? '[name]'}-[hash].js`,
      },
    },
  },
  // Some start servers and build them: a busy machine may take its time.
  test: { include: ['{src,server,tools}/**/*.test.ts'], testTimeout: 30_000 },
});
