import * as v from 'valibot';
import type { Endpoints } from '../http/endpoint.ts';
import { count, text } from '../http/fields.ts';

const ONLINE_MS = 90_000;
const ROBOT = /bot|crawl|spider|slurp/i;

/**
 * Counts the pages that are on screen. The count is kept in memory: after a restart each page signals again within 30
 * s.
 */
export function presence(): Endpoints {
  const seen = new Map<string, number>(); // the last signal by `sid`, oldest first

  return {
    'POST /presence': {
      who: 'anyone',
      // A goodbye carries only `sid` and `bye`.
      send: {
        sid: v.pipe(v.string(), v.regex(/^[a-z0-9]{8,40}$/)),
        dev: v.optional(text, ''),
        plat: v.optional(v.picklist(['app', 'web', 'guide']), 'web'),
        src: v.optional(text, ''),
        cid: v.optional(text),
        wd: v.optional(v.literal(1)),
        ev: v.optional(text),
        game: v.optional(text),
        stage: v.optional(text),
        sec: v.optional(count),
        inp: v.optional(v.picklist([0, 1])),
        bye: v.optional(v.literal(true)),
      },
      run({ sent, now, headers }) {
        const robot = sent.wd || ROBOT.test(headers['user-agent'] ?? '');
        // "quit" reports a round and often arrives just after the goodbye, so it must not count the page again.
        if (!robot && sent.ev !== 'quit') {
          seen.delete(sent.sid);
          if (!sent.bye) seen.set(sent.sid, now);
        }
        for (const [sid, at] of seen) {
          if (at > now - ONLINE_MS) break;
          seen.delete(sid);
        }
        return { online: seen.size };
      },
    },
  };
}
