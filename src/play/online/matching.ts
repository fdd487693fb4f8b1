import { $, pressed, put } from '../../base/dom.ts';
import { type Content, html } from '../../base/html.ts';
import { haptic, onAppPause, onAppResume } from '../../base/native.ts';
import { fmtClock } from '../../base/util.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import type { GameDef } from '../../engine/game.ts';
import { Net } from '../../net/net.ts';
import type { ClientMessage, NetMessage, RealtimeStart, TurnStart } from '../../net/wire.ts';
import { sfx } from '../../ui/audio.ts';
import { dialog, withdrawDialog } from '../../ui/dialog.ts';
import { pressStart, REACTION_MS } from '../../ui/second-tap.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { enter } from '../round/round.ts';
import type { OwnRoom } from '../session/kept-match.ts';
import { above, state } from '../session/state.ts';
import { foundLine, foundPair, type MatchMode, matchingSheet, roomTip } from './matching-view.ts';
import { myself } from './people.ts';
import { keep, returnToRoom } from './rejoin.ts';
import { askToClose, awaitsFriend, codeBox, type Invitation, wireRoomShare } from './room-link.ts';
import { matchOf, netRoute } from './router.ts';

// Runs the wait for a duel or a ranked AI match, from the request to the server until the match opens.

const TICK_MS = 250;
/** After this long in the quick queue, the tip suggests hosting a room. */
const LONG_WAIT_SECONDS = 30;
/** How long the two players are shown before the match opens. Shorter against the AI. */
const INTRO_MS = 1100;
const AI_INTRO_MS = 500;

/** Waits for the match on a sheet of its own, then enters it. */
export function openMatching(g: GameDef, mode: MatchMode): void {
  state.lobbyG = null; // so that closing the game's sheet keeps the connection
  let phase: 'wait' | 'found' | 'entered' | 'closed' = 'wait';
  let invitation: Invitation | null = null;
  /** Reclaims the player's own room after a dropped socket. Null if the server sent no key. */
  let room: OwnRoom | null = null;
  let away = document.hidden; // a browser that restores its tabs loads this page in the background
  /** The room's socket dropped, and the room has not been reclaimed on another yet. */
  let lost = false;

  /** A press that begins before this time was to cancel the wait, and must not give up the match just found. */
  let cancelsUntil = 0;
  const isLateCancel = () => {
    const isLate = pressStart() < cancelsUntil;
    if (isLate) cancelsUntil = performance.now() + REACTION_MS; // a second press may follow
    return isLate;
  };

  const mayClose = () => !isLateCancel() && (phase !== 'wait' || !awaitsFriend(invitation) || askToClose());
  const el = sheet.open(matchingSheet(g, mode), { style: colorVars(g), onLeave: leave, mayClose });
  el.classList.add('meet');
  const say = (what: string, content: Content) => {
    const part = $(`[data-say="${what}"]`, el);
    if (part) put(part, content);
  };
  el.addEventListener('click', (e) => {
    if (!pressed(e, 'data-leave') || isLateCancel()) return;
    sfx.ui();
    sheet.close();
  });
  wireRoomShare(el, g, () => invitation);

  const since = performance.now();
  const clock = setInterval(tick, TICK_MS);
  const offPause = onAppPause(goAway);
  const offResume = onAppResume(comeBack);
  Net.handle(onMessage);
  if ('make' in mode && mode.room) {
    showRoom({ ...mode.room, lock: mode.pw !== null });
    reclaim(mode.room, 0);
  } else void connectAndSend(request(g, mode), '서버에 연결할 수 없어요. 인터넷 연결을 확인해 주세요');

  function tick(): void {
    const seconds = Math.floor((performance.now() - since) / 1000);
    say('time', fmtClock(seconds));
    if (lost) say('server', '연결이 끊겼어요 · 다시 연결하는 중…');
    else if (Net.rtt !== null) say('server', `서울 서버 ${Math.round(Net.rtt)}ms`);
    if ('quick' in mode && seconds === LONG_WAIT_SECONDS) {
      say('tip', html`지금은 기다리는 상대가 적어요. <b>방을 만들고</b> 친구를 불러 보세요!`);
    }
  }
  async function connectAndSend(message: ClientMessage, failureText: string): Promise<void> {
    try {
      await Net.connect(myself());
      if (phase === 'wait') Net.send(message);
    } catch {
      fail(failureText);
    }
  }

  // ── the end of the wait ────────────────────────────────────────────────────────────────────────────────────────────

  function stopWaiting(): void {
    withdrawDialog(); // a match must not begin under a question
    clearInterval(clock);
    offPause();
    offResume();
    state.room = null;
  }
  /** Cancels as soon as the sheet starts to close: a match found during the animation would count as lost. */
  function leave(): void {
    stopWaiting();
    if (phase === 'entered') return;
    Net.send({ t: phase === 'found' ? 'leave' : 'cancel' });
    Net.close();
    state.playOnline = null;
    phase = 'closed';
  }
  function fail(why: string): void {
    if (phase !== 'wait') return;
    phase = 'closed';
    if ('ai' in mode) {
      practiceInstead(g, why);
      return;
    }
    toast(why, 2600);
    sfx.wrong();
    above.openGame(g.id);
  }
  function found(start: TurnStart | RealtimeStart): void {
    phase = 'found';
    stopWaiting();
    keep({}); // a room that this tab's last page was in is given up
    cancelsUntil = performance.now() + REACTION_MS;
    const game = byId(start.game) ?? g;
    const match = matchOf(start, room?.code ?? ('join' in mode ? mode.join : undefined));
    state.playOnline = match;
    state.onMode = { stake: start.stake ?? 0, opt: start.opt ?? {} };
    Net.handle(netRoute);
    el.classList.add('found');
    say('people', foundPair(start));
    say('title', '상대를 찾았어요!');
    say('line', foundLine(game, start));
    say('tip', '');
    const button = $('[data-leave]', el);
    if (button) button.textContent = '나가기';
    sfx.goal();
    haptic('success');
    const begin = () => {
      if (phase !== 'found') return;
      phase = 'entered';
      sheet.close(true);
      enter(game, innerWidth / 2, innerHeight / 2, { online: match });
    };
    setTimeout(begin, 'ai' in mode ? AI_INTRO_MS : INTRO_MS);
  }

  // ── server messages ────────────────────────────────────────────────────────────────────────────────────────────────

  function onMessage(msg: NetMessage): void {
    if (phase !== 'wait') return;
    switch (msg.t) {
      case 'queued':
        if (msg.players < 2) return;
        say('tip', html`지금 <b>${msg.players}명</b>이 접속해 있어요. 이 화면을 닫으면 매칭이 취소돼요.`);
        break;
      case 'hold':
        say('title', '방장이 곧 돌아와요…');
        say('tip', '방장이 초대 링크를 보내는 중이에요. 방장이 앱으로 돌아오면 바로 시작해요');
        break;
      case 'code':
        showRoom(msg);
        break;
      case 'err':
        fail(msg.m);
        break;
      case 'resume-fail': // another tab has taken the room, until the host comes back to this one
        if (!away) fail('서버 연결이 끊겼어요');
        break;
      case 'closed':
        if (room) reclaim(room);
        else fail('서버 연결이 끊겼어요');
        break;
      case 'start':
        found(msg);
    }
  }
  function showRoom({ code, key, lock, back }: Omit<Extract<NetMessage, { t: 'code' }>, 't'>): void {
    const pw = 'pw' in mode ? mode.pw : null;
    invitation = { kind: 'room', code, pw, locked: lock };
    room = key ? { code, key } : null;
    state.room = room && { game: g.id, pw, duel: { room, stake: mode.stake, opt: mode.opt } };
    if (away) Net.send({ t: 'away', on: true });
    else if (back) toast('방으로 돌아왔어요');
    say('title', lock ? '친구를 기다리는 중…' : '상대를 기다리는 중…');
    say('code', codeBox(invitation));
    say('tip', roomTip(code, lock));
  }

  // ── the app in the background, as when the host sends the invitation ───────────────────────────────────────────────

  function goAway(): void {
    if (room) {
      away = true;
      Net.send({ t: 'away', on: true });
    } else {
      toast('앱을 벗어나서 매칭을 취소했어요');
      sheet.close(true);
    }
  }
  function comeBack(): void {
    if (!room || !away) return;
    away = false;
    if (Net.ready && !lost) Net.send({ t: 'away', on: false });
    else reclaim(room, 0);
  }
  /** Takes the room back on a new socket. Not while the host is away: it starts the match with a friend on hold. */
  function reclaim({ code, key }: OwnRoom, delay?: number): void {
    lost = true;
    const enter = () => {
      lost = false;
      Net.send({ t: 'reclaim', id: code, key });
    };
    const giveUp = () => fail('서버에 다시 연결하지 못해 방이 닫혔어요. 다시 만들어 주세요');
    returnToRoom({ isWanted: () => lost && !away && phase === 'wait', enter, giveUp }, delay);
  }
}

function request(g: GameDef, mode: MatchMode): ClientMessage {
  const { stake = 0, opt = {} } = mode;
  if ('ai' in mode) return { t: 'ai', game: g.id, lv: mode.ai, opt };
  if ('make' in mode) return { t: 'room', game: g.id, pw: mode.pw, stake, opt };
  if ('join' in mode) return { t: 'join', id: mode.join, pw: mode.pw };
  return { t: 'queue', game: g.id, stake, opt };
}

/** Says why a ranked AI match cannot open, and offers a practice round. */
export function practiceInstead(g: GameDef, msg: string): void {
  sfx.wrong();
  sheet.close(true);
  const asked = state.wantSeq;
  void dialog({
    title: '랭킹 AI 대결을 열 수 없어요',
    body: html`${msg}<br>대신 연습 대결을 할까요? 연습은 랭킹 · 포인트에 반영되지 않아요.`,
    ok: '연습하기',
  }).then((practise) => {
    if (asked !== state.wantSeq) return; // as after a change of account
    if (practise) enter(g, innerWidth / 2, innerHeight / 2, { practice: true });
    else above.openGame(g.id);
  });
}
