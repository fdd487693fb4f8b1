import type { RoomRow } from '../../../src/net/wire.ts';
import { newToken } from '../../base/secrets.ts';
import type { Hall } from '../hall/hall.ts';
import { lock } from '../hall/lock.ts';
import { enter, type Place, type Player, personOf, quit } from '../hall/player.ts';
import { refuse, SAY } from '../hall/texts.ts';
import type { Terms } from './match.ts';

/** How long a room stays open, and how long without its host. */
const OPEN = 1_800_000;
const AWAY = 180_000;
/** How long a guest waits for him. */
const HOLD = 60_000;

export interface WaitingRoom {
  readonly code: string;
  readonly terms: Terms;
  readonly host: Player;
  /** Whoever wants the same may come in at once. */
  readonly open: boolean;
  /** Answers why the player can't come in. */
  join(player: Player, pw: string | null): string | null;
  /** The host is back on another socket. */
  reclaim(player: Player, key: string): string | null;
}
/** What the lobby does for its rooms. */
interface Lobby {
  begin(guest: Player, host: Player): void;
  refusal(guest: Player, host: Player): string | null;
  /** The room is open again. */
  opened(room: WaitingRoom): void;
  closed(room: WaitingRoom): void;
}

/** A room that its host opened to wait for one opponent. Null: there are too many rooms. */
export function waitingRoom(
  hall: Hall,
  terms: Terms,
  first: Player,
  pw: string | null,
  lobby: Lobby,
): WaitingRoom | null {
  const { rooms } = hall;
  const time = hall.timers(() => place.halt('error'));
  const since = time.now();
  const door = lock(pw, time.now);
  const key = newToken();
  let host = first;
  let away = false;
  let guest: Player | null = null;
  let calledOff = () => {}; // the end of a wait for the host

  const listed = { game: terms.game, duel: row };
  const code = rooms.open(listed);
  if (!code) return null;

  function row(id: string): RoomRow | null {
    const { stake, opt } = terms;
    const age = Math.round((time.now() - since) / 1000);
    return guest ? null : { id, lock: door.locked, stake, host: personOf(host), age, opt };
  }
  const tellCode = (back?: true) => host.send({ t: 'code', code, key, lock: door.locked, back });

  function setAway(on: boolean): void {
    away = on;
    calledOff();
    if (on) {
      calledOff = time.after(AWAY, () => close(SAY.expired));
      return;
    }
    const refusal = guest && lobby.refusal(guest, host); // points may have been spent meanwhile
    if (guest && !refusal) {
      lobby.begin(guest, host);
      return;
    }
    if (guest && refusal) turnAway(guest, refusal);
    lobby.opened(room);
  }
  const close = (why: string) => {
    time.stopAll();
    rooms.close(code);
    lobby.closed(room);
    for (const player of [host, guest]) {
      if (player?.place !== place) continue;
      player.place = null;
      refuse(player, why);
    }
  };
  function hold(player: Player): void {
    enter(player, place);
    guest = player;
    rooms.changed(listed);
    player.send({ t: 'hold' });
    time.after(HOLD, () => guest === player && turnAway(player, SAY.hostGone));
  }
  function turnAway(player: Player, why: string): void {
    quit(player);
    refuse(player, why);
  }
  function letGo(): void {
    guest = null;
    rooms.changed(listed);
  }

  const place: Place = {
    hear(player, message) {
      if (message.t === 'away' && player === host) setAway(message.on);
    },
    leave: (player) => (player === guest ? letGo() : close(SAY.closed)),
    drop: (player) => (player === host ? setAway(true) : letGo()),
    halt: () => close(SAY.broken),
  };
  const room: WaitingRoom = {
    code,
    terms,
    get host() {
      return host;
    },
    get open() {
      return !door.locked && !away && !guest;
    },
    join(player, tried) {
      const full = guest || player === host ? SAY.full : null;
      const refusal = full ?? door.refusal(player, tried) ?? lobby.refusal(player, host);
      if (refusal) return refusal;
      if (away) hold(player);
      else lobby.begin(player, host);
      return null;
    },
    reclaim(player, tried) {
      if (tried !== key || player === host) return SAY.closed;
      host.place = null;
      host.close();
      enter(player, place);
      host = player;
      tellCode(true);
      setAway(false);
      return null;
    },
  };

  enter(host, place);
  time.after(OPEN, () => close(SAY.expired));
  tellCode();
  return room;
}
