/*
 * Runs a game of Spider: it holds the current round and turns input into moves, deals, undos and
 * hints. A move or deal first records the state for undo, then shifts cards, charges a point and
 * ends in `after`, which collects full suits and checks for the win. The rules only judge and rank
 * moves, and the picture only places and draws; the changes to score and progress are made here.
 */
import { fmtClock, patch, shuffle } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { type CardPile, Table } from '../../kits/cards/index.ts';
import {
  beginAction,
  cheer,
  dealCards,
  playCards,
  type Solitaire,
  showHint,
  solitaireInput,
  turnUpTop,
  undoAction,
} from '../../kits/cards/solitaire/index.ts';
import type { Piles } from '../../kits/cards/solitaire/rules.ts';
import about from './about.ts';
import { draw, isOnStock, layout } from './picture.ts';
import type { Round } from './round.ts';
import {
  bestMove,
  bestTarget,
  COLUMNS,
  canDeal,
  canDrop,
  canPick,
  deckOf,
  run,
  runLen,
  SET_SIZE,
  SETS,
} from './rules.ts';

const START_SCORE = 500;
const SUIT_BONUS = 100;
/**
 * Five rows of ten and four more: the first four columns get six cards and the others five. That
 * leaves 50 of the 104 cards, enough for five full deals.
 */
const FIRST_DEAL = 54;

/**
 * Replaced by each `init`, so functions must read it when called and not keep an old one.
 */
let round: Round;

const solitaire: Solitaire = {
  canPick,
  canDrop,
  target: (from, idx) => bestTarget(round.columns, from, idx),
  doMove,
  undo,
  hint,
  stock: { isAt: (x, y) => isOnStock(round, x, y), deal, once: true },
};

export default defineGame(about, {
  init() {
    round = newRound();
    layout(round);
    dealFromStock(FIRST_DEAL, 0.012);
    hud();
  },
  update: hud,
  ...solitaireInput(solitaire, () => ({ table: round.table, round })),
  layout: () => layout(round),
  draw: (c) => draw(c, round),

  ...solitaire,
  bestTarget: solitaire.target,
  tabs: () => round.columns,
  hud,
  state,
  run,
  runLen,
  after,
  collect,
  deal,
  // A getter, because no round exists yet when this object is built.
  get _T() {
    return round.table;
  },
  get _s() {
    return round;
  },
});

function newRound(): Round {
  const table: Round['table'] = new Table();
  const aside = { hidden: true, noDrop: true };
  return {
    table,
    columns: Array.from({ length: COLUMNS }, (_, i) => table.add(`t${i}`, 'tab', { fan: 'down' })),
    completed: Array.from({ length: SETS }, (_, k) => table.add(`d${k}`, 'done', { ...aside, showWaiting: true })),
    stock: table.add('stock', 'stock', { ...aside, cards: shuffle(deckOf(E.level)) }),
    score: START_SCORE,
    moves: 0,
    done: 0,
    won: false,
    dealNext: false,
    barY: 0,
    btns: [],
  };
}

/**
 * What the history stores beside the cards. The score is left out, since `undo` works it out from
 * `done`.
 */
function state(): Pick<Round, 'done'> {
  return { done: round.done };
}

function hud(): void {
  E.hud({ center: String(round.score), right: `완성 ${round.done}/${SETS}` });
}

// ── moves ────────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Every move, deal and undo costs a point. `onlyFills`: the move only fills an empty column. */
function chargeMove(onlyFills = false): void {
  const { moves, score, dealNext } = round;
  // The flag survives only moves that fill an empty column. Any other move, a deal or an undo
  // clears it, and hints look for moves again.
  patch(round, { moves: moves + 1, score: score - 1, dealNext: dealNext && onlyFills });
}

function doMove(from: CardPile, idx: number, to: CardPile): void {
  // Read before the cards move. A face-up card beneath means that the move neither uncovers a card
  // nor empties its column.
  const onlyFills = !to.cards.length && idx > 0 && from.cards[idx - 1].up;
  beginAction(round.table, state());
  playCards(round.table, from, idx, to);
  chargeMove(onlyFills);
  after([from, to]);
}

/** Deals row by row from the left; the last card of each column lies face up. */
function dealFromStock(count: number, secondsApart: number): void {
  const { table, columns, stock } = round;
  // The top of the stock is the end of the array, so the reversal deals the top card first.
  const cards = stock.cards.splice(-count).reverse();
  // The last ten cards fall on ten different columns, wherever the row begins: of 54, the cards 44
  // to 53 go to columns 4 to 9 and then 0 to 3.
  for (const card of cards.slice(-COLUMNS)) card.up = true;
  const destinations = cards.map((_, i) => columns[i % COLUMNS]);
  dealCards(table, cards, destinations, stock, secondsApart);
}

function deal(): void {
  const { table, columns, stock } = round;
  if (!stock.cards.length) return;
  if (!canDeal(columns)) {
    E.banner('빈 줄이 있으면 카드를 나눌 수 없어요', 'info', 1600);
    E.sfx.wrong();
    return;
  }
  beginAction(table, state());
  dealFromStock(COLUMNS, 0.05);
  // Charged before `after`, which may end the game and report the score and the moves.
  chargeMove();
  E.sfx.drop();
  E.haptic('medium');
  after(columns);
}

/** After a move or a deal: collects completed suits, turns up the cards that this uncovers, and checks for the win. */
function after(changed: Piles): void {
  for (const column of changed) {
    // Collecting comes first, because it may leave a face-down card on top for the next line to
    // turn.
    collect(column);
    turnUpTop(round.table, column);
  }
  round.table.layout();
  hud();
  // Checked once after all columns, so a deal that completes the last two suits ends the game
  // once.
  if (round.done === SETS) win();
}

/** Takes a run from king to ace off the top of a column. */
function collect(column: CardPile): void {
  // Thirteen cards of one suit, each one rank lower than the last, can only run from king to ace.
  if (runLen(column) < SET_SIZE) return;
  // Reversed, the ace lies at the bottom of the pile and the king on top.
  const cards = column.cards.splice(-SET_SIZE).reverse();
  for (const [i, card] of cards.entries()) card.delay = 0.03 * i;
  // `done` is still the old count here, which is the index of the first empty pile.
  round.completed[round.done].cards = cards;
  patch(round, { done: round.done + 1, score: round.score + SUIT_BONUS });
  E.sfx.clear();
  E.haptic('success');
  E.popup(`+${SUIT_BONUS}`, column.x + round.table.cw / 2, round.barY - 20, '#FFD34D', 20);
}

function undo(): void {
  const before = undoAction(round.table);
  if (!before) return;
  // Takes back the bonus but not the point of the move: 500 becomes 599 with a completed suit,
  // then 499 here and 498 after the charge.
  patch(round, { done: before.done, score: round.score - SUIT_BONUS * (round.done - before.done) });
  chargeMove();
  hud();
}

function hint(): void {
  const { table, columns, stock } = round;
  const mayDeal = stock.cards.length > 0 && canDeal(columns);
  // Once a hint has asked to fill the columns, no move is sought, as the best one could be to take
  // the filling card back.
  const best = round.dealNext ? undefined : bestMove(columns, mayDeal);
  if (best) {
    showHint(table, best);
  } else if (mayDeal) {
    table.flash(stock.cards.slice(-1));
    E.banner('옮길 곳이 없어요. 카드를 나눠 보세요', 'info', 1500);
  } else if (stock.cards.length) {
    round.dealNext = true;
    E.banner('빈 줄을 채우고 카드를 나눠 보세요', 'info', 2000);
  } else if (columns.some(({ cards }) => !cards.length)) {
    E.banner('빈 줄에 카드를 옮겨 길을 만들어 보세요', 'info', 2000);
  } else {
    E.banner('더 이상 옮길 곳이 없어요. 되돌리기로 다른 길을 찾아 보세요', 'info', 2000);
  }
}

function win(): void {
  // Set before `layout`, which fans out the completed suits only in a won round.
  round.won = true;
  layout(round);
  cheer();
  E.banner('모두 치웠어요!', 'crown', 1500);
  E.end(null, {
    score: Math.max(0, round.score),
    delay: 1.4,
    title: '클리어!',
    stats: [
      ['점수', String(round.score)],
      ['이동', `${round.moves}번`],
      ['시간', fmtClock(E.t)],
    ],
  });
}
