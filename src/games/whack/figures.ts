// Paints the moles, the bomb and the mallet. Lengths are in hole radii, from the figure's centre.

import type { Point } from '../../base/geometry.ts';
import {
  type Ctx,
  disc,
  line,
  linear,
  mirrored,
  outline,
  oval,
  plate,
  polygon,
  radial,
  starPoints,
} from '../../kits/draw.ts';
import type { Figure } from './rules.ts';

/** A mole grins when it comes up, taunts when it is about to get away, and is dazed once struck. */
export type Mood = 'grin' | 'taunt' | 'dazed';

const FURS = {
  mole: { light: '#C58A58', dark: '#7E4B2A', edge: '#43230F', belly: '#F0CFA4' },
  gold: { light: '#FFE98A', dark: '#EBA316', edge: '#8A5200', belly: '#FFF8D6' },
} as const;
type Mole = keyof typeof FURS;

const INK = '#24120A';
const EDGE_WIDTH = 0.045;
const SIDES = [-1, 1] as const;
export const FUSE_TIP: Point = [0.4, -0.74];

export function paintFigure(c: Ctx, figure: Figure, mood: Mood): void {
  c.lineCap = c.lineJoin = 'round';
  if (figure !== 'bomb') paintMole(c, figure, mood);
  else if (mood === 'dazed') paintBlast(c);
  else paintBomb(c);
}

function paintMole(c: Ctx, mole: Mole, mood: Mood): void {
  const { light, dark, edge, belly } = FURS[mole];
  for (const side of SIDES) {
    disc(c, 0.52 * side, -0.66, 0.16, dark);
    outline(c, edge, EDGE_WIDTH);
    disc(c, 0.54 * side, -0.68, 0.08, '#F2A0A0');
  }
  // The body reaches below the hole's rim, so its lower end is never seen.
  plate(c, -0.64, -0.9, 1.28, 2.7, 0.64, radial(c, [-0.22, -0.55], 1.35, light, dark));
  outline(c, edge, EDGE_WIDTH);
  oval(c, 0, 0.82, 0.42, 0.5, belly);
  oval(c, -0.24, -0.7, 0.17, 0.07, 'rgba(255,255,255,.3)', -0.5);
  if (mole === 'gold') paintCrown(c, edge);
  for (const side of SIDES) {
    oval(c, 0.43 * side, -0.1, 0.12, 0.08, 'rgba(255,110,120,.55)');
    paintEye(c, 0.26 * side, -0.38, mood === 'taunt' && side < 0 ? 'grin' : mood);
  }
  paintSnout(c, belly, mood);
}

function paintCrown(c: Ctx, edge: string): void {
  const half: Point[] = [
    [0, -1.22],
    [0.14, -1.02],
    [0.31, -1.15],
    [0.25, -0.82],
  ];
  polygon(c, mirrored(half), linear(c, [0, -1.2], [0, -0.8], '#FFFBE0', '#FFC62E'));
  outline(c, edge, EDGE_WIDTH);
  disc(c, 0, -0.94, 0.055, '#E8563A');
}

/** Open when grinning, winking when taunting, a cross when dazed. */
function paintEye(c: Ctx, x: number, y: number, mood: Mood): void {
  if (mood === 'dazed') {
    for (const side of SIDES) line(c, [x - 0.09, y - 0.09 * side], [x + 0.09, y + 0.09 * side], INK, 0.06);
  } else if (mood === 'taunt') {
    for (const side of SIDES) line(c, [x - 0.08, y], [x + 0.1, y + 0.07 * side], INK, 0.055);
  } else {
    oval(c, x, y, 0.095, 0.12, INK);
    disc(c, x - 0.03, y - 0.045, 0.04, '#FFFFFF');
  }
}

function paintSnout(c: Ctx, fur: string, mood: Mood): void {
  if (mood === 'dazed') oval(c, 0, 0.15, 0.15, 0.18, '#5A1420');
  else oval(c, 0, 0.07, 0.2, 0.17, '#5A1420');
  if (mood === 'taunt') plate(c, -0.11, 0.1, 0.22, 0.32, 0.11, '#FF6F8B');
  for (const side of SIDES) {
    plate(c, 0.058 * side - 0.05, 0, 0.1, 0.19, 0.03, '#FFFFFF');
    oval(c, 0.13 * side, -0.04, 0.18, 0.125, fur);
    for (const tilt of [-0.09, 0.07]) line(c, [0.33 * side, -0.02 + tilt / 4], [0.74 * side, tilt], '#FFF3E0B0', 0.018);
  }
  oval(c, 0, -0.16, 0.15, 0.105, '#FF7C96');
  oval(c, -0.04, -0.195, 0.055, 0.03, '#FFD9E0');
}

/** Two paws, centred on the rim that they grip. */
export function paintPaws(c: Ctx, mole: Mole): void {
  const { edge } = FURS[mole];
  c.lineCap = 'round';
  for (const side of SIDES) {
    oval(c, 0.52 * side, 0, 0.21, 0.15, '#F7B9A6');
    outline(c, edge, 0.035);
    for (const toe of [-0.07, 0.07]) line(c, [0.52 * side + toe, 0.03], [0.52 * side + toe, 0.13], edge, 0.028);
  }
}

function paintBomb(c: Ctx): void {
  c.beginPath();
  c.moveTo(0, -0.45);
  c.quadraticCurveTo(0.05, -0.88, ...FUSE_TIP);
  outline(c, '#E3C48E', 0.075);
  plate(c, -0.17, -0.53, 0.34, 0.26, 0.06, linear(c, [-0.17, 0], [0.17, 0], '#C9CEE0', '#5B6078'));
  disc(c, 0, 0.26, 0.64, radial(c, [-0.2, 0], 1, '#6E7490', '#272A3C', '#0D0E16'));
  outline(c, '#FF5A4A', EDGE_WIDTH);
  oval(c, -0.28, -0.1, 0.16, 0.08, 'rgba(255,255,255,.55)', -0.7);
  for (const side of SIDES) {
    const scowl: Point[] = [
      [0.08 * side, 0.3],
      [0.4 * side, 0.12],
      [0.36 * side, 0.36],
      [0.2 * side, 0.4],
    ];
    polygon(c, scowl, '#FF5A4A');
  }
}

/** What is left of a struck bomb: a fireball in a cloud of smoke. */
function paintBlast(c: Ctx): void {
  for (const [x, y] of starPoints(4, 0.62, 0.52))
    disc(c, x, y, 0.42, radial(c, [x, y - 0.2], 0.7, '#6B5A58', '#2A2022'));
  polygon(c, starPoints(9, 1.1, 0.55), radial(c, [0, 0], 1.1, '#FFC43D', '#FF3D1E'));
  polygon(c, starPoints(7, 0.62, 0.32), radial(c, [0, 0], 0.62, '#FFFFFF', '#FFE45C'));
}

/** The mallet at the moment of the blow: its head stands on the origin, and its handle points to the right. */
export function paintMallet(c: Ctx): void {
  plate(c, 0, -0.47, 1.35, 0.16, 0.08, linear(c, [0, -0.47], [0, -0.31], '#F5D49B', '#B57B3A'));
  plate(c, -0.29, -0.74, 0.58, 0.7, 0.1, linear(c, [-0.29, 0], [0.29, 0], '#FF8A6B', '#E8563A', '#A82A18'));
  for (const y of [-0.8, -0.16]) {
    plate(c, -0.33, y, 0.66, 0.17, 0.07, linear(c, [-0.33, 0], [0.33, 0], '#FFF0B8', '#FFC43D', '#C98A12'));
  }
}

export const paintStar = (c: Ctx): void => polygon(c, starPoints(5, 0.17, 0.08), '#FFE45C');
