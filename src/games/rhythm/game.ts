/*
 * Runs a round against the song's time `E.t`: `update` plays the drums, turns overdue notes into
 * misses, drops old notes and checks for the end, while taps and keys go to `hit`. Hits and misses
 * both pass through `record`, which keeps the counts, the health and the latest verdict. Effects
 * are timed by `E.clock` instead. `init` must build `round` first, as input, updates and drawing
 * share it.
 */
import { clamp, fmtClock, keep } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import about from './about.ts';
import { draw, LANE_C, laneAt, layout, target } from './picture.ts';
import type { Round } from './round.ts';
import { chart, comboBonus, isOverdue, judge, LANES, LEAD, LEN, LV, type Note, SLOT, type Verdict } from './rules.ts';

const KEYS = ['d', 'f', 'j', 'k'];
/** The lanes' MIDI notes. */
const LANE_N = [60, 64, 67, 72];
const OCTAVE = 12;
const FULL_HEALTH = 100;
/**
 * Ten misses without a hit between them use up full health.
 */
const MISS_COST = 10;
/** Seconds after its time at which a judged note is dropped. */
const LINGER = 0.3;
/** Seconds between the end of the song and the end of the round. */
const OUTRO = 0.5;
/**
 * Puts a press or hit infinitely long ago, so that no lane lights up at the start.
 */
const NEVER = Number.NEGATIVE_INFINITY;

let round: Round;

export default defineGame(about, {
  init() {
    const tuning = lvPick(LV, E.level);
    round = {
      travel: tuning.travel,
      notes: chart(tuning),
      lanes: Array.from({ length: LANES }, () => ({ pressedAt: NEVER, hitAt: NEVER })),
      health: FULL_HEALTH,
      combo: 0,
      maxCombo: 0,
      counts: { PERFECT: 0, GREAT: 0, GOOD: 0, MISS: 0 },
      last: null,
      drummed: -1,
    };
    layout();
    hud();
  },

  update() {
    drum();
    for (const note of round.notes) if (isOverdue(note, E.t)) miss(note);
    // Open notes stay whatever their age. For the others the time runs from the note's own moment,
    // not from the hit.
    keep(round.notes, (note) => note.state === 'open' || E.t - note.t < LINGER);
    hud();
    // Tested first, so that running out of health at the very end still counts as a failure.
    if (round.health === 0) fail();
    else if (E.t >= LEN + OUTRO) complete();
  },

  down(x) {
    const lane = laneAt(x);
    if (lane >= 0) hit(lane);
  },
  key(name) {
    if (KEYS.includes(name)) hit(KEYS.indexOf(name));
  },

  layout,
  settle() {
    if (round.notes.every(({ state }) => state !== 'open')) complete();
  },
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function drum(): void {
  const slot = Math.floor((E.t - LEAD) / SLOT);
  // `drummed` keeps a slot from sounding again on later frames. At 2.5 slots after `LEAD` the slot
  // is 2, a kick; slot 3 is a hat.
  if (slot === round.drummed || E.t < LEAD || E.t >= LEN) return;
  round.drummed = slot;
  if (slot % 2 === 0) E.sfx.kick();
  else E.sfx.hat();
}

function hit(lane: number): void {
  // Set before judging, so that the lane lights up even if the press meets no note, which costs
  // neither combo nor health.
  round.lanes[lane].pressedAt = E.clock;
  const judged = judge(round.notes, lane, E.t);
  if (!judged) return;
  const { name, points, health } = judged.judgement;
  judged.note.state = 'hit';
  round.lanes[lane].hitAt = E.clock;
  round.combo++;
  round.maxCombo = Math.max(round.maxCombo, round.combo);
  record(name, health);
  // `combo` already includes this hit.
  E.add(points + comboBonus(round.combo));
  E.burst(...target(lane), LANE_C[lane], name === 'PERFECT' ? 16 : 9, 240);
  E.sfx.note(LANE_N[lane] + (round.combo % 8 === 0 ? OCTAVE : 0), 0.22, 0.18);
  E.haptic('light');
}

function miss(note: Note): void {
  note.state = 'missed';
  round.combo = 0;
  record('MISS', -MISS_COST);
  E.haptic('medium');
}

function record(verdict: Verdict, healthChange: number): void {
  round.counts[verdict]++;
  // Clamping makes the health exactly 0 when a miss costs more than is left, which `update` tests
  // for.
  round.health = clamp(round.health + healthChange, 0, FULL_HEALTH);
  round.last = { verdict, at: E.clock };
}

function fail(): void {
  E.shake(12);
  E.sfx.lose();
  finish();
}

function complete(): void {
  for (const [lane, color] of LANE_C.entries()) E.burst(...target(lane), color, 20, 420);
  finish('완주!');
}

function finish(title?: string): void {
  const { maxCombo, counts } = round;
  E.end(null, {
    title,
    stats: [
      ['최대 콤보', String(maxCombo)],
      ['PERFECT', String(counts.PERFECT)],
      ['MISS', String(counts.MISS)],
    ],
  });
}

function healthColor(health: number): string {
  if (health > 50) return '#3DDC97';
  return health > 25 ? '#FFCB57' : '#FF5A79';
}

function hud(): void {
  const { health } = round;
  // Rounding up keeps the outro at zero: 0.4 seconds past `LEN`, -0.4 becomes 0.
  E.hud({ bar: health / FULL_HEALTH, barColor: healthColor(health), right: fmtClock(Math.ceil(LEN - E.t)) });
}
