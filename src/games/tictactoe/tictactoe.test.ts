/*
 * These tests check the sliding three-mark rules, the computer's choice of move, and the real game
 * on a fake stage. The rule tests build a state by replaying cells through `tictactoe.play`, and
 * the computer tests feed `tttAi` the marks of each side. The screen tests share one `phone`, so
 * input and waiting times add up within a test, and their order matters.
 */
import { expect, test, vi } from 'vitest';
import type { Level } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import { fakeStage } from '../../testing/stage.ts';
import { tttAi } from './ai.ts';
import game from './game.ts';
import { type TttState, tictactoe } from './rules.ts';

/**
 * Seats alternate by themselves because `state.turn` is read afresh for each cell. A refused move
 * is simply skipped, so the state stays as it was.
 */
const played = (...cells: number[]): TttState => {
  const state = tictactoe.init();
  for (const cell of cells) tictactoe.play(state, state.turn, cell);
  return state;
};

// ── rules ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const SIX = [0, 3, 1, 4, 8, 6]; // X on 0 1 8, O on 3 4 6
// Seven cells after `SIX` leave X with its newest three: 0 1 8, then 5, gives 1 8 5. With 2
// instead, X holds 1 8 2, so the row 0 1 2 is already broken. `turn` stays 0 after a win because
// `play` passes it on only while the round goes on.
test.each<[string, number[], Partial<TttState>]>([
  [
    'a fourth mark takes the oldest off the board',
    [...SIX, 5],
    {
      q: [
        [1, 8, 5],
        [3, 4, 6],
      ],
      over: null,
    },
  ],
  [
    'the oldest mark still holds its cell',
    [...SIX, 0],
    {
      q: [
        [0, 1, 8],
        [3, 4, 6],
      ],
      moves: 6,
    },
  ],
  ['the mark that leaves makes no line', [...SIX, 2], { over: null }],
  ['three in a line win', [0, 3, 1, 4, 2], { over: { winner: 0, why: 'line' }, turn: 0 }],
])('%s', (_, cells, expected) => {
  expect(played(...cells)).toMatchObject(expected);
});

test('the 60th move draws, unless it wins', () => {
  const last = (cell: number) => {
    // X holds 0 and 1 with 59 moves counted. Cell 8 makes no line and reaches the cap; cell 2
    // completes the row, which is tested before the cap.
    const state = { ...played(0, 3, 1, 4), moves: 59 };
    tictactoe.play(state, 0, cell);
    return state.over;
  };
  expect([last(8), last(2)]).toEqual([
    { winner: null, why: 'moves' },
    { winner: 0, why: 'line' },
  ]);
});

// ── the computer ─────────────────────────────────────────────────────────────────────────────────────────────────────

function match(x: Level, o: Level): TttState {
  const state = tictactoe.init();
  // The move cap ends this loop at the latest, provided `tttAi` picks empty cells: refused moves
  // are not counted.
  while (!state.over) {
    const { q, turn } = state;
    tictactoe.play(state, turn, tttAi(q[turn], q[1 - turn], turn ? o : x));
  }
  return state;
}

test('perfect play wins as the opener within 13 moves, against perfect play in exactly 13', () => {
  for (let i = 0; i < 20; i++) {
    const { over, moves } = match('hard', 'easy');
    expect([over?.winner, moves <= 13]).toEqual([0, true]);
  }
  expect(match('hard', 'hard')).toMatchObject({ over: { winner: 0 }, moves: 13 });
});

test.each<Level>(['normal', 'hard'])('"%s" always takes a win', (level) => {
  // Cell 5 would block 3 4 5, but 2 wins at once.
  for (let i = 0; i < 20; i++) expect(tttAi([0, 1], [3, 4], level)).toBe(2);
});

// ── the screen ───────────────────────────────────────────────────────────────────────────────────────────────────────

const phone = fakeStage();
const tapCentre = () => phone.tap(E.W / 2, (E.top + E.bottom) / 2);

test('against the computer: it answers after a moment, and a taken cell is refused', () => {
  const wrong = vi.spyOn(E.sfx, 'wrong');
  phone.start(game, { level: 'easy' });
  tapCentre();
  // The single `wrong` call expected below must come from the second tap, so this key has to be
  // ignored silently.
  phone.key('1'); // while the computer thinks
  phone.wait(0.4);
  expect(game._s.pos.q).toEqual([[4], []]);
  phone.wait(0.1);
  expect(game._s.pos.q[1]).toHaveLength(1);
  tapCentre();
  expect(wrong).toHaveBeenCalledOnce();
});

test('two players: they open in turn, and the winning line is seen before the result', () => {
  const opener = () => {
    phone.start(game, { p2: true });
    return game._s.pos.turn;
  };
  // The third start leaves seat 0 to open, so keys 1, 2 and 3 below belong to 1P.
  expect([opener(), opener(), opener()]).toEqual([0, 1, 0]);
  for (const key of ['1', '4', '2', '5', '3']) phone.key(key);
  phone.wait(1.2);
  expect([phone.result, phone.texts.at(-1)]).toEqual([null, '1P 승리!']);
  phone.wait(0.2);
  expect(phone.result).toMatchObject({ outcome: 'win', title: '1P 승리!' });
  expect(phone.result?.stats).toEqual([
    ['수', '5수'],
    ['선공', '1P'],
    ['모드', '둘이 하기'],
  ]);
});
