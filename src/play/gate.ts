import { Auth } from '../account/auth.ts';
import type { RoomLink } from '../base/route.ts';
import { storage } from '../base/store.ts';
import { loadGame } from '../catalogue/load.ts';
import { toast } from '../ui/toast.ts';
import { keptMatch } from './session/kept-match.ts';
import type { OpenOptions } from './session/state.ts';

// The only entry to the play screen. Its code is loaded on demand, when a game is first opened.

type Screen = typeof import('./play.ts');

let screen: Screen | null = null;
let loading: Promise<Screen> | null = null;
let onExit = () => {};
/** Counts requests and aborts. A request is dropped if the count changed while the screen was loading. */
let gen = 0;

function load(): Promise<Screen> {
  loading ??= import('./play.ts').then(
    (loaded) => {
      loaded.setOnExit(() => onExit());
      screen = loaded;
      return loaded;
    },
    (error) => {
      loading = null;
      throw error;
    },
  );
  return loading;
}

async function request(open: (screen: Screen) => void): Promise<void> {
  const mine = ++gen;
  const uid = Auth.user?.id;
  try {
    const loaded = await load();
    if (mine === gen && uid === Auth.user?.id) open(loaded);
  } catch (error) {
    console.error(error);
    if (mine === gen) toast('게임을 불러오지 못했어요. 인터넷 연결을 확인해 주세요', 2600);
  }
}

export function openGame(id: string, opts: OpenOptions = {}): Promise<void> {
  loadGame(id).catch(() => {}); // starts the download early; the play screen reports a failure
  return request((s) => s.openGame(id, opts));
}
export const openDaily = (): Promise<void> => request((s) => s.openDaily());
export const openRoomLink = (link: RoomLink): Promise<void> => request((s) => s.openRoomLink(link));
/** Reopens the match that this tab was in when its page closed or reloaded. Returns false if there is none. */
export function reopenMatch(): boolean {
  const match = keptMatch();
  if (match) void request((s) => s.reopen(match));
  return match !== null;
}
export const preloadPlay = (): void => void load().catch(() => {});
export const playing = (): boolean => screen?.playing() ?? false;
export function abortPlay(): void {
  gen++;
  screen?.abortPlay();
}
/** Runs every time the game layer closes. */
export function setOnExit(fn: () => void): void {
  onExit = fn;
}
/** An AI match that an earlier run of the app left open counts as lost. */
export function settleAbandoned(): void {
  if (!Auth.user || !storage.read(`qm.live.${Auth.user.id}`, null)) return;
  load()
    .then((s) => s.settleAbandoned())
    .catch(() => {});
}
