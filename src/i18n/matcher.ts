import { type CompiledTemplate, type EnDictionary, HAN, HOLE, squeeze, tablesOf } from './dictionary.ts';

// Turns a finished Korean text, with its numbers and names filled in, into English. It never fails: what it cannot
// translate stays Korean. The empty text is a valid translation, so "no entry" is always `undefined`.
// Texts are not Unicode-normalised, because a decomposed nickname has to stay decomposed: see `playerName`.

const MEMO_LIMIT = 4000;
const MISSING_LIMIT = 5000;
/** Only a template with this much fixed text may match with an empty hole. */
const EMPTY_HOLE_MIN_LEN = 10;
const WITH_PARTICLE = /^(.*\S)\s*([은는이가을를과와]|이에요|예요)$/s;

let tables = tablesOf({});
const memo = new Map<string, string>();
/** The look-ups of the text being translated. Nested holes ask for the same pieces again and again. */
const lookedUp = new Map<string, string | undefined>();
/** The texts for which no complete translation was found. */
export const missing = new Set<string>();

export function compile(dict: EnDictionary): void {
  tables = tablesOf(dict);
  memo.clear();
}

/** The English, with its holes, of exactly this key. */
export const englishOfKey = (key: string): string | undefined => tables.byKey.get(key)?.en;

export function translate<T>(text: T): T | string {
  if (typeof text !== 'string' || !HAN.test(text)) return text;
  const known = memo.get(text);
  if (known !== undefined) return known;
  const english = translate1(text);
  lookedUp.clear();
  if (memo.size > MEMO_LIMIT) memo.clear();
  memo.set(text, english);
  return english;
}

const isEnglish = (text: string | undefined): boolean => text !== undefined && !HAN.test(text);

/** Applies `change` to the text between its leading and its trailing whitespace. */
const insideBlanks = (text: string, change: (core: string) => string): string => text.replace(/\S(?:.*\S)?/s, change);

function translate1(text: string): string {
  return insideBlanks(text, (core) => {
    const norm = squeeze(core);
    const whole = tables.exact.get(core) ?? find(norm);
    const result = isEnglish(whole) ? whole : (sentences(norm) ?? whole);
    if (!isEnglish(result) && missing.size < MISSING_LIMIT) missing.add(norm);
    return result ?? core;
  });
}

/** One look-up of a squeezed text. Lists come before templates, so that a broad template cannot swallow one. */
function find(norm: string): string | undefined {
  if (!lookedUp.has(norm)) lookedUp.set(norm, tables.exact.get(norm) ?? dotList(norm) ?? byTemplate(norm));
  return lookedUp.get(norm);
}

function dotList(norm: string): string | undefined {
  if (!norm.includes('·')) return undefined;
  const pieces = norm.split(/\s*·\s*/).map((piece) => (HAN.test(piece) ? (find(piece) ?? piece) : piece));
  return pieces.every(isEnglish) ? pieces.join(' · ').trim() : undefined;
}

/** The first complete translation by a template, or else the first partial one. */
function byTemplate(norm: string): string | undefined {
  let partial: string | undefined;
  for (const emptyHoles of [false, true]) {
    for (const template of tables.tpl) {
      if (emptyHoles && template.len < EMPTY_HOLE_MIN_LEN) break;
      const match = norm.includes(template.lit) && (emptyHoles ? template.rx0 : template.rx).exec(norm);
      if (!match) continue;
      const english = fill(template, match.slice(1));
      if (isEnglish(english)) return english;
      partial ??= english;
    }
  }
  return partial;
}

function fill({ en, order }: CompiledTemplate, values: readonly string[]): string {
  const english = values.map((value) => (HAN.test(value) ? insideBlanks(value, slot) : value));
  return en.replace(HOLE, (_, number) => english[order.indexOf(Number(number))] ?? '');
}

/** The English of a value that filled a hole. */
function slot(value: string): string {
  const list = commaList(value);
  if (list !== undefined) return list;
  const found = find(value);
  return (isEnglish(found) ? found : (withoutParticle(value) ?? found)) ?? value;
}

function commaList(value: string): string | undefined {
  if (!value.includes(', ') || tables.exact.has(value)) return undefined;
  if (tables.tpl.some(({ comma, rx }) => comma && rx.test(value))) return undefined;
  const pieces = value.split(', ').map(slot);
  return pieces.every(isEnglish) ? pieces.join(', ') : undefined;
}

function withoutParticle(value: string): string | undefined {
  const [, word, particle] = WITH_PARTICLE.exec(value) ?? [];
  if (!word) return undefined;
  const english = HAN.test(word) ? find(word) : word;
  if (!isEnglish(english)) return undefined;
  return '과와'.includes(particle) ? `${english} and` : english;
}

/** A text of several sentences, run by run. Longer runs are tried first, as one entry may hold several sentences. */
function sentences(norm: string): string | undefined {
  const pieces = norm.split(/(?<=[.!?])\s/).flatMap((piece) => /^(\([^)]*\))\s(.+)$/.exec(piece)?.slice(1) ?? [piece]);
  if (pieces.length < 2) return undefined;
  const parts: string[] = [];
  while (pieces.length) {
    const { text, count } = longestRun(pieces);
    parts.push(text);
    pieces.splice(0, count);
  }
  return parts.join(' ');
}

/** The longest run of leading pieces that translates completely, or else the first piece as it is. */
function longestRun(pieces: readonly string[]): { text: string; count: number } {
  for (let count = pieces.length; count > 0; count--) {
    const text = find(pieces.slice(0, count).join(' '));
    if (text !== undefined && isEnglish(text)) return { text, count };
  }
  return { text: pieces[0], count: 1 };
}
