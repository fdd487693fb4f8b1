// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import game from '../../games/yut/game.ts';
import { yut } from '../../games/yut/party.ts';
import { fakePartyServer } from '../../testing/party-match.ts';
import { fakeStage } from '../../testing/stage.ts';

const phone = fakeStage();

test('the panels tell a seat that the AI took over from one that is away and from a bot', () => {
  const players = [
    { nick: '나자신' },
    { nick: '하늘고래아홉글자임', ai: true, gone: true },
    { nick: '하늘고래아홉글자임', afk: true },
    { nick: '봇', ai: true, bot: true },
  ].map((player) => ({ ...player, cos: {} }));
  phone.start(game, { online: fakePartyServer(yut, 0, players).match });
  // The nine-letter nickname is cut to 8 letters, or to 5 when " (AI)" needs the room of 3. `ai`
  // suppresses the away note even though that seat is also `gone`, and `bot` suppresses the
  // suffix.
  expect(phone.texts.slice(0, 5)).toEqual(['나', '하늘고래아 (AI)', '하늘고래아홉글자', '자리 비움 · AI가 둠', '봇']);
});
