// Runs long computations in a worker, so that the page keeps drawing. If workers are missing or fail, the same work runs
// on the page instead: slower, but a result always arrives.

interface Job<Request, Answer> {
  /**
   * Must be `() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })`, literally: the bundler
   * builds a worker only where it sees this form.
   */
  start(): Worker;
  /** The worker's computation, for the fallback on the page. */
  work(request: Request): Answer;
  /** Checks the worker's answer. One that fails the check counts as a failure of the worker. */
  accepts?(answer: Answer): boolean;
  /** Milliseconds before the fallback runs, so that the frame saying "thinking" is drawn first; 0: at once. */
  pause: number;
}

/** Patience is counted in ticks: after a suspension of the page one is overdue, not the whole wait. */
const TICK_MS = 1000;

interface Caller<Answer> {
  /** Milliseconds until a silent worker counts as broken, rounded up to whole seconds. */
  readonly patience: number;
  /** Returns false once the answer is no longer needed: it is then dropped, and the fallback is skipped. */
  wanted(): boolean;
  take(answer: Answer): void;
}

/** The page's side: returns the function that sends a request. The worker starts with the first request. */
export function workerClient<Request extends object, Answer extends object>(job: Job<Request, Answer>) {
  let worker: Worker | null | undefined;
  let asked = 0;

  function running(): Worker | null {
    if (worker === undefined) {
      try {
        worker = job.start();
      } catch {
        worker = null;
      }
    }
    return worker;
  }

  return (request: Request, { patience, wanted, take }: Caller<Answer>): void => {
    const onPage = () => {
      if (wanted()) take(job.work(request));
    };
    const to = running();
    if (!to) {
      if (job.pause) setTimeout(onPage, job.pause);
      else onPage();
      return;
    }

    const id = ++asked;
    const waiting = new AbortController();
    const settle = () => {
      clearInterval(timer);
      waiting.abort();
    };
    const fail = () => {
      settle();
      to.terminate();
      worker = null; // the page works from now on
      onPage();
    };
    const crash = () => {
      fail();
      worker = undefined; // its file may have been lost on the way: the next request tries again
    };
    let left = patience;
    const timer = setInterval(() => {
      left -= TICK_MS;
      if (left <= 0) fail();
    }, TICK_MS);
    to.addEventListener('error', crash, { signal: waiting.signal });
    to.addEventListener(
      'message',
      ({ data }: MessageEvent<Answer & { id: number; error?: string }>) => {
        if (data.id !== id) return;
        if (data.error !== undefined || job.accepts?.(data) === false) return fail();
        settle();
        if (wanted()) take(data);
      },
      { signal: waiting.signal },
    );
    to.postMessage({ id, ...request });
  };
}

/** The worker's side, and all that a worker file needs. If `work` throws, the page repeats it. */
export function serveAsWorker<Request extends object, Answer extends object>(work: (request: Request) => Answer): void {
  addEventListener('message', ({ data }: MessageEvent<Request & { id: number }>) => {
    const { id } = data;
    try {
      postMessage({ id, ...work(data) });
    } catch (error) {
      postMessage({ id, error: String(error) });
    }
  });
}
