// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://play.test/" }
import { expect, test } from 'vitest';
import {
  challengeFrom,
  challengeQuery,
  clearGameUrl,
  currentPath,
  linkFrom,
  playIdFromUrl,
  showGameUrl,
} from './route.ts';

// An id has 2 to 20 small letters or digits, so "Chess" and "x" name no game. The `play` parameter
// counts only where the path names none.
test.each([
  ['/play/g2048/', 'g2048'],
  ['/play/daily', 'daily'],
  ['/?play=tictactoe', 'tictactoe'],
  ['/play/Chess', undefined],
  ['/play/x', undefined],
  ['/play/chess/more', undefined],
  ['/', undefined],
])('%s names the game %s', (address, id) => {
  expect(playIdFromUrl(new URL(address, 'https://play.test'))).toBe(id);
});

test.each([
  ['https://play.test/play/yut#room=0042&pw=12', { game: 'yut', room: '0042' }],
  ['https://www.play.test/play/yut/#party=1234&pw=9876', { game: 'yut', party: '1234', pw: '9876' }],
  ['http://localhost:8799/play/yut#room=12345', { game: 'yut' }],
  ['https://play.test.evil.example/play/yut#room=1234', undefined],
  ['https://play.test/guide/yut.html', undefined],
  ['/play/yut', undefined],
])('the link %s', (link, expected) => {
  // `toEqual` ignores keys that are undefined, so codes that were not given need no mention above.
  expect(linkFrom(link)).toEqual(expected);
});

const challenge = (query: string) => challengeFrom(`https://play.test/play/snake?go=1&from=share${query}`);

test('a challenge survives its link, rounded and cut to what a link may carry', () => {
  // The name is cut to 12 characters first, which leaves "<b>민트 & 초코</", and then loses its markup
  // characters. Both spaces around the "&" stay.
  const by = '<b>민트 & 초코</b> 아주 긴 이름';
  expect(challenge(challengeQuery({ seed: -1, score: 12.5, lv: 'hard', by }))).toEqual({
    game: 'snake',
    seed: 2 ** 32 - 1,
    score: 13,
    lv: 'hard',
    by: 'b민트  초코/',
  });
  expect(challenge(challengeQuery({ seed: 7, score: -3, by: '' }))).toEqual({
    game: 'snake',
    seed: 7,
    score: 0,
    by: '',
  });
});

// In turn: seed 0, a seed of 2^32 (one too many), a score of ten digits where nine are allowed, no
// score, and no challenge at all.
test.each(['&ch=0.5', '&ch=1z141z4.5', '&ch=7.1234567890', '&ch=7', ''])('no challenge: %s', (query) => {
  expect(challenge(query)).toBeUndefined();
});

test('the address bar names the open game, and only its own closing clears it', () => {
  history.replaceState({ kept: 1 }, '', '/?go=1');
  showGameUrl('chess');
  expect([location.pathname, location.search, history.state]).toEqual(['/play/chess', '', { kept: 1 }]);
  clearGameUrl('snake');
  expect(currentPath()).toBe('/play/chess');
  clearGameUrl('chess');
  expect(location.pathname).toBe('/');
  // The address names a game, but none is shown as open, so a new history entry gets "/".
  history.replaceState(null, '', '/play/chess');
  expect(currentPath()).toBe('/');
});
