// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { sleep } from '../base/util.ts';
import type { Route } from '../net/routes.ts';
import { answers, fakeService, LIME, late, MINT, open, refusal, requests, signIn } from '../testing/account.ts';
import { toast } from '../ui/toast.ts';

const checkRewards = vi.hoisted(() => vi.fn());
vi.mock('../ui/toast.ts');
vi.mock('./tabs.ts', () => ({ redrawTab() {} }));
vi.mock('./notify.ts', () => ({ notifyIn() {}, whenSafe() {} }));
vi.mock('../screens/points/mailbox.ts', () => ({ checkRewards }));
vi.mock('../wallet/activity.ts', () => ({ startActivity() {} }));

fakeService();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const sent = (route: Route) => requests.filter((request) => request.route === route).length;
const down = () => refusal(502, {});
const inventory = (bal: number) => () => ({ owned: { gd_rock: 1 }, bal, garden: { n: 6, tiles: {} }, grev: 1 });

/** Shows the app to a member whose "/inventory" answers with `reply`. */
async function shown(reply: () => unknown) {
  answers['GET /inventory'] = reply;
  const Auth = await open('own origin');
  await signIn(Auth, MINT, { kind: 'web' });
  const listen = vi.spyOn(document, 'addEventListener').mockImplementation(() => {}); // would outlive the test
  const [{ onMemberShown }, { Wallet }, { Conn }] = await Promise.all([
    import('./member.ts'),
    import('../wallet/wallet.ts'),
    import('../net/conn.ts'),
  ]);
  Wallet.load(MINT.id);
  onMemberShown();
  await pass(0);

  async function returnToPage(): Promise<void> {
    for (const [name, listener] of listen.mock.calls) {
      if (name === 'visibilitychange') (listener as () => void)();
    }
    await pass(0);
  }
  return { Auth, Wallet, Conn, returnToPage };
}

/** Lets time pass second by second, as every sync first waits for its lazy import. */
async function pass(seconds: number): Promise<void> {
  for (let second = 0; second <= seconds; second++) {
    await vi.advanceTimersByTimeAsync(second ? 1000 : 0);
    await vi.dynamicImportSettled();
    await vi.advanceTimersByTimeAsync(0);
  }
}

test('a failing sync is retried six times at growing intervals, and again when the server is back', async () => {
  const start = Date.now();
  const times: number[] = [];
  const { Auth, Conn } = await shown(() => {
    times.push((Date.now() - start) / 1000);
    return down();
  });
  await pass(150);
  expect(times).toEqual([0, 5, 15, 30, 50, 75, 105]);

  answers['GET /inventory'] = inventory(700);
  Conn.ok();
  await pass(0);
  expect(Auth.user?.points).toBe(700);
});

test('a reconnection sends the waiting garden at once, and does not repeat a sync that succeeded', async () => {
  const { Wallet, Conn } = await shown(inventory(700));
  answers['POST /garden/save'] = down;
  Wallet.place(0, 'gd_rock');
  await pass(3);
  expect(Wallet.gardenState()).toBe('offline');

  answers['POST /garden/save'] = ({ body }) => ({ rev: 2, garden: body.garden });
  Conn.ok();
  await pass(0);
  expect([Wallet.gardenState(), sent('GET /inventory')]).toEqual(['saved', 1]);
});

test.each(['useServerGarden', 'useMyGarden'] as const)(
  "%s keeps this device's land, and fetches what the other device has bought",
  async (choose) => {
    const { Wallet } = await shown(inventory(700));
    const theirs = { rev: 2, garden: { n: 6, tiles: { 0: 'gd_tree' } } };
    answers['POST /shop/buy'] = () => ({ item: 'ld_8', n: 1, bal: 0 });
    answers['POST /garden/save'] = () => refusal(409, { error: 'conflict', ...theirs });
    await Promise.all([Wallet.buy('ld_8', null), pass(4)]);
    answers['GET /inventory'] = () => ({ owned: { ld_8: 1, gd_tree: 1 }, grev: theirs.rev, garden: theirs.garden });
    Wallet[choose]();
    expect(Wallet.size()).toBe(8);
    await pass(0);
    expect(Wallet.owns('gd_tree')).toBe(true);
  },
);

test.each(['owned', 'points'])('a purchase refused as "%s" fetches the items and the balance', async (error) => {
  const { Auth, Wallet } = await shown(inventory(700));
  answers['POST /shop/buy'] = () => refusal(400, { error });
  answers['GET /inventory'] = () => ({ ...inventory(400)(), owned: { av_cat: 1 } });
  await Promise.all([Wallet.buy('av_cat', null), pass(1)]);
  expect([Wallet.owns('av_cat'), Auth.user?.points]).toEqual([true, 400]);
});

test('a reconnection settles a pending purchase', async () => {
  const { Auth, Wallet, Conn } = await shown(inventory(700));
  answers['POST /shop/buy'] = down;
  await Promise.all([Wallet.buy('av_cat', null), pass(9)]);
  answers['POST /shop/resolve'] = () => ({ item: 'av_cat', n: 1, bal: 400 });
  Conn.ok();
  await pass(0);
  expect([Wallet.owns('av_cat'), Auth.user?.points]).toEqual([true, 400]);
});

test('the notice of an earlier purchase waits until it can be read', async () => {
  const { Wallet } = await shown(inventory(700));
  answers['POST /shop/buy'] = down;
  await Promise.all([Wallet.buy('av_cat', null), pass(9)]);
  answers['POST /shop/resolve'] = () => ({ item: 'av_cat', n: 1, bal: 400 });
  answers['POST /shop/buy'] = () => sleep(1900).then(() => ({ item: 'gd_rock', n: 2, bal: 360 }));
  const said = async () => {
    await pass(1);
    return vi.mocked(toast).mock.calls.length;
  };
  vi.mocked(toast).mockClear();
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false);
  void Wallet.buy('gd_rock', null);
  const whileBuying = await said();
  document.body.innerHTML = '<p id="toast" class="show">돌 구매 완료!</p>';
  const underItsToast = await said();
  isHidden.mockReturnValue(true);
  document.body.replaceChildren();
  const unseen = await said();
  isHidden.mockRestore();
  expect([whileBuying, underItsToast, unseen, await said()]).toEqual([0, 0, 0, 1]);
});

test('a purchase that cannot be settled does not keep syncs going while other requests work', async () => {
  const { Wallet, returnToPage } = await shown(inventory(700));
  answers['POST /shop/buy'] = down;
  answers['POST /shop/resolve'] = down;
  await Promise.all([Wallet.buy('av_cat', null), pass(9)]);
  answers['GET /inventory'] = () => sleep(1000).then(inventory(700));
  await returnToPage();
  await pass(5);
  const before = requests.length;
  await pass(20);
  expect(requests.slice(before)).toEqual([]);
});

test("a sync that is answered after a change of account leaves the new account's balance alone", async () => {
  const reply = late(inventory(700)());
  const { Auth } = await shown(reply.answer);
  await signIn(Auth, LIME, { kind: 'web' });
  reply.send();
  await pass(10);
  expect([Auth.user?.id, Auth.user?.points, sent('GET /inventory')]).toEqual([LIME.id, 0, 1]);
});

test('a return to the page checks the balance and the mailbox, at most once a minute', async () => {
  const { Auth, returnToPage } = await shown(inventory(700));
  await pass(1);
  checkRewards.mockClear();
  const balances: (number | undefined)[] = [];
  for (const [seconds, bal] of [
    [0, 710],
    [59, 720],
    [1, 730],
  ]) {
    answers['GET /inventory'] = inventory(bal);
    await pass(seconds);
    await returnToPage();
    balances.push(Auth.user?.points);
  }
  expect(balances).toEqual([710, 710, 730]);
  expect(checkRewards).toHaveBeenCalledTimes(2);
});
