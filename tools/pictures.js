// Renders the picture files of public/ from the vector sources in src/ui. Run by hand when those changed:
// node tools/pictures.js
import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { runnerImport } from 'vite';
import { findBrowser } from './browser.js';

const load = async (file) => (await runnerImport(file, { configFile: false, logLevel: 'error' })).module;
const { art, logo } = await load('./src/ui/icons.ts');
const { byId, colorVars, GAMES } = await load('./src/catalogue/index.ts');

const mark = (size) => String(logo(size)).replace('<svg', '<svg xmlns="http://www.w3.org/2000/svg"');
/** For systems that cut the corners themselves. The mark's tiles keep inside their safe zone, a circle of 40 %. */
const square = (size) => mark(size).replace('rx="18"', '');

const browser = await chromium.launch({ executablePath: findBrowser() });

async function render(file, markup, [width, height]) {
  const page = await browser.newPage({ viewport: { width, height } });
  await page.setContent(`<!doctype html><style>body { margin: 0 } svg { display: block }</style>${markup}`);
  await page.screenshot({
    path: `public/${file}`,
    omitBackground: true,
    ...(file.endsWith('.jpg') && { quality: 88 }),
  });
  await page.close();
}

mkdirSync('public/og', { recursive: true });
writeFileSync('public/icons/icon.svg', mark(64));
await render('icons/icon-192.png', mark(192), [192, 192]);
await render('icons/icon-512.png', mark(512), [512, 512]);
await render('icons/icon-maskable-512.png', square(512), [512, 512]);
await render('icons/apple-touch-icon.png', square(180), [180, 180]);

// Five columns of tiles, leaning, that run out of the picture; the first ones lie next to the text.
const SHOWN = `chess     watermelon racing   hearts   tictactoe
               snake     apple10    stack    yut      g2048
               flappy    circuit    splash   sudoku   mines
               whack     memory     janggi   shooter  dots`.split(/\s+/);
const tile = (id) => `<i style="${colorVars(byId(id))}">${art(id)}</i>`;

await render(
  'og/site.jpg',
  `<style>
    body { width: 1200px; height: 630px; overflow: hidden; color: #F4F5FC; font-family: "Noto Sans CJK KR", sans-serif;
      background: radial-gradient(700px 520px at 0 0, #5B7BFF4D, transparent), radial-gradient(800px 600px at 100% 100%, #8A6CFF4D, transparent), #0B0C1A }
    main { position: absolute; left: 72px; top: 0; height: 630px; display: grid; align-content: center; gap: 28px }
    h1 { display: flex; align-items: center; gap: 24px; margin: 0; font-size: 92px; line-height: 1; letter-spacing: -.03em }
    p { margin: 0; font-size: 42px; font-weight: 700; line-height: 1.35 }
    small { color: #B4B8D6; font-size: 28px; font-weight: 700 }
    div { position: absolute; left: 640px; top: -80px; display: grid; grid-template-columns: repeat(5, 156px); gap: 24px; rotate: -10deg }
    i { height: 156px; padding: 20px; box-sizing: border-box; border-radius: 28%; font-style: normal;
      background: linear-gradient(140deg, var(--c1), var(--c2)); box-shadow: 0 16px 32px -12px #000a, 0 1px 0 #ffffff40 inset }
  </style>
  <div>${SHOWN.map(tile).join('')}</div>
  <main>
    <h1>${logo(112)}모라솔</h1>
    <p>설치 · 가입 없이<br>바로 하는 무료 미니게임</p>
    <small>미니게임 ${GAMES.length}종 · 주간 랭킹 · 1:1 대결</small>
  </main>`,
  [1200, 630],
);
await browser.close();
