import { emit } from '../base/events.ts';
import { sheet } from '../ui/sheet.ts';

// What the first script knows of the garden.

/** Goes to the shop's garden tab, and there opens the item if one is given. */
export const goShopItem = (item?: string): void => emit('qm:go', { tab: 'shop', shopTab: 'garden', item });

/** The same, from inside a sheet. */
export function goShop(item?: string): void {
  sheet.close();
  goShopItem(item);
}
