import { SPADE } from '../../kits/cards/deck.ts';
import { type Cards, type Deal, playable, type SuitRoles, seatAfter } from '../../kits/cards/trick/rules.ts';

export const ROLES: SuitRoles = { guarded: SPADE, trump: SPADE };
/** A team wins at `GOAL` and loses at `FLOOR`. */
export const GOAL = 500;
const FLOOR = -200;

/** The bid to take no trick at all. */
export const NIL = 0;
export const MAX_BID = 13;
const NIL_POINTS = 100;
const POINTS_PER_BID = 10;
/** Bags are the tricks beyond a contract. Each time a team has this many, it pays `BAG_PENALTY`. */
export const BAG_LIMIT = 10;
const BAG_PENALTY = 100;

/** The player's team is 0. */
export const US = 0;
export const TEAMS = [0, 1] as const;
export const teamOf = (p: number): number => p % 2;
export const partnerOf = (p: number): number => seatAfter(p, 2);

export interface SpadesDeal extends Deal {
  /** By seat; null until the seat has bid. */
  bids: (number | null)[];
  /** The tricks that each seat has taken. */
  tricks: number[];
}
type Tally = Pick<SpadesDeal, 'bids' | 'tricks'>;

export const legal = (deal: Deal, p: number): Cards => playable(deal, p, ROLES);

/** A team's bids and the tricks that count towards them, which those of a nil bidder do not. */
export function contractOf({ bids, tricks }: Tally, team: number): { contract: number; made: number } {
  const bidders = [team, partnerOf(team)].filter((p) => bids[p] !== NIL);
  return {
    contract: bidders.reduce((sum, p) => sum + (bids[p] ?? 0), 0),
    made: bidders.reduce((sum, p) => sum + tricks[p], 0),
  };
}

export interface HandScore {
  /** The points of the hand, and the notes that explain them. */
  readonly add: number;
  readonly note: readonly string[];
  /** The team's bags after the hand. */
  readonly bags: number;
}

export function scoreHand(tally: Tally, team: number, carriedBags: number): HandScore {
  const { contract, made } = contractOf(tally, team);
  const nilTricks = [team, partnerOf(team)].filter((p) => tally.bids[p] === NIL).map((p) => tally.tricks[p]);
  const newBags = nilTricks.reduce((sum, taken) => sum + taken, Math.max(0, made - contract));
  const bags = carriedBags + newBags;
  const penalties = Math.floor(bags / BAG_LIMIT);

  const items: (readonly [label: string, points: number])[] = [
    made >= contract ? ['성공', POINTS_PER_BID * contract] : ['실패', -POINTS_PER_BID * contract],
    ...nilTricks.map((taken) => (taken ? (['닐 실패', -NIL_POINTS] as const) : (['닐 성공', NIL_POINTS] as const))),
    ['가방', newBags],
    [`가방 ${BAG_LIMIT * penalties}개`, -BAG_PENALTY * penalties],
  ];
  const counted = items.filter(([, points]) => points !== 0);
  return {
    add: counted.reduce((sum, [, points]) => sum + points, 0),
    note: counted.map(([label, points]) => `${label} ${points > 0 ? '+' : ''}${points}`),
    bags: bags % BAG_LIMIT,
  };
}

/** Equal totals never end the game, so it has no draws. */
export const decided = ([ours, theirs]: readonly number[]): boolean =>
  ours !== theirs && (Math.max(ours, theirs) >= GOAL || Math.min(ours, theirs) <= FLOOR);

/** For a decided game. A team at the floor is always the one behind, so the higher total wins in every case. */
export const winnerIsUs = ([ours, theirs]: readonly number[]): boolean => ours > theirs;
