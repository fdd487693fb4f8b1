// The word filter for nicknames and chat, and the chat's quick phrases. Shared by client and server.

import { WORDS_BY_KIND } from './blocked-words.ts';

const { staff, ...offensive } = WORDS_BY_KIND;
const OFFENSIVE = Object.values(offensive).flatMap((words) => words.split(' '));
/** Staff words are banned in nicknames, against impersonation, but allowed in chat. */
const WORDS = [...OFFENSIVE, ...staff.split(' ')];

const containsAny = (text: string, words: readonly string[]): boolean => words.some((word) => text.includes(word));

export const badNick = (text?: string | null): boolean =>
  containsAny((text ?? '').toLowerCase().replace(/[_\d]/g, ''), WORDS);

export const badChat = (text?: string | null): boolean =>
  containsAny((text ?? '').toLowerCase().replace(/[\s_\d.,!?~*·…'"()[\]{}<>/\\|+=^%$#&;:-]/g, ''), OFFENSIVE);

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
