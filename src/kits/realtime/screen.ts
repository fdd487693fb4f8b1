import { clamp } from '../../base/util.ts';
import { E, type StatRow } from '../../engine/e.ts';
import { lvName } from '../../engine/levels.ts';
import { playerName } from '../../engine/names.ts';
import type { RealtimeMatch } from '../../net/match.ts';
import { Net } from '../../net/net.ts';

// The texts, the countdown and the local ending that the real-time 1:1 games share.

/** The round-trip time, for the HUD's right slot. */
export const pingHTML = (): string => (Net.rtt == null ? '연결 중' : `${Math.round(Net.rtt)}ms`);

const END_TITLES: Readonly<Partial<Record<string, readonly [won: string, lost: string]>>> = {
  left: ['상대가 나갔어요', '기권패'],
  idle: ['상대가 자리를 비웠어요', '입력이 없어 패배했어요'],
};

export function onlineTitle({ r, why }: NonNullable<RealtimeMatch['result']>): string {
  if (r === 'void') return why === 'server' ? '서버 점검으로 무효가 됐어요' : '대결이 취소됐어요';
  const [won, lost] = END_TITLES[why] ?? ['승리!', '패배'];
  return r === 'win' ? won : lost;
}

interface Field {
  /** Upper edge and middle line of the field. */
  readonly t: number;
  readonly mid: number;
  readonly phase: string;
  /** The countdown's number. */
  readonly cd: number;
}

/** Draws the opponent's name, and the countdown before play. */
export function drawOnline({ t, mid, phase, cd }: Field, col: string): void {
  const { c, W, online } = E;
  const nick = online && online.kind !== 'party' ? playerName(online.opp.nick) : '';
  E.text(nick, W / 2, t + 16, 12, col);
  if (phase !== 'count') return;
  c.fillStyle = 'rgba(0,0,0,.28)';
  c.fillRect(0, mid - 70, W, 140);
  E.text(`${nick} 님과 대결`, W / 2, mid - 42, 14, 'rgba(255,255,255,.8)');
  const shrinking = 1 - (E.clock % 1);
  E.text(String(clamp(cd, 1, 3)), W / 2, mid + 14, 58 + 10 * shrinking, '#fff', 900);
}

/** Draws a text upside down, for the player at the top end of the device. */
export function flipText(
  c: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  size: number,
  color: string,
): void {
  c.save();
  c.translate(x, y);
  c.rotate(Math.PI);
  E.text(text, 0, 0, size, color, 800);
  c.restore();
}

/** The points of the bottom and the top side. */
interface Points {
  readonly me: number;
  readonly ai: number;
}
export const scoreRow = ({ me, ai }: Points): StatRow => ['점수', `${me} : ${ai}`];

/** Ends a match against the AI or between two on one device. `row` is the result's second row. Plays no sound. */
export function endLocalMatch(points: Points, row: StatRow, delay?: number): void {
  const won = points.me > points.ai;
  const [winTitle, lossTitle] = E.p2 ? ['1P(아래) 승리!', '2P(위) 승리!'] : ['승리!', '패배'];
  E.end(won ? 'win' : 'loss', {
    title: won ? winTitle : lossTitle,
    delay,
    stats: [scoreRow(points), row, E.p2 ? ['모드', '둘이 하기'] : ['AI', lvName(E.level)]],
  });
}
