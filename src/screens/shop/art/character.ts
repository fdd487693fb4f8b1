// Flat icons of the character's hair and clothes, each alone on a pale disc, and of the water park.

import { html, type Markup } from '../../../base/html.ts';
import {
  both,
  cheek,
  type Drawing,
  disc,
  letter,
  line,
  moved,
  oval,
  shape,
  slab,
  sparkle,
} from '../../../garden/art/shapes.ts';
import type { DataOf, ItemDef } from '../../../wallet/items/item.ts';
import { boxed, starPath } from './box.ts';

const SKIN = '#f6d2ad';
const WHITE = '#ffffff';
/**
 * The last two hex digits are the opacity: black at 2e, about 18%, darkens whatever colour lies
 * beneath, so one edge suits every fill.
 */
const EDGE = '#0000002e';
/**
 * White at about 28%, for seams and highlights. It has to be drawn after the cloth it lightens.
 */
const LIGHT = '#ffffff47';

/** A filled shape with a faint edge, which sets pale clothes off from the disc. */
const edged = (path: string, fill: string) => line(path, EDGE, 1, fill);

/** The drawings of one slot by kind, given the item's two colours. */
type Wardrobe<S extends 'c_top' | 'c_bottom' | 'c_shoe' | 'c_hat' | 'c_acc'> = Readonly<
  Record<DataOf[S]['kind'], (c1: string, c2: string) => Drawing>
>;

// ── hair ─────────────────────────────────────────────────────────────────────────────────────────────────────────────

const face = (hair: string): Drawing => [
  disc(32, 34, 15, SKIN),
  both([disc(26.5, 35, 1.9, '#26170e'), line('M24 31q2.5 -1.6 5 0', hair, 1.4), cheek(23, 39.5)]),
  line('M29 40q3 2.8 6 0', '#7a3a2a', 1.5),
];

/**
 * Fits the face, a disc of radius 15 around (32, 34): the cap runs from x 16 to 48 and peaks at y
 * 17.5, just above the top of the head at y 19. Its lower edge is the fringe.
 */
const CAP = 'M16 34C14 12 50 12 48 34Q45 26 32 26T16 34Z';
/**
 * Nine lines of no length. SVG paints such a line as a dot if the stroke has round caps, so the
 * stroke width of 11.2 is the diameter of a curl.
 */
const CURLS = 'M18 30h0M20 22h0M26 17h0M32 15h0M38 17h0M44 22h0M46 30h0M16 38h0M48 38h0';

/**
 * Keyed by plain strings, so a style may be absent here; head() then draws the simple cap.
 */
const HAIR: Readonly<Record<string, ((color: string) => Drawing) | undefined>> = {
  bob: (c) => edged('M13 41C10 7 54 7 51 41q0 3 -3 3t-3 -3C45 30 42 27 32 27S19 30 19 41q0 3 -3 3t-3 -3Z', c),
  spiky: (c) => shape('M17 33L14 21l6 1l1 -8l6 4l5 -6l5 6l6 -4l1 8l6 -1L47 33Q44 26 32 26T17 33Z', c),
  long: (c) => shape('M11 53C9 0 55 0 53 53q0 3 -3 3t-3 -3C47 32 44 29 32 28C20 29 17 32 17 53q0 3 -3 3t-3 -3Z', c),
  // The tail comes first, so that the cap hides its root, and the hair tie lies on top of both.
  pony: (c) => [shape('M44 24C54 17 58 34 52 48C52 40 46 38 46 28Z', c), shape(CAP, c), disc(45, 25, 2.4, '#ff6f91')],
  // The bun reaches down to y 19.5, below the cap's peak at 17.5. Drawn first, it seems to grow
  // out from behind the cap.
  bun: (c) => [disc(32, 13, 6.5, c), shape(CAP, c)],
  curly: (c) => [oval(32, 21, 12, 6, c), line(CURLS, c, 11.2)],
  twin: (c) => [both(shape('M18 27C7 25 5 40 11 52C12 45 18 41 18 27Z', c)), shape(CAP, c)],
};

/**
 * The face goes under the hair. It takes the hair colour too, for the eyebrows.
 */
const head = (style: string, color: string): Drawing => [face(color), HAIR[style]?.(color) ?? shape(CAP, color)];
const SHEEN = line('M24 20q7 -4 14 0', '#ffffffb3', 2);

// ── clothes ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const shirt = (sleeve: number, color: string) =>
  edged(`M26 17q6 5 12 0q6 1 8 5l7 ${sleeve}l-6 3L44 28V52H20V28L17 ${25 + sleeve}l-6 -3L18 22q2 -4 8 -5Z`, color);
/**
 * How far the sleeve drops from the shoulder at y 22. The outer corner of the cuff lies at 22 + 9
 * = 31 for short sleeves and 22 + 22 = 44 for long ones, and the inner corner 3 lower.
 */
const [SHORT_SLEEVE, LONG_SLEEVE] = [9, 22];

const TOPS: Wardrobe<'c_top'> = {
  tee: (c1) => [shirt(SHORT_SLEEVE, c1), line('M26 18q6 5 12 0', LIGHT, 1.6)],
  // After each "z" the pen is back at the start of that band, so "m0 8" steps down from there: the
  // bands begin at y 27, 35, 43 and 51. The last is thin because the shirt ends at y 52.
  stripe: (c1, c2) => [shirt(SHORT_SLEEVE, c1), shape('M20 27h24v4H20zm0 8h24v4H20zm0 8h24v4H20zm0 8h24v1.5H20z', c2)],
  // The opacity is set on the group, not on its bands, so the crossings do not come out darker
  // than the rest.
  check: (c1, c2) => [
    shirt(LONG_SLEEVE, c1),
    html`<g opacity=".55">${both(shape('M24 17.5l4 1V52h-4z', c2))}${shape('M20 30h24v4H20zm0 14h24v4H20z', c2)}</g>`,
  ],
  knit: (c1, c2) => [
    shirt(LONG_SLEEVE, c1),
    html`<path d="M24 24v27M32 24v27M40 24v27" stroke="${c2}" stroke-width="2.4" stroke-dasharray="3 2"/>`,
    slab(20, 51, 24, 5, 1.5, c2),
  ],
  jersey: (c1, c2) => [shirt(SHORT_SLEEVE, c1), line('M26 18q6 5 12 0', c2, 1.6), letter('10', 32, 46, 15, c2)],
  // Painted in layers: the jacket, the white shirt front, the lapels and last the tie, which
  // covers the lines where they meet.
  suit: (c1, c2) => [
    shirt(LONG_SLEEVE, c1),
    shape('M26 17H38L32 31Z', '#f5f5f5'),
    line('M24.5 19L32 37L39.5 19M32 37V52', LIGHT, 0.8),
    shape('M30.4 18h3.2l-.7 3L34 31l-2 4l-2 -4l1.1 -10Z', c2),
  ],
  // The bands at the cuffs are placed by hand on the ends of the long sleeve, at (11, 44) and (17,
  // 47). They must move if LONG_SLEEVE or the outline of the shirt changes.
  hanbok: (c1, c2) => [
    shirt(LONG_SLEEVE, c1),
    line('M38 18L32 25', c2, 3),
    line('M26 18L40 35', c2, 3),
    line('M33 33L39 47M35 33L37 45M35 32q-8 -5 -8 -1t8 1', c2, 2.4),
    both(shape('M11.95 41L11 44l6 3l.5 -3.2Z', c2)),
  ],
  hoodie: (c1, c2) => [
    shirt(LONG_SLEEVE, c1),
    line('M24 18q8 -10 16 0q-8 7 -16 0', c2, 4, c2),
    line('M29 24v7M35 24v7', '#ffffffcc', 1.1),
    slab(24, 42, 16, 8, 2, c2),
  ],
};

/**
 * Translucent, and cut to the top edge of the trousers, x 20 to 44 at y 14. It must follow the
 * garment in the drawing, or the cloth would cover it.
 */
const WAISTBAND = slab(20, 14, 24, 3.5, 0, LIGHT);
const trousers = (color: string) => edged('M20 14H44L46 56H35L32 26L29 56H18Z', color);

const BOTTOMS: Wardrobe<'c_bottom'> = {
  pants: (c1) => [trousers(c1), WAISTBAND, both(line('M26 18q0 5 -5.5 5.5M19 52.5h9.5', LIGHT, 1))],
  track: (c1, c2) => [trousers(c1), WAISTBAND, both(line('M22 17L20.2 55', c2, 2.2))],
  // Scaled down, or the straps would stick out of the disc.
  overall: (c1) =>
    moved('translate(5 7.5) scale(.84)', [
      trousers(c1),
      slab(22, 4, 20, 14, 1, c1),
      both([line('M24 5L23 -1', c1, 3), disc(25, 8, 1.6, '#ffd23f')]),
      line('M28 12h8v4q-4 4 -8 0z', LIGHT, 1),
    ]),
  // The legs start at y 33, 3 above the hem, and are drawn first, so that no gap shows between
  // skin and cloth.
  shorts: (c1) => [both(slab(20, 33, 8, 19, 3.5, SKIN)), edged('M20 14H44L46 36H34L32 24L30 36H18Z', c1), WAISTBAND],
  skirt: (c1) => [
    both(slab(24, 34, 5, 22, 2.5, SKIN)),
    edged('M22 18H42L50 46Q32 51 14 46Z', c1),
    line('M22.5 20h19M27 23L23 46M32 23V47M37 23L41 46', LIGHT, 1),
  ],
};

const SHOES: Wardrobe<'c_shoe'> = {
  // The sole starts at y 43 and the upper ends at 44; the overlap closes the seam.
  sneaker: (c1, c2) => [
    edged('M12 44V30q0 -3 3 -2q7 4 12 -2Q34 34 46 36q8 1 8 8Z', c1),
    edged('M14 43H52a3 3 0 0 1 3 3v1a3 3 0 0 1 -3 3H14a3 3 0 0 1 -3 -3v-1a3 3 0 0 1 3 -3', c2),
    line('M31 32l-3 3.5M36.5 35l-2.5 3.5', c2, 1.8),
  ],
  boots: (c1) => [
    edged('M22 12H36V34q1 4 7 5q7 1 7 8V52H22Z', c1),
    shape('M22 48H50v4H22zM22 12H36v3H22z', '#00000033'),
    line('M26 19V38', '#ffffff80', 1.8),
  ],
  // The bare foot is part of the picture, as the sole and straps alone would hardly read as a
  // shoe.
  sandal: (c1) => [
    edged('M14 46V40Q14 35 16 25h9q1 9 11 12L50 40q4 2 2 6Z', SKIN),
    slab(12, 45, 42, 5, 2, c1),
    line('M22 45L30 35L39 45', c1, 3),
  ],
};

/**
 * The crossed circle for wearing nothing. It is a function that ignores the colours, so that it
 * fits the tables of hats and accessories.
 */
const nothing = () => line('M16 32a16 16 0 1 0 32 0a16 16 0 1 0 -32 0M21 43L43 21', '#9aa3b5', 3);

const HATS: Wardrobe<'c_hat'> = {
  none: nothing,
  cap: (c1, c2) => [
    shape('M14 38C14 11 50 11 50 38Z', c1),
    edged('M30 38Q48 33 58 41Q56 45 46 44T30 38Z', c1),
    disc(32, 18, 2, c2),
    slab(26, 26, 10, 5, 1.5, c2),
  ],
  beanie: (c1, c2) => [
    shape('M14 42C14 10 50 10 50 42Z', c1),
    line('M27 22q-5 7 -5 16M32 22V38M37 22q5 7 5 16', LIGHT, 1),
    edged('M15 38H49a3 3 0 0 1 3 3v2a3 3 0 0 1 -3 3H15a3 3 0 0 1 -3 -3v-2a3 3 0 0 1 3 -3', c2),
    edged('M27 16a5 5 0 1 0 10 0a5 5 0 1 0 -10 0', c2),
  ],
  straw: (c1, c2) => [
    edged('M6 40a26 7 0 1 0 52 0a26 7 0 1 0 -52 0', c1),
    edged('M20 39C19 16 45 16 44 39Q32 43 20 39Z', c1),
    shape('M20.2 34Q32 37.5 43.8 34L44 38Q32 42 20 38Z', c2),
  ],
  crown: (c1, c2) => [
    line('M14 44L16 22L25 32L32 18L39 32L48 22L50 44Z', '#c99a1e', 1.4, c1),
    disc(32, 36, 3, c2),
    both(disc(22, 38, 2, c2)),
    sparkle(42, 16, 1.3, c1),
  ],
  wizard: (c1, c2) => [
    oval(32, 46, 24, 6, c1),
    shape('M18 46L34 6L46 46Z', c1),
    line('M19.5 43Q32 48 45 43', LIGHT, 1.4),
    shape(starPath(34, 29, 5, 2.2), c2),
  ],
  catears: (c1, c2) => both([line('M12 46L18 16L32 34Z', c1, 2, c1), shape('M17 40L20 23L27 33Z', c2)]),
  ribbon: (c1) => [
    both([line('M32 32L15 21V43Z', c1, 3, c1), line('M26 30l-6 -2M26 34l-6 2', EDGE, 1.2)]),
    edged('M27 32a5 5 0 1 0 10 0a5 5 0 1 0 -10 0', c1),
  ],
};

const WING = 'M30 30Q22 14 5 15Q3 23 9 26Q7 33 15 34Q15 41 22 39Q27 44 30 38Z';

const ACCESSORIES: Wardrobe<'c_acc'> = {
  none: nothing,
  glasses: (c1) => [both(line('M13 32a9 9 0 1 0 18 0a9 9 0 1 0 -18 0', c1, 3, '#dff4ff55')), line('M31 31h2', c1, 3)],
  // The glint stays outside both(), so it appears on one lens alone.
  shades: (c1) => [both(slab(11, 25, 19, 13, 5, c1)), line('M30 29h4', c1, 3), line('M14 28h6', '#ffffff80', 2)],
  // The hanging end and its stripes come first, so that the loop round the neck overlaps them.
  scarf: (c1, c2) => [
    slab(36, 30, 9, 24, 1.5, c1),
    shape('M36 41h9v3h-9zm0 6h9v3h-9z', c2),
    edged('M14 24Q32 34 50 24V34Q32 44 14 34Z', c1),
    shape('M20 26.8l3 1v10l-3 -1zM28 28.8l3 .2v10l-3 -.2z', c2),
  ],
  backpack: (c1, c2) => [
    line('M27 16q5 -9 10 0', c2, 2.4),
    slab(16, 16, 32, 40, 8, c1),
    slab(16, 16, 32, 14, 7, c2),
    slab(24, 40, 16, 10, 3, c2),
    slab(30, 27, 4, 6, 1.5, '#ffe9c9'),
  ],
  // The same arc is drawn twice, 7 wide and then 5 wide, which leaves a faint rim of 1 on either
  // side.
  headphones: (c1, c2) => [
    [line('M14 38V32a18 18 0 0 1 36 0V38', EDGE, 7), line('M14 38V32a18 18 0 0 1 36 0V38', c1, 5)],
    both(slab(10, 34, 10, 16, 4, c2)),
  ],
  // The wider blue stroke beneath shows as an outline of 1 around the second one, (3.5 - 1.5) / 2,
  // and keeps pale wings visible on the disc.
  wings: (c1, c2) =>
    both([line(WING, '#7f9bd1', 3.5), line(WING, c2, 1.5, c1), line('M12 24q7 1 12 7M17 32q4 0 8 3', c2, 1.5)]),
};

/**
 * Fixed colours and no parameters: any item of the facility slot gets this picture, whatever its
 * data. The parts are listed from back to front, so the slide and its tower cover the pool's edge.
 */
const WATER_PARK: Drawing = [
  slab(6, 40, 52, 14, 4, '#e9e4d8'),
  line('M10 22V42M32 22V42', '#6d4c41', 2.4),
  slab(10, 38, 30, 12, 3, '#3fb3ea'),
  line('M13 43q3 -2.4 6 0t6 0t6 0t6 0', '#bff0ff', 1.4),
  slab(42, 14, 10, 30, 1.5, '#ff8a65'),
  line('M45 28h4M45 33h4M45 38h4', '#ffffff99', 1.2),
  line('M47 16C32 18 44 36 26 40', '#ffd54f', 5),
  line('M8 22H34', '#29b6f6', 5),
];

/** The colours that depend on the viewer: the free shirt's, and the equipped hair colour. */
interface OwnColors {
  readonly tee?: string;
  readonly hc?: string;
}

function drawingOf({ slot, data }: ItemDef, { tee = '#8a6cff', hc = '#4a3122' }: OwnColors): Drawing | null {
  // An item without a first colour takes the viewer's shirt colour, in whatever slot it is, and
  // one without a second takes white. With no colours passed in either, a plain tee comes out as
  // #8a6cff.
  const [c1, c2] = [('c1' in data && data.c1) || tee, ('c2' in data && data.c2) || WHITE];
  switch (slot) {
    case 'c_hair':
      // A hairstyle has a shape but no colour, so the viewer's hair colour fills it. A hair
      // colour, below, is the reverse: its own colour on a fixed bob.
      return head(data.style, hc);
    case 'c_hcol':
      return [head('bob', data.c), data.sheen ? SHEEN : []];
    case 'c_top':
      return TOPS[data.kind](c1, c2);
    case 'c_bottom':
      return BOTTOMS[data.kind](c1, c2);
    case 'c_shoe':
      return SHOES[data.kind](c1, c2);
    case 'c_hat':
      return HATS[data.kind](c1, c2);
    case 'c_acc':
      return ACCESSORIES[data.kind](c1, c2);
    case 'facility':
      return WATER_PARK;
    default:
      // Slots that this module does not draw; charSVG() turns the null into empty markup, without
      // even the disc.
      return null;
  }
}

/** Empty for an item that is neither the character's nor a facility. */
export function charSVG(item: ItemDef, size = 56, colors: OwnColors = {}): Markup {
  const drawing = drawingOf(item, colors);
  return drawing ? boxed([disc(32, 32, 30, item.slot === 'facility' ? '#e3f4ff' : '#eef3fb'), drawing], size) : html``;
}
