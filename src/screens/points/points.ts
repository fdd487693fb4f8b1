/*
 * Shows a member's points at once from what the device holds, then asks the server and writes the
 * replies into the open sheet. The frame carries empty or loading slots marked by `data-`
 * attributes, and `fill` finds them again by those names, so the two must agree. The login taken
 * at opening is handed to each later step, and replies are dropped once the sheet is gone or
 * another login is active. A watched ad ends in the same `fill`, so there is one path for fresh
 * data.
 */
import { ask, type Login, memberLogin } from '../../account/ask.ts';
import { Auth } from '../../account/auth.ts';
import { Ads } from '../../ads/ads.ts';
import { CHANNELS } from '../../ads/channels.ts';
import { $, put } from '../../base/dom.ts';
import { type Content, html } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import { isEn } from '../../i18n/lang.ts';
import type { AdStatus, LedgerEntry, LedgerWhy, RankMeta } from '../../net/routes.ts';
import { rankMeta } from '../../ranking/boards.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { usageToday } from '../../wallet/activity.ts';
import { pointIcon } from '../../wallet/cosmetics.ts';
import { watchAd } from '../../wallet/watch-ad.ts';

// The points sheet: the balance, how points are earned, the rules of the weekly rewards, and the ledger.

const TO = isEn ? '–' : '~';
/**
 * The amounts are fixed display text, unlike the weekly rewards, which are drawn from a server
 * reply.
 */
const WAYS_TO_EARN: readonly (readonly [icon: IconName, name: string, amount: string])[] = [
  ['gift', '출석', `20${TO}100P`],
  ['gamepad', '게임 한 판', `+1${TO}6P`],
  ['clock', '사용 10분', '+10P'],
];

/**
 * The type asks for a label for each known reason, so adding one to `LedgerWhy` fails to compile
 * until it is named here.
 */
const WHY: Readonly<Record<LedgerWhy, string>> = {
  checkin: '출석',
  play: '게임 플레이',
  rank: '주간 랭킹 보상',
  bet: '대결에 걸기',
  'bet-win': '대결 승리',
  'bet-refund': '대결 무효·무승부 반환',
  welcome: '가입 축하',
  usage: '앱 사용 10분',
  ad: '광고 보상',
  shop: '꾸미기 구매',
  farm: '텃밭 판매',
  invite: '친구 초대 보상',
  invited: '초대받아 가입 보상',
};

const status = (text: string) => html`<p class="pts-status card caption">${text}</p>`;
/**
 * Stands in both the rules and the ledger until `fill` writes over it. A refill after an ad keeps
 * the old content until the new arrives.
 */
const LOADING = status('불러오는 중…');
const UNREACHABLE = status('서버에 연결할 수 없어요');

export function openPoints(): void {
  // The check comes before the sheet opens, since the ledger and ad requests need a member's
  // login.
  const login = memberLogin();
  if (!login) {
    toast('포인트는 가입한 계정에서 쌓여요');
    return;
  }
  const body = sheet.open(frame(), { style: '--c1:var(--mint)' });
  // The button is missing where no rewarded channel exists, hence the optional call below.
  const adButton = $<HTMLButtonElement>('[data-ad]', body);
  adButton?.addEventListener('click', () => void pressAd(adButton, body, login));
  void fill(body, login);
}

/**
 * Drawn without waiting for the server. The balance is the one `Auth` holds, or 0 without a user,
 * and the ad line starts with no count because no status has been asked for yet.
 */
const frame = () => html`<header class="pts-head">
    ${pointIcon(40)}
    <div><h2>내 게임 포인트</h2><b class="num" data-balance>${fmtNum(Auth.user?.points ?? 0)}P</b></div>
  </header>
  <ul class="pts-ways">${WAYS_TO_EARN.map(
    ([name, way, amount]) => html`<li class="card">${icon(name)}<span>${way}</span><b class="num">${amount}</b></li>`,
  )}</ul>
  ${usage()}
  ${CHANNELS.rewarded && html`<button type="button" class="btn wide pts-ad" data-ad>${icon('play')}<span>광고 보고 포인트 받기<small class="num" data-ad-line>${adLine(null)}</small></span></button>`}
  <div class="pts-note caption">
    <p>게임으로 얻는 포인트는 하루 60P, 앱 사용은 화면을 켜고 실제로 조작한 시간만 하루 60분까지 인정돼요. 포인트로 꾸미기 아이템을 사고, 정원을 넓히고, 온라인 대결에 걸 수 있어요.</p>
    <p>포인트는 구매할 수 없고, 현금·상품권 등으로 바꿀 수 없어요.</p>
  </div>
  <section class="pts-section"><h3>주간 랭킹 보상</h3><div data-rules>${LOADING}</div></section>
  <section class="pts-section"><h3>최근 내역</h3><div data-ledger>${LOADING}</div></section>
  <button type="button" class="btn wide" data-close>닫기</button>`;

/**
 * Drawn with the frame only; `fill` does not refresh it.
 */
function usage() {
  const today = usageToday();
  if (!today) return html`<p class="pts-usage card caption">앱을 쓰는 동안 오늘 사용 시간이 여기에 쌓여요</p>`;
  // 45 of 60 minutes gives 75. 70 of 60 would give 117, so the bar stops at 100 while the text
  // above it still shows 70.
  const percent = Math.min(100, Math.round((today.minutes / today.usageCap) * 100));
  return html`<div class="pts-usage card">
    <p class="num">오늘 앱 사용 ${fmtNum(today.minutes)}분 / ${fmtNum(today.usageCap)}분</p>
    <div class="pts-bar" aria-hidden="true"><i style="width:${percent}%"></i></div>
  </div>`;
}

/** Afterwards the sheet is filled again, as a view changes the balance, the ledger and the day's count. */
async function pressAd(button: HTMLButtonElement, body: HTMLElement, login: Login): Promise<void> {
  // Disabled while the ad runs, so a second press cannot start another.
  button.disabled = true;
  const { ok } = await watchAd();
  button.disabled = false;
  // The sheet may have been closed during the ad, and then there is nothing left to fill.
  if (ok && body.isConnected) await fill(body, login);
}

/**
 * Where ads cannot run, the line names the place where they can. Otherwise `each` 10, `ads` 3 and
 * `cap` 5 give " 한 번 +10P · 오늘 3/5", and an unknown status gives an empty line. The leading space
 * parts it from the button's label.
 */
function adLine(today: AdStatus | null): string {
  if (!Ads.available) return ' · 안드로이드 앱에서 볼 수 있어요';
  return today ? ` 한 번 +${fmtNum(today.each)}P · 오늘 ${fmtNum(today.ads)}/${fmtNum(today.cap)}` : '';
}

async function fill(body: HTMLElement, login: Login): Promise<void> {
  // The requests run side by side, and nothing is written until the slowest has answered. The ad
  // status is asked for only where ads can run.
  const [meta, ledger, ads] = await Promise.all([
    rankMeta(),
    ask(login, 'GET /ledger', {}),
    Ads.available ? ask(login, 'GET /ads/status', {}) : null,
  ]);
  // Checked after the wait, as the player may have closed the sheet or changed accounts meanwhile.
  // Without it, one account's balance and ledger could be written after a switch to another.
  if (!body.isConnected || !Auth.is(login.uid, login.tok)) return;
  const write = (selector: string, content: Content) => {
    // A slot may be absent, as the ad line is when there is no ad button.
    const box = $(selector, body);
    if (box) put(box, content);
  };
  write('[data-ad-line]', adLine(ads?.ok ? ads.reply : null));
  write('[data-rules]', meta?.rewards ? rules(meta.rewards) : UNREACHABLE);
  write('[data-ledger]', ledger.ok ? history(ledger.reply.list) : UNREACHABLE);
  // The balance comes with the ledger, so a failed request leaves the one from the frame standing.
  // The rules are already written, since they depend on another request.
  if (!ledger.ok) return;
  Auth.setPoints(ledger.reply.bal, login.uid);
  write('[data-balance]', `${fmtNum(ledger.reply.bal)}P`);
}

function rules({ top10, top3, bands, minPlayers, cutRatio, bonusMinPlayers, capPoints }: RankMeta['rewards']) {
  // The top-three bonus is added to the place's own prize: 100 with a bonus of 50 shows 150P. From
  // fourth place on there is no bonus entry, so 0 is added.
  const places = top10.map((points, i) => prize(`${i + 1}위`, points + (top3[i] ?? 0), i + 1));
  // A band holds only its last rank, and starts one after the band before it, or after 10 for the
  // first. Bands ending at 20 and 50 become 11~20 and 21~50, so they must come in rising order.
  const ranges = bands.map(([last, points], i) => prize(`${(bands[i - 1]?.[0] ?? 10) + 1}~${last}위`, points));
  return html`<ul class="pts-prizes">${places}${ranges}</ul>
    <div class="pts-note caption">
      <p>보상은 서버가 승패를 정하는 랭킹(온라인 대결 · 랭킹 AI 대결)에서만 드려요 (앱이 점수를 보내는 게임은 순위만 겨뤄요) · 랭킹마다 따로 받아요 · 참가자 ${fmtNum(minPlayers)}명 이상, 상위 ${Math.round(cutRatio * 100)}% 안 · 1~3위 보너스(+${top3.join('/')}P)는 참가자 ${fmtNum(bonusMinPlayers)}명 이상일 때 · 한 주 최대 ${fmtNum(capPoints)}P</p>
      <p>매주 월요일 0시(한국 시간)에 정산해서 우편함으로 보내 드려요.</p>
    </div>`;
}

/** `rank` is absent for a band of ranks. */
const prize = (label: string, points: number, rank?: number) =>
  html`<li class="card num" ${rank && html`data-rank="${rank}"`}><span>${label}</span><b>${fmtNum(points)}P</b></li>`;

/**
 * An empty ledger is a valid reply and gets its own text, apart from the one for an unreachable
 * server.
 */
const history = (list: readonly LedgerEntry[]) =>
  list.length ? html`<ul class="rows">${list.map(ledgerRow)}</ul>` : status('아직 내역이 없어요');

/**
 * A reason without a label is shown as the server sent it. `Object.hasOwn` keeps inherited names
 * such as `toString` from passing as labels. Only a delta above 0 gets the plus sign and the gain
 * class.
 */
const ledgerRow = ({ why, ts, delta }: LedgerEntry) => html`<li class="row">
  <span><b>${Object.hasOwn(WHY, why) ? WHY[why] : why}</b><small class="num">${localTime(ts)}</small></span>
  <b class="num ${delta > 0 ? 'pts-gain' : 'pts-loss'}">${delta > 0 && '+'}${fmtNum(delta)}P</b>
</li>`;

/** "3/7 09:05", in the device's time zone. */
function localTime(ts: number): string {
  // `ts` is in milliseconds. Months count from 0, hence the + 1 below.
  const at = new Date(ts);
  const [hh, mm] = [at.getHours(), at.getMinutes()].map((part) => String(part).padStart(2, '0'));
  return `${at.getMonth() + 1}/${at.getDate()} ${hh}:${mm}`;
}
