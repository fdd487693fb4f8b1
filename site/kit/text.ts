// The forms in which the site's texts are written: a game's guide, an article, and the blocks of prose in them.

import type { Markup } from '../../src/base/html.ts';

export type Lang = 'ko' | 'en';

/**
 * A text in both languages. Every text may hold `**bold**` and `[links](/guide/gomoku.html)`. A link names the Korean
 * page; an English page leads to the English copy by itself.
 */
export type Both = readonly [ko: string, en: string];
/** A single string stands for both languages: a number, or a text of a page that exists only in Korean. */
export type Text = string | Both;

export const inLang = (text: Text, lang: Lang): string =>
  typeof text === 'string' ? text : text[lang === 'ko' ? 0 : 1];

/** A vector drawing, as `grid` and `cards` make them. */
export interface Figure {
  readonly width: number;
  readonly height: number;
  draw(lang: Lang): Markup;
}

/** A worked case: a position, its bold title and one paragraph. */
export interface Case<T extends Text = Text> {
  readonly title: T;
  readonly text: T;
  readonly figure?: Figure;
}

export interface Question<T extends Text = Text> {
  readonly q: T;
  readonly a: T;
}

/** A paragraph, a list, numbered steps, a table whose first row is its head, a worked case, or questions. */
export type Block =
  | Text
  | { readonly list: readonly Text[] }
  | { readonly steps: readonly Text[] }
  | { readonly table: readonly (readonly Text[])[] }
  | { readonly questions: readonly Question[] }
  | Case;

export interface Section {
  readonly heading: Text;
  readonly body: readonly Block[];
}

/**
 * The default export of `guides/<game id>.ts`. It holds only what the catalogue does not know: name, tagline, chips,
 * key help, win rule, level names, ranking rule and online form come from the game's `about.ts`.
 */
export interface Guide {
  /** The name in the page's title. Default: the Korean name followed by "게임", and the English name. */
  readonly titleName?: Both;
  /** One or two other common Korean names, for search engines. */
  readonly otherNames?: readonly string[];
  /** "What is it?": two or three paragraphs. */
  readonly about: readonly Both[];
  /** "How to play": numbered steps. */
  readonly steps: readonly Both[];
  /** What the levels change. Default: the game's `levelNote`. */
  readonly levels?: Both;
  /** "Good to know on Morasol": facts of this version of the game, such as its AI, online rules and record rules. */
  readonly facts: readonly Both[];
  /** "Learn from examples": one to three. */
  readonly cases?: readonly Case<Both>[];
  /** "Common mistakes": two or three. */
  readonly mistakes: readonly Question<Both>[];
  readonly tips: readonly Both[];
}

/** The default export of `articles/<id>.ts`, in Korean. Title, summary and order stand in `READS`. */
export interface Article {
  /** YYYY-MM-DD. */
  readonly date: string;
  /** One to four game ids; the first is the main one. */
  readonly games: readonly string[];
  readonly lead: string;
  /** Four to nine. */
  readonly sections: readonly Section[];
}
