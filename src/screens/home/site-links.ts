// The blocks of home that lead to the static site. They load on demand, and only on the web.

import { APP } from '../../base/app.ts';
import { hasContact } from '../../base/config.ts';
import { DEPLOYMENT } from '../../base/deployment.ts';
import { html, type Markup } from '../../base/html.ts';
import { GAMES } from '../../catalogue/index.ts';
import { isEn, sitePage } from '../../i18n/lang.ts';
import { APP_QR } from '../../offline/download.ts';
import { FIRST_READS, firstGuide, readList } from './reading.ts';

const NOTHING = html``;

export type SiteBlock = 'qr' | 'guide' | 'reads' | 'footer';

/** The markup of each block. The articles exist in Korean only. */
export const siteBlocks = (isFirstVisit: boolean): Record<SiteBlock, Markup> => ({
  qr: DEPLOYMENT.apk ? qrCard() : NOTHING,
  guide: isFirstVisit && !isEn ? firstGuide() : NOTHING,
  reads: isEn ? NOTHING : readList(isFirstVisit ? FIRST_READS : []),
  footer: footer(),
});

const qrCard = () => html`<section class="home-qr card">
  <img src="${APP_QR}" width="92" height="92" alt="앱 받기 QR">
  <div><b>휴대폰으로 앱 받기</b>
    <p>휴대폰 카메라로 QR을 찍으면 안드로이드 앱 받기 화면이 열려요. 같은 계정으로 로그인하면 랭킹과 포인트가 그대로 이어져요.</p>
    <a class="link" href="${sitePage('/app.html')}">앱 받기 안내</a></div>
</section>`;

const LINKS = [
  ['/guide/', '게임 안내'],
  ['/guide/help.html', '이용 안내'],
  ['/about.html', '소개'],
  ...(DEPLOYMENT.apk ? [['/app.html', '안드로이드 앱']] : []),
  ['/terms.html', '이용약관'],
  ['/privacy.html', '개인정보 처리방침'],
];

const footer = () => html`<footer class="home-foot">
  <p><span>${APP.name}</span>은 설치 없이 웹에서 바로 하는 미니게임 <span>${GAMES.length}</span>종 모음이에요. 게임마다 규칙과 잘하는 요령은 <a class="link" href="${sitePage('/guide/')}">게임 안내</a>에서 볼 수 있어요.</p>
  <nav>${LINKS.map(([path, label]) => html`<a href="${sitePage(path)}">${label}</a>`)}${hasContact && html`<a href="mailto:${APP.contact}">문의</a>`}</nav>
</footer>`;
