// The daily figures behind the admin's report: visits, the steps of games, unfinished rounds, and the peak.
// A run is one load of a page, named by its `sid`.

import { kstDay } from '../../src/base/seed.ts';
import { DAY } from '../../src/base/util.ts';
import { byId } from '../../src/catalogue/index.ts';
import type { PresencePing } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { hash } from '../base/secrets.ts';

const KEPT_MS = 31 * DAY;
const STEPS = ['open', 'start', 'valid', 'valid2', 'play30', 'end', 'again'];
const QUIT_STAGES = ['play', 'pause', 'revive', 'exit', 'restart'];
/** The seconds at which the second to fifth time bucket of an unfinished round begin. */
const QUIT_BUCKETS = [10, 30, 60, 120];
/** Bounds the memory that invented run ids can take. */
const MAX_MARKS = 500_000;

/** Returns the function that enters a presence signal into the day's figures. */
export function signalCounter(): (db: Db, ping: PresencePing, isMember: boolean, now: number) => void {
  // What each run has reached today. Only totals are stored, so a run that outlives a restart counts a second time.
  const reached = new Set<string>();
  let today = '';

  return (db, ping, isMember, now) => {
    const day = kstDay(now);
    if (day !== today || reached.size > MAX_MARKS) reached.clear();
    today = day;
    const isFirst = (...mark: string[]): boolean => {
      const { size } = reached;
      return reached.add([ping.sid, ...mark].join()).size > size;
    };
    const { plat, ev = '', game = '' } = ping;

    db.transaction(() => {
      if (ev === 'quit') return countQuit(db, day, ping);
      countVisit(db, day, ping, isMember);
      if (plat === 'guide') return;
      if (isFirst('visit')) addToTotal(db, day, 'visit');
      if (!STEPS.includes(ev) || !byId(game)) return;
      if (isFirst(ev)) addToTotal(db, day, ev);
      countStep(db, day, ping, isFirst(ev, game));
    });
  };
}

/** Counts a member's recorded round. */
export const countPlay = (db: Db, now: number): void => addToTotal(db, kstDay(now), 'plays');

export function notePeak(db: Db, online: number, now: number): void {
  db.run(
    `insert into peaks (day, online, at) values (?, ?, ?)
     on conflict do update set online = excluded.online, at = excluded.at where excluded.online > online`,
    kstDay(now),
    online,
    now,
  );
}

export function sweepStats(db: Db, now: number): void {
  for (const table of ['visits', 'peaks', 'day_totals', 'game_steps', 'quits']) {
    db.run(`delete from ${table} where day <= ?`, kstDay(now - KEPT_MS));
  }
}

function addToTotal(db: Db, day: string, name: string): void {
  db.run('insert into day_totals (day, name, n) values (?, ?, 1) on conflict do update set n = n + 1', day, name);
}

/** A device keeps the platform and source of its first signal of the day, and is a member's once it has signed in. */
function countVisit(db: Db, day: string, { dev, plat = 'web', src = '' }: PresencePing, isMember: boolean): void {
  if (!dev) return;
  db.run(
    `insert into visits (day, device, plat, src, member) values (?, ?, ?, ?, ?)
     on conflict do update set member = 1 where excluded.member > member`,
    day,
    hash(dev),
    plat,
    src,
    Number(isMember),
  );
}

function countStep(db: Db, day: string, ping: PresencePing, isFirstOfRun: boolean): void {
  const { src = '', cid = '', game = '', ev = '' } = ping;
  db.run(
    `insert into game_steps (day, src, cid, game, step, times, runs) values (?, ?, ?, ?, ?, 1, ?)
     on conflict do update set times = times + 1, runs = runs + excluded.runs`,
    day,
    src,
    cid,
    game,
    ev,
    Number(isFirstOfRun),
  );
}

function countQuit(db: Db, day: string, { game = '', stage = '', sec = 0, inp = 0 }: PresencePing): void {
  if (!byId(game) || !QUIT_STAGES.includes(stage)) return;
  const bucket = QUIT_BUCKETS.filter((from) => sec >= from).length;
  const sql = 'insert into quits (day, game, stage, bucket, inp, n) values (?, ?, ?, ?, ?, 1)';
  db.run(`${sql} on conflict do update set n = n + 1`, day, game, stage, bucket, inp);
}
