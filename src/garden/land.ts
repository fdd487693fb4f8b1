/*
 * Sells a larger garden to a logged-in member. `buyLand` first settles a pending purchase of the
 * same item; without a result from there, `buyIfAgreed` checks the points, asks and buys. Both
 * ways yield a `PurchaseResult`, so success and failure are handled in one place, and null ends
 * the flow without a further message.
 */
import { memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { html } from '../base/html.ts';
import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { dialog } from '../ui/dialog.ts';
import { toast } from '../ui/toast.ts';
import type { PurchaseResult } from '../wallet/buy.ts';
import { itemById } from '../wallet/items/index.ts';
import { Wallet } from '../wallet/wallet.ts';
import { RESIDENTS } from './movers.ts';

// Of the sides 8, 10 and 12, only 10 (십) takes the particle 으로.
const questionText = (side: number) =>
  side === 10 ? '정원을 10×10으로 넓힐까요?' : `정원을 ${side}×${side}로 넓힐까요?`;
const grownText = (side: number) =>
  side === 10 ? '정원이 10×10으로 넓어졌어요!' : `정원이 ${side}×${side}로 넓어졌어요!`;

/** Confirms and buys a land expansion. `after` runs once the garden has grown. */
export async function buyLand(id: string, after?: () => void): Promise<void> {
  const item = itemById(id);
  // The slot test also narrows the type, so that `item.data.n` can be read below. A price of 0
  // counts as not for sale.
  if (item?.slot !== 'land' || !item.price) return;
  const login = memberLogin();
  if (!login) return toast('정원 넓히기는 가입한 계정에서 할 수 있어요');
  const side = item.data.n;

  // An earlier press may have spent the points, so its purchase is settled before any test or question.
  const { pending } = Wallet;
  // Only a null result leads on to the question. A recheck that reports a failure is shown as
  // such, without asking again.
  const earlier = pending?.item === id ? await Wallet.recheck(pending.rid, login.tok) : null;
  const result = earlier ?? (await buyIfAgreed(id, side, item.price.p));
  if (!result) return;
  if (!result.ok) {
    if (result.msg) toast(result.msg);
    return sfx.wrong();
  }
  Auth.setPoints(result.bal, login.uid);
  sfx.best();
  haptic('success');
  const hasNewResident = RESIDENTS.some((resident) => resident.side === side);
  toast(grownText(side) + (hasNewResident ? ' 새 주민이 이사 왔어요' : ''), 2600);
  after?.();
}

async function buyIfAgreed(id: string, side: number, price: number): Promise<PurchaseResult | null> {
  const { user } = Auth;
  if (!user) return null;
  // Points equal to the price are enough, and admins skip the test.
  if (!user.admin && user.points < price) {
    sfx.wrong();
    toast(`포인트가 모자라요 (${fmtNum(price)}P 필요 · 지금 ${fmtNum(user.points)}P)`, 2400);
    return null;
  }

  const isConfirmed = await dialog({
    title: questionText(side),
    body: html`게임 포인트 <b>${fmtNum(price)}P</b>를 써요.<br>놓아 둔 아이템은 제자리에 그대로 있어요.`,
    ok: '넓히기',
  });
  // The login can change while the dialog is open, so it is read again and the purchase uses the
  // current token.
  const login = memberLogin();
  if (!isConfirmed || !login) return null;
  return Wallet.buy(id, login.tok);
}
