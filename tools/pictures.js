// Renders the picture files of public/: the app's icons, and the sharing pictures of the site and of every game in both
// languages. Run by hand when the app mark, or a game's art, name, tagline or colours changed: node tools/pictures.js
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { runnerImport } from 'vite';
import { findBrowser } from './browser.js';

const load = async (file) => (await runnerImport(file, { configFile: false, logLevel: 'error' })).module;
const { art, logo } = await load('./src/ui/icons.ts');
const { byId, colorVars, GAMES } = await load('./src/catalogue/index.ts');
const { html } = await load('./src/base/html.ts');
const { KOREAN, ENGLISH } = await load('./site/edition.ts');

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
    ...(file.endsWith('.jpg') && { quality: 72 }),
  });
  await page.close();
}

writeFileSync('public/icons/icon.svg', mark(64));
await render('icons/icon-192.png', mark(192), [192, 192]);
await render('icons/icon-512.png', mark(512), [512, 512]);
await render('icons/icon-maskable-512.png', square(512), [512, 512]);
await render('icons/apple-touch-icon.png', square(180), [180, 180]);

/** Renders a sharing picture: `scene` on the night, between two glows. */
const share = ({ lang }, name, [glow1, glow2], scene) =>
  render(
    `og/${lang === 'en' ? 'en/' : ''}${name}.jpg`,
    `<style>
      body { width: 1200px; height: 630px; overflow: hidden; color: #F4F5FC; font-family: "Noto Sans CJK KR", sans-serif; word-break: keep-all;
        background: radial-gradient(700px 520px at 0 0, ${glow1}4D, transparent), radial-gradient(800px 600px at 100% 100%, ${glow2}4D, transparent), #0B0C1A }
      main { position: absolute; left: 72px; top: 0; width: 620px; height: 630px; display: grid; align-content: center; gap: 28px }
      h1, header { display: flex; align-items: center; gap: 24px; margin: 0; font-weight: 700; letter-spacing: -.03em }
      h1 { font-size: 92px; line-height: 1.05 }
      header { gap: 16px; font-size: 36px }
      p { margin: 0; font-size: 42px; font-weight: 700; line-height: 1.35; text-wrap: balance }
      header ~ p { font-size: 34px }
      small { color: #B4B8D6; font-size: 28px; font-weight: 700 }
      .wall { position: absolute; left: 640px; top: -80px; display: grid; grid-template-columns: repeat(5, 156px); gap: 24px; rotate: -10deg }
      .one { position: absolute; left: 750px; top: 130px; width: 370px; rotate: -6deg }
      i { display: block; padding: 13%; border-radius: 28%; font-style: normal;
        background: linear-gradient(140deg, var(--c1), var(--c2)); box-shadow: 0 16px 32px -12px #000a, 0 1px 0 #ffffff40 inset }
    </style>${scene}`,
    [1200, 630],
  );

const tile = (g) => `<i style="${colorVars(g)}">${art(g.id)}</i>`;

// Five columns of tiles, leaning, that run out of the picture; the first ones lie next to the text.
const WALL = `chess     watermelon racing   hearts   tictactoe
              snake     apple10    stack    yut      g2048
              flappy    circuit    splash   sudoku   mines
              whack     memory     janggi   shooter  dots`.split(/\s+/);

const siteScene = ({ say, product }) => `<div class="wall">${WALL.map(byId).map(tile).join('')}</div>
  <main>
    <h1>${logo(112)}${product}</h1>
    <p>${say(['설치 · 가입 없이<br>바로 하는 무료 미니게임', 'Free mini games.<br>No install, no sign-up.'])}</p>
    <small>${say([`미니게임 ${GAMES.length}종 · 주간 랭킹 · 1:1 대결`, `${GAMES.length} games · rankings · 1:1 matches`])}</small>
  </main>`;

/** A word joiner after the dash keeps "2–4" on one line. */
const keepRanges = (text) => text.replaceAll('–', '–\u2060');

const gameScene = ({ say, product, fromApp }, g) => `<div class="one">${tile(g)}</div>
  <main>
    <header>${logo(56)}${product}</header>
    ${html`<h1>${fromApp(g.name)}</h1><p>${keepRanges(fromApp(g.tagline))}</p>`}
    <small>${say(['설치 · 가입 없이 무료로 바로 하기', 'Play free · no install, no sign-up'])}</small>
  </main>`;

for (const edition of [KOREAN, ENGLISH]) {
  await share(edition, 'site', ['#5B7BFF', '#8A6CFF'], siteScene(edition));
  for (const g of GAMES) await share(edition, g.id, [g.color, g.c2], gameScene(edition, g));
}
await browser.close();
