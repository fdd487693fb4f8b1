// A press on a buy button: the questions before the purchase, and what follows it.

import { memberLogin } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { CHANNELS } from '../../ads/channels.ts';
import { html } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { fmtNum } from '../../base/util.ts';
import { Farm } from '../../garden/farm/farm.ts';
import { showSignup } from '../../signin/gate.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog } from '../../ui/dialog.ts';
import { isFocusLost, markFocus } from '../../ui/focus.ts';
import { guardSecondTap, REACTION_MS } from '../../ui/second-tap.ts';
import { toast } from '../../ui/toast.ts';
import type { PurchaseResult } from '../../wallet/buy.ts';
import { applyTheme } from '../../wallet/cosmetics.ts';
import type { ItemDef } from '../../wallet/items/item.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { isShort } from './item-box.ts';

/** From this price on, a purchase must be confirmed. */
const CONFIRM_FROM = 1000;
const NOTICE_MS = 1900;

const shortText = (price: number) =>
  CHANNELS.rewarded
    ? `포인트가 모자라요 (${fmtNum(price)}P 필요) · 게임·출석·광고로 모을 수 있어요`
    : `포인트가 모자라요 (${fmtNum(price)}P 필요) · 게임·출석으로 모을 수 있어요`;

export function wear({ id, slot }: ItemDef): void {
  Wallet.equip(id);
  if (slot === 'theme') applyTheme();
}

/**
 * The ids, by item, of the purchases whose next press was promised to charge nothing. A sync or another tab may settle
 * them first, so the wallet's pending purchase is not enough.
 */
const promised = new Map<string, string>();
/** A newly opened sheet shows what is owned by now, and has promised nothing. */
export const forgetPromises = (): void => promised.clear();

/** The items that were bought less than `REACTION_MS` ago: another press was meant to repeat the first. */
const justBought = new Set<string>();

/** Resolves to true if the item was bought. `button` is disabled during a request, and stays so after a success. */
export async function purchase(item: ItemDef, button: HTMLElement): Promise<boolean> {
  if (justBought.has(item.id)) return false;
  const uid = Auth.user?.id;
  const result = (await checkEarlier(item, button)) ?? (await buyIfAgreed(item, button, uid));
  if (!result) return false;
  if (!result.ok) {
    if (result.rid) promised.set(item.id, result.rid);
    if (result.msg) toast(result.msg);
    sfx.wrong();
    return false;
  }

  guardSecondTap(); // a second Enter would buy another one
  justBought.add(item.id);
  setTimeout(() => justBought.delete(item.id), REACTION_MS);
  Auth.setPoints(result.bal, uid);
  sfx.clear();
  haptic('success');
  const message = putToUse(item);
  if (result.already) {
    toast('앞서 누른 구매가 이미 완료돼 있었어요', NOTICE_MS);
    setTimeout(() => toast(...message), NOTICE_MS); // there is only one toast line
  } else toast(...message);
  return true;
}

/** Comes before any test or question, as an earlier press may have spent the points. Null if that bought nothing. */
async function checkEarlier({ id }: ItemDef, button: HTMLElement): Promise<PurchaseResult | null> {
  const { pending } = Wallet;
  const rid = promised.get(id) ?? (pending?.item === id && pending.rid);
  const login = memberLogin();
  if (!rid || !login) return null;
  const result = await whileDisabled(button, Wallet.recheck(rid, login.tok));
  if (!result || result.ok) promised.delete(id);
  return result;
}

async function buyIfAgreed(item: ItemDef, button: HTMLElement, uid?: string): Promise<PurchaseResult | null> {
  if (!(await isAgreed(item))) return null;
  const login = memberLogin();
  if (!login || login.uid !== uid) return null; // the account has changed meanwhile
  return whileDisabled(button, Wallet.buy(item.id, login.tok));
}

/** After a success the box is redrawn, which waits for a finger on it: that finger's tap must not buy again. */
async function whileDisabled(
  button: HTMLElement,
  request: Promise<PurchaseResult | null>,
): Promise<PurchaseResult | null> {
  const restoreFocus = markFocus();
  button.toggleAttribute('disabled', true);
  const result = await request;
  button.toggleAttribute('disabled', Boolean(result?.ok));
  if (isFocusLost()) restoreFocus();
  return result;
}

async function isAgreed(item: ItemDef): Promise<boolean> {
  const price = item.price?.p ?? 0;
  if (!Auth.member) {
    const body = '꾸미기는 게임 포인트로 사요. 가입하면 포인트를 모을 수 있어요.';
    if (await dialog({ title: '가입이 필요해요', body, ok: '가입하기' })) showSignup();
    return false;
  }
  if (isShort(item)) {
    toast(shortText(price), 2400);
    sfx.wrong();
    return false;
  }
  if (price < CONFIRM_FROM || Auth.member.admin) return true;
  const body = html`게임 포인트 <b>${fmtNum(price)}P</b>로 <b>${item.name}</b>을(를) 사요.`;
  return dialog({ title: '구매할까요?', body, ok: '구매' });
}

/** Equips or loads what was bought. Returns the toast that says so. */
function putToUse(item: ItemDef): Parameters<typeof toast> {
  if (item.slot === 'facility') return [`${item.name}을(를) 지었어요! 정원 앞마당에서 들어갈 수 있어요`, 2600];
  if (item.slot === 'farm') {
    void Farm.load();
    return [`텃밭이 ${item.data.n}칸으로 넓어졌어요! 🌱`, 2600];
  }
  if (item.stack) return [`${item.name} 구매 완료!`];
  wear(item);
  return [`${item.name} 구매 완료! 바로 착용했어요`];
}
