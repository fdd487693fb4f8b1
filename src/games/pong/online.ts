// Pong online: the player's paddle moves at once, and the rest follows the server's snapshots.

import { between } from '../../base/geometry.ts';
import { lerp, patch } from '../../base/util.ts';
import { fitArena, followServer, jumped } from '../../kits/realtime/online.ts';
import { heldAxes } from '../../kits/steer.ts';
import type { SnapSample } from '../../net/match.ts';
import type { PongSnapshot } from '../../net/wire.ts';
import { bounced, KEY_SPEED, type Match, type Round, scored, struck } from './round.ts';
import { paddleX } from './rules.ts';

const MARGIN = 16;

/** Fits the arena into the playfield. The ball and the opponent rest in the middle until a snapshot places them. */
export function onLayout(round: Round, match: Match, first: boolean): void {
  const { w, pw, ph, br, py0, py1 } = match.arena;
  const { k, l, r, t, b, mid } = fitArena(match.arena, MARGIN);
  patch(round, { k, fl: l, fr: r, top: t, bot: b, ay: t + py1 * k, py: t + py0 * k });
  patch(round, { pw: pw * k, ph: ph * k, br: br * k, ax: (l + r) / 2, bx: (l + r) / 2, by: mid, trail: [] });
  if (first) round.pxA = w / 2;
  moveOwn(round, match, 0);
}

/** Moves the player's paddle by `pixels`. */
export function moveOwn(round: Round, { arena }: Match, pixels: number): void {
  round.pxA = paddleX(arena, round.pxA + pixels / round.k);
  round.px = round.fl + round.pxA * round.k;
}

export function onUpdate(round: Round, match: Match, dt: number): void {
  const { w, h, py0 } = match.arena;
  moveOwn(round, match, heldAxes().x * KEY_SPEED * dt);
  match.input(round.pxA / w, py0 / h);
  followServer(round, {
    show: (sample) => show(round, sample),
    onEvent: (code) => onEvent(round, code),
    statRow: (result) => ['최장 랠리', result?.rally === undefined ? '-' : `${result.rally}회`],
  });
}

function show(round: Round, { a, b, f }: SnapSample<PongSnapshot>): void {
  const { fl, top, k } = round;
  const served = jumped(a.b, b.b);
  if (b.w > 0) round.trail = []; // for the whole wait, as a slow frame can skip the jump
  const [x, y] = between(a.b, b.b, served ? 1 : f);
  patch(round, { bx: fl + x * k, by: top + y * k, ax: fl + lerp(a.o, b.o, served ? 1 : f) * k, wait: b.w });
}

function onEvent(round: Round, code: string): void {
  if (code === 'hm' || code === 'ho') struck(round, code === 'hm');
  else if (code === 'wl') bounced(round);
  else if (code === 'gm' || code === 'go') scored(round, code === 'gm');
}
