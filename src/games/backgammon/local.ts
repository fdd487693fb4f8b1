// The order of turns against the app's AI and for two on one device.

import { withI } from '../../base/korean.ts';
import { patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { backgammonAi } from './ai.ts';
import { isHuman, nameOf, type Phase, type Round } from './round.ts';
import { BLACK, type Dice, otherSide, rollDice, WHITE } from './rules.ts';
import { showQueuedStep, startTurn } from './turn.ts';

/** What happens when a phase's time is up. The other phases wait for a person. */
const NEXT: Partial<Record<Phase, (round: Round) => void>> = {
  open: (round) => patch(round, { phase: 'openroll', t: 0.6 }),
  openroll: settleOpening,
  // The opening roll doubles as the first turn's dice, so nothing is rolled again here.
  openwait: (round) => startTurn(round, round.turn, round.dice),
  rolling: (round) => startTurn(round, round.turn, landDice()),
  ai(round) {
    // The whole turn is chosen at once from `left`; `aimove` then shows it step by step.
    patch(round, { phase: 'aimove', t: 0.3, aiQueue: backgammonAi(round.b, round.left, E.level, round.turn) });
  },
  aimove(round) {
    if (!showQueuedStep(round)) patch(round, { phase: 'end', t: 0.4 });
  },
  end: handOver,
  pass: handOver,
};

export function localUpdate(round: Round): void {
  // A phase without an entry in `NEXT` stays as it is even at zero.
  if (round.t <= 0) NEXT[round.phase]?.(round);
}

export function startRoll(round: Round): void {
  patch(round, { phase: 'rolling', t: 0.5 });
}

function landDice(): Dice {
  E.sfx.flip();
  return rollDice();
}

function settleOpening(round: Round): void {
  const dice = landDice();
  const [white, black] = dice;
  const turn = white > black ? WHITE : BLACK;
  const msg = `${nameOf(round, WHITE)} ${white} : ${black} ${nameOf(round, BLACK)} → ${withI(nameOf(round, turn))} 먼저`;
  // A tie goes back to `open` and rolls again after a second. `turn` comes out as black then, but
  // this branch doesn't store it. With 3 : 5 black starts and plays that 3 and 5.
  if (white === black) patch(round, { phase: 'open', t: 1, dice, msg: `둘 다 ${white} · 다시 굴려요` });
  else patch(round, { phase: 'openwait', t: 1.2, dice, turn, msg });
}

function handOver(round: Round): void {
  patch(round, { phase: 'roll', turn: otherSide(round.turn), dice: [], left: [], msg: '' });
  // Reads the turn that the patch above has just switched, so it has to come second.
  if (!isHuman(round, round.turn)) startRoll(round);
}
