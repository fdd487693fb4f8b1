/*
 * Builds the avatar pictures as SVG markup, each paired with a background colour. Small helpers
 * turn coordinates and colours into circles, ellipses and paths, and the picture table combines
 * them into one drawing for each key. A lookup by key hands out the pair or undefined. The
 * drawings hold no svg element and do not paint their own background, so the caller has to supply
 * a 64 × 64 view box and use the colour itself.
 */
import { html, type Markup } from '../../base/html.ts';

// The avatar pictures: SVG on a 64 × 64 square, shown cropped to a circle.

const ball = (x: number, y: number, r: number, fill: string) =>
  html`<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;
/**
 * The turn is in degrees around the oval's own centre, so x and y stay the centre whatever the
 * angle. Positive is clockwise, because y points down in SVG. The dog's left ear at 13.5 turns by
 * 18 and its right ear at 50.5 by -18, which swings the lower ends outwards and keeps the two
 * mirrored.
 */
const oval = (x: number, y: number, rx: number, ry: number, fill: string, turn = 0) =>
  html`<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"${turn && html` transform="rotate(${turn} ${x} ${y})"`}/>`;
/**
 * Adds no stroke, so the edge lies exactly on the path. The soft variant grows the shape by half
 * its stroke width on every side, 1.5 at the default of 3, so swapping one for the other changes
 * the size as well as the corners.
 */
const shape = (d: string, fill: string) => html`<path d="${d}" fill="${fill}"/>`;
/** A filled shape with rounded corners. */
const soft = (d: string, fill: string, round = 3) =>
  html`<path d="${d}" fill="${fill}" stroke="${fill}" stroke-width="${round}" stroke-linejoin="round"/>`;
/**
 * Without fill="none" SVG would fill the area between the ends of an open path with black. The
 * round caps reach half the width beyond each end, 0.8 at the default.
 */
const line = (d: string, color: string, width = 1.6) =>
  html`<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * Draws a dark oval for each eye and then a white glint on top. The glint is shifted to the right
 * and up in both eyes instead of being mirrored, so the light seems to come from one side:
 * eyes(25, 39, 35) puts the glints at 25.9 and 39.9, both at height 33.8. The result is a nested
 * array, which the template has to flatten.
 */
const eyes = (x1: number, x2: number, y: number, rx = 2.6, ry = 3.3) =>
  [x1, x2].map((x) => [oval(x, y, rx, ry, '#2A1A10'), ball(x + 0.9, y - 1.2, 0.9, '#fff')]);
/**
 * The opacity sits on the group, so the colour passed in stays opaque and is softened in one
 * place. The cheeks are fixed at 12 units to either side of the middle, x = 32; just height and
 * colour vary between animals.
 */
const cheeks = (y = 42, color = '#FF8FAB') =>
  html`<g opacity=".55">${[20, 44].map((x) => oval(x, y, 3.6, 2.2, color))}</g>`;

/**
 * SVG paints in document order, so the parts go from back to front: the cat's ears come before its
 * head, which covers their lower edge, and the face comes last. Faces are centred on x = 32, so
 * the mirror image of x is 64 - x, as with the cat's ears at 13.5 and 50.5. Keys must match the
 * art names of the avatar items; a missing one leaves that item without a picture.
 */
const ART: Readonly<Record<string, readonly [background: string, drawing: Markup]>> = {
  cat: [
    '#FFE0B8',
    html`${soft('M13.5 33c-1.5-8-1.5-14 .5-20 6 1 11 4 15.5 8ZM50.5 33c1.5-8 1.5-14-.5-20-6 1-11 4-15.5 8Z', '#E88A3C')}${soft('M17.5 26c-.8-3.5-.8-6 0-8.5 3 .8 5.5 2.2 7.5 4ZM46.5 26c.8-3.5.8-6 0-8.5-3 .8-5.5 2.2-7.5 4Z', '#FFC9D6', 2)}
      ${ball(32, 37, 20, '#F5A25A')}${eyes(25, 39, 35)}${cheeks()}
      ${soft('M30.6 40.4h2.8L32 42Z', '#E0567A', 1.4)}${line('M32 43.2c-.4 2.6-3.6 3-4.6 1M32 43.2c.4 2.6 3.6 3 4.6 1', '#5A2E14')}
      <g opacity=".75">${line('M17 38.5 8 37M17 42 8.5 44M47 38.5l9-1.5M47 42l8.5 2', '#fff', 1.4)}</g>`,
  ],
  dog: [
    '#D6EBFF',
    html`${ball(32, 36, 19, '#E8B77A')}${oval(13.5, 34, 6, 13, '#9C6B3C', 18)}${oval(50.5, 34, 6, 13, '#9C6B3C', -18)}
      ${oval(32, 43, 10.5, 8.5, '#F6DDB6')}${eyes(25, 39, 33)}
      ${soft('M29.5 46.5h5v3a2.5 2.5 0 0 1-5 0Z', '#FF7A93', 1)}${oval(32, 39.5, 3.4, 2.5, '#3A2418')}
      ${line('M32 42v2.5M26.5 44.5c1.5 3 4.5 2.5 5.5 0 1 2.5 4 3 5.5 0', '#3A2418')}`,
  ],
  bear: [
    '#FFE6CC',
    html`${[16, 48].map((x) => [ball(x, 20, 8, '#8B5A2B'), ball(x, 20, 4.4, '#C98E5A')])}${ball(32, 36, 20, '#A86B3A')}
      ${oval(32, 43, 9.5, 7.5, '#E8C49A')}${eyes(24, 40, 33, 2.4, 2.9)}
      ${oval(32, 40, 3.2, 2.3, '#3A2210')}${line('M32 42.5v1.5M28.5 44.5c1.5 2.2 5.5 2.2 7 0', '#3A2210')}`,
  ],
  rabbit: [
    '#FFE3F0',
    html`${[22.5, 41.5].map((x) => [oval(x, 17.5, 5.6, 13, '#fff', x < 32 ? -8 : 8), oval(x, 18, 2.8, 9.5, '#FFB6CB', x < 32 ? -8 : 8)])}
      ${ball(32, 39, 18, '#FFF8FB')}${eyes(25, 39, 37, 2.3, 3)}${cheeks(43)}
      ${soft('M30.8 41.5h2.4L32 43Z', '#FF7A9C', 1.4)}${line('M32 44v1.5M28.5 46c1 1.8 3 1.6 3.5-.5.5 2.1 2.5 2.3 3.5.5', '#6B4A5A', 1.4)}`,
  ],
  fox: [
    '#FFE8D6',
    html`${soft('M13 31c-1.5-8-1-14 1-20 6 2 11 5.5 15 10ZM51 31c1.5-8 1-14-1-20-6 2-11 5.5-15 10Z', '#E8702A')}${soft('M12.8 16c.2-2 .6-3.5 1.2-5 2 .6 3.6 1.4 5.2 2.4ZM51.2 16c-.2-2-.6-3.5-1.2-5-2 .6-3.6 1.4-5.2 2.4Z', '#3A2210')}
      ${shape('M32 17c13 0 21 8 21 17 0 8-12 21-21 21S11 42 11 34c0-9 8-17 21-17Z', '#F08A3C')}
      ${shape('M12.8 34c8 0 15.2 4 19.2 10.5 4-6.5 11.2-10.5 19.2-10.5C51.2 44.5 40 53.5 32 53.5S12.8 44.5 12.8 34Z', '#FFF3E6')}
      ${eyes(24, 40, 32, 2.3, 3)}${oval(32, 46, 3, 2.3, '#3A2210')}`,
  ],
  panda: [
    '#E2F6EA',
    html`${[15.5, 48.5].map((x) => ball(x, 20, 7.5, '#23242E'))}${ball(32, 36, 20, '#fff')}
      ${oval(23.5, 35, 5, 6.4, '#23242E', 20)}${oval(40.5, 35, 5, 6.4, '#23242E', -20)}
      ${[24.5, 39.5].map((x) => ball(x, 34.2, 2.2, '#fff'))}${cheeks(44, '#FF9FB4')}
      ${oval(32, 41.5, 2.8, 2, '#23242E')}${line('M28.5 45c1.5 2.2 5.5 2.2 7 0', '#23242E')}`,
  ],
  frog: [
    '#E4F9D6',
    html`${[19.5, 44.5].map((x) => ball(x, 22, 9, '#5BC45B'))}${oval(32, 38, 22.5, 17, '#5BC45B')}
      ${[19.5, 44.5].map((x) => [ball(x, 21.5, 5.8, '#fff'), ball(x < 32 ? x + 1 : x - 1, 22, 3.2, '#1E2A10'), ball(x, 20.6, 1, '#fff')])}
      ${cheeks(40)}${line('M21 42.5c5 6.5 17 6.5 22 0', '#1E4A10', 1.8)}`,
  ],
  penguin: [
    '#DDF1FF',
    html`${ball(32, 34, 22, '#2B3350')}${shape('M32 26c4-5.5 18-4 18 9.5C50 46 42 53 32 53s-18-7-18-17.5C14 22 28 20.5 32 26Z', '#fff')}
      ${eyes(26, 38, 34, 2.4, 3)}${cheeks(42, '#FF9FB4')}${soft('M28.5 39h7L32 43.5Z', '#FFA53A', 1.8)}`,
  ],
  tiger: [
    '#FFF1C9',
    html`${[16, 48].map((x) => [ball(x, 21, 7.5, '#FF9A2E'), ball(x, 21, 4, '#FFF3E0')])}${ball(32, 37, 20, '#FFA53A')}
      ${soft('M31 18h2l-1 8ZM25 20l2-.8.5 6ZM39 20l-2-.8-.5 6ZM13 34l7 1.5-7 1.5ZM13.5 41l6 .5-5.2 2.5ZM51 34l-7 1.5 7 1.5ZM50.5 41l-6 .5 5.2 2.5Z', '#3A2210', 1)}
      ${oval(32, 45, 9, 7, '#FFF3E0')}${eyes(25, 39, 35, 2.4, 3)}
      ${soft('M30.4 41.2h3.2L32 43Z', '#E0567A', 1.6)}${line('M32 44.2c-.5 2.5-3.5 2.8-4.4 1M32 44.2c.5 2.5 3.5 2.8 4.4 1', '#3A2210')}`,
  ],
  chick: [
    '#FFF7C2',
    html`${soft('M32 18c-5-2-6-6-4-8 1 3 3 3 3.5 1 0-3 1-5 3-6-.5 3 .5 4 3.5 3.5-1 3-2 7-6 9.5Z', '#FFB800', 1.5)}
      ${ball(32, 37, 21, '#FFD43B')}${eyes(25, 39, 34, 2.4, 3)}${cheeks()}${soft('M28.5 39.5h7L32 43.5Z', '#FF8A1F', 2)}`,
  ],
  robot: [
    '#DCE3F5',
    html`${line('M32 18v-7', '#6C7A9C', 2.4)}${ball(32, 9.5, 3.6, '#FF5A79')}
      <rect x="8" y="30" width="8" height="12" rx="3" fill="#7C89AB"/><rect x="48" y="30" width="8" height="12" rx="3" fill="#7C89AB"/>
      <rect x="12.5" y="18" width="39" height="35" rx="11" fill="#9AA7C7"/><rect x="17" y="25" width="30" height="15" rx="7.5" fill="#1E2340"/>
      ${[25, 39].map((x) => oval(x, 32.5, 3, 3.4, '#4FF3FF'))}${line('M26.5 46.5h11', '#4B587C', 2.2)}`,
  ],
  alien: [
    '#1E1B3A',
    html`${ball(11, 19, 1.3, '#fff')}${ball(52, 14, 1.6, '#fff')}${ball(55, 44, 1.1, '#fff')}
      ${shape('M32 11c13 0 20 9 20 19 0 12-11 25-20 25S12 42 12 30c0-10 7-19 20-19Z', '#7CF08F')}
      ${oval(23, 34, 5, 7.8, '#101820', -25)}${oval(41, 34, 5, 7.8, '#101820', 25)}
      ${ball(22.3, 30, 1.6, '#fff')}${ball(43.3, 30, 1.6, '#fff')}${line('M29 47.5c1.5 1.6 4.5 1.6 6 0', '#1E4A2A')}`,
  ],
};
/**
 * A plain object would also answer to inherited names such as "constructor". The Map holds just
 * the table's own entries, so such a key gives undefined.
 */
const BY_KEY = new Map(Object.entries(ART));

/** The picture of an avatar item, drawn on 64 × 64; nothing for the letter avatar. */
export const avatarArt = (key: string): readonly [background: string, drawing: Markup] | undefined => BY_KEY.get(key);
