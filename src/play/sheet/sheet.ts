import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { $, $$, host, pressed, put } from '../../base/dom.ts';
import { onAppEvent } from '../../base/events.ts';
import { haptic } from '../../base/native.ts';
import { clearGameUrl, showGameUrl } from '../../base/route.ts';
import type { Level } from '../../base/terms.ts';
import { byId, colorVars, hasLevels, isVersus, SEEDED } from '../../catalogue/index.ts';
import { hasCode, loadGame } from '../../catalogue/load.ts';
import type { GameDef } from '../../engine/game.ts';
import { setLang } from '../../i18n/lang.ts';
import type { Stake } from '../../net/wire.ts';
import { dropDemand } from '../../offline/demand.ts';
import { Daily } from '../../ranking/daily.ts';
import { Presence } from '../../social/presence.ts';
import { sfx } from '../../ui/audio.ts';
import { guardSecondTap } from '../../ui/second-tap.ts';
import { markSeg } from '../../ui/seg.ts';
import { sheet } from '../../ui/sheet.ts';
import { lobbyClose, lobbyOpen, offlineNote } from '../online/lobby.ts';
import { joinRoom, makeRoom } from '../online/room.ts';
import { stakeNote } from '../online/stake.ts';
import { settled } from '../round/abandoned.ts';
import { levelOf, optOf, setFree, setOpt, setPow } from '../session/choices.ts';
import { gameAddress, whenLoaded } from '../session/loading.ts';
import { type OpenOptions, type Opponent, state } from '../session/state.ts';
import { goRank, miniBoard } from './mini-board.ts';
import { partyBoxWire } from './party-box.ts';
import { type Choice, gameSheet, myStats, SAY } from './sheet-view.ts';
import { pressFeedback, start } from './start.ts';

// Opens a game's sheet and handles its choices and buttons.

export function openGame(id: string, opts: OpenOptions = {}): void {
  const g = byId(id);
  if (!g) return;
  state.wantSeq++;
  dropDemand(); // an earlier request may still be loading
  if (hasCode(g)) openNow(g, opts);
  else
    void whenLoaded(
      () => loadGame(id),
      { address: gameAddress(id, opts) },
      () => openNow(g, opts),
    );
}

function openNow(g: GameDef, { auto, challenge, daily, level, opponent: wanted }: OpenOptions): void {
  if (wanted) state.oppOf.set(g.id, wanted);
  state.linkLv = level ?? null;
  const seeded = SEEDED.has(g.id);
  state.dly = seeded && daily?.game === g.id ? { ...daily, official: !Daily.mine(daily.date) } : null;
  state.chal = !state.dly && seeded && !isVersus(g) && challenge?.game === g.id ? challenge : null;
  Presence.ev('open', g.id);
  const opponent = isVersus(g) ? (state.oppOf.get(g.id) ?? 'ai') : 'ai';
  if (auto && opponent !== 'on') void startAtOnce(g, opponent);
  else show({ g, opponent, level: levelOf(g) });
}

/** Starts a round without showing the sheet. The layer grows from the tapped element. */
async function startAtOnce(g: GameDef, opponent: Opponent): Promise<void> {
  const tapped = document.activeElement?.matches('a, button') ? document.activeElement : null;
  const asked = state.wantSeq;
  const uid = Auth.user?.id;
  await settled;
  if (asked === state.wantSeq && uid === Auth.user?.id) start(g, opponent, levelOf(g), tapped);
}

function show(choice: Choice): void {
  const { g, opponent } = choice;
  const el = sheet.open(gameSheet(choice), {
    style: colorVars(g),
    onClose() {
      unfollow();
      lobbyClose();
      if (!state.inPlay) clearGameUrl(g.id);
    },
  });
  const unfollow = onAppEvent('qm:conn', () => {
    const note = $('[data-offline]', el);
    if (note) put(note, offlineNote(g) ?? '');
  });
  el.classList.add('game-sheet');
  showGameUrl(g.id);
  wire(el, choice);
  forOpponent(el, opponent);
  if (opponent === 'on') goOnline(g, el);
}

/**
 * Starts the game when Enter is pressed on a sheet that has just opened: the focus is then on its body. A held key or a
 * second press may belong to the Enter that opened the sheet.
 */
export function startByEnter(e: KeyboardEvent): void {
  if (e.key !== 'Enter' || e.repeat || e.target !== e.currentTarget || !$('.sheet.open:not(.guarded)')) return;
  if (state.lobbyG && state.stakeSel) return; // one press too many must not stake points
  e.stopPropagation(); // or the round that starts here would take the key as its first move
  $('[data-start]', host('sheetBody'))?.click();
}

/** Opens the room list. Also refreshes the stakeable points: only the server knows how a new balance changed them. */
function goOnline(g: GameDef, el: HTMLElement): void {
  lobbyOpen(g, el);
  if (g.online) void Auth.refresh().then(() => drawStakeNote(el));
}

function drawStakeNote(el: HTMLElement): void {
  const note = $('[data-stake-note]', el);
  if (note) put(note, stakeNote(state.stakeSel));
}

function forOpponent(el: HTMLElement, opponent: Opponent): void {
  for (const part of $$('[data-for]', el)) part.hidden = part.dataset.for !== opponent;
}

function wire(el: HTMLElement, first: Choice): void {
  const { g } = first;
  let choice = first;
  const board = () => {
    const list = $('[data-board]', el);
    if (list) void miniBoard(g, list, choice.level);
  };
  board();
  partyBoxWire(g, el);

  /** The handler of each segmented control. The `data-say` texts are refreshed after any of them. */
  const SET: Readonly<Record<string, (value: string, option: string) => void>> = {
    opponent(value) {
      const opponent = value as Opponent;
      choice = { ...choice, opponent };
      state.oppOf.set(g.id, opponent);
      // Keep the control under the finger, though choices above and below it come and go.
      const top = () => $('[data-seg="opponent"]', el)?.getBoundingClientRect().top ?? 0;
      const before = top();
      el.style.minHeight = `${el.offsetHeight}px`;
      forOpponent(el, opponent);
      host('sheetBody').scrollTop += top() - before;
      guardSecondTap(); // a sheet that was not scrolled far enough has moved it
      if (opponent === 'on') goOnline(g, el);
      else lobbyClose();
    },
    level(value) {
      const level = value as Level;
      choice = { ...choice, level };
      state.linkLv = null;
      Stats.setLevel(g.id, level);
      const stats = $('[data-stats]', el);
      if (stats) put(stats, myStats(g, level));
      board();
    },
    opt(value, option) {
      setOpt(g, option, value);
      const note = $(`[data-note="${option}"]`, el);
      if (note) note.textContent = g.options?.find(({ id }) => id === option)?.note?.[value] ?? '';
    },
    free: (value) => setFree(g, value === 'true'),
    power: (value) => setPow(g, value as Level),
    stake(value) {
      state.stakeSel = Number(value) as Stake;
      drawStakeNote(el);
    },
  };

  el.addEventListener('click', (e) => {
    const group = pressed(e, 'data-seg');
    const item = pressed(e, 'data-v');
    if (group && item) {
      if (item.el.classList.contains('active')) return;
      sfx.tap();
      haptic('light');
      const [what, option = ''] = group.value.split('.');
      SET[what]?.(item.value, option);
      markSeg(group.el, item.value);
      for (const line of $$('[data-say]', el)) put(line, SAY[line.dataset.say ?? ''](choice));
      return;
    }
    for (const [mark, act] of PRESSES) {
      const press = pressed(e, mark);
      if (press) act(press, choice, el);
    }
  });
}

type Press = NonNullable<ReturnType<typeof pressed>>;
/** The handler of each button, by its `data-` attribute. */
const PRESSES: readonly (readonly [mark: string, act: (press: Press, choice: Choice, el: HTMLElement) => void])[] = [
  ['data-start', ({ el: button }, { g, opponent, level }) => start(g, opponent, level, button)],
  [
    'data-all',
    (_, { g, level }) => {
      sfx.ui();
      sheet.close();
      goRank(g.id, hasLevels(g) ? level : undefined);
    },
  ],
  [
    'data-english',
    () => {
      sfx.ui();
      setLang('en');
    },
  ],
  [
    'data-retry',
    (_, { g }, el) => {
      sfx.ui();
      lobbyOpen(g, el);
    },
  ],
  [
    'data-make',
    ({ value }, { g, level }) => {
      pressFeedback();
      void makeRoom(g, value === 'locked', optOf(g, level));
    },
  ],
  [
    'data-room',
    ({ value, el: { dataset } }, { g }) => {
      pressFeedback();
      void joinRoom(g, value, dataset.lock === '1', Number(dataset.stake ?? 0));
    },
  ],
];
