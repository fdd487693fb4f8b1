import type { Outcome } from '../base/terms.ts';
import type { EndOptions } from './e.ts';
import { InputDev } from './inputdev.ts';
import { live, turnMatch } from './live.ts';

const DELAY = 0.7;

export function end(outcome: Outcome | null, options: EndOptions = {}): void {
  // A count or an AI move may finish while the player looks at the pause menu: it waits there.
  if (live.state === 'paused') live._pausedEnd ??= [outcome, options];
  if (live.state !== 'play') return;
  const match = turnMatch();
  if (match && !options.net) {
    const { stats = [], title, delay = DELAY } = options;
    match.localEnd = { stats, title, delay }; // the server alone says who won
  } else if (mayRevive(options)) {
    live.state = 'revive';
    live._pending = [outcome, options];
    live.onRevive?.();
  } else {
    finish(outcome, options);
  }
}

const mayRevive = ({ final }: EndOptions): boolean =>
  Boolean(live.game?.revive && live.onRevive && !live.revived && !live.online && !live.p2 && !final);

function finish(outcome: Outcome | null, options: EndOptions): void {
  const { stats = [], delay = DELAY, score = live.score, title, proof, rec } = options;
  const versus = live.game?.mode === 'versus';
  live.state = 'ending';
  live._endT = delay;
  live.score = score ?? live.score;
  live._result = {
    outcome: versus ? outcome : null,
    score: versus ? null : score,
    stats,
    title,
    duration: live.t,
    proof,
    rec,
  };
  InputDev.end();
}

/** The ending has its time on screen, then the result is handed over, once. */
export function countDown(dt: number): void {
  live._endT -= dt;
  if (live._endT > 0 || !live._result) return;
  live.state = 'over';
  live.onEnd?.(live._result);
}

/** Back to play with the round's one revive spent; answers the end that was held. */
function leaveRevive() {
  if (live.state !== 'revive') return null;
  live.revived = true;
  live.state = 'play';
  return live._pending;
}

export function reviveNow(): void {
  if (leaveRevive()) live.game?.revive?.();
}

export function giveUp(): void {
  const held = leaveRevive();
  if (held) end(held[0], { ...held[1], delay: 0.25 });
}
