// Playing a solitaire: from a press or a key to one of the game's moves, and the steps that those moves share.

import { fmtClock, patch } from '../../../base/util.ts';
import { E, type StatRow } from '../../../engine/e.ts';
import type { GameHooks } from '../../../engine/game.ts';
import { hideBanner } from '../../../engine/hud.ts';
import { pressButton } from '../../buttons.ts';
import { isSecondTap } from '../../second-tap.ts';
import type { PlayingCard } from '../deck.ts';
import type { CardPile, Table } from '../table.ts';
import { fanOut, type SolitaireButton } from './layout.ts';
import { type Cards, ofKind, type Suggestion } from './rules.ts';

/** One game's rules and actions. */
export interface Solitaire {
  canPick(pile: CardPile, idx: number): boolean;
  canDrop(cards: Cards, to: CardPile): boolean;
  /** Where a tap sends the cards from `idx` to the top. */
  target(pile: CardPile, idx: number): CardPile | undefined;
  doMove(from: CardPile, idx: number, to: CardPile): void;
  /** Explains why `to` refused a drop or, without `to`, why a tap found no target. */
  explain?(cards: Cards, to?: CardPile): void;
  undo(): void;
  hint(): void;
  readonly stock?: Stock;
}
/** A tap on it, or Space, deals. */
interface Stock {
  isAt(x: number, y: number): boolean;
  deal(): void;
  /** A double tap deals once. Without this, a quick player can go through the stock. */
  readonly once?: true;
}

/** The part of a game's round that the input needs. */
interface SolitaireRound {
  readonly btns: readonly SolitaireButton[];
  /** The game is finishing by itself: presses are ignored, keys still work. */
  readonly auto?: boolean;
}

// ── input ────────────────────────────────────────────────────────────────────────────────────────────────────────────

type InputHooks = Required<Pick<GameHooks, 'down' | 'move' | 'up' | 'cancel' | 'key'>>;

/** The engine's input hooks for a solitaire. `current` returns the table and the round, which every `init` replaces. */
export const solitaireInput = (
  game: Solitaire,
  current: () => { table: Table; round: SolitaireRound },
): InputHooks => ({
  down(x, y) {
    const { table, round } = current();
    if (round.auto) return;
    const button = pressButton(round.btns, x, y);
    if (button) game[button.id]();
    else if (game.stock?.isAt(x, y)) tapStock(game.stock);
    else pickUp(game, table, x, y);
  },
  move: (x, y) => current().table.moveDrag(x, y),
  up: () => release(game, current().table),
  cancel: () => current().table.cancelDrag(),
  key(name) {
    if (name === 'z' || name === 'Backspace') game.undo();
    else if (name === 'h') game.hint();
    else if (name === ' ') game.stock?.deal();
  },
});

function tapStock(stock: Stock): void {
  if (!stock.once || !isSecondTap(stock)) stock.deal();
}

/** Starts dragging the card under the finger and the cards on top of it. */
function pickUp(game: Solitaire, table: Table, x: number, y: number): void {
  const hit = table.hit(x, y);
  const card = hit?.pile.cards[hit.idx];
  if (!hit || !card) return;
  if (game.canPick(hit.pile, hit.idx)) table.startDrag(hit.pile, hit.idx, x, y);
  else if (card.up && !hit.pile.noDrop) table.nope(hit.pile.cards.slice(hit.idx));
}

/** After a tap on a pile, another one counts only this many seconds later. Quick players send off card after card. */
const SECOND_TAP = 0.3;

/** A tap sends the cards to their target. A drag drops them on the nearest pile, or they glide back. */
function release(game: Solitaire, table: Table): void {
  const drag = table.endDrag();
  if (!drag) return;
  const { pile, idx, cards, moved } = drag;
  if (!moved && isSecondTap(pile, SECOND_TAP)) return;
  const [{ x, y }] = cards;
  const to = moved ? table.dropAt(x + table.cw / 2, y + table.ch / 2, pile) : game.target(pile, idx);
  if (to && game.canDrop(cards, to)) {
    game.doMove(pile, idx, to);
  } else if (moved) {
    table.layout();
    E.sfx.move();
    if (to) game.explain?.(cards, to);
  } else {
    table.nope(cards);
    E.sfx.wrong();
    game.explain?.(cards);
  }
}

// ── steps of a move ──────────────────────────────────────────────────────────────────────────────────────────────────
// Moving, undoing and hinting hide the banner: a "no move" message must not stay once a move is made or shown.

/** Lets `cards[i]` fly from `origin` onto `piles[i]`, one after the other. The caller has taken the cards off their pile. */
export function dealCards(
  table: Table,
  cards: Cards,
  piles: readonly CardPile[],
  origin: Pick<PlayingCard, 'x' | 'y'>,
  secondsApart: number,
): void {
  for (const [i, card] of cards.entries()) {
    patch(card, { x: origin.x, y: origin.y, placed: true, delay: i * secondsApart });
    piles[i].cards.push(card);
  }
  table.layout();
}

/** Starts one undoable action of the player. `counters` is what an undo will return. */
export function beginAction<Counters>(table: Table<Counters>, counters: Counters): void {
  table.save(counters);
  hideBanner();
  E.acted();
}

/** Moves cards with the sounds of a player's move. */
export function playCards(table: Table, from: CardPile, idx: number, to: CardPile): void {
  table.move(from, idx, to);
  E.sfx.flip();
  E.haptic('light');
  if (to.kind === 'found') E.sfx.score();
}

/** Turns a column's top card face up if a move has uncovered it. */
export function turnUpTop(table: Table, pile: CardPile): void {
  const top = pile.cards.at(-1);
  if (pile.kind !== 'tab' || !top || top.up) return;
  top.up = true;
  table.layout();
  E.sfx.tap();
}

/** Takes back the last action. Returns the counters saved with it, or undefined when the history is empty. */
export function undoAction<Counters>(table: Table<Counters>): Counters | undefined {
  const counters = table.undo();
  if (counters === undefined) {
    E.sfx.wrong();
  } else {
    hideBanner();
    E.sfx.move();
  }
  return counters;
}

/** Highlights the cards of a move and the card that they would go on. */
export function showHint(table: Table, { cards, to }: Suggestion): void {
  table.flash([...cards, ...to.cards.slice(-1)]);
  hideBanner();
  E.sfx.ui();
}

// ── the win ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const CONFETTI = ['#FFD34D', '#FF6FB5', '#43D9FF', '#3DDC97'];

export function cheer(): void {
  E.sfx.win();
  E.haptic('success');
  for (let i = 0; i < 8; i++) E.burst(E.W / 2, E.H / 2, CONFETTI[i % CONFETTI.length], 20, 420);
}

/** Moves a top card by itself, silently if `playOut` does it. */
export function autoMove(table: Table, [from, to]: readonly [from: CardPile, to: CardPile]): void {
  table.move(from, from.cards.length - 1, to);
  if (E.state === 'play') E.sfx.tap();
}

/** Seconds between two calls of `update` in `playOut`. */
const FRAME = 1 / 60;

/** For the hook `settle`: runs the automatic moves to the win that they lead to, and counts the time that they take. */
export function playOut(round: { readonly won: boolean }, update: (dt: number) => void): void {
  while (!round.won) {
    E.t += FRAME;
    update(FRAME);
  }
}

/** Ends a timed game whose foundations are full. `ownRow` is the third row of the result. */
export function winOnTime(table: Table, moves: number, ownRow: StatRow): void {
  const foundations = ofKind(table.piles, 'found');
  fanOut(table, foundations, foundations[0].y);
  cheer();
  E.end(null, {
    score: Math.round(E.t * 1000),
    delay: 1.3,
    title: '클리어!',
    stats: [['시간', fmtClock(E.t)], ['이동', `${moves}번`], ownRow],
  });
}
