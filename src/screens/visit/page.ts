// The standalone page behind an invite link. It shows the 2D garden to anybody, and sends no login, cookie or referrer.

import { API } from '../../base/config.ts';
import { DEPLOYMENT } from '../../base/deployment.ts';
import { $, host, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { fields } from '../../base/store.ts';
import { mountGarden } from '../../garden/garden.ts';
import type { InvitedGarden } from '../../net/routes.ts';
import { INVITE_MARK, inviteIn } from '../../social/invite-link.ts';
import { icon } from '../../ui/icons.ts';
import { nameHTML } from '../../wallet/cosmetics.ts';
import { daysLeft, INVITED, LINK_ENDED, LOADING, NOT_LOADED, ownerHead, readInvited, shownName } from './invited.ts';

/** Milliseconds for the request and its whole body. */
const LIMIT = 10_000;
const TRY_LATER = '잠시 뒤에 다시 시도해 주세요';

/**
 * What showFailure() draws. `retry` adds the button and is set by notLoaded() alone: a malformed
 * or ended link would fail the same way again.
 */
interface Failure {
  readonly message: string;
  readonly detail: string;
  readonly retry?: true;
}
const MALFORMED: Failure = { message: '초대 링크가 올바르지 않아요', detail: '받은 링크를 다시 확인해 주세요' };
const ENDED: Failure = { message: LINK_ENDED, detail: '정원 주인에게 새 링크를 부탁해 보세요' };
const notLoaded = (detail: string): Failure => ({ message: NOT_LOADED, detail, retry: true });

/** Counts tries. A try drops its result if a newer one has begun. */
let tries = 0;

export function startVisitPage(): void {
  // Shown only where the deployment has an APK and the browser names Android.
  host('getApp').hidden = !DEPLOYMENT.apk || !navigator.userAgent.includes('Android');
  // The handler is on the host, whose contents are replaced with each notice, so a retry button
  // drawn later works without a listener of its own.
  host('visit').onclick = (e) => {
    if (pressed(e, 'data-retry')) void load();
  };
  addEventListener('hashchange', load); // a second link opened in the same tab does not reload the page
  void load();
}

async function load(): Promise<void> {
  // Taken before the link is checked, so even a malformed link outdates a running request. If a
  // second link opens while try 1 waits, `tries` becomes 2 and the reply to try 1 is dropped.
  const mine = ++tries;
  const invite = inviteIn(location.hash);
  if (!invite) return showFailure(MALFORMED);
  showNotice(html`<p class="visit-blank card" role="status">${LOADING}</p>`);
  const found = await resolve(invite);
  if (mine !== tries) return;
  // Tells the two results apart: a Failure has no `garden` field.
  if ('garden' in found) showGarden(found, invite);
  else showFailure(found);
}

/**
 * Turns a network error or a timeout into a Failure too, so load() needs no catch.
 */
async function resolve(invite: string): Promise<InvitedGarden | Failure> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), LIMIT);
  try {
    const response = await fetch(`${API.base}/garden/resolve`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ invite }),
      cache: 'no-store',
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
      signal: abort.signal,
    });
    // The body is awaited inside the try, so the time limit covers it. A body that is not JSON
    // becomes undefined and the status still decides: a 404 with an HTML page counts as an ended
    // link. If the limit cut the body off, the error is thrown on to the catch.
    return readReply(response, await response.json().catch(() => abort.signal.throwIfAborted()));
  } catch {
    return notLoaded(
      abort.signal.aborted ? `응답이 너무 늦어요 · ${TRY_LATER}` : '인터넷 연결을 확인한 뒤 다시 시도해 주세요',
    );
  } finally {
    clearTimeout(timer);
  }
}

/**
 * A good status is not enough: a reply without a readable garden may be tried again. Only 404
 * means that the link is over; otherwise the server's own message is shown, or the general advice
 * if that is empty or not a string.
 */
function readReply({ ok, status }: Response, body: unknown): InvitedGarden | Failure {
  if (ok) return readInvited(body) ?? notLoaded(TRY_LATER);
  if (status === 404) return ENDED;
  const { m } = fields(body);
  return notLoaded((typeof m === 'string' && m) || TRY_LATER);
}

const showNotice = (notice: Markup): void =>
  put(host('visit'), html`<header class="visit-head"><h1>${INVITED}</h1></header>${notice}`);

const showFailure = ({ message, detail, retry }: Failure): void =>
  showNotice(
    html`<div class="visit-blank card" role="alert">
      ${icon('info')}<b>${message}</b><p>${detail}</p>
      ${retry && html`<button type="button" class="btn" data-retry>다시 시도</button>`}
    </div>`,
  );

/** This page has no 3D view. Its door leads into the app, where a guest can walk in the same garden. */
function showGarden(found: InvitedGarden, invite: string): void {
  const { cos, garden, expires } = found;
  const nick = shownName(found.nick);
  // With 36 hours left, 1.5 days round up to 2.
  const line = `정원에 초대받았어요 · 링크는 ${daysLeft(expires)}일 안에 만료돼요`;
  put(
    host('visit'),
    html`${ownerHead(found, html`<h1>${nameHTML(nick, cos)}</h1>`, line)}
      <div class="garden-stage">
        <div class="garden-box"></div>
        <a class="garden-door" href="/${INVITE_MARK}${invite}">${icon('play')}정원 들어가기</a>
      </div>
      <p class="caption"><span translate="no">${nick}</span>님의 정원이에요. 두 손가락으로 확대하고 둘러볼 수 있어요.</p>`,
  );
  // Looked up after put(), which has just created the box.
  const box = $('.garden-box');
  if (box) mountGarden(box, garden, cos.ground);
}
