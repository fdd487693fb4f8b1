// The entry of the admin page. It imports nothing of the running app, so that opening it counts as no visit.

import { $, host, put } from '../../base/dom.ts';
import { html } from '../../base/html.ts';
import { fields, storage, tabStorage } from '../../base/store.ts';
import { Api, ApiError } from '../../net/api.ts';
import { deviceId } from '../../net/ids.ts';
import { adminHTML, REFRESH_MS } from '../../screens/admin/view.ts';

/** Game names by id. The build writes them in (tools/vite/pages.ts), so that this page needs no catalogue. */
declare const GAME_NAMES: Readonly<Record<string, string>>;

/** The per-tab key of the login made on this page. */
const OWN_LOGIN = 'qm.admin';
const NOT_ADMIN = '관리자 계정이 아니에요.';
/** The login form's message for each status that ends the login. */
const REFUSED = new Map([
  [401, '다시 로그인해 주세요.'],
  [403, NOT_ADMIN],
]);

const names = new Map(Object.entries(GAME_NAMES));
const [box, buttons] = [host('adminBox'), host('adminButtons')];
/** True when the token in use is not the web app's, and may be signed out here. */
let isOwnLogin = false;
let timer = 0;

async function start(ownToken = tokenIn(tabStorage.read(OWN_LOGIN, null))): Promise<void> {
  const token = ownToken ?? tokenIn(storage.read('qm.session', null));
  if (!token) return showLogin();
  isOwnLogin = ownToken !== null;
  Api.setToken(token);
  put(box, html`<p class="adm-status card caption">불러오는 중…</p>`);
  if (!(await load())) return;
  buttons.hidden = false;
  timer = window.setInterval(() => document.hidden || load(), REFRESH_MS);
}

/** Returns whether the report was drawn. A reply that arrives after the login has ended is dropped. */
async function load(): Promise<boolean> {
  const { token } = Api;
  try {
    const record = await Api.get('/admin/live');
    if (Api.token !== token) return false;
    if (!record) throw new Error('No report in the reply');
    const report = adminHTML(record, (id) => names.get(id));
    put(box, html`${report}<p class="caption">마지막으로 불러온 시각 ${new Date().toLocaleTimeString('ko-KR')}</p>`);
    return true;
  } catch (error) {
    if (Api.token === token) showFailure(error instanceof ApiError ? error : null);
    return false;
  }
}

function showFailure(error: ApiError | null): void {
  const refusal = REFUSED.get(error?.status ?? 0);
  if (refusal) {
    showLogin(refusal);
    return;
  }
  const line = document.createElement('p');
  line.className = 'adm-error';
  line.textContent = error?.message ?? '불러오지 못했어요';
  box.prepend(line);
}

// ── the login ────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Forgets the login in use and shows the form. */
function showLogin(message = ''): void {
  storeToken(null);
  Api.setToken(null);
  clearInterval(timer);
  buttons.hidden = true;
  put(
    box,
    html`<form class="adm-login field card">
      <input name="email" type="email" placeholder="관리자 이메일" aria-label="관리자 이메일" autocomplete="username" required>
      <input name="password" type="password" placeholder="비밀번호" aria-label="비밀번호" autocomplete="current-password" required>
      <button class="btn primary">로그인</button>
      <p class="hint" role="alert">${message}</p>
    </form>`,
  );
}

async function submit(form: HTMLFormElement): Promise<void> {
  const [button, hint] = [$<HTMLButtonElement>('button', form), $('.hint', form)];
  if (!button || !hint) return;
  button.disabled = true;
  hint.textContent = '';
  hint.textContent = await logIn(new FormData(form));
  button.disabled = false;
}

/** Returns the message for the form, which is empty after a success. */
async function logIn(typed: FormData): Promise<string> {
  const [email, password] = [String(typed.get('email')).trim(), String(typed.get('password'))];
  try {
    const reply = await Api.post('/login', { email, password, admin: true, dev: deviceId() }, { auth: false });
    if (!reply?.token) throw new Error('No token in the reply');
    if (!reply.user.admin) {
      logOut(reply.token);
      return NOT_ADMIN;
    }
    storeToken(reply.token);
    void start(reply.token);
    return '';
  } catch (error) {
    return error instanceof ApiError ? error.message : '로그인하지 못했어요.';
  }
}

const logOut = (tok: string): void => void Api.post('/logout', {}, { tok }).catch(() => {});

function tokenIn(record: unknown): string | null {
  const { token } = fields(record);
  return typeof token === 'string' ? token : null;
}

/** Without storage the login lasts until the page is loaded again. */
function storeToken(token: string | null): void {
  if (token) tabStorage.write(OWN_LOGIN, { token });
  else tabStorage.remove(OWN_LOGIN);
}

box.addEventListener('submit', (e) => {
  e.preventDefault();
  if (e.target instanceof HTMLFormElement) void submit(e.target);
});
host('adminRefresh').addEventListener('click', load);
host('adminLeave').addEventListener('click', () => {
  if (isOwnLogin && Api.token) logOut(Api.token);
  showLogin();
});
void start();
