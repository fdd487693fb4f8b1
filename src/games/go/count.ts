// From the second pass to the result: the dead stones are guessed on the device or named by the server, two players on one
// device may correct them, and the count ends the round.

import { E } from '../../engine/e.ts';
import { finishBoard } from '../../kits/turn/board.ts';
import { net } from '../../kits/turn/net.ts';
import type { BoardResult } from '../../kits/turn/screen.ts';
import { boardLabel } from '../../kits/words.ts';
import about from './about.ts';
import { askDead } from './ask.ts';
import { EMPTY, group, score, territory } from './core.ts';
import type { Count, Round } from './round.ts';
import { COUNT_RUNS, finish, seatOf } from './rules.ts';
import { guessDead } from './search.ts';

export const COUNTING = '집을 세는 중…';

function recount(round: Round, dead: ReadonlySet<number>): Count {
  const { g } = round.pos;
  return (round.count = { dead, result: score(g, dead), owners: territory(g, dead), at: round.count?.at ?? E.clock });
}

/** Counts a local game, unless `countNow` does so first. `isCurrent` turns false when the round has been replaced. */
export function count(round: Round, isCurrent: () => boolean): void {
  const wanted = () => round.pos.counting === true && isCurrent();
  askDead(round.pos.g, COUNT_RUNS, wanted, (dead) => {
    recount(round, new Set(dead));
    if (E.p2) round.msg = '죽은 돌을 탭해서 고친 뒤 계가 확인을 누르세요';
    else finishCount(round);
  });
}

/** Counts on the page, at once and less finely: a page that is being closed would get no answer from the worker. */
export function countNow(round: Round): void {
  recount(round, guessDead(round.pos.g, COUNT_RUNS / 4));
  finishCount(round);
}

/** True while two players on one device may correct the dead stones. */
export const isCorrecting = ({ count, pos }: Round): boolean => Boolean(count && pos.counting);

/** Turns the group on a point from alive to dead, or back. */
export function toggleGroup(round: Round, point: number): void {
  const { b, n } = round.pos.g;
  if (point < 0 || b[point] === EMPTY) return;
  const dead = new Set(round.count?.dead);
  for (const stone of group(b, n, point).stones) if (!dead.delete(stone)) dead.add(stone);
  recount(round, dead);
  E.sfx.tap();
}

export function finishCount(round: Round): void {
  finish(round.pos, [...(round.count?.dead ?? [])]);
  finishBoard(round);
}

/** Shows the server's count. A match that ended otherwise, as by resignation, has no list of dead stones. */
export function netCount(round: Round): void {
  const { dead }: { dead?: unknown } = Object(net()?.result?.over);
  if (round.count || !Array.isArray(dead)) return;
  recount(round, new Set(dead));
  finishCount(round);
}

export function countResult(round: Round): BoardResult {
  const { g } = round.pos;
  const { black, white, winner, diff } = score(g, round.count?.dead ?? new Set());
  const totals = `흑 ${black} : 백 ${white}`;
  const verdict = `${about.seatNames[seatOf(winner)]} ${diff}집 승`;
  const ownTitle = seatOf(winner) === round.own ? `승리! ${diff}집 승` : `패배 · ${diff}집 차`;
  round.msg = `${totals} → ${verdict}`;
  return {
    title: E.p2 ? `${verdict}!` : ownTitle,
    delay: net() ? 2.4 : 2.2,
    rows: [
      ['계가', totals],
      ['수', `${g.moves}수`],
      [boardLabel(), `${g.n}줄`],
    ],
  };
}
