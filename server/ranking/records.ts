// The endpoints that take a client's records: a ticket when the round starts, the record when it ends.

import * as v from 'valibot';
import { DAY } from '../../src/base/util.ts';
import { byId, isVersus } from '../../src/catalogue/index.ts';
import type { GameData } from '../../src/engine/data.ts';
import { DAILY_PUZZLE } from '../../src/kits/puzzle/about.ts';
import type { GameRecord, RecordReply } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { newToken } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { boardLevel, count, dev, score, text } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import type { ProofCheck } from './proofs.ts';
import { recordResult } from './results.ts';
import { type Achieved, ALL_TIME, findBoard } from './standings.ts';

const TICKET_KEPT_MS = 21 * DAY;
const MAX_RECORD_AGE_MS = 20 * DAY;
const RECEIPT_KEPT_MS = 30 * DAY;
/** The least time between two records of an account. Clients send one every 2.6 s. */
const MIN_GAP_MS = 2500;

/** True for every existing board but "online", whose results only the server's own matches record. */
function isClientBoard({ game, lv }: Pick<GameRecord, 'game' | 'lv'>): boolean {
  return lv !== 'online' && findBoard(game, lv, 't', 0, ALL_TIME) !== null;
}
const isJudged = (g?: GameData) => g?.online === 'turn';

export const records = (isSolved: ProofCheck): Endpoints => ({
  'POST /play/start': {
    who: 'members',
    send: { game: text, lv: boardLevel },
    run({ db, me, now, sent }) {
      if (!isClientBoard(sent)) refuse('game');
      const tk = newToken();
      const sql = 'insert into tickets (tk, account, game, lv, at) values (?, ?, ?, ?, ?)';
      db.run(sql, tk, me.account, sent.game, sent.lv, now);
      return { tk };
    },
  },

  'POST /record': {
    who: 'members',
    send: {
      game: text,
      lv: boardLevel,
      outcome: v.optional(v.picklist(['win', 'draw', 'loss'])),
      score: v.optional(score),
      dur: v.pipe(count, v.minValue(1)),
      rid: v.pipe(v.string(), v.regex(/^[\w-]{16}$/)),
      at: v.number(),
      tkv: v.literal(1),
      dev,
      tk: v.optional(text),
      pz: v.optional(v.object({ date: v.pipe(v.string(), v.isoDate()), sol: v.unknown(), v: v.number() })),
    },
    async run({ db, me, now, settings, sent }) {
      const before = firstReply(db, me.account, sent.rid);
      if (before) return before;
      const achieved = achievedIn(sent) ?? refuse('bad');
      if (sent.at < now - MAX_RECORD_AGE_MS) refuse('bad');
      if (sent.pz && !(await isSolved(sent, now))) refuse('bad');

      return db.transaction(() => {
        const known = firstReply(db, me.account, sent.rid); // a duplicate may have been committed while the proof was checked
        if (known) return known;
        const last = db.one<{ at: number }>('select max(at) as at from receipts where account = ?', me.account)?.at;
        if (last && Math.abs(now - last) < MIN_GAP_MS) refuse('slow'); // the clock may have been set back
        if (!takeTicket(db, me.account, sent, now) && now >= settings.ticketFrom) refuse('ticket');
        if (sent.pz && !solvedFirst(db, me.account, sent, sent.pz.date)) refuse('solved');

        const { game, lv, dur } = sent;
        const reply = recordResult(db, me.account, { game, lv, dur, dev: sent.dev, ...achieved }, now, settings);
        db.run(
          'insert into receipts (account, rid, at, reply) values (?, ?, ?, ?)',
          me.account,
          sent.rid,
          now,
          JSON.stringify(reply),
        );
        return reply;
      });
    },
  },
});

/** Returns the stored reply if this record has arrived before. */
function firstReply(db: Db, account: string, rid: string): RecordReply | null {
  const known = db.one<{ reply: string }>('select reply from receipts where account = ? and rid = ?', account, rid);
  return known ? JSON.parse(known.reply) : null;
}

/** Returns the record's outcome or score, or null when it lacks what its game needs. */
function achievedIn(sent: GameRecord): Achieved | null {
  const game = byId(sent.game);
  if (!game || !isClientBoard(sent)) refuse('game');
  const { outcome, score, pz } = sent;
  if (isVersus(game)) return outcome && !isJudged(game) ? { outcome } : null;
  if (score === undefined || (isDailyPuzzle(game) && !pz)) return null;
  return { score };
}
const isDailyPuzzle = (g: GameData) => g.options === DAILY_PUZZLE.options;

/**
 * Uses up the record's ticket. Returns false unless it is unexpired and was issued for this account, game and level.
 */
const takeTicket = (db: Db, account: string, { tk, game, lv }: GameRecord, now: number): boolean =>
  tk !== undefined &&
  db.run(
    'delete from tickets where tk = ? and account = ? and game = ? and lv = ? and at >= ?',
    tk,
    account,
    game,
    lv,
    now - TICKET_KEPT_MS,
  ) > 0;

/** Marks the day's puzzle as solved. Returns false if it already was: only the first solution counts. */
const solvedFirst = (db: Db, account: string, { game, lv }: GameRecord, date: string): boolean =>
  db.run('insert or ignore into solved (account, game, lv, date) values (?, ?, ?, ?)', account, game, lv, date) > 0;

export function sweepTicketsAndReceipts(db: Db, now: number): void {
  db.run('delete from tickets where at < ?', now - TICKET_KEPT_MS);
  db.run('delete from receipts where at < ?', now - RECEIPT_KEPT_MS);
}
