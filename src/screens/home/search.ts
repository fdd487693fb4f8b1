import { tr } from '../../base/tr.ts';
import type { GameData } from '../../engine/data.ts';

const CHO = 'ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ';
const FIRST_SYLLABLE = 0xac00;
/** The number of Hangul syllables for each initial consonant. */
const PER_INITIAL = 588;

/** "스도쿠" → "ㅅㄷㅋ". */
const chosung = (text: string): string =>
  text.replace(/[가-힣]/g, (syllable) => CHO[Math.floor((syllable.charCodeAt(0) - FIRST_SYLLABLE) / PER_INITIAL)]);

const packed = (text: string) => text.replace(/\s/g, '').toLowerCase();

/** Whether the query matches a game's name, initial consonants, tagline, id or English text. */
export function matches({ id, name, tagline }: Pick<GameData, 'id' | 'name' | 'tagline'>, query: string): boolean {
  const typed = query.normalize().toLowerCase(); // some pasted Hangul has its syllables in parts
  const text = packed(typed);
  const places = [packed(name), tagline.toLowerCase(), chosung(packed(name)), id, packed(tr(name))];
  return places.some((place) => place.includes(text)) || tr(tagline).toLowerCase().includes(typed);
}
