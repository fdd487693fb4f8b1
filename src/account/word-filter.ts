// The word filter for nicknames and chat, and the chat's quick phrases. Shared by client and server.

import { CHAT_WORDS, WORDS_BY_KIND } from './blocked-words.ts';

const { staff, ...offensive } = WORDS_BY_KIND;

const containsAny = (text: string, kinds: Readonly<Record<string, string>>): boolean =>
  Object.values(kinds).some((words) => words.split(' ').some((word) => text.includes(word)));

export const badNick = (text?: string | null): boolean =>
  containsAny((text ?? '').toLowerCase().replace(/[_\d]/g, ''), WORDS_BY_KIND);

/** Staff words are banned in nicknames, against impersonation, but allowed in chat. */
export function badChat(text?: string | null): boolean {
  const words = separated((text ?? '').normalize());
  return [words, joinLetters(words)]
    .map((form) => form.replace(/\d/g, '')) // only now: the 시 in "7시 발 기차" is not written by itself
    .some((form) => containsAny(form, offensive) || containsAny(form, CHAT_WORDS));
}

/** Returns the words with "_" before, between and after them. */
const separated = (text: string): string =>
  `_${text.toLowerCase().replace(/[_.,!?~*·…"()[\]{}<>/\\|+=^%$#&;:-]/g, '')}_`.replace(/[^a-z\d가-힣]+/g, '_');

/** Joins letters written one by one to a word. */
const joinLetters = (words: string): string => words.replace(/(?<=_[^_])_(?=[^_]_)/g, '');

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
