import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { pressButton } from '../../kits/buttons.ts';
import { net, serverPosition } from '../../kits/turn/net.ts';
import { modeName } from '../../kits/turn/screen.ts';
import about from './about.ts';
import { placeAt } from './layout.ts';
import { localUpdate, startRoll } from './local.ts';
import { netStart, netUpdate } from './online.ts';
import { draw, layout } from './picture.ts';
import { colorName, newRound, offers, type Place, type Round } from './round.ts';
import type { BgState } from './rules.ts';
import { BAR_FIRST, doMove, undo } from './turn.ts';

let round: Round;

export default defineGame(about, {
  init() {
    round = newRound();
    layout(round);
    const st = serverPosition<BgState>();
    if (st) netStart(round, st);
    E.hud({ right: st ? `나: ${colorName(round.side)}` : modeName() });
  },

  update(dt) {
    round.t -= dt;
    if (net()) netUpdate(round);
    else localUpdate(round);
  },

  down(x, y) {
    const pressed = pressButton(buttons(), x, y);
    if (pressed?.id === 'roll') {
      E.sfx.tap();
      startRoll(round);
    } else if (pressed) undo(round);
    else if (round.phase !== 'move' || net()?.myTurn === false) round.refusedAt = E.clock;
    else tapPlace(placeAt(x, y));
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round, buttons()),
  get _s() {
    return round;
  },
});

/** The button that shows in this phase, if any. */
const buttons = () =>
  round.btns.filter(({ id }) => (id === 'roll' ? round.phase === 'roll' : round.phase === 'move' && round.seq.length));

function tapPlace(place: Place | null): void {
  const { b, turn, legal } = round;
  const step = offers(round).find(({ to }) => to === place);
  if (step) {
    E.haptic('light');
    doMove(round, step);
    return;
  }
  round.sel = legal.find(({ from }) => from === place)?.from ?? null;
  if (round.sel !== null) E.sfx.tap();
  else if (b.bar[turn] && place !== 'bar') patch(round, { msg: BAR_FIRST, refusedAt: E.clock });
  else if (place !== null) round.refusedAt = E.clock;
}
