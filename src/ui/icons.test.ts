import { expect, test } from 'vitest';
import type { Markup } from '../base/html.ts';
import { GAMES } from '../catalogue/index.ts';
import { ICON_NAMES, type IconName } from './icon-names.ts';
import { art, icon } from './icons.ts';

const inside = (picture: Markup) => /^<svg [^>]*>(.*)<\/svg>$/.exec(String(picture))?.[1];

test('every icon name and every game has shapes', () => {
  expect(ICON_NAMES.filter((name) => !inside(icon(name)))).toEqual([]);
  const ids = [...GAMES.map((game) => game.id), 'mahjong']; // switched off, but drawn
  expect(ids.filter((id) => !inside(art(id)))).toEqual([]);
});

test.each(['nothing', 'constructor'])('"%s" is in no table and gives an empty picture', (name) => {
  expect(inside(icon(name as IconName))).toBe('');
  expect(inside(art(name))).toBe('');
});
