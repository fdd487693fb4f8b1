/*
 * Checks who owns a texture and when it is released. The first test follows the clone count of a
 * texture set as one clone goes with its mesh and the other with the set. The second spies on
 * `dispose` methods before it releases a small scene, so the spies must be in place first.
 */
import { BoxGeometry, DirectionalLight, Group, InstancedMesh, Texture } from 'three';
import { expect, test, vi } from 'vitest';
import { stubCanvases } from '../../testing/canvas.ts';
import { box, dispose, M, makeTextures, waterNormal } from './kit.ts';

stubCanvases();

test('a texture set shares its bases, and counts its clones until they are released', () => {
  const set = makeTextures(1);
  const names = ['grass', 'path', 'wood', 'plaster', 'roof', 'water', 'pool', 'stone', 'brick'] as const;
  for (const name of names) expect(set.get(name)).toBe(set.get(name));

  const [first, second] = [set.get('wood', 2, 1), set.get('wood', 2, 1)];
  expect(first).not.toBe(second);
  // Clones differ as objects, but share the image data of their base.
  expect(first.source).toBe(set.get('wood').source);
  expect(set.cloneCount()).toBe(2);
  dispose(box(1, 1, 1, M('#fff', { map: first })));
  expect(set.cloneCount()).toBe(1);
  set.dispose();
  expect(set.cloneCount()).toBe(0);
});

test('dispose releases every texture slot, shadow maps and instance buffers, but not the kept textures', () => {
  const [kept, normalMap] = [new Texture(), waterNormal()];
  const material = M('#fff', { map: kept, normalMap });
  // The material array and the nested group check that `dispose` reaches the second material of a
  // mesh two levels down.
  const posts = new InstancedMesh(new BoxGeometry(), [M('#000'), material], 4);
  const sun = new DirectionalLight();
  const released = [normalMap, material, posts, posts.geometry, sun.shadow].map((each) => vi.spyOn(each, 'dispose'));
  const spared = vi.spyOn(kept, 'dispose');

  dispose(new Group().add(sun, new Group().add(posts)), new Set([kept]));
  for (const spy of released) expect(spy).toHaveBeenCalled();
  expect(spared).not.toHaveBeenCalled();
});
