/*
 * Runs the real compile and translate on a small Korean dictionary and compares whole output
 * strings. The dictionary, the memo and the missing set live in the matcher module, so each test
 * starts from a fresh compile and an emptied set.
 */
import { beforeEach, expect, test } from 'vitest';
import { compile, missing, translate } from './matcher.ts';

beforeEach(() => {
  // compile empties the memo but not this set, so texts noted by one test would otherwise show up
  // in the exact list checked in another.
  missing.clear();
  compile({
    닫기: 'Close',
    쉬움: 'Easy',
    어려움: 'Hard',
    고양이: 'Cat',
    님이: '',
    ㅋㅋㅋ: 'lol',
    '{0}개': '{0}',
    '{0}일 {1}시간': '{0}d {1}h',
    '{0}명 중 {1}위': '#{1} of {0}',
    '{0}오늘의 게임': "{0}Today's game",
    '{0}{1}최고 기록 {2}': '{0}{1}Best {2}',
    '{0} 승리': '{0} wins',
    '{0} 팀 승리': 'Team {0} wins',
    '{0} 놓아요': 'Place {0}',
    '{0}님, 환영해요!': 'Welcome, {0}!',
    '주사위 → AI{0} 먼저': 'Dice → AI{0} first',
    '이 칸에는 숫자가 들어가요.{0}': 'A digit goes here.{0}',
    '이 줄에는 {0}숫자가 들어가요{1}': 'This line takes {0}digits{1}',
    '잘 보세요.': 'Look.',
    '틀렸어요. 다시 해요.': 'Wrong, try again.',
    '(힌트)': '(Hint)',
  });
});

// In 고양이와 놓아요 the hole takes 고양이와, which has no entry. Cutting off 와 leaves 고양이, so the value
// becomes "Cat and". The decomposed name must miss the entry 고양이: normalising it would give "Cat".
test.each([
  ['outer blanks stay', '  닫기 ', '  Close '],
  ['inner blanks are reduced', '3일\n  5시간', '3d 5h'],
  ['a counter takes a number', '1,200개', '1,200'],
  ['but not a word', '무지개', '무지개'],
  ['holes change places', '50명 중 3위', '#3 of 50'],
  ['a key serves without its only hole', '오늘의 게임', "Today's game"],
  ['and without the first of two', '★최고 기록 9', '★Best 9'],
  ['more fixed text wins', 'A 팀 승리', 'Team A wins'],
  ['a list comes before a template', '쉬움·어려움 승리', 'Easy · Hard wins'],
  ['a value loses its particle', '7을 놓아요', 'Place 7'],
  ['or says "and" for it', '고양이와 놓아요', 'Place Cat and'],
  ['a value may be a list', '쉬움, 어려움 놓아요', 'Place Easy, Hard'],
  ['the empty text is a translation', '주사위 → AI님이 먼저', 'Dice → AI first'],
  ['a long template takes empty holes', '이 줄에는 숫자가 들어가요', 'This line takes digits'],
  ['a run of sentences may be one entry', '(힌트) 틀렸어요. 다시 해요. 잘 보세요.', '(Hint) Wrong, try again. Look.'],
  ['letters without a syllable are not looked up', 'ㅋㅋㅋ', 'ㅋㅋㅋ'],
  ['a decomposed name is kept', `${'고양이'.normalize('NFD')}님, 환영해요!`, `Welcome, ${'고양이'.normalize('NFD')}!`],
])('%s', (_, korean, english) => expect(translate(korean)).toBe(english));

test('what has no complete translation is shown as far as it goes, and noted', () => {
  expect(translate('바둑 승리')).toBe('바둑 wins');
  expect(translate('잘 보세요.  몰라요. 닫기')).toBe('Look. 몰라요. Close');
  expect(translate(' 몰라요 ')).toBe(' 몰라요 ');
  translate('닫기');
  // Texts are noted trimmed, with inner blanks reduced. 닫기 is absent because its translation is
  // complete.
  expect([...missing]).toEqual(['바둑 승리', '잘 보세요. 몰라요. 닫기', '몰라요']);
});

test('the list of missing texts stops growing, and results outlast the emptied memo', () => {
  // 5100 different texts pass both limits: the 4002nd finds 4001 in the memo and empties it, and
  // missing stops at 5000.
  for (let i = 0; i < 5100; i++) translate(`모름 ${i}`);
  expect(missing.size).toBe(5000);
  expect(translate('닫기')).toBe('Close');
});
