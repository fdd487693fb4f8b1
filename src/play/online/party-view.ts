import { html, type Markup } from '../../base/html.ts';
import type { Side } from '../../base/terms.ts';
import { shownNick } from '../../base/tr.ts';
import type { GameDef } from '../../engine/game.ts';
import type { PartyRoom } from '../../net/wire.ts';
import { icon } from '../../ui/icons.ts';
import { seg } from '../../ui/seg.ts';
import { avatar, nameHTML } from '../../wallet/cosmetics.ts';
import { gameOpts } from '../session/choices.ts';
import { partyPlan, type Split, sideOf, teamSplits } from './party-teams.ts';
import { codeBox, type Invitation } from './room-link.ts';

// Markup of a party room.

interface View {
  readonly g: GameDef;
  readonly room: PartyRoom;
  readonly invitation: Invitation;
  /** The member count at the last drawing; later arrivals are animated. */
  readonly before: number;
}
type Member = PartyRoom['members'][number];

const TEAMS = ['A팀', 'B팀'] as const;
const sizeOf = (g: GameDef): number => g.party?.size ?? 2;
/** Names of players, which are never translated. A separator dot never starts a line. */
const names = (nicks: readonly string[]): (Markup | string)[] =>
  nicks.map((nick, i) => html`${i > 0 && '\u00a0· '}<span translate="no">${shownNick(nick)}</span>`);

export const enteringSheet = (g: GameDef, title: string): Markup => html`
  ${head(g, title, '서울 서버')}
  <div class="seats">${Array.from({ length: g.party?.min ?? 2 }, () => emptySeat('', 52))}</div>
  <footer class="party-acts">${leaveButton}</footer>`;

const head = (g: GameDef, title: string, line: string): Markup =>
  html`<header class="party-head"><p class="meet-kind">${g.name} · 온라인 여럿이</p><h2>${title}</h2><p class="meet-line num">${line}</p></header>`;
const leaveButton = html`<button type="button" class="btn" data-leave>방 나가기</button>`;

export function roomSheet(view: View): Markup {
  const { g, room, invitation } = view;
  const n = room.members.length;
  const isHost = room.you === room.host;
  const gathered = isHost ? `${n}명이 모였어요` : '방장이 시작하기를 기다려요';
  const title = room.playing ? '친구들이 게임 중이에요' : n < 2 ? '친구를 기다리는 중…' : gathered;
  return html`
    ${head(g, title, `#${room.code} · ${n}/${room.max}명 · 서울 서버`)}
    <div class="party-table">
      ${room.opt.team ? teams(view) : html`<div class="seats">${seats(view)}</div>`}
      ${isHost && g.party?.team && options(g, room)}
    </div>
    <div class="party-door">
      <section class="code-box">${codeBox(invitation)}</section>
      <p class="meet-tip">${tip(g, room, isHost)}</p>
      ${pick(g, room)}
    </div>
    <footer class="party-acts">
      ${isHost && n > 1 && !room.playing && html`<button type="button" class="btn go" data-ask="start">${icon('play')}시작하기</button>`}
      ${n < 2 && html`<button type="button" class="btn" data-alone>기다리지 않고 AI와 한 판</button>`}
      ${leaveButton}
    </footer>`;
}

// ── the seats ────────────────────────────────────────────────────────────────────────────────────────────────────────

function seat({ g, room, before }: View, member: Member): Markup {
  const at = room.members.indexOf(member);
  const role = at === room.host ? '방장' : at === room.you ? '나' : '';
  const picked = pickOf(g)?.items.find(([value]) => value === member.pick)?.[1];
  const { nick, cos } = member;
  return html`<div class="seat ${at === room.you && 'me'} ${at >= before && 'new'}">${avatar(nick, cos, room.opt.team && sizeOf(g) > 2 ? 34 : 52)}
    <b>${nameHTML(nick, cos)}</b><small>${[role, picked].filter(Boolean).join(' · ')}</small></div>`;
}
const emptySeat = (label: string, size: number): Markup =>
  html`<div class="seat empty"><i style="width:${size}px;height:${size}px"></i><b>${label}</b></div>`;

function seats(view: View): Markup[] {
  const { members, max, opt } = view.room;
  const free = Array.from({ length: max - members.length }, () => emptySeat(opt.fill ? 'AI 자리' : '빈 자리', 52));
  return [...members.map((member) => seat(view, member)), ...free];
}

function teams(view: View): Markup {
  const { g, room } = view;
  const size = sizeOf(g);
  const own = sideOf(room.members[room.you]);
  const column = (side: Side) => {
    const team = room.members.filter((member) => sideOf(member) === side);
    const label = team.length ? 'AI 팀원' : 'AI 자리';
    const free = Array.from({ length: size - team.length }, () => emptySeat(label, size > 2 ? 34 : 52));
    return html`<section class="team t${side} ${size > 2 && 'slim'}"><h3>${TEAMS[side]}</h3>
      ${team.map((member) => seat(view, member))}${free}
      ${side !== own && free.length > 0 && html`<button type="button" class="btn small" data-ask="side" data-v="${side}">이 팀으로</button>`}
    </section>`;
  };
  return html`<div class="teams">${column(0)}${column(1)}</div>`;
}

// ── tips and choices ─────────────────────────────────────────────────────────────────────────────────────────────────

function tip(g: GameDef, room: PartyRoom, isHost: boolean): Markup {
  if (room.playing) return html`이 판이 끝나면 다음 판부터 함께해요`;
  const { members, opt, max, you } = room;
  const n = members.length;
  const others = members.filter((member) => sideOf(member) !== sideOf(members[you]));
  const mayChange = opt.team && others.length < sizeOf(g);
  const rest = isHost
    ? n < 2
      ? '친구에게 방 번호를 알려 주세요. 2명 이상이면 시작할 수 있어요'
      : partyPlan(n, max, room, sizeOf(g))
    : `${mayChange ? '원하는 팀의 「이 팀으로」를 눌러 편을 고르세요 · ' : ''}방장이 시작하면 바로 시작해요`;
  return html`${opt.team && n > 1 && withComputer(room)}${rest}`;
}

/** Names the members whose team-mates are all AI players. */
function withComputer({ members }: PartyRoom): Markup | false {
  const alone = ([0, 1] as const)
    .map((side) => members.filter((member) => sideOf(member) === side))
    .filter((team) => team.length === 1)
    .flat();
  if (!alone.length) return false;
  const rest = alone.length > 1 ? '님은 각자 AI와 한 팀이에요' : '님은 AI와 한 팀이에요';
  return html`<b><span>${names(alone.map(({ nick }) => nick))}</span>${rest}</b> · `;
}

/** The game option that each member chooses individually. */
export const pickOf = ({ party, options }: GameDef) => options?.find(({ id }) => id === party?.pick);

function pick(g: GameDef, { members, you }: PartyRoom): Markup | undefined {
  const option = pickOf(g);
  if (!option) return undefined;
  const chosen = members[you]?.pick ?? gameOpts(g)[option.id];
  return html`<section>${seg('pick', option.title, option.items, chosen)}<p class="caption">${option.note?.[chosen]}</p></section>`;
}

function options(g: GameDef, room: PartyRoom): Markup {
  const { members, max, opt } = room;
  const set = (what: 'team' | 'fill', title: string, off: string, on: string) =>
    seg(
      what,
      title,
      [
        ['0', off],
        ['1', on],
      ],
      opt[what] ? '1' : '0',
    );
  return html`<section class="party-set">
    ${!g.party?.teamOnly && set('team', '방식', '개인전', '팀전 2:2')}
    ${opt.team && members.length > 1 && splits(room, sizeOf(g))}
    ${!opt.team && members.length < max && set('fill', '빈자리', '비워 두기', 'AI로 채우기')}
  </section>`;
}

function splits(room: PartyRoom, size: number): Markup {
  const tooMany = size > 2 && room.members.length > 3;
  return html`<h3>팀 구성</h3>
    <p class="caption">누가 누구와 한 팀이 될지 골라요 · 혼자인 사람은 AI 팀원과 한 편이 돼요</p>
    <div class="splits">
      ${!tooMany && teamSplits(room, size).map((split) => splitButton(split, size))}
      <button type="button" class="btn small" data-ask="shuffle">${icon('restart')}무작위로 나누기</button>
    </div>`;
}
const splitButton = ({ sides, teams: [a, b], current }: Split, size: number): Markup =>
  html`<button type="button" class="split" data-ask="sides" data-v="${sides.join('')}" aria-pressed="${String(current)}"><span>${team(a, size)}</span><i>vs</i><span>${team(b, size)}</span></button>`;

function team(nicks: readonly string[], size: number): Markup {
  const computers = Array(size - nicks.length)
    .fill('AI')
    .join(' · ');
  return html`${names(nicks)}${nicks.length > 0 && computers && ' + '}${computers}`;
}
