// Lists the Korean texts in the sources that the English edition cannot translate, as lines for a dictionary.
//   npm run english -- [--all] [folder or file …]      --all lists every text with its English, for proofreading
import { runnerImport } from 'vite';

const args = process.argv.slice(2);
const prefixes = args.filter((arg) => arg !== '--all');
const { module } = await runnerImport('./tools/english/check.ts', { configFile: false, logLevel: 'error' });
const checked = module.checkSources(prefixes.length ? prefixes : undefined);

const printed = new Set();
let lastFile = '';
for (const text of args.includes('--all') ? checked : checked.filter(module.isMissing)) {
  if (printed.has(text.key)) continue;
  printed.add(text.key);
  if (text.file !== lastFile) console.log(`// ${text.file}`);
  lastFile = text.file;
  console.log(`'${text.key.replaceAll("'", "\\'")}': ${args.includes('--all') ? JSON.stringify(text.english) : "''"},`);
}
console.log(`// ${checked.filter(module.isMissing).length} of ${checked.length} texts have no English`);
