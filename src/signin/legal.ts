/*
 * Builds three legal texts as markup: the terms of use, the privacy policy and the software
 * notices. They are worked out once, when the module loads, so a text shows the configuration of
 * that moment and does not change afterwards. The enabled ad channels become a list, the list
 * becomes one sentence, and that sentence goes into the terms once and into the policy twice. Both
 * of these also end with the same contact block. The sign-up screen opens the two from its consent
 * lines, and legal.test.ts checks all three.
 */
import { CHANNELS } from '../ads/channels.ts';
import { APP } from '../base/app.ts';
import { HOST, hasContact } from '../base/config.ts';
import { html } from '../base/html.ts';

// The terms, the privacy policy and the open-source notices. Update them when you add a production dependency, send new
// data or keep data for longer.

const adNetworks = [
  CHANNELS.app && 'Google AdMob(앱)',
  CHANNELS.display && 'Google AdSense(웹)',
  CHANNELS.zones && 'Adsterra(웹)',
].filter(Boolean);
/** The sentence that names the enabled ad networks, or says that there are none. */
const adsNow = adNetworks.length ? `광고는 ${adNetworks.join(', ')}에서 와요.` : '지금 이 버전에는 광고가 없어요.';

/**
 * Ends both documents, so an edit here changes the terms and the policy together. Without a
 * contact address it tells players to turn to whoever gave them the app during the test period;
 * with one it shows `APP.contact`. The effective date is set in `APP.updated`, not here. The test
 * expects the policy to end with this block, so the fallback sentence and the date are both pinned
 * there and change together with it.
 */
const contact = html`
  <p>${hasContact ? APP.contact : '정식 출시 때 문의 이메일을 안내해 드려요. 테스트 기간에는 앱을 전달받은 곳으로 알려 주세요.'}</p>
  <p>시행일: ${APP.updated}</p>`;

/**
 * The periods and limits are plain text and are not read from the code that applies them, so a
 * change of a rule has to be repeated here by hand. Some are also stated elsewhere: an invited
 * friend's 14 days, 2 days and 10 games are in a toast of new-member.ts as well, and the 7 days
 * for backups in section 3 of the policy. The sentence about ads stands in the middle of a list
 * item, so it has to read well there both when networks are named and when there are none.
 */
export const TERMS = html`
  <h3>제1조 (목적)</h3>
  <p>이 약관은 ${APP.name}(이하 ‘앱’)의 무료 미니게임 서비스를 이용하는 조건과 절차를 정해요.</p>

  <h3>제2조 (계정)</h3>
  <ul>
    <li>이메일과 닉네임으로 계정을 만들 수 있어요. 계정 없이 게스트로도 놀 수 있어요.</li>
    <li>비밀번호를 다른 사람에게 알려 주지 말고, 내 계정을 안전하게 지켜 주세요.</li>
    <li>다른 사람인 척하거나 남을 불쾌하게 하는 닉네임은 쓰지 못하게 할 수 있어요.</li>
  </ul>

  <h3>제3조 (서비스)</h3>
  <ul>
    <li>카드 게임과 보드게임을 포함한 무료 미니게임, 주간 · 전체 랭킹(최고 기록과 1:1 대결 승률), 온라인 대결, 꾸미기와 정원을 제공해요.</li>
    <li>돈을 내고 사는 것은 없어요. 광고는 나올 수 있어요.</li>
    <li>서비스 내용은 바뀔 수 있어요.</li>
  </ul>

  <h3>제4조 (공정한 경쟁)</h3>
  <ul>
    <li>조작하거나 오류를 이용해 얻은 기록은 미리 알리지 않고 지워요. 되풀이하면 이용을 제한할 수 있어요.</li>
    <li>판을 시작할 때 서버가 시작표를 주고, 기록을 받을 때 그 표를 확인해요.</li>
    <li>서버에 연결되지 않은 채 시작한 판은 랭킹과 포인트에 반영되지 않을 수 있어요. 이 기기의 내 기록에는 남아요.</li>
  </ul>

  <h3>제5조 (온라인 대결)</h3>
  <ul>
    <li>온라인 대결의 승패는 서버가 판정해요.</li>
    <li>실시간 대결은 나가거나 45초 동안 아무것도 누르지 않으면 져요.</li>
    <li>차례대로 두는 대결은 한 수마다 제한 시간이 있어요. 시간이 다 되거나 기권하면 져요. 연결이 끊기면 60초 안에 돌아올 수 있어요.</li>
    <li>점검이나 장애로 멈춘 대결은 무효예요.</li>
    <li>랭킹에 반영되는 AI 대결은 서버가 AI의 수를 두고 결과를 정해요. 한 수라도 둔 뒤에 기권하거나, 시간이 다 되거나, 5분 안에 돌아오지 않으면 져요. 인터넷 연결이 없으면 랭킹에 반영되지 않는 연습만 할 수 있어요.</li>
    <li>다른 사람의 대결을 방해하거나 서로 짜고 결과를 만들면 안 돼요.</li>
  </ul>

  <h3>제5조의2 (게임 포인트와 주간 랭킹 보상)</h3>
  <ul>
    <li>포인트는 앱 안에서만 쓰는 무료 재화예요. 가입 축하, 출석, 게임 플레이, 이용 시간, 주간 랭킹 보상, 보상형 광고, 작물 판매, 친구 초대로 받아요.</li>
    <li>포인트는 팔지 않아요. 현금이나 상품권으로 바꾸거나 다른 사람에게 넘길 수도 없어요.</li>
    <li>포인트로 꾸미기 아이템과 정원 공간을 사고, 1:1 온라인 대결에 걸 수 있어요.</li>
    <li><b>대결에 걸기:</b> 두 사람이 모두 동의해야 해요. 이긴 사람이 가져가고, 비기거나 무효가 되면 돌려받아요. 같은 상대와는 하루(24시간)에 3판까지만 걸 수 있어요.</li>
    <li><b>이용 시간:</b> 화면을 켜고 실제로 쓰는 동안 1분마다 보내는 신호로 세요. 이용 시간, 게임 플레이, 광고로 받는 포인트에는 하루 한도가 있어요.</li>
    <li><b>광고:</b> 광고로 받은 포인트는 대결에 걸 수 없어요.</li>
    <li><b>텃밭:</b> 작물은 서버 시간에 맞춰 자라고, 앱 안의 상점에만 하루 한도까지 팔 수 있어요. 광고로 받는 자동 농사 시간은 포인트가 아니고, 하루에 받는 양과 쌓아 두는 양에 한도가 있어요.</li>
    <li><b>친구 초대:</b> 초대받은 친구가 가입하고 14일 안에 서로 다른 2일 이상, 서버에 기록된 게임을 10판 하면 두 사람 모두 포인트를 받아요. 초대한 사람은 30일 동안 친구 5명까지 받아요. 초대한 사람의 기기나 다른 초대에 이미 쓰인 기기에서 만든 계정과 기기 번호 없이 가입한 계정은 빠져요. 초대로 받은 포인트는 대결에 걸 수 없어요.</li>
    <li><b>주간 랭킹:</b> 한국 시간으로 월요일 0시에 마감하고 순위에 따라 포인트를 줘요. 서버가 판정하는 랭킹(온라인 대결, 랭킹에 반영되는 AI 대결)만 해당되고, 한 사람이 한 주에 받는 양에 한도가 있어요.</li>
    <li>잘못된 방법으로 얻은 포인트와 아이템은 거두어들일 수 있어요.</li>
    <li>테스트 기간의 데이터는 정식 출시 전에 초기화될 수 있어요.</li>
  </ul>

  <h3>제6조 (꾸미기와 광고)</h3>
  <ul>
    <li>꾸미기(아바타, 테두리, 닉네임 색, 테마, 효과, 게임 스킨, 정원 아이템, 정원과 텃밭 넓히기)는 모습만 바꿔요. 점수, 승패, 랭킹에는 영향을 주지 않아요. 포인트로 사고, 계정에 보관돼요.</li>
    <li>앱은 무료이고 광고를 보여 줄 수 있어요. ${adsNow} 맞춤 광고를 끄는 방법은 개인정보 처리방침에 있어요.</li>
    <li>보상형 광고는 보고 싶을 때만 봐요. 끝까지 보면 포인트나 자동 농사 시간을 받아요.</li>
    <li>어떤 점수 게임은 한 판에 한 번 광고를 보고 이어서 할 수 있어요. 보여 줄 광고가 없으면 광고 없이 이어서 해요. 이 규칙은 모두에게 같아요.</li>
  </ul>

  <h3>제7조 (탈퇴)</h3>
  <p>[설정 › 회원 탈퇴]에서 언제든지 계정을 지울 수 있어요. 서버의 계정 정보는 바로 지워지고, 백업에 남은 것은 7일 안에 지워져요.</p>

  <h3>제8조 (문의)</h3>
  ${contact}`;

/**
 * The numbers are upper limits, as the first paragraph says, so keeping data for a shorter time
 * stays within the text while keeping it longer does not. `new URL(HOST).host` drops the scheme
 * and path, and the page for deleting an account is appended to the bare host. HOST has to be an
 * absolute URL, or the constructor throws while the module loads and its importers fail too. The
 * age of 14 is the one that the sign-up form's `age` box asks about. The sentence about ads
 * appears in sections 1 and 4.
 */
export const PRIVACY = html`
  <p>${APP.name}에서 어떤 정보를 왜, 얼마 동안 다루는지 알려 드려요. 여기 적힌 기간과 개수는 가장 길 때, 가장 많을 때의 값이에요.</p>

  <h3>1. 다루는 정보</h3>
  <ul>
    <li><b>가입할 때:</b> 닉네임, 이메일, 비밀번호. 비밀번호는 되돌릴 수 없는 값(해시)으로 바꿔서 저장해요.</li>
    <li><b>이용할 때:</b> 게임별 기록, 포인트 잔액과 내역, 랭킹 보상, 가진 아이템과 착용한 꾸미기, 정원(공개 범위와 저장 번호 포함), 텃밭, 출석.</li>
    <li><b>기기 번호:</b> 앱이나 브라우저가 처음에 만드는 무작위 번호예요. 전화번호나 휴대폰의 고유 번호가 아니에요. 서버에는 해시만 저장해요.</li>
    <li><b>로그인:</b> 기기마다 받는 로그인 표시의 해시. 마지막으로 쓰고 180일, 길어도 1년이 지나면 쓸 수 없어요. 로그인한 기기를 기억할 때는 기기 번호의 해시를 계정마다 최근 20개까지만 저장해요. 웹에서는 로그인 표시를 쿠키에 담아요.</li>
    <li><b>초대:</b> 내 초대 코드, 누가 누구를 초대했는지, 기기 번호의 해시. 정원 초대 링크는 해시와 만든 때, 끝나는 때만 저장해요.</li>
    <li><b>공정한 경쟁:</b> 시작표(21일)와 받은 기록의 요약(게임, 점수, 걸린 시간, 시작표가 있었는지, 휴대폰인지 PC인지, 받은 때. 30일).</li>
    <li><b>이용 시간 포인트:</b> 1분마다 보내는 신호(지난 1분 동안 누른 횟수, 기기 번호)와 하루 이용 시간.</li>
    <li><b>접속자 수:</b> 30초마다 보내는 신호(켤 때마다 새로 만드는 무작위 번호, 기기 번호, 앱인지 웹인지, 어떤 링크로 왔는지)와 게임을 열고 시작하고 끝낼 때의 게임 이름과 단계. 하루 합계로만 세고, 로봇은 브라우저 이름을 보고 빼요.</li>
    <li><b>오늘의 한판:</b> 점수와 기기 번호의 해시. 한 기기에서 하루에 한 번만 세려고, 게스트의 것도 저장해요.</li>
    <li><b>온라인 대결:</b> 닉네임, 꾸미기, 둔 수와 조작, 결과, 건 포인트, IP 주소, 켤 때마다 새로 만드는 무작위 번호(저장하지 않아요).</li>
    <li><b>대결 중 채팅:</b> 주고받은 말. 같은 대결에 있는 사람에게 전하기만 하고 저장하지 않아요.</li>
    <li><b>광고:</b> ${adsNow} 광고가 있을 때는 광고 회사의 식별자, 쿠키, 기기 정보와 보상형 광고를 본 기록을 다뤄요.</li>
    <li><b>기기에 저장하는 것:</b> 내 최고 기록, 판수, 플레이 시간, 풀던 퍼즐, 아직 보내지 못한 기록, 로그인 상태(닉네임과 이메일 포함), 소리와 진동 설정.</li>
    <li><b>탭에 잠시 저장하는 것:</b> 어떤 링크로 왔는지, 하던 온라인 대결이나 들어가 있던 방(함께 있던 사람의 닉네임과 꾸미기, 방 비밀번호 포함). 탭이나 앱을 닫으면 지워져요.</li>
  </ul>

  <h3>2. 쓰는 곳</h3>
  <ul>
    <li>계정 확인과 로그인, 기록과 주간 랭킹, 포인트와 보상, 온라인 대결 상대 찾기와 진행, 부정 이용 막기에만 써요.</li>
    <li>개인정보를 홍보에 쓰거나 팔지 않아요.</li>
    <li>광고가 있을 때 광고 식별자는 광고 회사가 자기 방침에 따라 다뤄요.</li>
  </ul>

  <h3>2-1. 다른 사람에게 보이는 정보</h3>
  <ul>
    <li><b>랭킹:</b> 회원의 닉네임, 기록, 꾸미기. 게스트는 나오지 않아요.</li>
    <li><b>정원:</b> 내가 고른 범위의 사람에게 보여요. 처음에는 모두에게 보이고, 초대 링크가 있는 사람만 보거나 나만 보게 바꿀 수 있어요. 초대 링크는 로그인하지 않아도 열리고, 받은 사람이 다른 사람에게 전할 수 있어요. 7일 뒤에 끝나고, 언제든지 바로 끊을 수 있어요.</li>
    <li><b>대결 상대:</b> 닉네임과 꾸미기.</li>
    <li>이메일과 포인트 잔액은 누구에게도 보이지 않아요.</li>
  </ul>

  <h3>3. 두는 곳과 기간</h3>
  <ul>
    <li>계정과 기록은 서울에 있는 ${APP.name} 게임 서버에 저장하고, 탈퇴하면 바로 지워요.</li>
    <li>백업은 암호화해서 같은 지역의 다른 저장소에 두고, 7일 안에 지워요.</li>
    <li>대결 결과는 계정과 함께 두고, 탈퇴하면 누구의 것인지 알 수 없게 해요. 대결 중의 조작은 저장하지 않아요.</li>
    <li>기기에 저장된 정보는 앱이나 사이트 데이터를 지울 때까지 그 기기에 남아요.</li>
    <li>접속 기록(IP 주소, 시각)은 14일까지 둬요.</li>
    <li>하루 방문 기록, 가장 많을 때의 접속자 수, 게임 단계별 하루 합계는 31일까지 둬요.</li>
    <li>초대를 확인하는 기기 번호의 해시는 계정과 연결하지 않고 1년까지 둬요. 초대한 사람이 보상받은 기록은 그 사람이 탈퇴할 때까지 계정과 함께 둬요.</li>
  </ul>

  <h3>4. 일을 맡긴 곳</h3>
  <ul>
    <li><b>서버:</b> Amazon Web Services의 서울 리전에서 운영해요.</li>
    <li><b>광고:</b> ${adsNow} 광고가 있을 때는 다른 광고 회사의 쿠키도 쓰일 수 있어요. 구글의 맞춤 광고는 adssettings.google.com에서, 쿠키는 브라우저 설정에서 끌 수 있어요.</li>
    <li>그 밖에 개인정보를 받는 곳은 없어요.</li>
  </ul>

  <h3>5. 내가 할 수 있는 일</h3>
  <ul>
    <li>[설정]에서 닉네임을 바꾸거나 계정을 지울 수 있어요. 앱을 지웠다면 웹의 계정 삭제 안내(${new URL(HOST).host}/delete.html)를 따라 지우면 돼요.</li>
    <li>게스트는 서버에 계정 정보를 남기지 않아요. 접속 기록과 광고 회사에 대한 내용은 게스트에게도 해당돼요.</li>
  </ul>

  <h3>6. 어린이</h3>
  <p>어린이를 위해 만든 서비스가 아니에요. 만 14세가 되지 않았다면 가입할 수 없어요. 가입할 때 나이를 확인하고, 동의한 때를 저장해요.</p>

  <h3>7. 문의</h3>
  ${contact}`;

/**
 * Each package has a heading with its exact name from the lockfile, followed directly by one
 * paragraph that has `· ` and the licence before any tag. The test looks for this shape, so a link
 * or bold text ahead of the licence makes it fail. Words after the licence are fine: detect-libc
 * goes on with a pointer to the full text behind `Apache-2.0`. The MIT text stands once at the end
 * for the packages marked MIT. The `translate` attribute keeps a browser's translation out of its
 * wording.
 */
export const LICENSES = html`
  <p>${APP.name}은 아래의 오픈소스 소프트웨어로 만들었어요.</p>
  <h3>three</h3>
  <p>텃밭과 3D 화면 · three.js authors · MIT</p>
  <h3>uqr</h3>
  <p>결과 카드의 QR 코드 · Project Nayuki, Anthony Fu · MIT</p>
  <h3>ws</h3>
  <p>게임 서버의 웹소켓 · Einar Otto Stangvik, Arnout Kazemier, Luigi Pinca and contributors · MIT</p>
  <h3>libsql</h3>
  <p>게임 서버의 데이터베이스 · Joshua Wise, Pekka Enberg · MIT</p>
  <h3>@neon-rs/load</h3>
  <p>데이터베이스를 불러오는 도구 · David Herman · MIT</p>
  <h3>detect-libc</h3>
  <p>데이터베이스를 불러오는 도구 · Lovell Fuller and others · Apache-2.0 (www.apache.org/licenses/LICENSE-2.0)</p>
  <h3>valibot</h3>
  <p>게임 서버에 오는 데이터 검사 · Fabian Hiller · MIT</p>
  <h3>MIT License</h3>
  <div class="license" translate="no">
    <p>Permission is hereby granted, free of charge, to any person obtaining a copy of this software and associated documentation files (the "Software"), to deal in the Software without restriction, including without limitation the rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell copies of the Software, and to permit persons to whom the Software is furnished to do so, subject to the following conditions:</p>
    <p>The above copyright notice and this permission notice shall be included in all copies or substantial portions of the Software.</p>
    <p>THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT LIMITED TO THE WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE SOFTWARE.</p>
  </div>`;
