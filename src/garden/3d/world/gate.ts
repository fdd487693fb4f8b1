import type { Sprite } from 'three';
import { group } from '../batch.ts';
import { box, moved, SIDES } from '../kit.ts';
import { fading, pole, UNSEEN } from './parts.ts';
import type { Wall } from './space.ts';

/** The water park's gate, which stands on both sides of its entrance: a blue board `width` wide on two posts, and a sign. */
export function gate(x: number, z: number, width: number, height: number, sign: Sprite): Wall {
  const posts = SIDES.map((side) => pole(0.08, height, '#6d4c41', x + side * (width / 2 - 0.1), z));
  const board = box(width, 0.38, 0.2, '#29b6f6', x, height, z);
  const boardAndSign = box(width, 1, 0.2, UNSEEN(), x, height + 0.3, z);
  return fading(boardAndSign, board, ...posts).attach(group(moved(sign, x, height + 0.55, z)));
}
