// Prints the numbers that an article of the site quotes, computed with the games' own modules:
// node tools/article-numbers.js <article id>
import { readdirSync } from 'node:fs';
import { runnerImport } from 'vite';

const FOLDER = './tools/article-numbers';
const scripts = readdirSync(FOLDER).filter((file) => file !== 'stats.ts');
const script = scripts.find((file) => file === `${process.argv[2]}.ts`);

if (script) await runnerImport(`${FOLDER}/${script}`, { configFile: false, logLevel: 'error' });
else {
  console.error(`Name one of: ${scripts.map((file) => file.replace('.ts', '')).join(', ')}`);
  process.exitCode = 1;
}
