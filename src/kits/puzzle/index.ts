import { Stats } from '../../account/stats.ts';
import { fields, storage } from '../../base/store.ts';
import type { Level } from '../../base/terms.ts';
import { fmtClock } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { workerClient } from '../../engine/worker-client.ts';
import { records, startWorker } from './records.ts';
import type { PuzzleKind, PuzzleRequest } from './seeds.ts';
import { dailySeed, kstDate, puzzleId, pzDateOk, pzVersion } from './seeds.ts';

export { fmtClock as fmtT } from '../../base/util.ts';
export { button, inRect, type Rect } from '../buttons.ts';
export { MODE_OPTION, RANK_RULE } from './about.ts';
export { loading, panel, wrap } from './panel.ts';

// What the logic puzzles share. The day's puzzle is the same for everybody; a player's first solution of it is ranked, and
// it goes on, clock and hints included, wherever it was left on its day. Any other puzzle is practice.

/** Seconds that a hint adds to the record. */
export const HINT_SEC = 30;

/** What puzzle a round plays, and for whom. */
export interface PuzzleSession {
  readonly gameId: string;
  readonly level: Level;
  readonly date: string;
  readonly daily: boolean;
  /** This player has solved it today. */
  readonly already: boolean;
  readonly ranked: boolean;
  readonly pid: number;
  readonly uid: string;
  /** Names the puzzle to the start ticket. */
  readonly tag: string;
  readonly seed: number;
  readonly label: string;
  /** What was kept of this very puzzle. Whoever reads it has to test that it fits. */
  load(): Readonly<Record<string, unknown>> | null;
  save(state: object): void;
  clear(): void;
  markDone(): void;
}

let current: PuzzleSession | null = null;

/** At the start of a round. */
export function session(gameId: string): PuzzleSession {
  const { level, opts } = E;
  const { uid } = Stats;
  const date = kstDate();
  const daily = opts.mode !== 'random';
  const { solved, markDone } = doneMark(uid, `${gameId}.${level}`, date);
  const already = daily && solved;
  const ranked = daily && !already;
  const pid = puzzleId(gameId, level, date);
  const opened: PuzzleSession = {
    gameId,
    level,
    date,
    daily,
    already,
    ranked,
    pid,
    uid,
    tag: `${date}.${pid}`,
    markDone,
    ...progress(`qm.pzprog.${uid}.${gameId}.${level}`, date, pid, ranked),
    seed: daily ? dailySeed(gameId, level, date) : Math.floor(Math.random() * 2 ** 32),
    label: `${daily ? '오늘의 문제' : '새 문제'}${ranked ? '' : ' · 연습'}`,
  };
  if (ranked) records.begin(opened);
  current = opened;
  return opened;
}

// A window left open over midnight must not touch what belongs to the next day.

function doneMark(uid: string, puzzle: string, date: string) {
  const key = `qm.pzdone.${uid}`;
  const marks = () => fields(storage.read(key, null)) as Readonly<Record<string, string>>;
  return {
    solved: marks()[puzzle] === date,
    markDone(): void {
      const lasting = Object.entries(marks()).filter(([, day]) => day >= date);
      storage.write(key, { [puzzle]: date, ...Object.fromEntries(lasting) });
    },
  };
}

function progress(key: string, date: string, pid: number, ranked: boolean) {
  const kept = () => fields(storage.read(key, null));
  const isPast = () => String(kept().date ?? '') > date;
  return {
    load() {
      const found = kept();
      return ranked && found.date === date && (found.pid ?? pid) === pid ? found : null;
    },
    save(state: object): void {
      if (ranked && !isPast()) storage.write(key, { ...state, date, pid });
    },
    clear(): void {
      if (!isPast()) storage.remove(key);
    },
  };
}

// ── making it ────────────────────────────────────────────────────────────────────────────────────────────────────────

type Maker<P> = (seed: number, level: Level) => P;

const PATIENCE = 20_000;
/** The page's own makers, for where the worker fails. */
const makers = new Map<PuzzleKind, Maker<object>>();
const ask = workerClient({
  start: () => startWorker(),
  work: ({ kind, seed, level }: PuzzleRequest): { puzzle?: object } => ({ puzzle: makers.get(kind)?.(seed, level) }),
  pause: 0,
});

/**
 * Hands the round its puzzle: at once, or seconds later, in a pause too; never when another round has begun. The day's
 * puzzle is made once a device.
 */
export function makePuzzle<P extends object>(
  sess: PuzzleSession,
  kind: PuzzleKind,
  local: Maker<P>,
  ready: (puzzle: P) => void,
): void {
  const { daily, pid, seed, level } = sess;
  const cacheKey = `qm.pzcache.${kind}.${level}`;
  const cached = daily ? fields(storage.read(cacheKey, null)) : {};
  if (cached.puzzle && cached.v === 1 && cached.pid === pid && cached.seed === seed) {
    ready(cached.puzzle as P);
    return;
  }
  makers.set(kind, local);
  ask(
    { kind, seed, level },
    {
      patience: PATIENCE,
      wanted: () => current === sess && E.game?.id === sess.gameId,
      take({ puzzle }) {
        if (!puzzle) return;
        if (daily) storage.write(cacheKey, { v: 1, pid, seed, puzzle });
        ready(puzzle as P);
      },
    },
  );
}

// ── solving it ───────────────────────────────────────────────────────────────────────────────────────────────────────

/** The clock as it will be recorded. */
export function hud({ label }: PuzzleSession, time: number, hints: number): void {
  E.hud({ center: fmtClock(time + hints * HINT_SEC), right: hints ? `${label} · 힌트 ${hints}` : label });
}

interface Solution {
  /** Seconds played, in all runs. */
  readonly time: number;
  readonly hints: number;
  readonly stats?: readonly StatRow[];
  /** What the picture shows. */
  readonly name?: string;
  /** The solved board, as the server compares it. */
  readonly sol: readonly number[];
}

/** Ends the round of a solved puzzle, once. */
export function finish(sess: PuzzleSession, { time, hints, stats = [], name, sol }: Solution): void {
  const score = Math.round((time + hints * HINT_SEC) * 1000);
  const title = name ? `완성! ${name}` : '완성!';
  const played: StatRow[] = [
    ['시간', fmtClock(time)],
    ['힌트', hints ? `${hints}번 (+${hints * HINT_SEC}초)` : '안 씀'],
  ];
  const delay = 1.1;
  if (sess.ranked && pzDateOk(sess.date, Date.now(), score)) {
    E.end(null, { score, title, delay, ...record(sess, score, sol, [...played, ...stats]) });
    return;
  }
  if (sess.ranked) settle(sess);
  // The result shows three rows, and why there is no record has to be among them.
  E.end(null, {
    score: null,
    title: `${title} · 연습`,
    delay,
    stats: [...played, ['랭킹', whyPractice(sess)], ...stats],
  });
}

function whyPractice({ ranked, already }: PuzzleSession): string {
  if (ranked) return '날짜가 지난 문제라 연습으로 마무리했어요';
  return already ? '오늘의 문제는 이미 기록했어요' : '연습은 기록하지 않아요';
}

/**
 * Queues the record before anything else: from then on neither the end of the app nor that of the connection loses it.
 * Where the device has no room for it the puzzle stays open, and can be finished again.
 */
function record(sess: PuzzleSession, score: number, sol: readonly number[], rows: readonly StatRow[]) {
  const proof = { date: sess.date, sol: [...sol], v: pzVersion(sess.date) };
  const total: StatRow = ['기록', fmtClock(score / 1000)];
  const rec = sess.uid === 'guest' ? undefined : records.queue(sess, score, proof);
  if (rec === null) return { proof, stats: [total, NO_SPACE, ...rows] };
  settle(sess);
  return { proof, rec, stats: [total, ...rows] };
}
const NO_SPACE: StatRow = ['저장', '기기 저장 공간이 부족해요 · 연결이 안 되면 기록이 남지 않을 수 있어요'];

function settle(sess: PuzzleSession): void {
  sess.markDone();
  sess.clear();
}
