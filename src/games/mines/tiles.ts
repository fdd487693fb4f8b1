// The pictures of one cell. They are painted in units of a cell, at the pixel size that the caller asks for.

import { TAU } from '../../base/geometry.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, line, linear, oval, plate, polygon, radial } from '../../kits/draw.ts';

export const PINK = '#FF5A79';
/** The colours of the numbers 1 to 8. */
const NUMC = ['#5B9BFF', '#3DDC97', PINK, '#A66CFF', '#FF9F43', '#2EC4B6', '#F4F5FC', '#A9AECF'];

const INSET = 0.045;
const SIDE = 1 - 2 * INSET;
const RADIUS = 0.17;

const PAINTERS = {
  closed(c: Ctx) {
    plate(c, INSET, INSET, SIDE, SIDE, RADIUS, '#2E3758');
    plate(c, INSET, INSET, SIDE, SIDE - 0.08, RADIUS, '#A3B1D6');
    plate(c, INSET, INSET + 0.03, SIDE, SIDE - 0.11, RADIUS, linear(c, [0, 0], [0, 1], '#6B7AA6', '#4C5882'));
  },
  pressed: (c: Ctx) => sunken(c, '#232A45', '#39436A'),
  open: (c: Ctx) => sunken(c, '#0A0C18', '#1B2036'),
  exploded: (c: Ctx) => sunken(c, '#4A0C16', '#D0122B'),

  flag(c: Ctx) {
    oval(c, 0.44, 0.73, 0.19, 0.06, '#1C2233');
    c.lineCap = 'round';
    line(c, [0.4, 0.19], [0.4, 0.71], '#F4F5FC', 0.07);
    const pennant = linear(c, [0.4, 0.15], [0.6, 0.55], '#FF93A8', PINK, '#F03A5F');
    // biome-ignore format: three corners
    polygon(c, [[0.43, 0.15], [0.82, 0.34], [0.43, 0.53]], pennant);
  },

  mine(c: Ctx) {
    // The dark ball needs a lighter ground than an open cell.
    plate(c, INSET, INSET, SIDE, SIDE, RADIUS, 'rgba(255,150,150,.42)');
    c.lineCap = 'round';
    for (let spike = 0; spike < 4; spike++) {
      const [dx, dy] = [0.32 * Math.cos((spike * TAU) / 8), 0.32 * Math.sin((spike * TAU) / 8)];
      line(c, [0.5 - dx, 0.5 - dy], [0.5 + dx, 0.5 + dy], '#0B0C1A', 0.08);
    }
    disc(c, 0.5, 0.5, 0.25, radial(c, [0.42, 0.4], 0.34, '#565E80', '#0B0C1A'));
    disc(c, 0.42, 0.41, 0.055, '#fff');
  },

  /** Over a flag without a mine. */
  cross(c: Ctx) {
    plate(c, INSET, INSET, SIDE, SIDE, RADIUS, 'rgba(11,12,26,.55)');
    c.lineCap = 'round';
    line(c, [0.22, 0.22], [0.78, 0.78], PINK, 0.11);
    line(c, [0.78, 0.22], [0.22, 0.78], PINK, 0.11);
  },
};

function sunken(c: Ctx, shadow: string, floor: string): void {
  plate(c, INSET, INSET, SIDE, SIDE, RADIUS, shadow);
  plate(c, INSET, INSET + 0.04, SIDE, SIDE - 0.04, RADIUS, floor);
}

/** A number is an open cell with that number on it. */
export type Tile = keyof typeof PAINTERS | number;

export const tile = spriteCache((name: Tile, size: number) =>
  E.sprite(size, size, (c) => {
    c.save();
    c.scale(size, size);
    PAINTERS[typeof name === 'number' ? 'open' : name](c);
    c.restore();
    if (typeof name === 'number' && name > 0)
      E.text(String(name), size / 2, 0.55 * size, 0.6 * size, NUMC[name - 1], 900);
  }),
);
