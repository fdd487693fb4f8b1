/*
 * Checks the falling-block game, first its rules for dealing, rotation and row removal, then full
 * rounds on a fake stage. Rule tests build wells from text and compare cells as "column,row"
 * strings. Round tests use begin to swap in a chosen piece and well, then send keys, taps or drags
 * and let simulated time pass, which pins down the timing of locks, repeats and drops.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { centerOf } from '../../testing/hands.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { creaturesIn } from './jelly.ts';
import { buttons, grid } from './picture.ts';
import {
  cellsOf,
  draw7,
  emptyWell,
  type Kind,
  moved,
  newPiece,
  type Piece,
  rotated,
  type Well,
  withoutRows,
  withPiece,
} from './rules.ts';

/** A well whose lowest rows are these; "#" is a block. */
const wellOf = (...rows: string[]): Well => [
  ...emptyWell().slice(rows.length),
  ...rows.map((row) => [...row].map((mark) => (mark === '#' ? { kind: 'O' as const, id: 0, eye: false } : null))),
];
const turned = (piece: Piece): Piece => rotated(emptyWell(), piece) ?? piece;
/**
 * Sorted, so the order in which cellsOf lists the cells does not matter. An undefined piece, from
 * a refused rotation, stays undefined.
 */
const cellsText = (piece?: Piece) => piece && cellsOf(piece).sort().join(' ');

test('every seven pieces hold each kind once', () => {
  // The same array goes into each draw, so the later rounds also cover a bag that has run out.
  const bag: Kind[] = [];
  for (let i = 0; i < 3; i++) expect(new Set(Array.from({ length: 7 }, () => draw7(bag))).size).toBe(7);
});

const UPRIGHT_I = turned(newPiece('I')); // in column 5
/**
 * Only column 5 is open, six rows deep.
 */
const SHAFT = wellOf(...Array(6).fill('#####.####'));

test.each([
  ['clockwise in the open', emptyWell(), moved(newPiece('J'), 0, 2), '4,2 4,3 4,4 5,2'],
  ['two columns off the left wall', emptyWell(), moved(UPRIGHT_I, -5, 3), '0,4 1,4 2,4 3,4'],
  ['one column off the right wall', emptyWell(), moved(UPRIGHT_I, 4, 3), '6,4 7,4 8,4 9,4'],
  ['one row up from the floor', emptyWell(), moved(newPiece('T'), 0, 18), '4,17 4,18 4,19 5,18'],
  ['not at all in a shaft', SHAFT, moved(UPRIGHT_I, 0, 17), undefined],
])('a piece rotates %s', (_, well, piece, cells) => {
  expect(cellsText(rotated(well, piece))).toBe(cells);
});

test('a piece stays one creature when a row is cleared from it, and loses its eyes with that row', () => {
  // The piece fills (4,17), (4,18), (5,18) and (4,19). Without row 18 the top cell moves down a
  // row, and two cells with id 1 remain, starting at y 18.
  const well = withPiece(emptyWell(), moved(turned(newPiece('T')), 0, 17), 1);
  expect(creaturesIn(well, []).get(1)).toMatchObject({ pattern: '#.|##|#.', eye: [4, 18] });
  expect(creaturesIn(withoutRows(well, [18]), []).get(1)).toMatchObject({ pattern: '#|#', y: 18, eye: undefined });
});

const phone = fakeStage();
afterEach(() => {
  // The clock spy and the revive hook are shared by the tests and would leak into the next one.
  vi.restoreAllMocks();
  E.onRevive = null;
});

function begin(piece: Piece, well = emptyWell(), level: 'easy' | 'hard' = 'easy') {
  phone.start(game, { level });
  patch(game._s, { piece, well });
  return game._s;
}

test('four rows score by the level before they count; then the stack collapses and the level rises', () => {
  const round = begin(UPRIGHT_I, wellOf('#.........', ...Array(4).fill('#####.####')), 'hard');
  round.lines = 6;
  phone.key(' ');
  expect([E.score, phone.hud.banner]).toEqual([2 * 17 + 8000, '4줄 클리어!']);
  phone.key(' '); // no piece falls while the rows burst
  phone.wait(0.3);
  expect(round).toMatchObject({ well: wellOf('#.........'), level: 11, pieces: 2 });
  expect(phone.hud).toMatchObject({ right: '10줄', banner: '레벨 11! 속도가 빨라져요' });
});

test('moves on the ground put the lock off fifteen times, and no more', () => {
  const round = begin(moved(newPiece('O'), 0, 18));
  // Each wait of 0.4 s is shorter than the lock delay. The sixteenth move no longer restarts it,
  // so 0.4 + 0.15 s after the fifteenth the piece locks.
  for (let i = 0; i < 16; i++) {
    phone.wait(0.4);
    phone.key(i % 2 ? 'ArrowLeft' : 'ArrowRight');
  }
  expect(round.pieces).toBe(1);
  phone.wait(0.15);
  expect(round.pieces).toBe(2);
});

test('a double tap on the button drops one piece, a quick player of the keys drops four in a second', () => {
  const round = begin(newPiece('O'));
  const [x, y] = centerOf(buttons[4]);
  phone.tap(x, y);
  phone.wait(0.3);
  phone.tap(x, y);
  // The second tap, 0.3 s after the first, is ignored. Keys have no such long guard: four presses
  // 0.25 s apart all count, from 2 pieces to 6.
  expect(round.pieces).toBe(2);
  for (let i = 0; i < 4; i++) {
    phone.key(' ');
    phone.wait(0.25);
  }
  expect(round.pieces).toBe(6);
});

test('a drop that comes just after a piece has locked by itself does not drop the next one', () => {
  const round = begin(moved(newPiece('O'), 0, 18));
  // Just long enough for the resting piece to lock by itself, so the key press comes right behind
  // the lock.
  phone.wait(0.55);
  phone.key(' ');
  expect(round.pieces).toBe(2);
  phone.wait(0.3);
  phone.key(' ');
  expect(round.pieces).toBe(3);
});

test('a held button repeats after a delay, until it is released or the game is paused', () => {
  const round = begin(newPiece('O'));
  const soft = buttons[3];
  phone.press(soft.x + 5, soft.y + 5);
  phone.wait(0.15);
  expect(E.score).toBe(1);
  phone.wait(0.2);
  // One row at the press and four repeats by 0.35 s, at one point a row.
  expect(E.score).toBe(5);
  pauseGame();
  resumeGame();
  phone.wait(0.3);
  // The finger was never lifted, yet nothing more is scored: the pause ended the hold.
  expect([E.score, round.piece?.y]).toEqual([5, 5]);
});

// Columns are the finger's travel in cells, across and down, then the milliseconds until release.
// The last two rows differ only in time: 400 ms lowers the piece by three rows, 100 ms drops it to
// the floor.
test.each([
  ['a tap rotates', 0.1, 0.1, 100, '4,0 4,1 4,2 5,1'],
  ['a long press does nothing', 0, 0, 400, '3,1 4,0 4,1 5,1'],
  ['a drag shifts by the cell', -2, 0, 100, '1,1 2,0 2,1 3,1'],
  ['a slow drag down is a soft drop', 0, 4, 400, '3,4 4,3 4,4 5,4'],
  ['a flick down is a hard drop', 0, 4, 100, '3,19 4,18 4,19 5,19'],
])('%s', (_, across, down, ms, cells) => {
  const round = begin(newPiece('T'));
  // A fixed clock makes the length of the gesture exact, however fast the test runs.
  const now = vi.spyOn(performance, 'now').mockReturnValue(0);
  const [x, y] = [200 + across * grid.cell, 300 + down * grid.cell];
  phone.press(200, 300);
  phone.move(x, y);
  now.mockReturnValue(ms);
  phone.release(x, y);
  // A hard drop locks at once, so its piece is found in landed; otherwise the falling piece is
  // read.
  expect(cellsText(round.landed?.piece ?? round.piece ?? undefined)).toBe(cells);
});

test('a blocked entry ends the round; a revive empties the upper half; a lock above the well ends it again', () => {
  E.onRevive = () => {};
  // Column 0 stays open, so no row is ever full. Only rows 0 and 1 are free, and the dropped O
  // piece fills its part of them, which blocks the next entry.
  const tower = wellOf(...Array(18).fill('.#########'));
  const round = begin(newPiece('O'), tower);
  phone.key(' ');
  expect([E.state, round.pieces]).toEqual(['revive', 2]);
  E.reviveNow();
  expect([round.well.filter((row) => row.some(Boolean)).length, round.pieces]).toEqual([10, 3]);

  // Upright in column 8, the piece rests on the tower with two cells above row 0. Its lock ends
  // the round and leaves the well the very same object.
  patch(round, { well: tower, piece: moved(UPRIGHT_I, 3, -1) });
  phone.wait(1.6);
  expect(round.well).toBe(tower);
  expect(phone.result?.stats).toEqual([
    ['지운 줄', '0줄'],
    ['레벨', '1'],
    ['블록', '3개'],
  ]);
});
