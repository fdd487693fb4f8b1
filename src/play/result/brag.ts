// The values of the brag card for each kind of result, and the way into the brag sheet, which loads on demand.

import { Auth } from '../../account/auth.ts';
import type { Level, Outcome } from '../../base/terms.ts';
import { fmtScore } from '../../base/util.ts';
import { topPct } from '../../catalogue/daily.ts';
import { hasLevels, isVersus, SEEDED } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { E, type RoundResult } from '../../engine/e.ts';
import { DEV_NAME } from '../../engine/inputdev.ts';
import { lvLabel, unitOf } from '../../engine/levels.ts';
import { playerName } from '../../engine/names.ts';
import type { RecordReply } from '../../net/routes.ts';
import { demand } from '../../offline/demand.ts';
import type { BragCard } from '../../social/brag-card.ts';
import { state } from '../session/state.ts';
import { OUT } from './panel.ts';
import { isVoid, type Recorded, rankedMatch } from './record.ts';

const WINNERS_CALL = '나랑도 한 판 붙어 볼래?';

const headline = (outcome: Outcome): string => OUT[outcome].label + (outcome === 'win' ? '!' : '');
const myNick = (): string => Auth.user?.nick ?? '';

/** The card of a round alone or against an AI. A void match has none. */
export function ownCard(g: GameData, level: Level, result: RoundResult, { isBest, best }: Recorded): BragCard | null {
  const match = rankedMatch();
  if (isVoid(match?.result)) return null;
  const lv = [match && '랭킹 AI 대결', hasLevels(g) && lvLabel(g, level)].filter(Boolean).join(' · ');
  const common = { g, lv, level: hasLevels(g) ? level : undefined, nick: myNick(), best: isBest };
  const { outcome, score, title } = result;
  if (isVersus(g)) {
    const cta = outcome === 'win' ? WINNERS_CALL : '네가 이겨 볼래?';
    return { ...common, big: headline(outcome ?? 'draw'), sub: 'AI와 대결', cta };
  }
  if (score === null) return { ...common, big: title ?? '게임 종료', cta: '같이 해 볼래?' };
  // The daily board stays out of links, or a friend could practise on it before the one round that counts.
  const isChallenge = SEEDED.has(g.id) && !state.dly;
  const unit = unitOf(g, level);
  return {
    ...common,
    big: fmtScore(score, unit),
    sub: best !== null && best !== score ? `내 최고 기록 ${fmtScore(best, unit)}` : '',
    cta: isChallenge ? '똑같은 판으로 나를 이겨 봐!' : '이 기록 깰 수 있어?',
    challenge: isChallenge ? { seed: E.seed, score } : undefined,
  };
}

export const duelCard = (g: GameData, outcome: Outcome, opponent: string): BragCard => ({
  g,
  lv: '온라인 대결',
  nick: myNick(),
  big: headline(outcome),
  sub: `${playerName(opponent)}님과 온라인 대결`,
  cta: outcome === 'win' ? WINNERS_CALL : '같이 해 볼래?',
});

/** Adds this week's place to the card, unless an earlier round with a better score holds it. */
export function addRank(card: BragCard, { before, after: { rank, total }, dev, best }: RecordReply): void {
  if (!rank || !(isVersus(card.g) || best || before.rank !== rank)) return;
  const kind = isVersus(card.g) ? '승률 ' : dev ? `${DEV_NAME[dev]} ` : '';
  const top = topPct(rank, total);
  card.rank = `이번 주 ${kind}랭킹 ${rank}위`;
  card.rankSub = `${total}명 중${top <= 50 ? ` · 상위 ${top}%` : ''}`;
}

/** Opens the brag sheet for the result on the screen. */
export async function brag(): Promise<void> {
  const card = state.brag;
  const module = await demand(() => import('../../social/brag.ts'));
  if (module && card && card === state.brag && state.inPlay && E.state === 'over') await module.openBrag(card);
}
