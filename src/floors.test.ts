import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path/posix';
import { expect, test } from 'vitest';

// Keeps the folders in order: a file imports from its own floor or a lower one, never from a higher one.

/** The floors inside each folder, from the ground up. Files that lie directly in the folder stand above them all. */
const FLOORS = {
  src: 'base i18n ui net offline account ads wallet engine kits games catalogue signin ranking garden social play screens shell testing',
  'src/play': 'session round online sheet result',
  server: 'base jobs http wallet garden ads social account ranking rt testing',
  'server/rt': 'hall duel party',
};

const sources = ['src', 'server']
  .flatMap((root) =>
    readdirSync(root, { recursive: true, encoding: 'utf8' }).map((file) => join(root, file.replaceAll('\\', '/'))),
  )
  .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));

/** Every quoted relative path in the sources, so that lazy imports, globs and workers count as well. */
const imports = sources.flatMap((from) =>
  [...readFileSync(from, 'utf8').matchAll(/'(\.\.?\/[^']+\.ts)'/g)].map(([, path]) => ({
    from,
    to: join(dirname(from), path),
  })),
);

/** The imports that stay inside `root`, each with the names of the two subfolders or files that it joins. */
const inside = (root: string) =>
  imports
    .filter(({ from, to }) => from.startsWith(`${root}/`) && to.startsWith(`${root}/`))
    .map(({ from, to }) => {
      const [source, target] = [from, to].map((path) => relative(root, path).split('/')[0]);
      return { source, target, text: `${from} → ${to}` };
    });

test.each(Object.entries(FLOORS))('no floor of %s imports from a higher one', (root, names) => {
  const order = names.split(' ');
  const floor = (name: string) => (name.endsWith('.ts') ? order.length : order.indexOf(name));
  const upward = inside(root)
    // The test server starts the real one.
    .filter(({ source }) => source !== 'testing')
    .filter(({ source, target }) => floor(source) < 0 || floor(target) > floor(source));
  expect(upward.map(({ text }) => text)).toEqual([]);
});

test('no game imports another', () => {
  const across = inside('src/games').filter(({ source, target }) => source !== target);
  expect(across.map(({ text }) => text)).toEqual([]);
});

test('the client does not import the server', () => {
  expect(imports.filter(({ from, to }) => from.startsWith('src/') && !to.startsWith('src/'))).toEqual([]);
});

test('the 3D engine stays in src/garden/3d, which the rest of the app loads only on demand', () => {
  const eager = /^(import|export) (?!type )[^;]* from '(three|three\/.+|.+\/3d\/.+)';/m;
  const outside = sources.filter((file) => !file.startsWith('src/garden/3d/'));
  expect(outside.filter((file) => eager.test(readFileSync(file, 'utf8')))).toEqual([]);
});
