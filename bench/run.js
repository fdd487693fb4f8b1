// What the player feels, measured on the built app and, for frames, on its source. Prints a table; judges nothing.
import { spawn } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium, devices } from '@playwright/test';
import { createServer, runnerImport } from 'vite';
import { findBrowser } from '../tools/browser.js';

const PORT = 8797;
const PHONE = { ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 };
const rows = [];
const row = (what, figure, budget = '') => rows.push({ what, figure, budget });
const ms = (n) => `${n < 10 ? n.toFixed(1) : Math.round(n)} ms`;
const median = (list) => list.toSorted((a, b) => a - b)[Math.floor(list.length / 2)];

sizes();
const data = mkdtempSync(join(tmpdir(), 'morasol-bench-'));
const server = spawn('node', ['out/main.js'], { env: { ...process.env, PORT, DATA: data } });
const browser = await chromium.launch({ executablePath: findBrowser() });
try {
  await new Promise((ready) => server.stdout.once('data', ready));
  await home();
  await tapToSheet();
  await frames();
  await chess();
} finally {
  await browser.close();
  server.kill();
  rmSync(data, { recursive: true, force: true });
}
console.table(Object.fromEntries(rows.map(({ what, ...rest }) => [what, rest])));
process.exit(); // the source server may keep a watcher

function sizes() {
  const gzipped = (file) => gzipSync(readFileSync(join('dist', file))).length / 1000;
  const start = [...readFileSync('dist/index.html', 'utf8').matchAll(/(?:src|href)="\/(assets\/[^"]+\.js)"/g)];
  row(
    'script before home answers',
    `${start.reduce((sum, [, file]) => sum + gzipped(file), 0).toFixed(1)} kB`,
    '100 kB',
  );
  const games = readdirSync('src/games', { withFileTypes: true }).filter((entry) => entry.isDirectory());
  const own = readdirSync('dist/assets')
    .filter((file) => games.some(({ name }) => file.startsWith(`${name}-`) && file.endsWith('.js')))
    .map((file) => ({ file, size: gzipped(`assets/${file}`) }))
    .sort((a, b) => b.size - a.size);
  row(`largest game (${own[0].file.split('-')[0]})`, `${own[0].size.toFixed(1)} kB`, '25 kB');
}

/** A page of its own, with the processor slowed. */
async function open(path, slower, before = () => {}) {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slower });
  await page.addInitScript(before);
  await page.goto(path);
  return page;
}

async function home() {
  const firsts = [];
  const longest = [];
  for (let i = 0; i < 5; i++) {
    const page = await open(`http://localhost:${PORT}/`, 4, () => {
      globalThis.longest = 0;
      new PerformanceObserver((list) => {
        for (const task of list.getEntries()) globalThis.longest = Math.max(globalThis.longest, task.duration);
      }).observe({ type: 'longtask', buffered: true });
    });
    await page.locator('.game-card').first().waitFor();
    await page.waitForTimeout(3000);
    const seen = await page.evaluate(() => [
      performance.getEntriesByName('first-contentful-paint')[0].startTime,
      globalThis.longest,
    ]);
    firsts.push(seen[0]);
    longest.push(seen[1]);
    await page.context().close();
  }
  row('home: first content, processor 4 times slower', ms(median(firsts)), '1000 ms');
  row('home: longest task, processor 4 times slower', ms(median(longest)), '100 ms');
}

async function tapToSheet() {
  const times = [];
  for (let i = 0; i < 7; i++) {
    const page = await open(`http://localhost:${PORT}/`, 1);
    const card = page.locator('.game-card[data-game="slide"]');
    await card.scrollIntoViewIfNeeded();
    times.push(
      await card.evaluate(
        (el) =>
          new Promise((done) => {
            const sheet = document.getElementById('sheet');
            const began = performance.now();
            new MutationObserver(() => sheet.hidden || done(performance.now() - began)).observe(sheet, {
              attributes: true,
            });
            el.click();
          }),
      ),
    );
    await page.context().close();
  }
  row('tap on a game to its sheet, code not loaded', ms(median(times)), '150 ms');
}

async function frames() {
  const vite = await createServer({ logLevel: 'error', cacheDir: join(data, 'vite'), server: { port: PORT + 1 } });
  await vite.listen();
  const page = await open(`http://localhost:${PORT + 1}/`, 1);
  await page.locator('#app:visible').waitFor();
  const costs = await page.evaluate(() => import('/bench/engine.ts').then((bench) => bench.frameCosts()));
  for (const { what, median, p99, budget } of costs) {
    row(`frame: ${what}`, `${median.toFixed(1)} / ${p99.toFixed(1)} ms`, `${budget} / 8 ms`);
  }
  await page.context().close();
  void vite.close();
}

async function chess() {
  const { module } = await runnerImport('./bench/chess.ts');
  const { leaves, ours, theirs } = module.perftRace();
  row(`chess: ${leaves.toLocaleString('en-US')} positions counted`, ms(ours), `a known library: ${ms(theirs)}`);
  row('chess: positions searched a second', Math.round(module.nodesPerSecond()).toLocaleString('en-US'));
  row('chess: hard with an eighth of its time against easy, points in 4 games', module.duel(4));
}
