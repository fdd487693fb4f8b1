// Draws one frame, back to front. Nothing but sparks and the player's own plane lies over a bullet.

import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, outline, plate, ring } from '../../kits/draw.ts';
import { type Craft, isVisible, type Mark } from '../../kits/flight.ts';
import { drawPlane, drawShadow, opacityAt } from './planes.ts';
import type { Round } from './round.ts';
import { BD, type Bullet, type Foe } from './rules.ts';
import { drawSea } from './sea.ts';

export const GRAZE_COLOR = '#9EF0FF';
export const bulletColor = (big: boolean): string => (big ? '#FF4D6D' : '#FF8A3D');

/** A bullet looks this much larger than it hits. */
const BULLET_SCALE = 1.35;
/** The sideways speed of the fastest sweeper, in px/s. */
const FULL_BANK_SPEED = 160;

const bulletSprite = spriteCache((hitRadius: number, big: boolean) => {
  const r = BULLET_SCALE * hitRadius;
  const middle = 3 * r;
  return E.sprite(2 * middle, 2 * middle, (c) => {
    E.glow(middle, middle, middle, big ? bulletColor(big) : '#FFB070', 0.24);
    disc(c, middle, middle, r + 1.6, 'rgba(40,8,20,.45)');
    disc(c, middle, middle, r, bulletColor(big));
    outline(c, '#FFFFFF', 1.5);
    disc(c, middle, middle, 0.42 * r, '#FFF3DC');
  });
});

export function drawBattle(c: Ctx, { sea, plane, battle, trail, muzzle, spark }: Round): void {
  drawSea(c, sea);
  for (const foe of battle.foes) drawShadow(c, foe.kind, foe.x, foe.y);
  if (isVisible(plane)) drawShadow(c, 'player', plane.x, plane.y);
  if (!plane.dead) drawContrails(c, trail);
  for (const foe of battle.foes) drawFoe(c, foe);
  for (const { x, y, life } of muzzle) E.glow(x, y, 16, '#FFE27A', 0.9 * life);
  drawBullets(c, battle.bullets);
  for (const { x, y, life } of spark) E.glow(x, y, 14, GRAZE_COLOR, 0.9 * life);
  if (isVisible(plane)) drawPlayer(c, plane);
}

function drawContrails(c: Ctx, trail: readonly Mark[]): void {
  c.fillStyle = '#FFFFFF';
  for (const { x, y, life } of trail) {
    c.globalAlpha = 0.3 * life;
    c.fillRect(x - 1, y, 2, 9);
  }
  c.globalAlpha = 1;
}

function drawBullets(c: Ctx, bullets: readonly Bullet[]): void {
  for (const { x, y, r, big } of bullets) {
    c.globalAlpha = opacityAt(y);
    bulletSprite(r, big).drawCentered(x, y);
  }
  c.globalAlpha = 1;
}

/** A plane leans into its course, and a sweeper trails a streak. */
function drawFoe(c: Ctx, { kind, x, y, vx }: Foe): void {
  if (kind === 'sweep') plate(c, x - 20 - 20 * Math.sign(vx), y - 1.5, 40, 3, 1.5, 'rgba(255,255,255,.25)');
  drawPlane(c, kind, x, y, -vx / FULL_BANK_SPEED);
}

/** The white dot is the exact hit point. */
function drawPlayer(c: Ctx, { x, y, bank }: Craft): void {
  drawPlane(c, 'player', x, y, bank);
  disc(c, x, y, BD.hitR + 2.5, '#3A1030');
  ring(c, x, y, BD.hitR + 2.5, '#FF5A9E', 2);
  disc(c, x, y, BD.hitR, '#FFFFFF');
}
