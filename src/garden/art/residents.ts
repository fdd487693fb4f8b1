/*
 * Builds the garden's people from flat layers on the 64 by 64 box, painted from back to front.
 * Legs and other symmetrical parts are drawn once on the left and mirrored about x 32 by `both`,
 * while arms and held things are placed by hand. FACE relies on that same middle line, with its
 * eyes 3.5 to either side, so a head has to be centred on x 32.
 */
import { both, cheek, type Drawing, disc, EYE, line, oval, SH, shape, slab, sprite } from './shapes.ts';

// The people who move into a large garden.

const SKIN = '#FFD9B8';
/**
 * Used by the neighbor alone; the other two wear a hat or a cap with no hair drawn.
 */
const HAIR = '#5A3A28';

/** `y` is the height of the eyes. */
const FACE = (y: number): Drawing => [
  EYE(28.5, y),
  EYE(35.5, y),
  line(`M30.2 ${y + 3.4}q1.8 2.2 3.6 0`, '#7A3E22', 1.2),
  both(cheek(26, y + 3)),
];

/**
 * FACE has to follow the skin disc of the head, or the disc would cover it. The neighbor's hair
 * needs two places in the order: a disc of radius 9.6 behind the head of 8.5, which leaves a rim,
 * and a fringe in front. The gardener's right hand comes after the watering can so that it closes
 * over the handle. The kid's arm ends at (41.3, 42), where the balloon string starts, so move
 * those two together.
 */
export const NPCS = {
  gardener: sprite([
    SH(11),
    both([slab(26.5, 47, 4.8, 10, 1.5, '#3E5A2E'), oval(28.5, 57, 3.3, 1.8, '#6B4020')]),
    line('M26 35.5l-3.5 7.5M38 35.5l4 6', '#F4E3C3', 3.8),
    disc(22.2, 44.3, 2, SKIN),
    slab(24.5, 32, 15, 18, 5, '#5FAE4C'),
    slab(28, 36, 8, 7, 1.6, '#F4E3C3'),
    both([line('M28 33v3.5', '#3E5A2E', 1.3), disc(28.4, 36.8, 0.9, '#FFC928')]),
    line('M41.5 46q3-6 6 0M49 51l5-5.5', '#5A98D0', 1.6),
    slab(40, 45.5, 9.5, 8, 1.8, '#7FB8E8'),
    line('M42 47.5v3.5', '#D3EAFB', 1),
    oval(54.5, 45, 1.2, 2.3, '#7FB8E8', -42),
    line('M57.5 48h0M56.3 51h0M59 51.5h0', '#9FE3FF', 1.3),
    disc(43, 42.8, 2, SKIN),
    disc(32, 24, 8.5, SKIN),
    FACE(24),
    oval(32, 18.5, 14, 3.4, '#CFA63F'),
    oval(32, 17.7, 14, 3.2, '#E8C35A'),
    shape('M24.5 17.5q0-8.5 7.5-8.5t7.5 8.5q-7.5 2-15 0', '#F2D06B'),
    shape('M24.8 14.8q7.2 2 14.4 0l.3 2.7q-7.5 2-15 0z', '#D9534F'),
  ]),

  neighbor: sprite([
    SH(10),
    both([line('M29.3 49v7', SKIN, 3), oval(28.8, 57, 2.7, 1.6, '#7A45C4'), line('M26.5 35.5l-3.5 8', SKIN, 3)]),
    shape('M27 39h10l5 11.5q-10 4-20 0z', '#B57CFF'),
    line('M22.5 50.5q9.5 3.5 19 0', '#F3E8FF', 1.3),
    line('M28 44h0M35 43.5h0M31.5 47h0M37.5 48h0M26 48h0', '#F3E8FF', 1.2),
    slab(26.5, 32, 11, 8.5, 3, '#9D66E8'),
    both([disc(26.3, 35, 2.5, '#9D66E8'), oval(30, 33.4, 2.3, 1.4, '#FFF', 15)]),
    disc(32, 12.5, 4.2, HAIR),
    disc(32, 23, 9.6, HAIR),
    line('M29 14.7q3-1.3 6 0', '#FF8FC8', 1.6),
    disc(32, 24, 8.5, SKIN),
    shape('M23.2 24q-.7-9.2 8.8-9.2t8.8 9.2q-4.5-1.5-6.8-5q-4 4-10.8 5', HAIR),
    FACE(25),
  ]),

  kid: sprite([
    SH(8),
    line('M41.5 42q5-8 4.5-20', '#9AA3B5', 0.7),
    shape('M46 21l-1.5 2.5h3z', '#E5416A'),
    oval(46, 14.5, 6.2, 7.2, '#FF5A79'),
    oval(43.6, 11.6, 1.4, 2.3, '#FFFFFF99', 28),
    both([slab(27.6, 47, 4, 9.5, 1.5, '#3A5A9C'), oval(29.2, 57, 2.8, 1.6, '#E8403A')]),
    line('M27 40.5l-3 5M37 40.5l4.3 1.5', SKIN, 2.8),
    slab(26, 37, 12, 12, 4, '#FFC928'),
    line('M27 43.5h10', '#FFF3C4', 1.6),
    disc(32, 30, 7.5, SKIN),
    FACE(30),
    shape('M24.3 27q.2-7 7.7-7t7.7 7z', '#4F7BFF'),
    line('M36 26.2h7.5', '#3A5FD9', 2.2),
    line('M27.3 24q1-1.7 3-2.2', '#A9C0FF', 1),
  ]),
};
