// Runs the files of sections/ and prints each figure beside its budget. It fails only when a section throws.
import { basename } from 'node:path';
import { GAMES } from '../src/catalogue/index.ts';
import { cleanUp } from './app.ts';
import type { Section } from './section.ts';

const files = import.meta.glob<Section>('./sections/*.ts', { import: 'default' });
const sections = new Map(Object.entries(files).map(([path, load]) => [basename(path, '.ts'), load]));
const allGames = GAMES.map(({ id }) => id);

const args = process.argv.slice(2);
const askedGames = args.filter((arg) => allGames.includes(arg));
// A game's own section bears the game's name; naming the game must not leave out the other sections.
const askedSections = args.filter((arg) => !askedGames.includes(arg));

const unknown = askedSections.filter((name) => !sections.has(name));
if (unknown.length) {
  console.error(`No section or game: ${unknown.join(', ')}. Sections: ${[...sections.keys()].join(', ')}`);
  process.exit(1);
}

function isWanted(name: string, section: Section): boolean {
  if (askedSections.length) return askedSections.includes(name);
  return !askedGames.length || Boolean(section.perGame) || askedGames.includes(name);
}

for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => void cleanUp().then(() => process.exit(1)));

for (const [name, load] of sections) {
  try {
    const section = await load();
    if (!isWanted(name, section)) continue;
    console.log(`\n${name}`);
    await section.run(askedGames.length ? askedGames : allGames);
  } catch (error) {
    console.error(`${name} failed:`, error);
    process.exitCode = 1;
  }
}
await cleanUp();
process.exit(); // the source server may keep a watcher open
