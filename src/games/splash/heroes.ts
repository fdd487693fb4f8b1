// The three heroes, and how a team of them lines up.

import type { Team } from './field.ts';

const IDS = ['squirrel', 'hedgehog', 'rabbit'] as const;
export type HeroId = (typeof IDS)[number];

export interface HeroDef {
  readonly name: string;
  readonly hp: number;
  /** Field units per second. */
  readonly speed: number;
  readonly range: number;
  /** Seconds between normal shots. */
  readonly cd: number;
  readonly dmg: number;
  /** Drops and jets fly straight; a balloon is lobbed over fences and bursts where it lands. */
  readonly shot: 'drop' | 'jet' | 'balloon';
  /** The fur colours. */
  readonly body: string;
  readonly belly: string;
}

// biome-ignore format: a table
export const HEROES: Readonly<Record<HeroId, HeroDef>> = {
  squirrel: { name: '도토리', hp: 140, speed: 150, range: 250, cd: 0.3,  dmg: 6,  shot: 'drop',    body: '#C98A4B', belly: '#F2D3A6' },
  hedgehog: { name: '송송',   hp: 175, speed: 135, range: 240, cd: 0.95, dmg: 17, shot: 'balloon', body: '#8C80C8', belly: '#E6E0FA' },
  rabbit:   { name: '포롱',   hp: 120, speed: 162, range: 360, cd: 1.05, dmg: 19, shot: 'jet',     body: '#F4A6C6', belly: '#FFE9F2' },
};

export const TEAM_SIZE = 3;
/** Preferred slots: in the zone the sturdy hedgehog stands in front, and the far-reaching rabbit at the back. */
const SLOT: Readonly<Record<HeroId, number>> = { squirrel: 0, rabbit: 1, hedgehog: 2 };

export interface Entrant {
  readonly team: Team;
  /** The slot, which fixes the spawn point and the AI's place in the zone. */
  readonly k: number;
  readonly hero: HeroId;
}

/** The slots of one team's heroes. A second hero of the same kind takes the lowest slot that is left. */
function slotsOf(heroes: readonly HeroId[]): number[] {
  const free = [0, 1, 2].filter((slot) => !heroes.some((hero) => SLOT[hero] === slot));
  return heroes.map((hero, i) => (heroes.indexOf(hero) === i ? SLOT[hero] : free.splice(0, 1)[0]));
}

/** All six seats, team 0 first. A seat without a valid pick gets the first hero that its team lacks. */
export function lineUp(picks: readonly unknown[]): Entrant[] {
  return ([0, 1] as const).flatMap((team) => {
    const picked = Array.from({ length: TEAM_SIZE }, (_, i) => IDS.find((id) => id === picks[team * TEAM_SIZE + i]));
    const spare = IDS.filter((id) => !picked.includes(id));
    const heroes = picked.map((hero) => hero ?? spare.splice(0, 1)[0]);
    return slotsOf(heroes).map((k, i) => ({ team, k, hero: heroes[i] }));
  });
}
