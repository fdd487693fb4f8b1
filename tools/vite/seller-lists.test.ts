/*
 * Passes raw settings through readDeployment and sellerListsOf and compares the whole result, so
 * an unexpected extra file fails a row too.
 */
import { expect, test } from 'vitest';
import { readDeployment } from '../../src/base/deployment.ts';
import { sellerListsOf } from './seller-lists.ts';

/**
 * Serves both files, because the app id `ca-app-pub-1234567890~55` and the client
 * `ca-pub-1234567890` both reduce to `pub-1234567890`.
 */
const LINE = 'google.com, pub-1234567890, DIRECT, f08c47fec0942fa0\n';
const ZONES = { VITE_ZONE_ORIGIN: 'https://zones.test', VITE_ZONE_HOME: 'a'.repeat(32) };
const HOST = { VITE_HOST: 'https://service.test' };
const DISPLAY = { VITE_WEB_AD_CLIENT: 'ca-pub-1234567890', VITE_WEB_AD_SCRIPT: 'https://ads.test/show.js' };

// With zones alone, ads.txt must be one comment line, as `.` matches no line break.
test.each([
  ['no settings', {}, {}],
  ['zones without a host', ZONES, {}],
  ['app ads', { VITE_AD_APP: 'ca-app-pub-1234567890~55' }, { 'app-ads.txt': LINE }],
  ['zones', { ...HOST, ...ZONES }, { 'ads.txt': expect.stringMatching(/^#.*\n$/) }],
  ['zones and display ads', { ...HOST, ...ZONES, ...DISPLAY }, { 'ads.txt': LINE }],
])('the seller lists with %s', (_, env, lists) => {
  expect(sellerListsOf(readDeployment(env))).toEqual(lists);
});
