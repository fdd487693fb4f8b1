import { Auth } from '../../account/auth.ts';
import { CHANNELS } from '../../ads/channels.ts';
import { html, type Markup } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import type { Stake } from '../../net/wire.ts';
import { sfx } from '../../ui/audio.ts';
import { toast } from '../../ui/toast.ts';

// Points staked on a duel: the amounts on offer and the check of the player's balance.

export const STAKES: readonly Stake[] = [0, 10, 50, 100, 300];

/** Points that may be staked. */
const myPoints = (): number => (Auth.member ? (Auth.stakeable ?? Auth.member.points) : 0);

/**
 * Resolves to false, with a toast, if the player cannot cover the stake. A balance that seems too low is refreshed
 * first.
 */
export async function stakeOk(stake: number): Promise<boolean> {
  if (stake === 0) return true;
  if (!Auth.member) {
    toast('포인트 대결은 가입한 계정에서 할 수 있어요');
    return false;
  }
  if (myPoints() < stake) await Auth.refresh();
  if (myPoints() >= stake) return true;
  sfx.wrong();
  toast(`포인트가 모자라요 (${stake}P 필요 · 걸 수 있는 포인트 ${myPoints()}P)`, 2400);
  return false;
}

export function stakeNote(stake: number): Markup {
  if (!Auth.member) return html`포인트를 걸고 하는 대결은 가입한 계정에서 할 수 있어요`;
  const points = fmtNum(myPoints());
  if (stake === 0) return html`포인트 없이 하는 대결이에요 · 내 포인트 ${points}P`;
  const excluded = CHANNELS.rewarded ? '(광고 보상 제외)' : '(초대 보상 제외)';
  return html`이기면 <b class="win">+${stake}P</b>, 지면 <b class="loss">-${stake}P</b> · 무승부·무효는 돌려받아요 · 걸 수 있는 포인트 ${points}P ${excluded}`;
}
