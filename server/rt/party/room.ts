import type { Side } from '../../../src/base/terms.ts';
import { STAND_INS } from '../../../src/base/tr.ts';
import { shuffle } from '../../../src/base/util.ts';
import type { VersusData } from '../../../src/engine/data.ts';
import type { Person, PartyRoom as RoomState } from '../../../src/net/wire.ts';
import { newToken } from '../../base/secrets.ts';
import { chat } from '../hall/chat.ts';
import type { Hall } from '../hall/hall.ts';
import { roomLock } from '../hall/lock.ts';
import { type Activity, closeReplaced, enter, type Player, type PlayerMessage, personOf } from '../hall/player.ts';
import { TEXT } from '../hall/texts.ts';
import { realtimeRound } from './realtime.ts';
import type { Round } from './round.ts';
import { turnRound } from './turns.ts';

/** How long a dropped member may return. Meanwhile the room stays open, and its round stands still if nobody is left. */
const MAX_AWAY_MS = 180_000;
/** How many dropped members a room remembers for each of its places. */
const MAX_ABSENT_PER_PLACE = 2;

interface Member {
  player: Player;
  pick: string | null;
  side: Side;
  /** Lets the member's page enter again after a dropped connection. */
  readonly key: string;
  /** Tells guests apart, as they all have the same name. 0 for a member with a name of their own. */
  guest: number;
  /** Counts the members of this room in the order in which they first came. */
  readonly order: number;
}
/** The member as the others see them: "게스트 2". */
function shownAs({ player, guest }: Member): Person {
  const { nick, cos } = personOf(player);
  return { nick: guest ? `${nick} ${guest}` : nick, cos };
}

export interface PartyRoom {
  readonly code: string;
  readonly game: string;
  readonly max: number;
  /** Returns whether a quick entry may add the player. */
  isOpenTo(player: Player): boolean;
  /** Returns why the player cannot join, or null. `key`: of a member who dropped. */
  join(player: Player, pw: string | null, key?: string): string | null;
}

/**
 * Opens a room whose members play rounds of a party game. The member who first came is the host, also after a return.
 * Returns null when there are too many rooms.
 */
export function partyRoom(
  hall: Hall,
  game: VersusData,
  max: number,
  pw: string | null,
  closed: (code: string) => void,
): PartyRoom | null {
  const { rooms, rejoinKeys } = hall;
  const { team: canTeam = false, teamOnly = false, size = 2, pick, rt = false } = game.party ?? {};
  const picks = game.options?.find(({ id }) => id === pick)?.items.map(([value]) => value) ?? [];
  const time = hall.timers(() => activity.abort('error'));
  const since = time.now();
  const lock = roomLock(pw, time.now);
  let members: Member[] = []; // in the order in which they first came
  let joined = 0;
  /** Dropped members who may return, each with the function that cancels the time limit. */
  const absent = new Map<Member, () => void>();
  let opt: RoomState['opt'] = { team: teamOnly, fill: true };
  let round: Round | null = null;
  /** The member on each seat of the round; undefined where the AI plays, from the start or since the member left. */
  let seated: readonly (Member | undefined)[] = [];
  let isClosed = false;

  const isDeserted = () => !members.length;
  const listing = {
    game: game.id,
    isDeserted,
    close: () => close(),
    party(id: string) {
      const [host] = members;
      if (!host || round || members.length === max) return null;
      const age = Math.round((time.now() - since) / 1000);
      return { id, lock: lock.locked, host: personOf(host.player), age, n: members.length, max };
    },
  };
  const code = rooms.open(listing);
  if (!code) return null;

  // ── members ────────────────────────────────────────────────────────────────────────────────────────────────────────

  const stateFor = (member: Member): RoomState => ({
    t: 'pstate',
    code,
    game: game.id,
    key: member.key,
    max,
    lock: lock.locked,
    playing: round !== null,
    opt,
    host: 0,
    you: members.indexOf(member),
    members: members.map((one) => ({ ...shownAs(one), pick: one.pick, side: one.side })),
  });
  const broadcastState = () => {
    for (const member of members) member.player.send(stateFor(member));
    rooms.changed(listing);
  };
  const close = () => {
    isClosed = true;
    round?.abort('error');
    time.stopAll();
    rooms.close(code);
    closed(code);
  };

  /** Whether the others take up all places. A player who dropped out of the running round keeps the place. */
  function isFullFor(comer?: Member): boolean {
    const takers = new Set(round ? [...members, ...seated] : members);
    takers.delete(comer);
    takers.delete(undefined);
    return takers.size >= max;
  }
  /**
   * The member that the player is already. Without the key the page tells: after a change of network the player may join
   * anew before the server has noticed that the old socket is dead.
   */
  function memberOf({ account, page }: Player, key?: string): Member | undefined {
    const isSame = (one: Member) => one.key === key || (page !== undefined && one.player.page === page);
    return [...members, ...absent.keys()].find((one) => one.player.account === account && isSame(one));
  }
  /** The guest's number, or the next free one. A guest who dropped keeps the number only for as long as the place. */
  function freeGuestNumber(member: Member): number {
    const others = [...members, ...absent.keys(), ...seated].filter((one) => one !== member);
    const taken = new Set(others.map((one) => one?.guest));
    let number = member.guest;
    while (taken.has(number)) number++;
    return number;
  }
  function add(member: Member): void {
    enter(member.player, activity);
    forget(member);
    if (member.guest) member.guest = freeGuestNumber(member);
    if (membersOn(member.side).length >= size) member.side = member.side ? 0 : 1; // filled up while the member was away
    members = [...members, member].sort((a, b) => a.order - b.order);
    endUnplayed(); // the last player may have left while this member was away
    broadcastState();
  }
  function remove(player: Player, gone: boolean): void {
    const member = members.find((one) => one.player === player);
    members = members.filter((one) => one !== member);
    round?.removePlayer(player, gone);
    if (member && gone) awaitReturn(member);
    else seated = seated.map((one) => (one === member ? undefined : one));
    endUnplayed();
    broadcastState();
    closeIfUnused();
  }
  /** Ends a round that only the AI still plays, as whoever waits for the next one need not watch it. */
  function endUnplayed(): void {
    const isPlayed = seated.some((one) => one && (members.includes(one) || absent.has(one)));
    if (!isPlayed && !isDeserted()) round?.abort('error');
  }
  function awaitReturn(member: Member): void {
    const cancel = time.after(MAX_AWAY_MS, () => {
      forget(member);
      closeIfUnused();
    });
    absent.set(member, cancel);
    if (absent.size <= MAX_ABSENT_PER_PLACE * max) return;
    // The latest comer goes, so that a crowd of strangers cannot push out the host.
    const [latest] = [...absent.keys()].filter((one) => !seated.includes(one)).sort((a, b) => b.order - a.order);
    forget(latest);
  }
  function forget(member: Member): void {
    absent.get(member)?.();
    absent.delete(member);
  }
  function closeIfUnused(): void {
    if (isDeserted() && !absent.size) close();
  }
  /** Gives the member a new socket. */
  function replaceSocket(member: Member, player: Player): void {
    if (member.player.activity === activity) closeReplaced(member.player);
    members = members.filter((one) => one !== member);
    member.player = player;
  }

  // ── options and teams ──────────────────────────────────────────────────────────────────────────────────────────────

  const membersOn = (side: Side) => members.filter((member) => member.side === side);

  function arrange(sides: readonly Side[]): boolean {
    const fits = ([0, 1] as const).every((side) => sides.filter((one) => one === side).length <= size);
    if (!fits || sides.length !== members.length) return false;
    for (const [i, member] of members.entries()) member.side = sides[i];
    return true;
  }
  /** Applies a change to the room. Returns false when it is invalid, or reserved for the host. */
  function change(member: Member, message: PlayerMessage): boolean {
    if (message.t === 'ppick') {
      if (picks.includes(message.v)) member.pick = message.v;
      return member.pick === message.v;
    }
    if (message.t === 'pteam') return arrange(members.map((one) => (one === member ? message.side : one.side)));
    if (member !== members[0]) return false;
    if (message.t === 'psides') return arrange(message.sides);
    if (message.t === 'pshuffle') return arrange(shuffle(members.map((_, i) => (i % 2 ? 1 : 0))));
    if (message.t !== 'popt') return false;
    opt = { team: teamOnly || (canTeam && message.team), fill: message.fill };
    return true;
  }

  // ── rounds ─────────────────────────────────────────────────────────────────────────────────────────────────────────

  /** The member on each seat; undefined where the AI plays. Teams that take turns alternate; others sit together. */
  function seating(): (Member | undefined)[] {
    if (!opt.team) return Array.from({ length: opt.fill ? max : members.length }, (_, seat) => members[seat]);
    if (rt) return ([0, 1] as const).flatMap((side) => Array.from({ length: size }, (_, i) => membersOn(side)[i]));
    return Array.from({ length: 2 * size }, (_, seat) => membersOn(seat % 2 ? 1 : 0)[Math.floor(seat / 2)]);
  }
  const start = () => {
    const seats = seating();
    const seatRejoins = seats.map((member, seat) => (player: Player) => member && rejoin(next, seat, member, player));
    const next = (rt ? realtimeRound : turnRound)(hall, {
      game: game.id,
      code,
      team: opt.team,
      players: seats.map((member) => member?.player ?? null),
      people: seats.map((member) => member && shownAs(member)),
      picks: seats.map((member) => member?.pick ?? null),
      newRejoinKey: (seat) => rejoinKeys.issue(seats[seat]?.player.account ?? null, seatRejoins[seat]),
      isDeserted,
      ended() {
        round = null;
        broadcastState();
        const isAwaited = seats.some((member) => member && !members.includes(member));
        if (isClosed) rejoinKeys.forget(seatRejoins);
        else rejoinKeys.forgetLater(seatRejoins, isAwaited);
      },
    });
    round = next;
    seated = seats;
    rooms.changed(listing);
  };
  /** Puts a dropped player back in the round and in the room, where the next round starts, even if this one is over. */
  function rejoin(into: Round, seat: number, member: Member, player: Player): void {
    replaceSocket(member, player);
    into.rejoin(seat, player);
    const next = seated.indexOf(member);
    if (round && round !== into && next >= 0) {
      // It began before the server had noticed the loss of the socket. The page must hear of it before its other messages.
      round.start(next, player);
      round.rejoin(next, player);
    }
    if (isClosed || isFullFor(member)) player.close();
    else add(member);
  }

  /** Lets a member back in whose page still shows the room. Returns why not, or null. */
  function comeBack(member: Member, player: Player): string | null {
    const seat = seated.indexOf(member);
    if (round && seat >= 0) {
      rejoin(round, seat, member, player);
      round.start(seat); // it began after the loss of the socket, but before the server had noticed that
      return null;
    }
    if (isFullFor(member)) return TEXT.full;
    replaceSocket(member, player);
    add(member);
    return null;
  }

  const activity: Activity = {
    keepsSocket: true, // or the others would see the member leave and return
    receive(player, message) {
      const member = members.find((one) => one.player === player);
      if (!member) return;
      const { t } = message;
      if (t === 'chat') {
        const people = members.map((one) => one.player);
        chat(player, message, people, shownAs(member).nick);
      } else if (round && seated.includes(member)) round.receive(player, message);
      else if (t === 'pstart' && !round && member === members[0] && members.length > 1) start();
      else if (change(member, message)) broadcastState();
      else if (t !== 'away') player.send(stateFor(member));
    },
    leave: (player) => remove(player, false),
    drop: (player) => remove(player, true),
    abort: (why) => round?.abort(why),
  };

  return {
    code,
    game: game.id,
    max,
    isOpenTo: (player) => !lock.locked && !round && !isDeserted() && !isFullFor(memberOf(player)),
    join(player, tried, key) {
      if (player.activity === activity) return null;
      const known = memberOf(player, key);
      if (known) return comeBack(known, player);
      const refusal = isFullFor() ? TEXT.full : lock.refusal(player, tried);
      if (refusal) return refusal;
      const side = membersOn(1).length < membersOn(0).length ? 1 : 0;
      const guest = STAND_INS.includes(player.nick) ? 1 : 0;
      add({ player, pick: null, side, key: newToken(), guest, order: joined++ });
      return null;
    },
  };
}
