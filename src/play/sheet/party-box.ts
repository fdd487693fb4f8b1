/*
 * Builds the online block of a game that defines `party` and turns clicks in it into calls of
 * `openParty`. The room size lives in `state.partyMax`: rendering makes it fit the game, clicks
 * change it, and making a room reads it. One listener on the sheet picks the route: make a room,
 * join a listed one, or join by number. Each route asks its questions first, then goes on only if
 * the same game's sheet is still showing.
 */
import { pressed } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import type { PartyDef } from '../../engine/data.ts';
import type { GameDef } from '../../engine/game.ts';
import { dialog } from '../../ui/dialog.ts';
import { icon } from '../../ui/icons.ts';
import { seg } from '../../ui/seg.ts';
import { openParty } from '../online/party.ts';
import { askDigits, askPassword, choosePassword } from '../online/room.ts';
import { state } from '../session/state.ts';
import { pressFeedback } from './start.ts';

/**
 * Both bounds count: the default list with `min` 2 and `max` 3 gives [2, 3].
 */
const sizesOf = ({ sizes = [2, 3, 4], min, max: most }: PartyDef): number[] =>
  sizes.filter((size) => size >= min && size <= most);

/** The online part of a party game's sheet. lobby.ts fills the elements marked `data-lobby`. */
export function partyBox({ party }: GameDef): Markup | undefined {
  if (!party) return undefined;
  const sizes = sizesOf(party);
  // A game with `def` starts from it at each render, so an earlier pick is overwritten. Otherwise
  // the last pick carries over between games if this one offers it: a 4 becomes 3 where the sizes
  // are [2, 3].
  if (party.def) state.partyMax = party.def;
  else if (!sizes.includes(state.partyMax)) state.partyMax = Math.max(...sizes);
  const away = party.rt
    ? '빈자리와 자리를 비운 사람은 AI가 대신해요'
    : '차례 시간이 지나거나 자리를 비우면 AI가 대신 둬요';
  return html`<div class="online-box">
    <div class="head"><h3>온라인 여럿이 (${party.min}~${party.max}명)</h3></div>
    <p class="caption" data-lobby="status" role="status">서울 서버에 연결하는 중…</p>
    <div class="head"><h3>기다리는 방</h3><small data-lobby="count"></small></div>
    <div class="room-list" data-lobby="rooms"></div>
    ${seg(
      'size',
      '방 인원',
      sizes.map((size) => [`${size}`, `${size}명`]),
      String(state.partyMax),
    )}
    <div class="online-acts">
      <button type="button" class="btn" data-party-make="open">${icon('globe')}공개방 만들기</button>
      <button type="button" class="btn" data-party-make="locked">${icon('lock')}비번방 만들기</button>
    </div>
    <button type="button" class="btn" data-party-code>${icon('key')}방 번호로 들어가기</button>
    ${party.team && !party.teamOnly && html`<p class="caption">방을 만들면 방장이 개인전 · 팀전 2:2를 고를 수 있어요</p>`}
    <p class="caption">방장이 시작하면 들어온 사람끼리(2명 이상) 바로 시작해요 · ${away} · 친선 게임이라 전적 · 랭킹 · 포인트는 없어요</p>
  </div>`;
}

export function partyBoxWire(g: GameDef, sheet: HTMLElement): void {
  // Listening on the sheet itself also catches the buttons that are put into the room list later.
  sheet.addEventListener('click', (e) => {
    const size = pressed(e, 'data-seg')?.value === 'size' && pressed(e, 'data-v');
    if (size) state.partyMax = Number(size.value); // sheet.ts highlights the item
    const make = pressed(e, 'data-party-make');
    const room = pressed(e, 'data-party');
    const byCode = pressed(e, 'data-party-code');
    if (!make && !room && !byCode) return;
    pressFeedback();
    if (make) void makeParty(g, make.value === 'locked');
    else if (room) void joinParty(g, room.value, room.el.dataset.lock === '1');
    else void joinByCode(g);
  });
}

/** The game's sheet may have closed while a dialog was open. */
const isShown = (g: GameDef): boolean => state.lobbyG === g.id;

async function makeParty(g: GameDef, locked: boolean): Promise<void> {
  const pw = locked ? await choosePassword() : null;
  // A null `pw` is normal for an open room, so only a locked room without a password stops here.
  if (isShown(g) && !(locked && !pw)) openParty(g, { make: true, max: state.partyMax, pw });
}

/**
 * For a listed room `locked` comes from its button; for a typed number it is the player's own
 * answer.
 */
async function joinParty(g: GameDef, code: string, locked: boolean): Promise<void> {
  const body = `#${code} 방의 비밀번호 4자리를 넣어 주세요.`;
  const pw = locked ? await askPassword(body) : null;
  if (isShown(g) && !(locked && !pw)) openParty(g, { join: code, pw });
}

async function joinByCode(g: GameDef): Promise<void> {
  const code = await askDigits({
    title: '방 번호로 들어가기',
    body: '친구에게 받은 방 번호 4자리를 넣어 주세요.',
    ok: '다음',
    placeholder: '방 번호 4자리',
  });
  if (!code) return;
  const answer = await dialog({
    title: '비밀번호가 있는 방인가요?',
    body: '비번방이면 비밀번호를 넣어야 들어갈 수 있어요.',
    ok: '비밀번호 넣기',
    other: trAs('없어요', '비밀번호 없어요'),
  });
  // `true` leads to the password question, another truthy answer joins without one, and a falsy
  // answer gives up.
  if (answer) await joinParty(g, code, answer === true);
}
