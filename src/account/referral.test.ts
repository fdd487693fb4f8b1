// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }

import { afterEach, expect, test, vi } from 'vitest';
import { cleanRef } from '../base/ref-code.ts';
import { DAY } from '../base/util.ts';
import { clearRef, keepRef, pendingRef, refFromUrl } from './referral.ts';

// The last test replaces the clock, so the real one comes back even when an assertion fails.
afterEach(() => vi.useRealTimers());

test.each([
  ['ABCDEF2', 'ABCDEF2'],
  [' abc-def 2 ', 'ABCDEF2'],
  ['ABCDEF22', null],
  ['ABCDEFO', null],
  ['ABCDEF1', null],
  [undefined, null],
])('code %s', (text, code) => expect(cleanRef(text)).toBe(code));

// The fourth host only begins like ours, so its code is ignored although the code itself is valid.
test.each([
  ['https://morasol.test/?r=abcdef2', 'ABCDEF2'],
  ['https://www.morasol.test/play/chess?x=1&r=ABCDEF2', 'ABCDEF2'],
  ['http://localhost:5173/?r=ABCDEF2', 'ABCDEF2'],
  ['https://morasol.test.example/?r=ABCDEF2', null],
  ['https://morasol.test/', null],
  ['r=ABCDEF2', null],
])('link %s', (url, code) => expect(refFromUrl(url)).toBe(code));

test('the last link is remembered for thirty days', () => {
  vi.useFakeTimers({ now: 0 });
  keepRef('ABCDEF2');
  vi.setSystemTime(20 * DAY);
  keepRef('no code');
  keepRef('BCDEFG3');
  // The second code was stored on day 20, which restarted the count: its age here is one
  // millisecond under 30 days, and exactly 30 days already counts as expired.
  vi.setSystemTime(50 * DAY - 1);
  expect(pendingRef()).toBe('BCDEFG3');
  vi.setSystemTime(50 * DAY);
  expect(pendingRef()).toBeNull();
  clearRef();
  // Neither field has the type that `pendingRef` checks for.
  localStorage.setItem('qm.ref', '{"c":{"x":1},"at":"now"}');
  expect(pendingRef()).toBeNull();
});
