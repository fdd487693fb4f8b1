import { endsInConsonant } from '../../base/korean.ts';
import { tr, trAs } from '../../base/tr.ts';
import type { HarvestReply } from '../../net/routes.ts';
import { cropById, MINUTE } from './rules.ts';

// The farm's phrases for times and harvests.

/** A duration in hours and minutes, rounded up to at least one minute. */
export function mins(ms: number): string {
  const total = Math.max(1, Math.ceil(ms / MINUTE));
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  if (!hours) return `${minutes}분`;
  return minutes ? `${hours}시간 ${minutes}분` : `${hours}시간`;
}

/** The object particle that follows a Korean word. */
export const eul = (word: string): string => (endsInConsonant(word) ? '을' : '를');

export const STORE_FULL = '창고가 가득 찬 작물은 밭에 그대로 있어요';

/**
 * Reports a harvest. One without crops repeats an earlier one, whose reply was lost. `fullClause` follows a harvest that
 * left crops behind.
 */
export function harvestText({ got, full }: Pick<HarvestReply, 'got' | 'full'>, fullClause = STORE_FULL): string {
  const crops = Object.entries(got).map(([id, n]) => {
    const crop = cropById(id);
    const name = crop ? crop.icon + tr(crop.name) : id;
    return trAs(`${name} ${n}개`, `작물 ${name} ${n}개`);
  });
  if (!crops.length) return full ? STORE_FULL : '이미 거뒀어요';
  return `${crops.join(' · ')} 거뒀어요 · ${full ? fullClause : '다시 심었어요'}`;
}
