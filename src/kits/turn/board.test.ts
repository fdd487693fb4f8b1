// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { E } from '../../engine/e.ts';
import type { RoundOptions } from '../../engine/round.ts';
import chessGame from '../../games/chess/game.ts';
import { view } from '../../games/chess/picture.ts';
import { chess } from '../../games/chess/rules.ts';
import about from '../../games/tictactoe/about.ts';
import { fakeStage } from '../../testing/stage.ts';
import { fakeTurnServer } from '../../testing/turn-match.ts';
import { middle } from '../grid.ts';
import { type Board, hasTurn, newBoard, playOwn, updateBoard } from './board.ts';
import { otherSeat, type TurnState, turnRules } from './rules.ts';

const phone = fakeStage();

/** A game for the test: "again" keeps the turn, "win" ends the game, and no move may be played twice. */
interface Words extends TurnState {
  /**
   * The moves of both seats in order; `play` looks here for repeats.
   */
  said: string[];
}
const words = turnRules<Words>({
  time: 30,
  init: () => ({ turn: 0, moves: 0, last: null, said: [] }),
  play(state, seat, m) {
    // A refused move must return false before the state is touched, because the tests go on
    // playing from the same position.
    if (typeof m !== 'string' || state.said.includes(m)) return false;
    state.said.push(m);
    state.moves++;
    // "win" leaves `turn` where it is and only sets `over`; "again" changes neither.
    if (m === 'win') state.over = { winner: seat, why: 'word' };
    else if (m !== 'again') state.turn = otherSeat(seat);
    return true;
  },
});

/** Starts that game. Every move takes half a second to land; `log` lists the hooks as they are called. */
function start(options: RoundOptions, aiMoves: string[] = []) {
  const log: string[] = [];
  // `init` replaces this placeholder while `phone.start` runs, so the return below already hands
  // out the real board.
  let board = {} as Board<Words, string>;
  const init = () => {
    board = newBoard<Words, string>({
      rules: words,
      moved({ seat, m }) {
        log.push(`${seat} ${m}`);
        return 0.5;
      },
      landed: () => log.push('landed'),
      loaded: () => log.push('loaded'),
      result: () => ({ title: 'own title', delay: 1, rows: [] }),
      aiDelay: [0.6, 0.3],
      // Answers at once with the next scripted move. A refused move is used up too, so the retry
      // gets the one after it.
      think: ({ play }) => play(aiMoves.shift() ?? ''),
    });
  };
  phone.start({ ...about, init, update: () => updateBoard(board), draw() {} }, options);
  return { board, log };
}

// "a" lands at 0.5 s and the AI answers 0.3 s later, at 0.8 s, with "a", which is refused as a
// repeat. Another 0.3 s later, at 1.1 s, it plays "b", between the two checks at 1.05 and 1.15 s.
// "c" is refused because "a" passed the turn.
test('the AI waits for the move to land and then for its delay, and thinks again after an illegal move', () => {
  const { board, log } = start({}, ['a', 'b']);
  expect([playOwn(board, 'a'), playOwn(board, 'c')]).toEqual([true, false]);
  phone.wait(1.05); // the AI tried "a" at 0.8 s
  expect(log).toEqual(['0 a', 'landed']);
  phone.wait(0.1);
  expect(log).toEqual(['0 a', 'landed', '1 b']);
});

// The move lands at 0.5 s, so at 0.45 s the round still runs. The result's delay of 1 s then ends
// at about 1.5 s, before the last check at 1.65 s.
test('the round ends when the deciding move has landed', () => {
  const { board } = start({});
  playOwn(board, 'win');
  phone.wait(0.45);
  expect(E.state).toBe('play');
  phone.wait(1.2);
  expect(phone.result).toMatchObject({ outcome: 'win', title: 'own title', stats: [['AI', '보통']] });
});

// The player has seat 1, so both moves are the opponent's: "again" keeps the turn at seat 0. The
// second starts when the first lands at 0.5 s, and the turn passes as soon as it is applied,
// before it lands.
test('online: two moves that arrive together are shown one after the other', () => {
  const server = fakeTurnServer(words, { you: 1 });
  const { board, log } = start({ online: server.match });
  server.play('again');
  server.play('a');
  phone.wait(0.4);
  expect([log, hasTurn(board)]).toEqual([['0 again'], false]);
  phone.wait(0.2);
  expect([log, hasTurn(board)]).toEqual([['0 again', 'landed', '0 a'], true]);
});

// A single frame has to log both moves and both landings, without the usual half second for each.
test('online: the result brings all waiting moves at once, so the game still names the ending', () => {
  const server = fakeTurnServer(words, { you: 1 });
  const { log } = start({ online: server.match });
  server.play('again');
  server.play('win');
  phone.frame();
  expect([log, E.state]).toEqual([['0 again', 'landed', '0 win', 'landed'], 'ending']);
  phone.wait(1.1);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: 'own title' });
});

// "again" leaves the turn with the player, so only the missing confirmation can refuse "a", even
// after the first move has had time to land.
test('online: a second move in a row waits until the first is confirmed', () => {
  const server = fakeTurnServer(words);
  const { board } = start({ online: server.match });
  playOwn(board, 'again');
  phone.wait(1);
  expect(playOwn(board, 'a')).toBe(false);
  server.confirm();
  expect(playOwn(board, 'a')).toBe(false); // the queued confirmation would undo it
  phone.frame();
  expect([playOwn(board, 'a'), server.sent]).toEqual([true, ['again', 'a']]);
});

// The board opens from the server's position, so "a" is in `said` although no hook was called.
test('online: moves made before the screen opened are not played twice', () => {
  const server = fakeTurnServer(words, { you: 1 });
  server.play('a');
  const { board, log } = start({ online: server.match });
  phone.frame();
  expect([board.pos.said, log]).toEqual([['a'], []]);
});

test('online: a move that does not fit loads its position, and the next move follows from there', () => {
  const server = fakeTurnServer(words, { you: 1 });
  const { board, log } = start({ online: server.match });
  // Makes the local position differ from the server's: "again" now counts as a repeat and is
  // refused, which forces the load. "a" then fits and is played in the same frame.
  board.pos.said = ['again'];
  server.play('again');
  server.play('a');
  phone.frame();
  expect([log, board.pos]).toEqual([['loaded', '0 a'], server.st]);
});

// Squares count row by row from the top left, so 53 is f2 and 39 is h4. The opponent's reply
// arrives together with the end of the match while g4 is still moving, and one frame must put the
// piece on 39 and start the ending.
test('online chess: the mating move is played although the result comes while the last move is animated', () => {
  vi.stubGlobal('Path2D', class {});
  const server = fakeTurnServer(chess);
  server.play({ from: 53, to: 45 }); // f3
  server.play({ from: 12, to: 28 }); // e5
  phone.start(chessGame, { online: server.match });
  for (const square of [54, 38]) phone.tap(...middle(view, square)); // g4
  phone.frame();
  server.confirm();
  server.play({ from: 3, to: 39 }); // Qh4#
  phone.frame();
  expect([chessGame._s.pos.st.b[39], E.state]).toEqual([-5, 'ending']);
  phone.wait(1.7);
  expect(phone.result).toMatchObject({ outcome: 'loss', title: '체크메이트 당했어요' });
  expect(phone.result?.stats.at(-1)).toEqual(['대결', '온라인']);
});

// With seat 1 the player moves second and is black, so the label must follow the seat and not
// assume that the player opens.
test("ranked: the HUD names the player's real side when the server's AI opens", () => {
  phone.start(chessGame, { online: fakeTurnServer(chess, { you: 1, ai: 'hard' }).match });
  expect(phone.hud.label).toBe('AI(백) vs 나(흑)');
});
