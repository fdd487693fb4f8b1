import { vi } from 'vitest';
import type { Rng } from '../base/seed.ts';
import type { PartyRules, PartyState } from '../kits/party/rules.ts';
import { Net } from '../net/net.ts';
import { createPartyMatch } from '../net/party-match.ts';
import type { PartyPlayer } from '../net/wire.ts';

const TWO_PLAYERS = ['하늘고래', '도토리묵'].map((nick) => ({ nick, cos: {} }));

/** A real party match against a fake server that applies the game's rules. Pass `match` to `phone.start` as `online`. */
export function fakePartyServer<S extends PartyState>(
  rules: PartyRules<S>,
  you = 0,
  players: readonly PartyPlayer[] = TWO_PLAYERS,
) {
  const st = rules.init(players.length, false);
  let n = 0;
  const state = () => ({ st: structuredClone(st), n, left: 30_000 });
  const match = createPartyMatch({
    t: 'pstart',
    code: '1234',
    game: 'any',
    you,
    players,
    time: 30,
    rk: 'k',
    ...state(),
  });

  /** The messages that the screen has sent. */
  const sent: unknown[] = [];
  vi.spyOn(Net, 'send').mockImplementation((message) => void sent.push(message));

  return {
    match,
    /** The server's state. */
    st,
    sent,
    /** Acts for the seat whose turn it is. Throws if the rules refuse the action. */
    act(action: Readonly<Record<string, unknown>>, rnd?: Rng): void {
      const seat = st.turn;
      const outcome = rules.act(st, action, rnd);
      if (!outcome) throw new Error(`The server refuses ${JSON.stringify(action)}`);
      n++;
      match.onMessage({ ...outcome, t: 'pev', seat, ...state() });
    },
    /** Makes the screen load the server's state. */
    sync: () => match.onMessage({ t: 'psync', players, ...state() }),
    end: (winner: number | null) => match.onMessage({ t: 'pend', st, players, winner }),
  };
}
