// Runs a puzzle round once its puzzle has arrived: resuming, the clock, saving, undo and hint, and the end.

import type { Box } from '../../base/geometry.ts';
import { onBack } from '../../base/native.ts';
import { kstDate } from '../../base/seed.ts';
import { trAs } from '../../base/tr.ts';
import { fmtClock, patch } from '../../base/util.ts';
import { E } from '../../engine/e.ts';
import { btnAt, type CanvasButton, drawButtons, inRect, pressButton } from '../buttons.ts';
import { isSecondTap } from '../second-tap.ts';
import { HINT_SEC } from './about.ts';
import { finish } from './finish.ts';
import { GOLD, panel, RED } from './panel.ts';
import type { Explanation, PuzzleRound, PuzzleScreen } from './screen.ts';
import { isAmount, isCurrent, type PuzzleSession } from './session.ts';
import { type ToolId, undoAndHint } from './tools.ts';

/** The most play time, in seconds, that is lost when the app is killed. */
const AUTOSAVE_SEC = 3;
const TOOL_KEYS: Readonly<Partial<Record<string, ToolId>>> = { z: 'undo', h: 'hint' };

/** Shows the clock as it will be recorded, hints included. */
export function hud({ label, ranked }: PuzzleSession, time: number, hints: number, note?: string): void {
  // On a narrow phone a practice round's long label, a note and the hints would need a third line.
  const name = !ranked && note && hints ? trAs('연습', '새 문제 · 연습') : E.tr(label);
  const right = [name, note, hints && `힌트 ${hints}`].filter(Boolean).join(' · ');
  E.hud({ center: fmtClock(time + hints * HINT_SEC), right });
}

/** Removes the back handler of the last hint panel, whichever round opened it. */
let removeBackHandler = () => {};

export class Runner<Puzzle, State extends object, Hint> {
  readonly round: State & PuzzleRound<Hint>;
  readonly #screen: PuzzleScreen<Puzzle, State, Hint>;
  readonly #puzzle: Puzzle;
  #tools: readonly CanvasButton<ToolId>[] = [];
  /** The hint whose panel is open, and where the panel was last drawn. */
  #explained: Explanation<Hint> | null = null;
  #panelBox: Box | null = null;
  #secondsUnsaved = 0;
  /** A board is restored solved when its record could not be stored. The first frame of play checks for that. */
  #justResumed = false;

  constructor(screen: PuzzleScreen<Puzzle, State, Hint>, sess: PuzzleSession, puzzle: Puzzle) {
    this.#screen = screen;
    this.#puzzle = puzzle;
    this.round = {
      ...screen.start(puzzle),
      session: sess,
      over: false,
      time: 0,
      hints: 0,
      hint: null,
      save: () => this.#save(),
      commit: () => {
        E.acted();
        this.#commit();
      },
    };
    this.#resume();
    this.layout();
    this.#showHud();
  }

  // ── progress ───────────────────────────────────────────────────────────────────────────────────────────────────────

  #resume(): void {
    const { round } = this;
    const saved = round.session.load();
    if (!saved) return;
    const { time = 0, hints = 0 } = saved;
    if (!isAmount(time) || !isAmount(hints) || !this.#screen.restore(round, saved)) return;
    patch<PuzzleRound<Hint>>(round, { time, hints });
    this.#justResumed = true;
    E.resumed = true;
    E.banner('푸는 중이던 오늘의 문제를 이어서 풀어요 (시간도 이어져요)', 'info', 2600);
  }

  /** Takes over what a later page has saved of this puzzle, as the next save would overwrite it. */
  reload(): void {
    const { session, time } = this.round;
    if (!isCurrent(session) || !(Number(session.load()?.time) > time)) return;
    patch<State>(this.round, this.#screen.start(this.#puzzle));
    this.round.hint = null;
    this.#resume();
    this.#showHud();
  }

  /** Progress is no longer resumed after midnight, nor once another tab has solved the puzzle. */
  isSaved(): boolean {
    const { session } = this.round;
    return !session.already && session.load() !== null && session.date === kstDate();
  }

  /** The clock and the hints go on: a restart must not shorten the record. */
  restart(): void {
    patch<State>(this.round, this.#screen.start(this.#puzzle));
    this.round.hint = null;
    this.#save();
  }

  #save(): void {
    const { round } = this;
    if (round.over) return; // `finish` has cleared the progress
    round.session.save({ ...this.#screen.progress(round), time: round.time, hints: round.hints });
    this.#secondsUnsaved = 0;
  }

  #commit(): void {
    const { round } = this;
    this.#save();
    if (round.over || !this.#screen.isSolved(round)) return;
    patch<PuzzleRound<Hint>>(round, { over: true, hint: null });
    const solution = this.#screen.complete(round);
    this.#showHud();
    E.sfx.win();
    E.haptic('success');
    finish(round.session, { ...solution, time: round.time, hints: round.hints });
  }

  update(dt: number): void {
    if (this.#justResumed) this.#commit();
    this.#justResumed = false;
    if (this.round.over) return;
    this.round.time += dt;
    this.#secondsUnsaved += dt;
    if (this.#secondsUnsaved > AUTOSAVE_SEC) this.#save();
    this.#screen.update?.(this.round, dt);
    this.#showHud();
  }

  // ── input ──────────────────────────────────────────────────────────────────────────────────────────────────────────

  down(x: number, y: number, id: number): void {
    if (this.#screen.isBusy?.(this.round)) return;
    const tool = btnAt(this.#tools, x, y);
    if (isSecondTap(tool) && tool?.id === 'hint') return;
    if (this.#closePanel() && inRect(this.#panelBox, x, y)) return;
    pressButton(this.#tools, x, y);
    if (tool) this.#useTool(tool.id);
    else this.#screen.down(this.round, x, y, id);
  }

  move(x: number, y: number, id: number): void {
    this.#screen.move?.(this.round, x, y, id);
  }

  up(x: number, y: number, id: number): void {
    this.#screen.up?.(this.round, x, y, id);
  }

  cancel(id?: number): void {
    this.#screen.cancel?.(this.round, id);
    if (id === undefined) this.#save(); // a pause: the app may be killed before it resumes
  }

  key(name: string): void {
    const tool = this.#screen.toolKeys && this.#tools.find(({ id }) => id === TOOL_KEYS[name]);
    if (tool) {
      tool.pressedAt = E.clock;
      this.#useTool(tool.id);
    } else {
      this.#screen.key?.(this.round, name);
    }
  }

  #useTool(id: ToolId): void {
    const done = id === 'undo' ? this.#screen.undo(this.round) : this.#giveHint();
    if (!done) return;
    E.sfx.ui();
    this.#save();
  }

  // ── hints ──────────────────────────────────────────────────────────────────────────────────────────────────────────

  #giveHint(): boolean {
    const { round } = this;
    const explained = this.#screen.hint(round);
    if (!explained) return false;
    round.hints++;
    round.hint = explained.hint;
    this.#explained = explained;
    // The newest handler is asked first, so a back press closes the panel instead of opening the pause menu.
    removeBackHandler();
    removeBackHandler = onBack(() => E.state === 'play' && isCurrent(round.session) && this.#closePanel());
    return true;
  }

  /** Returns whether the panel was open. The hint stays highlighted on the board. */
  #closePanel(): boolean {
    const wasOpen = Boolean(this.#explained && this.round.hint);
    this.#explained = null;
    return wasOpen;
  }

  // ── the picture ────────────────────────────────────────────────────────────────────────────────────────────────────

  layout(): void {
    this.#tools = undoAndHint(this.#screen.layout(this.round));
  }

  #showHud(): void {
    const { round } = this;
    hud(round.session, round.time, round.hints, this.#screen.hudNote?.(round));
  }

  draw(c: CanvasRenderingContext2D): void {
    const { round } = this;
    this.#screen.draw(c, round);
    drawButtons(c, this.#tools);
    if (!this.#explained || !round.hint) return;
    const { hint, text, mistake } = this.#explained;
    const avoid = this.#screen.hintBox?.(hint, round);
    this.#panelBox = panel(c, mistake ?? '힌트', text, { color: mistake ? RED : GOLD, avoid });
  }
}
