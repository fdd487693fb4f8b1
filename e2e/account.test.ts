/*
 * Drives the account screens in a browser against a running server: sign-up, login, sign-out and
 * the ways back out of them. Two sources are compared throughout: what the page shows, such as the
 * wallet's balance, and whom the server sees behind the cookie, which whoAmI() asks. Several tests
 * prepare localStorage on a plain file of the same origin, where the app does not run and so
 * cannot react or overwrite it. Others hold back or abort a request to reach states that depend on
 * timing.
 */
import { expect, type Page, test } from '@playwright/test';
import { skipDrawing } from './garden3d.ts';
import { button, consent, fillSignup, input, join, newcomer, tab } from './signup.ts';

/** The account that the server sees for this page's cookie. */
const whoAmI = async (page: Page): Promise<string | undefined> =>
  (await (await page.request.get('/api/me')).json()).user?.nick;

async function openSignup(page: Page): Promise<void> {
  await button(page, '설정').click();
  await page.getByRole('button', { name: /^회원가입/ }).click();
}
/**
 * The dialog's button has the same name as the one that opens it, so the second search is limited
 * to the dialog.
 */
async function signOut(page: Page): Promise<void> {
  await button(page, '설정').click();
  await button(page, '로그아웃').click();
  await page.getByRole('alertdialog').getByRole('button', { name: '로그아웃' }).click();
}
test('signs up, signs in on the next visit, and each time returns to where it began', async ({ page, context }) => {
  const me = newcomer();
  await page.goto('/?lang=ko');
  await openSignup(page);
  await fillSignup(page, me);
  await button(page, '가입하기').click();
  await page.waitForURL('/?lang=ko');
  await expect(page.getByRole('status').filter({ hasText: '가입을 환영해요!' })).toBeVisible(); // on the page it returned to
  expect(await whoAmI(page)).toBe(me.nick);

  await page.goto('about:blank'); // a page left open would notice, and go to the sign-in by itself
  // Without the cookie the server no longer knows the browser, while localStorage stays as it was.
  await context.clearCookies();
  await page.goto('/auth.html?auth=login&next=/play/chess');
  await input(page, '이메일').fill(me.email);
  await input(page, '비밀번호').fill('wrong1234');
  await page.keyboard.press('Enter');
  // The message must belong to the field itself as its accessible description, and the focus must
  // return there, so that the player can type again at once.
  await expect(input(page, '비밀번호')).toHaveAccessibleDescription('비밀번호가 일치하지 않아요.');
  await expect(input(page, '비밀번호')).toBeFocused();
  await input(page, '비밀번호').fill(me.password);
  await page.keyboard.press('Enter');
  await page.waitForURL('/play/chess');
  expect(await whoAmI(page)).toBe(me.nick);
});

// Checks the tab's history from both sides: forward after the sign-up, and back after the
// sign-out.
test('signs up and out, and no back or forward press leads into the account screens again', async ({ page }) => {
  await page.goto('/manifest.webmanifest'); // an earlier entry in the tab's history
  await page.goto('/');
  await openSignup(page);
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await page.waitForURL('/');
  // Nothing should lie ahead in the history. If an account screen did, this would open it and the
  // sign-out below would not find the settings.
  await page.goForward();
  await signOut(page);
  await button(page, '게스트로 둘러보기').click();
  await page.waitForURL('/');
  expect(await whoAmI(page)).toBeUndefined();
  await button(page, '홈').click();
  // One step back from home must reach the manifest, which shows that neither the sign-up nor the
  // sign-out has left an entry in between.
  await page.goBack();
  await page.waitForURL('/manifest.webmanifest');
});

test('a member whose browser deletes what scripts have stored stays signed in, until the login ends', async ({
  page,
}) => {
  const me = await join(page);
  const balance = page.locator('#screen-home [data-wallet]');
  const returnAfterWeeks = async () => {
    // A file of the same origin that runs no script: the storage can be emptied here without the
    // app writing to it again.
    await page.goto('/robots.txt');
    await page.evaluate(() => localStorage.clear());
    await page.goto('/');
  };
  // The first return happens with /api/me failing, so the page has neither stored data nor an
  // answer, and shows 0P. Once the request gets through, the cookie alone brings back the 500P.
  await page.route('/api/me', (route) => route.abort());
  await returnAfterWeeks();
  await expect(balance).toHaveText('0P');
  await page.unroute('/api/me');
  await page.reload();
  await expect(balance).toHaveText('500P');

  // The sign-out must work for the player even though the server cannot be told. The login then
  // still exists there, as the next whoAmI() shows.
  await page.route('/api/logout', (route) => route.abort());
  await signOut(page);
  await button(page, '게스트로 둘러보기').click();
  await page.waitForURL('/');
  expect(await whoAmI(page)).toBe(me.nick); // the server has not heard of it yet
  await page.unroute('/api/logout');
  // With localStorage emptied as well, the app must still know that the member signed out: it
  // shows 0P and not the account of the cookie that is still valid.
  await returnAfterWeeks();
  await expect(balance).toHaveText('0P');
  // Polled, because the page shows the guest before the server has ended the login.
  await expect.poll(() => whoAmI(page)).toBeUndefined();
});

// Leaves the account screens in two ways, by the app's own button and by the browser's back. The
// last step back must then reach the manifest, so neither way may leave an extra entry.
test('a guest who changes his mind at the sign-up or the login is back in the app', async ({ page }) => {
  await page.goto('/manifest.webmanifest');
  await page.goto('/?lang=ko');
  await openSignup(page);
  await button(page, '뒤로').click();
  await page.waitForURL('/?lang=ko');
  await button(page, '설정').click();
  await page.getByRole('button', { name: /^로그인/ }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: '로그인' }).click();
  await input(page, '이메일').click();
  await page.goBack();
  await page.waitForURL('/?lang=ko');
  await expect(page.locator('#app')).toBeVisible();
  await page.goBack();
  await page.waitForURL('/manifest.webmanifest');
});

test("a guest's sign-up in a browser promises the records and sends the guest's garden", async ({ page }) => {
  const garden = { n: 6, tiles: { 1: 'gd_rock' } };
  await page.goto('/');
  // Stored under the guest's key while the app is open, before the sign-up screens read it.
  await page.evaluate((wallet) => localStorage.setItem('qm.wallet.guest', wallet), JSON.stringify({ garden }));
  await openSignup(page);
  await expect(page.getByText('게스트 기록도 그대로 옮겨 드려요')).toBeVisible();
  await fillSignup(page, newcomer());
  // The wait starts before the click, as a request sent in between would be missed.
  const signup = page.waitForRequest('/api/signup');
  await button(page, '가입하기').click();
  expect((await signup).postDataJSON().garden).toEqual(garden);
});

// Two tabs share one localStorage. The second has loaded the guest's records before the first
// signs up, so a save from its old state could overwrite what the sign-up has moved.
test("a second tab follows a sign-up, and its next save keeps the guest's moved records", async ({ page, context }) => {
  await page.goto('/manifest.webmanifest');
  await page.evaluate(() => localStorage.setItem('qm.stats.guest', JSON.stringify({ games: { slide: { plays: 3 } } })));
  const other = await context.newPage();
  await other.goto('/');
  await page.goto('/');
  await openSignup(page);
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await page.waitForURL('/');

  // The new balance shows that the second tab has switched to the account by itself; the round
  // below must not start earlier.
  await expect(other.locator('#screen-home [data-wallet]')).toHaveText('500P');
  await other.locator('#homeGames [data-game="snake"]').click();
  await other.locator('[data-start]').click();
  await other.locator('[data-act="end"]').click(); // the snake has run into the wall
  await button(other, '다시 하기').waitFor();
  const { user } = await (await other.request.get('/api/me')).json();
  // The records are stored under the account's id, which the server gives. The 3 plays of slide
  // come from the guest and the 1 play of snake from the round in this tab, so both must be there.
  const stats = await other.evaluate((id) => JSON.parse(localStorage[`qm.stats.${id}`]), user.id);
  expect(stats.games).toMatchObject({ slide: { plays: 3 }, snake: { plays: 1 } });
});

// The opposite of the test before: here the guest's records do not belong to whoever signs up,
// since a member has just signed out in this browser.
test('whoever signs up after a sign-out leaves the records of the guest that a second tab has become', async ({
  page,
  context,
}) => {
  await join(page);
  // Written while the member is signed in, so these records exist before the second tab opens and
  // becomes the guest.
  await page.evaluate(() => localStorage.setItem('qm.stats.guest', JSON.stringify({ games: { slide: { plays: 3 } } })));
  const other = await context.newPage();
  await other.goto('/');
  await signOut(page);
  await expect(other.locator('#screen-home [data-wallet]')).toHaveText('0P');
  await button(page, '이메일로 시작하기').click();
  // This text stands where a guest with records of his own is promised that they move along.
  await expect(page.getByText('내 기록이 랭킹에 올라가요')).toBeVisible();
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await page.waitForURL('/');
  expect(await page.evaluate(() => JSON.parse(localStorage['qm.stats.guest']).games)).toEqual({ slide: { plays: 3 } });
});

test('with storage full, a sign-up says that the login was not stored and leaves none', async ({ page }) => {
  await page.goto('/auth.html?auth=signup');
  await fillSignup(page, newcomer());
  await page.evaluate(() => {
    let filler = '';
    // Fills the storage to the last character by halving the step: a piece that fits is kept, one
    // that does not throws and is skipped. With room for 5 characters, 8 fails, 4 fits, 2 fails
    // and 1 fits. Stopping at a larger step could leave enough room for the login.
    for (let size = 2 ** 23; size >= 1; size /= 2) {
      try {
        localStorage.setItem('filler', filler + 'x'.repeat(size));
        filler += 'x'.repeat(size);
      } catch {}
    }
  });
  await button(page, '가입하기').click();
  await page.waitForURL('/');
  await expect(page.getByRole('status').filter({ hasText: '로그인 정보를 기기에 저장하지 못했어요' })).toBeVisible();
  // The server must have dropped the login too, or the cookie would sign the player in although
  // the page said otherwise.
  expect(await whoAmI(page)).toBeUndefined();
});

test('an unknown `auth` parameter shows the welcome screen', async ({ page }) => {
  // Every plain object inherits a property named `constructor`, so looking the parameter up in a
  // table of screens without checking for own keys would find something.
  await page.goto('/?auth=constructor');
  await expect(button(page, '이메일로 시작하기')).toBeVisible();
});

// Follows the nickname's message through each state of the field, then the consent boxes, then the
// referral code, and ends with a sign-up that succeeds.
test('the sign-up form says what is wrong, in time and not before', async ({ page }) => {
  await page.goto('/auth.html?auth=signup');
  const nick = input(page, '닉네임 (랭킹에 공개돼요)');
  const tooShort = '닉네임은 2~12자로 입력해 주세요.';
  // Passing through an untouched field must not bring up a message.
  await nick.focus();
  await nick.blur();
  await expect(nick).toHaveAccessibleDescription('');
  await nick.fill('가');
  await expect(nick).toHaveAccessibleDescription(tooShort);
  // Empty again after typing is another case than untouched: now the message stays.
  await nick.fill('');
  await expect(nick).toHaveAccessibleDescription(tooShort);
  // Playwright's fill() makes no composition, so the protocol of Chromium plays the input method.
  // One syllable is too short, yet no message may appear while it is still being composed; leaving
  // the field ends that.
  const ime = await page.context().newCDPSession(page);
  await ime.send('Input.imeSetComposition', { text: '민', selectionStart: 1, selectionEnd: 1 });
  await expect(nick).toHaveAccessibleDescription('');
  await nick.blur();
  await expect(nick).toHaveAccessibleDescription(tooShort);
  await nick.fill('민지ㄷ'); // not every keyboard reports a composition
  await expect(nick).toHaveAccessibleDescription('');
  // Decomposed, the two syllables are five code points, as some systems deliver Korean text. The
  // field has to accept this form as well.
  await nick.fill('민지'.normalize('NFD'));
  await expect(nick).toHaveAccessibleDescription('');

  const submit = button(page, '가입하기');
  await fillSignup(page, newcomer());
  await expect(submit).toBeEnabled();
  // Clearing one required box must also clear the one for all, and block the button.
  await consent(page, '만 14세').uncheck();
  await expect(consent(page, '모두')).not.toBeChecked();
  await expect(submit).toBeDisabled();
  await button(page, '이용약관').click(); // opening a document must not change the checkboxes
  await page.getByRole('dialog').getByRole('button', { name: '닫기' }).last().click();
  await expect(consent(page, '이용약관')).toBeChecked();
  // Ticks the cleared box again through the one for all, as the form is sent below.
  await consent(page, '모두').check();

  const ref = input(page, '친구 초대 코드 (선택)');
  await ref.fill('abc-defo'); // referral codes never contain an O
  await submit.click();
  await expect(ref).toHaveAccessibleDescription(/초대 코드는 7자리예요/);
  // The same code with a permitted last letter goes through, in small letters and with its hyphen.
  await ref.fill('abc-defg');
  await submit.click();
  await page.waitForURL('/');
});

test('an answer that comes after the player went back signs nobody in', async ({ page }) => {
  let answer = () => {};
  // The sign-up request waits for this promise, so the server's answer is sure to come after the
  // step back. `answer` is its resolve function, assigned before the route can run.
  const pressedBack = new Promise<void>((resolve) => (answer = resolve));
  await page.route('/api/signup', async (route) => {
    await pressedBack;
    await route.continue();
  });
  await page.goto('/auth.html?auth=signup');
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await page.goBack();
  await expect(button(page, '이메일로 시작하기')).toBeVisible();
  // Awaited from before answer() on, so the response cannot slip past. The late sign-up does
  // create a login on the server, which the page has to end again.
  const ended = page.waitForResponse('/api/logout');
  answer();
  await ended;
  expect(await whoAmI(page)).toBeUndefined();
  await expect(button(page, '이메일로 시작하기')).toBeVisible();
});

test('no link sends a player to another site after the sign-in', async ({ page, baseURL }) => {
  // Each pair is the `next` of the link and the address that must open. A path on the own host is
  // kept, even `/.//other.example/x`, which resolves to a path with two slashes; another host, a
  // script address or the account page itself becomes `/`.
  for (const [next, target] of [
    ['/play/chess?go=1#room=1234', '/play/chess?go=1#room=1234'],
    ['/.//other.example/x', '//other.example/x'],
    ['//other.example/x', '/'],
    ['https://other.example/', '/'],
    ['javascript:alert(1)', '/'],
    ['/auth.html?auth=login', '/'],
  ]) {
    // Encoded, so that the `?`, `&` and `#` of `next` do not count as parts of this address.
    await page.goto(`/auth.html?auth=1&next=${encodeURIComponent(next)}`);
    const left = page.waitForRequest((request) => request.isNavigationRequest());
    await button(page, '게스트로 둘러보기').click();
    // A request carries no fragment, so the expected address is cut at `#`. Being full, with the
    // host, it tells a path `//other.example/x` from the host of that name.
    expect((await left).url(), next).toBe(`${baseURL}${target.split('#')[0]}`);
    // Lets this navigation finish, as it could otherwise disturb the goto() of the next pair.
    await page.waitForLoadState();
  }
});

test('in the app a guest signs up over the running game list, or goes back to it', async ({ page }) => {
  // Runs before the page's own scripts, which therefore find the shell when they start.
  await page.addInitScript('globalThis.MorasolShell = { native: true, plugins: {} }');
  await page.goto('/');
  await button(page, '게스트로 둘러보기').click();
  await openSignup(page);
  await expect(page.getByText('게스트 기록도 그대로 옮겨 드려요')).toBeVisible();
  // Here the account screen lies over the running app in `#auth`, so leaving it hides an element
  // and loads no page.
  await page.keyboard.press('Escape'); // a back press
  await expect(page.locator('#auth')).toBeHidden();
  await openSignup(page);
  await fillSignup(page, newcomer());
  await button(page, '가입하기').click();
  await expect(page.locator('#auth')).toBeHidden();
  await expect(page.getByRole('status').filter({ hasText: '님, 가입' })).toBeVisible();
});

// What to call the screen, what to press on the profile tab to open it, and the element that must
// be gone afterwards.
for (const [what, press, cover] of [
  ['sign-up screen', '[data-act="signup"]', '#auth form'],
  ['3D garden', '.garden-door', '.g3d'],
]) {
  test(`in the app a room link closes the ${what}, under which its match would start`, async ({ page, baseURL }) => {
    await page.addInitScript('globalThis.MorasolShell = { native: true, plugins: {} }');
    await skipDrawing(page);
    await page.goto('/');
    await button(page, '게스트로 둘러보기').click();
    await tab(page, 'profile').click();
    await page.locator(press).first().click();
    // The long limit is for the 3D garden, whose code and models take far longer to appear than a
    // form.
    await expect(page.locator(cover)).toBeVisible({ timeout: 60_000 });
    const link = `${baseURL}/play/tictactoe#room=0000`;
    // Hands the link to the running page as an event, so no navigation could close the cover by
    // itself.
    await page.evaluate((detail) => dispatchEvent(new CustomEvent('qm:openurl', { detail })), link);
    await expect(page.locator(cover)).toHaveCount(0);
    await expect(page.getByRole('dialog').getByRole('heading', { name: '틱택토' })).toBeVisible();
  });
}
