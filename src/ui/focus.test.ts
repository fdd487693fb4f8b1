// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { keepFocus } from './focus.ts';

test.each([
  ['a checkbox', 'all', 'all'],
  ['the second of two choices with the same values', 'fill', 'fill'],
  ['a button that is now disabled: not the next one', 'revoke', ''],
  ['a button that is gone: the one in its place', 'old', 'new'],
])('a redraw keeps the focus on %s', (_, focused, then) => {
  const draw = (isFirst: boolean) =>
    put(
      document.body,
      html`${!isFirst && html`<p>moved down</p>`}
        <button id="team" data-v="1"></button><button id="fill" data-v="1"></button>
        <input type="checkbox" id="all" data-do="all">
        <button id="revoke" data-revoke ${!isFirst && 'disabled'}></button>
        <button id="${isFirst ? 'old' : 'new'}" data-room="${isFirst ? 1 : 2}"></button>`,
    );
  draw(true);
  document.getElementById(focused)?.focus();
  keepFocus(document.body, () => draw(false));
  expect(document.activeElement?.id).toBe(then);
});
