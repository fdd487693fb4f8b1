import { $, $$, isRendered } from '../base/dom.ts';
import { emitter } from '../base/emitter.ts';
import { emit } from '../base/events.ts';
import { demand } from '../offline/demand.ts';
import { sheet } from '../ui/sheet.ts';

// What the first script knows of the garden: whether the 3D garden is open, how to close it, and the way to the shop.

type Garden3D = typeof import('./3d/view/open.ts');
let loaded: Garden3D | undefined;

export const NOT_LOADED = '3D 정원을 불러오지 못했어요. 잠시 뒤에 다시 시도해 주세요';

export async function load3D(): Promise<Garden3D> {
  loaded ??= await import('./3d/view/open.ts');
  return loaded;
}

/** Counts waits, so that one that is replaced leaves the buttons to the next. */
let waits = 0;

/** Waits for the garden's code. Meanwhile the buttons into the garden are marked as busy; without any, a toast shows. */
export async function demand3D<T>(load: () => Promise<T>): Promise<T | null> {
  const mine = ++waits;
  const doors = $$('.garden-door, .home-garden-door');
  for (const door of doors) door.ariaBusy = 'true';
  const arrived = await demand(load, {
    slow: doors.some(isRendered) ? '' : '정원을 불러오는 중…',
    offline: NOT_LOADED,
  });
  if (mine === waits) for (const door of doors) door.ariaBusy = null;
  return arrived;
}

export const close3D = (): void => loaded?.closeGarden3D();
export const closed3D = emitter<void>();
export const is3DOpen = (): boolean => $('.g3d') !== null;

/** Goes to the shop's garden tab, and there opens the item if one is given. */
export const goShopItem = (item?: string): void => emit('qm:go', { tab: 'shop', shopTab: 'garden', item });

/** The same, from inside a sheet. */
export function goShop(item?: string): void {
  sheet.close();
  goShopItem(item);
}
