import { Settings } from '../base/store.ts';

// Sound effects, synthesised with Web Audio, and the audio output that the music shares.

/**
 * One voice of a sound: a tone, low-passed "noise" or high-passed "hiss". Its frequency glides `from` → `to` (Hz) while
 * it fades. `at` and `attack` are in seconds.
 */
export type Voice = readonly [
  source: OscillatorType | 'noise' | 'hiss',
  from: number,
  to: number,
  seconds: number,
  volume: number,
  at?: number,
  attack?: number,
];

/** The frequency of a MIDI note. */
export const NOTE = (n: number): number => 440 * 2 ** ((n - 69) / 12);

const tune = (
  wave: OscillatorType,
  notes: readonly number[],
  seconds: number,
  apart: number,
  volume: number,
): Voice[] => notes.map((n, i) => [wave, NOTE(n), NOTE(n), seconds, volume, i * apart]);

const EFFECTS = {
  tap: [['triangle', 1100, 900, 0.05, 0.12]],
  ui: [['sine', 700, 1000, 0.07, 0.1]],
  score: [
    ['square', 988, 988, 0.07, 0.14],
    ['square', 1319, 1319, 0.12, 0.12, 0.06],
  ],
  point: [['triangle', 880, 1320, 0.09, 0.16]],
  shoot: [['square', 1400, 500, 0.06, 0.05]],
  bounce: [['sine', 520, 640, 0.06, 0.18]],
  move: [['triangle', 320, 320, 0.035, 0.1]],
  tick: [['triangle', 900, 700, 0.035, 0.07]],
  place: [
    ['sine', 240, 150, 0.07, 0.16],
    ['noise', 2200, 600, 0.04, 0.06],
  ],
  graze: [['sine', 1800, 2500, 0.05, 0.05]],
  rotate: [['triangle', 520, 760, 0.05, 0.1]],
  drop: [
    ['sine', 180, 70, 0.12, 0.3],
    ['noise', 1200, 200, 0.08, 0.12],
  ],
  hit: [
    ['noise', 2400, 200, 0.3, 0.35],
    ['sawtooth', 200, 50, 0.3, 0.3],
  ],
  pop: [
    ['sine', 260, 90, 0.12, 0.35],
    ['noise', 3000, 800, 0.06, 0.15],
  ],
  wrong: [
    ['square', 220, 220, 0.12, 0.18],
    ['square', 165, 165, 0.18, 0.18, 0.1],
  ],
  flip: [['noise', 4000, 1500, 0.07, 0.12]],
  flap: [['triangle', 400, 700, 0.08, 0.12]],
  clear: tune('triangle', [72, 76, 79, 84], 0.14, 0.05, 0.14),
  goal: tune('triangle', [67, 71, 74, 79], 0.16, 0.07, 0.15),
  win: tune('triangle', [60, 64, 67, 72, 76], 0.22, 0.08, 0.16),
  lose: tune('sine', [64, 60, 55, 48], 0.22, 0.11, 0.14),
  draw: tune('triangle', [64, 64], 0.16, 0.14, 0.14),
  best: tune('triangle', [72, 76, 79, 84, 88, 91], 0.25, 0.07, 0.13),
  kick: [['sine', 150, 45, 0.18, 0.45, 0, 0.002]],
  hat: [['noise', 9000, 6000, 0.04, 0.08]],
  squirt: [
    ['noise', 5200, 1800, 0.07, 0.09],
    ['sine', 900, 600, 0.04, 0.03],
  ],
  spray: [['noise', 7000, 2400, 0.18, 0.12]],
  lob: [['sine', 300, 560, 0.11, 0.09]],
  splash: [
    ['noise', 3200, 420, 0.16, 0.2],
    ['sine', 760, 260, 0.08, 0.08],
  ],
  splashBig: [
    ['noise', 2600, 180, 0.38, 0.32],
    ['sine', 190, 60, 0.24, 0.24],
    ['sine', 900, 1260, 0.05, 0.05, 0.08],
    ['sine', 1250, 1750, 0.05, 0.05, 0.13],
    ['sine', 1600, 2240, 0.05, 0.05, 0.18],
  ],
  hurt: [
    ['triangle', 320, 170, 0.1, 0.12],
    ['noise', 1800, 300, 0.1, 0.12],
  ],
} satisfies Record<string, readonly Voice[]>;

/** Every sound effect. Each plays at once; a call while audio is muted or locked is dropped, not queued. */
export const sfx = {
  ...(Object.fromEntries(
    Object.entries<readonly Voice[]>(EFFECTS).map(([name, voices]) => [name, () => play(voices)]),
  ) as Record<keyof typeof EFFECTS, () => void>),
  beep(hi = false): void {
    const hz = hi ? 1320 : 660;
    play([['sine', hz, hz, 0.12, 0.16]]);
  },
  note(midi: number, dur = 0.25, vol = 0.2, type: OscillatorType = 'triangle'): void {
    play([[type, NOTE(midi), NOTE(midi), dur, vol]]);
  },
};

interface Output {
  readonly ctx: AudioContext;
  readonly master: GainNode;
  readonly noise: AudioBuffer;
}
let output: Output | null = null;
let music: GainNode | null = null;
let adShowing = false;

const isSuspended = () => adShowing || document.hidden;

function createOutput(): Output | null {
  if (!('AudioContext' in globalThis)) return null;
  try {
    const ctx = new AudioContext();
    const master = new GainNode(ctx, { gain: 0.55 });
    master.connect(new DynamicsCompressorNode(ctx)).connect(ctx.destination);
    const noise = ctx.createBuffer(1, ctx.sampleRate / 2, ctx.sampleRate);
    noise.getChannelData(0).forEach((_, i, samples) => {
      samples[i] = Math.random() * 2 - 1;
    });
    document.addEventListener('visibilitychange', syncSuspension);
    return { ctx, master, noise };
  } catch {
    return null; // the browser refused another audio context
  }
}

function syncSuspension(): void {
  if (!output) return;
  const { ctx } = output;
  void (isSuspended() ? ctx.suspend() : ctx.resume()).catch(() => {});
}

function readyOutput(): Output | null {
  if (!output) unlockAudio();
  if (!output || isSuspended()) return null;
  const { state } = output.ctx;
  if (state === 'running') return output;
  // The context's clock is stopped until the first touch, so everything scheduled now would sound at once then.
  if (navigator.userActivation?.hasBeenActive === false) return null;
  syncSuspension();
  return state === 'interrupted' ? null : output; // Safari stops the clock during a phone call, too
}

function play(voices: readonly Voice[]): void {
  const on = readyOutput();
  if (!on || !Settings.get('sound')) return;
  for (const voice of voices) sound(on.master, on.ctx.currentTime, voice);
}

/** Plays one voice into `out`. `now` is in the audio context's time. */
export function sound(out: AudioNode, now: number, voice: Voice): void {
  const [source, from, to, seconds, volume, at = 0, attack = 0.005] = voice;
  const ctx = out.context;
  const start = now + at;
  const end = start + seconds;
  const level = new GainNode(ctx, { gain: 0 });
  level.connect(out);
  if (source === 'noise' || source === 'hiss') {
    const player = new AudioBufferSourceNode(ctx, { buffer: output?.noise });
    const filter = new BiquadFilterNode(ctx, { type: source === 'noise' ? 'lowpass' : 'highpass' });
    glide(filter.frequency, from, to, start, end);
    glide(level.gain, volume, SILENT, start, end);
    player.connect(filter).connect(level);
    player.start(start);
    player.stop(end);
    return;
  }
  const tone = new OscillatorNode(ctx, { type: source });
  glide(tone.frequency, from, to, start, end);
  glide(level.gain, SILENT, volume, start, start + attack);
  level.gain.exponentialRampToValueAtTime(SILENT, end);
  tone.connect(level);
  tone.start(start);
  tone.stop(end + 0.02);
}

const SILENT = 0.0001; // an exponential change cannot reach zero
function glide(param: AudioParam, from: number, to: number, start: number, end: number): void {
  param.setValueAtTime(from, start);
  param.exponentialRampToValueAtTime(to, end);
}

/** Browsers allow audio only after a user gesture: call this from one. */
export function unlockAudio(): void {
  output ??= createOutput();
  syncSuspension();
}
/** Silences everything while an ad shows. */
export function muteAll(on: boolean): void {
  adShowing = on;
  syncSuspension();
}
export const audioReady = (): boolean => output?.ctx.state === 'running';

/** The audio context for the music. Null while audio is muted or locked. */
export const audioCtx = (): AudioContext | null => readyOutput()?.ctx ?? null;
/** The gain node that the music fades. Available even while audio is suspended. */
export function musicBus(): GainNode | null {
  if (output && !music) {
    music = new GainNode(output.ctx, { gain: SILENT });
    music.connect(new GainNode(output.ctx, { gain: 0.32 })).connect(output.master);
  }
  return music;
}
