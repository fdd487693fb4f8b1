/*
 * Builds the result panel of a party round. The current match supplies the players, their scores
 * and the reason it ended; these become a sorted list of places, then rows of markup for the
 * shared panel. A round that broke off gets its own title and no win effects. If the next round is
 * already waiting, a toast says so and its start is scheduled after a short pause.
 */
import { html, type Markup } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import type { PartyMatch } from '../../net/match.ts';
import type { PartyPlayer } from '../../net/wire.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { toast } from '../../ui/toast.ts';
import { avatar, nameHTML } from '../../wallet/cosmetics.ts';
import { startPartyNext } from '../online/party-next.ts';
import { schedulePartyNext, state } from '../session/state.ts';
import { OUT, showPanel, tag } from './panel.ts';

/** The pause before a round that the host has already started: long enough to read who won. */
const NEXT_ROUND_MS = 1200;

interface Place {
  readonly player: PartyPlayer;
  readonly seat: number;
  readonly side: number;
  readonly score: number;
  readonly won: boolean;
}

/** The result of a party round. */
export function showPartyResult({ outcome, title }: RoundResult): void {
  const { game, online: match } = E;
  if (!game || match?.kind !== 'party') return;
  const why = match.result?.why;
  const lost = why === 'lost';
  const halted = why === 'server' || why === 'error';
  // A lost line or a halt overrides an outcome of 'win', so neither the celebration nor the sound
  // and haptic run for a round that broke off.
  const won = outcome === 'win' && !lost && !halted;
  // A null outcome borrows the draw's word and icon, but `tag` then gets undefined as its kind and
  // draws a plain icon, not a coloured badge.
  const { label, icon: picture } = OUT[outcome ?? 'draw'];
  showPanel(
    html`${lost || halted ? tag(lost ? '결과 확인 불가' : '판 중단', 'info') : tag(label, picture, outcome ?? undefined)}
      <h2>${lost ? '연결이 끊겨 판을 이어 가지 못했어요' : halted ? '서버 점검으로 판이 멈췄어요 · 방을 다시 만들어 주세요' : title}</h2>
      <ol class="party-places">${placesOf(game, match).map((place, _, all) => row(game, match, place, all))}</ol>
      <p class="caption">친선 게임이라 전적 · 랭킹 · 포인트에 기록되지 않아요</p>
      ${!lost && !halted && html`<button type="button" class="btn go" data-r="party-room">${icon('restart')}같은 방으로 (한 판 더)</button>`}
      <div class="res-two">
        <button type="button" class="btn" data-r="home">${icon('home')}홈으로</button>
        <button type="button" class="btn" data-r="party-leave">${icon('logout')}방 나가기</button>
      </div>`,
    won,
  );
  if (won) {
    sfx.win();
    haptic('success');
  }
  if (!state.partyNext) return;
  toast('방장이 다음 판을 시작했어요', 1600);
  schedulePartyNext(startPartyNext, NEXT_ROUND_MS);
}

/** The side of every seat, in team play. */
const teamsOf = ({ st }: PartyMatch): readonly number[] | undefined =>
  (st as { readonly tm?: readonly number[] } | null)?.tm;

/** The winners first, then by score; in team play the sides stay together. */
function placesOf(g: GameDef, match: PartyMatch): Place[] {
  const { players, st, result } = match;
  const teams = teamsOf(match);
  // Without teams each seat is its own side, so comparing sides finds the single winner; with
  // teams it marks the winner's whole side.
  const sideOf = (seat: number) => teams?.[seat] ?? seat;
  const winner = result?.winner ?? -1;
  // `map` makes a new array, so the in-place sort below leaves the match's own list in seat order.
  const places = players.map((player, seat) => ({
    player,
    seat,
    side: sideOf(seat),
    score: g.partyScore?.(st, seat) ?? 0,
    won: winner >= 0 && sideOf(winner) === sideOf(seat),
  }));
  return places.sort(
    (a, b) => Number(b.won) - Number(a.won) || b.score - a.score || (teams ? a.side - b.side : 0) || a.seat - b.seat,
  );
}

function row(g: GameDef, match: PartyMatch, { player, seat, side, score, won }: Place, all: readonly Place[]): Markup {
  const teams = teamsOf(match);
  const named = all.some((place) => place.won);
  // Needs `all` in the order of `placesOf`, as the first equal entry gives the place: scores 4, 4,
  // 2, 1 without a winner give 1, 1, 3, 4. `won` is compared too, so a winner shares no place with
  // a loser of the same score.
  const rank = 1 + all.findIndex((other) => other.won === won && other.score === score); // equal players share a place
  const place = !teams ? rank : !named ? '–' : won ? '승' : '패';
  const own = seat === match.you;
  const { nick, cos, ai, bot } = player;
  return html`<li class="${own && 'me'}"><i class="num">${place}</i>${avatar(nick, cos, 32)}
    <span><b>${nameHTML(nick, cos)}${ai && !bot && ' (AI)'}</b>${teams && html`<small>${side === teams[match.you] ? '우리 팀' : '상대 팀'}</small>`}</span>
    <small class="num">${g.partyLine?.(match.st, seat)}</small></li>`;
}
