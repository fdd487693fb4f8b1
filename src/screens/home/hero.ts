import { html, type Markup } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import { byId, colorVars } from '../../catalogue/index.ts';
import { Daily, type DailyEntry } from '../../ranking/daily.ts';
import { art, icon } from '../../ui/icons.ts';
import { state } from './state.ts';

/** The daily challenge card. A press anywhere opens it; the button is for keyboards and screen readers. */
export function hero(): Markup {
  const today = Daily.today();
  const g = byId(today.game);
  if (!g) return html``;
  const entry = Daily.mine(today.date);
  const streak = Daily.streak();
  return html`<section class="hero" style="${colorVars(g)}" data-daily aria-labelledby="heroName">
    <span class="hero-art">${art(g.id)}</span>
    <p class="hero-tag">${icon('crown')}오늘의 한판 #${today.no}</p>
    <h2 id="heroName">${g.name}</h2>
    <p>${entry ? mine(entry, streak) : '오늘은 모두 똑같은 판! 첫 판이 오늘 기록이에요'}</p>
    <button type="button" class="btn">${entry ? html`${icon('trophy')}오늘 순위 · 공유` : html`${icon('play')}오늘의 한판 도전`}</button>
    <small class="num">${[!entry && streak > 1 && `${streak}일 연속 중 · 오늘도 이어 가세요`, crowd(today.date, entry?.total)].filter(Boolean).join(' · ')}</small>
  </section>`;
}

function mine({ score, rank, total = 0 }: DailyEntry, streak: number): string {
  const place = rank && `· ${fmtNum(total)}명 중 ${rank}위`;
  return [`내 기록 ${fmtNum(score)}점`, place, streak > 1 && `· ${streak}일 연속`].filter(Boolean).join(' ');
}

/** The count may be older than the player's own place among `total`. */
const crowd = (date: string, total = 0) =>
  state.crowd.date === date && state.crowd.n > 0 && `오늘 ${fmtNum(Math.max(state.crowd.n, total))}명 참여`;

const COUNT_MAX_AGE_MS = 20_000;
let lastCount = { date: '', at: 0 };

/** Fetches the number of today's participants, at most once in `COUNT_MAX_AGE_MS`. */
export async function countCrowd(): Promise<void> {
  const { date } = Daily.today();
  if (lastCount.date === date && Date.now() - lastCount.at < COUNT_MAX_AGE_MS) return;
  lastCount = { date, at: Date.now() };
  const view = await Daily.view(date);
  if (!view) lastCount.at = 0;
  const n = view?.all ?? view?.total ?? 0;
  if (n > 0) state.crowd = { date, n };
}
