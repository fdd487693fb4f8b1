import { ask, type Login, memberLogin } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { emitter } from '../../base/emitter.ts';
import { patch } from '../../base/util.ts';
import type { ApiError } from '../../net/api.ts';
import type { FarmState, Reply, Route, Sent } from '../../net/routes.ts';
import { toast as appToast } from '../../ui/toast.ts';
import { syncNeeded } from '../../wallet/state.ts';
import { leftMs } from './rules.ts';

// The signed-in member's farm as the server last reported it, the server's clock, and the requests that change the farm.

export type Toast = (text: string) => void;
type FarmAction = Extract<Route, `POST /farm/${string}`>;

export interface FarmSummary {
  readonly size: number;
  /** Ripe plots, including those held by a full storehouse. */
  readonly ready: number;
  readonly empty: number;
  /** Milliseconds until the next crop ripens; 0 when none grows. */
  readonly next: number;
  /** Milliseconds of automatic farming left. */
  readonly auto: number;
}

interface ActOptions {
  /** The login that the action belongs to. Default: the current one. */
  readonly at?: Login | null;
  /** Shows a failure. The 3D garden passes its own, as it covers the app's toast. */
  readonly toast?: Toast;
}

interface State {
  held: { readonly owner: string; readonly farm: FarmState } | null;
  /** The server's clock minus the device's, in milliseconds. */
  offset: number;
  loading: { readonly key: string; readonly result: Promise<FarmState | null> } | null;
  error: ApiError | null;
  /** Counts the replies to actions. A load notes it, and drops its older state if it has changed. */
  actions: number;
}
/** The status of an action that the farm does not allow. */
const REFUSED = 400;
const state: State = { held: null, offset: 0, loading: null, error: null, actions: 0 };
const changes = emitter<FarmState | null>();

export const Farm = {
  /** Null for a guest, and until the member's farm has been loaded. */
  get data(): FarmState | null {
    return state.held && state.held.owner === Auth.user?.id ? state.held.farm : null;
  },
  /** Why there is no `data`, after a failed load. */
  get error(): ApiError | null {
    return Auth.user && !Farm.data ? state.error : null;
  },
  on: changes.on,
  /** The server's time. */
  now: (): number => Date.now() + state.offset,
  summary: (): FarmSummary | null => Farm.data && summarize(Farm.data, Farm.now()),
  load,
  act,
};

export function summarize({ size, plots, auto }: FarmState, now: number): FarmSummary {
  const growing = plots.map((plot) => leftMs(plot, now)).filter((left) => left > 0);
  return {
    size,
    ready: plots.length - growing.length,
    empty: size - plots.length,
    next: growing.length ? Math.min(...growing) : 0,
    auto: Math.max(0, auto.until - now),
  };
}

/** Fetches the farm. Overlapping calls under one login share a request. Null for a guest and on failure. */
function load(): Promise<FarmState | null> {
  const login = memberLogin();
  if (!login) return Promise.resolve(null);
  const key = `${login.uid}|${login.tok}`;
  if (state.loading?.key === key) return state.loading.result;
  const result = fetchFarm(login).finally(() => {
    if (state.loading?.result === result) state.loading = null;
  });
  state.loading = { key, result };
  return result;
}

async function fetchFarm(login: Login): Promise<FarmState | null> {
  const actionsBefore = state.actions;
  const answer = await ask(login, 'GET /farm', {});
  if (answer.mine) state.error = answer.ok ? null : answer.error;
  if (!answer.ok) {
    if (answer.mine) changes.emit(Farm.data);
    return null;
  }
  if (!Auth.is(login.uid)) return null;
  if (state.actions === actionsBefore || !Farm.data) take(login.uid, answer.reply);
  return Farm.data;
}

/** Sends an action and returns its reply. Null after a failure, which it shows, or a change of login. */
async function act<R extends FarmAction>(
  route: R,
  body: Sent<R>,
  { at = memberLogin(), toast = appToast }: ActOptions = {},
): Promise<Reply<R> | null> {
  if (!at || !Auth.is(at.uid, at.tok)) return null;
  const answer = await ask(at, route, body);
  if (!answer.mine) return null;
  if (!answer.ok) {
    toast(answer.error.message || '잠시 뒤에 다시 시도해 주세요');
    if (answer.error.status === REFUSED) {
      // The farm and the balance are not as shown: an earlier reply was lost, or another device was quicker.
      void load();
      syncNeeded.emit();
    }
    return null;
  }
  state.actions++;
  take(at.uid, answer.reply);
  Auth.setPoints(answer.reply.bal, at.uid);
  return answer.reply;
}

function take(owner: string, farm: FarmState): void {
  patch(state, { held: { owner, farm }, offset: farm.now - Date.now() });
  changes.emit(farm);
}

let uid = Auth.user?.id;
Auth.onChange((user) => {
  if (user?.id === uid) return; // its data was fetched again
  uid = user?.id;
  patch(state, { held: null, loading: null, error: null });
  changes.emit(null);
});
