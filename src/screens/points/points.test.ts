// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { answers, fakeService, MINT, open, signIn } from '../../testing/account.ts';
import { APP_AD_SETTINGS } from '../../testing/ad-plugin.ts';

// Each match runs from the tag to the end of its line, so the markup loads without the page's
// scripts and stylesheets.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
fakeService();

test.each([
  ['no app', {}, undefined],
  ['the Android app', APP_AD_SETTINGS, ' · 안드로이드 앱에서 볼 수 있어요'],
])('a browser says where the ads for points are shown, if %s has any', async (_, settings, where) => {
  // The stubs come before points.ts is imported below, so values read while modules load can see
  // them.
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value);
  answers['GET /ledger'] = () => ({ bal: 0, list: [] });
  await signIn(await open('elsewhere'), MINT, { token: 't' });
  const { openPoints } = await import('./points.ts');
  openPoints();
  // Without an app the button is left out, so the lookup finds nothing and gives undefined.
  expect(document.querySelector('#sheet [data-ad-line]')?.textContent).toBe(where);
});
