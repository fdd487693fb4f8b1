import { execFileSync } from 'node:child_process';
import { gameServer } from '../playwright.config.ts';

/** Runs the server's admin command on the database of the browser tests. */
export function makeAdmin(email: string): void {
  execFileSync(process.execPath, ['out/admin.js', 'add', email], { cwd: gameServer.cwd, env: gameServer.env });
}
