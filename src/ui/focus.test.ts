// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { host, put } from '../base/dom.ts';
import { html } from '../base/html.ts';
import { holdFocus, keepFocus } from './focus.ts';

const focused = () => document.activeElement?.id;
beforeEach(() => {
  put(
    document.body,
    html`<div id="auth"></div><div id="app"><button id="tile"></button><div id="box"></div></div>
      <div id="sheet"><button id="inSheet"></button></div>
      <div id="dialog"><button id="inDialog"></button></div>`,
  );
});

test.each([
  ['a checkbox', 'all', 'all'],
  ['the second of two choices with the same values', 'fill', 'fill'],
  ['the block around a button that is now disabled', 'revoke', 'links'],
  ['the block in the place of one that is gone, not the next button', 'first', 'second-row'],
  ['the list, if its last row is gone', 'last', 'rows'],
])('a redraw keeps the focus on %s', (_, from, to) => {
  const row = (id: string) => html`<li id="${id}-row"><button id="${id}" data-sell="${id}"></button></li>`;
  const draw = (rows: readonly string[]) =>
    put(
      host('box'),
      html`<ul id="rows">${rows.map(row)}</ul>
        <div data-seg="team"><button data-v="1"></button></div><div data-seg="fill"><button id="fill" data-v="1"></button></div>
        <input type="checkbox" id="all" data-do="all">
        <p id="links"><button id="revoke" data-revoke ${rows.length < 3 && 'disabled'}></button><button id="close"></button></p>`,
    );
  draw(['first', 'second', 'last']);
  host(from).focus();
  keepFocus(host('box'), () => draw(['second']));
  expect(focused()).toBe(to);
});

test('layers that close out of order give the focus back, and leave nothing hidden from screen readers', () => {
  const hidden = () => ['auth', 'app', 'sheet'].filter((id) => host(id).ariaHidden === 'true');
  host('tile').focus();
  const closeSheet = holdFocus(host('sheet'));
  host('inSheet').focus();
  const closeDialog = holdFocus(host('dialog'));
  expect(hidden()).toEqual(['auth', 'app', 'sheet']);
  host('dialog').blur();
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', bubbles: true }));
  expect(focused()).toBe('inDialog'); // not what lies below
  closeSheet();
  expect(hidden()).toEqual(['auth', 'app', 'sheet']);
  closeDialog();
  expect([focused(), hidden()]).toEqual(['tile', []]);
});
