import { E } from '../../engine/e.ts';
import { measures } from '../../engine/runtime.ts';
import { drawCard, drawShadow, drawSlot } from './art.ts';
import type { PlayingCard, Suit } from './deck.ts';

export interface CardPile {
  readonly id: string;
  /** The game's word for its part. */
  readonly kind: string;
  x: number;
  y: number;
  /** "waste3" spreads what was turned over last. */
  fan: 'stack' | 'down' | 'waste3';
  /** The height that a "down" pile keeps to; 0: none. */
  maxH: number;
  /** From the bottom to the top. */
  cards: PlayingCard[];
  /** No outline shows where it lies. */
  hidden?: boolean;
  noDrop?: boolean;
  /** For "waste3": the first card that was turned over last. */
  fanFrom?: number;
}

export interface CardDrag {
  readonly pile: CardPile;
  readonly idx: number;
  readonly cards: readonly PlayingCard[];
  readonly x0: number;
  readonly y0: number;
  readonly dx: number;
  readonly dy: number;
  readonly offs: readonly number[];
  /** False until the pointer has left the place of its press: until then it is a tap. */
  moved: boolean;
}
interface TableSnapshot<Extra> {
  readonly piles: readonly (readonly (readonly [PlayingCard, up: boolean])[])[];
  readonly extra: Extra;
}
interface Marked {
  readonly cards: readonly PlayingCard[];
  /** Seconds left. */
  t: number;
}
/** How an empty place is drawn. */
export interface SlotMark {
  readonly label?: string;
  readonly suit?: Suit;
}

const TAP = 8;
const SHAKE = 0.3;
const TURN = 0.22;
const KEPT = 300;

/**
 * The piles of one round: where their cards lie and glide, what a finger takes up, and the way back. It knows no rules.
 * `Extra` is what the game keeps beside each step, such as its count of moves.
 */
export class Table<Extra = unknown> {
  /** Drawn and searched in this order. */
  readonly piles: CardPile[] = [];
  cw = 40;
  ch = 56;
  drag: CardDrag | null = null;
  readonly hist: TableSnapshot<Extra>[] = [];
  hint: Marked | null = null;
  shake: Marked | null = null;
  #clock = E.clock;

  add(id: string, kind: string, options: Partial<CardPile> = {}): CardPile {
    const pile: CardPile = { id, kind, x: 0, y: 0, fan: 'stack', maxH: 0, cards: [], ...options };
    this.piles.push(pile);
    return pile;
  }
  get(id: string): CardPile | undefined {
    return this.piles.find((pile) => pile.id === id);
  }
  all(): PlayingCard[] {
    return this.piles.flatMap((pile) => pile.cards);
  }

  // ── where cards lie ────────────────────────────────────────────────────────────────────────────────────────────────

  layout(): void {
    for (const pile of this.piles) {
      this.#spread(pile);
      for (const card of pile.cards) {
        if (!card.placed) Object.assign(card, { x: card.tx, y: card.ty, placed: true });
      }
    }
  }

  #spread({ cards, fan, fanFrom = 0, maxH, x, y }: CardPile): void {
    const top = cards.length - 1;
    const from = Math.max(top - 2, Math.min(fanFrom, top));
    const [below, under] = fan === 'down' ? this.#gaps(cards, maxH) : [0, 0];
    let at = y;
    cards.forEach((card, i) => {
      card.tx = fan === 'waste3' ? x + Math.max(0, i - from) * 0.32 * this.cw : x;
      card.ty = at;
      at += card.up ? below : under;
    });
  }

  /** What shows of a covered card: of its face, and of its back. */
  #gaps(cards: readonly PlayingCard[], maxH: number): [face: number, back: number] {
    const { ch } = this;
    const downs = cards.filter((card) => !card.up).length;
    const covered = Math.max(0, cards.length - downs - 1);
    const face = Math.max(12, 0.3 * ch);
    const back = Math.max(4, 0.13 * ch);
    if (!maxH || cards.length < 2 || downs * back + covered * face + ch <= maxH) return [face, back];
    const tight = (maxH - ch - downs * back) / Math.max(1, covered);
    if (tight > 8) return [tight, back];
    return [8, Math.max(2, (maxH - ch - covered * 8) / Math.max(1, downs))];
  }

  // ── motion ─────────────────────────────────────────────────────────────────────────────────────────────────────────

  /** `draw` calls it. */
  update(dt: number): void {
    const seconds = measures.reducedMotion ? 9 : dt; // who asked for less motion sees every card arrive at once
    const way = 1 - 0.0005 ** seconds;
    for (const { cards } of this.piles) {
      for (const card of cards) {
        if (this.#isHeld(card)) raise(card, 1, way);
        else if (card.delay > 0) card.delay -= seconds;
        else glide(card, way, seconds);
      }
    }
    this.hint = runOut(this.hint, dt);
    this.shake = runOut(this.shake, dt);
  }

  moving({ delay, x, y, tx, ty }: PlayingCard): boolean {
    return delay > 0 || Math.abs(x - tx) > 1 || Math.abs(y - ty) > 1;
  }
  #isHeld(card: PlayingCard): boolean {
    return this.drag?.cards.includes(card) ?? false;
  }

  // ── the picture ────────────────────────────────────────────────────────────────────────────────────────────────────

  /** Goes by `E.clock`, so that the last card is seen to land when the round is already over. */
  draw(c: CanvasRenderingContext2D, slot: (pile: CardPile) => SlotMark | false = () => ({})): void {
    this.update(E.clock - this.#clock);
    this.#clock = E.clock;
    const flying: PlayingCard[] = [];
    for (const pile of this.piles) {
      const mark = !pile.hidden && slot(pile);
      if (mark) drawSlot(c, pile.x, pile.y, this.cw, this.ch, mark.label, mark.suit);
      const cards = pile.cards.filter((card) => !this.#isHeld(card));
      const moving = cards.findIndex((card) => this.moving(card));
      const lying = moving < 0 ? cards.length : moving; // what lies on a moving card stays on it
      for (const card of seen(cards.slice(0, lying))) this.card(c, card);
      flying.push(...seen(cards.slice(lying).filter((card) => card.delay <= 0)));
    }
    this.#drawLifted(c, flying);
    if (this.drag) this.#drawLifted(c, this.drag.cards);
  }

  /** Cards that travel as a run throw one shadow: theirs would add up. */
  #drawLifted(c: CanvasRenderingContext2D, cards: readonly PlayingCard[]): void {
    let first: PlayingCard | null = null;
    cards.forEach((card, i) => {
      first ??= card;
      const next = cards[i + 1];
      const below = next ? next.y - card.y : this.ch;
      if (below > -1 && below < this.ch && Math.abs(next.x - card.x) < 1) return;
      drawShadow(c, first.x, first.y, this.cw, this.ch + card.y - first.y, first.lift * broad(first));
      first = null;
    });
    for (const card of cards) this.card(c, card);
  }

  card(c: CanvasRenderingContext2D, card: PlayingCard): void {
    const { cw, ch, hint, shake } = this;
    const aside = shake?.cards.includes(card) ? Math.sin(60 * shake.t) * 5 * (shake.t / SHAKE) : 0;
    const [x, y] = [card.x + aside, card.y - 3 * card.lift];
    const { s: suit, r, turned } = card;
    const side = { s: suit, r, up: turned > 0.5 };
    if (turned > 0 && turned < 1) {
      c.save();
      c.translate(x + cw / 2, 0);
      c.scale(broad(card), 1);
      drawCard(c, -cw / 2, y, cw, ch, side);
      c.restore();
      return;
    }
    drawCard(c, x, y, cw, ch, side);
    if (!hint?.cards.includes(card)) return;
    c.globalAlpha = Math.min(1, 4 * hint.t);
    drawCard(c, x, y, cw, ch, side, { hl: true });
    c.globalAlpha = 1;
  }

  /** Lights the cards up. */
  flash(cards: readonly PlayingCard[], t = 1.4): void {
    this.hint = { cards, t };
  }
  /** The cards shake their heads. */
  nope(cards: readonly PlayingCard[]): void {
    this.shake = { cards, t: SHAKE };
  }

  // ── under the finger ───────────────────────────────────────────────────────────────────────────────────────────────

  /** The pile and the card under a point, -1 for an empty pile. Cards answer where they are going to lie. */
  hit(x: number, y: number): { pile: CardPile; idx: number } | null {
    const { cw, ch } = this;
    const covers = (left: number, upper: number) => x >= left && x <= left + cw && y >= upper && y <= upper + ch;
    for (const pile of this.piles) {
      const { cards, fan } = pile;
      const top = cards.length - 1;
      const idx = cards.findLastIndex((card, i) => (fan === 'down' || i === top) && covers(card.tx, card.ty));
      if (idx >= 0 || (top < 0 && covers(pile.x, pile.y))) return { pile, idx };
    }
    return null;
  }

  /** The pile that takes what is let go with its middle here. */
  dropAt(x: number, y: number, except: CardPile): CardPile | null {
    const { cw, ch } = this;
    let best: CardPile | null = null;
    let nearest = Number.POSITIVE_INFINITY;
    for (const pile of this.piles) {
      if (pile === except || pile.noDrop) continue;
      const top = pile.cards.at(-1)?.ty ?? pile.y;
      const aside = Math.abs(x - pile.x - cw / 2);
      const [from, to] =
        pile.fan === 'down' ? [pile.y - 0.4 * ch, top + 1.6 * ch] : [pile.y - ch / 2, pile.y + 1.5 * ch];
      const far = aside + 0.3 * Math.abs(y - top - ch / 2);
      if (aside > 0.9 * cw || y < from || y > to || far >= nearest) continue;
      best = pile;
      nearest = far;
    }
    return best;
  }

  startDrag(pile: CardPile, idx: number, x: number, y: number): void {
    const cards = pile.cards.slice(idx);
    const [first] = cards;
    const offs = cards.map((card) => card.y - first.y);
    this.drag = { pile, idx, cards, x0: x, y0: y, dx: x - first.x, dy: y - first.y, offs, moved: false };
  }

  moveDrag(x: number, y: number): void {
    const { drag } = this;
    if (!drag) return;
    drag.moved ||= Math.hypot(x - drag.x0, y - drag.y0) > TAP;
    if (!drag.moved) return;
    drag.cards.forEach((card, i) => {
      card.x = x - drag.dx;
      card.y = y - drag.dy + drag.offs[i];
    });
  }

  cancelDrag(): void {
    this.drag = null;
    this.layout();
  }

  /** What was let go; the caller moves it or lays the table out again. Null when its pile has changed meanwhile. */
  endDrag(): CardDrag | null {
    const { drag } = this;
    this.drag = null;
    if (!drag) return null;
    const left = drag.pile.cards.slice(drag.idx);
    if (left.length === drag.cards.length && left.every((card, i) => card === drag.cards[i])) return drag;
    this.layout();
    return null;
  }

  // ── moves ──────────────────────────────────────────────────────────────────────────────────────────────────────────

  move(from: CardPile, idx: number, to: CardPile): PlayingCard[] {
    const cards = from.cards.splice(idx);
    to.cards.push(...cards);
    this.layout();
    return cards;
  }

  /** Before each action of the player: one step back leads here. */
  save(extra: Extra): void {
    const piles = this.piles.map(({ cards }) => cards.map((card) => [card, card.up] as const));
    this.hist.push({ piles, extra: structuredClone(extra) });
    if (this.hist.length > KEPT) this.hist.shift();
  }

  /** Answers what the game kept beside that step. */
  undo(): Extra | undefined {
    const saved = this.hist.pop();
    if (!saved) return undefined;
    this.drag = null;
    this.piles.forEach((pile, i) => {
      pile.cards = saved.piles[i].map(([card, up]) => Object.assign(card, { up }));
    });
    this.layout();
    return saved.extra;
  }
}

/** How broad a card looks while it turns over: 0 to 1. */
const broad = ({ turned }: PlayingCard): number => Math.abs(1 - 2 * turned);

/** Of cards on one spot the upper two: the top one may turn over or shake its head. More would only add up their shadows. */
const seen = (cards: readonly PlayingCard[]): readonly PlayingCard[] =>
  cards.filter(({ x, y }, i) => {
    const over = cards[i + 2];
    return !over || Math.abs(over.x - x) + Math.abs(over.y - y) > 0.5;
  });

function glide(card: PlayingCard, way: number, seconds: number): void {
  const [dx, dy] = [card.tx - card.x, card.ty - card.y];
  const near = Math.abs(dx) < 0.3 && Math.abs(dy) < 0.3;
  card.x = near ? card.tx : card.x + dx * way;
  card.y = near ? card.ty : card.y + dy * way;
  raise(card, Math.abs(dx) + Math.abs(dy) > 24 ? 1 : 0, way);
  const side = card.up ? 1 : 0;
  card.turned += Math.sign(side - card.turned) * Math.min(Math.abs(side - card.turned), seconds / TURN);
}

function raise(card: PlayingCard, to: number, way: number): void {
  card.lift += (to - card.lift) * Math.min(1, 2 * way);
}

function runOut(marked: Marked | null, dt: number): Marked | null {
  if (!marked) return null;
  marked.t -= dt;
  return marked.t > 0 ? marked : null;
}
