import { ask, type Login } from '../account/ask.ts';
import { emitter } from '../base/emitter.ts';
import { sleep } from '../base/util.ts';
import type { ApiError } from '../net/api.ts';
import { randomId } from '../net/ids.ts';
import type { Bought, Reply } from '../net/routes.ts';
import { growBoard } from './garden-state.ts';
import { itemById } from './items/index.ts';
import { countIn, save, state, syncNeeded } from './state.ts';

// Purchases. Each has an id that is stored before the request and repeated on every try, so that the server charges it
// at most once. A purchase whose outcome stays unknown is settled before the next one starts.

export type PurchaseResult =
  /** `already`: an earlier press had bought this item, so this one bought nothing more. */
  | { readonly ok: true; readonly bal: number; readonly already?: true }
  /**
   * `unknown`: a purchase may have gone through; `rid` is its id if it was of this item. `msg` is empty after a change
   * of account: show nothing.
   */
  | { readonly ok: false; readonly msg: string; readonly unknown?: true; readonly rid?: string };

const FAILED = {
  otherAccount: { ok: false, msg: '' },
  notForSale: { ok: false, msg: '살 수 없는 아이템이에요.' },
  owned: { ok: false, msg: '이미 가지고 있어요.' },
  storageFull: {
    ok: false,
    msg: '기기 저장 공간이 부족해 구매를 시작하지 않았어요. 저장 공간을 비운 뒤 다시 시도해 주세요',
  },
  canceled: { ok: false, msg: '구매가 취소됐어요. 다시 시도해 주세요' },
  unsettled: {
    ok: false,
    unknown: true,
    msg: '앞서 한 구매의 결과를 확인하는 중이에요. 인터넷 연결을 확인한 뒤 다시 눌러 주세요',
  },
  unanswered: {
    ok: false,
    unknown: true,
    msg: '구매 결과를 확인하지 못했어요. 다시 누르면 먼저 확인해요 (두 번 차감되지 않아요)',
  },
} as const satisfies Record<string, PurchaseResult>;

const MAX_TRIES = 3;
/** The wait after a failed try is this times the number of the try. */
const RETRY_STEP_MS = 1200;

let queue: Promise<unknown> = Promise.resolve();
let queued = 0;
/** Whether a purchase is queued or running. */
export const isBuying = (): boolean => queued > 0;

/** Emits a purchase that turned out to be made while no press on its item was waiting for the answer. */
export const foundBought = emitter<Bought>();

/** Runs `job` after all earlier ones have finished. */
function inTurn<T>(job: () => Promise<T>): Promise<T> {
  queued++;
  const result = queue.then(job).finally(() => queued--);
  queue = result.catch(() => {});
  return result;
}

/** Buys one copy for the account that pressed. */
export const buy = (login: Login, id: string): Promise<PurchaseResult> => inTurn(() => purchase(login, id));

/** Answers a press with the outcome of the purchase `rid`, even one that is settled. Null if it was not made. */
export const recheck = (login: Login, rid: string): Promise<PurchaseResult | null> =>
  inTurn(() => earlierResult(login, rid));

/** Settles the pending purchase without a press. Resolves to the receipt if it was made. */
export const settlePending = (login: Login): Promise<Bought | null> => inTurn(() => settleAndAnnounce(login));

async function purchase(login: Login, id: string): Promise<PurchaseResult> {
  if (login.uid !== state.owner) return FAILED.otherAccount;
  const item = itemById(id);
  if (!item?.price || item.earned) return FAILED.notForSale;
  if (!item.stack && countIn(state.record.owned, id) > 0) return FAILED.owned;

  const { pending } = state.record;
  if (pending?.item === id) {
    const earlier = await earlierResult(login, pending.rid);
    if (earlier) return earlier;
  } else await settleAndAnnounce(login);
  if (login.uid !== state.owner) return FAILED.otherAccount;
  if (state.record.pending) return FAILED.unsettled;

  const rid = randomId('b');
  state.record.pending = { rid, item: id, at: Date.now() };
  if (save()) return send(login, id, rid);
  state.record.pending = null;
  return FAILED.storageFull;
}

async function send(login: Login, item: string, rid: string): Promise<PurchaseResult> {
  for (let tries = 1; tries <= MAX_TRIES; tries++) {
    const answer = await ask(login, 'POST /shop/buy', { item, rid });
    if (login.uid !== state.owner) return FAILED.otherAccount;
    if (answer.ok) {
      finish(rid, answer.reply.canceled ? null : answer.reply);
      return answer.reply.canceled ? FAILED.canceled : { ok: true, bal: answer.reply.bal };
    }
    if (!isTemporary(answer.error)) {
      if (tries > 1 && missedTheShop(answer.error)) break;
      finish(rid, null);
      if (['owned', 'points'].includes(answer.error.code)) syncNeeded.emit(); // another device was quicker
      return { ok: false, msg: answer.error.message };
    }
    await sleep(RETRY_STEP_MS * tries);
    // With a login by cookie, another try would be charged to whoever is signed in now.
    if (login.uid !== state.owner) return FAILED.otherAccount;
  }
  return { ...FAILED.unanswered, rid };
}

const isTemporary = ({ status, code }: ApiError) => status === 0 || status >= 500 || code === 'slow';
/** A dead token, or a refusal by a proxy. Neither says what became of an earlier try. */
const missedTheShop = ({ status, code }: ApiError) => status === 401 || code === 'http';

async function earlierResult(login: Login, rid: string): Promise<PurchaseResult | null> {
  const outcome = await settle(login, rid);
  if (login.uid !== state.owner) return FAILED.otherAccount;
  if (!outcome) return { ...FAILED.unsettled, rid };
  return outcome.canceled ? null : { ok: true, bal: outcome.bal, already: true };
}

async function settleAndAnnounce(login: Login): Promise<Bought | null> {
  const { pending } = state.record;
  const outcome = pending && (await settle(login, pending.rid));
  if (!outcome || outcome.canceled) return null;
  foundBought.emit(outcome);
  return outcome;
}

/**
 * Asks what became of a purchase. If it was not made, the server blocks its id against late copies. Returns null when
 * nothing was learnt.
 */
async function settle(login: Login, rid: string): Promise<Reply<'POST /shop/resolve'> | null> {
  if (login.uid !== state.owner) return null;
  const answer = await ask(login, 'POST /shop/resolve', { rid });
  if (!answer.ok || login.uid !== state.owner) return null;
  finish(rid, answer.reply.canceled ? null : answer.reply);
  return answer.reply;
}

/** Ends a purchase whose outcome is known. */
function finish(rid: string, bought: Bought | null): void {
  const { record } = state;
  if (record.pending?.rid === rid) record.pending = null;
  if (bought?.item) {
    record.owned[bought.item] = Math.max(countIn(record.owned, bought.item), bought.n);
    state.ownedGen++;
  }
  growBoard();
  save();
}
