/*
 * Runs the audio module on fake Web Audio classes, with no real sound. `beforeEach` puts the fakes
 * in place as globals, and each test then calls `load` for a module instance whose output and mute
 * state start empty. Every source that starts adds an entry to `played`, while `engine` points to
 * the latest context so that tests can read or change its state.
 */
import { beforeEach, expect, test, vi } from 'vitest';

// A fake of the Web Audio API that records what is played.
let engine: Context | undefined;
let played: [type?: string, hz?: number, vol?: number][];
const touched = { userActivation: { hasBeenActive: true } };

class Param {
  /**
   * Both setters append and ignore the time, so a tone's gain holds 0.0001, its volume, then
   * 0.0001: index 1 is the peak.
   */
  values: number[] = [];
  setValueAtTime = (v: number) => this.values.push(v);
  exponentialRampToValueAtTime = (v: number) => this.values.push(v);
}
class Node {
  gain = new Param();
  frequency = new Param();
  out?: Node;
  context: unknown;
  options?: { type?: string };
  constructor(context: unknown, options?: { type?: string }) {
    this.context = context;
    this.options = options;
  }
  /**
   * Returning the target lets chains such as `player.connect(filter).connect(level)` work.
   */
  connect(out: Node) {
    this.out = out;
    return out;
  }
  start = () => played.push([this.options?.type, this.frequency.values[0], this.out?.gain.values[1]]);
  stop() {}
}
class Context {
  state = 'suspended';
  currentTime = 5;
  sampleRate = 100;
  constructor() {
    engine = this;
  }
  createBuffer = () => ({ getChannelData: () => new Float32Array(50) });
  /**
   * The state changes before the promise is returned, so tests can check it without awaiting.
   */
  async resume() {
    if (touched.userActivation.hasBeenActive) this.state = 'running';
  }
  async suspend() {
    this.state = 'suspended';
  }
}
const page = Object.assign(new EventTarget(), { hidden: false });
function show(on: boolean) {
  page.hidden = !on;
  page.dispatchEvent(new Event('visibilitychange'));
}

async function load() {
  // `Settings` must be imported after the reset, or it would be a different instance from the one
  // `audio.ts` reads.
  vi.resetModules();
  const { Settings } = await import('../base/store.ts');
  return { ...(await import('./audio.ts')), Settings };
}

beforeEach(() => {
  engine = undefined;
  played = [];
  page.hidden = false;
  vi.stubGlobal('document', page);
  touched.userActivation.hasBeenActive = true;
  vi.stubGlobal('navigator', touched);
  vi.stubGlobal('AudioContext', Context);
  for (const name of ['Gain', 'Oscillator', 'AudioBufferSource', 'BiquadFilter', 'DynamicsCompressor'])
    vi.stubGlobal(`${name}Node`, Node);
});

test('pitched effects take their arguments or their defaults', async () => {
  const { sfx } = await load();
  // MIDI 69 is 440 Hz; 57 is twelve semitones lower, so half that.
  sfx.note(69);
  sfx.note(57, 0.1, 0.3, 'square');
  sfx.beep();
  sfx.beep(true);
  expect(played).toEqual([
    ['triangle', 440, 0.2],
    ['square', 220, 0.3],
    ['sine', 660, 0.16],
    ['sine', 1320, 0.16],
  ]);
});

test('audio is suspended while the page is hidden or an ad shows, and sounds requested meanwhile are dropped', async () => {
  const { sfx, muteAll, audioCtx, audioReady, musicBus } = await load();
  // Asking for the bus does not create an output; the first effect does.
  expect([musicBus(), audioReady()]).toEqual([null, false]);
  sfx.tap();
  expect([engine?.state, played.length]).toEqual(['running', 1]);
  muteAll(true);
  show(false);
  sfx.win();
  muteAll(false); // the ad ends behind a hidden page
  expect([engine?.state, audioCtx(), audioReady()]).toEqual(['suspended', null, false]);
  expect(musicBus()).not.toBeNull();
  show(true);
  expect([engine?.state, played.length]).toEqual(['running', 1]);
});

test('sounds requested before the first touch do not play with it', async () => {
  const { sfx, unlockAudio } = await load();
  touched.userActivation.hasBeenActive = false;
  sfx.beep();
  sfx.beep();
  touched.userActivation.hasBeenActive = true;
  unlockAudio();
  sfx.tap();
  expect([engine?.state, played.length]).toEqual(['running', 1]);
});

test('sounds requested during a phone call do not play after it', async () => {
  const { sfx } = await load();
  sfx.tap();
  // `win` finds the context interrupted, so it is dropped but also resumes it; the `tap` after it
  // then plays as the second sound.
  if (engine) engine.state = 'interrupted';
  sfx.win();
  sfx.tap();
  expect([engine?.state, played.length]).toEqual(['running', 2]);
});

test('the sound setting mutes effects but not music; without Web Audio everything is silent', async () => {
  const { sfx, Settings, audioCtx } = await load();
  Settings.set('sound', false);
  sfx.tap();
  // The context exists although nothing played, because `play` readies the output before it checks
  // the setting.
  expect([played.length, audioCtx()]).toEqual([0, engine]);

  vi.unstubAllGlobals();
  const bare = await load();
  bare.sfx.tap();
  expect([bare.audioCtx(), bare.musicBus()]).toEqual([null, null]);
});
