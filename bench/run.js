// Bundles the bench and runs it, so that rules and AIs are timed as built code: node bench/run.js [section…] [game…]
import { build } from 'vite';

const outDir = 'node_modules/.cache/bench';
await build({
  configFile: false,
  publicDir: false,
  logLevel: 'error',
  build: {
    ssr: 'bench/main.ts',
    outDir,
    rolldownOptions: { output: { entryFileNames: 'main.mjs', chunkFileNames: '[name]-[hash].mjs' } },
  },
});
await import(`../${outDir}/main.mjs`);
