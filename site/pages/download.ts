// The download page of the Android app. A deployment without an APK gets a short page that leads to the web version.

import { APP } from '../../src/base/app.ts';
import { html, type Markup } from '../../src/base/html.ts';
import { GAMES } from '../../src/catalogue/index.ts';
import { APP_QR } from '../../src/offline/download.ts';
import type { Edition } from '../edition.ts';
import type { Page } from '../frame.ts';
import type { Both } from '../kit/text.ts';
import { blocks, button, buttons, card, factTable, opening } from '../parts.ts';
import { APK, type Apk, MIN_ANDROID } from '../release.ts';

/**
 * The short name for the title and the opening; `HEADING` is the longer form that goes to the
 * opening beside it.
 */
const NAME: Both = ['안드로이드 앱 받기', 'Get the Android app'];
const HEADING: Both = ['모라솔 안드로이드 앱 받기', 'Get the Morasol Android App'];
const LEAD: Both = [
  '앱과 웹은 같은 계정, 같은 랭킹, 같은 온라인 대결을 써요. 어느 쪽에서 하든 랭킹과 포인트가 이어져요.',
  'The app and the web version share one account, one ranking and the same online matches. Your rankings and points follow you.',
];
/**
 * Takes the place of `LEAD` as both the description and the introduction, so that neither promises
 * an app when there is no APK. The number of games is read from the catalogue.
 */
const NO_APK: Both = [
  `지금은 내려받을 수 있는 안드로이드 앱이 없어요. 웹에서 ${GAMES.length}종을 모두 설치 없이 할 수 있어요.`,
  `There is no Android app to download at the moment. All ${GAMES.length} games run on the web, with no install.`,
];
/**
 * Label and address in one pair, shared by the page with an APK and the page without. `as const`
 * keeps it a pair of fixed length for the button functions.
 */
const ON_THE_WEB = [['설치 없이 웹에서 하기', 'Play on the web, no install'], '/'] as const;

/**
 * The path is the same with and without an APK, so links to it need no check of their own. `APK`
 * decides twice, once for the lead and once for the body, and the two choices have to agree.
 */
export function downloadPage(edition: Edition): Page {
  const lead = APK ? LEAD : NO_APK;
  return {
    path: '/app.html',
    title: `${edition.say(NAME)} · ${edition.product}`,
    description: edition.say(lead),
    main: html`${opening(edition, NAME, HEADING, lead)}\n${APK ? offer(edition, APK) : webInstead(edition)}`,
  };
}

/**
 * Given to `blocks` as steps, so the order counts: open the site, add it, then use the icon.
 */
const ADD_TO_HOME: readonly Both[] = [
  ['휴대폰 브라우저에서 [모라솔](/)을 열어요.', "Open [Morasol](/) in your phone's browser."],
  [
    '안드로이드에서는 브라우저 메뉴에서, 아이폰에서는 공유 버튼에서 **홈 화면에 추가**를 눌러요.',
    "Choose **Add to Home screen**: from the browser's menu on Android, from the Share button on an iPhone.",
  ],
  [
    '이제 아이콘을 누르면 전체 화면으로 열려요. 게임 파일을 한 번 받아 두면 인터넷이 없어도 열려요.',
    'The icon now opens Morasol full screen. Once the games have been stored, it opens without a connection too.',
  ],
];

/**
 * The body when there is no APK. The web button comes first, and the home screen steps follow as
 * the nearest thing to an installed app.
 */
const webInstead = (edition: Edition): Markup => html`${buttons(edition, ON_THE_WEB)}
${card(edition, ['홈 화면에 추가해서 앱처럼 쓰기', 'Use it like an app'], blocks(edition, [{ steps: ADD_TO_HOME }]))}`;

/**
 * Steps in the order in which the phone asks for them. The first one quotes the label of the
 * download button in `offer`, so a change to either label has to be made in both places and both
 * languages.
 */
const INSTALL: readonly Both[] = [
  [
    '휴대폰 브라우저에서 이 페이지를 열고 **APK 내려받기**를 눌러요.',
    "Open this page in your phone's browser and tap **Download APK**.",
  ],
  [
    '이런 형식의 파일은 조심하라는 브라우저의 경고가 나오면 그대로 받기를 골라요.',
    'If the browser warns about this type of file, choose to download it anyway.',
  ],
  [
    '알림이나 다운로드 목록에서 파일을 열어요. 처음이라면 이 브라우저에서 앱을 설치하도록 허용해 주세요.',
    'Open the file from the notification or the download list. The first time, allow installs from this browser.',
  ],
  ['휴대폰의 앱 검사가 끝나기를 기다린 뒤 설치를 눌러요.', "Let the phone's app scan finish, then tap Install."],
];

/**
 * Separate remarks, shown as a list and not as steps. The version limits in them are typed in and
 * don't follow `APP.version`. They describe how older apps behave, so a new release leaves them as
 * they are.
 */
const UPDATE: readonly Both[] = [
  [
    '웹사이트에서 받은 앱은 저절로 업데이트되지 않아요. 새 버전이 나오면 앱이 잠기고, 설치해야 계속 쓸 수 있어요. **지금 업데이트**를 누르면 이 페이지가 열려요.',
    'An app from this website does not update itself. When a new version is out, the app locks until you install it. Its **Update now** button opens this page.',
  ],
  [
    '설정의 앱 버전 항목을 누르면 새 버전이 있는지 바로 확인해요. v1.2.1 이하의 앱에는 짧은 안내만 나와요.',
    'Tap the app version in Settings to check at any time. Apps of v1.2.1 or older show only a short notice.',
  ],
  [
    '쓰던 앱을 지우지 말고 그 위에 설치하세요. 계정, 기록, 설정이 그대로 남아요.',
    'Install the new file over the old one. Your account, records and settings stay.',
  ],
  [
    '예전 테스트 앱(1.0.x)은 앱 ID가 달라서 새 앱이 따로 설치돼요. 테스트 앱은 지워도 돼요.',
    'The old test app (1.0.x) has a different app id, so the new app installs beside it. You may remove the test app.',
  ],
];

const ABOUT_THE_APP: readonly Both[] = [
  [
    `웹과 같은 게임 ${GAMES.length}종이 들어 있고, 같은 계정으로 로그인해요.`,
    `It has the same ${GAMES.length} games as the web version, and you log in with the same account.`,
  ],
  [
    '[개인정보처리방침](/privacy.html)도 웹과 같아요. 앱을 지운 뒤에도 [계정을 삭제](/delete.html)할 수 있어요.',
    'The same [privacy policy](/privacy.html) applies. You can [delete your account](/delete.html) (page in Korean) even after removing the app.',
  ],
  [
    '설치하고 싶지 않거나 아이폰을 쓴다면 [웹에서 하거나](/) 홈 화면에 추가해서 쓰세요.',
    'If you would rather not install it, or use an iPhone, [play on the web](/) or add the site to your home screen.',
  ],
];

/**
 * Takes the APK as a parameter, which `downloadPage` has already checked, so nothing below has to
 * allow for a missing one.
 */
function offer(edition: Edition, apk: Apk): Markup {
  // `say` is taken off the edition and called on its own, here and in other functions of these
  // pages, so it must not depend on `this`.
  const { say, lang } = edition;
  // The version comes from `APP`, while path, size, notes and hash come from `apk`. Both must
  // describe the same build, or the button and the file card would label the file with a wrong
  // version.
  const version = `v${APP.version}`;
  // Gives false for an empty list, so a release without notes gets no card with a bare heading.
  // Plain strings are accepted beside pairs because `apk.notes[lang]` has already been narrowed to
  // one language.
  const list = (heading: Both, texts: readonly (Both | string)[]) =>
    texts.length > 0 && card(edition, heading, blocks(edition, [{ list: texts }]));
  // This link is written by hand because it needs the `download` attribute, which suggests the
  // file name to the browser. The web button beside it is the softer second choice.
  return html`<p class="buttons">
<a class="button primary" href="${apk.path}" download="${apk.name}">${say(['APK 내려받기', 'Download APK'])} · ${version} · ${apk.size}</a>
${button(edition, ON_THE_WEB, 'soft')}</p>
${qrCard(edition)}
${list([`${version}에서 달라진 점`, `What's new in ${version}`], apk.notes[lang])}
${fileCard(edition, apk)}
${card(edition, ['설치 방법', 'How to install'], blocks(edition, [{ steps: INSTALL }]))}
${list(['업데이트', 'Update'], UPDATE)}
${list(['앱에 대해', 'About the app'], ABOUT_THE_APP)}`;
}

/**
 * The fixed width and height let the browser keep the space free before the image has loaded, so
 * the text beside it does not jump.
 */
const qrCard = ({ say, prose }: Edition): Markup => html`<section class="card qr">
<img src="${APP_QR}" width="132" height="132" alt="${say(['앱 받기 페이지 QR', 'QR code for the app download page'])}">
<div><h2>${say(['PC로 보고 있다면', 'On a PC?'])}</h2>
<p>${prose([
  '휴대폰 카메라로 QR을 찍고 내려받기 버튼을 누르세요. PC에서는 [웹에서 바로](/) 할 수 있어요.',
  "Scan the code with your phone's camera, then tap the download button. On a PC, [play on the web](/).",
])}</p></div></section>`;

function fileCard(edition: Edition, { built, size, sha256 }: Apk): Markup {
  const { say } = edition;
  // The lowest Android version that the app supports, not the version of the app. The table below
  // shows both.
  const { version } = MIN_ANDROID;
  // Labels are pairs, apart from 'SHA-256', which reads the same in both languages. The hash is
  // passed as markup because it brings its own `code` element.
  const table = factTable(edition, [
    [['버전', 'Version'], `v${APP.version} (${say([`${built} 빌드`, `built ${built}`])})`],
    [['크기', 'Size'], size],
    [['지원', 'Requires'], say([`안드로이드 ${version} 이상`, `Android ${version} or later`])],
    ['SHA-256', html`<code>${sha256}</code>`],
  ]);
  const note = say([
    '받은 파일의 SHA-256이 위의 값과 같은지 비교하면 파일이 바뀌지 않았는지 확인할 수 있어요.',
    'To be sure that your download is unchanged, compare its SHA-256 with the value above.',
  ]);
  return card(edition, ['파일 정보', 'File info'], html`${table}<p class="note">${note}</p>`);
}
