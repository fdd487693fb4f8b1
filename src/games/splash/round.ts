// A round as this device shows it: the match, its place on the screen, the controls' state and the effects' state.

import type { Outcome } from '../../base/terms.ts';
import { fmtClock, patch } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import { snapToPixel } from '../../kits/draw.ts';
import { playEndSound } from '../../kits/end-sound.ts';
import { pingHTML } from '../../kits/realtime/screen.ts';
import { ahead, type Position, type Team, WH, WW, Z } from './field.ts';
import type { Link } from './online.ts';
import { GOLD, TEAM } from './paint.ts';
import { newParticles, type Particles } from './particles.ts';
import {
  type Aim,
  aimAuto,
  type SplashBalloon,
  type SplashShot,
  type SplashState,
  type SplashUnit,
  seen,
} from './rules.ts';

/** A held pointer: where it was pressed and where it is, in layout pixels. */
interface Press extends Position {
  readonly id: number;
  readonly x0: number;
  readonly y0: number;
}
interface AimPress extends Press {
  /** The press aims at the point under it, as it does once the keyboard has been used. */
  readonly mouse: boolean;
  /** The player aims by hand, at the angle `ang`; otherwise the aim is automatic. */
  moved: boolean;
  ang: number;
  /** Seconds held. */
  t: number;
  fired: boolean;
}

/** How a unit is animated. */
interface Figure {
  /** Empty for a seat without a person. */
  readonly nick: string;
  /** Online: the server does not report the unit, as it rests or hides. */
  gone: boolean;
  /** The smoothed facing. */
  fa: number;
  /** The phase of the step, and how far, 0 to 1, the figure has changed from standing to walking. */
  walk: number;
  stride: number;
  /** The knock-back in field units, and its seconds left. */
  kx: number;
  ky: number;
  kt: number;
  /** Seconds left of the hurt face. */
  hurt: number;
  // Each falls to 0: squash, white flash and recoil.
  sq: number;
  flash: number;
  rc: number;
  /** The match's `t` at the last shot. */
  fireAt: number;
  /** The unit in the previous frame. */
  readonly last: Position & { resting: boolean };
}

interface Flower extends Position {
  /** The share of bloom at which it opens. */
  readonly threshold: number;
  /** The team in whose colour it blooms, and the match's `t` when it opened. */
  team: Team | null;
  openedAt: number;
}

export type ShownShot = Omit<SplashShot, 'o' | 'left' | 'dmg'>;
export type ShownBalloon = Omit<SplashBalloon, 'dmg'>;

export interface Round {
  /** The player's team is team 0. Online the server's snapshots fill it, and no step is run. */
  readonly g: SplashState;
  readonly me: SplashUnit;
  /** Null offline. */
  readonly link: Link | null;
  shots: readonly ShownShot[];
  balloons: readonly ShownBalloon[];
  /** By seat. */
  readonly figures: readonly Figure[];
  readonly flowers: readonly Flower[];
  readonly vfx: Particles;

  /** Layout pixels per field unit, and the field's top-left corner. */
  k: number;
  ox: number;
  oy: number;
  /** The centre of the special's button. */
  spBtn: Position;

  stick: Press | null;
  /** The stick of a finger that was down during the player's rest. It becomes `stick` when the finger moves again. */
  idleStick: Press | null;
  aim: AimPress | null;
  /** A key has been used, so that presses aim at the point under them. */
  keyboard: boolean;
  /** `E.clock` when an uncharged special was last refused. */
  refusedAt: number;
  /** `E.clock` in the last frame. */
  clock: number;
}

export const SPECIAL_RADIUS = 38;
export const STICK_RADIUS = 42;
const FLOWERS = 60;
const GOLDEN_ANGLE = 2.399963;
const NEVER = Number.NEGATIVE_INFINITY;

export function newRound(g: SplashState, seat: number, link: Link | null = null): Round {
  const players = link?.match.players;
  return {
    g,
    me: g.units[seat],
    link,
    shots: [],
    balloons: [],
    figures: g.units.map((unit) => newFigure(unit, players && !players[unit.i].bot ? players[unit.i].nick : '')),
    flowers: Array.from({ length: FLOWERS }, (_, i) => newFlower(i)),
    vfx: newParticles(),
    ...measure(),
    stick: null,
    idleStick: null,
    aim: null,
    keyboard: false,
    refusedAt: NEVER,
    clock: E.clock,
  };
}

function newFigure({ x, y, ang }: SplashUnit, nick: string): Figure {
  const still = { walk: 0, stride: 0, kx: 0, ky: 0, kt: 0, hurt: 0, sq: 0, flash: 0, rc: 0 };
  return { nick, gone: false, fa: ang, ...still, fireAt: NEVER, last: { x, y, resting: false } };
}

/** The flowers stand in a sunflower spiral, and open in an order that is scattered over it. */
function newFlower(i: number): Flower {
  const at = ahead(Z, i * GOLDEN_ANGLE, Math.sqrt((i + 0.5) / FLOWERS) * (Z.r - 8));
  return { ...at, threshold: ((7 * i) % FLOWERS) / FLOWERS, team: null, openedAt: NEVER };
}

/** Fits the whole field below the zone gauge. */
export function measure(): Pick<Round, 'k' | 'ox' | 'oy' | 'spBtn'> {
  const height = E.bottom - E.top - 30;
  const k = Math.min(E.W / WW, height / WH);
  return {
    k,
    ox: snapToPixel((E.W - WW * k) / 2),
    oy: snapToPixel(E.top + 26 + (height - WH * k) / 2),
    spBtn: { x: E.W - 58, y: E.bottom - 92 },
  };
}

export const onScreen = ({ k, ox, oy }: Round, { x, y }: Position): Position => ({ x: ox + x * k, y: oy + y * k });
export const onField = ({ k, ox, oy }: Round, { x, y }: Position): Position => ({ x: (x - ox) / k, y: (y - oy) / k });

/** Whether the player may see the unit. Online the server has decided that already. */
export function isShown({ g, link, figures }: Round, unit: SplashUnit): boolean {
  if (unit.dead || figures[unit.i].gone) return false;
  return Boolean(link) || unit.team === 0 || seen(g, unit, 0);
}

/** Where the player's next shot would go. */
export const playerAim = ({ g, me, aim }: Round): Aim => (aim?.moved ? { ang: aim.ang } : aimAuto(g, me));

export function hud({ g, link }: Round): void {
  E.hud({ center: fmtClock(Math.ceil(g.time)), right: link ? pingHTML() : lvName(E.level) });
}

// ── the end ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const TITLES: Readonly<Record<Outcome, string>> = {
  win: '우리 팀 승리! 꽃밭이 활짝 피었어요',
  loss: '상대 팀 승리',
  draw: '무승부',
};

/** Stops the match. The water in the air comes down at once, instead of hanging there behind the result. */
export function stop(round: Round): void {
  round.g.over = true;
  patch(round, { shots: [], balloons: [], stick: null, aim: null });
}

/** Ends the round with the bloom and the player's counts as they stand in the match. */
export function finish(round: Round, winner: Team | -1): void {
  const { g, me, link } = round;
  const outcome = winner === -1 ? 'draw' : winner === 0 ? 'win' : 'loss';
  const stats: StatRow[] = [
    ['꽃밭', `${Math.floor(g.zone[0])}% : ${Math.floor(g.zone[1])}%`],
    ['쓰러뜨림', `${me.kills}번`],
    ['젖어서 쉼', `${me.deaths}번`],
  ];
  if (!link) stats.push(['AI', lvName(E.level)]);
  stop(round);
  playEndSound(outcome);
  if (outcome === 'win') throwPetals(round);
  E.end(outcome, { delay: 1.2, title: TITLES[outcome], stats, net: Boolean(link) });
}

function throwPetals(round: Round): void {
  const { x, y } = onScreen(round, Z);
  for (const color of [TEAM[0], GOLD, '#FFFFFF']) E.burst(x, y, color, 26, 420, 5);
}
