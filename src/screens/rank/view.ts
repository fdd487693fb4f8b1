/*
 * Turns the chosen view and the server's answer into the markup of the ranking tab. Nothing here
 * touches the page: the functions return markup, and its buttons carry `data-` attributes by which
 * the tab's click handler finds what to do. A board has three states that the drawing functions
 * tell apart: null while loading, an answer with `offline`, and a real reply. The login is read
 * from `Auth` during drawing, so the markup has to be drawn again after the login changes.
 */
import { Auth } from '../../account/auth.ts';
import { html, type Markup } from '../../base/html.ts';
import type { BoardLevel, Dev } from '../../base/terms.ts';
import { tr, trAs } from '../../base/tr.ts';
import { topPct } from '../../catalogue/daily.ts';
import { colorVars, GAMES, isVersus, levelsOf, rankRule } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { DEV_NAME } from '../../engine/inputdev.ts';
import { lvLabel } from '../../engine/levels.ts';
import type { BoardEntry, BoardReply, Week } from '../../net/routes.ts';
import { fmtRankValue, type NoBoard, VERSUS_MIN } from '../../ranking/boards.ts';
import { art, icon } from '../../ui/icons.ts';
import { avatar, myCos, nameHTML } from '../../wallet/cosmetics.ts';

// The markup of the ranking tab.

/** Which board to show. */
export interface View {
  readonly g: GameData;
  /** Null for games without levels. */
  readonly lv: BoardLevel | null;
  readonly week: Week;
  /** Null for versus games, which have one board for all devices. */
  readonly dev: Dev | null;
}
/** Null while it is loading. */
type Board = BoardReply | NoBoard | null;

/**
 * The number of players appears only for a real reply. An offline answer also has a `total`, but
 * its 0 would read as an empty board. The `&&` parts here and below rely on `html` rendering a
 * false or null value as nothing.
 */
export const head = ({ g, lv }: View, board: Board): Markup => html`
  <span class="art">${art(g.id)}</span>
  <div><h2>${g.name}</h2><p>${rankRule(g, lv)}</p></div>
  ${board && !('offline' in board) && html`<b class="num">${trAs(`${board.total}명`, `전체 ${board.total}명`)}</b>`}`;

// ── choices ──────────────────────────────────────────────────────────────────────────────────────────────────────────

const WEEKS: readonly (readonly [Week, string])[] = [
  ['cur', '이번 주'],
  ['prev', '지난주'],
  ['all', '전체'],
];
/**
 * The value goes into the button's `data-` attribute and comes back from there as the new choice
 * when the tab is pressed.
 */
type Tab = readonly [value: string, label: Markup | string];

/**
 * Builds one row of tabs. `what` names the attribute, such as `data-week`, so it must match a mark
 * that the click handler knows. The `active` class is more than a style: the handler ignores a
 * press on a tab that has it.
 */
const tabs = (what: 'week' | 'lv' | 'dev', name: string, items: readonly Tab[], chosen: string): Markup =>
  html`<div class="seg" role="group" aria-label="${name}">${items.map(
    ([value, label]) =>
      html`<button type="button" data-${what}="${value}" aria-pressed="${String(value === chosen)}" ${value === chosen && html`class="active"`}>${label}</button>`,
  )}</div>`;

export const weekTabs = (week: Week): Markup => tabs('week', '기간', WEEKS, week);

/**
 * No game is marked as chosen here. The list is written once with the tab's frame, and `markGame`
 * moves the mark afterwards, so the list keeps its scroll position.
 */
export const picker = (): Markup =>
  html`${GAMES.map(
    (g) =>
      html`<button type="button" data-pick="${g.id}" style="${colorVars(g)}"><span class="art">${art(g.id)}</span><span>${g.name}</span>${isVersus(g) && html`<i>대결</i>`}</button>`,
  )}`;

/** The level and device tabs of the game. */
export const boardTabs = ({ g, lv, dev }: View): Markup =>
  html`${lv && tabs('lv', g.levelTitle ?? '난이도', levelTabs(g), lv)}
    ${dev && html`<div>${tabs('dev', '입력 장치', DEV_TABS, dev)}<p class="caption">${DEV_NOTE}</p></div>`}`;

const DEV_TABS: readonly Tab[] = [
  ['t', html`${icon('mobile')}휴대폰 순위`],
  ['p', html`${icon('desktop')}PC 순위`],
];
const DEV_NOTE =
  '혼자 하는 게임은 입력 장치에 따라 기록이 달라서 휴대폰(터치)과 PC(키보드 · 마우스) 순위를 따로 매겨요 · 판마다 실제로 쓴 입력으로 나눠요';
/**
 * Lists the levels in catalogue order and puts the online board last, for games that have one. The
 * prefix sets the levels of a versus game apart from play against people, as in "AI 쉬움";
 * `levelForAll` turns it off.
 */
function levelTabs(g: GameData): Tab[] {
  const ai = isVersus(g) && !g.levelForAll ? 'AI ' : '';
  // The level's name is translated before the prefix is joined to it, so in English "AI " and
  // "Easy" make "AI Easy".
  const levels = levelsOf(g).map(({ id }): Tab => [id, ai + tr(lvLabel(g, id))]);
  return g.online ? [...levels, ['online', html`${icon('globe')}온라인`]] : levels;
}

// ── the week ─────────────────────────────────────────────────────────────────────────────────────────────────────────

export function weekNote(week: Week, board: NonNullable<Board>): Markup {
  // A reply without `paid` counts as paid; only an explicit false, or an offline answer, does not.
  const isPaid = !('offline' in board) && board.paid !== false;
  // The texts for all time and for last week need no closing time, so they are chosen before the
  // offline case and show without a connection too.
  if (week === 'all') return html`처음부터 지금까지의 기록이에요${isPaid && ' · 보상은 주간 랭킹으로 드려요'}`;
  if (week === 'prev') return html`지난주 최종 순위예요${isPaid && ' · 받을 보상은 우편함으로 보내 드렸어요'}`;
  // The countdown needs `ends` from a real reply, so the note stays empty without one.
  if ('offline' in board) return html``;
  const reward = isPaid
    ? '순위에 따라 포인트, 1~3위는 보너스'
    : '이 랭킹은 순위만 겨뤄요 · 포인트 보상은 서버가 승패를 정하는 온라인·AI 대결 랭킹만';
  return html`${icon('clock')}<span>주간 정산까지 <b class="num">${timeLeft(board.ends)}</b> · ${reward} <button type="button" class="link" data-act="rewards">보상 보기</button></span>`;
}

/**
 * Whole minutes, rounded down: 5,430,000 ms are 90 minutes, shown as "1시간 30분". From one day on
 * the minutes are dropped, so 1500 minutes become "1일 1시간". A time already past shows as zero.
 */
function timeLeft(ends: number): string {
  const minutes = Math.max(0, Math.floor((ends - Date.now()) / 60_000));
  const [days, hours] = [Math.floor(minutes / 1440), Math.floor(minutes / 60) % 24];
  return days ? `${days}일 ${hours}시간` : `${hours}시간 ${minutes % 60}분`;
}

// ── the places ───────────────────────────────────────────────────────────────────────────────────────────────────────

const isMe = ({ uid }: BoardEntry) => uid === Auth.user?.id;

/**
 * The first three entries stand on the podium and the list starts with the fourth, so `top` has to
 * arrive in rank order. The caption appears when the reply was cut off, for example with 100
 * entries out of a total of 101.
 */
export const places = (view: View, board: Board): Markup => html`
  <div class="rank-card">${body(view, board)}</div>
  ${board && board.top.length > 3 && html`<ol class="rank-list">${board.top.slice(3).map((entry) => row(view, entry))}</ol>`}
  ${board && board.total > board.top.length && html`<p class="caption">상위 ${board.top.length}명까지 보여 드려요</p>`}`;

/**
 * The order of the cases matters: an offline answer has an empty `top` as well, and without the
 * earlier check it would be announced as a board that nobody has played on.
 */
function body(view: View, board: Board): Markup {
  if (!board) return html`<ol class="podium waits" aria-label="불러오는 중">${STEPS.map(loadingStep)}</ol>`;
  if ('offline' in board) {
    const why = board.error || '인터넷 연결을 확인해 주세요';
    return note(icon('offline'), '랭킹을 불러오지 못했어요', why, ['retry', '다시 시도']);
  }
  if (board.top.length) {
    // With fewer than three entries the index runs past the end and gives undefined, which `step`
    // draws as a free place.
    return html`<ol class="podium">${STEPS.map((rank) => step(view, rank, board.top[rank - 1]))}</ol>`;
  }
  const picture = html`<span class="art">${art(view.g.id)}</span>`;
  // Last week is over, so its empty board offers no button to play.
  if (view.week === 'prev') {
    return html`<div class="rank-none">${picture}<b>지난주에는 순위에 오른 사람이 없어요</b></div>`;
  }
  return note(picture, '아직 아무도 기록이 없어요', '첫 번째 1위의 주인공이 되어 보세요!', ['play', '플레이']);
}

/**
 * A message with one button. `act` must be a key of the tab's `ACTS`, or a press does nothing
 * beyond its sound.
 */
const note = (picture: Markup, title: string, line: string, [act, label]: readonly [string, string]): Markup => html`
  <div class="rank-none">${picture}<b>${title}</b><p>${line}</p>
    <button type="button" class="btn go" data-act="${act}">${label}</button></div>`;

/** The podium's ranks, from left to right. */
const STEPS = [2, 1, 3];
const loadingStep = (rank: number) => html`<li class="p${rank} free"><span class="blank"></span><i></i></li>`;

/**
 * A free place has no button, since there is nobody to visit.
 */
function step({ g, lv }: View, rank: number, entry?: BoardEntry): Markup {
  if (!entry) {
    return html`<li class="p${rank} free"><span class="blank">?</span><b>도전자 없음</b><i class="num">${rank}</i></li>`;
  }
  const { nick, cos } = entry;
  // Only the uid is kept in the markup. The press handler looks it up in the `top` that was drawn
  // last, so both must come from the same board.
  return html`<li class="p${rank} ${isMe(entry) && 'me'}"><button type="button" data-visit="${entry.uid}">
    <span class="who">${rank === 1 && icon('crown')}${avatar(nick, cos, rank === 1 ? 76 : 56)}</span>
    <b>${nameHTML(nick, cos)}</b><small class="num">${fmtRankValue(g, entry, lv)}</small><i class="num">${rank}</i>
  </button></li>`;
}

function row({ g, lv }: View, entry: BoardEntry): Markup {
  const { rank, nick, cos } = entry;
  return html`<li><button type="button" class="${isMe(entry) && 'me'}" data-visit="${entry.uid}">
    <i class="num">${rank}</i>${avatar(nick, cos, 36)}
    <span><b>${nameHTML(nick, cos)}${isMe(entry) && html` <small>나</small>`}</b>${counts(g, entry)}</span>
    <strong class="num">${fmtRankValue(g, entry, lv)}</strong>
  </button></li>`;
}

/**
 * Counts missing from the entry are read as 0. Draws are left out for games without them: "3승 1무
 * 2패" against "3승 2패".
 */
const counts = (g: GameData, { w = 0, d = 0, l = 0 }: BoardEntry): Markup | false =>
  isVersus(g) && html`<small class="num">${w}승 ${g.draws && `${d}무 `}${l}패</small>`;

// ── the player's own place, always in sight ──────────────────────────────────────────────────────────────────────────

export function ownBar(view: View, board: Board): Markup {
  const nick = Auth.user?.nick ?? '';
  // Checked before the board, so a guest sees the invitation even while the board is loading or
  // offline.
  if (!Auth.member) {
    return html`${avatar(nick, myCos(), 40)}<span><b>랭킹에 참여해 보세요</b><small>가입하면 내 기록이 순위에 올라가요</small></span>
      <button type="button" class="btn primary" data-act="signup">가입</button>`;
  }
  const device = view.dev && ` · ${DEV_NAME[view.dev]}`;
  // Covers a board that is still loading as well as an answer without an own entry; `unranked`
  // then tells the reasons apart.
  if (!board?.me) {
    const level = view.lv && ` · ${lvLabel(view.g, view.lv)}`;
    return html`${avatar(nick, myCos(), 40)}<span><small>내 순위${device}${level}</small><b>${unranked(view, board)}</b></span>
      <button type="button" class="btn go" data-act="play">도전</button>`;
  }
  const { me, total } = board;
  // The percentage is shown only to the better half: rank 15 of 30 gives 50 and shows it, rank 16
  // does not.
  const top = topPct(me.rank, total);
  return html`${avatar(nick, myCos(), 40)}<span><small class="num">내 순위${device}${top <= 50 && ` · 상위 ${top}%`}</small><b class="num">${me.rank}위 <small>/ ${total}명</small></b></span>
    <strong class="num">${fmtRankValue(view.g, me, view.lv)}</strong>`;
}

/**
 * Says why there is no rank. A solo game simply has no record yet, whereas a versus game lists a
 * player only after a minimum number of games, so it shows the progress towards that.
 */
function unranked({ g, week }: View, board: Board): string {
  if (!board) return '불러오는 중…';
  if ('offline' in board) return '연결되면 보여 드려요';
  const period = { cur: '이번 주 ', prev: '지난주 ', all: '' }[week];
  if (!isVersus(g)) return `${period}기록이 없어요`;
  // The defaults apply when the reply leaves out `progress` or `min`.
  const { progress: { n } = { n: 0 }, min = VERSUS_MIN } = board;
  if (!n) return `${period}대결 기록이 없어요`;
  // With 7 of 10 games, last week's text says that the minimum was missed, and the others say that
  // 3 are left. `Math.max` keeps the number left from going below 0.
  return week === 'prev'
    ? `${min}판을 채우지 못했어요 (${n}/${min})`
    : `${Math.max(0, min - n)}판 더 하면 등록돼요 (${n}/${min})`;
}
