// The items of a shop tab, as cards.

import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import { icon } from '../../ui/icons.ts';
import { priceHTML } from '../../wallet/cosmetics.ts';
import { ITEMS, RARITY, type ShopTab, SLOTS, slotName } from '../../wallet/items/index.ts';
import type { ItemDef, Slot } from '../../wallet/items/item.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { preview } from './preview.ts';

/** A shelf is one or more slots under one heading. */
const GARDEN_SHELVES: readonly (readonly Slot[])[] = [['facility', 'land', 'farm'], ['ground'], ['garden']];
/**
 * The garden's shelves are set by hand because one of them joins three slots. In the other tabs
 * each slot gets a shelf of its own, in the order of SLOTS.
 */
const shelvesOf = (tab: ShopTab) =>
  tab === 'garden' ? GARDEN_SHELVES : SLOTS.filter((slot) => slot.tab === tab).map((slot) => [slot.id]);

export const kindName = (slot: Slot): string => slotName(slot) || '정원 아이템';
export const isEquipped = ({ id, slot }: ItemDef): boolean => Wallet.equipped(slot) === id;

/**
 * A heading needs more than one shelf in the tab and a single slot on the shelf, so the garden's
 * first shelf, with three slots, goes without. Items follow the order of the shelf's slots, then
 * that of ITEMS.
 */
export function cards(tab: ShopTab): Markup {
  const shelves = shelvesOf(tab);
  return html`${shelves.map((slots) => {
    const items = slots.flatMap((slot) => ITEMS.filter((item) => item.slot === slot));
    const isTitled = shelves.length > 1 && slots.length === 1;
    return html`${isTitled && html`<h3>${slotName(slots[0]) || trAs('정원 아이템', '정원 아이템들')}</h3>`}<div class="items">${items.map(card)}</div>`;
  })}`;
}

const card = (item: ItemDef) => html`
  <button type="button" class="item-card" data-item="${item.id}" data-slot="${item.slot}" style="--rarity:${RARITY[item.rarity].color}">
    <span class="item-picture" aria-hidden="true">${preview(item)}</span>
    <b>${item.name}</b>
    <span class="item-state num">${stateLine(item)}</span>
    ${isEquipped(item) && html`<span class="item-worn">${icon('check')}</span>`}
  </button>`;

/**
 * The order of the tests matters. An item not owned shows its price, or that it can only be
 * earned. Land and farm steps are never worn, so they leave before the equipped test. A stackable
 * item keeps its price beside the count, since it can be bought again.
 */
function stateLine(item: ItemDef): Markup {
  const count = Wallet.count(item.id);
  const price = item.price && html`<span class="item-price">${priceHTML(item.price)}</span>`;
  if (!count) return price ?? html`<small>획득 전용</small>`;
  if (item.slot === 'land' || item.slot === 'farm') return html`<small>넓힘</small>`;
  if (item.stack) return html`<small>보유 ${count}</small>${price}`;
  return isEquipped(item) ? html`<small class="on">착용 중</small>` : html`<small>보유</small>`;
}
