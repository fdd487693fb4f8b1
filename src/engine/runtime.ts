import type { TurnMatch } from '../net/match.ts';
import type { EngineState, HeldEnd, Touch } from './e.ts';
import type { Measures, Stage } from './stage.ts';

type Writable<T> = { -readonly [K in keyof T]: T[K] };

/** What `E` shows to games, as the engine itself writes it. */
export interface Runtime extends Writable<EngineState> {
  touches: Map<number, Writable<Touch>>;
  pointer: Writable<EngineState['pointer']>;
  keys: Record<string, boolean | undefined>;
  /** The first valid action was seen. */
  _acted: boolean;
  /** What was reported before the revive was offered. */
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

/** What every round begins with. */
export const FRESH = {
  score: 0,
  best: null,
  beatBest: false,
  revived: false,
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

  ...FRESH,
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
  onEdgeGesture: null,
  tr: (text) => text,
};

/** The match of a round whose moves the server judges. */
export const turnMatch = (): TurnMatch | null => (runtime.online?.kind === 'turn' ? runtime.online : null);
