// The sheet in which the player looks at another player's garden, from a ranking row or an invite link.

import { Auth } from '../../account/auth.ts';
import { $, pressed } from '../../base/dom.ts';
import { type Content, html, type Markup } from '../../base/html.ts';
import type { BoardLevel, GardenVisibility } from '../../base/terms.ts';
import { tr } from '../../base/tr.ts';
import { hasLevels } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { lvLabel } from '../../engine/levels.ts';
import { openGardenEditor } from '../../garden/editor.ts';
import { enterGardenOf } from '../../garden/enter.ts';
import { type GardenView, mountGardenView } from '../../garden/mini.ts';
import type { GardenVisit } from '../../garden/view-data.ts';
import { Api, ApiError } from '../../net/api.ts';
import type { BoardEntry, InvitedGarden } from '../../net/routes.ts';
import { dropTabDemand } from '../../offline/demand.ts';
import { fmtRankValue, visitOf } from '../../ranking/boards.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { sheet } from '../../ui/sheet.ts';
import { nameHTML } from '../../wallet/cosmetics.ts';
import { cleanFacilities, lookFrom } from '../../wallet/look.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { daysLeft, INVITED, LINK_ENDED, LOADING, NOT_LOADED, ownerHead, readInvited, shownName } from './invited.ts';

const OFFLINE = `${NOT_LOADED} · 인터넷 연결을 확인해 주세요`;

interface Options {
  /** The line under the name. */
  readonly sub?: string;
  /** The action of a retry button beside an error. Absent: no button. */
  readonly retry?: () => void;
  /** Replaces the usual line under the garden. */
  readonly note?: Markup;
}

export async function openVisit(entry: BoardEntry, game: GameData, level: BoardLevel | null): Promise<void> {
  const { uid, nick, rank } = entry;
  const board = hasLevels(game) && level ? [game.name, lvLabel(game, level)] : [game.name];
  const sub = `${[...board, `${rank}위`].map(tr).join(' ')} · ${fmtRankValue(game, entry, level)}`;
  const me = uid === Auth.user?.id;
  const loading = openLoading(nameHTML(nick));
  const { offline, ...found } = await visitOf(uid);
  if (!loading.isWanted) return;
  const error = offline ? OFFLINE : undefined;
  openGardenVisit({ ...found, nick, me, error }, { sub, retry: () => openVisit(entry, game, level) });
}

export async function openInviteVisit(invite: string): Promise<void> {
  const loading = openLoading(INVITED);
  const found = await resolve(invite);
  if (!loading.isWanted) return;
  if ('error' in found) {
    const retry = found.error.includes('연결') ? () => openInviteVisit(invite) : undefined;
    openGardenVisit({ nick: INVITED, garden: null, error: found.error }, { retry });
    return;
  }
  const note = html`${plainName(found.nick)}님이 보내 준 초대 링크로 구경하는 중이에요 · 꾸미기는 주인만 할 수 있어요 · 링크는 <span>${daysLeft(found.expires)}</span>일 안에 만료돼요`;
  openGardenVisit(found, { sub: '초대 링크로 놀러 왔어요', note });
}

async function resolve(invite: string): Promise<InvitedGarden | { readonly error: string }> {
  try {
    // A success without a garden comes from a proxy or a captive portal, so it counts as no connection.
    return readInvited(await Api.post('/garden/resolve', { invite }, { auth: false })) ?? { error: OFFLINE };
  } catch (error) {
    if (!(error instanceof ApiError)) return { error: NOT_LOADED };
    if (error.status === 404) return { error: LINK_ENDED };
    return { error: error.code === 'offline' ? OFFLINE : error.message || NOT_LOADED };
  }
}

/** Has the size of the visit sheet that follows. `isWanted` turns false as soon as the sheet starts to close. */
function openLoading(heading: Content): { readonly isWanted: boolean } {
  const loading = { isWanted: true };
  sheet.open(
    html`<header class="visit-head"><h2>${heading}</h2></header>
      <p class="visit-blank card" role="status">${LOADING}</p>
      <button type="button" class="btn wide" data-close>닫기</button>`,
    { onLeave: () => (loading.isWanted = false) },
  );
  return loading;
}

function openGardenVisit(visit: GardenVisit, { sub, retry, note }: Options): HTMLElement {
  const { nick, cos, garden, me } = visit;
  const name = nick === INVITED ? nick : nameHTML(shownName(nick), cos); // a heading is translated, a nickname is not
  const line = footLine(visit, note);
  let view: GardenView | undefined;
  const body = sheet.open(
    html`${ownerHead(visit, html`<h2>${name}${me && html`<small>나</small>`}</h2>`, sub)}
      ${mainBlock(visit, Boolean(retry))}
      <div class="visit-foot">
        ${line && html`<p class="caption">${line}</p>`}
        ${
          me
            ? html`<button type="button" class="btn wide primary" data-visit="edit">${icon('edit')}내 정원 꾸미기</button>`
            : html`<button type="button" class="btn wide" data-close>닫기</button>`
        }
      </div>`,
    { style: '--c1:var(--mint)', onClose: () => view?.dispose(), onLeave: dropTabDemand },
  );

  const enter = () => enterGardenOf(visit);
  const box = $('.garden-box', body);
  if (box && garden) {
    const data = { garden, groundId: cos?.ground, look: lookFrom(cos, nick), nick, fac: cleanFacilities(visit.fac) };
    view = mountGardenView(box, data, { onTap: enter });
  }
  const actions: Readonly<Record<string, (() => void) | undefined>> = { enter, retry, edit: editOwnGarden };
  body.onclick = (e) => {
    const act = actions[pressed(e, 'data-visit')?.value ?? ''];
    if (!act) return;
    sfx.ui();
    act();
  };
  return body;
}

function editOwnGarden(): void {
  sheet.close(true);
  openGardenEditor();
}

const plainName = (nick?: string) => html`<span translate="no">${shownName(nick)}</span>`;

function mainBlock({ error, hidden, garden }: GardenVisit, canRetry: boolean): Markup {
  if (error) {
    return html`<div class="visit-blank card">
      ${icon('info')}<b>${error}</b>
      ${canRetry && html`<button type="button" class="btn" data-visit="retry">다시 시도</button>`}
    </div>`;
  }
  if (hidden || !garden) {
    return html`<div class="visit-blank card">${icon('lock')}<b>정원이 공개되지 않았어요</b></div>`;
  }
  return html`<div class="garden-stage">
    <div class="garden-box"></div>
    <button type="button" class="garden-door" data-visit="enter">${icon('play')}정원 들어가기</button>
  </div>`;
}

const OWN_LINE: Readonly<Record<GardenVisibility, string>> = {
  public: '내 정원이에요. 다른 사람들도 이렇게 보게 돼요.',
  link: '내 정원이에요. 초대 링크를 받은 사람만 볼 수 있어요.',
  private: '내 정원이에요. 나만 볼 수 있어요.',
};

function footLine({ me, garden, nick }: GardenVisit, note?: Markup): Content | null {
  if (me) return OWN_LINE[Wallet.vis];
  if (note) return note;
  return (
    garden && html`${plainName(nick)}님의 정원이에요. 미니어처를 누르면 들어가서 구경할 수 있어요 (꾸미기는 주인만).`
  );
}
