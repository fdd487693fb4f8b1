import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { expect, test } from 'vitest';

// From the ground up: a file imports from its own room or from one below, never from above.
const ROOMS = [
  'base',
  'i18n',
  'ui',
  'net',
  'offline',
  'account',
  'wallet',
  'engine',
  'games',
  'ranking',
  'social',
  'play',
  'screens',
  'shell',
];
const floor = (path: string) => ROOMS.indexOf(path.split('/')[0]);

test('no room imports from a room above it', () => {
  const upward = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\/.*\.ts$/.test(file) && !file.endsWith('.test.ts'))
    .flatMap((file) =>
      // every quoted relative path, so that lazy imports, globs and workers count as well
      [...readFileSync(join('src', file), 'utf8').matchAll(/'(\.\.?\/[^']+)'/g)]
        .map(([, path]) => relative('src', join('src', dirname(file), path)))
        .filter((target) => floor(target) > floor(file))
        .map((target) => `${file} → ${target}`),
    );
  expect(upward).toEqual([]);
});
