import { $, host } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { canVibrate, haptic } from '../../base/native.ts';
import { Settings, type SettingsRecord } from '../../base/store.ts';
import { tr } from '../../base/tr.ts';
import { fmtScore } from '../../base/util.ts';
import { isVersus } from '../../catalogue/index.ts';
import { E } from '../../engine/e.ts';
import type { LoadedGame } from '../../engine/game.ts';
import { lowerOf, lvLabel, unitOf } from '../../engine/levels.ts';
import { pauseGame, resumeGame } from '../../engine/round.ts';
import { sfx } from '../../ui/audio.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { icon } from '../../ui/icons.ts';
import { write } from '../../ui/write.ts';
import { aiLevel, bestOf } from '../session/choices.ts';
import { confirmForfeit, endedWhilePaused, forfeit, leaveMatch } from './forfeit.ts';
import { reportQuit } from './funnel.ts';
import { hideMenu, showHowto, showMenu } from './menu.ts';
import { begin, exit } from './round.ts';
import { turnMenu } from './turn-menu.ts';

// Pausing a round, and the pause menu.

/** Handles the pause button, a back press or the app going to the background. Online matches are never paused. */
export function pause(): void {
  if (E.state !== 'play') return;
  if (E.online?.kind === 'turn') turnMenu();
  else if (E.online) void leaveMatch(exit);
  else {
    pauseGame();
    sfx.ui();
    pauseMenu();
  }
}

/** Resumes the round. If it ended during the pause, the end follows at once. */
export function resume(): void {
  hideMenu();
  resumeGame();
}

function pauseMenu(): void {
  const { game } = E;
  if (!game) return;
  showMenu(
    html`<h2>일시정지</h2>
      <p>${game.name} · ${subLine(game)}</p>
      <button type="button" class="btn go" data-act="resume">${icon('play')}계속하기</button>
      <div class="menu-two">
        <button type="button" class="btn" data-act="how">${icon('info')}게임 방법</button>
        <button type="button" class="btn" data-act="restart">${icon('restart')}다시 시작</button>
      </div>
      ${canFinish() && html`<button type="button" class="btn" data-act="finish">${icon('flag')}여기서 끝내고 결과 보기</button>`}
      <button type="button" class="btn" data-act="exit">홈으로 나가기</button>
      <div class="menu-sets">${TOGGLES.map(toggle)}</div>`,
    press,
  );
}

function subLine(g: LoadedGame): string {
  const level = lvLabel(g, E.level);
  if (isVersus(g)) return `${E.p2 ? '둘이 하기' : aiLevel(g, E.level)} · ${tr(g.winRule)}`;
  const best = bestOf(g, E.level);
  const goal = best === null ? '첫 기록에 도전 중' : `내 최고 기록 ${fmtScore(best, unitOf(g, E.level))}`;
  return g.levels ? `${level} · ${goal}` : goal;
}

type Toggle = readonly [setting: keyof SettingsRecord, name: string, on: IconName, off?: IconName];
const VIBRATION: Toggle = ['haptics', '진동', 'vibrate'];
const TOGGLES: readonly Toggle[] = [
  ['sound', '효과음', 'sound', 'mute'],
  ['music', '음악', 'music'],
  ...(canVibrate ? [VIBRATION] : []),
];
function toggle([setting, name, on, off = on]: Toggle): Markup {
  const active = Settings.get(setting);
  return html`<button type="button" data-act="${setting}" aria-pressed="${String(active)}">${icon(active ? on : off)}${name}</button>`;
}

const ACTIONS: Readonly<Partial<Record<string, () => void>>> = {
  resume,
  how: () => E.game && showHowto(E.game, pauseMenu),
  finish,
  restart: () => void leaveRound('restart', begin),
  exit: () => void leaveRound('exit', exit),
};

function press(what: string): void {
  const setting = TOGGLES.find(([name]) => name === what)?.[0];
  if (setting) Settings.toggle(setting);
  if (setting === 'haptics') haptic('medium');
  sfx.ui(); // after the toggle, so that it is heard only if sound is now on
  ACTIONS[what]?.();
}
// Another tab may change a setting, too.
Settings.on(() => {
  const sets = $('.menu-sets', host('pause'));
  if (sets) write(sets, html`${TOGGLES.map(toggle)}`);
});

async function leaveRound(stage: 'restart' | 'exit', then: () => void): Promise<void> {
  if (endedWhilePaused()) return resume();
  if (!(await confirmForfeit(stage))) return;
  if (endedWhilePaused()) return resume();
  if (stage === 'restart' && E.game?.isSaved?.()) {
    E.game.restart?.();
    return resume();
  }
  reportQuit(stage);
  forfeit();
  then();
}

/** A score game in which higher is better may be ended early with its current score. */
const canFinish = (): boolean => Boolean(E.game && !isVersus(E.game) && !lowerOf(E.game, E.level) && E.score > 0);

function finish(): void {
  if (!canFinish()) {
    pauseMenu();
    return;
  }
  resume();
  E.end(null, {
    final: true,
    delay: 0.2,
    title: '여기까지! 지금 점수로 끝냈어요',
    stats: [['플레이 시간', playTime(E.t)]],
  });
}

export function playTime(seconds: number): string {
  const s = Math.round(seconds);
  return s < 60 ? `${s}초` : `${Math.floor(s / 60)}분 ${s % 60}초`;
}
