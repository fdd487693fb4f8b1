// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { Auth } from '../../account/auth.ts';
import { player } from '../../account/player.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { logout } from './account.ts';

// The dialog and `#app` come from the real page, without its scripts and links.
document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const at = (selector: string) => document.querySelector(selector) as HTMLElement;

// The two uploads lie on either side of the 1500 ms that `logout` waits.
test.each([
  ['at once when the upload arrives', 700, true],
  ['only after another question when it does not', 9000, false],
])('logging out after a garden edit signs out %s', async (_, uploadMs, isSignedOut) => {
  vi.useFakeTimers();
  player.user = { id: 'umint01', email: '', nick: '민트', points: 0, guest: false, admin: false };
  // The mocked getter reads this variable on each call, so `logout` sees the garden as saved once
  // the upload has set it.
  let rev: number | null = null;
  vi.spyOn(Wallet, 'gardenRev', 'get').mockImplementation(() => rev);
  vi.spyOn(Wallet, 'gardenState').mockReturnValue('pending');
  vi.spyOn(Wallet, 'saveGarden').mockImplementation(async () => {
    await new Promise((done) => setTimeout(done, uploadMs));
    rev = 2;
    return 'saved';
  });
  const signOut = vi.spyOn(Auth, 'signOut').mockReturnValue();

  // Not awaited yet: the promise stays open until the dialogs below are answered.
  const done = logout();
  // While the upload is pending, the first question must not promise that the garden is kept.
  expect(at('#dlgBox p').textContent).not.toContain('정원');
  at('#dlgOk').click();
  await vi.advanceTimersByTimeAsync(300);
  expect(at('#app').inert).toBe(true);
  // Together with the 300 ms above this makes 1500 ms, the moment at which the wait gives up.
  await vi.advanceTimersByTimeAsync(1200);
  expect(at('#app').inert).toBe(false);
  expect(signOut.mock.calls.length > 0).toBe(isSignedOut);
  if (!isSignedOut) {
    expect(at('#dlgBox p').textContent).toContain('정원에서 바꾼 내용은 아직 이 기기에만');
    at('#dlgOk').click();
  }
  await done;
  expect(signOut).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
});
