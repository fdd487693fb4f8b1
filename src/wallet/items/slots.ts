import type { Slot } from './item.ts';

/** The id prefix of each slot's items. */
export const PREFIX: Readonly<Record<Slot, string>> = {
  ground: 'gr_',
  garden: 'gd_',
  land: 'ld_',
  facility: 'fac_',
  farm: 'fm_',
  c_hair: 'c_hair_',
  c_hcol: 'c_hcol_',
  c_top: 'c_top_',
  c_bottom: 'c_bottom_',
  c_shoe: 'c_shoe_',
  c_hat: 'c_hat_',
  c_acc: 'c_acc_',
  avatar: 'av_',
  frame: 'fr_',
  name: 'nm_',
  theme: 'th_',
  fx: 'fx_',
  cele: 'ce_',
  skin_gomoku: 'sk_gomoku_',
  skin_snake: 'sk_snake_',
  skin_flappy: 'sk_flappy_',
  skin_shooter: 'sk_shooter_',
};

/** The free item of every slot that is never empty. */
const FREE = {
  ground: 'gr_grass',
  c_hair: 'c_hair_short',
  c_hcol: 'c_hcol_brown',
  c_top: 'c_top_tee',
  c_bottom: 'c_bottom_jeans',
  c_shoe: 'c_shoe_black',
  c_hat: 'c_hat_none',
  c_acc: 'c_acc_none',
  avatar: 'av_default',
  frame: 'fr_none',
  name: 'nm_default',
  theme: 'th_midnight',
  fx: 'fx_basic',
  cele: 'ce_confetti',
  skin_gomoku: 'sk_gomoku_wood',
  skin_snake: 'sk_snake_green',
  skin_flappy: 'sk_flappy_yellow',
  skin_shooter: 'sk_shooter_basic',
};
export const DEFAULTS: Readonly<typeof FREE & Partial<Record<Slot, string>>> = FREE;

const CHAR_SLOTS = ['c_hair', 'c_hcol', 'c_top', 'c_bottom', 'c_shoe', 'c_hat', 'c_acc'] as const;
/** The slots that other players see, in the order in which they are sent. */
export const PUBLIC_SLOTS = ['avatar', 'frame', 'name', 'ground', ...CHAR_SLOTS] as const;
