/*
 * Checks the problem rules on their own, then plays rounds through the game's hooks on a fake
 * stage. The round tests read the current question from `game._s` to find a right or a wrong
 * button, and move time on with `phone.wait`, so the waits decide which presses count.
 */
import { expect, test } from 'vitest';
import { E } from '../../engine/e.ts';
import { lvPick } from '../../engine/levels.ts';
import { fakeStage } from '../../testing/stage.ts';
import game from './game.ts';
import { buttons } from './picture.ts';
import { choicesFor, LV, problemOf, stageOf } from './rules.ts';

const OPERATORS: Record<string, (a: number, b: number) => number> = {
  '+': (a, b) => a + b,
  '−': (a, b) => a - b,
  '×': (a, b) => a * b,
  '÷': (a, b) => a / b,
};
/** Works a text out from left to right: a product always comes first. */
function evaluate(text: string): number {
  const [first, ...rest] = text.split(' ');
  let value = Number(first);
  // The rest alternates between operator and number: `3 × 4 + 5` gives 12, then 17.
  for (let i = 0; i < rest.length; i += 2) value = OPERATORS[rest[i]](value, Number(rest[i + 1]));
  return value;
}

test.each(['normal', 'hard'] as const)('on %s every problem has its answer among four distinct choices', (level) => {
  for (let i = 0; i < 1500; i++) {
    // Stages 0 to 3 have a fixed kind of problem and 4 to 7 draw from the mixed ones, so the loop
    // reaches both.
    const { text, answer } = problemOf(lvPick(LV, level), i % 8);
    const choices = choicesFor(answer);
    expect([text, answer]).toEqual([text, evaluate(text)]);
    expect(choices).toContain(answer);
    expect(new Set(choices.filter((choice) => choice >= 0)).size).toBe(4);
  }
});

// Easy would be in stage 10 after 60 answers, but stops at its top, 2. Hard starts at 3 and moves
// up after 4.
test.each([
  ['easy', 5, 0],
  ['easy', 60, 2],
  ['normal', 25, 5],
  ['hard', 0, 3],
  ['hard', 4, 4],
] as const)('%s is after %i right answers in stage %i', (level, correct, stage) => {
  expect(stageOf(lvPick(LV, level), correct)).toBe(stage);
});

const phone = fakeStage();
const rightButton = () => game._s.question.choices.indexOf(game._s.question.answer);
const answerRight = () => phone.key(String(rightButton() + 1));
function answerWrong(): void {
  // The four choices differ, so the button after the right one, wrapping from 3 to 0, is wrong.
  const { x, y } = buttons[(rightButton() + 1) % 4];
  phone.tap(x, y);
}

test('a run earns up to 30 points an answer; a wrong pick ends it and costs three seconds', () => {
  phone.start(game);
  for (let i = 0; i < 12; i++) {
    answerRight();
    answerRight(); // ignored while the feedback shows
    phone.wait(0.25);
  }
  // The first ten answers earn 10 to 28 points, 190 in all, and the last two 30 each.
  expect([E.score, phone.hud.right]).toEqual([220 + 30, '12연속']);
  answerWrong();
  phone.wait(0.55);
  // Twelve waits of 0.25, one of 0.55 and the penalty leave 53.45 seconds, rounded up.
  expect(phone.hud.right).toBe('54초');
  answerRight();
  expect(E.score).toBe(260);
  phone.wait(55);
  expect(phone.result).toMatchObject({
    title: '시간 종료',
    score: 260,
    stats: [
      ['정답', '13개'],
      ['정확도', '93%'],
      ['최대 연속', '12회'],
    ],
  });
});

test('a wrong pick in the last three seconds ends the round; other keys pick nothing', () => {
  phone.start(game);
  game._s.left = 2;
  phone.key('5');
  phone.frame();
  expect(E.state).toBe('play');
  answerWrong();
  phone.frame();
  expect([E.state, phone.hud.right]).toEqual(['ending', '0초']);
});
