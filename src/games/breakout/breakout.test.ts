/*
 * Tests breakout at two depths. The first tests call the rules directly on a hand-made board in a
 * fixed room, so the expected numbers can be worked out by hand. The later ones start the whole
 * game on a fake stage, change its round through `_s`, let frames pass and read the display and
 * the result.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { type Board, type Brick, build, cellBox, fly, LV, newBoard, speed } from './rules.ts';

const phone = fakeStage();
// The tests share one stage and the global E, so a mocked Math.random, a revive handler or a
// resized window would leak into the next test.
afterEach(() => {
  vi.restoreAllMocks();
  E.onRevive = null;
  phone.resize(390, 844);
});

/** In this room the brick `BRICK` spans x from 152 to 216 and y from 176 to 196. */
const ROOM = { w: 578, h: 800, top: 100, py: 700, pw: 100 };
/**
 * A brick is (578 - 2 * 12 - 7 * 6) / 8 = 64 px wide, so column 2 starts at 12 + 2 * 70 = 152 and
 * row 2 at 100 + 24 + 2 * 26 = 176.
 */
const BRICK: Brick = { row: 2, column: 2, hp: 2, max: 2 };
const inFlight = (state: Partial<Board>): Board => ({
  ...newBoard(ROOM),
  bricks: [{ ...BRICK }],
  stuck: false,
  ...state,
});
const angleOf = ({ bvx, bvy }: Board) => Math.atan2(bvx, -bvy);

// Stage 3 has 7 rows of 8 less 9 holes, which makes 47; its two tough rows lose one brick to a
// hole, which leaves 15.
test.each([
  [1, 40, 0],
  [2, 48, 8],
  [3, 47, 15],
  [9, 54, 22],
])('stage %d has %d bricks, %d of them tough', (stage, all, tough) => {
  const bricks = build(stage);
  expect([bricks.length, bricks.filter(({ hp }) => hp === 2).length]).toEqual([all, tough]);
});

test('the ball gets faster with time and stage, up to a limit', () => {
  expect([speed(LV.normal, 1, 60), speed(LV.normal, 2, 0), speed(LV.normal, 7, 100)]).toEqual([520, 475, 720]);
});

test.each([
  [0, 0],
  [-57, -1.05],
])('the fastest ball, %d px off the centre of the paddle, leaves at %d rad', (offset, angle) => {
  // The offset of -57 is past the paddle's half width of 50 but within the ball's radius of 8
  // beyond it, so the ball still bounces, at the clamped end angle.
  const board = inFlight({ bx: 289 + offset, by: 680, bvy: 1 });
  expect(fly(board, 800, 0.05)).toEqual(['paddle']);
  expect(angleOf(board)).toBeCloseTo(angle);
});

test.each([
  { from: 'below', ball: { bx: 180, by: 210, bvx: 1, bvy: -3 }, signs: [1, 1] },
  { from: 'the left', ball: { bx: 138, by: 188, bvx: 3, bvy: -1 }, signs: [-1, -1] },
])('a ball from $from bounces off a tough brick with one hit', ({ ball, signs }) => {
  const board = inFlight({ ...ball, idle: 5 });
  expect(fly(board, 800, 0.05)).toEqual([{ ...BRICK, hp: 1 }]);
  expect([Math.sign(board.bvx), Math.sign(board.bvy), board.idle]).toEqual([...signs, 0]);
});

// At idle 14 the bend would be 0.06 + 0.03 * 8 = 0.3 rad, which is capped at 0.28. At idle 7 the
// bent path is too flat, so its vertical share is raised to 0.35.
test.each([
  { case: 'is left alone at first', idle: 5, bvy: -300, angle: Math.PI / 4 },
  { case: 'is bent after 6 s', idle: 14, bvy: -300, angle: Math.PI / 4 + 0.28 },
  { case: 'never flies flat then', idle: 7, bvy: -60, angle: Math.acos(0.35) },
  { case: 'is aimed at a brick after 15 s', idle: 16, bvy: 300, angle: Math.atan2(184 - 8, 600 - 186) },
])('off a wall, a ball that hits no brick $case', ({ idle, bvy, angle }) => {
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const board = inFlight({ bx: 8, by: 600, bvx: -300, bvy, idle });
  expect(fly(board, 400, 0.001)).toEqual(['wall']);
  expect(angleOf(board)).toBeCloseTo(angle);
});

test('the last brick pays by its hit points and clears the stage', () => {
  phone.start(game);
  const { board } = game._s;
  const { x, y } = cellBox(board.room, BRICK);
  // The brick has one hit point left but pays 20, because the score counts its `max` of 2.
  patch(board, { bricks: [{ ...BRICK, hp: 1 }], stuck: false, bx: x + 10, by: y + 40, bvy: -1 });
  phone.wait(0.2);
  expect(phone.hud).toMatchObject({ center: '20', right: '스테이지 2', banner: '스테이지 1 클리어!' });
  expect([board.bricks.length, board.stuck]).toEqual([48, true]);
});

test('three balls, and one more after the revive', () => {
  E.onRevive = () => {};
  phone.start(game);
  const loseBall = () => {
    // The tap serves the ball first, since update tests for a loss only while the ball is in
    // flight.
    phone.tap(100, 600);
    game._s.board.by = 900;
    phone.frame();
    return [phone.hud.lives?.[0], E.state].join(' ');
  };
  expect([loseBall(), loseBall(), loseBall()]).toEqual(['2 play', '1 play', '0 revive']);
  E.reviveNow();
  expect([phone.hud.lives, game._s.board.stuck]).toEqual([[1, 3], true]);
  E.t = 59.5;
  expect(loseBall()).toBe('0 ending');
  phone.wait(1);
  expect(phone.result?.stats).toEqual([
    ['클리어', '0스테이지'],
    ['깬 벽돌', '0개'],
    ['시간', '60초'],
  ]);
});

test('a window that shrinks keeps the ball above the paddle, and lifts no ball from below it', () => {
  phone.start(game);
  const { board } = game._s;
  patch(board, { stuck: false, by: board.room.py - 60, bvy: 1 });
  phone.resize(320, 600);
  phone.wait(0.2);
  expect([game._s.lives, board.px, board.bvy < 0]).toEqual([3, 160, true]);
  board.by = board.room.py + 30;
  phone.resize(320, 590);
  expect(board.by).toBeGreaterThan(board.room.py + 20);
});
