/*
 * Joins the rules, the AI and the picture to the engine and the shared kit for turn games. `init`
 * creates `round`, the state that input, drawing and the callbacks of `BOARD_GAME` share, so it
 * has to run before them. A tap or key becomes a cell for `playOwn`; `moved` then notes the times
 * from which the picture animates.
 */
import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { middle, squareAt } from '../../kits/grid.ts';
import { type BoardGame, mayMove, newBoard, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { cursorKey, refuse } from '../../kits/turn/controls.ts';
import { otherSeat } from '../../kits/turn/rules.ts';
import { endTitle, modeName, vsLocalAi } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { tttAi, tttWarm } from './ai.ts';
import { COLOR, draw, layout, view } from './picture.ts';
import { nameOf, PLAYERS, type Round } from './round.ts';
import { TTT_CAP, TTT_MAX, type TttState, tictactoe, tttLine } from './rules.ts';

const CENTRE = 4;

let round: Round;
/** Two players on one device open in turn. */
let opener: Seat = 1;

export default defineGame(about, {
  init() {
    // Turned before use, so the first such round opens with seat 0. `opener` lives outside the
    // round to survive the next `init`.
    if (E.p2) opener = otherSeat(opener);
    const first = E.p2 ? opener : 0;
    const board = newBoard(BOARD_GAME, { ...tictactoe.init(), turn: first });
    round = { ...board, first, placedAt: Array(9).fill(-1), gone: null };
    layout();
    E.hud({ right: E.p2 ? `${PLAYERS[first]} 먼저` : modeName() });
    if (E.p2) E.banner(`${PLAYERS[first]}가 먼저 둬요`, 'flag', 1300);
  },

  update() {
    // Builds the hard AI's table early, but not before the first frame has been drawn.
    if (E.level === 'hard' && vsLocalAi() && E.t > 0.06) tttWarm();
    updateBoard(round);
  },

  down(x, y) {
    const cell = squareAt(view, x, y);
    round.cursor = -1;
    if (cell >= 0) press(cell);
  },
  key(name) {
    // Keys 1 to 9 are cells 0 to 8, so 5 is the centre.
    if (/^[1-9]$/.test(name)) playOwn(round, Number(name) - 1);
    else if (cursorKey(round, view, name, CENTRE)) press(round.cursor);
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/**
 * Whether the player may move at all is asked first; a cell is passed to `refuse` only if that
 * cell was turned down.
 */
function press(cell: number): void {
  if (!mayMove(round)) refuse(round);
  else if (!playOwn(round, cell)) refuse(round, cell);
}

const BOARD_GAME: BoardGame<TttState, number> = {
  rules: tictactoe,

  moved({ seat, m: cell, local, before }) {
    // The marks before the move, oldest first: the new position no longer holds the one that
    // vanished, and the picture still has to fade it out.
    const marks = before.q[seat];
    round.placedAt[cell] = E.clock;
    round.gone = marks.length === TTT_MAX ? { cell: marks[0], seat, at: E.clock } : null;
    if (round.gone) E.sfx.flip();
    if (local) {
      E.sfx.tap();
      E.haptic('light');
    } else E.sfx.move();
    return 0;
  },

  loaded() {
    // A loaded position replaces the board without a move, so times and the vanished mark of the
    // old one must not linger.
    round.placedAt.fill(-1);
    round.gone = null;
  },

  result({ winner }) {
    const { own, pos, first } = round;
    // On one device either winner is celebrated, otherwise only the player's own win.
    if (winner !== null && (winner === own || E.p2)) {
      for (const cell of tttLine(pos.q[winner]) ?? []) E.burst(...middle(view, cell), COLOR[winner], 12, 240);
    }
    return {
      title: winner === null ? `${TTT_CAP}수 동안 승부가 안 나서 무승부` : endTitle(winner, own, PLAYERS),
      delay: winner === null ? 1 : 1.3,
      rows: [
        ['수', `${pos.moves}수`],
        ['선공', nameOf(round, first)],
      ],
    };
  },

  aiDelay: [0, 0.45],
  think({ play }) {
    const { q, turn } = round.pos;
    play(tttAi(q[turn], q[round.own], E.level));
  },
};
