import { afterEach, beforeEach, expect, test } from 'vitest';
import { rng } from '../../base/seed.ts';
import { endsByPassing, goAi } from './ai.ts';
import { BLACK, type Color, create, type GoState, ILLEGAL, PASS, play, score, WHITE } from './core.ts';
import { fastPlay, isEye, load } from './playout.ts';
import { go } from './rules.ts';
import { candidates, guessDead, think, winsByPassing } from './search.ts';

// Not a spy, which would record each of the millions of calls.
const { random } = Math;
beforeEach(() => {
  Math.random = rng(7);
});
afterEach(() => {
  Math.random = random;
});

/** A square board from its rows, X for black and O for white. */
function position(rows: string, turn: Color = BLACK): GoState {
  const b = [...rows.replace(/\s/g, '')].map((mark) => '.XO'.indexOf(mark));
  return { ...create(Math.sqrt(b.length)), b, turn };
}

test.each([
  ['two groups fall to one stone without a liberty of its own', '.OX OX. X..', 0, 2, 'X.X .X. X..'],
  ['a group touched twice is counted once', '.OX OOX XX.', 0, 3, 'X.X ..X XX.'],
  ['a suicide is refused', '.O. O.. ...', 0, ILLEGAL, '.O. O.. ...'],
  ['so is the suicide of a group', '.XO OO. ...', 0, ILLEGAL, '.XO OO. ...'],
  ['an occupied point is refused', 'O.. ... ...', 0, ILLEGAL, 'O.. ... ...'],
])('%s', (_, before, point, captured, after) => {
  const g = position(before);
  expect(play(g, point)).toBe(captured);
  expect(g.b).toEqual(position(after).b);
  expect(g.caps[BLACK]).toBe(Math.max(captured, 0));
});

test('a ko is not retaken at once, but after other moves', () => {
  const g = position('.XO. XO.O .XO. ....');
  expect(play(g, 6)).toBe(1);
  const before = structuredClone(g);
  expect(play(g, 5)).toBe(ILLEGAL);
  expect(g).toEqual(before);
  expect([15, 12, 5].map((point) => play(g, point))).toEqual([0, 0, 1]);
});

test("the playouts' shortcut accepts exactly the moves that the rules accept", () => {
  const g = create(5);
  load(g);
  let captures = 0;
  for (let i = 0; i < 20_000; i++) {
    const point = Math.floor(Math.random() * 25);
    const captured = play(g, point);
    expect(fastPlay(point), `move ${g.moves}`).toBe(captured !== ILLEGAL);
    if (captured > 0) captures++;
    if (i % 400 === 399) load(Object.assign(g, create(5)));
  }
  expect(captures).toBeGreaterThan(200);
});

test.each([
  ['.X. X.. ...', 0, true],
  ['.X. XO. ...', 0, false],
  ['OX. X.X .X.', 4, true],
  ['OX. X.X .XO', 4, false],
  ['.X. X.. .X.', 4, false],
])('eye of black: %s at %i is %s', (rows, point, eye) => {
  load(position(rows));
  expect(isEye(point)).toBe(eye);
});

/** Both sides are alive; the stones at 10 and 70 are dead. */
const FINISHED = `
  .X.XXOO.O
  .O.XXO.OO
  .X.XXOO.O
  ..XXXOOOO
  XXXXXOO..
  X.XXXOO..
  XXX.XOOOO
  X.XXXO.XO
  XXX.XOO.O`;

test('the count finds the dead stones and adds them to territory and captures', () => {
  const g = { ...position(FINISHED), caps: { [BLACK]: 2, [WHITE]: 0 } };
  const dead = guessDead(g);
  expect([...dead]).toEqual([10, 70]);
  expect(score(g, dead)).toEqual({
    terr: { [BLACK]: 13, [WHITE]: 10 },
    caps: { [BLACK]: 3, [WHITE]: 1 },
    black: 16,
    white: 17.5,
    winner: WHITE,
    diff: 1.5,
  });
  expect(score(create(9), new Set())).toMatchObject({ black: 0, white: 6.5 });
});

// Lower case is dead.
test.each([
  [
    'stones left in a roomy territory',
    '..XOO.... ..XXO.... .XoXOOOO. ..oXXOXOO .X...XXXO .X....XXO ..o.X..XO .o.oX.oXX .........',
  ],
  ['a seki', '..OX.OX.. ..OX.OX.. ..OXXOX.. ..OOOXX.. ....OX... ....OX... ....OX... ....OX... ....OX...'],
  ['a group that only a sacrifice captures', '.X.oX.X ooooXX. XXXXXXX OOOOOOO .O.O.O. OOOOOOO .O.O.O.'],
  [
    'a weak stone after an early pass',
    'X........ ......... ......... ......... ....O.... ......... ......... ......... .........',
  ],
])('the count judges %s', (_, rows) => {
  const dead = [...rows.replaceAll(' ', '')].flatMap((mark, point) => ('xo'.includes(mark) ? [point] : []));
  expect(guessDead(position(rows.toUpperCase()))).toEqual(new Set(dead));
});

test.each([
  [9, 81],
  [13, 17],
  [19, 17],
])('an empty board of %i lines has %i candidates', (n, count) => {
  expect(candidates(create(n))).toHaveLength(count);
});

test('the AI wins a capturing race, and passes when only its eyes are left', () => {
  const race = position('.XOXO.. .XOXO.. .XOXO.. .XOXO.. .XOXO.. .XOXO.. .XO.O..');
  const before = structuredClone(race);
  expect(think(race, { playouts: 300, ms: 60_000 })).toBe(45);
  expect(race).toEqual(before);
  expect(think(position('.X.X XXXX XXXX XXXX'), { playouts: 300, ms: 60_000 })).toBe(PASS);
});

test('with fewer playouts than candidates the AI does not crawl along the top edge', () => {
  const moves = Array.from({ length: 8 }, () => think(create(9), { playouts: 40, ms: 60_000 }));
  expect(Math.max(...moves)).toBeGreaterThan(27);
});

test('the AI answers a pass with a pass only when it would win the count of a finished board', () => {
  const rows = '..XO. ..XO. ..XO. ..XO. ..XO.';
  const afterPass = (caps: number) => ({ ...position(rows), passes: 1, caps: { [BLACK]: caps, [WHITE]: 0 } });
  expect(goAi(afterPass(30), 'easy')).toBe(PASS);
  expect(goAi({ ...create(5), passes: 1 }, 'easy')).not.toBe(PASS);
  expect(goAi({ ...create(5), passes: 1, turn: WHITE }, 'easy')).not.toBe(PASS);
});

test.each([
  ['before a capture that is open to both sides', '.XOXOO. XXOXOOO .XOXOO. XXOXOOO .XOXOO. XXOXOOO .XO.XO.', false],
  ['after it', '.X.XOO. XX.XOOO .X.XOO. XX.XOOO .X.XOO. XX.XOOO .X.XXO.', true],
])('the AI, ahead if it moved first, answers a pass with a pass %s: %s', (_, rows, ends) => {
  expect(endsByPassing({ ...position(rows), passes: 1 })).toBe(ends);
});

test.each([
  ['a closed border', '..XO. ..XO. ..XO. ..XO. ..XO.', 1, true],
  ['an open border', '..XO. ..XO. ..XO. ..... .....', 1, false],
  ['an open border, but the eighth pass', '..XO. ..XO. ..XO. ..... .....', 8, true],
])('white, ahead by komi, ends the game by passing: %s', (_, rows, passes, ends) => {
  const g = position(rows, WHITE);
  const stones = g.b.filter(Boolean).length;
  expect(winsByPassing({ ...g, moves: stones + passes }, new Set())).toBe(ends);
});

test('two passes end a match at once, or wait for `finish` when the count is deferred', () => {
  const played = (defer: boolean) => {
    const state = { ...go.init({ size: 9 }), g: position(FINISHED), defer };
    expect([go.play(state, 0, 'pass'), go.play(state, 1, PASS), go.play(state, 0, PASS)]).toEqual([true, true, false]);
    return state;
  };
  const over = { winner: 1, why: 'count', score: { black: 14, white: 17.5 }, dead: [10, 70] };
  expect(played(false).over).toEqual(over);
  const deferred = played(true);
  expect(deferred).toMatchObject({ counting: true, over: null });
  go.finish?.(deferred, [10, 70]);
  expect(deferred).toMatchObject({ counting: false, over });
  expect(JSON.parse(JSON.stringify(deferred))).toEqual(deferred);
});
