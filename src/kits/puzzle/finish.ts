// Ends the round of a solved puzzle: with a queued record when it is ranked, otherwise as practice.

import { fmtClock } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { HINT_SEC } from './about.ts';
import { records } from './records.ts';
import { pzDateOk, pzVersion } from './seeds.ts';
import type { PuzzleSession } from './session.ts';

/** What a game reports about its solved board. */
export interface Solution {
  /** The game's own row of the result, which has room for one beside time and hints. */
  readonly stats?: readonly StatRow[];
  /** Added to the title: the name of a nonogram's picture. */
  readonly name?: string;
  /** The solved board, as the server compares it. */
  readonly sol: readonly number[];
}

interface Effort {
  /** Seconds played, including those before a resume. */
  readonly time: number;
  readonly hints: number;
}

/** Call it once per round. */
export function finish(sess: PuzzleSession, { time, hints, stats = [], name, sol }: Solution & Effort): void {
  const score = Math.round((time + hints * HINT_SEC) * 1000);
  const title = name ? `완성! ${name}` : '완성!';
  const rows: StatRow[] = [
    ['시간', fmtClock(time)],
    ['힌트', hints ? `${hints}번 (+${hints * HINT_SEC}초)` : '안 씀'],
    ...stats,
  ];
  const delay = 1.1;
  if (sess.ranked && !sess.already && pzDateOk(sess.date, Date.now(), score)) {
    E.end(null, { score, title, delay, stats: rows, ...queueRecord(sess, score, sol) });
    return;
  }
  const note = whyPractice(sess); // before the puzzle is marked as done
  if (sess.ranked) closePuzzle(sess);
  E.end(null, { score: null, title: `${title} · 연습`, delay, stats: rows, note });
}

function whyPractice({ ranked, already }: PuzzleSession): string {
  if (already) return '오늘의 문제는 이미 기록했어요';
  return ranked ? '날짜가 지난 문제라 연습으로 마무리했어요' : '연습은 기록하지 않아요';
}

/**
 * Queues the record first, so that it survives a closed app or a lost connection. When storage is full, the puzzle is not
 * marked as done and can be completed again.
 */
function queueRecord(sess: PuzzleSession, score: number, sol: readonly number[]) {
  const proof = { date: sess.date, sol: [...sol], v: pzVersion(sess.date) };
  const rec = sess.uid === 'guest' ? undefined : records.queue(sess, score, proof);
  if (rec === null) return { proof, note: NO_SPACE };
  closePuzzle(sess);
  return { proof, rec };
}
const NO_SPACE = '기기 저장 공간이 부족해요 · 연결이 안 되면 기록이 남지 않을 수 있어요';

function closePuzzle(sess: PuzzleSession): void {
  sess.markDone();
  sess.clear();
}
