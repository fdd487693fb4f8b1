/*
 * Runs a round in which a dragged rectangle clears its apples if their digits add up to APPLE.sum,
 * until time runs out or no move is left. One module variable holds the round, which init replaces
 * and all handlers share. The pointer handlers build a drag, release judges it, and clear changes
 * the board. As long as round.practice is a number and not null, update counts practice time and
 * leaves the clock alone.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { showTimeLeft } from '../../kits/countdown.ts';
import { middle, nearestSquare } from '../../kits/grid.ts';
import about from './about.ts';
import { boxOf, draw, GOLD, grid, layout, RED } from './picture.ts';
import { POP, type Round } from './round.ts';
import { APPLE, applesIn, findMove, freshBoard, hasMove, type Rect, rectBetween, sumOf } from './rules.ts';

let round: Round;

export default defineGame(about, {
  init() {
    const time = lvPick(APPLE.time, E.level);
    const board = freshBoard(E.rand);
    const newcomer = E.best === null;
    round = {
      board,
      time,
      left: time,
      practice: newcomer ? 0 : null,
      hint: newcomer ? findMove(board) : null,
      drag: null,
      groups: 0,
      wait: 0,
      pops: [],
      miss: null,
    };
    layout();
  },

  update(dt) {
    if (round.practice === null) play(dt);
    else practise(round.practice, dt);
  },

  down(x, y, id) {
    const cell = nearestSquare(grid, x, y);
    // A drag in progress is kept, so a second finger cannot take it over.
    round.drag ??= { id, from: cell, to: cell };
  },
  move(x, y, _dx, _dy, id) {
    if (round.drag?.id === id) round.drag.to = nearestSquare(grid, x, y);
  },
  up(x, y, id) {
    if (round.drag?.id !== id) return;
    // The place of letting go counts, even if no move reported it.
    const rect = rectBetween(round.drag.from, nearestSquare(grid, x, y));
    round.drag = null;
    release(rect);
  },
  cancel(id) {
    // Without an id, any drag is dropped.
    if (id === undefined || round.drag?.id === id) round.drag = null;
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

// ── the clock ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A player without a record starts with a practice: the clock waits, and no apple is removed. */
function practise(before: number, dt: number): void {
  const seconds = before + dt;
  round.practice = seconds;
  E.hud({ bar: 1, barColor: '#3DDC97', right: '연습' });
  // True only in the frame that crosses six seconds, say from 5.99 to 6.01, so the banner comes
  // once.
  if (before < 6 && seconds >= 6)
    E.banner('연습 먼저! 빛나는 네모처럼 합이 10인 사과를 묶어 보세요 · 그동안 시간은 안 흘러요', 'bolt', 3600);
  if (seconds > APPLE.practiceMax) endPractice(false);
}

function endPractice(succeeded: boolean): void {
  // With practice at null the next update goes to play, and left still holds the full time.
  patch(round, { practice: null, hint: null, wait: 0 });
  if (!succeeded) {
    E.banner('이제 시간이 흐르기 시작해요', 'clock', 2200);
    return;
  }
  E.banner('좋아요! 이렇게 묶으면 지워져요 · 이제 진짜 시작!', 'sparkle', 2200);
  E.sfx.goal();
  E.haptic('success');
}

function play(dt: number): void {
  round.left -= dt;
  // Only a player who has cleared nothing yet gets a hint. Once it is set, this is no longer
  // called, so the banner does not repeat.
  if (!round.groups && !round.hint) giveHint(dt);
  const { left, time } = round;
  showTimeLeft(left, { seconds: time, urgentBelow: 15, color: '#FF8A5C' });
  if (left > 0) return;
  E.sfx.lose();
  finish('시간 종료');
}

function giveHint(dt: number): void {
  round.wait += dt;
  if (round.wait < APPLE.hintAt) return;
  round.hint = findMove(round.board);
  E.banner('합이 10이 되는 사과를 네모로 묶어 보세요', 'bolt', 3000);
}

/**
 * The last frame can push left below zero, hence the lower limit.
 */
const secondsLeft = (): number => Math.max(0, Math.ceil(round.left));

function finish(title: string): void {
  // Otherwise draw would go on showing the rectangle until the result appears.
  round.drag = null;
  E.end(null, {
    title,
    delay: 1,
    stats: [
      ['지운 사과', `${round.board.filter((digit) => !digit).length}개`],
      ['묶은 횟수', `${round.groups}번`],
      ['남은 시간', `${secondsLeft()}초`],
    ],
  });
}

// ── clearing apples ──────────────────────────────────────────────────────────────────────────────────────────────────

function release(rect: Rect): void {
  const cells = applesIn(round.board, rect);
  if (sumOf(round.board, cells) !== APPLE.sum) {
    // A tap or a lone apple is no attempt and passes without shake or sound.
    if (cells.length < 2) return;
    round.miss = { rect, at: E.clock };
    E.sfx.tick();
  } else if (round.practice === null) {
    clear(cells, rect);
  } else {
    // The apples stay on the board in practice. Digit 0 makes drawPop show just the ring.
    pop(cells, () => 0);
    E.acted();
    endPractice(true);
  }
}

function clear(cells: readonly number[], rect: Rect): void {
  const { board } = round;
  // board remains the old array, since map below makes a new one, so the pops keep the digits that
  // vanish.
  pop(cells, (cell) => board[cell]);
  round.board = board.map((digit, cell) => (cells.includes(cell) ? 0 : digit));
  round.groups++;
  round.hint = null;
  for (const cell of cells) E.burst(...middle(grid, cell), RED, 5, 160, 3);
  const { x, y, w } = boxOf(rect);
  E.add(cells.length, x + w / 2, y - 8, GOLD);
  // More apples sound higher: 2 give note 64, and 12 or more give 84.
  E.sfx.note(60 + 2 * Math.min(cells.length, 12), 0.12, 0.16);
  E.haptic('light');
  // Must look at the new board, after the cleared cells became 0.
  if (!hasMove(round.board)) finish('더 이상 10을 만들 수 없어요');
}

function pop(cells: readonly number[], digit: (cell: number) => number): void {
  // Finished pops are dropped here, while running ones go on beside the new ones.
  const running = round.pops.filter(({ at }) => E.progress(at, POP) < 1);
  round.pops = [...running, ...cells.map((cell) => ({ cell, digit: digit(cell), at: E.clock }))];
}
