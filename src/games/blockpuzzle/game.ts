/*
 * Runs a round of dragging pieces from a tray onto the board. A press starts a drag, moves update
 * its pointer, and the release either places the piece or sends it back to its slot. A placement
 * writes the board, clears lines, scores, refills an empty tray and then tests for the end, in
 * that order. Input hooks and picture share one round object, which init replaces.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { middle } from '../../kits/grid.ts';
import { lineCount } from '../../kits/words.ts';
import about from './about.ts';
import { dropCell, grid, layout, slotAt } from './layout.ts';
import { draw } from './picture.ts';
import type { Drag, Round } from './round.ts';
import {
  BP,
  type Cell,
  canPlaceAny,
  covered,
  emptyBoard,
  fits,
  fullLines,
  GOLD,
  gainOf,
  type Line,
  MIX,
  type Piece,
  pieceOf,
  randomPiece,
  withPiece,
} from './rules.ts';

let round: Round;

export default defineGame(about, {
  init() {
    round = {
      board: emptyBoard(),
      tray: [],
      dealtAt: 0,
      drag: null,
      returning: null,
      placed: 0,
      lines: 0,
      streak: 0,
      best: 0,
      landed: null,
      clearFx: null,
      overAt: null,
    };
    layout();
    deal();
  },

  // Nothing advances per frame: the picture works out its animations from E.clock and the stored
  // start times.
  update() {},

  // One drag at a time, so a second finger is ignored. Slot -1 stands for a miss and yields no
  // piece. Emptied slots are left out, which lets a press near one pick up a neighbour within
  // reach.
  down(x, y, id) {
    if (round.drag) return;
    const filled = round.tray.flatMap((piece, slot) => (piece ? [slot] : []));
    const slot = slotAt(filled, x, y) ?? -1;
    const piece = round.tray[slot];
    if (!piece) return;
    patch(round, { drag: { id, slot, piece, pointer: [x, y], at: E.clock }, returning: null });
    E.sfx.ui();
  },
  move(x, y, _dx, _dy, id) {
    if (round.drag?.id === id) round.drag.pointer = [x, y];
  },
  up(x, y, id) {
    const { drag } = round;
    if (drag?.id !== id) return;
    // dropCell reads the pointer from the drag, so the release point must be stored first.
    drag.pointer = [x, y];
    const at = dropCell(drag);
    if (fits(round.board, drag.piece, at)) place(drag, at);
    else putBack(drag);
  },
  cancel(id) {
    const { drag } = round;
    if (drag && (id === undefined || drag.id === id)) putBack(drag);
  },

  // A single cell always has a place, since no full row survives a placement.
  revive() {
    round.overAt = null;
    deal(() => pieceOf('#', GOLD));
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function deal(make: () => Piece = () => randomPiece(lvPick(MIX, E.level))): void {
  patch(round, { tray: Array.from({ length: BP.tray }, make), dealtAt: E.clock });
}

/**
 * The tray still holds the piece, as only place empties a slot. The copy keeps the last pointer as
 * the start of the flight back.
 */
function putBack(drag: Drag): void {
  patch(round, { drag: null, returning: { ...drag, at: E.clock } });
}

function place({ slot, piece }: Drag, at: Cell): void {
  const landed = { squares: covered(piece, at), at: E.clock };
  patch(round, { board: withPiece(round.board, piece, at), drag: null, landed, placed: round.placed + 1 });
  round.tray[slot] = null;

  const lines = fullLines(round.board);
  // Must precede clear and gainOf, which both count this placement in the streak.
  round.streak = lines.length ? round.streak + 1 : 0;
  if (lines.length) clear(lines);
  else E.sfx.place();

  const [row, column] = at;
  const [x, y] = [grid.x + (column + 1) * grid.cell, grid.y + row * grid.cell];
  E.add(gainOf(piece, lines.length, round.streak), x, y, lines.length ? GOLD : '#fff');

  // Refill before the check: an empty tray holds nothing that fits and would end the round.
  if (!round.tray.some(Boolean)) deal();
  checkOver();
}

function clear(lines: readonly Line[]): void {
  const { board, streak } = round;
  // A set, so the square where a row and a column cross is cleared and burst once: 8 + 8 − 1 = 15.
  const squares = new Set(lines.flat());
  patch(round, {
    board: board.map((color, square) => (squares.has(square) ? null : color)),
    clearFx: { squares, board, at: E.clock },
    lines: round.lines + lines.length,
    best: Math.max(round.best, streak),
  });
  // Takes colours from the board saved before the patch; in round.board these squares are already
  // null.
  for (const square of squares) E.burst(...middle(grid, square), board[square] ?? GOLD, 3, 190, 3);
  E.sfx.note(64 + Math.min(3 * lines.length + streak, 24), 0.18, 0.2);
  E.haptic('medium');
  if (lines.length >= 2) E.banner(`${lines.length}줄 동시에!`, 'star', 1200);
  if (streak >= 2) E.popup(`${streak}연속`, E.W / 2, grid.y - 4, GOLD, 20);
}

function checkOver(): void {
  const { board, tray, placed, lines, best } = round;
  if (tray.some((piece) => piece && canPlaceAny(board, piece))) return;
  round.overAt = E.clock;
  E.sfx.lose();
  E.end(null, {
    title: '놓을 곳이 없어요',
    delay: 1.1,
    stats: [
      ['놓은 조각', `${placed}개`],
      ['지운 줄', lineCount(lines)],
      ['최대 연속', `${best}번`],
    ],
  });
}
