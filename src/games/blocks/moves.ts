// The life of a piece: it enters, falls, is moved by the player, locks, and may clear rows or end the round.

import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { lineCount } from '../../kits/words.ts';
import { REACTION_MS } from '../../ui/second-tap.ts';
import { grid } from './picture.ts';
import { CLEAR_TIME, type Round } from './round.ts';
import {
  cellsOf,
  draw7,
  dropped,
  fallInterval,
  fullRows,
  grounded,
  hit,
  levelAfter,
  moved,
  newPiece,
  type Piece,
  pointsFor,
  rotated,
  withoutRows,
  withPiece,
} from './rules.ts';

/** Seconds on the ground after which a piece locks, and how often a move may restart them. */
const LOCK_DELAY = 0.5;
const MAX_RESETS = 15;
/** Points per row that the player drops a piece. */
const DROP_POINTS = { soft: 1, hard: 2 };

export function spawn(round: Round): void {
  const [kind, ...later] = round.next;
  const piece = newPiece(kind);
  patch(round, { piece, next: [...later, draw7(round.bag)], lock: 0, resets: 0, pieces: round.pieces + 1 });
  if (hit(round.well, piece)) gameOver(round);
}

/** Runs the clearing, the lock delay or gravity, whichever applies. A piece falls at most one row in a frame. */
export function advance(round: Round, dt: number): void {
  const { well, piece, clearing } = round;
  if (clearing) {
    clearing.left -= dt;
    if (clearing.left <= 0) finishClear(round, clearing.rows);
  } else if (piece && grounded(well, piece)) {
    round.lock += dt;
    if (round.lock < LOCK_DELAY) return;
    round.selfLockedAt = E.clock;
    lockPiece(round, piece, 0);
  } else if (piece) {
    round.grav += dt;
    if (round.grav >= fallInterval(round.level)) patch(round, { piece: moved(piece, 0, 1), grav: 0 });
  }
}

// ── the player's moves ───────────────────────────────────────────────────────────────────────────────────────────────

const MOVES = {
  left: (round: Round, piece: Piece) => shift(round, piece, -1),
  right: (round: Round, piece: Piece) => shift(round, piece, 1),
  rot: rotate,
  soft,
  hard,
};
export type Action = keyof typeof MOVES;

/** Makes a move with the falling piece, if there is one. */
export function act(round: Round, action: Action): void {
  if (round.piece) MOVES[action](round, round.piece);
}

function shift(round: Round, piece: Piece, dx: number): void {
  const shifted = moved(piece, dx, 0);
  if (hit(round.well, shifted)) return;
  E.sfx.move();
  touched(round, shifted);
}

function rotate(round: Round, piece: Piece): void {
  const turned = rotated(round.well, piece);
  if (!turned) return;
  E.sfx.rotate();
  E.haptic('light');
  touched(round, turned);
}

/** Takes over a shifted or rotated piece. On the ground that restarts the lock delay, a limited number of times. */
function touched(round: Round, piece: Piece): void {
  round.piece = piece;
  if (round.resets < MAX_RESETS && grounded(round.well, piece)) patch(round, { lock: 0, resets: round.resets + 1 });
}

function soft(round: Round, piece: Piece): void {
  if (grounded(round.well, piece)) return;
  patch(round, { piece: moved(piece, 0, 1), grav: 0 });
  E.add(DROP_POINTS.soft);
}

function hard(round: Round, piece: Piece): void {
  if (E.clock - round.selfLockedAt < REACTION_MS / 1000) return; // meant for the piece that has just locked
  const landed = dropped(round.well, piece);
  const fell = landed.y - piece.y;
  E.add(DROP_POINTS.hard * fell);
  E.shake(3);
  E.haptic('medium');
  lockPiece(round, landed, fell);
}

// ── locking and clearing ─────────────────────────────────────────────────────────────────────────────────────────────

function lockPiece(round: Round, piece: Piece, fell: number): void {
  if (cellsOf(piece).some(([, y]) => y < 0)) {
    gameOver(round);
    return;
  }
  const id = round.pieces;
  patch(round, { well: withPiece(round.well, piece, id), piece: null, landed: { piece, id, fell, at: E.clock } });
  E.sfx.drop();
  const rows = fullRows(round.well);
  if (rows.length) startClear(round, rows);
  else spawn(round);
}

function startClear(round: Round, rows: readonly number[]): void {
  const [x, isFour] = [grid.x + grid.w / 2, rows.length === 4];
  round.clearing = { rows, left: CLEAR_TIME };
  E.add(pointsFor(rows.length, round.level), x, grid.y + rows[0] * grid.cell, isFour ? '#FFD84D' : '#fff');
  for (const row of rows) E.burst(x, grid.y + (row + 0.5) * grid.cell, '#CFC8FF', 16, 320, 3);
  if (isFour) {
    E.banner('4줄 클리어!', 'sparkle', 1200);
    E.flash('#fff', 0.2);
  }
  E.sfx.clear();
  E.haptic(rows.length >= 3 ? 'heavy' : 'medium');
}

function finishClear(round: Round, rows: readonly number[]): void {
  const lines = round.lines + rows.length;
  const level = levelAfter(round.start, lines);
  if (level > round.level) {
    const isFaster = fallInterval(level) < fallInterval(round.level);
    E.banner(`레벨 ${level}!${isFaster ? ' 속도가 빨라져요' : ''}`, 'bolt', 1400);
    E.sfx.goal();
  }
  patch(round, { well: withoutRows(round.well, rows), clearing: null, landed: null, lines, level });
  showLines(round);
  spawn(round);
}

export const showLines = ({ lines }: Round): void => E.hud({ right: lineCount(lines) });

function gameOver(round: Round): void {
  patch(round, { over: true, piece: null });
  E.shake(12);
  E.sfx.lose();
  E.haptic('heavy');
  E.end(null, {
    delay: 1,
    stats: [
      ['지운 줄', lineCount(round.lines)],
      ['레벨', String(round.level)],
      ['블록', `${round.pieces}개`],
    ],
  });
}
