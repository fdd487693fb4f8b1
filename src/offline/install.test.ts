// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const ANDROID = 'Mozilla/5.0 (Linux; Android 15; Pixel 9)';
const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X)';
const DESK = 'Mozilla/5.0 (X11; Linux x86_64)';

/**
 * Loads `install.ts` afresh, so module state from an earlier call is gone, while `localStorage`
 * carries over within a test. The globals are stubbed before the imports, so code that runs on
 * loading sees them too.
 */
async function open(userAgent: string, hostname = 'm.test') {
  vi.resetModules();
  vi.stubGlobal('navigator', { userAgent });
  vi.stubGlobal('location', { hostname, origin: `https://${hostname}`, search: '' });
  const { put } = await import('../base/dom.ts');
  const { appButton, followInstall, installBanner, onInstallClick } = await import('./install.ts');
  followInstall();
  // Renders the banner anew into the body, so it has to run before `press` can find a button.
  const title = () => {
    put(document.body, installBanner());
    return document.querySelector('b')?.textContent;
  };
  // Resolves to what `onInstallClick` returns for a real click that bubbled up to the body. The
  // selector must match an element, or the promise never settles.
  const press = async (selector: string) => {
    const clicked = new Promise<Event>((done) => document.body.addEventListener('click', done, { once: true }));
    document.querySelector<HTMLElement>(selector)?.click();
    return onInstallClick(await clicked);
  };
  return { title, press, hasButton: String(appButton()) !== '' };
}
// Setting the variable each time also replaces the empty value that one test stubs.
beforeEach(() => {
  localStorage.clear();
  vi.stubEnv('VITE_APK', 'morasol.apk');
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  [ANDROID, 'localhost', '안드로이드 앱 받기'],
  [IPHONE, 'm.test', '홈 화면에 추가해서 앱처럼 쓰세요'],
  [IPHONE, 'localhost', undefined],
  [DESK, 'm.test', undefined],
])('%s on %s is offered: %s', async (agent, hostname, offered) => {
  const { title } = await open(agent, hostname);
  expect(title()).toBe(offered);
});

test('a build without an APK offers none', async () => {
  vi.stubEnv('VITE_APK', '');
  const { title, hasButton } = await open(ANDROID);
  expect([title(), hasButton]).toEqual([undefined, false]);
});

test("the top bar's link to the APK is not for iPhones", async () => {
  expect([(await open(DESK)).hasButton, (await open(IPHONE)).hasButton]).toEqual([true, false]);
});

// Both calls of `open` share one `localStorage`, so the Android offer must still show after the
// iPhone one was closed. Pressing `.install-go` leaves the banner in place, which the next press
// needs.
test('a closed offer stays away, each kind by itself', async () => {
  const iPhone = await open(IPHONE);
  iPhone.title();
  expect(await iPhone.press('.install-x')).toBe(true);
  expect([document.querySelector('.install'), iPhone.title()]).toEqual([null, undefined]);

  const android = await open(ANDROID);
  expect(android.title()).toBe('안드로이드 앱 받기');
  expect(await android.press('.install-go')).toBe(false);
  await android.press('.install-x');
  expect(android.title()).toBeUndefined();
});

// The event must be cancelable, or `defaultPrevented` would stay false whatever the handler does.
// `prompt` and `userChoice` are added by hand because a plain `Event` has neither. Even a
// dismissed prompt takes the banner away.
test("the browser's own prompt is held back until the player asks for it", async () => {
  const { title, press } = await open(DESK);
  const prompt = vi.fn(async () => {});
  const offer = new Event('beforeinstallprompt', { cancelable: true });
  dispatchEvent(Object.assign(offer, { prompt, userChoice: Promise.resolve({ outcome: 'dismissed' }) }));
  expect([offer.defaultPrevented, title()]).toEqual([true, '앱으로 설치하기']);
  expect(await press('.install-go')).toBe(true);
  expect([prompt.mock.calls.length, document.querySelector('.install')]).toEqual([1, null]);
});
