/*
 * Plays go and janggi through the browser with two players, then go against the server's AI, and
 * reads the outcome from each player's page. Every move and pass goes through `act`, whose number
 * counts the actions of both sides together. The calls must therefore follow the order of play
 * without a gap.
 */
import { expect } from '@playwright/test';
import { untilMove } from './board-moves.ts';
import { test } from './contexts.ts';
import { arrive, button, heading, isIn, matched, type Player } from './players.ts';
import { join } from './signup.ts';

/** Moves the cursor, then presses Enter until the server confirms action `n`: the last one may still be on its way. */
async function act(player: Player, n: number, arrows = ''): Promise<void> {
  const { keyboard } = player.page;
  for (const arrow of arrows.match(/\w+/g) ?? []) await keyboard.press(`Arrow${arrow}`);
  await untilMove(player, n, () => keyboard.press('Enter'));
}
/**
 * Eleven steps are more than go's 9 lines or janggi's 10 ranks, so the cursor leaves the board
 * from wherever it stands.
 */
const TO_BUTTON = 'Down '.repeat(11);

test('go: two play on 9 lines, one loses the page, and the server counts', async ({ browser }) => {
  const [black, white] = await matched(browser, 'go', /^9줄/);
  await act(black, 1, 'Up');
  await white.reload();
  await isIn(white);
  await act(white, 2, TO_BUTTON);
  await act(black, 3, TO_BUTTON);
  // Black's one stone leaves 80 empty points around it, and 80 less white's 6.5 makes 73.5.
  await heading(black, '승리! 73.5집 승');
  await heading(white, '패배 · 73.5집 차');
});

test('janggi: two arrange, one loses the socket, and two passes end the game on points', async ({ browser }) => {
  const [cho, han] = await matched(browser, 'janggi');
  await act(han, 1, 'Left');
  await cho.drop();
  await act(cho, 2);
  await act(cho, 3, TO_BUTTON);
  await act(han, 4, TO_BUTTON);
  // Nothing was captured, so the sides differ only by the 1.5 points that han gets for moving
  // second.
  await heading(han, '서로 한수쉼 · 점수승 (초 72 : 한 73.5)');
  await heading(cho, /점수패/);
});

test("go: in a ranked match the server's AI, though ahead, answers an early pass with a stone", async ({ browser }) => {
  const me = await arrive(browser, '/');
  await join(me.page, '/play/go');
  await button(me, /^9줄/).tap();
  await button(me, '백 (나중 · 덤 6.5)').tap();
  await me.page.locator('[data-start]').tap();
  await expect.poll(() => me.moves).toBe(1);
  await isIn(me);
  await act(me, 2, TO_BUTTON);
  await expect.poll(() => me.moves).toBe(3);
  await act(me, 4); // two passes in a row would have ended the match
});
