// Opening and flagging cells, and the two ends of a round.

import { html } from '../../base/html.ts';
import { dist } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { middle } from '../../kits/grid.ts';
import { boardLabel, cellCount } from '../../kits/words.ts';
import { icon } from '../../ui/icons.ts';
import type { Round } from './round.ts';
import { canChord, coveredAround, dig, isPlanted, numberOf, plant, safeCellsLeft } from './rules.ts';
import { grid } from './view.ts';

/** A flood of more cells than this gets a sound of its own. */
const LARGE_FLOOD = 6;
/** Seconds per cell of distance by which the picture of a flood, and of the round's end, ripples outwards. */
const RIPPLE = { flood: 0.014, end: 0.025 };

/** Opens a closed cell, or chords on an open one. */
export function open(round: Round, cell: number): void {
  const { field } = round;
  const isChord = field.open.has(cell);
  if (field.flag.has(cell) || (isChord && !canChord(field, cell))) {
    round.refused = { cell, at: E.clock };
    return;
  }
  if (!isPlanted(field)) plant(field, cell);
  const { opened, boom } = dig(field, isChord ? coveredAround(field, cell) : [cell]);
  for (const each of opened) {
    round.shown.set(each, { content: numberOf(field, each), at: rippleAt(cell, each, RIPPLE.flood) });
  }
  E.acted();
  if (boom !== undefined) {
    lose(round, boom);
    return;
  }
  E.sfx.flip();
  if (!isChord) E.haptic('light');
  if (!isChord && opened.length > LARGE_FLOOD) E.sfx.pop();
  if (safeCellsLeft(field) === 0) win(round, cell);
}

/** The `E.clock` at which a ripple from one cell reaches another. */
const rippleAt = (from: number, to: number, secondsPerCell: number): number =>
  E.clock + (secondsPerCell * dist(...middle(grid, from), ...middle(grid, to))) / grid.cell;

export function toggleFlag({ field, flaggedAt }: Round, cell: number): void {
  if (field.open.has(cell)) return;
  if (!field.flag.delete(cell)) field.flag.add(cell);
  flaggedAt.set(cell, E.clock);
  E.sfx.tap();
  E.haptic('medium');
}

export function hud({ field, time }: Round): void {
  E.hud({ center: time.toFixed(1), right: html`${icon('bomb')}${field.mines - field.flag.size}` });
}

function win(round: Round, last: number): void {
  const { field, time } = round;
  for (const cell of field.mine) {
    if (!field.flag.has(cell)) round.flaggedAt.set(cell, rippleAt(last, cell, RIPPLE.end));
    field.flag.add(cell);
  }
  round.wonAt = E.clock;
  hud(round);
  E.burst(...middle(grid, last), '#3DDC97', 30, 360, 4);
  E.sfx.win();
  E.haptic('success');
  E.end(null, {
    title: '클리어!',
    score: Math.round(time * 1000),
    delay: 0.9,
    stats: [
      ['시간', `${time.toFixed(1)}초`],
      ['지뢰', `${field.mines}개`],
      [boardLabel(), `${field.cols}×${field.rows}`],
    ],
  });
}

function lose(round: Round, boom: number): void {
  const { field, time } = round;
  round.boom = boom;
  for (const cell of field.mine) round.shown.set(cell, { content: 'mine', at: rippleAt(boom, cell, RIPPLE.end) });
  E.burst(...middle(grid, boom), '#FF9F43', 34, 380, 5);
  E.shake(14);
  E.flash('#FF5A3C', 0.35);
  E.sfx.hit();
  E.haptic('heavy');
  E.end(null, {
    title: '펑! 지뢰를 밟았어요',
    score: null,
    delay: 1.3,
    stats: [
      ['남은 칸', cellCount(safeCellsLeft(field))],
      ['시간', `${time.toFixed(1)}초`],
      ['깃발', `${field.flag.size}개`],
    ],
  });
}
