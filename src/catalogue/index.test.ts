/*
 * Checks the look-ups against the real list of games, so adding or changing a game can fail here.
 * Fixed numbers pin the shelves, a loop checks the form of each game's data, and examples follow
 * single games through labels, units, ranking rules and modes. The manifest is read by a relative
 * path, so the tests have to run from the project's root.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { BoardLevel } from '../base/terms.ts';
import { lowerOf, lvLabel, unitOf } from '../engine/levels.ts';
import {
  byId,
  CATS,
  type CatId,
  colorVars,
  GAMES,
  inCat,
  levelsOf,
  modesOf,
  offlineModes,
  rankRule,
  VERSUS_IDS,
} from './index.ts';

/**
 * `byId` gives undefined for an unknown id; throwing names the id and narrows the type for the
 * callers.
 */
const game = (id: string) => {
  const g = byId(id);
  if (!g) throw new Error(`no ${id}`);
  return g;
};

test('the shelves hold what they should', () => {
  const counts: [CatId, number][] = CATS.map(({ id }) => [id, GAMES.filter((g) => inCat(g, id)).length]);
  // The four genres add up to all games: 11 + 27 + 5 + 5 = 48. Versus cuts across them, so its 17
  // appear twice.
  expect(Object.fromEntries(counts)).toEqual({ all: 48, versus: 17, action: 11, puzzle: 27, card: 5, reflex: 5 });
  expect(VERSUS_IDS).toHaveLength(17);
  expect(new Set(GAMES.map((g) => g.id)).size).toBe(GAMES.length);
  expect(readFileSync('public/manifest.webmanifest', 'utf8')).toContain(`미니게임 ${GAMES.length}종`);
  expect(byId('mahjong')).toBeUndefined();
});

test('every game can be shown before its code is there', () => {
  for (const g of GAMES) {
    expect(g.id).toMatch(/^[a-z0-9]{2,20}$/);
    expect(g.howto, g.id).toHaveLength(3);
    for (const color of [g.color, g.c2, g.c3, g.bg ?? g.color]) expect(color).toMatch(/^#[0-9A-F]{6}$/);
    for (const option of g.options ?? []) {
      const values = option.items.map(([value]) => value);
      expect(values, g.id).toContain(option.def);
      // Order counts too, and an option without notes yields an empty list, so each value needs
      // its note.
      expect(Object.keys(option.note ?? {}), g.id).toEqual(values);
    }
  }
});

const WIN_RATE = '승률과 판수를 함께 반영한 순위 · 10판 이상 플레이 시 등록';
test.each<[string, BoardLevel | undefined, string, boolean, string | undefined, string]>([
  ['go', 'easy', '9줄', false, undefined, WIN_RATE],
  ['chess', 'online', '온라인', false, undefined, WIN_RATE],
  ['watermelon', 'normal', '점수전', false, undefined, '최고 점수가 높은 순'],
  ['watermelon', 'hard', '기록전', true, 'sec', '수박을 가장 빨리 만든 순'],
  ['reaction', undefined, '보통', true, 'ms', '가장 빠른 기록 순'],
  ['simon', 'hard', '어려움', false, 'round', '가장 높은 라운드 순'],
  ['klondike', 'hard', '3장 넘기기', true, 'time', '클리어 시간이 빠른 순'],
])('records of %s at %s', (id, lv, label, lower, unit, rule) => {
  const g = game(id);
  expect([lvLabel(g, lv), lowerOf(g, lv), unitOf(g, lv), rankRule(g, lv)]).toEqual([label, lower, unit, rule]);
});

test('levels, ways to play and colours', () => {
  expect(levelsOf(game('freecell')).map((level) => level.id)).toEqual(['easy', 'hard']);
  expect(modesOf(game('yut'))).toEqual(['ai', 'online', 'team']);
  expect(modesOf(game('tictactoe'))).toEqual(['ai', 'online', 'p2']);
  expect(modesOf(game('g2048'))).toEqual(['solo']);
  // Only a game whose `online` is 'turn' gets 'practice' here; other versus games keep the full
  // AI.
  expect(offlineModes(game('chess')).ai).toBe('practice');
  expect(offlineModes(game('airhockey')).ai).toBe('full');
  expect(colorVars(game('racing'))).toBe('--c1:#FF5A4E;--c2:#FFC93D;--c3:#2A2D3A');
});
