import { readFileSync } from 'node:fs';
import type { Plugin, Rollup } from 'vite';
import { SHELVES } from '../../site/shelves.ts';
import { type Deployment, readDeployment } from '../../src/base/deployment.ts';
import { html as markup } from '../../src/base/html.ts';
import { READS, readPath } from '../../src/catalogue/articles.ts';
import { GAMES } from '../../src/catalogue/index.ts';

const STYLES = ['app', 'game', 'rank', 'shop', 'online'].map((name) => `src/shell/styles/${name}.css`);
export const PAGES = ['index.html', 'auth.html', 'visit/index.html', 'admin/index.html', ...STYLES];
/** For the admin page, which must not load the catalogue. */
const GAME_NAMES = Object.fromEntries(GAMES.map(({ id, name }) => [id, name]));

/** Builds the HTML documents: fills the placeholders of index.html, and derives auth.html from it. */
export function pages(): Plugin[] {
  let deployment = readDeployment({});
  return [
    {
      name: 'template',
      config: () => ({ define: { GAME_NAMES: JSON.stringify(GAME_NAMES) } }),
      configResolved({ env }) {
        deployment = readDeployment(env);
      },
      transformIndexHtml: {
        order: 'pre',
        // The sign-in page is the app page with style sheets that block rendering.
        handler: (html, page) =>
          (page.path === '/auth.html'
            ? readFileSync('index.html', 'utf8').replaceAll(/ media="print" onload="[^"]*"/g, '')
            : html
          )
            .replaceAll('{games}', String(GAMES.length))
            .replace('<!-- lost files -->', () => `<script>${lostFilesScript()}</script>`)
            .replace('<!-- deployment -->', () => String(deploymentTags(deployment)))
            .replace('<!-- games -->', () => String(forReaders()))
            .replace('<!-- site links -->', () => String(bootLinks(deployment))),
      },
    },
    {
      name: 'built-names',
      apply: 'build',
      transformIndexHtml(html, { bundle = {} }) {
        const files = Object.values(bundle);
        return html
          .replaceAll(/\/src\/shell\/styles\/(\w+\.css)/g, (_, name) => `/${files.find(isAsset(name))?.fileName}`)
          .replace('<!-- modules -->', startModules(files).map(preloadTag).join('\n'));
      },
    },
  ];
}

/** The script of the head, without its comments. */
export const lostFilesScript = (): string =>
  readFileSync('src/shell/lost-files.js', 'utf8').replaceAll(/^ *(\/\/|\/?\*).*\n|^ +/gm, '');

const deploymentTags = ({ origin, portalToken }: Deployment) => markup`${origin && fullAddresses(origin)}
${portalToken && markup`<meta name="naver-site-verification" content="${portalToken}">`}`;

/** The tags in which search engines and link previews need absolute addresses. */
const fullAddresses = (host: string) => markup`<link rel="canonical" href="${host}/">
<meta property="og:url" content="${host}/">
<meta property="og:image" content="${host}/og/site.jpg">
<meta property="og:image:width" content="1200">
<meta property="og:image:height" content="630">`;

type Link = readonly [path: string, label: string];
const MAIN_PAGES: readonly Link[] = [
  ['/guide/', '게임 안내'],
  ['/read/', '읽을거리'],
  ['/guide/help.html', '이용 안내'],
];
const OTHER_PAGES: readonly Link[] = [
  ['/about.html', '소개'],
  ['/terms.html', '이용약관'],
  ['/privacy.html', '개인정보 처리방침'],
];
const link = ([path, label]: Link) => markup`<a href="${path}">${label}</a>`;

/** The boot frame's way out when the app does not start. Absolute, as the Android shell's page has another origin. */
const bootLinks = ({ origin }: Deployment) =>
  markup`<nav aria-label="안내">${MAIN_PAGES.map(([path, label]) => link([origin + path, label]))}</nav>`;

/** The content of <noscript>: the way to every page of the static site. */
const forReaders = () => markup`<main class="readers">
<h1>모라솔</h1>
<p>설치도 가입도 없이 바로 하는 무료 미니게임 ${GAMES.length}종이에요. 게임을 하려면 브라우저 설정에서 자바스크립트를 켜 주세요.</p>
${SHELVES.map(
  ({ label, games }) => markup`<h2>${label}</h2>
<ul>${games.map((g) => markup`<li>${link([`/guide/${g.id}.html`, g.name])} ${g.tagline}</li>`)}</ul>
`,
)}<h2>읽을거리</h2>
<ul>${READS.map((read) => markup`<li>${link([readPath(read), read.title])} ${read.desc}</li>`)}</ul>
<h2>안내</h2>
<ul>${[...MAIN_PAGES, ...OTHER_PAGES].map((page) => markup`<li>${link(page)}</li>`)}</ul>
</main>`;

type File = Rollup.OutputAsset | Rollup.OutputChunk;
const isAsset = (name: string) => (file: File) => file.type === 'asset' && file.names.includes(name);
const preloadTag = (file: string) => `<link rel="modulepreload" crossorigin href="/${file}">`;

/** The start-up chunk and all its static imports. Preloading them lets the browser fetch them in parallel. */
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
