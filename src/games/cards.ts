// All that a card game needs of its kit. Rules, which know no screen, take the cards from `cards-deck.ts`.

export * from './buttons.ts';
export { drawBack, drawCard, drawSlot } from './cards-art.ts';
export * from './cards-deck.ts';
export { drawSuit, suitPath } from './cards-suits.ts';
export * from './cards-table.ts';
