// A short notation for points and positions, for the tests.

import { CHO, HAN } from './board.ts';
import { initial, type JanggiState } from './core.ts';

/** "e8" is column e (4) in row 8. */
export const point = (name: string): number => Number(name[1]) * 9 + 'abcdefghi'.indexOf(name[0]);

/** A position after the first capture, from pieces such as "Ke8 ra0": capitals are Cho's. */
export function position(pieces: string, more: Partial<JanggiState> = {}): JanggiState {
  const b = Array(90).fill(0);
  for (const [letter, ...name] of pieces.split(' ')) {
    const side = letter === letter.toUpperCase() ? CHO : HAN;
    b[point(name.join(''))] = side * '.KAEHCRP'.indexOf(letter.toUpperCase());
  }
  return { ...initial(), b, phase: 'play', turn: CHO, caps: 1, ...more };
}
