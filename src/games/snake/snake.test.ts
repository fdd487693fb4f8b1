/*
 * Plays real rounds of snake on a fake stage and checks the field, the score and the engine's
 * state. `begin` starts a round and overwrites parts of its field, then `moves` or `phone.wait`
 * lets frames pass. The tests keep hold of the field object that `begin` returns, which works
 * because the rules change it in place. Engine hooks and mocks are shared between tests, so they
 * are reset after each one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { DIRS } from '../../base/geometry.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { fakeStage } from '../../testing/stage.ts';
import snake from './game.ts';
import { COLS, type Field, ROWS } from './rules.ts';

const phone = fakeStage();
const at = (x: number, y: number) => y * COLS + x;
const { up, left, right } = DIRS;

/** Just before a move, with the food out of the dir unless a test places it. */
function begin(field: Partial<Field> = {}): Field {
  phone.start(snake, { level: 'normal' });
  const body = field.body ?? snake._s.field.body;
  // `prev` follows a replaced body, since the picture pairs the two by index.
  patch(snake._s.field, { food: at(0, 25), prev: body, ...field });
  return snake._s.field;
}
/** Runs until the snake has moved so often. */
function moves(n: number): void {
  // `wait` falls from frame to frame and jumps up only when a move adds the step, so the inner
  // loop ends at the first rise. It also ends when a crash or a win stops play.
  for (let i = 0; i < n; i++)
    for (let wait = 99; snake._s.wait < wait && E.state === 'play'; phone.frame()) wait = snake._s.wait;
}
afterEach(() => {
  vi.restoreAllMocks();
  E.onRevive = null;
});

test.each([
  ['a turn back is none', 'ArrowLeft', [right, right]],
  ['two quick turns make a U, one a move', 'w A', [up, left]],
  ['a turn is told once', 'w w ArrowUp', [up, up]],
  ['a third one within a move is lost', 'w a s', [up, left]],
])('%s', (_, keys, dirs) => {
  const field = begin();
  for (const key of keys.split(' ')) phone.key(key);
  expect(
    dirs.map(() => {
      // The direction is read after each single move, which shows the queue giving out one turn at
      // a time.
      moves(1);
      return field.dir;
    }),
  ).toEqual(dirs);
});

test('a round begins with a second to get ready', () => {
  const field = begin();
  phone.wait(0.9);
  expect(field.body[0]).toBe(at(5, 13));
  // 1.1 seconds in all: past the first move at 1, but short of the second at 1.13.
  phone.wait(0.2);
  expect(field.body[0]).toBe(at(6, 13));
});

test('a long swipe turns at each corner; a second finger steers nothing', () => {
  const field = begin();
  phone.press(100, 400, 1);
  // 22 pixels up, just enough for a turn. The anchor moves here, and the next point lies 24 pixels
  // to its left.
  phone.move(104, 378, 1);
  phone.move(80, 374, 1);
  expect(field.queue).toEqual([up, left]);
  field.queue = [];
  phone.press(80, 500, 2);
  phone.move(80, 600, 2);
  // One pixel from the first finger's anchor. Had the second finger moved that anchor to (80,
  // 500), this would count as 126 pixels up.
  phone.move(79, 374, 1);
  expect(field.queue).toEqual([]);
});

test('a finger that moves while the round is paused steers nothing', () => {
  const field = begin();
  phone.press(100, 400);
  pauseGame();
  phone.move(100, 500);
  resumeGame();
  // One pixel from where the finger was on resuming, but 101 from where it was pressed.
  phone.move(100, 501);
  expect(field.queue).toEqual([]);
});

test('the head may enter the cell that the tail leaves, but no other of its own', () => {
  // The head at (5, 5) turns right into (6, 5), which is the tail here. In the second round a
  // fifth part follows, so that cell stays occupied.
  const ring = [at(5, 5), at(5, 6), at(6, 6), at(6, 5)];
  const field = begin({ body: ring, dir: right });
  moves(1);
  expect([E.state, field.body[0]]).toEqual(['play', at(6, 5)]);
  begin({ body: [...ring, at(7, 5)], dir: right });
  moves(1);
  expect(E.state).toBe('ending');
});

test('food makes it longer at the tail and faster, gold only longer', () => {
  // 0.1 is below the gold chance of 0.18.
  vi.spyOn(Math, 'random').mockReturnValue(0.1); // gold comes with every red one
  const field = begin({ food: at(6, 13) });
  const tail = field.body[2];
  moves(1);
  expect(field.body).toEqual([at(6, 13), at(5, 13), at(4, 13), tail]);
  expect([E.score, snake._s.step, field.gold]).toEqual([1, 0.1275, expect.any(Number)]);
  field.gold = at(7, 13);
  moves(1);
  expect([E.score, snake._s.step, field.gold, field.body.length]).toEqual([4, 0.1275, null, 5]);
});

test('golden food is gone after six seconds', () => {
  const field = begin({ gold: at(3, 3), goldLeft: 6, food: at(0, 25) });
  // Holds the snake still, so that only the gold's time runs.
  snake._s.wait = 99;
  phone.wait(5.9);
  expect(field.gold).toBe(at(3, 3));
  phone.wait(0.2);
  expect([field.gold, field.food]).toEqual([null, at(0, 25)]);
});

/** Winds through the whole board from the lower end up to the top left corner, where one cell is free. */
const ALL_BUT_ONE = Array.from({ length: COLS * ROWS }, (_, i) => {
  // Even rows run right and odd rows left, so neighbours in the list are neighbours on the board.
  // Dropping the first entry frees (0, 0) and leaves the head at (1, 0).
  const y = Math.floor(i / COLS);
  return at(y % 2 ? COLS - 1 - (i % COLS) : i % COLS, y);
}).slice(1);

test('the last cell: gold keeps the red food away from it, and whoever eats it has won', () => {
  const field = begin({ body: ALL_BUT_ONE, dir: left, food: null, gold: at(0, 0), goldLeft: 0.01 });
  phone.frame();
  expect([field.gold, field.food]).toEqual([null, at(0, 0)]);
  E.onRevive = vi.fn();
  moves(1);
  phone.wait(1);
  // A full board is a final end, so no revive is offered.
  expect(E.onRevive).not.toHaveBeenCalled();
  expect(phone.result).toMatchObject({ title: '판을 가득 채웠어요!', score: 1 });
  expect(phone.result?.stats[0]).toEqual(['길이', '390칸']);
});

test.each([
  ['on along the wall', '', [at(14, 5), at(13, 5), at(12, 5)], at(14, 4)],
  ['on along the wall when told to turn back', 'a', [at(14, 5), at(13, 5), at(12, 5)], at(14, 4)],
  ['the other way along the wall when told to', 's', [at(14, 5), at(13, 5), at(12, 5)], at(14, 6)],
  ['straight on when told to crash again', 'd', [at(14, 5), at(14, 6), at(14, 7)], at(14, 4)],
  ['back to front when its head is boxed in', '', [at(14, 0), at(13, 0), at(13, 1), at(14, 1), at(14, 2)], at(14, 3)],
])('a revived snake waits a second, then goes %s', (_, key, body, next) => {
  E.onRevive = () => {};
  const field = begin({ body, dir: right });
  moves(1);
  expect(E.state).toBe('revive');
  E.reviveNow();
  phone.key(key);
  phone.wait(0.9);
  // The length shows that the crash and the rescue cost no part.
  expect(field.body).toHaveLength(body.length);
  moves(1);
  expect([E.state, field.body[0]]).toEqual(['play', next]);
});
