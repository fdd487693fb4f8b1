// The frame of every page but the legal ones: head, header, ad place, footer and scripts.

import { CHANNELS } from '../src/ads/channels.ts';
import { APP } from '../src/base/app.ts';
import { HOST, hasContact } from '../src/base/config.ts';
import { DEPLOYMENT } from '../src/base/deployment.ts';
import { html, joinParticles, type Markup } from '../src/base/html.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { logo } from '../src/ui/icons.ts';
import { type Edition, ENGLISH, otherEdition } from './edition.ts';
import type { Both } from './kit/text.ts';

/**
 * What a page module hands to `framed`. One value describes one edition's page, but `path` stays
 * the Korean address in both, and the frame derives the edition's own address from it.
 */
export interface Page {
  /** The address of the Korean copy. */
  readonly path: string;
  /**
   * Set this when there is no English copy. It removes the alternate links from the head and the
   * language link from the header, which would otherwise lead to a missing page.
   */
  readonly koreanOnly?: true;
  readonly title: string;
  readonly description: string;
  /** The name of the sharing picture: a game's id. Default: the site's picture. */
  readonly picture?: string;
  /** Blocks of schema.org data. */
  readonly data?: readonly object[];
  /**
   * `framed` runs this through `typeset`, so a page need not do so itself.
   */
  readonly main: Markup;
}

/**
 * The head links to this address and the generator stores the sheet under it, so both follow a
 * change made here.
 */
export const STYLE_SHEET = '/guide/site.css';
/** The scripts of the frame: each one's address, and the source that it is built from. */
export const SCRIPTS = ['presence-lite', ...(CHANNELS.zones ? ['ad-manager'] : [])].map((name) => ({
  path: `/guide/${name}.js`,
  entry: `src/shell/pages/${name}.ts`,
}));

/**
 * Pairs like this one hold the Korean text first and the English second.
 */
export const GUIDE: Both = ['게임 안내', 'Game guide'];
export const HELP: Both = ['이용 안내', 'Help'];
export const ABOUT: Both = ['소개', 'About'];

/**
 * The address is the Korean one. It is turned into the edition's address only when the link is
 * written.
 */
type Link = readonly [address: string, label: Both];
/**
 * The order matters to `header`, which marks the last section whose address begins the page's
 * path. /guide/help.html must stand after /guide/, or the help page would be marked as the game
 * guide.
 */
const SECTIONS: readonly Link[] = [
  ['/guide/', GUIDE],
  ['/read/', ['읽을거리', 'Articles (Korean)']],
  ['/guide/help.html', HELP],
  ['/about.html', ABOUT],
  ...(DEPLOYMENT.apk ? [['/app.html', ['앱 받기', 'Get the app']] as const] : []),
];
export const PRIVACY_LINK: Link = ['/privacy.html', ['개인정보처리방침', 'Privacy Policy']];
export const TERMS_LINK: Link = ['/terms.html', ['이용약관', 'Terms of Service']];
/**
 * This page has no English copy, so the English edition keeps the address and says so in the
 * label.
 */
export const DELETION_LINK: Link = ['/delete.html', ['계정 삭제 안내', 'Account deletion (Korean)']];

/**
 * For the English edition /about.html becomes /en/about.html, / becomes /?lang=en, and /read/
 * stays as it is.
 */
export const urlOf = (edition: Edition, path: string): string => HOST + edition.href(path);
/**
 * A page without a picture passes undefined, which selects 'site'. For the game go the English
 * picture is /og/en/go.jpg.
 */
export const pictureUrl = ({ lang }: Edition, name = 'site'): string =>
  `${HOST}/og/${lang === 'en' ? 'en/' : ''}${name}.jpg`;

/** The languages of a page with two copies, each with the address that serves it. */
export const alternatesOf = (path: string): (readonly [hreflang: string, url: string])[] => [
  ['ko', HOST + path],
  ['en', urlOf(ENGLISH, path)],
  ['x-default', urlOf(ENGLISH, path)],
];

/** Puts text into a page unescaped. Only for what the generator itself has made. */
export const verbatim = (text: string): Markup => html(Object.assign([text], { raw: [text] }));

/** A page's main part, in which no line begins with a lone particle. */
export const typeset = (main: Markup): Markup => verbatim(joinParticles(String(main)));

export const link = (edition: Edition, [address, label]: Link): Markup =>
  html`<a href="${edition.href(address)}">${edition.say(label)}</a>`;

/**
 * Gives false instead of a link when no contact is configured, so a caller has to allow for both.
 */
export const contactLink = ({ say }: Edition): Markup | false =>
  hasContact && html`<a href="mailto:${APP.contact}">${say(['문의', 'Contact'])} ${APP.contact}</a>`;

/**
 * Everything but the prefix comes from the other edition, so the label is in the language it leads
 * to: a Korean page shows "English". `path` is again the Korean address. Use it only for pages
 * that have both copies.
 */
export function languageLink(edition: Edition, path: string, prefix = ''): Markup {
  const { lang, href, say } = otherEdition(edition);
  return html`<a class="language" href="${href(path)}" lang="${lang}" hreflang="${lang}">${prefix}<span>${say(['한국어', 'English'])}</span></a>`;
}

/**
 * Only the main part is typeset; the header and footer are written as they are. The deferred
 * scripts run after the page is parsed, in the order of `SCRIPTS`.
 */
export const framed = (edition: Edition, page: Page): Markup => html`<!doctype html>
<html lang="${edition.lang}">
<head>
${head(edition, page)}
</head>
<body>
${header(edition, page)}
<main>
${typeset(page.main)}
<div class="place" data-adsterra="guide" hidden></div>
</main>
${footer(edition)}
${SCRIPTS.map(({ path }) => html`<script src="${path}" defer></script>`)}
</body>
</html>
`;

function head(edition: Edition, { path, koreanOnly, title, description, picture, data = [] }: Page): Markup {
  // The canonical address is that of this edition, so each copy stands for itself and the
  // alternate links connect the two.
  const url = urlOf(edition, path);
  // Each key gets the prefix og: below, so a new property needs only an entry here.
  const openGraph = {
    type: 'website',
    site_name: edition.product,
    title,
    description,
    url,
    locale: edition.say(['ko_KR', 'en_US']),
    image: pictureUrl(edition, picture),
    'image:width': 1200,
    'image:height': 630,
  };
  // Both copies list the same alternates, themselves included, because `alternatesOf` depends on
  // the path alone.
  return html`<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<meta name="description" content="${description}">
<link rel="canonical" href="${url}">
${!koreanOnly && alternatesOf(path).map(([lang, href]) => html`<link rel="alternate" hreflang="${lang}" href="${href}">\n`)}
${Object.entries(openGraph).map(([name, value]) => html`<meta property="og:${name}" content="${value}">\n`)}
<meta name="twitter:card" content="summary_large_image">
<meta name="theme-color" content="#0B0C1A">
<link rel="icon" href="/icons/icon.svg" type="image/svg+xml">
<link rel="stylesheet" href="${STYLE_SHEET}">
${data.map(structuredData)}`;
}

function structuredData(block: object): Markup {
  const json = JSON.stringify({ '@context': 'https://schema.org', ...block });
  return html`<script type="application/ld+json">${verbatim(json.replaceAll('<', '\\u003c'))}</script>\n`;
}

/** The service as the author or publisher in structured data. */
export const organization = (edition: Edition) => ({
  '@type': 'Organization',
  name: edition.product,
  url: urlOf(edition, '/'),
});

function header(edition: Edition, { path, koreanOnly }: Page): Markup {
  const { say, href, product } = edition;
  // For /guide/go.html only /guide/ matches. For /guide/help.html both /guide/ and the help page
  // match, and the last one wins. A page outside all sections gives undefined, and no item is
  // marked.
  const current = SECTIONS.findLast(([address]) => path.startsWith(address));
  // The comparison is by identity, which works because `current` is taken from the same list that
  // is mapped below.
  const item = (section: Link) =>
    html`<a href="${href(section[0])}"${section === current && html` aria-current="page"`}>${say(section[1])}</a>`;
  return html`<header class="top"><div>
<a class="brand" href="${href('/guide/')}" aria-label="${product}">${logo(30)}<span>${product}</span></a>
<nav aria-label="${say(['사이트 메뉴', 'Site menu'])}">
<div>${SECTIONS.map(item)}</div>
${!koreanOnly && languageLink(edition, path, '🌐 ')}
<a class="play" href="${href('/')}">${say(['바로 하기', 'Play now'])}</a>
</nav>
</div></header>`;
}

function footer(edition: Edition): Markup {
  // The sections appear again here, followed by the legal pages, which the header does not offer.
  const links = [...SECTIONS, PRIVACY_LINK, TERMS_LINK, DELETION_LINK];
  return html`<footer><div>
<nav aria-label="${edition.say(['사이트 정보', 'Site info'])}">${links.map((entry) => link(edition, entry))}${contactLink(edition)}</nav>
<p>${edition.say([
    `모라솔 · 무료 미니게임 ${GAMES.length}종 · 랭킹 · 온라인 대결 — 유료 결제 없이 무료로 운영되며, 운영을 위해 광고가 표시될 수 있습니다.`,
    `Morasol · ${GAMES.length} free mini games · rankings · online matches — free to play with no paid purchases; ads may be shown to support the service.`,
  ])}</p>
</div></footer>`;
}
