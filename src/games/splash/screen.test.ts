// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { rng } from '../../base/seed.ts';
import { patch } from '../../base/util.ts';
import { Net } from '../../net/net.ts';
import { createPartyMatch } from '../../net/party-match.ts';
import type { ClientMessage } from '../../net/wire.ts';
import { fakeStage } from '../../testing/stage.ts';
import { distance, Z } from './field.ts';
import game from './game.ts';
import type { SplashView } from './messages.ts';
import { splash } from './party.ts';
import { onScreen } from './round.ts';
import { damage } from './rules.ts';

// The AI's units stand still, so that a test sees only what the player does.
vi.mock('./ai.ts', () => ({ think() {} }));

let phone: ReturnType<typeof fakeStage>;
beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(rng(1));
  phone = fakeStage();
});
// The online tests replace the clock and the socket's methods; left in place, they would leak into
// later tests.
afterEach(() => void vi.restoreAllMocks());

describe('against the AI', () => {
  /** Starts a round and waits until the gun is ready. */
  function alone(hero = 'squirrel') {
    phone.start(game, { level: 'easy', opts: { hero } });
    // A unit spawns with a cooldown of 0.5 s.
    phone.wait(0.6);
    // This is the live round, not a copy, so tests can both read it and change it.
    return game._s;
  }

  // A pull of 5 px is too small to walk. 21 px is half of `STICK_RADIUS` and gives half of the
  // squirrel's 150, and anything beyond the radius is capped at full speed.
  test.each([
    [5, 0],
    [21, 75],
    [100, 150],
  ])('the stick pulled by %i px walks %i units in a second', (pull, walked) => {
    const { me } = alone();
    phone.press(80, 600);
    phone.move(80 + pull, 600);
    phone.wait(1);
    expect(me.x - 170).toBeCloseTo(walked);
  });

  test('a tap fires once; a held press keeps firing, and its release adds no shot', () => {
    const { g } = alone();
    phone.tap(300, 400);
    phone.wait(1);
    // `sid` counts every shot and balloon of the match. The AI's units do nothing here, so it
    // counts the player's shots.
    expect(g.sid).toBe(1);
    phone.press(300, 400);
    phone.wait(0.6);
    // With the gun ready, a release that tried to fire would succeed. Without this line the
    // cooldown could hide such a shot.
    g.units[0].cd = 0;
    phone.release(300, 400);
    expect(g.sid).toBe(3);
  });

  test('a drag aims by its direction; after a key, a press anywhere aims at its point', () => {
    const round = alone();
    phone.press(300, 400);
    phone.move(270, 400);
    phone.frame();
    // The pull of 30 px to the left gives the angle, wherever the unit stands.
    expect(round.me.ang).toBeCloseTo(Math.PI);
    phone.release(270, 400);
    phone.key(' ');
    const { x, y } = onScreen(round, round.me);
    // The point is as far left of the unit as above it, which is the angle -0.75 π.
    phone.press(x - 50, y - 50);
    phone.wait(0.4);
    expect([round.me.ang, round.stick]).toEqual([expect.closeTo(-0.75 * Math.PI), null]);
  });

  test('the button uses a charged special, and never starts to aim', () => {
    const round = alone('hedgehog');
    phone.press(round.spBtn.x, round.spBtn.y, 2);
    // The press is refused for lack of charge, and it must not fall through to aiming either.
    expect([round.aim, round.g.balloons.length]).toEqual([null, 0]);
    round.me.charge = 1;
    phone.tap(round.spBtn.x, round.spBtn.y);
    phone.frame();
    // The hedgehog's special throws one balloon at the centre and four around it.
    expect([round.balloons.length, phone.texts.includes('소나기!')]).toEqual([5, true]);
  });

  test('quick hits show one number, and an enemy that is knocked out stops the match for a moment', () => {
    const { g, me } = alone();
    damage(g, g.units[3], 6, me);
    phone.wait(0.2);
    damage(g, g.units[3], 6, me);
    phone.frame();
    // The second hit comes 0.2 s after the first and joins its number, so 6 must have gone from
    // the screen.
    expect([phone.texts.includes('12'), phone.texts.includes('6')]).toEqual([true, false]);
    const { time } = g;
    damage(g, g.units[3], 999, me);
    phone.wait(0.06);
    // The match's own clock stands still during the pause although frames go on.
    expect(g.time).toBe(time);
    // Joining the texts finds the line even when its parts are drawn separately.
    expect(phone.texts.join('')).toContain('나 💦 도토리');
  });

  test('a knock-out of the player drops the controls until the rest is over', () => {
    const round = alone();
    phone.press(80, 600);
    damage(round.g, round.me, 999);
    phone.press(300, 400, 2);
    phone.frame();
    expect([round.stick, round.aim]).toEqual([null, null]);
    expect(phone.texts).toContain('젖었어요… 3초 뒤 다시 나가요');
    phone.wait(3.1);
    // The first finger has not moved since the last rest, so its waiting stick has to outlast a
    // second one.
    damage(round.g, round.me, 999);
    phone.wait(3.1);
    phone.move(300, 600);
    expect(round.stick).toBeNull();
    // The finger has been down at 80 all along. The stick keeps that origin: 50 px to the right
    // exceeds the radius and walks at full speed, while an origin at 300 would send the unit left.
    phone.move(130, 600);
    phone.wait(1);
    expect(round.me.x - 170).toBeCloseTo(150);
  });

  test.each([
    [0, 'win', '우리 팀 승리! 꽃밭이 활짝 피었어요', '100% : 99%'],
    [3, 'loss', '상대 팀 승리', '99% : 100%'],
  ])('seat %i completes the bloom: %s', (seat, outcome, title, bloom) => {
    const { g } = alone();
    // Half a percent is missing for both teams, so the unit placed in the zone decides the winner.
    // The other team's 99.5 is shown rounded down.
    g.zone = [99.5, 99.5];
    patch(g.units[seat], { x: Z.x, y: Z.y });
    // Covers the last of the bloom and the 1.2 s that `finish` waits before it shows the result.
    phone.wait(1.5);
    expect(phone.result).toMatchObject({ outcome, title });
    expect(phone.result?.stats.map(([, value]) => value)).toEqual([bloom, '0번', '0번', '쉬움']);
  });
});

describe('online', () => {
  const FRAME_MS = 10;
  const DELAY_MS = 100;
  // Seat 3 is on team 1, so these tests also cover turning the field and the teams round: on the
  // device the player's side is always team 0.
  const YOU = 3;

  /** The player on team 1, against the real rules behind a socket that delays by 100 ms each way. */
  function online() {
    // Time in milliseconds. Only `run` advances it, and the mocked `performance.now` reads it, so
    // the delays are exact.
    let now = 0;
    let inTransit: { at: number; arrive(): void }[] = [];
    const transmit = (arrive: () => void) => void inTransit.push({ at: now + DELAY_MS, arrive });
    const play = splash.start([]);
    const players = Array.from({ length: 6 }, (_, seat) => ({ nick: `친구${seat}`, cos: {} }));
    // These two seats are played by people: seat 0 is steered straight on the server, the player's
    // through the socket.
    for (const seat of [0, YOU]) play.setAi(seat, false);
    const position = () => ({ players, st: play.view(YOU), n: 0, left: 0 });
    const sent: ClientMessage[] = [];
    vi.spyOn(performance, 'now').mockImplementation(() => now);
    vi.spyOn(Net, 'rtt', 'get').mockReturnValue(2 * DELAY_MS);
    // Records the message at once but lets the server have it only after the delay.
    vi.spyOn(Net, 'send').mockImplementation((message) => {
      sent.push(message);
      transmit(() => play.input(YOU, message));
    });
    const match = createPartyMatch({
      t: 'pstart',
      code: '1',
      game: 'splash',
      you: YOU,
      time: 150,
      rk: 'k',
      ...position(),
    });
    phone.start(game, { online: match });

    /** Returns the longest distance that the unit of each seat moved on the screen within one frame. */
    function run(seconds: number): number[] {
      const longest = players.map(() => 0);
      // The order within a frame matters: the clock moves, the server steps, due messages arrive,
      // and only then does the device draw.
      for (const end = now + 1000 * seconds; now < end; ) {
        now += FRAME_MS;
        play.step(FRAME_MS / 1000);
        // A snapshot leaves on every fifth frame, 20 a second.
        const snap = now % 50 ? null : play.takeSnapshots()[YOU];
        if (snap) transmit(() => match.onMessage(snap));
        for (const { at, arrive } of inTransit) if (at <= now) arrive();
        // Messages sent during delivery are due 100 ms later, so they stay in the queue.
        inTransit = inTransit.filter(({ at }) => at > now);
        // Copies are needed because the frame moves the same unit objects.
        const before = game._s.g.units.map(({ x, y }) => ({ x, y }));
        phone.frame(FRAME_MS / 1000);
        for (const unit of game._s.g.units) longest[unit.i] = Math.max(longest[unit.i], distance(unit, before[unit.i]));
      }
      return longest;
    }
    // Fields 1 and 2 of a unit in the snapshot are its x and y, as seen from the player's side.
    const onServer = () => (play.view(YOU) as SplashView).snap.u[YOU].slice(1, 3);
    return { play, match, sent, run, position, onServer };
  }

  test('the own unit waits for the countdown, then answers at once, and nobody jumps', () => {
    const { play, run, onServer } = online();
    const { me } = game._s;
    phone.keyDown('d');
    run(1);
    // The key is held, but one second into the countdown the unit still stands at home.
    expect([me.x, me.y, phone.texts.includes('3'), phone.hud.right]).toEqual([170, 942, true, '200ms']);
    phone.keyUp('d');
    run(2.5);
    phone.keyDown('d');
    run(0.01);
    // One frame of 10 ms at 150 a second is 1.5 units. An answer from the server would take 200
    // ms, so the device must have moved the unit itself.
    expect(me.x).toBe(171.5);

    play.input(0, { x: 1, y: 0 });
    const longest = run(1);
    phone.keyUp('d');
    // Gives the release time to reach the server and its snapshots time to come back before the
    // positions are compared.
    run(1);
    expect([longest[YOU], longest[0]]).toEqual([expect.closeTo(1.5, 0), expect.closeTo(1.5, 0)]);
    expect(Math.abs(me.x - onServer()[0])).toBeLessThanOrEqual(2);
  });

  test('a small error in the own position is eased away, and a large one is jumped', () => {
    const { run } = online();
    const { me, link } = game._s;
    // Shifts the remembered positions along with the present one, as if the device had been wrong
    // by `dx` for a while. The server still has the unit at 170, as the countdown is running.
    const displace = (dx: number) => {
      for (const point of [me, ...(link?.history ?? [])]) point.x += dx;
    };
    run(1);
    displace(50);
    // The largest correction in one frame is 10, a fifth of the 50. An error of 100 is removed in
    // one go instead.
    expect(run(1)[YOU]).toBeCloseTo(10);
    expect(me.x).toBeLessThanOrEqual(172);
    displace(100);
    run(0.05);
    expect(me.x).toBe(170);
  });

  test('input is sent when it changes, and twice a second otherwise; an uncharged special is not sent', () => {
    const { sent, run } = online();
    run(1.2);
    phone.press(300, 400);
    phone.move(300, 450);
    run(0.1);
    phone.release(300, 450);
    phone.tap(300, 400);
    phone.key(' ');
    const idle = { t: 'pin', x: 0, y: 0, f: 0, a: 0 };
    // The idle messages fall in the first 1.2 s, one at the start and then one each half second.
    // Dragging down gives π / 2, sent as 1.57. The last key press leaves no message, as the
    // special is not charged.
    expect(sent).toEqual([idle, idle, idle, { ...idle, f: 2, a: 1.57 }, { t: 'pin', tap: 1 }]);
  });

  test('an enemy who walks into a bush is no longer drawn', () => {
    const { play, run } = online();
    run(3.1);
    expect(phone.texts).toContain('친구0');
    // In 1.3 s this takes the unit about 70 across and 82 up, into a bush.
    play.input(0, { x: 0.36, y: -0.42 });
    run(1.3);
    play.input(0, { x: 0, y: 0 });
    run(0.3);
    expect(phone.texts).not.toContain('친구0');
  });

  test('a dropped player is told so, and goes on from where the server has the unit', () => {
    const { play, match, position, onServer } = online();
    phone.press(80, 600);
    phone.press(300, 400, 2);
    match.onMessage({ t: 'closed' });
    phone.frame();
    expect(phone.texts).toContain('연결이 끊겼어요 · 다시 연결하는 중…');
    play.input(YOU, { x: 1, y: 0 });
    // The server goes on for 6 s without the device: 3 s of countdown and 3 s of play, which
    // leaves 2:27 of 150 s.
    for (let i = 0; i < 300; i++) play.step(0.02);
    match.onMessage({ t: 'presume', ...position() });
    phone.frame();
    expect([game._s.me.x, game._s.me.y, phone.hud.center]).toEqual([...onServer(), '2:27']);
    // Both fingers stayed down through the break, so their presses keep their origins.
    expect([game._s.stick, game._s.aim]).toMatchObject([{ x0: 80 }, { x0: 300 }]);
  });

  // The winner is given as a seat, so 4 means the player's team. -1 is a draw, and null a match
  // that ended without a result, which counts as a loss and has no counts to show.
  test.each([
    [
      4,
      {
        outcome: 'win',
        stats: [
          ['꽃밭', '100% : 40%'],
          ['쓰러뜨림', '3번'],
          ['젖어서 쉼', '1번'],
        ],
      },
    ],
    [0, { outcome: 'loss', title: '상대 팀 승리' }],
    [-1, { outcome: 'draw', title: '무승부' }],
    [null, { outcome: 'loss', title: '판이 끝났어요', stats: [] }],
  ])('the winner %s ends the round', (winner, result) => {
    const { match, position } = online();
    const start = position().st as SplashView;
    // The bloom is in the server's order of teams, so the player's 100 comes second here but first
    // on the result screen. `with` returns a copy and leaves the view's own list alone.
    const st = { ...start, zone: [40.9, 100], kd: start.kd.with(YOU, [3, 1]) };
    match.onMessage({ t: 'pend', ...position(), st, winner });
    phone.wait(1.3);
    expect(phone.result).toMatchObject(result);
    expect([game.partyScore(st, YOU), game.partyLine(st, 0)]).toEqual([3, '꽃밭 40% · 0번 쓰러뜨림']);
  });
});
