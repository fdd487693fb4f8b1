import { esc } from './util.ts';

type Hole = string | number | Markup | null | undefined | false | readonly Hole[];

/** HTML in which every interpolated value was escaped. It cannot be made from a plain string. */
export class Markup {
  readonly #text: string; // private, so that no look-alike object passes for markup
  private constructor(text: string) {
    this.#text = text;
  }
  static html = (parts: TemplateStringsArray, ...holes: readonly Hole[]): Markup =>
    new Markup(parts.reduce((out, part, i) => out + Markup.#fill(holes[i - 1]) + part));
  static #fill(hole: Hole): string {
    if (hole === null || hole === undefined || hole === false) return '';
    if (hole instanceof Markup) return hole.#text;
    if (typeof hole === 'object') return hole.map(Markup.#fill).join('');
    return esc(hole);
  }
  toString(): string {
    return this.#text;
  }
}

/**
 * html`<b>${name}</b>` escapes `name`; lists are joined; false, null and undefined leave nothing.
 *
 * A sentence that holds a bold number or a name is one element with only text and inline elements in it, and a player's
 * name stands in an element of its own with translate="no": the English edition rewrites whole sentences.
 */
export const html = Markup.html;

/**
 * Joins a Korean particle to the closing bracket before it. Browsers would break the line between the two, even where
 * Korean words are kept whole.
 */
export const joinParticles = (markup: string): string => markup.replace(/\)(?=(<\/\w+>)*[가-힣])/g, ')\u2060');

/** What dialogs, sheets and the HUD take. A string is text, never markup. */
export type Content = string | Markup;
