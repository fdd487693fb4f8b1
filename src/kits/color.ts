// Derives the lit and the shaded tones of a colour. Colours are given as "#RRGGBB".

import { lerp } from '../base/util.ts';

const channels = (hex: string) => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16));
const hexByte = (value: number) => Math.round(value).toString(16).padStart(2, '0');

/** The colour that lies `share` (0 to 1) of the way from one colour to another. */
export function mix(from: string, to: string, share: number): string {
  const goal = channels(to);
  const mixed = channels(from).map((value, i) => hexByte(lerp(value, goal[i], share)));
  return `#${mixed.join('')}`;
}

export const lighten = (color: string, share: number): string => mix(color, '#FFFFFF', share);
/** Mixes with the night of the background, which keeps a shadow from turning muddy. */
export const darken = (color: string, share: number): string => mix(color, '#0B0C1A', share);

/** The colour at an opacity of 0 to 1, as "#RRGGBBAA". */
export const withAlpha = (color: string, alpha: number): string => `${color}${hexByte(255 * alpha)}`;
