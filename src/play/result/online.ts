/*
 * Turns the end of a duel into its result panel and applies what follows from it: the local
 * record, the point balance, the trophy and the brag card. The server's `match.result` decides
 * whether the match counts and what points moved, while the outcome and figures come from the
 * round itself. State is updated before the panel is built, because the panel prints the online
 * record. Party matches are ignored here.
 */
import { Auth } from '../../account/auth.ts';
import { Stats, winRate } from '../../account/stats.ts';
import { html, type Markup } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import { fmtDuration, fmtPct } from '../../base/util.ts';
import { isVersus } from '../../catalogue/index.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import type { LostEnd, RealtimeMatch, TurnMatch } from '../../net/match.ts';
import type { MatchEnd } from '../../net/wire.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { pointIcon } from '../../wallet/cosmetics.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { faceOff } from '../online/people.ts';
import { syncRematch } from '../online/router.ts';
import { refreshSide } from '../round/side.ts';
import { state } from '../session/state.ts';
import { duelCard } from './brag.ts';
import { bragButton, OUT, outcomeTag, showPanel, statRows, tag } from './panel.ts';
import { isVoid } from './record.ts';
import { showTrophy } from './trophy.ts';

type End = MatchEnd | LostEnd | null;
/**
 * Null does not count as undecided: a match without a server result still shows the round's own
 * outcome, and `note` adds that the record depends on the server.
 */
const isUndecided = (end: End): boolean => end?.r === 'void' || end?.r === 'unknown';

/** After a lost line the server needs up to this long to decide the match: it returns the stakes if both were lost. */
const DECIDED_MS = 16_000;

/** Shows the result of a duel. A real-time match that lost its socket has no `result` from the server. */
export function showOnlineResult({ outcome, title, stats, duration }: RoundResult): void {
  const { game, online: match } = E;
  if (!game || !match || match.kind === 'party') return;
  const end = match.result;
  if (!isVoid(end)) Stats.record(game.id, { outcome, score: null, duration, level: 'online' });
  const pts = end && 'pts' in end ? end.pts : undefined;
  // The server's balance replaces the local one. Without any result, a staked match can only ask
  // again later, once the server has had time to settle it.
  if (pts) Auth.setPoints(pts.bal);
  else if (!end && match.stake) setTimeout(() => void Auth.refresh(), DECIDED_MS);
  if (pts?.trophy) Wallet.gotItem('gd_trophy');

  // Undefined means that nobody is shown as winner or loser, which also rules out a brag card and
  // the win sound. A missing outcome in a decided match counts as a draw.
  const decided = isUndecided(end) ? undefined : (outcome ?? 'draw');
  if (decided && !isVoid(end)) state.brag = duelCard(game, decided, match.opp.nick);
  const isUnknown = end?.r === 'unknown';
  const label = decided ? OUT[decided].label : isUnknown ? 'VS' : '무효';
  // A turn match puts the outcome between the two faces and lists its first figure below. A
  // real-time match puts its first figure there, with the outcome label as a fallback, and lists
  // the second.
  const [between, figure] = match.kind === 'turn' ? [label, stats[0]] : [stats[0]?.[1] ?? label, stats[1]];
  const rows = figure ? [figure] : [];
  // A turn match outlives a reload, which restarts the round's own clock.
  const seconds = match.kind === 'turn' ? end?.dur : duration;
  if (seconds !== undefined) rows.push(['경기 시간', fmtDuration(seconds)]);
  showPanel(
    html`${decided ? outcomeTag(decided, title) : tag(isUnknown ? '결과 확인 불가' : label, 'info')}
      <h2>${title}</h2>
      ${faceOff(match.opp, 52, between, decided)}
      <p class="caption num">${note(end)}${onlineRecord(game.id, isVersus(game) && game.draws)}</p>
      ${pts && pts.delta !== 0 && pointsTag(pts.delta)}
      ${statRows(rows)}
      ${buttons(canRematch(match))}`,
    decided === 'win',
  );
  // This has to follow `showPanel`, since the rematch button it concerns is part of the new panel
  // and starts with an empty label.
  syncRematch();
  refreshSide(game, 'online');
  // The trophy display takes the place of the usual win sound and vibration.
  if (pts?.trophy) showTrophy();
  else if (decided === 'win') {
    sfx.win();
    haptic('success');
  }
}

/** There is no rematch if the opponent left or the match broke off. */
function canRematch(match: TurnMatch | RealtimeMatch): boolean {
  const { result } = match;
  // A real-time match must have ended by score or time, so one without a result offers no rematch.
  // For a turn match, only the listed endings and undecided results rule it out.
  if (match.kind !== 'turn') return result?.why === 'score' || result?.why === 'time';
  return !isUndecided(result) && !['left', 'server', 'error'].includes(result?.why ?? '');
}

/**
 * A negative number brings its own minus sign, so only gains need one added: 50 gives "+50P" and
 * -50 gives "-50P".
 */
const pointsTag = (delta: number): Markup =>
  html`<p class="res-pts num ${delta < 0 && 'lost'}">${pointIcon(16)}<span>${delta > 0 && '+'}${delta}P</span></p>`;

/**
 * Each note ends in a separator because the online record follows it on the same line.
 */
function note(end: End): string {
  if (!end || end.r === 'unknown') return '서버에 결과가 있으면 전적·포인트에 반영돼요 · ';
  return isVoid(end) ? '이번 판은 전적에 기록되지 않아요 · ' : '';
}
/**
 * Draws appear if the game allows them or if some are on record. Three wins and one loss in a game
 * without draws read "3승 1패".
 */
function onlineRecord(id: string, draws = false): string {
  const wdl = Stats.lvStats(id, 'online');
  return `온라인 전적 ${wdl.w}승${draws || wdl.d ? ` ${wdl.d}무` : ''} ${wdl.l}패 · 승률 ${fmtPct(winRate(wdl))}`;
}

/**
 * The emphasised `go` style moves to the search for a new opponent when no rematch is possible, so
 * one button always stands out.
 */
const buttons = (rematch: boolean): Markup => html`
  ${rematch && html`<button type="button" class="btn go" data-r="rematch">${icon('restart')}<span></span></button>`}
  <div class="res-acts">
    <button type="button" class="btn" data-r="home">${icon('home')}홈으로</button>
    ${bragButton()}
    <button type="button" class="btn ${!rematch && 'go'}" data-r="requeue">${icon('versus')}새 상대 찾기</button>
  </div>`;
