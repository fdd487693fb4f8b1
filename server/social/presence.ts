// Takes the pages' presence signals, counts the pages that are on screen, and serves the admin's report.

import * as v from 'valibot';
import type { PresencePing } from '../../src/net/routes.ts';
import { isAdmin, isAdminDevice } from '../http/admins.ts';
import type { Endpoints } from '../http/endpoint.ts';
import { count, text } from '../http/fields.ts';
import { refuse } from '../http/refusal.ts';
import { storedFigures } from './report.ts';
import { notePeak, signalCounter } from './stats.ts';

const ONLINE_MS = 90_000;
const ROBOT = /bot|crawl|spider|slurp/i;

interface OpenPage {
  /** The instant of the last signal. */
  readonly at: number;
  readonly plat: PresencePing['plat'];
  readonly isMember: boolean;
}

/** A label that is stored and shown in the report. One of another form becomes `otherwise`. */
const label = (form: RegExp, otherwise: string) => v.fallback(v.pipe(v.string(), v.regex(form)), otherwise);

/** The open pages are kept in memory: after a restart each of them signals again within 30 s. */
export function presence(): Endpoints {
  const pages = new Map<string, OpenPage>(); // by `sid`, oldest signal first
  const countSignal = signalCounter();

  function dropSilentPages(now: number): void {
    for (const [sid, { at }] of pages) {
      if (Math.abs(now - at) < ONLINE_MS) break; // the clock may have been set back
      pages.delete(sid);
    }
  }

  return {
    'POST /presence': {
      who: 'anyone',
      // A goodbye carries only `sid` and `bye`.
      send: {
        sid: v.pipe(v.string(), v.regex(/^[a-z0-9]{8,40}$/)),
        dev: v.optional(text, ''),
        plat: v.optional(v.picklist(['app', 'web', 'guide']), 'web'),
        src: label(/^[a-z0-9]{1,12}$/, 'other'),
        cid: label(/^[a-z0-9_-]{0,24}$/, ''),
        wd: v.optional(v.literal(1)),
        ev: v.optional(text),
        game: v.optional(text),
        stage: v.optional(text),
        sec: v.optional(count),
        inp: v.optional(v.picklist([0, 1])),
        bye: v.optional(v.literal(true)),
      },
      run({ db, me, sent, now, headers }) {
        const isRobot = sent.wd || ROBOT.test(headers['user-agent'] ?? '');
        const counts = !sent.bye && !isRobot && !isAdminDevice(db, sent.dev ?? '');
        if (counts) countSignal(db, sent, me !== null, now);
        dropSilentPages(now);
        // "quit" reports a round and often arrives just after the goodbye, so it must not count the page again.
        if (sent.ev !== 'quit') {
          pages.delete(sent.sid);
          if (counts) pages.set(sent.sid, { at: now, plat: sent.plat, isMember: me !== null });
          if (counts) notePeak(db, pages.size, now);
        }
        return { online: pages.size };
      },
    },

    'GET /admin/live': {
      who: 'members',
      send: {},
      run({ db, me, now }) {
        if (!isAdmin(db, me.account)) refuse('admin');
        dropSilentPages(now);
        const open = [...pages.values()];
        const on = (plat: OpenPage['plat']) => open.filter((page) => page.plat === plat).length;
        return {
          online: open.length,
          onlineBy: { app: on('app'), web: on('web'), guide: on('guide') },
          onlineMembers: open.filter((page) => page.isMember).length,
          ...storedFigures(db, now),
        };
      },
    },
  };
}
