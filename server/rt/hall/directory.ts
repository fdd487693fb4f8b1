import { randomInt } from 'node:crypto';
import type { PartyRow, RoomRow, ServerMessage } from '../../../src/net/wire.ts';
import type { Player } from './player.ts';

const MAX_ROOMS = 1000;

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
export function roomDirectory(players: ReadonlySet<Player>) {
  const open = new Map<string, ListedRoom>(); // oldest first

  function list(game: string, watchers: Iterable<Player>): void {
    const here = [...open].filter(([, room]) => room.game === game);
    const rows = {
      list: here.flatMap(([id, room]) => room.duel?.(id) ?? []),
      parties: here.flatMap(([id, room]) => room.party?.(id) ?? []),
    };
    const message: ServerMessage = { t: 'rooms', game, players: players.size, ...rows };
    for (const player of watchers) player.send(message);
  }
  const changed = ({ game }: ListedRoom) =>
    list(
      game,
      [...players].filter(({ watching }) => watching === game),
    );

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
