import { DEPLOYMENT } from '../base/deployment.ts';
import { pressed } from '../base/dom.ts';
import { emit } from '../base/events.ts';
import { html, type Markup } from '../base/html.ts';
import { isAndroid, isIOS, isStandalone, isWeb } from '../base/native.ts';
import { storage } from '../base/store.ts';
import { sitePage } from '../i18n/lang.ts';
import type { IconName } from '../ui/icon-names.ts';
import { icon } from '../ui/icons.ts';
import { LATEST_APK } from './download.ts';

// The banner that offers to install the app: the browser's own install prompt, a hint on iOS, the APK on Android.

/** Chromium's `beforeinstallprompt` event, which lets the page show the install prompt later. */
interface InstallOffer extends Event {
  prompt(): Promise<unknown>;
  readonly userChoice: Promise<{ readonly outcome: 'accepted' | 'dismissed' }>;
}
let offer: InstallOffer | undefined;

const HINT = 'qm.installHint';
const APK_HINT = 'qm.apkHint';

/** True on localhost, where neither the install banner nor the service worker is wanted by default. */
export const isLocal = (): boolean => /^(localhost|127\.0\.0\.1)$/.test(location.hostname);

export function followInstall(): void {
  addEventListener('beforeinstallprompt', (e) => {
    e.preventDefault();
    offer = e as InstallOffer;
    emit('qm:data');
  });
  addEventListener('appinstalled', () => {
    offer = undefined;
    storage.write(HINT, 'done');
    emit('qm:data');
  });
}

const NOTHING = html``;
export function installBanner(): Markup {
  if (!isWeb || isStandalone()) return NOTHING;
  if (isAndroid && DEPLOYMENT.apk) return storage.read(APK_HINT, '') ? NOTHING : apkBanner();
  if (isLocal() || storage.read(HINT, '')) return NOTHING;
  if (isIOS) return addHint();
  return offer ? promptBanner() : NOTHING;
}

/** The top bar's link to the download page. An iPhone cannot install the Android app. */
export const appButton = (): Markup =>
  DEPLOYMENT.apk && isWeb && !isIOS
    ? html`<a class="app-dl" href="${sitePage('/app.html')}" aria-label="안드로이드 앱 받기">${icon('down')}<span>앱 받기</span></a>`
    : NOTHING;

interface Banner {
  readonly icon: IconName;
  readonly title: string;
  readonly line: Markup;
  readonly go?: Markup;
  readonly apk?: boolean;
}
const banner = ({ icon: name, title, line, go, apk }: Banner) => html`
  <div class="note-bar install ${apk && 'install-apk'}" data-install>
    ${icon(name)}
    <div><b>${title}</b><small>${line}</small></div>
    ${go}
    <button type="button" class="icon-btn install-x" aria-label="닫기" data-install-close ${apk && html`data-apk`}>${icon('close')}</button>
  </div>`;

const apkBanner = () =>
  banner({
    icon: 'down',
    title: '안드로이드 앱 받기',
    line: html`설치하면 홈 화면에서 바로 열려요 · 같은 계정 · 같은 랭킹 · <a class="link" href="${sitePage('/app.html')}">설치 방법</a>`,
    go: html`<a class="btn primary install-go" href="${LATEST_APK}" download="morasol.apk">받기</a>`,
    apk: true,
  });

const addHint = () =>
  banner({
    icon: 'bag',
    title: '홈 화면에 추가해서 앱처럼 쓰세요',
    line: html`Safari <strong>공유</strong> 버튼 → <strong>홈 화면에 추가</strong>를 누르면 전체 화면으로 열리고, 기록도 오래 안전하게 보관돼요`,
  });

const promptBanner = () =>
  banner({
    icon: 'bag',
    title: '앱으로 설치하기',
    line: html`홈 화면에서 바로 열고 전체 화면으로 즐길 수 있어요`,
    go: html`<button type="button" class="btn primary install-go" data-install-go>설치</button>`,
  });

/** Returns whether the click was on one of the banner's buttons. */
export async function onInstallClick(e: Event): Promise<boolean> {
  const close = pressed(e, 'data-install-close');
  const go = pressed(e, 'data-install-go');
  if (close) storage.write(close.el.hasAttribute('data-apk') ? APK_HINT : HINT, 'closed');
  else if (go && offer) await install(offer);
  else return false;
  (close ?? go)?.el.closest('[data-install]')?.remove();
  return true;
}

async function install(offered: InstallOffer): Promise<void> {
  offer = undefined; // a browser lets each offer be used once
  try {
    await offered.prompt();
    if ((await offered.userChoice).outcome === 'accepted') storage.write(HINT, 'done');
  } catch {}
}
