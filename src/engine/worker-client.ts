// Long computations run in a worker, so that the page keeps drawing. Where workers are missing or fail, the same work is
// done on the page: a player may wait longer, but is never left without an answer.

interface Job<Request, Answer> {
  /**
   * `() => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })`, literally: given an address instead,
   * the built page would ship a worker that cannot run.
   */
  start(): Worker;
  /** What the worker does with a request. */
  work(request: Request): Answer;
  /** Milliseconds before the page does it, so that the frame that says "thinking" is drawn first; 0: at once. */
  pause: number;
}

interface Asker<Answer> {
  /** Milliseconds until a silent worker counts as broken. */
  readonly patience: number;
  /** False once the answer would come to nobody: it is dropped then, and the page never works for it. */
  wanted(): boolean;
  take(answer: Answer): void;
}

/** The page's half: answers the function that asks. The worker starts with the first request. */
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

  return (request: Request, { patience, wanted, take }: Asker<Answer>): void => {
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
      clearTimeout(timer);
      waiting.abort();
    };
    const fail = () => {
      settle();
      to.terminate(); // what failed once is not trusted again
      worker = null;
      onPage();
    };
    const timer = setTimeout(fail, patience);
    to.addEventListener('error', fail, { signal: waiting.signal });
    to.addEventListener(
      'message',
      ({ data }: MessageEvent<Answer & { id: number; error?: string }>) => {
        if (data.id !== id) return;
        if (data.error !== undefined) return fail();
        settle();
        if (wanted()) take(data);
      },
      { signal: waiting.signal },
    );
    to.postMessage({ id, ...request });
  };
}

/** The worker's half, the only line that a worker file needs. Work that throws is done again on the page. */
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
