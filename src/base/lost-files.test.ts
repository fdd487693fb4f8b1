// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { insist } from './lost-files.ts';

/**
 * Never settles, as if the page were being reloaded, so `insist` stays pending and does not
 * rethrow the error.
 */
const restart = vi.fn(() => new Promise<void>(() => {}));
vi.stubGlobal('lostFiles', { arrived() {}, restart });
vi.useFakeTimers();

test('a page that fails to start since the player follows a link gives the next page time', async () => {
  void insist(() => Promise.reject(new Error('cancelled')).finally(() => dispatchEvent(new Event('beforeunload'))));
  // Both attempts fail at once, so the 20 s wait is still running after 15 s and over after 25 s.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(restart).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(restart).toHaveBeenCalled(); // the player has stayed after all
});
