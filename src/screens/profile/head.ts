// The top of the profile: who the player is, and the shortcuts of a member or the sign-up call for a guest.

import { CHANNELS } from '../../ads/channels.ts';
import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import type { User } from '../../net/routes.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { avatar, myCos, nameHTML } from '../../wallet/cosmetics.ts';
import { walletInner } from '../../wallet/points.ts';

/**
 * For a guest `!guest` is false and the button is left out. Its `data-act`, like the others here,
 * is looked up in the `ACTIONS` of profile.ts.
 */
export const titleBar = ({ guest }: User): Markup => html`<h1>프로필</h1>
  ${!guest && html`<button type="button" class="icon-btn" data-act="nick" aria-label="닉네임 변경">${icon('edit')}</button>`}`;

/**
 * The email is marked `translate="no"` so that a browser's page translation leaves it as it is.
 */
export const head = ({ nick, email, guest }: User): Markup => html`${avatar(nick, myCos(), 68)}
  <div>
    <h2>${nameHTML(nick, myCos())}</h2>
    ${guest ? html`<p>게스트 · 랭킹에 참여하지 않아요</p>` : html`<p translate="no">${email}</p>`}
  </div>`;

export function shortcuts({ guest, admin }: User): Markup {
  // Returning here keeps the points, admin and invitation rows out of a guest's profile; the
  // sign-up card takes their place.
  if (guest) {
    return html`<div class="profile-join card">
      <div><b>가입하고 랭킹에 도전하세요</b><p>지금까지의 기록도 그대로 옮겨 드려요.</p></div>
      <button type="button" class="btn primary" data-act="signup">가입하기</button>
    </div>`;
  }
  // The shell keeps every `data-wallet` element at the current balance.
  return html`<div class="rows">
    <button type="button" class="row profile-points" data-act="points">
      <span><small>${trAs('게임 포인트', '프로필의 게임 포인트')}</small><span data-wallet>${walletInner()}</span></span><span class="more">${CHANNELS.rewarded ? '내역 · 광고 ›' : '내역 ›'}</span>
    </button>
    ${admin && shortcut('adminlive', 'chart', '운영 현황 (관리자)', '접속 · 방문', '보기 ›')}
    ${shortcut('refinvite', 'gift', '친구 초대', '나 200P · 친구 100P', '링크 보내기 ›')}
  </div>`;
}

/**
 * `act` must be a key of `ACTIONS` in profile.ts, since a click on an unknown one does nothing.
 * The points row is written out above because it holds live wallet markup, while `title` and
 * `line` here are plain strings.
 */
const shortcut = (act: string, picture: IconName, title: string, line: string, more: string) =>
  html`<button type="button" class="row" data-act="${act}">
    ${icon(picture)}<span><b>${title}</b><small>${line}</small></span><span class="more">${more}</span>
  </button>`;
