// The state of one round.

import { type Craft, type Mark, newCraft } from '../../kits/flight.ts';
import { skinOf } from '../../wallet/cosmetics.ts';
import type { ShooterSkin } from '../../wallet/items/item.ts';
import { type Battle, type FoeType, newBattle } from './rules.ts';
import { newSpace, type Space } from './space.ts';

/** The shock ring of an enemy that was shot down. */
export interface Ring extends Mark {
  readonly type: FoeType;
}

export interface Round {
  readonly ship: Craft;
  readonly battle: Battle;
  kills: number;

  readonly skin: ShooterSkin;
  readonly space: Space;
  readonly rings: Ring[];
  /** The embers of the ship's engine. */
  readonly flame: Mark[];
}

export function newRound(): Round {
  return {
    ship: newCraft(90),
    battle: newBattle(),
    kills: 0,
    skin: skinOf('shooter'),
    space: newSpace(),
    rings: [],
    flame: [],
  };
}
