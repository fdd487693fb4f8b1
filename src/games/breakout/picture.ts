// Draws breakout's room, its bricks, the paddle and the ball.

import { ease } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { drawBall, drawTrail, recoil, type Trail } from '../../kits/ball.ts';
import { darken, lighten } from '../../kits/color.ts';
import { type Ctx, disc, linear, outline, plate, startPrompt } from '../../kits/draw.ts';
import { type Board, type Brick, cellBox, PADDLE_H, RADIUS } from './rules.ts';

/** Times ("at") are those of `E.clock`. */
export interface Scene {
  readonly board: Board;
  lives: number;
  trail: Trail;
  /** The latest bricks that the ball has hit, as the hit left them. */
  readonly strikes: { readonly brick: Brick; readonly at: number }[];
  /** When the stage's bricks were set up, and when the paddle last returned the ball. */
  builtAt: number;
  returnedAt: number;
}

const ROWC = ['#FF5A79', '#FF8A4C', '#FFC43D', '#5BD35B', '#35B6FF', '#8A6CFF', '#E36BFF'];
const CORNER = 6;
/** Seconds for which a struck brick flashes. */
export const FLASH = 0.16;
/** Seconds in which a new stage's brick grows, and from one diagonal of bricks to the next. */
const ENTRY = { seconds: 0.2, stagger: 0.015 };
/** A crack across a brick, as shares of its width and height. */
// biome-ignore format: one shape a line
const CRACK = [[0.36, 0], [0.5, 0.3], [0.38, 0.5], [0.6, 0.68], [0.54, 1]];

export const colorOf = ({ row }: Brick): string => ROWC[row % ROWC.length];

// ── painted once ─────────────────────────────────────────────────────────────────────────────────────────────────────

/** A dotted back wall, the ceiling off which the ball bounces, and a red haze where it is lost. */
const backdrop = spriteCache((top: number, py: number) =>
  E.sprite(E.W, E.H, (c, w, h) => {
    const APART = 24;
    for (let y = top + APART / 2; y < h; y += APART)
      for (let x = (w / 2) % APART; x < w; x += APART) disc(c, x, y, 1, 'rgba(255,190,210,.08)');
    c.fillStyle = linear(c, [0, top], [0, top + 24], 'rgba(0,0,0,.3)', 'rgba(0,0,0,0)');
    c.fillRect(0, top, w, 24);
    c.fillStyle = linear(c, [0, 0], [w, 0], '#FF6B6B30', '#FFB1B1A0', '#FF6B6B30');
    c.fillRect(0, top - 2, w, 2);
    c.fillStyle = linear(c, [0, py - 60], [0, h], '#E0397A00', '#E0397A48');
    c.fillRect(0, py - 60, w, h);
  }),
);

const brickSprite = spriteCache((color: string, hp: number, max: number, w: number, h: number) =>
  E.sprite(w, h, (c) => {
    plate(c, 0, 0, w, h, CORNER, darken(color, 0.42));
    plate(c, 0, 0, w, h - 3.5, CORNER, linear(c, [0, 0], [0, h], lighten(color, 0.18), color, darken(color, 0.12)));
    if (hp === 2) {
      E.rr(2.5, 2.5, w - 5, h - 8, CORNER - 2);
      outline(c, 'rgba(255,255,255,.9)', 1.6);
    } else {
      plate(c, 4, 2.5, w - 8, 3, 1.5, 'rgba(255,255,255,.4)');
    }
    if (hp < max) paintCrack(c, w, h);
  }),
);

function paintCrack(c: Ctx, w: number, h: number): void {
  c.beginPath();
  for (const [x, y] of CRACK) c.lineTo(x * w, y * h);
  outline(c, 'rgba(20,10,20,.85)', 2);
}

const paddle = spriteCache((w: number) =>
  E.sprite(w, PADDLE_H, (c, _w, h) => {
    plate(c, 0, 0, w, h, h / 2, linear(c, [0, 0], [0, h], '#FFB1B1', '#FF5A79'));
    plate(c, 7, 2.5, w - 14, 2.5, 1.25, 'rgba(255,255,255,.6)');
  }),
);

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, scene: Scene): void {
  const { room, px, bx, by, stuck } = scene.board;
  const { top, py, pw } = room;
  backdrop(top, py).draw(0, 0);
  drawBricks(c, scene);
  drawStrikes(c, scene);
  E.glow(px, py, 0.7 * pw, '#FF5A79', 0.3);
  paddle(pw).drawCentered(px, py + recoil(scene.returnedAt));
  if (!scene.lives) return;
  drawTrail(c, scene.trail, RADIUS, '#FFD9E0', 0.35);
  drawBall(c, bx, by, RADIUS);
  if (stuck) startPrompt('손을 떼면 발사', py - 70, 16);
}

function drawBricks(c: Ctx, { board, builtAt }: Scene): void {
  for (const brick of board.bricks) {
    const { row, column, hp, max } = brick;
    const { x, y, w, h } = cellBox(board.room, brick);
    const grown = ease.outCubic(E.progress(builtAt + (row + column) * ENTRY.stagger, ENTRY.seconds));
    c.globalAlpha = hp < max ? 0.75 : 1;
    brickSprite(colorOf(brick), hp, max, w, h).drawCentered(x + w / 2, y + h / 2, grown);
  }
  c.globalAlpha = 1;
}

/** A struck brick flashes white; the flash of a broken one swells as it fades. */
function drawStrikes(c: Ctx, { board, strikes }: Scene): void {
  for (const { brick, at } of strikes) {
    const way = E.progress(at, FLASH);
    if (way === 1) continue;
    const { x, y, w, h } = cellBox(board.room, brick);
    const swell = brick.hp ? 0 : 5 * way;
    plate(c, x - swell, y - swell, w + 2 * swell, h + 2 * swell, CORNER, `rgba(255,255,255,${1 - way ** 2})`);
  }
}
