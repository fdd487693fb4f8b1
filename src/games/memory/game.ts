/*
 * Runs the card game around one module-level `round`, which `init` deals and the other hooks read
 * and change. A tap turns a card and adds it to `sel`; the second card brings in `judge`, which
 * either records the pair or sets `lockT`. `update` counts that lock down and then turns both
 * cards back. A round is won within a tap, but lost in `update`.
 */
import { fmtPct, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { inRect } from '../../kits/buttons.ts';
import { timeBar } from '../../kits/countdown.ts';
import about from './about.ts';
import { draw, faceUp, layout, places } from './picture.ts';
import { type Card, deal, LV, type Round } from './round.ts';

/** Seconds for which two different cards stay face up. */
const MISMATCH = 0.75;

let round: Round;

export default defineGame(about, {
  init() {
    const { pairs, limit } = lvPick(LV, E.level);
    const cards = deal(pairs);
    round = { pairs, limit, cards, sel: [], lockT: 0, started: false, time: 0, tries: 0, found: 0, wonAt: null };
    layout(round);
    hud();
  },

  update(dt) {
    if (round.started) round.time += dt;
    hud();
    // Time goes before the lock, so two different cards stay face up when the time runs out on
    // them.
    if (secondsLeft() === 0) timeOut();
    else if (round.lockT > 0) runLock(dt);
  },

  down(x, y) {
    const card = round.cards.find((_, i) => inRect(places[i], x, y));
    // Found cards stay open, so this one check rules out both them and a second tap on the card
    // just turned.
    if (!card || card.open || round.lockT > 0) return;
    round.started = true;
    round.sel.push(card);
    turn(card);
    E.acted();
    E.sfx.flip();
    E.haptic('light');
    if (round.sel.length === 2) judge();
  },

  layout: () => layout(round),
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

const secondsLeft = (): number => Math.max(0, round.limit - round.time);

function turn(card: Card): void {
  // `faceUp` is read before `open` changes, so a card turned again halfway carries on from where
  // it is.
  patch(card, { turn: { from: faceUp(card), at: E.clock }, open: !card.open });
}

function judge(): void {
  const [first, second] = round.sel;
  round.tries++;
  if (first.value !== second.value) {
    round.lockT = MISMATCH;
    return;
  }
  first.foundAt = second.foundAt = E.clock;
  patch(round, { sel: [], found: round.found + 1 });
  E.sfx.score();
  E.haptic('medium');
  hud();
  if (round.found === round.pairs) win();
}

function runLock(dt: number): void {
  round.lockT -= dt;
  if (round.lockT > 0) return;
  round.sel.forEach(turn);
  // `sel` holds both cards until now because the picture shakes the cards that are in it.
  round.sel = [];
  E.sfx.flip();
}

function hud(): void {
  const left = secondsLeft();
  E.hud({
    center: String(Math.ceil(left)),
    ...timeBar(left, { seconds: round.limit, urgentBelow: 10, color: about.color }),
    right: `${round.found} / ${round.pairs}쌍`,
  });
}

/**
 * A try is two cards turned, so one pair found in two tries is 50%.
 */
const accuracy = (): string => (round.tries ? fmtPct(round.found / round.tries) : '—');

function win(): void {
  round.wonAt = E.clock;
  E.burst(E.W / 2, (E.top + E.bottom) / 2, about.color, 36, 420, 4);
  E.sfx.win();
  // The score is the played time in milliseconds: 2.94 seconds give 2940.
  E.end(null, {
    title: '클리어!',
    score: Math.round(round.time * 1000),
    stats: [
      ['시도', `${round.tries}번`],
      ['정확도', accuracy()],
      ['남은 시간', `${Math.ceil(secondsLeft())}초`],
    ],
  });
}

function timeOut(): void {
  E.sfx.lose();
  E.end(null, {
    title: '시간 초과',
    score: null,
    stats: [
      ['찾은 짝', `${round.found} / ${round.pairs}`],
      ['시도', `${round.tries}번`],
      ['정확도', accuracy()],
    ],
  });
}
