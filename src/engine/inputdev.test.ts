// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { InputDev } from './inputdev.ts';

/** What a device answers to the media queries. */
const DEVICES = { phone: ['(pointer: coarse)'], desk: ['(pointer: fine)', '(any-pointer: fine)'] };
const tablet = ['(pointer: coarse)', '(any-pointer: fine)']; // with a touchpad
/**
 * Only queries spelled exactly as in the list match.
 */
const use = (true_: readonly string[]) =>
  vi.stubGlobal('matchMedia', (query: string) => ({ matches: true_.includes(query) }));

/**
 * Events made by a script have `isTrusted` false, which the listeners ignore; an own property
 * hides that, so these pass for real input.
 */
function real(event: Event): void {
  Object.defineProperty(event, 'isTrusted', { value: true });
  window.dispatchEvent(event);
}
const point = (pointerType: string) => () => real(new PointerEvent('pointerdown', { pointerType }));
const type =
  (key: string, isComposing = false) =>
  () =>
    real(new KeyboardEvent('keydown', { key, isComposing }));
/**
 * Stays untrusted, so it must not count.
 */
const byScript = () => window.dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'mouse' }));

test.each([
  ['untouched phone', DEVICES.phone, [], 't'],
  ['untouched desk', DEVICES.desk, [], 'p'],
  ['touch on a desk', DEVICES.desk, [point('touch')], 't'],
  ['one click among touches', DEVICES.phone, [point('touch'), point('mouse'), point('pen')], 'p'],
  ['a keyboard on glass', DEVICES.phone, [point('touch'), type('a')], 't'],
  ['a tablet with a touchpad', tablet, [point('touch'), type('a')], 'p'],
  ['keys that play nothing', tablet, [point('touch'), type('Escape'), type('F5'), type('ㅎ', true)], 't'],
  ['a click that nobody made', DEVICES.phone, [byScript], 't'],
] as const)('the class of a round: %s', (_, device, inputs, expected) => {
  use(device);
  InputDev.begin();
  // `begin` has cleared what the previous row left in the module. A mouse outweighs touches before
  // or after it, and a key makes a PC round only where a fine pointer exists.
  for (const input of inputs) input();
  expect(InputDev.now()).toBe(expected);
  InputDev.end();
  // `end` has frozen the class, so a click afterwards changes nothing.
  point('mouse')(); // on the result screen
  expect(InputDev.now()).toBe(expected);
});
