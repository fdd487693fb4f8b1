/*
 * Builds dolls and checks what can be measured without drawing them: their extent, how cloth wraps
 * around a capsule, which textures they share and how long speech bubbles last. Poses are applied
 * with `poseDoll`, whose third argument is the seconds that pass.
 */
import { Box3, Mesh, type Object3D, type Texture } from 'three';
import { expect, test } from 'vitest';
import { stubCanvases } from '../../../testing/canvas.ts';
import { CHARACTER } from '../../../wallet/items/character.ts';
import { lookFrom } from '../../../wallet/look.ts';
import { makeDoll } from './doll.ts';
import { capsule } from './parts.ts';
import { emote, poseDoll } from './pose.ts';

stubCanvases();

/**
 * The `true` measures the actual vertices, since turned bounding boxes would come out too large.
 */
const bounds = (part: Object3D) => new Box3().setFromObject(part, true);

test.each(CHARACTER)('a doll with $id stands on the ground, below its name tag', ({ slot, id }) => {
  const doll = makeDoll(lookFrom({ [slot]: id }), '모라');
  poseDoll(doll, 'walk', 0, false, true);
  // The tag's world matrix is read directly below, where element 13 is its height, so it must be
  // up to date.
  doll.g.updateMatrixWorld();
  expect(Math.abs(bounds(doll.legL).min.y)).toBeLessThan(0.025);
  expect(bounds(doll.head).max.y).toBeLessThan(doll.tag?.matrixWorld.elements[13] ?? 0);
  expect(doll.wingL !== undefined).toBe(id.endsWith('wings'));
});

test('cloth starts at the front centre and passes +x first, so that the tie is on the chest', () => {
  const { position, uv } = capsule(1, 2, 4, 8).attributes;
  const onEquatorAt = (u: number) => {
    const i = Array.from({ length: uv.count }).findIndex((_, at) => uv.getX(at) === u && uv.getY(at) === 0.75);
    // Adding 0 turns -0 into 0, which `toEqual` tells apart.
    return [position.getX(i), position.getZ(i)].map((part) => Math.round(part) + 0);
  };
  expect([0, 0.25, 0.5].map(onEquatorAt)).toEqual([
    [0, 1],
    [1, 0],
    [0, -1],
  ]);
});

test('dolls share their painted textures, but each colour of the free tee has its own', () => {
  const texturesOf = (tee: string) => {
    const found = new Set<Texture>();
    makeDoll({ ...lookFrom(), tee }).g.traverse((part) => {
      if (part instanceof Mesh && part.material.map) found.add(part.material.map);
    });
    return [...found];
  };
  // Two textures are the face and the top. A second tee colour adds one more top, while the face
  // stays shared.
  expect(new Set([...texturesOf('#112233'), ...texturesOf('#112233')]).size).toBe(2);
  expect(new Set([...texturesOf('#112233'), ...texturesOf('#445566')]).size).toBe(3);
});

test('a second emote replaces the first and gets the full time; lying hides only the name tag', () => {
  const doll = makeDoll(lookFrom(), '모라');
  emote(doll, '👋');
  const first = doll.bubble;
  poseDoll(doll, 'walk', 2, false, false);
  emote(doll, '👏');
  // By now 4 seconds have passed since the first emote, but only 2 since the second, so its bubble
  // must still be there. Another 0.3 seconds end it.
  poseDoll(doll, 'lie', 2, false, false);
  expect([first?.parent, doll.bubble?.parent, doll.tag?.visible, doll.blob.visible]).toEqual([
    null,
    doll.g,
    false,
    false,
  ]);
  poseDoll(doll, 'walk', 0.3, false, false);
  expect([doll.bubble, doll.tag?.visible, doll.blob.visible]).toEqual([null, true, true]);
});
