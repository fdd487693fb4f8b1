import type { RoomRow } from '../../../src/net/wire.ts';
import { newToken } from '../../base/secrets.ts';
import type { Hall } from '../hall/hall.ts';
import { roomLock } from '../hall/lock.ts';
import { type Activity, closeReplaced, enter, type Player, personOf, quit } from '../hall/player.ts';
import { sendError, TEXT } from '../hall/texts.ts';
import type { Terms } from './match.ts';

/** How long a room stays open: in all, and while its host is away. */
const MAX_OPEN_MS = 1_800_000;
const MAX_AWAY_MS = 180_000;
/** How long a joiner waits for an absent host. */
const MAX_HOLD_MS = 60_000;

export interface WaitingRoom {
  readonly code: string;
  readonly terms: Terms;
  readonly host: Player;
  /** Lets the host reclaim the room after a dropped connection. */
  readonly key: string;
  /** True when the quick-match queue may fill the room: no password, the host present, no joiner on hold. */
  readonly open: boolean;
  /** Returns why the player cannot join, or null. */
  join(player: Player, pw: string | null): string | null;
  /** Hands the room to its host's new socket. Returns why not, or null. */
  reclaim(player: Player, key: string): string | null;
}
/** What a room asks of the pairing. */
interface PairingCallbacks {
  begin(joiner: Player, room: WaitingRoom): void;
  refusal(joiner: Player, host: Player): string | null;
  /** Called when the host is back and the room can be paired again. */
  opened(room: WaitingRoom): void;
  closed(room: WaitingRoom): void;
}

/** Opens a room in which its host waits for one opponent. Returns null when there are too many rooms. */
export function waitingRoom(
  hall: Hall,
  terms: Terms,
  creator: Player,
  pw: string | null,
  pairing: PairingCallbacks,
): WaitingRoom | null {
  const { rooms } = hall;
  const time = hall.timers(() => activity.abort('error'));
  const since = time.now();
  const lock = roomLock(pw, time.now);
  const key = newToken();
  let host = creator;
  let away = false;
  let joiner: Player | null = null;
  let cancelAwayTimer = () => {};
  let cancelHoldTimer = () => {};

  const isDeserted = () => !joiner && !hall.players.has(host);
  const listing = { game: terms.game, duel: row, isDeserted, close: () => close(TEXT.expired) };
  const code = rooms.open(listing);
  if (!code) return null;

  function row(id: string): RoomRow | null {
    const { stake, opt } = terms;
    const age = Math.round((time.now() - since) / 1000);
    return joiner ? null : { id, lock: lock.locked, stake, host: personOf(host), age, opt };
  }
  const sendCode = (back?: true) => host.send({ t: 'code', code, key, lock: lock.locked, back });

  /** Closes the room, but not before a joiner on hold has waited in full. */
  function expire(): void {
    if (joiner) cancelAwayTimer = time.after(MAX_HOLD_MS, expire);
    else close(TEXT.expired);
  }
  function setAway(on: boolean): void {
    away = on;
    cancelAwayTimer();
    if (on) {
      cancelAwayTimer = time.after(MAX_AWAY_MS, expire);
      return;
    }
    const refusal = joiner && pairing.refusal(joiner, host); // points may have been spent meanwhile
    if (joiner && !refusal) {
      pairing.begin(joiner, room);
      return;
    }
    if (joiner && refusal) turnAway(joiner, refusal);
    pairing.opened(room);
  }
  const close = (why: string) => {
    time.stopAll();
    rooms.close(code);
    pairing.closed(room);
    for (const player of [host, joiner]) {
      if (player?.activity !== activity) continue;
      player.activity = null;
      sendError(player, why);
    }
  };
  function hold(player: Player): void {
    enter(player, activity);
    joiner = player;
    rooms.changed(listing);
    player.send({ t: 'hold' });
    cancelHoldTimer = time.after(MAX_HOLD_MS, () => turnAway(player, TEXT.hostGone));
  }
  function turnAway(player: Player, why: string): void {
    quit(player);
    sendError(player, why);
  }
  function removeJoiner(): void {
    cancelHoldTimer();
    joiner = null;
    rooms.changed(listing);
  }

  const activity: Activity = {
    receive(player, message) {
      if (message.t === 'away' && player === host) setAway(message.on);
    },
    leave: (player) => (player === joiner ? removeJoiner() : close(TEXT.closed)),
    drop: (player) => (player === host ? setAway(true) : removeJoiner()),
    abort: () => close(TEXT.broken),
  };
  const room: WaitingRoom = {
    code,
    terms,
    key,
    get host() {
      return host;
    },
    get open() {
      return !lock.locked && !away && !joiner;
    },
    join(player, tried) {
      const full = joiner || player === host ? TEXT.full : null;
      const refusal = full ?? lock.refusal(player, tried) ?? pairing.refusal(player, host);
      if (refusal) return refusal;
      if (away) hold(player);
      else pairing.begin(player, room);
      return null;
    },
    reclaim(player, tried) {
      if (tried !== key || player === host || player.account !== host.account) return TEXT.closed;
      closeReplaced(host);
      enter(player, activity);
      host = player;
      sendCode(true);
      setAway(false);
      return null;
    },
  };

  enter(host, activity);
  time.after(MAX_OPEN_MS, () => close(TEXT.expired));
  sendCode();
  return room;
}
