// Ends a round: holds the end during a pause or a revive offer, plays out the ending, then delivers the result.

import type { Outcome } from '../base/terms.ts';
import type { EndOptions } from './e.ts';
import { InputDev } from './inputdev.ts';
import { runtime, turnMatch } from './runtime.ts';

/** Default seconds between the end of a round and its result. */
const DELAY = 0.7;

export function end(outcome: Outcome | null, options: EndOptions = {}): void {
  // A timer or an AI move may end the round during a pause: that end is applied on resume.
  if (runtime.state === 'paused') {
    runtime._pausedEnd ??= [outcome, options];
    runtime.onHeld?.();
    return;
  }
  if (runtime.state !== 'play') return;
  const match = turnMatch();
  if (match && !options.net) {
    const { stats = [], title, delay = DELAY } = options;
    match.localEnd = { stats, title, delay }; // only the server's verdict ends a turn match
  } else if (mayRevive(options)) {
    runtime.state = 'revive';
    runtime._pending = [outcome, options];
    runtime.onRevive?.();
  } else {
    finish(outcome, options);
  }
}

const mayRevive = ({ final }: EndOptions): boolean =>
  Boolean(runtime.game?.revive && runtime.onRevive && !runtime.revived && !runtime.online && !runtime.p2 && !final);

function finish(outcome: Outcome | null, options: EndOptions): void {
  const { stats = [], delay = DELAY, score = runtime.score, note, title, proof, rec } = options;
  const versus = runtime.game?.mode === 'versus';
  runtime.state = 'ending';
  runtime._endT = delay;
  runtime.score = score ?? runtime.score;
  runtime._result = {
    outcome: versus ? outcome : null,
    score: versus ? null : score,
    stats,
    note,
    title,
    duration: runtime.t,
    proof,
    rec,
  };
  InputDev.end();
}

/** Counts the ending down, then delivers the result once. */
export function advanceEnding(dt: number): void {
  runtime._endT -= dt;
  if (runtime._endT > 0 || !runtime._result) return;
  runtime.state = 'over';
  runtime.onEnd?.(runtime._result);
}

/** Returns to play with the round's one revive spent, and returns the end that was held back. */
function leaveRevive() {
  if (runtime.state !== 'revive') return null;
  runtime.revived = true;
  runtime.state = 'play';
  return runtime._pending;
}

export function reviveNow(): void {
  if (leaveRevive()) runtime.game?.revive?.();
}

export function giveUp(): void {
  const held = leaveRevive();
  if (held) end(held[0], { ...held[1], delay: 0.25 });
}
