import { host } from '../base/dom.ts';
import { refetchLost } from '../base/lost-files.ts';
import { currentPath } from '../base/route.ts';
import { fields } from '../base/store.ts';
import { sleep } from '../base/util.ts';
import { dialog } from '../ui/dialog.ts';
import { lastingToast, toast } from '../ui/toast.ts';
import { isReloadSafe } from './pwa.ts';

// Waits for code that the player asked for, and deals with a download that fails. Trying again is not always enough:
// older browsers remember a failed module for the life of the page, and a deploy removes the scripts of a window that
// has no service worker. So when the server answers, the player is offered a reload. Nothing here reloads unasked.

/** A download that takes longer than this shows a toast. */
const SLOW_MS = 400;
const PROBE_TIMEOUT_MS = 5000;
const POLL_MS = 500;

interface Failure {
  /** The toast for when the server does not answer; empty for none. */
  readonly offline?: string;
  /** The address that opens what was asked for. Without one, a reload leads to the current tab. */
  readonly address?: string;
}
export interface Demand extends Failure {
  /** The toast during a slow download; empty for none. */
  readonly slow?: string;
  /** A change of tab does not drop this demand. */
  readonly outlivesTab?: boolean;
  /** For this many ms only a demand that blocks too can replace this one. */
  readonly blocksFor?: number;
  /** For this many ms a server that does not answer is asked again, before the player is told. */
  readonly patience?: number;
}

let pending: { readonly outlivesTab?: boolean; readonly until: number; readonly drop: () => void } | undefined;
export const dropDemand = (): void => pending?.drop();
export function dropTabDemand(): void {
  if (!pending?.outlivesTab) dropDemand();
}

/**
 * Resolves with the code that `load` fetches, in two tries if the server answers. Resolves to null if that fails, or as
 * soon as the demand is dropped or replaced, and at once if it may not replace the one before.
 */
export function demand<T>(load: () => Promise<T>, options: Demand = {}): Promise<T | null> {
  const { slow = '불러오는 중…', outlivesTab, blocksFor = 0, patience = 0 } = options;
  const now = performance.now();
  if (pending && now < pending.until && !blocksFor) return Promise.resolve(null);
  dropDemand();
  return new Promise((resolve) => {
    let hideToast = () => {};
    const timer = setTimeout(() => {
      if (slow) hideToast = lastingToast(slow);
    }, SLOW_MS);
    const finish = (loaded: T | null) => {
      if (pending !== mine) return;
      pending = undefined;
      clearTimeout(timer);
      hideToast();
      resolve(loaded);
    };
    const mine = { outlivesTab, until: now + blocksFor, drop: () => finish(null) };
    pending = mine;
    load().then(finish, async (error) => {
      console.error(error);
      let isUp = await serverAnswers();
      while (!isUp && pending === mine && performance.now() < now + patience) {
        await sleep(POLL_MS);
        isUp = await serverAnswers();
      }
      if (pending !== mine) return;
      // A single request may be lost on any line.
      const retry = () => refetchLost().then(load);
      const loaded = isUp ? await retry().catch(() => null) : null;
      if (!loaded && pending === mine) report(options, isUp);
      finish(loaded);
    });
  });
}

/** Tells the player that code did not arrive. Resolves to whether a reload is offered. */
export async function reportNotLoaded(failure: Failure, isWanted = () => true): Promise<boolean> {
  const isUp = await serverAnswers();
  if (!isWanted()) return false;
  report(failure, isUp);
  return isUp;
}

function report(
  { offline = '불러오지 못했어요 · 인터넷 연결을 확인해 주세요', address }: Failure,
  isUp: boolean,
): void {
  if (isUp) void offerReopen(address);
  else if (offline) toast(offline, 2600);
}

/** Asks the server of the page itself. The service worker lets a HEAD request pass. */
export const serverAnswers = (): Promise<boolean> =>
  fetch('/', { method: 'HEAD', cache: 'no-store', signal: AbortSignal.timeout(PROBE_TIMEOUT_MS) }).then(
    ({ ok }) => ok,
    () => false,
  );

/** An offer waits or is on the screen. A further failure only gives it another address. */
let isOffering = false;
let goal: string | undefined;

/** Waits until a reload would lose nothing, such as a round or an open sheet. */
async function offerReopen(address?: string): Promise<void> {
  if (address || !isOffering) goal = address;
  if (host('dialog').hidden && !isReloadSafe()) {
    toast('불러오지 못했어요. 이 화면을 닫은 뒤 앱을 다시 열어 주세요', 3600);
  }
  if (isOffering) return;
  isOffering = true;
  while (!isReloadSafe()) await sleep(POLL_MS);
  const body = '앱을 다시 열면 계속할 수 있어요. 기록과 정원은 그대로예요.';
  const isAccepted = await dialog({ title: '불러오지 못했어요', body, ok: '다시 열기', cancel: '나중에' });
  isOffering = false;
  if (isAccepted) reopenApp(goal);
}

/** Reloads the page at `address` and on the current tab, unless that would lose something. */
export function reopenApp(address = currentPath()): void {
  if (!isReloadSafe()) {
    toast('진행 중인 게임 · 편집을 마친 뒤 다시 눌러 주세요');
    return;
  }
  history.replaceState({ ...history.state, qmTab: host('app').dataset.tab }, '', address);
  location.reload();
}

/** The tab that `reopenApp` left, once. */
export function takeReopenedTab(): unknown {
  const { qmTab, ...rest } = fields(history.state);
  if (qmTab) history.replaceState(rest, '');
  return qmTab;
}
