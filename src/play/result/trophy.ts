import { haptic } from '../../base/native.ts';
import { sfx } from '../../ui/audio.ts';
import { toast } from '../../ui/toast.ts';

/** Tells the player of the trophy that the server gives for an account's first first place. */
export function showTrophy(): void {
  sfx.best();
  haptic('success');
  setTimeout(toast, 600, '1위 트로피를 받았어요! 정원에 놓아 보세요', 2600);
}
