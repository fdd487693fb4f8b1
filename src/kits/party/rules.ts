import type { Rng } from '../../base/seed.ts';

// What the rules of a turn-based party game provide. Pure: the server imports this too.

type Fields = Readonly<Record<string, unknown>>;

/** Sent as JSON. */
export interface PartyState {
  /** The seat to act. */
  readonly turn: number;
  /** `winner`: a seat, or -1 for a draw. */
  readonly over: { readonly winner: number } | null;
}

/** The server validates actions with these rules, and uses `ai` for seats without a person. */
export interface PartyRules<S extends PartyState = PartyState> {
  /** `team`: four seats, 0 and 2 against 1 and 3. */
  init(seats: number, team: boolean): S;
  /** Applies the action and returns the fields to broadcast. Returns null and changes nothing if it is illegal. Never throws. */
  act(state: S, action: Fields, rnd?: Rng): Fields | null;
  /** The AI's action for the seat to act. */
  ai(state: S): Fields | null;
}
