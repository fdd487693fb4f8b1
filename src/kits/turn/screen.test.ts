// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { Seat } from '../../base/terms.ts';
import { E } from '../../engine/e.ts';
import chessGame from '../../games/chess/game.ts';
import { view } from '../../games/chess/picture.ts';
import { chess } from '../../games/chess/rules.ts';
import ticTacToe from '../../games/tictactoe/game.ts';
import { tictactoe } from '../../games/tictactoe/rules.ts';
import { createTurnMatch } from '../../net/turn-match.ts';
import { fakeStage } from '../../testing/stage.ts';
import { middle } from '../grid.ts';
import type { TurnState } from './rules.ts';

const phone = fakeStage();
const online = <S extends TurnState>(st: S, you: Seat) =>
  createTurnMatch({
    t: 'start',
    kind: 'turn',
    game: 'any',
    you,
    opp: { nick: '하늘고래', cos: {} },
    time: 30,
    rk: 'k',
    st,
    turn: st.turn,
    left: 30_000,
  });

test('the deciding move is played although the verdict comes with it, while the last one still moves', () => {
  vi.stubGlobal('Path2D', class {});
  const st = chess.init();
  const play = (from: number, to: number) => chess.play(st, st.turn, { from, to });
  play(53, 45); // f3
  play(12, 28); // e5
  // The match gets a snapshot, since `play` goes on changing `st`, which acts as the server's
  // board.
  const match = online(structuredClone(st), 0);
  phone.start(chessGame, { online: match });
  // Squares count row by row from a8: 54 is 6 * 8 + 6, which is g2, and 38 is g4.
  for (const square of [54, 38]) phone.tap(...middle(view, square)); // g4
  phone.frame();
  play(54, 38);
  // Confirms g4. `pump` hands the player's own move to `confirm`, which uses only the position, so
  // `m` can be null.
  match.onMessage({ t: 'mv', seat: 0, m: null, st: structuredClone(st), turn: 1, n: 3 });
  play(3, 39); // mate
  match.onMessage({ t: 'mv', seat: 1, m: { from: 3, to: 39, promo: 0 }, st, turn: 0, n: 4 });
  match.onMessage({ t: 'end', r: 'loss', why: 'mate', st });
  // The match has its result while g4 is still moving, so `pump` no longer asks `busy`: it
  // confirms g4 and plays the mate in this one frame, and the round ends in it too.
  phone.frame();
  expect([chessGame._s.st.b[39], E.state]).toEqual([-5, 'ending']);
  phone.wait(1.7);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '체크메이트 당했어요' });
  expect(phone.result?.stats.at(-1)).toEqual(['대결', '온라인']);
});

test('a move that does not fit the board loads the position of the server', () => {
  const played = (...cells: number[]) => {
    const st = tictactoe.init();
    for (const cell of cells) tictactoe.play(st, st.turn, cell);
    return st;
  };
  const match = online(played(0, 3, 1, 4), 1);
  phone.start(ticTacToe, { online: match });
  // On the local board seat 0 holds 0 and 1, seat 1 holds 3 and 4. Cell 4 is taken, so `play`
  // returns false and `follow` loads `st`, where seat 0 holds 7, 8 and 4.
  match.onMessage({ t: 'mv', seat: 0, m: 4, st: played(7, 3, 8, 5, 4), turn: 1, n: 5 });
  phone.frame();
  expect(ticTacToe._s.q).toEqual([
    [7, 8, 4],
    [3, 5],
  ]);
});
