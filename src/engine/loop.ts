// The frame loop: advances the clocks, then updates and draws the open game.

import { clamp } from '../base/util.ts';
import { drawFrame } from './draw.ts';
import { advanceEnding } from './end.ts';
import type { LoadedGame } from './game.ts';
import { guardEdges } from './input.ts';
import { measures, runtime, stage } from './runtime.ts';
import type { Stage } from './stage.ts';
import { turnWatch } from './turn-watch.ts';

/** The most seconds that one frame advances a round, however long the page stalled. */
const MAX_DT = 0.05;
/** Below this width or height, in pixels, the window counts as collapsed and nothing is drawn. */
const MIN_CANVAS = 60;

let runningOn: Stage | null = null;
let last = 0;

/** Starts the loop unless it is running. It stops by itself when no round is open. */
export function startLoop(): void {
  if (runningOn === stage) return;
  runningOn = stage;
  last = Number.POSITIVE_INFINITY; // makes the first frame's dt 0
  stage.nextFrame(frame);
}

function frame(at: number): void {
  const dt = clamp((at - last) / 1000, 0, MAX_DT);
  last = at;
  guardEdges();
  const { game } = runtime;
  if (!game) {
    runningOn = null;
    return;
  }
  stage.nextFrame(frame); // before any work, so that a failing hook does not stop the loop
  try {
    step(game, dt);
  } finally {
    if (runtime.state === 'ending') advanceEnding(dt); // the result is delivered even if drawing throws
  }
}

function step(game: LoadedGame, dt: number): void {
  if (runtime.state !== 'paused') runtime.clock += dt;
  if (runtime.state === 'play') {
    runtime.t += dt;
    game.update(dt);
    turnWatch();
  }
  if (measures.w >= MIN_CANVAS && measures.h >= MIN_CANVAS) drawFrame(game, dt);
}
