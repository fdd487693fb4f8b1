import { clamp } from '../base/util.ts';
import { drawFrame } from './draw.ts';
import { countDown } from './end.ts';
import type { LoadedGame } from './game.ts';
import { guardEdges } from './input.ts';
import { runtime, stage } from './runtime.ts';
import type { Stage } from './stage.ts';
import { turnWatch } from './turn-watch.ts';

/** A stalled page costs a round at most this much, and a late time stamp never runs it back. */
const LONGEST = 0.05;

let awakeOn: Stage | null = null;
let last = 0;

/** The loop sleeps while no round is open. */
export function wake(): void {
  if (awakeOn === stage) return;
  awakeOn = stage;
  last = Number.POSITIVE_INFINITY; // the first frame has no time behind it
  stage.nextFrame(frame);
}

function frame(at: number): void {
  const dt = clamp((at - last) / 1000, 0, LONGEST);
  last = at;
  guardEdges();
  const { game } = runtime;
  if (!game) {
    awakeOn = null;
    return;
  }
  stage.nextFrame(frame); // before any work, so that a failing hook does not stop the loop
  try {
    step(game, dt);
  } finally {
    if (runtime.state === 'ending') countDown(dt); // a result is never lost to a picture that fails
  }
}

function step(game: LoadedGame, dt: number): void {
  if (runtime.state !== 'paused') runtime.clock += dt;
  if (runtime.state === 'play') {
    runtime.t += dt;
    game.update(dt);
    turnWatch();
  }
  // A window that is hidden or collapsed would give the playfield negative sizes.
  if (runtime.W >= 60 && runtime.H >= 60) drawFrame(game, dt);
}
