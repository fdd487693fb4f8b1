/*
 * Runs a reversi game on the shared turn kit, with one `round` object as the state behind input,
 * HUD and picture. A tap or key press ends in `playOwn`, while the AI's answer comes back through
 * `play`; `BOARD_GAME` holds the reactions to a move, a loaded position and a result. `moved`
 * works out the flips from the board before the move, schedules their animations, then refreshes
 * hints and HUD. `init` must fill `round` before `showPosition` reads it.
 */
import type { Seat } from '../../base/terms.ts';
import { trAs } from '../../base/tr.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { middle, squareAt } from '../../kits/grid.ts';
import { aiWorker } from '../../kits/turn/ai-worker.ts';
import { type BoardGame, hasTurn, newBoard, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { cursorKey, refuse } from '../../kits/turn/controls.ts';
import { net, seatName } from '../../kits/turn/net.ts';
import { endTitle, vsAnyAi } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { reversiAiAs } from './ai.ts';
import { draw, layout, view } from './picture.ts';
import { COLOR_NAMES, FLIP_SECONDS, MARKS, type Round } from './round.ts';
import { RV_N, type RvState, reversi, rvCount, rvFlips, rvMoves } from './rules.ts';

const CORNERS = [0, 7, 56, 63];
/** Seconds by which a disc flips later than its neighbour towards the placed disc. */
const FLIP_STEP = 0.06;
/** A move that flips this many discs gets a second sound. */
const BIG_MOVE = 4;

let round: Round;

export default defineGame(about, {
  init() {
    round = { ...newBoard(BOARD_GAME), hints: [], flip: new Map() };
    // With `own` 1 the player is white, and the label becomes "나 ⚪️ : ⚫️ AI", in the order of
    // `discCounts`.
    if (vsAnyAi()) E.hud({ label: `나 ${MARKS[round.own]} : ${MARKS[1 - round.own]} AI` });
    layout();
    showPosition();
  },

  update: () => updateBoard(round),

  down(x, y) {
    const cell = squareAt(view, x, y);
    round.cursor = -1;
    if (cell >= 0) press(cell);
  },
  key(name) {
    if (cursorKey(round, view, name, round.hints[0] ?? 0)) press(round.cursor);
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** The player need not wait for the last move's discs to finish flipping. */
function press(cell: number): void {
  // An illegal cell is passed to `refuse`, for the picture to flash; out of turn no cell is given.
  if (!hasTurn(round)) refuse(round);
  else if (!playOwn(round, cell)) refuse(round, cell);
}

/** The discs of the player's colour and of the other one. */
const discCounts = ({ pos, own }: Round) => [rvCount(pos.b, own + 1), rvCount(pos.b, 2 - own)];

/** Brings the hints and the HUD up to date. */
function showPosition(): void {
  const { b, turn } = round.pos;
  // These are the moves of the side to move, whoever that is; `draw` shows them only while the
  // player may act.
  round.hints = rvMoves(b, turn + 1).map(({ i }) => i);
  E.hud({ center: discCounts(round).join(' : '), right: turnLabel(round) });
}

function turnLabel({ pos: { over, turn }, own }: Round): string {
  // Tested first, as `turn` keeps its last value when the game ends.
  if (over) return '종료';
  if (E.p2) return `${COLOR_NAMES[turn]} 차례`;
  if (turn === own) return '내 차례';
  return net() ? '상대 차례' : 'AI 차례';
}

function passNotice(seat: Seat): string {
  if (E.p2) return `${COLOR_NAMES[seat]}이 둘 곳이 없어 차례를 넘겨요`;
  if (seat === round.own) return '둘 곳이 없어 차례를 넘겨요';
  return net() ? `${seatName(seat)}님이 둘 곳이 없어 넘겼어요` : 'AI가 둘 곳이 없어 넘겼어요';
}

/** The distance of two cells on one row, column or diagonal, in cells. */
const stepsBetween = (a: number, b: number): number =>
  Math.max(Math.abs((a % RV_N) - (b % RV_N)), Math.abs(Math.floor(a / RV_N) - Math.floor(b / RV_N)));

const ask = aiWorker(() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }), reversiAiAs);

const BOARD_GAME: BoardGame<RvState, number> = {
  rules: reversi,

  moved({ seat, m: cell, before }) {
    const { flip, pos, own } = round;
    // After the move the cell is taken and `rvFlips` would return nothing, hence the earlier
    // board.
    const flipped = rvFlips(before.b, cell, seat + 1);
    const delays = flipped.map((other) => FLIP_STEP * stepsBetween(cell, other));
    flip.set(cell, { at: E.clock, placed: true });
    for (const [i, other] of flipped.entries()) flip.set(other, { at: E.clock + delays[i], placed: false });
    E.sfx.flip();
    if (flipped.length >= BIG_MOVE) E.sfx.score();
    if (seat === own) E.haptic('light');
    if (pos.pass !== -1) E.banner(passNotice(pos.pass), 'info', 1500);
    showPosition();
    // A legal move flips at least one disc, so `delays` is not empty. With the farthest disc three
    // cells away this gives 0.18 + 0.28 = 0.46 seconds.
    return Math.max(...delays) + FLIP_SECONDS;
  },

  loaded() {
    // Entries are kept by cell and would replay old moves on the new position's discs.
    round.flip.clear();
    showPosition();
  },

  result({ winner }) {
    const { own, pos } = round;
    const [mine, theirs] = discCounts(round);
    // Without the test for null, a draw between two players on one phone would burst as well.
    if (winner !== null && (winner === own || E.p2)) {
      for (const corner of CORNERS) E.burst(...middle(view, corner), '#FFE08A', 16, 280);
    }
    return {
      title: endTitle(winner, own, COLOR_NAMES),
      delay: 1.3,
      rows: [
        [E.p2 ? '흑' : trAs('내 돌', '내 리버시 돌'), `${mine}개`],
        [E.p2 ? '백' : net() ? '상대 돌' : 'AI 돌', `${theirs}개`],
        ['모서리', `${CORNERS.filter((corner) => pos.b[corner] === own + 1).length}/4`],
      ],
    };
  },

  aiDelay: [0.6, 0.55],
  think({ wanted, play }) {
    const { b, turn } = round.pos;
    // No move becomes -1, which `reversi.play` rejects as off the board.
    ask([b, E.level, turn + 1], wanted, (move) => play(move?.i ?? -1));
  },
};
