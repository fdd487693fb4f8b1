/*
 * Checks the notices against the lockfile and the legal texts against the configuration. Package
 * names are followed through their dependencies recursively, and each one found becomes a test
 * case of its own.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { LICENSES, PRIVACY, TERMS } from './legal.ts';

interface Manifest {
  readonly license?: string;
  readonly dependencies?: Readonly<Record<string, string>>;
}
const lock: { packages: Record<string, Manifest> } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
/**
 * The empty path is the project itself, so `needs('')` gives its production dependencies.
 */
const needs = (path: string): string[] => Object.keys(lock.packages[path].dependencies ?? {});
const pathOf = (name: string) => Object.keys(lock.packages).find((path) => path.endsWith(`node_modules/${name}`)) ?? '';
const withNeeds = (name: string): string[] => [name, ...needs(pathOf(name)).flatMap(withNeeds)];

/** Development dependencies whose code ends up in the client's bundle. */
const BUNDLED = ['three', 'uqr'];

test.each([...needs(''), ...BUNDLED].flatMap(withNeeds))('the notices name %s and its licence', (name) => {
  const { license } = lock.packages[pathOf(name)];
  // For uqr this wants its heading, then a paragraph that reaches `· MIT` before any tag.
  expect(String(LICENSES)).toMatch(new RegExp(`<h3>${name}</h3>\\s*<p>[^<]*· ${license}`));
});

test('the documents follow the configuration', async () => {
  expect(String(TERMS)).toContain('지금 이 버전에는 광고가 없어요.');
  expect(String(PRIVACY)).toMatch(
    /테스트 기간에는 앱을 전달받은 곳으로 알려 주세요\.<\/p>\s*<p>시행일: 2026년 10월 27일<\/p>\s*$/,
  );

  // legal.ts builds its texts while it loads, so the stubs need a fresh import; the one at the top
  // keeps the old texts.
  vi.resetModules();
  vi.stubEnv('VITE_WEB_AD_CLIENT', 'ca-pub-1234567890');
  vi.stubEnv('VITE_WEB_AD_SCRIPT', 'https://ads.test/show.js');
  vi.stubEnv('VITE_CONTACT', 'help@morasol.test');
  const released = await import('./legal.ts');
  for (const text of [released.TERMS, released.PRIVACY].map(String)) {
    expect(text).toContain('광고는 Google AdSense(웹)에서 와요.');
    expect(text).not.toContain('광고가 없어요.');
    expect(text).toContain('help@morasol.test');
  }
});
