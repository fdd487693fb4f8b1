import { ask, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { emit } from '../base/events.ts';
import { html, type Markup } from '../base/html.ts';
import { fmtNum } from '../base/util.ts';
import type { Attendance, Reply } from '../net/routes.ts';
import { pointIcon } from './cosmetics.ts';

// The balance button and the attendance reward. The server decides every amount; guests have no points.

const member = () => (Auth.user?.guest === false ? Auth.user : null);

export const walletInner = (): Markup =>
  html`${pointIcon(16)}<b class="num">${fmtNum(member()?.points ?? 0)}</b><em>P</em>`;
/** A button that shows the balance and opens the shop. */
export const walletHTML = (): Markup =>
  html`<button type="button" class="wallet" data-wallet data-tab-go="shop" aria-label="내 지갑">${walletInner()}</button>`;

const NO_ATTENDANCE: Attendance = { claimable: false, day: 1, table: [20, 20, 30, 30, 40, 40, 100] };
export const dailyState = (): Attendance => (member() && Auth.daily) ?? NO_ATTENDANCE;

/** Takes today's attendance reward. Null when nothing was credited. */
export async function claimDaily(): Promise<Reply<'POST /checkin'> | null> {
  const login = memberLogin();
  const answer = login && (await ask(login, 'POST /checkin', {}));
  if (!answer?.ok || !answer.mine) return null;
  const { reply } = answer;
  Auth.daily = { ...dailyState(), claimable: false, day: reply.day };
  Auth.setPoints(reply.bal);
  emit('qm:points', reply.bal); // even for an unchanged balance, as the attendance changed
  return reply.got ? reply : null;
}
