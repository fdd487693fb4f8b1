// The server's entry point: reads its settings from the environment and stops cleanly on a signal.

import { StartError, start } from './start.ts';

const { PORT = 8799, DATA = 'data', SPEED = 1, AD_HOOK_KEY = '' } = process.env;
const settings = { port: Number(PORT), data: DATA, speed: Number(SPEED), adHookKey: AD_HOOK_KEY };
const { port, stop } = await start(settings).catch((error) => {
  console.error(error instanceof StartError ? error.message : error);
  process.exit(1);
});
// On localhost the page registers its service worker only when the query has `sw`.
console.log(`모라솔 is ready to play: http://localhost:${port}/?sw`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => {
    void stop().then(() => process.exit());
  });
}
