/*
 * Plays online matches between players in separate pages, from pairing through locked rooms to
 * party rooms, and checks that a lost socket, a reload or a closed tab leads back to a running
 * game. Helpers from players.ts bring a player to an address, connect it and confirm that a game
 * is on. The play helper makes turns from the state that the players carry: it presses a key on
 * the page whose turn it is, then waits until both have counted the move. Two tests need no
 * opponent and look at how the menu takes taps.
 */
import { expect } from '@playwright/test';
import { test } from './contexts.ts';
import { arrive, button, heading, isIn, matched, online, type Player } from './players.ts';
import { join } from './signup.ts';

const answer = async ({ page }: Player, text: string) => {
  const field = page.getByRole('alertdialog').getByRole('textbox');
  await field.fill(text);
  await field.press('Enter');
};

/** Plays the cells in turn for both players, by their number keys. */
async function play(players: readonly Player[], cells: string): Promise<void> {
  const bySeat = [...players].sort((a, b) => a.seat - b.seat);
  for (const cell of cells) {
    // The count before the press picks the seat: after 2 moves, 2 % 2 is 0 and seat 0 plays. Both
    // counts must agree at the start.
    const { moves } = players[0];
    await bySeat[moves % 2].page.keyboard.press(cell);
    // Without this wait the next key could reach a page that has not yet received the move before
    // it, when it is not its turn.
    for (const player of players) await expect.poll(() => player.moves).toBe(moves + 1);
  }
}

test('two strangers find each other, lose a socket and a page on the way, and play again', async ({ browser }) => {
  const players = [await arrive(browser, '/play/tictactoe'), await arrive(browser, '/play/tictactoe')];
  for (const player of players) {
    await online(player);
    await button(player, '빠른 매칭').tap();
  }
  for (const player of players) await isIn(player);

  // Under the menu a key makes no move (a mark on 9 would spoil the game below), and Space presses a button.
  const first = players[players[0].seat];
  // first has seat 0 in either case: if players[0] has seat 1, index 1 picks the other player, who
  // has seat 0.
  await button(first, '일시정지').tap();
  await first.page.keyboard.press('9');
  await button(first, '계속 두기').press('Space');
  await expect(first.page.locator('#pause')).toBeHidden();

  // Over the three calls seat 0 takes 1, 2 and 3 and seat 1 takes 4 and 5, so seat 0 completes its
  // row with the fifth move.
  await play(players, '14');
  await players[0].drop();
  await play(players, '25');
  await players[1].reload('/play/chess#room=1234');
  await expect(players[1].page.getByText('지금 판이 끝난 뒤에 초대 링크를 다시 눌러 주세요')).toBeVisible();
  await play(players, '3');
  const [winner, loser] = [...players].sort((a, b) => a.seat - b.seat);
  await expect(winner.page.getByRole('heading', { name: '승리!' })).toBeVisible();
  await expect(loser.page.getByText('온라인 전적 0승 0무 1패')).toBeVisible();

  await button(loser, '같은 상대와 한 판 더').tap();
  await button(loser, '채팅').tap();
  const line = loser.page.getByRole('textbox', { name: '메시지' });
  await line.fill('다시 해요');
  await line.press('Enter');
  await button(winner, '상대가 한 판 더 원해요! 수락').tap();
  await expect(loser.page.locator('#result')).toBeHidden();
  await expect(loser.page.locator('#game')).toBeFocused();
  await button(loser, '안녕하세요').tap();
  await expect(winner.page.getByText('안녕하세요').first()).toBeVisible();
  // Puts the focus back into the chat, so that the result which opens next can be seen not to take
  // it from a player who is typing.
  await line.tap();

  await button(winner, '일시정지').tap();
  await button(winner, '기권').tap();
  await winner.page.getByRole('alertdialog').getByRole('button', { name: '기권' }).tap();
  await expect(loser.page.getByRole('heading', { name: '상대가 기권했어요' })).toBeVisible();
  await expect(line).toBeFocused();
  await loser.page.keyboard.press('Escape');
  await expect(loser.page.locator('#result')).toBeFocused();
  await winner.page.context().close();
  await expect(button(loser, '상대가 나갔어요')).toBeDisabled();
});

test('a guest whose sign-out has not reached the server plays as a guest, and the match goes on when it does', async ({
  browser,
}) => {
  const players = [await arrive(browser, '/'), await arrive(browser, '/play/tictactoe')];
  const [{ page }] = players;
  await join(page);
  // Together with the next two lines this leaves a guest's page and no member cookie, while the
  // server has not heard of the sign-out.
  await page.route('/api/logout', (route) => route.abort());
  await page.evaluate(() => localStorage.setItem('qm.session', JSON.stringify({ guest: true, ck: 1 })));
  await page.context().clearCookies({ name: 'member' });
  await page.goto('/play/tictactoe');
  for (const player of players) {
    await online(player);
    await button(player, '빠른 매칭').tap();
  }
  for (const player of players) await isIn(player);

  // The block above belongs to the first page alone, so the sign-out goes through from this one,
  // in the middle of the match.
  const second = await page.context().newPage();
  const signedOut = second.waitForResponse('/api/logout');
  await second.goto('/');
  await signedOut;
  await play(players, '1');
});

test('a match that a slow line still brings back after a reload is given up neither for a game nor for the garden', async ({
  browser,
}) => {
  const [player] = await matched(browser, 'hex');
  const { page } = player;
  let deliver = () => {};
  const delivered = new Promise<void>((done) => {
    deliver = done;
  });
  // Holds the code of the game screen, so the match stays in its loading state until deliver is
  // called.
  await page.route(/assets\/play-/, async (route) => {
    await delivered;
    await route.continue();
  });
  await page.reload();
  await expect(page.getByText('게임을 불러오는 중…')).toBeVisible();
  // These taps ask for another game and for the garden while the match is still loading; neither
  // may take its place.
  await page.locator('.game-card[data-game="snake"]').tap();
  await page.route('**/assets/miniature-*.js', (route) => route.abort()); // slow in software
  await page.locator('.tab[data-tab="profile"]').tap();
  await page.locator('.garden-door').tap();
  deliver();
  await isIn(player);
});

test('home in a new tab leads back to the match whose tab was closed by mistake', async ({ browser }) => {
  const [{ page }] = await matched(browser, 'hex');
  const home = await page.context().newPage();
  // Runs the page's beforeunload handlers, as closing a tab by hand does.
  await page.close({ runBeforeUnload: true });
  await home.goto('/');
  await expect(home.locator('#game.done')).toBeVisible();
});

test('the choice of the opponent stays under the finger, though others above it come and go', async ({ page }) => {
  await page.goto('/play/yut');
  await page.getByRole('button', { name: /^온라인/ }).tap();
  const alone = page.getByRole('button', { name: 'AI와 대결' });
  const top = async () => (await alone.boundingBox())?.y ?? 0;
  const before = await top();
  await alone.tap();
  await expect(page.getByText('인원마다')).toBeVisible();
  expect(Math.abs((await top()) - before)).toBeLessThan(2);
});

test('a double tap on the start button does not cancel the wait that it began', async ({ page }) => {
  await page.clock.install();
  await page.goto('/play/chess');
  await page.getByRole('button', { name: '온라인', exact: true }).tap();
  const start = page.getByRole('button', { name: '빠른 매칭' });
  // A trial tap waits until the button can be pressed and does not press it. This has to happen
  // before the clock stops.
  await start.tap({ trial: true });
  await page.clock.pauseAt(Date.now() + 60_000); // so the taps below are immediate, however slow the machine is
  await start.tap();
  const cancel = page.getByRole('button', { name: '매칭 취소' });
  // force skips the wait for a button that is ready, so this lands as the second tap of a double
  // one.
  await cancel.tap({ force: true });
  await page.touchscreen.tap(8, 8); // the backdrop
  await expect(page.locator('#sheet')).toHaveClass(/open/);

  await page.clock.resume();
  await cancel.tap();
  await expect(page.locator('#sheet')).toBeHidden();
});

for (const way of ['its number and password', 'a link', "a link pasted over the game's sheet"]) {
  test(`a friend comes into a locked room by ${way}`, async ({ browser }) => {
    const host = await arrive(browser, '/play/tictactoe');
    await online(host);
    await button(host, '비번방 만들기').tap();
    await answer(host, '2580');
    const label = await host.page.getByText(/^#\d{4} 비번방/).innerText();
    // The label begins like #1234, so characters 1 to 4 are the room number.
    const code = label.slice(1, 5);

    const link = `/play/tictactoe#room=${code}&pw=2580`;
    if (way === 'a link') await host.page.reload(); // as a phone does that discarded the page while its owner sent the link
    const friend = await arrive(browser, way === 'a link' ? link : '/play/tictactoe');
    if (way.includes('pasted')) {
      await heading(friend, '틱택토');
      // The address differs from the open one in its hash alone, so the page gets it without being
      // loaded anew.
      await friend.page.goto(link);
    } else if (way !== 'a link') {
      await online(friend);
      await button(friend, new RegExp(`#${code}`)).tap();
      await answer(friend, '2580');
    }
    await isIn(host);
    await isIn(friend);
  });
}

test('friends gather in a party room, and one who drops out of the round comes back', async ({ browser }) => {
  const host = await arrive(browser, '/play/yut');
  await button(host, '온라인 2~4명').tap();
  await button(host, '공개방 만들기').tap();
  const code = (await host.page.getByText(/^#\d{4} · 1\/4명/).innerText()).slice(1, 5);
  const friend = await arrive(browser, `/play/yut#party=${code}`);
  await expect(friend.page.getByRole('heading', { name: '방장이 시작하기를 기다려요' })).toBeVisible();
  await button(friend, '채팅').tap();
  const line = friend.page.getByRole('textbox', { name: '메시지' });
  await line.fill('시작해요');
  await line.press('Enter');
  await expect(line).toHaveValue('');
  await button(host, '시작하기').tap();
  for (const player of [host, friend]) await isIn(player);
  await expect(friend.page.locator('#game')).toBeFocused();
  await friend.page.goBack(); // closes what lies on top
  await expect(line).toBeHidden();
  await friend.drop();

  // The page remembers the room at the result, too. The server still plays the round, and puts the friend back there.
  friend.receive({ t: 'pend', st: friend.st, players: Array(4).fill({ nick: '민트', cos: {} }), winner: -1 });
  await expect(button(friend, '같은 방으로 (한 판 더)')).toBeVisible();
  // The page now shows a result that was handed to it by the test, while the server's round goes
  // on. The reload must end in that round.
  await friend.reload();
  await isIn(friend);
});

// The clock pattern at the end takes 2:00 to 2:29 but not 2:30, so a clock that stands still at a
// higher time fails the test on either screen.
test('a splash battle runs on both screens, and survives a reload', async ({ browser }) => {
  const host = await arrive(browser, '/play/splash');
  await button(host, '온라인 2~6명').tap();
  await button(host, '공개방 만들기').tap();
  const code = (await host.page.getByText(/^#\d{4} · 1\/6명/).innerText()).slice(1, 5);
  const friend = await arrive(browser, `/play/splash#party=${code}`);
  await friend.page.getByRole('heading', { name: '방장이 시작하기를 기다려요' }).waitFor();
  await button(host, '시작하기').tap();
  for (const player of [host, friend]) await isIn(player);
  await host.reload();
  await host.page.goBack(); // before any touch of the new page
  await button(host, '계속하기').tap();
  // The clock moves only with the server's snapshots.
  for (const { page } of [host, friend]) await expect(page.getByText(/^2:[0-2]\d$/)).toBeVisible({ timeout: 15_000 });
});
