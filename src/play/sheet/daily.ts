import { Auth } from '../../account/auth.ts';
import { $, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import { DAILY, type DailyInfo } from '../../catalogue/daily.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import { DEV_NAME } from '../../engine/inputdev.ts';
import type { DailyView } from '../../net/routes.ts';
import { Daily, type DailyEntry } from '../../ranking/daily.ts';
import { sentLate } from '../../ranking/daily-submit.ts';
import { sfx } from '../../ui/audio.ts';
import { art, icon } from '../../ui/icons.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { above } from '../session/state.ts';

// Opens the daily challenge, and shows its sheet with today's ranking once it has been played.

/** Starts today's game, or opens the daily sheet if this device has already played it. */
export function openDaily(): void {
  const today = Daily.today();
  const entry = Daily.mine(today.date);
  if (entry) openSheet(today, entry);
  else above.openGame(today.game, { auto: true, daily: today });
}

/** `total` lacks the player if their score never reached the server. */
const place = (rank: number, total: number) => html`<span>${Math.max(rank, total)}</span>명 중 <b>${rank}위</b>`;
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
        <p class="caption">${untilNext()} · 게스트도 순위 · 참여 수에 들어가요${!Auth.member && ` · 가입하면 매일 ${DAILY.points}P`}</p>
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
      void shareDaily(today);
    } else if (pressed(e, 'data-practice')) {
      sfx.ui();
      sheet.close();
      setTimeout(() => above.openGame(today.game, { auto: true, daily: today }), 250);
    }
  });
  const fillList = async () => {
    const view = await Daily.view(today.date);
    if (el.isConnected) showList(el, view, entry);
    else off();
  };
  const off = sentLate.on(fillList);
  void fillList();
}

function untilNext(): string {
  const minutes = Math.floor(Daily.msToNext() / 60_000);
  return `다음 판까지 ${Math.floor(minutes / 60)}시간 ${minutes % 60}분`;
}

/** A place that was known when the sheet opened stays if the request fails. */
function showList(el: HTMLElement, view: DailyView | null, { rank }: DailyEntry): void {
  const [mine, list] = ['[data-place]', '[data-list]'].map((mark) => $(mark, el));
  if (mine && (view || !rank))
    put(mine, view?.at ? html`${DEV_NAME[view.dv]} <span>${place(view.at.rank, view.total)}</span>` : '');
  if (list) put(list, rows(view));
}
function rows(view: DailyView | null): Markup {
  if (!view) return html`<p class="caption">순위를 불러오지 못했어요</p>`;
  if (!view.top.length) return html`<p class="caption">아직 가입자 기록이 없어요</p>`;
  return html`${view.top.map(
    ({ rank, nick, score }) =>
      html`<div class="daily-row num"><i class="medal m${rank}">${rank}</i><b translate="no">${nick}</b><span>${fmtNum(score)}점</span></div>`,
  )}`;
}

export async function shareDaily(day: DailyInfo): Promise<void> {
  const entry = Daily.mine(day.date);
  if (entry && (await Daily.share(day, entry)) === 'copied') toast('결과를 복사했어요 · 붙여 넣어 보내 보세요');
}
