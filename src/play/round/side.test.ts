// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { Stats } from '../../account/stats.ts';
import { byId } from '../../catalogue/index.ts';
import type { GameDef } from '../../engine/game.ts';
import type { BoardReply } from '../../net/routes.ts';
import { Rank } from '../../ranking/rank.ts';
import { hideSide, showSide } from './side.ts';

document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
const right = document.getElementById('gameSideR') as HTMLElement;

test('the side panel shows the record at the level, and a ranking only while its game is open', async () => {
  const chess = byId('chess') as GameDef;
  const answers: ((board: BoardReply) => void)[] = [];
  vi.spyOn(Rank, 'board').mockImplementation(() => new Promise((answer) => answers.push(answer)));
  const board = (nick: string) => ({ top: [{ uid: 'u1', nick, cos: {}, v: 0.75, rank: 1 }] }) as unknown as BoardReply;
  for (const outcome of ['win', 'win', 'loss'] as const)
    Stats.record('chess', { outcome, score: null, duration: 9, level: 'hard' });

  showSide(chess, 'normal');
  expect(right.textContent).toContain('아직 없음');
  showSide(chess, 'hard');
  expect(right.textContent).toContain('2승 0무 1패');
  answers[1](board('<b>민트'));
  answers[0](board('도토리'));
  await Promise.resolve();
  expect(right.querySelector('[data-top]')?.textContent).toBe('1<b>민트75%');

  showSide(chess, 'hard');
  hideSide();
  answers[2](board('민트'));
  await Promise.resolve();
  expect([right.hidden, right.textContent]).toEqual([true, '']);
});
