/*
 * Runs a round against the clock: each update takes time off and either advances the field or ends
 * the round, and each tap leaves a ripple and tries to strike the hole under it. The hooks share
 * one `round`, which `init` replaces. The rules decide what was hit, while points, penalties and
 * effects are applied here.
 */
import type { Point } from '../../base/geometry.ts';
import { fmtPct, keep } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { showTimeLeft, type TimeLimit } from '../../kits/countdown.ts';
import { squareAt } from '../../kits/grid.ts';
import about from './about.ts';
import { center, draw, grid, layout } from './picture.ts';
import { RIPPLE_SECONDS, type Round } from './round.ts';
import { advance, LV, newField, strike } from './rules.ts';

const TIME: TimeLimit = { seconds: 30, urgentBelow: 8, color: about.color };
/** Seconds that a struck bomb costs. */
const PENALTY = 3;
const CATCHES = {
  mole: { points: 10, popup: '#FFFFFF', sparks: 12, color: '#FFB36B', haptic: 'light' },
  gold: { points: 30, popup: '#FFD34D', sparks: 22, color: '#FFD34D', haptic: 'medium' },
} as const;

let round: Round;

export default defineGame(about, {
  init() {
    round = { field: newField(lvPick(LV, E.level)), left: TIME.seconds, ripples: [] };
    layout();
    showTimeLeft(round.left, TIME);
  },

  update(dt) {
    round.left -= dt;
    showTimeLeft(round.left, TIME);
    // The field advances only while time is left, so its progress stays below 1; with 15 of 30
    // seconds left it is 0.5.
    if (round.left <= 0) finish();
    else advance(round.field, dt, 1 - round.left / TIME.seconds, E.t);
    keep(round.ripples, ({ at }) => E.progress(at, RIPPLE_SECONDS) < 1);
  },

  down(x, y) {
    round.ripples.push({ x, y, at: E.clock });
    // A tap outside the grid gives a negative index, which must not reach `strike`.
    const hole = squareAt(grid, x, y);
    const figure = hole < 0 ? null : strike(round.field, hole);
    if (figure === 'bomb') explode(center(hole));
    else if (figure) reward(figure, center(hole));
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function reward(figure: keyof typeof CATCHES, [x, y]: Point): void {
  const { points, popup, sparks, color, haptic } = CATCHES[figure];
  E.add(points, x, y - 56, popup);
  E.burst(x, y - 24, color, sparks, 260);
  E.sfx.pop();
  E.haptic(haptic);
}

function explode([x, y]: Point): void {
  // With 2 s left the clock stops at 0, not -1; the next update then ends the round.
  round.left = Math.max(0, round.left - PENALTY);
  E.burst(x, y - 20, '#FF5A2E', 30, 360, 5);
  E.shake(14);
  E.flash('#FF5A2E', 0.35);
  E.popup(`-${PENALTY}초`, x, y - 50, '#FF5A79', 26);
  E.sfx.hit();
  E.haptic('heavy');
}

/**
 * Bombs count as neither hit nor miss: 18 hits and 6 misses give 0.75. With none of either, a dash
 * avoids dividing by zero.
 */
function finish(): void {
  const { hits, misses } = round.field;
  E.end(null, {
    stats: [
      ['잡은 수', `${hits}마리`],
      ['놓친 수', `${misses}마리`],
      ['정확도', hits + misses ? fmtPct(hits / (hits + misses)) : '—'],
    ],
  });
}
