// Draws a car, 44 units long and 24 wide, with its drift sparks and boost flames.

import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { type Ctx, disc, flicker, linear, outline, oval, plate, polygon } from '../../kits/draw.ts';
import type { Car } from './car.ts';
import { BOOST_COLORS } from './effects.ts';
import { atPose } from './ground.ts';
import { boostLevel } from './rules.ts';

/** By car number. */
export const COLORS = [
  { body: '#FF5A4E', dark: '#B8201A' },
  { body: '#3D8BFF', dark: '#1A4FB0' },
  { body: '#FFC93D', dark: '#B88600' },
  { body: '#3DDC97', dark: '#16915A' },
];
/**
 * Factors for y that mirror a part across the car's long axis. With the nose to the right, -1 is
 * the car's left.
 */
const SIDES = [-1, 1];
/** Sprite pixels per unit. More than the zoom needs, so that a turned car stays sharp. */
const DETAIL = 1.5;

/** A sprite with the car's centre in its middle and the nose to the right. */
const carSprite = (paint: (c: Ctx) => void) =>
  E.sprite(56 * DETAIL, 40 * DETAIL, (c, w, h) => {
    c.translate(w / 2, h / 2);
    // From here on `paint` works in car units around the centre, whatever `DETAIL` is.
    c.scale(DETAIL, DETAIL);
    paint(c);
  });

const shadow = spriteCache(() =>
  carSprite((c) => {
    // Four faint plates, each 1.2 units larger all round, lie on top of each other: about 34%
    // black in the middle, fading to 10% at the rim.
    for (const blur of [0, 1.2, 2.4, 3.6]) {
      plate(c, -21 - blur, -11 - blur, 42 + 2 * blur, 22 + 2 * blur, 7 + blur, 'rgba(0,0,0,.1)');
    }
  }),
);

function paintShell(c: Ctx, body: string, dark: string): void {
  c.beginPath();
  // The corner radii run clockwise from the top left, so the tail gets 5 and the nose 11.
  c.roundRect(-21, -12, 43, 24, [5, 11, 11, 5]);
  c.fillStyle = linear(c, [0, -12], [0, 12], dark, [0.2, body], [0.8, body], dark);
  c.fill();
  outline(c, dark, 1.2);
  plate(c, -20, -2, 41.5, 4, 1, 'rgba(255,255,255,.92)');
  for (const side of SIDES) {
    oval(c, 18.2, 6.4 * side, 1.8, 2.6, '#FFF8D6');
    plate(c, 9.5, 7.6 * side - 0.6, 5.5, 1.2, 0.6, 'rgba(255,255,255,.4)');
  }
}

function paintCabin(c: Ctx, body: string): void {
  c.beginPath();
  c.roundRect(-9, -8.4, 19.5, 16.8, [3, 7, 7, 3]);
  c.fillStyle = linear(c, [10, -8], [0, 8], '#4A6690', '#131A2C');
  c.fill();
  plate(c, -11, -7, 14, 14, 3, body);
  // A thin white layer lightens the roof, so it stands out from the shell of the same colour.
  plate(c, -11, -7, 14, 14, 3, 'rgba(255,255,255,.14)');
  disc(c, -4.5, 0, 4.4, '#fff');
}

/**
 * One sprite per car number, which must be an index of `COLORS`. Whatever changes while driving,
 * such as the steered wheels, is drawn separately.
 */
const bodyOf = spriteCache((k: number) =>
  carSprite((c) => {
    const { body, dark } = COLORS[k];
    paintShell(c, body, dark);
    paintCabin(c, body);
    plate(c, -18, -11, 2.5, 22, 1, 'rgba(0,0,0,.22)');
    plate(c, -23, -13, 5.5, 26, 1.5, dark);
    for (const side of SIDES) plate(c, -23.5, 12.4 * side - 1, 7, 2, 1, '#1B1C24');
  }),
);

/**
 * Must run before the body is drawn, which hides the wheels' inner parts: a wheel spans 8.8 to
 * 15.2 units from the axis, and the shell ends at 12. Only the front pair turns, by 0.45 radians
 * at full steering.
 */
function drawWheels(c: Ctx, steer: number): void {
  const wheel = () => plate(c, -6, -3.2, 12, 6.4, 2, '#14151B');
  for (const side of SIDES) {
    atPose(c, { x: -13, y: 12 * side, a: 0 }, wheel);
    atPose(c, { x: 12, y: 12 * side, a: 0.45 * steer }, wheel);
  }
}

function drawDriftSparks(c: Ctx, color: string): void {
  for (const side of SIDES) {
    E.glow(-16, 10 * side, 14, color, 0.5);
    c.globalAlpha = 0.6 + 0.4 * flicker(3 * side);
    disc(c, -16, 10 * side, 3 + 3 * flicker(side), color);
  }
  // Otherwise the flames' glow, which may follow in the same frame, would inherit the sparks'
  // transparency.
  c.globalAlpha = 1;
}

function drawBoostFlames(c: Ctx, color: string): void {
  const TAIL = -23;
  const flame = (y: number, length: number, halfWidth: number, fill: string) =>
    polygon(
      c,
      [
        [TAIL, y - halfWidth],
        [TAIL - length, y],
        [TAIL, y + halfWidth],
      ],
      fill,
    );
  E.glow(TAIL - 10, 0, 24, color, 0.35);
  c.globalAlpha = 0.85;
  for (const side of SIDES) {
    const length = 16 + 10 * flicker(side);
    flame(6 * side, length, 4, color);
    // The white core is drawn second, at half the length, so the colour stays visible around it.
    flame(6 * side, length / 2, 2.2, '#fff');
  }
  c.globalAlpha = 1;
}

export function drawCar(c: Ctx, car: Car): void {
  // The offset is added in world units before the turn, so the shadow falls to the same side of
  // the track however the car is heading.
  atPose(c, { x: car.x + 3, y: car.y + 4, a: car.a }, () => shadow().drawCentered(0, 0, 1 / DETAIL));
  atPose(c, car, () => {
    drawWheels(c, car.steer);
    bodyOf(car.k).drawCentered(0, 0, 1 / DETAIL);
    // The charge counts only during a drift, and level 0 shows no sparks. The colour thus tells
    // which boost letting go would give.
    const charged = car.drift ? boostLevel(car.charge) : 0;
    if (charged) drawDriftSparks(c, BOOST_COLORS[charged]);
    if (car.boostT > 0) drawBoostFlames(c, BOOST_COLORS[car.boostLv]);
  });
}
