/*
 * Runs fixed inputs through the nickname, email and password rules and through the two word
 * filters. The rules are compared by the exact message they return, with '' for valid input. The
 * longer word lists are filtered down to the entries judged wrongly and compared with an empty
 * list, so a failing run prints those very entries.
 */
import { expect, test } from 'vitest';
import { validate } from './validate.ts';
import { badChat, badNick } from './word-filter.ts';

const LENGTH = '닉네임은 2~12자로 입력해 주세요.';
const LETTERS = '한글, 영문, 숫자, 밑줄(_)만 쓸 수 있어요.';
const REFUSED = '쓸 수 없는 닉네임이에요.';
const EMAIL = '올바른 이메일 형식이 아니에요.';

// Some rows sit on a limit: "a1" and 70 dots make 72 characters and pass, 71 dots make 73.
// `badNick` drops underscores and digits, so "운_영1자" is looked up as "운영자".
test.each<[keyof typeof validate, string, string]>([
  ['nick', '민트', ''],
  ['nick', '  Mint_07  ', ''],
  ['nick', '가', LENGTH],
  ['nick', '가나다라마바사아자차카타파', LENGTH],
  ['nick', '민 트', LETTERS],
  ['nick', 'ㅋㅋㅋ', LETTERS],
  ['nick', '운_영1자', REFUSED],
  ['nick', '모라솔팬', REFUSED],
  ['nick', '게스트', REFUSED],
  ['nick', '익명', REFUSED],
  ['nick', '익명의고래', ''],
  ['email', ' a@b.co ', ''],
  ['email', 'a@.b.co.kr', ''],
  ['email', 'a@b.c', EMAIL],
  ['email', 'a@b@c.com', EMAIL],
  ['email', 'a b@c.com', EMAIL],
  ['password', `a1${'.'.repeat(70)}`, ''],
  ['password', `a1${'.'.repeat(71)}`, '비밀번호는 72자 이하로 입력해 주세요.'],
  ['password', 'abcdef1', '비밀번호는 8자 이상이어야 해요.'],
  ['password', 'abcdefgh', '영문과 숫자를 모두 포함해 주세요.'],
])('%s "%s"', (rule, text, message) => expect(validate[rule](text)).toBe(message));

test('bad words are found through what is put between their letters', () => {
  expect(['FUCK_you', 'f1u2c_k', '시1발'].map(badNick)).toEqual([true, true, true]);
  const lines = [
    'F.u c*k!',
    '시 - 발ㅋㅋ',
    '병(신)',
    '아시1발',
    '야 개 새 끼 야',
    '개 새끼야',
    '씨 발놈아',
    '이 개 새끼',
    '아 씨 발아',
    '너 병 신이냐',
    '너 병 신들',
    'piss off',
    'fuc king',
    'ass hole',
    'you jack ass',
    '애미 없는',
    '쪽 바리들이',
    'blow 1 jobs',
  ];
  // The NFD entry spells its syllables as separate jamo, which the filter's class 가-힣 would not
  // match; `badChat` composes them first.
  expect([...lines, 'oh...shit', 'd i c k', '병신'.normalize('NFD')].filter((line) => !badChat(line))).toEqual([]);
});

test('harmless names and chat pass', () => {
  const names = [
    '건우',
    '보라보라',
    'Essex',
    'Yamashita',
    'Dickens',
    '어머니미소',
    '전염병박사',
    '무지개같은날',
    '호구마',
  ];
  expect(names.filter(badNick)).toEqual([]);
  const lines = [
    '운영자님 안녕하세요',
    '모라솔 재밌다',
    '다시 빨리 해요!',
    '보지 않아도 알아요',
    '야 동생아',
    '1조까지 했어',
    '혹시 발목 아파?',
    '7시 발 기차 탔어',
    '주말에 한강 간다',
    '물병 신발장에 있어',
    'a bit cheap',
    "who're you, he's hit a six",
    'yes...hit it',
    '여성 폭행 사건',
    '이 개 새로 왔어',
    '씨 발라 먹어',
    '씨 발아가 안 돼',
    '이 병 신기하다',
    'you kicked my ass haha',
    'pass hole 3',
    'pissed off at myself lol',
    'got a SS rank',
    'cocktail',
    '오른쪽 바리케이드',
    '와 머 저리 잘해',
    'NBA stardom',
    "he's hit head first",
    '지수 씨 발이 빨라요',
  ];
  // Missing text counts as empty, so a caller may pass null or undefined.
  expect(['', null, undefined, ...lines].filter(badChat)).toEqual([]);
});
