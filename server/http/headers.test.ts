/*
 * Checks that ad origins widen the policy only on pages that carry ads, and only while a channel
 * is on.
 */
import { expect, test } from 'vitest';
import { readDeployment } from '../../src/base/deployment.ts';
import { SECURITY_HEADERS, securityHeadersOf } from './headers.ts';

/**
 * The zone origin must stay out, as no zone is switched on here. The double space in the last
 * value checks that empty entries are dropped.
 */
const WITH_ADS = readDeployment({
  VITE_WEB_AD_CLIENT: 'ca-pub-1234567890',
  VITE_WEB_AD_SCRIPT: 'https://ads.test/js/show.js',
  VITE_ZONE_ORIGIN: 'https://unused.test',
  VITE_AD_ORIGINS: 'https://*.a.test  https://b.test',
});

test.each(['/index.html', '/guide/', '/en/guide/chess.html', '/read/a.html', '/about.html'])(
  '%s admits the origins of the channels that are on',
  (path) => {
    const policy = securityHeadersOf(path, WITH_ADS)['content-security-policy'];
    expect(policy).toMatch(/script-src [^;]*' https:\/\/ads.test https:\/\/\*.a.test https:\/\/b.test;/);
    // Ad origins alone switch nothing on, so the strict headers remain.
    expect(securityHeadersOf(path, readDeployment({ VITE_AD_ORIGINS: 'https://b.test' }))).toEqual(SECURITY_HEADERS);
  },
);

test.each(['/auth.html', '/visit/', '/admin/index.html', '/delete.html', '/sw.js'])('%s stays strict', (path) => {
  expect(securityHeadersOf(path, WITH_ADS)).toEqual(SECURITY_HEADERS);
});
