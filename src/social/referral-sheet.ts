// The sheet "친구 초대": the member's code and link, the invited friends' progress, and the field for a friend's code.

import { ask, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { CHANNELS } from '../ads/channels.ts';
import { $, pressed, put } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import { kstDay } from '../base/seed.ts';
import { shareLink } from '../base/share.ts';
import { shownNick, tr } from '../base/tr.ts';
import { DAY } from '../base/util.ts';
import { GAMES } from '../catalogue/index.ts';
import { playerName } from '../engine/names.ts';
import { ApiError } from '../net/api.ts';
import { deviceId } from '../net/ids.ts';
import type { InviteRule, InviteStatus, RefProgress } from '../net/routes.ts';
import { sfx } from '../ui/audio.ts';
import { icon } from '../ui/icons.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { inviteLink, loadInvite } from './referral.ts';
import { copyText, outgoing } from './share.ts';

/**
 * Built once at import. The second note mentions advertising points only where the channel offers
 * rewarded ads.
 */
const NOTES = [
  '같은 기기에서 만든 계정은 보상이 없어요 (기기에 저장된 식별값 기준)',
  CHANNELS.rewarded
    ? '받은 포인트는 꾸미기 · 정원에 쓰고, 온라인 대결에는 걸 수 없어요 (광고 포인트와 같음)'
    : '받은 포인트는 꾸미기 · 정원에 쓰고, 온라인 대결에는 걸 수 없어요',
  '게임 포인트는 현금 · 상품권으로 바꿀 수 없어요',
];

/**
 * Opens the sheet with a loading notice at once, then replaces its content with the status or the
 * reason for the failure. The same body element is passed on to all later drawing.
 */
export async function openInvite(): Promise<void> {
  if (!memberLogin()) return toast('친구 초대는 가입한 계정에서 할 수 있어요');
  const body = sheet.open(notice('불러오는 중…'), { style: '--c1:var(--pink)' });
  try {
    show(body, await loadInvite());
  } catch (error) {
    const isOffline = error instanceof ApiError && error.code === 'offline';
    put(body, notice(isOffline ? '인터넷에 연결한 뒤 열어 주세요' : messageOf(error)));
  }
}

/**
 * Draws the status, on opening and again after a claim. Nothing is drawn when there is no status,
 * or when the sheet was closed during the wait and its body has left the document.
 */
function show(body: HTMLElement, status: InviteStatus | null): void {
  if (!status || !body.isConnected) return;
  put(body, view(status));
  // Assigned as properties, because `body` outlives the content that `put` replaces. A second
  // `show` thus swaps the handlers; added listeners would pile up, and one submit would claim
  // twice.
  body.onclick = (e) => {
    // A press beside the buttons finds no action and ends here, before the sound.
    const act = ACTIONS[pressed(e, 'data-ref')?.value ?? ''];
    if (!act) return;
    sfx.ui();
    void act(status.code);
  };
  body.onsubmit = (e) => {
    // Without this the browser would submit the form itself and leave the page.
    e.preventDefault();
    void claim(body, status.rule);
  };
}

// ── actions ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const copyLink = (code: string) => copyText(inviteLink(code), '초대 링크를 복사했어요');

/** What the buttons do, by their `data-ref`. */
const ACTIONS: Readonly<Partial<Record<string, (code: string) => Promise<void>>>> = {
  // Offers the link to the system's share function and copies it if that fails, so the member
  // still ends up with something to send.
  async send(code) {
    const nick = playerName(Auth.user?.nick ?? '');
    const text = outgoing(`${nick}님이 모라솔에 초대했어요! 미니게임 ${GAMES.length}종 · 설치 없이 링크로 바로 시작`);
    const shared = await shareLink({ title: outgoing('모라솔 친구 초대'), text, url: inviteLink(code) });
    if (shared === 'fail') await copyLink(code);
  },
  link: copyLink,
  code: (code) => copyText(code, '초대 코드를 복사했어요'),
};

/**
 * Sends the code as typed and leaves its check to the server. A refusal keeps the sheet and the
 * input as they are, so that the code can be corrected; success loads the status anew and redraws
 * everything.
 */
async function claim(body: HTMLElement, { windowMs, days, games, invitee }: InviteRule): Promise<void> {
  const login = memberLogin();
  const code = $<HTMLInputElement>('input', body)?.value ?? '';
  // On a phone the toast would appear behind the keyboard. With a mouse the player can correct the code at once.
  if (!matchMedia('(pointer: fine)').matches) $('form button', body)?.focus();
  // Ends silently when nobody is signed in as a member any more, or when the account changed
  // before the reply came.
  const answer = login && (await ask(login, 'POST /invite/claim', { code, dev: deviceId() }));
  if (!answer?.mine) return;
  if (!answer.ok) return toast(answer.error.message, 2600);
  // An accepted code does not always earn a reward. Only the state `wait` promises points;
  // otherwise the text says that this device gets none. A window of seven times `DAY` reads as 7
  // days.
  toast(
    answer.reply.state === 'wait'
      ? `초대 코드를 넣었어요 · 가입하고 ${windowMs / DAY}일 안에 ${days}일 이상 ${games}판을 하면 ${invitee}P를 받아요`
      : '초대 코드를 넣었어요 (이 기기로는 초대 보상을 받을 수 없어요)',
    3200,
  );
  // Has its own `try`, since the code is already accepted at this point. If the reload fails, a
  // toast tells why and the old view stays.
  try {
    show(body, await loadInvite());
  } catch (error) {
    toast(messageOf(error));
  }
}

/**
 * Anything can be thrown in JavaScript, so a value that is no Error is turned into text.
 */
const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

// ── markup ───────────────────────────────────────────────────────────────────────────────────────────────────────────

const heading = () => html`<h2 class="sheet-title">${icon('gift')}친구 초대</h2>`;
const notice = (text: string) => html`${heading()}<p class="ref-empty card caption">${text}</p>`;

/**
 * Builds the whole sheet from one status, with no state of its own. The sections on who invited
 * the member and on entering a code depend on `mine` and `canClaim`, so they can come and go when
 * a claim is followed by a redraw.
 */
function view({ code, rule, left, list, mine, canClaim }: InviteStatus): Markup {
  const limit =
    left > 0
      ? `앞으로 30일 동안 ${left}명 더 보상받을 수 있어요`
      : '30일 동안 받을 수 있는 초대 보상(5명)을 다 받았어요 · 친구는 그래도 받아요';
  const friends = list.map((friend) => row(friend.nick, stateHTML(friend, rule), `${monthDay(friend.at)} 가입`));
  return html`${heading()}
    <p class="ref-rule">친구가 내 링크로 가입하고 <b>${rule.windowMs / DAY}일 안에 서로 다른 ${rule.days}일 이상 · ${rule.games}판 이상</b> 하면 <b>나 ${rule.inviter}P · 친구 ${rule.invitee}P</b>를 받아요.</p>
    <div class="ref-code card">
      <div><small class="caption">내 초대 코드</small><b translate="no">${code}</b></div>
      <button type="button" class="btn" data-ref="code">${icon('copy')}복사</button>
    </div>
    <div class="ref-acts">
      <button type="button" class="btn primary" data-ref="send">${icon('share')}초대 링크 보내기</button>
      <button type="button" class="btn" data-ref="link">${icon('copy')}링크 복사</button>
      <p class="caption">${limit}</p>
    </div>
    <section class="ref-part">
      <h3>초대한 친구${list.length > 0 && ` ${list.length}명`}</h3>
      ${list.length ? html`<ul class="rows">${friends}</ul>` : html`<p class="ref-empty card caption">아직 초대한 친구가 없어요</p>`}
    </section>
    ${mine && html`<section class="ref-part"><h3>나를 초대한 친구</h3><ul class="rows">${row(mine.by, stateHTML(mine, rule))}</ul></section>`}
    ${canClaim && claimForm()}
    <ul class="ref-notes caption">${NOTES.map((note) => html`<li>${note}</li>`)}</ul>`;
}

/**
 * `joined` is passed for invited friends but not for the person who invited the member. The nick
 * is marked so that page translators leave it alone.
 */
const row = (nick: string, state: Markup, joined?: string) =>
  html`<li class="row"><span><b translate="no">${shownNick(nick)}</b>${joined && html`<small>${joined}</small>`}</span>${state}</li>`;

/**
 * `paid` and `wait` have their own markup; any other state counts as over, and only `expired` is
 * named as such.
 */
function stateHTML({ state, got, games, days, until }: RefProgress, rule: InviteRule): Markup {
  // A payment of 0 shows no amount, while 50 adds `+50P`.
  if (state === 'paid') return html`<p class="ref-state paid num">받음${got !== 0 && ` +${got}P`}</p>`;
  if (state !== 'wait') return html`<p class="ref-state over">${state === 'expired' ? '기간 지남' : '보상 없음'}</p>`;
  // Both figures are capped at the rule's. With a rule of 5 games on 2 days, a friend with 8 games
  // on 1 day shows 5/5 and 1/2, and so is still waiting for the second day.
  return html`<div class="ref-state num">
    <p>${Math.min(games, rule.games)}/${rule.games}판 · ${Math.min(days, rule.days)}/${rule.days}일</p>
    <small>${monthDay(until)}까지</small>
  </div>`;
}

/**
 * `claim` reads the first input in the sheet's body, so no other input may come before this one.
 * The button has no type and therefore submits, which brings a press and the Enter key to the same
 * handler.
 */
const claimForm = () => html`<form class="ref-part">
    <h3>친구에게 받은 초대 코드가 있나요?</h3>
    <div class="ref-claim field">
      <input maxlength="9" placeholder="7자리 코드" aria-label="초대 코드" autocapitalize="characters" autocomplete="off" spellcheck="false">
      <button class="btn">넣기</button>
    </div>
    <p class="caption">가입하고 7일 안에 한 번만 넣을 수 있어요</p>
  </form>`;

/**
 * `Number` drops leading zeros, so a month 03 and day 05 read `3월 5일`. The day is taken in Korean
 * time, whatever the device's time zone.
 */
function monthDay(at: number): string {
  const [, month, day] = kstDay(at).split('-').map(Number);
  return tr(`${month}월 ${day}일`);
}
