import type { FarmState } from '../../net/routes.ts';
import { Farm, type Toast } from './farm.ts';
import { type FarmPanel, mountFarm, type PanelOptions } from './panel.ts';
import { harvestText } from './texts.ts';

/** The farm as the 3D garden and the miniature use it. */
export interface FarmView {
  data(): FarmState | null;
  /** The server's time. */
  now(): number;
  /** Adds a listener for changes. Returns the function that removes it. */
  on(fn: (farm: FarmState | null) => void): () => void;
  /** Harvests and replants every ripe plot. Null after a failure, which `toast` shows. */
  harvest(toast?: Toast): Promise<{ readonly msg: string } | null>;
  panel(el: HTMLElement, options?: PanelOptions): FarmPanel;
}

/** `onShop` is the panel's way to an item in the shop, unless the panel's own options give one. */
export const farmView = (onShop: (item: string) => void): FarmView => ({
  data: () => Farm.data,
  now: Farm.now,
  on: Farm.on,
  async harvest(toast) {
    const reply = await Farm.act('POST /farm/harvest', { again: true }, { toast });
    return reply && { msg: harvestText(reply, '창고가 가득 찬 작물은 밭에 그대로') };
  },
  panel: (el, options) => mountFarm(el, { onShop, ...options }),
});
