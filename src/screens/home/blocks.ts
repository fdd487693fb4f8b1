/*
 * Builds the blocks that home shows above its game grid. The ones written here read shared state
 * (`Auth`, `Stats`, `Presence` and home's own `state`) at the moment they are called and keep
 * nothing between calls, so a change shows only when a block is rendered again. A block that does
 * not apply returns empty markup. Much of that choice hangs on `isNewPlayer`, which swaps
 * suggestions for a newcomer with the summary and install banner for someone who has played.
 */
import { Auth } from '../../account/auth.ts';
import { Stats, winRate } from '../../account/stats.ts';
import { APP } from '../../base/app.ts';
import { html, type Markup } from '../../base/html.ts';
import { trAs } from '../../base/tr.ts';
import { fmtNum, fmtPct } from '../../base/util.ts';
import { byId, GAMES, hasLevels, VERSUS_IDS } from '../../catalogue/index.ts';
import { lvLabel } from '../../engine/levels.ts';
import { isEn } from '../../i18n/lang.ts';
import { appButton, installBanner } from '../../offline/install.ts';
import type { LevelPlace } from '../../ranking/boards.ts';
import { Daily } from '../../ranking/daily.ts';
import { Presence } from '../../social/presence.ts';
import { icon } from '../../ui/icons.ts';
import { avatar, myCos } from '../../wallet/cosmetics.ts';
import { walletHTML } from '../../wallet/points.ts';
import { attendance } from './attendance.ts';
import { gardenCard } from './garden-card.ts';
import { hero } from './hero.ts';
import { homeNotices } from './notices.ts';
import { picks, shelf, versusRow } from './picks.ts';
import { state } from './state.ts';
import { showsVideoRow, videoGames } from './video.ts';

const NOTHING = html``;
/**
 * An id that the catalogue does not know becomes an empty array, which `flatMap` drops, so a
 * stored game that no longer exists leaves no gap.
 */
const recent = () => Stats.recent().flatMap((id) => byId(id) ?? []);
/** Whether the player has not played any game yet. */
export const isNewPlayer = () => !recent().length && !Stats.totals().plays;

/** The blocks of home above the game grid, from top to bottom. */
export const BLOCKS = {
  live,
  me: (): Markup => html`${languageButton()}${walletHTML()}${appButton()}
    <button type="button" class="icon-btn" data-tab-go="profile" aria-label="프로필">${avatar(Auth.user?.nick ?? '', myCos())}</button>`,
  notices: homeNotices,
  video: (): Markup => (showsVideoRow() ? videoGames() : NOTHING),
  hero,
  // Gives way to the video row, so a new player sees one of the two and not both.
  picks: (): Markup => (isNewPlayer() && !showsVideoRow() ? picks(Daily.today().game) : NOTHING),
  versus: (): Markup => (isNewPlayer() ? versusRow() : NOTHING),
  // Guests see this only once they have played something.
  invite: (): Markup => (!Auth.member && !isNewPlayer() ? invitation() : NOTHING),
  install: (): Markup => (isNewPlayer() ? NOTHING : installBanner()),
  attendance,
  summary: (): Markup => (isNewPlayer() ? NOTHING : summary()),
  garden: gardenCard,
  recent(): Markup {
    const games = recent();
    return games.length ? html`<div class="head"><h2>최근 플레이</h2></div>${shelf(games)}` : NOTHING;
  },
};

/** Home has two: one in the top bar, and one beside the live count, which narrow windows show instead. */
export const languageButton = (): Markup =>
  html`<button type="button" class="lang" data-lang aria-label="Language" translate="no">${icon('globe')}${isEn ? '한국어' : 'English'}</button>`;

/**
 * `online` is null until a count is known, which is different from 0: null shows the waiting text.
 * Admins get the same count inside a button, marked `data-admin`.
 */
function live(): Markup {
  const { online } = Presence;
  const wait = online === null && 'wait';
  const count = online === null ? '접속자 확인 중' : html`지금 <b class="num">${fmtNum(online)}</b>명 접속 중`;
  if (!Auth.user?.admin) return html`<p class="live ${wait}">${count}</p>`;
  return html`<button type="button" class="live ${wait}" data-admin><span>${count}</span><strong>운영 현황 ›</strong></button>`;
}

const invitation = () =>
  html`<button type="button" class="offer" data-signup>
    ${icon('trophy')}
    <span><b>가입하면 바로 ${APP.welcome}P · 주간 랭킹 · 내 정원</b>
    <small>기록이 랭킹에 오르고 포인트가 쌓여요 · 포인트로 3D 정원을 꾸며요 · 이 기기 기록은 그대로 옮겨져요</small></span>
    <i>가입</i>
  </button>`;

function summary(): Markup {
  const totals = Stats.totals(VERSUS_IDS);
  const best = bestPlace();
  const unit = totals.plays === 1 ? trAs('판', '하나뿐인 판') : '판';
  return html`<div class="summary num">
    <button type="button" data-best><b>${best ? `${best.rank}위` : '—'}</b><small>${bestCaption(best)}</small></button>
    <p><b>${fmtPct(winRate(totals))}</b><small>대결 승률</small></p>
    <p><b>${fmtNum(totals.plays)}<small>${unit}</small></b><small>총 플레이</small></p>
  </div>`;
}

type Best = LevelPlace & { readonly game: string; readonly rank: number };

/** The player's best rank this week; in a tie, the one on the board with more players. */
export function bestPlace(): Best | undefined {
  // Games without a rank are dropped before sorting, so the result is undefined if none has one.
  // Among 3rd of 500, 2nd of 40 and 2nd of 90, the last wins: the lower rank comes first, then the
  // larger `total`.
  return GAMES.flatMap(({ id }): Best[] => {
    const place = state.ranks.get(id);
    return place?.rank ? [{ ...place, rank: place.rank, game: id }] : [];
  }).sort((a, b) => a.rank - b.rank || b.total - a.total)[0];
}

/**
 * Without a place to name, a member sees a neutral caption and a guest is told that ranking starts
 * after joining. The level is named only for a game that has levels.
 */
function bestCaption(best: Best | undefined): string {
  const g = byId(best?.game);
  if (!best || !g) return Auth.member ? '최고 순위' : '가입 후 랭킹 참여';
  return hasLevels(g) ? `${g.name} · ${lvLabel(g, best.lv)}` : g.name;
}
