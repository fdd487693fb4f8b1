/*
 * Runs a four-in-a-row game by joining its rules, picture and AI to the shared turn-game kit.
 * Pointer releases and digit keys go through `playOwn`, while the AI gets a `play` callback for
 * its answer. `init` builds `round` from BOARD_GAME, and the handlers, the hooks in BOARD_GAME and
 * the picture all work on that one object, so `init` has to come first.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { middle } from '../../kits/grid.ts';
import { aiWorker } from '../../kits/turn/ai-worker.ts';
import { type BoardGame, land, mayMove, newBoard, playOwn, updateBoard } from '../../kits/turn/board.ts';
import { refuse } from '../../kits/turn/controls.ts';
import { endTitle, modeName, vsAnyAi, whoPlays } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { connect4AiAs } from './ai.ts';
import { COLOR, colAt, draw, layout, RELEASE_HEIGHT, view } from './picture.ts';
import type { Round } from './round.ts';
import { C4_C, type C4State, c4WinLine, connect4 } from './rules.ts';

/** In pixels per second². */
const GRAVITY = 3200;
/** A disc that arrives faster than this, in pixels per second, bounces once. */
const BOUNCE_SPEED = 500;

let round: Round;

export default defineGame(about, {
  init() {
    // BOARD_GAME is a const declared further down, so `init` may run only after the whole module
    // has been evaluated.
    round = { ...newBoard(BOARD_GAME), held: null, hover: -1, fallSeconds: 0, bounceDue: false };
    layout();
    if (vsAnyAi()) E.hud({ label: `나(${about.seatNames[round.own]}) vs AI` });
    E.hud({ right: modeName() });
  },

  update() {
    // The first contact with the pile comes `fallSeconds` after the release, before the bounce
    // ends. Clearing the flag makes its sound play once.
    if (round.bounceDue && E.clock >= round.movedAt + round.fallSeconds) {
      round.bounceDue = false;
      E.sfx.move();
    }
    updateBoard(round);
  },

  // Only a press that began on the player's turn, and was not cancelled since, drops a disc.
  down(x, _y, id) {
    // While one pointer is held, a second press changes nothing.
    if (!mayMove(round)) refuse(round);
    else if (round.held === null) patch(round, { held: id, hover: colAt(x) });
  },
  move(x, _y, _dx, _dy, id) {
    if (id === round.held) round.hover = colAt(x);
  },
  up(x, _y, id) {
    if (id !== round.held) return;
    const column = colAt(x);
    // The press ends here even if no disc drops. `mayMove` is asked again below, as the turn may
    // have changed since the press.
    letGo();
    if (column >= 0 && mayMove(round) && !playOwn(round, column)) refuse(round, column);
  },
  cancel(id) {
    if (id === undefined || id === round.held) letGo();
  },
  key(name) {
    // Keys 1 to 7 mean columns 0 to 6. A move that fails here is ignored, without the refusal that
    // a tap gets.
    if (/^[1-7]$/.test(name) && mayMove(round)) playOwn(round, Number(name) - 1);
  },

  layout,
  settle() {
    if (round.pos.over) land(round);
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function letGo(): void {
  patch(round, { held: null, hover: -1 });
}

const ask = aiWorker(() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' }), connect4AiAs);

const BOARD_GAME: BoardGame<C4State, number> = {
  rules: connect4,

  // Times the fall from the row reached. With 40-pixel cells, the top row is 36 pixels down: 0.15
  // s and 480 px/s, so no bounce. The next row is 76 pixels down, about 0.22 s and 697 px/s, so it
  // bounces. The factor 1.5 must match `heightLeft` in the picture, where the bounce ends at 1.5
  // falls.
  moved() {
    const pixels = (Math.floor(round.pos.last / C4_C) + RELEASE_HEIGHT) * view.cell;
    const fallSeconds = Math.sqrt((2 * pixels) / GRAVITY);
    const bounceDue = GRAVITY * fallSeconds > BOUNCE_SPEED;
    letGo();
    patch(round, { fallSeconds, bounceDue });
    return bounceDue ? 1.5 * fallSeconds : fallSeconds;
  },

  landed() {
    const { b, last } = round.pos;
    E.sfx.drop();
    E.haptic(b[last] === round.own + 1 ? 'medium' : 'light');
  },

  loaded() {
    letGo();
    round.bounceDue = false;
  },

  result({ winner }) {
    const { own, pos, settledAt } = round;
    // The AI's or a remote opponent's win gets no burst. Cells hold seat + 1, hence `winner + 1`.
    if (winner !== null && (winner === own || E.p2)) {
      for (const cell of c4WinLine(pos.b, winner + 1) ?? []) E.burst(...middle(view, cell), COLOR[winner], 12, 240);
    }
    // Online the verdict can arrive while the last disc is still in the air.
    const fallLeft = Math.max(0, settledAt - E.clock);
    return {
      title: endTitle(winner, own, about.seatNames),
      delay: fallLeft + (winner === null ? 1 : 1.4),
      rows: [
        ['수', `${pos.moves}수`],
        ['선공', whoPlays(0, own, about.seatNames)],
      ],
    };
  },

  aiDelay: [0.6, 0.35],
  think({ wanted, play }) {
    const { b, turn } = round.pos;
    // The worker gets the mover as a cell colour, 1 or 2, not as a seat.
    ask([b, E.level, turn + 1], wanted, play);
  },
};
