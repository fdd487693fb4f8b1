/*
 * Makes party rooms and finds them again by code, in a map that the handlers share. Every request
 * that succeeds goes through a room's own `join`, whose result is the answer, and the refusals
 * found earlier return a text. A quick entry that finds nothing open makes a room without a
 * password.
 */
import { byId, isVersus } from '../../../src/catalogue/index.ts';
import { PARTY, REALTIME_PARTY } from '../../../src/catalogue/tables/party.ts';
import type { Hall } from '../hall/hall.ts';
import type { EntryHandlers } from '../hall/handlers.ts';
import type { Player } from '../hall/player.ts';
import { isPassword, TEXT } from '../hall/texts.ts';
import { type PartyRoom, partyRoom } from './room.ts';

const SIZES = [2, 3, 4];

/** Creates party rooms and lets players join them. */
export function parties(hall: Hall): Pick<EntryHandlers, 'pmake' | 'pjoin' | 'pquick'> {
  const rooms = new Map<string, PartyRoom>(); // oldest first

  function make(player: Player, id: string, pw: string | null, wanted?: number): string | null {
    const game = byId(id);
    if (!game || !isVersus(game) || !game.party || !(PARTY[id] || REALTIME_PARTY[id])) return TEXT.game;
    const sizes = game.party.sizes ?? SIZES;
    // With no size wanted the largest one counts, which is 4 for a game that lists none.
    const max = wanted ?? Math.max(...sizes);
    if (!isPassword(pw)) return TEXT.digits;
    if (!sizes.includes(max)) return TEXT.bad;
    const room = partyRoom(hall, game, max, pw, (code) => rooms.delete(code));
    if (!room) return TEXT.rooms;
    rooms.set(room.code, room);
    return room.join(player, pw);
  }

  return {
    pmake: (player, { game, max, pw }) => make(player, game, pw, max),
    pjoin(player, { code, pw, key }) {
      const room = rooms.get(code);
      return room ? room.join(player, pw, key) : TEXT.closed;
    },
    /** Any open room will do, but one of the wanted size comes first. */
    pquick(player, { game, max }) {
      // A map keeps the order of insertion, so if no room has the wanted size, the oldest open one
      // is taken.
      const open = [...rooms.values()].filter((one) => one.game === game && one.isOpenTo(player));
      const room = open.find((one) => one.max === max) ?? open.at(0);
      return room ? room.join(player, null) : make(player, game, null, max);
    },
  };
}
