/*
 * Turns a farm state, a server time and the player's choices into markup, and keeps no state of
 * its own. panel.ts picks the guest, waiting or farm panel and puts it on the page. The farm panel
 * derives its counts once, through `summarize` and `fitting`, and hands them to the builders of
 * its sections. Elements that count down are drawn empty, so `countdowns` has to be applied after
 * every draw as well as on each tick. Presses return to panel.ts, which changes the choice or the
 * farm and draws again.
 */
import { CHANNELS } from '../../ads/channels.ts';
import { html, type Markup } from '../../base/html.ts';
import { fmtNum } from '../../base/util.ts';
import { untilNewDay } from '../../i18n/new-day.ts';
import type { ApiError } from '../../net/api.ts';
import type { FarmPlot, FarmState } from '../../net/routes.ts';
import { ITEMS } from '../../wallet/items/index.ts';
import type { ItemOf } from '../../wallet/items/item.ts';
import { type FarmSummary, summarize } from './farm.ts';
import { CROPS, type CropDef, cropById, FARM, fitting, growMs, HOUR, isReady, leftMs } from './rules.ts';
import { mins, STORE_FULL } from './texts.ts';

// The markup of the farm panel. A button names its action in `data-do`, as "verb" or "verb:value". An element with
// `data-countdown` gets its text from `countdowns`.

/** What the player has chosen on screen. */
export interface Choice {
  /** The empty plot chosen for planting. */
  pick: number | null;
  /** The growing plot chosen for clearing. */
  grow: number | null;
  /** Plant every empty plot. */
  all: boolean;
}

/**
 * Used to fill the last row of the field with locked cells.
 */
const COLUMNS = 3;
/** A crop shows as a sprout during this share of its growing time. */
const SPROUT_SHARE = 0.34;

/** The farm expansion that follows `size` plots. */
export const nextFarm = (size: number): ItemOf<'farm'> | undefined =>
  ITEMS.filter((item) => item.slot === 'farm').find(({ data }) => data.n > size);

/**
 * panel.ts splits `action` at the colon and looks the verb up in `PRESSES`, so a new verb needs an
 * entry there and a value must not contain a colon.
 */
const button = (action: string, look: string, label: Markup | string, isEnabled = true) =>
  html`<button type="button" class="${look}" data-do="${action}" ${!isEnabled && 'disabled'}>${label}</button>`;
/**
 * Without a size, as for a guest or before the farm has loaded, the plot count is left out.
 */
const head = (size?: number) =>
  html`<header class="farm-head"><h2>🌱 텃밭</h2>${size && html`<span class="num">${size}/${FARM.max}칸</span>`}</header>`;
const note = (text: string) => html`<p class="farm-note card">${text}</p>`;

/**
 * Drawn when there is no member login, so it must not rely on any farm data.
 */
export const guestPanel = (): Markup => html`${head()}
  ${note('텃밭은 가입한 계정에서 쓸 수 있어요. 기른 작물과 판 포인트가 계정에 저장돼요.')}
  ${button('signup', 'btn primary wide', '가입하고 텃밭 시작')}`;

export function waitingPanel(error: ApiError | null): Markup {
  // No error means that the load is still under way, so there is nothing to retry yet.
  if (!error) return html`${head()}${note('텃밭을 불러오는 중…')}`;
  // Being offline has its own wording. Other failures show the message they came with, and an
  // empty message falls through to the general text below.
  const reason = error.code === 'offline' ? '인터넷에 연결되지 않아 텃밭을 불러오지 못했어요' : error.message;
  return html`${head()}${note(reason || '텃밭을 불러오지 못했어요')}${button('retry', 'btn wide', '다시 시도')}`;
}

export function farmPanel(farm: FarmState, now: number, choice: Choice): Markup {
  const summary = summarize(farm, now);
  // Finds nothing when no plot is chosen or the chosen one has been emptied meanwhile, and the
  // clearing section then disappears by itself.
  const clearing = farm.plots.find(({ slot }) => slot === choice.grow);
  const ripe = farm.plots.filter((plot) => isReady(plot, now));
  // Undefined once no farm item offers more plots, which removes the expansion button.
  const expansion = nextFarm(farm.size);
  return html`${head(farm.size)}
    ${autoBox(farm, now)}
    <div class="farm-field">${Array.from({ length: cellCount(farm.size) }, (_, slot) => cell(farm, slot, now, choice))}</div>
    ${choice.pick !== null && cropChoice(summary.empty, choice.all)}
    ${clearing && clearChoice(clearing)}
    ${harvestBox(summary, fitting(ripe, farm))}
    ${storehouse(farm)}
    ${expansion?.price && button('expand', 'farm-expand', `🪴 텃밭 넓히기 · ${expansion.name} (${fmtNum(expansion.price.p)}P) › 상점`)}
    <p class="caption">자라는 시간은 서버 시각으로 재요. 팔면 게임 포인트가 들어오고, 하루에 ${farm.cap}P까지 팔 수 있어요.</p>`;
}

/** The texts that change with time, by the value of `data-countdown`. */
export function countdowns(farm: FarmState, now: number): Readonly<Record<string, string>> {
  const { auto, next } = summarize(farm, now);
  // Slots are numbers, so their keys cannot collide with `auto` and `next`. Ripe plots get a text
  // too, but no element asks for it.
  return {
    auto: `${mins(auto)} 남음`,
    next: `다음 수확까지 ${mins(next)}`,
    ...Object.fromEntries(farm.plots.map((plot) => [plot.slot, mins(leftMs(plot, now))])),
  };
}

function autoBox({ auto, plots, boosts, boostCap, boostMs, aheadMax }: FarmState, now: number) {
  const isRunning = auto.until > now;
  // With no automatic farming running and no rewarded ads to start it, the box would have nothing
  // to offer.
  if (!isRunning && !CHANNELS.rewarded) return null;
  const hours = boostMs / HOUR;
  // Another boost must fit under `aheadMax` in full. With 4 hours a boost and 8 at most, it is
  // offered at 4 hours left (4 + 4 = 8) but not at 5. When nothing runs the difference is
  // negative, and only the daily count limits it.
  const mayBoost = CHANNELS.rewarded && boosts < boostCap && auto.until - now <= aheadMax - boostMs;
  // A single held plot is enough to switch to the line about the full storehouse.
  const runningLine = plots.some(({ held }) => held)
    ? '창고가 가득 찬 작물은 밭에 그대로 두고 그 칸은 멈췄어요 · 팔고 직접 거두면 다시 시작해요'
    : '앱을 꺼도 다 자란 작물을 창고에 거두고 같은 작물을 다시 심어요';
  const status = isRunning
    ? html`<h3>🤖 자동 농사 중</h3><span class="num" data-countdown="auto"></span><p>${runningLine}</p>`
    : html`<h3>🤖 자동 농사</h3><span class="num">오늘 ${boosts}/${boostCap}번</span>
        <p>광고 한 편을 보면 ${hours}시간 동안 앱을 꺼도 자동으로 거두고 다시 심어요</p>`;
  return html`<section class="farm-auto card ${isRunning && 'running'}">
    ${status}${mayBoost && button('boost', 'btn wide', `▶ 광고 보고 ${hours}시간${isRunning ? ' 더' : ''}`)}
  </section>`;
}

/** A farm that can still grow shows at least one locked cell, and completes its last row. */
const cellCount = (size: number): number =>
  size >= FARM.max ? size : Math.max(size + 1, Math.ceil(size / COLUMNS) * COLUMNS);

function cell({ size, plots }: FarmState, slot: number, now: number, { pick, grow }: Choice) {
  // The slot in `expand` only tells the locked cells apart; the press itself ignores it and opens
  // the next expansion.
  if (slot >= size)
    return html`<button type="button" class="plot locked" data-do="expand:${slot}" aria-label="잠긴 칸"><i>🔒</i></button>`;
  // `plots` lists planted plots only, so a slot without an entry is empty.
  const plot = plots.find((other) => other.slot === slot);
  if (!plot)
    return button(`pick:${slot}`, `plot empty ${slot === pick ? 'chosen' : ''}`, html`<i>＋</i><span>심기</span>`);

  // A crop id missing from `CROPS` is shown as it stands, with a sprout. Its growing time counts
  // as 0, so it appears ripe once its planting time is reached.
  const { name, icon } = cropById(plot.crop) ?? { name: plot.crop, icon: '🌱' };
  const left = leftMs(plot, now);
  if (!left)
    return html`<button type="button" class="plot ripe" data-do="harvest:${slot}">
      <i role="img" aria-label="${name}">${icon}</i><span>${plot.held ? '창고 가득' : '다 자람!'}</span>
    </button>`;
  // Lettuce with 2 of its 10 minutes left gives 1 - 0.2 = 0.8. The lower bound matters when
  // `planted` lies after `now`, as the time left then exceeds the growing time. The value stays as
  // drawn until the next full redraw, since ticks only change texts.
  const grown = Math.max(0, 1 - left / growMs(plot.crop));
  return html`<button type="button" class="plot growing ${slot === grow && 'chosen'}" data-do="grow:${slot}" style="--grown:${grown.toFixed(3)}">
    <i role="img" aria-label="${name}">${grown < SPROUT_SHARE ? '🌱' : icon}</i><b class="plot-bar"></b><span class="num" data-countdown="${slot}"></span>
  </button>`;
}

/**
 * The checkbox appears only with two or more empty plots; with one, planting all and planting the
 * chosen plot come to the same. Ticking it changes the choice without a redraw, and `checked`
 * restores it at the next one.
 */
const cropChoice = (empty: number, all: boolean) => html`<section class="farm-choice card">
  <h3>어떤 작물을 심을까요?</h3>
  ${empty > 1 && html`<label><input type="checkbox" data-do="all" ${all && 'checked'}><span>빈 칸 모두 (${empty}칸)</span></label>`}
  <div class="farm-crops">
    ${CROPS.map(({ id, icon, name, price }) =>
      button(
        `plant:${id}`,
        'crop',
        html`<i>${icon}</i><b>${name}</b><small class="num">${mins(growMs(id))} · ${price}P</small>`,
      ),
    )}
    ${button('cancel', 'btn', '닫기')}
  </div>
</section>`;

/**
 * Offered for a growing plot that was pressed. Keeping the crop only resets the choice, while
 * `clear` sends the slot to be emptied.
 */
const clearChoice = ({ slot, crop }: FarmPlot) => html`<section class="farm-choice card">
  <h3>${cropById(crop)?.name ?? crop} 자라는 중</h3>
  <p class="caption">뽑으면 지금까지 자란 것은 없어져요. 다른 작물로 바꿀 때만 뽑아 주세요.</p>
  <div class="farm-crops">${button('cancel', 'btn', '그대로 두기')}${button(`clear:${slot}`, 'btn danger', '뽑기')}</div>
</section>`;

/** `fit` counts the ripe plots that the storehouse has room for. */
const harvestBox = (summary: FarmSummary, fit: number) => html`<div class="farm-harvest">
  ${button('harvest', 'btn primary wide', `🧺 다 자란 작물 거두기${fit ? ` (${fit})` : ''}`, fit > 0)}
  ${harvestHint(summary, fit)}
</div>`;

/**
 * The first case that applies wins: ripe crops, then the next to ripen, then empty plots. Two ripe
 * plots with `fit` at 0 therefore explain the full storehouse instead of showing a countdown.
 */
function harvestHint({ ready, next, empty }: FarmSummary, fit: number) {
  if (ready) return html`<p class="caption">${fit ? '거두면 같은 작물을 바로 다시 심어요' : STORE_FULL}</p>`;
  if (next) return html`<p class="caption num" data-countdown="next"></p>`;
  return empty > 0 && html`<p class="caption">빈 칸을 눌러 심어 보세요 (씨앗은 무료)</p>`;
}

/** `room`: the points that sales may still earn today. */
function sellAllText(room: number, canSell: boolean): string {
  if (canSell) return `모두 팔기 (오늘 ${room}P 더 받을 수 있어요)`;
  // When no remaining time is given, the text just says tomorrow.
  const left = untilNewDay();
  const again = left ? `${left} 뒤에 다시` : '내일 다시';
  return `${room ? `오늘 남은 ${room}P보다 비싼 작물뿐이에요` : '오늘 판매 한도를 다 채웠어요'} · ${again}`;
}

function storehouse({ store, storeMax, cap, sold }: FarmState) {
  // Sales beyond the cap must give 0, not a negative number: `sellAllText` tests `room` for truth
  // and would print the negative points as still available.
  const room = Math.max(0, cap - sold);
  // Goes through `CROPS` to keep the common order. A crop absent from `store` compares as
  // undefined > 0, which is false, and is skipped.
  const stored = CROPS.filter(({ id }) => store[id] > 0);
  const row = ({ id, icon, name, price }: CropDef) => html`<li class="row">
    <i>${icon}</i>
    <span><b>${name}</b><small class="num">${store[id]}개${store[id] >= storeMax && ' (가득)'} · 하나 ${price}P</small></span>
    ${button(`sell:${id}`, 'btn', '팔기', room >= price)}
  </li>`;
  // The same comparison as in the rows, so selling everything is enabled exactly when at least one
  // row can be sold.
  const canSell = stored.some(({ price }) => price <= room);
  const content = stored.length
    ? html`<ul class="rows">${stored.map(row)}</ul>${button('sell', 'btn wide', sellAllText(room, canSell), canSell)}`
    : note(`거둔 작물이 여기에 쌓여요 (작물마다 ${storeMax}개까지)`);
  return html`<section class="farm-store">
    <header class="head"><h3>📦 창고</h3><small class="num">오늘 판매 ${sold}/${cap}P</small></header>${content}
  </section>`;
}
