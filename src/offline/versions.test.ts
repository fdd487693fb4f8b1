import { expect, test } from 'vitest';
import {
  type CacheVersions,
  canDonate,
  isNetworkOnly,
  keyOf,
  type OfflineList,
  switchOn,
  unneeded,
} from './versions.ts';

test('live data is left to the network', () => {
  const live = ['/api/me', '/download/morasol.apk', '/visit/', '/rt', '/rt/', '/rt-2', '/offline.json'];
  expect(live.filter((path) => !isNetworkOnly(path))).toEqual([]);
  expect(['/', '/rtx', '/api', '/auth.html', '/assets/api/x.js'].filter(isNetworkOnly)).toEqual([]);
});

test('every game address is answered with the app page, and a query changes nothing', () => {
  const key = (path: string, navigates = true) =>
    keyOf(`https://m.test${path}`, 'https://m.test/', navigates).slice(14);
  expect(['/', '/?sw', '/index.html', '/play/chess?go=1', '/play/g2048/'].map((path) => key(path))).toEqual(
    Array(5).fill('/index.html'),
  );
  expect(['/play/x', '/play/Chess', '/play/chess/2', '/auth.html?next=/'].map((path) => key(path))).toEqual([
    '/play/x',
    '/play/Chess',
    '/play/chess/2',
    '/auth.html',
  ]);
  expect(key('/play/chess?x', false)).toBe('/play/chess');
});

test('files are only taken over under the same, known headers', () => {
  const list = (policy: string): OfflineList => ({ version: '', policy, bytes: 0, files: [] });
  expect(canDonate(list('a'), list('a'))).toBe(true);
  expect(canDonate(list('a'), list('b'))).toBe(false);
  expect(canDonate(list(''), list(''))).toBe(false);
});

const [A, B, C] = ['qm-app-a', 'qm-app-b', 'qm-app-c'];
const runsA: CacheVersions = { current: A, clients: {}, retired: [] };

test('an open window stays on the version that it started with', () => {
  const runsB = switchOn(runsA, B, A, ['one', 'two']);
  expect(runsB).toEqual({ current: B, clients: { one: A, two: A }, retired: [A] });
  const runsC = switchOn({ ...runsB, clients: { two: A } }, C, B, ['two', 'three']);
  expect(runsC).toEqual({ current: C, clients: { two: A, three: B }, retired: [A, B] });
  expect(unneeded([A, B, C, 'qm-rt', 'lamuel-7'], runsC, false)).toEqual(['lamuel-7']);
  expect(unneeded([A, B, C, 'qm-rt'], { ...runsC, clients: {} }, false)).toEqual([A, B]);
});

test('a version that is being installed keeps its cache, also when it is an older one again', () => {
  const runsB = switchOn(runsA, B, A, []);
  expect(unneeded([A, B, C, 'lamuel-7'], runsB, true)).toEqual(['lamuel-7']);
  const runsAgain = switchOn(runsB, A, B, []);
  expect(unneeded(runsAgain.retired, runsAgain, false)).toEqual([B]);
});
