/*
 * Turns presses and cursor keys into checkers moves for the shared board kit, and supplies the
 * hooks in `BOARD_GAME` for a played move, a loaded game, a result and the AI's turn. A single
 * `round` object, made anew by `init`, is also what the drawing code reads. Its `legal` and `sel`
 * hold for one position only, so `beginTurn` has to run after every change of `round.pos`.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { middle, squareAt } from '../../kits/grid.ts';
import { aiWorker } from '../../kits/turn/ai-worker.ts';
import { type BoardGame, mayMove, newBoard, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { cursorKey, refuse } from '../../kits/turn/controls.ts';
import { aiLabel, endTitle, modeName, vsAnyAi, whoPlays } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { checkersAiAs } from './ai.ts';
import { draw, layout, view } from './picture.ts';
import { HOP_SECONDS, mustCapture, optionsOf, type Round, takenBy } from './round.ts';
import { type CkPayload, type CkState, checkers, ckMoves, ckSide, endOf } from './rules.ts';

const DRAW_TITLES: Readonly<Partial<Record<string, string>>> = {
  repeat: '같은 국면 3번 · 무승부',
  quiet: '40수 동안 진전 없음 · 무승부',
};

let round: Round;

export default defineGame(about, {
  init() {
    round = { ...newBoard(BOARD_GAME), legal: [], sel: -1, before: [], msg: '' };
    beginTurn();
    if (vsAnyAi()) E.hud({ label: aiLabel(round.own, about.seatNames) });
    E.hud({ right: modeName() });
    layout(round);
  },

  update: () => updateBoard(round),

  down(x, y) {
    const square = squareAt(view, x, y);
    round.cursor = -1;
    if (square >= 0) press(square);
  },
  key(name) {
    if (cursorKey(round, view, name, round.sel, round.legal[0]?.path[0] ?? 0)) press(round.cursor);
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/**
 * A move takes two presses: the piece, then its last landing square. Of several ways there, the richest is taken. An
 * earlier landing square does too, if only one way leads through it.
 */
function press(square: number): void {
  // The search starts at index 1, so pressing the selected piece's own square matches only a
  // capture that circles back to it.
  const through = optionsOf(round).filter(({ path }) => path.includes(square, 1));
  const ending = through.filter((move) => endOf(move) === square).sort((a, b) => b.caps.length - a.caps.length);
  const [way] = ending.length ? ending : through;
  // Tested before the other cases, so that a press at the wrong time leaves the selection as it
  // is.
  if (!mayMove(round)) refuse(round);
  else if (!way) select(square);
  else if (ending.length || through.length === 1) playOwn(round, { path: way.path });
  else {
    // With the paths [58, 44, 26] and [58, 44, 30], pressing 44 matches both and ends neither. The
    // piece stays selected, and the next press decides.
    refuse(round, round.sel);
    E.banner('길이 갈려요. 마지막에 도착할 칸을 누르세요', 'info', 1300);
  }
}

function select(square: number): void {
  const { b, turn } = round.pos;
  round.sel = b[square] * ckSide(turn) > 0 ? square : -1;
  if (round.sel < 0) return;
  if (optionsOf(round).length) {
    E.sfx.tap();
    return;
  }
  // The selection stays although the piece has no move; if a capture is due, `drawMarks` then
  // lights up the pieces that can make it.
  refuse(round, square);
  if (mustCapture(round)) E.banner('잡을 수 있는 말이 있으면 꼭 잡아야 해요', 'info', 1300);
}

function beginTurn(): void {
  const { b, turn } = round.pos;
  patch(round, { sel: -1, legal: ckMoves(b, ckSide(turn)) });
}

const ask = aiWorker(() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }), checkersAiAs);

const BOARD_GAME: BoardGame<CkState, CkPayload> = {
  rules: checkers,

  moved({ seat, m, local, before }) {
    const { pos, own } = round;
    const captures = Boolean(pos.last?.caps.length);
    // Keeping the reference is enough, because `ckApply` builds a new board and leaves this one
    // alone.
    round.before = before.b;
    beginTurn();
    if (captures) E.sfx.pop();
    else E.sfx.drop();
    if (local) E.haptic(captures ? 'medium' : 'light');
    if (pos.last?.crown) {
      const whose = seat === own && !E.p2 ? '내' : whoPlays(seat, own, about.seatNames);
      E.sfx.goal();
      E.banner(`${whose} 말이 킹이 됐어요!`, 'crown', 1000);
    }
    // One hop less than squares in the path: [58, 44, 26] takes 2 * 0.16 = 0.32 seconds, as long
    // as `drawMove` needs.
    return (m.path.length - 1) * HOP_SECONDS;
  },

  loaded: beginTurn,

  result({ why, winner }) {
    const { pos, own } = round;
    round.msg = DRAW_TITLES[why] ?? endTitle(winner, own, about.seatNames);
    if (pos.last && winner !== null && (winner === own || E.p2)) {
      E.burst(...middle(view, endOf(pos.last)), '#FFD84A', 30, 300);
    }
    return {
      title: round.msg,
      delay: 1.5,
      rows: [
        ['수', `${pos.moves}수`],
        ['잡은 말', `${takenBy(pos.b, own)}개`],
      ],
    };
  },

  aiDelay: [0.6, 0.45],
  think({ wanted, play }) {
    const { b, turn } = round.pos;
    // An empty path stands for no answer. It has the length of no legal move, so `findMove` finds
    // nothing and the rules turn it down.
    ask([b, E.level, ckSide(turn)], wanted, (move) => play(move ?? { path: [] }));
  },
};
