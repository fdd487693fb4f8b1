// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { host } from '../base/dom.ts';
import { pageStage } from './page-stage.ts';
import type { StageEvents } from './stage.ts';

document.body.innerHTML = readFileSync('index.html', 'utf8').split(/<body>|<script/)[1];
vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({} as never);
const [press, key] = [vi.fn(), vi.fn()];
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
