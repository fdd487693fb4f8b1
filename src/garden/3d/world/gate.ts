import type { Object3D } from 'three';
import { box, SIDES } from '../kit.ts';
import { pole } from './parts.ts';

/** The water park's gate, which stands on both sides of its entrance: a blue board `width` wide on two posts. */
export const gate = (x: number, z: number, width: number, height: number): Object3D[] => [
  ...SIDES.map((side) => pole(0.08, height, '#6d4c41', x + side * (width / 2 - 0.1), z)),
  box(width, 0.38, 0.2, '#29b6f6', x, height, z),
];
