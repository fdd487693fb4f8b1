// Friend referral: members' codes, the link between inviter and invitee, the invitee's progress, and the rewards.

import { randomInt } from 'node:crypto';
import { cleanRef, REF_ALPHABET, REF_LENGTH } from '../../src/base/ref-code.ts';
import { kstDay } from '../../src/base/seed.ts';
import { DAY } from '../../src/base/util.ts';
import type { InviteRule, InviteStatus, RefOutcome, RefProgress } from '../../src/net/routes.ts';
import type { Db } from '../base/db.ts';
import { hash } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { device, text } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { pay } from '../wallet/points.ts';

/** The terms of service (src/signin/legal.ts), the sign-up toast and the profile state these figures too. */
const RULE: InviteRule = { windowMs: 14 * DAY, days: 2, games: 10, inviter: 200, invitee: 100 };
/** An inviter is paid for this many friends in any period of `CAP_PERIOD_MS`. The friends are paid regardless. */
const MAX_REWARDS = 5;
const CAP_PERIOD_MS = 30 * DAY;
const CLAIM_WITHIN_MS = 7 * DAY;
const DEVICE_KEPT_MS = 365 * DAY;
const DELETED_NICK = '탈퇴한 친구';

/** A row of `referrals`. */
interface Referral {
  readonly inviter: string | null;
  readonly invitee: string | null;
  readonly at: number;
  readonly state: 'wait' | 'paid' | 'blocked';
  readonly games: number;
  readonly days: number;
  readonly last_day: string;
  readonly inviter_got: number;
}

export const referral: Endpoints = {
  'GET /invite': { who: 'members', send: {}, run: ({ db, me, now }) => statusOf(db, me.account, now) },

  'POST /invite/claim': {
    who: 'members',
    send: { code: text, dev: device },
    run: ({ db, me: { account }, now, sent }) =>
      db.transaction(() => {
        const inviter = ownerOf(db, cleanRef(sent.code) ?? refuse('ref_form')) ?? refuse('ref_unknown');
        const known = referralOf(db, account);
        if (known?.inviter === inviter) return { state: known.state }; // a repeat after a lost reply
        if (inviter === account) refuse('ref_own');
        if (!canClaim(db, account, now)) refuse('ref_late');
        if (referralOf(db, inviter)?.inviter === account) refuse('ref_mutual');
        return { state: link(db, inviter, account, sent.dev, now) };
      }),
  },
};

/** Links a new account to the owner of `code`. Call it inside the sign-up's transaction. */
export function joinByCode(db: Db, account: string, code: string, deviceId: string, now: number): RefOutcome {
  const inviter = ownerOf(db, cleanRef(code));
  return inviter ? link(db, inviter, account, deviceId, now) : 'none';
}

/** What `joinByCode` returned when the account was made. */
export function joinOutcome(db: Db, account: string): RefOutcome {
  const { state = 'none' } = referralOf(db, account) ?? {};
  return state === 'paid' ? 'wait' : state;
}

/**
 * Counts a recorded round towards the account's referral, and pays both sides when it meets the rule. Returns the
 * points paid to this account. Call it inside a transaction.
 */
export function countReferralRound(db: Db, account: string, now: number): number {
  const row = referralOf(db, account);
  if (!row || stateOf(row, now) !== 'wait') return 0;
  const today = kstDay(now);
  const [games, days] = [row.games + 1, row.days + Number(row.last_day !== today)];
  db.run('update referrals set games = ?, days = ?, last_day = ? where invitee = ?', games, days, today, account);
  if (games < RULE.games || days < RULE.days) return 0;

  const inviter = row.inviter && rewardsLeft(db, row.inviter, now) > 0 ? row.inviter : null;
  db.run("update referrals set state = 'paid', inviter_got = ? where invitee = ?", inviter ? RULE.inviter : 0, account);
  if (inviter) pay(db, inviter, 'invite', RULE.inviter, now);
  pay(db, account, 'invited', RULE.invitee, now);
  return RULE.invitee;
}

export function sweepReferrals(db: Db, now: number): void {
  db.run('delete from referral_devices where at < ?', now - DEVICE_KEPT_MS);
  db.run('delete from referrals where inviter is null and invitee is null');
}

/** The referral is blocked if the two accounts share a device, or if this device has made a referral before. */
function link(db: Db, inviter: string, invitee: string, deviceId: string, now: number): 'wait' | 'blocked' {
  const shareDevice = db.one(
    'select 1 from devices where account = ? and (hash = ? or hash in (select hash from devices where account = ?))',
    inviter,
    hash(deviceId),
    invitee,
  );
  const isFirstOnDevice = db.run(
    'insert or ignore into referral_devices (hash, at) values (?, ?)',
    hash(deviceId),
    now,
  );
  const state = isFirstOnDevice && !shareDevice ? 'wait' : 'blocked';
  const sql = 'insert into referrals (inviter, invitee, at, state) values (?, ?, ?, ?)';
  db.run(sql, inviter, invitee, joinedAt(db, invitee), state);
  return state;
}

function statusOf(db: Db, account: string, now: number): InviteStatus {
  const friends = db.all<Referral>('select * from referrals where inviter = ? order by at desc limit 100', account);
  const mine = referralOf(db, account);
  return {
    code: codeOf(db, account),
    rule: RULE,
    left: rewardsLeft(db, account, now),
    list: friends.map((row) => ({ nick: nickOf(db, row.invitee), at: row.at, ...progress(row, row.inviter_got, now) })),
    mine: mine && { by: nickOf(db, mine.inviter), ...progress(mine, mine.state === 'paid' ? RULE.invitee : 0, now) },
    canClaim: canClaim(db, account, now),
  };
}

const progress = (row: Referral, got: number, now: number): RefProgress => ({
  state: stateOf(row, now),
  got,
  games: row.games,
  days: row.days,
  until: row.at + RULE.windowMs,
});

function stateOf({ state, invitee, at }: Referral, now: number): RefProgress['state'] {
  if (state !== 'wait') return state;
  if (!invitee) return 'blocked';
  return now < at + RULE.windowMs ? 'wait' : 'expired';
}

/** Returns the account's code, which is issued at the first call. */
function codeOf(db: Db, account: string): string {
  const known = db.one<{ code: string }>('select code from referral_codes where account = ?', account);
  if (known) return known.code;
  const code = Array.from({ length: REF_LENGTH }, () => REF_ALPHABET[randomInt(REF_ALPHABET.length)]).join('');
  const isFree = db.run('insert or ignore into referral_codes (code, account) values (?, ?)', code, account);
  return isFree ? code : codeOf(db, account);
}

function rewardsLeft(db: Db, inviter: string, now: number): number {
  const sql = "select 1 from ledger where account = ? and why = 'invite' and at > ?";
  return Math.max(0, MAX_REWARDS - db.all(sql, inviter, now - CAP_PERIOD_MS).length);
}

const canClaim = (db: Db, account: string, now: number): boolean =>
  !referralOf(db, account) && now < joinedAt(db, account) + CLAIM_WITHIN_MS;

const referralOf = (db: Db, invitee: string) => db.one<Referral>('select * from referrals where invitee = ?', invitee);
const ownerOf = (db: Db, code: string | null) =>
  db.one<{ account: string }>('select account from referral_codes where code = ?', code)?.account;
const joinedAt = (db: Db, account: string): number =>
  db.one<{ agreed: number }>('select agreed from accounts where id = ?', account)?.agreed ?? 0;
const nickOf = (db: Db, account: string | null): string =>
  db.one<{ nick: string }>('select nick from accounts where id = ?', account)?.nick ?? DELETED_NICK;
