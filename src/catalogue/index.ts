// Look-ups over the games' data, which is available before any game's code is loaded. The server uses them too.

import type { BoardLevel, Level } from '../base/terms.ts';
import type { GameData } from '../engine/data.ts';
import type { GameDef } from '../engine/game.ts';
import { atLevel, LEVELS, lowerOf } from '../engine/levels.ts';
import { ABOUT } from './list.ts';

/** All games in display order. Loading a game adds its hooks to the same object. */
export const GAMES: readonly GameDef[] = ABOUT;

const BY_ID = new Map(GAMES.map((g) => [g.id, g]));
export const byId = (id?: string | null): GameDef | undefined => BY_ID.get(id ?? '');

type VersusGame = Extract<GameData, { mode: 'versus' }>;
export const isVersus = (g: GameData): g is VersusGame => g.mode === 'versus';
export const VERSUS_IDS: readonly string[] = GAMES.filter(isVersus).map((g) => g.id);

/** Games whose board comes from the round's seed: the same for everybody who plays that seed. */
export const SEEDED: ReadonlySet<string> = new Set(['apple10', 'watermelon']);

// ── shelves and ways to play ─────────────────────────────────────────────────────────────────────────────────────────

export type CatId = 'all' | 'versus' | GameData['cat'];
export const CATS: readonly { readonly id: CatId; readonly name: string }[] = [
  { id: 'all', name: '전체' },
  { id: 'versus', name: '대결' },
  { id: 'action', name: '액션' },
  { id: 'puzzle', name: '퍼즐·두뇌' },
  { id: 'card', name: '카드' },
  { id: 'reflex', name: '순발력' },
];
export const catName = (id: string): string => CATS.find((cat) => cat.id === id)?.name ?? '';
export const inCat = (g: GameData, cat: CatId): boolean =>
  cat === 'all' || (cat === 'versus' ? isVersus(g) : g.cat === cat);

export type ModeId = 'all' | 'solo' | 'ai' | 'online' | 'p2' | 'team';
export const MODES: readonly { readonly id: ModeId; readonly name: string }[] = [
  { id: 'all', name: '모든 방식' },
  { id: 'solo', name: '혼자' },
  { id: 'ai', name: 'AI 대결' },
  { id: 'online', name: '온라인' },
  { id: 'p2', name: '둘이 한 기기' },
  { id: 'team', name: '팀전' },
];
export function modesOf(g: GameData): ModeId[] {
  if (!isVersus(g)) return ['solo'];
  const offered: [ModeId, unknown][] = [
    ['ai', true],
    ['online', g.online || g.party],
    ['p2', !g.noP2],
    ['team', g.team || g.party?.team],
  ];
  return offered.filter(([, has]) => has).map(([mode]) => mode);
}
export const inMode = (g: GameData, mode: ModeId): boolean => mode === 'all' || modesOf(g).includes(mode);

/** What a game offers without a connection. The AI is "practice" where ranked AI matches need the server. */
export function offlineModes(g: GameData): { solo: boolean; ai?: 'practice' | 'full'; p2: boolean; online: boolean } {
  if (!isVersus(g)) return { solo: true, p2: false, online: false };
  return {
    solo: false,
    ai: g.online === 'turn' ? 'practice' : 'full',
    p2: !g.noP2,
    online: Boolean(g.online || g.party),
  };
}

// ── levels and records ───────────────────────────────────────────────────────────────────────────────────────────────

export const hasLevels = (g: GameData): boolean => isVersus(g) || Boolean(g.levels);
export const levelsOf = (g: GameData) => LEVELS.filter(({ id }) => !g.levelIds || g.levelIds.includes(id));
export const defLevel = (g: GameData): Level => g.defaultLevel ?? 'normal';

/** The sentence that explains how a game is ranked. */
export function rankRule(g: GameData, lv?: BoardLevel | null): string {
  if (isVersus(g)) return '승률과 판수를 함께 반영한 순위 · 10판 이상 플레이 시 등록';
  const own = atLevel(g.rankRuleLv, lv) ?? g.rankRule;
  if (own) return own;
  if (lowerOf(g, lv)) return '가장 빠른 기록 순';
  return g.unit === 'round' ? '가장 높은 라운드 순' : '최고 점수가 높은 순';
}

/** A game's colours as CSS custom properties. */
export const colorVars = (g: GameData): string => `--c1:${g.color};--c2:${g.c2};--c3:${g.c3}`;
