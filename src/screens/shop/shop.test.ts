// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { player } from '../../account/player.ts';
import { $, $$, put } from '../../base/dom.ts';
import type { Markup } from '../../base/html.ts';
import { buyLand } from '../../garden/land.ts';
import { fakeStorage } from '../../testing/storage.ts';
import { dialog } from '../../ui/dialog.ts';
import { toast } from '../../ui/toast.ts';
import { ITEMS, itemById, TABS } from '../../wallet/items/index.ts';
import { dailyState } from '../../wallet/points.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { attendanceBox } from './attendance.ts';
import { cards } from './cards.ts';
import { itemBox } from './item-box.ts';
import { preview } from './preview.ts';
import { purchase } from './purchase.ts';

// Without a factory each exported function becomes a mock that returns undefined. A question is
// thus declined unless a test gives dialog() an answer, and toast() only records its calls.
vi.mock('../../ui/dialog.ts');
vi.mock('../../ui/toast.ts');
// The id is read at each call, not when the mock is made, so a login follows any change that a
// test makes to `player.user`.
vi.mock('../../account/ask.ts', () => ({ memberLogin: () => ({ uid: player.user?.id, tok: 't' }) }));

const ME = { id: 'ume', email: '', nick: '하늘', points: 5000, guest: false, admin: false };
// The storage is replaced before the wallet loads from it, and the user is a copy, so points set
// by a purchase do not reach the next test through `ME`.
beforeEach(() => {
  fakeStorage();
  player.user = { ...ME };
  Wallet.load(ME.id);
});
afterEach(() => {
  // Drops recorded calls and prepared answers, so a dialog that one test confirms is not confirmed
  // in the next.
  vi.resetAllMocks();
  vi.useRealTimers();
});

function item(id: string) {
  const found = itemById(id);
  if (!found) throw new Error(id);
  return found;
}
function drawn(markup: Markup): HTMLElement {
  const el = document.createElement('div');
  put(el, markup);
  return el;
}

test('every item is on exactly one tab, the expansions first', () => {
  const ids = TABS.flatMap(({ id }) => $$('[data-item]', drawn(cards(id))).map((card) => card.dataset.item));
  // Both lists are sorted but not freed of duplicates, so an item on two tabs fails just as a
  // missing one does.
  expect([...ids].sort()).toEqual(ITEMS.map(({ id }) => id).sort());
  expect(ids.slice(0, 8).join(' ')).toBe('fac_waterpark ld_8 ld_10 ld_12 fm_4 fm_6 fm_9 gr_grass');
});

test('no two items of a slot have the same picture, and no picture has a broken value', () => {
  // The slot is put in front of the picture, so only items of the same slot are compared; two
  // slots may share a drawing.
  const pictures = ITEMS.map((row) => `${row.slot} ${preview(row)}`);
  expect(new Set(pictures).size).toBe(ITEMS.length);
  expect(pictures.filter((picture) => /undefined|NaN|fill=""/.test(picture))).toEqual([]);
});

// The card's text is its textContent, which joins neighbouring elements without a space: '보유 370'
// is three owned followed by the price of 70, the same 70 that the button names. The flower starts
// with three although the row grants none.
test.each<[id: string, owned: string[], card: string, buttons: string[]]>([
  ['gd_flower', [], '보유 370', ['70 구매', '정원에 놓기']],
  ['gd_cabin', [], '1,800', ['1,800 구매']],
  ['gd_trophy', [], '획득 전용', ['(아무 게임에서나 랭킹 1위를 하면 받아요)']],
  ['gd_trophy', ['gd_trophy'], '보유 1', ['(아무 게임에서나 랭킹 1위를 하면 받아요)']],
  ['ld_10', [], '5,000', ['5,000 넓히기']],
  ['ld_8', ['ld_8'], '넓힘', ['(넓힌 정원이에요)']],
  ['fm_6', [], '2,000', ['(앞 단계(텃밭 4칸)\u2060를 먼저 넓혀 주세요)']],
  ['fm_6', ['fm_4'], '2,000', ['2,000 넓히기']],
  ['fm_4', ['fm_4'], '넓힘', ['(넓힌 텃밭이에요)', '텃밭 열기']],
  ['fac_waterpark', [], '3,000', ['3,000 짓기']],
  ['fac_waterpark', ['fac_waterpark'], '보유', ['(지었어요)', '정원 들어가기']],
  ['gr_grass', [], '착용 중', ['(착용 중)']],
  ['gr_snow', [], '1,500', ['1,500 구매하기']],
  ['gr_snow', ['gr_snow'], '보유', ['착용하기']],
])('%s, owning %j: the card and the actions (disabled in brackets)', (id, owned, card, buttons) => {
  for (const gift of owned) Wallet.gotItem(gift);
  // The tab is fixed, so a row added to the table needs an item that has its card on the garden
  // tab.
  expect($(`[data-item="${id}"] .item-state`, drawn(cards('garden')))?.textContent).toBe(card);
  const actions = $$<HTMLButtonElement>('button', drawn(itemBox(item(id))));
  expect(actions.map(({ disabled, textContent }) => (disabled ? `(${textContent})` : textContent))).toEqual(buttons);
});

// The marks are the class names of the seven cells, joined by commas; a plain day still to come
// has no class and leaves a gap. On day 1 that gives 'today', five gaps and 'big'. The last cell
// keeps 'big' whatever else it is, as in 'today big'.
test.each([
  [true, 1, 'today,,,,,,big'],
  [false, 1, 'taken,,,,,,big'],
  [true, 7, 'taken,taken,taken,taken,taken,taken,today big'],
  [false, 7, 'taken,taken,taken,taken,taken,taken,taken big'],
])('attendance, claimable %s on day %i', (claimable, day, marks) => {
  const box = drawn(attendanceBox({ claimable, day, table: [20, 20, 30, 30, 40, 40, 100] }));
  expect(
    $$('li', box)
      .map((cell) => cell.className)
      .join(),
  ).toBe(marks);
  expect($('[data-daily]', box) !== null).toBe(claimable);
});

test('until the server has told of the attendance, neither a day nor the next reward is named', () => {
  const box = drawn(attendanceBox(dailyState()));
  expect([$('.taken', box), $('header small', box)?.textContent]).toEqual([null, '']);
});

const press = (id: string) => purchase(item(id), document.createElement('button'));

// Since the mocked dialog declines, a row that asks can never also send. At 999 points the price
// of 1000 is out of reach, which ends in a toast and not in a question. An admin skips both the
// balance and the confirmation, and a guest is asked to sign up.
test.each<[id: string, user: object, asked: boolean, sent: boolean]>([
  ['c_hair_twin', {}, false, true], // 900 points
  ['th_aurora', {}, true, false], // 1000 points, and the question is declined
  ['th_aurora', { points: 999 }, false, false],
  ['th_aurora', { points: 0, admin: true }, false, true],
  ['gd_rock', { points: 0 }, false, true],
  ['gd_rock', { guest: true }, true, false],
])('buying %s as %j', async (id, user, asked, sent) => {
  player.user = { ...ME, ...user };
  // A failed reply without a message or a request id leaves nothing behind in the purchase module.
  // A success would block the same item for a while, and several rows repeat an item.
  const buy = vi.spyOn(Wallet, 'buy').mockResolvedValue({ ok: false, msg: '' });
  await press(id);
  expect([vi.mocked(dialog).mock.calls.length > 0, buy.mock.calls.length > 0]).toEqual([asked, sent]);
});

test.each([
  ['th_aurora', press],
  ['ld_8', buyLand],
])('a pending purchase of %s is settled before the test of the balance and the question', async (id, pressBuy) => {
  // With no points the test of the balance would stop the purchase at once, so a recheck that is
  // called proves it came first. The final 20 is the balance from the recheck's reply.
  player.user = { ...ME, points: 0 };
  const rid = `b${'0'.repeat(20)}`;
  localStorage.setItem(`qm.wallet.${ME.id}`, JSON.stringify({ pending: { rid, item: id, at: 1 } }));
  // The wallet was already loaded before each test, so it must be read again to see the pending
  // purchase just stored.
  Wallet.load(ME.id);
  const recheck = vi.spyOn(Wallet, 'recheck').mockResolvedValue({ ok: true, bal: 20, already: true });
  vi.useFakeTimers();
  await pressBuy(id);
  expect([recheck.mock.calls, vi.mocked(dialog).mock.calls, player.user.points]).toEqual([[[rid, 't']], [], 20]);
});

test('a purchase that is confirmed after a change of account is not sent', async () => {
  const buy = vi.spyOn(Wallet, 'buy');
  vi.mocked(dialog).mockImplementation(async () => {
    player.user = { ...ME, id: 'uother' };
    return true;
  });
  await press('th_aurora');
  expect(buy).not.toHaveBeenCalled();
});

test('Enter pressed twice buys one decoration, however late the reply comes', async () => {
  vi.useFakeTimers();
  const buy = vi.spyOn(Wallet, 'buy').mockResolvedValue({ ok: true, bal: 4960 });
  const button = document.body.appendChild(document.createElement('button'));
  button.click();
  await purchase(item('gd_rock'), button);
  // dispatchEvent() returns false only if a listener cancelled the event, which needs
  // `cancelable`. It bubbles from a button that is in the document, so a listener further up can
  // catch it.
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  expect(button.dispatchEvent(enter)).toBe(false);
  await purchase(item('gd_rock'), button); // the guard above ends 0.5 s after the first press
  expect(buy).toHaveBeenCalledOnce();
  // This passes only while `REACTION_MS` is at most 300: by then the item must have left
  // `justBought`, and a deliberate repeat goes through.
  vi.advanceTimersByTime(300);
  await purchase(item('gd_rock'), button);
  expect(buy).toHaveBeenCalledTimes(2);
  // Lets the second purchase run out as well. The set of just bought items outlives a test, and
  // the next one buys the same decoration.
  vi.advanceTimersByTime(300);
});

test('the notice of an earlier purchase gets its time before the success toast', async () => {
  vi.useFakeTimers();
  vi.spyOn(Wallet, 'buy').mockResolvedValue({ ok: true, bal: 4960, already: true });
  const toasts = () => vi.mocked(toast).mock.calls.map(([text]) => text);
  await press('gd_rock');
  expect(toasts()).toEqual(['앞서 누른 구매가 이미 완료돼 있었어요']);
  // The wait equals `NOTICE_MS` in the purchase module; a change there must be repeated here. The
  // decoration is a stacking item, so its toast speaks of the purchase and not of wearing it.
  vi.advanceTimersByTime(1900);
  expect(toasts()[1]).toBe('돌 구매 완료!');
});
