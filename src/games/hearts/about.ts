/*
 * Describes hearts to the engine as plain data: the shared trick-game entry with its own names,
 * rules text and colours laid over it.
 */
import type { VersusData } from '../../engine/data.ts';
import { TRICK_GAME } from '../../kits/cards/trick/about.ts';

/**
 * Fields below the spread replace shared ones of the same name.
 */
export default {
  ...TRICK_GAME,
  id: 'hearts',
  name: '하트',
  tagline: '벌점 카드를 피해 가장 낮은 점수로 이기세요',
  howto: [
    ['cards', '낸 무늬가 있으면 같은 무늬를 내요. 가장 높은 카드를 낸 사람이 그 판을 가져가요'],
    ['heart', '하트 1장 1점, 스페이드 Q 13점 — 벌점이에요. 26점을 모두 가져가면 남들이 26점!'],
    ['trophy', '누가 100점이 되면 끝. 점수가 가장 낮은 사람이 승리해요'],
  ],
  color: '#E0335A',
  c2: '#8E1840',
  c3: '#3E0718',
  hudLabel: '내 점수',
  winRule: '100점이 넘는 사람이 나왔을 때 가장 낮은 점수',
  draws: true,
} satisfies VersusData;
