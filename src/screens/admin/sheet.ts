// The sheet "운영 현황": the admin's report inside the app.

import { fetchReply } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { HOST } from '../../base/config.ts';
import { put } from '../../base/dom.ts';
import { type Content, html } from '../../base/html.ts';
import { sleep } from '../../base/util.ts';
import { byId } from '../../catalogue/index.ts';
import { ApiError } from '../../net/api.ts';
import { Presence } from '../../social/presence.ts';
import { icon } from '../../ui/icons.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { adminHTML, REFRESH_MS } from './view.ts';

const ADMINS_ONLY = '관리자만 볼 수 있어요';

const frame = (content: Content) => html`<h2 class="sheet-title">${icon('chart')}운영 현황</h2>${content}`;
const status = (text: string) => html`<p class="adm-status card caption">${text}</p>`;

/** Opens the sheet for an admin, and keeps it up to date until it closes. */
export async function showAdminSheet(): Promise<void> {
  if (!Auth.user?.admin) return;
  const body = sheet.open(frame(status('불러오는 중…')));
  // Closing the sheet takes `body` out of the document, which ends the loop. That is noticed only
  // after the current sleep, so the loop can outlive the sheet by up to `REFRESH_MS`.
  while (body.isConnected) {
    // A hidden page skips the request but keeps the loop turning, so loading resumes at the first
    // turn after it is visible again.
    if (!document.hidden) await load(body);
    await sleep(REFRESH_MS);
  }
}

/**
 * Catches its own errors, so one failed request does not end the loop in `showAdminSheet`.
 */
async function load(body: HTMLElement): Promise<void> {
  try {
    const record = await fetchReply('GET /admin/live', {}, {});
    Presence.set(record.online);
    const note = html`<p class="caption">접속 신호 없이 숫자만 보려면 브라우저에서 ${new URL(HOST).host}/admin/ 을 여세요.</p>`;
    // Drawing stays inside the `try`: `adminHTML` throws on an incomplete record, and the failure
    // text then replaces the report.
    put(body, frame(html`${adminHTML(record, (id) => byId(id)?.name)}${note}`));
  } catch (error) {
    // The sheet can close while the request runs; its failure then brings up no toast.
    if (!body.isConnected) return;
    const isRefused = error instanceof ApiError && error.status === 403;
    put(body, frame(status(isRefused ? ADMINS_ONLY : '불러오지 못했어요 · 인터넷 연결을 확인해 주세요')));
    if (isRefused) toast(ADMINS_ONLY);
  }
}
