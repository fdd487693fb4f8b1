// Who may see a garden: its visibility, its invite links, and the two requests that show it to a visitor.

import * as v from 'valibot';
import type { Cosmetics, GardenVisibility } from '../../src/base/terms.ts';
import { DAY } from '../../src/base/util.ts';
import { itemById } from '../../src/wallet/items/index.ts';
import type { Db } from '../base/db.ts';
import { hash, newInvite } from '../base/secrets.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, text } from '../http/fields.ts';
import { MAX_LIVE_INVITES, refuse } from '../http/refusal.ts';
import { ownedBy, storedGarden, visibilityOf } from '../wallet/inventory.ts';

/**
 * Both the stored expiry and the `days` in the reply come from this number, so they cannot
 * disagree.
 */
const INVITE_DAYS = 7;

/**
 * Visibility acts in two ways: the ranking's `GET /user` reads it on every request, while `POST
 * /garden/resolve` never does. A link therefore works as long as its row exists, and private
 * gardens stay closed because going private deletes the rows and blocks new ones.
 */
export const gardenShare: Endpoints = {
  'POST /garden/share': {
    who: 'members',
    send: { rev: count },
    run({ db, now, me: { account }, sent }) {
      // Without this check a private garden could get a fresh link, which the resolve route would
      // honour.
      if (visibilityOf(db, account) === 'private') refuse('private');
      // Revision 0 is the sign-up's layout, which the owner's device has yet to confirm with a save.
      if (sent.rev === 0 || sent.rev !== storedGarden(db, account).rev) refuse('conflict');
      // Expired rows do not count: 19 live and 5 expired links leave room for one more. Nothing is
      // awaited between this count and the insert, so other requests in this process cannot slip
      // in between.
      if (liveInvites(db, account, now) >= MAX_LIVE_INVITES) refuse('invite_cap');
      const invite = newInvite();
      // Only the hash is stored. The link itself exists just in this reply and cannot be shown
      // again later.
      db.run(
        'insert into garden_invites (hash, account, created, expires) values (?, ?, ?, ?)',
        hash(invite),
        account,
        now,
        now + INVITE_DAYS * DAY,
      );
      return { invite, days: INVITE_DAYS };
    },
  },

  'POST /garden/share/revoke': {
    who: 'members',
    send: {},
    run: ({ db, now, me: { account } }) => ({ revoked: revokeInvites(db, account, now) }),
  },

  'POST /garden/vis': {
    who: 'members',
    send: { vis: v.picklist(['public', 'link', 'private']) },
    run: ({ db, now, me: { account }, sent: { vis } }) =>
      db.transaction(() => {
        db.run('update accounts set gvis = ? where id = ?', vis, account);
        // Changing to `link` or `public` keeps the existing links, hence the 0.
        return { vis, revoked: vis === 'private' ? revokeInvites(db, account, now) : 0 };
      }),
  },

  'GET /garden/self': {
    who: 'members',
    send: {},
    run: ({ db, now, me: { account } }) => ({ invites: liveInvites(db, account, now), vis: visibilityOf(db, account) }),
  },

  'POST /garden/resolve': {
    who: 'anyone',
    send: { invite: text },
    run({ db, now, sent }) {
      // An unknown, a revoked and an expired link all find no row and get the same refusal.
      const { account, expires } =
        db.one<{ account: string; expires: number }>(
          'select account, expires from garden_invites where hash = ? and expires > ?',
          hash(sent.invite),
          now,
        ) ?? refuse('invite_gone');
      const { nick, cos } = ownerOf(db, account);
      return { nick, cos, ...gardenOf(db, account), expires };
    },
  },

  'GET /user': {
    who: 'anyone',
    send: { id: text },
    run({ db, sent }) {
      const { cos, vis } = ownerOf(db, sent.id);
      // Visitors to a hidden garden still get the cosmetics, but the layout and facilities are not
      // even read.
      return vis === 'public' ? { cos, ...gardenOf(db, sent.id), hidden: false } : { cos, hidden: true };
    },
  },
};

function ownerOf(db: Db, account: string): { nick: string; cos: Cosmetics; vis: GardenVisibility } {
  const { nick, cos, gvis } =
    db.one<{ nick: string; cos: string; gvis: GardenVisibility }>(
      'select nick, cos, gvis from accounts where id = ?',
      account,
    ) ?? refuse('missing');
  return { nick, cos: JSON.parse(cos), vis: gvis };
}

/** The saved layout, and the kinds of facilities that have been built. */
function gardenOf(db: Db, account: string) {
  // An id that is no longer a known item, or one from another slot, maps to an empty list and so
  // drops out.
  const fac = Object.keys(ownedBy(db, account)).flatMap((id) => {
    const item = itemById(id);
    return item?.slot === 'facility' ? [item.data.kind] : [];
  });
  return { garden: storedGarden(db, account).garden, fac };
}

const liveInvites = (db: Db, account: string, now: number): number =>
  db.all('select 1 from garden_invites where account = ? and expires > ?', account, now).length;

/** Deletes the live links, so that no later change of the visibility brings them back. Returns their number. */
const revokeInvites = (db: Db, account: string, now: number): number =>
  db.run('delete from garden_invites where account = ? and expires > ?', account, now);

export function sweepGardenInvites(db: Db, now: number): void {
  // The exact complement of the `expires > ?` used for live links, so a sweep removes only rows
  // that the queries above already ignore.
  db.run('delete from garden_invites where expires <= ?', now);
}
