import { Auth } from '../account/auth.ts';
import { storedUserId } from '../account/stored-session.ts';
import { replacePage } from '../base/back-guard.ts';
import { host } from '../base/dom.ts';
import { insist } from '../base/lost-files.ts';
import { isWeb, onBack } from '../base/native.ts';
import { urlOf } from '../base/route.ts';
import { SecureScreen } from '../base/secure-screen.ts';
import { onPageReturn } from '../base/store.ts';
import { serverAnswers } from '../offline/demand.ts';
import { dialog } from '../ui/dialog.ts';
import { carryToasts, showCarriedToasts } from './carried-toast.ts';
import type { ScreenId } from './layer.ts';

// Opens and closes the account screens. In the Android shell they cover the app. A browser shows them in a separate
// document, where no ad script runs. Their code is loaded on first use.

const DOCUMENT = '/auth.html';

export const showWelcome = (): void => show('welcome');
export const showLogin = (): void => show('login');
export const showSignup = (): void => show('signup');
const ways = { welcome: showWelcome, login: showLogin, signup: showSignup, close: hideAuth };

/** Counts screen changes, so that a screen whose code loads late is not drawn over a newer one. */
let changes = 0;
let offBack = (): void => {};

function show(id: ScreenId): void {
  if (isWeb && !(inDocument() && params().get('auth'))) {
    if (Auth.user) openAbove(Auth.user.id, documentFor(id));
    else leaveFor(documentFor(id));
    return;
  }
  const stored = storedUserId();
  if (isAbove() && stored && stored !== 'guest') {
    hideAuth(); // a member comes here only by the browser's forward button
    return;
  }
  Auth.cancel();
  SecureScreen.auth(true);
  const change = ++changes;
  const load = () => import('./layer.ts');
  (isWeb ? insist(load) : load()).then(({ draw }) => {
    if (change !== changes) return;
    const back = draw(id, ways);
    offBack();
    offBack = onBack(() => {
      back?.();
      return Boolean(back);
    });
  }, notLoaded);
}

export function hideAuth(): void {
  Auth.cancel();
  SecureScreen.auth(false);
  changes++;
  if (isWeb && inDocument()) {
    leaveFor(returnAddress(), isAbove());
    return;
  }
  offBack();
  host('app').inert = false;
  host('auth').hidden = true;
  host('auth').replaceChildren();
}

function leaveFor(address: string, isBelow = false): void {
  carryToasts();
  replacePage(address, isBelow);
}

/** Opens the sign-in document above the app, so that a back press returns there even if the document was not touched. */
function openAbove(uid: string, address: string): void {
  carryToasts();
  // A sign-in leads back here, and the browser may have kept the page.
  onPageReturn(() => {
    if (storedUserId() !== uid) location.reload();
  });
  location.assign(address);
}
/** Whether the app lies below this document in the history. A copied address has another referrer, or none. */
const isAbove = (): boolean => params().has('above') && document.referrer.startsWith(`${location.origin}/`);

const offFirstChange = Auth.onChange(() => {
  offFirstChange();
  showCarriedToasts();
});

async function notLoaded(): Promise<void> {
  const retry = await dialog({
    title: '화면을 불러오지 못했어요',
    body: (await serverAnswers()) ? '앱을 다시 열면 계속할 수 있어요.' : '인터넷 연결을 확인해 주세요.',
    ok: '다시 시도',
    cancel: '돌아가기',
  });
  if (retry) location.reload();
  else hideAuth();
}

const inDocument = (): boolean => location.pathname === DOCUMENT;
const params = (): URLSearchParams => new URLSearchParams(location.search);

/**
 * The sign-in document's address for a screen: `next` is the return address; other parameters are kept. The fragment
 * stays a fragment, so that no server sees an invite or a room's password.
 */
function documentFor(id: ScreenId): string {
  const query = params();
  query.delete('auth');
  const search = String(query) && `?${query}`;
  const next = inDocument() ? '/' : location.pathname + search;
  query.delete('next');
  const auth = id === 'welcome' ? '1' : id;
  if (Auth.user) query.set('above', '1');
  return `${DOCUMENT}?${new URLSearchParams([['auth', auth], ['next', next], ...query])}${location.hash}`;
}

/** The address to return to. `next` is untrusted, so anything outside this origin gives "/". */
function returnAddress(): string {
  const next = (params().get('next') ?? '/') + location.hash;
  const { href, pathname } = urlOf(next, location.origin) ?? new URL('/', location.origin);
  // Return the full URL: a bare path like "//other.example" would lead to another site.
  return href.startsWith(`${location.origin}/`) && pathname !== DOCUMENT ? href : '/';
}
