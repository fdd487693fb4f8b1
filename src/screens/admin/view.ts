// Draws the admin's report, for the sheet in the app and for the admin page. That page must load neither the catalogue
// nor the presence signals nor the dictionaries, so this file imports none of them.

import { type Content, html, type Markup } from '../../base/html.ts';
import { kstDay, kstStart } from '../../base/seed.ts';
import { tr, trAs } from '../../base/tr.ts';
import { fmtClock, fmtNum, fmtPct } from '../../base/util.ts';
import type { AdminLiveRecord, Funnel, PromoStep, PromoSteps, QuitCount, SourceCount } from '../../net/admin.ts';

/** How often both places load the report again. */
export const REFRESH_MS = 20_000;

const END = trAs('끝', '게임 단계 끝');

const SRC_NAME = new Map([
  ['youtube', '유튜브'],
  ['instagram', '인스타'],
  ['naver', '네이버'],
  ['google', '구글'],
  ['daum', trAs('다음', '포털 다음')],
  ['kakao', '카카오'],
  ['bing', '빙'],
  ['facebook', '페이스북'],
  ['x', 'X'],
  ['threads', '스레드'],
  ['tiktok', '틱톡'],
  ['reddit', '레딧'],
  ['itch', '아이치'],
  ['band', '밴드'],
  ['pinterest', '핀터레스트'],
  ['share', '공유 링크(도전장)'],
  ['other', '다른 사이트'],
  ['direct', '주소 입력 · 즐겨찾기'],
  ['app', '앱'],
]);
const QUIT_STAGE = new Map([
  ['play', '게임 중 화면을 벗어남'],
  ['revive', '이어하기 창'],
  ['pause', '일시정지'],
  ['exit', '나가기'],
  ['restart', '다시 시작'],
]);
/**
 * The index is the `bucket` of a `QuitCount`, so the order must match the numbers in the record.
 */
const QUIT_SEC = ['10초 안', '10~30초', '30초~1분', '1~2분', '2분 넘게'];
/**
 * The heading over these rows in `adminHTML` spells out the same steps in the same order; change
 * both together.
 */
const PROMO_STEPS: readonly (readonly [label: string, step: PromoStep])[] = [
  ['창', 'open'],
  ['시작', 'start'],
  ['첫 조작', 'valid'],
  ['30초', 'play30'],
  [END, 'ended'],
  ['다시', 'again'],
  ['두 번째 판', 'valid2'],
];
/**
 * Stands in for a missing funnel: the bars are empty, and the shares after the first step read
 * '-'.
 */
const NO_FUNNEL: Funnel = { today: { visit: 0, open: 0, start: 0, end: 0 }, games: [], days: [] };
const NONE_YET = '아직 없음';

type NameOf = (game: string) => string;
type Counted = readonly [word: string, n: number];

/** Throws if the record lacks `onlineBy`, `today` or `days`. A game without a name is shown by its id. */
export function adminHTML(record: AdminLiveRecord, nameOf: (game: string) => string | undefined): Markup {
  // Two parts read `funnel`, so it gets its default here. The other optional fields are defaulted
  // where they are used.
  const { sources, funnel = NO_FUNNEL, promo, quits, days, adminDevs } = record;
  // With `||`, an empty name falls back to the id too, not just an undefined one.
  const name: NameOf = (game) => nameOf(game) || game;
  const sourceRows = [row('오늘', sourceLine(sources?.today)), row('최근 7일', sourceLine(sources?.week))];
  return html`<div class="adm num">
    ${cards(record)}
    ${part('들어온 곳 (기기마다 하루 한 번)', rows(sourceRows))}
    ${part('오늘 게임 단계 (게스트 포함 · 숫자는 접속마다 한 번 · 이름 옆 작은 숫자는 판 수)', funRows(funnel, name))}
    ${part(
      '들어온 곳별 게임 단계 (최근 7일 · 접속마다 한 번 · 창 → 시작 → 첫 조작 → 30초 → 끝 → 다시 → 두 번째 판 조작)',
      promoRows(promo ?? [], name),
    )}
    ${part(
      '끝내지 않고 그만둔 판 (최근 7일 · 판마다 · 잠깐 다른 앱을 봤다 돌아온 판도 포함)',
      quitRows(quits?.week ?? [], name),
    )}
    ${part('최근 7일 (방문 · 게임 시작한 실행 · 최고 동시 접속)', dayColumns(days, funnel))}
    <p class="caption">관리자 계정으로 쓴 기기${adminDevs ? `(지금 ${count(adminDevs)}대)` : ''}는 로그아웃 · 게스트 상태로 들어와도 방문 · 게임 단계 · 지금 접속에 세지 않아요. 지금 접속은 최근 90초 안에 화면이 켜져 있던 앱 · 웹 · 안내 페이지 수예요. 같은 사람이 창을 둘 열면 둘로 세요. 방문은 기기마다 하루 한 번 세요. 검색 · 광고 검사 로봇은 세지 않아요. 게임 단계는 앱 · 웹을 연 횟수마다 한 번씩 세고(같은 실행에서 여러 판 해도 한 번), 위 게임별 숫자는 판마다 세요. 20초마다 새로 고쳐요.</p>
  </div>`;
}

function cards({ online, onlineBy, onlineMembers, today, users }: AdminLiveRecord): Markup {
  const card = (caption: string, value: string, small: string) =>
    html`<li class="card"><h3>${caption}</h3><b>${value}</b><small>${small}</small></li>`;
  const pages = line(
    ['앱', onlineBy.app],
    ['웹', onlineBy.web],
    ['안내 페이지', onlineBy.guide],
    ['가입자', onlineMembers],
  );
  // A `peakAt` of 0 means that there is no peak to date, so the small line stays empty instead of
  // giving a clock time for the epoch.
  return html`<ul class="adm-cards">
    ${card('지금 접속', `${count(online)}명`, pages)}
    ${card('오늘 방문', `${count(today.visitors)}명`, `${line(['가입자', today.members], ['게스트', today.guests])} · 기기 기준`)}
    ${card('오늘 최고 동시 접속', `${count(today.peak)}명`, today.peakAt ? `${timeOfDay(today.peakAt)} 무렵` : '')}
    ${card('오늘 가입', `${count(today.joined)}명`, `전체 ${count(users)}명`)}
    ${card('가입자 기록 판 수', `${count(today.plays)}판`, '서버에 오른 기록 + 대결 (게스트 판은 아래 단계에)')}
    ${card('오늘 방문 경로', line(['앱', today.app]), `${line(['웹', today.web], [trAs('안내', '방문 경로 안내'), today.guide])} (처음 들어온 곳)`)}
  </ul>`;
}

/**
 * A source without an entry in the map is shown by its raw code, so a new one appears in the
 * report before it has a name here.
 */
const sourceName = (src: string) => SRC_NAME.get(src) ?? src;
/**
 * A missing list and an empty one both make `line` return '', which `||` turns into the "none yet"
 * text.
 */
const sourceLine = (list?: readonly SourceCount[]): string =>
  line(...(list ?? []).map(({ src, n }): Counted => [sourceName(src), n])) || NONE_YET;

/**
 * Draws the four steps of today's runs, and below them one row per game. The steps count runs; the
 * small number beside the last two labels counts rounds, summed over the games.
 */
function funRows({ today, games }: Funnel, name: NameOf): Markup {
  const steps: readonly (readonly [label: string, runs: number, rounds?: number])[] = [
    ['들어옴', today.visit],
    ['게임 창 열어 봄', today.open],
    ['게임 시작', today.start, sum(games.map(({ starts }) => starts))],
    ['한 판 끝냄', today.end, sum(games.map(({ ends }) => ends))],
  ];
  // The bar and the small text measure different things: the bar is the share of all visits, the
  // text the share of the step before. With 8 visits, 4 opened and 2 started, the third bar is 25%
  // wide and its text says 50%. When the divisor is 0, `percent` gives null, which becomes an
  // empty bar and '-'.
  const bars = steps.map(
    ([label, runs, rounds], i) => html`<li>
      <span>${label}${rounds !== undefined && html` <small>${count(rounds)}판</small>`}</span>
      <i style="--full:${percent(runs, today.visit) ?? '0%'}"></i>
      <b>${count(runs)}</b><small>${i > 0 && (percent(runs, steps[i - 1][1]) ?? '-')}</small>
    </li>`,
  );
  const byGame = games.map((g) => row(name(g.game), line(['창', g.opens], ['시작', g.starts], [END, g.ends])));
  return html`<ul class="adm-steps card">${bars}</ul>${games.length > 0 && rows(byGame)}`;
}

function promoRows(promo: readonly PromoSteps[], name: NameOf): Markup {
  if (!promo.length) return rows([row(NONE_YET, '새 버전 배포 뒤부터 쌓여요')]);
  // `filter(Boolean)` drops an empty `cid` or game, so the title has no separator with nothing
  // beside it.
  const title = ({ src, cid, game }: PromoSteps) => [sourceName(src), cid, name(game)].filter(Boolean).join(' · ');
  const steps = (entry: PromoSteps) => line(...PROMO_STEPS.map(([label, step]): Counted => [label, entry[step]]));
  return rows(promo.map((entry) => row(title(entry), steps(entry))));
}

/**
 * Makes one row per game, the game with the most unfinished rounds first. `totalsBy` supplies the
 * order and the totals, and `quitLine` then gets just that game's counts.
 */
function quitRows(quits: readonly QuitCount[], name: NameOf): Markup {
  if (!quits.length) return rows([row(NONE_YET, '')]);
  const detail = (game: string) => quitLine(quits.filter((quit) => quit.game === game));
  return rows(totalsBy(quits, 'game').map(([game, n]) => row(`${name(game)} ${count(n)}번`, detail(game))));
}

/**
 * Describes the same rounds in three ways: by stage, by time played, and how many had no input.
 * The numbers of different parts must therefore not be added up. Items of 0 are left out, and a
 * part with no items left vanishes together with its ' | '.
 */
function quitLine(quits: readonly QuitCount[]): string {
  const stages = totalsBy(quits, 'stage').map(([stage, n]): Counted => [QUIT_STAGE.get(stage) ?? stage, n]);
  // Walks the labels and not the data, so the times keep their order and a bucket outside 0 to 4
  // matches none of them.
  const buckets = QUIT_SEC.map((text, i): Counted => [text, roundsIn(quits.filter(({ bucket }) => bucket === i))]);
  const untouched = roundsIn(quits.filter(({ inp }) => !inp));
  const parts = [stages, buckets, [['화면을 한 번도 안 누름', untouched] as const]];
  return parts
    .map((items) => line(...items.filter(([, n]) => n > 0)))
    .filter(Boolean)
    .join(' | ');
}

/** The rounds for each value of `key`, most first. Equal totals keep the order in which the values first appear. */
const totalsBy = (quits: readonly QuitCount[], key: 'game' | 'stage'): Counted[] =>
  [...new Set(quits.map((quit) => quit[key]))]
    .map((value): Counted => [value, roundsIn(quits.filter((quit) => quit[key] === value))])
    .sort((a, b) => b[1] - a[1]);
const roundsIn = (quits: readonly QuitCount[]) => sum(quits.map(({ n }) => n));

function dayColumns(days: AdminLiveRecord['days'], funnel: Funnel): Markup {
  if (!days.length) return rows([row('아직 기록이 없어요', '')]);
  // The busiest day fills its column and the others are scaled to it: 50 visitors beside a day
  // with 200 give 25%. The floor of 1 keeps the divisor from being 0 when no day had visitors, so
  // `percent` cannot return null below.
  const most = Math.max(1, ...days.map(({ visitors }) => visitors ?? 0));
  // The funnel's days are matched by date and not by position, and a day it lacks shows 0 starts.
  // The label cuts the year off: '2026-10-26' becomes '10/26'.
  const columns = days.map(
    ({ day, visitors, peak }) => html`<li>
      <i style="--full:${percent(visitors, most)}"></i>
      <b>${count(visitors)}</b><span>${day.slice(5).replace('-', '/')}</span>
      <small>시작 ${count(funnel.days.find((entry) => entry.day === day)?.start)}</small><small>${trAs(`최고 ${count(peak)}`, `최고 접속 ${count(peak)}`)}</small>
    </li>`,
  );
  return html`<ul class="adm-days card">${columns}</ul>`;
}

// ── formats ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const part = (heading: string, content: Content) => html`<section><h3>${heading}</h3>${content}</section>`;
const rows = (items: readonly Markup[]) => html`<ul class="rows">${items}</ul>`;
const row = (title: string, small: string) =>
  html`<li class="row"><span><b>${title}</b><small>${small}</small></span></li>`;

/**
 * A missing number reads as 0, so the report does not tell "not recorded" from "none".
 */
const count = (n?: number | null): string => fmtNum(n ?? 0);
const sum = (numbers: readonly number[]): number => numbers.reduce((total, n) => total + (n ?? 0), 0);
/**
 * Gives '' for no items; `sourceLine` and `quitLine` rely on that to detect an empty list. Words
 * go through `tr` here, so callers pass them in Korean.
 */
const line = (...items: readonly Counted[]): string => items.map(([word, n]) => `${tr(word)} ${count(n)}`).join(' · ');
/** Null when `whole` is 0. */
const percent = (n: number, whole: number): string | null => (whole ? fmtPct((n ?? 0) / whole) : null);
/** "HH:MM" in Korea. Hours and minutes divide like the minutes and seconds that `fmtClock` writes. */
const timeOfDay = (at: number): string => fmtClock((at - kstStart(kstDay(at))) / 60_000).padStart(5, '0');
