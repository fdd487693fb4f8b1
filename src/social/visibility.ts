// Who may see the member's garden: the request that changes it, and the sheet that also revokes invite links.

import { ask, type Login, memberLogin } from '../account/ask.ts';
import { isCurrentLogin } from '../account/player.ts';
import { pressed } from '../base/dom.ts';
import { html, type Markup } from '../base/html.ts';
import type { GardenVisibility } from '../base/terms.ts';
import { patch } from '../base/util.ts';
import { sfx } from '../ui/audio.ts';
import { dialog } from '../ui/dialog.ts';
import { icon } from '../ui/icons.ts';
import { redraw } from '../ui/redraw.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { readVisibility } from '../wallet/record.ts';
import { Wallet } from '../wallet/wallet.ts';

const CHOICES: readonly GardenVisibility[] = ['public', 'link', 'private'];
export const VIS_LABEL: Readonly<Record<GardenVisibility, string>> = {
  public: '모두 공개',
  link: '링크로만',
  private: '나만 보기',
};
const VIS_NOTE: Readonly<Record<GardenVisibility, string>> = {
  public: '랭킹에서 누구나 내 정원을 구경할 수 있어요 · 초대 링크로도 볼 수 있어요',
  link: '초대 링크를 받은 사람만 볼 수 있어요 · 랭킹에서는 닉네임과 기록만 보여요',
  private: '나만 볼 수 있어요 · 지금까지 보낸 초대 링크도 모두 막혀요',
};
const TOAST_MS = 2400;

const revokedText = (links: number) => `초대 링크 ${links}개를 취소했어요`;

/** The last change sent. The next one waits for its reply, or the two might reach the server in reverse. */
let lastChange: Promise<unknown> = Promise.resolve();
/** The last change has no reply yet, or has failed: the server may have another visibility than the wallet. */
let isUnconfirmed = false;

/** Returns whether the server took the change. `quiet` leaves out the toast of a success. */
export async function setVisibility(vis: GardenVisibility, { quiet = false } = {}): Promise<boolean> {
  const login = memberLogin();
  const change = lastChange.then(() =>
    login && isCurrentLogin(login.uid, login.tok) ? ask(login, 'POST /garden/vis', { vis }) : null,
  );
  lastChange = change;
  isUnconfirmed = true;
  const answer = await change;
  if (!answer?.mine) return false;
  if (!answer.ok) {
    toast(answer.error.code === 'offline' ? '인터넷에 연결한 뒤 바꿀 수 있어요' : answer.error.message, TOAST_MS);
    return false;
  }
  const { revoked } = answer.reply;
  isUnconfirmed = change !== lastChange;
  Wallet.setVis(readVisibility(answer.reply.vis));
  const tail = revoked > 0 ? ` · ${revokedText(revoked)}` : '';
  if (!quiet) toast(`정원 공개 범위: ${VIS_LABEL[Wallet.vis]}${tail}`, TOAST_MS);
  return true;
}

// ── the sheet ────────────────────────────────────────────────────────────────────────────────────────────────────────

interface Privacy {
  readonly login: Login;
  readonly body: HTMLElement;
  /** The number of live invite links; null while it is unknown. */
  invites: number | null;
  loading: boolean;
  /** The player has changed the visibility in this sheet. */
  changed: boolean;
}

/** `after` runs when the sheet closes. */
export async function openGardenPrivacy(after?: () => void): Promise<void> {
  const login = memberLogin();
  if (!login) return toast('정원 공개 범위는 가입한 계정에서 정할 수 있어요');
  const state = { invites: null, loading: true, changed: false };
  const privacy: Privacy = { ...state, login, body: sheet.open(view(state), { onClose: after }) };
  privacy.body.onclick = (e) => {
    const vis = pressed(e, 'data-vis')?.value;
    if (vis) void choose(privacy, readVisibility(vis));
    else if (pressed(e, 'data-revoke')) void revokeAll(privacy);
  };
  await loadCount(privacy);
}

function update(privacy: Privacy, changes: Partial<Privacy>): void {
  patch(privacy, changes);
  if (privacy.body.isConnected) redraw(privacy.body, view(privacy));
}

async function loadCount(privacy: Privacy): Promise<void> {
  const answer = await ask(privacy.login, 'GET /garden/self', {});
  if (!answer.ok || !answer.mine) return update(privacy, { loading: false });
  const { invites, vis } = answer.reply;
  // A slow reply may describe the time before the player's change, and must not undo it.
  if (vis && !privacy.changed) Wallet.setVis(readVisibility(vis));
  update(privacy, { loading: false, invites: privacy.invites ?? invites });
}

async function choose(privacy: Privacy, vis: GardenVisibility): Promise<void> {
  if (vis === Wallet.vis && !isUnconfirmed) return;
  sfx.ui();
  if (vis === 'private' && privacy.invites && !(await confirmPrivate())) return;
  if (await setVisibility(vis)) update(privacy, { changed: true, invites: vis === 'private' ? 0 : privacy.invites });
}

const confirmPrivate = () =>
  dialog({
    title: '나만 보기로 바꿀까요?',
    body: '지금까지 보낸 초대 링크가 모두 막혀요. 다시 공개해도 예전 링크는 살아나지 않아요.',
    ok: '나만 보기',
  });

async function revokeAll(privacy: Privacy): Promise<void> {
  sfx.ui();
  const yes = await dialog({
    title: '초대 링크를 모두 취소할까요?',
    body: '이미 보낸 링크로는 더 이상 정원을 볼 수 없어요. (이미 본 화면이나 캡처까지 지울 수는 없어요)',
    ok: '모두 취소',
    cancel: '링크 남기기',
    danger: true,
  });
  if (!yes) return;
  const answer = await ask(privacy.login, 'POST /garden/share/revoke', {});
  if (!answer.mine) return;
  if (!answer.ok) {
    return toast(answer.error.code === 'offline' ? '인터넷에 연결한 뒤 취소할 수 있어요' : answer.error.message);
  }
  toast(revokedText(answer.reply.revoked));
  update(privacy, { invites: 0 });
}

const view = ({ invites, loading }: Pick<Privacy, 'invites' | 'loading'>): Markup => html`
  <h2>정원 공개 범위</h2>
  <div class="vis-choices" role="group" aria-label="공개 범위">${CHOICES.map(choice)}</div>
  <section class="vis-links">
    <h3>초대 링크</h3>
    <p class="${loading && invites === null && 'waits'}">${countText(invites)} · 링크는 7일 뒤 만료돼요</p>
  </section>
  <div class="invite-acts">
    <button type="button" class="btn" data-revoke ${!invites && 'disabled'}>모든 초대 링크 취소</button>
    <button type="button" class="btn" data-close>닫기</button>
  </div>`;

const choice = (vis: GardenVisibility) =>
  html`<button type="button" class="row card" data-vis="${vis}" aria-pressed="${String(vis === Wallet.vis)}">
    <span><b>${VIS_LABEL[vis]}</b><small>${VIS_NOTE[vis]}</small></span><i>${icon('check')}</i>
  </button>`;

function countText(invites: number | null): Markup {
  if (invites === null) return html`쓸 수 있는 초대 링크 수를 불러오지 못했어요`;
  return invites > 0
    ? html`쓸 수 있는 초대 링크가 <b>${invites}개</b> 있어요`
    : html`지금 쓸 수 있는 초대 링크가 없어요`;
}
