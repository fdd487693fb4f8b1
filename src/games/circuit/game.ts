/*
 * Connects the circuit round to the shared puzzle kit and turns pointer input into moves. A press
 * is only recorded when it goes down: lifting it turns the tile, holding it toggles the lock, and
 * slipping or cancelling drops it. Whichever comes first clears `round.press`, so one press acts
 * at most once.
 */
import { dist, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { definePuzzle } from '../../kits/puzzle/index.ts';
import about from './about.ts';
import { type CircuitHint, explain, hint } from './hint.ts';
import { type CircuitData, generate } from './make.ts';
import { cheerBoard, draw, layout, tileAt, tileBox } from './picture.ts';
import { LONG_PRESS_SEC, type Round, restore, type State, start, turn, undo } from './round.ts';

/** A press that moves further than this share of a tile neither turns nor locks. */
const MAX_SLIP = 0.4;

export default definePuzzle<CircuitData, State, CircuitHint>(about, {
  source: { kind: 'circuit', generate },
  start,
  // A Set would be lost in JSON, so the locks are saved as a list, which `restore` expects.
  progress: ({ m, turns, lock }) => ({ m, turns, lock: [...lock] }),
  restore,
  isSolved: ({ lit, m }) => lit.size === m.length,
  complete(round) {
    patch(round, { press: null, solvedAt: E.clock });
    cheerBoard();
    return { sol: round.m, stats: [['회전', `${round.turns}번 (최소 ${round.puzzle.par}번)`]] };
  },
  undo,
  hint({ puzzle, m, lock }) {
    const found = hint(puzzle, m);
    if (!found) return null;
    // A locked tile refuses taps, so the hinted one is unlocked to let the player follow the hint.
    lock.delete(found.i);
    return { hint: found, text: explain(puzzle, found) };
  },
  hintBox: ({ i }) => tileBox(i),
  hudNote: ({ turns, puzzle }) => `회전 ${turns}/${puzzle.par}`,
  layout,
  draw,

  toolKeys: true,
  down(round, x, y, id) {
    const tile = tileAt(x, y);
    if (tile >= 0) round.press = { id, tile, from: [x, y], held: 0 };
  },
  move(round, x, y, id) {
    const { press } = round;
    // On a tile 60 wide, the press is dropped beyond 24.
    if (press?.id === id && dist(...press.from, x, y) > MAX_SLIP * tileBox(press.tile).w) round.press = null;
  },
  up(round, _x, _y, id) {
    const { press } = round;
    // After a long press `press` is already null, so lifting the finger does not turn the tile as
    // well.
    if (press?.id !== id) return;
    round.press = null;
    tapTile(round, press.tile);
  },
  cancel(round, id) {
    // Without an id, whichever press is active is dropped.
    if (id === undefined || id === round.press?.id) round.press = null;
  },
  update(round, dt) {
    const { press } = round;
    if (!press) return;
    press.held += dt;
    if (press.held < LONG_PRESS_SEC) return;
    round.press = null;
    toggleLock(round, press.tile);
  },
});

function tapTile(round: Round, tile: number): void {
  if (round.lock.has(tile)) {
    round.refused = { tile, at: E.clock };
    E.banner('잠근 칸이에요 (길게 누르면 풀려요)', 'lock', 1200);
    E.sfx.wrong();
    return;
  }
  turn(round, tile);
  E.sfx.rotate();
  E.haptic('light');
  round.commit();
}

function toggleLock(round: Round, tile: number): void {
  // `delete` returns false when the tile was not locked, and only then is it added.
  if (!round.lock.delete(tile)) round.lock.add(tile);
  E.sfx.tap();
  E.haptic('medium');
  round.save();
}
