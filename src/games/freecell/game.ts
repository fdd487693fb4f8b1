import { fmtClock, patch, pick, randi } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { drawButtons } from '../../kits/buttons.ts';
import { type CardPile, type SlotMark, Table } from '../../kits/cards/index.ts';
import {
  autoMove,
  beginAction,
  dealCards,
  drawCloth,
  layoutWithTopRow,
  playCards,
  playOut,
  type Solitaire,
  type SolitaireButton,
  showHint,
  solitaireInput,
  undoAction,
  winOnTime,
} from '../../kits/cards/solitaire/index.ts';
import { type Cards, foundationsFull, ofKind } from '../../kits/cards/solitaire/rules.ts';
import about from './about.ts';
import { HARD_DEALS } from './deals.ts';
import {
  bestMove,
  COLUMNS,
  canDrop,
  canPick,
  dealByNumber,
  FREE_CELLS,
  LAST_DEAL,
  maxMove,
  run,
  safeAuto,
  target,
} from './rules.ts';

interface Round {
  /** The deal's number. */
  readonly num: number;
  moves: number;
  won: boolean;
  /** Seconds until the next look for a card that can go to a foundation by itself. */
  autoT: number;
  btns: readonly SolitaireButton[];
}
/** What the history keeps beside the cards. */
type Counters = Pick<Round, 'moves'>;

const UNSOLVABLE_DEAL = 11_982;
/** Seconds. After an undo the wait is long, or the cards that were taken back would go straight up again. */
const AUTO_PLAY_WAIT = { afterMove: 0.2, afterAutoMove: 0.12, idle: 0.3, afterUndo: 999 };

let round: Round;
let table: Table<Counters>;

const kind = (name: string) => ofKind(table.piles, name);
const state = (): Counters => ({ moves: round.moves });

const solitaire: Solitaire = {
  canPick,
  canDrop: (cards, to) => canDrop(table.piles, cards, to),
  target: (from, idx) => target(table.piles, from, idx),
  doMove,
  explain,
  undo,
  hint,
};

export default defineGame(about, {
  init() {
    const hard = E.level === 'hard';
    round = { num: hard ? pick(HARD_DEALS) : easyDeal(), moves: 0, won: false, autoT: 0, btns: [] };
    table = new Table();
    for (let i = 0; i < FREE_CELLS[hard ? 'hard' : 'easy']; i++) table.add(`c${i}`, 'cell');
    for (let i = 0; i < 4; i++) table.add(`f${i}`, 'found');
    for (let i = 0; i < COLUMNS; i++) table.add(`t${i}`, 'tab', { fan: 'down' });
    layout();
    deal();
    E.hud({ center: fmtClock(0), right: `#${round.num}` });
  },

  update(dt) {
    hud();
    if (!table.drag) autoPlay(dt);
  },

  ...solitaireInput(solitaire, () => ({ table, round })),
  layout,
  settle() {
    if (winsByItself()) playOut(round, autoPlay);
  },
  draw,

  ...solitaire,
  kind,
  state,
  run,
  maxMove: (to?: CardPile) => maxMove(table.piles, to),
  safeAuto: () => safeAuto(table.piles),
  check,
  get _T() {
    return table;
  },
  get _s() {
    return round;
  },
});

function easyDeal(): number {
  const num = randi(1, LAST_DEAL);
  return num === UNSOLVABLE_DEAL ? easyDeal() : num;
}

function deal(): void {
  const columns = kind('tab');
  const cards = dealByNumber(round.num);
  const destinations = cards.map((_, i) => columns[i % COLUMNS]);
  dealCards(table, cards, destinations, { x: (E.W - table.cw) / 2, y: E.bottom }, 0.012);
}

const hud = (): void => E.hud({ center: fmtClock(E.t), right: `#${round.num} · 이동 ${round.moves}` });

// ── moves ────────────────────────────────────────────────────────────────────────────────────────────────────────────

function doMove(from: CardPile, idx: number, to: CardPile): void {
  beginAction(table, state());
  playCards(table, from, idx, to);
  patch(round, { moves: round.moves + 1, autoT: AUTO_PLAY_WAIT.afterMove });
  check();
}

/** Says how many cards can move at once, if these were more. */
function explain(cards: Cards, to?: CardPile): void {
  const most = maxMove(table.piles, to);
  if (cards.length <= most) return;
  if (!to) E.banner(`지금은 ${most}장까지만 한 번에 옮길 수 있어요`, 'info', 1500);
  else if (to.kind === 'tab') E.banner(`빈칸이 부족해서 ${most}장까지만 옮길 수 있어요`, 'info', 1500);
}

/** Automatic moves save no undo step, so an undo takes them back together with the player's move before them. */
function autoPlay(dt: number): void {
  round.autoT -= dt;
  if (round.autoT > 0) return;
  const next = safeAuto(table.piles);
  round.autoT = next ? AUTO_PLAY_WAIT.afterAutoMove : AUTO_PLAY_WAIT.idle;
  if (!next) return;
  autoMove(table, next);
  check();
}

/** Whether the automatic moves clear the table. After an undo they wait for the player's next move. */
function winsByItself(): boolean {
  const piles = structuredClone(table.piles);
  for (let next = safeAuto(piles); next; next = safeAuto(piles)) next[1].cards.push(...next[0].cards.splice(-1));
  return foundationsFull(piles) && round.autoT <= AUTO_PLAY_WAIT.idle;
}

function undo(): void {
  const before = undoAction(table);
  if (before) patch(round, { moves: before.moves + 1, autoT: AUTO_PLAY_WAIT.afterUndo }); // an undo counts as a move
}

function hint(): void {
  const best = bestMove(table.piles);
  const cellsFull = kind('cell').every(({ cards }) => cards.length);
  if (best) showHint(table, best);
  else if (cellsFull) E.banner('빈칸이 꽉 찼어요. 되돌리기로 다른 길을 찾아 보세요', 'info', 2000);
  else E.banner('이어 붙일 곳이 없어요. 빈칸에 카드를 옮겨 길을 만들어 보세요', 'info', 2000);
}

/** Ends the round when the foundations are full. */
function check(): void {
  if (!foundationsFull(table.piles)) return;
  round.won = true;
  hud();
  winOnTime(table, round.moves, ['게임', `#${round.num}`]);
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

function layout(): void {
  round.btns = layoutWithTopRow(table, kind('cell'), { maxCardWidth: 76, gap: [4, 7], strip: 0.48 });
}

const slotOf = (pile: CardPile): SlotMark | false => !round.won && { label: pile.kind === 'found' ? 'A' : '' };

function draw(c: CanvasRenderingContext2D): void {
  drawCloth();
  table.draw(c, slotOf);
  drawButtons(c, round.btns);
}
