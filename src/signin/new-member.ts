/*
 * Turns the result of a sign-up into one greeting and at most one toast after it. The greeting
 * reports the move of guest records and the gift; the second place goes to the storage warning
 * first, else to the referral's outcome.
 */
import type { SignedUp } from '../account/enter.ts';
import { isUnsaved, NOT_SAVED } from '../account/session.ts';
import { playerName } from '../engine/names.ts';
import { toast } from '../ui/toast.ts';
import { toastNext } from './carried-toast.ts';

const MOVED: Readonly<Record<string, string>> = {
  done: '가입 완료! 게스트 기록을 옮겼어요.',
  retry:
    '가입 완료! 저장 공간이 부족해 게스트 기록은 아직 옮기지 못했어요 · 기록은 그대로 있고, 공간이 생기면 이 계정으로 다시 들어올 때 옮겨요 (설정 › 게스트 기록 옮기기로 바로 할 수도 있어요)',
  manual:
    '가입 완료! 저장 공간이 부족해 게스트 기록을 옮기지 못했어요 · 기록은 이 기기에 그대로 있어요 · 공간을 비운 뒤 설정 › 게스트 기록 옮기기에서 옮길 수 있어요',
};
const REFERRED = {
  wait: ['친구 초대로 가입했어요! 14일 안에 이틀 이상 10판을 하면 100P를 받아요', 3600],
  blocked: ['이 기기로는 초대 보상을 받을 수 없어요', 3600],
  none: ['초대 코드를 찾지 못해 초대 없이 가입했어요 · 프로필 › 친구 초대에서 7일 안에 다시 넣을 수 있어요', 4000],
} as const;

/** Shows the toasts after a sign-up. `typed`: the form's referral field was filled in. */
export function greetNewMember({ user, move, welcome, ref }: SignedUp, typed: boolean): void {
  // Guest records are still waiting on the device, so the longer text stays up for 5 seconds.
  const left = move === 'retry' || move === 'manual';
  const gift = welcome > 0 ? ` 🎁 가입 축하 +${welcome}P · 상점에서 내 정원을 꾸며 보세요` : '';
  toast(
    `${playerName(user.nick)}님, ${MOVED[move ?? ''] ?? '가입을 환영해요!'}${gift}`,
    left ? 5000 : gift ? 3400 : 2400,
  );
  if (isUnsaved()) {
    toastNext(NOT_SAVED, 5000); // the greeting has just replaced this warning
    return;
  }
  // A code that was not found is no news to someone who entered none.
  if (!ref || (ref === 'none' && !typed)) return;
  const [text, ms] = REFERRED[ref];
  toastNext(text, ms, left && ref === 'wait' ? 5200 : 2600);
}
