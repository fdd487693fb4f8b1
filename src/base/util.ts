// Small helpers without dependencies: arithmetic, unseeded randomness, easing and number formats.

import type { Unit } from './terms.ts';

/** One day in milliseconds. */
export const DAY = 86_400_000;

/** Escapes a value for element content and for a quoted attribute. */
export const esc = (value: unknown): string =>
  String(value).replace(/[&<>"']/g, (c) => ESCAPES[c as keyof typeof ESCAPES]);
const ESCAPES = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** Changes some fields of a state record. Unlike `Object.assign`, a misspelt key or a wrong type does not compile. */
export function patch<T extends object>(target: T, changes: NoInfer<Partial<T>>): void {
  Object.assign(target, changes);
}

/** Filters in place, so that no new list is allocated per frame. */
export function keep<T>(list: T[], stays: (item: T) => boolean): void {
  let kept = 0;
  for (const item of list) if (stays(item)) list[kept++] = item;
  list.length = kept;
}

export const sleep = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms));

export const clamp = (v: number, lo: number, hi: number): number => Math.min(Math.max(v, lo), hi);
export const lerp = (a: number, b: number, t: number): number => a + (b - a) * t;
export const dist = (x1: number, y1: number, x2: number, y2: number): number => Math.hypot(x2 - x1, y2 - y1);

// Unseeded, for effects and for boards that may differ from player to player. A board that must be the same for
// everybody draws from `rand` of the engine instead.
export const rand = (a: number, b: number): number => a + (b - a) * Math.random();
export const randi = (a: number, b: number): number => a + Math.floor(Math.random() * (b - a + 1));
export const pick = <T>(list: readonly T[]): T => list[randi(0, list.length - 1)];

/**
 * Shuffles `list` in place and returns it (Fisher-Yates, from the last element to the second). Seeded boards and
 * numbered deals depend on this order of the draws from `random`: never change it.
 */
export function shuffle<T>(list: T[], random: () => number = Math.random): T[] {
  for (let i = list.length - 1; i > 0; i--) {
    const j = Math.floor(random() * (i + 1));
    [list[i], list[j]] = [list[j], list[i]];
  }
  return list;
}

const OVERSHOOT = 1.70158;
export const ease = {
  outCubic: (t: number): number => 1 - (1 - t) ** 3,
  outBack: (t: number): number => 1 + (OVERSHOOT + 1) * (t - 1) ** 3 + OVERSHOOT * (t - 1) ** 2,
};

// Not `Intl.NumberFormat`: its first use delays the first screen by tens of milliseconds.
export const fmtNum = (n: number): string => String(Math.round(n)).replace(/\B(?=(\d{3})+$)/g, ',');
export const fmtPct = (part?: number | null): string => (part == null ? '-' : `${Math.round(part * 100)}%`);

/** Formats a record in its unit. Values of 'sec' and 'time' are milliseconds. */
export function fmtScore(value: number, unit?: Unit): string {
  if (unit === 'sec') return `${(value / 1000).toFixed(2)}초`;
  if (unit === 'time') return fmtClock(value / 1000);
  if (unit === 'ms') return `${Math.round(value)}ms`;
  if (unit === 'round') return `${fmtNum(value)}라운드`;
  return `${fmtNum(value)}점`;
}

/** Minutes and seconds, without an hour field: 75 → "1:15", 4503 → "75:03". */
export function fmtClock(seconds: number): string {
  const s = Math.max(0, Math.floor(seconds));
  return `${Math.floor(s / 60)}:${String(s % 60).padStart(2, '0')}`;
}

/** A play duration in the two largest units that it needs. */
export function fmtDuration(seconds: number): string {
  const s = Math.floor(seconds);
  if (s < 60) return `${s}초`;
  if (s < 3600) return s % 60 ? `${Math.floor(s / 60)}분 ${s % 60}초` : `${s / 60}분`;
  const [h, m] = [Math.floor(s / 3600), Math.floor(s / 60) % 60];
  return m ? `${h}시간 ${m}분` : `${h}시간`;
}

/** Returns null for a text that is not JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

const AVATAR_COLORS = ['#5B7BFF', '#8A6CFF', '#E0559A', '#E8663D', '#C98A12', '#1F9E6E', '#1592B8', '#C2486A'];
/** The same nickname always gets the same colour; white text is legible on all of them. */
export function avatarColor(nick?: string | null): string {
  let h = 0;
  for (const c of nick ?? '') h = (h * 31 + (c.codePointAt(0) ?? 0)) >>> 0;
  return AVATAR_COLORS[h % AVATAR_COLORS.length];
}
