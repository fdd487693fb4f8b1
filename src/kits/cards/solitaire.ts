import { E } from '../../engine/e.ts';
import { type CanvasButton, pressButton } from '../buttons.ts';
import type { PlayingCard } from './deck.ts';
import type { CardPile, Table } from './table.ts';

// What the solitaires have in common: the cloth, two buttons, the way from a finger to a move, and the joy at the end.

/** A solitaire's own idea of its moves. */
export interface Solitaire {
  canPick(pile: CardPile, idx: number): boolean;
  canDrop(cards: readonly PlayingCard[], to: CardPile): boolean;
  /** Where a tapped card belongs. */
  target(pile: CardPile, idx: number): CardPile | undefined;
  doMove(from: CardPile, idx: number, to: CardPile): void;
  /** Says why the cards stay: this pile does not take them or, after a tap, none does. */
  refuse(cards: readonly PlayingCard[], to?: CardPile): void;
  undo(): void;
  hint(): void;
}

// ── presses ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Takes up the card under the finger and what lies on it. */
export function pickUp(game: Solitaire, table: Table, x: number, y: number): void {
  const hit = table.hit(x, y);
  const card = hit?.pile.cards[hit.idx];
  if (!hit || !card) return;
  if (game.canPick(hit.pile, hit.idx)) table.startDrag(hit.pile, hit.idx, x, y);
  else if (card.up) table.nope(hit.pile.cards.slice(hit.idx));
}

/** A tap sends cards where they belong; a drag leaves them where they are let go, or they return. */
export function letGo(game: Solitaire, table: Table): void {
  const drag = table.endDrag();
  if (!drag) return;
  const { pile, idx, cards, moved } = drag;
  const [{ x, y }] = cards;
  const to = moved ? table.dropAt(x + table.cw / 2, y + table.ch / 2, pile) : game.target(pile, idx);
  if (to && game.canDrop(cards, to)) {
    game.doMove(pile, idx, to);
  } else if (moved) {
    table.layout();
    E.sfx.move();
    if (to) game.refuse(cards, to);
  } else {
    table.nope(cards);
    E.sfx.wrong();
    game.refuse(cards);
  }
}

// ── buttons ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const BUTTON = { w: 100, h: 48 };

/** "Undo" and "hint" side by side in the middle. */
export function undoAndHint(y: number): CanvasButton[] {
  return [
    { id: 'undo', label: '되돌리기', x: E.W / 2 - BUTTON.w - 4, y, ...BUTTON },
    { id: 'hint', label: '힌트', x: E.W / 2 + 4, y, ...BUTTON },
  ];
}

/** Answers whether a button was under the finger. */
export function runButton(game: Solitaire, buttons: readonly CanvasButton[], x: number, y: number): boolean {
  const button = pressButton(buttons, x, y);
  if (!button) return false;
  if (button.id === 'undo') game.undo();
  else game.hint();
  return true;
}

export function pressKey(game: Solitaire, name: string): void {
  if (name === 'z' || name === 'Backspace') game.undo();
  else if (name === 'h') game.hint();
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

let cloth: CanvasImageSource;

/** The cloth is as large as the screen: call it in `layout`. */
export function layCloth(): void {
  cloth = E.sprite(E.W, E.H, (c) => {
    const light = c.createRadialGradient(E.W / 2, 0.35 * E.H, 0, E.W / 2, 0.35 * E.H, 0.8 * E.H);
    light.addColorStop(0, '#15603F');
    light.addColorStop(1, '#0A2E20');
    c.fillStyle = light;
    c.fillRect(0, 0, E.W, E.H);
  });
}
export const drawCloth = (c: CanvasRenderingContext2D): void => c.drawImage(cloth, 0, 0, E.W, E.H);

const CONFETTI = ['#FFD34D', '#FF6FB5', '#43D9FF', '#3DDC97'];

export function cheer(): void {
  E.sfx.win();
  E.haptic('success');
  for (let i = 0; i < 8; i++) E.burst(E.W / 2, E.H / 2, CONFETTI[i % 4], 20, 420);
}
