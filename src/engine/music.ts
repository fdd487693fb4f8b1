// Background music: composes a song for each game from its id, and schedules its notes during play.

import { hashStr, randInt, rng } from '../base/seed.ts';
import { Settings } from '../base/store.ts';
import { audioCtx, musicBus, NOTE, sound, type Voice } from '../ui/audio.ts';
import type { Engine } from './e.ts';

interface Theme {
  /** Quarter notes a minute. */
  readonly bpm: number;
  readonly scale: keyof typeof SCALES;
  readonly lead: OscillatorType;
  readonly leadVol: number;
  readonly bass: OscillatorType;
  readonly pad: number;
  readonly drums?: keyof typeof DRUMS;
  /** The higher, the more slots of the rhythm get a note; 0 to 1. */
  readonly density: number;
  /** The delay of every second eighth, in eighths. */
  readonly swing?: number;
  /** Semitones added to the melody. */
  readonly octave?: number;
  /** Low-pass of the melody, Hz. */
  readonly cut?: number;
  /** Long, soft notes, and one bass note a bar. */
  readonly long?: true;
  readonly seventh?: true;
}

const SCALES = {
  major: [0, 2, 4, 5, 7, 9, 11],
  minor: [0, 2, 3, 5, 7, 8, 10],
  penta: [0, 2, 4, 7, 9],
} as const;

// biome-ignore format: one row a mood
const THEME = {
  // fruit and numbers, arcade, tense action, board games, logic puzzles, cards, party games
  F: { bpm: 100, scale: 'major', lead: 'triangle', leadVol: 0.07, bass: 'sine', pad: 0.025, drums: 'light', density: 0.55 },
  A: { bpm: 124, scale: 'major', lead: 'square', leadVol: 0.035, bass: 'triangle', pad: 0.015, drums: 'beat', density: 0.6 },
  X: { bpm: 132, scale: 'minor', lead: 'sawtooth', leadVol: 0.03, bass: 'sawtooth', pad: 0.012, drums: 'drive', density: 0.5, octave: -12, cut: 1800 },
  B: { bpm: 72, scale: 'major', lead: 'sine', leadVol: 0.06, bass: 'sine', pad: 0.03, density: 0.35, long: true },
  L: { bpm: 68, scale: 'penta', lead: 'sine', leadVol: 0.05, bass: 'sine', pad: 0.03, density: 0.28, long: true },
  C: { bpm: 92, scale: 'major', lead: 'triangle', leadVol: 0.055, bass: 'triangle', pad: 0.02, drums: 'brush', density: 0.45, swing: 0.18, seventh: true },
  P: { bpm: 112, scale: 'major', lead: 'triangle', leadVol: 0.06, bass: 'square', pad: 0.015, drums: 'wood', density: 0.6, swing: 0.1 },
} satisfies Record<string, Theme>;
type Mood = keyof typeof THEME;

// A game that is not listed has no music: it makes its own beat, or measures reactions.
const GAMES: Readonly<Record<Mood, string>> = {
  F: 'apple10 watermelon g2048 colorfind numbers',
  A: 'blocks stack flappy snake breakout pong',
  X: 'shooter bullets dodge airhockey splash racing',
  B: 'go chess janggi checkers backgammon gomoku reversi connect4 dots hex',
  L: 'blockpuzzle slide mines sudoku nonogram hashi circuit lightup memory mahjong',
  C: 'klondike spider freecell hearts spades',
  P: 'math tictactoe yut whack',
};
const MOODS = Object.keys(THEME) as Mood[];
/** Null for a game without music. */
export const themeOf = (id: string): Mood | null => MOODS.find((mood) => GAMES[mood].split(' ').includes(id)) ?? null;

/** Scale degrees of the chords of four bars. */
const PROG: Readonly<Record<Theme['scale'], readonly (readonly number[])[]>> = {
  major: [
    [0, 4, 5, 3],
    [0, 5, 3, 4],
    [0, 3, 4, 4],
    [5, 3, 0, 4],
    [0, 3, 0, 4],
  ],
  minor: [
    [0, 5, 6, 4],
    [0, 3, 6, 5],
    [0, 6, 5, 4],
    [0, 4, 5, 3],
  ],
  penta: [
    [0, 3, 4, 3],
    [0, 2, 3, 4],
    [0, 4, 2, 3],
  ],
};
/** Eighths of a bar on which a melody note may start. */
const RHY = ['x.x.xx..', 'x..x..x.', 'xx.x.x..', 'x.xxx...', '.xx.x.x.', 'x...x.xx'];
const STEPS = [-2, -1, -1, 1, 1, 2];

interface Bar {
  /** A MIDI note for each eighth, or a rest. */
  readonly mel: readonly (number | null)[];
  readonly bass: number;
  readonly chord: readonly number[];
}
interface Song {
  readonly T: Mood;
  readonly bars: readonly Bar[];
}

/** The same id gives the same song on every device. Adding or reordering random draws changes every song. */
export function compose(id: string, T: Mood): Song {
  const { scale, density, octave = 0, seventh }: Theme = THEME[T];
  const r = rng(hashStr(`kivo-music|${id}`));
  const pick = <V>(list: readonly V[]): V => list[randInt(r, list.length)];
  const notes = SCALES[scale];
  const root = 50 + randInt(r, 7);
  const chords = pick(PROG[scale]);
  const deg = (d: number) => {
    const up = Math.floor(d / notes.length);
    return root + 12 * up + notes[d - up * notes.length];
  };

  const rhythm = pick(RHY) + pick(RHY);
  let cur = 7 + randInt(r, 3);
  const motif = [...rhythm].map((slot, i) => {
    if (slot === '.' || r() > density + 0.35) return null;
    if (i % 4) cur += pick(STEPS);
    else cur = cur <= 8 ? 7 : cur <= 10 ? 9 : 11; // the nearest tone of the chord
    cur = Math.min(Math.max(cur, 5), 13);
    return cur;
  });

  const bars = Array.from({ length: 8 }, (_, b): Bar => {
    const c = chords[b % 4];
    const half = b % 2 ? motif.slice(8) : motif.slice(0, 8);
    if (b === 7) half.splice(4, 4, 7, null, null, null); // end on the root of the chord
    const mel = half.map((slot, k) => {
      if (slot === null) return null;
      const lifted = b >= 4 && b <= 6 && k % 4 !== 0 && r() < 0.3;
      return deg(slot - 7 + c + Number(lifted)) + 12 + octave;
    });
    const tones = seventh ? [c, c + 2, c + 4, c + 6] : [c, c + 2, c + 4];
    return { mel, bass: deg(c), chord: tones.map((d) => deg(d) + 12) };
  });
  return { T, bars };
}

const KICK: Voice = ['sine', 120, 120, 0.16, 0.12, 0, 0.002];
const WOOD: Voice = ['triangle', 1150, 1150, 0.06, 0.035, 0, 0.002];
const HAT: Voice = ['hiss', 7000, 7000, 0.04, 0.022];
const BRUSH: Voice = ['hiss', 3000, 3000, 0.12, 0.018];
/** Each drum with the eighths of a bar on which it sounds. */
const DRUMS = {
  beat: [
    [KICK, 'x...x...'],
    [HAT, '.x.x.x.x'],
  ],
  drive: [
    [KICK, 'x.x.x.x.'],
    [HAT, 'xxxxxxxx'],
  ],
  light: [[HAT, '..x...x.']],
  brush: [[BRUSH, '.x.x.x.x']],
  wood: [
    [WOOD, '..x...x.'],
    [KICK, 'x...x...'],
  ],
} satisfies Record<string, readonly (readonly [Voice, string])[]>;

function playStep({ T, bars }: Song, step: number, at: number, out: AudioNode): void {
  const { bpm, lead, leadVol, bass, pad, drums, swing = 0, cut, long }: Theme = THEME[T];
  const eighth = eighthOf(bpm);
  const k = step % 8;
  const bar = bars[Math.floor(step / 8) % 8];
  const t = k % 2 ? at + swing * eighth : at;
  const voice = (wave: OscillatorType, midi: number, seconds: number, volume: number, attack: number, low?: number) =>
    sound(low ? lowpass(out, low) : out, t, [wave, NOTE(midi), NOTE(midi), seconds, volume, 0, attack]);

  const note = bar.mel[k];
  if (note !== null) {
    const [seconds, attack] = long ? [1.6 * eighth + 0.4, 0.03] : [0.8 * eighth + 0.1, 0.008];
    voice(lead, note, seconds, leadVol, attack, cut);
  }
  if (k === 0 || (k === 4 && !long)) {
    const seconds = (long ? 7 : 3.2) * eighth + 0.2;
    voice(bass, bar.bass, seconds, bass === 'sine' ? 0.09 : 0.045, 0.02, bass === 'sawtooth' ? 600 : undefined);
  }
  if (k === 0) for (const tone of bar.chord) voice('sine', tone, 7.5 * eighth + 0.6, pad, 0.25);
  for (const [drum, beats] of drums ? DRUMS[drums] : []) if (beats[k] === 'x') sound(out, t, drum);
}

const eighthOf = (bpm: number) => 60 / bpm / 2;

function lowpass(out: AudioNode, frequency: number): AudioNode {
  const filter = new BiquadFilterNode(out.context, { type: 'lowpass', frequency });
  filter.connect(out);
  return filter;
}

const TICK_MS = 60;
/** Notes are scheduled this many seconds ahead, so that a busy page does not delay them. */
const AHEAD = 0.25;

let song: Song | null = null;
let songId = '';
let stateOf: () => Engine['state'] = () => 'idle';
let timer: ReturnType<typeof setInterval> | undefined;
let step = 0;
let nextAt = 0;
let audible = false;

function tick(): void {
  const ctx = audioCtx();
  const bus = musicBus();
  const current = song;
  const wanted = current !== null && ctx !== null && bus !== null && Settings.get('music') && stateOf() === 'play';
  if (bus && wanted !== audible) {
    audible = wanted;
    fade(bus, wanted);
  }
  if (!wanted) {
    if (ctx) nextAt = ctx.currentTime + 0.1;
    return;
  }
  if (nextAt < ctx.currentTime) nextAt = ctx.currentTime + 0.05; // after a stall, do not catch up
  for (; nextAt < ctx.currentTime + AHEAD; nextAt += eighthOf(THEME[current.T].bpm))
    playStep(current, step++, nextAt, bus);
}

function fade(bus: GainNode, on: boolean): void {
  const now = bus.context.currentTime;
  bus.gain.cancelScheduledValues(now);
  bus.gain.setTargetAtTime(on ? 0.9 : 0.0001, now, on ? 0.4 : 0.15);
}

/** The song plays while the engine's state is "play", and keeps its position in any other state. */
export const Music = {
  /** Call at the start of every round. Another round of the same game continues its song. */
  start(id: string, state: () => Engine['state']): void {
    const mood = themeOf(id);
    if (!mood) {
      Music.stop();
      return;
    }
    stateOf = state;
    if (id !== songId) {
      song = compose(id, mood);
      songId = id;
      step = 0;
    }
    timer ??= setInterval(tick, TICK_MS);
  },
  stop(): void {
    if (timer === undefined) return;
    song = null;
    songId = '';
    tick();
    clearInterval(timer);
    timer = undefined;
  },
};
