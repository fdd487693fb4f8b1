import { Auth } from '../../account/auth.ts';
import { Stats, winRate } from '../../account/stats.ts';
import { $, host, put } from '../../base/dom.ts';
import { type Content, html, type Markup } from '../../base/html.ts';
import { haptic } from '../../base/native.ts';
import type { Level } from '../../base/terms.ts';
import { fmtPct, fmtScore } from '../../base/util.ts';
import type { DailyInfo } from '../../catalogue/daily.ts';
import { isVersus } from '../../catalogue/index.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import { lowerOf, lvLabel, unitOf } from '../../engine/levels.ts';
import { Daily } from '../../ranking/daily.ts';
import { sentLate } from '../../ranking/daily-submit.ts';
import { Rank } from '../../ranking/rank.ts';
import { Presence } from '../../social/presence.ts';
import { sfx } from '../../ui/audio.ts';
import { icon } from '../../ui/icons.ts';
import { redraw } from '../../ui/redraw.ts';
import { toast } from '../../ui/toast.ts';
import { pointIcon } from '../../wallet/cosmetics.ts';
import { Wallet } from '../../wallet/wallet.ts';
import { clearLive } from '../round/abandoned.ts';
import { adButton, showResultAds } from './ad-offer.ts';
import { appNudge } from './app-nudge.ts';
import { addRank, ownCard } from './brag.ts';
import { countUp } from './count-up.ts';
import { dailyBox } from './daily-box.ts';
import { nextGames } from './next-games.ts';
import { showOnlineResult } from './online.ts';
import { OUT, outcomeTag, resButtons, showPanel, statRows, tag } from './panel.ts';
import { showPartyResult } from './party.ts';
import { chalBox, guestBox, guestRankBox, type RecordAnswer, rankBox, waitingBox } from './rank-box.ts';
import { type DailyAnswer, isVoid, type Recorded, rankedMatch, record } from './record.ts';
import { showTrophy } from './trophy.ts';
import './buttons.ts';
import { abortPlay } from '../round/round.ts';
import { refreshSide } from '../round/side.ts';
import { state } from '../session/state.ts';

// Shows the result of a round, and fills in its rank and points when the server replies.

/** Records a finished round and shows its result. */
export function showResult(result: RoundResult): void {
  const { game, playOwner, playP2 } = state;
  if (!game || (Auth.user?.id ?? null) !== playOwner) {
    abortPlay();
    return;
  }
  clearLive();
  Presence.ev('end', game.id);
  state.brag = null;
  if (E.online?.kind === 'party') showPartyResult(result);
  else if (E.online && !rankedMatch()) showOnlineResult(result);
  else if (playP2) showP2Result(game.id, result);
  else showOwnResult(game, E.level, result);
}

function showP2Result(id: string, { outcome, title, stats, duration }: RoundResult): void {
  Stats.record(id, { outcome: null, score: null, duration });
  const won = outcome !== 'draw';
  showPanel(
    html`${tag('둘이 하기', 'versus')}<h2>${title}</h2>${statRows(stats)}
      <p class="caption">둘이 하기는 전적·랭킹에 기록되지 않아요</p>
      ${resButtons('한 판 더', false)}`,
    won,
  );
  if (!won) return;
  sfx.clear();
  haptic('success');
}

// ── a round alone or against an AI ───────────────────────────────────────────────────────────────────────────────────

function showOwnResult(game: GameDef, level: Level, result: RoundResult): void {
  const recorded = record(game, level, result);
  const { isBest } = recorded;
  state.brag = ownCard(game, level, result, recorded);
  showPanel(
    html`${isVersus(game) ? versusHead(game, level, result) : scoreHead(game, level, result, recorded)}
      <p class="res-pts num" data-pts ${!Auth.member && html`hidden`}>${pointIcon(16)}<span>…</span></p>
      ${adButton()}
      ${statRows(result.stats)}
      ${result.note && html`<p class="caption">${result.note}</p>`}
      <div data-rank>${firstBox(game, level, result, recorded)}</div>
      ${resButtons('다시 하기')}
      ${!rankedMatch() && nextGames()}
      ${appNudge()}`,
    isBest,
  );
  showResultAds();
  if (isBest) cheer();
  else if (result.outcome === 'win') sfx.clear();
  const shown = $('[data-score]', host('result'));
  if (shown && result.score !== null) countUp(shown, result.score, unitOf(game, level));
  fill(game, level, result, recorded);
  const { playSeq } = state;
  void recorded.answer.then(() => playSeq === state.playSeq && refreshSide(game, level));
}

function cheer(): void {
  sfx.best();
  haptic('success');
}

function scoreHead(game: GameDef, level: Level, { title, score }: RoundResult, { isBest, best }: Recorded): Markup {
  const unit = unitOf(game, level);
  const name = !isVersus(game) && game.levels && `${lvLabel(game, level)} `;
  return html`${isBest ? tag('새 최고 기록', 'crown', 'best') : tag(game.name, null)}
    <h2>${isBest ? '최고 기록 경신!' : (title ?? (score === null ? '기록 없음' : '게임 종료'))}</h2>
    ${score !== null && html`<p class="res-score num" data-score></p>`}
    ${score !== null && best !== null && html`<p class="caption num">${name}최고 기록 ${fmtScore(best, unit)}</p>`}`;
}

function versusHead(game: GameDef, level: Level, { title, outcome }: RoundResult): Markup {
  const { w, d, l } = Stats.lvStats(game.id, level);
  const draws = isVersus(game) && game.draws ? `${d}무 ` : '';
  const { label } = OUT[outcome ?? 'draw'];
  const end = rankedMatch()?.result;
  return html`${isVoid(end) ? tag(end?.r === 'unknown' ? '결과 확인 불가' : '기록 안 됨', 'info') : outcomeTag(outcome ?? 'draw', title)}
    <h2>${title ?? label}</h2>
    <p class="caption num">${lvLabel(game, level)} 전적 ${w}승 ${draws}${l}패 · 승률 ${fmtPct(winRate({ w, d, l }))}</p>`;
}

function firstBox(game: GameDef, level: Level, { score }: RoundResult, { daily }: Recorded): Markup {
  const { dly, chal } = state;
  if (dly && daily) return dailyBox(dly, null, daily);
  if (chal) return chalBox(game, level, chal, score);
  return Auth.member ? waitingBox() : guestBox();
}

// ── the server's reply ───────────────────────────────────────────────────────────────────────────────────────────────

/** Returns functions that write into the current panel, and do nothing once it has been replaced. */
function panelWriter() {
  const round = state.playSeq;
  const [slot, line, points] = ['[data-rank]', '[data-pts]', '[data-pts] span'].map((mark) => $(mark, host('result')));
  const shown = () => Boolean(slot?.isConnected) && round === state.playSeq && E.state === 'over';
  return {
    shown,
    box(content: Markup | null): void {
      if (slot && shown()) redraw(slot, content ?? '');
    },
    /** Null hides the points line, unless an ad has added to it. */
    points(content: Content | null): void {
      if (!line || !points || !shown()) return;
      put(points, content ?? '');
      line.hidden = !line.textContent;
    },
  };
}

function fill(game: GameDef, level: Level, result: RoundResult, { answer, daily }: Recorded): void {
  const { dly, chal } = state;
  const write = panelWriter();
  if (dly && daily) void daily.answer.then((reply) => showDaily(dly, reply, daily, write));
  else if (chal) write.points(null);
  else if (Auth.member) void answer.then((reply) => showRecord(game, level, reply, write));
  else void guestPlace(game, level, result).then((found) => found && write.box(found));
}
type Writer = ReturnType<typeof panelWriter>;

function showDaily(dly: DailyInfo, answer: DailyAnswer, how: NonNullable<Recorded['daily']>, write: Writer): void {
  const got = 'pts' in answer && answer.pts?.got;
  write.box(dailyBox(dly, answer, how));
  write.points(got ? `+${got}P` : null);
  // Practice names the place of the first play, which others may have passed by now.
  if (!how.official) void Daily.view(dly.date).then((view) => view && write.box(dailyBox(dly, null, how)));
  if (answer.ok || !answer.entry.unsent) return;
  const off = sentLate.on(([date, sent]) => {
    if (date !== dly.date) return;
    off();
    showDaily(dly, sent, how, write);
  });
}

function showRecord(game: GameDef, level: Level, answer: RecordAnswer, write: Writer): void {
  const reply = answer && 'after' in answer ? answer : null;
  const { trophy, invite } = reply ?? {};
  if (trophy) Wallet.gotItem('gd_trophy');
  if (!write.shown()) return;
  write.box(rankBox(game, level, answer));
  if (reply && state.brag) addRank(state.brag, reply);
  write.points(html`${pointsLine(answer)}${trophy && html` · ${icon('trophy')}1위 트로피!`}`);
  if (invite) thankForInvite(invite.me);
  if (trophy) showTrophy();
}

function pointsLine(answer: RecordAnswer): string {
  // After a lost connection the match goes on without the player, who may lose it.
  if (rankedMatch()?.result?.r === 'unknown') return '승패는 서버가 정해요';
  if (!answer || 'pending' in answer) return '포인트는 연결되면 들어와요';
  if (!('pts' in answer) || !answer.pts) return '기록 없음';
  return answer.pts.got > 0 ? `+${answer.pts.got}P` : '오늘 게임 포인트를 다 받았어요';
}

function thankForInvite(points: number): void {
  void Auth.refresh();
  setTimeout(toast, 900, `친구 초대 보상 +${points}P를 받았어요!`, 2800);
}

const LISTED_PLACES = 100;
/** Shows a guest the place that the score would have this week. */
async function guestPlace(game: GameDef, level: Level, { score }: RoundResult): Promise<Markup | null> {
  if (isVersus(game) || !score) return null;
  const board = await Rank.board(game.id, LISTED_PLACES, level);
  if ('offline' in board) return null;
  const sign = lowerOf(game, level) ? -1 : 1;
  const place = 1 + board.top.filter(({ v }) => v * sign > score * sign).length;
  return place <= LISTED_PLACES ? guestRankBox(place, board.total) : null;
}
