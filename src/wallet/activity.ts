import { ask, memberLogin } from '../account/ask.ts';
import { Auth } from '../account/auth.ts';
import { deviceId } from '../net/ids.ts';
import type { Reply } from '../net/routes.ts';

// The usage signal: tells the server once a minute that a member is really using the app. The server measures the time
// between signals, which it chains by a one-time number.

const INTERVAL_MS = 60_000;
const FIRST_SIGNAL_MS = 2000;
const AFTER_RETURN_MS = 1500;
const TIMEOUT_MS = 15_000;

type Usage = Reply<'POST /active'>['today'];
interface Chain {
  readonly uid: string;
  /** The one-time number of the last reply. */
  nonce?: number;
  today?: Usage;
}

let started = false;
/** Pointer and key presses since the last signal. */
let act = 0;
let chain: Chain | null = null;

/** The minutes credited today to the signed-in member; undefined until the first reply. */
export const usageToday = (): Usage | undefined => (chain?.uid === Auth.user?.id ? chain?.today : undefined);

/** Runs for the page's life, and sends nothing while no member is signed in. Later calls do nothing. */
export function startActivity(): void {
  if (started) return;
  started = true;
  for (const input of ['pointerdown', 'keydown'])
    addEventListener(input, () => act++, { capture: true, passive: true });
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) return;
    if (chain) chain.nonce = undefined; // time spent hidden never counts
    setTimeout(signal, AFTER_RETURN_MS);
  });
  setInterval(signal, INTERVAL_MS);
  setTimeout(signal, FIRST_SIGNAL_MS);
}

async function signal(): Promise<void> {
  const inputs = act;
  act = 0;
  const login = memberLogin();
  if (!login || document.hidden) return;
  if (chain?.uid !== login.uid) chain = { uid: login.uid };
  const body = { dev: deviceId(), act: inputs, n: chain.nonce };
  const answer = await ask(login, 'POST /active', body, { timeout: TIMEOUT_MS });
  if (!answer.ok || !answer.mine) return;
  chain.nonce = answer.reply.n ?? chain.nonce;
  chain.today = answer.reply.today ?? chain.today;
  Auth.setPoints(answer.reply.bal, login.uid);
}
