// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { host } from '../base/dom.ts';
import { patch } from '../base/util.ts';
import { bareGame } from '../testing/games.ts';
import { input } from './input.ts';
import { pageStage } from './page-stage.ts';
import { runtime } from './runtime.ts';
import type { StageEvents } from './stage.ts';

document.body.innerHTML = readFileSync('index.html', 'utf8').split(/<body>|<script/)[1];
vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({} as never);
const [press, key] = [vi.fn(), vi.fn(input.key)];
patch(runtime, { state: 'play', game: bareGame('splash') });
pageStage().listen({ press, key } as Partial<StageEvents> as StageEvents);

test("a game gets the mouse's buttons, except back and forward", () => {
  for (const button of [0, 1, 2, 3, 4]) host('stage').dispatchEvent(new PointerEvent('pointerdown', { button }));
  expect(press.mock.calls.map(([, button]) => button)).toEqual([0, 1, 2]);
});

test.each([
  ['Ctrl+Z', { ctrlKey: true }, 1],
  ['Cmd+Z with Caps Lock', { metaKey: true, key: 'Z' }, 1],
  ['Ctrl+Shift+Z', { ctrlKey: true, shiftKey: true, key: 'Z' }, 0],
  ['Cmd+Shift+Z with Caps Lock', { metaKey: true, shiftKey: true }, 0],
])('%s reaches a game only as undo', (_, init, times) => {
  key.mockClear();
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'z', code: 'KeyZ', ...init }));
  expect(key).toHaveBeenCalledTimes(times);
});

const type = (name: string) =>
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: name, bubbles: true }));
test.each([
  ['a key that steers', () => type('a')],
  ['a press on the board', () => host('stage').dispatchEvent(new PointerEvent('pointerdown'))],
])('a button that has the focus takes Enter and Space from the game, until %s', (_, leave) => {
  host('btnPause').focus();
  const reached = [() => {}, leave].map((before) => {
    before();
    key.mockClear();
    type('Enter');
    type(' ');
    return key.mock.calls.length;
  });
  expect(reached).toEqual([0, 2]);
});
