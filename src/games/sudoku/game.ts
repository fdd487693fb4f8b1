import { onBack } from '../../base/native.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvName } from '../../engine/levels.ts';
import { finish, hud, inRect, makePuzzle, session } from '../../kits/puzzle/index.ts';
import about from './about.ts';
import { ALL, CELLS, colOf, heldIn, isSolved, PEERS, rowOf, UNITS, UNITS_OF } from './board.ts';
import { explain, type Hint, hint } from './hint.ts';
import { generate } from './make.ts';
import { cellAt, cheer, draw, layout, numberAt, toolAt } from './picture.ts';
import { enter, erase, newRound, type Progress, type Round, resume, start, type Tool, takeBack } from './round.ts';

/** Seconds that a round may lose when the app is killed. */
const KEEP_EVERY = 3;

let round: Round;

export default defineGame(about, {
  init() {
    const mine = newRound(session(about.id));
    round = mine;
    layout();
    makePuzzle(mine.session, 'sudoku', generate, (puzzle) => {
      start(mine, puzzle);
      if (resume(mine, mine.session.load())) {
        E.banner('푸는 중이던 오늘의 문제를 이어서 풀어요 (시간도 이어져요)', 'info', 2600);
      }
    });
  },

  update(dt) {
    if (!round.ready) return;
    // Here and not where a digit is written: a board may come back solved, when its record could not be kept.
    if (isOpen() && isSolved(round.grid)) complete();
    if (isOpen()) count(dt);
    hud(round.session, round.time, round.hints);
  },

  down(x, y) {
    if (!isOpen()) return;
    if (closeHint() && inRect(round.hint?.panel, x, y)) return;
    const cell = cellAt(x, y);
    const number = numberAt(x, y);
    const used = toolAt(x, y);
    if (cell >= 0) {
      round.sel = cell;
      E.sfx.tap();
    } else if (number) input(number);
    else if (used) tool(used);
  },

  key(name) {
    if (!isOpen()) return;
    const way = ARROWS[name];
    const used = KEYS[name.toLowerCase()];
    if (way) move(...way);
    else if (/^[1-9]$/.test(name)) input(Number(name));
    else if (used) tool(used);
  },

  /** A pause may be the last that is seen of this run. */
  cancel(id) {
    if (id === undefined && isOpen()) save();
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const ARROWS: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const KEYS: Readonly<Record<string, Tool>> = {
  backspace: 'erase',
  delete: 'erase',
  0: 'erase',
  n: 'memo',
  m: 'memo',
  h: 'hint',
  z: 'undo',
};

const isOpen = (): boolean => round.ready && !round.over;

function count(dt: number): void {
  round.time += dt;
  round.unsaved += dt;
  if (round.unsaved > KEEP_EVERY) save();
}

function save(): void {
  const { grid, notes, time, hints } = round;
  round.session.save({ grid, notes, time, hints } satisfies Progress);
  round.unsaved = 0;
}

/** Moves the selection, round the edge of its row or column. */
function move(dx: number, dy: number): void {
  const from = round.sel < 0 ? 40 : round.sel;
  round.sel = ((rowOf(from) + dy + 9) % 9) * 9 + ((colOf(from) + dx + 9) % 9);
}

function input(d: number): void {
  const { sel, given } = round;
  round.used = { button: d, at: E.clock };
  if (sel < 0) E.banner('먼저 칸을 골라 주세요', 'info', 1200);
  else if (given[sel]) refuse(sel);
  else write(sel, d);
}

function refuse(cell: number): void {
  round.refused = { cell, at: E.clock };
  E.sfx.wrong();
}

function write(cell: number, d: number): void {
  enter(round, d);
  if (round.grid[cell] === d) celebrate(cell);
  E.acted();
  E.sfx.tap();
  E.haptic('light');
  save();
}

/** A wave runs through the row, column and box that a digit has filled. */
function celebrate(cell: number): void {
  const filled = UNITS_OF[cell].filter((unit) => heldIn(unit, round.grid) === ALL);
  round.written = { cell, at: E.clock };
  if (filled.length) round.wave = { cells: filled.flatMap((unit) => UNITS[unit]), from: cell, at: E.clock };
}

function complete(): void {
  const { session, time, hints, grid, sel } = round;
  const from = Math.max(sel, 0);
  Object.assign(round, { over: true, sel: -1, hint: null, wave: { cells: CELLS, from, at: E.clock } });
  cheer(from);
  E.sfx.win();
  E.haptic('success');
  finish(session, { time, hints, sol: grid, stats: [['난이도', lvName(session.level)]] });
}

/** Each answers whether it did anything. */
const USE: Readonly<Record<Tool, () => boolean>> = {
  undo: () => takeBack(round),
  erase: () => erase(round),
  memo() {
    round.memo = !round.memo;
    return true;
  },
  hint: askHint,
};
function tool(name: Tool): void {
  round.used = { button: name, at: E.clock };
  if (!USE[name]()) return;
  E.sfx.ui();
  save();
}

/** Names the next certain digit and why; the player writes it. */
function askHint(): boolean {
  const { grid, solution } = round;
  const found = hint(grid, solution);
  if (!found) return false;
  round.hints++;
  round.hint = { hint: found, text: explain(found, grid), area: areaOf(found), open: true, panel: null };
  round.sel = found.kind === 'wrong' ? found.cells[0] : found.i;
  stopBack();
  stopBack = onBack(closeHint); // before the game's own, which would open the pause menu
  return true;
}

function areaOf(found: Hint): readonly number[] {
  if (found.kind === 'wrong') return [];
  return 'unit' in found ? UNITS[found.unit] : PEERS[found.i];
}

let stopBack = () => {};
/** Puts the words away. The cells stay lit. */
function closeHint(): boolean {
  const { hint: shown } = round;
  if (!shown?.open || E.state !== 'play' || E.game?.id !== about.id) return false;
  shown.open = false;
  return true;
}
