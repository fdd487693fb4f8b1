import { Auth } from '../account/auth.ts';
import type { Cosmetics, GardenLayout } from '../base/terms.ts';
import { type Look, myFacilities, myLook } from '../wallet/look.ts';
import { Wallet } from '../wallet/wallet.ts';
import { type FarmView, farmView } from './farm/view.ts';
import { goShopItem } from './gate.ts';

/** What a garden picture and the 3D garden show. */
export interface GardenViewData {
  readonly garden: GardenLayout;
  /** Absent or unknown: the default ground. */
  readonly groundId?: string;
  /** Without it the miniature shows no character. */
  readonly look?: Look;
  readonly nick?: string;
  /** The kinds of facilities that have been built. */
  readonly fac?: readonly string[];
  /** Only in a member's own garden. */
  readonly farm?: FarmView;
}

/** Another player's garden, as the server shows it to a visitor. */
export interface GardenVisit {
  readonly nick?: string;
  readonly cos?: Cosmetics;
  /** Null when the garden is hidden or could not be loaded. */
  readonly garden: GardenLayout | null;
  readonly fac?: readonly string[];
  /** The owner's visibility keeps the garden from visitors who come from a ranking. */
  readonly hidden?: boolean;
  /** Why the garden could not be loaded. */
  readonly error?: string;
  /** The garden is the visitor's own. */
  readonly me?: boolean;
}

/** The player's own garden as it is now. */
export function myGarden(): GardenViewData & { readonly nick: string; readonly look: Look } {
  const nick = Auth.user?.nick || '나';
  return {
    garden: Wallet.garden(),
    groundId: Wallet.equipped('ground'),
    look: myLook(nick),
    nick,
    fac: myFacilities(),
    farm: Auth.member ? farmView(goShopItem) : undefined,
  };
}
