import { storedUserId } from '../account/stored-session.ts';
import { fields, storage } from '../base/store.ts';
import type { BoardLevel } from '../base/terms.ts';
import { DAY } from '../base/util.ts';
import { Api } from '../net/api.ts';
import { patchRecord } from './outbox.ts';

// Start tickets. The server accepts a record only with the ticket issued at its round's start. Only the current round
// holds one.

/** What the ticket is good for. */
interface Key {
  readonly uid: string;
  readonly game: string;
  readonly lv: BoardLevel;
}
interface Round extends Key {
  tk?: string;
  /** Settles when the request for the ticket has ended, however it ended. */
  asked?: Promise<void>;
  /** Identifies a daily puzzle, which may be finished in a later run of the app. */
  tag?: string;
}
/** The ticket of a solved daily puzzle. It is used up only by `attach`. */
interface TicketClaim extends Key {
  readonly tk?: string;
  readonly round: Round | null;
  /** The ticket is still on its way. */
  readonly wait: boolean;
}

/** A stored ticket is used for 20 days; the server accepts it for 21. */
const MAX_AGE_MS = 20 * DAY;
const WAIT_MS = 4000;

let current: Round | null = null;
/** Pending ticket requests of queued records, by record id. */
const underWay = new Map<string, Promise<void>>();

const isFor = (uid: string, game: string, lv: BoardLevel): Round | null =>
  current?.uid === uid && current.game === game && current.lv === lv ? current : null;

/** Another tab may have switched the login cookie, and the ticket would then be issued to that account. */
function isSignedIn(uid: string): boolean {
  const id = storedUserId();
  return id === uid || (id === null && Api.token !== null);
}

const within = (ms: number, work?: Promise<void>): Promise<void> =>
  Promise.race([work, new Promise<void>((done) => setTimeout(done, ms))]);

// ── a daily puzzle's ticket, stored on the device ────────────────────────────────────────────────────────────────────

const keyOf = ({ uid, game, lv }: Key): string => `qm.tk.${uid}.${game}.${lv}`;

function keep(round: Round): void {
  const { tk, tag } = round;
  if (tk && tag) storage.write(keyOf(round), { tk, at: Date.now(), tag });
}
function kept(key: Key, tag: string): string | undefined {
  const stored = storage.read<unknown>(keyOf(key), null);
  const { tk, at, tag: of } = fields(stored);
  if (typeof tk === 'string' && Date.now() - Number(at) < MAX_AGE_MS && tag && of === tag) return tk;
  if (stored !== null) storage.remove(keyOf(key));
  return undefined;
}
function forget(key: Key, tk: string): void {
  if (fields(storage.read(keyOf(key), null)).tk === tk) storage.remove(keyOf(key));
}

export const Ticket = {
  /** Requests a ticket in the background. Calls `onNone` if the round gets none. */
  start(
    uid: string | undefined,
    game: string,
    lv: BoardLevel,
    { onNone }: { readonly onNone?: () => void } = {},
  ): void {
    current = null;
    if (!uid || uid === 'guest') return;
    const round: Round = { uid, game, lv };
    current = round;
    // Deferred: a resumed puzzle may still supply its stored ticket through `bind`.
    const none = () => {
      setTimeout(() => {
        if (!round.tk) onNone?.();
      });
    };
    if (!isSignedIn(uid)) {
      none();
      return;
    }
    round.asked = Api.post('/play/start', { game, lv }).then((reply) => {
      if (typeof reply?.tk !== 'string') return none();
      round.tk = reply.tk;
      keep(round);
    }, none);
  },

  /** Marks the round as a puzzle that may be finished later: stores its ticket, or restores a stored one. */
  bind(uid: string, game: string, lv: BoardLevel, tag: string): void {
    const round = isFor(uid, game, lv);
    if (!round || !tag) return;
    round.tag = tag;
    if (round.tk) keep(round);
    else round.tk = kept(round, tag);
  },

  /**
   * Hands out a finished round's ticket, once. Call it with no `await` after the round's end: the next round may begin
   * at once.
   */
  async take(uid: string, game: string, lv: BoardLevel, waitMs = WAIT_MS): Promise<string | undefined> {
    const round = isFor(uid, game, lv);
    if (!round) return undefined;
    current = null;
    if (!round.tk) await within(waitMs, round.asked);
    const { tk } = round;
    if (tk) forget(round, tk);
    return tk;
  },

  claim(uid: string, game: string, lv: BoardLevel, tag: string): TicketClaim {
    const round = isFor(uid, game, lv);
    const tk = round?.tk ?? kept({ uid, game, lv }, tag);
    return { uid, game, lv, tk, round, wait: !tk && Boolean(round?.asked) };
  },
  /** Gives the claim to the queued record `rid`. A ticket that arrives later is written into that record. */
  attach(claim: TicketClaim, rid: string): void {
    const { uid, tk, round, wait } = claim;
    if (round && round === current) current = null;
    if (tk) forget(claim, tk);
    if (!wait || !round?.asked) return;
    const done = round.asked.then(() => {
      patchRecord(uid, rid, { tk: round.tk, tkWait: 0 });
      if (round.tk) forget(round, round.tk);
      underWay.delete(rid);
    });
    underWay.set(rid, done);
  },
  /** Resolves when a late ticket has reached its record, or after `ms`. */
  settled: (rid: string, ms = WAIT_MS): Promise<void> => within(ms, underWay.get(rid) ?? Promise.resolve()),

  /** Discards the ticket of a round that will not be recorded. */
  drop(): void {
    current = null;
  },
};
