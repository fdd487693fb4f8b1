/*
 * Builds the whole site in memory and checks its files, first without settings and then as a
 * deployment with a host, tokens and an APK. `generate` sets the environment, loads the generator
 * afresh and returns the paths with two readers: `file` for a file's text and `select` for parts
 * of a parsed page. The settings must be in place before the import, because the generator's
 * modules work out their constants while they load.
 */
import { createHash } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Window } from 'happy-dom';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { readMeta } from '../src/offline/update.ts';

/**
 * Pages are parsed only for their elements, so the style sheets and scripts that they name are not
 * loaded.
 */
const { DOMParser } = new Window({ settings: { disableCSSFileLoading: true, disableJavaScriptFileLoading: true } });
const parser = new DOMParser();

/** Runs the generator with these deployment settings. */
async function generate(settings: Record<string, string> = {}) {
  // Without the reset, a second call would get the modules cached by the first one, with the first
  // one's settings.
  vi.resetModules();
  for (const [variable, value] of Object.entries(settings)) vi.stubEnv(variable, value);
  const { FILES } = await import('./files.ts');
  // An unknown path gives an empty text, not an error. A check that something is absent would
  // therefore also pass for a misspelt path.
  const file = (path: string) => String(FILES.get(path)?.() ?? '');
  /** The text, or else the attribute, of each match of `selector` in a page. */
  function select(path: string, selector: string, attribute?: string) {
    const page = parser.parseFromString(file(path), 'text/html');
    return [...page.querySelectorAll(selector)].map((el) => (attribute ? el.getAttribute(attribute) : el.textContent));
  }
  return { paths: [...FILES.keys()], file, select };
}
afterEach(() => vi.unstubAllEnvs());

// The site is generated once, while the tests are being collected, because `paths` is needed by
// several of them.
describe('without settings', async () => {
  const { paths, file, select } = await generate();

  test.each([
    ['hearts', ['대결', 'AI 3명과 함께', '쉬움 · 보통 · 어려움']],
    ['spades', ['대결', 'AI와 2:2 팀', '쉬움 · 보통 · 어려움']],
    ['go', ['대결', 'AI 대결', '온라인 대결 (차례대로)', '판 9줄 · 13줄 · 19줄']],
    ['yut', ['대결', 'AI 대결', '온라인 여럿이 (2~4명)', '인원 2인 · 3인 · 4인']],
    ['reaction', ['순발력', '혼자 하기']],
  ])('the chips of %s', (id, chips) => {
    expect(select(`/guide/${id}.html`, '.chips li')).toEqual(chips);
  });

  // Articles exist in Korean only, so the English guide suggests none.
  test.each([
    ['/guide/spider.html', ['freecell-deals', 'spider-rules']],
    ['/en/guide/spider.html', []],
    ['/read/hearts-strategy.html', ['apple10-order', 'spider-rules', 'watermelon-strategy', 'gomoku-renju']],
  ])('the articles that %s suggests', (path, ids) => {
    expect(select(path, '.reads a', 'href')).toEqual(ids.map((id) => `/read/${id}.html`));
  });

  test('an English page keeps its reader in English wherever a copy exists', () => {
    // The language link leads to the Korean copy on purpose and is left out.
    const links = paths
      .filter((path) => path.startsWith('/en/'))
      .flatMap((path) => select(path, 'a:not(.language)', 'href'));
    // An address counts as English if it begins with /en/ or ends in lang=en. The two that remain,
    // the article index and the account deletion page, have no English copy.
    const korean = links.filter((address) => !/^\/en\/|[?&]lang=en$/.test(address ?? ''));
    expect(new Set(korean)).toEqual(new Set(['/read/', '/delete.html']));
  });

  test('English pages keep to the straight quotes of the dictionaries', () => {
    expect(paths.filter((path) => path.startsWith('/en/') && /[‘’“”]/.test(file(path)))).toEqual([]);
  });

  test('nothing offers a download, a mail address or what only an ad pays for', () => {
    // The path is searched together with the text, so a file placed under /download/ fails too,
    // even if no page links to it.
    expect(paths.filter((path) => /\/download\/|mailto:/.test(path + file(path)))).toEqual([]);
    expect(file('/guide/help.html')).not.toContain('자동 농사');
  });
});

test('a deployment gets its origin, its proofs of ownership, and an APK that installed apps find', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'morasol-apk-'));
  // This is 1,572,864 characters of one byte each, so the length is also the file size, and the
  // page must show it as 1.5MB.
  const content = 'x'.repeat(1.5 * 2 ** 20);
  writeFileSync(join(folder, 'app.apk'), content);
  const [short, long] = ['a'.repeat(16), 'b'.repeat(32)];
  // The folder is deleted as soon as the generator has loaded. The checks below still get the
  // APK's content, so it has to be read during loading and not when a file is asked for.
  const { paths, file, select } = await generate({
    VITE_HOST: 'https://m.test',
    VITE_APK: join(folder, 'app.apk'),
    VITE_APK_NOTES: '더 빨라요|더 예뻐요',
    VITE_APK_NOTES_EN: 'Faster',
    VITE_SEARCH_ENGINE_TOKEN: short,
    VITE_OWNERSHIP_TOKEN: long,
  }).finally(() => rmSync(folder, { recursive: true }));

  expect(paths.filter((path) => file(path).includes('localhost'))).toEqual([]);
  expect(file(`/google${short}.html`)).toBe(`google-site-verification: google${short}.html`);
  expect(file(`/${long}.txt`)).toBe(long);

  const [download] = select('/app.html', 'a[download]', 'href');
  // Comparing first and expecting `true` keeps a failure from printing the whole content.
  expect(file(download ?? '') === content).toBe(true);
  expect(select('/app.html', '.facts td')).toEqual(
    expect.arrayContaining(['1.5MB', createHash('sha256').update(content).digest('hex')]),
  );
  const version = JSON.parse(file('/download/version.json'));
  // `readMeta` comes from the app's own update code, so this checks that the app understands the
  // file. The notes setting is split at each bar.
  expect(readMeta(version)).toMatchObject({ bytes: content.length, notes: ['더 빨라요', '더 예뻐요'] });
  expect(version.releaseNotesEn).toEqual(['Faster']);
});
