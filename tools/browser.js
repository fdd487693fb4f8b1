import { execSync } from 'node:child_process';

/** The browser's path: CHROMIUM, or the first known name on PATH. Undefined leaves the choice to Playwright. */
export function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const names = 'chromium chromium-browser google-chrome google-chrome-stable';
  return execSync(`command -v ${names} || true`, { encoding: 'utf8' }).split('\n')[0] || undefined;
}
