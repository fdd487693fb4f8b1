import type { Cosmetics } from '../base/terms.ts';
import { avatarColor } from '../base/util.ts';
import { dataOf } from './cosmetics.ts';
import { ITEMS } from './items/index.ts';
import type { DataOf } from './items/item.ts';
import { Wallet } from './wallet.ts';

/** The character of one player, ready to be built in 3D or drawn. */
export interface Look {
  /** The nickname's avatar colour, used for the free top. */
  readonly tee: string;
  readonly hair: DataOf['c_hair'];
  readonly hcol: DataOf['c_hcol'];
  readonly top: DataOf['c_top'];
  readonly bottom: DataOf['c_bottom'];
  readonly shoe: DataOf['c_shoe'];
  readonly hat: DataOf['c_hat'];
  readonly acc: DataOf['c_acc'];
}

export const lookFrom = (cos?: Cosmetics | null, nick = ''): Look => ({
  tee: avatarColor(nick || '나'),
  hair: dataOf('c_hair', cos?.c_hair),
  hcol: dataOf('c_hcol', cos?.c_hcol),
  top: dataOf('c_top', cos?.c_top),
  bottom: dataOf('c_bottom', cos?.c_bottom),
  shoe: dataOf('c_shoe', cos?.c_shoe),
  hat: dataOf('c_hat', cos?.c_hat),
  acc: dataOf('c_acc', cos?.c_acc),
});

/** The player's own character. `tryOn`: items by slot that the shop previews in place of the equipped ones. */
export const myLook = (nick: string, tryOn?: Cosmetics | null): Look =>
  lookFrom({ ...Wallet.equipOf(Wallet.owner), ...tryOn }, nick);

const FACILITIES = ITEMS.flatMap((row) => (row.slot === 'facility' ? [{ id: row.id, kind: row.data.kind }] : []));

/** The kinds of facilities that stand in the player's front yard. */
export const myFacilities = (): string[] => FACILITIES.filter(({ id }) => Wallet.owns(id)).map(({ kind }) => kind);

/** Filters a list from the server down to the facility kinds that this version knows. */
export const cleanFacilities = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((kind) => FACILITIES.some((known) => known.kind === kind)) : [];
