/*
 * Checks that the fake canvas refuses bad arguments and property values, each with the right
 * reason.
 */
import { expect, test } from 'vitest';
import { fakeContext } from './canvas.ts';

const gradient = (c: CanvasRenderingContext2D) => c.createLinearGradient(0, 0, 1, 1);

// The reason need only be part of the message, so "offset outside" matches "offset outside 0 to
// 1". `#fff80` fails for its five digits, and `rgb(1,2,3)80` for the text after the bracket.
test.each<[string, (c: CanvasRenderingContext2D) => unknown]>([
  ['negative radius', (c) => c.arc(0, 0, -1, 0, 7)],
  ['negative radius', (c) => c.roundRect(0, 0, 9, 9, [2, -2])],
  ['negative radius', (c) => c.createRadialGradient(0, 0, 0, 0, 0, -1)],
  ['empty image', (c) => c.drawImage(fakeContext(0, 9).canvas, 0, 0)],
  ['offset outside', (c) => gradient(c).addColorStop(1.01, '#fff')],
  ['no colour', (c) => gradient(c).addColorStop(0, '#fff80')],
  ['no colour', (c) => gradient(c).addColorStop(0, 'rgb(1,2,3)80')],
  ['no colour', (c) => (c.fillStyle = `rgba(0,0,0,${Number.NaN})`)],
  ['not a finite number', (c) => c.fillRect(0, Number.NaN, 1, 1)],
  ['not a finite number', (c) => (c.globalAlpha = Number.NaN)],
])('the fake canvas throws: %s (%#)', (reason, draw) => {
  expect(() => draw(fakeContext(9, 9))).toThrow(reason);
});
