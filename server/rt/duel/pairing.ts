import type { Hall } from '../hall/hall.ts';
import type { EntryHandlers } from '../hall/handlers.ts';
import { type Activity, enter, type Player, quit } from '../hall/player.ts';
import { isPassword, TEXT } from '../hall/texts.ts';
import { canDuel, duel } from './duel.ts';
import type { Terms } from './match.ts';
import { duelOptions } from './options.ts';
import { stakeRefusal } from './stakes.ts';
import { type WaitingRoom, waitingRoom } from './waiting-room.ts';

/** A player waiting for an opponent, in a room or in the quick-match queue. */
type Offer = WaitingRoom | { readonly terms: Terms; readonly host: Player; readonly open: true };
/** Who takes a seat, and the key of the room if the player waited in one. */
type Seeker = Pick<WaitingRoom, 'host'> & Partial<Pick<WaitingRoom, 'key'>>;
const isRoom = (offer: Offer): offer is WaitingRoom => 'join' in offer;

const isSelf = (a: Player, b: Player) => a.account !== null && a.account === b.account;

/** Pairs players for duels, through the quick-match queue and waiting rooms. */
export function pairing(hall: Hall): Pick<EntryHandlers, 'queue' | 'room' | 'join' | 'reclaim'> {
  const { db, settings, players } = hall;
  /** The open offers, oldest first, each with its terms as text: a request is compared with every one of them. */
  const offers = new Map<Offer, string>();
  const byCode = new Map<string, WaitingRoom>();

  function refusal({ game, stake }: Terms, ...people: Player[]): string | null {
    if (!canDuel(game)) return TEXT.game;
    const accounts = people.map(({ account }) => account);
    return stakeRefusal(db, stake, accounts, settings.now());
  }
  function canPair(a: Offer, b: Offer): boolean {
    if (a === b || !a.open || !b.open || (isRoom(a) && isRoom(b)) || isSelf(a.host, b.host)) return false;
    return offers.get(a) === offers.get(b) && !refusal(a.terms, a.host, b.host);
  }

  /** Takes both players out of their queue or room and seats them at random. */
  function begin(terms: Terms, a: Seeker, b: Seeker): void {
    quit(a.host);
    quit(b.host);
    const [first, second] = Math.random() < 0.5 ? [a, b] : [b, a];
    duel(hall, terms, [first.host, second.host], [first.key, second.key]);
  }
  /** Starts a duel with the oldest offer that fits. Returns false if there is none. */
  function tryPairing(offer: Offer): boolean {
    const partner = [...offers.keys()].find((other) => canPair(offer, other));
    if (partner) begin(offer.terms, offer, partner);
    return partner !== undefined;
  }

  return {
    queue(player, { game, stake, opt }) {
      const terms = { game, stake, opt: duelOptions(game, opt) };
      const m = refusal(terms, player);
      if (m) return m;
      const offer: Offer = { terms, host: player, open: true };
      const forget = () => void offers.delete(offer);
      const activity: Activity = { receive() {}, leave: forget, drop: forget, abort: forget };
      enter(player, activity);
      offers.set(offer, JSON.stringify(terms));
      if (!tryPairing(offer)) player.send({ t: 'queued', players: players.size });
      return null;
    },

    room(player, { game, stake, opt, pw }) {
      const terms = { game, stake, opt: duelOptions(game, opt) };
      const m = refusal(terms, player) ?? (isPassword(pw) ? null : TEXT.digits);
      if (m) return m;
      const own = waitingRoom(hall, terms, player, pw, {
        begin: (joiner, room) => begin(terms, { host: joiner }, room),
        refusal: (joiner, host) => refusal(terms, joiner, host),
        opened: tryPairing,
        closed(room) {
          offers.delete(room);
          byCode.delete(room.code);
        },
      });
      if (!own) return TEXT.rooms;
      offers.set(own, JSON.stringify(terms));
      byCode.set(own.code, own);
      tryPairing(own);
      return null;
    },

    join(player, { id, pw }) {
      const room = byCode.get(id);
      return room ? room.join(player, pw) : TEXT.closed;
    },
    reclaim(player, { id, key }) {
      const room = byCode.get(id);
      if (room) return room.reclaim(player, key);
      quit(player);
      return hall.rejoinKeys.use(key, player) ? null : TEXT.closed;
    },
  };
}
