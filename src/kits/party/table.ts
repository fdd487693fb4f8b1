import { E, type StatRow } from '../../engine/e.ts';
import type { PartyMatch } from '../../net/match.ts';
import type { PartyRules, PartyState } from './rules.ts';

// Runs a round of a party board game. Every action, the player's own too, reaches the screen as an event in one queue:
// from the server online, from the same rules in a local round. So a game needs only one way to show an action.
//
// In `update`: call `collectEvents`; return while an animation runs; then show `nextEvent`, or, when there is none, end
// the round if `finalResult` says so, or let the AI `act` if `isAiTurn`.

type Fields = Readonly<Record<string, unknown>>;

/** The round's party match, or null in a local round. */
export const party = <S = unknown, A = Fields>(): PartyMatch<S, A> | null =>
  E.online?.kind === 'party' ? (E.online as PartyMatch<S, A>) : null;

export interface TableState extends PartyState {
  /** The number of seats. */
  readonly n: number;
  /** In team play, the side of every seat. */
  readonly tm?: readonly number[] | null;
}

/** `st` is the state after the event. "ev": an action, with the fields `A` that the rules' `act` returned. "load": no action. */
type TableEvent<S, A> =
  ({ readonly type: 'ev'; readonly seat: number; readonly st: S } & A) | { readonly type: 'load'; readonly st: S };

/** The part of a round that the kit keeps. */
export interface Table<S extends TableState = TableState, A = unknown> {
  /** The state on the screen. The game replaces it with an event's `st` as it shows the event, and never changes it. */
  g: S;
  /** The player's seat. */
  readonly me: number;
  /** Events that are still to be shown, oldest first. */
  readonly evq: TableEvent<S, A>[];
  /** An action was sent to the server, and no event has been shown since. */
  waiting: boolean;
  /** The game sets this when it has ended the round. */
  over: boolean;
  /** The names of the seats with two players on one device. */
  readonly p2Names?: readonly string[];
}

/** For `init`. `start` is the state of a local round; online the server's state is taken instead. */
export function newTable<S extends TableState, A>(start: S): Table<S, A> {
  const match = party<S>();
  match?.take(); // `st` already includes these events
  return { g: match?.st ?? start, me: match?.you ?? 0, evq: [], waiting: false, over: false };
}

/** True when a person at this device is to act and has seen all that has happened. */
export const hasTurn = ({ g, me, over, waiting, evq }: Table): boolean =>
  !over && !g.over && (g.turn === me || E.p2) && !waiting && !evq.length && !party()?.lost;

/** True when the app's AI is to act. Online the server plays the AI's seats. */
export const isAiTurn = ({ g, me, evq }: Table): boolean =>
  !party() && !E.p2 && !g.over && g.turn !== me && !evq.length;

/** Acts for the seat whose turn it is. Nothing changes on the screen until the event is shown. */
export function act<S extends TableState, A>(table: Table<S, A>, rules: PartyRules<S>, action: Fields): void {
  const match = party();
  if (match) {
    table.waiting = true;
    match.act(action);
    return;
  }
  const st = structuredClone(table.g);
  const outcome = rules.act(st, action);
  if (outcome) table.evq.push({ ...(outcome as A), type: 'ev', seat: table.g.turn, st });
}

/**
 * Queues the server's new events. If more than `limit` are waiting, as after a time in the background, drops them all and
 * returns the newest state, which the game must show at once. Otherwise returns null.
 */
export function collectEvents<S extends TableState, A>(table: Table<S, A>, limit: number): S | null {
  const { evq } = table;
  evq.push(...(party<S, A>()?.take() ?? []));
  if (evq.length <= limit) return null;
  table.waiting = false;
  return evq.splice(0).at(-1)?.st ?? null;
}

/** Takes the oldest event out of the queue. */
export function nextEvent<S extends TableState, A>(table: Table<S, A>): TableEvent<S, A> | undefined {
  if (table.evq.length) table.waiting = false;
  return table.evq.shift();
}

/**
 * The result, once the game is over and every event has been shown; else null. `winner` is a seat, -1 for a draw, or null
 * when the match broke off.
 */
export function finalResult({ g, evq }: Table): { readonly winner: number | null } | null {
  const match = party();
  const result = match ? match.result : g.over;
  return result && !evq.length ? { winner: result.winner ?? null } : null;
}

export const BROKEN_OFF = '판이 끝났어요';

/** Ends a round that has no winner because everybody left or the server lost the match. */
export function endBrokenOff(row: StatRow): void {
  E.end('loss', { delay: 0.6, title: BROKEN_OFF, stats: [row] });
}
