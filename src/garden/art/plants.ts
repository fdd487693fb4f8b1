/*
 * Draws each plant as a stack of flat SVG layers on the shared 64 by 64 box and wraps the stack
 * with sprite. SVG paints in list order, so the first entries lie furthest back and a later one
 * covers what it overlaps. The small builders return nested drawings that slot into those stacks,
 * which lets several plants share a mound, a trunk or foliage. The stacks are built once, when the
 * module loads, and the three trees also ask for the sway animation.
 */
import { around, blossom, type Drawing, disc, line, moved, oval, SH, shape, slab, sprite, tuft } from './shapes.ts';

// The garden's flowers and trees.

const STEM = '#3E9E3E';

/**
 * The heap peaks at y 54 and its lower edge bulges just past the ground line at 58. Stems start at
 * y 56, inside the soil, so a plant lists the mound before its stem; the other way round, the soil
 * would cover the foot of the stem.
 */
const mound: Drawing = [
  shape('M25.5 58q1.5-4 6.5-4t6.5 4q-6.5 2.4-13 0', '#8B5A2B'),
  oval(30, 55.6, 2.6, 0.9, '#A9743F'),
];

/** A ball of foliage with a darker underside. */
const puff = (x: number, y: number, r: number, color: string, shade: string): Drawing => [
  disc(x, y, r, shade),
  oval(x - 0.5, y - 1.2, r - 0.7, r - 1.2, color),
];

/**
 * The foot flares from 6 wide to 12, reaching from x 26 to 38 at y 58. The shade repeats the right
 * edge of the first path (`v14q0 4 3 6`), so a change to one outline needs the same change in the
 * other. The top at y 38 stays hidden because each tree paints its foliage afterwards, down to y
 * 43 or lower.
 */
const trunk = (color: string, shade: string): Drawing => [
  shape('M29 38h6v14q0 4 3 6q-6 2-12 0q3-2 3-6z', color),
  shape('M32.5 38H35v14q0 4 3 6q-2.5.8-4.5 1q-1-3-1-8z', shade),
];

/**
 * The leaf is drawn about the origin, and SVG applies the rightmost transform first, so it turns
 * on its own centre and then moves to (x, y). Swapping the two would swing it around the corner of
 * the box. The stalk, `M0 1v1.6`, has no area to fill and shows only through the stroke.
 */
const mapleLeaf = (x: number, y: number, degrees: number, fill: string): Drawing =>
  moved(
    `translate(${x} ${y}) rotate(${degrees})`,
    line('M0-2.6l.8 1.8 1.7-.6-.8 1.7.7.9L0 1.3l-2.4-.1.7-.9-.8-1.7 1.7.6zM0 1v1.6', fill, 0.5, fill),
  );

/**
 * A segment such as `h0` has no length, but the round caps of `line` turn it into a dot as wide as
 * the stroke: `M23 24h0` at width 10 is a patch of foliage 10 across. The sunflower's ten petals
 * stand 36 degrees apart, and the back ring is turned by half a step, 18, to fill the gaps. Its
 * brown disc comes after both rings to hide the petal ends. In the same way the cactus column
 * stops at y 49, behind the pot rim that spans 47 to 51.4.
 */
export const PLANTS = {
  sprout: sprite([
    SH(8),
    mound,
    line('M32 56q-.8-5 0-10', STEM, 2),
    line('M32 48c-6 1.5-10.5-1.5-11-7.5c6-1 10.5 1.5 11 7.5', STEM, 0.8, '#6BD35B'),
    line('M32 46.5c0-6.5 5-10 12-9.5c0 6.5-5 10.5-12 9.5', STEM, 0.8, '#8EE66E'),
    line('M31.5 47.5q-3-3.5-7-5M32.5 46q3.5-4.5 8-6.5', '#3E9E3E88', 0.8),
    oval(38, 39.6, 1.8, 0.7, '#FFFFFF99', -30),
  ]),

  flower: sprite([
    SH(9),
    mound,
    line('M32 56V38', STEM, 2),
    shape('M32 56c-6-1-9.5-6-9.5-13c6 2 9 6.5 9.5 13', '#4FB548'),
    shape('M32 56c.5-6 3.5-10 9.5-11.5c0 6.5-3.5 10.5-9.5 11.5', '#6BD35B'),
    shape('M32 41c-6 0-8.5-5-7.5-12.5q5 .5 7.5 5q2.5-4.5 7.5-5c1 7.5-1.5 12.5-7.5 12.5', '#FF5A79'),
    shape('M32 41c6 0 8.5-5 7.5-12.5c-1.5 5-2.5 10-7.5 12.5', '#E5416A'),
    shape('M32 27.5c5 4 5.5 11.5 0 13.5c-5.5-2-5-9.5 0-13.5', '#FF8FA3'),
    line('M30.7 32q-1 2-.7 4', '#FFFFFFB3', 1),
  ]),

  bush: sprite([
    SH(16),
    oval(32, 53, 14, 5.5, '#389640'),
    puff(22, 48, 10, '#4FB548', '#389640'),
    puff(42, 48, 10, '#4FB548', '#389640'),
    puff(32, 42, 12, '#66C95A', '#47AB47'),
    oval(27.5, 35.5, 4.6, 2.5, '#A5EC88', -28),
    oval(17, 43, 2.6, 1.5, '#7FD66C', -40),
    line('M28 46q2 2 4 0q2 2 4 0M42 52q1.6 1.6 3.2 0M16 50q1.6 1.6 3.2 0', '#2F8A3A88', 1),
    blossom(22.5, 47, '#FF6B8B', '#FFF3C4', 1.15),
    blossom(38, 39, '#FFD34D', '#E07A2E', 1.15),
    disc(46, 45.5, 1.1, '#FFFFFFCC'),
  ]),

  sunflower: sprite([
    SH(8),
    mound,
    line('M32 56q-1.5-16 0-32', STEM, 2.6),
    shape('M32 47c1-7 6.5-10 14-8.5c-1.5 7-7 10.5-14 8.5', '#5BC45B'),
    line('M32 47q5-4.5 10.5-6.5', STEM, 0.9),
    moved('rotate(18 32 20)', around([32, 20], 10, oval(32, 11.6, 2.8, 4.6, '#F0A01C'))),
    around([32, 20], 10, shape('M32 15c-4-2-3.5-6.5 0-9.5c3.5 3 4 7.5 0 9.5', '#FFC928')),
    disc(32, 20, 6, '#6B4020'),
    disc(31.5, 19.4, 5, '#8B5A2B'),
    line('M29 18h0M32 16.5h0M34.5 18.5h0M31.7 19.8h0M29.5 21.7h0M33.3 22.3h0', '#C98A52', 1.2),
  ]),

  cactus: sprite([
    SH(10),
    line('M28 40h-2q-4 0-4-4v-4M36 37h2q4 0 4-4v-5', '#3D9859', 5.4),
    line('M21.4 36v-4M41.4 33v-5', '#6CCB86', 1.8),
    slab(27, 22, 10, 27, 5, '#4CAF6A'),
    line('M29.7 27v19', '#7FD896', 1.3),
    line('M34.5 27v19', '#3D9859', 1.5),
    line(
      'M27 29l-1.4-.8M37 27l1.4-.8M32 31v-1.4M32 37v-1.4M32 43v-1.4M37 43l1.4-.8M19.3 34l-1.3-.6M44.7 30l1.3-.6',
      '#FFF6DC',
      0.7,
    ),
    shape('M23.5 50h17l-2 8q-6.5 2-13 0z', '#D9774A'),
    shape('M23.5 50h17l-2 8q-2 .7-4 .8l1-6H24.2z', '#BC5E38'),
    slab(22, 47, 20, 4.4, 1.6, '#F0996B'),
    blossom(32, 21, '#FF7AB8', '#FFE066', 1.7),
  ]),

  tree: sprite(
    [
      SH(14),
      trunk('#8B5A2B', '#6F441F'),
      puff(32, 28, 17, '#3FA34D', '#2C8543'),
      puff(20, 35, 10, '#4DB85A', '#348F47'),
      puff(44, 35, 10, '#4DB85A', '#348F47'),
      line('M23 24h0M29 20h0M36 21h0M30 26h0', '#5CC663', 10),
      oval(26, 18.5, 5, 2.6, '#A5EC88', -28),
      oval(15.5, 30.5, 2.8, 1.5, '#8EE07A', -40),
      line(
        'M29 35q1.8 1.8 3.6 0M42 37q1.6 1.6 3.2 0q1.6 1.6 3.2 0M17 38q1.6 1.6 3.2 0M41 21q1.5 1.5 3 0',
        '#27773C99',
        1,
      ),
      tuft(24, 58.5),
    ],
    'sway',
  ),

  cherry: sprite(
    [
      SH(14),
      trunk('#7A4A2B', '#5F3820'),
      puff(32, 27, 16, '#FF9EC7', '#E877AC'),
      line('M31 50l-7-8M33 48l7-7', '#7A4A2B', 2.6),
      puff(19.5, 33, 10, '#FFB6D5', '#F08DB9'),
      puff(44.5, 33, 10, '#FFB6D5', '#F08DB9'),
      line('M24 21h0M30 18h0M36 19.5h0M30 24h0', '#FFC4DE', 9),
      oval(26, 17.5, 4.4, 2.2, '#FFE6F1', -28),
      [
        [17, 32],
        [25, 25],
        [38, 20],
        [33, 33],
        [46, 32],
      ].map(([x, y]) => blossom(x, y, '#FFF', '#FF7AB8', 1.05)),
      oval(46, 48, 1.7, 1, '#FFB6D5', 40),
      oval(21, 57.5, 1.7, 0.9, '#FFB6D5', -15),
      oval(42, 59, 1.7, 0.9, '#FF9EC7', 15),
    ],
    'sway',
  ),

  maple: sprite(
    [
      SH(14),
      trunk('#7A4A2B', '#5F3820'),
      puff(32, 28, 16, '#E8542E', '#C23A26'),
      puff(20, 34, 10, '#FF7A3D', '#DB522C'),
      puff(44, 34, 10, '#FF9A3D', '#E5702E'),
      line('M24 22h0M30 19h0M35 21h0M29 25h0', '#FF7A3D', 9),
      oval(26.5, 18.5, 4.8, 2.5, '#FFB347', -28),
      mapleLeaf(18, 33, -20, '#FFD34D'),
      mapleLeaf(40, 21, 25, '#FFB347'),
      mapleLeaf(32, 34, 5, '#FFB347'),
      mapleLeaf(46, 34, 30, '#E8542E'),
      mapleLeaf(46, 50, 120, '#FF9A3D'),
      mapleLeaf(21, 57, -70, '#E8542E'),
    ],
    'sway',
  ),
};
