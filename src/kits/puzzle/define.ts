import { onAppResume } from '../../base/native.ts';
import { onPageReturn } from '../../base/store.ts';
import type { GameData } from '../../engine/data.ts';
import { E } from '../../engine/e.ts';
import { defineGame } from '../../engine/game.ts';
import { makePuzzle } from './make.ts';
import { loading } from './panel.ts';
import { Runner } from './runner.ts';
import type { PuzzleScreen } from './screen.ts';
import { session } from './session.ts';

const FAILURE_NOTE = '다른 난이도나 새 문제로 다시 해 보세요';
/** Another tab that has gone on with the puzzle saves it when it is hidden, often a few ms after this one is shown. */
const OTHER_SAVES_MS = 200;

/**
 * Builds a puzzle game's engine hooks: they wait for the puzzle, then pass everything to a `Runner`. The game's `_s` is the
 * round, or null while the puzzle is being made.
 */
export function definePuzzle<Puzzle extends object, State extends object, Hint>(
  about: GameData,
  screen: PuzzleScreen<Puzzle, State, Hint>,
) {
  let runner: Runner<Puzzle, State, Hint> | null = null;
  let failed = false;
  const unsolved = () => (runner?.round.over ? null : runner);
  const catchUp = () => setTimeout(() => unsolved()?.reload(), OTHER_SAVES_MS);
  onPageReturn(catchUp);
  onAppResume(catchUp);

  return defineGame(about, {
    init() {
      const sess = session(about.id);
      const { source } = screen;
      const begin = (puzzle: Puzzle) => {
        runner = new Runner(screen, sess, puzzle);
      };
      const fail = () => {
        failed = true;
      };
      runner = null;
      failed = false;
      if (typeof source === 'function') begin(source(sess));
      else makePuzzle(sess, source.kind, source.generate, begin, fail);
    },
    update(dt) {
      // Not in `fail`, which may run during `init`, when the round cannot end yet.
      if (failed) E.end(null, { score: null, title: '문제를 만들지 못했어요', note: FAILURE_NOTE, delay: 0 });
      else unsolved()?.update(dt);
    },
    draw(c) {
      if (runner) runner.draw(c);
      else if (!failed) loading(c);
    },
    layout: () => runner?.layout(),
    isSaved: () => Boolean(runner?.isSaved()),
    restart: () => runner?.restart(),
    down: (x, y, id) => unsolved()?.down(x, y, id),
    move: (x, y, _dx, _dy, id) => unsolved()?.move(x, y, id),
    up: (x, y, id) => unsolved()?.up(x, y, id),
    cancel: (id) => unsolved()?.cancel(id),
    key: (name) => unsolved()?.key(name),
    get _s() {
      return runner?.round ?? null;
    },
  });
}
