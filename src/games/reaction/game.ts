/*
 * Runs a reaction test as a small state machine: a random wait, a green screen, then either a
 * result or a false start, each left by a press. All state sits in `round`, which `init` replaces;
 * `update` only turns the wait into green, and `press` handles the other steps of play. The
 * picture is chosen by the same phase. Reaction times are in milliseconds on the page's clock,
 * while waits and the result lock are in seconds.
 */
import { ease, lerp, patch, rand } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { type Ctx, disc, radial, ring } from '../../kits/draw.ts';
import about from './about.ts';
import { averageOf, MIN_REACTION_MS, ROUNDS, tier, WAIT } from './rules.ts';

/** A good time, in ms. */
const GOAL = 300;
/** Seconds for which a result ignores presses, so that a double tap does not skip it. */
const RESULT_LOCK = 0.25;

interface Round {
  phase: 'wait' | 'go' | 'show' | 'early';
  /** Seconds until the screen turns green. */
  wait: number;
  /** When it turned green, in ms on the page's clock. */
  goAt: number;
  /** The accepted tries, in ms. */
  times: readonly number[];
  /** When the last result appeared. */
  shownAt: number;
  /** False starts. */
  early: number;
}
let round: Round;

export default defineGame(about, {
  init() {
    round = { phase: 'wait', wait: rand(...WAIT.first), goAt: 0, times: [], shownAt: 0, early: 0 };
    hud();
  },

  // `goAt` is taken in the update that ends the wait, so any overshoot of the wait is not charged
  // to the player.
  update(dt) {
    if (round.phase !== 'wait') return;
    round.wait -= dt;
    if (round.wait > 0) return;
    round.phase = 'go';
    round.goAt = performance.now();
  },

  down: press,
  key(name) {
    if (name === ' ' || name === 'Enter') press();
  },
  // A pause during green would otherwise count as reaction time, so both phases start a new wait.
  // A result or a false start stays on screen.
  resume() {
    if (round.phase === 'wait' || round.phase === 'go') waitFor(...WAIT.resumed);
  },

  // Once the last try is in, the game can end without the press that would leave its result.
  settle() {
    if (round.times.length === ROUNDS) finish();
  },

  draw,
  // A getter, because `init` assigns a new object and a stored reference would go stale.
  get _s() {
    return round;
  },
});

function waitFor(from: number, to: number): void {
  round.phase = 'wait';
  round.wait = rand(from, to);
}

/**
 * The meaning of a press depends on the phase: it retries after a false start, moves on after a
 * result, and is otherwise a try.
 */
function press(): void {
  const { phase, times, goAt, shownAt } = round;
  if (phase === 'early') {
    waitFor(...WAIT.first);
  } else if (phase === 'show') {
    if (E.clock - shownAt < RESULT_LOCK) return;
    if (times.length === ROUNDS) finish();
    else waitFor(...WAIT.next);
  } else {
    // `inputAt` is the moment of the press itself, so a late handler does not lengthen the time. A
    // press made before the green but handled after it gives a negative value and is a false
    // start.
    const ms = E.inputAt - goAt;
    if (phase === 'wait' || ms < MIN_REACTION_MS) tooEarly();
    else accept(Math.round(ms));
  }
}

function tooEarly(): void {
  round.phase = 'early';
  round.early++;
  E.sfx.wrong();
  E.haptic('error');
  E.shake(6);
}

/**
 * `ms` is rounded only after the minimum was checked, so with a minimum of 90, 89.6 is still too
 * early. The state changes before `hud` runs, since that reads the new times.
 */
function accept(ms: number): void {
  patch(round, { phase: 'show', times: [...round.times, ms], shownAt: E.clock });
  E.acted();
  if (ms <= GOAL) E.burst(E.W / 2, middle(), FAST, 24, 340);
  E.sfx.score();
  E.haptic('medium');
  hud();
}

/**
 * Needs at least one time, as the minimum of none would be Infinity; both callers wait for the
 * full number of tries.
 */
function finish(): void {
  const { times, early } = round;
  const average = averageOf(times);
  E.end(null, {
    score: average,
    delay: 0.1,
    stats: [
      ['최고', `${Math.min(...times)}ms`],
      ['등급', tier(average)],
      ['부정 출발', `${early}회`],
    ],
  });
}

function hud(): void {
  const { times } = round;
  // The cap keeps the last result at 5 / 5 instead of 6 / 5.
  E.hud({
    center: `${Math.min(times.length + 1, ROUNDS)} / ${ROUNDS}`,
    right: times.length ? `최고 ${Math.min(...times)}ms` : null,
  });
}

// ── the picture ──────────────────────────────────────────────────────────────────────────────────────────────────────

const FAST = '#3DDC97';
const SLOW = '#FFCB57';
const colorOf = (ms: number): string => (ms <= GOAL ? FAST : SLOW);
const BACKGROUND = { wait: '#B3163C', go: '#16C65A', show: '#101228', early: '#2A1030' } as const;
/** The y around which the texts stand: just above the middle of the playfield. */
const middle = (): number => lerp(E.top, E.bottom, 0.44);

function draw(c: Ctx): void {
  const { W, H } = E;
  const [x, y] = [W / 2, middle()];
  // The shade goes from white to black at 0.45, where both are fully transparent, so no seam
  // shows.
  const shade = radial(c, [x, y], 0.75 * H, '#ffffff24', [0.45, '#ffffff00'], [0.45, '#00000000'], '#00000066');
  for (const fill of [BACKGROUND[round.phase], shade]) {
    c.fillStyle = fill;
    c.fillRect(-10, -10, W + 20, H + 20); // oversized, so that a shake shows no edge
  }
  PICTURES[round.phase](c, x, y);
}

type Picture = (c: Ctx, x: number, y: number) => void;
const PICTURES: Readonly<Record<Round['phase'], Picture>> = {
  wait(c, x, y) {
    ring(c, x, y - 70, 38 * (1 + 0.04 * Math.sin(E.clock / 0.26)), '#fff', 5);
    E.text('!', x, y - 68, 44, '#fff', 900);
    E.text('기다리세요…', x, y + 6, 36, '#fff', 900);
    E.text('초록색이 되면 탭!', x, y + 48, 16, 'rgba(255,255,255,.75)', 700);
  },
  go(_c, x, y) {
    E.text('탭!', x, y, 88, '#fff', 900);
  },
  early(_c, x, y) {
    E.text('너무 빨라요!', x, y - 10, 34, '#FF7A93', 900);
    E.text('탭해서 이번 라운드 다시하기', x, y + 34, 16, 'rgba(255,255,255,.7)', 700);
  },
  show(c, x, y) {
    const { times, shownAt } = round;
    const ms = times[times.length - 1];
    // The number fades in and shrinks from 104 to 84 within 0.3 seconds. The opacity must return
    // to 1 at the end, or later drawing would be faded.
    const progress = ease.outCubic(E.progress(shownAt, 0.3));
    c.globalAlpha = progress;
    E.text(String(ms), x, y - 18, lerp(104, 84, progress), '#fff', 900);
    E.text('ms', x, y + 38, 20, 'rgba(255,255,255,.7)');
    E.text(tier(ms), x, y + 76, 18, colorOf(ms));
    for (let i = 0; i < ROUNDS; i++) {
      const color = i < times.length ? colorOf(times[i]) : 'rgba(255,255,255,.2)';
      // Centres the row: with five tries the dots stand at -44, -22, 0, 22 and 44 from the middle.
      disc(c, x + 22 * (i - (ROUNDS - 1) / 2), y + 122, 6, color);
    }
    const prompt = times.length === ROUNDS ? '탭해서 결과 보기' : '탭해서 다음 라운드';
    E.text(prompt, x, y + 170, 16, 'rgba(255,255,255,.75)', 700);
    c.globalAlpha = 1;
  },
};
