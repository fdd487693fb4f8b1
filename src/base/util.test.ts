/*
 * Pins the texts of the number formats, the bounds of the random helpers, the overshoot of an
 * easing curve and the escaping of markup.
 */
import { expect, test } from 'vitest';
import { html } from './html.ts';
import type { Unit } from './terms.ts';
import { avatarColor, ease, fmtClock, fmtDuration, fmtNum, fmtPct, fmtScore, randi, shuffle } from './util.ts';

// The clock cuts fractions off: 75,999 ms is 75.999 s, which reads 1:15 and not 1:16.
test.each<[number, Unit | undefined, string]>([
  [1500, undefined, '1,500점'],
  [0, undefined, '0점'],
  [42_180, 'sec', '42.18초'],
  [75_999, 'time', '1:15'],
  [3_675_000, 'time', '61:15'],
  [213, 'ms', '213ms'],
  [12, 'round', '12라운드'],
])('a record of %d %s reads %s', (value, unit, text) => expect(fmtScore(value, unit)).toBe(text));

test.each([
  [-3, '0:00'],
  [59.99, '0:59'],
  [60, '1:00'],
  [4503, '75:03'],
])('a clock at %d s reads %s', (seconds, text) => expect(fmtClock(seconds)).toBe(text));

test('numbers for people', () => {
  expect([fmtNum(999), fmtNum(1_000_000)]).toEqual(['999', '1,000,000']);
  expect([fmtPct(0.5), fmtPct(null)]).toEqual(['50%', '-']);
  expect([4, 60, 75, 3600, 3720].map(fmtDuration)).toEqual(['4초', '1분', '1분 15초', '1시간', '1시간 2분']);
  expect(avatarColor('민트')).toBe(avatarColor('민트'));
  expect(avatarColor(undefined)).toMatch(/^#/);
});

test('chance stays inside its bounds and loses nothing', () => {
  // 300 draws miss one of the five values with a chance of about 4 in 10^29.
  const seen = new Set(Array.from({ length: 300 }, () => randi(0, 4)));
  expect([...seen].sort()).toEqual([0, 1, 2, 3, 4]);
  // A lost element would leave undefined, which sorts last and would turn up at index 51.
  expect(shuffle(Array.from({ length: 52 }, (_, i) => i)).toSorted((a, b) => a - b)[51]).toBe(51);
  // Rounding absorbs floating-point residue, and `Math.abs` turns a possible -0 into 0, which
  // `toEqual` tells apart.
  expect([ease.outBack(0), ease.outBack(1)].map((v) => Math.abs(Math.round(v * 1e9)))).toEqual([0, 1e9]);
  expect(ease.outBack(0.6)).toBeGreaterThan(1);
});

test('outside values never become markup', () => {
  // Holds all five escaped characters; its `&amp;` must be escaped again to show as typed.
  const name = '<img src=x onerror="a()">\'&amp;';
  expect(String(html`<b title="${name}">${name}</b>`)).toBe(
    `<b title="${'&lt;img src=x onerror=&quot;a()&quot;&gt;&#39;&amp;amp;'}">&lt;img src=x onerror=&quot;a()&quot;&gt;&#39;&amp;amp;</b>`,
  );
  expect(String(html`${[html`<i>1</i>`, '<', null, false, 2]}`)).toBe('<i>1</i>&lt;2');
});
