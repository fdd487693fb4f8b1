import { vi } from 'vitest';
import type { Level, Seat } from '../base/terms.ts';
import type { TurnRules, TurnState } from '../kits/turn/rules.ts';
import { Net } from '../net/net.ts';
import { createTurnMatch } from '../net/turn-match.ts';

interface Options<S> {
  readonly you?: Seat;
  /** The position to start from, if not the opening one. */
  readonly st?: S;
  /** Makes it a ranked AI match. */
  readonly ai?: Level;
}

/**
 * A real turn match against a fake server, which applies the game's rules and sends the result when the game is over.
 * The opponent is called 하늘고래.
 *
 *     const server = fakeTurnServer(tictactoe, { you: 0 });
 *     phone.start(game, { online: server.match });
 *     phone.key('5');
 *     server.confirm();
 *     server.play(0);
 */
export function fakeTurnServer<S extends TurnState>(rules: TurnRules<S>, options: Options<S> = {}) {
  const { you = 0, st = rules.init(), ai } = options;
  const { time } = rules;
  const position = () => ({ st: structuredClone(st), turn: st.turn, left: 1000 * time });
  const opp = { nick: '하늘고래', cos: {} };
  const match = createTurnMatch({ t: 'start', kind: 'turn', game: 'any', you, opp, ai, time, rk: 'k', ...position() });

  /** The moves that the screen has sent. */
  const sent: unknown[] = [];
  vi.spyOn(Net, 'send').mockImplementation((message) => {
    if (message.t === 'mv') sent.push(message.m);
  });

  /** Plays a move for the side to move. Throws if the rules refuse it. */
  function play(m: unknown): void {
    const seat = st.turn;
    if (!rules.play(st, seat, m)) throw new Error(`The server refuses ${JSON.stringify(m)}`);
    match.onMessage({ t: 'mv', seat, m, n: st.moves, ...position() });
    if (st.over) end();
  }

  /** Sends the result that `st.over` names. */
  function end(): void {
    const { winner = null, why = '' } = st.over ?? {};
    const r = winner === null ? 'draw' : winner === you ? 'win' : 'loss';
    match.onMessage({ t: 'end', r, why, over: st.over, st: structuredClone(st) });
  }

  return {
    match,
    /** The server's position. */
    st,
    sent,
    play,
    end,
    /** Accepts the move that the screen sent last. */
    confirm: () => play(sent.at(-1)),
    /** Makes the screen load the server's position. `bad`: as the answer to a refused move. */
    sync: (bad = false) => match.onMessage({ t: 'sync', bad, ...position() }),
  };
}
