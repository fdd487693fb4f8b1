import { buildGarden } from './garden.ts';
import { buildHouse } from './house.ts';
import type { GardenSpace, SpaceContext, SpaceId } from './space.ts';
import { buildWater } from './water-park.ts';

/** The builder of each space. A space is built anew on every entry. */
export const BUILD: Readonly<Record<SpaceId, (ctx: SpaceContext) => GardenSpace>> = {
  garden: buildGarden,
  house: buildHouse,
  water: buildWater,
};
