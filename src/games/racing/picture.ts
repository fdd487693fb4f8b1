// Draws one frame of the race, back to front.

import { type Ctx, disc, outline } from '../../kits/draw.ts';
import { enterWorld, type Sight, sightOf } from './camera.ts';
import { drawCar } from './car-picture.ts';
import { drawCrowns, drawGround, drawShadows } from './ground.ts';
import { drawOverlay } from './overlay.ts';
import type { Particle, Race } from './round.ts';

/** Whether a kind is drawn over the cars, its opacity when new, and its size at the end of its life. */
const PARTICLES: Readonly<Record<Particle['kind'], { overCars: boolean; alpha: number; endScale: number }>> = {
  smoke: { overCars: false, alpha: 0.45, endScale: 3.5 },
  dirt: { overCars: false, alpha: 0.8, endScale: 1 },
  spark: { overCars: true, alpha: 1, endScale: 0.5 },
  flame: { overCars: true, alpha: 1, endScale: 0.5 },
};
/** No particle or skid segment reaches further from its position, in world units. */
const TRACE_REACH = 30;

export function drawRace(c: Ctx, race: Race): void {
  const inSight = sightOf(race.cam);
  const props = race.props.list.filter(({ x, y, r }) => inSight(x, y, r + 14));
  const parts = race.parts.filter(({ x, y }) => inSight(x, y, TRACE_REACH));
  c.save();
  enterWorld(c, race.cam);
  drawGround(c, race, inSight);
  drawSkids(c, race, inSight);
  drawParticles(c, parts, false);
  drawShadows(c, props);
  for (const { car } of race.drivers) drawCar(c, car);
  drawCar(c, race.me);
  drawParticles(c, parts, true);
  drawCrowns(props);
  c.restore();
  drawOverlay(c, race);
}

function drawSkids(c: Ctx, { skid }: Race, inSight: Sight): void {
  c.beginPath();
  for (const [from, to] of skid) {
    if (!inSight(...to, TRACE_REACH)) continue;
    c.moveTo(...from);
    c.lineTo(...to);
  }
  c.lineCap = 'butt';
  outline(c, 'rgba(25,25,30,.32)', 4);
}

function drawParticles(c: Ctx, parts: readonly Particle[], overCars: boolean): void {
  for (const { kind, x, y, r, col, life, max } of parts) {
    const look = PARTICLES[kind];
    if (look.overCars !== overCars) continue;
    const age = life / max;
    c.globalAlpha = look.alpha * (1 - age);
    disc(c, x, y, r * (1 + (look.endScale - 1) * age), col);
  }
  c.globalAlpha = 1;
}
