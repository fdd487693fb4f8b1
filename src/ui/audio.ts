import { Settings } from '../base/store.ts';

/**
 * A tone, or noise: "noise" lets pass what lies below its frequency, "hiss" what lies above. The frequency glides while
 * the sound fades.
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

/** Every sound of the app. Each call plays at once; a call while nothing may sound is dropped, never played later. */
export const sfx = {
  ...(Object.fromEntries(
    Object.entries<readonly Voice[]>(EFFECTS).map(([name, layers]) => [name, () => play(layers)]),
  ) as Record<keyof typeof EFFECTS, () => void>),
  beep(hi = false): void {
    const hz = hi ? 1320 : 660;
    play([['sine', hz, hz, 0.12, 0.16]]);
  },
  note(midi: number, dur = 0.25, vol = 0.2, type: OscillatorType = 'triangle'): void {
    play([[type, NOTE(midi), NOTE(midi), dur, vol]]);
  },
};

interface Engine {
  readonly ctx: AudioContext;
  readonly master: GainNode;
  readonly noise: AudioBuffer;
}
let engine: Engine | null = null;
let music: GainNode | null = null;
let ad = false;

const held = () => ad || document.hidden;

function makeEngine(): Engine | null {
  if (!('AudioContext' in globalThis)) return null;
  try {
    const ctx = new AudioContext();
    const master = new GainNode(ctx, { gain: 0.55 });
    master.connect(new DynamicsCompressorNode(ctx)).connect(ctx.destination);
    const noise = ctx.createBuffer(1, ctx.sampleRate / 2, ctx.sampleRate);
    noise.getChannelData(0).forEach((_, i, samples) => {
      samples[i] = Math.random() * 2 - 1;
    });
    document.addEventListener('visibilitychange', applyHolds);
    return { ctx, master, noise };
  } catch {
    return null; // the system has no output left to give
  }
}

function applyHolds(): void {
  if (!engine) return;
  const { ctx } = engine;
  void (held() ? ctx.suspend() : ctx.resume()).catch(() => {});
}

function awake(): Engine | null {
  if (!engine) unlockAudio();
  if (!engine || held()) return null;
  if (engine.ctx.state === 'running') return engine;
  // Until the first touch its clock stands still: whatever was asked for would sound at once with that touch.
  if (navigator.userActivation?.hasBeenActive === false) return null;
  applyHolds();
  return engine;
}

function play(layers: readonly Voice[]): void {
  const on = awake();
  if (!on || !Settings.get('sound')) return;
  for (const layer of layers) sound(on.master, on.ctx.currentTime, layer);
}

/** Plays one layer into a node of the engine; `now` is a time of its clock. */
export function sound(out: AudioNode, now: number, layer: Voice): void {
  const [source, from, to, seconds, volume, at = 0, attack = 0.005] = layer;
  const ctx = out.context;
  const start = now + at;
  const end = start + seconds;
  const level = new GainNode(ctx, { gain: 0 });
  level.connect(out);
  if (source === 'noise' || source === 'hiss') {
    const player = new AudioBufferSourceNode(ctx, { buffer: engine?.noise });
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

/** Browsers let no page sound before the first touch: call this in one. */
export function unlockAudio(): void {
  engine ??= makeEngine();
  applyHolds();
}
/** Silences everything while an ad shows. */
export function muteAll(on: boolean): void {
  ad = on;
  applyHolds();
}
export const audioReady = (): boolean => engine?.ctx.state === 'running';

/** For the music: null while nothing may sound. */
export const audioCtx = (): AudioContext | null => awake()?.ctx ?? null;
/** The volume that the music fades. It can be reached while the engine is held, too. */
export function musicBus(): GainNode | null {
  if (engine && !music) {
    music = new GainNode(engine.ctx, { gain: SILENT });
    music.connect(new GainNode(engine.ctx, { gain: 0.32 })).connect(engine.master);
  }
  return music;
}
