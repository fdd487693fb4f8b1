// The state of one round.

import { E } from '../../engine/e.ts';
import { lvPick } from '../../engine/levels.ts';
import { type Craft, type Mark, newCraft } from '../../kits/flight.ts';
import { type Battle, BD, newBattle } from './rules.ts';
import { newSea, type Sea } from './sea.ts';

const MAX_MUZZLE_FLASHES = 40;

export interface Round {
  readonly plane: Craft;
  readonly battle: Battle;
  /** Seconds of play that are not yet paid out as points. */
  acc: number;
  /** Bullets grazed. */
  graze: number;

  readonly sea: Sea;
  /** Graze sparks, muzzle flashes and the contrails. */
  readonly spark: Mark[];
  readonly muzzle: Mark[];
  readonly trail: Mark[];
}

export function newRound(): Round {
  const plane = newCraft(110);
  const muzzle: Mark[] = [];
  const battle = newBattle(lvPick(BD.lv, E.level), E, plane, (x, y) => {
    if (muzzle.length < MAX_MUZZLE_FLASHES) muzzle.push({ x, y, life: 1 });
  });
  return { plane, battle, acc: 0, graze: 0, sea: newSea(), spark: [], muzzle, trail: [] };
}
