/*
 * Runs a round of hex on the screen. Pointer and key input becomes a target, a cell or 'swap',
 * which has to pass `accepts` and then `choose` before `playOwn` gets it. The shared turn code
 * works through `BOARD_GAME`, which supplies the rules, the AI's thinking and the reactions to a
 * move, a loaded position and a result. The handlers share `round`, so `init` must have built it
 * before they run.
 */
import type { Seat } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { inRect } from '../../kits/buttons.ts';
import { arrowDirection } from '../../kits/steer.ts';
import { aiWorker } from '../../kits/turn/ai-worker.ts';
import { type BoardGame, hasTurn, newBoard, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { cursorOrButtonKey, refuse } from '../../kits/turn/controls.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import { endTitle, modeName, vsAnyAi, vsLocalAi } from '../../kits/turn/screen.ts';
import { LANDING_SEC } from '../../kits/turn/stones.ts';
import about, { SIZES } from './about.ts';
import { hexAi } from './ai.ts';
import type { HexMove } from './core.ts';
import { cellAt, center } from './layout.ts';
import { draw, layout, TINTS } from './picture.ts';
import { maySwap, type Round } from './round.ts';
import { type HexTurn, hex } from './rules.ts';

let round: Round;

export default defineGame(about, {
  onlineOptLabel: ({ size }) => (size ? `${size}×${size}` : ''),

  init() {
    const look = { on: true, color: '#4658E8', size: 16 };
    round = {
      ...newBoard(BOARD_GAME, hex.init({ size: SIZES[E.level] })),
      pick: -1,
      press: null,
      swapBtn: { id: 'swap', label: '자리 바꾸기', x: 0, y: 0, w: 0, h: 0, look },
      onButton: false,
    };
    // Needs the finished round: it reads the board size from it and gives the swap button, still 0
    // by 0, its place and size.
    layout(round);
    const { n } = round.pos.st;
    if (vsAnyAi()) E.hud({ label: `나(${about.seatNames[round.own]}) vs AI` });
    E.hud({ right: vsLocalAi() ? `${modeName()} · ${n}×${n}` : modeName() });
  },

  update: () => updateBoard(round),

  down(x, y, id) {
    const on = targetAt(x, y);
    patch(round, { cursor: -1, onButton: false });
    // The test is against null because cell 0 is a real target. A press off the board is dropped
    // without a refusal.
    if (on !== null && accepts(on)) round.press = { id, on };
    if (on === 'swap') round.swapBtn.pressedAt = E.clock;
  },
  up(x, y, id) {
    // The release of another finger leaves the press under way alone.
    if (round.press?.id !== id) return;
    const { on } = round.press;
    round.press = null;
    // The target is worked out afresh, so a slide from cell 40 to 41 plays nothing, and neither
    // does a press on the swap button once the swap is no longer on offer.
    if (on === targetAt(x, y)) choose(on);
  },
  cancel() {
    round.press = null;
  },

  key(name) {
    const { n, b, last } = round.pos.st;
    // `last` comes from the hex state, where it is a cell; the one in `pos` may be 'swap'. The
    // final argument is the centre, 40 of 81 cells, and is whole only while the side is odd.
    const pressed = cursorOrButtonKey(round, { columns: n, rows: n }, name, round.pick, last, (b.length - 1) / 2);
    const target = pressed === 'button' ? 'swap' : round.cursor;
    if (pressed && accepts(target)) choose(target);
    // Must come before the preview below, which stays at -1 while the button has the focus.
    round.onButton &&= maySwap(round);
    // The preview follows the cursor, so that one Enter places the stone.
    if (arrowDirection(name)) round.pick = hasTurn(round) && !round.onButton && !b[round.cursor] ? round.cursor : -1;
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/**
 * The button goes first, but only while the swap is on offer; otherwise its place counts as board,
 * or as null where no cell is near.
 */
const targetAt = (x: number, y: number): HexMove | null =>
  maySwap(round) && inRect(round.swapBtn, x, y) ? 'swap' : cellAt(x, y);

/** Returns false, and shows the refusal, for a press out of turn or on a stone. */
function accepts(target: HexMove): boolean {
  if (!hasTurn(round)) refuse(round);
  else if (target !== 'swap' && round.pos.st.b[target]) refuse(round, target);
  else return true;
  return false;
}

/** A cell is previewed first, and played when it is chosen again. */
function choose(target: HexMove): void {
  // A swap has no cell to preview, so it is played at once.
  if (target === 'swap' || target === round.pick) playOwn(round, target);
  else {
    round.pick = target;
    E.sfx.tap();
  }
}

/**
 * Drops what was chosen for the position before, as its cell may be taken now. The cursor stays,
 * so that the keys go on from the same cell.
 */
function clearChoice(): void {
  patch(round, { pick: -1, press: null, onButton: false });
}

function swapNews(seat: Seat, local: boolean): string {
  if (local) return '첫 돌을 가져왔어요 (자리 바꾸기)';
  return net() ? `${seatName(seat)}님이 첫 돌을 가져갔어요 (자리 바꾸기)` : 'AI가 첫 돌을 가져갔어요 (자리 바꾸기)';
}

/**
 * Bundlers recognise a worker by this literal form, so `new URL` has to stay inside `new Worker`.
 */
const ask = aiWorker(() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }), hexAi);

const BOARD_GAME: BoardGame<HexTurn, HexMove> = {
  rules: hex,

  moved({ seat, m, local }) {
    clearChoice();
    E.sfx.place();
    E.haptic(local ? 'medium' : 'light');
    if (local) E.acted();
    if (m === 'swap') E.banner(swapNews(seat, local), 'rotate', 1800);
    return LANDING_SEC;
  },

  loaded: clearChoice,

  result({ winner }) {
    const { own, pos } = round;
    if (winner === own || E.p2) {
      // The turn does not pass after the winning stone, so `pos.turn` is still the winner's seat.
      for (const cell of pos.st.win?.path ?? []) E.burst(...center(cell), TINTS[pos.turn], 4, 180);
    }
    return {
      title: winner === own && !E.p2 ? '승리! 두 변을 이었어요' : endTitle(winner, own, about.seatNames),
      delay: 1.4,
      rows: [
        ['수', `${pos.st.moves}수`],
        ['내 색', E.p2 ? '둘이 하기' : about.seatNames[own]],
      ],
      eitherWins: true,
    };
  },

  aiDelay: [0.7, 0.45 - LANDING_SEC],
  think: ({ wanted, play }) => ask([round.pos.st, E.level], wanted, play),
};
