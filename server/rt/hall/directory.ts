import { randomInt } from 'node:crypto';
import type { PartyRow, RoomRow, ServerMessage } from '../../../src/net/wire.ts';
import type { Player } from './player.ts';
import type { Timers } from './timers.ts';

const MAX_ROOMS = 1000;
/** The least time between two lists of the same game: one takes several ms to build when many rooms are open. */
const LIST_GAP_MS = 200;

/** A waiting room or party room. It returns its row for the lobby, or null while nobody can join. */
interface ListedRoom {
  readonly game: string;
  /** True while nobody in the room is connected. */
  isDeserted(): boolean;
  close(): void;
  duel?(id: string): RoomRow | null;
  party?(id: string): PartyRow | null;
}

/** The rooms of all games by code. Sends a game's list to the players who watch its lobby. */
export function roomDirectory(players: ReadonlySet<Player>, time: Timers) {
  const open = new Map<string, ListedRoom>(); // oldest first
  /** By game, who gets the next list. A game is in here for `LIST_GAP_MS` after each list. */
  const queues = new Map<string, Set<Player>>();

  /** Sends the game's list to those of `to` who watch its lobby: now, or when the time since the last list is over. */
  function list(game: string, to: Iterable<Player>): void {
    const watchers = [...to].filter((player) => player.watching === game && players.has(player));
    const queue = queues.get(game);
    if (queue) for (const player of watchers) queue.add(player);
    if (queue || !watchers.length) return;

    const next = new Set<Player>();
    queues.set(game, next);
    time.after(LIST_GAP_MS, () => {
      queues.delete(game);
      list(game, next);
    });
    const here = [...open].filter(([, room]) => room.game === game);
    const rows = {
      list: here.flatMap(([id, room]) => room.duel?.(id) ?? []),
      parties: here.flatMap(([id, room]) => room.party?.(id) ?? []),
    };
    const message: ServerMessage = { t: 'rooms', game, players: players.size, ...rows };
    for (const player of watchers) player.send(message);
  }
  const changed = ({ game }: ListedRoom) => list(game, players);

  return {
    watch(player: Player, game: string): void {
      player.watching = game;
      list(game, [player]);
    },
    /**
     * Registers the room and returns its unique four-digit code. When there are too many rooms, it closes the oldest
     * deserted one, or returns null if there is none.
     */
    open(room: ListedRoom): string | null {
      if (open.size >= MAX_ROOMS) [...open.values()].find((one) => one.isDeserted())?.close();
      if (open.size >= MAX_ROOMS) return null;
      let code: string;
      do code = String(randomInt(1000, 10_000));
      while (open.has(code));
      open.set(code, room);
      changed(room);
      return code;
    },
    changed,
    close(code: string): void {
      const room = open.get(code);
      open.delete(code);
      if (room) changed(room);
    },
  };
}
export type RoomDirectory = ReturnType<typeof roomDirectory>;
