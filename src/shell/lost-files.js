// Inlined by the build into the head of every page that loads modules, as it must run even if none of them arrives. The
// server's content policy allows it by its hash (server/http/headers.ts).
//
// A script, preload or style sheet that fails to load is fetched again until it arrives, or keeps failing although the
// server answers, as one that a content blocker refuses. That also mends WebKit, which hands a failed preload to every
// later import, even after a reload, until something else has fetched the file.
{
  /** Elements by the address that they failed to load. */
  const lost = new Map();
  /** Resolves when every lost file has arrived or been given up. */
  let arrival;
  let pause = 300;
  const MAX_PAUSE = 30_000;
  /** Rounds of fetches while the server answers. */
  const MAX_ROUNDS = 6;
  const MAX_RESTARTS = 3; // an hour
  const sleep = (ms) => new Promise((done) => setTimeout(done, ms));
  const serverAnswers = async () =>
    (await fetch(location.href, { method: 'HEAD', cache: 'no-store' }).catch(() => {}))?.ok;

  const refetch = () => Promise.all([...lost].map(([url, el]) => refetchOne(url, el).catch(() => {})));
  async function refetchOne(url, el) {
    const reply = await fetch(url, { cache: 'reload' });
    await reply.blob();
    if (reply.status >= 500) return;
    lost.delete(url);
    if (el.rel !== 'stylesheet') return;
    if (reply.ok) {
      el.dataset.css = '';
      el.parentNode.insertBefore(el, el.nextSibling); // loads it again
    } else if (el.dataset.css) void restart(); // a deploy has removed it
  }

  async function untilArrived() {
    for (let rounds = 0; lost.size && rounds < MAX_ROUNDS; ) {
      await sleep(pause);
      pause = Math.min(pause * 1.3, MAX_PAUSE);
      if (!(await serverAnswers())) continue;
      await refetch();
      rounds++;
    }
    arrival = undefined;
    // The app still waits for such a style sheet.
    if ([...lost.values()].some((el) => el.dataset.css)) void restart();
  }

  /**
   * Reloads the page once the server answers. Resolves only if that has not helped several times, or would wipe what the
   * player has typed.
   */
  const restart = () => (restarting ??= reload());
  let restarting;
  async function reload() {
    await arrival;
    const restarts = (history.state?.qmRestarts ?? []).filter((at) => at > Date.now() - 3_600_000);
    if (restarts.length >= MAX_RESTARTS) return;
    await sleep(restarts.length * 3000); // a deploy may be replacing the files
    while (!(await serverAnswers())) await sleep(1000);
    if ([...document.querySelectorAll('input')].some((field) => field.value)) return;
    history.replaceState({ ...history.state, qmRestarts: [...restarts, Date.now()] }, '');
    location.reload();
    await new Promise(() => {});
  }

  addEventListener(
    'error',
    ({ target: el }) => {
      const isModule = el.type === 'module';
      const url = el.src || el.href;
      if (!isModule && !/^(modulepreload|preload|stylesheet)$/.test(el.rel)) return;
      if (!url.startsWith(`${location.origin}/`)) return;
      lost.set(url, el);
      arrival ??= untilArrived();
      // The app does not start without this style sheet (start.ts). One with a handler of its own is not waited for.
      if (el.rel === 'stylesheet' && !el.onerror) el.dataset.css = 'lost';
      // The last module script is the page's entry.
      if (isModule && el === [...document.querySelectorAll('script[type=module]')].at(-1)) void restart();
    },
    true,
  );
  // WebKit reports a lost file a little later than the import that needed it.
  globalThis.lostFiles = { refetch: () => sleep(200).then(refetch), arrived: () => arrival, restart };
}
