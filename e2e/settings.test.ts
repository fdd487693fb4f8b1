/*
 * Checks the settings screen and its dialogs for guests and members: moving and clearing records,
 * deleting the account, signing out in another tab, double taps and the keyboard. Guest records
 * are planted straight in local storage, so a page of the app must be open first, and games then
 * tells by the stored keys whose records exist. Buttons are found by accessible name, and answers
 * are looked for inside the open dialog.
 */
import { expect, type Page, test } from '@playwright/test';

const PASSWORD = 'secret123';
const row = (page: Page, name: string) => page.locator('#screen-settings').getByRole('button', { name });
/**
 * Confined to the dialog, as a button on the screen behind it may have a similar name.
 */
const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click();
const says = (page: Page, text: string) => expect(page.getByRole('status').filter({ hasText: text })).toBeVisible();
/** The games with stored statistics: "g snake" for the guest, "u snake" for a member. */
const games = (page: Page) =>
  page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith('qm.stats.'))
      .flatMap((key) => Object.keys(JSON.parse(localStorage[key]).games).map((game) => `${key.slice(9, 10)} ${game}`)),
  );
const playAsGuest = (page: Page) =>
  page.evaluate(() => {
    localStorage.setItem('qm.stats.guest', JSON.stringify({ games: { snake: { plays: 3, best: 12 } } }));
  });

async function openSettings(page: Page): Promise<void> {
  await page.getByRole('navigation').getByRole('button', { name: '설정' }).click();
}

async function joinAs(page: Page, nick: string): Promise<void> {
  await page.goto('/auth.html?auth=signup&next=/');
  // The keys are the names of the form's fields, so the loop below can fill them in without a list
  // of its own.
  const fields = { nick, email: `${nick}@example.com`, password: PASSWORD, password2: PASSWORD };
  for (const [name, text] of Object.entries(fields)) await page.locator(`[name=${name}]`).fill(text);
  await page.getByRole('checkbox', { name: '모두 동의합니다' }).check();
  await page.getByRole('button', { name: '가입하기' }).click();
  // The address asked for a return to "/", which happens once the sign-up has succeeded.
  await page.waitForURL('/');
}
/**
 * The letter, eight base-36 digits of the time and at most two more digits make 11 characters,
 * within the limit of 12 for a nickname.
 */
const newNick = () => `s${Date.now().toString(36)}${Math.floor(Math.random() * 100)}`;

test('whoever signs up while playing as a guest takes the records along', async ({ page }) => {
  await page.goto('/');
  await playAsGuest(page);
  await joinAs(page, newNick());
  await says(page, '가입 완료! 게스트 기록을 옮겼어요.');
  // A single entry also proves that the guest's copy is gone.
  expect(await games(page)).toEqual(['u snake']);
});

test('what was played as a guest moves into the account', async ({ page }) => {
  await joinAs(page, newNick());
  // Planted after the sign-up, so these records were not moved by it and the settings have to
  // offer the move.
  await playAsGuest(page);
  await openSettings(page);
  await row(page, '게스트 기록 옮기기').click();
  await answer(page, '옮기기');
  await says(page, '게스트 기록을 이 계정에 합쳤어요');
  expect(await games(page)).toEqual(['u snake']);
  await expect(row(page, '게스트 기록 옮기기')).toBeHidden();
});

test('the records of this device go only when the player says so, and nothing else with them', async ({ page }) => {
  await page.goto('/');
  await playAsGuest(page);
  await page.reload();
  await openSettings(page);
  // Changes a setting first, to show later that clearing the records leaves it alone.
  await page.getByRole('switch', { name: '효과음' }).click();
  await row(page, '이 기기 기록 초기화').click();
  await answer(page, '취소');
  expect(await games(page)).toEqual(['g snake']);
  await row(page, '이 기기 기록 초기화').click();
  await answer(page, '초기화');
  await says(page, '기록을 초기화했어요.');
  expect(await games(page)).toEqual([]);
  await page.reload();
  await openSettings(page);
  await expect(page.getByRole('switch', { name: '효과음' })).not.toBeChecked();
});

test('an account is deleted only after two questions and with its password', async ({ page }) => {
  await joinAs(page, newNick());
  await openSettings(page);
  // Requests made through the page share its cookies, so the status tells whether the session
  // still has an account: 200 before the deletion, 401 after it.
  const account = () => page.request.get('/api/me').then((reply) => reply.status());
  await row(page, '회원 탈퇴').click();
  await answer(page, '다음');
  await page.getByPlaceholder('비밀번호').fill('wrong1234');
  await answer(page, '탈퇴하기');
  // The refusal has to be tied to the field as its description, so that a screen reader announces
  // it.
  await expect(page.getByPlaceholder('비밀번호')).toHaveAccessibleDescription('비밀번호가 일치하지 않아요.');
  await answer(page, '취소');
  expect(await account()).toBe(200);

  await row(page, '회원 탈퇴').click();
  await answer(page, '다음');
  await page.getByPlaceholder('비밀번호').fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.waitForURL(/auth/);
  expect(await account()).toBe(401);
  expect(await games(page)).toEqual([]);
});

test('a question that is open when another tab signs out closes, and cannot act on the next account', async ({
  page,
  context,
}) => {
  await joinAs(page, newNick());
  // Both tabs belong to one context and share one session, so a sign-out in the first concerns the
  // dialog in the second.
  const other = await context.newPage();
  await other.goto('/');
  await openSettings(other);
  await row(other, '이 기기 기록 초기화').click();
  await expect(other.getByRole('alertdialog')).toBeVisible();
  await openSettings(page);
  await page.locator('[data-act="logout"]').click();
  await answer(page, '로그아웃');
  await expect(other.getByRole('alertdialog')).toBeHidden();
});

test("the second tap of a double tap on a dialog's button presses nothing under it", async ({ page }) => {
  await page.clock.install();
  await joinAs(page, newNick());
  await openSettings(page);
  await page.locator('[data-act="logout"]').tap();
  const cancel = page.getByRole('alertdialog').getByRole('button', { name: '취소' });
  await cancel.tap({ trial: true }); // waits until the button takes presses
  const { x, y, width, height } = (await cancel.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  // The handle refers to the array inside the page, so a later look at its length includes clicks
  // that came in the meantime.
  const presses = await page.evaluateHandle(() => {
    const seen: Event[] = [];
    document.getElementById('app')?.addEventListener('click', (e) => seen.push(e));
    return seen;
  });
  const tap = (dx = 0) => page.touchscreen.tap(x + width / 2 + dx, y + height / 2);
  await page.clock.pauseAt(Date.now() + 60_000); // so the second tap is immediate, however slow the machine is
  await tap();
  // A second tap rarely hits the same spot, so this one lands 12 pixels to the side.
  await tap(12);
  await expect(cancel).toBeHidden();
  // The clock stands still since pauseAt; this moves it on far enough for the next tap to be a new
  // one.
  await page.clock.runFor(500);
  await tap();
  // Three taps, one press: the first goes to the dialog, the second has to be swallowed, and the
  // third reaches the screen.
  await expect.poll(() => presses.evaluate((seen) => seen.length)).toBe(1);
});

test('a new dialog soon takes a tap, but later where the finger has just been', async ({ page }) => {
  await joinAs(page, newNick());
  await openSettings(page);
  const reset = row(page, '이 기기 기록 초기화');
  await reset.tap({ trial: true }); // scrolls to it
  // Measured after the trial tap, as scrolling would make earlier coordinates wrong.
  const { x, y } = (await reset.boundingBox()) ?? { x: 0, y: 0 };
  await reset.tap({ position: { x: 9, y: 9 } });
  const hitsAt = (ms: number) =>
    page.evaluate(
      ([time, tappedX, tappedY]) => {
        // Freezes the animations at a given time and asks which element a tap would hit then, so
        // the result does not depend on the speed of the machine.
        for (const animation of document.getAnimations()) {
          animation.pause();
          animation.currentTime = time;
        }
        const { left, top } = document.getElementById('dlgOk')?.getBoundingClientRect() ?? new DOMRect();
        const hit = (x: number, y: number) => document.elementFromPoint(x, y)?.id;
        return [hit(left + 9, top + 9), hit(tappedX, tappedY)];
      },
      [ms, x + 9, y + 9],
    );
  // An empty id means that the tapped spot still hits an element without one, neither the dialog
  // nor its box. The button takes taps at 350 ms already, while the tapped spot changes hands
  // between 590 and 610 ms.
  expect(await hitsAt(350)).toEqual(['dlgOk', '']);
  expect(await hitsAt(590)).toEqual(['dlgOk', '']);
  expect(await hitsAt(610)).toEqual(['dlgOk', expect.stringMatching(/^(dialog|dlgBox)$/)]); // by how far the list has scrolled
});

test('the keyboard is enough, and stays where it was', async ({ page }) => {
  await joinAs(page, newNick());
  await openSettings(page);
  const music = page.getByRole('switch', { name: '배경 음악' });
  await music.focus();
  await page.keyboard.press('Space');
  await expect(music).not.toBeChecked();
  // The change must not cost the switch its focus, or keyboard users would have to find their
  // place again.
  await expect(music).toBeFocused();

  const nick = newNick();
  await row(page, '닉네임').focus();
  await page.keyboard.press('Enter');
  await expect(page.getByPlaceholder('2~12자')).toBeFocused();
  // One character is below the minimum of two, so Enter has to leave the dialog open with the
  // reason.
  await page.keyboard.type('a');
  await page.keyboard.press('Enter');
  await expect(page.getByPlaceholder('2~12자')).toHaveAccessibleDescription('닉네임은 2~12자로 입력해 주세요.');
  await page.getByPlaceholder('2~12자').fill(nick);
  await page.keyboard.press('Enter');
  // Focus returns to the row that opened the dialog, whose accessible name now contains the new
  // nickname.
  await expect(row(page, `닉네임 ${nick}`)).toBeFocused();
  // After a fresh load the name can no longer come from what the screen held in memory.
  await page.reload();
  await openSettings(page);
  await expect(row(page, `닉네임 ${nick}`)).toBeVisible();
});
