import { ask, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { emit } from '../base/events.ts';
import { html, type Markup } from '../base/html.ts';
import { haptic } from '../base/native.ts';
import { fmtNum } from '../base/util.ts';
import type { Attendance, Reply } from '../net/routes.ts';
import { sfx } from '../ui/audio.ts';
import { guardSecondTap, TAP_REACH } from '../ui/second-tap.ts';
import { toast } from '../ui/toast.ts';
import { pointIcon } from './cosmetics.ts';

// The balance button and the attendance reward. The server decides every amount; guests have no points.

export const walletInner = (): Markup =>
  html`${pointIcon(16)}<b class="num">${fmtNum(Auth.member?.points ?? 0)}</b><em>P</em>`;
/** A button that shows the balance and opens the shop. */
export const walletHTML = (): Markup =>
  html`<button type="button" class="wallet" data-wallet data-tab-go="shop" aria-label="내 지갑">${walletInner()}</button>`;

/** Stands in until the server has told. Day 0: not known. */
const NO_ATTENDANCE: Attendance = { claimable: false, day: 0, table: [20, 20, 30, 30, 40, 40, 100] };
export const dailyState = (): Attendance => ({ ...NO_ATTENDANCE, ...(Auth.member && Auth.daily) });

/** Takes today's attendance reward. Null when nothing was credited. Shows a failure. */
async function claimDaily(): Promise<Reply<'POST /checkin'> | null> {
  const login = memberLogin();
  const answer = login && (await ask(login, 'POST /checkin', {}));
  if (!answer?.mine) return null;
  if (!answer.ok) {
    toast(answer.error.message, 2400);
    return null;
  }
  const { reply } = answer;
  Auth.daily = { ...dailyState(), claimable: false, day: reply.day };
  Auth.setPoints(reply.bal);
  emit('qm:points', reply.bal); // even for an unchanged balance, as the attendance changed
  return reply.got ? reply : null;
}

/** Claims the attendance reward, with `button` marked as busy, and announces it. The caller redraws from the new state. */
export async function checkIn(button: HTMLElement): Promise<void> {
  if (button.classList.contains('busy')) return;
  button.classList.add('busy');
  const reward = await claimDaily();
  button.classList.remove('busy');
  guardSecondTap(TAP_REACH); // the card goes, and what lies below moves up
  if (!reward) return;
  sfx.best();
  haptic('success');
  toast(`${reward.day}일째 출석! +${reward.got}P`);
}
