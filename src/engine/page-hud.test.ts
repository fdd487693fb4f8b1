// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { $$, host } from '../base/dom.ts';
import { pageHud } from './page-hud.ts';

document.body.innerHTML = readFileSync('index.html', 'utf8').split(/<body>|<script/)[1];
const page = pageHud();

test('hearts, bar and right slot show what the game says', () => {
  page.hud({ lives: [1, 3], bar: 1.7, right: '<b>하늘</b>' });
  expect($$('#hudLives svg').map((heart) => heart.classList.contains('off'))).toEqual([false, true, true]);
  expect([host('hudBar').hidden, $$('#hudBar i')[0].style.transform]).toEqual([false, 'scaleX(1.000)']);
  expect([host('hudRight').hidden, host('hudRight').textContent]).toEqual([false, '<b>하늘</b>']);
  page.hud({ lives: null, bar: null, right: null });
  expect(['hudLives', 'hudBar', 'hudRight'].map((id) => host(id).hidden)).toEqual([true, true, true]);
});

test('what did not change is not written again, even when the page was translated meanwhile', () => {
  page.hud({ label: '점수' });
  host('hudLabel').textContent = 'Score';
  page.hud({ label: '점수' });
  expect(host('hudLabel').textContent).toBe('Score');
});
