/*
 * Runs the store module against a fake storage whose raw contents the tests read and change
 * through `kept`. On import the module loads the settings, registers its listeners and starts with
 * no deleted accounts. Each test therefore prepares storage and globals first and imports
 * afterwards, and the module registry is reset in between.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage } from '../testing/storage.ts';

let kept: Map<string, string>;
beforeEach(() => {
  vi.resetModules();
  ({ kept } = fakeStorage());
});

test('a deleted account takes its own keys along and nothing else, and none comes back', async () => {
  const { storage } = await import('./store.ts');
  // Near misses: another id, keys without an id, and the right id without the `qm.` prefix.
  const others = ['qm.stats.guest', 'qm.settings', 'qm.stats.uabcdef2', 'other.uabcdef1'];
  for (const key of ['qm.stats.uabcdef1', 'qm.tk.uabcdef1.chess.hard', ...others]) storage.write(key, 1);
  // `uabcde` has five characters after the u where six are needed.
  expect(['guest', 'uabcde', '', 'settings'].map(storage.purgeAccount)).toEqual([0, 0, 0, 0]);
  expect(storage.purgeAccount('uabcdef1')).toBe(2);
  expect(storage.write('qm.outbox.uabcdef1', [])).toBe(false);
  expect([...kept.keys()]).toEqual(others);
});

test.each([
  ['damaged', '{"sound":', [true, true]],
  ['no record at all', '7', [true, true]],
  ['values of the wrong type', '{"sound":null,"music":"x","haptics":{}}', [true, true]],
  ['muted before there was music', '{"sound":false}', [false, false]],
  ['muted, with music chosen', '{"sound":false,"music":true}', [false, true]],
])('settings: %s', async (_, text, [sound, music]) => {
  kept.set('qm.settings', text);
  const { Settings } = await import('./store.ts');
  expect([Settings.get('sound'), Settings.get('music'), Settings.get('haptics')]).toEqual([sound, music, true]);
});

test.each([
  ['is open beside it', 'storage', { key: 'qm.settings' }],
  ['was open before it returned from the cache', 'pageshow', { persisted: true }],
])('a page keeps the settings of one that %s', async (_, type, detail) => {
  // Has to be in place before the import, which is when the store registers its listeners.
  const page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  const { Settings } = await import('./store.ts');
  const changed = vi.fn();
  Settings.on(changed);
  // Written past the store, as another page would, so memory is stale until the event.
  kept.set('qm.settings', '{"sound":false,"music":true}');
  page.dispatchEvent(Object.assign(new Event(type), detail));
  expect(changed.mock.calls).toEqual([['sound', false]]);
  // Saves the whole record: without the reload, sound would go back to true.
  Settings.toggle('music');
  expect(JSON.parse(kept.get('qm.settings') ?? '')).toEqual({ sound: false, haptics: true, music: false });
});

test('storage that refuses everything', async () => {
  vi.stubGlobal('localStorage', undefined);
  const { Settings, storage } = await import('./store.ts');
  expect([storage.read('qm.x', 3), storage.write('qm.x', 4), storage.purgeAccount('uabcdef1')]).toEqual([3, false, 0]);
  // The write fails, yet the value in memory flips from true to false.
  expect(Settings.toggle('sound')).toBe(false);
});
