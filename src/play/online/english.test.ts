// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import type { Markup } from '../../base/html.ts';
import dots from '../../games/dots/game.ts';
import go from '../../games/go/game.ts';
import { doNode } from '../../i18n/page.ts';
import type { PartyRoom } from '../../net/wire.ts';
import { inEnglish } from '../../testing/english.ts';
import { matchingSheet } from './matching-view.ts';
import { roomSheet } from './party-view.ts';

// Lines that are joined at run time, which the check of the sources cannot see.

beforeEach(inEnglish);

function translated(markup: Markup): string | null {
  document.body.innerHTML = String(markup);
  doNode(document.body);
  return document.body.textContent;
}

test('the waiting sheet names the game with its board size', () => {
  expect(translated(matchingSheet(go, { quick: true, opt: { size: 9 } }))).toContain('Go (Baduk) 9×9 · Quick match');
});

test('a party room names several members in one sentence, guests in English, and keeps nicknames that are words', () => {
  const members = (['고양이', '게스트 2'] as const).map((nick, i) => ({ nick, cos: {}, side: i ? 1 : 0 }) as const);
  const opt = { team: true, fill: true };
  const room: PartyRoom = { t: 'pstate', code: '1234', max: 4, members, you: 0, host: 0, lock: false, opt };
  const invitation = { kind: 'party', code: '1234', locked: false, pw: null } as const;
  expect(translated(roomSheet({ g: dots, room, before: 2, invitation }))).toContain(
    '고양이\u00a0· Guest 2 will each team up with the AI',
  );
});
