// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://morasol.test/" }

import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { DAY } from '../base/util.ts';
import { answers, device, fakeService, LIME, MINT, open, refusal, signIn, toasts } from '../testing/account.ts';

fakeService();

type Body = Record<string, unknown>;
/** A fake server that counts each record id once. */
let server: { tickets: string[]; counted: Body[]; arrived: Body[] };
/** What happens to the next requests, in order. When the list is empty, records arrive. */
type Mishap = 'offline' | 'lost reply' | object;
let mishaps: Mishap[];
/** How long a ticket request takes, in milliseconds. */
let ticketTakes: number;

/**
 * Fetch reports a network failure as a TypeError, so throwing one here stands for a request that
 * got no reply. The function serves as a whole answer and also as the end of a lost reply.
 */
const offline = () => {
  throw new TypeError('no network');
};
/**
 * Moves the fake clock and lets promise callbacks run along the way, so `wait(0)` lets settled
 * work go on without time passing.
 */
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  // `Date.now()` is faked too, so it changes only when a test moves the clock. That is why the
  // tests can compare times exactly and check waits to the millisecond.
  vi.useFakeTimers({ now: Date.parse('2026-11-02T12:00+09:00') });
  server = { tickets: [], counted: [], arrived: [] };
  mishaps = [];
  ticketTakes = 100;
  // The number is given when the reply is due, not when the request is made: the first ticket to
  // arrive is tk1, the next tk2.
  answers['POST /play/start'] = async () => {
    await wait0(ticketTakes);
    server.tickets.push(`tk${server.tickets.length + 1}`);
    return { tk: server.tickets.at(-1) };
  };
  answers['POST /record'] = ({ body }) => {
    // Each record request uses up one mishap. "offline" fails before the record arrives, an object
    // becomes the reply as it is, and "lost reply" counts the record first and then fails.
    const mishap = mishaps.shift();
    if (mishap === 'offline') return offline();
    if (mishap && mishap !== 'lost reply') return mishap;
    server.arrived.push(body);
    if (!server.counted.some(({ rid }) => rid === body.rid)) server.counted.push(body);
    return mishap ? offline() : { after: { rank: 1, total: server.counted.length }, pts: { got: 1, bal: 7 } };
  };
});
afterEach(() => vi.useRealTimers());
/**
 * Unlike `wait`, this does not move the clock. It sets a timer on the fake clock, so a ticket
 * arrives only once a test has advanced far enough.
 */
const wait0 = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** Loads fresh modules, as another tab would. */
async function openTab(user = MINT) {
  // Each tab gets its own module state, such as the current round and the flushing flag, while
  // `device.kept` and `server` are shared between tabs.
  const app = await open('elsewhere');
  await signIn(app, user, { token: user.id });
  const [{ Rank }, outbox, { Ticket }, { puzzleRecords }] = await Promise.all([
    import('./rank.ts'),
    import('./outbox.ts'),
    import('./ticket.ts'),
    import('./puzzle-records.ts'),
  ]);
  await wait(0);
  return { app, Rank, Ticket, puzzleRecords, ...outbox };
}
const round = (score = 100) => ({ outcome: null, score, duration: 30 });
/**
 * Reads the stored JSON directly rather than through the outbox module, so the tests see what
 * would survive if the app closed now.
 */
const queue = (uid = MINT.id): Body[] => JSON.parse(device.kept.get(`qm.outbox.${uid}`) ?? '[]');
const refused = (status: number, error = 'bad') => refusal(status, { error, m: '안 돼요' });

describe('a finished round', () => {
  test('is kept before anything is sent, and leaves the device when it was counted', async () => {
    const { Rank, app } = await openTab();
    ticketTakes = 2000;
    Rank.startTicket('snake', 'hard');
    const sent = Rank.submit('snake', round(), 'hard');
    // `submit` runs without a break until it waits for the ticket, so the record is already stored
    // here, before any promise has settled. `tkWait` marks it as still waiting for that ticket.
    expect(queue()).toMatchObject([{ game: 'snake', lv: 'hard', score: 100, dur: 30, tkWait: Date.now() }]);
    await wait(1000);
    expect(server.arrived).toEqual([]);
    await wait(1000);
    expect(await sent).toMatchObject({ after: { rank: 1 } });
    expect(server.counted).toMatchObject([{ tk: 'tk1', tkv: 1, rid: expect.stringMatching(/^[\w-]{16}$/) }]);
    expect([queue(), app.user?.points]).toEqual([[], 7]);
  });

  test('has its own ticket, also when the next one begins at once', async () => {
    const { Rank } = await openTab();
    // A versus game is ranked by its outcome, so a null score does not make `submit` skip it as it
    // does for snake.
    const duel = { outcome: 'loss', score: null, duration: 9 } as const;
    Rank.startTicket('airhockey', 'easy');
    await wait(200);
    void Rank.submit('airhockey', duel, 'easy');
    // Starting a round replaces the current one. The first record still gets tk1, because `submit`
    // took that round before its first `await`.
    Rank.startTicket('airhockey', 'easy');
    await wait(3000);
    void Rank.submit('airhockey', duel, 'easy');
    await wait(0);
    expect(server.counted.map(({ tk }) => tk)).toEqual(['tk1', 'tk2']);
  });

  test('goes without a ticket that takes longer than four seconds, and the next round does not get it', async () => {
    const { Rank } = await openTab();
    ticketTakes = 5000;
    Rank.startTicket('snake', 'easy');
    const sent = Rank.submit('snake', round(), 'easy');
    await wait(3999);
    expect(server.arrived).toEqual([]);
    await wait(1);
    await sent;
    // The first `take` cleared the current round, so this submit finds none and goes without a
    // ticket at once. The late ticket arrives at 5000 ms, within the wait below, and reaches
    // neither record.
    void Rank.submit('snake', round(), 'easy');
    await wait(5000);
    expect(server.counted.map(({ tk }) => tk)).toEqual([undefined, undefined]);
  });

  test('without a score is nothing to rank, and a guest sends nothing', async () => {
    const { Rank, app } = await openTab();
    expect(await Rank.submit('snake', { ...round(), score: null }, 'easy')).toEqual({ skip: true });
    app.guest();
    expect(await Rank.submit('snake', round(), 'easy')).toBeNull();
    expect([queue(), queue('guest'), server.arrived]).toEqual([[], [], []]);
  });

  // The columns are the name, the mishap, how many records stay queued and what `submit` returns.
  // Only a final refusal empties the queue: a 4xx status other than 401, whose code is neither
  // "slow" nor "http".
  test.each<[string, Mishap, number, unknown]>([
    ['no network', 'offline', 1, null],
    ['a reply that got lost', 'lost reply', 1, null],
    ['a broken server', refused(500), 1, null],
    ['a dead login', refused(401), 1, null],
    ['another record just before', refused(429, 'slow'), 1, null],
    ['a café that wants a password', refusal(403, { html: 'Welcome!' }), 1, null],
    ['a refusal', refused(400), 0, { rejected: true, msg: '안 돼요' }],
    ['any other refusal', refused(404), 0, { rejected: true, msg: '안 돼요' }],
  ])('that meets %s is lost only when the server says so', async (_, mishap, left, told) => {
    const { Rank } = await openTab();
    Rank.startTicket('snake', 'easy');
    // The ticket must be there before the round is submitted. Without one, a failed send could
    // return the missing-ticket message instead of null.
    await wait(ticketTakes);
    mishaps = [mishap];
    expect(await Rank.submit('snake', round(), 'easy')).toEqual(told);
    expect(queue()).toHaveLength(left);
  });

  test('tells when the device could not keep what could not be sent', async () => {
    const { Rank } = await openTab();
    // Makes writes to the outbox key fail, while other keys can still be stored. Queueing then
    // fails both before the send and after it, which is what leads to the storage message.
    device.full = /outbox/;
    const begin = () => {
      mishaps = ['offline'];
      Rank.startTicket('snake', 'easy');
      return wait(ticketTakes);
    };
    await begin();
    expect(await Rank.submit('snake', round(), 'easy')).toEqual({
      rejected: true,
      msg: expect.stringContaining('저장 공간'),
    });
    await begin();
    const sent = Rank.submit('snake', round(), 'easy');
    // The first attempt to queue has already failed inside `submit`. The record is kept only
    // because `send` queues it again after the failed request.
    device.full = /^$/; // storage has space again before the send fails
    expect([await sent, queue().length]).toEqual([null, 1]);
  });

  test.each([
    ['are unknown, as the app started offline', offline, true],
    ['require a ticket', () => ({ ends: Date.now() + DAY, ticketFrom: 0 }), true],
    ['require none yet', () => ({ ends: Date.now() + DAY, ticketFrom: Date.now() + DAY }), false],
  ])('that began offline promises only what holds, when the rules %s', async (_, meta, isLost) => {
    const { Rank } = await openTab();
    answers['GET /meta'] = meta;
    answers['POST /play/start'] = offline;
    Rank.startTicket('snake', 'easy');
    await wait(10);
    // This text is part of both the toast at the start and the message after the send, so one
    // matcher covers both.
    const notCounted = expect.stringContaining('판은 랭킹 · 포인트에 반영되지 않아요');
    expect(toasts).toEqual(isLost ? [notCounted] : []);
    mishaps = ['offline'];
    expect(await Rank.submit('snake', round(), 'easy')).toEqual(isLost ? { rejected: true, msg: notCounted } : null);
    expect(queue()).toHaveLength(1); // the server has the last word
    // The record stays in the queue, but `pending` leaves out records without a ticket when the
    // rules need one or are unknown.
    expect(Rank.pending().n).toBe(isLost ? 0 : 1);
  });
});

describe('what is queued', () => {
  // A field changed to undefined disappears when `put` turns the record into JSON, so `old({ rid:
  // undefined })` is stored without an id.
  const old = (change: Body = {}) => ({
    game: 'snake',
    lv: 'easy',
    score: 1,
    dur: 9,
    at: Date.now(),
    tkv: 1,
    dev: 't',
    rid: `old-${Math.random()}`.slice(0, 16),
    ...change,
  });
  // Replaces the whole stored queue, as a tab does that writes back an outdated copy.
  const put = (...records: Body[]) => device.kept.set(`qm.outbox.${MINT.id}`, JSON.stringify(records));

  test('arrives when the network is back, and counts once though the first reply was lost', async () => {
    const { Rank } = await openTab();
    mishaps = ['lost reply', 'offline'];
    await Rank.submit('snake', round(), 'easy');
    await Rank.flush();
    expect(queue()).toHaveLength(1);
    window.dispatchEvent(new Event('online'));
    await wait(10);
    expect([queue().length, server.arrived.length, server.counted.length]).toEqual([0, 2, 1]);
  });

  test('is retried by a timer, at growing intervals, while the server is busy', async () => {
    const { Rank } = await openTab();
    mishaps = [refused(503), refused(503)];
    await Rank.submit('snake', round(), 'easy');
    // The first failure sets a wait of 3000 ms and the second doubles it to 6000 ms, so the third
    // try is due at 9000 ms. This stops 1 ms short of it.
    await wait(3000 + 5999);
    expect([mishaps.length, queue().length]).toEqual([0, 1]);
    await wait(1);
    expect([queue().length, server.counted.length]).toEqual([0, 1]);
  });

  test('has a log in which damaged parts count as absent', async () => {
    const { Rank } = await openTab();
    const sound = { game: 'snake', lv: 'easy', at: 1, msg: '안 돼요' };
    // Converting this `dropped` object to a number would throw, as neither of its conversion
    // members is a function. Reading the log must survive that, and also a negative count and
    // malformed entries.
    const log = { dropped: { valueOf: 1, toString: 1 }, expired: -2, rejected: [null, 5, { game: {} }, sound] };
    device.kept.set(`qm.outlog.${MINT.id}`, JSON.stringify(log));
    expect(Rank.pending()).toEqual({ n: 0, dropped: 0, expired: 0, rejected: [sound] });
  });

  test('is not sent again and again to a server that answers everything else', async () => {
    const { Rank } = await openTab();
    mishaps = Array.from({ length: 99 }, () => 'lost reply' as const);
    // These requests succeed between the failing sends. They must not reset the growing wait,
    // which would bring the next send forward: with waits of 3, 6, 12 and 24 seconds, about five
    // sends fit into the minute.
    const others = setInterval(() => void Rank.board('snake'), 50);
    await Rank.submit('snake', round(), 'easy');
    await wait(60_000);
    clearInterval(others);
    expect(server.arrived.length).toBeGreaterThan(1);
    expect(server.arrived.length).toBeLessThan(8);
  });

  test('goes out in order, one by one, and what waits for its ticket comes later', async () => {
    const { Rank } = await openTab();
    put(old({ score: 1, tkWait: Date.now() - 3000 }), old({ score: 2 }), old({ score: 3 }));
    // The empty object is a successful reply without rank or points, so record 2 leaves the queue.
    // Record 3 then meets the rate limit once.
    mishaps = [{}, refused(429, 'slow')];
    void Rank.flush();
    // The second call returns at once because a flush is already running. Otherwise both could
    // send at the same time.
    void Rank.flush();
    await wait(0);
    expect(queue().map(({ score }) => score)).toEqual([1, 3]);
    // Record 3 is first tried after the 2600 ms pause and refused, then tried again 2700 ms later,
    // at 5300 ms. The clock stops at 5299 ms here.
    await wait(2600 + 2699);
    expect(queue()).toHaveLength(2);
    await wait(1);
    expect(queue().map(({ score }) => score)).toEqual([1]);
    // Covers the pause after record 3 and the 3000 ms after which `flush` starts again when
    // something is still queued.
    await wait(2600 + 3000);
    expect(queue()).toEqual([]);
  });

  test('is counted as lost when it is too old, and logged when the server refuses it', async () => {
    const { Rank } = await openTab();
    const week = 7 * DAY;
    // The first two count as expired, one being a week old and the other having no time. The last
    // is 9 seconds short of a week, enough to be sent after the pause that follows the refused
    // third record.
    put(old({ at: Date.now() - week }), old({ at: undefined }), old(), old({ at: Date.now() - week + 9000 }));
    mishaps = [refusal(400, { error: 'bad', m: '아'.repeat(99) })];
    void Rank.flush();
    await wait(6000);
    expect(server.counted).toHaveLength(1);
    expect(Rank.pending()).toMatchObject({
      n: 0,
      dropped: 0,
      expired: 2,
      rejected: [{ game: 'snake', lv: 'easy', msg: '아'.repeat(80) }],
    });
    Rank.clearOutLog();
    expect(Rank.pending().rejected).toEqual([]);
  });

  test('without an id gets one that is stored before it is sent', async () => {
    const { Rank } = await openTab();
    put(old({ rid: undefined }));
    device.full = /outbox/;
    // The new id cannot be stored, so nothing may be sent: after a lost reply, the next try would
    // use another id and the record would count twice.
    await Rank.flush();
    expect(server.arrived).toEqual([]);
    device.full = /^$/;
    mishaps = ['lost reply'];
    await Rank.flush();
    // Not awaited, because after a successful send `flush` sleeps on the fake clock, which only
    // `wait` moves. Two arrivals counted once show that both tries used the same id.
    void Rank.flush();
    await wait(10);
    expect([server.arrived.length, server.counted.length]).toEqual([2, 1]);
  });

  test('waits for its own account', async () => {
    const { Rank, app } = await openTab();
    put(old(), old());
    void Rank.flush();
    await signIn(app, LIME, { token: 'lime' });
    // The running flush wakes from its pause, sees that the login has changed and stops, leaving
    // the second record for its owner.
    await wait(10_000);
    expect(queue()).toHaveLength(1);
    await signIn(app, MINT, { token: 'mint' });
    await wait(10);
    expect(queue()).toEqual([]);
  });

  test('survives the writes of another tab', async () => {
    const [one, two] = [await openTab(), await openTab()];
    mishaps = ['offline'];
    const before = queue();
    const sent = one.Rank.submit('snake', round(1), 'easy');
    // Wipes out the record that `submit` has just queued. It comes back because `send` queues the
    // record again when the request fails.
    put(...before); // the other tab had read the queue just before
    await sent;
    expect(queue()).toMatchObject([{ score: 1 }]);
    // The race ends the wait after 10 ms, as a flush that has sent something would otherwise sleep
    // through its pause.
    await Promise.all([one, two].map(({ Rank }) => Promise.race([Rank.flush(), wait(10)])));
    expect([queue().length, server.counted.length]).toEqual([0, 1]);
  });

  test('is at most 200 records, and none twice', async () => {
    const { Rank, queueRecord } = await openTab();
    put(...Array.from({ length: 200 }, (_, i) => old({ score: i })));
    const last = old({ score: 200 }) as Parameters<typeof queueRecord>[1];
    // The first call pushes out the oldest record, score 0, and counts it as dropped. The second
    // finds the same id in the queue, so it drops nothing more and still reports success.
    expect([queueRecord(MINT.id, last), queueRecord(MINT.id, last)]).toEqual([true, true]);
    expect([queue()[0].score, queue().length, Rank.pending().dropped]).toEqual([1, 200, 1]);
  });
});

describe('a daily puzzle', () => {
  const tag = '2026-11-02.7';
  const key = `qm.tk.${MINT.id}.sudoku.easy`;
  const puzzle = { uid: MINT.id, gameId: 'sudoku', level: 'easy', tag } as const;
  const proof = { date: '2026-11-02', sol: [], v: 1 };
  function solve({ puzzleRecords, Rank }: Awaited<ReturnType<typeof openTab>>) {
    // The id returned by `queue` goes into the result, which lets `submit` find the queued record
    // and complete it instead of adding a second one.
    const rec = puzzleRecords.queue(puzzle, 9, proof) ?? undefined;
    return Rank.submit('sudoku', { ...round(9), rec, proof }, 'easy');
  }

  test('that is finished offline uses the ticket that it was begun with', async () => {
    const first = await openTab();
    first.Rank.startTicket('sudoku', 'easy');
    // The ticket is still on its way here. Binding sets the round's tag, and the reply is stored
    // on the device only for a round that has one.
    first.puzzleRecords.begin(puzzle);
    await wait(100);
    expect(device.kept.get(key)).toContain('tk1');

    const later = await openTab();
    answers['POST /play/start'] = offline;
    later.Rank.startTicket('sudoku', 'easy');
    // The new tab knows the old ticket only from storage. `bind` restores it into the round whose
    // own request fails.
    later.puzzleRecords.begin(puzzle);
    await wait(10);
    await solve(later);
    expect(server.counted).toMatchObject([{ lv: 'easy', tk: 'tk1', score: 9, pz: proof }]);
    expect(device.kept.has(key)).toBe(false);
  });

  test('waits for a ticket that is still on its way', async () => {
    const tab = await openTab();
    ticketTakes = 1000;
    tab.Rank.startTicket('sudoku', 'easy');
    tab.puzzleRecords.begin(puzzle);
    // The claim finds no ticket but a request under way, so the record is queued as waiting.
    // `submit` then waits until the ticket has been written into it.
    const sent = solve(tab);
    expect(queue()).toHaveLength(1);
    await wait(1000);
    await sent;
    expect([queue(), server.counted]).toMatchObject([[], [{ tk: 'tk1' }]]);
    // The arriving ticket is first stored, as the round has a tag, and then removed once the
    // queued record has it. Left there, it could be used for a second record.
    expect(device.kept.has(key)).toBe(false);
  });

  test.each([
    ['another day', { tag: '2026-11-01.7' }],
    ['20 days ago', { at: Date.parse('2026-10-13T12:00+09:00') }],
    ['nowhere', { tk: 5 }],
  ])('does not use a ticket from %s', async (_, change) => {
    const { Ticket } = await openTab();
    device.kept.set(key, JSON.stringify({ tk: 'kept', at: Date.now(), tag, ...change }));
    // No round was started, so the claim can only look in storage. The age limit is strict: a
    // ticket exactly 20 days old, as in the second case, is already refused, and the unusable
    // entry is removed.
    expect(Ticket.claim(MINT.id, 'sudoku', 'easy', tag).tk).toBeUndefined();
    expect(device.kept.has(key)).toBe(false);
  });
});
