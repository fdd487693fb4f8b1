// What the item sheet says about an item, and the one action that fits it.

import { Auth } from '../../account/auth.ts';
import { html, type Markup } from '../../base/html.ts';
import { icon } from '../../ui/icons.ts';
import { priceHTML } from '../../wallet/cosmetics.ts';
import { itemById, RARITY } from '../../wallet/items/index.ts';
import type { ItemDef, Slot } from '../../wallet/items/item.ts';
import { walletInner } from '../../wallet/points.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { isEquipped, kindName } from './cards.ts';

/**
 * Slots that are absent here fall back to the cosmetic note.
 */
const NOTES: Partial<Record<Slot, string>> = {
  land: '정원이 넓어지고 새 주민이 이사 올 수 있어요. 놓아 둔 아이템은 제자리에 그대로예요.',
  farm: '텃밭 칸이 늘어나요. 심어 둔 작물은 그대로예요. 하루 판매 한도(40P)는 같아서, 칸이 많으면 한도를 더 빨리 채울 수 있어요.',
  facility: '정원 앞마당에 생기는 시설이에요. 한 번 지으면 계속 쓸 수 있고, 점수나 승패에는 영향이 없어요.',
};
const COSMETIC_NOTE = '보이는 모습만 바뀌는 꾸미기 아이템이에요. 점수나 승패에는 영향이 없어요.';

/**
 * Admins may buy regardless of points. Someone signed out counts as having 0, and an item without
 * a price costs 0: with 30 points, a price of 50 is refused and one of 30 passes.
 */
const canBuy = ({ price }: ItemDef) => Auth.user?.admin || (Auth.user?.points ?? 0) >= (price?.p ?? 0);

/** Whether the sheet refuses the purchase for lack of points. For a decoration only the server decides. */
export const isShort = (item: ItemDef): boolean => !item.stack && !canBuy(item);

/**
 * Owning a stackable item does not end its sale, so it still goes to offer(); other owned items go
 * to ownedActions().
 */
export const itemBox = (item: ItemDef): Markup => html`
  <header>
    <span class="rarity">${RARITY[item.rarity].name}</span>
    <h2>${item.name}</h2>
    <p>${[kindName(item.slot), item.desc].filter(Boolean).join(' · ')}</p>
    ${item.stack && html`<p class="num">보유 ${Wallet.count(item.id)}개 · 정원에 ${Wallet.placed(item.id)}개 배치</p>`}
  </header>
  <p class="item-note card caption">${icon('shield')}<span>${NOTES[item.slot] ?? COSMETIC_NOTE}</span></p>
  <div class="item-acts">${Wallet.owns(item.id) && !item.stack ? ownedActions(item) : offer(item)}</div>
  <p class="wallet" data-wallet>${walletInner()}</p>`;

const inactive = (text: string) => html`<button type="button" class="btn" disabled>${text}</button>`;
const done = (text: string) => html`<button type="button" class="btn done" disabled>${icon('check')}${text}</button>`;
/**
 * The marks are data attributes that tell a press on the button which action is meant.
 */
const primary = (marks: Markup, label: Markup | string) =>
  html`<button type="button" class="btn primary" ${marks}>${label}</button>`;

/**
 * Expects an owned item that does not stack. Facilities and farm steps lead on to the place they
 * changed; the rest can be put on, except land.
 */
function ownedActions(item: ItemDef): Markup {
  if (item.slot === 'facility') return html`${done('지었어요')}${primary(html`data-enter3d`, '정원 들어가기')}`;
  if (item.slot === 'farm') return html`${done('넓힌 텃밭이에요')}${primary(html`data-farm`, '텃밭 열기')}`;
  if (item.slot === 'land') return done('넓힌 정원이에요');
  return isEquipped(item) ? done('착용 중') : primary(html`data-equip`, '착용하기');
}

function offer(item: ItemDef): Markup {
  const { id, slot, price, need, earned = '' } = item;
  // Without a price there is nothing to sell, so the button is disabled and just carries the
  // item's earned text.
  if (!price) return inactive(earned);
  const priced = (verb: string) => html`<span class="item-price num">${priceHTML(price, 18)}</span> ${verb}`;
  // Too few points add a mark but do not disable the button, so it can still be pressed.
  const buy = (verb: string) => primary(html`data-buy ${isShort(item) && html`data-short`}`, priced(verb));

  if (slot === 'facility') return buy('짓기');
  // Land has an action of its own and returns before the test for the previous step, which
  // therefore does not apply to it here.
  if (slot === 'land') return primary(html`data-land`, priced('넓히기'));
  if (need && !Wallet.owns(need)) return inactive(`앞 단계(${itemById(need)?.name})를 먼저 넓혀 주세요`);
  if (slot === 'farm') return buy('넓히기');
  if (!item.stack) return buy('구매하기');
  // The button for placing the item appears once at least one is owned.
  return html`${buy('구매')}${Wallet.owns(id) && html`<button type="button" class="btn" data-edit-garden>정원에 놓기</button>`}`;
}
