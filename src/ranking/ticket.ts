import { storedUserId } from '../account/stored-session.ts';
import { fields, storage } from '../base/store.ts';
import type { BoardLevel } from '../base/terms.ts';
import { DAY } from '../base/util.ts';
import { Api } from '../net/api.ts';
import { patchRecord } from './outbox.ts';

// The server takes a record only with the ticket of its round's start. One round holds a ticket at a time.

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
  /** Of a daily puzzle, which may be finished in a later run of the app. */
  tag?: string;
}
/** What a daily puzzle has when it is solved. Nothing is used up yet. */
export interface TicketClaim extends Key {
  readonly tk?: string;
  readonly round: Round | null;
  /** The ticket is still on its way. */
  readonly wait: boolean;
}

/** Tickets are good for 21 days. */
const KEPT = 20 * DAY;
const PATIENCE = 4000;

let current: Round | null = null;
/** Tickets on their way to a queued record, by its number. */
const underWay = new Map<string, Promise<void>>();

const isFor = (uid: string, game: string, lv: BoardLevel): Round | null =>
  current?.uid === uid && current.game === game && current.lv === lv ? current : null;

/** Another tab may have signed somebody else in: his login would get the ticket. */
function isSignedIn(uid: string): boolean {
  const id = storedUserId();
  return id === uid || (id === null && Api.token !== null);
}

const within = (ms: number, work?: Promise<void>): Promise<void> =>
  Promise.race([work, new Promise<void>((done) => setTimeout(done, ms))]);

// ── kept on the device for a puzzle ──────────────────────────────────────────────────────────────────────────────────

const keyOf = ({ uid, game, lv }: Key): string => `qm.tk.${uid}.${game}.${lv}`;

function keep(round: Round): void {
  const { tk, tag } = round;
  if (tk && tag) storage.write(keyOf(round), { tk, at: Date.now(), tag });
}
function kept(key: Key, tag: string): string | undefined {
  const stored = storage.read<unknown>(keyOf(key), null);
  const { tk, at, tag: of } = fields(stored);
  if (typeof tk === 'string' && Date.now() - Number(at) < KEPT && tag && of === tag) return tk;
  if (stored !== null) storage.remove(keyOf(key));
  return undefined;
}
function forget(key: Key, tk: string): void {
  if (fields(storage.read(keyOf(key), null)).tk === tk) storage.remove(keyOf(key));
}

export const Ticket = {
  /** Asks for one without waiting. `onNone`: there will be none. */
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
    // A moment later: a puzzle that goes on may still bring the ticket that it was begun with.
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

  /** The round is that of a puzzle which the player may leave and finish later. */
  bind(uid: string, game: string, lv: BoardLevel, tag: string): void {
    const round = isFor(uid, game, lv);
    if (!round || !tag) return;
    round.tag = tag;
    if (round.tk) keep(round);
    else round.tk = kept(round, tag);
  },

  /**
   * The ticket of a finished round, which is handed out once. The next round may begin in the same breath: nothing may
   * wait between the end of a round and this call.
   */
  async take(uid: string, game: string, lv: BoardLevel, waitMs = PATIENCE): Promise<string | undefined> {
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
  /** The claim belongs to the record that was queued under this number. A late ticket is put into it. */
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
  /** Settles when a late ticket has reached its record, or after so long. */
  settled: (rid: string, ms = PATIENCE): Promise<void> => within(ms, underWay.get(rid) ?? Promise.resolve()),

  /** The round will not be recorded. */
  drop(): void {
    current = null;
  },
};
