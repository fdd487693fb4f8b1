import { ask, type Login } from '../account/ask.ts';
import { fields } from '../base/store.ts';
import type { ApiError } from '../net/api.ts';
import { randomId } from '../net/ids.ts';
import { confirmSave, highestRev, isOutdated, sameLayout } from './garden-merge.ts';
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

/**
 * A save without a reply is repeated before newer edits are sent. So only one save can have reached the server unknown
 * to this device, and it is never taken for another device's.
 */
async function send(login: Login): Promise<SaveResult> {
  const { garden, gbase, ggen, gmid: unanswered } = state.record;
  const base = gbase ?? 0;
  const attempt: GardenSave =
    unanswered?.base === base
      ? unanswered
      : { mid: randomId('g', SAVE_ID_BYTES), gen: ggen, sent: { n: garden.n, tiles: { ...garden.tiles } }, base };
  state.record.gmid = attempt;
  save(); // before the request, so that a reloaded page repeats the same id

  const answer = await ask(login, 'POST /garden/save', { base, mid: attempt.mid, garden: attempt.sent });
  if (login.uid !== state.owner) return 'skip';
  const result = answer.ok ? onAccepted(attempt, answer.reply) : onFailure(login, attempt, answer.error);
  save();
  return result === 'pending' && attempt.gen !== ggen ? send(login) : result;
}

function onAccepted(attempt: GardenSave, reply: unknown): SaveResult {
  const server = readServerGarden(reply);
  if (!server) return retryLater();
  state.record.gmid = null;
  if (!isOutdated(server)) confirmSave(attempt, server);
  return resultNow();
}

function onFailure(login: Login, attempt: GardenSave, error: ApiError): SaveResult {
  const { status, code, message, data } = error;
  const server = status === 409 && code === 'conflict' && readServerGarden(data);
  const isWrongSize = status === 409 && code === 'size';
  if (!server && !isWrongSize && status !== 400) return retryLater();
  state.record.gmid = null;
  if (server) return onConflict(attempt, server);
  if (attempt.gen !== state.record.ggen) return resultNow(); // the refused layout has been edited since
  if (isWrongSize) return onWrongSize(login, attempt, message);
  return refused(attempt, code === 'items' ? 'items' : 'bad', message, readTexts(fields(data).items));
}

/** The player has to choose only when the server's garden is neither a save of this device nor its current layout. */
function onConflict(attempt: GardenSave, server: ServerGarden): SaveResult {
  const { record } = state;
  if (isOutdated(server)) {
    if (attempt.base < highestRev()) return resultNow();
    record.gsrv = null; // not a late reply: the server's database was put back from an older copy
  }
  if (sameLayout(server.garden, attempt.sent)) confirmSave(attempt, server);
  else if (sameLayout(server.garden, record.garden)) takeServerGarden(server);
  else record.gconf = server;
  return resultNow();
}

/** Another device has bought land. A sync fits the board to it; if the same layout is refused again, that failed. */
function onWrongSize({ uid, tok }: Login, attempt: GardenSave, message: string): SaveResult {
  if (wrongSize?.uid === uid && wrongSize.gen === attempt.gen) return refused(attempt, 'bad', message, []);
  wrongSize = { uid, gen: attempt.gen };
  void sync(uid, tok);
  return retryLater();
}

function refused({ gen }: GardenSave, code: 'items' | 'bad', msg: string, items: readonly string[]): SaveResult {
  state.record.gerr = { code, items, msg };
  state.refusedGen = gen;
  return 'items';
}

function retryLater(): SaveResult {
  state.record.gerr = { code: 'offline' };
  return 'offline';
}
