import { defineConfig } from 'vitest/config';
import { BROWSERS } from './tools/vite/browsers.ts';
import { checkDeployment } from './tools/vite/deployment.ts';
import { offline } from './tools/vite/offline.ts';
import { PAGES, pages } from './tools/vite/pages.ts';
import { sellerLists } from './tools/vite/seller-lists.ts';
import { site } from './tools/vite/site.ts';

const GAME_SERVER = { target: `http://127.0.0.1:${process.env.PORT ?? 8799}`, ws: true };

function chunkName({ name, facadeModuleId }: { name: string; facadeModuleId?: string | null }): string {
  // Content blockers filter by file name. The play screen imports these chunks, and the offline copy needs every file.
  if (/\bads?\b/.test(name)) return 'part';
  // A game's chunk carries the game's id, not "game".
  return /games\/(\w+)\/game\.ts$/.exec(facadeModuleId ?? '')?.[1] ?? '[name]';
}

export default defineConfig({
  plugins: [checkDeployment(), pages(), sellerLists(), site(), offline()],
  // A page on port 5173 calls the game server directly. On any other port it calls its own origin, and is passed on.
  server: { port: 5173, strictPort: true, proxy: { '/api/': GAME_SERVER, '^/rt$': GAME_SERVER } },
  build: {
    target: BROWSERS,
    chunkSizeWarningLimit: 700, // kB; the 3D engine is one chunk, which loads on demand
    modulePreload: { polyfill: false },
    rolldownOptions: {
      checks: { bundlerTimings: false }, // it would warn that generating the site is most of a short build
      input: PAGES,
      output: {
        chunkFileNames: (chunk) => `assets/${chunkName(chunk)}-[hash].js`,
      },
    },
  },
  // Some tests build and start servers, which is slow on a busy machine.
  test: {
    include: ['{src,server,site,tools}/**/*.test.ts'],
    testTimeout: 30_000,
    // Newer versions of Node have a `localStorage` of their own, which would hide that of the test page.
    execArgv: ['--no-experimental-webstorage'].filter((flag) => process.allowedNodeEnvironmentFlags.has(flag)),
  },
});
