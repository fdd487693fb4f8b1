import { html, type Markup } from '../../base/html.ts';
import type { GameDef } from '../../engine/game.ts';
import type { PartyRow, RoomRow } from '../../net/wire.ts';
import { icon } from '../../ui/icons.ts';
import { avatar, nameHTML, priceHTML } from '../../wallet/cosmetics.ts';
import { optLabel } from '../session/choices.ts';

// Rows of the room list. The game's sheet handles their presses by the `data-` attributes.

export const duelRow = (g: GameDef, room: RoomRow): Markup =>
  html`<button type="button" class="room" data-room="${room.id}" data-lock="${Number(room.lock)}" data-stake="${room.stake}">${row(
    room,
    optLabel(g, room.opt),
    room.stake > 0 && html`<i class="stake">${priceHTML({ p: room.stake })}</i>`,
  )}</button>`;

export const partyRow = (room: PartyRow): Markup =>
  html`<button type="button" class="room" data-party="${room.id}" data-lock="${Number(room.lock)}">${row(
    room,
    '',
    html`<i>${room.n}/${room.max}명</i>`,
  )}</button>`;

function row({ id, host, age, lock }: RoomRow | PartyRow, label: string, tag: Markup | false): Markup {
  const about = [`#${id}`, ageOf(age), label].filter(Boolean).join(' · ');
  return html`${avatar(host.nick, host.cos, 36)}
    <span><b>${nameHTML(host.nick, host.cos)}</b><small class="num">${about}</small></span>
    <span class="tags num">${tag}<i>${lock ? html`${icon('lock')}비번` : '공개'}</i></span>
    <strong>입장</strong>`;
}

function ageOf(seconds: number): string {
  if (seconds < 60) return '방금 전';
  return seconds < 3600 ? `${Math.floor(seconds / 60)}분 전` : '오래 전';
}

export const noRooms = (party: boolean): Markup =>
  party
    ? html`<p class="rooms-none">지금 기다리는 방이 없어요.<br>방을 만들고 친구를 불러 보세요</p>`
    : html`<p class="rooms-none">지금 열린 방이 없어요.<br>방을 만들거나 <b>빠른 매칭</b>을 눌러 보세요</p>`;
