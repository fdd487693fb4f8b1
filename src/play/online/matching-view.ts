import { html, type Markup } from '../../base/html.ts';
import type { Level } from '../../base/terms.ts';
import { tr } from '../../base/tr.ts';
import { isVersus } from '../../catalogue/index.ts';
import type { VersusData } from '../../engine/data.ts';
import type { GameDef } from '../../engine/game.ts';
import { lvLabel } from '../../engine/levels.ts';
import { sideName } from '../../engine/names.ts';
import type { MatchOptions, RealtimeStart, TurnStart } from '../../net/wire.ts';
import { optLabel } from '../session/choices.ts';
import type { OwnRoom } from '../session/kept-match.ts';
import { face, faceOff, myself } from './people.ts';

// Markup of the sheet on which a player waits for a duel or a ranked AI match.

/** How the opponent is found: quick match, hosting a room, joining a room, or the server's ranked AI. */
export type MatchMode = (
  | { readonly quick: true }
  /** `room` is set after a reload: the player's room, to be reclaimed. */
  | { readonly make: true; readonly pw: string | null; readonly room?: OwnRoom }
  | { readonly join: string; readonly pw: string | null }
  | { readonly ai: Level }
) & { readonly stake?: number; readonly opt?: MatchOptions };

/** `data-say` marks what changes while the player waits. */
export const matchingSheet = (g: GameDef, mode: MatchMode): Markup => html`
  <div class="meet-stage" data-say="people"><div class="radar"><i></i><i></i><i></i></div>${face(myself(), 76)}</div>
  <div class="meet-words">
    <p class="meet-kind">${kindOf(g, mode)}</p>
    <h2 data-say="title" aria-live="polite">${titleOf(mode)}</h2>
    <p class="meet-line num" data-say="line"><span data-say="time">0:00</span> · <span data-say="server">서울 서버 연결 중</span></p>
  </div>
  ${'make' in mode && html`<section class="code-box" data-say="code"></section>`}
  <p class="meet-tip" data-say="tip">${tipOf(mode)}</p>
  <button type="button" class="btn" data-leave>${'make' in mode ? '방 닫기' : '매칭 취소'}</button>`;

function kindOf(g: GameDef, mode: MatchMode): string {
  const { stake = 0, opt } = mode;
  const name = [g.name, optLabel(g, opt)].filter(Boolean).map(tr).join(' ');
  return `${name} · ${modeLabel(g, mode)}${stake ? ` · ${stake}P` : ''}`;
}
function modeLabel(g: GameDef, mode: MatchMode): string {
  if ('ai' in mode) return `랭킹 AI 대결 · ${lvLabel(g, mode.ai)}`;
  if ('quick' in mode) return '빠른 매칭';
  if ('join' in mode) return '방 입장';
  return mode.pw ? '비번방' : '공개방';
}
function titleOf(mode: MatchMode): string {
  if ('ai' in mode) return 'AI 대결을 준비하는 중…';
  if ('make' in mode) return '방을 만드는 중…';
  return 'join' in mode ? `#${mode.join} 방에 들어가는 중…` : '상대를 찾는 중…';
}
function tipOf(mode: MatchMode): string {
  if ('ai' in mode) return 'AI의 수와 승패는 서버가 정해요. 결과가 주간 랭킹에 그대로 반영돼요.';
  return 'quick' in mode ? '열린 공개방이나 기다리는 상대와 바로 붙어요. 이 화면을 닫으면 매칭이 취소돼요.' : '';
}

export const roomTip = (code: string, locked: boolean): Markup =>
  locked
    ? html`친구가 방 목록에서 <b>#${code}</b> 방(자물쇠)을 누르고 이 비밀번호를 넣으면 바로 시작해요`
    : html`누구나 방 목록에서 들어올 수 있어요. 건 포인트와 규칙이 같으면 <b>빠른 매칭</b>을 누른 사람도 들어와요`;

// ── the opponent is found ────────────────────────────────────────────────────────────────────────────────────────────

const SEATS: NonNullable<VersusData['seatNames']> = ['선', '후'];

export const foundPair = ({ opp }: TurnStart | RealtimeStart): Markup => faceOff(opp, 68, 'VS');

export function foundLine(g: GameDef, start: TurnStart | RealtimeStart): string {
  const { you, stake = 0, opt = {} } = start;
  const seats = (isVersus(g) && g.seatNames) || SEATS;
  const seat = g.onlineSeat?.(you, opt) ?? `나는 ${sideName(seats[you])}${you === 0 ? ' (먼저)' : ''}`;
  return `${g.name} · ${stake ? `${stake}P를 건 대결 · ` : ''}${start.kind === 'turn' ? seat : '곧 시작해요'}`;
}
