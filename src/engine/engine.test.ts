/*
 * Plays rounds on a fake stage and checks what the engine makes of them: the state in `E`, the
 * HUD, the result and the order in which hooks run. A test opens a round with `phone.start`, moves
 * time with `phone.wait` or `phone.frame`, and then reads `phone.hud` or `phone.result`. The hooks
 * from `hooks()` log to `calls`, so one array shows what ran and in which sequence. `phone` and
 * `E` are shared by the tests, so callbacks set on `E` outlast a round and are cleared before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { patch } from '../base/util.ts';
import type { RealtimeMatch, TurnMatch } from '../net/match.ts';
import { fakeStage } from '../testing/stage.ts';
import type { ScoreData, VersusData } from './data.ts';
import { E, type EndOptions } from './e.ts';
import type { GameHooks } from './game.ts';
import { pauseGame, type RoundOptions, resumeGame, startGame, stopGame } from './round.ts';
import { spriteCache } from './sprite.ts';
import { MIN_PLAYFIELD } from './viewport.ts';

const phone = fakeStage();
let calls: string[];
/**
 * The returned hook reads `calls` when it runs, not when it is built, so it writes to the array
 * that `beforeEach` made for the current test.
 */
const called = (name: string) => () => void calls.push(name);

const LOOKS = { tagline: '', howto: [], color: '#112233', c2: '#112233', c3: '#112233' } as const;
const SOLO = { id: 'solo', name: '혼자', cat: 'action', ...LOOKS } satisfies ScoreData;
const DUEL = {
  id: 'duel',
  name: '대결',
  cat: 'puzzle',
  mode: 'versus',
  ...LOOKS,
  noScore: true,
  winRule: '',
  online: 'turn',
  hudLabel: '나 vs AI',
} as const satisfies VersusData;
const hooks = (): GameHooks => ({
  init() {},
  update() {},
  draw() {},
  down: called('down'),
  move: called('move'),
  up: called('up'),
  cancel: (id) => void calls.push(id === undefined ? 'cancel all' : 'cancel'),
  key: (name) => void calls.push(name),
  resume: called('resume'),
});

beforeEach(() => {
  vi.useFakeTimers();
  calls = [];
  phone.resize(390, 844);
  patch(E, { onRevive: null, onActed: null, onEdgeGesture: null });
});

// ── time ─────────────────────────────────────────────────────────────────────────────────────────────────────────────

test('a stall costs a round 0.05 s at most, and a late time stamp never runs it back', () => {
  const steps: number[] = [];
  phone.start({ ...SOLO, ...hooks(), update: (dt) => void steps.push(dt) });
  for (const seconds of [0.02, 2, -0.0125]) phone.frame(seconds);
  // Four steps for three frames: `startLoop` sets the last time to infinity, so the opening frame
  // gives 0. Then 0.02 passes unchanged, 2 s is cut to 0.05 and the negative step is raised to 0,
  // which adds up to 0.07.
  expect(steps.map((dt) => +dt.toFixed(4))).toEqual([0, 0.02, 0.05, 0]);
  expect(E.t).toBeCloseTo(0.07);
});

test('rules stand still once the round ends; the animation clock runs on, except in a pause', () => {
  phone.start({ ...SOLO, ...hooks() });
  phone.wait(1);
  pauseGame();
  phone.wait(1);
  expect(E.clock).toBeCloseTo(1);
  resumeGame();
  E.end(null);
  phone.wait(2);
  // Only play advances the round's time, so the duration stays at 1 s. The clock adds that second
  // and the 2 s after the end, but not the paused one: 1 + 2 = 3.
  expect(phone.result?.duration).toBeCloseTo(1);
  expect(E.clock).toBeCloseTo(3);
});

test('a game that fails neither stops the loop nor loses the result', () => {
  const draw = vi.fn();
  phone.start({ ...SOLO, ...hooks(), draw });
  draw.mockImplementation(() => {
    throw new Error('broken');
  });
  expect(() => phone.frame()).toThrow('broken');
  E.end(null, { delay: 0 });
  // The loop is still alive because `frame` asks for its successor before it calls the hooks. With
  // a delay of 0 this one frame must also deliver the result, which works because the ending is
  // advanced in a `finally` block.
  expect(() => phone.frame()).toThrow('broken');
  expect(phone.result?.score).toBe(0);
});

// ── the end of a round ───────────────────────────────────────────────────────────────────────────────────────────────

const finished = (game: typeof SOLO | typeof DUEL, ...ends: [outcome: 'win' | null, EndOptions?][]) => {
  phone.start({ ...game, ...hooks() });
  E.setScore(7);
  for (const end of ends) E.end(...end);
  // Nothing at 0.65 s and a result at 0.75 s: this brackets the delay that applies when an end
  // names none.
  phone.wait(0.65);
  expect(phone.result).toBeNull();
  phone.wait(0.1);
  return phone.result;
};

test.each([
  ['a score game has no outcome', SOLO, [['win']], { outcome: null, score: 7, stats: [] }],
  [
    'only the first end counts',
    SOLO,
    [
      [null, { score: 1 }],
      [null, { score: 2 }],
    ],
    { score: 1 },
  ],
  ['null is no record', SOLO, [[null, { score: null }]], { score: null }],
  ['a duel has no score', DUEL, [['win', { score: 5 }]], { outcome: 'win', score: null }],
] as const)('%s', (_, game, ends, result) => {
  expect(finished(game, ...(ends as unknown as [null, EndOptions?][]))).toMatchObject(result);
});

test('an end that arrives in a pause waits for play to go on, and is the only one', () => {
  phone.start({ ...SOLO, ...hooks() });
  pauseGame();
  E.end(null, { score: 3 });
  E.end(null, { score: 4 });
  phone.wait(2);
  expect([E.state, phone.result]).toEqual(['paused', null]);
  resumeGame();
  // `resumeGame` applies the held end itself, before any frame, and the `resume` hook has still
  // been called. The first end was kept, hence the score 3.
  expect([E.state, calls.at(-1)]).toEqual(['ending', 'resume']);
  phone.wait(1);
  expect(phone.result?.score).toBe(3);
});

test('a round that is left while it ends has no result', () => {
  phone.start({ ...SOLO, ...hooks() });
  E.end(null);
  stopGame();
  phone.wait(2);
  expect(phone.result).toBeNull();
});

test('one revive a round: taken, the round goes on; the next end is final', () => {
  E.onRevive = called('offer');
  phone.start({ ...SOLO, ...hooks(), revive: called('revive') });
  E.end(null);
  E.end(null); // games may repeat themselves on every frame
  E.reviveNow();
  E.giveUp(); // a late answer
  expect([E.state, calls]).toEqual(['play', ['offer', 'revive']]);
  // The round's one revive is spent, so this end goes straight to `ending` without waiting for an
  // answer.
  E.end(null);
  expect(E.state).toBe('ending');
});

test('a declined revive ends with what was reported, soon', () => {
  E.onRevive = called('offer');
  phone.start({ ...SOLO, ...hooks(), revive() {} });
  E.end(null, { score: 9, title: '끝', delay: 5 });
  E.giveUp();
  // Once the offer is declined, the reported delay of 5 s no longer counts; the score and title
  // do.
  phone.wait(0.3);
  expect(phone.result).toMatchObject({ score: 9, title: '끝' });
});

test.each<[string, typeof SOLO | typeof DUEL, RoundOptions, EndOptions]>([
  ['played to its natural end', SOLO, {}, { final: true }],
  ['two players on one device', DUEL, { p2: true }, {}],
])('no revive: %s', (_, game, options, end) => {
  E.onRevive = called('offer');
  phone.start({ ...game, ...hooks(), revive() {} }, options);
  E.end(null, end);
  expect([E.state, calls]).toEqual(['ending', []]);
});

// ── the score ────────────────────────────────────────────────────────────────────────────────────────────────────────

test('the old best is cheered once, when it is passed', () => {
  const cheer = vi.spyOn(E.sfx, 'goal');
  phone.start({ ...SOLO, ...hooks() }, { best: 90 });
  expect(phone.hud.right).toBe('90점');
  for (const score of [90, 91, 100]) E.setScore(score);
  expect(phone.hud).toMatchObject({ center: '100', right: '신기록', done: true, banner: '최고 기록 경신!' });
  // With `lowerBetter`, 100 is worse than the best of 90, so nothing is cheered. The new round
  // must also drop the last one's record mark and banner.
  phone.start({ ...SOLO, ...hooks(), lowerBetter: true, unit: 'ms' }, { best: 90 });
  E.setScore(100);
  expect(phone.hud).toMatchObject({ right: '90ms', done: false, banner: null });
  expect(cheer).toHaveBeenCalledTimes(1);
});

test('a banner shows for its own full time', () => {
  phone.start({ ...SOLO, ...hooks() });
  E.banner('하나');
  // Banners run on `setTimeout`, not on frames, so the timers are moved directly. The first banner
  // would expire 800 ms into the second; `banner` clears that timer, and the second stays for its
  // full 1800 ms.
  vi.advanceTimersByTime(1000);
  E.banner('둘');
  vi.advanceTimersByTime(1799);
  expect(phone.hud.banner).toBe('둘');
  vi.advanceTimersByTime(1);
  expect(phone.hud.banner).toBeNull();
});

// ── input ────────────────────────────────────────────────────────────────────────────────────────────────────────────

const press = () => phone.press(100, 100);
/**
 * x = 10 lies within the 28 px that count as an edge. The top has no such strip, so y = 10 does
 * not.
 */
const pressAtSide = () => phone.press(10, 100);
const pressAtTop = () => phone.press(100, 10);
const release = () => phone.release(100, 100);
const taken = () => phone.cancel();
const restart = () => startGame(game());
// A release outside play becomes a `cancel` with the pointer's id, even after the pause has
// cancelled everything. A press made in a pause is tracked without `down`, so its `up` still
// arrives after resuming. A restart empties the tracked touches, and the release of an unknown
// pointer is dropped.
test.each([
  ['a drag', [() => phone.drag([50, 50], [90, 50])], ['down', 'move', 'move', 'up']],
  ['a mouse that only passes by', [() => phone.move(50, 50)], []],
  ['let go in a pause', [press, pauseGame, release], ['down', 'cancel all', 'cancel']],
  ['held through a pause', [pauseGame, press, resumeGame, release], ['cancel all', 'resume', 'up']],
  ['held through a restart', [press, restart, release], ['down']],
  ['taken by the phone', [press, taken], ['down', 'cancel']],
  ['taken by the phone at its edge', [pressAtSide, taken], ['down', 'edge', 'cancel']],
  ['taken at the top, which is no edge', [pressAtTop, taken], ['down', 'cancel']],
])('pointers: %s', (_, acts, expected) => {
  E.onEdgeGesture = called('edge');
  phone.start(game());
  for (const act of acts) act();
  expect(calls).toEqual(expected);
});
const game = () => ({ ...SOLO, ...hooks() });

test('the first finger leads until it is lifted; the second never takes over', () => {
  phone.start(game());
  phone.press(10, 20, 1);
  phone.press(30, 40, 2);
  phone.move(12, 20, 1);
  expect(E.pointer).toEqual({ x: 12, y: 20, down: true, id: 1 });
  phone.release(12, 20, 1);
  // The second finger is still tracked, but `pointer` takes an id only from a press, so it stays
  // null until a new finger lands.
  phone.move(31, 40, 2);
  expect([E.pointer.id, [...E.touches.keys()]]).toEqual([null, [2]]);
});

test('a held key repeats only where the game wants it, and always comes up again', () => {
  phone.start(game());
  phone.keyDown('w');
  phone.keyDown('w', true);
  expect([calls, E.keys.w]).toEqual([['w'], true]);
  phone.keyUp('W'); // Shift came in between
  expect(E.keys.w).toBe(false);
  phone.keyDown('D'); // Caps Lock
  expect([calls.at(-1), E.keys.d]).toEqual(['d', true]);
  // `pauseGame` must come last: after it, the next key would not be recorded at all, and its check
  // would prove nothing.
  for (const lose of [phone.blur, pauseGame]) {
    phone.keyDown('ArrowUp');
    lose();
    expect(E.keys.ArrowUp).toBe(false);
  }
  // The round is still paused from the loop above, so the key never reaches `E.keys`: undefined,
  // not false.
  phone.keyDown('x');
  expect(E.keys.x).toBeUndefined();
});

test('the first press of a duel counts as its first action, in a score game the first point', () => {
  E.onActed = called('acted');
  phone.start({ ...DUEL, init() {}, update() {}, draw() {} });
  phone.tap(50, 50);
  phone.tap(50, 50);
  phone.start({ ...SOLO, init() {}, update() {}, draw() {} });
  phone.tap(50, 50);
  expect(calls).toEqual(['acted']);
  E.add(1);
  expect(calls).toEqual(['acted', 'acted']);
});

// ── small windows and sprites ────────────────────────────────────────────────────────────────────────────────────────

test.each([
  [430, 340],
  [430, 200],
  [200, 800],
  [0, 0],
])('a canvas of %i × %i still gives a game the minimum playfield', (w, h) => {
  phone.start({ ...DUEL, ...hooks() }, { online: turnMatch() });
  phone.resize(w, h);
  expect(E.W).toBe(Math.max(w, MIN_PLAYFIELD.w));
  expect(E.bottom - E.top).toBeGreaterThanOrEqual(MIN_PLAYFIELD.h);
  expect(E.H).toBeGreaterThan(E.bottom);
});

test('in a scaled-down frame a press arrives in layout pixels, and one beside the frame is ignored', () => {
  const down = vi.fn();
  phone.start({ ...game(), down });
  phone.resize(400, 290); // 210 px of playfield: half the minimum
  // The scale is one half and the frame starts at x = 100. The tap at 90 falls beside it; 110
  // becomes (110 - 100) × 2 = 20, and y = 100 becomes 200.
  phone.tap(90, 100);
  phone.tap(110, 100);
  phone.tap(200, 278);
  expect(down.mock.calls).toEqual([
    [20, 200, 1],
    [200, E.bottom, 1],
  ]);
});

test('a cached sprite is painted once for each key and canvas size, on its own canvas', () => {
  const painted: string[] = [];
  const label = spriteCache((text: string) =>
    E.sprite(10, 10, () => {
      painted.push(text);
      E.text(text, 5, 5);
    }),
  );
  phone.start({ ...game(), draw: () => [label('a'), label('b'), label('a'), E.text('main', 0, 0)] });
  phone.frame();
  // A new canvas size makes cached sprites stale, so `a` and `b` are painted a second time. The
  // repeated `label('a')` within a frame paints nothing, which gives `abab`.
  phone.resize(360, 640);
  phone.frame();
  expect([painted.join(''), phone.texts]).toEqual(['abab', ['main']]);
});

// ── the start of a round ─────────────────────────────────────────────────────────────────────────────────────────────

test('the same seed gives the same numbers; what is no seed gives a random one', () => {
  const draws = (seed?: number) => {
    phone.start(game(), { seed });
    return [E.seed, E.rand(), E.rand()];
  };
  expect(draws(42)).toEqual(draws(42));
  for (const seed of [0, -5, 1.5, undefined]) expect(draws(seed)[0]).toBeGreaterThanOrEqual(1);
});

const opp = { nick: '하늘고래아홉글자임', cos: {} };
const rival = { opp } as unknown as RealtimeMatch;
const turnMatch = (more: Partial<TurnMatch> = {}): TurnMatch =>
  ({ kind: 'turn', you: 0, turn: 0, left: 30, opp, ai: null, result: null, localEnd: null, ...more }) as TurnMatch;

test.each<[string, ScoreData | VersusData, RoundOptions]>([
  ['점수', SOLO, {}],
  ['점수', SOLO, { p2: true, online: rival }],
  ['층 · 3층', { ...SOLO, levels: true, hudLabel: '층', levelNames: { hard: '3층' } }, { level: 'hard' }],
  ['나 vs AI · 어려움', DUEL, { level: 'hard' }],
  ['나 vs AI · 보통', DUEL, { online: turnMatch({ ai: 'normal' }) }],
  ['1P vs 2P · 둘이 하기', DUEL, { p2: true }],
  ['나 : 하늘고래아홉글자임 · 온라인', DUEL, { p2: true, online: turnMatch() }],
])('the HUD says "%s"', (label, data, options) => {
  phone.start({ ...data, ...hooks() }, options);
  expect(phone.hud.label).toBe(label);
});

// ── a match by turns ─────────────────────────────────────────────────────────────────────────────────────────────────

const MATE: EndOptions = { title: '외통! 승리', delay: 1.5, stats: [['수', '31수']] };
test.each<[string, Partial<TurnMatch['result']>, EndOptions | null, string, string, number]>([
  ['own end, then the verdict', { r: 'win', why: 'mate' }, MATE, 'win', '외통! 승리', 1.5],
  ['no end of its own', { r: 'win', why: 'mate' }, null, 'win', '승리!', 1.2],
  ['lost on time all the same', { r: 'loss', why: 'time' }, MATE, 'loss', '시간이 다 돼서 졌어요', 0.4],
  ['called off', { r: 'void', why: 'server' }, null, 'draw', '서버 점검으로 무효가 됐어요', 0.4],
  ['never learned', { r: 'unknown', why: 'lost' }, null, 'draw', '연결이 끊겨 결과를 확인하지 못했어요', 1.2],
])('the server alone ends it: %s', (_, result, own, outcome, title, delay) => {
  const match = turnMatch();
  phone.start({ ...DUEL, ...hooks() }, { online: match });
  if (own) E.end('win', own);
  // The game's own end does not stop play: 3 s exceed even its delay of 1.5 s, yet the round goes
  // on until a verdict is in.
  phone.wait(3);
  expect(E.state).toBe('play');
  match.result = result as TurnMatch['result'];
  phone.frame();
  // The delay counts from the verdict, not from the game's own end. A loss on time replaces the
  // title but keeps the game's statistics.
  phone.wait(delay - 0.1);
  expect(phone.result).toBeNull();
  phone.wait(0.1);
  expect(phone.result).toMatchObject({ outcome, title, stats: own?.stats ?? [['수', '0수']] });
});

test('the bar of both seats takes its room from the playfield', () => {
  const beep = vi.spyOn(E.sfx, 'beep');
  phone.start({ ...DUEL, ...hooks() });
  const { top } = E;
  phone.start({ ...DUEL, ...hooks() }, { online: turnMatch({ left: 4.2 }) });
  phone.wait(0.5);
  // The bar begins 2 px below the former top and the playfield 44 px below it. The 4.2 s left are
  // shown rounded up, as 0:05.
  expect([E.netBarY, E.top]).toEqual([top + 2, top + 44]);
  expect(phone.texts).toEqual(['0:05', '나 · 선', '대기', '하늘고래아홉글… · 후']);
  expect(beep).toHaveBeenCalledTimes(1);
});
