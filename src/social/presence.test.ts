// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { contentOf, sourceOf } from './source.ts';

const HERE = 'https://morasol.example/';

// The columns are the case, the link's query, the referrer, the source kept from earlier in the
// visit, and the expected label. A null means that nothing was kept.
test.each<[string, string, string, string | null, string]>([
  ['the link’s from parameter comes first', '?from=share', 'https://www.youtube.com/', 'naver', 'share'],
  ['a mark has 2 to 12 small letters or digits', '?from=YT', '', null, 'direct'],
  ['a subdomain belongs to its site', '', 'https://m.search.naver.com/?q=1', null, 'naver'],
  ['a site of many countries', '', 'https://www.google.co.kr/', null, 'google'],
  ['a name that only ends like a site', '', 'https://notx.com/', null, 'other'],
  ['our own pages keep what the visit began with', '', `${HERE}guide/`, 'kakao', 'kakao'],
  ['nothing known', '', '', null, 'direct'],
])('source: %s', (_, query, referrer, kept, label) => {
  if (kept) sessionStorage.setItem('qm.src', kept);
  expect(sourceOf(HERE + query, referrer)).toBe(label);
  // The label is also stored, so that later pages of the visit, whose referrer is the site itself,
  // still report where it began.
  expect(sessionStorage.getItem('qm.src')).toBe(label);
});

// `c` wins over `utm_content`, and letters become small. A malformed `c` does not fall through to
// the other parameter: the third row keeps the stored tag, not `ad-1`.
test.each([
  ['?c=Reel_7', 'reel_7'],
  ['?utm_content=ad-1', 'ad-1'],
  ['?c=no!&utm_content=ad-1', 'kept'],
  ['', 'kept'],
])('content: %s', (query, tag) => {
  sessionStorage.setItem('qm.cid', 'kept');
  expect(contentOf(HERE + query)).toBe(tag);
});

let asked: object[];
let beacons: Blob[];
let answer: unknown;
beforeEach(() => {
  sessionStorage.clear();
  vi.useFakeTimers();
  // The presence module holds its timer state and count in module variables. Together with the
  // import inside each test, this gives every test a fresh copy.
  vi.resetModules();
  [asked, beacons, answer] = [[], [], { online: 7 }];
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    asked.push(JSON.parse(body));
    return { ok: true, status: 200, text: async () => JSON.stringify(answer) };
  });
  // `push` returns the new length, so this is true, as when the browser accepts a beacon. With
  // false, the code would fall back to `fetch`.
  navigator.sendBeacon = (_, body) => beacons.push(body as Blob) > 0;
  show(true);
});
function show(visible: boolean): void {
  // Defined on the document itself, which shadows the built-in getter. It must be configurable, as
  // each call defines it anew.
  Object.defineProperty(document, 'hidden', { value: !visible, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}
const sent = () => Promise.all(beacons.map(async (body) => ({ type: body.type, ...JSON.parse(await body.text()) })));

test('a page counts while it is on screen, and signs off when it is hidden', async () => {
  const { Presence } = await import('./presence.ts');
  const counts: number[] = [];
  Presence.on((n) => counts.push(n));
  Presence.start();
  // One beat goes out at the start and one after 30 seconds, which makes two requests.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(asked).toHaveLength(2);
  show(false);
  const { sid } = asked[0] as { sid: string };
  expect(await sent()).toEqual([{ type: 'text/plain', sid, bye: true }]);
  // Three beats fall into these 90 seconds, and each must find the page hidden and send nothing.
  await vi.advanceTimersByTimeAsync(90_000);
  expect(asked).toHaveLength(2);

  answer = { online: 0 }; // the count is never below 1: this page
  show(true);
  // Lets the pending reply finish without moving the clock. The stub reads `answer` only when the
  // reply's text is read, so changing it sooner would spoil this reply.
  await vi.advanceTimersByTimeAsync(0);
  answer = { online: 'many' };
  await vi.advanceTimersByTimeAsync(30_000);
  // Two replies of 7, then 0 raised to 1. The reply `many` is no integer, so it neither reaches
  // the subscriber nor changes the count.
  expect([counts, Presence.online]).toEqual([[7, 7, 1], 1]);
});

test('an unfinished round is reported even by a page that closes', async () => {
  const { Presence } = await import('./presence.ts');
  // Reported without `start()`. 12.6 seconds round to 13, the -3 below is raised to 0, and a call
  // without a game sends nothing.
  Presence.quit('snake', 'pause', 12.6, true);
  Presence.quit('snake', 'exit', -3);
  Presence.quit(undefined, 'exit');
  expect(await sent()).toMatchObject([
    { ev: 'quit', game: 'snake', stage: 'pause', sec: 13, inp: 1 },
    { ev: 'quit', game: 'snake', stage: 'exit', sec: 0, inp: 0 },
  ]);
});
