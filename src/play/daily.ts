import { Auth } from '../account/auth.ts';
import { $, pressed, put } from '../base/dom.ts';
import { type Content, html, type Markup } from '../base/html.ts';
import { fmtNum } from '../base/util.ts';
import { DEV_NAME } from '../engine/inputdev.ts';
import { DAILY, type DailyInfo } from '../games/daily-core.ts';
import { byId, colorVars } from '../games/index.ts';
import type { DailyView } from '../net/routes.ts';
import { Daily, type DailyEntry } from '../ranking/daily.ts';
import { topPct } from '../ranking/rank.ts';
import { sfx } from '../ui/audio.ts';
import { art, icon } from '../ui/icons.ts';
import { sheet } from '../ui/sheet.ts';
import { toast } from '../ui/toast.ts';
import { box } from './rank-box.ts';
import type { DailyAnswer } from './record-road.ts';
import { above } from './state.ts';

/** Today's game at once, or its sheet when this device has played it. */
export function openDaily(): void {
  const today = Daily.today();
  const entry = Daily.mine(today.date);
  if (entry) openSheet(today, entry);
  else above.openGame(today.game, { auto: true, daily: today });
}

const place = (rank: number, total: number) => html`${total}명 중 <b>${rank}위</b>`;
const days = (n: number): Markup | false => n > 1 && html`<span class="streak">${icon('flame')}${n}일 연속</span>`;

function openSheet(today: DailyInfo, entry: DailyEntry): void {
  const g = byId(today.game);
  if (!g) return;
  const el = sheet.open(
    html`<header class="gs-head">
        <span class="art">${art(g.id)}</span>
        <div><small>오늘의 한판 #${today.no}</small><h2>${g.name}</h2><p>오늘은 모두 똑같은 판 · 첫 판이 기록이에요</p></div>
      </header>
      <div class="daily-mine num">
        <b>${fmtNum(entry.score)}점</b>
        <span data-place>${entry.rank ? place(entry.rank, entry.total ?? 0) : '순위 확인 중…'}</span>${days(Daily.streak())}
      </div>
      <section>
        <div class="head"><h3>오늘 ${DEV_NAME[entry.dv]} 순위</h3><small>(가입자 · 휴대폰과 PC는 따로)</small></div>
        <div class="daily-list" data-list><p class="caption">불러오는 중…</p></div>
        <p class="caption">${untilNext()} · 게스트도 순위 · 참여 수에 들어가요${Auth.user?.guest && ` · 가입하면 매일 ${DAILY.points}P`}</p>
      </section>
      <footer class="gs-start">
        <button type="button" class="btn go" data-share>${icon('share')}결과 공유</button>
        <button type="button" class="btn" data-practice>${icon('restart')}같은 판 연습하기 (기록 안 됨)</button>
      </footer>`,
    { style: colorVars(g) },
  );
  el.classList.add('daily-sheet');
  el.addEventListener('click', (e) => {
    if (pressed(e, 'data-share')) {
      sfx.ui();
      void shareDaily();
    } else if (pressed(e, 'data-practice')) {
      sfx.ui();
      sheet.close();
      setTimeout(() => above.openGame(today.game, { auto: true, daily: today }), 250);
    }
  });
  void Daily.view(today.date, entry.score, entry.dv).then((view) => {
    if (el.isConnected) showList(el, view);
  });
}

function untilNext(): string {
  const minutes = Math.floor(Daily.msToNext() / 60_000);
  return `다음 판까지 ${Math.floor(minutes / 60)}시간 ${minutes % 60}분`;
}

function showList(el: HTMLElement, view: DailyView | null): void {
  const [mine, list] = ['[data-place]', '[data-list]'].map((mark) => $(mark, el));
  if (view?.at && mine) put(mine, html`${DEV_NAME[view.dv]} ${place(view.at.rank, view.total)}`);
  if (list) put(list, rows(view));
}
function rows(view: DailyView | null): Markup {
  if (!view) return html`<p class="caption">순위를 불러오지 못했어요</p>`;
  if (!view.top.length) return html`<p class="caption">아직 가입자 기록이 없어요 · 첫 이름을 올려 보세요</p>`;
  return html`${view.top.map(
    ({ rank, nick, score }) =>
      html`<div class="daily-row num"><i class="medal m${rank}">${rank}</i><b translate="no">${nick}</b><span>${fmtNum(score)}점</span></div>`,
  )}`;
}

export async function shareDaily(): Promise<void> {
  const today = Daily.today();
  const entry = Daily.mine(today.date);
  if (entry && (await Daily.share(today, entry)) === 'copied') toast('결과를 복사했어요 · 붙여 넣어 보내 보세요');
}

// ── after a round of the day's challenge ─────────────────────────────────────────────────────────────────────────────

const SHARE = (label: string) => ['dshare', label] as const;

/** `answer`: null until there is one. */
export function dailyBox(
  { no, date }: DailyInfo,
  answer: DailyAnswer | null,
  { official, idle }: { readonly official: boolean; readonly idle: boolean },
): Markup {
  const entry = answer?.entry ?? Daily.mine(date);
  if (official && idle) {
    return box({
      icon: 'info',
      title: `오늘의 한판 #${no} · 아직 오늘 기록이 없어요`,
      line: '화면을 누르지 않고 끝난 판은 기록으로 치지 않아요 · 다시 하기로 도전하세요',
    });
  }
  if (!official) {
    return box({
      icon: 'crown',
      title: `오늘의 한판 #${no} 연습 판`,
      line: `${practiceLine(entry)} · 내일 새 판이 나와요`,
      button: entry && SHARE('공유'),
    });
  }
  if (!answer || !entry) {
    return box({
      icon: 'clock',
      title: `오늘의 한판 #${no} 기록하는 중…`,
      line: '오늘 모두와 같은 판이에요',
      kind: 'wait',
    });
  }
  const streak = Daily.streak();
  return box({
    icon: streak > 1 ? 'flame' : 'crown',
    title: entryTitle(entry),
    line: `오늘의 한판 #${no} · ${news(answer, streak).join(' · ') || '내일 새 판이 나와요'}`,
    button: SHARE('결과 공유'),
    kind: 'up',
  });
}

function practiceLine(entry?: DailyEntry): string {
  if (!entry) return '오늘 기록은 첫 판만';
  const { score, rank, total } = entry;
  return `오늘 기록은 첫 판 ${fmtNum(score)}점${rank ? ` · ${total}명 중 ${rank}위` : ''}`;
}

function entryTitle({ dv, rank, total = 0, score }: DailyEntry): Content {
  if (!rank) return `오늘 기록 ${fmtNum(score)}점`;
  return html`오늘 ${DEV_NAME[dv]} ${total}명 중 <span class="num">${rank}</span>위${total >= 5 && ` · 상위 ${topPct(rank, total)}%`}`;
}

function news(answer: DailyAnswer, streak: number): string[] {
  const got = 'pts' in answer ? answer.pts?.got : 0;
  const guest = Auth.user?.guest !== false;
  return [
    streak > 1 && `${streak}일 연속`,
    !answer.ok && '연결되면 순위가 보여요',
    guest && `가입하면 매일 ${DAILY.points}P`,
    !guest && got && `참여 +${got}P`,
  ].filter((part) => typeof part === 'string');
}
