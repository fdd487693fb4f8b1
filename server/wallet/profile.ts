// The endpoints that keep a member's devices in step: the inventory, and the public cosmetics with their revision.

import type { Cosmetics } from '../../src/base/terms.ts';
import type { Db } from '../base/db.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { cosmetics, count } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { ownedBy, storedGarden, visibilityOf, worn } from './inventory.ts';
import { balance } from './points.ts';

/**
 * Both endpoints read the look through this function. The accounts row holds it as JSON text,
 * parsed on each read. An id without a row ends in the 'login' refusal, so callers go on only with
 * a look and its revision.
 */
function storedCosmetics(db: Db, account: string): { cos: Cosmetics; crev: number } {
  const row = db.one<{ cos: string; crev: number }>('select cos, crev from accounts where id = ?', account);
  return row ? { cos: JSON.parse(row.cos), crev: row.crev } : refuse('login');
}

export const profile: Endpoints = {
  'GET /inventory': {
    who: 'members',
    send: {},
    run({ db, me: { account } }) {
      const { rev: grev, garden } = storedGarden(db, account);
      return {
        owned: ownedBy(db, account),
        bal: balance(db, account),
        ...storedCosmetics(db, account),
        garden,
        grev,
        gvis: visibilityOf(db, account),
      };
    },
  },

  'POST /profile': {
    who: 'members',
    send: { cos: cosmetics, crev: count },
    run({ db, me: { account }, sent }) {
      const { cos: cosNow, crev } = storedCosmetics(db, account);
      // An upload must name the stored revision. With 3 stored, the first upload naming 3 is saved
      // and answers 4. A second one naming 3 writes nothing and gets the stored look back to catch
      // up with.
      if (sent.crev !== crev) return { cos: 'stale', crev, cosNow };
      const cos = JSON.stringify(worn(sent.cos, ownedBy(db, account)));
      db.run('update accounts set cos = ?, crev = ? where id = ?', cos, crev + 1, account);
      return { crev: crev + 1 };
    },
  },
};
