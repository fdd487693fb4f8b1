// Installs the packages if they are missing or stale, and with --browser Chromium too. It runs first on a fresh clone, so
// it uses nothing but Node itself.
import { execSync } from 'node:child_process';
import { statSync } from 'node:fs';

const time = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const run = (command) => execSync(command, { stdio: 'inherit' });

if (time('package-lock.json') > time('node_modules/.package-lock.json')) {
  try {
    run('npm ci --include=dev');
  } catch {
    process.exit(1); // npm has printed the reason
  }
}

if (process.argv.includes('--browser')) {
  const { findBrowser } = await import('./browser.js');
  if (!findBrowser()) installBrowser();
}

function installBrowser() {
  const packages = 'chromium fonts-noto-cjk fonts-noto-color-emoji';
  try {
    if (process.getuid?.() === 0) run(`apt-get update -q && apt-get install -qy ${packages}`);
    else run('npx playwright install chromium');
  } catch {
    console.error('The browser tests need Chromium: install it, or name its file in the variable CHROMIUM.');
    process.exit(1);
  }
}
