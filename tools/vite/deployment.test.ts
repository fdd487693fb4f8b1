/*
 * Holds the deployment settings against the example file and their formats. Each format gets one
 * value that passes and one that must give a single fault naming its variable.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { readDeployment, VARIABLES } from '../../src/base/deployment.ts';
import { faultsOf } from './deployment.ts';

test('.env.example lists every setting, empty', () => {
  // Skips comments and blank lines. The comparison covers the order too, so the file must follow
  // `VARIABLES`.
  const lines = readFileSync('.env.example', 'utf8').match(/^[^#\n].*/gm);
  expect(lines).toEqual(Object.values(VARIABLES).map((variable) => `${variable}=`));
});

test.each([
  ['VITE_HOST', 'https://example.org', 'https://example.org/'],
  ['VITE_OWNERSHIP_TOKEN', 'a1'.repeat(16), `../${'a'.repeat(29)}`],
  ['VITE_AD_ORIGINS', 'https://*.ads.example http://127.0.0.1:9000', "https://ads.example; script-src 'unsafe-inline'"],
])('%s takes %s and refuses %s', (variable, good, bad) => {
  expect(faultsOf(readDeployment({ [variable]: good }))).toEqual([]);
  expect(faultsOf(readDeployment({ [variable]: bad }))).toEqual([expect.stringContaining(variable)]);
});
