import { pressed } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { tr } from '../../base/tr.ts';
import { byId } from '../../catalogue/index.ts';
import { OUTBOX_MAX, type Refused } from '../../ranking/outbox.ts';
import { Rank } from '../../ranking/rank.ts';
import { sfx } from '../../ui/audio.ts';
import { sheet } from '../../ui/sheet.ts';

/** Lists the records that never reached the ranking, and why. Only the OK button clears the list. */
export function openLostRecords(redraw: () => void): void {
  const { dropped, expired, rejected } = Rank.pending();
  const body = sheet.open(html`<h2>반영되지 않은 기록</h2>
    <p>이 기기의 최고 기록 · 전적에는 그대로 남아 있어요. 랭킹 · 포인트에만 반영되지 않았어요.</p>
    <div class="rows">
      ${expired > 0 && row('보관 기간(7일)이 지나 보내지 못한 기록', '오래 오프라인이었어요', `${expired}개`)}
      ${dropped > 0 && row('보낼 기록이 너무 많아 빠진 기록', `오래된 것부터 빠져요 (최대 ${OUTBOX_MAX}개)`, `${dropped}개`)}
      ${rejected.map((record) => row(byId(record.game)?.name ?? record.game, reason(record), '거절'))}
    </div>
    <button type="button" class="btn primary wide" data-ok>확인</button>`);
  body.addEventListener('click', (e) => {
    if (!pressed(e, 'data-ok')) return;
    sfx.ui();
    Rank.clearOutLog();
    sheet.close();
    redraw();
  });
}

const row = (label: string, line: string, value: string): Markup =>
  html`<div class="row"><span>${label}<small>${line}</small></span><b class="num">${value}</b></div>`;

const reason = ({ at, msg }: Refused) => (at ? `${when(new Date(at))} · ${tr(msg)}` : msg);
const two = (n: number) => String(n).padStart(2, '0');
const when = (d: Date) => `${d.getMonth() + 1}/${d.getDate()} ${two(d.getHours())}:${two(d.getMinutes())}`;
