// People in online matches, each with a browser context.

import { type Browser, expect, type Page, type WebSocketRoute } from '@playwright/test';
import { patch } from '../src/base/util.ts';

export interface Player {
  readonly page: Page;
  seat: number;
  /** Moves that the server has confirmed. */
  moves: number;
  /** The position that the server sent last. */
  st: unknown;
  /** Cuts the socket, which the browser's offline mode would leave open, and waits for the reconnection. */
  drop(): Promise<void>;
  /** Gives the page a message as if the server had sent it. */
  receive(message: object): void;
  /** Loads the page anew, perhaps from another address, and waits for the reconnection. */
  reload(address?: string): Promise<void>;
}

/** A player in a separate browser context, whose socket the test can read and cut. `delayMs` holds frames back each way. */
export async function arrive(browser: Browser, path: string, delayMs = 0): Promise<Player> {
  const page = await (await browser.newContext()).newPage();
  let ends: WebSocketRoute[] = [];
  let comebacks = 0;
  const isBack = async (goes: () => Promise<unknown>) => {
    const before = comebacks;
    await goes();
    await expect.poll(() => comebacks).toBe(before + 1);
  };
  const player: Player = {
    page,
    seat: -1,
    moves: 0,
    st: null,
    drop: () => isBack(() => Promise.all(ends.map((end) => end.close({ code: 4000 })))),
    receive: (message) => ends[0].send(JSON.stringify(message)),
    reload: (address) => isBack(() => (address ? page.goto(address) : page.reload())),
  };
  await page.routeWebSocket('**/rt', (ws) => {
    const server = ws.connectToServer();
    ends = [ws, server];
    const pass = (to: WebSocketRoute, frame: string | Buffer) =>
      delayMs ? setTimeout(() => to.send(frame), delayMs) : to.send(frame);
    ws.onMessage((frame) => pass(server, frame));
    server.onMessage((frame) => {
      const { t, you, n, st } = JSON.parse(String(frame));
      if (t === 'start') patch(player, { seat: you, moves: 0 });
      if (st) player.st = st;
      if (t === 'mv' || t === 'pev') player.moves = n;
      if (t === 'resume' || t === 'presume') comebacks++;
      pass(ws, frame);
    });
  });
  await page.goto(path);
  return player;
}
export const online = ({ page }: Player) => page.getByRole('button', { name: '온라인', exact: true }).tap();
export const button = ({ page }: Player, name: string | RegExp) => page.getByRole('button', { name });
export const isIn = ({ page }: Player) => expect(page.locator('#game.done')).toBeVisible();
export const heading = ({ page }: Player, name: string | RegExp) =>
  expect(page.getByRole('heading', { name })).toBeVisible();

/** Two strangers in a match, in seat order. */
export async function matched(browser: Browser, game: string, level?: RegExp): Promise<Player[]> {
  const players = [await arrive(browser, `/play/${game}`), await arrive(browser, `/play/${game}`)];
  for (const player of players) {
    await online(player);
    if (level) await button(player, level).tap();
    await button(player, '빠른 매칭').tap();
  }
  for (const player of players) await isIn(player);
  return players.sort((a, b) => a.seat - b.seat);
}
