import { patch } from '../../src/base/util.ts';
import { aiInput, type Driver } from '../../src/games/racing/ai.ts';
import racing from '../../src/games/racing/game.ts';
import type { Bot } from '../bot.ts';

let driver: Driver;

/** Steers with the arrow keys as an AI driver would, and keeps all four cars sliding and boosting. */
export default {
  warmUp: 12,
  start() {
    driver = { ...racing._s.drivers[1], car: racing._s.me };
  },
  play(hands) {
    const { track, cars, cd } = racing._s;
    const { steer, brake } = aiInput(track, driver);
    const held = { ArrowLeft: steer < -0.25, ArrowRight: steer > 0.25, ArrowDown: brake };
    for (const [key, isDown] of Object.entries(held)) (isDown ? hands.keyDown : hands.keyUp)(key);
    if (cd > 0) return;
    for (const car of cars) patch(car, { slide: 100, boostT: 0.1, boostLv: 1 + (car.k % 2) });
  },
} satisfies Bot;
