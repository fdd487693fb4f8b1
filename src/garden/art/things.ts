/*
 * Draws the garden's objects as stacks of flat layers on the 64 by 64 box, later layers covering
 * earlier ones. Repeated parts come from small builders that take a position and keep their other
 * measures fixed, so a part fits the object it was measured for. Symmetrical parts go through
 * `both`, which mirrors them about x 32. The lamp, the fountain and the trophy also ask for the
 * twinkle animation.
 */
import { both, type Drawing, disc, letter, line, oval, SH, shape, slab, sparkle, sprite, tuft } from './shapes.ts';

// The garden's stones, furniture and buildings, and the trophy.

const IRON = '#3A3F55';
/**
 * The pond and the fountain's lower basin paint this over a slightly larger, darker oval. The two
 * ovals share their lowest point, so the dark one shows as a rim along the back: in the pond it
 * starts at y 42.2 and the light water at 44.2.
 */
const WATER = '#4FC3F7';

/**
 * A bar from x 9 to 55 and 4 high. The fence's rails at 40 and 50 have their middles at 42 and 52,
 * exactly where `picket` puts its nails, so moving a rail means moving the nails too.
 */
const rail = (y: number) => line(`M9 ${y}h46v4H9z`, '#B98B52', 0.9, '#D9AE72');
/**
 * `x` is the left edge and `tip` the height of the point; the foot stays at y 58. For picket(28,
 * 30) the sides rise to y 35 and meet at (32, 30), 8 wide and centred in the box. Pickets follow
 * the rails in the fence so that they stand in front.
 */
const picket = (x: number, tip: number): Drawing => [
  line(`M${x} 58V${tip + 5}l4-5l4 5V58z`, '#B98B52', 1, '#E9C28A'),
  line(`M${x + 1.8} ${tip + 6}V55`, '#FAE2B8', 1.2),
  line(`M${x + 4} 42h0M${x + 4} 52h0`, '#96693A', 1.3),
];

/**
 * The coloured slab is 1.1 shorter than the dark one beneath it, which leaves a shaded lower edge.
 * The highlight is translucent white, so it suits any wood colour, and covers two fifths of the
 * width: 16 units on a plank of 40.
 */
const plank = (x: number, y: number, width: number, color: string): Drawing => [
  slab(x, y, width, 5, 1.6, '#8F5429'),
  slab(x, y, width, 3.9, 1.6, color),
  line(`M${x + 2.5} ${y + 1.1}h${width * 0.4}`, '#FFFFFF47', 0.8),
];

/**
 * `x` is the left edge of a pane 8 wide; the height is fixed to suit the cabin wall. The three
 * flowers are zero-length strokes at x + 0.8, x + 4 and x + 7.2, and the green box comes last to
 * cover their lower halves. Two windows mirror each other when their `x` values add up to 56, as
 * 16.5 and 39.5 do.
 */
const litWindow = (x: number): Drawing => [
  line(`M${x} 39h8v8h-8z`, '#6B4020', 1.2, '#FFE58A'),
  line(`M${x + 4} 39v8M${x} 43h8`, '#6B4020', 0.8),
  line(`M${x + 0.8} 47.5h0m3.2 0h0m3.2 0h0`, '#FF8FA3', 2.4),
  slab(x - 1, 48, 10, 2.4, 0.8, '#4FA548'),
];

/**
 * Several objects depend on their layer order. The cabin's chimney reaches down to y 27, below the
 * slope of the roof, and the roof painted later hides its foot. The lamp's two glow discs lie
 * behind the post, and the bench's legs behind its planks. In the fountain, the basin's side uses
 * the same radii, 22 and 7, as the oval of its rim; change both together or a gap opens at the
 * edge. The pond has no SH layer, and a darker oval set 1.2 lower gives its bank some depth
 * instead.
 */
export const THINGS = {
  rock: sprite([
    SH(12),
    line('M17 53l3-9l9-5l11 1.5l7 6.5l2 7l-7 2.5H23z', '#9AA3B5', 2, '#9AA3B5'),
    line('M39 47.5l8-.5l2 7l-7 2.5h-9z', '#838CA1', 2, '#838CA1'),
    line('M21 44l8-5l11 1.5l4.5 4.5l-7 1.5l-9 .5z', '#C3CAD6', 2, '#C3CAD6'),
    line('M29 48.5l-2.5 3l1.5 2l-1.5 2.5', '#7C8599', 1),
    line('M25 43l4.5-2.5', '#EEF1F7', 1.2),
    oval(47, 57.5, 3.4, 2.1, '#AEB7C8'),
    tuft(18.5, 58),
  ]),

  fence: sprite([
    SH(18, 0.12),
    rail(40),
    rail(50),
    picket(13, 32),
    picket(28, 30),
    picket(43, 32),
    tuft(24.5, 59),
    tuft(51, 59),
  ]),

  bench: sprite([
    SH(18),
    both([line('M17 31v18', IRON, 2.6), line('M17 50q.5 5-1.5 8', IRON, 3)]),
    plank(12, 32, 40, '#B8733E'),
    plank(12, 39, 40, '#B8733E'),
    plank(10, 46, 44, '#CF8A50'),
    both([line('M17 34.3h0M17 41.3h0', '#5A3418', 1.2), line('M13 41q-4-.5-3.5 2.5q.3 1.5 2 2.5', IRON, 1.8)]),
    tuft(44, 59),
  ]),

  lamp: sprite(
    [
      SH(8),
      disc(32, 16, 15, '#FFE58A24'),
      disc(32, 16, 12, '#FFE58A59'),
      slab(30.5, 18, 3, 39, 1, IRON),
      shape('M27 58.5q0-3 2.3-4v-4h5.4v4q2.3 1 2.3 4q-5 1.4-10 0', IRON),
      line('M31.4 29v19', '#6C7394', 0.8),
      line('M29.5 26.5h5M29 50.5h6', '#565C7A', 1.6),
      line('M26.5 11.5h11l-2 10.5h-7z', IRON, 1.3, '#FFE066'),
      oval(32, 16.8, 2.2, 3.2, '#FFFBE3'),
      line('M25 11.5q5-2 7-5q2 3 7 5z', IRON, 1.3, IRON),
      disc(32, 5.2, 1.4, IRON),
    ],
    'twinkle',
  ),

  mailbox: sprite([
    SH(9),
    slab(29.5, 40, 5, 18.5, 1.2, '#5A4A3A'),
    line('M42.5 33V20', IRON, 1.2),
    shape('M43 19.5h7.5l-2 2.7l2 2.8H43z', '#FFD34D'),
    shape('M22 40V27q0-9 10-9t10 9v13q0 2-2 2H24q-2 0-2-2', '#E8403A'),
    shape('M35 18.3q7 1.3 7 8.7v13q0 2-2 2h-2V27q0-6-3-8.7', '#C42F32'),
    line('M24.5 25q.6-3.5 4-4.5', '#FF9A8F', 1.3),
    slab(26, 26.5, 12, 2.6, 1.3, '#5A1418'),
    slab(27, 32, 10, 6.6, 1, '#FFF6E8'),
    line('M27.8 33l4.2 3l4.2-3', '#E8403A', 0.8),
    slab(21, 41, 22, 2.2, 1.1, '#A8262C'),
    tuft(27.5, 58.5),
    tuft(37, 59),
  ]),

  pond: sprite([
    oval(32, 51.2, 26, 10, '#46667F'),
    oval(32, 50, 26, 10, '#5A7F9A'),
    oval(32, 50, 22.5, 7.8, '#2FA3DD'),
    oval(32, 51, 21.5, 6.8, WATER),
    line('M17 49.5q4-2.5 10-2.5M19.5 52h4', '#D9F5FF', 1.2),
    line('M25 55l-2.5-1.2v2.2zq3-2.3 5.5-.4q-2.5 2-5.5.4', '#FF8A3D', 0.7, '#FF8A3D'),
    line('M12 45q0-6-2-10M14.5 44V32M17 43q.5-4 2.5-7', '#3E9E3E', 1.1),
    line('M14.5 31v3.5M9.7 34.5l1 2.7', '#8B5A2B', 2.2),
    oval(11, 53.5, 4, 2.5, '#AEB7C8'),
    oval(16.5, 57.2, 3, 1.9, '#C3CAD6'),
    oval(51, 44, 3.8, 2.3, '#AEB7C8'),
    shape('M41 51.5l6 1.6a7 3.2 0 1 1 1-1.9z', '#5BC45B'),
    line('M40 50q-3.5 0-4-3q3 0 4 3q1-3 4-3q-.5 3-4 3', '#FF8FC8', 0.8, '#FF8FC8'),
    shape('M40 50.3q-3.3-2.5 0-6q3.3 3.5 0 6', '#FFC4E1'),
  ]),

  tent: sprite([
    SH(20),
    line('M32 19V12', '#6B4020', 1.3),
    shape('M32.6 11.5l9 2.5l-9 2.7z', '#FFD34D'),
    line('M8 57Q23 40 32 18Q41 40 56 57z', '#FF8A3D', 1, '#FF8A3D'),
    line('M32 18Q41 40 56 57H32z', '#E86A2A', 1, '#E86A2A'),
    shape('M26.5 29.5q5.5 2 11 0l1.8 3.5q-7.3 2.5-14.6 0', '#FFF1D6'),
    shape('M32 36q-2 13-9 21.5h18Q34 49 32 36', '#5A2A10'),
    disc(32, 53.5, 3.6, '#FFB3473D'),
    slab(30.7, 51.8, 2.6, 4, 1, '#FFE066'),
    shape('M32 36q-2 13-9 21.5l-3-7q8-5 12-14.5', '#FFB877'),
    shape('M32 36q2 13 9 21.5l3-7q-8-5-12-14.5', '#FF9A52'),
    both([line('M19.5 42L5 56', '#FFF1D6', 0.6), line('M4.2 54.8l1.5 3', '#6B4020', 1.3)]),
  ]),

  fountain: sprite(
    [
      SH(18),
      shape('M10 52v2.5a22 7 0 0 0 44 0V52z', '#8E98AD'),
      line('M17 57v2M27 58.8v2M37 58.8v2M47 57v2', '#737D94', 0.7),
      oval(32, 52, 22, 7, '#AEB7C8'),
      oval(32, 51.6, 18.5, 5, '#2FA3DD'),
      oval(32, 52.3, 17.5, 4.3, WATER),
      shape('M29.5 36h5v11q0 3 2.5 5q-5 2-10 0q2.5-2 2.5-5z', '#C3CAD6'),
      shape('M32.7 36h1.8v11q0 3 2.5 5q-1.5.7-3.3.9q-1-2-1-6z', '#9AA3B5'),
      shape('M22 33q1.5 6.5 10 6.5T42 33z', '#AEB7C8'),
      oval(32, 33, 10, 2.9, '#DDE2EB'),
      oval(32, 33, 8, 1.8, WATER),
      line('M32 32V14', '#9FE3FF', 2.4),
      both([
        line('M32 31C30 14 19 17 18.5 50', '#9FE3FF', 1.8),
        line('M15.5 51.5q3 1.7 6 0', '#E6F9FF', 0.9),
        line('M28 13.5h0M16 31h0M14.5 41h0', '#D9F5FF', 1.7),
      ]),
      sparkle(32, 12.5, 1.2),
    ],
    'twinkle',
  ),

  cabin: sprite([
    SH(22),
    disc(46, 9.5, 2.2, '#FFFFFFB3'),
    disc(49.5, 5.5, 3, '#FFFFFF80'),
    slab(41, 15, 6.5, 12, 0.5, '#9AA3B5'),
    slab(40, 13.2, 8.5, 2.8, 1, '#7C8599'),
    slab(12, 32, 40, 26, 1, '#C98A52'),
    line('M12.5 39h39M12.5 45.5h39M12.5 52h39', '#A56A38', 1),
    both(line('M12 42.2h0M12 48.7h0M12 55h0', '#E2AE78', 4.4)),
    shape('M12 34h40v3H12z', '#0000002E'),
    line('M6 34L32 12l26 22z', '#D9503A', 2, '#D9503A'),
    shape('M14 35L32 19.5L50 35z', '#B83A28'),
    line('M8.5 31.5L32 11.8', '#F58468', 1.2),
    disc(32, 28.5, 3.4, '#6B4020'),
    disc(32, 28.5, 2.4, '#FFE58A'),
    shape('M27.5 58V45.5a4.5 4.5 0 0 1 9 0V58z', '#6B4020'),
    line('M30.5 43v14M33.5 43v14', '#55311A', 0.6),
    disc(34.7, 50.5, 0.9, '#FFD34D'),
    litWindow(16.5),
    litWindow(39.5),
    slab(25.5, 57, 13, 2.6, 1.2, '#AEB7C8'),
  ]),
};

/**
 * The handles come before the cup because their ends, at (21, 21) and (24, 33), lie inside its
 * outline and must be covered. The stem likewise starts at y 38, two units above the bottom of the
 * cup. The digit is real text centred on x 32 with its baseline at 33.5, so its exact form depends
 * on the system font.
 */
export const TROPHY = sprite(
  [
    SH(12),
    both(line('M21 21h-4q-2 0-2 2.5q.5 7 9 9.5', '#E0A020', 2.6)),
    shape('M30 38h4q0 7 4.5 10v2.5h-13V48Q30 45 30 38', '#E0A020'),
    shape('M20 17h24v8q0 15-12 15T20 25z', '#FFC928'),
    shape('M39 17h5v8q0 15-12 15q7-4 7-15z', '#F0AE1C'),
    oval(32, 17, 12.6, 2.8, '#FFE58A'),
    oval(32, 17, 10.2, 1.6, '#C98A12'),
    line('M23.5 22.5q0 7 2.5 10.5', '#FFF6CF', 1.8),
    letter('1', 32, 33.5, 10, '#8A5A00'),
    slab(22, 50, 20, 8, 1.6, '#6B4A2B'),
    slab(27, 52.4, 10, 3.2, 0.8, '#FFD34D'),
    sparkle(47, 13, 1.3, '#FFF3A0'),
    sparkle(16, 39, 0.9, '#FFF3A0'),
  ],
  'twinkle',
);
