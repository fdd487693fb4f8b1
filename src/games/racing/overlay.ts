// Draws what lies over the race in screen pixels: places, the mini-map, start lights, the drift gauge and messages.

import type { Point } from '../../base/geometry.ts';
import { clamp, dist } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { type Ctx, disc, label, linear, outline, plate, radial } from '../../kits/draw.ts';
import { projection } from './camera.ts';
import type { Car } from './car.ts';
import { COLORS } from './car-picture.ts';
import { BOOST_COLORS } from './effects.ts';
import type { Race } from './round.ts';
import { boostLevel, placeOf, RACE } from './rules.ts';

const PANEL = 'rgba(11,12,26,.68)';
const GOLD = '#FFE27A';
const MAP = { w: 92, h: 104, padding: 6 };
const GAUGE = { w: 140, h: 12 };
/** Seconds of race time: how long each thing shows, and how long a car goes the wrong way before the warning. */
const SECONDS = { greenLights: 0.8, hint: 5, message: 1.4, wrongWay: 0.6 };

export function drawOverlay(c: Ctx, race: Race): void {
  const { cd, time, me, done } = race;
  // The badges come first, so that the shade, the panels and the map lie over them.
  drawBadges(c, race);
  drawHudShade(c);
  drawPlace(c, race);
  drawMap(c, race);
  // Race time stands still during the countdown, so this one test covers both the red lights and
  // the first moments of green.
  if (time < SECONDS.greenLights) drawStartLights(c, cd);
  if (me.drift) drawGauge(c, me.charge);
  if (me.wrong > SECONDS.wrongWay && !done) drawWrongWay(c);
  else drawMessage(c, race); // on a small screen the two would overlap
  if (cd <= 0 && time < SECONDS.hint && !done) drawHint(c);
}

/** Darkens the top of the picture, so that the HUD's white text reads on any ground. */
function drawHudShade(c: Ctx): void {
  const bottom = E.top + 36;
  c.fillStyle = linear(c, [0, 0], [0, bottom], 'rgba(11,12,26,.8)', [0.55, 'rgba(11,12,26,.55)'], 'rgba(11,12,26,0)');
  // The rectangle overruns the left, right and top by 8 pixels, but ends exactly at `bottom`,
  // where the gradient has faded to nothing.
  c.fillRect(-8, -8, E.W + 16, bottom + 8);
}

function drawPlace(c: Ctx, race: Race): void {
  const top = E.top + 6;
  // Before the finish the place is worked out anew for each picture; afterwards the stored one
  // stands.
  const place = race.place ?? placeOf(race.cars, race.me);
  plate(c, 10, top, 74, 46, 12, PANEL);
  E.text(String(place), 34, top + 25, 30, place === 1 ? GOLD : '#fff', 900);
  E.text('/4등', 62, top + 28, 13, '#D5D8E8', 800, 'center', 'middle', 36);
}

/** The whole track, north up. */
function drawMap(c: Ctx, { track, props, drivers, me }: Race): void {
  const [left, top] = [E.W - 10 - MAP.w, E.top + 6];
  const [minX, minY, maxX, maxY] = props.box;
  // The smaller scale wins, so that the track fits both ways and keeps its shape. A box of 1600 by
  // 2300 allows 80 / 1600 = 0.05 and 92 / 2300 = 0.04, so it is drawn 64 by 92.
  const scale = Math.min((MAP.w - 2 * MAP.padding) / (maxX - minX), (MAP.h - 2 * MAP.padding) / (maxY - minY));
  // The middle of the box goes to the middle of the panel. A car outside the box is held at the
  // panel's edge.
  const onMap = (x: number, y: number): Point => [
    left + clamp(MAP.w / 2 + (x - (minX + maxX) / 2) * scale, 0, MAP.w),
    top + clamp(MAP.h / 2 + (y - (minY + maxY) / 2) * scale, 0, MAP.h),
  ];
  const dot = (car: Car, r: number) => disc(c, ...onMap(car.x, car.y), r, COLORS[car.k].body);

  plate(c, left, top, MAP.w, MAP.h, 12, PANEL);
  c.beginPath();
  // Every fourth point is enough at this size. On an empty path the first `lineTo` acts as a
  // `moveTo`, and `closePath` joins the last point to the first whatever `n` is.
  for (let i = 0; i < track.n; i += 4) c.lineTo(...onMap(track.x[i], track.y[i]));
  c.closePath();
  outline(c, 'rgba(255,255,255,.55)', 3);
  for (const { car } of drivers) dot(car, 3.2);
  // The player's dot comes last to lie on top, and the white outline must follow directly because
  // it strokes the path that the dot left.
  dot(me, 4.5);
  outline(c, '#fff', 1.5);
}

/** The running place over each AI car on the screen. A badge fades where it would cover the player's car. */
function drawBadges(c: Ctx, { cam, cars, drivers, me }: Race): void {
  const project = projection(cam);
  const player = project(me.x, me.y);
  for (const { car } of drivers) {
    const [x, y] = project(car.x, car.y);
    if (x < -20 || x > E.W + 20 || y < E.top || y > E.bottom) continue;
    // The badge floats 30 pixels above its car. Its alpha depends on the distance to the player's
    // car: 24 pixels or more gives 1, 18 gives 0.5, and close up it stops at 0.15.
    c.globalAlpha = clamp((dist(x, y - 30, ...player) - 12) / 12, 0.15, 1);
    disc(c, x, y - 30, 9, COLORS[car.k].dark);
    outline(c, COLORS[car.k].body, 2.5);
    E.text(String(placeOf(cars, car)), x, y - 29.5, 12, '#fff', 900);
  }
  // Later drawing would otherwise inherit the last badge's alpha.
  c.globalAlpha = 1;
}

function drawStartLights(c: Ctx, cd: number): void {
  const [left, top] = [E.W / 2 - 75, 0.28 * E.H];
  const started = cd <= 0;
  const secondsLeft = Math.ceil(cd);
  plate(c, left, top, 150, 50, 14, 'rgba(17,18,28,.94)');
  outline(c, 'rgba(255,255,255,.16)', 1.5);
  for (let i = 0; i < 3; i++) {
    const [x, y] = [left + 30 + 45 * i, top + 25];
    // One more red lamp lights each second: with 3 seconds left only lamp 0, with 2 left lamps 0
    // and 1, with 1 left all three. At the start all turn green together.
    if (started || i < 4 - secondsLeft) drawLitLamp(c, x, y, started ? '#3DDC97' : '#FF4D4D');
    else disc(c, x, y, 14, '#2F3242');
  }
  if (started) label(c, '출발!', E.W / 2, top + 84, 34);
  else label(c, String(secondsLeft), E.W / 2, top + 84, 40);
}

function drawLitLamp(c: Ctx, x: number, y: number, color: string): void {
  E.glow(x, y, 28, color, 0.45);
  disc(c, x, y, 14, radial(c, [x - 4, y - 5], 12, '#FFFFFF', [0.55, color], color));
}

function drawGauge(c: Ctx, charge: number): void {
  const [first, second] = RACE.boost;
  const [left, top] = [(E.W - GAUGE.w) / 2, E.bottom - 70];
  const level = boostLevel(charge);
  // The full width stands for the charge that the second boost needs, so half of that fills 70 of
  // 140 pixels. The bar is never narrower than it is high, which leaves room for its rounded ends,
  // and extra charge does not overrun the gauge.
  const filled = clamp((GAUGE.w * charge) / second.need, GAUGE.h, GAUGE.w);
  plate(c, left - 3, top - 3, GAUGE.w + 6, GAUGE.h + 6, 9, 'rgba(11,12,26,.8)');
  plate(c, left, top, filled, GAUGE.h, 6, BOOST_COLORS[level]);
  // Marks the charge at which the first boost is reached, on the same scale as the bar.
  plate(c, left + (GAUGE.w * first.need) / second.need - 1, top - 1, 2, GAUGE.h + 2, 1, '#fff');
  label(c, level ? '손을 떼면 부스트!' : '드리프트 중', E.W / 2, top - 14, 13);
}

function drawWrongWay(c: Ctx): void {
  const top = 0.36 * E.H;
  plate(c, E.W / 2 - 80, top, 160, 40, 12, '#D92B2B');
  outline(c, 'rgba(255,255,255,.8)', 2);
  E.text('반대 방향!', E.W / 2, top + 20, 18, '#fff', 900, 'center', 'middle', 144);
}

/** The race time stands still after the finish, so the finish message never fades. */
function drawMessage(c: Ctx, { msg, time }: Race): void {
  if (!msg) return;
  // The age runs from 0 to 1 over the message's life. The text rises 20 pixels in that time, stays
  // opaque until 0.7 and then fades: at 0.85 the alpha is 0.5.
  const age = (time - msg.at) / SECONDS.message;
  if (age >= 1) return;
  c.globalAlpha = Math.min(1, (1 - age) / 0.3);
  label(c, msg.t, E.W / 2, 0.44 * E.H - 20 * age, 26, GOLD);
  c.globalAlpha = 1;
}

function drawHint(c: Ctx): void {
  // The hint's panel begins 46 pixels above the bottom and the gauge's ends at 55, so both can
  // show at once.
  const y = E.bottom - 30;
  plate(c, 16, y - 16, E.W - 32, 32, 16, PANEL);
  E.text('왼쪽 · 오른쪽을 눌러 꺾기 · 꾹 누르면 드리프트', E.W / 2, y, 13, '#fff', 800, 'center', 'middle', E.W - 56);
}
