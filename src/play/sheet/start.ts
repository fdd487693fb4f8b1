import { Auth } from '../../account/auth.ts';
import { haptic } from '../../base/native.ts';
import type { Level } from '../../base/terms.ts';
import type { GameDef } from '../../engine/game.ts';
import { Conn } from '../../net/conn.ts';
import { sfx, unlockAudio } from '../../ui/audio.ts';
import { sheet } from '../../ui/sheet.ts';
import { toast } from '../../ui/toast.ts';
import { openMatching, practiceInstead } from '../online/matching.ts';
import { openParty } from '../online/party.ts';
import { stakeOk } from '../online/stake.ts';
import { enter } from '../round/round.ts';
import { freeOf, gameOpts, isJudged, isPrac, optOf, optPrac, powOf } from '../session/choices.ts';
import { type Opponent, state } from '../session/state.ts';

// What the start button does: begins a local round, or opens the wait for an online match.

export const pressFeedback = (): void => {
  unlockAudio();
  sfx.ui();
  haptic('light');
};

/** Starts a round with the sheet's choices. The game layer grows from the element `from`. */
export function start(g: GameDef, opponent: Opponent, level: Level, from: Element | null): void {
  pressFeedback();
  if (opponent === 'on') return void startOnline(g, level, from);
  const practice = isPrac(g, opponent);
  if (opponent === 'ai' && isJudged(g) && !practice && Auth.member) {
    if (Conn.state === 'offline') practiceInstead(g, '인터넷에 연결되어 있지 않아요');
    else openMatching(g, { ai: level, opt: gameOpts(g) });
    return;
  }
  const [x, y] = middle(from);
  sheet.close(true);
  enter(g, x, y, {
    p2: opponent === 'p2',
    practice,
    power: powOf(g) === 'hard' ? null : powOf(g),
    free: freeOf(g),
    friendly: optPrac(g),
  });
}

/** Looks for online opponents: a quick match, or any party room with a free seat. */
async function startOnline(g: GameDef, level: Level, button: Element | null): Promise<void> {
  if (Conn.state === 'offline') {
    sfx.wrong();
    return toast('온라인 대결은 인터넷에 연결해야 해요 · AI 연습이나 둘이 하기는 지금도 할 수 있어요', 2800);
  }
  if (g.party) return openParty(g, { quick: true });
  const stake = state.stakeSel;
  if (!(await stakeOk(stake)) || !button?.isConnected) return; // the sheet was closed meanwhile
  openMatching(g, { quick: true, stake, opt: optOf(g, level) });
}

function middle(el: Element | null): [x: number, y: number] {
  const { x, y, width, height } = el?.getBoundingClientRect() ?? new DOMRect();
  return width ? [x + width / 2, y + height / 2] : [innerWidth / 2, innerHeight / 2];
}
