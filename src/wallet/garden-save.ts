import { ask, type Login } from '../account/ask.ts';
import { fields } from '../base/store.ts';
import { patch } from '../base/util.ts';
import { type ApiError, randomId } from '../net/api.ts';
import { isOutdated, sameLayout } from './garden-merge.ts';
import { takeServerGarden } from './garden-state.ts';
import { type GardenSave, readServerGarden, readTexts, type ServerGarden } from './record.ts';
import { changes, save, state, syncedWith } from './state.ts';
import { sync } from './sync.ts';

// Saves the garden on top of the revision that it was edited from, so that another device's garden is never overwritten.

/** "pending": newer edits still wait. "offline": retry later. "items": refused. "skip": not synced, or not loaded. */
export type SaveResult = 'saved' | 'pending' | 'conflict' | 'offline' | 'items' | 'skip';

const SAVE_ID_BYTES = 11;

let inFlight: Promise<SaveResult> | null = null;
/** The last save that was refused for the size of its board. */
let wrongSize: { readonly uid: string; readonly gen: number } | null = null;

/**
 * One save at a time: a second call shares the first one's result. Subscribers are notified only when a save is really
 * sent, because the shell answers every notification with another call.
 */
export async function saveGarden(uid: string, tok: string | null): Promise<SaveResult> {
  if (!syncedWith(uid)) return 'skip';
  if (inFlight) return inFlight;
  const { gconf, gdirty, ggen } = state.record;
  if (gconf || !gdirty) return resultNow();
  if (ggen === state.refusedGen) return 'items';

  state.saving = true;
  inFlight = send({ uid, tok }).finally(() => {
    inFlight = null;
    state.saving = false;
    changes.emit(state.record);
  });
  return inFlight;
}

function resultNow(): SaveResult {
  if (state.record.gconf) return 'conflict';
  return state.record.gdirty ? 'pending' : 'saved';
}

async function send(login: Login): Promise<SaveResult> {
  const { garden, gbase, ggen, gmid: unanswered } = state.record;
  const attempt: GardenSave = {
    mid: unanswered?.gen === ggen ? unanswered.mid : randomId('g', SAVE_ID_BYTES),
    gen: ggen,
    sent: { n: garden.n, tiles: { ...garden.tiles } },
    base: gbase ?? 0,
  };
  state.record.gmid = attempt;
  save(); // before the request, so that a reloaded page repeats the same id

  const answer = await ask(login, 'POST /garden/save', { base: attempt.base, mid: attempt.mid, garden: attempt.sent });
  if (login.uid !== state.owner) return 'skip';
  const result = answer.ok ? onAccepted(attempt, answer.reply) : onFailure(login, attempt, unanswered, answer.error);
  save();
  return result;
}

function onAccepted(attempt: GardenSave, reply: unknown): SaveResult {
  const server = readServerGarden(reply);
  if (!server) return retryLater();
  state.record.gmid = null;
  if (!isOutdated(server)) confirm(attempt, server);
  return resultNow();
}

/** Notes that the server holds this device's save. Edits made since that save stay unsaved. */
function confirm({ gen }: GardenSave, server: ServerGarden): void {
  const { record } = state;
  // An open conflict is at most this revision: a sync took this very save for another device's.
  patch(record, { gsrv: server, gbase: server.rev, gconf: null, gerr: null });
  if (record.ggen === gen) record.gdirty = false;
}

function onFailure(login: Login, attempt: GardenSave, unanswered: GardenSave | null, error: ApiError): SaveResult {
  const { status, code, message, data } = error;
  const server = status === 409 && code === 'conflict' && readServerGarden(data);
  if (server) return onConflict(attempt, unanswered, server);
  if (status === 409 && code === 'size') return onWrongSize(login, attempt, message);
  if (status !== 400) return retryLater();
  return refused(attempt, code === 'items' ? 'items' : 'bad', message, readTexts(fields(data).items));
}

/** The player has to choose only when the server's garden is neither a save of this device nor its current layout. */
function onConflict(attempt: GardenSave, unanswered: GardenSave | null, server: ServerGarden): SaveResult {
  const { record } = state;
  record.gmid = null;
  if (isOutdated(server)) return resultNow();
  if (sameLayout(server.garden, attempt.sent)) confirm(attempt, server);
  else if (unanswered && isOutcomeOf(unanswered, server)) confirm(unanswered, server);
  else if (sameLayout(server.garden, record.garden)) takeServerGarden(server);
  else record.gconf = server;
  return resultNow();
}

const isOutcomeOf = ({ base, sent }: GardenSave, server: ServerGarden): boolean =>
  server.rev === base + 1 && sameLayout(server.garden, sent);

/** Another device has bought land. A sync fits the board to it; if the same layout is refused again, that failed. */
function onWrongSize({ uid, tok }: Login, attempt: GardenSave, message: string): SaveResult {
  if (wrongSize?.uid === uid && wrongSize.gen === attempt.gen) return refused(attempt, 'bad', message, []);
  wrongSize = { uid, gen: attempt.gen };
  state.record.gmid = null;
  void sync(uid, tok);
  return retryLater();
}

function refused({ gen }: GardenSave, code: 'items' | 'bad', msg: string, items: readonly string[]): SaveResult {
  patch(state.record, { gmid: null, gerr: { code, items, msg } });
  state.refusedGen = gen;
  return 'items';
}

function retryLater(): SaveResult {
  state.record.gerr = { code: 'offline' };
  return 'offline';
}
