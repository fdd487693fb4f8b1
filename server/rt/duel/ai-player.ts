import { setTimeout as pause } from 'node:timers/promises';
import type { Level, Seat } from '../../../src/base/terms.ts';
import type { TurnState } from '../../../src/catalogue/tables/turn.ts';
import type { ServerMessage } from '../../../src/net/wire.ts';
import type { Hall } from '../hall/hall.ts';
import type { Player } from '../hall/player.ts';

/** An answer that comes at once looks like no answer to anything. */
const PAUSE = 500;

/** The computer as one of two players: it is told what people are told, and says what they say. */
export function aiPlayer({ settings, threads }: Hall, game: string, lv: Level): Player {
  let seat: Seat | null = null;

  async function answer(state: TurnState): Promise<void> {
    const [m] = await Promise.all([threads.run('aiMove', { game, state, lv }), pause(PAUSE / settings.speed)]);
    player.activity?.receive(player, { t: 'mv', m, n: state.moves });
  }

  function receive(message: ServerMessage): void {
    if (message.t === 'sync') throw new Error(`The AI of ${game} wanted a move that is none`);
    if (message.t === 'start') seat = message.you;
    if (message.t !== 'mv' && !(message.t === 'start' && message.kind === 'turn')) return;
    const state = message.st as TurnState;
    if (message.turn !== seat || state.over) return;
    answer(state).catch((error) => {
      console.error(error);
      player.activity?.abort('error');
    });
  }

  const player: Player = {
    nick: 'AI',
    cos: {},
    account: null,
    address: '',
    watching: null,
    activity: null,
    send: receive,
    close() {},
  };
  return player;
}
