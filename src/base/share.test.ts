/*
 * Runs `shareImage` on simulated devices and compares its result and the share sheets it tried, in
 * order. Each device is built from stubs of the shell and of `navigator`; the picture is tried in
 * the shell, then in the browser, and the link alone comes last.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { shareImage } from './share.ts';

afterEach(() => void vi.unstubAllGlobals());

const LINK = { title: 'title', text: 'text', url: 'https://service.test/' };
/**
 * Its message says nothing of cancelling, so it is recognised by its name; the shell's plain error
 * is recognised by its message.
 */
const abort = new DOMException('closed', 'AbortError');

interface Device {
  /** The shell's cache-file plugin: absent, working, or throwing this error. */
  readonly cache?: true | Error;
  /** Whether the browser's share sheet takes files. Absent: there is no share sheet. */
  readonly files?: boolean;
  /**
   * Thrown by every share sheet of the device, after the call has been recorded.
   */
  readonly fails?: Error;
}
/**
 * A cancelled share ends the search, while a failed one moves on to the link. With a full cache
 * the write fails before the sheet opens, so only the link is recorded.
 */
const CASES: readonly (readonly [name: string, device: Device, sent: string[], result: string])[] = [
  ['the shell', { cache: true }, ['shell picture'], 'ok'],
  ['the shell, cancelled', { cache: true, fails: new Error('Share Canceled') }, ['shell picture'], 'cancel'],
  ['a shell with a full cache', { cache: new Error('no space') }, ['shell link'], 'ok'],
  ['a browser', { files: true }, ['browser picture'], 'ok'],
  ['a browser, cancelled', { files: true, fails: abort }, ['browser picture'], 'cancel'],
  ['a browser that fails', { files: true, fails: new Error('no') }, ['browser picture', 'browser link'], 'fail'],
  ['a browser that shares no files', { files: false }, ['browser link'], 'ok'],
  ['a browser without a share sheet', {}, [], 'fail'],
];

test.each(CASES)('a picture is shared in %s', async (_, { cache, files, fails }, expected, result) => {
  const sent: string[] = [];
  const shareIn = (place: string) => async (data: object) => {
    sent.push(`${place} ${'files' in data ? 'picture' : 'link'}`);
    if (fails) throw fails;
  };
  const write = () => (cache === true ? 'file://card.png' : Promise.reject(cache));
  // Without `cache` there is no shell at all, and `plugin` returns undefined.
  vi.stubGlobal('MorasolShell', cache && { plugins: { Share: { share: shareIn('shell') }, CacheFiles: { write } } });
  vi.stubGlobal('navigator', files === undefined ? {} : { share: shareIn('browser'), canShare: () => files });
  expect([await shareImage('data:image/png;base64,AAAA', LINK), sent]).toEqual([result, expected]);
});
