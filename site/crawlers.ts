// The files for search engines: their rules, the sitemap, and the proofs of ownership.

import { HOST } from '../src/base/config.ts';
import { DEPLOYMENT } from '../src/base/deployment.ts';
import { html, type Markup } from '../src/base/html.ts';
import { READS, readPath } from '../src/catalogue/articles.ts';
import { GAMES } from '../src/catalogue/index.ts';
import { ENGLISH, KOREAN } from './edition.ts';
import { alternatesOf, urlOf } from './frame.ts';
import { guidePath } from './parts.ts';

const ROBOTS = `User-agent: *
Allow: /
Disallow: /api/
Disallow: /rt
Disallow: /admin/

Sitemap: ${HOST}/sitemap.xml
`;

const single = (path: string): Markup => html`<url><loc>${HOST}${path}</loc></url>\n`;

function bothCopies(path: string): Markup[] {
  const links = alternatesOf(path).map(
    ([lang, href]) => html`<xhtml:link rel="alternate" hreflang="${lang}" href="${href}"/>`,
  );
  return [KOREAN, ENGLISH].map((edition) => html`<url><loc>${urlOf(edition, path)}</loc>${links}</url>\n`);
}

/** Lists every game and article, whether or not its text exists: the crawl test then finds one that is missing. */
const SITEMAP = html`<?xml version="1.0" encoding="UTF-8"?>
<urlset xmlns="http://www.sitemaps.org/schemas/sitemap/0.9" xmlns:xhtml="http://www.w3.org/1999/xhtml">
${[
  single('/'),
  ['/guide/', ...GAMES.map(guidePath)].map(bothCopies),
  ['/read/', ...READS.map(readPath)].map(single),
  ['/guide/help.html', '/about.html', '/app.html', '/privacy.html', '/terms.html'].map(bothCopies),
]}</urlset>
`;

const { searchEngineToken, ownershipToken } = DEPLOYMENT;
const verificationPage = `google${searchEngineToken}.html`;

/** The content of each file by its path. */
export const CRAWLER_FILES: Readonly<Record<string, string>> = {
  '/robots.txt': ROBOTS,
  '/sitemap.xml': String(SITEMAP),
  ...(searchEngineToken && { [`/${verificationPage}`]: `google-site-verification: ${verificationPage}` }),
  ...(ownershipToken && { [`/${ownershipToken}.txt`]: ownershipToken }),
};
