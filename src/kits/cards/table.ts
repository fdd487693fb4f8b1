// The piles of a card game: layout, gliding, hit tests, dragging and the undo history. The table knows no rules.

import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { measures } from '../../engine/runtime.ts';
import { drawCard, drawShadow, drawSlot } from './art.ts';
import type { PlayingCard, Suit } from './deck.ts';

export interface CardPile {
  readonly id: string;
  /** The game's word for the pile's role, such as "stock" or "tab". The table never reads it. */
  readonly kind: string;
  x: number;
  y: number;
  /** "down" fans the cards downwards; "waste3" fans the latest draw, at most three cards, to the right. */
  fan: 'stack' | 'down' | 'waste3';
  /** The height that a "down" pile should not exceed; 0 for no limit. */
  maxH: number;
  /** From the bottom to the top. */
  cards: PlayingCard[];
  /** The outline of the empty slot is not drawn. */
  hidden?: boolean;
  noDrop?: boolean;
  /** For "waste3": the index of the first card of the latest draw. */
  fanFrom?: number;
  /** Cards that wait to fly here are drawn where they lie. Otherwise they appear only once they move. */
  showWaiting?: boolean;
}

interface CardDrag {
  readonly pile: CardPile;
  readonly idx: number;
  readonly cards: readonly PlayingCard[];
  /** The press point. */
  readonly x0: number;
  readonly y0: number;
  /** The press point's offset from the first card's corner. */
  readonly dx: number;
  readonly dy: number;
  /** Each card's y offset from the first card. */
  readonly offs: readonly number[];
  /** False while the pointer stays within `TAP_SLOP` of the press point: a release is then a tap. */
  moved: boolean;
}
interface TableSnapshot<Extra> {
  readonly piles: readonly (readonly (readonly [PlayingCard, up: boolean])[])[];
  readonly extra: Extra;
}
interface TimedEffect {
  readonly cards: readonly PlayingCard[];
  /** Seconds left. */
  t: number;
}
/** The decoration of an empty slot. */
export interface SlotMark {
  readonly label?: string;
  readonly suit?: Suit;
}

const TAP_SLOP = 8;
const SHAKE_SEC = 0.3;
const FLIP_SEC = 0.22;
/** A card shows only its index when the next card begins within this share of its height. */
const COVERED_WITHIN = 0.6;
const MAX_HISTORY = 300;

/** One round's table. `Extra` is the game's own data that is saved with each undo step, such as its move counter. */
export class Table<Extra = unknown> {
  /** Drawn and searched in this order. */
  readonly piles: CardPile[] = [];
  cw = 40;
  ch = 56;
  /** How much of a covered face-up card shows in a "down" pile that has room, in card heights. */
  strip = 0.3;
  drag: CardDrag | null = null;
  readonly hist: TableSnapshot<Extra>[] = [];
  hint: TimedEffect | null = null;
  shake: TimedEffect | null = null;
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

  // ── layout ─────────────────────────────────────────────────────────────────────────────────────────────────────────

  layout(): void {
    for (const pile of this.piles) {
      this.#spread(pile);
      for (const card of pile.cards) {
        if (!card.placed) patch(card, { x: card.tx, y: card.ty, placed: true });
      }
    }
  }

  #spread({ cards, fan, fanFrom = 0, maxH, x, y }: CardPile): void {
    const top = cards.length - 1;
    const from = Math.max(top - 2, Math.min(fanFrom, top));
    const [faceGap, backGap] = fan === 'down' ? this.#gaps(cards, maxH) : [0, 0];
    let at = y;
    cards.forEach((card, i) => {
      card.tx = fan === 'waste3' ? x + Math.max(0, i - from) * 0.32 * this.cw : x;
      card.ty = at;
      at += card.up ? faceGap : backGap;
    });
  }

  /** The visible height of a covered card, face up and face down. Both shrink to keep the pile within `maxH`. */
  #gaps(cards: readonly PlayingCard[], maxH: number): [face: number, back: number] {
    const { ch } = this;
    const downs = cards.filter((card) => !card.up).length;
    const covered = Math.max(0, cards.length - downs - 1);
    const face = Math.max(12, this.strip * ch);
    const back = Math.max(4, 0.13 * ch);
    if (!maxH || cards.length < 2 || downs * back + covered * face + ch <= maxH) return [face, back];
    const tight = (maxH - ch - downs * back) / Math.max(1, covered);
    if (tight > 8) return [tight, back];
    return [8, Math.max(2, (maxH - ch - covered * 8) / Math.max(1, downs))];
  }

  // ── motion ─────────────────────────────────────────────────────────────────────────────────────────────────────────

  /** Advances the animations. `draw` calls it, so games need not. */
  update(dt: number): void {
    const seconds = measures.reducedMotion ? 9 : dt; // with reduced motion, every card arrives at once
    const share = 1 - 0.0005 ** seconds;
    for (const { cards } of this.piles) {
      for (const card of cards) {
        if (this.#isHeld(card)) raise(card, 1, share);
        else if (card.delay > 0) card.delay -= seconds;
        else glide(card, share, seconds);
      }
    }
    this.hint = countDown(this.hint, dt);
    this.shake = countDown(this.shake, dt);
  }

  moving({ delay, x, y, tx, ty }: PlayingCard): boolean {
    return delay > 0 || Math.abs(x - tx) > 1 || Math.abs(y - ty) > 1;
  }
  #isHeld(card: PlayingCard): boolean {
    return this.drag?.cards.includes(card) ?? false;
  }

  // ── the picture ────────────────────────────────────────────────────────────────────────────────────────────────────

  /** Animates by `E.clock`, so the last card still lands after the round has ended. */
  draw(c: CanvasRenderingContext2D, slot: (pile: CardPile) => SlotMark | false = () => ({})): void {
    this.update(E.clock - this.#clock);
    this.#clock = E.clock;
    const flying: PlayingCard[] = [];
    for (const pile of this.piles) {
      const mark = !pile.hidden && slot(pile);
      if (mark) drawSlot(c, pile.x, pile.y, this.cw, this.ch, mark.label, mark.suit);
      const cards = pile.cards.filter((card) => !this.#isHeld(card));
      const moving = cards.findIndex((card) => this.moving(card));
      const lying = moving < 0 ? cards.length : moving; // cards above a moving one are drawn after it
      this.#drawCards(c, visible(cards.slice(0, lying)));
      if (pile.showWaiting) flying.push(...cards.filter((card) => card.delay > 0).reverse());
      flying.push(...visible(cards.slice(lying).filter((card) => card.delay <= 0)));
    }
    this.#drawLifted(c, flying);
    if (this.drag) this.#drawLifted(c, this.drag.cards);
  }

  /** Cards that move together as a run get one shadow, because overlapping shadows would add up. */
  #drawLifted(c: CanvasRenderingContext2D, cards: readonly PlayingCard[]): void {
    let first: PlayingCard | null = null;
    cards.forEach((card, i) => {
      first ??= card;
      const next = cards[i + 1];
      const below = next ? next.y - card.y : this.ch;
      if (below > -1 && below < this.ch && Math.abs(next.x - card.x) < 1) return;
      drawShadow(c, first.x, first.y, this.cw, this.ch + card.y - first.y, first.lift * flipWidth(first));
      first = null;
    });
    this.#drawCards(c, cards);
  }

  #drawCards(c: CanvasRenderingContext2D, cards: readonly PlayingCard[]): void {
    cards.forEach((card, i) => {
      const next = cards.at(i + 1);
      const below = next && Math.abs(next.x - card.x) < 1 ? next.y - card.y : 0;
      this.card(c, card, below > 1 && below < COVERED_WITHIN * this.ch);
    });
  }

  card(c: CanvasRenderingContext2D, card: PlayingCard, covered = false): void {
    const { cw, ch, hint, shake } = this;
    const aside = shake?.cards.includes(card) ? Math.sin(60 * shake.t) * 5 * (shake.t / SHAKE_SEC) : 0;
    const [x, y] = [card.x + aside, card.y - 3 * card.lift];
    const { s: suit, r, turned } = card;
    const side = { s: suit, r, up: turned > 0.5 };
    if (turned > 0 && turned < 1) {
      c.save();
      c.translate(x + cw / 2, 0);
      c.scale(flipWidth(card), 1);
      drawCard(c, -cw / 2, y, cw, ch, side);
      c.restore();
      return;
    }
    const face = covered ? 'index' : 'full';
    drawCard(c, x, y, cw, ch, side, { face });
    if (!hint?.cards.includes(card)) return;
    c.globalAlpha = Math.min(1, 4 * hint.t);
    drawCard(c, x, y, cw, ch, side, { face, hl: true });
    c.globalAlpha = 1;
  }

  /** Highlights the cards for `t` seconds. */
  flash(cards: readonly PlayingCard[], t = 1.4): void {
    this.hint = { cards, t };
  }
  /** Shakes the cards, to refuse a move. */
  nope(cards: readonly PlayingCard[]): void {
    this.shake = { cards, t: SHAKE_SEC };
  }

  // ── pointer input ──────────────────────────────────────────────────────────────────────────────────────────────────

  /** The pile and the card index under a point; -1 for an empty pile. A gliding card is hit at its target. */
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

  /** The pile nearest to a dropped card whose centre is at (x, y), if any is in reach. */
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
      const distance = aside + 0.3 * Math.abs(y - top - ch / 2);
      if (aside > 0.9 * cw || y < from || y > to || distance >= nearest) continue;
      best = pile;
      nearest = distance;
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
    drag.moved ||= Math.hypot(x - drag.x0, y - drag.y0) > TAP_SLOP;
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

  /** Returns the drag; the caller moves its cards or calls `layout`. Returns null if the source pile has changed. */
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

  /** Saves an undo step. Call it before each action of the player. */
  save(extra: Extra): void {
    const piles = this.piles.map(({ cards }) => cards.map((card) => [card, card.up] as const));
    this.hist.push({ piles, extra: structuredClone(extra) });
    if (this.hist.length > MAX_HISTORY) this.hist.shift();
  }

  /** Restores the last saved step and returns its `extra`; undefined when the history is empty. */
  undo(): Extra | undefined {
    const saved = this.hist.pop();
    if (!saved) return undefined;
    this.drag = null;
    this.piles.forEach((pile, i) => {
      pile.cards = saved.piles[i].map(([card]) => card);
      for (const [card, up] of saved.piles[i]) patch(card, { up, delay: 0 });
    });
    this.layout();
    return saved.extra;
  }
}

/** The apparent width of a card while it flips, from 0 to 1. */
const flipWidth = ({ turned }: PlayingCard): number => Math.abs(1 - 2 * turned);

/** Keeps the top two of the cards on one spot: the second shows when the first flips or shakes. */
const visible = (cards: readonly PlayingCard[]): readonly PlayingCard[] =>
  cards.filter(({ x, y }, i) => {
    const over = cards[i + 2];
    return !over || Math.abs(over.x - x) + Math.abs(over.y - y) > 0.5;
  });

function glide(card: PlayingCard, share: number, seconds: number): void {
  const [dx, dy] = [card.tx - card.x, card.ty - card.y];
  const near = Math.abs(dx) < 0.3 && Math.abs(dy) < 0.3;
  card.x = near ? card.tx : card.x + dx * share;
  card.y = near ? card.ty : card.y + dy * share;
  raise(card, Math.abs(dx) + Math.abs(dy) > 24 ? 1 : 0, share);
  const side = card.up ? 1 : 0;
  card.turned += Math.sign(side - card.turned) * Math.min(Math.abs(side - card.turned), seconds / FLIP_SEC);
}

function raise(card: PlayingCard, to: number, share: number): void {
  card.lift += (to - card.lift) * Math.min(1, 2 * share);
}

function countDown(effect: TimedEffect | null, dt: number): TimedEffect | null {
  if (!effect) return null;
  effect.t -= dt;
  return effect.t > 0 ? effect : null;
}
