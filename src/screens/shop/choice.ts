import { type ShopTab, TABS } from '../../wallet/items/index.ts';

/** The shop tab that is drawn next. It is kept while other screens are open. */
export let tab: ShopTab = 'garden';

/** Ignores an unknown id. Draws nothing. */
export function setShopTab(id: string): void {
  tab = TABS.find((known) => known.id === id)?.id ?? tab;
}
