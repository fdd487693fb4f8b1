import { Auth } from '../../account/auth.ts';
import { APP } from '../../base/app.ts';
import { type Content, html, type Markup } from '../../base/html.ts';
import type { ChallengeLink } from '../../base/route.ts';
import type { Level } from '../../base/terms.ts';
import { fmtScore } from '../../base/util.ts';
import { topPct } from '../../catalogue/daily.ts';
import { hasLevels, isVersus } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { DEV_NAME } from '../../engine/inputdev.ts';
import { lowerOf, lvLabel, unitOf } from '../../engine/levels.ts';
import { playerName } from '../../engine/names.ts';
import type { RecordReply } from '../../net/routes.ts';
import { VERSUS_MIN } from '../../ranking/boards.ts';
import type { Submitted } from '../../ranking/submit.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { avatar, myCos } from '../../wallet/cosmetics.ts';

// The box under a result that says what became of the record: its rank, or why it has none.

/** What became of a round's record. */
export type RecordAnswer =
  | Submitted
  | { readonly practice: keyof typeof PRACTICE }
  /** A game option, such as team play, made the round a friendly one. The value is the option's name. */
  | { readonly friendly: string }
  /** A ranked AI match whose points the server has not settled yet. */
  | { readonly pending: true }
  /** The daily challenge or a friend's challenge link; each has its own box. */
  | { readonly challenge: true };

interface Box {
  readonly icon: IconName;
  readonly title: Content;
  readonly line: Content;
  readonly button?: readonly [act: string, label: string];
  readonly kind?: string;
  /** Fill of a progress bar under the text, in percent. */
  readonly bar?: number;
}
export const box = ({ icon: name, title, line, button, kind, bar }: Box): Markup => html`
  <div class="res-box ${kind}">${icon(name)}<div><b>${title}</b><small>${line}</small>${
    bar !== undefined && html`<i class="bar" style="--full:${bar}%"></i>`
  }</div>
  ${button && html`<button type="button" class="btn small" data-r="${button[0]}">${button[1]}</button>`}</div>`;

const SIGN_UP = ['signup', '가입'] as const;

export const guestBox = (): Markup =>
  box({
    icon: 'trophy',
    title: '랭킹에 도전해 보세요',
    line: '가입하면 이 기기의 기록은 계정으로 옮겨지고, 가입한 뒤에 하는 판부터 주간 랭킹에 오르고 포인트가 쌓여요',
    button: SIGN_UP,
  });

/** Where a guest's score would stand. */
export const guestRankBox = (place: number, total: number): Markup =>
  box({
    icon: 'trophy',
    title: html`이 기록이면 이번 주 <span class="num">${place}</span>위!`,
    line: `${total ? `지금 ${total}명이 도전 중이에요.` : '아직 이번 주 도전자가 없어요.'} 지금 가입하면 축하 ${APP.welcome}P · 다음 판부터 주간 랭킹에 이름이 올라요`,
    button: SIGN_UP,
    kind: 'up',
  });

export const waitingBox = (): Markup =>
  box({ icon: 'clock', title: '순위 확인 중…', line: '서버에 기록을 보내고 있어요', kind: 'wait' });

/** Title and reason for each kind of practice: a weaker AI, a free match, or a ranked match that could not open. */
const PRACTICE = {
  power: ['연습 대결이라 기록되지 않아요', "AI 세기 '어려움'만 전적 · 랭킹 · 포인트에 반영돼요"],
  free: ['자유 대전이라 기록되지 않아요', "랭킹 · 포인트는 '랭킹 대전'에서 쌓여요 (인터넷 필요)"],
  other: ['연습 대결이라 랭킹에 반영되지 않아요', '인터넷에 연결되면 랭킹 AI 대결을 할 수 있어요'],
} as const;

/** Returns null if there is nothing to say about the ranking. */
export function rankBox(g: GameData, level: Level, answer: RecordAnswer): Markup | null {
  if (!answer) {
    return box({
      icon: 'offline',
      title: '기록을 보내지 못했어요',
      line: '인터넷에 다시 연결되면 자동으로 보내 드려요',
    });
  }
  if ('skip' in answer || 'pending' in answer || 'challenge' in answer) return null;
  if ('practice' in answer) {
    const [title, line] = PRACTICE[answer.practice];
    return box({ icon: 'info', title, line });
  }
  if ('friendly' in answer) {
    const title = `${answer.friendly}은 친선 게임이라 기록되지 않아요`;
    return box({ icon: 'info', title, line: `전적 · 랭킹 · 포인트는 ${recordedMode(g)}에서 쌓여요` });
  }
  if ('rejected' in answer) {
    const line = answer.msg || '기록을 확인할 수 없어요';
    return box({ icon: 'info', title: '이 판은 랭킹에 반영되지 않았어요', line });
  }
  if (answer.after.rank) return placedBox(g, level, answer);
  return isVersus(g) && answer.n !== undefined ? progressBox(g, level, answer.n, answer.min) : null;
}

/** The name of the choice that is not a friendly one: "1:1" in dots and boxes, "개인전" in yut. */
function recordedMode({ options = [] }: GameData): string | undefined {
  const mode = options.find(({ prac }) => prac);
  return mode?.items.find(([id]) => !mode.prac?.[id])?.[1];
}

function progressBox(g: GameData, level: Level, n: number, min = VERSUS_MIN): Markup {
  return box({
    icon: 'flag',
    title: `이번 주 ${lvLabel(g, level)} 랭킹 등록까지 ${Math.max(0, min - n)}판`,
    line: `이 ${g.levelTitle ?? '난이도'}에서 한 주에 ${min}판 이상 하면 승률 랭킹에 올라가요`,
    bar: Math.min(100, (n / min) * 100),
  });
}

function placedBox(g: GameData, level: Level, { before, after, all, dev }: RecordReply): Markup {
  const rank = after.rank ?? 0;
  const up = before.rank === null ? Infinity : before.rank - rank;
  const device = !isVersus(g) && dev ? `${DEV_NAME[dev]} ` : '';
  const ranking = isVersus(g) || hasLevels(g) ? `${lvLabel(g, level)} ${isVersus(g) ? '승률 ' : ''}랭킹` : '랭킹';
  const top = topPct(rank, after.total);
  const more = [`${after.total}명 중`, top <= 50 && `상위 ${top}%`, all?.rank && `전체 ${all.rank}위`];
  return html`<button type="button" class="res-box rank ${up > 0 && 'up'} ${rank === 1 && 'first'}" data-r="rank">
    ${avatar(Auth.user?.nick ?? '', myCos(), 40)}
    <span><b>이번 주 ${device}${ranking} <span class="num roll" data-was="${up > 0 && before.rank}"><span>${rank}</span>위</span></b><small class="num">${more.filter(Boolean).join(' · ')}</small></span>
    <i class="change num">${changeMark(up)}</i>
  </button>`;
}

function changeMark(up: number): string {
  if (up === Infinity) return 'NEW';
  if (up === 0) return '–';
  return up > 0 ? `▲${up}` : `▼${-up}`;
}

/** Compares the round's score with the score in a friend's challenge link. */
export function chalBox(g: GameData, level: Level, { by, score: goal }: ChallengeLink, score: number | null): Markup {
  const unit = unitOf(g, level);
  const rival = by ? playerName(by) : '친구';
  const ahead = score === null ? null : (score - goal) * (lowerOf(g, level) ? -1 : 1);
  const won = ahead !== null && ahead > 0;
  return box({
    icon: won ? 'crown' : 'target',
    title: verdict(rival, ahead, (behind) => fmtScore(behind, unit)),
    line: `${rival}님 기록 ${fmtScore(goal, unit)} · 똑같은 판이에요 · 도전 판은 랭킹에 오르지 않아요`,
    button: score === null ? undefined : ['brag', won ? '되갚기' : '보내기'],
    kind: won ? 'up' : '',
  });
}

function verdict(rival: string, ahead: number | null, write: (behind: number) => string): string {
  if (ahead === null) return '이번 판은 기록이 없어요 · 다시 도전해 보세요';
  if (ahead > 0) return `${rival}님을 이겼어요!`;
  return ahead === 0 ? `${rival}님과 동점이에요!` : `${rival}님까지 ${write(-ahead)} 모자라요`;
}
