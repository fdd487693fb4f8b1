// The word filter for nicknames and chat, and the chat's quick phrases. Shared by client and server.

import { CHAT_WORDS, ENDING, HARMLESS, WORDS_BY_KIND } from './blocked-words.ts';

const { staff, ...offensive } = WORDS_BY_KIND;

const listed = (kinds: Readonly<Record<string, string>>): string[] =>
  Object.values(kinds).flatMap((words) => words.split(' '));
const containsAny = (text: string, kinds: Readonly<Record<string, string>>): boolean =>
  listed(kinds).some((word) => text.includes(word));

export const badNick = (text?: string | null): boolean =>
  containsAny((text ?? '').toLowerCase().replace(/[_\d]/g, ''), WORDS_BY_KIND);

/** Staff words are banned in nicknames, against impersonation, but allowed in chat. */
export function badChat(text?: string | null): boolean {
  const words = separated((text ?? '').normalize());
  const isFound = [words, joinLetters(words)]
    .map((form) => form.replace(/\d/g, '')) // only now: the 시 in "7시 발 기차" is not written by itself
    .some((form) => containsAny(form, offensive) || containsAny(form, CHAT_WORDS));
  return isFound || listed(offensive).some((word) => isSplit(word, words));
}

/** Returns the words with "_" before, between and after them. */
const separated = (text: string): string =>
  `_${text.toLowerCase().replace(/[_.,!?~*·…"()[\]{}<>/\\|+=^%$#&;:-]/g, '')}_`.replace(/[^a-z\d가-힣]+/g, '_');

/** Joins letters written one by one to a word. */
const joinLetters = (words: string): string => words.replace(/(?<=_[^_])_(?=[^_]_)/g, '');

/**
 * Whether a listed word is written as several words, like "blow job". Only whole words count, as harmless ones often
 * spell a curse where they meet: "다시 발견". Listed words of two letters are left to `joinLetters`, or
 * "지수 씨 발이 빨라요" would be refused.
 */
const isSplit = (word: string, words: string): boolean =>
  word.length > 2 && RegExp(`_(?!${HARMLESS})${[...word].join('[_\\d]*')}(${ENDING})?_`).test(words);

/** Quick phrases are sent by index, so add new ones only at the end. */
export const CHAT_QUICK: readonly string[] = [
  '안녕하세요 👋',
  '잘 부탁해요',
  '좋은 수!',
  '아깝다 😅',
  '잠깐만요',
  '고마워요 🙏',
  '한 판 더?',
  'ㅋㅋㅋ',
];
