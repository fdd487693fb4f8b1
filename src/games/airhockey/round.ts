import { clamp, fmtClock } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { Trail } from '../../kits/ball.ts';
import { type OnlineState, realtime } from '../../kits/realtime/online.ts';
import { pingHTML } from '../../kits/realtime/screen.ts';
import { heldAxes } from '../../kits/steer.ts';
import type { RealtimeMatch } from '../../net/match.ts';
import type { HockeyArena, HockeySnapshot } from '../../net/wire.ts';
import type { Mind } from './ai.ts';
import type { Rink, Table, Vec } from './physics.ts';

// The state of an air hockey round, and the input and effects that local and online play share.

/** Times ("at") are those of `E.clock`. */
export interface Round extends Rink, OnlineState<HockeySnapshot> {
  /** How often the bottom mallet has hit the puck. */
  hits: number;
  trail: Trail;
  mind: Mind;
  /** With two players: by pointer id, whether the finger came down in the upper half. It keeps that mallet. */
  readonly upper: Map<number, boolean>;
  /** Glows where the puck has hit something. */
  sparks: (Vec & { readonly color: string; readonly at: number })[];
  /** When the puck last touched each mallet, and a wall. */
  metAt: Record<'me' | 'ai' | 'wall', number>;
  goalAt: { readonly me: boolean; readonly at: number } | null;

  /** Online: pixels per arena unit, and the player's mallet in arena units. */
  k: number;
  meA: Vec;
}

export type Match = RealtimeMatch<HockeyArena, HockeySnapshot>;
export const online = (): Match | null => realtime();

/** The colours of the bottom and the top side. */
export const LOW = '#27D8F5';
export const HIGH = '#FF6B8B';

/** The table on this canvas. */
export function tableIn({ W, top, bottom }: Pick<typeof E, 'W' | 'top' | 'bottom'>): Table {
  const mr = Math.max(24, 0.075 * W);
  const [t, b] = [top + 6, bottom - 6];
  return {
    l: 12,
    r: W - 12,
    t,
    b,
    mid: (t + b) / 2,
    pr: Math.max(14, 0.045 * W),
    mr,
    cr: 1.5 * mr,
    gw: Math.min(0.4 * W, 180),
    px: 1,
  };
}

// ── input ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const KEY_SPEED = 600;

/** Moves a target by the held keys. `k`: pixels per unit of the target's coordinates. */
export function steer({ x, y }: Vec, dt: number, k = 1): Vec {
  const distance = (KEY_SPEED * dt) / k;
  const axes = heldAxes();
  return { x: x + distance * axes.x, y: y + distance * axes.y };
}

// ── HUD and effects ──────────────────────────────────────────────────────────────────────────────────────────────────

export function hud({ me, ai, golden, clock }: Round): void {
  const time = golden ? '골든골' : fmtClock(Math.ceil(clock));
  E.hud({ center: `${me} : ${ai}`, right: online() ? `${time} · ${pingHTML()}` : time });
}

function light(round: Round, x: number, y: number, color: string): void {
  round.sparks = round.sparks.filter(({ at }) => E.progress(at, SPARK) < 1);
  round.sparks.push({ x, y, color, at: E.clock });
}
export const SPARK = 0.3;

/** A fast mallet pushes the puck and touches it in every step, so contacts within 0.1 s count as one hit. */
function isNewContact(round: Round, by: keyof Round['metAt']): boolean {
  const since = E.clock - round.metAt[by];
  round.metAt[by] = E.clock;
  return since > 0.1;
}

/** The effects of a mallet's hit at a point. `me`: the bottom mallet. */
export function struck(round: Round, me: boolean, { x, y }: Vec): void {
  if (!isNewContact(round, me ? 'me' : 'ai')) return;
  E.sfx.bounce();
  E.burst(x, y, me ? '#6FF3FF' : '#FF8FB0', 6, 160, 2.5);
  light(round, x, y, me ? LOW : HIGH);
  if (!me) return;
  round.hits++;
  E.haptic('light');
}

/** The effects of the puck hitting a wall. */
export function bounced(round: Round): void {
  if (!isNewContact(round, 'wall')) return;
  const { p, l, r, t, b } = round;
  E.sfx.move();
  const side = Math.min(p.x - l, r - p.x) < Math.min(p.y - t, b - p.y);
  if (side) light(round, p.x < (l + r) / 2 ? l : r, p.y, '#FFE58A');
  else light(round, p.x, p.y < round.mid ? t : b, '#FFE58A');
}

/** The effects of a goal. `me`: the bottom side scored. */
export function scored(round: Round, me: boolean): void {
  const { l, r, t, b, gw } = round;
  round.goalAt = { me, at: E.clock };
  const x = clamp(round.trail.at(-1)?.x ?? 0, (l + r - gw) / 2, (l + r + gw) / 2);
  E.burst(x, me ? t : b, me ? '#6FF3FF' : '#FF8FB0', 36, 460, 4);
  if (!me && !E.p2) {
    E.shake(10);
    E.sfx.wrong();
    E.haptic('heavy');
    E.flash('#FF5A79', 0.22);
    return;
  }
  E.sfx.point();
  E.haptic('success');
  E.flash(me ? '#00B8D9' : '#FF6B8B', 0.2);
  E.banner(me ? '골!' : '2P 골!', 'star', 900);
}

export function goldenGoal(): void {
  E.sfx.beep();
  E.banner('골든골! 다음 골이 결승골', 'bolt', 1400);
}
