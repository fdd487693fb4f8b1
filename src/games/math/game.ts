/*
 * Runs a sixty-second arithmetic quiz as engine hooks around one module-level `round`, which
 * `init` has to fill before the other hooks read it. A tap or a digit key becomes a button index,
 * `choose` judges it and stores the feedback, and `update` counts that feedback down before it
 * asks the next question. The stage of a question follows from the number of right answers, so a
 * wrong pick costs time and the streak but does not lower the stage.
 */
import type { Point } from '../../base/geometry.ts';
import { html } from '../../base/html.ts';
import { fmtPct, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { lvPick } from '../../engine/levels.ts';
import { inRect } from '../../kits/buttons.ts';
import { timeBar } from '../../kits/countdown.ts';
import { icon } from '../../ui/icons.ts';
import about from './about.ts';
import { buttons, draw, layout, MINT, RED } from './picture.ts';
import type { Question, Round } from './round.ts';
import { choicesFor, LV, type Pace, PENALTY, pointsFor, problemOf, stageOf, TIME } from './rules.ts';

/** Seconds for which a pick is shown. A wrong one stays longer, so that the right answer can be read. */
const FEEDBACK = { right: 0.18, wrong: 0.5 };

let round: Round;

export default defineGame(about, {
  init() {
    const pace = lvPick(LV, E.level);
    const question = ask(pace, 0);
    round = { pace, question, feedback: null, left: TIME, correct: 0, wrong: 0, streak: 0, maxStreak: 0 };
    layout();
    hud();
  },

  update(dt) {
    const { feedback } = round;
    // The clock runs on while feedback shows, so a wrong pick costs its half second of display on
    // top of the penalty.
    round.left = Math.max(0, round.left - dt);
    if (feedback) feedback.left -= dt;
    hud();
    // Time is checked first, so feedback that runs out in the same frame brings no new question.
    // The clamp above makes the comparison with exactly 0 work.
    if (round.left === 0) finish();
    else if (feedback && feedback.left <= 0) patch(round, { question: ask(round.pace, round.correct), feedback: null });
  },

  down: (x, y) => choose(buttons.findIndex((box) => inRect(box, x, y))),
  key: (name) => choose(buttons.findIndex((_, i) => name === String(i + 1))),

  layout,
  draw: (c) => draw(c, round),
  get _s() {
    return round;
  },
});

function ask(pace: Pace, correct: number): Question {
  const stage = stageOf(pace, correct);
  const problem = problemOf(pace, stage);
  return { ...problem, stage, choices: choicesFor(problem.answer), at: E.clock };
}

/** Answers with the number on a button; -1 is no button. */
function choose(button: number): void {
  if (button < 0 || round.feedback) return;
  const right = round.question.choices[button] === round.question.answer;
  round.feedback = { button, right, at: E.clock, left: right ? FEEDBACK.right : FEEDBACK.wrong };
  const { x, y, w } = buttons[button];
  // The popup starts just inside the button, so that it does not rise over the next number on the button above.
  (right ? reward : punish)([x + w / 2, y + 12]);
}

function reward(at: Point): void {
  // The new streak includes this answer: the first in a row earns 10 points, the second 12, and
  // from the eleventh on it stays at 30.
  const streak = round.streak + 1;
  patch(round, { correct: round.correct + 1, streak, maxStreak: Math.max(round.maxStreak, streak) });
  E.add(pointsFor(streak), ...at, MINT);
  E.burst(...at, MINT, 4 + Math.min(streak, 12), 240, 3);
  E.sfx.note(64 + Math.min(streak, 12), 0.14, 0.16);
  E.haptic('light');
}

function punish(at: Point): void {
  // With 2 seconds left the clamp gives 0, not -1. The round does not end here but in the next
  // `update`.
  patch(round, { wrong: round.wrong + 1, streak: 0, left: Math.max(0, round.left - PENALTY) });
  E.popup(`-${PENALTY}초`, ...at, RED, 20);
  E.sfx.wrong();
  E.haptic('error');
  E.shake(5);
}

function hud(): void {
  const { left, streak } = round;
  // Rounding up shows 0 only when the time is really over. From two in a row the streak takes the
  // place of the seconds.
  E.hud({
    ...timeBar(left, { seconds: TIME, urgentBelow: 10, color: about.color }),
    right: streak >= 2 ? html`${icon('flame')}${streak}연속` : `${Math.ceil(left)}초`,
  });
}

function finish(): void {
  const { correct, wrong, maxStreak } = round;
  E.sfx.lose();
  // Without a single answer the accuracy would be 0 / 0, so a dash stands in for it.
  E.end(null, {
    title: '시간 종료',
    delay: 0.8,
    stats: [
      ['정답', `${correct}개`],
      ['정확도', correct + wrong ? fmtPct(correct / (correct + wrong)) : '—'],
      ['최대 연속', `${maxStreak}회`],
    ],
  });
}
