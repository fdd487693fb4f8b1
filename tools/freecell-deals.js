// Writes src/games/freecell/deals.ts, the deals of FreeCell's hard level. Takes a few minutes:
// node tools/freecell-deals.js
import { runnerImport } from 'vite';

await runnerImport('./tools/freecell/make-deals.ts', { configFile: false, logLevel: 'error' });
