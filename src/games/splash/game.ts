/*
 * Connects the splash game to the engine through one module-wide `round`, online when there is a
 * match and offline otherwise. Each update advances that round by the network or by the local
 * rules, then refreshes the HUD. The input handlers change the same object and drawing reads it,
 * so `init` has to run before them.
 */
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import about from './about.ts';
import { cancel, drag, press, release, useSpecial } from './controls.ts';
import { updateEffects } from './effects.ts';
import type { SplashView } from './messages.ts';
import { startOffline, updateOffline } from './offline.ts';
import { netInit, netUpdate, splashMatch } from './online.ts';
import { drawOverlay } from './overlay.ts';
import { drawField } from './picture.ts';
import { hud, measure, type Round } from './round.ts';
import { fadeMarks } from './step.ts';

let round: Round;

export default defineGame(about, {
  init() {
    const match = splashMatch();
    round = match ? netInit(match) : startOffline();
    hud(round);
  },

  update(dt) {
    const match = round.link?.match;
    if (match?.take().some(({ type }) => type === 'load')) {
      const { stick, idleStick, aim, keyboard } = round;
      round = netInit(match);
      patch(round, { stick, idleStick, aim, keyboard }); // the player may still be pressing
    }
    // `round.link` is read afresh, as a load message may just have replaced the whole round.
    if (round.link) netUpdate(round, round.link, dt);
    else updateOffline(round, dt);
    hud(round);
  },

  draw(c) {
    if (round.g.over) playOut(E.clock - round.clock);
    // Stored on every frame, also during play, so that the first step of `playOut` spans one frame
    // and not the whole match.
    round.clock = E.clock;
    drawField(c, round);
    drawOverlay(c, round);
  },

  layout: () => patch(round, measure()),
  down: (x, y, id) => press(round, x, y, id),
  move: (x, y, _dx, _dy, id) => drag(round, x, y, id),
  up: (_x, _y, id) => release(round, id),
  cancel: (id) => cancel(round, id),
  key(name) {
    if (name !== ' ') return;
    round.keyboard = true;
    useSpecial(round);
  },

  partyScore: (st, seat) => killsOf(st as SplashView, seat),
  partyLine(st, seat) {
    const { zone, tm } = st as SplashView;
    // Rounded down: a bloom of 99.9 shows as 99%.
    return `꽃밭 ${Math.floor(zone[tm[seat]])}% · ${killsOf(st as SplashView, seat)}번 쓰러뜨림`;
  },
  get _s() {
    return round;
  },
});

const killsOf = ({ kd }: SplashView, seat: number): number => kd[seat][0];

/** Lets the last effects run to their end, as the engine calls `update` only during play. */
function playOut(dt: number): void {
  round.g.t += dt;
  fadeMarks(round.g, dt);
  updateEffects(round, dt);
}
