// The state of a pong round, and the effects that local and online play share.

import { E } from '../../engine/e.ts';
import type { Trail } from '../../kits/ball.ts';
import { newOnlineState, type OnlineState, realtime } from '../../kits/realtime/online.ts';
import { pingHTML } from '../../kits/realtime/screen.ts';
import type { RealtimeMatch } from '../../net/match.ts';
import type { PongArena, PongSnapshot } from '../../net/wire.ts';
import { type Mind, newMind } from './ai.ts';
import { type Court, newPlay, type Play, WIN } from './rules.ts';

/** Positions are in pixels, also online. Times ("at") are those of `E.clock`. */
export interface Round extends Play, OnlineState<PongSnapshot> {
  /** The sides of the drawn court. */
  fl: number;
  fr: number;
  trail: Trail;
  mind: Mind;
  /** When each paddle last hit the ball. */
  readonly hitAt: Record<'me' | 'ai', number>;
  lastWall: { readonly x: number; readonly y: number; readonly at: number } | null;
  lastPoint: { readonly me: boolean; readonly at: number } | null;

  /** Online: pixels per arena unit, and the player's paddle in arena units. */
  k: number;
  pxA: number;
}

export type Match = RealtimeMatch<PongArena, PongSnapshot>;
export const online = (): Match | null => realtime();

/** The colours of the bottom and the top side. */
export const LOW = '#6FFFE9';
export const HIGH = '#FF8FA3';
/** In px/s. */
export const KEY_SPEED = 560;

/** The court of a local match on this canvas. */
export function localCourt(): Court & Pick<Round, 'fl' | 'fr'> {
  const [w, ay, py] = [E.W, E.top + 26, E.bottom - 46];
  const pw = Math.min(0.26 * w, 112);
  return { w, fl: 8, fr: w - 8, top: ay - 30, bot: py + 30, ay, py, pw, ph: 14, br: 9, unit: 1 };
}

export function newRound(): Round {
  const court = localCourt();
  return {
    ...court,
    ...newPlay(court),
    ...newOnlineState(),
    trail: [],
    mind: newMind(),
    hitAt: { me: -1, ai: -1 },
    lastWall: null,
    lastPoint: null,
    k: 1,
    pxA: 0,
  };
}

export function hudUpdate({ me, ai }: Round): void {
  E.hud({ center: `${me} : ${ai}`, right: online() ? pingHTML() : `${WIN}점 선승` });
}

/** The effects of a paddle's hit. `me`: the bottom paddle. */
export function struck(round: Round, me: boolean): void {
  round.hitAt[me ? 'me' : 'ai'] = E.clock;
  E.burst(round.bx, round.by, me ? LOW : HIGH, 8, 160, 2.5);
  E.sfx.bounce();
  if (me) E.haptic('light');
}

/** The effects of the ball hitting a wall. */
export function bounced(round: Round): void {
  round.lastWall = { x: round.bx < E.W / 2 ? round.fl : round.fr, y: round.by, at: E.clock };
  E.sfx.bounce();
}

/** The effects of a point. `me`: the bottom side scored. */
export function scored(round: Round, me: boolean): void {
  round.lastPoint = { me, at: E.clock };
  if (me) {
    E.sfx.point();
    E.haptic('medium');
    E.flash('#2EC4B6', 0.18);
  } else {
    E.sfx.wrong();
    E.haptic('heavy');
    E.shake(8);
    E.flash('#FF5A79', 0.2);
  }
}
