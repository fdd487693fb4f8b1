/*
 * Drives the built client in a browser through installs, updates and failures of its service
 * worker, with connections cut or single requests held back. Most tests use the site fixture, a
 * private copy of the build behind its own server, whose switches they set while the page runs. An
 * update takes three steps in order: deploy rewrites files on disk, lookForUpdate makes the
 * browser compare them, and isWaiting confirms that the new worker has been installed beside the
 * old one. The mark on the html element then tells which version a window shows.
 */
import { createHash } from 'node:crypto';
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test as base, expect, type Page } from '@playwright/test';
import { files } from '../server/http/files.ts';
import type { OfflineList } from '../src/offline/versions.ts';
import { button, input, tab } from './signup.ts';
import { solve, watchNumbers } from './slide.ts';

/** A copy of the built client on a port of its own, so that a test can deploy to it and break it. */
async function newSite() {
  const folder = mkdtempSync(join(tmpdir(), 'morasol-site-'));
  cpSync('dist', folder, { recursive: true });
  const read = (path: string) => readFileSync(join(folder, path), 'utf8');
  const write = (path: string, text: string) => writeFileSync(join(folder, path), text);
  const page = read('index.html');
  const { files: built }: OfflineList = JSON.parse(read('offline.json'));
  const serve = files(folder);
  const site = {
    url: '',
    write,
    /** Drops every connection. */
    down: false,
    listed: built.map((file) => file.path),
    /** The paths that the service worker fetched while installing. */
    fetched: [] as string[],
    /** Awaited before each install request is served; true makes it fail with 503. */
    gate: async (_path: string): Promise<boolean> => false,
    /** Publishes a version whose page carries this mark. */
    deploy(mark: string): void {
      // Read from disk again, since a second deploy must replace the version that the first one
      // wrote into sw.js, not the built one.
      const list: OfflineList = JSON.parse(read('offline.json'));
      const marked = page.replace('<html', `<html data-mark="${mark}"`);
      const hash = createHash('sha256').update(marked).digest('hex');
      const version = hash.slice(0, 12);
      write('index.html', marked);
      // Changed bytes in the worker's script are what makes the browser's update check install a
      // new worker.
      write('sw.js', read('sw.js').replaceAll(list.version, version));
      // The other files keep their hashes, so an update can take them from what is already stored.
      const changed = list.files.map((file) => (file.path === 'index.html' ? { ...file, hash } : file));
      write('offline.json', JSON.stringify({ ...list, version, files: changed }));
    },
    close(): void {
      server.close();
      server.closeAllConnections();
      rmSync(folder, { recursive: true });
    },
  };
  const server = createServer(async (req, res) => {
    // Without an answer the browser sees a network failure, which an error status would not be.
    if (site.down) return req.destroy();
    const url = new URL(req.url ?? '/', 'http://localhost');
    // The v parameter marks an install request, even when it has no value, as in /?v; others go
    // straight to the files.
    if (url.searchParams.has('v')) {
      // Noted before the gate is awaited, so a test can see that a request has arrived while it is
      // still held.
      site.fetched.push(url.pathname);
      if (await site.gate(url.pathname)) return res.writeHead(503).end();
    }
    serve(req, res, url);
  });
  await new Promise<void>((done) => server.listen(0, done));
  site.url = `http://localhost:${(server.address() as AddressInfo).port}/?sw`;
  return site;
}
const test = base.extend<{ site: Awaited<ReturnType<typeof newSite>> }>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixtures' names from here
  site: async ({}, use) => {
    const site = await newSite();
    // Playwright comes back here after a failed test too, so the server and the folder do not
    // outlive it.
    await use(site);
    site.close();
  },
});

const isInstalled = (page: Page) => page.waitForFunction(() => navigator.serviceWorker.controller !== null);
/**
 * The state is undefined until a new worker has finished its install and waits behind the active
 * one, so the poll goes on till then.
 */
const isWaiting = (page: Page) =>
  expect
    .poll(() => page.evaluate(async () => (await navigator.serviceWorker.getRegistration())?.waiting?.state))
    .toBe('installed');
/** Triggers the update check that a browser runs from time to time. */
const lookForUpdate = (page: Page) =>
  page.evaluate(() => void navigator.serviceWorker.getRegistration().then((found) => found?.update()));
/** Deploys version b, and waits until the browser has installed it. */
async function deployUpdate(page: Page, site: { deploy(mark: string): void }): Promise<void> {
  // Needs a page that a worker already controls: with no older one in use, the new worker would
  // not stay waiting.
  site.deploy('b');
  await lookForUpdate(page);
  await isWaiting(page);
}
const mark = (page: Page) => page.locator('html').getAttribute('data-mark');

test('the app opens without a network, at a game address too', async ({ page, context }) => {
  await page.goto('/?sw');
  await isInstalled(page);
  await context.setOffline(true);
  // The chess address has not been visited before, so the worker has to answer it with the app
  // page.
  for (const path of ['/', '/play/chess']) {
    await page.goto(path);
    await expect(page.locator('#app')).toBeVisible();
  }
});

test('after a hard reload, which goes past the worker, the settings say that the app is ready offline', async ({
  page,
  context,
}) => {
  await page.goto('/?sw');
  await isInstalled(page);
  const devtools = await context.newCDPSession(page);
  await Promise.all([page.waitForEvent('load'), devtools.send('Page.reload', { ignoreCache: true })]);
  await tab(page, 'settings').click();
  await expect(page.getByText('오프라인 준비 완료')).toBeVisible();
});

test('without a network every tab opens, and a game that was never opened is played to its end', async ({
  page,
  site,
}) => {
  await watchNumbers(page);
  await page.goto(site.url);
  await isInstalled(page);
  site.down = true;
  await page.reload();
  for (const [id, text] of Object.entries({
    rank: '랭킹을 불러오지 못했어요',
    shop: '워터파크',
    profile: '정원 들어가기',
    settings: '오프라인 준비 완료',
  })) {
    await tab(page, id).click();
    await expect(page.locator(`#screen-${id}`)).toContainText(text);
  }
  await tab(page, 'home').click();
  await page.locator('#homeGrid [data-game="slide"]').click();
  await button(page, '3×3').click();
  await button(page, '게임 시작').click();
  await solve(page);
  await expect(page.getByRole('heading', { name: '게임 종료' })).toBeVisible();
});

test('after a deploy, no page is shown offline from a copy whose scripts may be gone', async ({
  page,
  context,
  site,
}) => {
  const visit = (path: string) => page.goto(new URL(path, site.url).href);
  await page.goto(site.url);
  await isInstalled(page);
  // Written after the install, so it is not in the offline list. A copy kept from this visit would
  // show the mark "old copy" instead of b.
  site.write('extra.html', '<!doctype html><html data-mark="old copy">');
  await visit('/extra.html');
  await visit('/');
  await deployUpdate(page, site);
  await page.reload();
  await expect.poll(() => mark(page).catch(() => null)).toBe('b');

  await context.setOffline(true);
  site.down = true;
  await visit('/extra.html');
  expect(await mark(page)).toBe('b');
  await visit('/auth.html?auth=login');
  await expect(page.locator('#auth')).toBeVisible();
  expect(await mark(page)).toBeNull(); // the sign-in document itself, not the app page in its place
});

test('a window keeps its version until it is loaded anew', async ({ page, context, site }) => {
  await page.goto(site.url);
  await isInstalled(page);
  site.fetched = [];
  await deployUpdate(page, site);
  expect(site.fetched).toEqual(['/offline.json', '/index.html']);

  const second = await context.newPage();
  await second.goto(site.url);
  await expect.poll(() => mark(second)).toBe('b');
  expect(await mark(page)).toBeNull();
  // A window's later requests must be answered from its own version as well, or it could mix files
  // of two versions.
  expect(await page.evaluate(async () => (await fetch('/index.html')).text())).not.toContain('data-mark');

  await page.reload();
  expect(await mark(page)).toBe('b');
  const versions = () => page.evaluate(async () => (await caches.keys()).filter((name) => name.startsWith('qm-app-')));
  await expect.poll(async () => (await versions()).length).toBe(1);
});

test('a page that returns from the cache is loaded anew if its version has been replaced', async ({ page, site }) => {
  await page.goto(site.url);
  await isInstalled(page);
  await page.evaluate(() => {
    // This mark exists in the open document alone, so it is gone once the page has been loaded
    // anew.
    document.documentElement.dataset.mark = 'returned';
    const { controller } = navigator.serviceWorker;
    if (controller) Object.defineProperty(controller, 'state', { value: 'redundant' });
    dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
  });
  // A read broken off by the reload must not count as null, the value that the test waits for.
  await expect.poll(() => mark(page).catch(() => 'reloading')).toBeNull();
});

test('a new version does not reload the sign-up under a player who is filling it in', async ({
  page,
  context,
  site,
}) => {
  await page.goto(site.url);
  await isInstalled(page);
  await deployUpdate(page, site);
  let goOn = () => {};
  // goOn does nothing until a request reaches the gate; then it lets that request through, since
  // false means no 503.
  site.gate = () => new Promise((done) => (goOn = () => done(false)));
  await page.evaluate(() => void fetch('/?v')); // the new version is switched on when the old one has no request left

  const form = await context.newPage();
  await form.goto(new URL('/auth.html?auth=signup', site.url).href);
  await input(form, '이메일').fill('mint@example.com');
  // A window that has decided not to reload asks the new worker for its status.
  const decided = form.evaluate(
    () =>
      new Promise<void>((done) =>
        navigator.serviceWorker.addEventListener('message', ({ data }) => data.t === 'sw-status' && done()),
      ),
  );
  // Released after the form has been filled in, so the switch to version b happens under the
  // player's hands.
  goOn();
  await decided;
  await expect(input(form, '이메일')).toHaveValue('mint@example.com');
});

test('a version that installs while another is switched on keeps its files', async ({ page, context, site }) => {
  await page.goto(site.url);
  await isInstalled(page);
  await deployUpdate(page, site);

  let goOn = () => {};
  const held = new Promise<boolean>((done) => {
    goOn = () => done(false);
  });
  // Other paths get false and are served at once; /index.html waits until goOn settles held.
  site.gate = async (path) => path === '/index.html' && held;
  site.deploy('c');
  site.fetched = [];
  await lookForUpdate(page);
  // Version c must be in the middle of its install before the second window has b switched on.
  await expect.poll(() => site.fetched).toContain('/index.html');
  const second = await context.newPage();
  await second.goto(site.url);
  await expect.poll(() => mark(second)).toBe('b');
  goOn();
  await isWaiting(second);

  const third = await context.newPage();
  await third.goto(site.url);
  await expect.poll(() => mark(third)).toBe('c');
  await context.setOffline(true);
  const missing = await third.evaluate(async (paths) => {
    const found = await Promise.all(paths.map((path) => fetch(`/${path}`).catch(() => null)));
    return paths.filter((_, i) => !found[i]?.ok);
  }, site.listed);
  expect(missing).toEqual([]);
});

test('an install that failed goes on where it stopped', async ({ page, site }) => {
  const last = '/manifest.webmanifest';
  site.gate = async (path) => path === last;
  await page.goto(site.url);
  await expect.poll(() => site.fetched).toContain(last);
  // A first install that fails leaves no registration behind, so its end can be seen here.
  await expect
    .poll(() => page.evaluate(async () => Boolean(await navigator.serviceWorker.getRegistration())))
    .toBe(false);

  site.gate = async () => false;
  site.fetched = [];
  await page.reload();
  await isInstalled(page);
  // The files stored before the failure are kept, so the list and the file that got 503 are the
  // ones left to fetch.
  expect(site.fetched).toEqual(['/offline.json', last]);
});
