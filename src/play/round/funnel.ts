import { E } from '../../engine/e.ts';
import { Presence } from '../../social/presence.ts';
import { state } from '../session/state.ts';

// How far people get in a game: what the service learns of a visit to the game screen, which may hold several rounds.

/** So many seconds of real play make a visit that counts. */
const REAL_PLAY = 30;

let acted = 0;
let played = 0;
let ticker: ReturnType<typeof setInterval> | undefined;
let quitTold = false;

export function beginVisit(): void {
  endVisit();
  acted = 0;
  played = 0;
}
export const endVisit = (): void => clearInterval(ticker);

/** Before the engine starts the round. */
export function watchRound(game: string): void {
  quitTold = false;
  state.touched = false;
  Presence.ev('start', game);
  E.onActed = () => {
    Presence.ev(acted ? 'valid2' : 'valid', game);
    if (acted++ === 0) ticker = setInterval(tick, 1000, game);
  };
}

function tick(game: string): void {
  if (E.state !== 'play' || document.hidden || ++played < REAL_PLAY) return;
  Presence.ev('play30', game);
  endVisit();
}

type QuitStage = 'play' | 'pause' | 'revive' | 'restart' | 'exit';
const HIDDEN_IN: Partial<Record<typeof E.state, QuitStage>> = { play: 'play', paused: 'pause', revive: 'revive' };

/** Tells, once a round, that it was left unfinished. Without a stage: where it stands just now. */
export function tellQuit(stage = HIDDEN_IN[E.state]): void {
  const { game, inPlay, playOnline, playP2, touched } = state;
  if (!stage || quitTold || !game || !inPlay || playOnline || playP2) return;
  quitTold = true;
  Presence.quit(game.id, stage, E.t, touched);
}
