import { Auth } from '../../account/auth.ts';
import { Stats } from '../../account/stats.ts';
import { host } from '../../base/dom.ts';
import { onBack } from '../../base/native.ts';
import { clearGameUrl, showGameUrl } from '../../base/route.ts';
import type { Level } from '../../base/terms.ts';
import { fmtScore, patch } from '../../base/util.ts';
import { hasLevels, isVersus, levelsOf } from '../../catalogue/index.ts';
import { hasCode, loadGame } from '../../catalogue/load.ts';
import { E } from '../../engine/e.ts';
import type { GameDef } from '../../engine/game.ts';
import { unitOf } from '../../engine/levels.ts';
import { Music } from '../../engine/music.ts';
import { playerName } from '../../engine/names.ts';
import { startGame, stopGame } from '../../engine/round.ts';
import type { Match } from '../../net/match.ts';
import { Net } from '../../net/net.ts';
import { Rank } from '../../ranking/rank.ts';
import { Ticket } from '../../ranking/ticket.ts';
import { Chat } from '../../social/chat.ts';
import type { IconName } from '../../ui/icon-names.ts';
import { sheet } from '../../ui/sheet.ts';
import { fxOf } from '../../wallet/cosmetics.ts';
import { bestOf, gameOpts, isJudged, levelOf } from '../session/choices.ts';
import { FOR_MATCH, whenLoaded } from '../session/loading.ts';
import { above, clearPartyNext, type PlayKind, state } from '../session/state.ts';
import { clearLive, holdLive, markLive, releaseLive } from './abandoned.ts';
import { beginVisit, endVisit, watchRound } from './funnel.ts';
import { closeLayer, focusLayer, openLayer, showHud } from './layer.ts';
import { guardMove, hideMenu } from './menu.ts';
import { hideSide, showSide } from './side.ts';

// The life of a round in the game layer: `enter` opens the layer, `begin` starts each round, `exit` closes the layer.

let offBack = () => {};
let onExit = () => {};
/** Runs every time the game layer closes. */
export function setOnExit(fn: () => void): void {
  onExit = fn;
}

/** Opens the game layer from the window point (x, y) and begins the first round. */
export function enter(g: GameDef, x: number, y: number, kind: PlayKind = {}): void {
  if (!hasCode(g)) {
    void whenLoaded(
      () => loadGame(g.id),
      FOR_MATCH,
      () => enter(g, x, y, kind),
    );
    return;
  }
  const { practice = false } = kind;
  clearPartyNext();
  patch(state, {
    game: g,
    inPlay: true,
    playP2: kind.p2 ?? false,
    playOnline: kind.online ?? null,
    playPractice: practice,
    playPower: (practice && kind.power) || null,
    playFree: practice && (kind.free ?? false),
    playFriendly: (practice && kind.friendly) || '',
  });
  showGameUrl(g.id);
  beginVisit();
  holdLive(Auth.user?.id);
  openLayer(g, x, y);
  above.mount();
  offBack();
  offBack = onBack(() => {
    above.back();
    return true;
  });
  begin(); // only now: an open chat then takes the back press first
}

/** Begins a round in the open layer: the first one, the next one, a restart, a rematch. */
export function begin(): void {
  const { game, playOnline, playP2, playPower, dly, chal } = state;
  if (!game || !hasCode(game)) return;
  state.playSeq++;
  state.playOwner = Auth.user?.id ?? null;
  state.rm = { asked: false, sent: false, gone: '' };
  hideMenu();
  guardMove(game);
  const result = host('result');
  if (document.activeElement?.closest('#result, .chat')) focusLayer(host('game'));
  result.hidden = true;
  // A rematch may begin while the player looks at the brag card.
  if (host('sheet').classList.contains('over-game')) sheet.close();
  showHud(true);
  Chat.show(playOnline !== null && serverAi(playOnline) === null);

  const level = roundLevel(game);
  showSide(game, isDuel(playOnline) ? 'online' : level);
  if (isRanked(game)) Rank.startTicket(game.id, level);
  else Ticket.drop();
  watchRound(game.id);
  startGame(game, {
    opts: gameOpts(game),
    best: bestOf(game, level),
    level,
    fx: fxOf(),
    p2: playP2,
    online: playOnline,
    power: playPower,
    seed: dly?.seed ?? chal?.seed,
  });
  Music.start(game.id, () => E.state);
  announce(openingBanners(game, level));
  // The connection may have dropped while the layer opened.
  if (playOnline?.kind && playOnline.lost && !playOnline.result) above.reconnect();
  above.storePlace(); // a phone may discard a hidden page before it is shown again
}

/** The level of the server's AI in a ranked match, else null. */
const serverAi = (match: Match | null): Level | null => (match?.kind === 'turn' ? match.ai : null);
const isDuel = (match: Match | null): boolean => match !== null && match.kind !== 'party' && !serverAi(match);

/** Whether this device sends the round's record to the ranking, and so needs a start ticket. */
const isRanked = (g: GameDef): boolean =>
  !state.chal && !state.dly && !state.playOnline && !state.playP2 && !state.playPractice && !isJudged(g);

function roundLevel(g: GameDef): Level {
  const judged = serverAi(state.playOnline);
  if (judged) return judged;
  if (!hasLevels(g)) return 'normal';
  const fixed = state.dly?.lv ?? state.chal?.lv;
  return levelsOf(g).find(({ id }) => id === fixed)?.id ?? levelOf(g);
}

type Banner = readonly [text: string, icon: IconName, ms: number, next?: number];

/** Shows the banners in turn, as long as the round is being played. A resumed round shows a banner of its own. */
function announce(banners: readonly Banner[]): void {
  const round = state.playSeq;
  let at = 400;
  for (const [text, icon, ms, next = 0] of banners) {
    setTimeout(() => {
      if (round === state.playSeq && E.state === 'play' && !E.resumed) E.banner(text, icon, ms);
    }, at);
    at += next;
  }
}

function openingBanners(g: GameDef, level: Level): Banner[] {
  const { chal, dly, playOnline } = state;
  const banners: Banner[] = [];
  if (chal) {
    const score = fmtScore(chal.score, unitOf(g, level));
    banners.push([
      `${chal.by ? playerName(chal.by) : '친구'}님의 ${score}에 도전! 똑같은 판이에요`,
      'trophy',
      3000,
      3100,
    ]);
  }
  if (dly) {
    const counts = dly.official ? ' · 모두 똑같은 판 · 이번 판이 오늘 기록이에요' : ' 연습 · 오늘 기록은 첫 판만';
    banners.push([`오늘의 한판 #${dly.no}${counts}`, 'crown', 3200, 3300]);
  }
  const [how] = g.howto;
  if (playOnline || !how || Stats.game(g.id).plays) return banners;
  const [icon, text] = how;
  if (isVersus(g)) return [...banners, [text, icon, 3800]];
  // A third banner would hide what the game itself has to say.
  if (!banners.length) banners.push([g.tagline, 'flag', 2800, 2900]);
  return [...banners, [text, icon, 3600]];
}

interface ExitOptions {
  /** Keeps the mark of a running AI match, so that it counts as lost at the account's next sign-in. */
  readonly keepLive?: boolean;
  /** Keeps the connection and the chat, for the return to the party room. */
  readonly keepNet?: boolean;
}
/** Closes the game layer. */
export function exit({ keepLive = false, keepNet = false }: ExitOptions = {}): void {
  Music.stop();
  clearPartyNext();
  patch(state, { chal: null, dly: null, linkLv: null, inPlay: false });
  clearGameUrl();
  hideSide();
  endVisit();
  if (!keepLive) clearLive();
  releaseLive();
  if (state.playOnline && !keepNet) Net.close();
  state.playOnline = null;
  if (!keepNet) Chat.show(false);
  stopGame();
  offBack();
  closeLayer();
  onExit();
}

/** Closes the layer without a record, because the account changed. Also cancels a start that is waiting. */
export function abortPlay(): void {
  state.wantSeq++;
  if (!state.inPlay) return;
  markLive();
  exit({ keepLive: true });
}
