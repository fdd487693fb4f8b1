import { execSync } from 'node:child_process';

/** The browser's path: CHROMIUM, or the first known name on PATH. Undefined leaves the choice to Playwright. */
export function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const names = 'chromium chromium-browser google-chrome google-chrome-stable';
  // In some shells `command -v` looks only for its first argument.
  const find = `for name in ${names}; do command -v $name; done || true`;
  return execSync(find, { encoding: 'utf8' }).split('\n')[0] || undefined;
}
