import type { Page } from '@playwright/test';
import type * as Drive from './page/drive.ts';

type Call = keyof typeof Drive;

/** Calls a function of page/drive.ts inside a page of the source app. */
export function inPage<K extends Call>(page: Page, name: K, ...args: Parameters<(typeof Drive)[K]>) {
  // As text, which keeps bundlers from resolving the import.
  const script = `import('/bench/page/drive.ts').then((drive) => drive.${name}(...${JSON.stringify(args)}))`;
  return page.evaluate(script) as Promise<Awaited<ReturnType<(typeof Drive)[K]>>>;
}

/** Opens a round of the game in the source app, and waits until its layer covers the page. */
export async function openRound(page: Page, origin: string, id: string): Promise<void> {
  await page.goto(`${origin}/play/${id}?go=1`);
  await page.locator('#game.done').waitFor({ timeout: 60_000 });
}
