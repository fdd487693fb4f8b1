import { defineConfig } from 'vitest/config';
import { offline } from './tools/vite/offline.ts';
import { PAGES, pages } from './tools/vite/pages.ts';

export default defineConfig({
  plugins: [pages(), offline()],
  server: { port: 5173, strictPort: true },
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
