// The Korean and the English edition of the site: what a page needs to write its texts and links in one language.

import { APP } from '../src/base/app.ts';
import { html, type Markup } from '../src/base/html.ts';
import { EN } from '../src/i18n/en/index.ts';
import { compile, translate } from '../src/i18n/matcher.ts';
import { inLang, type Lang, type Text } from './kit/text.ts';
import type { Shelf } from './shelves.ts';

compile(EN);

export interface Edition {
  readonly lang: Lang;
  readonly product: string;
  /** A text of the site, as plain text. */
  say(text: Text): string;
  /** A text of the site, with its bold words and links. */
  prose(text: Text): Markup;
  /** A Korean text of the app, such as a game's name. Its English comes from the app's dictionaries. */
  fromApp(korean: string): string;
  shelfLabel(shelf: Shelf): string;
  /** Where this edition leads in place of a Korean page's address. */
  href(address: string): string;
}

const INTO_APP = /^\/(play\/|$)/;
const NO_ENGLISH_COPY = /^(\/read\/|\/delete\.html|\/download\/|[^/])/;

function englishHref(address: string): string {
  if (INTO_APP.test(address)) return `${address}${address.includes('?') ? '&' : '?'}lang=en`;
  return NO_ENGLISH_COPY.test(address) ? address : `/en${address}`;
}

const BOLD_OR_LINK = /(\*\*.+?\*\*|\[[^\]]+\]\((?:\/|#|mailto:)[^)]*\))/;

function proseOf(text: string, href: Edition['href']): Markup {
  // Splitting at a pattern with a group puts the matches at the odd places.
  const pieces = text.split(BOLD_OR_LINK).map((piece, i) => {
    if (i % 2 === 0) return piece;
    if (piece.startsWith('**')) return html`<b>${proseOf(piece.slice(2, -2), href)}</b>`;
    const [label, address] = piece.slice(1, -1).split('](');
    return html`<a href="${href(address)}">${label}</a>`;
  });
  return html`${pieces}`;
}

function editionOf(lang: Lang, fromApp: Edition['fromApp'], href: Edition['href']): Edition {
  return {
    lang,
    product: inLang([APP.name, 'Morasol'], lang),
    say: (text) => inLang(text, lang),
    prose: (text) => proseOf(inLang(text, lang), href),
    fromApp,
    shelfLabel: ({ name, label }) => inLang([label, fromApp(name)], lang),
    href,
  };
}

const same = (text: string): string => text;
export const KOREAN = editionOf('ko', same, same);
export const ENGLISH = editionOf('en', translate, englishHref);
export const otherEdition = ({ lang }: Edition): Edition => (lang === 'ko' ? ENGLISH : KOREAN);
