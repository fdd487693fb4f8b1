/*
 * Draws five small animals as flat vector pictures, each a list of ovals, discs, paths and lines.
 * A list is painted in order, so later shapes cover earlier ones, and shading comes from a darker
 * shape laid first and slightly offset. Two helpers build the repeated parts, the firefly's lights
 * and the bunny's fur, and lists can be nested.
 */
import {
  both,
  cheek,
  type Drawing,
  disc,
  EYE,
  letter,
  line,
  moved,
  oval,
  SH,
  shape,
  sparkle,
  sprite,
} from './shapes.ts';

// The garden's animals.

const [CAT, CAT_DARK] = ['#F5A25A', '#E08A3C'];
const [PUPPY, PUPPY_DARK] = ['#E8B77A', '#9C6B3C'];
const CREAM = '#FFF1DC';
/** The bunny's shaded fur, which also keeps it visible on snow. */
const FUR_SHADE = '#CDD2E6';

/**
 * The two halos are translucent and go down first, the wider one fainter. Wings and dark dot keep
 * their size whatever `halo` and `core` are. The core comes last and covers the dot's lower part:
 * with a core of 1.8, about 0.8 of it shows above.
 */
const glow = (x: number, y: number, halo: number, core: number): Drawing => [
  disc(x, y, halo + 2.5, '#FFF3A024'),
  disc(x, y, halo, '#FFF3A059'),
  oval(x - 1.4, y - 2.3, 1.7, 0.9, '#FFFFFFCC', 40),
  oval(x + 1.4, y - 2.3, 1.7, 0.9, '#FFFFFFCC', -40),
  disc(x, y - 1.6, 1, '#6B5A2A'),
  disc(x, y, core, '#FFF3A0'),
];

/**
 * The shade is larger and sits 0.2 lower, which leaves a rim of 0.5 above the white and 0.9 below.
 * As each part brings its own rim, the bunny's white head stays distinct from its white body.
 */
const fur = (x: number, y: number, rx: number, ry: number, degrees = 0): Drawing => [
  oval(x, y + 0.2, rx + 0.6, ry + 0.7, FUR_SHADE, degrees),
  oval(x, y, rx, ry, '#FFF', degrees),
];

/**
 * Order matters within a sprite: the bunny's ears come before its head, which hides their lower
 * ends, and the cat's dark oval peeks out below and to the right of its face. Parts inside `both`
 * are given for the left half only, around a body centred on x = 32.
 */
export const ANIMALS = {
  butterfly: sprite(
    moved('translate(0 -8)', [
      both([
        oval(26.5, 44, 4.6, 5.6, '#B57CFF', 28),
        disc(25.6, 45.4, 1.7, '#E6D2FF'),
        oval(24.5, 34, 7, 8.6, '#F06AB0', -20),
        oval(25, 34.4, 6, 7.5, '#FF8FC8', -20),
        oval(24, 32.6, 2.6, 3.2, '#FFE3F2', -20),
        disc(22.8, 38.4, 1.1, '#FFE066'),
        line('M31.5 31q-.5-4.5-3-6', '#3A2A4A', 0.7),
        disc(28.4, 24.9, 0.9, '#3A2A4A'),
      ]),
      oval(32, 39.5, 1.7, 7, '#3A2A4A'),
      disc(32, 32, 2.1, '#3A2A4A'),
    ]),
    'bob',
  ),

  gcat: sprite([
    SH(14),
    oval(32, 50, 15, 8, CAT),
    line('M32 42.8q1.5 2 1 4.5M37 43.3q1.5 2 .8 4.5M41.8 45q1 1.7.3 3.6', CAT_DARK, 1.7),
    line('M45.5 51q5 5.5-4 6h-6', CAT_DARK, 4),
    line('M36.5 57h-2', CREAM, 4),
    line('M15.5 43.5l.3-6.5l5 3zM28.5 43.5l-.3-6.5l-5 3z', CAT_DARK, 1.3, CAT_DARK),
    shape('M16.6 42l.2-3.4l2.6 1.7zM27.4 42l-.2-3.4l-2.6 1.7z', '#FFB6CB'),
    oval(22.6, 47, 8, 7, CAT_DARK),
    oval(22, 46, 7.8, 7, CAT),
    oval(22, 49.7, 3.8, 2.7, CREAM),
    line('M22 40v2M19.8 40.5v1.2M24.2 40.5v1.2', CAT_DARK, 1),
    line('M17.2 46q1.4 1.5 2.8 0M24 46q1.4 1.5 2.8 0M20.5 49.8q1 .7 1.5-.6q.5 1.3 1.5.6', '#5A3418', 0.8),
    oval(22, 48.4, 1, 0.7, '#FF7A9C'),
    cheek(16.8, 48.8),
    cheek(27.2, 48.8),
    line('M19 55h2M25 55.5h2', CREAM, 3.4),
    letter('z', 40, 36, 8, '#FFF'),
    letter('z', 45.5, 31, 5.5, '#FFFFFFB3'),
  ]),

  puppy: sprite([
    SH(12),
    line('M42 52q6-1.5 5.5-8', PUPPY_DARK, 3.2),
    oval(34, 48, 9.5, 9.5, PUPPY),
    oval(40.5, 54, 4.6, 4, '#D9A566'),
    oval(31, 49, 4.6, 6, CREAM),
    oval(27.3, 56, 3.2, 2.5, '#D9A566'),
    oval(34.3, 56.3, 3.2, 2.5, '#D9A566'),
    line('M24.5 42.5q6 4.5 13 0', '#E8403A', 2.2),
    disc(30.6, 46.2, 1.6, '#FFD34D'),
    disc(30, 34, 10, PUPPY),
    shape('M28.8 25h2.4l1.3 10h-5z', CREAM),
    oval(30, 38.2, 5.2, 4, CREAM),
    oval(20.3, 34, 3.6, 7, PUPPY_DARK, 16),
    oval(39.7, 34, 3.6, 7, PUPPY_DARK, -16),
    EYE(25.8, 33.4, 1.6),
    EYE(34.2, 33.4, 1.6),
    oval(30, 40.4, 1.3, 1.6, '#FF7A9C'),
    line('M27.5 38.8q1.7 1.4 2.5-.8q.8 2.2 2.5.8', '#5A3418', 0.8),
    oval(30, 36.6, 1.8, 1.3, '#2A1A10'),
  ]),

  bunny: sprite([
    SH(10),
    fur(42, 51, 3.3, 3.3),
    fur(32, 50, 8.6, 7.4),
    both([fur(27.6, 25, 2.8, 8, -9), oval(27.7, 25.5, 1.3, 5.6, '#FFB6CB', -9), fur(27.4, 56.3, 3, 1.6)]),
    fur(32, 38, 8.6, 7.6),
    both([cheek(26.6, 40.8), line('M28 49q1.5 2.5 2.6.3', FUR_SHADE, 0.9)]),
    EYE(28.6, 38, 1.3),
    EYE(35.4, 38, 1.3),
    line('M30.5 41.8q1 .8 1.5-.7q.5 1.5 1.5.7', '#B0788A', 0.6),
    oval(32, 40.2, 1.1, 0.8, '#FF7A9C'),
  ]),

  firefly: sprite(
    [
      glow(20, 30, 5, 1.8),
      glow(40, 20, 5, 1.8),
      glow(34, 40, 4, 1.5),
      sparkle(46, 34, 0.6, '#FFF3A0'),
      sparkle(27, 18, 0.5, '#FFF3A0'),
    ],
    'twinkle',
  ),
};
