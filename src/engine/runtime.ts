// The engine's mutable state. Games see the same object, read-only, as `E`.

import type { TurnMatch } from '../net/match.ts';
import type { EngineState, HeldEnd, Touch } from './e.ts';
import type { Measures, Stage } from './stage.ts';

type Writable<T> = { -readonly [K in keyof T]: T[K] };

/** The writable form of `EngineState`, plus the engine's private fields. */
interface Runtime extends Writable<EngineState> {
  touches: Map<number, Writable<Touch>>;
  pointer: Writable<EngineState['pointer']>;
  keys: Record<string, boolean | undefined>;
  /** True after the round's first valid action. */
  _acted: boolean;
  /** The end that is held back while the revive is offered. */
  _pending: HeldEnd | null;
  /** Seconds of ending left. */
  _endT: number;
}

export let stage: Stage;
export function setStage(to: Stage): void {
  stage = to;
}
/** The page as it was last measured. */
export let measures: Measures;
export function measureStage(): Measures {
  measures = stage.measure();
  return measures;
}

let spriteContext: CanvasRenderingContext2D | null = null;
/** Points `E.c`, and with it every drawing tool, at a sprite's context while `paint` runs. */
export function drawingOn(c: CanvasRenderingContext2D, paint: () => void): void {
  const outer = spriteContext;
  spriteContext = c;
  try {
    paint();
  } finally {
    spriteContext = outer;
  }
}

/** The values to which every round is reset. */
export const ROUND_DEFAULTS = {
  score: 0,
  best: null,
  beatBest: false,
  revived: false,
  resumed: false,
  t: 0,
  clock: 0,
  _acted: false,
  _pausedEnd: null,
  _pending: null,
  _endT: 0,
  _result: null,
} satisfies Partial<Runtime>;

export const runtime: Runtime = {
  get c() {
    return spriteContext ?? stage.c;
  },
  W: 0,
  H: 0,
  dpr: 1,
  top: 0,
  bottom: 0,
  safeTop: 0,
  safeBottom: 0,
  netBarY: 0,

  ...ROUND_DEFAULTS,
  game: null,
  state: 'idle',
  level: 'normal',
  power: null,
  opts: {},
  fx: { shape: 'circle' },
  p2: false,
  online: null,
  seed: 0,
  rand: Math.random,
  _hideScore: false,

  touches: new Map(),
  pointer: { x: 0, y: 0, down: false, id: null },
  keys: {},
  button: 0,
  edgeAt: 0,
  inputAt: 0,

  onEnd: null,
  onRevive: null,
  onActed: null,
  onHeld: null,
  onEdgeGesture: null,
  tr: (text) => text,
};

/** The round's online match if it is played by turns; otherwise null. */
export const turnMatch = (): TurnMatch | null => (runtime.online?.kind === 'turn' ? runtime.online : null);
