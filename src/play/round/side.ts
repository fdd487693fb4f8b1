import { Stats } from '../../account/stats.ts';
import { $, host, isRendered, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { copy, SITE } from '../../base/share.ts';
import type { LevelId } from '../../base/terms.ts';
import { fmtScore } from '../../base/util.ts';
import { colorVars, hasLevels, isVersus, rankRule } from '../../catalogue/index.ts';
import { COMMON_KEYS, KEYS } from '../../catalogue/keys.ts';
import type { GameDef } from '../../engine/game.ts';
import { DEV_NAME, deviceDev } from '../../engine/inputdev.ts';
import { lvLabel, unitOf } from '../../engine/levels.ts';
import type { BoardReply } from '../../net/routes.ts';
import { fmtRankValue, type NoBoard } from '../../ranking/boards.ts';
import { Rank } from '../../ranking/rank.ts';
import { sfx } from '../../ui/audio.ts';
import { art, icon } from '../../ui/icons.ts';
import { toast } from '../../ui/toast.ts';
import { bestOf } from '../session/choices.ts';

// The two panels beside the game frame: how to play, and records. Only wide windows show them.

const TOP_ROWS = 5;
/** Counts changes of the panels. A ranking reply is dropped if the count changed since its request. */
let version = 0;

export function showSide(g: GameDef, level: LevelId): void {
  const lv = hasLevels(g) ? level : undefined;
  fill('gameSideL', '게임 방법', g, guide(g));
  fill('gameSideR', '내 기록 · 랭킹', g, records(g, lv));
  const right = host('gameSideR');
  right.onmousedown = (e) => e.preventDefault(); // the focus stays with the game
  right.onclick = (e) => {
    if (pressed(e, 'data-copy')) void copyAddress(g);
  };
  void showTop(g, lv);
}

/** Refreshes the records after a round, if the panel is visible. */
export function refreshSide(g: GameDef, level: LevelId): void {
  const mine = $('[data-mine]', host('gameSideR'));
  if (!mine || !isRendered(mine)) return;
  const lv = hasLevels(g) ? level : undefined;
  mine.textContent = myRecord(g, lv);
  void showTop(g, lv);
}

async function showTop(g: GameDef, lv?: LevelId): Promise<void> {
  const mine = ++version;
  const board = await Rank.board(g.id, TOP_ROWS, lv);
  const list = $('[data-top]', host('gameSideR'));
  if (mine === version && list) put(list, html`${top(g, board, lv)}`);
}

export function hideSide(): void {
  version++;
  for (const id of ['gameSideL', 'gameSideR']) {
    const el = host(id);
    el.hidden = true;
    el.replaceChildren();
  }
}

function fill(id: string, name: string, g: GameDef, content: Markup): void {
  const el = host(id);
  el.ariaLabel = name;
  el.style.cssText = colorVars(g);
  put(el, content);
  el.hidden = false;
}

const guide = (g: GameDef): Markup => html`
  <span class="art">${art(g.id)}</span>
  <h2>${g.name}</h2>
  <p>${g.tagline}</p>
  <h3>게임 방법</h3>
  <ol class="side-how">${g.howto.map(([, text]) => html`<li>${text}</li>`)}</ol>
  <h3>키보드 · 마우스</h3>
  <dl class="side-keys">${[...KEYS[g.id], ...COMMON_KEYS].map(([keys, action]) => html`<div><dt>${keys}</dt><dd>${action}</dd></div>`)}</dl>`;

const records = (g: GameDef, lv?: LevelId): Markup => html`
  <h3>내 기록${lv && ` · ${lvLabel(g, lv)}`}</h3>
  <p class="side-best num" data-mine>${myRecord(g, lv)}</p>
  <h3>이번 주 ${!isVersus(g) && `${DEV_NAME[deviceDev()]} `}랭킹</h3>
  <p class="caption">${rankRule(g, lv)}</p>
  <ol class="side-top" data-top><li class="caption">불러오는 중…</li></ol>
  <button type="button" class="btn small" data-copy>${icon('copy')}이 게임 주소 복사</button>`;

const myRecord = (g: GameDef, lv?: LevelId): string => (isVersus(g) ? winText(g.id, lv) : bestText(g, lv));
function winText(id: string, lv?: LevelId): string {
  const { w, d, l } = lv ? Stats.lvStats(id, lv) : Stats.game(id);
  return w + d + l ? `${w}승 ${d}무 ${l}패` : '아직 없음';
}
function bestText(g: GameDef, lv?: LevelId): string {
  const best = bestOf(g, lv && lv !== 'online' ? lv : 'normal');
  return best === null ? '아직 없음' : fmtScore(best, unitOf(g, lv));
}

function top(g: GameDef, board: BoardReply | NoBoard, lv?: LevelId): Markup | Markup[] {
  if (!board.top.length) {
    const why = 'offline' in board ? '인터넷에 연결되면 보여요' : '아직 기록이 없어요 · 첫 1위가 되어 보세요';
    return html`<li class="caption">${why}</li>`;
  }
  return board.top
    .slice(0, TOP_ROWS)
    .map(
      (entry) =>
        html`<li class="num"><i>${entry.rank}</i><b translate="no">${entry.nick}</b><span>${fmtRankValue(g, entry, lv)}</span></li>`,
    );
}

async function copyAddress(g: GameDef): Promise<void> {
  const address = `${SITE}/play/${g.id}`;
  sfx.ui();
  try {
    await copy(address);
    toast(`주소를 복사했어요: ${address}`, 2400);
  } catch {
    toast(address, 3000);
  }
}
