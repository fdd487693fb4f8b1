// The form of an English dictionary, and how its entries become look-up tables. See docs/english.md.

/** Korean screen texts and their English. `{0}`, `{1}` … are holes for the values that a screen fills in. */
export type EnDictionary = Readonly<Record<string, string>>;

/** A Hangul syllable. A text without one is never looked up. */
export const HAN = /[가-힣]/;
export const HOLE = /\{(\d+)\}/g;

const NUM = String.raw`([\d.,:+\-−/ ]+)`;
const ANY = '(.+?)';
const ANY0 = '(.*?)';
/** A hole directly before one of these counters takes only a number. */
const UNIT = /^(시간|분|초|일|개|판|명|점|위|번|수|층|칸|장|쌍|줄|집|곳|회|기|마리|연속|등|인|주차)(?![가-힣])/;
/** So does the hole of a key that has nothing else but one or two syllables. */
const UNIT_KEY = /^\{\d+\}[가-힣]{1,2}$/;

/** An entry with holes. */
export interface CompiledTemplate {
  /** Matches a whole text, with one group for each hole. */
  readonly rx: RegExp;
  /** The same, but a text hole may be empty. */
  readonly rx0: RegExp;
  /** The holes' numbers, in the order of the groups. */
  readonly order: readonly number[];
  readonly en: string;
  /** The key's longest fixed piece. A text without it cannot match. */
  readonly lit: string;
  /** The length of the key without its holes. */
  readonly len: number;
  readonly holes: number;
  /** Whether the key contains ", ". */
  readonly comma: boolean;
}

interface Tables {
  readonly exact: ReadonlyMap<string, string>;
  /** In matching order: more fixed text first, then fewer holes. */
  readonly tpl: readonly CompiledTemplate[];
  readonly byKey: ReadonlyMap<string, CompiledTemplate>;
}

type Entry = readonly [key: string, en: string];

/** Trims the text, reduces each run of whitespace to one space, and drops the joiners of `joinParticles`. */
export const squeeze = (text: string): string =>
  text
    .replace(/\u2060/g, '')
    .replace(/\s+/g, ' ')
    .trim();

export function tablesOf(dict: EnDictionary): Tables {
  const written = Object.entries(dict);
  const derived = written.flatMap(derive).filter(([key]) => !Object.hasOwn(dict, key));
  const exact = new Map<string, string>();
  const tpl: CompiledTemplate[] = [];
  const byKey = new Map<string, CompiledTemplate>();
  for (const [key, en] of [...written, ...derived]) {
    if (key.search(HOLE) < 0) {
      exact.set(key, en);
      continue;
    }
    const template = templateOf(key, en);
    tpl.push(template);
    byKey.set(squeeze(key), template);
  }
  tpl.sort((a, b) => b.len - a.len || a.holes - b.holes);
  return { exact, tpl, byKey };
}

/** The entry without a hole that may be an icon: the first of two leading holes, or the only hole. */
function derive([key, en]: Entry): Entry[] {
  const leading = /^(\{\d+\})\{\d+\}/.exec(key)?.[1];
  if (leading) return [[key.slice(leading.length), en.replace(leading, '')]];
  if (key.match(HOLE)?.length !== 1) return [];
  const [bareKey, bareEn] = [key, en].map((text) => squeeze(text.replace(HOLE, ' ')));
  return HAN.test(bareKey) ? [[bareKey, bareEn]] : [];
}

function templateOf(key: string, en: string): CompiledTemplate {
  const pieces = key.split(/\{\d+\}/);
  const order = [...key.matchAll(HOLE)].map(([, number]) => Number(number));
  const escaped = (piece: string) => piece.replace(/[$()*+.?[\\\]^{|}]/g, String.raw`\$&`);
  const pattern = (textHole: string) => {
    const holeBefore = (piece: string) => (UNIT_KEY.test(key) || UNIT.test(piece) ? NUM : textHole);
    return new RegExp(`^${pieces.map((piece, i) => (i ? holeBefore(piece) : '') + escaped(piece)).join('')}$`, 's');
  };
  return {
    rx: pattern(ANY),
    rx0: pattern(ANY0),
    order,
    en,
    lit: pieces.reduce((longest, piece) => (piece.length > longest.length ? piece : longest)),
    len: pieces.join('').length,
    holes: order.length,
    comma: key.includes(', '),
  };
}
