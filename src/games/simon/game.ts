import { patch, randi } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { center, draw, layout, padAt, RED } from './picture.ts';
import { LV, onTime, PADS, type Round } from './round.ts';

/** Seconds before the first sequence, after a completed one, and before the first light of a show. */
const PAUSE = { start: 0.8, completed: 0.75, show: 0.6 };
/** Seconds that a pad shines when it is pressed. */
const PRESS_LIGHT = 0.18;

let round: Round;

export default defineGame(about, {
  init() {
    const pace = lvPick(LV, E.level);
    round = {
      pace,
      seq: [],
      phase: 'wait',
      position: 0,
      tapsAlong: false,
      timer: PAUSE.start,
      lit: null,
      litAt: new Map(),
      phaseAt: 0,
    };
    layout();
  },

  update(dt) {
    if (round.phase === 'input') return;
    round.timer -= dt;
    if (round.timer > 0) return;
    if (round.phase === 'wait') next();
    else if (round.position < round.seq.length) showPad();
    else enter('input');
  },

  down(x, y) {
    const pad = padAt(round.pace.n, x, y);
    if (pad !== null) press(pad);
  },
  key(name) {
    const digit = Number(name);
    if (digit >= 1 && digit <= round.pace.n) press(digit - 1);
  },

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function enter(phase: Round['phase'], timer = 0): void {
  patch(round, { phase, timer, position: 0, phaseAt: E.clock });
}

/** Adds a pad to the sequence and starts its show. */
function next(): void {
  round.seq.push(randi(0, round.pace.n - 1));
  round.tapsAlong = false;
  enter('show', PAUSE.show);
}

function showPad(): void {
  const { pace, seq } = round;
  const seconds = onTime(pace, seq.length);
  light(seq[round.position++], seconds);
  round.timer = seconds + pace.gap;
}

function light(pad: number, seconds: number): void {
  round.lit = { pad, until: E.clock + seconds };
  round.litAt.set(pad, E.clock);
  E.sfx.note(PADS[pad].note, seconds + 0.05, 0.22, 'sine');
}

function press(pad: number): void {
  const { phase, position, seq } = round;
  if (phase === 'show' && position > 0 && position < seq.length) round.tapsAlong = true;
  // From the last light on, the right first press begins the input before the cue, unless the player is tapping along.
  if (phase === 'show' && position === seq.length && pad === seq[0] && !round.tapsAlong) enter('input');
  if (round.phase !== 'input') return;
  if (pad !== round.seq[round.position]) {
    fail(pad);
    return;
  }
  light(pad, PRESS_LIGHT);
  E.haptic('light');
  if (++round.position < round.seq.length) return;
  enter('wait', PAUSE.completed);
  E.add(1);
  E.popup('+1', ...center, '#fff', 20);
}

/** Keeps `position`, from which the picture marks the pad that would have been right. */
function fail(pad: number): void {
  patch(round, { phase: 'fail', phaseAt: E.clock, lit: { pad, until: Number.POSITIVE_INFINITY } });
  E.sfx.wrong();
  E.haptic('error');
  E.shake(10);
  E.flash(RED, 0.3);
  E.end(null, {
    delay: 0.9,
    stats: [
      ['달성', `${E.score}라운드`],
      ['마지막 길이', `${round.seq.length}개`],
      ['시간', `${Math.round(E.t)}초`],
    ],
  });
}
