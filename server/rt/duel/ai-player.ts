import { setTimeout as pause } from 'node:timers/promises';
import type { Level, Seat } from '../../../src/base/terms.ts';
import type { TurnState } from '../../../src/kits/turn/rules.ts';
import type { ServerMessage } from '../../../src/net/wire.ts';
import type { Hall } from '../hall/hall.ts';
import type { Player } from '../hall/player.ts';

/** The least time that a move takes: an instant reply does not look like a response to the player's move. */
const MIN_THINKING_MS = 500;

/** The AI as a player of a turn match: it receives and sends the same messages as a person. */
export function aiPlayer({ settings, threads }: Hall, game: string, lv: Level, onEnd: () => void): Player {
  const ended = new AbortController();
  let seat: Seat | null = null;

  async function move(state: TurnState): Promise<void> {
    const search = threads.run('aiMove', { game, state, lv }, ended.signal);
    const [m] = await Promise.all([search, pause(MIN_THINKING_MS / settings.speed)]);
    player.activity?.receive(player, { t: 'mv', m, n: state.moves });
  }

  function receive(message: ServerMessage): void {
    if (message.t === 'sync') throw new Error(`The AI of ${game} made an illegal move`);
    if (message.t === 'end') {
      ended.abort();
      onEnd();
    }
    if (message.t === 'start') seat = message.you;
    if (message.t !== 'mv' && !(message.t === 'start' && message.kind === 'turn')) return;
    const state = message.st as TurnState;
    if (message.turn !== seat || state.over || state.counting) return;
    move(state).catch((error) => {
      if (ended.signal.aborted) return;
      console.error(error);
      player.activity?.abort('error');
    });
  }

  const player: Player = {
    nick: 'AI',
    cos: {},
    account: null,
    session: null,
    address: '',
    watching: null,
    activity: null,
    send: receive,
    receipt: () => () => true,
    close() {},
  };
  return player;
}
