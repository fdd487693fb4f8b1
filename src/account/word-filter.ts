// The word filter for nicknames and chat, and the chat's quick phrases. Shared by client and server.

import { CHAT_WORDS, WORDS_BY_KIND } from './blocked-words.ts';

const wordsIn = (kinds: Readonly<Record<string, string>>): string[] =>
  Object.values(kinds).flatMap((words) => words.split(' '));

const { staff, ...offensive } = WORDS_BY_KIND;
/** Staff words are banned in nicknames, against impersonation, but allowed in chat. */
const NOT_IN_NICKS = wordsIn(WORDS_BY_KIND);
const NOT_IN_CHAT = [...wordsIn(offensive), ...wordsIn(CHAT_WORDS)];

const containsAny = (text: string, words: readonly string[]): boolean => words.some((word) => text.includes(word));

export const badNick = (text?: string | null): boolean =>
  containsAny((text ?? '').toLowerCase().replace(/[_\d]/g, ''), NOT_IN_NICKS);

export const badChat = (text?: string | null): boolean => containsAny(separated(text ?? ''), NOT_IN_CHAT);

/** Returns the words with "_" before, between and after them. Letters written one by one are joined to a word. */
const separated = (text: string): string =>
  `_${text.toLowerCase().replace(/[_.,!?~*·…"()[\]{}<>/\\|+=^%$#&;:-]/g, '')}_`
    .replace(/[^a-z\d가-힣]+/g, '_')
    .replace(/(?<=_[^_])_(?=[^_]_)/g, '')
    .replace(/\d/g, ''); // only now: the 시 in "7시 발 기차" is not written by itself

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
