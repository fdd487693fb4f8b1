// Rewarded ads for points and for automatic farming. The client grants nothing: the server issues a ticket, the ad
// service confirms the view to the server with it, and the client watches for the day's count to rise.

import { ask, type Login, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { ADS } from '../base/config.ts';
import { sleep } from '../base/util.ts';
import type { AdKind, AdStart } from '../net/routes.ts';
import { CHANNELS } from './channels.ts';
import { noteRewarded } from './pacing.ts';
import { hasPlugin, playVideo, pluginReady } from './plugin.ts';
import { within } from './wait.ts';

const READY_MS = 5000;
const PREPARE_MS = 15_000;
const POLLS = 10;
const POLL_MS = 1000;

export interface RewardedResult {
  /** The ad was shown. The server may not have confirmed it yet. */
  readonly ok: boolean;
  /** The points credited. */
  readonly got: number;
  /** After a confirmed view for points: the views left today. */
  readonly left?: number;
  /** After a confirmed view for the farm: the end of automatic farming. */
  readonly until?: number;
  /** The text to toast. Absent after a confirmed view; empty when there is nothing to tell. */
  readonly msg?: string;
}

const notShown = (msg: string): RewardedResult => ({ ok: false, got: 0, msg });
const SILENT = notShown('');

export const canReward = (): boolean => CHANNELS.rewarded && hasPlugin();

let isRunning = false;
export const isRewardedRunning = (): boolean => isRunning;

/** Shows one rewarded ad. A call while another runs does nothing. */
export async function rewarded(kind: AdKind = 'pts'): Promise<RewardedResult> {
  if (isRunning) return SILENT;
  isRunning = true;
  try {
    return await watch(kind);
  } finally {
    isRunning = false;
  }
}

async function watch(kind: AdKind): Promise<RewardedResult> {
  const login = memberLogin();
  if (!login) return notShown('광고 보상은 가입한 계정에서 받을 수 있어요');
  if (!canReward()) return notShown('광고는 안드로이드 앱에서 볼 수 있어요');
  if (!(await within(READY_MS, pluginReady(), false))) {
    return notShown('광고를 준비하지 못했어요. 잠시 뒤에 다시 해 주세요');
  }

  const answer = await ask(login, 'POST /ads/start', kind === 'farm' ? { kind } : {});
  if (!answer.mine) return SILENT;
  if (!answer.ok) return notShown(answer.error.message);
  const start = answer.reply;
  if (!start.ok) return notShown(refusalText(kind, start));

  const video = await playVideo(ADS.rewarded, PREPARE_MS, { userId: login.uid, customData: start.tok });
  if (video === 'failed') return notShown('광고를 불러오지 못했어요. 잠시 뒤에 다시 해 주세요');
  const result = await confirmation(login, kind, start);
  if (result.ok) noteRewarded();
  if (result.got) void Auth.refresh();
  return result;
}

function refusalText(kind: AdKind, { why, cap, boostCap }: AdStart & { ok: false }): string {
  if (kind === 'pts' && why === 'cap') return `오늘 볼 수 있는 광고를 다 봤어요 (하루 ${cap}번)`;
  if (kind === 'farm' && why === 'cap') return `오늘 자동 농사 광고를 다 봤어요 (하루 ${boostCap}번)`;
  if (kind === 'farm' && why === 'full') return '자동 농사는 지금부터 최대 8시간까지 쌓을 수 있어요';
  return '지금은 광고를 볼 수 없어요';
}

async function confirmation(login: Login, kind: AdKind, start: AdStart): Promise<RewardedResult> {
  const isSignedIn = () => Auth.is(login.uid, login.tok);
  for (let poll = 0; poll < POLLS; poll++) {
    await sleep(POLL_MS);
    if (!isSignedIn()) return SILENT;
    const result = await (kind === 'farm' ? creditedFarmTime : creditedPoints)(login, start);
    if (!isSignedIn()) return SILENT;
    if (result) return result;
  }
  return { ok: true, got: 0, msg: kind === 'farm' ? '자동 농사가 곧 시작돼요' : '포인트가 곧 들어와요' };
}

/** The count of views decides, not the balance: other points may arrive meanwhile. */
async function creditedPoints(login: Login, start: AdStart): Promise<RewardedResult | null> {
  const status = await ask(login, 'GET /ads/status', {});
  if (!status.ok || status.reply.ads <= start.ads) return null;
  return { ok: true, got: start.each, left: Math.max(0, status.reply.cap - status.reply.ads) };
}

async function creditedFarmTime(login: Login, start: AdStart): Promise<RewardedResult | null> {
  const farm = await ask(login, 'GET /farm', {});
  return farm.ok && farm.reply.boosts > start.boosts ? { ok: true, got: 0, until: farm.reply.auto.until } : null;
}
