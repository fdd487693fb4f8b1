// The generator's entry: every file of the site. tools/vite/site.ts writes them into the build, or serves them.

import { renderSVG } from 'uqr';
import { READS } from '../src/catalogue/articles.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { APP_QR, LATEST_APK, VERSION_FILE } from '../src/offline/download.ts';
import { CRAWLER_FILES } from './crawlers.ts';
import { type Edition, ENGLISH, KOREAN } from './edition.ts';
import { framed, type Page, STYLE_SHEET, urlOf } from './frame.ts';
import { aboutPage } from './pages/about.ts';
import { articleIndex, articlePage } from './pages/article.ts';
import { downloadPage } from './pages/download.ts';
import { gamePage } from './pages/game.ts';
import { guideIndex } from './pages/guide-index.ts';
import { helpPage } from './pages/help.ts';
import { deletionPage, LEGAL_TEXTS, legalPage } from './pages/legal.ts';
import { APK, type Apk, versionFile } from './release.ts';
import { styleSheet } from './styles.ts';
import { articleOf, guideOf } from './texts.ts';

export { SCRIPTS } from './frame.ts';

/**
 * The content is made only when the function is called, so listing the paths does not render the
 * pages.
 */
type File = readonly [path: string, make: () => string | Uint8Array];

/**
 * An address that ends in a slash becomes an index file: /guide/ gives /guide/index.html, and
 * /en/guide/index.html in English. Other addresses stay as they are.
 */
const pageFile = (edition: Edition, page: Page): File => [
  edition.href(page.path).replace(/\/$/, '/index.html'),
  () => String(framed(edition, page)),
];

/**
 * Runs once per edition. A game without a guide text adds an empty list, which `flatMap` drops, so
 * it gets no page. The legal texts skip `pageFile` because `legalPage` makes the complete
 * document, without the common frame.
 */
function filesIn(edition: Edition): File[] {
  const guides = GAMES.flatMap((g) => {
    const guide = guideOf(g);
    return guide ? gamePage(edition, g, guide) : [];
  });
  const pages = [guideIndex(edition), ...guides, helpPage(edition), aboutPage(edition), downloadPage(edition)];
  return [
    ...pages.map((page) => pageFile(edition, page)),
    ...LEGAL_TEXTS.map((text): File => [edition.href(text.own[0]), () => String(legalPage(edition, text))]),
  ];
}

/**
 * Articles without a text are dropped here, although the sitemap still lists them. The rest are
 * framed in the Korean edition only.
 */
const articles = READS.flatMap((read) => {
  const article = articleOf(read);
  return article ? articlePage(read, article) : [];
});

/**
 * The same bytes are served at two addresses, the release's own path and the fixed `LATEST_APK`.
 * The QR code holds the full address of the Korean app page, so it depends on the configured host.
 */
const apkFiles = (apk: Apk): File[] => [
  [apk.path, () => apk.content],
  [LATEST_APK, () => apk.content],
  [VERSION_FILE, () => JSON.stringify(versionFile(apk))],
  [APP_QR, () => renderSVG(urlOf(KOREAN, '/app.html'), { border: 2 })],
];

/** Each file's path, and the function that makes its content. */
export const FILES: ReadonlyMap<File[0], File[1]> = new Map([
  ...filesIn(KOREAN),
  ...filesIn(ENGLISH),
  ...[articleIndex(), ...articles].map((page) => pageFile(KOREAN, page)),
  ['/delete.html', () => String(deletionPage())],
  [STYLE_SHEET, () => styleSheet('base', 'site')],
  ...Object.entries(CRAWLER_FILES).map(([path, content]): File => [path, () => content]),
  ...(APK ? apkFiles(APK) : []),
]);
