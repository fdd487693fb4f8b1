// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeEach, expect, test, vi } from 'vitest';
import { player } from '../account/player.ts';
import { Stats } from '../account/stats.ts';
import { initNative } from '../base/native.ts';
import { storage } from '../base/store.ts';
import { patch, sleep } from '../base/util.ts';
import { E } from '../engine/e.ts';
import type { LoadedGame } from '../engine/game.ts';
import connect4 from '../games/connect4/game.ts';
import freecell from '../games/freecell/game.ts';
import { BLACK, EMPTY } from '../games/go/core.ts';
import go from '../games/go/game.ts';
import hearts from '../games/hearts/game.ts';
import klondike from '../games/klondike/game.ts';
import racing from '../games/racing/game.ts';
import reaction from '../games/reaction/game.ts';
import rhythm from '../games/rhythm/game.ts';
import spades from '../games/spades/game.ts';
import yut from '../games/yut/game.ts';
import { YUT_OUT } from '../games/yut/rules.ts';
import type { Table } from '../kits/cards/index.ts';
import { Api } from '../net/api.ts';
import type { GameRecord } from '../net/routes.ts';
import { Ticket } from '../ranking/ticket.ts';
import { Presence } from '../social/presence.ts';
import { cards, solitairePlayer, suit } from '../testing/cards.ts';
import { bareGame } from '../testing/games.ts';
import { fakeStage } from '../testing/stage.ts';
import { pause } from './round/pause.ts';
import { enter, exit } from './round/round.ts';
import { above, state } from './session/state.ts';

document.write(readFileSync('index.html', 'utf8').replace(/<script.*|<link.*/g, ''));
initNative();
const { settleAbandoned } = await import('./play.ts'); // needs the page at import
patch(above, { mount() {} });
vi.spyOn(Presence, 'quit').mockReturnValue();

const press = (what: string) => document.querySelector<HTMLElement>(`#pause [data-act="${what}"]`)?.click();
const show = (visible: boolean) => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!visible);
  document.dispatchEvent(new Event('visibilitychange'));
};

/** The revive offer shows by then. */
const OFFERED_MS = 700;
const place = { rank: 1, total: 1 };
let phone: ReturnType<typeof fakeStage>;
let sent: unknown[];
beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  phone = fakeStage();
  sent = [];
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit = {}) => {
    if (url.endsWith('/play/start')) {
      await sleep(OFFERED_MS + 5); // the page is hidden by then
      return Response.json({ tk: 'tk1' });
    }
    if (!url.endsWith('/record')) return new Promise(() => {});
    sent.push(JSON.parse(String(body)));
    return Response.json({ before: place, after: place });
  });
  player.user = { id: 'umint01', email: '', nick: '민트', points: 0, guest: false, admin: false };
  Api.setToken('mint');
  Stats.load('umint01');
});

const STEPS = {
  hide: () => show(false),
  show: () => show(true),
  'another page starts'() {
    Ticket.drop(); // the ticket in memory is the first page's
    settleAbandoned();
  },
  decline: () => press('end'),
  continue: () => press('revive'),
  play: () => phone.wait(1),
  crash: () => E.end(null),
  resume: () => press('resume'),
  win: () => E.end('win'),
};
async function take(steps: readonly (keyof typeof STEPS)[]): Promise<void> {
  for (const step of steps) {
    STEPS[step]();
    await vi.advanceTimersByTimeAsync(10);
  }
  await vi.advanceTimersByTimeAsync(6000); // records leave one by one
}
test.each<[name: string, steps: (keyof typeof STEPS)[]]>([
  ['never comes back', ['hide', 'another page starts']],
  [
    'comes back after another page has counted it',
    ['hide', 'another page starts', 'hide', 'show', 'continue', 'crash', 'play'],
  ],
  ['comes back and declines', ['hide', 'show', 'decline', 'play']],
  ['comes back and goes on', ['hide', 'show', 'continue', 'play', 'crash', 'play']],
  ['had just declined', ['decline', 'hide']],
])('a round counts once if the player leaves at its revive offer and %s', async (_, steps) => {
  enter({ ...bareGame('snake'), revive() {} }, 0, 0);
  phone.wait(2);
  E.add(5);
  E.end(null);
  await vi.advanceTimersByTimeAsync(OFFERED_MS);
  await take(steps);
  expect(Stats.game('snake').plays).toBe(1);
  expect(sent).toMatchObject([{ game: 'snake', score: 5, tk: 'tk1' }]);
  show(true);
  if (state.inPlay) exit();
});

test.each<[name: string, steps: (keyof typeof STEPS)[], outcome: string]>([
  ['never comes back', ['hide', 'another page starts'], 'loss'],
  ['comes back and wins', ['hide', 'show', 'resume', 'win', 'play'], 'win'],
])('a match against the AI is ranked once if the player leaves and %s', async (_, steps, outcome) => {
  enter(bareGame('pong'), 0, 0);
  phone.wait(2);
  await vi.advanceTimersByTimeAsync(OFFERED_MS);
  await take(steps);
  expect(Stats.game('pong').plays).toBe(1);
  expect(sent).toMatchObject([{ game: 'pong', outcome, tk: 'tk1' }]);
  show(true);
  if (state.inPlay) exit();
});

/** Matches that are won, but have not ended yet. */
const WON: [moment: string, game: LoadedGame, win: () => void][] = [
  [
    'the last totals of hearts',
    hearts,
    () => patch(hearts._s, { phase: 'result', hands: [[], [], [], []], score: [40, 70, 74, 101] }),
  ],
  [
    'the last trick of spades',
    spades,
    () =>
      patch(spades._s, {
        phase: 'play',
        turn: 3,
        hands: [[], [], [], cards('S5')],
        trick: cards('S2 S3 S4').map((card, p) => ({ p, card })),
        score: [600, 90],
      }),
  ],
  [
    'the fall of the last disc',
    connect4,
    () => {
      connect4._s.pos.b.fill(1, 35, 38);
      phone.key('4');
    },
  ],
  [
    'the way home of the last piece',
    yut,
    () => {
      const { g } = yut._s;
      g.pc[0] = g.pc[0].map((_, i) => ({ at: i ? YUT_OUT : 20, tr: [] }));
      patch(g, { pend: [1], bonus: 0 });
      phone.key('ArrowRight');
      phone.key('Enter');
    },
  ],
  [
    'the count',
    go,
    () => {
      const { pos } = go._s;
      patch(pos.g, { b: pos.g.b.map((_, point) => (point % 7 ? BLACK : EMPTY)) });
      pos.counting = true;
    },
  ],
  [
    'the pause menu, while the AI made the last move',
    bareGame('reversi'),
    () => {
      pause();
      E.end('win');
    },
  ],
  [
    "the AI's last move, which comes when the page is hidden",
    bareGame('reversi'),
    () => {
      show(false);
      E.end('win');
    },
  ],
];
test.each(WON)('a match that is won counts so if the player leaves during %s', (_, game, win) => {
  enter(game, 0, 0);
  phone.wait(2);
  win();
  if (!document.hidden) show(false);
  settleAbandoned();
  show(true);
  expect(Stats.game(game.id)).toMatchObject({ plays: 1, w: 1 });
  exit();
});

test('a match that is won counts so if the player leaves it by the pause menu', () => {
  const [[, game, win]] = WON;
  enter(game, 0, 0);
  phone.wait(2);
  win();
  pause();
  press('exit');
  phone.wait(1);
  expect(Stats.game(game.id)).toMatchObject({ plays: 1, w: 1 });
  exit();
});

/** Solo rounds whose record is certain, though they have not ended yet. */
const FINISHED: [moment: string, game: LoadedGame, finish: () => void][] = [
  [
    'the last reaction time',
    reaction,
    () => patch(reaction._s, { phase: 'show', times: [201, 202, 203, 204, 205], shownAt: 0 }),
  ],
  [
    'the way behind the finish',
    racing,
    () => patch(racing._s, { cd: 0, done: true, place: 1, time: 61.2, laps: [20, 21, 20.2], endT: 1.6 }),
  ],
  [
    'the end of the song',
    rhythm,
    () => {
      patch(rhythm._s, { notes: [] });
      E.t = 59.5;
    },
  ],
  ['the automatic finish of klondike', klondike, () => sendLastQueen(klondike)],
  ['the automatic moves of freecell', freecell, () => sendLastQueen(freecell)],
];
/** Sends a card home by a tap. The four kings then follow by themselves. */
function sendLastQueen({ _T }: { readonly _T: Table }): void {
  const { lay, tap } = solitairePlayer(phone, () => _T);
  const home = { f0: suit('S', 12), f1: suit('H', 12), f2: suit('D', 12), f3: suit('C', 11) };
  lay({ ...home, t0: 'S13', t1: 'H13', t2: 'D13', t3: 'C13', t4: 'C12' });
  tap('t4');
}
test.each(FINISHED)(
  'a finished round has one record, the same if the player leaves during %s',
  async (_, game, finish) => {
    for (const leaves of [false, true]) {
      enter(game, 0, 0);
      phone.wait(2);
      E.setScore(300);
      finish();
      if (leaves) {
        show(false);
        settleAbandoned();
        show(true);
      } else phone.tap(200, 400);
      phone.wait(4);
      exit();
      await vi.advanceTimersByTimeAsync(6000);
    }
    const [stayed, left, ...more] = sent.map((record) => Number((record as GameRecord).score));
    expect(more).toEqual([]);
    expect(Math.abs(left - stayed)).toBeLessThan(20); // a frame
  },
);

test('a round leaves the marks of other pages alone', () => {
  const others = [{ id: 'other', game: 'snake' }];
  storage.write('qm.live.umint01', others);
  enter(bareGame('reversi'), 0, 0);
  phone.wait(2);
  show(false);
  expect(storage.read('qm.live.umint01', [])).toMatchObject([...others, { game: 'reversi' }]);
  exit();
  expect(storage.read('qm.live.umint01', [])).toEqual(others);
});
