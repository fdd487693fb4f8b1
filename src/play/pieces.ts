import { Stats } from '../account/stats.ts';
import { emit } from '../base/events.ts';
import { html, type Markup } from '../base/html.ts';
import { SITE } from '../base/share.ts';
import type { BoardLevel, Dev, Level, Unit } from '../base/terms.ts';
import { fmtNum, fmtScore, rand } from '../base/util.ts';
import type { GameData } from '../engine/data.ts';
import { isVersus } from '../games/index.ts';
import { Net } from '../net/net.ts';
import { toast } from '../ui/toast.ts';
import type { celeOf } from '../wallet/cosmetics.ts';
import { state } from './state.ts';

/** Games whose board comes from the round's seed: the same for everybody who plays that seed. */
export const SEEDED: ReadonlySet<string> = new Set(['apple10', 'watermelon']);

/** The player's best at what the round is played at, as this device knows it. */
export const bestOf = (g: GameData, level: Level): number | null =>
  !isVersus(g) && g.levels ? Stats.lvBest(g.id, level, g.levelLegacy) : Stats.game(g.id).best;

/** Shows the ranking tab on this game. */
export const goRank = (game: string, level?: BoardLevel, dev?: Dev): void =>
  emit('qm:go', { tab: 'rank', game, level, dev });

/** The sheet no longer shows its room list. */
export function lobbyClose(): void {
  if (!state.lobbyG) return;
  state.lobbyG = null;
  Net.close();
}

let partyTimer: ReturnType<typeof setTimeout> | undefined;
/** Enters the next party round a little later, so that its announcement can be read. */
export function schedulePartyNext(enter: () => void, ms: number): void {
  clearTimeout(partyTimer);
  partyTimer = setTimeout(enter, ms);
}
export function clearPartyNext(): void {
  clearTimeout(partyTimer);
  state.partyNext = null;
}

/** The address that leads a friend into a room. */
export const roomUrl = (g: GameData, kind: 'room' | 'party', code: string, pw?: string | null): string =>
  `${SITE}/play/${g.id}#${kind}=${code}${pw ? `&pw=${pw}` : ''}`;

export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
    toast('초대 링크를 복사했어요');
  } catch {
    toast(text, 3500);
  }
}

export const scoreText = (v: number, unit?: Unit): string => (unit ? fmtScore(v, unit) : `${fmtNum(v)}점`);

const PARTY_COLORS = ['#FFCB57', '#FF6FB5', '#43D9FF', '#3DDC97', '#8A6CFF'];
const PINKS = ['#FF6FB5', '#FF5A79', '#FF9EC7'];
const PIECES = 36;
const RAYS = 12;

/** What rains or bursts over the result of a new best or a win. */
export function celebrate(kind: ReturnType<typeof celeOf>): Markup {
  return html`<div class="cele ${kind}" aria-hidden="true">${kind === 'fireworks' ? bursts() : falling(kind)}</div>`;
}

function falling(kind: string): Markup[] {
  const colors = { hearts: PINKS, gold: ['#FFCB57'] }[kind] ?? PARTY_COLORS;
  return Array.from({ length: PIECES }, (_, i) => {
    const place = `left:${rand(0, 100).toFixed(1)}%;--c:${colors[i % colors.length]}`;
    const time = `animation-delay:${rand(0, 0.6).toFixed(2)}s;animation-duration:${rand(1.6, 2.6).toFixed(2)}s`;
    return html`<i style="${place};${time}"></i>`;
  });
}

const bursts = (): Markup[] =>
  PARTY_COLORS.map((color, i) => {
    const rays = Array.from({ length: RAYS }, (_, ray) => html`<i style="rotate:${(ray * 360) / RAYS}deg"></i>`);
    const place = `left:${rand(12, 88).toFixed(1)}%;top:${rand(10, 50).toFixed(1)}%`;
    return html`<b style="${place};--c:${color};--at:${(i * 0.32).toFixed(2)}s">${rays}</b>`;
  });
