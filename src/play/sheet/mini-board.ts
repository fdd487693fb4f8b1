import { Auth } from '../../account/auth.ts';
import { $, put } from '../../base/dom.ts';
import { emit } from '../../base/events.ts';
import { html, type Markup } from '../../base/html.ts';
import type { BoardLevel, Dev, Level } from '../../base/terms.ts';
import { isVersus } from '../../catalogue/index.ts';
import type { GameDef } from '../../engine/game.ts';
import { lvLabel } from '../../engine/levels.ts';
import type { BoardEntry, BoardReply } from '../../net/routes.ts';
import { fmtRankValue, type NoBoard, VERSUS_MIN } from '../../ranking/boards.ts';
import { Rank } from '../../ranking/rank.ts';
import { icon } from '../../ui/icons.ts';
import { avatar, nameHTML } from '../../wallet/cosmetics.ts';

const TOP_ROWS = 3;
/** The level last requested for each element. A reply for another level is dropped. */
const asked = new WeakMap<Element, Level>();

/** Loads this week's top three into `el`, and the player's own rank into the sheet around it. */
export async function miniBoard(g: GameDef, el: HTMLElement, lv: Level): Promise<void> {
  asked.set(el, lv);
  el.ariaBusy = 'true';
  const board = await Rank.board(g.id, TOP_ROWS, lv);
  if (asked.get(el) !== lv || !el.isConnected || !Auth.user) return;
  el.ariaBusy = null;
  put(el, html`${rows(g, board, lv)}${lastLine(g, board, lv)}`);
  const mine = $('[data-my-rank]', el.closest('.sheet-in') ?? el);
  if (mine && board.me) mine.textContent = `${board.me.rank}위`;
}

function rows(g: GameDef, board: BoardReply | NoBoard, lv: Level): Markup | Markup[] {
  if ('offline' in board) {
    return html`<p class="caption">랭킹을 불러오지 못했어요 · 인터넷 연결을 확인해 주세요</p>`;
  }
  if (!board.top.length) return html`<p class="caption">이번 주 랭커가 아직 없어요. 첫 번째 주인공이 되어 보세요!</p>`;
  return board.top.map((entry) => row(g, entry, lv));
}

function row(g: GameDef, entry: BoardEntry, lv: Level): Markup {
  const { uid, rank, nick, cos } = entry;
  const own = uid === Auth.user?.id;
  return html`<div class="gs-row ${own && 'me'}"><i class="num medal m${rank}">${rank}</i>${avatar(nick, cos, 30)}<b>${nameHTML(nick, cos)}${own && html` <small>나</small>`}</b><span class="num">${fmtRankValue(g, entry, lv)}</span></div>`;
}

function lastLine(g: GameDef, board: BoardReply | NoBoard, lv: Level): Markup | false {
  const { me } = board;
  if (me && me.rank > TOP_ROWS) return html`<p class="gs-gap" aria-hidden="true">···</p>${row(g, me, lv)}`;
  if (!Auth.member) {
    return html`<p class="gs-hint">${icon('lock')}<span>가입하면 주간 랭킹에 이름을 올리고 포인트를 받을 수 있어요</span></p>`;
  }
  if (me || !isVersus(g) || 'offline' in board) return false;
  const { progress, min = VERSUS_MIN } = board;
  return html`<p class="gs-hint">${icon('flag')}<span>이번 주 ${lvLabel(g, lv)}에서 ${min}판 이상 하면 랭킹에 올라가요 (${progress?.n ?? 0}/${min})</span></p>`;
}

/** Shows the ranking tab on this game. */
export const goRank = (game: string, level?: BoardLevel, dev?: Dev): void =>
  emit('qm:go', { tab: 'rank', game, level, dev });
