import { PREFIX } from './slots.ts';

// The types of the item catalogue. The server imports them too, so nothing here may use the DOM.

export type Rarity = 'common' | 'rare' | 'epic' | 'legend';
export type Pair = readonly [string, string];

/** A piece of the character's clothing. Without colours it takes the player's avatar colour. */
interface Wear<Kind> {
  readonly key: string;
  readonly kind: Kind;
  readonly c1?: string;
  readonly c2?: string;
}
interface Shoe extends Wear<'sneaker' | 'sandal' | 'boots'> {
  readonly metal?: true;
}
export interface Ground {
  /** The tile at row r, column c takes entry (c + r) mod 2. */
  readonly top: Pair;
  /** Left face, right face. */
  readonly side: Pair;
  /** From top to bottom. */
  readonly sky: Pair;
  readonly deco: 'clouds' | 'petals' | 'sea' | 'snow' | 'stars';
}
export interface GomokuSkin {
  readonly board: Pair;
  readonly line: string;
  readonly star: string;
  readonly black: Pair;
  readonly white: Pair;
  readonly glow?: true;
  readonly grain?: true;
}
export interface SnakeSkin {
  readonly outer: string;
  readonly inner: string;
  readonly head: string;
  readonly rainbow?: true;
}
export interface FlappySkin {
  readonly body: string;
  readonly belly: string;
  readonly wing: string;
  readonly glow?: string;
}
export interface ShooterSkin {
  readonly hull: string;
  readonly core: string;
  readonly flame: string;
  readonly glow: string;
  readonly edge?: string;
}

/** An item's drawing data, by slot. */
export interface DataOf {
  ground: Ground;
  /** Decorations, which stand on the tiles of the garden. */
  garden: { readonly art: string };
  land: { readonly n: number };
  facility: { readonly kind: string };
  farm: { readonly n: number };
  c_hair: { readonly key: string; readonly style: string };
  c_hcol: { readonly key: string; readonly c: string; readonly sheen?: true };
  c_top: Wear<'tee' | 'stripe' | 'check' | 'hoodie' | 'knit' | 'jersey' | 'suit' | 'hanbok'>;
  c_bottom: Wear<'pants' | 'shorts' | 'track' | 'skirt' | 'overall'>;
  c_shoe: Shoe;
  c_hat: Wear<'none' | 'ribbon' | 'cap' | 'beanie' | 'straw' | 'catears' | 'wizard' | 'crown'>;
  c_acc: Wear<'none' | 'glasses' | 'scarf' | 'shades' | 'backpack' | 'headphones' | 'wings'>;
  avatar: { readonly art: string };
  frame: { readonly cls: string };
  name: { readonly cls: string };
  theme: { readonly c1: string; readonly c2: string; readonly c3: string };
  fx: { readonly shape: 'circle' | 'star' | 'heart' | 'square' | 'petal'; readonly rainbow: boolean };
  cele: { readonly kind: 'confetti' | 'hearts' | 'fireworks' | 'gold' };
  skin_gomoku: GomokuSkin;
  skin_snake: SnakeSkin;
  skin_flappy: FlappySkin;
  skin_shooter: ShooterSkin;
}
export type Slot = keyof DataOf;

export interface ItemOf<S extends Slot> {
  readonly id: string;
  readonly slot: S;
  readonly name: string;
  /** In game points; null: the free default of its slot, or never sold. */
  readonly price: { readonly p: number } | null;
  readonly rarity: Rarity;
  readonly data: DataOf[S];
  readonly desc?: string;
  /** Several copies can be owned; each can stand on one tile. */
  readonly stack?: true;
  /** The id of the item that must be owned first. */
  readonly need?: string;
  /** How to earn an item that is not for sale. */
  readonly earned?: string;
}
export type ItemDef = { [S in Slot]: ItemOf<S> }[Slot];

/** A row of a slot's item table; `own` is the slot's drawing data. A price of 0 is free. */
export type Row<Own extends readonly unknown[] = []> = readonly [
  key: string,
  name: string,
  price: number,
  rarity: Rarity,
  ...own: Own,
];

export const item = <S extends Slot>(
  slot: S,
  [key, name, price, rarity]: Row<readonly unknown[]>,
  data: DataOf[S],
  more?: Pick<ItemOf<S>, 'desc' | 'stack' | 'need' | 'earned'>,
): ItemOf<S> => ({ id: PREFIX[slot] + key, slot, name, price: price ? { p: price } : null, rarity, data, ...more });

/** The form of a purchase's id. The server refuses any other. */
export const PURCHASE_ID = /^b[0-9a-z]{20}$/;
