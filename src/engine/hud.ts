// The engine's own use of the HUD: its state at the start of a round, banners, and the new-record mark.

import { type Content, html } from '../base/html.ts';
import { fmtScore } from '../base/util.ts';
import type { IconName } from '../ui/icon-names.ts';
import { icon } from '../ui/icons.ts';
import type { HudParts } from './e.ts';
import type { LoadedGame } from './game.ts';
import { lvLabel, unitOf } from './levels.ts';
import { playerName } from './names.ts';
import { runtime, stage } from './runtime.ts';

export const hud = (parts: HudParts): void => stage.hud(parts);

// A banner with one of these icons, or one that stays this long, is shown in the HUD so that it does not cover the game.
const EXPLAINS: ReadonlySet<IconName> = new Set(['info', 'lock']);
const LONG_MS = 2000;
let bannerTimer: ReturnType<typeof setTimeout> | undefined;
export function banner(text: string, ic: IconName = 'check', ms = 1800): void {
  clearTimeout(bannerTimer);
  stage.banner(text, ic, ms >= LONG_MS || EXPLAINS.has(ic) || Boolean(runtime.game?.bannersInHud));
  bannerTimer = setTimeout(hideBanner, ms);
}
export function hideBanner(): void {
  clearTimeout(bannerTimer);
  stage.banner(null);
}

/** Resets the HUD for a new round. */
export function startHud(game: LoadedGame): void {
  hideBanner();
  stage.hud({
    label: roundLabel(game),
    center: game.hideScore ? '' : '0',
    right: game.customRight ? null : bestLine(game),
    bar: game.hudBar ? 1 : null,
    barColor: game.color,
    lives: null,
  });
}

function roundLabel(game: LoadedGame): string {
  const { hudLabel = '점수' } = game;
  const { online } = runtime;
  if (online?.kind === 'party') return `${hudLabel} · 온라인 ${online.players.filter(({ ai }) => !ai).length}명`;
  if (online && !(online.kind === 'turn' && online.ai)) return `나 : ${playerName(online.opp.nick)} · 온라인`;
  if (game.mode !== 'versus') return game.levels ? `${hudLabel} · ${lvLabel(game, runtime.level)}` : hudLabel;
  return runtime.p2 ? `${game.p2Label ?? '1P vs 2P'} · 둘이 하기` : `${hudLabel} · ${lvLabel(game, runtime.level)}`;
}

function bestLine(game: LoadedGame): Content {
  if (runtime.best === null) return html`${icon('sparkle')}첫 기록 도전`;
  return html`${icon('trophy')}${fmtScore(runtime.best, unitOf(game, runtime.level))}`;
}

export function showNewBest(): void {
  if (!runtime.game?.customRight) stage.hud({ right: html`${icon('crown')}신기록` }, true);
  banner('최고 기록 경신!', 'crown');
}
