/*
 * Runs a round of the flying game: it hovers until the first flap, then each update lets the bird
 * fall, scrolls the pillars, counts a point and looks for a crash. The rules change the flight in
 * place, and the picture reads the same `round`. `init` has to run before the other handlers,
 * since it creates that round.
 */
import { trAs } from '../../base/tr.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { spareAfterResize } from '../../kits/flight.ts';
import { skinOf } from '../../wallet/cosmetics.ts';
import about from './about.ts';
import { draw, newHills, type Scene } from './picture.ts';
import { birdX, FLAP_SPEED, fall, hitsGround, hitsPillar, LV, refit, type Sky, scrollOn } from './rules.ts';

/** Where the bird starts, as a share of the canvas height. */
const START_HEIGHT = 0.45;
/** Seconds for which pillars are harmless after a revive and after a resize. */
const SAFE = { revive: 1.2, resize: 1 };

let round: Scene;

const currentSky = (): Sky => ({ w: E.W, top: E.top, ground: E.H - E.safeBottom - 64 });

export default defineGame(about, {
  init() {
    const tuning = lvPick(LV, E.level);
    // With minus infinity as the time of the last respite, no earlier one can stand in the way of
    // the first.
    const safety = { inv: 0, respiteAt: Number.NEGATIVE_INFINITY };
    const flight = { tuning, sky: currentSky(), y: START_HEIGHT * E.H, vy: 0, pipes: [], scroll: 0, ...safety };
    round = { flight, skin: skinOf('flappy'), hills: newHills(), flaps: 0, flappedAt: -1, dead: false };
  },

  update(dt) {
    if (round.flaps) fly(dt);
    else hover();
  },

  down: flap,
  key(name) {
    if (name === ' ' || name === 'ArrowUp') flap();
  },

  revive() {
    round.dead = false;
    patch(round.flight, { pipes: [], y: START_HEIGHT * E.H, vy: -300, inv: SAFE.revive });
    E.flash('#FFFFFF', 0.25);
    E.sfx.goal();
  },

  layout() {
    const { flight, flaps } = round;
    // `refit` comes first because it must store the new sky even before the first flap. A hovering
    // bird meets no pillars and needs no respite.
    if (refit(flight, currentSky()) && flaps) spareAfterResize(flight, SAFE.resize);
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

/** The round's time counts from the first flap. */
function hover(): void {
  E.t = 0;
  round.flight.y = START_HEIGHT * E.H + 8 * Math.sin(4 * E.clock);
}

function flap(): void {
  // The speed is set, not added to, so a flap lifts a falling bird as high as a rising one.
  round.flight.vy = FLAP_SPEED;
  round.flaps++;
  round.flappedAt = E.clock;
  E.acted();
  E.sfx.flap();
  E.haptic('light');
}

function fly(dt: number): void {
  const { flight } = round;
  fall(flight, dt);
  // The ground is checked before scrolling, so a bird that lands in this frame gets no point for a
  // pillar. The pillars are checked after it, at their new places.
  if (!hitsGround(flight) && scrollOn(flight, E.score, dt)) {
    E.add(1);
    E.sfx.point();
  }
  if (hitsGround(flight) || hitsPillar(flight)) die();
}

function die(): void {
  const { flight, skin, flaps } = round;
  round.dead = true;
  E.burst(birdX(flight), flight.y, skin.body, 30, 300, 4.5);
  E.shake(12);
  E.flash('#FFFFFF', 0.35);
  E.sfx.hit();
  E.haptic('heavy');
  E.end(null, {
    stats: [
      ['통과', `${E.score}개`],
      ['비행 시간', `${E.t.toFixed(1)}초`],
      [trAs('날갯짓', '날갯짓 횟수'), String(flaps)],
    ],
  });
}
