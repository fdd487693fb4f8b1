import type { Point } from '../../base/geometry.ts';
import { dist, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { inRect } from '../../kits/buttons.ts';
import { RIGHT_BUTTON } from '../../kits/mode-switch.ts';
import about from './about.ts';
import { hud, open, toggleFlag } from './moves.ts';
import { draw } from './picture.ts';
import { type Gesture, HOLD, type Round } from './round.ts';
import { isPlanted, LV, newField } from './rules.ts';
import { cellAt, grid, layout, panBy, resetView, setZoom, toggle, toggleZoom, zoom, zoomBtn } from './view.ts';

/** Pixels that a press may wander before it becomes a pan. */
const SLOP = 12;

let round: Round;

export default defineGame(about, {
  init() {
    const field = newField(lvPick(LV, E.level));
    round = {
      field,
      time: 0,
      flagMode: false,
      switchedAt: Number.NEGATIVE_INFINITY,
      gesture: null,
      shown: new Map(),
      flaggedAt: new Map(),
      refused: null,
      boom: null,
      wonAt: null,
    };
    resetView(field.cols, field.rows);
    hud(round);
  },

  update(dt) {
    if (isPlanted(round.field)) round.time += dt;
    holdPress(dt);
    hud(round);
  },

  down(x, y, id) {
    round.gesture = newPinch();
    if (round.gesture || pressControl(x, y)) return;
    const cell = cellAt(x, y);
    if (E.button !== RIGHT_BUTTON) round.gesture = { kind: 'press', id, from: [x, y], cell, held: 0 };
    else if (cell >= 0) toggleFlag(round, cell);
  },

  move(x, y, dx, dy, id) {
    const { gesture } = round;
    if (gesture?.kind === 'pinch') {
      const { span, middle } = fingers();
      setZoom((gesture.startZoom * span) / gesture.startSpan, middle);
    } else if (gesture?.id === id && (gesture.kind === 'pan' || dist(...gesture.from, x, y) > SLOP)) {
      round.gesture = { kind: 'pan', id };
      panBy(dx, dy);
    }
  },

  up(_x, _y, id) {
    const { gesture, field, flagMode } = round;
    endGesture(id);
    if (gesture?.kind !== 'press' || gesture.id !== id || gesture.cell < 0) return;
    if (flagMode && !field.open.has(gesture.cell)) toggleFlag(round, gesture.cell);
    else open(round, gesture.cell);
  },

  cancel(id) {
    if (id === undefined) round.gesture = null;
    else endGesture(id);
  },

  layout,
  draw: (c) => draw(c, round),
  /** The side of a cell at the current zoom, in pixels. */
  get cell() {
    return grid.cell;
  },
  get _s() {
    return round;
  },
});

/** Returns true when the press was on the mode switch or the zoom button. */
function pressControl(x: number, y: number): boolean {
  if (inRect(toggle, x, y)) {
    patch(round, { flagMode: !round.flagMode, switchedAt: E.clock });
    E.haptic('light');
  } else if (inRect(zoomBtn, x, y)) {
    toggleZoom();
  } else {
    return false;
  }
  E.sfx.ui();
  return true;
}

/** A cell that is held long enough is flagged, and the release then does nothing. */
function holdPress(dt: number): void {
  const { gesture } = round;
  if (gesture?.kind !== 'press' || gesture.cell < 0) return;
  gesture.held += dt;
  if (gesture.held < HOLD) return;
  toggleFlag(round, gesture.cell);
  gesture.cell = -1;
}

/** The distance and the midpoint of the first two fingers. Two must be down. */
function fingers(): { span: number; middle: Point } {
  const [a, b] = E.touches.values();
  return { span: dist(a.x, a.y, b.x, b.y) || 1, middle: [(a.x + b.x) / 2, (a.y + b.y) / 2] };
}

/** A pinch from where the fingers are now; null with fewer than two. */
const newPinch = (): Gesture | null =>
  E.touches.size < 2 ? null : { kind: 'pinch', startSpan: fingers().span, startZoom: zoom };

/** A pointer has gone. The finger that is left over from a pinch has no gesture, so it neither pans nor taps. */
function endGesture(id: number): void {
  const { gesture } = round;
  if (gesture?.kind === 'pinch') round.gesture = newPinch();
  else if (gesture?.id === id) round.gesture = null;
}
