import { clamp } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import type { RealtimeMatch } from '../../net/match.ts';
import { Net } from '../../net/net.ts';

// What the two real-time duels show of their match.

/** For the HUD's right slot. */
export const pingHTML = (): string => (Net.rtt == null ? '연결 중' : `${Math.round(Net.rtt)}ms`);

const ENDS: Readonly<Partial<Record<string, readonly [won: string, lost: string]>>> = {
  left: ['상대가 나갔어요', '기권패'],
  idle: ['상대가 자리를 비웠어요', '입력이 없어 패배했어요'],
};

export function onlineTitle({ r, why }: NonNullable<RealtimeMatch['result']>): string {
  if (r === 'void') return why === 'server' ? '서버 점검으로 무효가 됐어요' : '대결이 취소됐어요';
  const [won, lost] = ENDS[why] ?? ['승리!', '패배'];
  return r === 'win' ? won : lost;
}

interface Field {
  /** Upper edge and middle line of the field. */
  readonly t: number;
  readonly mid: number;
  readonly phase: string;
  /** Seconds of the start countdown. */
  readonly cd: number;
}

/** The opponent's name, and the countdown before play. */
export function drawOnline({ t, mid, phase, cd }: Field, col: string): void {
  const { c, W, online } = E;
  const nick = online && online.kind !== 'party' ? online.opp.nick : '';
  E.text(nick, W / 2, t + 16, 12, col);
  if (phase !== 'count') return;
  c.fillStyle = 'rgba(0,0,0,.28)';
  c.fillRect(0, mid - 70, W, 140);
  E.text(`${nick} 님과 대결`, W / 2, mid - 42, 14, 'rgba(255,255,255,.8)');
  const shrinking = 1 - (E.clock % 1);
  E.text(String(clamp(cd, 1, 3)), W / 2, mid + 14, 58 + 10 * shrinking, '#fff', 900);
}
