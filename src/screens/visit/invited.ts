// What the visit sheet and the visit page share: reading an invite's reply, and the owner's head line.

import { html, type Markup } from '../../base/html.ts';
import { fields } from '../../base/store.ts';
import type { Cosmetics } from '../../base/terms.ts';
import { DAY } from '../../base/util.ts';
import type { InvitedGarden } from '../../net/routes.ts';
import { avatar } from '../../wallet/cosmetics.ts';
import { cleanFacilities } from '../../wallet/look.ts';
import { readGarden } from '../../wallet/record.ts';

export const INVITED = '초대받은 정원';
export const LOADING = '정원을 불러오는 중…';
export const NOT_LOADED = '정원을 불러오지 못했어요';
export const LINK_ENDED = '초대 링크가 만료됐거나 취소됐어요';

/** Null for a reply without a garden, such as a proxy's page or a body that broke off. */
export function readInvited(reply: unknown): InvitedGarden | null {
  const { nick, cos, garden: layout, fac, expires } = fields(reply);
  const garden = readGarden(layout);
  if (!garden || typeof expires !== 'number') return null;
  return { nick: typeof nick === 'string' ? nick : '', cos: fields(cos), garden, fac: cleanFacilities(fac), expires };
}

/** Rounded up: a link with minutes left still has one day. */
export const daysLeft = (expires: number): number => Math.max(1, Math.ceil((expires - Date.now()) / DAY));

export const shownName = (nick?: string): string => nick || '정원';

/** The owner's avatar beside `heading` and an optional line. */
export const ownerHead = (owner: { nick?: string; cos?: Cosmetics }, heading: Markup, line?: string): Markup =>
  html`<header class="visit-head">
    ${avatar(owner.nick || '?', owner.cos, 60)}<div>${heading}${line && html`<p class="num">${line}</p>`}</div>
  </header>`;
