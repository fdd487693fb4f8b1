import { html, type Markup } from '../base/html.ts';
import { byId, colorVars } from '../catalogue/index.ts';
import { art } from '../ui/icons.ts';

/** Left and top in percent of the picture, edge in pixels, tilt in degrees. */
const TILES: readonly (readonly [game: string, left: number, top: number, size: number, tilt: number])[] = [
  ['shooter', 6, 4, 92, -8],
  ['g2048', 62, 0, 76, 10],
  ['rhythm', 34, 26, 104, -4],
  ['snake', 74, 42, 70, 12],
  ['whack', 2, 50, 78, 8],
  ['tictactoe', 44, 64, 64, -12],
];

/** The floating game tiles of the account screens. */
export const picture = (): Markup => html`
  <div class="auth-pic" aria-hidden="true">
    <div class="auth-tiles">${TILES.map(([id, left, top, size, tilt], i) => {
      const game = byId(id);
      const place = `left:${left}%;top:${top}%;width:${size}px;height:${size}px;rotate:${tilt}deg`;
      return (
        game &&
        html`<span class="art" style="${colorVars(game)};${place};animation-delay:${i * -0.9}s">${art(id)}</span>`
      );
    })}</div>
  </div>`;
