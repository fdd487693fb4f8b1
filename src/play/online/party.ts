import { $, pressed, put } from '../../base/dom.ts';
import { haptic } from '../../base/native.ts';
import type { Side } from '../../base/terms.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import { loadGame } from '../../catalogue/load.ts';
import type { GameDef } from '../../engine/game.ts';
import { Net } from '../../net/net.ts';
import { createPartyMatch } from '../../net/party-match.ts';
import type { ClientMessage, NetMessage, PartyRoom, PartyStart } from '../../net/wire.ts';
import { Chat } from '../../social/chat.ts';
import { sfx } from '../../ui/audio.ts';
import { withdrawDialog } from '../../ui/dialog.ts';
import { redraw } from '../../ui/redraw.ts';
import { guardSecondTap, TAP_REACH } from '../../ui/second-tap.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { enter } from '../round/round.ts';
import { gameOpts, setOpt } from '../session/choices.ts';
import { above, clearPartyNext, state } from '../session/state.ts';
import { enteringSheet, pickOf, roomSheet } from './party-view.ts';
import { myself } from './people.ts';
import { keep, returnToRoom } from './rejoin.ts';
import { askToClose, awaitsFriend, type Invitation, wireRoomShare } from './room-link.ts';
import { netRoute } from './router.ts';

// Runs a party room: joins it, redraws it from the server's state, sends the members' choices and enters the round.

type PartyMode =
  | { readonly quick: true }
  | { readonly make: true; readonly max: number; readonly pw: string | null }
  | { readonly join: string; readonly pw: string | null }
  /** Back from a round, or with `pw` from a reload, to the same room, in which the server has kept the player. */
  | { readonly back: true; readonly pw?: string | null };

const LOST_LINE = '서버 연결이 끊겼어요';

/** Opens a party room on its own sheet. */
export function openParty(g: GameDef, mode: PartyMode): void {
  clearPartyNext();
  state.lobbyG = null; // so that closing the game's sheet keeps the connection
  if (!('back' in mode)) state.partyRoom = state.partyPw = null;
  if ('pw' in mode) state.partyPw = mode.pw ?? null;
  let phase: 'wait' | 'entered' | 'closed' = 'wait';
  let picked = false;
  let before = 0;

  const invitation = () => state.partyRoom && invitationTo(state.partyRoom);
  const isAlone = () => phase === 'wait' && state.partyRoom?.members.length === 1;
  const mayClose = () => !isAlone() || !awaitsFriend(invitation()) || askToClose();
  const el = sheet.open(enteringSheet(g, titleOf(mode)), { style: colorVars(g), onLeave: leave, mayClose });
  el.classList.add('party');
  wireRoomShare(el, g, invitation);
  el.addEventListener('click', press);
  Net.handle(onMessage);
  void connectAndJoin();

  async function connectAndJoin(): Promise<void> {
    if ('back' in mode) {
      const { partyRoom } = state;
      if (partyRoom) show(partyRoom);
      if (!partyRoom || !Net.ready) comeBack();
      return;
    }
    try {
      await Net.connect(myself());
      if (phase === 'wait') Net.send(request(g, mode));
    } catch {
      fail('서버에 연결할 수 없어요. 인터넷 연결을 확인해 주세요');
    }
  }

  function onMessage(msg: NetMessage): void {
    if (phase !== 'wait') return;
    if (msg.t === 'pstate') show(msg);
    else if (msg.t === 'pstart') begin(msg);
    else if (msg.t === 'err') fail(msg.m);
    else if (msg.t === 'closed') comeBack();
    else if (msg.t === 'resume-fail' && !document.hidden) fail(LOST_LINE); // another tab has taken the place
  }

  /** Enters the room again after a lost connection, as when the player sent the invitation from another app. */
  function comeBack(): void {
    const { code, key } = state.partyRoom ?? {};
    const giveUp = () => fail(LOST_LINE);
    if (!code || !key) {
      giveUp();
      return;
    }
    picked = false; // a new place has no pick
    const line = $('.meet-line', el);
    if (line) put(line, '연결이 끊겼어요 · 다시 연결하는 중…');
    const enter = () => Net.send({ t: 'pjoin', code, pw: state.partyPw, key });
    returnToRoom({ isWanted: () => phase === 'wait', enter, giveUp });
  }

  function show(room: PartyRoom): void {
    if (room.members.length > 1) withdrawDialog();
    const isMoved = room.opt.team !== state.partyRoom?.opt.team;
    if (isMoved) guardSecondTap(TAP_REACH); // it would send the invitation, which is now where the choice was
    state.partyRoom = room;
    const game = byId(room.game);
    if (game && game.id !== g.id) {
      phase = 'entered'; // so that replacing this sheet does not leave the room
      loadGame(game.id).catch(() => {}); // `enter` waits for the code if it is still missing
      openParty(game, { back: true });
      return;
    }
    state.room = { game: g.id, pw: state.partyPw, party: room };
    Chat.show(true);
    redraw(el, roomSheet({ g, room, invitation: invitationTo(room), before }));
    if (room.members.length > before && before) sfx.point();
    before = room.members.length;
    const option = pickOf(g);
    if (!option || picked || room.members[room.you]?.pick) return;
    picked = true;
    Net.send({ t: 'ppick', v: gameOpts(g)[option.id] });
  }

  function begin(start: PartyStart): void {
    phase = 'entered';
    state.room = null;
    keep({}); // a room that this tab's last page was in is given up
    const match = createPartyMatch(start);
    state.playOnline = match; // `enter` may first have to load the game, and messages arrive meanwhile
    Net.handle(netRoute);
    sfx.goal();
    haptic('success');
    sheet.close(true);
    enter(byId(start.game) ?? g, innerWidth / 2, innerHeight / 2, { online: match });
  }
  function fail(why: string): void {
    if (phase !== 'wait') return;
    phase = 'closed';
    toast(why, 2600);
    sfx.wrong();
    above.openGame(g.id);
  }
  function leave(): void {
    withdrawDialog();
    if (phase === 'entered') return;
    phase = 'closed';
    Chat.show(false);
    Net.send({ t: 'pleave' });
    Net.close();
    state.partyRoom = state.room = null;
  }

  function press(e: Event): void {
    const item = pressed(e, 'data-v');
    // A press on the rim of a segmented control hits none of its items.
    const control = pressed(e, 'data-ask') ?? (item && pressed(e, 'data-seg'));
    const messageFor = MESSAGES[control?.value ?? ''];
    if (pressed(e, 'data-leave')) {
      sfx.ui();
      sheet.close();
    } else if (pressed(e, 'data-alone')) {
      state.oppOf.set(g.id, 'ai');
      sheet.close(true);
      above.openGame(g.id, { auto: true });
    } else if (messageFor && state.partyRoom) {
      sfx.ui();
      haptic('light');
      Net.send(messageFor(item?.value ?? '', state.partyRoom, g));
    }
  }
}

/** The message that each control sends. The server replies with the room's new state. */
const MESSAGES: Readonly<Partial<Record<string, (value: string, room: PartyRoom, g: GameDef) => ClientMessage>>> = {
  start: () => ({ t: 'pstart' }),
  shuffle: () => ({ t: 'pshuffle' }),
  side: (value) => ({ t: 'pteam', side: parseSide(value) }),
  sides: (value) => ({ t: 'psides', sides: [...value].map(parseSide) }),
  team: (value, { opt }) => ({ t: 'popt', ...opt, team: value === '1' }),
  fill: (value, { opt }) => ({ t: 'popt', ...opt, fill: value === '1' }),
  pick(v, _, g) {
    const option = pickOf(g);
    if (option) setOpt(g, option.id, v); // the game's sheet shows the same choice
    return { t: 'ppick', v };
  },
};
const parseSide = (value: string): Side => (value === '1' ? 1 : 0);

function titleOf(mode: PartyMode): string {
  if ('make' in mode) return '방을 만드는 중…';
  if ('join' in mode) return `#${mode.join} 방에 들어가는 중…`;
  return 'back' in mode ? '방으로 돌아왔어요' : '자리가 남은 방을 찾는 중…';
}
function request(g: GameDef, mode: Exclude<PartyMode, { back: true }>): ClientMessage {
  if ('make' in mode) return { t: 'pmake', game: g.id, max: mode.max, pw: mode.pw };
  if ('join' in mode) return { t: 'pjoin', code: mode.join, pw: mode.pw };
  return { t: 'pquick', game: g.id, max: state.partyMax };
}
const invitationTo = ({ code, lock }: PartyRoom): Invitation => ({
  kind: 'party',
  code,
  locked: lock,
  pw: lock ? state.partyPw : null,
});
