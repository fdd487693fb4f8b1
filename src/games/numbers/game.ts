/*
 * Runs a round of touching shuffled numbers in ascending order. Updates first count the preview
 * down to zero and only then add to the clock; from then on a touch either clears the next number
 * or costs a penalty, and clearing the last number ends the round. The single `round` object is
 * replaced at each init. The picture module draws from it and owns the grid against which touches
 * are tested.
 */
import { shuffle } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick, type PerLevel } from '../../engine/levels.ts';
import { countIn } from '../../kits/countdown.ts';
import { middle, squareAt } from '../../kits/grid.ts';
import about from './about.ts';
import { draw, grid, LIGHT, layout } from './picture.ts';
import type { Round } from './round.ts';

/** Cells per side. */
const SIZE: PerLevel<number> = { easy: 4, normal: 5, hard: 6 };
/** Seconds to study the board. */
const PREVIEW: PerLevel<number> = { easy: 5, normal: 4, hard: 3 };
/** Seconds added for a wrong touch. */
const PENALTY = 1;
/** The MIDI note of the number 1; every further number is a semitone higher. */
const FIRST_NOTE = 60;

let round: Round;

export default defineGame(about, {
  init() {
    const n = lvPick(SIZE, E.level);
    round = {
      n,
      nums: shuffle(Array.from({ length: n * n }, (_, i) => i + 1)),
      next: 1,
      prep: lvPick(PREVIEW, E.level),
      time: 0,
      wrong: 0,
      touchedAt: new Map(),
      finishedAt: null,
    };
    // Comes after the assignment, because the grid is fitted to the new round's `n`.
    layout(round);
    hudUpdate();
  },

  update(dt) {
    if (round.prep > 0) preview(dt);
    else round.time += dt;
    hudUpdate();
  },

  down(x, y) {
    const cell = squareAt(grid, x, y);
    // Ignores touches during the preview, beside the board and on cleared cells. After the last
    // number `next` is larger than every number, so no cell reacts any more.
    if (round.prep > 0 || cell < 0 || round.nums[cell] < round.next) return;
    round.touchedAt.set(cell, E.clock);
    if (round.nums[cell] === round.next) clear(cell);
    else penalise(cell);
    hudUpdate();
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const penalty = (): number => round.wrong * PENALTY;

function preview(dt: number): void {
  round.prep = countIn(round.prep, dt);
  if (round.prep === 0) E.haptic('medium');
}

function clear(cell: number): void {
  E.acted();
  E.burst(...middle(grid, cell), LIGHT, 8, 160, 2.5);
  // Must come before `next` rises: number 1 plays note 60 and number 16 plays note 75.
  E.sfx.note(FIRST_NOTE + round.next - 1, 0.12, 0.14);
  E.haptic('light');
  round.next++;
  if (round.next > round.nums.length) finish();
}

function penalise(cell: number): void {
  const [x, y] = middle(grid, cell);
  round.wrong++;
  E.clearPopups(x, y - 30, 40);
  E.popup(`+${PENALTY}초`, x, y - 30, '#FF5A79', 18);
  E.sfx.wrong();
  E.haptic('error');
}

function finish(): void {
  const { time, wrong } = round;
  round.finishedAt = E.clock;
  E.sfx.win();
  // The score is in milliseconds: 2.5 seconds with two mistakes give 4500. The delay equals the
  // time that the light wave from `finishedAt` takes to cross the board.
  E.end(null, {
    score: Math.round((time + penalty()) * 1000),
    delay: 0.5,
    stats: [
      ['순수 시간', `${time.toFixed(1)}초`],
      ['실수', `${wrong}회`],
      ['벌칙', `+${penalty()}초`],
    ],
  });
}

function hudUpdate(): void {
  const { prep, time, next, finishedAt } = round;
  E.hud({
    center: prep > 0 ? `외우기 ${Math.ceil(prep)}` : (time + penalty()).toFixed(1),
    right: finishedAt === null ? `다음 ${next}` : null,
  });
}
