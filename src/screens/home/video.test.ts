// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { afterEach, expect, test, vi } from 'vitest';
import { $$ } from '../../base/dom.ts';

const SCHEDULE = readFileSync('public/promo.json', 'utf8');
const BUILT_IN = 'watermelon apple10 blockpuzzle bullets stack g2048';
const LATEST = 'rhythm math backgammon airhockey simon tictactoe pong numbers';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// In the expected rows, a star marks the game of the video just watched.
test.each([
  ['', '2026-10-27T15:00', SCHEDULE, 'blockpuzzle g2048 stack apple10 bullets watermelon'],
  ['', '2026-10-01T00:00', SCHEDULE, BUILT_IN],
  ['07', '2026-12-01T00:00', SCHEDULE, `*snake ${LATEST}`],
  ['gomoku_1', '2026-12-01T00:00', SCHEDULE, `*gomoku ${LATEST}`],
  ['07', '2026-12-01T00:00', '<html>', BUILT_IN],
  ['t1_apple_a', '2026-12-01T00:00', '{"items":[null]}', '*apple10 watermelon blockpuzzle bullets stack g2048'],
])('the video row for the tag "%s" at %s (%#)', async (tag, time, file, expected) => {
  vi.resetModules();
  vi.setSystemTime(`${time}+09:00`);
  vi.stubGlobal('fetch', async () => new Response(file));
  sessionStorage.setItem('qm.cid', tag);
  const { loadPromo, videoGames } = await import('./video.ts');
  await loadPromo();
  document.body.innerHTML = String(videoGames());
  const row = $$('button').map((el) => (el.textContent?.includes('방금 본 게임') ? '*' : '') + el.dataset.game);
  expect(row.join(' ')).toBe(expected);
});
