// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { answers, fakeService, LIME, late, MINT, open, requests, signIn } from '../testing/account.ts';

// Its hooks empty `requests` before each test, so the counts below start from zero.
fakeService();
afterEach(() => void vi.useRealTimers());

const ADDRESS = 'https://service.test/play/snake?go=1';
const WITHOUT_CODE = { url: ADDRESS, ref: false };
const inviteRequests = () => requests.filter(({ route }) => route === 'GET /invite').length;

/** Signs a member in, whose code arrives when the test calls `sendCode`. */
async function member() {
  const app = await open('elsewhere');
  await signIn(app, MINT, { token: 'mint' });
  const reply = late({ code: 'MNT2345' });
  answers['GET /invite'] = reply.answer;
  // Imported only after `open`, which resets the modules: a static import would hold another
  // instance of the account code, where nobody is signed in.
  return { app, sendCode: reply.send, ...(await import('./referral.ts')) };
}

test("a guest's link has no code, and costs no request", async () => {
  await open('elsewhere');
  const { refLink } = await import('./referral.ts');
  expect([await refLink(ADDRESS), inviteRequests()]).toEqual([WITHOUT_CODE, 0]);
});

test('links made at once share one request, and later ones need none', async () => {
  const { refLink, sendCode } = await member();
  // The second address already has an `r`, which must be replaced, not repeated. Both calls start
  // before the reply, so the second finds the first one's request in flight.
  const links = [refLink(ADDRESS), refLink(`${ADDRESS}&r=ZZZZZZZ`)];
  sendCode();
  const withCode = { url: `${ADDRESS}&r=MNT2345`, ref: true };
  expect([...(await Promise.all(links)), await refLink(ADDRESS)]).toEqual([withCode, withCode, withCode]);
  expect(inviteRequests()).toBe(1);
});

test('a code that arrives after a change of account is neither used nor stored', async () => {
  const { app, refLink, sendCode } = await member();
  const link = refLink(ADDRESS);
  // LIME is signed in while MINT's request is still pending, so the reply belongs to a login that
  // is no longer current.
  await signIn(app, LIME, { token: 'lime' });
  sendCode();
  expect(await link).toEqual(WITHOUT_CODE);
  expect([MINT, LIME].map(({ id }) => localStorage.getItem(`qm.ref.mine.${id}`))).toEqual([null, null]);
});

test('a link waits 2.5 s for a silent server', async () => {
  const { refLink } = await member();
  // Installed before `refLink` starts its timer, or advancing the clock would not reach it.
  // `sendCode` is never called, so only the timeout can end the wait.
  vi.useFakeTimers();
  const link = refLink(ADDRESS);
  await vi.advanceTimersByTimeAsync(2500);
  expect(await link).toEqual(WITHOUT_CODE);
});
