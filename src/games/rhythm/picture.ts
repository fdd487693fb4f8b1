import type { Point } from '../../base/geometry.ts';
import { clamp, ease, lerp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { spriteCache } from '../../engine/sprite.ts';
import { darken, lighten, withAlpha } from '../../kits/color.ts';
import { type Ctx, disc, line, linear, outline, plate, ring } from '../../kits/draw.ts';
import about from './about.ts';
import type { Lane, Round } from './round.ts';
import { BEAT, LANES, LEAD, LEN, type Verdict } from './rules.ts';

/** The lanes' colours. */
export const LANE_C = ['#FF4FA3', '#A66CFF', '#35C8FF', '#FFC43D'];
const VERDICT_COLORS: Readonly<Record<Verdict, string>> = {
  PERFECT: '#FFE45C',
  GREAT: '#6FFFE9',
  GOOD: '#A9AECF',
  MISS: '#FF5A79',
};

const MAX_WIDTH = 480;
/** Pixels beside the outer lanes in which a press still counts. */
const SIDE_REACH = 20;
const NOTE_HEIGHT = 22;
const PAD = { height: 30, below: 38 };
/** Pixels around a sprite's shape that hold its glow. */
const HALO = 22;
/** Pixels over which a note fades in, so that it does not cover the HUD. */
const FADE_IN = 70;
const PRESS_SECONDS = 0.2;
const HIT_SECONDS = 0.3;
const VERDICT_SECONDS = 0.45;

/** The lanes: their left edge, the width of one, the y at which notes enter, and the y of the hit line. */
let track: { readonly left: number; readonly laneWidth: number; readonly top: number; readonly hitY: number };

export function layout(): void {
  const width = Math.min(E.W, MAX_WIDTH);
  track = { left: (E.W - width) / 2, laneWidth: width / LANES, top: E.top - 40, hitY: E.bottom - 96 };
}

/** The lane that a press at `x` plays; -1 too far beside the lanes. */
export function laneAt(x: number): number {
  const { left, laneWidth } = track;
  if (x <= left - SIDE_REACH || x >= left + LANES * laneWidth + SIDE_REACH) return -1;
  return clamp(Math.floor((x - left) / laneWidth), 0, LANES - 1);
}

/** Where a lane meets the hit line. */
export const target = (lane: number): Point => [track.left + (lane + 0.5) * track.laneWidth, track.hitY];

// ── sprites ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** A column of light that brightens towards the hit line. */
const beam = spriteCache((color: string) =>
  E.sprite(track.laneWidth, track.hitY - track.top, (c, w, h) => {
    const tone = (alpha: number) => withAlpha(color, alpha);
    c.fillStyle = linear(c, [0, 0], [0, h], tone(0), [0.45, tone(0.2)], [0.8, tone(0.5)], tone(1));
    c.fillRect(0, 0, w, h);
    c.fillStyle = linear(c, [0, 0], [0, h], tone(0), [0.3, tone(0.6)], lighten(color, 0.6));
    for (const x of [0, w - 1]) c.fillRect(x, 0, 1, h);
  }),
);

/** A glossy bar, for notes and pads. */
const bar = spriteCache((color: string, w: number, h: number, glowing: boolean) =>
  E.sprite(w + 2 * HALO, h + 2 * HALO, (c) => {
    c.translate(HALO, HALO);
    c.shadowColor = color;
    c.shadowBlur = glowing ? 0.8 * HALO * E.dpr : 0;
    plate(c, 0, 0, w, h, 10, color);
    plate(c, 0, 0, w, h, 10, linear(c, [0, 0], [0, h], lighten(color, 0.45), color, darken(color, 0.2)));
    c.shadowBlur = 0;
    outline(c, lighten(color, 0.6), 1.5);
    plate(c, 9, 4, w - 18, 4, 2, 'rgba(255,255,255,.75)');
  }),
);

const hitLine = spriteCache(() =>
  E.sprite(LANES * track.laneWidth, 2 * HALO, (c, w, h) => {
    const pink = (alpha: number) => withAlpha(about.color, alpha);
    c.fillStyle = linear(c, [0, 0], [0, h], pink(0), pink(0.12), pink(0.6), pink(0.12), pink(0));
    c.fillRect(0, 0, w, h);
    line(c, [0, HALO], [w, HALO], '#FFFFFF', 3);
  }),
);

// ── every frame ──────────────────────────────────────────────────────────────────────────────────────────────────────

export function draw(c: Ctx, round: Round): void {
  for (const [i, lane] of round.lanes.entries()) drawLane(c, i, lane);
  drawBeatLines(c, round);
  drawCombo(round);
  hitLine().drawCentered(E.W / 2, track.hitY);
  for (const [i, lane] of round.lanes.entries()) drawTarget(c, i, lane);
  drawNotes(c, round);
  drawVerdict(c, round);
  if (E.t < LEAD) E.text(String(Math.ceil(LEAD - E.t)), E.W / 2, 0.4 * E.H, 64, '#FFFFFF', 900);
}

/** 1 on every beat of the song, falling to 0 before the next. */
const beatPulse = (): number => (E.t < LEAD || E.t >= LEN ? 0 : (1 - (E.t % BEAT) / BEAT) ** 2);
const lightOf = ({ pressedAt }: Lane): number => 1 - E.progress(pressedAt, PRESS_SECONDS);

/** Where the moment `t` of the song is now. */
const yOf = (t: number, { travel }: Round): number => lerp(track.hitY, track.top, (t - E.t) / travel);
const fadeIn = (y: number): number => clamp((y - track.top) / FADE_IN, 0, 1);

function drawLane(c: Ctx, index: number, lane: Lane): void {
  c.globalAlpha = 0.24 + 0.05 * beatPulse() + 0.55 * lightOf(lane);
  beam(LANE_C[index]).draw(track.left + index * track.laneWidth, track.top);
  c.globalAlpha = 1;
}

/** A faint line falls with every beat, so that the tempo can be seen. */
function drawBeatLines(c: Ctx, round: Round): void {
  c.fillStyle = '#FFFFFF';
  for (let t = Math.ceil(E.t / BEAT) * BEAT; t < E.t + round.travel; t += BEAT) {
    const y = yOf(t, round);
    c.globalAlpha = 0.09 * fadeIn(y);
    c.fillRect(track.left, y - 0.5, LANES * track.laneWidth, 1);
  }
  c.globalAlpha = 1;
}

/** A lane's pad and its ring on the hit line. A hit sends a second ring outwards. */
function drawTarget(c: Ctx, index: number, lane: Lane): void {
  const [x, y] = target(index);
  const color = LANE_C[index];
  const light = lightOf(lane);
  const radius = 0.3 * track.laneWidth + 4 * light;
  const pad = (glowing: boolean) => bar(color, 0.72 * track.laneWidth, PAD.height, glowing);
  const padY = y + PAD.below + PAD.height / 2 + 2 * light;
  c.globalAlpha = 0.62;
  pad(false).drawCentered(x, padY);
  c.globalAlpha = light;
  pad(true).drawCentered(x, padY);
  c.globalAlpha = 1;

  disc(c, x, y, radius, 'rgba(14,7,24,.45)');
  outline(c, color, 3);
  if (light) E.glow(x, y, 1.7 * radius, color, 0.7 * light);

  const spread = E.progress(lane.hitAt, HIT_SECONDS);
  if (spread === 1) return;
  E.glow(x, y, radius, '#FFFFFF', 0.8 * (1 - spread) ** 2);
  ring(c, x, y, radius * (1 + ease.outCubic(spread)), withAlpha(lighten(color, 0.5), 1 - spread), 5 - 4 * spread);
}

function drawNotes(c: Ctx, round: Round): void {
  for (const [i, { t, lane, state }] of round.notes.entries()) {
    const [x, y] = [target(lane)[0], yOf(t, round)];
    if (y < track.top) break;
    if (state === 'hit') continue;
    const open = state === 'open';
    const next = round.notes.at(i + 1);
    c.globalAlpha = open ? fadeIn(y) : 0.25;
    if (open && next?.t === t && next.state === 'open') drawChordLink(c, lane, next.lane, y);
    bar(LANE_C[lane], 0.7 * track.laneWidth, NOTE_HEIGHT, open).drawCentered(x, y);
  }
  c.globalAlpha = 1;
}

/** Joins two notes that must be hit together. */
const drawChordLink = (c: Ctx, from: number, to: number, y: number): void =>
  line(c, [target(from)[0], y], [target(to)[0], y], 'rgba(255,255,255,.5)', 3);

/** The number swells with every hit. */
function drawCombo({ combo, last }: Round): void {
  if (combo < 3 || !last) return;
  const swell = 1 - E.progress(last.at, PRESS_SECONDS);
  E.text(String(combo), E.W / 2, 0.42 * E.H, Math.round(72 + 8 * swell), withAlpha('#FFFFFF', 0.1 + 0.2 * swell), 900);
  E.text('COMBO', E.W / 2, 0.42 * E.H + 46, 14, 'rgba(255,255,255,.2)');
}

function drawVerdict(c: Ctx, { last }: Round): void {
  const progress = last ? E.progress(last.at, VERDICT_SECONDS) : 1;
  if (!last || progress === 1) return;
  const scale = lerp(26, 30, progress) / 30;
  c.save();
  c.globalAlpha = Math.min(1, 2 * (1 - progress));
  c.translate(E.W / 2, track.hitY - lerp(90, 102, progress));
  c.scale(scale, scale);
  E.text(last.verdict, 0, 2, 30, 'rgba(14,7,24,.7)', 900);
  E.text(last.verdict, 0, 0, 30, VERDICT_COLORS[last.verdict], 900);
  c.restore();
}
