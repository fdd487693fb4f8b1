import type { Rng } from '../../base/seed.ts';
import type { PartySnapshot } from '../../net/wire.ts';

// What the rules of a party game provide. Pure: the server imports this too.

type Fields = Readonly<Record<string, unknown>>;

/** Sent as JSON. */
export interface PartyState {
  /** The seat to act. */
  readonly turn: number;
  /** `winner`: a seat, or -1 for a draw. */
  readonly over: { readonly winner: number } | null;
}

/** A game by turns. The server validates actions with these rules, and uses `ai` for seats without a person. */
export interface PartyRules<S extends PartyState = PartyState> {
  /** `team`: four seats, 0 and 2 against 1 and 3. */
  init(seats: number, team: boolean): S;
  /** Applies the action and returns the fields to broadcast. Returns null and changes nothing if it is illegal. Never throws. */
  act(state: S, action: Fields, rnd?: Rng): Fields | null;
  /** The AI's action for the seat to act. */
  ai(state: S): Fields | null;
}

/** A game in real time between two teams. Team 0 has the first half of the seats, team 1 the second. */
export interface RealtimePartyRules {
  /** The longest that a round lasts, in seconds. */
  readonly time: number;
  /** `picks`: by seat, what its player chose in the room. The AI plays every seat until `setAi` says otherwise. */
  start(picks: readonly (string | null)[]): RealtimePartyPlay;
}
interface RealtimePartyPlay {
  /** Takes a player's input, whose fields may hold anything. Returns true when it shows that the player is there. */
  input(seat: number, fields: Fields): boolean;
  setAi(seat: number, on: boolean): void;
  /** Advances the countdown, and after it the game, by `dt` seconds. */
  step(dt: number): void;
  readonly over: PartyState['over'];
  /** All that a seat needs to start, to rejoin, or to show the result. */
  view(seat: number): unknown;
  /** By seat, a snapshot with the events since the last call. */
  takeSnapshots(): readonly PartySnapshot[];
}
