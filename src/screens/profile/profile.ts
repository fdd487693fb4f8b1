// The profile tab. It is drawn at once from what the device holds, and again when the week's ranks arrive.

import { Auth } from '../../account/auth.ts';
import { $$, host, pressed, put } from '../../base/dom.ts';
import { html, type Markup } from '../../base/html.ts';
import { GAMES } from '../../catalogue/index.ts';
import type { GameData } from '../../engine/data.ts';
import { openGardenEditor } from '../../garden/editor.ts';
import { enterGarden3D } from '../../garden/enter.ts';
import { openFarm } from '../../garden/farm/panel.ts';
import type { User } from '../../net/routes.ts';
import { openGame } from '../../play/gate.ts';
import { Rank } from '../../ranking/rank.ts';
import { showSignup } from '../../signin/gate.ts';
import { inviteGarden } from '../../social/invite.ts';
import { openInvite } from '../../social/referral-sheet.ts';
import { openGardenPrivacy } from '../../social/visibility.ts';
import { sfx } from '../../ui/audio.ts';
import { write } from '../../ui/write.ts';
import { openAdminLive } from '../admin/gate.ts';
import { openPoints } from '../points/points.ts';
import { editNick } from '../settings/account.ts';
import { mountGardenCard } from './garden-card.ts';
import { head, shortcuts, titleBar } from './head.ts';
import { gameList, type Ranks, sortGames, summary, versusRecord } from './records.ts';

/** The blocks that are plain markup. A draw leaves an unchanged block alone, which keeps its focus. */
const BLOCKS: Readonly<Record<string, (user: User, ranks: Ranks) => Markup>> = {
  title: titleBar,
  head,
  shortcuts,
  summary: (_, ranks) => summary(ranks),
  versus: versusRecord,
  games: (_, ranks) => gameList(games, ranks),
};

const screen = host('screen-profile');
put(
  screen,
  html`<div class="profile">
    <header class="title-bar" data-part="title"></header>
    <section class="profile-head" data-part="head"></section>
    <section class="profile-shortcuts" data-part="shortcuts"></section>
    <section class="profile-garden card" id="profileGarden"></section>
    <section class="profile-tiles" data-part="summary"></section>
    <section class="profile-versus" data-part="versus"></section>
    <section class="profile-games" data-part="games"></section>
  </div>`,
);
const drawGardenCard = mountGardenCard(host('profileGarden'), renderProfile);

/** Counts renders. A render drops its late ranks if a newer one has begun. */
let drawSeq = 0;
/** The list of games. It is sorted when the tab opens, and no redraw moves a game under the finger. */
let games: readonly GameData[] = [];

export function renderProfile(isRedraw = true): void {
  const { user } = Auth;
  // A sheet that was opened here may close after a sign-out, or on its way to another tab.
  if (!user || screen.hidden) return;
  if (!isRedraw || !games.length) games = sortGames(knownRanks(user));
  drawBlocks(user);
  drawGardenCard(user);
  void updateRanks(user.id, ++drawSeq);
}

async function updateRanks(uid: string, seq: number): Promise<void> {
  await Rank.mine(GAMES[0].id); // fetches those of all games
  if (Auth.user?.id === uid && seq === drawSeq && !screen.hidden) drawBlocks(Auth.user);
}

/** The ranks as last fetched; null until then. A guest has none. */
function knownRanks({ guest }: User): Ranks {
  const places = GAMES.map(({ id }) => ({ id, ...Rank.lastMine(id) }));
  if (!guest && !places[0].lv) return null;
  return new Map(places.flatMap(({ id, rank, lv }) => (rank && lv ? [[id, { rank, lv }]] : [])));
}

function drawBlocks(user: User): void {
  const ranks = knownRanks(user);
  for (const part of $$('[data-part]', screen)) write(part, BLOCKS[part.dataset.part ?? ''](user, ranks));
}

/** What the buttons do, by their `data-act`. */
const ACTIONS: Readonly<Record<string, (button?: HTMLElement) => unknown>> = {
  nick: editNick,
  points: openPoints,
  adminlive: openAdminLive,
  refinvite: openInvite,
  signup: showSignup,
  invite: inviteGarden,
  garden: () => openGardenEditor(renderProfile),
  enter3d: enterGarden3D,
  farm: openFarm,
  gvis: () => openGardenPrivacy(renderProfile),
};

screen.addEventListener('click', (e) => {
  const game = pressed(e, 'data-game')?.value;
  const press = pressed(e, 'data-act');
  const act = game ? () => openGame(game) : ACTIONS[press?.value ?? ''];
  if (!act) return;
  sfx.ui();
  act(press?.el);
});
