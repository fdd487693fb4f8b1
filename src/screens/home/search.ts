import type { GameData } from '../../engine/data.ts';
import { tr } from '../../i18n/lang.ts';

const CHO = 'ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ';
const FIRST = 0xac00;
/** Syllables that begin with the same consonant. */
const EACH = 588;

/** "스도쿠" → "ㅅㄷㅋ". */
export const chosung = (text: string): string =>
  text.replace(/[가-힣]/g, (syllable) => CHO[Math.floor((syllable.charCodeAt(0) - FIRST) / EACH)]);

const packed = (text: string) => text.replace(/\s/g, '').toLowerCase();

/** Finds a game by name, by the initials of its name, by what its tagline says, by id, or in English. */
export function matches({ id, name, tagline }: Pick<GameData, 'id' | 'name' | 'tagline'>, query: string): boolean {
  const text = packed(query);
  const places = [packed(name), tagline.toLowerCase(), chosung(packed(name)), id, packed(tr(name))];
  return places.some((place) => place.includes(text)) || tr(tagline).toLowerCase().includes(query.toLowerCase());
}
