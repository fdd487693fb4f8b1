import { Stats } from '../../account/stats.ts';
import { DEPLOYMENT } from '../../base/deployment.ts';
import { html, type Markup } from '../../base/html.ts';
import { isAndroid, isStandalone, isWeb } from '../../base/native.ts';
import { sitePage } from '../../i18n/lang.ts';

const MIN_PLAYS = 3;

/** A line that offers the Android app to somebody who keeps playing in an Android browser. */
export function appNudge(): Markup | false {
  const couldInstall = DEPLOYMENT.apk !== '' && isWeb && isAndroid && !isStandalone();
  return (
    couldInstall &&
    Stats.totals().plays >= MIN_PLAYS &&
    html`<a class="res-app" href="${sitePage('/app.html')}"><span>앱으로 받으면 홈 화면에서 한 번에 열려요 · 랭킹 그대로</span><b>앱 받기</b></a>`
  );
}
