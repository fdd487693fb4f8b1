import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from '@playwright/test';

test('the build has the code of a listed game, and none of the switched-off mahjong', () => {
  const scripts = readdirSync('dist', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.js'))
    .map((file) => readFileSync(`dist/${file}`, 'utf8'));
  // Texts that only each game's own code has, and no dictionary.
  const isShipped = (text: string) => scripts.some((script) => script.includes(text));
  expect([isShipped('afterAutoMove'), isShipped('東南西北')]).toEqual([true, false]);
});
