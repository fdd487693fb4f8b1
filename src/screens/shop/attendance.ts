/*
 * Draws the attendance card from the server's answer: past days ticked, today's reward marked and
 * offered with a button, or else the time left until the next one.
 */
import { html, type Markup } from '../../base/html.ts';
import { untilNewDay } from '../../i18n/new-day.ts';
import type { Attendance } from '../../net/routes.ts';
import { icon } from '../../ui/icons.ts';
import { pointIcon } from '../../wallet/cosmetics.ts';

/** The seven days of the attendance reward, and the button that claims today's. */
export function attendanceBox({ claimable, day, table }: Attendance): Markup {
  // While today's reward is unclaimed, day already counts it. Day 3 claimable means 2 taken, with
  // the third cell as today; day 3 after the claim means 3 taken.
  const taken = claimable ? day - 1 : day;
  const cell = (amount: number, i: number) => {
    const isBig = i === table.length - 1;
    const marks = [i < taken && 'taken', claimable && i === taken && 'today', isBig && 'big'];
    return html`<li class="${marks.filter(Boolean).join(' ')}">
      <small>${i + 1}일</small>${pointIcon(isBig ? 22 : 18)}<b>${amount}</b>${i < taken && html`<i>${icon('check')}</i>`}
    </li>`;
  };
  const left = untilNewDay();
  // Nothing is promised before the first day.
  const next = day > 0 && (left ? `다음 보상까지 ${left}` : '내일 또 만나요!');
  return html`<section class="attend card ${claimable && 'ready'}">
    <header><b>출석 보상</b><small>${claimable ? `${day}일째 보상을 받을 수 있어요` : next}</small></header>
    <ul class="num">${table.map(cell)}</ul>
    ${claimable && html`<button type="button" class="btn primary wide" data-daily>보상 받기</button>`}
  </section>`;
}
