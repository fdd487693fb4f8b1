// Invites others to the member's garden: brings the server's copy up to date, requests a link, and offers to send it.

import { ask, type Login, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { $, pressed } from '../base/dom.ts';
import { emit } from '../base/events.ts';
import { html } from '../base/html.ts';
import { canShareLink, copy, shareLink } from '../base/share.ts';
import { playerName } from '../engine/names.ts';
import { openGardenConflict } from '../garden/conflict.ts';
import type { ApiError } from '../net/api.ts';
import { sfx } from '../ui/audio.ts';
import { dialog } from '../ui/dialog.ts';
import { icon } from '../ui/icons.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { Wallet } from '../wallet/wallet.ts';
import { inviteUrl } from './invite-link.ts';
import { outgoing } from './share.ts';
import { setVisibility } from './visibility.ts';

const TOAST_MS = 2600;
const UNKNOWN_ITEMS = '정원에 아직 확인되지 않은 아이템이 있어요. 정원 꾸미기에서 확인해 주세요';
const NOT_SAVED = '인터넷에 연결해서 정원을 저장한 뒤 초대할 수 있어요';

/** An invite is being made. Further presses are ignored, as each would use up one of the account's links. */
let busy = false;

/**
 * The login is taken once and handed to every step. After each wait the steps compare it with the
 * account signed in by then, so a change of account ends the flow without a link or a message for
 * the wrong member.
 */
export async function inviteGarden(button?: HTMLElement): Promise<void> {
  const login = memberLogin();
  if (!login) return toast('정원 초대는 가입한 계정에서 할 수 있어요');
  if (busy) return;
  // Set before the first `await`; otherwise a second press could slip in while the first one
  // waits.
  busy = true;
  button?.classList.add('busy');
  try {
    // The nick is read now, together with the login, since it ends up in the message that is sent
    // with the link.
    await makeInvite(login, Auth.user?.nick ?? '');
  } finally {
    // Runs after a refusal, an early return and an exception alike. If it were skipped, every
    // later press would be ignored until the page is loaded again.
    busy = false;
    button?.classList.remove('busy');
  }
}

async function makeInvite(login: Login, nick: string): Promise<void> {
  // Consent comes first, so that declining leaves the garden unsaved, unshared and still private.
  if (Wallet.vis === 'private' && !(await switchToLinkOnly(login))) return;
  const rev = await savedRev(login.uid, login.tok);
  if (rev === null) return;
  const answer = await ask(login, 'POST /garden/share', { rev });
  // Checked before `ok`, because neither the link nor the error may be shown once the account has
  // changed.
  if (!answer.mine) return;
  if (!answer.ok) return explainRefusal(login, answer.error);
  sfx.ui();
  showInvite(inviteUrl(answer.reply.invite), answer.reply.days, nick);
}

async function switchToLinkOnly({ uid, tok }: Login): Promise<boolean> {
  const yes = await dialog({
    title: '정원이 나만 보기예요',
    body: html`초대 링크를 받은 사람이 볼 수 있게 공개 범위를 <b>링크로만</b>으로 바꿀까요?`,
    ok: '바꾸고 초대하기',
  });
  // The dialog can stay open for long, so the account is checked again before its visibility is
  // changed. The change is quiet because the invite sheet follows it.
  return yes && Auth.is(uid, tok) && setVisibility('link', { quiet: true });
}

/** The server's revision of this device's layout, saved first if need be. Null after showing why there is none. */
async function savedRev(uid: string, tok: string | null): Promise<number | null> {
  // Without a sync for this account the wallet cannot tell which revision the server holds.
  if (!Wallet.syncedWith(uid)) await Wallet.sync(uid, tok);
  if (!Auth.is(uid, tok)) return null;
  // A known revision means that the layout needs no save. In the tests an untouched garden at
  // revision 3 returns 3 here, while an edited one has null, is saved below and returns 4.
  if (Wallet.gardenRev !== null) return Wallet.gardenRev;

  // A conflict that is already known is not saved again; it goes straight to the sheet where the
  // member settles it.
  const result = Wallet.conflict ? 'conflict' : await Wallet.saveGarden(uid, tok);
  if (!Auth.is(uid, tok)) return null;
  // Read from the wallet again, as the save has replaced the null found above.
  if (result === 'saved') return Wallet.gardenRev;
  if (result === 'conflict') openGardenConflict(() => emit('qm:data'));
  else toast(result === 'items' ? UNKNOWN_ITEMS : NOT_SAVED, TOAST_MS);
  return null;
}

async function explainRefusal({ uid, tok }: Login, { status, code, message }: ApiError): Promise<void> {
  // A 409 means that the revision sent is no longer the server's. Other refusals end with a toast,
  // since a sync would not change their outcome.
  if (status !== 409) return toast(code === 'offline' ? '인터넷에 연결한 뒤 초대할 수 있어요' : message, TOAST_MS);
  // Fetches the newer revision, so that the next press sends that one. The request is not repeated
  // here: the member has to press again.
  await Wallet.sync(uid, tok);
  if (Auth.is(uid, tok)) toast('정원이 방금 바뀌었어요. 한 번 더 눌러 주세요');
}

// ── the invite sheet ─────────────────────────────────────────────────────────────────────────────────────────────────

function showInvite(url: string, days: number, nick: string): void {
  // Decides whether the share button exists, and which button is the primary one: without sharing,
  // that is the copy button.
  const canShare = canShareLink();
  const body = sheet.open(
    html`<h2 class="sheet-title">${icon('share')}정원 초대 링크</h2>
      <p class="invite-lead">링크를 받은 사람은 로그인하지 않아도 <b>지금 서버에 저장된 내 정원</b>을 구경할 수 있어요. 꾸미기는 나만 할 수 있어요.</p>
      <p class="invite-link card" translate="no">${url}</p>
      <ul class="invite-notes caption">
        <li>${icon('user')}받은 사람이 링크를 다른 사람에게 다시 보낼 수 있어요</li>
        <li>${icon('clock')}${days}일 뒤에 저절로 만료돼요</li>
        <li>${icon('shield')}프로필 › 정원 › 공개 범위에서 언제든 모든 링크를 취소할 수 있어요</li>
      </ul>
      <div class="invite-acts">
        ${canShare && html`<button type="button" class="btn primary" data-send="share">${icon('share')}공유하기</button>`}
        <button type="button" class="btn ${!canShare && 'primary'}" data-send="copy">${icon('copy')}링크 복사</button>
      </div>`,
    { style: '--c1:var(--mint)' },
  );
  // One handler serves both buttons. A press elsewhere in the sheet finds no `data-send` and does
  // nothing.
  body.onclick = (e) => {
    const way = pressed(e, 'data-send')?.value;
    if (!way) return;
    sfx.ui();
    void (way === 'share' ? sendLink(url, nick) : copyLink(url));
  };
}

async function sendLink(url: string, nick: string): Promise<void> {
  const text = outgoing(`${playerName(nick)}님의 모라솔 정원에 놀러 오세요!`);
  const shared = await shareLink({ title: outgoing('모라솔 정원 초대'), text, url });
  // Only `fail` leads to copying; with any other result the clipboard is left as it is.
  if (shared === 'fail') await copyLink(url);
}

/** If the clipboard refuses, selects the link in the sheet, so that a long press copies it. */
async function copyLink(url: string): Promise<void> {
  try {
    await copy(url);
    toast('초대 링크를 복사했어요');
  } catch {
    // The sheet may have been closed while the clipboard was asked, so the link can be gone.
    const box = $('.invite-link');
    if (box) getSelection()?.selectAllChildren(box);
    toast('링크를 길게 눌러 복사해 주세요', TOAST_MS);
  }
}
