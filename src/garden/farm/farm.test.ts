// @vitest-environment happy-dom
// The farm client and its panel against scripted replies.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FarmState, Route } from '../../net/routes.ts';
import { answers, fakeService, LIME, late, MINT, open, refusal, requests, signIn } from '../../testing/account.ts';
import { FARM, HOUR, MINUTE } from './rules.ts';
import { eul, harvestText, mins } from './texts.ts';

// Installed once for the whole file; the tests then script single routes through `answers` and
// look up what was sent in `requests`.
fakeService();
// Faked time drives both the panel's one-second interval and `Date.now`, from which `Farm.now` is
// computed, so countdowns and the server's clock advance together.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  // The tests do not dispose their panels, so the intervals that are still pending are dropped
  // here.
  vi.clearAllTimers();
  vi.useRealTimers();
});

/** Far from the device's clock. */
const SERVER_NOW = 100 * HOUR;
/**
 * Even with 0 ms this lets pending promise callbacks run, so a scripted reply reaches the panel
 * before the next expectation.
 */
const wait = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const sentTo = (route: Route) => requests.filter((request) => request.route === route).map(({ body }) => body);
/**
 * Lettuce takes 10 minutes. By default it has just been planted; with `planted` at 0 it is long
 * ripe.
 */
const lettuce = (slot: number, planted = SERVER_NOW) => ({ slot, crop: 'lettuce', planted, held: false });
/**
 * Every reply carries the same `now`, so taking one sets the client's idea of the server's time
 * back to `SERVER_NOW`.
 */
const farmWith = (changes: Partial<FarmState> = {}): FarmState => ({
  ...FARM,
  now: SERVER_NOW,
  size: 4,
  plots: [],
  store: {},
  cap: 40,
  sold: 0,
  auto: { until: 0, on: false },
  boosts: 0,
  ...changes,
});

/**
 * farm.ts reads `Auth.user` while it is being evaluated, hence the dynamic imports after the
 * sign-in.
 */
async function member() {
  const Auth = await open('elsewhere');
  await signIn(Auth, MINT, { token: 'mint' });
  return { Auth, ...(await import('./farm.ts')), ...(await import('./view.ts')) };
}

async function panelOf(farm: Partial<FarmState>) {
  answers['GET /farm'] = () => farmWith(farm);
  const app = await member();
  // The element has to be in the document: a tick that finds it unconnected disposes the panel,
  // and the countdown stops.
  const el = document.body.appendChild(document.createElement('div'));
  const said: string[] = [];
  app.farmView(() => {}).panel(el, { toast: (text) => said.push(text) });
  await wait();
  // Looks the button up anew at each call, because a redraw may replace the elements.
  const button = (action: string) => el.querySelector<HTMLButtonElement>(`[data-do="${action}"]`);
  return { ...app, el, said, button };
}

test('durations, particles and harvest reports', () => {
  // Minutes round up, so 59 minutes and one millisecond read as an hour, and zero still reads as
  // one minute.
  expect([0, 59 * MINUTE + 1, 90 * MINUTE].map(mins)).toEqual(['1분', '1시간', '1시간 30분']);
  // 당근 ends in a consonant and takes 을. 상추 ends in a vowel and takes 를, which also serves an id
  // that is not Korean.
  expect(['당근', '상추', 'kale'].map(eul)).toEqual(['을', '를', '를']);
  const report = (got: Record<string, number>, full: boolean) => harvestText({ ...farmWith(), got, full });
  // `kale` is not among the crops, so the report falls back to its bare id.
  expect(report({ rice: 2, kale: 1 }, false)).toBe('🌾쌀 2개 · kale 1개 거뒀어요 · 다시 심었어요');
  expect([report({}, true), report({}, false)]).toEqual(['창고가 가득 찬 작물은 밭에 그대로 있어요', '이미 거뒀어요']);
});

// The load notes an action count of 0 and the planting raises it to 1, so the late reply is
// dropped. Had it been taken, all 4 plots would count as empty and `next` would be 0.
test('overlapping loads share a request, whose reply does not undo a later action', async () => {
  const { Farm } = await member();
  const slow = late(farmWith());
  answers['GET /farm'] = slow.answer;
  answers['POST /farm/plant'] = () => farmWith({ plots: [lettuce(0)] });
  const loads = Promise.all([Farm.load(), Farm.load()]);
  await Farm.act('POST /farm/plant', { slot: 0, crop: 'lettuce' });
  slow.send();
  await loads;
  expect(sentTo('GET /farm')).toHaveLength(1);
  expect(Farm.summary()).toEqual({ size: 4, ready: 0, empty: 3, next: 10 * MINUTE, auto: 0 });
});

test('a change of account stops the planting, and the new account sees nothing of the old farm', async () => {
  const { Auth, Farm, button, said } = await panelOf({ plots: [lettuce(1)] });
  const second = late(farmWith({ bal: 77 }));
  // Slot 0 is answered at once. The reply for slot 2 is held back until the other account has
  // signed in.
  answers['POST /farm/plant'] = ({ body }) => (Number(body.slot) === 0 ? farmWith() : second.answer());
  button('pick:3')?.click();
  button('plant:carrot')?.click();
  await wait();
  await signIn(Auth, LIME, { token: 'lime' });
  second.send();
  await wait();
  // Slots 0, 2 and 3 are empty and `all` starts as true, so three plantings were due. Slot 3 is
  // not sent, and the lost reply for slot 2 adds neither to the message nor, with its 77 points,
  // to the new balance.
  expect(sentTo('POST /farm/plant').map(({ slot }) => slot)).toEqual([0, 2]);
  expect(said).toEqual(['🥕 당근을 1칸에 심었어요 · 30분 뒤에 거둬요']);
  expect([Farm.data, Auth.user?.points]).toEqual([null, 0]);
});

test('after a failed load, another try is offered until one succeeds, whatever else is fetched', async () => {
  const { Auth, farmView } = await member();
  answers['GET /farm'] = () => refusal(500, {});
  answers['GET /me'] = () => ({ user: MINT });
  // This element can stay outside the document, since no full second passes here and so no tick
  // disposes the panel.
  const el = document.createElement('div');
  farmView(() => {}).panel(el);
  await wait();
  // Fetching the same member again must leave the stored load error alone, as the retry button is
  // drawn only while there is one.
  await Auth.refresh();
  const retry = el.querySelector<HTMLButtonElement>('[data-do="retry"]');
  answers['GET /farm'] = () => farmWith();
  retry?.click();
  await wait();
  expect(el.textContent).toContain('빈 칸을 눌러 심어 보세요');
});

test("a plot counts down and ripens on the server's clock without a request", async () => {
  const { button } = await panelOf({ plots: [lettuce(0, SERVER_NOW - 8 * MINUTE)] });
  await wait(MINUTE);
  expect([button('grow:0')?.textContent.trim(), button('harvest')?.disabled]).toEqual(['🥬1분', true]);
  // Ten minutes have now passed since planting. The number of ripe plots differs from the one last
  // drawn, so the tick redraws the whole panel instead of only its texts.
  await wait(MINUTE);
  expect([button('harvest:0')?.textContent.trim(), button('harvest')?.disabled]).toEqual(['🥬다 자람!', false]);
  // Ripening causes a load only while automatic farming runs, so the one request is the load at
  // mounting.
  expect(sentTo('GET /farm')).toHaveLength(1);
});

// The field fills rows of three and shows at least one locked cell below the maximum: 4 plots make
// 6 cells, but 6 plots make 7. At 9 nothing is locked.
test.each([
  [2, 1],
  [4, 2],
  [6, 1],
  [9, 0],
])('a farm of %i plots shows %i locked cells', async (size, locked) => {
  expect((await panelOf({ size })).el.querySelectorAll('.locked')).toHaveLength(locked);
});

test('a harvest asks for replanting: of one plot, of all, and in 3D', async () => {
  const ripe = { plots: [lettuce(0, 0)] };
  const { button, farmView } = await panelOf(ripe);
  // The reply still reports the plot as ripe, which keeps both harvest buttons available for the
  // next press.
  answers['POST /farm/harvest'] = () => ({ ...farmWith(ripe), got: { lettuce: 1 }, full: false });
  for (const action of ['harvest:0', 'harvest']) {
    button(action)?.click();
    // The panel ignores presses while an action runs, so each harvest has to finish before the
    // next click.
    await wait();
  }
  await farmView(() => {}).harvest();
  expect(sentTo('POST /farm/harvest')).toEqual([{ slot: 0, again: true }, { again: true }, { again: true }]);
});

// The limit is 200 units of each crop. From 199 the first ripe lettuce fits and the second does
// not, so the button counts 1.
test.each([
  [199, '🧺 다 자란 작물 거두기 (1)', false],
  [200, '🧺 다 자란 작물 거두기', true],
])('with %i lettuces in the storehouse, two ripe ones are offered as "%s"', async (stored, text, disabled) => {
  const { button } = await panelOf({ plots: [lettuce(0, 0), lettuce(1, 0)], store: { lettuce: stored } });
  expect([button('harvest')?.textContent, button('harvest')?.disabled]).toEqual([text, disabled]);
});

// The cap is 40, so 28 earned leaves 12. A lettuce at 1 point still fits and a pumpkin at 14 does
// not; one sellable crop is enough to enable the button.
test.each([
  [{ lettuce: 1, pumpkin: 1 }, 28, '모두 팔기 (오늘 12P 더 받을 수 있어요)', false],
  [{ pumpkin: 1 }, 28, '오늘 남은 12P보다 비싼 작물뿐이에요 · 내일 다시', true],
  [{ lettuce: 1 }, 40, '오늘 판매 한도를 다 채웠어요 · 내일 다시', true],
])('with %j stored and %iP earned today, the sale of everything reads "%s"', async (store, sold, text, disabled) => {
  const { button } = await panelOf({ store, sold });
  expect([button('sell')?.textContent, button('sell')?.disabled]).toEqual([text, disabled]);
});

test('a sale that an earlier request has made says so, and a refused action fetches the farm', async () => {
  const { button, said, el } = await panelOf({ store: { lettuce: 50 } });
  // A successful reply that pays 0 stands for a sale already made, and the message then gives the
  // day's total.
  answers['POST /farm/sell'] = () => ({ ...farmWith({ sold: 5, store: { rice: 1 } }), pay: 0 });
  button('sell:lettuce')?.click();
  await wait();
  answers['POST /farm/sell'] = () => refusal(400, { m: '오늘은 더 팔 수 없어요' });
  answers['GET /farm'] = () => farmWith({ sold: 40, store: { rice: 1 } });
  // Rice costs 8 and 35 points of room remain, so the button is enabled and the refusal can only
  // come from the reply. Its status 400 makes `act` load the farm again.
  button('sell:rice')?.click();
  await wait();
  expect(said).toEqual(['이미 팔았어요 (오늘 5/40P)', '오늘은 더 팔 수 없어요']);
  expect(el.textContent).toContain('오늘 판매 40/40P');
});

test("a failed harvest in 3D is shown by the view's own toast", async () => {
  const { farmView } = await member();
  // Status 429 is a failure but not the 400 that triggers a new load, so the toast and the null
  // result are all that comes of it.
  answers['POST /farm/harvest'] = () => refusal(429, { error: 'slow', m: '너무 빨라요' });
  const toast = vi.fn();
  expect(await farmView(() => {}).harvest(toast)).toBeNull();
  expect(toast).toHaveBeenCalledWith('너무 빨라요');
});
