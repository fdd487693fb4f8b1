import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { $$, host, pressed, put } from '../../base/dom.ts';
import { html } from '../../base/html.ts';
import { kstDate } from '../../base/seed.ts';
import type { BoardLevel, Dev } from '../../base/terms.ts';
import { patch } from '../../base/util.ts';
import { byId, colorVars, defLevel, GAMES, hasLevels, isVersus, levelsOf } from '../../catalogue/index.ts';
import { deviceDev } from '../../engine/inputdev.ts';
import type { BoardEntry, Week } from '../../net/routes.ts';
import { openGame } from '../../play/gate.ts';
import { Rank } from '../../ranking/rank.ts';
import { showSignup } from '../../signin/gate.ts';
import { sfx } from '../../ui/audio.ts';
import { write } from '../../ui/write.ts';
import { openPoints } from '../points/points.ts';
import { openVisit } from '../visit/visit.ts';
import { choice } from './choice.ts';
import { boardTabs, head, ownBar, picker, places, type View, weekNote, weekTabs } from './view.ts';

const screen = host('screen-rank');

/** A redraw leaves the list of games where the player has scrolled it. */
export function renderRank(isRedraw: boolean): void {
  if (!screen.firstElementChild) put(screen, frame());
  void show(isRedraw ? null : 'instant');
}

const frame = () => html`<div class="ranks">
  <header class="title-bar"><h1>랭킹</h1><div id="rankWeek"></div></header>
  <p class="caption rank-week" id="rankNote"></p>
  <nav class="rank-games" id="rankGames" aria-label="게임">${picker()}</nav>
  <section class="rank-board" id="rankBoard">
    <header class="rank-head" id="rankHead"></header><div id="rankTabs"></div><div id="rankPlaces"></div>
  </section>
  <footer class="rank-me" id="rankMe"></footer>
</div>`;

/** The chosen board, with defaults for whatever is unset or not in the catalogue. */
function viewNow(): View {
  const recent = Stats.recent().find((id) => byId(id));
  const g = byId(choice.game) ?? byId(recent) ?? GAMES[0];
  choice.game = g.id;
  return {
    g,
    lv: hasLevels(g) ? levelNow(g) : null,
    week: choice.week,
    dev: isVersus(g) ? null : (choice.dev ?? deviceDev()),
  };
}
function levelNow(g: View['g']): BoardLevel {
  if (choice.lv === 'online' && g.online) return 'online';
  const lv = choice.lv ?? Stats.level(g.id, defLevel(g));
  return levelsOf(g).find(({ id }) => id === lv)?.id ?? defLevel(g);
}

/** Counts board requests. A reply is dropped if a newer request was made. */
let requests = 0;
/** The board on the screen; null while the loading state shows. */
let shown: { readonly key: string; readonly view: View; readonly top: readonly BoardEntry[] } | null = null;
const LOADING_DELAY_MS = 150;

/** Shows the chosen board: its tabs at once, its places when the server replies. */
async function show(scroll: ScrollBehavior | null = 'auto'): Promise<void> {
  const mine = ++requests;
  const view = viewNow();
  const { g, lv, week, dev } = view;
  host('rankBoard').style.cssText = host('rankMe').style.cssText = colorVars(g);
  write(host('rankWeek'), weekTabs(week));
  write(host('rankTabs'), boardTabs(view));
  markGame(g.id, scroll);
  const key = [Auth.user?.id, kstDate(), g.id, lv, week, dev].join();
  const draw = (board: Parameters<typeof places>[1]) => {
    shown = board && { key, view, top: board.top };
    write(host('rankHead'), head(view, board));
    write(host('rankPlaces'), places(view, board));
    write(host('rankMe'), ownBar(view, board));
  };
  // Delay the loading state, so that a fast reply replaces the last board without a flicker.
  const loading = setTimeout(() => mine === requests && key !== shown?.key && draw(null), shown ? LOADING_DELAY_MS : 0);

  const board = await Rank.board(g.id, 100, lv, week, dev ?? undefined);
  clearTimeout(loading);
  if (mine !== requests || !Auth.user) return;
  if ('offline' in board && key === shown?.key && shown.top.length) return; // what is known stays on the screen
  write(host('rankNote'), weekNote(week, board));
  draw(board);
}

function markGame(id: string, scroll: ScrollBehavior | null): void {
  for (const button of $$('[data-pick]', screen)) {
    const active = button.dataset.pick === id;
    button.classList.toggle('active', active);
    button.ariaPressed = String(active);
    if (active && scroll) centre(button, scroll);
  }
}
/** Centres the button by scrolling only its list; `scrollIntoView` would move the page too. */
function centre(button: HTMLElement, behavior: ScrollBehavior): void {
  const row = host('rankGames');
  row.scrollTo({
    left: button.offsetLeft - (row.clientWidth - button.offsetWidth) / 2,
    top: button.offsetTop - (row.clientHeight - button.offsetHeight) / 2,
    behavior,
  });
}

// ── presses ──────────────────────────────────────────────────────────────────────────────────────────────────────────

/** Click actions by attribute. Each gets the attribute's value. */
const CHOOSE: readonly (readonly [mark: string, choose: (value: string) => void])[] = [
  ['data-pick', (id) => patch(choice, { game: id, lv: null })],
  [
    'data-lv',
    (value) => {
      const lv = value as BoardLevel;
      choice.lv = lv;
      // The game's sheet then shows the same level.
      if (choice.game && lv !== 'online' && lv !== '-') Stats.setLevel(choice.game, lv);
    },
  ],
  ['data-dev', (dev) => (choice.dev = dev as Dev)],
  ['data-week', (week) => (choice.week = week as Week)],
];
const ACTS: Readonly<Record<string, () => unknown>> = {
  retry: () => show(),
  play() {
    const { g, lv } = viewNow();
    const level = levelsOf(g).find(({ id }) => id === lv)?.id;
    return openGame(g.id, { opponent: lv === 'online' ? 'on' : 'ai', level });
  },
  rewards: () => openPoints(),
  signup: () => showSignup(),
};

function visit(uid: string): void {
  const entry = shown?.top.find((other) => other.uid === uid);
  if (!shown || !entry) return;
  sfx.ui();
  void openVisit(entry, shown.view.g, shown.view.lv);
}

screen.addEventListener('click', (e) => {
  const player = pressed(e, 'data-visit');
  if (player) return visit(player.value);
  const act = pressed(e, 'data-act');
  if (act) {
    sfx.ui();
    ACTS[act.value]?.();
    return;
  }
  for (const [mark, choose] of CHOOSE) {
    const press = pressed(e, mark);
    if (!press || press.el.classList.contains('active')) continue;
    if (mark === 'data-pick') sfx.ui();
    else sfx.tap();
    choose(press.value);
    void show();
  }
});
