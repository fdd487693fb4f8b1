import { defineConfig } from 'vite';

// The local game server runs the game rules of src/, so it is built with the same tool.
export default defineConfig({
  publicDir: false,
  build: {
    ssr: true,
    outDir: 'out',
    target: 'node20',
    rolldownOptions: { input: ['server/main.ts', 'server/work.ts', 'server/admin.ts'] },
  },
});
