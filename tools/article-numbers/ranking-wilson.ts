// Ranking scores of sample records, by the server's formula.

import { wilsonLowerBound } from '../../server/ranking/standings.ts';
import { percent, upTo } from './stats.ts';

/**
 * Prints the plain win rate beside the ranking score for several sets of records, then searches
 * for the fewest wins that beat a perfect ten out of ten at longer game counts. All scores come
 * from the one server function, so the tables follow any change to it.
 */
type Tally = readonly [wins: number, draws: number, losses: number];

/**
 * A draw is half a win: 16 wins, 1 draw and 4 losses enter as 16.5 out of 21.
 */
const scoreOf = ([w, d, l]: Tally): number => wilsonLowerBound(w + d / 2, w + d + l);

function print(title: string, tallies: readonly Tally[]): void {
  console.log(title);
  console.table(
    tallies.map(([w, d, l]) => ({
      w,
      d,
      l,
      rate: percent((w + d / 2) / (w + d + l)),
      score: percent(scoreOf([w, d, l])),
    })),
  );
}

print('Six players', [
  [45, 0, 5],
  [82, 0, 18],
  [10, 0, 0],
  [9, 0, 1],
  [120, 0, 80],
  [5, 0, 5],
]);
print(
  'A win rate of 80%',
  [10, 20, 50, 100, 500].map((games) => [0.8 * games, 0, 0.2 * games]),
);
print('One more game after 16 wins and 4 losses', [
  [17, 0, 4],
  [16, 1, 4],
  [16, 0, 5],
]);

const tenOfTen = scoreOf([10, 0, 0]);
/**
 * Wins are tried in rising order, so the first hit is the smallest number, and an equal score is
 * not enough.
 */
const winsNeeded = (games: number) => upTo(games).find((wins) => scoreOf([wins, 0, games - wins]) > tenOfTen);
console.log('Wins needed to pass 10 of 10');
console.table([15, 20, 30, 50, 100].map((games) => ({ games, wins: winsNeeded(games) })));
