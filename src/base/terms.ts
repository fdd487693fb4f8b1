// Types that every floor shares. The server imports them too, so nothing here may use the DOM.

/** A round's difficulty. Each game defines what the three mean. */
export type Level = 'easy' | 'normal' | 'hard';
/** The key of per-level statistics: online matches are counted apart. */
export type LevelId = Level | 'online';
/** The level of a record or a ranking board; '-' for a game without levels. */
export type BoardLevel = LevelId | '-';
export type Outcome = 'win' | 'draw' | 'loss';
/** The unit of a score. Values of 'sec' and 'time' are milliseconds. Without a unit, a score is points. */
export type Unit = 'sec' | 'time' | 'ms' | 'round';
/** Input class of a round: touch or PC. Solo games keep a board for each. */
export type Dev = 't' | 'p';
/** One of the two players of a duel. */
export type Seat = 0 | 1;
/** One of the two teams of a party. */
export type Side = 0 | 1;
export type TabId = 'home' | 'rank' | 'shop' | 'profile' | 'settings';

/** The worn items that other players see, by slot. A missing slot shows its free default. */
export type PublicSlot =
  'avatar' | 'frame' | 'name' | 'ground' | 'c_hair' | 'c_hcol' | 'c_top' | 'c_bottom' | 'c_shoe' | 'c_hat' | 'c_acc';
export type CosmeticsSet = Readonly<Record<PublicSlot, string>>;
export type Cosmetics = Readonly<Partial<CosmeticsSet>>;

/** A garden board: `tiles` maps the cell index (row × n + column) to the item that stands there. */
export interface GardenLayout {
  readonly n: number;
  readonly tiles: Readonly<Record<string, string>>;
}
/** Who may visit a garden: everybody, holders of an invite link, or nobody. */
export type GardenVisibility = 'public' | 'link' | 'private';

export interface ChatLine {
  readonly t: 'chat';
  readonly nick: string;
  /** The sender's own line, echoed. */
  readonly me?: boolean;
  /** A quick phrase by its number, or a typed text. */
  readonly q?: number;
  readonly x?: string;
}
export interface ChatRefusal {
  readonly t: 'chatno';
  readonly m: string;
}
