/*
 * Checks, for six board games, that the keyboard cursor first appears where the last press was. A
 * table gives each game a square and the point at its middle. The shared test body starts a round
 * for two, taps that point, presses an arrow key and reads `cursor` from the game's state.
 */
import { expect, test } from 'vitest';
import checkers from '../../games/checkers/game.ts';
import { view as checkersView } from '../../games/checkers/picture.ts';
import chess from '../../games/chess/game.ts';
import { view as chessView } from '../../games/chess/picture.ts';
import go from '../../games/go/game.ts';
import { view as goView } from '../../games/go/picture.ts';
import gomoku from '../../games/gomoku/game.ts';
import { view as gomokuView } from '../../games/gomoku/picture.ts';
import hex from '../../games/hex/game.ts';
import { center } from '../../games/hex/layout.ts';
import janggi from '../../games/janggi/game.ts';
import { view as janggiView } from '../../games/janggi/picture.ts';
import { fakeStage } from '../../testing/stage.ts';
import { middle } from '../grid.ts';

const phone = fakeStage();

test.each([
  { game: checkers, square: 42, place: () => middle(checkersView, 42) },
  { game: chess, square: 51, place: () => middle(chessView, 51) },
  { game: go, square: 30, place: () => middle(goView, 30) },
  { game: gomoku, square: 30, place: () => middle(gomokuView, 30) },
  { game: hex, square: 13, place: () => center(13) },
  { game: janggi, square: 58, place: () => middle(janggiView, 58) },
])('$game.id: after a press on a square, the first arrow key shows the cursor there', ({ game, square, place }) => {
  phone.start(game, { p2: true });
  // One Enter for each side. A game without this step is unaffected, as `cursorKey` returns false
  // for Enter while the cursor is hidden.
  for (const _side of ['초', '한']) {
    phone.key('Enter'); // arranges the pieces of janggi
    phone.wait(0.6);
  }
  phone.tap(...place());
  // With `cursor` at -1, `cursorKey` takes the start square whatever the direction; a second arrow
  // would step to a neighbour.
  phone.key('ArrowUp');
  expect(game._s.cursor).toBe(square);
});
