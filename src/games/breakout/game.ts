/*
 * Runs a round of breakout. Input moves the paddle or serves the ball; update then lets the rules
 * fly the ball and answers the bounces they return with sound, points and effects. All state sits
 * in the one variable `round`, which init replaces and draw reads. An empty board leads to the
 * next stage, a ball below the canvas costs a life, and both go on through nextBall until no life
 * is left.
 */
import { keep } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { extendTrail } from '../../kits/ball.ts';
import { heldAxes } from '../../kits/steer.ts';
import about from './about.ts';
import { colorOf, draw, FLASH, type Scene } from './picture.ts';
import {
  attach,
  type Brick,
  build,
  cellBox,
  fly,
  isLost,
  LV,
  launch,
  movePaddle,
  newBoard,
  type Room,
  refit,
  speed,
} from './rules.ts';

const LIVES = 3;
const POINTS_PER_HIT_POINT = 10;
/** In px/s. */
const KEY_SPEED = 560;
/** Pixels that the paddle moves for each pixel of a drag. */
const DRAG_GAIN = 1.4;
const TRAIL = 10;

interface Round extends Scene {
  /** Counted from 1. */
  stage: number;
  /** Bricks broken. */
  broken: number;
}
let round: Round;

/**
 * The cap of 128 px applies before the level's factor: a canvas 390 px wide gives 109.2 px on
 * normal, and a very wide one up to 153.6 px on easy.
 */
function currentRoom(): Room {
  const pw = Math.min(0.28 * E.W, 128) * lvPick(LV, E.level).pw;
  return { w: E.W, h: E.H, top: E.top, py: E.bottom - 56, pw };
}
const ballSpeed = (): number => speed(lvPick(LV, E.level), round.stage, E.t);

export default defineGame(about, {
  init() {
    const board = newBoard(currentRoom());
    round = { board, lives: LIVES, stage: 1, broken: 0, trail: [], strikes: [], builtAt: 0, returnedAt: -1 };
    nextBall();
  },

  update(dt) {
    const { board } = round;
    // Comes before the `stuck` test, so that the keys also carry a resting ball along.
    movePaddle(board, heldAxes().x * KEY_SPEED * dt);
    if (board.stuck) return;
    for (const bounce of fly(board, ballSpeed(), dt)) {
      if (bounce === 'wall') E.sfx.bounce();
      else if (bounce === 'paddle') returned();
      else struck(bounce);
    }
    extendTrail(round.trail, board.bx, board.by, TRAIL);
    if (!board.bricks.length) clearStage();
    else if (isLost(board)) loseBall();
  },

  move(_x, _y, dx, _dy, id) {
    if (id === E.pointer.id) movePaddle(round.board, DRAG_GAIN * dx);
  },
  up() {
    serve();
    E.acted();
  },
  key(name) {
    if (name === ' ' || name === 'ArrowUp') serve();
  },

  revive() {
    round.lives = 1;
    nextBall();
    E.sfx.goal();
  },

  layout() {
    refit(round.board, currentRoom());
    // The old points are in the pixels of the former room and would not join up with the moved
    // ball.
    round.trail = [];
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const hud = (): void => E.hud({ lives: [round.lives, LIVES], right: `스테이지 ${round.stage}` });

function nextBall(): void {
  attach(round.board);
  round.trail = [];
  hud();
}

function serve(): void {
  // Every lifted finger ends up here, so without this test a ball in flight would be launched
  // again at a random angle.
  if (!round.board.stuck) return;
  launch(round.board, ballSpeed());
  E.sfx.bounce();
}

function returned(): void {
  round.returnedAt = E.clock;
  E.sfx.bounce();
  E.haptic('light');
}

/**
 * `brick` is the copy that `fly` made after the hit, so `hp` 0 means that it is already off the
 * board.
 */
function struck(brick: Brick): void {
  keep(round.strikes, ({ at }) => E.progress(at, FLASH) < 1);
  round.strikes.push({ brick, at: E.clock });
  if (brick.hp) {
    E.sfx.bounce();
    return;
  }
  const { x, y, w, h } = cellBox(round.board.room, brick);
  round.broken++;
  E.add(brick.max * POINTS_PER_HIT_POINT, x + w / 2, y, colorOf(brick));
  E.burst(x + w / 2, y + h / 2, colorOf(brick), 12, 220);
  E.sfx.pop();
  E.haptic('light');
}

function clearStage(): void {
  E.banner(`스테이지 ${round.stage} 클리어!`, 'star');
  E.sfx.clear();
  E.haptic('success');
  // The banner above names the finished stage; the new number must be set before `build` and
  // before nextBall shows it.
  round.stage++;
  round.board.bricks = build(round.stage);
  round.builtAt = E.clock;
  nextBall();
}

function loseBall(): void {
  round.lives--;
  E.shake(10);
  E.flash('#FF5A79', 0.25);
  E.sfx.wrong();
  E.haptic('heavy');
  if (round.lives) nextBall();
  else finish();
}

function finish(): void {
  // nextBall does not run after the last life, so the display must be told of the 0 here.
  hud();
  E.end(null, {
    stats: [
      ['클리어', `${round.stage - 1}스테이지`],
      ['깬 벽돌', `${round.broken}개`],
      ['시간', `${Math.round(E.t)}초`],
    ],
  });
}
