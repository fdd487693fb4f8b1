// Korean particles, whose form depends on whether the word before them ends in a consonant.

const FIRST_SYLLABLE = 0xac00;
/** Hangul syllables come in runs of this many; the first of each run has no final consonant. */
const FINALS = 28;

/** Digits and Latin letters count as they are read. A closing quote and a remark in brackets are skipped. */
export function endsInConsonant(word: string): boolean {
  const last = word.replace(/'$|\s*\([^(]*\)$/, '').slice(-1);
  return /[가-힣]/.test(last) ? (last.charCodeAt(0) - FIRST_SYLLABLE) % FINALS !== 0 : /[013678lmn]/i.test(last);
}

/** Each returns the word with its particle. In English the matcher drops the particle from the value. */
export const withI = (word: string): string => word + (endsInConsonant(word) ? '이' : '가');
export const withEun = (word: string): string => word + (endsInConsonant(word) ? '은' : '는');
export const withEul = (word: string): string => word + (endsInConsonant(word) ? '을' : '를');
export const withIeyo = (word: string): string => word + (endsInConsonant(word) ? '이에요' : '예요');
