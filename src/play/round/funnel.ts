import { E } from '../../engine/e.ts';
import { Presence } from '../../social/presence.ts';
import { state } from '../session/state.ts';

// Reports usage steps to the server: how far a player gets in one visit to the game layer, which may hold several
// rounds.

/** A visit is reported as `play30` after this much play. */
const REAL_PLAY_SECONDS = 30;

let acted = 0;
let played = 0;
let ticker: ReturnType<typeof setInterval> | undefined;
let quitReported = false;

export function beginVisit(): void {
  endVisit();
  acted = 0;
  played = 0;
}
export const endVisit = (): void => clearInterval(ticker);

/** Call before the engine starts the round. */
export function watchRound(game: string): void {
  quitReported = false;
  state.touched = false;
  Presence.ev('start', game);
  E.onActed = () => {
    Presence.ev(acted ? 'valid2' : 'valid', game);
    if (acted++ === 0) ticker = setInterval(tick, 1000, game);
  };
}

function tick(game: string): void {
  if (E.state !== 'play' || document.hidden || ++played < REAL_PLAY_SECONDS) return;
  Presence.ev('play30', game);
  endVisit();
}

type QuitStage = 'play' | 'pause' | 'revive' | 'restart' | 'exit';
const STAGE_OF_STATE: Partial<Record<typeof E.state, QuitStage>> = { play: 'play', paused: 'pause', revive: 'revive' };

/** Reports, once per round, that the round was left unfinished. `stage` defaults to the engine's current state. */
export function reportQuit(stage = STAGE_OF_STATE[E.state]): void {
  const { game, inPlay, playOnline, playP2, touched } = state;
  if (!stage || quitReported || !game || !inPlay || playOnline || playP2) return;
  quitReported = true;
  Presence.quit(game.id, stage, E.t, touched);
}
