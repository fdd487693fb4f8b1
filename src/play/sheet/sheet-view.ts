/*
 * Renders the sheet of one game from a `Choice` and the stored settings. `gameSheet` joins the
 * blocks, and the game's definition decides which of them appear. Parts for one kind of opponent
 * carry `data-for`; they are all rendered at once and sheet.ts hides those that do not match, so a
 * change of opponent needs no new markup. Texts that follow the choices go through `say`, which
 * leaves their `SAY` key on the element so that sheet.ts can redraw them.
 */
import { Auth } from '../../account/auth.ts';
import { Stats, winRate } from '../../account/stats.ts';
import { type Content, html, type Markup } from '../../base/html.ts';
import type { Level } from '../../base/terms.ts';
import { tr, trAs } from '../../base/tr.ts';
import { fmtNum, fmtPct, fmtScore } from '../../base/util.ts';
import { catName, hasLevels, isVersus, levelsOf, rankRule } from '../../catalogue/index.ts';
import type { GameOption } from '../../engine/data.ts';
import type { GameDef } from '../../engine/game.ts';
import { DEV_NAME, deviceDev } from '../../engine/inputdev.ts';
import { LEVELS, lvLabel, unitOf } from '../../engine/levels.ts';
import { offerEnglish } from '../../i18n/lang.ts';
import { art, icon } from '../../ui/icons.ts';
import { seg } from '../../ui/seg.ts';
import { offlineNote } from '../online/lobby.ts';
import { howto } from '../round/menu.ts';
import { bestOf, canFree, freeOf, gameOpts, isJudged, isPrac, optPrac, powOf } from '../session/choices.ts';
import { type Opponent, state } from '../session/state.ts';
import { onlineBox } from './online-box.ts';
import { partyBox } from './party-box.ts';

// Markup of a game's sheet: how to play, the choices, the records and the start button.

/** The sheet's current choices. The others are read from storage (session/choices.ts). */
export interface Choice {
  readonly g: GameDef;
  readonly opponent: Opponent;
  readonly level: Level;
}

// ── texts that depend on the choices; `data-say` marks their elements ────────────────────────────────────────────────

export const SAY: Readonly<Record<string, (choice: Choice) => Content>> = {
  start: ({ g, opponent }) => startLabel(g, opponent),
  level: ({ g, level }) => lvLabel(g, level),
  rule: ({ g, level }) => rankRule(g, level),
  free: ({ g }) =>
    freeOf(g)
      ? '이 기기의 AI와 둬요 · 인터넷 없이도 되고, 전적 · 랭킹 · 포인트에는 반영되지 않아요'
      : 'AI의 수와 승패를 서버가 정하고 전적 · 랭킹 · 포인트에 반영돼요 (인터넷 필요)',
  // The server is mentioned only to a member in a judged game. A guest's round runs locally even
  // at 'hard', because `start` opens the server match for members only.
  power: ({ g }) =>
    powOf(g) === 'hard'
      ? `어려움만 전적 · 랭킹 · 포인트에 반영돼요${isJudged(g) && Auth.member ? ' · AI의 수와 승패는 서버가 정해요 (인터넷 필요)' : ''}`
      : '쉬움 · 보통은 연습 대결이라 전적 · 랭킹 · 포인트에 반영되지 않아요 (인터넷 없이도 돼요)',
};
/**
 * `what` must be a key of `SAY`, or the call throws while the sheet is being rendered.
 */
const say = (what: string, choice: Choice): Markup => html`<span data-say="${what}">${SAY[what](choice)}</span>`;

/**
 * The order of the checks matters. A party game also uses the opponent 'on', so it is tested
 * before the ordinary match. Online and two-player labels come before the practice settings, which
 * concern the AI: chess with a stored free mode still says '둘이서 시작' for 'p2'.
 */
function startLabel(g: GameDef, opponent: Opponent): string {
  if (opponent === 'on' && g.party) return '빠른 입장 (자리가 남은 방)';
  // A stake of 0 means none and gives the random match label; 100 gives '빠른 매칭 (100P 걸기)'.
  if (opponent === 'on') return state.stakeSel ? `빠른 매칭 (${state.stakeSel}P 걸기)` : '빠른 매칭 (랜덤 상대)';
  if (opponent === 'p2') return '둘이서 시작';
  const friendly = optPrac(g);
  // The option's own name is used, so the team option of yut gives '팀전 시작 (친선)'.
  if (friendly) return `${friendly} 시작 (친선)`;
  if (gameOpts(g).mode === 'random') return '새 문제 시작 (연습)';
  return isPrac(g, opponent) ? '연습 대결 시작' : '게임 시작';
}

/**
 * Returns only the rows, without the surrounding `dl`, because sheet.ts puts them into the
 * existing list again when the level changes.
 */
export function myStats(g: GameDef, level: Level): Markup {
  return html`${(isVersus(g) ? results(g.id, level, g.draws) : bests(g, level)).map(
    ([name, value]) => html`<div><dt>${name}</dt><dd class="num">${value}</dd></div>`,
  )}`;
}
type Cell = readonly [name: string, value: Content];
/**
 * Without `draws` the draw cell is left out, whatever `wdl.d` holds.
 */
function results(id: string, level: Level, draws = false): Cell[] {
  const wdl = Stats.lvStats(id, level);
  const drawn: Cell[] = draws ? [['무', fmtNum(wdl.d)]] : [];
  return [['승', fmtNum(wdl.w)], ...drawn, ['패', fmtNum(wdl.l)], ['승률', fmtPct(winRate(wdl))]];
}
/**
 * The best score belongs to the level, but the number of plays is read for the whole game and
 * stays the same when the level changes.
 */
function bests(g: GameDef, level: Level): Cell[] {
  const best = bestOf(g, level);
  return [
    ['최고 기록', best === null ? '—' : fmtScore(best, unitOf(g, level))],
    ['내 순위', html`<span data-my-rank>—</span>`],
    [trAs('플레이', '플레이 횟수'), fmtNum(Stats.game(g.id).plays)],
  ];
}

// ── the blocks ───────────────────────────────────────────────────────────────────────────────────────────────────────

export const gameSheet = (choice: Choice): Markup => {
  const { g } = choice;
  // A versus game shows its levels here only with `levelForAll`, when they matter for each
  // opponent. Otherwise `aiStrength` places them among the parts for the AI.
  return html`
    <header class="gs-head">
      <span class="art">${art(g.id)}</span>
      <div><small>${isVersus(g) && '대결 · '}${tr(catName(g.cat))}</small><h2>${g.name}</h2><p>${g.tagline}</p></div>
      ${offerEnglish() && html`<button type="button" class="btn" data-english translate="no">🌐 English version · 영어로 보기</button>`}
    </header>
    <section class="gs-how"><h3>게임 방법</h3>${howto(g)}</section>
    <div class="gs-choices">
      ${(isVersus(g) ? g.levelForAll : g.levels) && levels(choice, g.levelTitle ?? '난이도', g.levelNote ?? '난이도마다 최고 기록과 랭킹이 따로 기록돼요')}
      ${g.options?.map((option) => optionBlock(g, option))}
      ${isVersus(g) && versusBlocks(choice)}
    </div>
    ${records(choice)}
    <footer class="gs-start">
      <div data-offline>${offlineNote(g)}</div>
      <button type="button" class="btn go" data-start>${icon('play')}${say('start', choice)}</button>
    </footer>`;
};

/**
 * In a versus game with a party the section is marked for the AI, so it disappears for the other
 * opponents.
 */
const levels = ({ g, level }: Choice, title: string, note: string): Markup =>
  html`<section ${isVersus(g) && g.party && html`data-for="ai"`}>${seg(
    'level',
    title,
    levelsOf(g).map(({ id }) => [id, lvLabel(g, id)]),
    level,
  )}<p class="caption">${note}</p></section>`;

/**
 * sheet.ts splits the group name at the dot: 'opt.mode' calls its `opt` handler with 'mode'. An
 * option id must therefore contain no dot itself.
 */
function optionBlock(g: GameDef, { id, title, items, note, ai }: GameOption): Markup {
  // `note` is a table keyed by the chosen value; sheet.ts looks up the same table when the choice
  // changes.
  const chosen = gameOpts(g)[id];
  return html`<section ${ai && html`data-for="ai"`}>${seg(`opt.${id}`, title, items, chosen)}
    ${note && html`<p class="caption" data-note="${id}">${note[chosen]}</p>`}</section>`;
}

function versusBlocks(choice: Choice): Markup | false {
  const { g, opponent } = choice;
  if (!isVersus(g)) return false;
  // The AI is offered in each versus game, the rest by its definition. Both online kinds share the
  // value 'on'; the start code tells them apart by `g.party`.
  const opponents: [Opponent, string][] = [['ai', 'AI와 대결']];
  if (!g.noP2) opponents.push(['p2', '둘이 하기']);
  if (g.online) opponents.push(['on', '온라인']);
  if (g.party) opponents.push(['on', `온라인 ${g.party.min}~${g.party.max}명`]);
  return html`
    <section>${seg('opponent', '대결 상대', opponents, opponent)}</section>
    <p class="gs-note" data-for="p2">${g.p2Howto}<small>둘이 하기는 전적과 랭킹에 기록되지 않아요</small></p>
    ${g.online && html`<div data-for="on">${onlineBox(g)}</div>`}
    ${g.party && html`<div data-for="on">${partyBox(g)}</div>`}
    <section data-for="ai">
      <h3>승리 조건</h3>
      <p class="gs-note">${g.winRule}<small>${g.draws ? '이기면 승, 비기면 무, 지면 패로 기록돼요' : '이기면 승, 지면 패로 기록돼요'}</small></p>
    </section>
    ${canFree(g) && html`<section data-for="ai">${seg('free', '대결 방식', FREE, String(freeOf(g)))}<p class="caption">${say('free', choice)}</p></section>`}
    ${aiStrength(choice)}`;
}
/**
 * The values are strings because a pressed item comes back as text: sheet.ts compares it with
 * 'true', and `String(freeOf(g))` selects the current one.
 */
const FREE = [
  ['false', '랭킹 대전'],
  ['true', '자유 대전'],
] as const;

/**
 * There are three outcomes. Without `levelForAll` the level is the AI's difficulty and gets its
 * control here. With `levelForAll` and `aiPower` a separate strength control appears beside the
 * level. With `levelForAll` alone there is nothing to add.
 */
function aiStrength(choice: Choice): Markup | false {
  const { g } = choice;
  if (!isVersus(g) || (g.levelForAll && !g.aiPower)) return false;
  if (!g.levelForAll) {
    return html`<div data-for="ai">${levels(choice, 'AI 난이도', '난이도마다 전적과 랭킹이 따로 기록돼요')}</div>`;
  }
  // The strengths come from the general `LEVELS`, not from `levelsOf(g)`, since they are stored
  // apart from the game's own level.
  const powers = LEVELS.map(({ id, name }) => [id, name] as const);
  return html`<section data-for="ai">${seg('power', 'AI 세기', powers, powOf(g))}<p class="caption">${say('power', choice)}</p></section>`;
}

function records(choice: Choice): Markup {
  const { g } = choice;
  // The tag is used in both headings below. Each copy carries `data-say`, so both follow a change
  // of level.
  const tag = hasLevels(g) && html`<i class="gs-tag">${say('level', choice)}</i>`;
  // Games without opponents show this section too, because `openNow` gives them the opponent 'ai'.
  // The player's own numbers are rendered at once, while the board keeps its loading text until
  // `miniBoard` fills it.
  return html`<section class="gs-records" data-for="ai">
    <div class="head">
      <h3>이번 주 ${!isVersus(g) && `${DEV_NAME[deviceDev()]} `}TOP 3</h3>${tag}
      <button type="button" class="link" data-all>전체 랭킹</button>
    </div>
    <p class="caption">${say('rule', choice)}</p>
    <div class="gs-board" data-board><p class="caption">불러오는 중…</p></div>
    <div class="head"><h3>내 기록</h3>${tag}<small>이 기기</small></div>
    <dl class="gs-stats" data-stats>${myStats(g, choice.level)}</dl>
  </section>`;
}
