import { clamp, fmtClock } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { pingHTML } from '../../kits/realtime/online.ts';
import type { Arrived, RealtimeMatch } from '../../net/match.ts';
import type { HockeyArena, HockeySnapshot } from '../../net/wire.ts';
import type { Mind } from './ai.ts';
import type { Rink, Table } from './physics.ts';

export interface Point {
  readonly x: number;
  readonly y: number;
}
/** What is noted as "at" is a moment of `E.clock`. */
export interface Round extends Rink {
  /** Times that the bottom mallet has hit the puck. */
  hits: number;
  /** Where the puck was in the last frames, oldest first. */
  trail: Point[];
  mind: Mind;
  /** With two players: whether a finger came down in the upper half. It keeps its mallet wherever it slides. */
  readonly upper: Map<number, boolean>;
  /** Lights where the puck has met something. */
  sparks: (Point & { readonly color: string; readonly at: number })[];
  /** When the puck last met each of them. */
  metAt: Record<'me' | 'ai' | 'wall', number>;
  goalAt: { readonly me: boolean; readonly at: number } | null;

  // Online: pixels for a unit of the arena, the own mallet in these units, and how far the match is.
  k: number;
  meA: { x: number; y: number };
  phase: HockeySnapshot['ph'];
  cd: number;
  /** The last snapshots at an even pace, and when the newest really came. */
  readonly snaps: Arrived<HockeySnapshot>[];
  newest: number;
}

type Online = RealtimeMatch<HockeyArena, HockeySnapshot>;
export const online = (): Online | null => (E.online && !E.online.kind ? (E.online as Online) : null);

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

// ── the player's hands ───────────────────────────────────────────────────────────────────────────────────────────────

const KEY_SPEED = 600;
const down = (...names: string[]): number => Number(names.some((name) => E.keys[name]));

/** Moves a target by the keys that are held. `k`: pixels for a unit of its length. */
export function steer({ x, y }: Point, dt: number, k = 1): Point {
  const far = (KEY_SPEED * dt) / k;
  return {
    x: x + far * (down('ArrowRight', 'd') - down('ArrowLeft', 'a')),
    y: y + far * (down('ArrowDown', 's') - down('ArrowUp', 'w')),
  };
}

// ── what is heard and felt ───────────────────────────────────────────────────────────────────────────────────────────

export function hud({ me, ai, golden, clock }: Round): void {
  const time = golden ? '골든골' : fmtClock(Math.ceil(clock));
  E.hud({ center: `${me} : ${ai}`, right: online() ? `${time} · ${pingHTML()}` : time });
}

function light(round: Round, x: number, y: number, color: string): void {
  round.sparks = round.sparks.filter(({ at }) => E.progress(at, SPARK) < 1);
  round.sparks.push({ x, y, color, at: E.clock });
}
export const SPARK = 0.3;

/** A fast mallet drives the puck before it and meets it in every step: that is one hit. */
function isNew(round: Round, by: keyof Round['metAt']): boolean {
  const since = E.clock - round.metAt[by];
  round.metAt[by] = E.clock;
  return since > 0.1;
}

/** A mallet has met the puck there. */
export function struck(round: Round, me: boolean, { x, y }: Point): void {
  if (!isNew(round, me ? 'me' : 'ai')) return;
  E.sfx.bounce();
  E.burst(x, y, me ? '#6FF3FF' : '#FF8FB0', 6, 160, 2.5);
  light(round, x, y, me ? LOW : HIGH);
  if (!me) return;
  round.hits++;
  E.haptic('light');
}

/** The puck has met a wall. */
export function bounced(round: Round): void {
  if (!isNew(round, 'wall')) return;
  const { p, l, r, t, b } = round;
  E.sfx.move();
  const side = Math.min(p.x - l, r - p.x) < Math.min(p.y - t, b - p.y);
  if (side) light(round, p.x < (l + r) / 2 ? l : r, p.y, '#FFE58A');
  else light(round, p.x, p.y < round.mid ? t : b, '#FFE58A');
}

/** `me`: for the bottom side. */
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
