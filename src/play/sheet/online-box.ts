import { Auth } from '../../account/auth.ts';
import { Stats, winRate } from '../../account/stats.ts';
import { html, type Markup } from '../../base/html.ts';
import { fmtPct } from '../../base/util.ts';
import type { VersusData } from '../../engine/data.ts';
import { icon } from '../../ui/icons.ts';
import { seg } from '../../ui/seg.ts';
import { STAKES, stakeNote } from '../online/stake.ts';
import { state } from '../session/state.ts';

/** The online part of a duel game's sheet. lobby.ts fills the elements marked `data-lobby`. */
export const onlineBox = (g: VersusData): Markup => html`
  <div class="online-box">
    <div class="head"><h3>실시간 온라인 대결</h3></div>
    <p class="caption" data-lobby="status" role="status">서울 서버에 연결하는 중…</p>
    <div class="head"><h3>방 목록</h3><small data-lobby="count"></small></div>
    <div class="room-list" data-lobby="rooms"></div>
    ${seg('stake', '걸 포인트', stakes(), String(state.stakeSel))}
    <p class="caption" data-stake-note>${stakeNote(state.stakeSel)}</p>
    <div class="online-acts">
      <button type="button" class="btn" data-make="open">${icon('globe')}공개방 만들기</button>
      <button type="button" class="btn" data-make="locked">${icon('lock')}비번방 만들기</button>
    </div>
    <p class="online-rec">${onRec(g)}</p>
    <p class="caption">공개방은 누구나, 비번방은 비밀번호를 아는 사람만 들어올 수 있어요 · 승·패가 온라인 전적에 기록되고 대결 중에 나가면 패배예요${g.online === 'turn' && ' · 한 수마다 제한 시간이 있어요'}</p>
  </div>`;

const stakes = () =>
  STAKES.map((stake) => [`${stake}`, stake ? `${stake}P` : '없음', stake > 0 && !Auth.member] as const);

function onRec({ id }: VersusData): string {
  const wdl = Stats.lvStats(id, 'online');
  const rate = winRate(wdl);
  if (rate === null) return '아직 온라인 전적이 없어요. 첫 승을 노려 보세요!';
  return `내 온라인 전적 ${wdl.w}승 ${wdl.d ? `${wdl.d}무 ` : ''}${wdl.l}패 · 승률 ${fmtPct(rate)}`;
}
