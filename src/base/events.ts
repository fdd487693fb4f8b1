import type { BoardLevel, ChatLine, ChatRefusal, Dev, TabId } from './terms.ts';

export type ConnState = 'online' | 'offline' | 'server';

/** App-wide window events, by name, with their payloads. They let a lower floor notify a higher one. */
interface AppEvents {
  /** Go to a tab, and there to a game's ranking or to a place in the shop. */
  'qm:go': {
    readonly tab: TabId;
    readonly game?: string;
    readonly level?: BoardLevel;
    readonly dev?: Dev;
    readonly shopTab?: string;
    readonly item?: string;
  };
  /** Local data changed: draw the current tab again. */
  'qm:data': undefined;
  /** The signed-in member's new balance. */
  'qm:points': number;
  /** A balance that arrived over the socket. */
  'qm:netpoints': number;
  /** The attendance state changed. */
  'qm:daily': undefined;
  'qm:toast': string;
  /** Code that the player asked for did not arrive. For files that the standalone pages load too. */
  'qm:notloaded': undefined;
  'qm:conn': { readonly state: ConnState; readonly was: ConnState };
  /** The queue of unsent records, its log or the entry of a daily challenge changed. */
  'qm:outbox': undefined;
  /** An app link was opened. */
  'qm:openurl': string;
  /** "closed": the connection was lost, and with it every line that has no answer yet. */
  'qm:chat': ChatLine | ChatRefusal | { readonly t: 'closed' };
  /** The page is about to reload in another language. */
  'qm:lang': undefined;
  /** The bottom sheet has finished closing. */
  'qm:sheetclosed': undefined;
  /** A dialog has closed. */
  'qm:dialogclosed': undefined;
}
type Name = keyof AppEvents;
type Detail<N extends Name> = AppEvents[N] extends undefined ? [] : [detail: AppEvents[N]];

export function emit<N extends Name>(name: N, ...[detail]: Detail<N>): void {
  dispatchEvent(new CustomEvent(name, { detail }));
}

/** Adds a listener. Returns the function that removes it. */
export function onAppEvent<N extends Name>(name: N, fn: (detail: AppEvents[N]) => void): () => void {
  const listener = (e: Event) => fn((e as CustomEvent<AppEvents[N]>).detail);
  addEventListener(name, listener);
  return () => removeEventListener(name, listener);
}
