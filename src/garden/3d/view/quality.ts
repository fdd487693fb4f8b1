// The three quality levels of the walkable view, which trade sharpness and shadows for speed and battery.

import { storage } from '../../../base/store.ts';
import type { Quality } from '../world/space.ts';

interface Level {
  readonly name: string;
  /** The highest pixel ratio that is used. */
  readonly maxRatio: number;
  readonly shadows: boolean;
  /** The sides of the shadow map and of the painted textures, in pixels. */
  readonly shadowMap: number;
  readonly textures: number;
}

export const LEVELS: Readonly<Record<Quality, Level>> = {
  high: { name: '화질 높음', maxRatio: 2, shadows: true, shadowMap: 2048, textures: 512 },
  mid: { name: '화질 보통', maxRatio: 1.5, shadows: true, shadowMap: 1024, textures: 256 },
  low: { name: '화질 낮음', maxRatio: 1, shadows: false, shadowMap: 1024, textures: 256 },
};

/** In the order of the quality button. */
const QUALS: readonly Quality[] = ['high', 'mid', 'low'];
const KEY = 'qm.g3d.q';

function autoQuality(): Quality {
  if (!matchMedia('(pointer: coarse)').matches) return 'high';
  const cores = navigator.hardwareConcurrency || 4;
  const gigabytes = ('deviceMemory' in navigator && Number(navigator.deviceMemory)) || 4;
  if (cores >= 8 && gigabytes >= 6) return 'high';
  return cores >= 4 ? 'mid' : 'low';
}

/** The player's last choice, or else what suits the device. */
export function startingQuality(): Quality {
  const stored = storage.read<unknown>(KEY, null);
  return QUALS.find((level) => level === stored) ?? autoQuality();
}

/** Stores the level that follows `current` as the player's choice, and returns it. */
export function chooseNextQuality(current: Quality): Quality {
  const next = QUALS[(QUALS.indexOf(current) + 1) % QUALS.length];
  storage.write(KEY, next);
  return next;
}
