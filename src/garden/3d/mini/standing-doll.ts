import type { Group } from 'three';
import type { Look } from '../../../wallet/look.ts';
import { makeDoll } from '../doll/doll.ts';
import { poseDoll } from '../doll/pose.ts';

/** A doll for a still picture: at rest, without a name tag. */
export function standingDoll(look: Look): Group {
  const doll = makeDoll(look);
  poseDoll(doll, 'walk', 0, false, true);
  return doll.g;
}
