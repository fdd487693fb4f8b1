// @vitest-environment happy-dom
// Entering the 3D garden while the farm is slow or the account changes.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answers, fakeService, LIME, MINT, open, signIn } from '../testing/account.ts';

/**
 * `vi.mock` is moved above the imports, so the mock its factory uses must be hoisted as well.
 * Returning true stands for a garden that opened.
 */
const openGarden3D = vi.hoisted(() => vi.fn(() => true));
vi.mock('./3d/view/open.ts', () => ({ openGarden3D }));
vi.mock('./webgl.ts', () => ({ webgl2: () => true }));

fakeService();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.clearAllTimers();
  vi.useRealTimers();
  openGarden3D.mockClear();
});

/** A member whose farm never answers has asked to enter, 1499 ms ago. */
async function waitingMember() {
  answers['GET /farm'] = () => new Promise(() => {});
  const Auth = await open('elsewhere');
  await signIn(Auth, MINT, { token: 'mint' });
  document.body.innerHTML = '<div id="game" hidden></div><div id="toast"></div>';
  // Loads the 3D code beforehand, so the farm is the only thing the entry still waits for.
  await (await import('./gate.ts')).load3D();
  void (await import('./enter.ts')).enterGarden3D();
  // One millisecond short of the limit of 1500, so the single millisecond each test adds lands
  // exactly on it.
  await vi.advanceTimersByTimeAsync(1499);
  return Auth;
}

test('the garden waits a second and a half for its farm, and then opens without it', async () => {
  await waitingMember();
  expect(openGarden3D).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(openGarden3D).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ nick: MINT.nick }));
});

test('a change of account during that wait opens nothing', async () => {
  // The entry noted MINT's id when it began; after the wait the id is LIME's, and `enter` returns
  // early.
  await signIn(await waitingMember(), LIME, { token: 'lime' });
  await vi.advanceTimersByTimeAsync(1);
  expect(openGarden3D).not.toHaveBeenCalled();
});
