import { readFileSync } from 'node:fs';
import type { Plugin, Rollup } from 'vite';
import { html as markup } from '../../src/base/html.ts';
import { CATS, GAMES, inCat } from '../../src/catalogue/index.ts';

const STYLES = ['app', 'game', 'rank', 'shop', 'online'].map((name) => `src/shell/styles/${name}.css`);
export const PAGES = ['index.html', 'auth.html', ...STYLES];

/** The documents: what they share, and what only the build knows. */
export function pages(): Plugin[] {
  let host = '';
  return [
    {
      name: 'template',
      configResolved({ env }) {
        host = env.VITE_HOST ?? '';
      },
      transformIndexHtml: {
        order: 'pre',
        // The sign-in page is the app page with style sheets that block.
        handler: (html, page) =>
          (page.path === '/auth.html'
            ? readFileSync('index.html', 'utf8').replaceAll(/ media="print" onload="[^"]*"/g, '')
            : html
          )
            .replace('<!-- origin -->', () => (host ? String(fullAddresses(host)) : ''))
            .replace('<!-- games -->', () => String(forReaders())),
      },
    },
    {
      name: 'built-names',
      apply: 'build',
      transformIndexHtml(html, { bundle = {} }) {
        const files = Object.values(bundle);
        return html
          .replaceAll(/\/src\/shell\/styles\/(\w+\.css)/g, (_, name) => `/${files.find(isAsset(name))?.fileName}`)
          .replace('<!-- modules -->', startModules(files).map(hint).join('\n'));
      },
    },
  ];
}

/** What search engines and shared links want in full. A build that was not told its address leaves it out. */
const fullAddresses = (host: string) => markup`<link rel="canonical" href="${host}/">
<meta property="og:url" content="${host}/">
<meta property="og:image" content="${host}/og/site.jpg">
<meta property="og:image:width" content="1200">
<meta property="og:image:height" content="630">`;

/** For those without scripts: what there is to play, each game on the first of its shelves. */
function forReaders() {
  const [, ...shelves] = CATS;
  const on = (shelf: (typeof CATS)[number]) => GAMES.filter((g) => shelves.find(({ id }) => inCat(g, id)) === shelf);
  return markup`<main class="readers">
<h1>모라솔</h1>
<p>설치도 가입도 없이 바로 하는 무료 미니게임 ${GAMES.length}종이에요. 게임을 하려면 브라우저 설정에서 자바스크립트를 켜 주세요.</p>
${shelves.map(
  (shelf) => markup`<h2>${shelf.name}</h2>
<ul>${on(shelf).map((g) => markup`<li><b>${g.name}</b> ${g.tagline}</li>`)}</ul>
`,
)}</main>`;
}

type File = Rollup.OutputAsset | Rollup.OutputChunk;
const isAsset = (name: string) => (file: File) => file.type === 'asset' && file.names.includes(name);
const hint = (file: string) => `<link rel="modulepreload" crossorigin href="/${file}">`;

/** The start-up's own chunk, then what it imports, level by level: the browser fetches all of them at once. */
function startModules(files: File[]): string[] {
  const chunks = files.filter((file) => file.type === 'chunk');
  const found = new Set<string>();
  let level = chunks.filter((chunk) => chunk.name === 'start').map((chunk) => chunk.fileName);
  while (level.length) {
    for (const file of level) found.add(file);
    level = chunks
      .filter((chunk) => level.includes(chunk.fileName))
      .flatMap((chunk) => chunk.imports)
      .filter((file) => !found.has(file))
      .sort();
  }
  return [...found];
}
