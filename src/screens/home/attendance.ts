import { Auth } from '../../account/auth.ts';
import { html, type Markup } from '../../base/html.ts';
import { kstDate } from '../../base/seed.ts';
import { storage } from '../../base/store.ts';
import { Conn } from '../../net/conn.ts';
import { icon } from '../../ui/icons.ts';
import { pointIcon } from '../../wallet/cosmetics.ts';
import { dailyState } from '../../wallet/points.ts';

// The attendance reward card. Only the server knows whether the reward is still available, and its reply must not shift
// the page under a thumb. So the card is shown from the start, unless this device saw it claimed today.

const takenKey = () => `qm.attended.${Auth.user?.id}`;

export function noteAttendance(): void {
  if (Auth.daily?.claimable === false) storage.write(takenKey(), kstDate());
}

const isAwaited = () =>
  Auth.member !== null && !Auth.daily && !Conn.offline && storage.read(takenKey(), '') !== kstDate();

export function attendance(): Markup {
  const { claimable, day, table } = dailyState();
  if (!claimable && !isAwaited()) return html``;
  return html`<button type="button" class="offer" data-checkin ${!claimable && html`disabled`}>
    ${icon('gift')}
    <span><b>오늘의 출석 보상</b><small class="num">${claimable && html`${day}일째 · ${pointIcon(13)} ${table[day - 1] ?? 20}P`}</small></span>
    <i>받기</i>
  </button>`;
}
