// The endpoints of an account: sign-up, sign-in and sign-out, password, nickname and deletion.

import * as v from 'valibot';
import { validate } from '../../src/account/validate.ts';
import { APP } from '../../src/base/app.ts';
import type { Reply, User } from '../../src/net/routes.ts';
import { STARTER } from '../../src/wallet/items/index.ts';
import type { Db } from '../base/db.ts';
import { hashPassword, newAccountId } from '../base/secrets.ts';
import { isAdmin } from '../http/admins.ts';
import type { Call, Endpoints } from '../http/endpoint.ts';
import { cosmetics, device, garden, text } from '../http/fields.ts';
import { Refused, refusal, refuse, refuseInput } from '../http/refusal.ts';
import { logIn, rotateToken, type Session } from '../http/sessions.ts';
import { joinByCode, joinOutcome } from '../social/referral.ts';
import { placed, worn } from '../wallet/inventory.ts';
import { waitingRewards } from '../wallet/mailbox.ts';
import { attendance, pay, stakeable } from '../wallet/points.ts';
import { confirmPassword, rememberDevice, sourceOf } from './passwords.ts';

/** For this long a sign-up may be repeated, as browsers do by themselves when the reply was lost. */
const REPEAT_MS = 600_000;

function userOf(db: Db, account: string): User {
  const user = db.one<Omit<User, 'guest' | 'admin'>>(
    'select id, email, nick, points from accounts where id = ?',
    account,
  );
  if (!user) refuse('login');
  return { ...user, guest: false, admin: isAdmin(db, account) };
}

const normalEmail = (email: string) => email.trim().toLowerCase();

/** A signed-in member confirms a request with the password. Wrong guesses lock only this session. */
const reconfirm = (db: Db, me: Session, password: string, now: number) =>
  confirmPassword(db, { account: me.account, password, source: me.id }, now);

/**
 * Answers a sign-up whose e-mail is taken. The device that has just made the account gets the same reply again, if it
 * sends the same password; a wrong one counts as at a login. Everybody else learns only that the e-mail is taken.
 */
async function repeatSignUp(call: Call<'POST /signup'>, email: string): Promise<Reply<'POST /signup'>> {
  const { db, now, sent } = call;
  const sql = 'select id from accounts where email = ? and agreed > ?';
  const account = db.one<{ id: string }>(sql, email, now - REPEAT_MS)?.id ?? refuse('email');
  const source = sourceOf(db, account, sent.dev) || refuse('email');
  await confirmPassword(db, { account, password: sent.password, source }, now).catch((error) => {
    throw error instanceof Refused ? refusal('email') : error;
  });
  const ref = sent.ref ? joinOutcome(db, account) : null;
  return { ...logIn(call, account), user: userOf(db, account), ref, welcome: APP.welcome };
}

export const accounts: Endpoints = {
  'POST /signup': {
    who: 'anyone',
    send: {
      agree: v.literal(true),
      nick: text,
      email: text,
      password: text,
      cos: cosmetics,
      garden,
      dev: device,
      ref: v.optional(text),
    },
    async run(call) {
      const { db, now, sent } = call;
      refuseInput('nick', validate.nick(sent.nick));
      refuseInput('email', validate.email(sent.email));
      refuseInput('password', validate.password(sent.password));
      const [nick, email] = [sent.nick.trim(), normalEmail(sent.email)];
      const password = await hashPassword(sent.password);

      const reply = db.transaction(() => {
        // The e-mail is checked first: a sign-up repeated after a lost reply must not be told to pick another nickname.
        if (db.one('select 1 from accounts where email = ?', email)) return null;
        if (db.one('select 1 from accounts where nick = ?', nick)) refuse('nick');
        const id = newAccountId();
        const cos = JSON.stringify(worn(sent.cos, STARTER.owned));
        const layout = JSON.stringify(placed(sent.garden, STARTER.owned));
        db.run(
          'insert into accounts (id, email, nick, password, agreed, points, cos, garden) values (?, ?, ?, ?, ?, 0, ?, ?)',
          id,
          email,
          nick,
          password,
          now,
          cos,
          layout,
        );
        for (const [item, n] of Object.entries(STARTER.owned)) {
          db.run('insert into owned (account, item, n) values (?, ?, ?)', id, item, n);
        }
        rememberDevice(db, id, sent.dev, now);
        pay(db, id, 'welcome', APP.welcome, now);
        const ref = sent.ref ? joinByCode(db, id, sent.ref, sent.dev, now) : null;
        return { ...logIn(call, id), user: userOf(db, id), ref, welcome: APP.welcome };
      });
      return reply ?? repeatSignUp(call, email);
    },
  },

  'POST /login': {
    who: 'anyone',
    send: { email: text, password: text, dev: device, admin: v.optional(v.literal(true)) },
    async run(call) {
      const { db, now, sent } = call;
      const account = db.one<{ id: string }>('select id from accounts where email = ?', normalEmail(sent.email));
      if (!account) refuse('no_user');
      const source = sourceOf(db, account.id, sent.dev);
      await confirmPassword(db, { account: account.id, password: sent.password, source }, now);
      rememberDevice(db, account.id, sent.dev, now);
      // The admin page keeps a token of its own and leaves the web app's login alone.
      return { ...logIn(call, account.id, call.ownPage && !sent.admin), user: userOf(db, account.id) };
    },
  },

  'POST /logout': {
    who: 'anyone',
    send: {},
    run({ db, me }) {
      // The cookie stays, and counts as none from now on. A reply that clears it could arrive after the next sign-in's.
      if (me) db.run('delete from sessions where hash = ?', me.hash);
      return {};
    },
  },

  'POST /logout-all': {
    who: 'members',
    send: { password: text },
    async run(call) {
      const { db, me, now, sent } = call;
      await reconfirm(db, me, sent.password, now);
      return db.transaction(() => {
        db.run('delete from sessions where account = ?', me.account);
        return logIn(call, me.account);
      });
    },
  },

  'POST /password': {
    who: 'members',
    send: { password: text, newPassword: text },
    async run(call) {
      const { db, me, now, sent } = call;
      refuseInput('newPassword', validate.password(sent.newPassword));
      const password = await hashPassword(sent.newPassword);
      await reconfirm(db, me, sent.password, now);
      return db.transaction(() => {
        db.run('update accounts set password = ? where id = ?', password, me.account);
        db.run('delete from sessions where account = ?', me.account);
        return logIn(call, me.account);
      });
    },
  },

  'POST /nick': {
    who: 'members',
    send: { nick: text },
    run({ db, me, sent }) {
      refuseInput('nick', validate.nick(sent.nick));
      const nick = sent.nick.trim();
      if (db.one('select 1 from accounts where nick = ? and id <> ?', nick, me.account)) refuse('nick');
      db.run('update accounts set nick = ? where id = ?', nick, me.account);
      return { user: userOf(db, me.account) };
    },
  },

  'POST /delete': {
    who: 'members',
    send: { password: text },
    async run({ db, me, now, sent }) {
      await reconfirm(db, me, sent.password, now);
      db.transaction(() => {
        db.run('delete from accounts where id = ?', me.account);
        // The one column that holds an account id without a cascading foreign key.
        db.run("update stakes set rival = '' where rival = ?", me.account);
      });
      db.checkpoint();
      return {};
    },
  },

  'POST /session/rotate': {
    who: 'members',
    send: {},
    run({ db, me }) {
      // Rotating would hand a token to the page, and a cookie session's token must stay hidden from scripts.
      if (me.cookie) refuse('bad');
      return { token: rotateToken(db, me) };
    },
  },

  'GET /me': {
    who: 'members',
    send: {},
    run({ db, me, now }) {
      const user = userOf(db, me.account);
      const rewards = waitingRewards(db, me.account).length > 0;
      return { user, daily: attendance(db, me.account, now), stakeable: stakeable(db, me.account), rewards };
    },
  },
};
