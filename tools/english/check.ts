/*
 * Finds the Korean texts in the sources and pairs each with what the English edition would show
 * for it. TypeScript files are read as code and the HTML documents as pages. Plain texts then go
 * to the matcher, and markup through the page walker in a simulated document that is refilled for
 * each piece. Both need `compile(EN)`, which `checkSources` runs first. A text whose English still
 * holds Korean counts as missing unless it is on the kept list.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path/posix';
import { Window } from 'happy-dom';
import { HAN, squeeze } from '../../src/i18n/dictionary.ts';
import { EN } from '../../src/i18n/en/index.ts';
import { compile, translate } from '../../src/i18n/matcher.ts';
import { ATTRS, doNode, sentenceKey, translatable } from '../../src/i18n/page.ts';
import { KEPT_FILES, KEPT_TEXTS } from './kept.ts';
import { markupFunctions, type SourceText, textsOf, VALUE } from './texts.ts';

// Holds the Korean texts in the sources of client and server against the matcher and the page walker.

const ROOTS = ['src', 'server', 'visit', 'admin'];
const DOCUMENTS = ['index.html', 'auth.html'];

interface Checked {
  readonly file: string;
  readonly line: number;
  /** The text as a dictionary key. */
  readonly key: string;
  /** What the English edition shows. */
  readonly english: string;
}

type Result = Pick<Checked, 'key' | 'english'>;

const document = new Window().document as unknown as Document;

const sources = (): string[] =>
  ROOTS.filter((root) => existsSync(root))
    .flatMap((root) =>
      readdirSync(root, { recursive: true, encoding: 'utf8' }).map((file) => join(root, file.replaceAll('\\', '/'))),
    )
    .concat(DOCUMENTS)
    .filter((file) => /(?<!\.test)\.(ts|html)$/.test(file) && !KEPT_FILES.some((kept) => file.startsWith(kept)))
    .sort();

/** Every Korean text of the files whose path starts with one of `prefixes`, once for each file. */
export function checkSources(prefixes: readonly string[] = ['']): Checked[] {
  compile(EN);
  const files = sources();
  // Gathered from all files, even those outside `prefixes`, because a checked file may call a
  // markup function that another one exports.
  const exported = files.flatMap((file) => {
    const code = readFileSync(file, 'utf8');
    return markupFunctions(code).filter((name) => new RegExp(`export (const|function) ${name}\\b`).test(code));
  });
  return files
    .filter((file) => prefixes.some((prefix) => file.startsWith(prefix)) && HAN.test(readFileSync(file, 'utf8')))
    .flatMap((file) => checkFile(file, file.endsWith('.html') ? documentTexts(file) : textsOf(file, exported)));
}

export const isMissing = ({ key, english }: Result): boolean => HAN.test(english) && !KEPT_TEXTS.includes(key);

function checkFile(file: string, texts: readonly SourceText[]): Checked[] {
  const byKey = new Map<string, Checked>();
  for (const { line, text, isMarkup } of texts) {
    for (const result of isMarkup ? checkMarkup(text) : [checkText(text)]) {
      // A key can turn up several times in a file. A missing result replaces an earlier one, so
      // that a translated occurrence cannot hide it.
      if (!byKey.has(result.key) || isMissing(result)) byKey.set(result.key, { file, line, ...result });
    }
  }
  return [...byKey.values()];
}

function documentTexts(file: string): SourceText[] {
  const page = readFileSync(file, 'utf8').replace(/<script.*?<\/script>/gs, '');
  return [
    { line: 1, text: /<title>(.*?)<\/title>/.exec(page)?.[1] ?? '', isMarkup: false },
    { line: 1, text: /<body.*?>(.*)/s.exec(page)?.[1] ?? '', isMarkup: true },
  ];
}

function checkText(text: string): Result {
  // Values are numbered from the left, so a text with two of them gets {0} and {1}. The matcher
  // receives the text with the values still in it.
  let holes = 0;
  return { key: squeeze(text).replaceAll(VALUE, () => `{${holes++}}`), english: translate(text) };
}

/** Runs the page walker over the markup. A sentence with inline elements is reported whole, where it can have a key. */
function checkMarkup(markup: string): Result[] {
  // An HTML parser drops the tags of table rows and cells that stand outside a table.
  document.body.innerHTML = /^\s*<t[rdh]\b/.test(markup) ? `<table>${markup}</table>` : `<div>${markup}</div>`;
  const { elements, texts } = translatable(document.body);
  const attributes = elements.flatMap((el) => ATTRS.map((name) => el.getAttribute(name) ?? ''));
  // Texts, parents and keys must be noted before `doNode`, which rewrites the page and may take
  // text nodes out of it.
  const before = texts.map((node) => ({ node, text: node.data, parent: node.parentElement ?? document.body }));
  const keys = before.map(({ parent }) => sentenceKey(parent));
  doNode(document.body);
  const results = before.map(({ node, text, parent }, i) => {
    const key = keys[i];
    // A node that has left the page was replaced along with its sentence. One that still holds
    // Korean was not translated, and is reported under the key of the whole sentence.
    const isWhole = key !== undefined && !key.includes(VALUE) && (!node.isConnected || HAN.test(node.data));
    if (!isWhole) return checkText(text);
    // Inline elements read as {}, as in '{} online now'.
    const pieces = [...parent.childNodes].map((child) =>
      child.nodeType === child.TEXT_NODE ? child.textContent : '{}',
    );
    return { key, english: pieces.join('') };
  });
  return [...attributes.filter((value) => HAN.test(value)).map(checkText), ...results];
}
